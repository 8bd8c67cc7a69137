#include "missions/HelpChapters.h"

#include <algorithm>
#include <array>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

/// Texts with consecutive numbers. A heading comes first, and then what it stands for.
struct Texts {
    int first = 0;
    int last = -1;
};
struct Chapter {
    int name;
    std::array<Texts, 5> texts;
    /// A line that stands before the first heading.
    int introduction = 0;
};
constexpr Chapter kChapters[kHelpChapters] = {
    {102002, {{{163020, 163027}}}},
    {102003, {{{163028, 163029}, {163416, 163416}, {163030, 163030}}}},
    {102004, {{{163031, 163044}}}},
    {102005, {{{163045, 163052}}}},
    {102006, {{{163053, 163072}}}},
    {102007, {{{163074, 163117}}}, 163073},
    {102008, {{{163146, 163178}, {163175, 163175}, {163179, 163179}, {163177, 163177}, {163180, 163191}}}},
    {102009, {{{163118, 163125}}}},
    {102010, {{{163126, 163131}}}},
    {148, {{{163132, 163139}}}},
    {102011, {{{163140, 163145}}}},
    {102012, {{{163192, 163199}}}},
};

constexpr float kLeft = 0.04f;
constexpr float kIndent = 0.08f;
constexpr float kRight = 0.95f;
// In the pixels of pictures.
constexpr float kMargin = 24;
constexpr float kBelowHeading = 8;
constexpr float kBelowText = 14;

/// Puts one thing below the other, from the top of a page that grows with them.
class ChapterColumn {
public:
    explicit ChapterColumn(float width) : m_fWidth(width) { m_pLines->setContentSize({width, 0}); }

    void addText(int id, float left, Color color) {
        const TextStyle style{
            .font = "Arial", .size = 26, .color = color, .box = {(kRight - left) * m_fWidth, 0}, .align = Align::Left};
        put(Label::create(TranslateUI(id), style), left * m_fWidth, {0, 1});
    }
    void addLine() {
        if (const Ref<Sprite> line = Sprite::create("SecondUIBG/fengexianhuang02.png")) {
            line->setScaleX(0.95f * m_fWidth / line->getWidth());
            put(line, m_fWidth / 2, {0.5f, 1});
        }
    }
    void leave(float pixels) { m_fHeight += BMLayout::toUnits(pixels); }

    /// All of it, in a view of this height at least.
    Ref<Node> finish(float height) const {
        const Ref<Node> page = Node::create();
        page->setContentSize({m_fWidth, std::max(m_fHeight, height)});
        page->add(m_pLines, {.at = {0, page->getHeight()}});
        return page;
    }

private:
    void put(const Ref<Node>& thing, float x, Point anchor) {
        m_pLines->add(thing, {.at = {x, -m_fHeight}, .anchor = anchor});
        m_fHeight += thing->getHeight();
    }

    Ref<Node> m_pLines = Node::create();
    float m_fWidth;
    float m_fHeight = 0;
};

}  // namespace

std::string getChapterName(int chapter) {
    return TranslateUI(kChapters[chapter].name);
}

Ref<Node> makeChapter(int chapter, Size size) {
    const Chapter& told = kChapters[chapter];
    ChapterColumn column(size.width);
    column.leave(kMargin);
    if (told.introduction != 0) {
        column.addText(told.introduction, kLeft, kOnBoard.value);
        column.leave(kBelowText);
    }
    bool isHeading = true;
    for (const Texts& texts : told.texts) {
        for (int id = texts.first; id <= texts.last; ++id) {
            column.addText(id, isHeading ? kLeft : kIndent, isHeading ? kOnBoard.rare[2] : kOnBoard.value);
            column.leave(isHeading ? kBelowHeading : kBelowText);
            if (!isHeading) column.addLine();
            if (!isHeading) column.leave(kBelowText);
            isHeading = !isHeading;
        }
    }
    column.leave(kMargin);
    const Ref<ScrollView> page = ScrollView::create({.size = size, .container = column.finish(size.height)});
    page->scrollToTop();
    return page;
}
