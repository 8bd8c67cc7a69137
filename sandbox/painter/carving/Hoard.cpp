/*
 * Draws treasure in two ways. The wide hills are one smooth ball whose surface is painted, place
 * by place, with the coin or stone that lies on top there: onTop searches for it, and the dye
 * turns its answer into colour and slope. The steeper heap is made of real coins and gems, set on
 * a spiral over a dark core. The scatter on the hills comes from a hash of the cell, that of the
 * heap from one Dice, so there the order of the draws matters.
 */
#include "sandbox/painter/carving/Hoard.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/carving/Table.h"

namespace carving {

namespace {

/// Half of what the hill measures.
constexpr Vector kHill{130, 42, 70};

/// What lies on top somewhere on the hill: how high it is there, how far from its middle, which one it is, and where
/// its surface looks to.
struct Piece {
    // A bare spot keeps this. Pieces in onTop are at least about -0.71 high, so the first one
    // found beats it.
    float height = -1;
    float out = 1;
    float luck = 0;
    Point lean = {};
};

/// From 0 to 1, always the same for a cell.
float chance(float x, float y, uint32_t kind) {
    // Cells left of the middle are negative, and turning such a float straight into an unsigned
    // number is undefined. By way of int it wraps.
    uint32_t mixed = static_cast<uint32_t>(static_cast<int>(x)) * 0x8da6b343 +
                     static_cast<uint32_t>(static_cast<int>(y)) * 0xd8163841 + kind * 0xcb1ab31f;
    mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6d;
    mixed ^= mixed >> 13;
    return static_cast<float>(mixed & 0xffff) / 0xffff;
}

enum class Form { Round, Cut };

/// What is so far from its own middle: a coin has a raised edge, and a stone falls off to six sides.
Piece pieceAt(Form form, const Point& off, float turn) {
    const float far = std::hypot(off.x, off.y);
    if (form == Form::Round) {
        const float edge = 0.9f * sculpture::bell(far, 0.76f, 0.05f) - 0.9f * smooth(0.9f, 1, far);
        return {.out = far, .lean = off * -edge};
    }
    constexpr float kSide = std::numbers::pi_v<float> / 3;
    const float way = std::atan2(off.y, off.x) + turn;
    const float middle = std::round(way / kSide) * kSide;
    // It is 1 on the six sides: at a corner cos 30 / cos 30 * 1, at the middle of a side already
    // 0.87 from the centre. So the stone fits into the unit circle that onTop tests first.
    const float out = far * std::cos(way - middle) / std::cos(kSide / 2);
    const float steep = out > 0.52f ? 1.1f : 0.0f;
    return {.out = out, .lean = Point{std::cos(middle - turn), std::sin(middle - turn)} * steep};
}

/// They lie about at random, each one aslant on others.
Piece onTop(const Vector& at, Form form) {
    constexpr float kApart = 6.4f;
    constexpr float kRadius = 5.5f;
    const Point on{at.x / kApart, 58 * std::atan2(at.z / kHill.z, at.y / kHill.y) / kApart};
    Piece top;
    for (float x = std::floor(on.x) - 1; x <= std::floor(on.x) + 1; ++x) {
        for (float y = std::floor(on.y) - 1; y <= std::floor(on.y) + 1; ++y) {
            // A centre lies anywhere in its cell and a piece reaches 5.5 / 6.4 = 0.86 cells, so
            // the cells next to this one are enough.
            const Point off = (on - Point{x + chance(x, y, 0), y + chance(x, y, 1)}) * (kApart / kRadius);
            if (off.x * off.x + off.y * off.y > 1) continue;
            const float luck = chance(x, y, 2);
            const Point tilt{chance(x, y, 3) - 0.5f, chance(x, y, 4) - 0.5f};
            const float height = 2.2f * luck + off.x * tilt.x + off.y * tilt.y;
            if (height < top.height) continue;
            Piece piece = pieceAt(form, off, 6 * luck);
            if (piece.out > 1) continue;
            piece.height = height;
            piece.luck = luck;
            // Height grows along tilt, so the surface looks the other way.
            piece.lean = piece.lean - tilt;
            top = piece;
        }
    }
    return top;
}

/// Of two kinds, which differ in their colour.
struct Kinds {
    Stuff stuff;
    uint32_t other;
    Form form;
};
const Kinds kCoins{matter::metal(kBrightGold), 0xffc860, Form::Round};
const Kinds kStones{enamel(0x38e8e4), 0x1648d0, Form::Cut};

Body& heapOf(Sculpture& things, const Kinds& kinds) {
    Body& heap = things.add(Place().at({}, {.nod = 12}), kinds.stuff);
    heap.dye = [form = kinds.form, second = sculpture::colour(kinds.other)](const Vector& at, Stuff& own) {
        const Piece top = onTop(at, form);
        const float deep = smooth(-0.6f, 1.6f, top.height);
        // Seven times the luck without its whole part: a colour that doesn't simply follow the
        // height, though both come from one number.
        own.colour = own.colour.towards(second, std::fmod(7 * top.luck, 1.0f)) *
                     ((0.3f + 0.7f * deep) * (1 - 0.45f * smooth(0.9f, 1, top.out)));
        own.lean = {top.lean.x, 0, top.lean.y};
    };
    return heap;
}

void hill(Brush& brush, const Kinds& kinds) {
    Sculpture things;
    Chisel(heapOf(things, kinds)).ball({0, 0, 0}, kHill);
    // The hill is 42 high above its middle, which puts its top at 0.
    present(brush, things, {50, kHill.y}, 1);
    brush.stir(Stir::Kind::Glitter, {0, 8, 100, 40}, {50, 20});
}

}  // namespace

void hillOfCoins(Brush& brush) {
    hill(brush, kCoins);
}

void hillOfDiamonds(Brush& brush) {
    hill(brush, kStones);
}

void heapOfCoins(Brush& brush) {
    constexpr int kCount = 620;
    constexpr Vector kMountain{98, 66, 46};
    const Place ground = Place().at({}, {.nod = 16});
    Sculpture things;
    // It fills the inside, so that gaps between the coins show dark metal.
    Chisel(things.add(ground, matter::metal(0x9c5c18))).cone({0, 26, 0}, {84, 30, 38}, 0.1f, 4);
    Dice luck(5);
    for (int i = 0; i < kCount; ++i) {
        // The root gives each coin the same share of the ground, and the angle of about 137.5
        // degrees keeps neighbours from forming rows.
        const float out = std::sqrt((static_cast<float>(i) + 0.4f) / kCount);
        const float way = 2.39996f * static_cast<float>(i);
        const Vector towards{std::sin(way), 0, std::cos(way)};
        // Nobody sees what lies behind it.
        if (towards.z < -0.2f && out > 0.3f) continue;
        // Near 66 high in the middle and 0 at the rim; half way out it is 66 * (1 - 0.33) = 44.
        const Vector at{kMountain.x * out * towards.x, kMountain.y * (1 - std::pow(out, 1.6f)),
                        kMountain.z * out * towards.z};
        // Coins skipped above draw nothing, so another test there would change the luck of those
        // that follow.
        const Turn turn{.nod = 46 * towards.z * out + luck.between(-14, 22),
                        .lean = 20 * towards.x * out + luck.between(-34, 34)};
        if (luck.share() < 0.05f) {
            gem(things, ground.at(at + towards * 4, turn), luck.between(6, 9),
                kTints[static_cast<size_t>(i) % kTints.size()]);
        } else {
            coin(things, ground.at(at, turn), luck.between(7.4f, 9.2f));
        }
    }
    // At half size the 98 to each side become 49, which leaves 1 at the edges.
    present(brush, things, {50, 36}, 0.5f);
    brush.stir(Stir::Kind::Glitter, {20, 8, 60, 26}, {50, 20});
}

}  // namespace carving
