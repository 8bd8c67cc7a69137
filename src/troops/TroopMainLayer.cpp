/*
 * Gathers the formed troops of the player's cities into m_vecTroops and shows each as a row.
 * refreshTroopList() builds that vector, drops the choice and reloads the list, which has
 * fillRow() draw the rows, so an index from the list is an index into m_vecTroops. A tap sets
 * m_pChosen, which the actions of the row's menu then read. Closing a screen opened from here
 * leads to the same refresh as the notices that init() observes.
 */
#include "troops/TroopMainLayer.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/controls/MenuItem.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/TouchDispatcher.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/Records.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/troops/Recruits.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchPlan.h"
#include "model/world/MarchTime.h"
#include "model/world/RebelFight.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "troops/TroopInfoLayer.h"
#include "uikit/GameTerms.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/lists/RowMenu.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TroopRow.h"

namespace {

/// Behind it stands how long it takes: "17 s", or "9 min".
std::string describeRecall(const Troop& troop) {
    getMapInfo_NodeInfo home;
    home.set_nodeid(TroopHelper::getCityOfTroop(troop)->getNodeId());
    const int64_t seconds = getMarchMillis(troop, {.node = home}) / 1000;
    const int64_t unit = seconds > 60 ? 60 : 1;
    // Above 60 s the time is rounded up to whole minutes: 541 s gives (541 + 59) / 60 * 60 = 600
    // s. Up to 60 s the unit is 1, and the seconds stay as they are.
    return TranslateUI(Text::RecallTroop) + " " + getDuration((seconds + unit - 1) / unit * unit);
}

}  // namespace

bool TroopMainLayer::init(const Ref<Troop>& sought) {
    if (!Layer::init()) return false;
    setTag(iTAG_TROOP_LIST);
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Troops), .help = Text::HelpOnTroops});
    m_pList = RowList::addTo(
        page.board, {.hasBar = false,
                     .fill = {this, &TroopMainLayer::fillRow},
                     .touched = {this, &TroopMainLayer::callSelectTroopItem},
                     .picture = kTroopRow,
                     .below = 0.1f,
                     .nothing = {TranslateUI(Text::NoTroopsYet), TranslateUI(Text::HowToBuildTroop),
                                 "emblem/swords.png", formatStr("volunteers_%d", static_cast<int>(getMyHouse()))}});
    m_pForm = uiAddButton(page.board, TranslateUI(Text::BuildTroop), 0.5f, 0.05f,
                          {this, &TroopMainLayer::callBuildTroop}, ButtonSize::LLL, ButtonRank::Main);
    nameThing(*m_pForm, Thing::BuildTroop);
    // The list and the button must both exist by now, as the refresh writes to them. It also
    // clears m_pChosen, so the troop sought can be chosen only after it.
    refreshTroopList();
    if (const auto found = std::ranges::find(m_vecTroops, sought); sought != nullptr && found != m_vecTroops.end()) {
        m_pChosen = sought;
        // The refresh loaded the list with nothing chosen; loading it again lets fillRow() mark
        // the troop.
        m_pList->reload(m_pList->getCount());
        m_pList->scrollToCell(static_cast<int>(found - m_vecTroops.begin()));
    }
    observe(this, "event_refresh_troops", &TroopMainLayer::refreshTroopList);
    observe(this, "event_refresh_event_hint", &TroopMainLayer::refreshTroopList);
    observe(this, "event_refresh_heroes", &TroopMainLayer::refreshTroopList);
    observe(this, "event_refresh_equipment", &TroopMainLayer::refreshTroopList);
    return true;
}

