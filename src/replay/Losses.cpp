/*
 * Shows what a soldier loses when he is hit: a helmet, a weapon or the halves of a shield fly off
 * in an arc, lie there and fade. prepareLosses() reads the pictures ahead, and the lose functions
 * then send them off through knockOff(). Each piece hangs on the man's parent, not on him, so it
 * doesn't follow his moves, and it removes itself at the end.
 */
#include "replay/Losses.h"

#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "replay/Arms.h"
#include "replay/BattleField.h"
#include "replay/Ground.h"

namespace {

constexpr const char* kHalfShield = "shot/half_shield.png";

/// Of something that he has, from his feet on.
struct Way {
    // All three are in the man's own coordinates; knockOff() maps them through his transform.
    Point from;
    Point top;
    Point lands;
    // In degrees, and for each half of the way: 45 leaves a thing turned by 90 when it lies.
    float turns = -400;
    /// Of its picture.
    float size = 1;
};

std::string getPicture(const char* thing, int looks) {
    return formatStr("battle/%s_%d.png", thing, looks);
}

/// Where his helmet is.
Point getHead(int looks) {
    // The remainder by kNeighbour is the part of the looks that tells the kind of soldier; the
    // picture's name takes the whole number.
    constexpr Point kHead{-34, 205};
    constexpr Point kRidersHead{-30, 270};
    return isOnHorse(looks % kNeighbour) ? kRidersHead : kHead;
}

/// Null where its picture is missing.
Sprite* knockOff(const Struck& who, const std::string& picture, const Way& way) {
    constexpr float kUp = 0.26f;
    constexpr float kDown = 0.3f;
    constexpr float kLies = 0.6f;
    const auto at = [&who](Point place) { return who.man.getTransform().apply(place); };
    Sprite* thing =
        who.man.getParent()->add(Sprite::create(picture), {.at = at(way.from), .z = who.man.getZOrder() - 1});
    if (thing == nullptr) return nullptr;
    // It takes over his scale on both axes, so it fits him at whatever size he is drawn.
    thing->setScale(way.size * who.man.getScaleX(), way.size * who.man.getScaleY());
    const float turns = forward(who.side, way.turns);
    // Slowing down on the way up and speeding up on the way down makes it look thrown. In all it
    // is seen for 0.26 + 0.3 + 0.6 + 0.26 = 1.42 seconds.
    thing->run(sequence(together(sineOut(moveTo(kUp, at(way.top))), rotateBy(kUp, turns)),
                        together(sineIn(moveTo(kDown, at(way.lands))), rotateBy(kDown, turns)), delay(kLies),
                        fadeOut(kUp), removeSelf()));
    return thing;
}

}  // namespace

// Shield or weapon is chosen by the same test as in loseArms(); if one changes, so must the other.
void prepareLosses(int looks) {
    pictures().readAhead(getPicture("helmet", looks));
    pictures().readAhead(hasShield(looks % kNeighbour) ? kHalfShield : getPicture("weapon", looks));
}

bool isHelmetAtHand(int looks) {
    return pictures().isAtHand(getPicture("helmet", looks));
}

void loseHelmet(const Struck& who, bool toArrow) {
    const Point head = getHead(who.looks);
    Sprite* helmet = knockOff(who, getPicture("helmet", who.looks), {head, head + Point{-70, 90}, {-154, 10}});
    if (helmet == nullptr || !toArrow) return;
    // As a child of the helmet it turns, fades and goes away with it.
    Sprite* arrow =
        helmet->add(Sprite::create("shot/stuck_arrow.png"), {.at = helmet->at(0.5f, 0.5f), .anchor = {0, 0.5f}});
    // It came from the foe.
    if (arrow != nullptr) arrow->setFlipX(true);
}

void loseArms(const Struck& who) {
    constexpr Point kHand{20, 130};
    // As large as the one that he held.
    constexpr float kShield = 0.6f;
    if (!hasShield(who.looks % kNeighbour)) {
        knockOff(who, getPicture("weapon", who.looks), {kHand, {40, 190}, {30, 14}, 45});
        return;
    }
    knockOff(who, kHalfShield, {kHand, {-150, 70}, {-200, 10}, -400, kShield});
    knockOff(who, kHalfShield, {kHand, {50, 100}, {50, 10}, 300, kShield});
}

void awaitArrow(const Struck& who) {
    constexpr float kAway = 340;
    // The arrow starts this far from his head and flies the same way back, so it vanishes just
    // where the head was when it set out.
    const Point way{forward(who.side, Ground::toUnits(kAway)), 0};
    Sprite* arrow = who.man.getParent()->add(
        Sprite::create("shot/arrow.png"),
        {.at = who.man.getTransform().apply(getHead(who.looks)) + way, .z = who.man.getZOrder(), .scale = 1.3f});
    if (arrow == nullptr) return;
    arrow->setFlipX(who.side == BattleSide::Attack);
    arrow->run(sequence(moveBy(kArrowFlies, way * -1), removeSelf()));
}
