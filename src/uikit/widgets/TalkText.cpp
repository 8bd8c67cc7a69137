#include "uikit/widgets/TalkText.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/scene/Mirror.h"

Ref<TalkText> TalkText::create(const TalkTextOptions& options) {
    return make<TalkText>(options);
}

bool TalkText::init(const TalkTextOptions& options) {
    if (!Node::init()) return false;
    // It puts its lines where they belong.
    setMirrored(*this, false);
    m_oOptions = options;
    setContentSize(options.area);
    // Broken as a whole, so that no word jumps to the next line while it is typed.
    const Ref<Label> whole = Label::create(
        options.text,
        {.font = options.font, .size = options.size, .box = {options.area.width, 0}, .align = Align::Left});
    m_vecLines = whole->getLines();
    m_bFromRight = whole->isReadFromRight();
    m_fLineHeight = options.lineHeight > 0
                        ? options.lineHeight
                        : whole->getHeight() / static_cast<float>(std::max<size_t>(1, m_vecLines.size()));
    return true;
}

size_t TalkText::getLinesOfPage() const {
    return std::max<size_t>(1, static_cast<size_t>(m_oOptions.area.height / m_fLineHeight));
}

void TalkText::startPrint() {
    removeAll();
    m_iLine = 0;
    m_bWaits = false;
    m_bFinished = m_vecLines.empty();
    if (m_bFinished) return;
    beginLine();
    schedule({this, &TalkText::type}, {.every = m_oOptions.secondsPerCharacter});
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
    for (int i = 0; i < m_oOptions.charactersAtOnce && m_iShown < line.size(); ++i) {
        m_iShown += utf8::lengthAt(line, m_iShown);
    }
    m_pTyped->setText(std::string_view(line).substr(0, m_iShown));
    if (m_iShown >= line.size()) endLine();
}

void TalkText::endLine() {
    ++m_iLine;
    m_bFinished = m_iLine == m_vecLines.size();
    m_bWaits = !m_bFinished && m_oOptions.pageByPage && m_iLine % getLinesOfPage() == 0;
    if (m_bWaits || m_bFinished) return unschedule({this, &TalkText::type});
    beginLine();
}

void TalkText::finishPage() {
    while (m_pTyped != nullptr && !m_bWaits && !m_bFinished) {
        m_pTyped->setText(m_vecLines[m_iLine]);
        endLine();
    }
}

void TalkText::goNextPage() {
    if (!m_bWaits) return;
    m_bWaits = false;
    removeAll();
    beginLine();
    schedule({this, &TalkText::type}, {.every = m_oOptions.secondsPerCharacter});
}
