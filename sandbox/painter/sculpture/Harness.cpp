/*
 * Dresses a horse: cloth, collar, saddle and reins become bodies of their own, while bridle and
 * chest strap are only a colour and a relief for a body made elsewhere. One function of a point
 * describes the cloth, and both its shape and its dye ask it, so that shading and print follow the
 * folds. Bridle and chest strap likewise take colour and relief from one shared measure each,
 * which has to stay shared for the two to meet.
 */
#include "sandbox/painter/sculpture/Harness.h"

#include "sandbox/painter/sculpture/Locks.h"
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

namespace {

/// A cloth that lies over back and haunches and hangs down from there in folds.
struct Drape {
    /// How far it is taken back below.
    float flies;

    static constexpr float kWidest = 106;
    static constexpr float kHaunch = -42;
    static constexpr float kFront = 27;
    static constexpr float kHem = 48;
    static constexpr float kFold = 19;

    struct Spot {
        Lanes through;
        /// Along its hem, from the front to behind.
        Lanes along;
        Lanes aboveHem;
        Lanes behindFront;
        /// From -1 between two folds to 1 on one.
        Lanes fold;
    };
    Spot spot(const Spots& at) const {
        const Lanes down = most(kWidest - at.y, lanes(0));
        // What lies lower is read as if it were further in front, so the cloth drifts back as it
        // falls: 40 below the widest, by 4 when `flies` is 0 and by 26 when it is 1.
        const Lanes z = at.z + (0.1f + 0.55f * flies) * down;
        const Lanes back = least(z - kHaunch, lanes(0));
        const Lanes up = 0.8f * most(at.y - kWidest, lanes(0));
        // On the flank this is z itself. Behind the haunch it goes on around the rear, from -42
        // towards -88 at the middle, and the 1 keeps the divisor from being 0.
        const Lanes along = most(z, lanes(kHaunch)) + 46 * back / (size(at.x) - back + 1);
        const Lanes fold = wave(along / kFold + 0.2f * wave(down / 70));
        // Starts flat, so the cloth bends gently from the back: 14 down gives 7. The folds are at
        // their deepest from a slack of 36 on, about 47 down.
        const Lanes slack = down * down / (down + 14);
        const Lanes deep = least(slack / 36, lanes(1));
        const Lanes wide = 28 + (0.12f + 0.18f * flies) * slack + deep * (3.2f * fold + wave(along / 8.3f + 0.3f));
        const Lanes hem = kHem + 14 * flies + 2.6f * wave(along / kFold + 0.25f);
        return {.through = root(at.x * at.x + back * back + up * up) - wide,
                .along = along,
                .aboveHem = at.y - hem,
                .behindFront = kFront - z,
                .fold = fold * deep};
    }
};

constexpr float kBand = 7;

/// A broad band of gold with a fine line above it.
bool isGolden(float inside) {
    return inside < kBand || (inside > kBand + 2.2f && inside < kBand + 3.6f);
}

float toBand(float at, float half) {
    return smooth(half + 0.3f, half - 0.3f, std::abs(at));
}

/// From behind the ears down the cheeks, from there to the bit, and around the nose.
float onBridle(const Vector& at) {
    constexpr float kHalf = 1.7f;
    const float crown = at.y > -15 && at.y < 3 ? toBand(at.z - 5 + 0.3f * at.y, kHalf) : 0;
    const float brow = at.y > -3 ? toBand(at.z - 10 - 0.5f * std::abs(at.x), kHalf) : 0;
    const float cheek = at.z > 8 && at.z < 44 ? toBand(at.y + 15, kHalf) : 0;
    // The largest share counts, so straps that cross don't add up beyond 1.
    return std::max({crown, brow, cheek, toBand(at.z - 44, 1.2f * kHalf)});
}

float besideChestStrap(const Vector& at) {
    // Height above a slanting line, which lies at 124 for z 26 and at 114 for z 46. Further back,
    // 100 is well beyond the strap's half width of 4.2, so nothing is laid there.
    return at.z > 20 ? at.y - 124 + 0.5f * (at.z - 26) : 100;
}

}  // namespace

