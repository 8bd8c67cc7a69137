/*
 * Breaks a text into lines once and then types them, with one label for each line. startPrint
 * resets the state and opens the first page; from then on the scheduled type lengthens the current
 * line through showTo. When a line is full, endLine opens the next one, or stops the schedule
 * because the page or the text has ended. After a page, goNextPage clears the node and goes on.
 */
#include "uikit/widgets/TalkText.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/core/Utf8.h"
#include "engine/scene/Mirror.h"

namespace {

/// In bytes, to the end of a word.
constexpr size_t kFirstWords = 8;

}  // namespace

Ref<TalkText> TalkText::create(const TalkTextOptions& options) {
    return make<TalkText>(options);
}

bool TalkText::init(const TalkTextOptions& options) {
    if (!Node::init()) return false;
    // It puts its lines where they belong.
    setMirrored(*this, false);
    // Must come before layOut and getLinesOfPage, which read the options from here.
    m_oOptions = options;
    setContentSize(options.area);
    // Broken as a whole, so that no word jumps to the next line while it is typed.
    const Ref<Label> whole = layOut(options.text);
    m_vecLines = whole->getLines();
    m_bFromRight = whole->isReadFromRight();
    m_fLineHeight = options.lineHeight > 0
                        ? options.lineHeight
                        : whole->getHeight() / static_cast<float>(std::max<size_t>(1, m_vecLines.size()));
    if (options.pageByPage && m_vecLines.size() > getLinesOfPage()) breakAtSentence();
    return true;
}

Ref<Label> TalkText::layOut(std::string_view text) const {
    return Label::create(
        text,
        {.font = m_oOptions.font, .size = m_oOptions.size, .box = {m_oOptions.area.width, 0}, .align = Align::Left});
}

void TalkText::breakAtSentence() {
    const std::string_view text = m_oOptions.text;
    const size_t page = getLinesOfPage();
    // The last sentence that ends on the first page, with what follows short enough for the second.
    for (size_t end = text.rfind(". "); end != std::string_view::npos && end > 0; end = text.rfind(". ", end - 1)) {
        // end is the place of the full stop: this part keeps it, and the rest below starts behind
        // the blank.
        std::vector<std::string> lines = layOut(text.substr(0, end + 1))->getLines();
        if (lines.size() > page) continue;
        lines.resize(page);
        std::ranges::copy(layOut(text.substr(end + 2))->getLines(), std::back_inserter(lines));
        // No page more than before.
        if ((lines.size() + page - 1) / page <= (m_vecLines.size() + page - 1) / page) m_vecLines = std::move(lines);
        // Only the last break that fits is tried. If it costs a page, as when 6 lines become 7 at
        // 3 to a page, the lines stay as they were.
        return;
    }
}

size_t TalkText::getLinesOfPage() const {
    // An area 100 high with lines of 30 holds 3. The least is 1, so that nothing is ever divided
    // by zero lines.
    return std::max<size_t>(1, static_cast<size_t>(m_oOptions.area.height / m_fLineHeight));
}

float TalkText::getTextHeight() const {
    return m_fLineHeight * static_cast<float>(std::min(m_vecLines.size(), getLinesOfPage()));
}

void TalkText::startPrint() {
    removeAll();
    m_iLine = 0;
    m_bWaits = false;
    m_bFinished = m_vecLines.empty();
    if (!m_bFinished) beginPage();
}

void TalkText::beginPage() {
    beginLine();
    // Before showTo, which may already end the page or the text and then takes type off the
    // schedule. The other way round, type would go on past the last line.
    schedule({this, &TalkText::type}, {.every = m_oOptions.secondsPerCharacter});
    const std::string& line = m_vecLines[m_iLine];
    // The blank is sought from byte 8 on: "Good morning, my lord" begins with "Good morning," in
    // sight. Without a blank, showTo cuts the end down to the whole line.
    showTo(line.find(' ', std::min(kFirstWords, line.size())));
}

void TalkText::beginLine() {
    const size_t row = m_oOptions.pageByPage ? m_iLine % getLinesOfPage() : m_iLine;
    const float top = m_oOptions.area.height - static_cast<float>(row) * m_fLineHeight;
    const float side = m_bFromRight ? 1 : 0;
    m_iShown = 0;
    m_pTyped = add(Label::create("", {.font = m_oOptions.font, .size = m_oOptions.size, .color = m_oOptions.color}),
                   {.at = {side * m_oOptions.area.width, top}, .anchor = {side, 1}});
}

void TalkText::type() {
    const std::string& line = m_vecLines[m_iLine];
    size_t end = m_iShown;
    // Steps by whole characters, so that none of several bytes is cut in two.
    for (int i = 0; i < m_oOptions.charactersAtOnce && end < line.size(); ++i) end += utf8::lengthAt(line, end);
    showTo(end);
}

void TalkText::showTo(size_t end) {
    const std::string_view line = m_vecLines[m_iLine];
    m_iShown = std::min(end, line.size());
    m_pTyped->setText(line.substr(0, m_iShown));
    // An empty line is full at once and ends with the first call.
    if (m_iShown == line.size()) endLine();
}

void TalkText::endLine() {
    ++m_iLine;
    m_bFinished = m_iLine == m_vecLines.size();
    m_bWaits = !m_bFinished && m_oOptions.pageByPage && m_iLine % getLinesOfPage() == 0;
    if (m_bWaits || m_bFinished) return unschedule({this, &TalkText::type});
    beginLine();
}

void TalkText::finishPage() {
    // endLine opens the next line each time, until it sets one of the two flags. Before startPrint
    // there is no label and nothing to finish.
    while (m_pTyped != nullptr && !m_bWaits && !m_bFinished) {
        m_pTyped->setText(m_vecLines[m_iLine]);
        endLine();
    }
}

void TalkText::goNextPage() {
    if (!m_bWaits) return finishPage();
    m_bWaits = false;
    removeAll();
    beginPage();
}
