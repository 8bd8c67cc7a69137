/*
 * Provides the materials, the ways to lay out coins and stones, and the last step of painting for
 * the carvings. The layouts only add bodies to the caller's Sculpture; nothing is painted until
 * show or present is called with it. Reliefs and dyes are therefore stored as functions that hold
 * copies of what they need, as they outlive the call that made them.
 */
#include "sandbox/painter/carving/Table.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Matter.h"

namespace carving {

Stuff silk(uint32_t color) {
    return {.kind = Stuff::Kind::Leather, .colour = sculpture::colour(color), .gloss = 1};
}

Stuff pearl(uint32_t color) {
    return {.kind = Stuff::Kind::Skin, .colour = sculpture::colour(color), .gloss = 1};
}

Stuff enamel(uint32_t color) {
    return {.kind = Stuff::Kind::Skin, .colour = sculpture::colour(color), .gloss = 2};
}

Vector onRound(float way, float out, float high) {
    const float turn = way * std::numbers::pi_v<float> / 180;
    return {out * std::sin(turn), high, out * std::cos(turn)};
}

Vector onFace(float way, float out) {
    // The ring's depth becomes height: 0 degrees gives {0, out, 0} and 90 degrees gives {out, 0,
    // 0}.
    const Vector at = onRound(way, out);
    return {at.x, at.z, 0};
}

Stuff marble(uint32_t color) {
    return {.kind = Stuff::Kind::Leather, .colour = sculpture::colour(color), .gloss = 0.4f};
}

void vein(const Vector& at, Stuff& own) {
    const float way = at.x + 0.7f * at.y + 0.5f * at.z;
    const float bend = 6 * std::sin(0.06f * at.y + 0.05f * at.x) + 3 * std::sin(0.17f * at.x - 0.11f * at.y);
    // The distance to the nearest vein, from 0 to 17. The colour loses 28 percent on the vein
    // itself and nothing from 3 units on.
    const float off = std::abs(std::remainder(way + bend, 34.0f));
    own.colour = own.colour * (1 - 0.28f * smooth(3, 0, off));
}

void coin(Sculpture& things, const Place& place, float radius) {
    Body& gold = things.add(place, matter::metal(kBrightGold));
    Chisel(gold).cone({}, {radius, 0.13f * radius, radius}, 1, 0.05f * radius);
    const auto struck = [radius](const Vector& at) {
        const float out = std::hypot(at.x, at.z) / radius;
        // The star's rim swings between 0.28 and 0.56 of the radius, so it stays clear of the
        // raised edge, which begins at 0.76.
        const float star = 0.42f + 0.14f * std::cos(5 * std::atan2(at.x, at.z));
        return smooth(0.76f, 0.82f, out) + smooth(star + 0.03f, star - 0.03f, out);
    };
    gold.relief = [struck, radius](const Vector& at) { return 0.05f * radius * struck(at); };
    gold.dye = [struck](const Vector& at, Stuff& own) { own.colour = own.colour * (0.72f + 0.4f * struck(at)); };
}

int getBroadest(int count) {
    // Finds the smallest row whose triangle holds them all: 6 gives 3, as 3 + 2 + 1 is enough, and
    // 7 gives 4. A count of 0 or less gives 1.
    int broadest = 1;
    while (broadest * (broadest + 1) / 2 < count) ++broadest;
    return broadest;
}

void pileUp(Sculpture& things, const Place& ground, const Pile& pile) {
    // Diamonds that lie on one another are told apart by their depth of colour.
    constexpr std::array kBlues{Vector{0.12f, 0.8f, 1}, Vector{0.22f, 0.88f, 1}, Vector{0.08f, 0.56f, 1}};
    const Vector right = ground.wayIn({1, 0, 0}) * pile.stone;
    const Vector up = ground.wayIn({0, 1, 0}) * pile.stone;
    const Vector near = ground.wayIn({0, 0, 1}) * pile.stone;
    Dice luck(3);
    int left = pile.count;
    int made = 0;
    for (int row = 0; left > 0; ++row) {
        // Each row is one shorter than the last, and the final one takes what is left: 7 stones
        // lie as 4 and 3. The triangle holds at least count, so left reaches 0 before a row would
        // be empty.
        const int broad = std::min(getBroadest(pile.count) - row, left);
        for (int i = 0; i < broad; ++i, ++made) {
            const float aside = static_cast<float>(i) - 0.5f * static_cast<float>(broad - 1);
            // Of neighbours, one lies before the other.
            const float back = pile.deep * (static_cast<float>(row) + (i % 2 == 0 ? 0.0f : 0.5f));
            const Vector at =
                pile.foot + right * (kApart * aside) + up * (0.86f * static_cast<float>(row)) - near * back;
            const Turn turn{
                .aside = 44 * luck.share(), .nod = 16 * luck.share() - 12, .lean = 36 * luck.share() - 18 - 10 * aside};
            gem(things, ground.at(at, turn), pile.stone, kBlues[static_cast<size_t>(made) % kBlues.size()]);
        }
        left -= broad;
    }
}

void heapUp(Sculpture& things, const Place& ground, const Heap& heap) {
    Dice luck(3);
    for (int i = 0; i < heap.count; ++i) {
        // The square root gives each piece an equal share of the area. With 40 pieces the first
        // lies at 0.1 of the way out and the last at 0.99, while the height falls from almost all
        // of size.y to almost none.
        const float out = std::sqrt((static_cast<float>(i) + 0.4f) / static_cast<float>(heap.count));
        const float way = 2.39996f * static_cast<float>(i) + 0.5f;
        const Vector at = heap.middle + Vector{heap.size.x * out * std::sin(way), heap.size.y * (1 - out * out),
                                               heap.size.z * out * std::cos(way)};
        const Turn turn{.aside = 44 * luck.share(), .nod = 24 * luck.share() - 14, .lean = 70 * luck.share() - 35};
        const float size = heap.stone * (0.85f + 0.3f * luck.share());
        if (i % heap.count < heap.coins) {
            // A coin draws once more from the dice than a stone does, so another number of coins
            // also changes how later pieces lie.
            coin(things, ground.at(at, {.nod = 50 * luck.share(), .lean = 0.8f * turn.lean}), size);
        } else {
            gem(things, ground.at(at, turn), size, kTints[static_cast<size_t>(i) % kTints.size()]);
        }
    }
}

void show(Brush& brush, const sculpture::Sculpture& things, Point foot, float scale, float half) {
    brush.keepPlain();
    // The shadow goes first, so that the things cover it. Its breadth is not multiplied by scale.
    brush.soft(3, [&] { brush.ellipse(foot + Point{0.06f * half, 0}, half, 0.26f * half).fill(0x06040e, 0.55f); });
    things.paint(brush, foot, scale);
}

void present(Brush& brush, const Sculpture& things, Point at, float scale) {
    brush.keepPlain();
    things.paint(brush, at, scale);
}

}  // namespace carving