void caparison(Sculpture& sculpture, const Place& body, const Horse& horse, float flies) {
    const Drape drape{flies};
    Body& cloth = sculpture.add(body, clothOf(*horse.cloth));
    constexpr Vector kMiddle{0, 94, -36};
    Chisel(cloth).shape(kMiddle, 74, [drape](const Spots& from) {
        const Drape::Spot spot = drape.spot({from.x + kMiddle.x, from.y + kMiddle.y, from.z + kMiddle.z});
        // A sheet that reaches 0.9 to either side of where `through` is 0, cut off below the hem
        // and before the front edge.
        return most(0.6f * (size(spot.through) - 0.9f), -0.7f * least(spot.aboveHem, spot.behindFront));
    });
    cloth.dye = [drape, print = Print(horse.beast), gold = metalOf(kGold), dark = colour(horse.cloth->dark)](
                    const Vector& at, Stuff& stuff) {
        const Drape::Spot spot = drape.spot({lanes(at.x), lanes(at.y), lanes(at.z)});
        // The nearer of the two edges counts, so the band turns the corner from hem to front.
        if (isGolden(std::min(spot.aboveHem[0], spot.behindFront[0]))) {
            stuff = gold;
        } else {
            stuff.colour = stuff.colour.towards(dark, 0.55f * smooth(0.1f, -1, spot.fold[0]));
            // It looks where the horse goes.
            print.lay({-34 - spot.along[0], at.y - 92}, 44, stuff);
        }
        stuff.colour = stuff.colour * (1 + 0.2f * spot.fold[0]);
    };
}

void collar(Sculpture& sculpture, const Place& body, const Ink& cloth) {
    constexpr Turn kUpright{.nod = 62};
    constexpr Vector kMiddle{0, 116, 52};
    Chisel(sculpture.add(body, clothOf(cloth))).ring(kMiddle, {23, 7, 35}, 7, kUpright);
    Chisel(sculpture.add(body, metalOf(kGold))).ring(kMiddle + Vector{0, 3, 6}, {25, 2, 36}, 2, kUpright);
    // Around its belly, and over its back.
    Body& straps = sculpture.add(body, leatherOf(kWine));
    Chisel(straps).ring({0, 104, 4}, {23, 3.2f, 31}, 1.8f, {.nod = 90});
    for (const float side : kBothSides)
        Chisel(straps).limb({side * 23, 106, 4}, {side * kShaftEnd.x, kShaftEnd.y, 4}, 3.4f, 3.4f);
}

void saddle(Sculpture& sculpture, const Place& body) {
    Body& seat = sculpture.add(body, leatherOf(kLeather));
    Chisel(seat)
        .ball({0, 137, -4}, {17, 7, 24})
        .add(5)
        .limb({-5, 144, 16}, {5, 144, 16}, 4.5f, 4.5f)
        .limb({-10, 143, -25}, {10, 143, -25}, 6, 6);
    Body& edge = sculpture.add(body, metalOf(kGold));
    // Set 4 and 6 above the middles of the two rolls, so that the gold shows on top.
    Chisel(edge).limb({-6, 148, 17}, {6, 148, 17}, 1.8f, 1.8f).limb({-11, 149, -27}, {11, 149, -27}, 2, 2);
}

void reins(Sculpture& sculpture, const Place& body, const Vector& mouth, float wide) {
    Body& straps = sculpture.add(Place(), leatherOf(kWine));
    Body& rings = sculpture.add(Place(), metalOf(kGold));
    for (const float side : kBothSides) {
        // The straps have a plain `Place`, so what belongs to the horse's body is first brought
        // into the numbers of `mouth`: directions by `way`, places by `out`.
        const Vector bit = mouth + body.way({side * wide, 0, 0});
        const Vector hand = body.out({side * 10, 152, 26});
        const Vector sags = bit.towards(hand, 0.5f) + body.way({side * 9, -12, 0});
        Chisel(straps).lock({bit, sags, hand}, 1.3f, 1.3f, 6);
        Chisel(rings).ball(bit, 3);
    }
}

void wearBridle(const Vector& at, Stuff& stuff) {
    // A share of one half is the strap's edge, so the gold ends halfway up the slope of the
    // relief.
    if (onBridle(at) > 0.5f) stuff = metalOf(kGold);
}

float bridleRelief(const Vector& at) {
    return 0.9f * onBridle(at);
}

void wearChestStrap(const Vector& at, Stuff& stuff) {
    const float aside = std::abs(besideChestStrap(at));
    if (aside > 4.2f) return;
    const bool isStud = rivets(at.z + std::abs(at.x), aside, 8) > 0.1f;
    stuff = aside > 2.9f || isStud ? metalOf(kGold) : leatherOf(kWine);
}

float chestStrapRelief(const Vector& at) {
    return 1.2f * toBand(besideChestStrap(at), 4.2f);
}

}  // namespace sculpture
