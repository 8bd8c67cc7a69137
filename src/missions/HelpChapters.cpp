/*
 * Builds the pages of the help book from a table of chapters. makeChapter lays a chapter out from
 * top to bottom in a ChapterColumn: first its scene with name and introduction, then pairs of
 * heading and text, each pair closed by a line and some with a picture at their left. The column
 * keeps the height reached so far, and each thing put there moves it on, so the order of the calls
 * is the order on the page. When all is placed, the column becomes the container of a scroll view.
 */
#include "missions/HelpChapters.h"

#include <algorithm>
#include <array>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/MoreBelow.h"

namespace {

/// Texts with consecutive numbers. A heading comes first, and then what it stands for.
struct Texts {
    Text first = Text::None;
    // The last lies before the first, so a range that isn't filled in holds no text, and the loop
    // in makeChapter passes over it.
    Text last = first - 1;
};
struct Chapter {
    Text name;
    /// It begins with this place, and says there what it is about.
    const char* scene;
    Text introduction;
    // More than one range is needed where the numbers don't run on. Headings and texts alternate
    // through all ranges of a chapter together, so a heading may end one range and its text begin
    // the next. Together they need an even number of texts, or the last heading stays alone.
    std::array<Texts, 5> texts;
    /// What stands beside each heading and its text.
    std::array<const char*, 6> pictures = {};
};
// A chapter's number is its index here. Among the pictures nullptr keeps a place free: the first
// heading of HelpHouses has none, and "help/wall.png" belongs to the second.
constexpr Chapter kChapters[kHelpChapters] = {
    {Text::HelpHouses,
     "vista/flat_houses.png",
     Text::AboutHousesChapter,
     {{{Text::HelpThreeHouses, Text::HelpAboutSidrath}}},
     {nullptr, "help/wall.png", "help/swords.png", "help/trade.png"}},
    {Text::HelpLord,
     "vista/flat_trophy.png",
     Text::AboutLordChapter,
     {{{Text::HelpYourLord, Text::HelpAboutYourLord},
       {Text::HelpLordLevel, Text::HelpLordLevel},
       {Text::HelpAboutLordLevel, Text::HelpAboutLordLevel}}}},
    {Text::HelpCity, "vista/flat_country.png", Text::AboutCityChapter, {{{Text::HelpTownHall, Text::HelpAboutCamp}}}},
    {Text::HelpMaps,
     "vista/flat_maps.png",
     Text::AboutMapsChapter,
     {{{Text::HelpYourCity, Text::HelpAboutCoordinates}}}},
    {Text::HelpHeroes,
     "vista/flat_handshake.png",
     Text::AboutHeroesChapter,
     {{{Text::HelpRecruiting, Text::HelpAboutDismissing}}}},
    {Text::HelpTroops,
     "vista/flat_swords.png",
     Text::HelpMarchingInTroops,
     {{{Text::HelpInfantry, Text::HelpAboutReports}}},
     {"help/troop_121150.png", "help/troop_121140.png", "help/troop_121030.png", "help/troop_121120.png",
      "help/troop_121230.png", "help/troop_121340.png"}},
    {Text::HelpTraits,
     "vista/flat_smithy.png",
     Text::AboutTraitsChapter,
     {{{Text::HelpClasses, Text::HelpGrainTechnology},
       {Text::HelpMoreGrain, Text::HelpMoreGrain},
       {Text::HelpIronTechnology, Text::HelpIronTechnology},
       {Text::HelpMoreIron, Text::HelpMoreIron},
       {Text::HelpHeroSkills, Text::HelpAboutTaxes}}}},
    {Text::HelpStages,
     "vista/flat_siege.png",
     Text::AboutStagesChapter,
     {{{Text::HelpStagesFirst, Text::HelpAboutSweeping}}}},
    {Text::HelpWonders,
     "vista/flat_ruins.png",
     Text::AboutWondersChapter,
     {{{Text::HelpWondersFirst, Text::HelpAboutWorship}}}},
    {Text::Alliance,
     "vista/flat_gate.png",
     Text::AboutAllianceChapter,
     {{{Text::HelpJoining, Text::HelpAboutOffices}}}},
    {Text::HelpWildLand,
     "vista/flat_outpost.png",
     Text::AboutWildLandChapter,
     {{{Text::HelpWildLandFirst, Text::HelpAboutRuins}}}},
    {Text::HelpTips,
     "vista/flat_herald.png",
     Text::AboutTipsChapter,
     {{{Text::HelpFirstSteps, Text::HelpAboutIdleQueues}}}},
};

constexpr float kLeft = 0.03f;
constexpr float kIndent = 0.08f;
/// Where a picture stands beside the text.
constexpr float kBesidePicture = 0.47f;
constexpr float kPictureSize = 212;
constexpr float kRight = 0.95f;
constexpr float kSceneWidth = 0.97f;
// In the pixels of pictures.
constexpr float kMargin = 24;
constexpr float kSceneMargin = 10;
constexpr float kBelowHeading = 8;
constexpr float kBelowText = 14;

/// Puts one thing below the other, from the top of a page that grows with them.
class ChapterColumn {
public:
    // The node for the lines has no height of its own: things hang below its top at negative
    // heights, so none of them must move when the column grows.
    explicit ChapterColumn(float width) : m_fWidth(width) { m_pLines->setContentSize({width, 0}); }

