/*
 * Lists the troops that rest at a place and lets the player recall his own or send guests home.
 * His own come from the local records and show at once, and those in the server's answer are added
 * behind them. Rows find their troop by index, so whatever changes m_vecTroops reloads the list
 * afterwards. One event asks for everything anew, while the other only takes out the player's
 * troops that have left.
 */
#include "actions/GarrisonManagerLayer.h"

#include "actions/MarchGoal.h"
#include "base/BMLog.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopHelper.h"
#include "model/troops/TroopOrders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/maps/Sides.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TroopRow.h"

namespace {

// Names decide, because entries made from the server's answer are given no role id.
bool isMine(const GarrisonTroop& troop) {
    return troop.getRoleName() == getMyRole()->getName();
}

Ref<GarrisonTroop> makeEntry(const Troop& troop, const City& city) {
    auto entry = GarrisonTroop::create();
    entry->setTroopId(troop.getId());
    entry->setTroopName(troop.getName());
    entry->setRoleId(getMyRoleId());
    entry->setRoleName(getMyRole()->getName());
    entry->setCityId(city.getId());
    entry->setTroopSize(countSoldiers(troop));
    return entry;
}

// The answer fills in neither role id nor city id, but it does tell the feed type, which entries
// of the player's own troops leave unset.
Ref<GarrisonTroop> makeEntry(const getPlayerGarrisonTroopInfo_TroopInfo& info) {
    auto entry = GarrisonTroop::create();
    entry->setTroopId(info.troopid());
    entry->setTroopName(info.troopname());
    entry->setRoleName(info.trooprolename());
    entry->setTroopSize(info.troopsize());
    entry->setIsBeSupply(info.troopfeedtype());
    return entry;
}

}  // namespace

bool GarrisonManagerLayer::init(const getMapInfo_NodeInfo& node) {
    if (!Layer::init()) return false;
    m_iNodeId = node.nodeid();
    m_oStrOwner = node.rolename();
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::GarrisonTitle), .help = Text::HelpOnGarrison});
    // His guards may be on their way.
    const std::string nobody = node.occupyname() == getMyRole()->getName() ? TranslateUI(Text::StaysYours) : "";
    m_pList = RowList::addTo(page.board, {.hasBar = false,
                                          .fill = {this, &GarrisonManagerLayer::fillRow},
                                          .picture = kGuardRow,
                                          .nothing = {.text = nobody, .emblem = "emblem/shield.png"}});
    m_pList->describe(getGoalText(node), TranslateUI(Text::GarrisonDefends));
    // Without a place the layer still opens, but it asks for nothing and observes no events.
    if (m_iNodeId == 0) {
        LOG_WARN("There is no place to look at");
        return true;
    }
    // Nobody knows who has left while the connection was lost.
    observe(this, "event_refresh_troops", &GarrisonManagerLayer::reqGetTroops);
    // Other lords send the player's troops away.
    observe(this, "event_refresh_event_hint", &GarrisonManagerLayer::dropDeparted);
    reqGetTroops();
    return true;
}

void GarrisonManagerLayer::reqGetTroops() {
    listOwnTroops();
    request(this, "getPlayerGarrisonTroopInfo", {getMyRoleId(), m_iNodeId}, &GarrisonManagerLayer::respGetTroops);
}

void GarrisonManagerLayer::listOwnTroops() {
    m_vecTroops.clear();
    for (const Ref<City>& city : cities()) {
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            // The node alone isn't enough: a troop that isn't at rest is left out even if its node
            // is this place.
            const bool isThere = troop->getNodeId() == m_iNodeId && isAtRest(*troop);
            if (isThere && troop->getType() == TroopType::Formed) m_vecTroops.push_back(makeEntry(*troop, *city));
        }
    }
    refresh();
}

void GarrisonManagerLayer::respGetTroops(const getPlayerGarrisonTroopInfo& garrison) {
    // After a failure the player's own troops stay listed, as they were put there before the
    // request.
    if (garrison.operatestatus() != iSUCCESS) return alertRespInfo(garrison.operatestatus());
    // Starting afresh keeps a second answer from doubling the guests, and takes in what has
    // changed among the player's troops since the request.
    listOwnTroops();
    for (const auto& troop : garrison.troopinfo()) m_vecTroops.push_back(makeEntry(troop));
    refresh();
}

void GarrisonManagerLayer::refresh() {
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
}

void GarrisonManagerLayer::fillRow(TableCell* row, int index) {
    const GarrisonTroop& troop = *m_vecTroops[static_cast<size_t>(index)];
    // Where the player owns the place, his own troops count as at home too and get a status
    // instead of a button.
    const bool isAtHome = troop.getRoleName() == m_oStrOwner;
    // Null for a troop that the player's records don't hold; its row then has only the name and
    // size from the entry to go by.
    const Troop* own = TroopHelper::getTroopById(troop.getTrooopId());
    own != nullptr ? uiAddTroop(row, troop.getTroopName(), *own)
                   : uiAddStrangers(row, troop.getTroopName(), troop.getTroopSize());
    uiAddFact(row, asWritten(troop.getRoleName()), TranslateUI(isMine(troop) ? Text::OwnTroop : Text::GuestTroop));
    // Of another lord's own troops nobody knows more.
    const TroopStatus status = own != nullptr ? own->getStatus() : TroopStatus::StandingInside;
    if (isAtHome) return uiAddStatus(row, status, getStatusName(status));
    const std::string caption = TranslateUI(isMine(troop) ? Text::Recall : Text::SendHome);
    // The button keeps the troop's id and not its index, which may point to another troop after
    // the list has changed.
    const auto release = [this, id = troop.getTrooopId()] { callGarrisonRelease(id); };
    setCaption(uiAddButton(row, caption, 0.86f, 0.911f, {this, release}, ButtonSize::L), caption, 22);
}

void GarrisonManagerLayer::callGarrisonRelease(int64_t troopId) {
    // The row stays until the callback runs; the press alone removes nothing.
    Responser::sharedInstance()->reqGarrisonManager(troopId, {this, [this, troopId] { refreshSendBack(troopId); }});
}

void GarrisonManagerLayer::refreshSendBack(int64_t troopId) {
    showToast(TranslateUI(TroopHelper::isMyOwnTroop(troopId) ? Text::YourTroopGoesHome : Text::TroopSentHome));
    // Removing by id does no harm if the troop has already dropped out of the list.
    std::erase_if(m_vecTroops, [troopId](const auto& troop) { return troop->getTrooopId() == troopId; });
    refresh();
}

void GarrisonManagerLayer::dropDeparted() {
    const auto hasLeft = [](const Ref<GarrisonTroop>& entry) {
        // Troops of other lords aren't found here and so remain until the next answer from the
        // server.
        const Troop* own = TroopHelper::getTroopById(entry->getTrooopId());
        return own != nullptr && !isAtRest(*own);
    };
    // The number of erased entries tells whether a reload is needed at all.
    if (std::erase_if(m_vecTroops, hasLeft) != 0) refresh();
}
