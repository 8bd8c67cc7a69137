/*
 * Paints three castles, from a stockade of stakes to a double ring of walls. Each one treads the
 * ground straight onto the brush, then gathers its parts in a local Diorama, which reaches the
 * picture with the closing paint() call. Places are given along the yard's own axes and go through
 * inYard(), so walls, towers and houses keep a common angle. Two of the castles share the helpers
 * for the lord's house, the homes and the towers, and differ in their measures.
 */
#include <array>
#include <tuple>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/DioramaParts.h"

using namespace ink;
using namespace diorama;

namespace building {

namespace {

/// All of a castle looks a little to the left.
constexpr float kTurn = 26;
constexpr uint32_t kYard = 0xb89c68;

Place inYard(float x, float near, float up = 0) {
    return turned({x, near, up}, kTurn);
}

/// The lord's house: steep roofs, and towers of several heights.
void keep(Diorama& art, Place foot, Place size, const Matter& roof) {
    // Takes shares of the house instead of units: -1 to 1 from left to right and from back to
    // front, 0 to 1 from foot to eaves. With a size of 23 by 19 by 36, at(1, -1, 0) lies 11.5 to
    // the right and 9.5 to the back, before the turn.
    const auto at = [&](float x, float near, float up) {
        return foot + inYard(x * size.x / 2, near * size.near / 2, up * size.up);
    };
    art.block(foot, size, kMarble, kTurn);
    art.block(at(0, 0, 1), {size.x + 3, size.near + 3, 0.62f * size.up}, roof, kTurn, 0.04f, 0.04f);
    for (const float x : {-0.5f, 0.1f, 0.7f}) {
        art.block(at(x, 1, 0.62f), {2.2f, 0.8f, 5}, kLamp, kTurn);
        art.block(at(1, x, 0.62f), {0.8f, 2.2f, 5}, kLamp, kTurn);
    }
    for (const auto& [x, near, high] :
         {std::tuple{-1.0f, -1.0f, 1.24f}, {1.0f, -1.0f, 1.5f}, {1.0f, 1.0f, 0.86f}, {-1.0f, 1.0f, 1.06f}})
        turret(art, at(x, near, 0), 0.16f * size.x, high * size.up, kMarble, roof);
}

/// Common people live within the walls, too.
void homes(Diorama& art, Sizes all) {
    int number = 0;
    for (const auto& [foot, size] : all) {
        const Matter& roof = number % 2 == 0 ? kRedTiles : kStraw;
        house(art, inYard(foot.x, foot.near), Place{1.3f, 1, 0.7f} * size, kTurn + (number % 3 == 0 ? 90.0f : 0.0f),
              kPlaster, roof);
        ++number;
    }
}

/// Towers on the corners of its walls, and two beside its gate.
void guard(Diorama& art, Size yard, float thick, float height, const Matter& roof) {
    for (const float x : {-0.5f, 0.5f}) {
        for (const float near : {-0.5f, 0.5f})
            turret(art, inYard(x * yard.width, near * yard.height), thick, height, kWall, roof);
    }
    // Just before the front towers: 26.4 for a yard that is 48 deep.
    const float gate = 0.5f * yard.height + 2.4f;
    art.block(inYard(0, gate), {9, 2, 11}, kTimber, kTurn);
    for (const float x : {-7.0f, 7.0f}) turret(art, inYard(x, gate), 0.62f * thick, 0.82f * height, kWall, roof);
}

}  // namespace

void woodenCastle(Brush& brush, const Ink& roof) {
    const Matter tiles{roof, Kind::Tiles};
    trodden(brush, kYard);
    Diorama art;
    const std::array corners{inYard(-33, -25), inYard(33, -25), inYard(33, 25), inYard(-33, 25)};
    // The remainder leads from the last corner back to the first, which closes the fence.
    for (size_t i = 0; i < corners.size(); ++i) stakes(art, corners[i], corners[(i + 1) % corners.size()], 12);
    for (const Place corner : corners) {
        art.block(corner, {9, 9, 20}, kTimber, kTurn);
        art.block(corner + Place{0, 0, 20}, {12, 12, 11}, tiles, kTurn, 0.03f, 0.03f);
    }
    turret(art, inYard(4, -6), 9, 42, kWall, tiles);
    house(art, inYard(-15, 2), {24, 17, 14}, kTurn, kPlaster, kStraw);
    house(art, inYard(19, 6), {16, 12, 10}, kTurn + 90, kPlaster, kStraw);
    art.block(inYard(0, 26), {9, 4, 13}, kHollow, kTurn);
    banner(art, inYard(4, -6, 66), 14, roof);
    art.paint(brush, kFoot);
}

void castle(Brush& brush, const Ink& roof) {
    const Matter tiles{roof, Kind::Tiles};
    trodden(brush, kYard);
    Diorama art;
    rampart(art, {64, 48, 13}, kTurn, kWall);
    guard(art, {64, 48}, 6, 22, tiles);
    keep(art, inYard(0, -5), {23, 19, 36}, tiles);
    homes(art, {{{-21, -8, 0}, 9}, {{-21, 10, 0}, 8.4f}, {{21, 8, 0}, 9}, {{20, -12, 0}, 8}, {{-2, 14, 0}, 7.4f}});
    // Stands over the keep's tallest turret, the back right one: 23 / 2 = 11.5 across and -5 - 19
    // / 2 = -14.5 in depth. Whoever moves or resizes the keep has to work these out anew.
    banner(art, inYard(11.5f, -14.5f, 66), 14, roof);
    art.paint(brush, kFoot);
}

void greatCastle(Brush& brush, const Ink& roof) {
    const Matter tiles{roof, Kind::Tiles};
    trodden(brush, kYard);
    Diorama art;
    rampart(art, {67, 51, 11}, kTurn, kWall);
    guard(art, {67, 51}, 5.6f, 21, tiles);
    // A second wall lies higher.
    art.block(inYard(0, -5), {48, 34, 8}, kWall, kTurn);
    // Corners of the inner wall: 48 / 2 = 24 to each side, and 17 before and behind -5.
    for (const float x : {-24.0f, 24.0f}) {
        for (const float near : {-22.0f, 12.0f}) turret(art, inYard(x, near), 4.4f, 26, kMarble, tiles);
    }
    // Raised by 8, the height of the second wall, on which it stands.
    keep(art, inYard(0, -6, 8), {28, 21, 36}, tiles);
    homes(art, {{{-28, -6, 0}, 6}, {{-28, 12, 0}, 6}, {{28, 4, 0}, 6}, {{16, 19, 0}, 6.4f}, {{-16, 19, 0}, 6.4f}});
    banner(art, inYard(14, -16.5f, 74), 14, roof);
    art.paint(brush, kFoot);
}

}  // namespace building
