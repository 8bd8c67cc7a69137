#include "missions/NewPlayerHelpLayer.h"

#include <algorithm>

#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "missions/HelpChapters.h"
#include "missions/HelpPager.h"
#include "uikit/panels/Frames.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

/// Of the board.
constexpr float kPageWidth = 0.96f;
constexpr float kPageBottom = 0.02f;
/// Of the bar that the tabs stand on.
constexpr float kStripWidth = 0.97f;

/// The strip follows over so many units in a second.
constexpr float kStripSpeed = 1000;

}  // namespace

bool NewPlayerHelpLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::HelpBook)}).board;
    const float top = initTitle(board);
    const float bottom = kPageBottom * board->getHeight();
    const Size page{kPageWidth * board->getWidth(), top - bottom};
    m_pPager = board->add(HelpPager::create(page, kHelpChapters, {this, &NewPlayerHelpLayer::moveScrollViewOffset}),
                          {.at = {(board->getWidth() - page.width) / 2, bottom}});
    load(0);
    return true;
}

float NewPlayerHelpLayer::initTitle(Node* board) {
    loadPanels();
    const Ref<Sprite> bar = Sprite::create("shangfenyedi.png");
    const float top = board->getHeight() - 1.2f * bar->getHeight();
    board->add(bar, {.at = {board->getWidth() / 2, top + 0.6f * bar->getHeight()}});
    m_pStrip = bar->add(ScrollView::create({.size = {kStripWidth * bar->getWidth(), bar->getHeight()},
                                            .direction = Direction::Horizontal}),
                        {.at = bar->at((1 - kStripWidth) / 2, 0)});
    Node* strip = m_pStrip->getContainer();
    m_pTabs = strip->add(RadioMenu::create());
    m_pTabs->setSwallowsTouches(false);
    float width = 0;
    for (int chapter = 0; chapter < kHelpChapters; ++chapter) {
        const auto tab =
            makeButton({.normal = "SecondUIBtn/fenyemweixuanzhong.png", .pressed = "SecondUIBtn/fenyemxuanzhong.png"},
                       {this, [=, this] { callMenuBack(chapter); }});
        tab->closeAutoMoveLabel();
        setCaption(tab.get(), getChapterName(chapter), 24);
        m_pTabs->add(tab, {.at = {width + tab->getWidth() / 2, bar->getHeight() / 2}, .tag = chapter});
        width += tab->getWidth();
    }
    strip->setContentSize({width, bar->getHeight()});
    m_pTabs->setSelectedRadioItem(m_pTabs->child<MenuItem>(0));
    return top;
}

int NewPlayerHelpLayer::getCurPage() const {
    return m_pPager->getPage();
}

void NewPlayerHelpLayer::load(int page) {
    Node* pages = m_pPager->getContainer();
    const int last = std::min(page + 1, kHelpChapters - 1);
    for (int chapter = std::max(page - 1, 0); chapter <= last; ++chapter) {
        if (pages->getChildByTag(chapter) != nullptr) continue;
        const float left = static_cast<float>(chapter) * m_pPager->getWidth();
        pages->add(makeChapter(chapter, m_pPager->getContentSize()), {.at = {left, 0}, .tag = chapter});
    }
}

void NewPlayerHelpLayer::callMenuBack(int page) {
    load(page);
    m_pTabs->setSelectedRadioItem(m_pTabs->child<MenuItem>(page));
    m_pPager->turnTo(page);
}

void NewPlayerHelpLayer::moveScrollViewOffset(int page) {
    load(page);
    auto* tab = m_pTabs->child<MenuItem>(page);
    m_pTabs->setSelectedRadioItem(tab);
    const float left = static_cast<float>(page) * tab->getWidth();
    const float view = m_pStrip->getWidth();
    const float end = std::min(view - m_pStrip->getContainer()->getWidth(), 0.0f);
    const float target = view > left ? 0 : std::max(view / 2 - left, end);
    m_pStrip->setOffset({target, 0}, std::abs(m_pStrip->getOffset().x - target) / kStripSpeed);
}
