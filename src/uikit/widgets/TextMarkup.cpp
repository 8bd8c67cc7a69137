/*
 * Turns marked text into a flat list of pieces, breaks and pictures. Parser::parse reads the style
 * from an opening T tag and hands the inside to parseBody, which gathers plain letters and passes
 * each complete element to addElement; a T element among them goes back into parse. The defaults
 * belong to the caller and are filled on the way by the first font, size and colour that are
 * found.
 */
#include "uikit/widgets/TextMarkup.h"

#include <charconv>

#include "base/NumberText.h"

namespace {

constexpr std::string_view kTextStart = "<T";
constexpr std::string_view kTextEnd = "</T>";
constexpr std::string_view kPictureEnd = "</I>";
constexpr std::string_view kCommentEnd = "</C>";
constexpr std::string_view kBreak = "</N>";

/// The value of name='value'; empty when it isn't there.
std::string_view getAttribute(std::string_view tag, std::string_view name) {
    const std::string opening = std::string(name) + "='";
    const size_t start = tag.find(opening);
    if (start == tag.npos) return {};
    const std::string_view value = tag.substr(start + opening.size());
    // Without a closing quote the value reaches to the end of the tag. It is a view into the tag,
    // so it must not outlive it.
    return value.substr(0, value.find('\''));
}

float getScale(std::string_view tag, std::string_view name) {
    const float scale = string2float(getAttribute(tag, name));
    // Anything not above 0 leaves the picture at its own size.
    return scale > 0 ? scale : 1;
}

class Parser {
public:
    explicit Parser(MarkupDefaults& defaults) : m_oDefaults(defaults) {}

    /// A whole T element, or plain text.
    void parse(std::string_view text) {
        RichPiece style = makeStyle();
        if (text.starts_with(kTextStart)) {
            const size_t end = text.find('>');
            // A tag that never closes is kept as plain text, sign and all.
            if (end == text.npos) return addText(text, style);
            // What a tag doesn't name it takes from the first one in it that does, unless it names nothing at all.
            if (end > kTextStart.size()) style = makeStyle(text);
            text.remove_prefix(end + 1);
            if (text.ends_with(kTextEnd)) text.remove_suffix(kTextEnd.size());
        }
        parseBody(text, style);
    }
    std::vector<RichElement> take() { return std::move(m_vecElements); }

private:
    RichPiece makeStyle(std::string_view element = {}) {
        // The first value found fills an empty default and stays there. If FF0000 comes first,
        // later elements without a colour are FF0000 too; one with 00FF00 uses that for itself and
        // leaves the default alone.
        const auto choose = [element](std::string_view name, std::string& first) {
            const std::string value(getAttribute(element, name));
            if (first.empty()) first = value;
            return value.empty() ? first : value;
        };
        RichPiece style;
        const std::string font = choose("fn", m_oDefaults.font);
        if (!font.empty()) style.font = font;
        const float size = string2float(getAttribute(element, "fs"));
        // The same rule for the size, where 0 or less means that none has been set yet.
        if (m_oDefaults.size <= 0) m_oDefaults.size = size;
        if (size > 0 || m_oDefaults.size > 0) style.size = size > 0 ? size : m_oDefaults.size;
        const std::string color = choose("fc", m_oDefaults.color);
        if (!color.empty()) style.color = iToColor3(strHex16ToInt(color));
        return style;
    }

    void parseBody(std::string_view text, const RichPiece& style) {
        std::string plain;
        // Empties the gathered text as it hands it on. It must run before a break or an element is
        // added, or the text before it would come out after it.
        const auto flush = [&] { addText(std::exchange(plain, {}), style); };
        while (!text.empty()) {
            // With no further sign this is the whole rest, which goes into the plain text and ends
            // the loop.
            const size_t sign = std::min(text.find('<'), text.size());
            plain += text.substr(0, sign);
            text.remove_prefix(sign);
            if (text.empty()) break;
            if (text.starts_with(kBreak)) {
                flush();
                m_vecElements.emplace_back(RichBreak{});
                text.remove_prefix(kBreak.size());
            } else if (const std::string_view element = takeElement(text); !element.empty()) {
                flush();
                addElement(element);
            } else {
                // A lone sign is dropped, but an opening without its end stays in the text.
                if (text.starts_with(kTextStart) || text.starts_with("<I") || text.starts_with("<C")) plain += '<';
                // One character goes in either case, so the loop always moves on: "a<b" comes out
                // as "ab".
                text.remove_prefix(1);
            }
        }
        flush();
    }

    /// The element at the front with its end; empty when it has none.
    static std::string_view takeElement(std::string_view& text) {
        const std::string_view end = text.starts_with(kTextStart) ? kTextEnd
                                     : text.starts_with("<I")     ? kPictureEnd
                                     : text.starts_with("<C")     ? kCommentEnd
                                                                  : std::string_view();
        // The first matching end closes the element.
        const size_t place = end.empty() ? text.npos : text.find(end);
        // The text is left untouched here, and parseBody then treats the sign as a letter or drops
        // it.
        if (place == text.npos) return {};
        const std::string_view element = text.substr(0, place + end.size());
        text.remove_prefix(element.size());
        return element;
    }

    void addElement(std::string_view element) {
        // A nested T element gets nothing from the style around it, only its own values and the
        // defaults.
        if (element.starts_with(kTextStart)) return parse(element);
        const std::string_view picture = getAttribute(element, "fp");
        // Comments end here and leave no trace, and so does a picture without a name.
        if (!element.starts_with("<I") || picture.empty()) return;
        m_vecElements.emplace_back(RichPicture{
            .name = std::string(picture), .scaleX = getScale(element, "sx"), .scaleY = getScale(element, "sy")});
    }

    void addText(std::string_view text, RichPiece style) {
        if (text.empty()) return;
        style.text = text;
        m_vecElements.emplace_back(std::move(style));
    }

    MarkupDefaults& m_oDefaults;
    std::vector<RichElement> m_vecElements;
};

}  // namespace

// Whoever passes the same defaults again carries the first font, size and colour over to the next
// text.
std::vector<RichElement> parseMarkup(std::string_view text, MarkupDefaults& defaults) {
    Parser parser(defaults);
    parser.parse(text);
    return parser.take();
}

uint32_t strHex16ToInt(std::string_view text) {
    if (text.starts_with("0x") || text.starts_with("0X")) text.remove_prefix(2);
    uint32_t number = 0;
    // Stops at the first character that is no hexadecimal digit: "12G4" gives 0x12. Without
    // digits, or with more than 32 bits, the number stays 0.
    std::from_chars(text.data(), text.data() + text.size(), number, 16);
    return number;
}

Color iToColor3(uint32_t number) {
    // Each cast keeps the lowest 8 bits: 0xFF8000 gives 255, 128 and 0, and whatever lies above
    // bit 23 is dropped.
    return {static_cast<uint8_t>(number >> 16), static_cast<uint8_t>(number >> 8), static_cast<uint8_t>(number)};
}
