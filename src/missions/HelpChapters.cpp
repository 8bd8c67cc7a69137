#include "missions/HelpChapters.h"

#include <algorithm>
#include <array>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

/// Texts with consecutive numbers. A heading comes first, and then what it stands for.
struct Texts {
    Text first = Text::None;
    Text last = first - 1;
};
struct Chapter {
    Text name;
    std::array<Texts, 5> texts;
    /// A line that stands before the first heading.
    Text introduction = Text::None;
};
constexpr Chapter kChapters[kHelpChapters] = {
    {Text::HelpHouses, {{{Text::HelpThreeHouses, Text::HelpAboutSidrath}}}},
    {Text::HelpLord,
     {{{Text::HelpYourLord, Text::HelpAboutYourLord},
       {Text::HelpLordLevel, Text::HelpLordLevel},
       {Text::HelpAboutLordLevel, Text::HelpAboutLordLevel}}}},
    {Text::HelpCity, {{{Text::HelpTownHall, Text::HelpAboutCamp}}}},
    {Text::HelpMaps, {{{Text::HelpYourCity, Text::HelpAboutCoordinates}}}},
    {Text::HelpHeroes, {{{Text::HelpRecruiting, Text::HelpAboutDismissing}}}},
    {Text::HelpTroops, {{{Text::HelpInfantry, Text::HelpAboutReports}}}, Text::HelpMarchingInTroops},
    {Text::HelpTraits,
     {{{Text::HelpClasses, Text::HelpGrainTechnology},
       {Text::HelpMoreGrain, Text::HelpMoreGrain},
       {Text::HelpIronTechnology, Text::HelpIronTechnology},
       {Text::HelpMoreIron, Text::HelpMoreIron},
       {Text::HelpHeroSkills, Text::HelpAboutTaxes}}}},
    {Text::HelpStages, {{{Text::HelpStagesFirst, Text::HelpAboutSweeping}}}},
    {Text::HelpWonders, {{{Text::HelpWondersFirst, Text::HelpAboutWorship}}}},
    {Text::Alliance, {{{Text::HelpJoining, Text::HelpAboutOffices}}}},
    {Text::HelpWildLand, {{{Text::HelpWildLandFirst, Text::HelpAboutRuins}}}},
    {Text::HelpTips, {{{Text::HelpFirstSteps, Text::HelpAboutIdleQueues}}}},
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

    void addText(Text id, float left, Color color) {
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
    if (told.introduction != Text::None) {
        column.addText(told.introduction, kLeft, kOnBoard.value);
        column.leave(kBelowText);
    }
    bool isHeading = true;
    for (const Texts& texts : told.texts) {
        for (Text id = texts.first; id <= texts.last; id = id + 1) {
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
