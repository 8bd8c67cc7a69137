#include "uikit/maps/Leaving.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "model/world/WildHelper.h"
#include "net/Request.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

bool isOf(NodeType type, int nodeId) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return place != nullptr && place->nodeType == type;
}

}  // namespace

std::string describeLoss(int nodeId) {
    if (!isOf(NodeType::Village, nodeId)) return TranslateUI(Text::PlaceWillBeFree);
    return formatStr(TranslateUI(Text::VillageWillBeFree), WildHelper::getFeatureDesc(nodeId));
}

void leavePlace(Node* screen, const Troop& troop, bool isHeld, const Callback<>& leave) {
    if (!isHeld || !isLastThere(troop)) return void(leave());
    BMMessageBox::show({.title = troop.getName(),
                        .emblem = "emblem/banner.png",
                        .text = describeLoss(troop.getNodeId()),
                        .rank = ButtonRank::Grave,
                        .ok = {screen, [leave] { leave(); }}});
}

void leavePlace(Node* screen, const Troop& troop, const Callback<>& leave) {
    if (!isLastThere(troop)) return void(leave());
    const auto decide = [screen, leave, one = Ref<const Troop>(&troop)](int status, const auto& places, auto isIt) {
        if (status != iSUCCESS) return alertRespInfo(status);
        leavePlace(screen, *one, std::ranges::any_of(places, isIt), leave);
    };
    const int nodeId = troop.getNodeId();
    if (isOf(NodeType::Diamond, nodeId)) {
        request(screen, "getOccupyDiamondOre", {getMyRoleId()}, [decide, nodeId](const getOccupyDiamondOre& held) {
            decide(held.operatestatus(), held.diamondinfo(),
                   [nodeId](const auto& ore) { return ore.orenodeid() == nodeId; });
        });
        return;
    }
    request(screen, "getOccupyNode", {getMyRoleId()}, [decide, nodeId](const getOccupyNode& held) {
        decide(held.operatestatus(), held.occupynodeinfo(),
               [nodeId](const auto& place) { return place.nodeid() == nodeId; });
    });
}
