/*
 * Puts two buttons above a marching troop and lets the first one follow the state of its march.
 * Only the troop's id is kept: the march and the troop are looked up again at every use, so one
 * that has ended meanwhile is found as null. A recall greys its button when it is sent, and after
 * a refusal or a missing answer refresh() decides from the march as it then stands.
 */
#include "actions/TroopCapLayer.h"

#include "base/BMLog.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

bool TroopCapLayer::init(int64_t troopId) {
    if (!Layer::init()) return false;
    if (MarchHelper::getMarchingByTroopId(troopId) == nullptr) {
        LOG_DEBUG("marching not found!");
        return false;
    }
    m_lTroopId = troopId;
    // It stands on the figure, not on the window.
    setContentSize({});
    Node* panel = add(Sprite::create("BattleMap/yuananniudi.png"), {.anchor = {0.5f, 0}});
    if (panel == nullptr) return false;
    m_pWithdraw = addButton(panel, Text::RecallFromPlace, 0.28f, {this, &TroopCapLayer::reqActionWithdraw});
    addButton(panel, Text::Info, 0.72f, {this, &TroopCapLayer::callInfo});
    refresh();
    return true;
}

MenuItem* TroopCapLayer::addButton(Node* panel, Text caption, float x, const Callback<>& act) {
    const MenuItemLooks looks{.normal = "BattleMap/yuananniun.png",
                              .pressed = "BattleMap/yuananniup.png",
                              .disabled = "BattleMap/yuananniud.png"};
    MenuItem* button = uiAddButton(panel, makeButton(looks, {this, [act] { act(); }}), x, 0.48f);
    // The round face has no ornament beside the word.
    setCaption(button, TranslateUI(caption), 20)->setMaxWidth(0.72f * button->getWidth());
    return button;
}

// Needs m_pWithdraw, so init() calls it after the buttons are made. A march that is gone counts
// like one on its way home: there is nothing to call back.
void TroopCapLayer::refresh() {
    const Marching* march = MarchHelper::getMarchingByTroopId(m_lTroopId);
    m_pWithdraw->setEnabled(march != nullptr && !march->getIsGoingHome());
}

void TroopCapLayer::reqActionWithdraw() {
    const Marching* march = MarchHelper::getMarchingByTroopId(m_lTroopId);
    if (march == nullptr) return LOG_DEBUG("marching not found!");
    // Greyed before the request goes out, so that a second tap can't send another recall. After a
    // success it stays grey, for the troop is then turning back.
    m_pWithdraw->setEnabled(false);
    const auto respond = [this](const actionWithdraw& reply) {
        if (reply.operatestatus() != iSUCCESS) refresh();
    };
    request(this, "actionWithdraw", {getMyRoleId(), march->getId()}, respond, {.unanswered = [this] { refresh(); }});
}

void TroopCapLayer::callInfo() {
    const Ref<Troop> troop(TroopHelper::getTroopById(m_lTroopId));
    if (troop == nullptr) return LOG_DEBUG("troop not found!");
    openScreen("TroopInfoLayer", troop, {.covers = true});
}
