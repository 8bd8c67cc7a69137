/*
 * Gives a figure something to carry, in two steps. First take() moves the hands to where the thing
 * would be held; then burden() builds it at the places the hands really reached, so it stays in
 * them even when an arm was too short. Both must be given the same burden, in this order.
 */
#include "sandbox/painter/sculpture/Burden.h"

#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// In the middle between both hands, with the directions of his chest.
Place beforeHim(const Bones& bones) {
    // Things held with both hands follow the turn of the chest, whatever the turn of the single
    // hands.
    const Vector middle = (bones.arm(Side::Left).hand.origin() + bones.arm(Side::Right).hand.origin()) * 0.5f;
    return bones.chest.at(bones.chest.in(middle));
}

/// Woven of twigs, and full to its brim.
void basket(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, leatherOf(kThatch));
    Chisel(body).cone({0, -1, 2}, {9, 6, 7}, 1.3f, 1.5f).add(0.5f).ring({0, 5, 2}, {11.6f, 1, 9}, 0.9f);
    body.dye = [](const Vector& at, Stuff& own) {
        // Two waves crossed make the weave, with a shade between 0.55 and 1.15. The 12 has to be a
        // whole number, or a seam would show where the angle jumps from one end of its range to
        // the other.
        const float twigs = std::sin(1.5f * at.y) * std::sin(12 * std::atan2(at.x, at.z));
        own.colour = own.colour * (0.85f + 0.3f * twigs);
    };
    Body& fruits = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(kRuby.middle), .gloss = 0.3f});
    // The fruits have their middles a little above the ring at 5, so they rise over the brim.
    for (const Vector& at : {Vector{-6, 5.5f, 1}, {0, 6.5f, 4}, {6, 5.5f, 1}, {0, 6, -2}}) Chisel(fruits).ball(at, 4);
}

/// Over his shoulder, by its neck.
void sack(Sculpture& sculpture, const Place& hand, const Bones& bones) {
    Body& body = sculpture.add(bones.chest, clothOf(kParchment));
    // The hand's position is brought into the chest's directions, so the sack starts at the fist
    // but hangs down behind the back, 27 behind the hand.
    const Vector neck = bones.chest.in(hand.origin());
    Chisel(body)
        .ball(neck + Vector{3, -10, -27}, {14, 17, 12}, {.nod = -16})
        .add(4)
        .limb(neck + Vector{0, 3, -1}, neck + Vector{1, -2, -20}, 3, 7);
    body.relief = drapery;
}

void bucket(Sculpture& sculpture, const Vector& hand) {
    // Takes the position of the hand without its turn, so the bucket hangs upright. The 19 matches
    // the height at which both halves of the handle meet, which puts their joint exactly in the
    // hand.
    const Place place(hand + Vector{0, -19, 0});
    Body& wood = sculpture.add(place, leatherOf(kWood));
    Chisel(wood).cone({}, {7, 7.5f, 7}, 1.2f, 0.6f);
    Body& iron = sculpture.add(place, metalOf(kSteel));
    Chisel(iron)
        .ring({0, 4, 0}, {8, 0.8f, 8}, 0.5f)
        .ring({0, -4, 0}, {7.4f, 0.8f, 7.4f}, 0.5f)
        .limb({-8, 6, 0}, {0, 19, 0}, 0.5f, 0.5f)
        .limb({8, 6, 0}, {0, 19, 0}, 0.5f, 0.5f);
}

/// On a board.
void loaves(Sculpture& sculpture, const Place& place) {
    Body& board = sculpture.add(place, leatherOf(kWood));
    Chisel(board).slab({0, 2, 3}, {17, 0.9f, 8}, 0.5f);
    Body& bread = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(0xc07a34)});
    for (const float x : {-10.0f, 0.0f, 10.0f}) Chisel(bread).ball({x, 5.5f, 3}, {4.6f, 3.6f, 7});
    bread.dye = [](const Vector& at, Stuff& own) {
        // Pale cuts across the crust; the share of x makes them slant.
        own.colour = own.colour.towards(colour(0xf2cf94), smooth(0.5f, 0.9f, std::sin(1.3f * at.z + 0.4f * at.x)));
    };
}

}  // namespace

void take(Bones& bones, Burden burden) {
    // The hand points away from the shoulder, as an outstretched arm does.
    const auto hold = [&](Side side, const Vector& at, const Vector& way, const Vector& elbow) {
        bones.reach(side, Place::along(at, way, at - bones.arm(side).shoulder), elbow);
    };
    constexpr Vector kUp{0, 1, 0};
    // Heights count from the hips and so suit people of different height. Sides and depth are
    // fixed numbers, so this belongs before the figure is turned or moved.
    const float high = bones.hips.origin().y;
    for (const Side side : kSides) {
        // 13 to a side is just outside the basket's ring of 11.6. For the loaves it is 15, within
        // the 17 of the board, so the hands are under its ends.
        if (burden == Burden::Basket) hold(side, {sign(side) * 13, high + 13, 27}, kUp, {sign(side), -0.6f, -0.6f});
        if (burden == Burden::Loaves) hold(side, {sign(side) * 15, high + 20, 30}, kUp, {sign(side), -0.8f, -0.4f});
    }
    if (burden == Burden::Sack) hold(Side::Left, {-18, high + 49, 12}, {0, 0.4f, -1}, {-1, -0.5f, 0.4f});
    // Empty hands go with what he says.
    if (burden == Burden::None) hold(Side::Right, {20, high + 22, 26}, {0.6f, 1, 0.2f}, {1, -0.8f, -0.4f});
    // Far out to the side, so that the bucket hangs clear of the leg.
    if (burden == Burden::Bucket) hold(Side::Right, {29, high - 9, 6}, {0, 0, 1}, {1, 0, -1});
    if (burden == Burden::Stick) hold(Side::Left, {-24, high + 10, 24}, kUp, {-1, -0.4f, -0.6f});
}

// Reads the hands and changes no bones, so it can follow any later movement of the figure.
void burden(Sculpture& sculpture, const Bones& bones, Burden burden) {
    const Place& left = bones.arm(Side::Left).hand;
    const Place& right = bones.arm(Side::Right).hand;
    switch (burden) {
        case Burden::None:
            return;
        case Burden::Basket:
            return basket(sculpture, beforeHim(bones));
        case Burden::Sack:
            return sack(sculpture, left, bones);
        case Burden::Bucket:
            return bucket(sculpture, right.origin());
        case Burden::Stick:
            return shaft(sculpture, left, -90, 24, 1.3f);
        case Burden::Loaves:
            return loaves(sculpture, beforeHim(bones));
    }
}

}  // namespace sculpture
