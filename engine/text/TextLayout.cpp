/*
 * Lays out pieces of text and pictures with Pango and paints the result at the resolutions asked
 * for. The constructor joins the pieces into one marked text, lets Pango break it, evens the lines
 * of centred texts, and then stacks the lines by heights of its own, taking only their horizontal
 * places from Pango. Pango works at a fixed letter size, and m_fScale leads from there to units.
 * Lines are kept as pointers into the Pango layout, so that must not be changed once placeLines
 * has run.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/text/Marks.h"
#include "engine/text/TextCanvas.h"

namespace {

/// All texts are laid out with letters of this size and drawn larger or smaller: to open the installed fonts in a new
/// size takes longer than a hundred texts.
constexpr float kLaidOutSize = 32;

// Indexed by the value of Align, so the order has to be the same.
constexpr PangoAlignment kAlignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
/// Stands in the text where a picture is.
constexpr std::string_view kPictureMark = "\uFFFC";
/// Nobody sees it. A text that begins with it is read from the right.
constexpr std::string_view kFromRight = "\u200F";
/// A part with these around it is read from the right, but stands where others do.
constexpr std::string_view kInnerFromRight = "\u2067";
constexpr std::string_view kInnerEnd = "\u2069";

// Read while a layout is built. Layouts that exist already keep the direction they were given.
bool s_bReadsFromRight = false;

bool areReadFromRight(std::span<const TextPiece> pieces) {
    return std::ranges::any_of(pieces, [](const TextPiece& piece) { return hasLettersFromRight(piece.text); });
}

/// Such a text has no direction of its own.
bool areNumbersWithSigns(std::span<const TextPiece> pieces) {
    const auto hasOther = [](const TextPiece& piece, std::string_view characters) {
        return piece.text.find_first_not_of(characters) != piece.text.npos;
    };
    // Something besides digits must be there, and nothing beyond the listed signs: "12/30" counts,
    // "1230" and "12 km" don't.
    return std::ranges::any_of(pieces, [=](const TextPiece& piece) { return hasOther(piece, "0123456789"); }) &&
           std::ranges::none_of(pieces,
                                [=](const TextPiece& piece) { return hasOther(piece, "0123456789 +-/:.,%()[]~×←→"); });
}

/// Its value is read next, also where the name is foreign: "VIP:", "X = ".
bool isCaption(std::span<const TextPiece> pieces) {
    const std::string_view text = pieces.empty() ? std::string_view() : pieces.back().text;
    // Blanks behind the sign don't matter: "VIP: " is a caption too. An empty text, or one of
    // blanks, is none.
    const size_t end = text.find_last_not_of(' ');
    return end != text.npos && (text[end] == ':' || text[end] == '=');
}

std::string markText(std::string_view text, bool isFromRight) {
    // The text is repaired first, so that marks are put between whole characters.
    const std::string grouped = groupDigits(drawableText(text));
    return isFromRight ? keepSigns(grouped) : grouped;
}

float shiftIn(AlignY align, float room) {
    // What does not fit is cut at the bottom, whatever the alignment.
    if (room <= 0 || align == AlignY::Top) return 0;
    // With 30 units to spare, the lines move down by 15 in the centre and by 30 at the bottom.
    return align == AlignY::Center ? room / 2 : room;
}

void addAttribute(PangoAttrList* list, PangoAttribute* attribute, int begin, int end) {
    // Both places count bytes, and the end lies behind the last one. The list takes over the
    // attribute, so nobody else frees it.
    attribute->start_index = static_cast<guint>(begin);
    attribute->end_index = static_cast<guint>(end);
    pango_attr_list_insert(list, attribute);
}

/// Of the whole text, so that letters of two scripts fit one another.
Script findScript(std::string_view text) {
    // All Chinese characters begin with one of these bytes.
    if (std::ranges::any_of(text, [](char byte) { return byte >= '\xE3' && byte <= '\xED'; })) return Script::Chinese;
    // Asked only after the test above, so a text with both Chinese and Arabic letters counts as
    // Chinese.
    return hasLettersFromRight(text) ? Script::Arabic : Script::Latin;
}

}  // namespace

// One byte is enough to tell, because the bytes inside a UTF-8 character lie between 80 and BF and
// can't be mistaken for a first one.
bool hasLettersFromRight(std::string_view text) {
    // Their blocks follow one another, and so do the first bytes of their letters.
    return std::ranges::any_of(text, [](char byte) { return byte >= '\xD7' && byte <= '\xDF'; });
}

void readFromRight(bool isOn) {
    s_bReadsFromRight = isOn;
}

bool isReadingFromRight() {
    return s_bReadsFromRight;
}

TextLayout::TextLayout(std::span<const TextPiece> pieces, const TextFlow& flow)
    : m_oFlow(flow),
      m_fScale(pieces.empty() ? 1 : pieces.front().size / kLaidOutSize),
      m_pLayout(pango_layout_new(textContext())) {
    PangoLayout* layout = m_pLayout.get();
    setPieces(pieces);
    pango_layout_set_alignment(layout, kAlignments[static_cast<size_t>(flow.align)]);
    pango_layout_set_wrap(layout, flow.keepsWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_CHAR);
    // Without this call Pango's width stays -1 and lines end only at line breaks.
    if (flow.box.width > 0) pango_layout_set_width(layout, toPango(flow.box.width));
    evenLines();
    placeLines();
}

// Looks for the smallest width that still needs no more lines, so that a centred text doesn't end
// in a single short word. The lines broken at the full width are the measure, so text, wrapping
// and width have to be set before.
void TextLayout::evenLines() {
    constexpr int kMostLines = 4;
    constexpr int kTimes = 5;
    PangoLayout* layout = m_pLayout.get();
    const int lines = pango_layout_get_line_count(layout);
    const int whole = pango_layout_get_width(layout);
    if (m_oFlow.align != Align::Center || !m_oFlow.keepsWords || whole <= 0) return;
    // A single line has nothing to even out, and long texts are left as they are.
    if (lines < 2 || lines > kMostLines) return;
    int enough = whole;
    int tooLittle = whole / 2;
    // Words that don't fit reach beyond the lines for as long as this tries, instead of breaking.
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
    // Halves the gap between a width that works and one that is taken to be too small. For a width
    // of 640 it starts between 320 and 640, tries 480 first, and after five rounds is within 10 of
    // the border.
    for (int i = 0; i < kTimes; ++i) {
        const int width = (enough + tooLittle) / 2;
        pango_layout_set_width(layout, width);
        int needed = 0;
        pango_layout_get_size(layout, &needed, nullptr);
        (pango_layout_get_line_count(layout) <= lines && needed <= width ? enough : tooLittle) = width;
    }
    // If a word is wider than the whole box, no try succeeded and the full width is still in
    // force. The word then breaks as it did before.
    pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
    // The last width tried may have been too small, so the best one is set again.
    pango_layout_set_width(layout, enough);
    // Pango centres within the narrower width. Half of what was saved brings the lines back to the
    // middle of the box: 640 narrowed to 500 puts them 70 further right, in Pango's measure.
    m_fAside = toUnits(whole - enough) / 2;
}

void TextLayout::addAttributes(PangoAttrList* list, const TextPiece& piece, Script script, const Part& part) const {
    if (piece.picture.height > 0) {
        // Keeps an empty room in the line for the sprite. Pango counts y down from the baseline,
        // so height 40 with drop 12.8 reaches from -27.2 to 12.8.
        const PangoRectangle room{0, toPango(piece.drop - piece.picture.height), toPango(piece.picture.width),
                                  toPango(piece.picture.height)};
        return addAttribute(list, pango_attr_shape_new(&room, &room), part.begin, part.end);
    }
    // Measured against the first piece: beside a first piece of size 20, one of size 30 is laid
    // out at 48.
    const auto font = findFont(piece.font, piece.size / m_fScale, script);
    addAttribute(list, pango_attr_font_desc_new(font.get()), part.begin, part.end);
    // Stretches a byte over Pango's 16 bits: 255 * 257 = 65535.
    constexpr guint16 kToPango = 257;
    const ColorAlpha color = piece.color;
    addAttribute(list, pango_attr_foreground_new(color.red * kToPango, color.green * kToPango, color.blue * kToPango),
                 part.begin, part.end);
    // An alpha of 0 would mean to Pango that none is set, so clear text gets the smallest one
    // instead.
    addAttribute(list, pango_attr_foreground_alpha_new(std::max<guint16>(1, color.alpha * kToPango)), part.begin,
                 part.end);
}

// Joins the pieces into one text and hands it to Pango with its attributes. m_vecParts gets one
// entry for each piece, in the same order, and getPicturePlace relies on that.
void TextLayout::setPieces(std::span<const TextPiece> pieces) {
    const bool hasNoLetters = s_bReadsFromRight && areNumbersWithSigns(pieces);
    // Letters read from the right decide for themselves. Numbers with signs and captions follow
    // the language that is set.
    const bool isFromRight = hasNoLetters || areReadFromRight(pieces) || (s_bReadsFromRight && isCaption(pieces));
    // Without pieces isFromRight is false, so front() is not reached.
    const bool beginsFromRight = isFromRight && s_bReadsFromRight && !pieces.front().text.starts_with(' ');
    std::string text(hasNoLetters ? kInnerFromRight : beginsFromRight ? kFromRight : "");
    for (const TextPiece& piece : pieces) {
        // Counted in the joined text with its marks, since Pango's indices are places in that one.
        const auto begin = static_cast<int>(text.size());
        const bool isPicture = piece.picture.height > 0;
        text += isPicture ? std::string(kPictureMark) : markText(piece.text, isFromRight);
        m_vecParts.push_back({begin, static_cast<int>(text.size()),
                              isPicture ? Extent{piece.picture.height - piece.drop, piece.drop} : extentOf(piece)});
    }
    if (hasNoLetters) text += kInnerEnd;
    // The script depends on the whole text. That is why fonts and rises wait for a second pass
    // over the pieces.
    const Script script = findScript(text);
    const PangoPtr<PangoAttrList> attributes(pango_attr_list_new());
    // Otherwise Pango may show a hyphen where it breaks a word.
    addAttribute(attributes.get(), pango_attr_insert_hyphens_new(FALSE), 0, G_MAXINT);
    // Digits are as high as capitals and equally wide: a clock doesn't tremble.
    addAttribute(attributes.get(), pango_attr_font_features_new("lnum, tnum"), 0, G_MAXINT);
    // Without colours the pieces get no attributes of their own, and the font set for the layout
    // below applies to all of them.
    for (size_t i = 0; i < pieces.size() && m_oFlow.hasColors; ++i) {
        addAttributes(attributes.get(), pieces[i], script, m_vecParts[i]);
    }
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (pieces[i].picture.height > 0) continue;
        // Letters are lifted within their line without changing its height: a rise of 0.1 at size
        // 20 takes 2 units from above the baseline and adds them below.
        const float rise = getRise(pieces[i].font, script) * pieces[i].size;
        m_vecParts[i].extent.ascent -= rise;
        m_vecParts[i].extent.descent += rise;
        // The largest leading of all pieces counts between any two lines.
        m_fLeading = std::max(m_fLeading, getLeading(pieces[i].font, script) * pieces[i].size);
    }
    // Blanks at the start keep the left side free, whichever way the words are read.
    pango_layout_set_auto_dir(m_pLayout.get(), static_cast<gboolean>(!text.starts_with(' ')));
    if (!pieces.empty()) {
        pango_layout_set_font_description(m_pLayout.get(), findFont(pieces.front().font, kLaidOutSize, script).get());
    }
    pango_layout_set_attributes(m_pLayout.get(), attributes.get());
    // Pango copies the text, so the local string may go.
    pango_layout_set_text(m_pLayout.get(), text.data(), static_cast<int>(text.size()));
}

float TextLayout::toUnits(int pango) const {
    return m_fScale * static_cast<float>(pango) / PANGO_SCALE;
}

int TextLayout::toPango(float units) const {
    constexpr float kMost = 1'000'000;
    // The limit keeps the result within an int: 1,000,000 * 1024 is still below 2^31. At scale
    // 1.5, 30 units become 20 * 1024 = 20480.
    return static_cast<int>(std::lround(std::clamp(units / m_fScale, -kMost, kMost) * PANGO_SCALE));
}

TextLayout::Extent TextLayout::extentOf(const TextPiece& piece) {
    // The height comes from the size alone and not from the font found, so a foreign script
    // doesn't push lines apart.
    return {kAscent * piece.size, kDescent * piece.size};
}

TextLayout::Extent TextLayout::extentOf(const PangoLayoutLine& line) const {
    Extent result;
    for (const Part& part : m_vecParts) {
        // An empty line is as high as the part that it lies in or behind.
        const bool isInside = part.end > line.start_index && part.begin < line.start_index + std::max(line.length, 1);
        // After a final line break the last line begins behind all parts. It takes the height of
        // the last one.
        const bool isLast = &part == &m_vecParts.back() && result.ascent == 0;
        if (isInside || isLast) {
            result.ascent = std::max(result.ascent, part.extent.ascent);
            result.descent = std::max(result.descent, part.extent.descent);
        }
    }
    return result;
}

// Stacks the lines from the top down. Two lines with ascent 16 and descent 4, 2 apart, get their
// baselines at 16 and 38.
void TextLayout::placeLines() {
    float top = 0;
    const PangoPtr<PangoLayoutIter> iterator(pango_layout_get_iter(m_pLayout.get()));
    // Pango gives at least one line, even for an empty text. Other methods take the first line
    // without asking.
    do {
        PangoLayoutLine* line = pango_layout_iter_get_line_readonly(iterator.get());
        PangoRectangle place;
        pango_layout_iter_get_line_extents(iterator.get(), nullptr, &place);
        const Extent extent = extentOf(*line);
        if (!m_vecLines.empty()) top += m_oFlow.lineSpacing + m_fLeading;
        m_vecLines.push_back({line, m_fAside + toUnits(place.x), top + extent.ascent});
        top += extent.ascent + extent.descent;
    } while (pango_layout_iter_next_line(iterator.get()) != 0);

    m_fTextHeight = top;
    const Size box = m_oFlow.box;
    // getLineWidth goes through m_vecLines, so this has to come after the loop.
    m_oSize = {box.width > 0 ? box.width : getLineWidth(), box.height > 0 ? box.height : top};
    m_bCut = m_oFlow.cutsOff && top > m_oSize.height;
    const float shift = shiftIn(m_oFlow.alignY, m_oSize.height - top);
    // Done last, because the room is known only when all lines are stacked.
    for (Line& line : m_vecLines) line.baseline += shift;
}

Rect TextLayout::getReach() const {
    // Letters may reach beyond their place, so the first baseline serves as a margin on all sides.
    const float beyond = m_vecLines.front().baseline;
    const float height = m_bCut ? m_oSize.height : std::max(m_oSize.height, m_fTextHeight);
    // Here y points up, and what doesn't fit hangs out below. With a box 40 high, a text of 100
    // and a margin of 16, this reaches from -76 to 56.
    return {-beyond, m_oSize.height - height - beyond, m_oSize.width + 2 * beyond, height + 2 * beyond};
}

float TextLayout::getLineWidth() const {
    int widest = 0;
    for (const Line& line : m_vecLines) {
        PangoRectangle extents;
        pango_layout_line_get_extents(line.line, nullptr, &extents);
        widest = std::max(widest, extents.width);
    }
    return toUnits(widest);
}

std::vector<std::string> TextLayout::getLineTexts() const {
    const std::string_view text = pango_layout_get_text(m_pLayout.get());
    std::vector<std::string> lines;
    for (const Line& line : m_vecLines) {
        // The line's start and length are in bytes, as substr needs them.
        const std::string_view words =
            text.substr(static_cast<size_t>(line.line->start_index), static_cast<size_t>(line.line->length));
        lines.push_back(withoutMarks(words));
    }
    return lines;
}

bool TextLayout::hasBrokenWords() const {
    const char* text = pango_layout_get_text(m_pLayout.get());
    int count = 0;
    const PangoLogAttr* characters = pango_layout_get_log_attrs_readonly(m_pLayout.get(), &count);
    return std::ranges::any_of(m_vecLines, [=](const Line& line) {
        // Pango keeps its attributes by character while lines begin at a byte, so the place is
        // converted. A line after the first that begins where no break is allowed has split a
        // word.
        const glong first = g_utf8_pointer_to_offset(text, text + line.line->start_index);
        return first > 0 && first < count && characters[first].is_line_break == 0;
    });
}

bool TextLayout::isReadFromRight() const {
    return pango_layout_line_get_resolved_direction(m_vecLines.front().line) == PANGO_DIRECTION_RTL;
}

float TextLayout::getCaretPlace(size_t index) const {
    const std::string_view text = pango_layout_get_text(m_pLayout.get());
    PangoRectangle caret;
    // The index is one of the text without marks, while Pango knows only the text with them.
    pango_layout_get_cursor_pos(m_pLayout.get(), static_cast<int>(findWithMarks(text, index)), &caret, nullptr);
    return toUnits(caret.x);
}

Point TextLayout::getPicturePlace(size_t piece) const {
    const int begin = m_vecParts[piece].begin;
    int number = 0;
    int start = 0;
    int end = 0;
    // Asks for both edges of the picture's mark. Where the line runs from the right the leading
    // edge is the right one, so the smaller of the two is taken.
    pango_layout_index_to_line_x(m_pLayout.get(), begin, FALSE, &number, &start);
    pango_layout_index_to_line_x(m_pLayout.get(), begin, TRUE, &number, &end);
    const Line& line = m_vecLines[static_cast<size_t>(number)];
    // Turns y around and goes down by the descent, which gives the lower left corner, counted from
    // the bottom of the text.
    return {line.x + toUnits(std::min(start, end)), m_oSize.height - line.baseline - m_vecParts[piece].extent.descent};
}

Ref<SpriteFrame> TextLayout::getPicture(float resolution, float blur) {
    const auto found = std::find_if(m_vecPictures.begin(), m_vecPictures.end(), [&](const Picture& picture) {
        // Exact comparison is enough, as a text at rest asks with the very same numbers in each
        // frame.
        return picture.resolution == resolution && picture.blur == blur;
    });
    if (found != m_vecPictures.end()) return found->frame;
    constexpr size_t kMostPictures = 4;
    // Makes room by removing the picture that was painted first, even if it was used just now.
    if (m_vecPictures.size() == kMostPictures) m_vecPictures.erase(m_vecPictures.begin());
    m_vecPictures.push_back({resolution, blur, paint(resolution, blur)});
    return m_vecPictures.back().frame;
}

void TextLayout::dropPictures(float resolution) {
    // Takes the pictures of this resolution with any blur. If one is wanted again, getPicture
    // paints it anew.
    std::erase_if(m_vecPictures, [resolution](const Picture& picture) { return picture.resolution == resolution; });
}

// Finds the rectangle that the letters really cover, in units with y down, by joining the ink of
// the lines.
Rect TextLayout::findInk() const {
    Rect all;
    for (const Line& line : m_vecLines) {
        PangoRectangle ink;
        pango_layout_line_get_extents(line.line, &ink, nullptr);
        // A blank line has no ink and would only stretch the rectangle.
        if (ink.width <= 0) continue;
        const Rect area{line.x + toUnits(ink.x), line.baseline + toUnits(ink.y), toUnits(ink.width),
                        toUnits(ink.height)};
        all = all.width > 0 ? all.united(area) : area;
    }
    // Ends the ink at the bottom of the box: in a box 40 high, ink that begins at 2 may be 38
    // high.
    if (m_bCut) all.height = std::min(all.height, m_oSize.height - all.y);
    return all;
}

Ref<SpriteFrame> TextLayout::paint(float resolution, float blur) const {
    const Rect ink = findInk();
    TextCanvas canvas(ink, resolution, m_oFlow.hasColors ? TextCanvas::Colors::Own : TextCanvas::Colors::White, blur);
    // The ink was shortened to the box already, so clipping to it cuts off the letters below.
    if (m_bCut) canvas.clip(ink);
    for (const Line& line : m_vecLines) {
        cairo_save(canvas.cairo());
        cairo_translate(canvas.cairo(), static_cast<double>(line.x), static_cast<double>(line.baseline));
        // Comes on top of the canvas's own scale and leads from the fixed letter size to units. It
        // is undone after each line, or the next would be moved and scaled twice.
        cairo_scale(canvas.cairo(), static_cast<double>(m_fScale), static_cast<double>(m_fScale));
        // Pango draws a line from the current point, which is the left end of its baseline.
        cairo_move_to(canvas.cairo(), 0, 0);
        pango_cairo_show_layout_line(canvas.cairo(), line.line);
        cairo_restore(canvas.cairo());
    }
    return canvas.finish(m_oSize);
}
