/*
 * Shows a marching troop and answers taps on it. The troop is kept as the node's user data, where
 * getTroop() finds it again. init() hands the way to sendMarch(), whose answer decides whether
 * there is a sprite at all, and a tap changes the shown land before it posts the route.
 */
#include "uikit/maps/TroopSprite.h"

#include "base/NodeId.h"
#include "engine/touch/Touch.h"
#include "engine/visuals/Animation.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "net/Notices.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/maps/Sides.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

Ref<Animation> ride(const HeroLook& look, bool toTheLeft) {
    constexpr float kStep = 0.21f;
    return Animation::create(look.getMarch(toTheLeft), kStep);
}

}  // namespace

Ref<TroopSprite> TroopSprite::create(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived) {
    return make<TroopSprite>(troop, way, arrived);
}

bool TroopSprite::init(const Ref<Troop>& troop, const MarchWay& way, const Callback<Node*>& arrived) {
    setTag(kTag);
    setUserData(troop);
    // Its taps are not for what lies below it.
    setTouchPriority(-1);
    setSwallowsTouches(true);
    if (!TouchSprite::init()) return false;
    const Hero* leader = HeroHelper::getHeroById(troop->getHeroId());
    // Without a leader there is no rider to draw, so the march gets a colour instead of a look.
    if (leader == nullptr) return sendMarch(*this, way, getColorOfOwnHouse(), arrived);
    // Straight up or down he looks where he has looked before, and at first toward his goal.
    const bool isGoalLeft = way.path.back().x < way.path.front().x;
    // The direction lives on inside the function from one stretch to the next: after a stretch to
    // the left, one straight up still shows him facing left.
    const auto look = [of = getOwnLook(*leader), toTheLeft = isGoalLeft](Point from, Point to) mutable {
        if (to.x != from.x) toTheLeft = to.x < from.x;
        return ride(of, toTheLeft);
    };
    return sendMarch(*this, way, look, arrived);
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
    // The new land is stored before either event is posted, so listeners find it there. Names are
    // refreshed only when the land really changes.
    if (land != ShownLand::sm_eLandType) {
        ShownLand::sm_eLandType = land;
        post("event_refresh_wonder_names");
    }
    post("event_show_route_ex", troop.getId());
}
