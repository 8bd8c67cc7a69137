#include "heroes/HeroMainLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "heroes/HeroStrip.h"
#include "localdb/Texts.h"
#include "model/Records.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/HeroPage.h"
#include "uikit/panels/TabPages.h"

namespace {

constexpr int kPageTag = 100000;
enum Tab : uint8_t { Information, Equipment, Advance };

/// Those who lead a troop come first.
void sortHeroes() {
    auto& heroes = DataModel::sharedInstance()->getHeroArray();
    const auto others =
        std::partition(heroes.begin(), heroes.end(), [](const Ref<Hero>& hero) { return hero->getIsGroup(); });
    std::sort(heroes.begin(), others, heroLess);
    std::sort(others, heroes.end(), heroLess);
}

}  // namespace

bool HeroMainLayer::init() {
    if (!Layer::init()) return false;
    if (all<Hero>(&DataModel::getHeroArray).empty()) {
        LOG_ERROR("The player has no hero");
        return false;
    }
    setTag(iTAG_HEROES);
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Heroes), .help = Text::HelpOnHeroes});
    const Size board = page.board->getContentSize();
    m_pStrip = page.board->add(
        HeroStrip::create({0.25f * board.width, 0.87f * board.height}, {this, &HeroMainLayer::callClickHero}),
        {.at = {0.145f * board.width, 0.455f * board.height}});
    refresh();
    const auto getTab = [this](Tab index, const char* name) -> TabPages::Tab {
        return {.caption = TranslateUI(Text::HeroTab + index),
                .fill = {this, [=, this](Node* empty) { fillTab(empty, name); }},
                .back = {this, &HeroMainLayer::showTab}};
    };
    m_pTabs = TabPages::addTo(page.board, {getTab(Information, "HeroInfo_Layer"), getTab(Equipment, "HeroWeapon_Layer"),
                                           getTab(Advance, "HeroAdvanced_Layer")});
    nameThing(*m_pTabs->getTab(Advance), Thing::HeroAdvance);
    observe(this, "event_refresh_heroes", &HeroMainLayer::refresh);
    return true;
}

void HeroMainLayer::fillTab(Node* page, const char* tab) {
    const Point corner = page->toNode(toWorld({0, 0}));
    // As large as the window, it has the strip of heroes on the same side.
    page->add(makeScreen(tab), {.at = corner, .tag = kPageTag});
    showTab(page);
}

void HeroMainLayer::showTab(Node* page) {
    if (auto* tab = page->child<HeroPage>(kPageTag)) tab->showHero(m_pHero.get());
}

void HeroMainLayer::showCurrent() {
    if (m_pTabs != nullptr) showTab(m_pTabs->getPage(m_pTabs->getChosen()));
}

void HeroMainLayer::refresh() {
    sortHeroes();
    const auto& heroes = DataModel::sharedInstance()->getHeroArray();
    if (heroes.empty()) return closeScreen(this);
    if (m_pHero != nullptr) {
        const auto same =
            std::ranges::find_if(heroes, [this](const auto& hero) { return hero->getId() == m_pHero->getId(); });
        // The one before him takes the place of a hero who has gone.
        m_iPlace = same != heroes.end() ? same - heroes.begin() : std::max<ptrdiff_t>(m_iPlace - 1, 0);
    }
    m_pHero = heroes[std::min(static_cast<size_t>(m_iPlace), heroes.size() - 1)];
    m_pStrip->refresh(m_pHero.get());
    showCurrent();
}

void HeroMainLayer::callClickHero(int index) {
    m_iPlace = index;
    m_pHero = DataModel::sharedInstance()->getHeroArray()[static_cast<size_t>(index)];
    showCurrent();
}
