/*
 * Fills the callbacks of the model's front and of the network manager with functions that show
 * things to the player. The lower layers can then call them without depending on the screens. The
 * border and the picture names are set up in the same pass.
 */
#include "uikit/Toolkit.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Stage.h"
#include "model/Front.h"
#include "net/BMNetMgr.h"
#include "uikit/alerts/StatusAlerts.h"
#include "uikit/boxes/BMModalLayer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/moments/LevelUpLayer.h"
#include "uikit/people/Comrades.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Reading.h"

namespace {

/// On long phones the frame of the pages goes on beside them.
void addBorder() {
    const Ref<Sprite> tile = Sprite::create("SecondUIBG/dididi_side.png");
    // Without the picture the stage simply gets no border, and the launch goes on.
    if (tile == nullptr) return;
    tile->setAnchor({0, 0});
    stage().setBorder(tile);
}

}  // namespace

void setUpToolkit() {
    addBorder();
    namePicturesWithSides();
    namePicturesWithOwnPeople();
    front().alertRespInfo = showStatus;
    front().showLevelUp = LevelUpLayer::show;
    front().soldiersAreUp = returnToTroops;
    // The flight takes a list, so the single gain is wrapped into one.
    front().showGain = [](const Reward& gain) { showFlight({gain}); };
    BMNetMgr::sharedInstance().setWaitCover(BMModalLayer::cover);
}
