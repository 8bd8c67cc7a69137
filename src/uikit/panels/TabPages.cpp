#include "uikit/panels/TabPages.h"

#include "engine/render/Sprite.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr size_t kMostWideTabs = 3;

Ref<MenuItem> makeTab(bool isWide, const MenuItem::Call& chosen) {
    const std::string size = isWide ? "l" : "s";
    auto tab = makeButton({.normal = "SecondUIBtn/fenye" + size + "weixuanzhong.png",
                           .pressed = "SecondUIBtn/fenye" + size + "xuanzhong.png"},
                          chosen);
    tab->closeAutoMoveLabel();
    return tab;
}

}  // namespace

TabPages* TabPages::addTo(Node* board, const std::vector<Tab>& tabs) {
    loadPanels();
    const Ref<Sprite> bar = Sprite::create("shangfenyedi.png");
    if (bar == nullptr) return nullptr;
    const float top = board->getHeight() - 1.2f * bar->getHeight();
    board->add(bar, {.at = {board->getWidth() / 2, top + 0.6f * bar->getHeight()}});
    auto* pages = board->add(make<TabPages>(tabs, Size{board->getWidth(), top}));
    auto* menu = bar->add(RadioMenu::create());
    for (size_t i = 0; i < tabs.size(); ++i) {
        const auto index = static_cast<int>(i);
        const float x = (static_cast<float>(i) + 0.5f) / static_cast<float>(tabs.size());
        MenuItem* tab = menu->add(makeTab(tabs.size() <= kMostWideTabs, {pages, [=] { pages->show(index); }}),
                                  {.at = bar->at(x, 0.5f), .tag = index});
        setCaption(tab, tabs[i].caption);
    }
    pages->m_pMenu = menu;
    pages->choose(0);
    return pages;
}

bool TabPages::init(const std::vector<Tab>& tabs, Size size) {
    m_vecTabs = tabs;
    setContentSize(size);
    return Node::init();
}

void TabPages::choose(int index) {
    m_pMenu->setSelectedRadioItem(m_pMenu->child<MenuItem>(index));
    show(index);
}

void TabPages::show(int index) {
    if (Node* before = getPage(m_iChosen)) before->setVisible(false);
    m_iChosen = index;
    if (Node* page = getPage(index)) return page->setVisible(true);
    Node* page = add(Node::create(), {.tag = index});
    page->setContentSize(getContentSize());
    m_vecTabs[static_cast<size_t>(index)].fill(page);
}