void TroopMainLayer::refreshTroopList() {
    const std::vector<Ref<Troop>> before = std::exchange(m_vecTroops, {});
    for (const Ref<City>& city : cities()) {
        const auto formed =
            collect(city->getTroopArray(), [](const Troop& troop) { return troop.getType() == TroopType::Formed; });
        m_vecTroops.insert(m_vecTroops.end(), formed.begin(), formed.end());
    }
    std::ranges::sort(m_vecTroops, attTroopLess);
    // Those whom he sees stay where they are, whatever becomes of them.
    const auto getPlace = [&before](const Ref<Troop>& troop) {
        // A newcomer isn't found and gets before.size(), which is behind all the others. With A
        // and B there before and C and D new, the places are 0, 1, 2 and 2, and the stable sort
        // leaves C and D as attTroopLess ordered them. At the first call every place is 0, so that
        // order holds for the whole list.
        return std::ranges::find(before, troop) - before.begin();
    };
    std::ranges::stable_sort(m_vecTroops, {}, getPlace);
    m_pChosen = nullptr;
    // The menu's actions use m_pChosen, which is null from here on, so the menu can't stay open.
    RowMenu::closeOf(*this);
    if (const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel())) {
        m_pList->describe(
            formatStr(TranslateUI(Text::TroopsOutOf), TroopHelper::getAllNormalTroopCount(), grants->getMapTroopMax()),
            TranslateUI(Text::HowManyTroops));
    }
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
    setPale(*m_pForm, !TroopHelper::hasPlaceForTroop());
}

void TroopMainLayer::fillRow(TableCell* row, int index) {
    const Ref<Troop>& troop = m_vecTroops[static_cast<size_t>(index)];
    // A troop that isn't at rest offers the way to it, one that rests away from home offers the
    // recall, and one at home has no button. The lambdas hold the troop and not its index, since a
    // refresh may change the order.
    if (!isAtRest(*troop))
        uiAddOwnTroop(row, *withRecruits(*troop), troop == m_pChosen, TranslateUI(Text::LocateTroop),
                      {row, [this, troop] { locate(troop); }});
    else if (!TroopHelper::isTroopAtHome(*troop))
        uiAddOwnTroop(row, *troop, troop == m_pChosen, describeRecall(*troop),
                      {row, [this, troop] { callRecall(troop); }});
    else
        uiAddOwnTroop(row, *withRecruits(*troop), troop == m_pChosen);
    // Only the first troop at rest gives its row the name; the row of any other is set to None.
    const auto first = std::ranges::find_if(m_vecTroops, [](const Ref<Troop>& one) { return isAtRest(*one); });
    const bool isFirst = first != m_vecTroops.end() && *first == troop;
    nameThing(*row, isFirst ? Thing::FirstTroop : Thing::None);
}

void TroopMainLayer::callRecall(const Ref<Troop>& troop) {
    // The list isn't touched here; it changes when one of the notices observed in init() arrives.
    Responser::sharedInstance()->reqGarrisonManager(troop->getId(), {});
}

void TroopMainLayer::callSelectTroopItem(int index) {
    // The row's button is meant.
    if (dynamic_cast<const MenuItem*>(findTapped(touches().getLastPlace())) != nullptr) return;
    m_pChosen = m_vecTroops[static_cast<size_t>(index)];
    // Loads all rows again, so that the mark also leaves the troop chosen before.
    m_pList->reload(m_pList->getCount());
    std::vector<RowMenuOptions::Action> actions{{TranslateUI(Text::Details), {this, &TroopMainLayer::callInfoTroop}}};
    // The row of whoever is on his way has the button itself.
    if (isAtRest(*m_pChosen))
        actions.push_back({TranslateUI(Text::LocateTroop), {this, [this] { locate(m_pChosen); }}});
    const RowMenu* menu = RowMenu::open(this, *m_pList->getRow(index), {.actions = actions});
    // Button 0 is that of the details, the first of the actions above.
    if (isAtRest(*m_pChosen)) nameThing(*menu->getButton(0), Thing::TroopDetails);
}

void TroopMainLayer::callBuildTroop() {
    // Asked again at the tap, since the count may have changed after the last refresh made the
    // button pale or not.
    if (!TroopHelper::hasPlaceForTroop()) return showWarning(TranslateUI(Text::CantLeadMoreTroops));
    openScreen("TroopGroupLayer", {.in = this, .covers = true, .closed = {this, &TroopMainLayer::refreshTroopList}});
}

void TroopMainLayer::callInfoTroop() {
    openScreen(TroopInfoLayer::create(m_pChosen),
               {.in = this, .covers = true, .closed = {this, &TroopMainLayer::refreshTroopList}});
}

void TroopMainLayer::locate(const Ref<Troop>& troop) {
    // Where the map was there already it lies behind this list.
    if (showTroop(troop)) uncoverRoot(this);
}
