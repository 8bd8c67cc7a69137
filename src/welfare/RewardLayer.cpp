/*
 * Shows a page with a wheel for the folk, one for the kingdom if it can be drawn from, and a tab
 * for wishes. A wheel's page is filled once the prizes are known, either by the tab's own callback
 * or when the answer to the request comes; both ways go through fillPool, which leaves a filled
 * page alone. Tabs are named by PlazaTab throughout, and getPlace turns such a name into the real
 * position. Once a second the free draws and wishes are counted anew for the tabs.
 */
#include "welfare/RewardLayer.h"

#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/CoolingManager.h"
#include "net/Request.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Things.h"
#include "uikit/boxes/HelpLayer.h"
#include "uikit/lists/TabPages.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/ItemCards.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "welfare/DrawPage.h"
#include "welfare/WishPage.h"

namespace {

// The values are also the indexes into the counts of countFree, so both orders must agree.
enum PlazaTab { kFolkTab, kKingdomTab, kWishTab };

/// Until this day of the realm prizes come once.
constexpr int kDaysOfSinglePrizes = 13;

void showAnew(Node* page) {
    // A page stays empty until the prizes are known, and then has the wheel's page as its first
    // child.
    if (page->getChildren().empty()) return;
    if (auto* draws = dynamic_cast<DrawPage*>(page->getChildren().front().get())) draws->reset();
}

}  // namespace

bool RewardLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_TREASURE_DRAW);
    TreasureDraw::sharedInstance()->forgetRefusal();
    // On day 13 prizes still come once, on day 14 they are doubled.
    TreasureDraw::sharedInstance()->setIsDoubled(getServiceOpenDays() > kDaysOfSinglePrizes);
    const Page page =
        uiAddPage(this, {.title = TranslateUI(Text::TreasureDraw), .explain = {this, &RewardLayer::callHelp}});
    showHeldBehindTitle(*this, RsType::Diamond);
    const auto fill = [this](Pool pool) {
        return Callback<Node*>(this, [this, pool](Node* contents) { fillPool(pool, contents); });
    };
    const TreasureDraw& draws = *TreasureDraw::sharedInstance();
    // Set before the tabs are built, as isThere and getPlace depend on it from then on.
    m_bHasKingdom = draws.getMostDraws(Pool::Kingdom) + draws.getFreeDraws(Pool::Kingdom) > 0;
    std::vector<TabPages::Tab> tabs{{TranslateUI(Text::FolkDraw), fill(Pool::Folk), {this, &showAnew}}};
    if (m_bHasKingdom) tabs.push_back({TranslateUI(Text::KingdomDraw), fill(Pool::Kingdom), {this, &showAnew}});
    tabs.push_back({TranslateUI(Text::WishTab),
                    {this, [](Node* contents) { contents->add(WishPage::create(contents->getContentSize())); }}});
    m_pTabs = TabPages::addTo(page.board, tabs);
    if (m_pTabs == nullptr) return false;
    nameThing(*m_pTabs->getTab(getPlace(kWishTab)), Thing::WishTab);
    // The answer is written into the tabs, so m_pTabs must be set by now.
    keepLoaded(this, &RewardLayer::reqGetRewardInfo);
    countFree();
    schedule({this, &RewardLayer::countFree}, {.every = 1});
    return true;
}

void RewardLayer::reqGetRewardInfo() {
    if (TreasureDraw::sharedInstance()->isKnown()) return;
    TreasureDraw::sharedInstance()->reqPrizes({this, &RewardLayer::respGetRewardInfo});
}

void RewardLayer::countFree() {
    const TreasureDraw& draws = *TreasureDraw::sharedInstance();
    const std::array counts{draws.getFreeDraws(Pool::Folk), draws.getFreeDraws(Pool::Kingdom),
                            CoolingManager::sharedInstance()->getFreeWishCount()};
    // The tabs are touched only when a count has changed. m_arrFree starts with zeros, so if
    // nothing is free the first call changes nothing.
    if (counts == m_arrFree) return;
    m_arrFree = counts;
    for (const int tab : {kFolkTab, kKingdomTab, kWishTab})
        if (isThere(tab)) showMessageCount(m_pTabs->getTab(getPlace(tab)), counts[static_cast<size_t>(tab)]);
}

bool RewardLayer::isThere(int tab) const {
    return tab != kKingdomTab || m_bHasKingdom;
}

int RewardLayer::getPlace(int tab) const {
    // Without the kingdom's tab, wishes move from place 2 to place 1; the folk's tab stays at 0.
    return tab > kFolkTab && !m_bHasKingdom ? tab - 1 : tab;
}

void RewardLayer::showTab(int tab) {
    m_pTabs->choose(getPlace(tab));
}

void RewardLayer::respGetRewardInfo(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    for (const auto& [tab, pool] : {std::pair(kFolkTab, Pool::Folk), {kKingdomTab, Pool::Kingdom}}) {
        // isThere has to be asked first: without the kingdom's tab, getPlace would give 0 for it,
        // and the kingdom's prizes would land on the folk's page.
        Node* page = isThere(tab) ? m_pTabs->getPage(getPlace(tab)) : nullptr;
        if (page != nullptr) fillPool(pool, page);
    }
}

void RewardLayer::fillPool(Pool pool, Node* page) {
    if (!TreasureDraw::sharedInstance()->isKnown() || !page->getChildren().empty()) return;
    page->add(DrawPage::create(pool, page->getContentSize(), {this, &RewardLayer::lockTabs}));
}

void RewardLayer::lockTabs(bool isLocked) {
    // The folk's tab is at place 0 with or without the kingdom's, so getPlace isn't needed. Touch
    // is switched on the parent of the tabs, not on one tab.
    m_pTabs->getTab(kFolkTab)->getParent()->setTouchEnabled(!isLocked);
}

void RewardLayer::callHelp() {
    HelpLayer::show(this, m_pTabs->getChosen() == getPlace(kWishTab) ? Text::HelpOnWishes : Text::HelpOnDraws);
}
