/*
 * Asks the player to confirm before a place is given up. getLoss gathers the name, the gain and
 * the picture of the place, and askToGiveUp puts them into a message box. Nothing is given up
 * here: that is left to the callback behind the box's button.
 */
#include "uikit/maps/Leaving.h"

#include "base/Format.h"
#include "localdb/NodeMgr.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderDat.h"
#include "localdb/rows/Soldier.h"
#include "model/world/WildHelper.h"
#include "model/world/Wonders.h"
#include "uikit/GameTerms.h"
#include "uikit/boxes/BMMessageBox.h"

namespace {

// False for a place that isn't known.
bool isOf(NodeType type, int nodeId) {
    const StaticNode* place = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    return place != nullptr && place->nodeType == type;
}

/// What a place is to whoever holds it. Some have no name of their own.
struct Loss {
    // When empty, the box gets no title.
    std::string name;
    std::string gain;
    std::string picture;
};

// A wonder counts only if its row of gifts and its kind of soldier are both found; otherwise the
// place is tried as a village and at last shown with the general text and banner. Soldiers are
// looked up through the gifts, so finding them proves that the gifts exist too.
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

}  // namespace

void askToGiveUp(int nodeId, const Callback<>& giveUp, const std::string& question) {
    const Loss loss = getLoss(nodeId);
    // The emblem is a bare pointer into the loss, which therefore has to stay alive through this
    // call. The callback is copied into the button along with its owner, as the reference may be
    // gone when the player presses it.
    BMMessageBox::show({.title = loss.name.empty() ? "" : formatStr(TranslateUI(Text::YouLose), loss.name),
                        .emblem = loss.picture.c_str(),
                        .text = question.empty() ? loss.gain : loss.gain + "\n" + question,
                        .rank = ButtonRank::Grave,
                        .ok = {giveUp.owner(), [giveUp] { giveUp(); }}});
}
