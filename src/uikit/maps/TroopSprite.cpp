#include "uikit/maps/TroopSprite.h"

#include "base/NodeId.h"
#include "engine/touch/Touch.h"
#include "model/DataModel.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"

Ref<TroopSprite> TroopSprite::create(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived) {
    return make<TroopSprite>(troop, way, arrived);
}

bool TroopSprite::init(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived) {
    setTag(kTag);
    setUserData(troop);
    // Its taps are not for what lies below it.
    setTouchPriority(-1);
    setSwallowsTouches(true);
    return TouchSprite::init() && sendMarch(*this, way, getColorOfOwnHouse(), arrived);
}

Troop* TroopSprite::getTroop() const {
    return dynamic_cast<Troop*>(getUserData());
}

Rect TroopSprite::getTouchedPart() const {
    return getFrame()->getTrimmedRect();
}

void TroopSprite::touchEnded(const Touch& touch) {
    TouchSprite::touchEnded(touch);
    if (!isTapped()) return;
    rest();
    const Troop& troop = *getTroop();
    const int land = resolve(troop.getNodeId()).land;
    if (land != ShownLand::sm_eLandType) {
        ShownLand::sm_eLandType = land;
        post("event_refresh_wonder_names");
    }
    post("event_show_route_ex", troop.getId());
}
