#pragma once

#include <algorithm>
#include <string_view>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "model/ModelTypes.h"
#include "model/battle/ReportCounts.h"
#include "uikit/maps/Sides.h"
#include "uikit/panels/Ground.h"
#include "uikit/people/Livery.h"

// Attackers stand on the left of a battlefield, defenders on the right, in all languages. Places are told as they are
// for attackers. Whoever defends sees it from the other side, so that his own men are always on the left.

inline constexpr BattleSide kBothSides[] = {BattleSide::Attack, BattleSide::Defence};

constexpr BattleSide other(BattleSide side) {
    return side == BattleSide::Attack ? BattleSide::Defence : BattleSide::Attack;
}
/// A fraction of a width.
constexpr float mirror(BattleSide side, float x) {
    return side == BattleSide::Attack ? x : 1 - x;
}
/// A way to the right.
constexpr float forward(BattleSide side, float way) {
    return side == BattleSide::Attack ? way : -way;
}

constexpr Colours getColours(BattleSide side, BattleSide own) {
    return side == own ? Colours::Own : Colours::Foe;
}

/// Shows a node with all that lies in it from the other side, at the same place. Texts can still be read.
inline void turnAround(Node& scene) {
    const Rect before = scene.getBoundingBox();
    scene.setTurn(180);
    scene.setPositionX(scene.getPosition().x + before.x - scene.getBoundingBox().x);
}

/// Of one half of a battlefield's picture, what fits into its half of a scene: the sky above and the ground below.
inline void fitIntoScene(Sprite& half, BattleSide side, const Rect& scene) {
    constexpr float kHorizon = 0.38f;
    constexpr float kSky = 0.62f;
    const Size whole = half.getContentSize();
    const float scale = scene.width / 2 / whole.width;
    const float height = scene.height / scale;
    half.setTextureRect({0, kHorizon * whole.height - kSky * height, whole.width, height});
    half.setScale(scale);
    half.setPosition({scene.x + mirror(side, 0.25f) * scene.width, scene.y + scene.height / 2});
}

/// Below the number of those who have fallen: red for one's own, and gold for the others.
constexpr const char* getLossPlate(bool areOwn) {
    return areOwn ? "state/fallen.png" : "state/beaten.png";
}

/// A picture of the battlefield in the colours of a side, or an empty place without it.
inline Ref<Sprite> createInColours(const char* picture, Colours colours) {
    return createGround(formatStr("battle/%s_%d.png", picture, static_cast<int>(colours)));
}

/// A picture of flags, which also show the animal of their lord's house. Fields have several grounds.
inline Ref<Sprite> createFlags(const char* picture, Colours colours, std::string_view lord, RaceType house,
                               int ground = 0) {
    return Sprite::create(formatStr("battle/%s_%d.png", picture, 100 * ground + getLivery(lord, house, colours)));
}

/// A lord's castle behind those who defend it.
inline Ref<Sprite> createWall(Colours roofs, int ground) {
    return Sprite::create(formatStr("battle/field_wall_%d.png", 100 * ground + getNumberOf(roofs)));
}
