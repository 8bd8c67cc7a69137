#include "actions/GarrisonManagerLayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/TextConfig.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/troops/TroopCounts.h"
#include "model/troops/TroopOrders.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/Responser.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RowList.h"

namespace {

constexpr int kHelp = 93;
constexpr float kButtons = 0.85f;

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
    entry->setTroopSize(toInt(getPopulationOfTroop(troop)));
    return entry;
}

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
    m_oStrOwner = node.rolename();
    const Page page = uiAddPage(this, {.title = TranslateUI(73001), .help = kHelp});
    m_pList = RowList::addTo(page.board, {.columns = {{TranslateUI(142002), 0.15f},
                                                      {TranslateUI(73002), 0.35f},
                                                      {TranslateUI(161), 0.6f},
                                                      {TranslateUI(158), kButtons}},
                                          .fill = {this, &GarrisonManagerLayer::fillRow}});
    observe(this, "refresh_garrison_troop", &GarrisonManagerLayer::refreshSendBack);
    if (node.nodeid() == 0) {
        LOG_WARN("There is no place to look at");
        return true;
    }
    addOwnTroops(node.nodeid());
    request(this, "getPlayerGarrisonTroopInfo", {getMyRoleId(), node.nodeid()}, &GarrisonManagerLayer::respGetTroops);
    return true;
}

void GarrisonManagerLayer::addOwnTroops(int nodeId) {
    for (const Ref<City>& city : cities()) {
        for (const Ref<Troop>& troop : city->getTroopArray()) {
            const bool isThere = troop->getNodeId() == nodeId && isAtRest(*troop);
            if (isThere && troop->getType() == TroopType::Formed) m_vecTroops.push_back(makeEntry(*troop, *city));
        }
    }
    refresh();
}

void GarrisonManagerLayer::respGetTroops(const args& reply) {
    const getPlayerGarrisonTroopInfo& garrison = reply.getplayergarrisontroopinfo();
    if (garrison.operatestatus() != iSUCCESS) return alertRespInfo(garrison.operatestatus());
    for (const auto& troop : garrison.troopinfo()) m_vecTroops.push_back(makeEntry(troop));
    refresh();
}

void GarrisonManagerLayer::refresh() {
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
}

void GarrisonManagerLayer::fillRow(TableCell* row, int index) {
    const GarrisonTroop& troop = *m_vecTroops[static_cast<size_t>(index)];
    const bool isAtHome = troop.getRoleName() == m_oStrOwner;
    m_pList->write(row, {troop.getTroopName(), troop.getRoleName(), std::to_string(troop.getTroopSize()),
                         isAtHome ? TranslateUI(73003) : std::string()});
    if (isAtHome) return;
    uiAddButton(row, TranslateUI(isMine(troop) ? 162 : 158), kButtons, 0.5f,
                {this, [this, id = troop.getTrooopId()] { callGarrisonRelease(id); }});
}

void GarrisonManagerLayer::callGarrisonRelease(int64_t troopId) {
    m_lReleased = troopId;
    Responser::sharedInstance()->reqGarrisonManager(troopId);
}

void GarrisonManagerLayer::refreshSendBack(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    const auto released =
        std::ranges::find_if(m_vecTroops, [this](const auto& troop) { return troop->getTrooopId() == m_lReleased; });
    if (released == m_vecTroops.end()) return LOG_WARN("The troop %lld is not in the list", m_lReleased);
    showToast(TranslateUI(isMine(**released) ? 73004 : 73005));
    m_vecTroops.erase(released);
    refresh();
}
