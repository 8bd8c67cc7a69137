/*
 * Lays out evenly spaced radio tabs on a ground as wide as the board, and tells one callback which
 * of them was tapped. The ground is made first, because the bar takes its size from it. Then init
 * settles on tabs of their picture's own width, tabs fitted to a rail, or a dragged strip with
 * arrows; m_pStrip stays null unless there is a strip. A tap runs choose and then the callback,
 * while choose called from code lights the tab without telling anyone. The strip's offset is zero
 * or negative as it moves on, so the code counts with its opposite, the distance passed.
 */
#include "uikit/lists/TabBar.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr size_t kMostWideTabs = 3;

constexpr const char* kWideTab = "SecondUIBtn/fenyel";
constexpr const char* kNarrowTab = "SecondUIBtn/fenyes";
constexpr const char* kStripTab = "SecondUIBtn/fenyem";

/// Without a picture, in pixels.
constexpr float kBarHeight = 80;
/// Of the board.
constexpr float kRailWidth = 0.92f;

/// Of a strip, which shows no halves while it rests.
constexpr int kTabsInSight = 4;
/// Of the bar: the arrows stand beside the strip.
constexpr float kStripWidth = 0.9f;
constexpr float kArrowX = 0.026f;
constexpr float kStripSeconds = 0.25f;

/// Of this width; 0 for the picture's own.
Ref<MenuItem> makeTab(const std::string& picture, float width, const MenuItem::Call& chosen) {
    const auto look = [&](const char* state) {
        const Ref<NineSlice> shown = NineSlice::create(picture + state);
        if (shown != nullptr && width > 0) shown->setContentSize({width, shown->getHeight()});
        return shown;
    };
    auto tab = makeButton({.normal = look("weixuanzhong.png"), .pressed = look("xuanzhong.png")}, chosen);
    tab->closeAutoMoveLabel();
    return tab;
}

/// Holds the tabs; smaller ones sit on a rail.
Ref<Node> makeGround(const Node& board, TabBar::Rank rank) {
    if (rank == TabBar::Rank::First)
        return createGround("shangfenyedi.png", {board.getWidth(), BMLayout::toUnits(kBarHeight)});
    const Ref<Node> ground = Node::create();
    // A tab made just for measuring gives the height, so the rank without a bar picture is as high
    // as its tabs.
    ground->setContentSize({board.getWidth(), makeTab(kNarrowTab, 0, {})->getHeight()});
    if (const Ref<NineSlice> rail = NineSlice::create("SecondUIBtn/tab_rail.png")) {
        rail->setContentSize({kRailWidth * board.getWidth(), rail->getHeight()});
        ground->add(rail, {.at = ground->at(0.5f, 0.03f)});
    }
    return ground;
}

}  // namespace

TabBar* TabBar::addTo(Node* board, const std::vector<std::string>& captions, Rank rank) {
    loadPanels();
    const Ref<Node> ground = makeGround(*board, rank);
    // The anchor is the bar's middle, so a tenth of its height stays free above it. getRoom leaves
    // the same tenth below: a bar 80 high has its middle 48 under the board's top, and the room
    // begins 96 under it.
    return board->add(make<TabBar>(captions, rank, ground),
                      {.at = {board->getWidth() / 2, board->getHeight() - 0.6f * ground->getHeight()}});
}