    void addText(Text id, float left, bool isHeading) {
        // The width of the box is fixed and its height is 0, so a long text wraps and the label
        // grows. Beside a picture it gets 0.95 - 0.47 = 0.48 of the width, indented 0.87.
        const TextStyle style{.font = isHeading ? "Title" : "Arial",
                              .size = isHeading ? 34.0f : 29.0f,
                              .color = isHeading ? kOnPanel.rare[2] : kOnPanel.value,
                              .box = {(kRight - left) * m_fWidth, 0},
                              .align = Align::Left};
        put(Label::create(TranslateUI(id), style), left * m_fWidth, {0, 1});
    }
    void addLine() {
        if (const Ref<Sprite> line = Sprite::create("SecondUIBG/fengexianhuang02.png")) {
            line->setScaleX(0.95f * m_fWidth / line->getWidth());
            put(line, m_fWidth / 2, {0.5f, 1});
        }
    }
    void addScene(const Chapter& told) {
        const Ref<Vista> scene = Vista::create(told.scene);
        scene->write(TranslateUI(told.name), TranslateUI(told.introduction));
        // Scaled before put, which adds the height that the scene has on the page.
        scene->setScale(kSceneWidth * m_fWidth / scene->getWidth());
        put(scene, m_fWidth / 2, {0.5f, 1});
    }
    /// Beside what has been put there since it was so high.
    void addPicture(const char* picture, float since) {
        const float size = BMLayout::toUnits(kPictureSize);
        // Heading and text take at least the picture's height, even if no picture can be made.
        // With a size of 212, a part that begins at 300 and ends at 400 is stretched to 512, and
        // the picture is placed at (300 + 512) / 2 = 406 below the top. If the text ends at 600,
        // that stays, and the picture is placed at 450.
        m_fHeight = std::max(m_fHeight, since + size);
        const Ref<Sprite> shown = Sprite::create(picture);
        if (shown == nullptr) return;
        m_pLines->add(shown, {.at = {(kLeft + kBesidePicture) / 2 * m_fWidth, -(since + m_fHeight) / 2},
                              .scale = size / shown->getHeight()});
    }
    float getHeight() const { return m_fHeight; }
    void leave(float pixels) { m_fHeight += BMLayout::toUnits(pixels); }

    /// All of it, in a view of this height at least.
    Ref<Node> finish(float height) const {
        const Ref<Node> page = Node::create();
        // A chapter shorter than the view gets the view's height, and the lines hang from the top
        // of it, so the text doesn't sink to the bottom.
        page->setContentSize({m_fWidth, std::max(m_fHeight, height)});
        page->add(m_pLines, {.at = {0, page->getHeight()}});
        return page;
    }

private:
    // The anchor must lie on the thing's upper edge, since the position is the height reached so
    // far. Scale and text must be final, as the bounding box is measured here once.
    void put(const Ref<Node>& thing, float x, Point anchor) {
        thing->setAnchor(anchor);
        m_pLines->add(thing)->setPosition({x, -m_fHeight});
        m_fHeight += thing->getBoundingBox().height;
    }

    Ref<Node> m_pLines = Node::create();
    float m_fWidth;
    float m_fHeight = 0;
};

}  // namespace

// Like makeChapter, it takes numbers from 0 to kHelpChapters - 1 and doesn't check them.
std::string getChapterName(int chapter) {
    return TranslateUI(kChapters[chapter].name);
}

Ref<Node> makeChapter(int chapter, Size size) {
    const Chapter& told = kChapters[chapter];
    ChapterColumn column(size.width);
    column.leave(kSceneMargin);
    column.addScene(told);
    column.leave(kMargin);
    bool isHeading = true;
    size_t chapterParts = 0;
    float since = 0;
    for (const Texts& texts : told.texts) {
        for (Text id = texts.first; id <= texts.last; id = id + 1) {
            if (isHeading) {
                // Where the heading begins, so that the picture can span both the heading and its
                // text.
                since = column.getHeight();
                ++chapterParts;
            }
            // The first text is always a heading, so chapterParts is at least 1 here. Headings
            // beyond the sixth have no place among the pictures and go without.
            const size_t place = chapterParts - 1;
            const char* picture = place < told.pictures.size() ? told.pictures.at(place) : nullptr;
            const float left = picture != nullptr ? kBesidePicture : isHeading ? kLeft : kIndent;
            column.addText(id, left, isHeading);
            // Only after the text, because the picture is centred on the height that both have
            // taken.
            if (!isHeading && picture != nullptr) column.addPicture(picture, since);
            column.leave(isHeading ? kBelowHeading : kBelowText);
            if (!isHeading) column.addLine();
            if (!isHeading) column.leave(kBelowText);
            isHeading = !isHeading;
        }
    }
    column.leave(kMargin);
    const Ref<ScrollView> page = ScrollView::create({.size = size, .container = column.finish(size.height)});
    page->scrollToTop();
    MoreBelow::addTo(*page, MoreBelow::kMist);
    return page;
}
