#include "sandbox/painter/figures/Clay.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/figures/Tress.h"

using namespace ink;

namespace figure {

namespace {

constexpr Ink kSack{0xe4c794, 0xa5814e, 0x442c16};
constexpr Ink kStraw{0xffe08a, 0xc08634, 0x56300e};
constexpr Ink kOldRed{0xc86a58, 0x8c2e24, 0x3c100c};

/// Coarse linen over straw.
float lumps(float across, float along) {
    return 0.5f * std::sin(along * 0.5f + std::sin(across * 0.3f) * 2) * std::sin(across * 0.42f + 1) +
           0.22f * std::sin(along * 1.3f + across * 0.8f);
}

void trunk(Clay::Spot& spot) {
    const float x = spot.across;
    const float y = spot.along;
    spot.out = lumps(x, y);
    // What is left of the rings to aim at.
    const float far = std::hypot(x, y - 61) + 0.5f * std::sin(x * 2.3f + y * 1.7f);
    if (far < 4 || (far > 8 && far < 11.5f)) spot.stuff.ink = &kOldRed;
    // Straw looks out of the cuts.
    for (const auto& [left, top] : {std::pair{-9.0f, 50.0f}, {2.0f, 66.0f}, {-5.0f, 73.0f}}) {
        const float along = (x - left) / 12;
        const float gap = std::abs(y - top - 5 * along);
        const float wide = 5.2f * along * (1 - along);
        if (along < 0 || along > 1 || gap > wide) continue;
        spot.stuff.ink = &kStraw;
        spot.out = -1.2f + 0.5f * std::sin(x * 4 + y);
    }
    const float seam = std::abs(x + 13 + 0.04f * (y - 60) * std::sin(y));
    if (seam < 0.6f) spot.out -= 0.6f;
}

/// Straw that looks out of an end.
void sheaf(Brush& brush, Point from, Point to, float wide) {
    const Point way = to - from;
    const Point across = Point{-way.y, way.x} * (wide / way.length());
    const auto guide = [&](float side) {
        return std::vector{from + across * side, from + way * 0.55f + across * (1.3f * side),
                           to + across * (2.1f * side)};
    };
    tress(brush, kStraw, {guide(-1), guide(0), guide(1)}, 9);
}

}  // namespace

void strawMan(Brush& brush) {
    const Stuff sack{Stuff::Kind::Cloth, &kSack};
    const Stuff wood{Stuff::Kind::Leather, &kWood};
    const Stuff rope{Stuff::Kind::Leather, &kThatch};
    const auto grained = [](Clay::Spot& spot) { spot.out = 0.3f * std::sin(spot.across * 3 + 0.2f * spot.along); };
    const auto lumpy = [](Clay::Spot& spot) { spot.out = lumps(spot.across, spot.along); };
    const auto twisted = [](Clay::Spot& spot) { spot.out = 0.4f * std::sin(2.4f * spot.across + 3 * spot.along); };
    sheaf(brush, {16, 44}, {1, 52}, 4);
    sheaf(brush, {84, 40}, {99, 47}, 4);
    sheaf(brush, {50, 84}, {50, 104}, 11);
    Clay clay(brush, {-10, -8, 120, 170});
    clay.limb({{{50, 30}, -10, 3.6f}, {{49, 160}, -10, 4}}, wood, grained);
    clay.limb({{{4, 46}, -6, 3}, {{96, 39}, -6, 3}}, wood, grained);
    clay.limb({{{36, 43.6f}, 0, 7.6f}, {{18, 45}, -2, 5.4f}}, sack, lumpy);
    clay.limb({{{64, 41.6f}, 0, 7.6f}, {{82, 40}, -2, 5.4f}}, sack, lumpy);
    clay.limb({{{18, 39.4f}, 2.6f, 1.4f}, {{19, 50.4f}, 2.6f, 1.4f}}, rope, twisted);
    clay.limb({{{81, 34.6f}, 2.6f, 1.4f}, {{82, 45.4f}, 2.6f, 1.4f}}, rope, twisted);
    clay.trunk({{33, 50, 9, 7}, {40, 50, 17, 11}, {54, 50, 20, 14}, {72, 50, 19, 13}, {84, 50, 13, 9}, {88, 50, 14, 9}},
               0, 0.2f, sack, trunk);
    clay.limb({{{37, 83}, 7, 1.6f}, {{50, 85.4f}, 10, 1.6f}, {{63, 83}, 7, 1.6f}}, rope, twisted);
    clay.limb({{{49, 17}, 3, 11}, {{50, 25}, 3, 10}}, sack, lumpy);
    clay.limb({{{41, 34}, 8, 1.6f}, {{50, 36.4f}, 10, 1.6f}, {{59, 34}, 8, 1.6f}}, rope, twisted);
    // An old helmet, with a dent in it.
    clay.trunk({{-3, 49, 3, 3}, {1, 49, 9, 9}, {8, 49, 13, 14}, {15, 49, 14, 15.5f}, {17, 49, 15.4f, 17}}, 3, 0.2f,
               {Stuff::Kind::Metal, &kIron}, [](Clay::Spot& spot) {
                   const float x = spot.across - 5;
                   const float y = spot.along - 7;
                   spot.out = -2.4f * std::exp(-(x * x + y * y) / 12);
                   if (spot.along > 13.6f) spot.out += 0.9f;
               });
    clay.paint(brush);
}

}  // namespace figure
