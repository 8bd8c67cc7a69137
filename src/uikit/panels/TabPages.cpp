/*
 * Puts a row of tabs on a board and a node for the pages under it. The rank, the number of tabs
 * and the width of the bar decide which pictures the tabs have and whether they scroll. A page is
 * made and filled when its tab is first chosen, and later only hidden and shown again. Pages and
 * tabs both carry their index as tag, by which they are found.
 */
#include "uikit/panels/TabPages.h"

#include "engine/render/Sprite.h"
#include "engine/views/ScrollView.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr size_t kMostWideTabs = 3;

constexpr const char* kWideTab = "SecondUIBtn/fenyel";
constexpr const char* kNarrowTab = "SecondUIBtn/fenyes";
constexpr const char* kStripTab = "SecondUIBtn/fenyem";
/// Of the bar.
constexpr float kStripWidth = 0.97f;

Ref<MenuItem> makeTab(const std::string& picture, const MenuItem::Call& chosen) {
    auto tab = makeButton({.normal = picture + "weixuanzhong.png", .pressed = picture + "xuanzhong.png"}, chosen);
    tab->closeAutoMoveLabel();
    return tab;
}

/// Holds the tabs.
Ref<Node> makeBar(const Node& board, TabPages::Rank rank) {
    if (rank == TabPages::Rank::First) return Sprite::create("shangfenyedi.png");
    const Ref<Node> bar = Node::create();
    // A tab is made just to learn its height.
    bar->setContentSize({board.getWidth(), makeTab(kNarrowTab, {})->getHeight()});
    return bar;
}

float getTabWidth(const char* picture) {
    return makeTab(picture, {})->getWidth();
}

/// Where the tabs stand that have no room on the bar side by side.
Node* addStrip(Node* bar, size_t tabs) {
    const Size size{kStripWidth * bar->getWidth(), bar->getHeight()};
    auto* strip = bar->add(ScrollView::create({.size = size, .direction = Direction::Horizontal}),
                           {.at = bar->at((1 - kStripWidth) / 2, 0)});
    // As wide as all the tabs together, which is more than the strip shows: 8 tabs of 150 take
    // 1200.
    strip->getContainer()->setContentSize({static_cast<float>(tabs) * getTabWidth(kStripTab), size.height});
    return strip->getContainer();
}

}  // namespace

TabPages* TabPages::addTo(Node* board, const std::vector<Tab>& tabs, Rank rank) {
    loadPanels();
    const Ref<Node> bar = makeBar(*board, rank);
    if (bar == nullptr) return nullptr;
    // What is left for the pages. On a board 900 high with a bar of 100 it is 780, and the bar,
    // centred at 840, reaches from 790 to 890.
    const float top = board->getHeight() - 1.2f * bar->getHeight();
    board->add(bar, {.at = {board->getWidth() / 2, top + 0.6f * bar->getHeight()}, .anchor = {0.5f, 0.5f}});
    const auto count = static_cast<float>(tabs.size());
    const bool isWide = rank == Rank::First && tabs.size() <= kMostWideTabs;
    // Measured with narrow tabs, though the strip then gets pictures of its own.
    const bool scrolls = rank == Rank::First && count * getTabWidth(kNarrowTab) > bar->getWidth();
    const char* picture = isWide ? kWideTab : scrolls ? kStripTab : kNarrowTab;
    Node* strip = scrolls ? addStrip(bar.get(), tabs.size()) : bar.get();
    // Made before the tabs, whose callbacks hold on to it.
    auto* pages = board->add(make<TabPages>(tabs, Size{board->getWidth(), top}));
    auto* menu = strip->add(RadioMenu::create());
    // On a strip the touches must also reach the scroll view, or it couldn't be dragged by its
    // tabs.
    menu->setSwallowsTouches(!scrolls);
    for (size_t i = 0; i < tabs.size(); ++i) {
        const auto index = static_cast<int>(i);
        // The middle of each equal share: 4 tabs stand at 0.125, 0.375, 0.625 and 0.875.
        const float x = (static_cast<float>(i) + 0.5f) / count;
        MenuItem* tab =
            menu->add(makeTab(picture, {pages, [=] { pages->show(index); }}), {.at = strip->at(x, 0.5f), .tag = index});
        setCaption(tab, tabs[i].caption);
    }
    // Must be set before choose, which looks for the tab in it.
    pages->m_pMenu = menu;
    pages->choose(0);
    return pages;
}

bool TabPages::init(const std::vector<Tab>& tabs, Size size) {
    m_vecTabs = tabs;
    setContentSize(size);
    return Node::init();
}

MenuItem* TabPages::getTab(int index) const {
    return m_pMenu->child<MenuItem>(index);
}

void TabPages::choose(int index) {
    m_pMenu->setSelectedRadioItem(getTab(index));
    show(index);
}

// Climbs from the node to the root and fails at the first TabPages that shows another page, so it
// holds for tabs within tabs too.
bool TabPages::isChosen(const Node& node) {
    const Node* parent = node.getParent();
    if (parent == nullptr) return true;
    const auto* pages = dynamic_cast<const TabPages*>(parent);
    return (pages == nullptr || pages->getPage(pages->m_iChosen) == &node) && isChosen(*parent);
}

void TabPages::show(int index) {
    // At the very first call there is no page yet to hide. Choosing the same tab again hides its
    // page, shows it and runs back once more.
    if (Node* before = getPage(m_iChosen)) before->setVisible(false);
    m_iChosen = index;
    const Tab& tab = m_vecTabs[static_cast<size_t>(index)];
    if (Node* page = getPage(index)) {
        page->setVisible(true);
        tab.back(page);
        return;
    }
    // The page is added and has its size before fill runs, so the contents can be placed by it.
    Node* page = add(Node::create(), {.tag = index});
    page->setContentSize(getContentSize());
    tab.fill(page);
}
