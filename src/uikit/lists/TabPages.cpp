/*
 * Joins a tab bar to pages that are built when they are first chosen and kept from then on. Taps
 * on the bar and calls to choose both end in show, which hides the page before and either brings
 * back the kept one or makes a new one, with its index as tag.
 */
#include "uikit/lists/TabPages.h"

#include <utility>

#include "uikit/boxes/Toast.h"

TabPages* TabPages::addTo(Node* board, const std::vector<Tab>& tabs, Rank rank) {
    std::vector<std::string> captions;
    for (const Tab& tab : tabs) captions.push_back(tab.caption);
    TabBar* bar = TabBar::addTo(board, captions, rank);
    auto* pages = board->add(make<TabPages>(tabs, bar, Size{board->getWidth(), bar->getRoom()}));
    bar->setChosen({pages, &TabPages::show});
    // What fills a page may ask where it lies.
    pages->choose(0);
    return pages;
}

bool TabPages::init(const std::vector<Tab>& tabs, TabBar* bar, Size size) {
    m_vecTabs = tabs;
    m_pBar = bar;
    setContentSize(size);
    return Node::init();
}

MenuItem* TabPages::getTab(int index) const {
    return m_pBar->getTab(index);
}

void TabPages::choose(int index) {
    m_pBar->choose(index);
    show(index);
}

// Climbs to the root. At each TabPages on the way, the child it came through must be the chosen
// page, so nested tabs count as well.
bool TabPages::isChosen(const Node& node) {
    const Node* parent = node.getParent();
    if (parent == nullptr) return true;
    const auto* pages = dynamic_cast<const TabPages*>(parent);
    return (pages == nullptr || pages->getPage(pages->m_iChosen) == &node) && isChosen(*parent);
}

void TabPages::show(int index) {
    if (Node* before = getPage(m_iChosen)) before->setVisible(false);
    // The index changes before fill or back run, so they already find the new page chosen.
    if (std::exchange(m_iChosen, index) != index) Toast::turnPage();
    const Tab& tab = m_vecTabs[static_cast<size_t>(index)];
    if (Node* page = getPage(index)) {
        page->setVisible(true);
        tab.back(page);
        return;
    }
    Node* page = add(Node::create(), {.tag = index});
    page->setContentSize(getContentSize());
    tab.fill(page);
}
