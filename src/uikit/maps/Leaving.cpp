#include "uikit/maps/Leaving.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/Soldier.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "model/world/WildHelper.h"
#include "model/world/Wonders.h"
#include "net/Request.h"
#include "uikit/GameTerms.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

bool isOf(NodeType type, int nodeId) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return place != nullptr && place->nodeType == type;
}

/// What a place is to whoever holds it. Some have no name of their own.
struct Loss {
    std::string name;
    std::string gain;
    std::string picture;
};

Loss getLoss(int nodeId) {
    const BaseWonderDat* gifts = getBaseWonderDatByNodeId(nodeId);
    const Soldier* soldiers = gifts != nullptr ? rowsOf<Soldier>().find(gifts->getSoldierId()) : nullptr;
    const BaseWonderLoc* wonder = getBaseWonderLocByNodeId(nodeId);
    if (wonder != nullptr && soldiers != nullptr)
        return {wonder->getWonderName(),
                formatStr("%s ×%d%s", soldiers->getName(), gifts->getCount(), TranslateUI(Text::PerDay)),
                formatStr("vista/battle_wonder_%d.png", int{wonder->getWonderId()})};
    if (isOf(NodeType::Village, nodeId))
        return {TranslateUI(Text::Village), WildHelper::getFeatureDesc(nodeId),
                std::string("vista/") + getVillagePicture(nodeId)};
    return {"", TranslateUI(Text::PlaceWillBeFree), "emblem/banner.png"};
}

/// The captions of both answers; empty for the usual ones.
struct Answers {
    std::string yes;
    std::string no;
};

void ask(int nodeId, const Callback<>& giveUp, const std::string& question, const Answers& answers) {
    const Loss loss = getLoss(nodeId);
    BMMessageBox::show({.title = loss.name.empty() ? "" : formatStr(TranslateUI(Text::YouLose), loss.name),
                        .emblem = loss.picture.c_str(),
                        .text = question.empty() ? loss.gain : loss.gain + "\n" + question,
                        .button = answers.yes,
                        .backButton = answers.no,
                        .rank = ButtonRank::Grave,
                        .ok = {giveUp.owner(), [giveUp] { giveUp(); }}});
}

}  // namespace

void askToGiveUp(int nodeId, const Callback<>& giveUp, const std::string& question) {
    ask(nodeId, giveUp, question, {});
}

void leavePlace(Node* screen, const Troop& troop, bool isHeld, const Callback<>& leave) {
    if (!isHeld || !isLastThere(troop)) return void(leave());
    ask(troop.getNodeId(), {screen, [leave] { leave(); }},
        formatStr(TranslateUI(Text::OnlyOneGuardsIt), troop.getName()),
        {TranslateUI(Text::LeavePlace), TranslateUI(Text::StayAtPlace)});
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

void leavePlaceFor(int goal, Node* screen, const Troop& troop, const Callback<>& leave) {
    keepsVillage(troop.getNodeId(), goal) ? void(leave()) : leavePlace(screen, troop, leave);
}