bool TabBar::init(const std::vector<std::string>& captions, Rank rank, const Ref<Node>& ground) {
    setContentSize(ground->getContentSize());
    setAnchor({0.5f, 0.5f});
    add(ground, {.at = at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    const auto count = static_cast<float>(captions.size());
    const bool isWide = rank == Rank::First && captions.size() <= kMostWideTabs;
    // Asked with the narrow picture at its own width: six tabs of 120 need 720 and scroll in a bar
    // of 700, but stand still in one of 720.
    const bool scrolls = rank == Rank::First && count * makeTab(kNarrowTab, 0, {})->getWidth() > getWidth();
    // The strip has to exist before the menu, whose parent and tab widths come from its container.
    if (scrolls) addStrip(captions.size());
    Node* strip = scrolls ? m_pStrip->getContainer() : this;
    m_pMenu = strip->add(RadioMenu::create());
    // In a strip the menu lets touches through, so that a drag which begins on a tab can still
    // reach the scroll view.
    m_pMenu->setSwallowsTouches(!scrolls);
    // Smaller ones share their rail.
    const bool isOnRail = rank == Rank::Second;
    const float share = isOnRail ? kRailWidth : 1;
    // Leaves a gap of 2% between neighbours: five tabs on the rail of a board 1000 wide get 0.98 *
    // 0.92 * 1000 / 5, about 180. With 0 a tab keeps its picture's width.
    const float width = scrolls || isOnRail ? 0.98f * share * strip->getWidth() / count : 0;
    for (size_t i = 0; i < captions.size(); ++i) {
        const auto index = static_cast<int>(i);
        const auto act = [this, index] {
            choose(index);
            m_oChosen(index);
        };
        // Each tab stands in the middle of its equal part: four of them at 0.125, 0.375, 0.625 and
        // 0.875, and on the rail the first moves in to 0.5 - 0.92 * 0.375 = 0.155. The tag is what
        // getTab finds it by.
        MenuItem* tab = m_pMenu->add(
            makeTab(isWide    ? kWideTab
                    : scrolls ? kStripTab
                              : kNarrowTab,
                    width, {this, act}),
            {.at = strip->at(0.5f + share * ((static_cast<float>(i) + 0.5f) / count - 0.5f), 0.5f), .tag = index});
        setCaption(tab, captions[i]);
    }
    choose(0);
    return true;
}

void TabBar::addStrip(size_t tabs) {
    const Size size{kStripWidth * getWidth(), getHeight()};
    m_pStrip = add(ScrollView::create({.size = size,
                                       .direction = Direction::Horizontal,
                                       .scrolled = {this, [this](ScrollView*) { showArrows(); }}}),
                   {.at = at((1 - kStripWidth) / 2, 0)});
    // Each tab takes a quarter of what is in sight: six tabs in a strip 900 wide make a container
    // of 1350.
    m_pStrip->getContainer()->setContentSize({static_cast<float>(tabs) * size.width / kTabsInSight, size.height});
    addArrow(0, "mainBg/zjmzuojiantou02.png", kArrowX);
    addArrow(1, "mainBg/zjmyoujiantou02.png", 1 - kArrowX);
    showArrows();
}

void TabBar::addArrow(size_t side, const char* picture, float x) {
    const float way = side == 0 ? -1 : 1;
    // Goes on by a whole view from where the strip is now; moveStrip cuts off what lies beyond the
    // ends.
    const auto turn = [this, way] { moveStrip(way * m_pStrip->getWidth() - m_pStrip->getOffset().x, kStripSeconds); };
    m_arrArrows.at(side) =
        uiAddButton(this, makeButton({.normal = picture, .pressedOpacity = 150}, {this, turn}), x, 0.5f);
}

void TabBar::showArrows() {
    // The strip can report scrolling before its arrows are made. The right one is added last, so
    // testing it covers both.
    if (m_arrArrows.back() == nullptr) return;
    const float passed = -m_pStrip->getOffset().x;
    // One unit of tolerance keeps an arrow from showing for a mere rounding rest at an end.
    m_arrArrows.front()->setVisible(passed > 1);
    m_arrArrows.back()->setVisible(passed + m_pStrip->getWidth() + 1 < m_pStrip->getContainer()->getWidth());
}

void TabBar::moveStrip(float passed, float seconds) {
    const float tab = m_pStrip->getWidth() / kTabsInSight;
    const float most = m_pStrip->getContainer()->getWidth() - m_pStrip->getWidth();
    // Rounds first and clamps after: with tabs of 225 and at most 450 to pass, 300 becomes 225,
    // and 900 becomes 450.
    m_pStrip->setOffset({-std::clamp(std::round(passed / tab) * tab, 0.0f, most), 0}, seconds);
}

void TabBar::choose(int index) {
    m_pMenu->setSelectedRadioItem(getTab(index));
    if (m_pStrip == nullptr) return;
    const float end = (static_cast<float>(index) + 1) * m_pStrip->getWidth() / kTabsInSight;
    const float start = end - m_pStrip->getWidth() / kTabsInSight;
    // Moves no further than needed to show the whole tab. In a strip 900 wide, index 4 spans 900
    // to 1125, so passed must lie between 225 and 900: from 0 it goes to 225, and from 450 it
    // stays.
    moveStrip(std::clamp(-m_pStrip->getOffset().x, end - m_pStrip->getWidth(), start), 0);
}

MenuItem* TabBar::getTab(int index) const {
    return m_pMenu->child<MenuItem>(index);
}

float TabBar::getRoom() const {
    return getPosition().y - 0.6f * getHeight();
}
