/*
 * Models the scenery of a battle, from terraces to broken timber, and prints each piece with its
 * foot on a chosen line of the picture. Most painters build a Diorama out of blocks, rounds, balls
 * and crowns, set how steeply it is seen, and hand it to one shared helper that scales it. The
 * hill goes another way: it paints its steps flat, from back to front, and lets plants or stones
 * grow on each. Unevenness in the models comes from remainders of loop counters and not from
 * chance.
 */
#include "sandbox/painter/battle/FieldThings.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Plants.h"

using diorama::Diorama;
using diorama::Matter;
using diorama::Place;

namespace field {

namespace {

/// Its foot is in the middle of the picture's, and a unit of it so many pixels long.
void stand(Brush& brush, const Diorama& art, float unit, float foot = 0.94f) {
    // The view is measured in units, with its origin at the model's foot: half the width lies to
    // the left of it, and the share foot of the height above it. A picture 360 pixels wide at 3.6
    // pixels a unit thus shows -50 to 50.
    const Rect seen{-0.5f * brush.width() / unit, -foot * brush.height() / unit, brush.width() / unit,
                    brush.height() / unit};
    brush.box(brush.all()).print(art.drawAlone(seen, unit * brush.pixels()), brush.all());
}

/// It has grown for a long time where a wall stands: from one place to another.
void grass(Diorama& art, float left, float right, float near) {
    constexpr float kTuft = 5;
    for (int i = 0; left + kTuft * static_cast<float>(i) < right; ++i) {
        // Heights run 2, 4, 6, 3, 5 and then again, since 7 i divided by 5 leaves 0, 2, 4, 1, 3.
        // Where right is not above left, nothing grows.
        const auto high = static_cast<float>(2 + i * 7 % 5);
        art.ball({left + kTuft * static_cast<float>(i), near, 0}, {5, 2, high}, diorama::kGreens);
    }
}

/// Walls are shown larger than they are painted.
constexpr float kWalls = 2.9f;

constexpr Matter kRoughStone{{0xe0d2bc, 0x968674, 0x3a322e}, diorama::Kind::Rock};

}  // namespace

void ruin(Brush& brush) {
    constexpr Matter kOldStone{{0xf8e6c4, 0xb8a484, 0x54463a}, diorama::Kind::Stones};
    constexpr Matter kRubble{{0xf0dcb8, 0xa8967a, 0x4a3e34}, diorama::Kind::Rock};
    // The terraces lie 20 apart from back to front, the same as this depth, so each begins where
    // the one behind it ends. Change one and the near values have to follow.
    constexpr float kDeep = 20;
    constexpr float kRight = 64;
    constexpr float kMerlon = 12;
    struct Terrace {
        float left;
        float near;
        float high;
    };
    Diorama art;
    art.lookDown(14);
    // All of them end at kRight, so they are 60, 84 and 108 wide. Only the first element names its
    // type; the others take theirs from it.
    for (const auto& [left, near, high] : {Terrace{4, -16, 98}, {-20, 4, 64}, {-44, 24, 30}}) {
        art.block({(left + kRight) / 2, near, 0}, {kRight - left, kDeep, high}, kOldStone);
        art.block({(left + kRight) / 2, near, high}, {kRight - left + 1, kDeep + 1, 1.4f}, diorama::kPlaster);
        // What is left of its upper wall stands behind those who hold it.
        for (int i = 0; left + kMerlon * (static_cast<float>(i) + 1) < kRight; ++i) {
            // Heights are multiples of 3 up to 18, and 0 leaves a gap. Adding the terrace's height
            // gives each terrace another row: 98 is divisible by 7, so its four pieces are 0, 15,
            // 9 and 3 high.
            const float up = static_cast<float>((i * 5 + static_cast<int>(high)) % 7) * 3;
            art.block({left + kMerlon * (static_cast<float>(i) + 0.5f), near - 8, high}, {kMerlon, 5, up}, kOldStone);
        }
        // Its end has fallen down, and lies there.
        for (int i = 0; i < 5; ++i) {
            const auto step = static_cast<float>(i);
            // Each of the five parts is lower by 0.19 of the terrace: at 98 they are about 82, 64,
            // 45, 26 and 8 high. A sixth would come out below zero, so factors and count belong
            // together.
            art.block({left - 2 - 4 * step, near + 2, 0}, {9, kDeep - 5, high * (0.84f - 0.19f * step)}, kOldStone,
                      5 * step - 9);
            art.block({left - 8 - 5 * step, near + 9, 0}, {8 - step, 7, 3 + 2 * static_cast<float>(i % 2)}, kRubble,
                      37 * step);
        }
        for (const float x : {left + 4, left + 31}) {
            // Half the depth is 10, so 10.6 puts the plants just before the front of the wall.
            art.crown({x, near + 10.6f, high - 5}, {8, 1.6f, 7}, diorama::kGreens);
            art.crown({x + 3, near + 10.6f, high - 15}, {4, 1.4f, 9}, diorama::kGreens);
        }
    }
    // Each archway is set 0.4 before the front of a terrace: 24 + 10 + 0.4 for the lowest and 4 +
    // 10 + 0.4 for the middle one. The second starts at 36, clear of the lowest terrace's top at
    // 30.
    diorama::archway(art, {16, 34.4f, 0}, 9, 11, diorama::kMarble, diorama::kHollow);
    diorama::archway(art, {38, 14.4f, 36}, 6, 10, diorama::kMarble, diorama::kHollow);
    for (const auto& [foot, size] : diorama::Sizes{{{-28, 42, 0}, 5}, {{2, 42, 0}, 6}, {{52, 42, 0}, 5}})
        art.block(foot, {1.4f * size, size, 0.8f * size}, kRubble, 40 * size);
    art.crown({-10, 38, 5}, {9, 4, 7}, diorama::kGreens);
    grass(art, -72, kRight, 36);
    art.turn(8);
    stand(brush, art, kWalls, 0.86f);
}

void crag(Brush& brush) {
    constexpr Matter kColumn{{0xd8c4a8, 0x8c7460, 0x352a28}, diorama::Kind::Rock};
    constexpr float kPart = 8;
    struct Ledge {
        /// To both sides of its middle.
        float half;
        float near;
        float high;
    };
    Diorama art;
    art.lookDown(14);
    // It counts on through all ledges and rises by three for each i. So the back row has remainder
    // 1 by 3, the middle row 2 and the front row 0.
    int number = 0;
    for (const auto& [half, near, high] : {Ledge{67, -16, 98}, {91, 4, 64}, {112, 24, 30}}) {
        // The rock has grown in columns, and none is as high as its neighbour.
        for (int i = 0; kPart * static_cast<float>(i) < 2 * half; ++i) {
            for (const float row : {-8.0f, 0.0f, 8.0f}) {
                ++number;
                // The middle row is moved by half the distance between columns, so it closes the
                // joints of the other two.
                const float x = kPart * static_cast<float>(i) - half + (row == 0 ? 4.0f : 0.0f);
                // In the front row number is a multiple of 3, and 7 times that leaves 3 or 0 by 6
                // in turn. Every second front column is therefore lower by 0.15 of the ledge,
                // which is 14.7 at a height of 98; the other rows lose only 1 or 2 units.
                const float lower = row > 0 ? static_cast<float>(number * 7 % 6) * 0.05f * high : 0;
                art.block({x, near + row, 0}, {11, 11, high - lower - static_cast<float>(number % 3)}, kColumn,
                          static_cast<float>(number * 29 % 60), 0.88f, 0.88f);
            }
        }
        // Its ends have broken off.
        for (int i = 0; i < 4; ++i) {
            // Heights fall from 0.74 to 0.14 of the ledge in four parts, and a fifth would be
            // below zero. Each part also lies 3.6 farther out and 4 nearer than the last.
            const auto step = static_cast<float>(i);
            for (const float side : {-1.0f, 1.0f})
                art.block({side * (half + 4 + 3.6f * step), near + 4 * (step - 1), 0},
                          {11, 11, high * (0.74f - 0.2f * step)}, kColumn, 31 * step, 0.8f, 0.8f);
        }
        for (const float x : {9 - half, 44 - half, half - 30})
            art.crown({x, near + 14, high - 3}, {6, 2, 3}, diorama::kGreens);
    }
    for (const auto& [foot, size] : diorama::Sizes{
             {{-113, 40, 0}, 12}, {{-92, 44, 0}, 7}, {{-57, 46, 0}, 10}, {{-23, 44, 0}, 8}, {{90, 44, 0}, 10}})
        art.ball(foot, Place{1.2f, 1, 0.9f} * size, kRoughStone);
    grass(art, -124, 124, 48);
    stand(brush, art, kWalls, 0.86f);
}

namespace {

/// What stands on a hill, on any ground: a bush, a young fir in the snow, or stones in the sand.
void grow(Brush& brush, int ground) {
    constexpr int kSnow = 9;
    constexpr int kSand = 10;
    // The model is told of the snow when it is made, before the fir is added. On ground other than
    // snow or sand it stays empty, and the bush is painted straight with the brush.
    Diorama art(ground == kSnow ? diorama::kSnow : 0);
    if (ground == kSnow) {
        diorama::firs(art, {{{0, 0, 0}, 66}});
        return art.paint(brush, diorama::kFoot);
    }
    if (ground == kSand) {
        for (const auto& [foot, size] : diorama::Sizes{{{0, 0, 0}, 17}, {{-21, 7, 0}, 9}, {{19, 9, 0}, 7}})
            art.ball(foot, Place{1.2f, 1, 0.9f} * size, diorama::kCliff);
        return art.paint(brush, diorama::kFoot);
    }
    plant::bush(brush, battlefield::groundOf(ground).grass);
}

}  // namespace

void hill(Brush& brush, int ground) {
    const battlefield::Ground& look = battlefield::groundOf(ground);
    const float w = brush.width() / 2;
    const float h = brush.height();
    // The slopes run down to this line, the outlines are closed along it and the last fade ends at
    // it, so all three have to share one value.
    const float foot = 0.92f * h;
    struct Rise {
        float left;
        float crest;
    };
    int bushes = 0;
    // Each hides the foot of the one behind it, and what grows there.
    for (const auto& [left, crest] : {Rise{0.55f, 0.13f}, {0.31f, 0.4f}, {0.22f, 0.685f}}) {
        // Gives the y of the step's upper edge at x, where smaller is higher. The outline, the
        // soil and the roots of the plants all go by it.
        const auto crestAt = [=](float x) {
            constexpr float kSlope = 0.24f;
            // 0 at either edge and 1 in the middle, which makes the step the same on both sides.
            const float fromEdge = std::min(x, 2 * w - x) / w;
            // 1 while fromEdge is at most left - 0.2, and 0 from left + 0.04 on. For the front
            // step, with left 0.22, the slope lies between 0.02 and 0.26 of the half width.
            const float down = std::clamp((left + 0.04f - fromEdge) / kSlope, 0.0f, 1.0f);
            // Behind those who stand at its edge it goes on rising.
            const float up = std::clamp((fromEdge - left - 0.1f) / 0.5f, 0.0f, 1.0f);
            // t * t * (3 - 2 * t) is level at both ends, so slope and top meet without a corner.
            // The front step's edge is at 0.67 h where the slope ends and at 0.56 h in the middle.
            // At full down the crest cancels out, and 0.905 h is left on each step.
            return h * (crest - 0.015f - 0.11f * up * up * (3 - 2 * up)) +
                   (foot - h * crest) * down * down * (3 - 2 * down);
        };
        std::vector<Point> outline{{2 * w, foot}};
        // It goes from right to left by 6 pixels. The foot at x 0 is added afterwards, because the
        // last step need not land there.
        for (float x = 2 * w; x >= 0; x -= 6) outline.push_back({x, crestAt(x) - 3});
        outline.push_back({0, foot});
        // The blurred copy goes under the sharp one, so only a soft rim of it is left around the
        // edge.
        brush.soft(6, [&] { brush.polygon(outline).fill(look.near, 0.4f); });
        brush.polygon(outline).inside([&] {
            outdoors::soil(
                brush, {0, 0, 2 * w, h},
                {mixed(look.far, look.light, 0.25f), mixed(look.far, look.near, 0.75f), crestAt, 0.4f * h, w});
        });
        for (const float across : {0.27f, 0.42f, 0.6f, 0.74f}) {
            // On the left the smallest place is left + 0.32 half widths from the edge, past the
            // slope, which ends at left + 0.04. On the back step 0.27 becomes 0.435 this way.
            const float x = 2 * w * (across < 0.5f ? std::max(across, 0.5f * left + 0.16f) : across);
            // The count goes on over all three steps, so the sizes run 89, 71, 98, 80, 62 and no
            // step starts the row afresh.
            const float size = 62 + 9 * static_cast<float>(++bushes * 3 % 5);
            // Low enough for the next step to cover it: in the middle the back step's roots would
            // be at about 0.3 h, and the next edge is at 0.275 h. The limit keeps the front roots
            // above the foot.
            const float root = std::min(crestAt(x) + 0.27f * h, foot - 8);
            brush.within({x - size / 2, root - size, size, size}, [&] { grow(brush, ground); });
        }
    }
    // Its foot runs out into the land.
    brush.fade(0.8f * h, foot);
}

void palisade(Brush& brush) {
    constexpr float kHigh = 45;
    constexpr float kLeft = -72;
    constexpr Matter kRims{{0xb0b4bc, 0x60666e, 0x20242a}, diorama::Kind::Metal};
    Diorama art;
    art.lookDown(14);
    // Its points are as uneven as the trees it was made of.
    for (int i = 0; i < 30; ++i) {
        const float x = kLeft + 5 * static_cast<float>(i);
        const float high = kHigh + static_cast<float>(i * 7 % 5) * 1.6f;
        const float thick = 2.5f + 0.1f * static_cast<float>(i * 3 % 5);
        art.round({x, 8, 0}, thick, {x, 8, high}, thick - 0.2f, diorama::kTimber);
        // The point begins with the radius at which the shaft ends, so there is no ledge between
        // them.
        art.round({x, 8, high}, thick - 0.2f, {x, 8, high + 6}, 0.1f, diorama::kTimber);
    }
    for (const float up : {12.0f, 34.0f}) art.round({kLeft, 11.4f, up}, 1.5f, {74, 11.4f, up}, 1.5f, diorama::kTimber);
    // The guards' shields hang there.
    for (const float x : {-52.0f, -20.0f, 12.0f, 44.0f}) {
        const diorama::Place middle{x, 12, 24};
        art.round(middle, 9, middle + diorama::Place{0, 1.6f, 0}, 9, kRims);
        // The paint stands 0.8 farther out than the rim and is 1.4 narrower, which leaves a ring
        // of metal around it.
        art.round(middle, 7.6f, middle + diorama::Place{0, 2.4f, 0}, 7.6f, {x < 0 ? ink::kRuby : ink::kWine});
        art.ball(middle + diorama::Place{0, 2.4f, 0}, {2.6f, 2.2f, 2.6f}, kRims);
    }
    // Stakes look at whoever comes.
    for (int i = 0; i < 9; ++i) {
        const float x = kLeft + 4 + 17 * static_cast<float>(i);
        art.round({x, 14, 0}, 1.7f, {x - 9, 26, 13}, 0.2f, diorama::kTimber);
    }
    grass(art, kLeft - 3, 76, 14);
    stand(brush, art, kWalls, 0.86f);
}

void oak(Brush& brush) {
    constexpr Matter kLeaves{{0x9cb858, 0x4e7a3a, 0x16301e}, diorama::Kind::Leaves};
    Diorama art;
    art.lookDown(14);
    art.round({0, 0, 0}, 7, {-1, 0, 16}, 4.6f, diorama::kTimber);
    // It starts at the place and with the radius where the first part ends, so the trunk bends
    // without a break. The two branches start inside the trunk, which hides their ends.
    art.round({-1, 0, 16}, 4.6f, {2, 0, 46}, 3.4f, diorama::kTimber);
    art.round({0, 0, 30}, 2.4f, {-16, 0, 46}, 1.6f, diorama::kTimber);
    art.round({1, 0, 26}, 2.4f, {17, 2, 42}, 1.6f, diorama::kTimber);
    for (const auto& [middle, size] :
         diorama::Sizes{{{2, -4, 66}, 19}, {{-17, 0, 53}, 14}, {{19, 1, 51}, 15}, {{-5, 6, 50}, 12}, {{9, 7, 60}, 13}})
        art.crown(middle, diorama::Place{1, 0.8f, 0.76f} * size, kLeaves);
    grass(art, -12, 12, 5);
    stand(brush, art, 3.9f, 0.95f);
}

void beech(Brush& brush) {
    constexpr Matter kBark{{0xb8a488, 0x6c5a48, 0x261c18}, diorama::Kind::Rock};
    constexpr Matter kLeaves{{0x9cb858, 0x4e7a3a, 0x16301e}, diorama::Kind::Leaves};
    Diorama art;
    art.lookDown(8);
    art.round({0, 0, 0}, 12, {0, 0, 14}, 8, kBark);
    art.round({0, 0, 14}, 8, {1, 0, 112}, 5, kBark);
    for (const float side : {-1.0f, 1.0f}) {
        art.round({9 * side, 5, 0}, 4, {3 * side, 0, 16}, 3, kBark);
        // The branches end at 98, just below the crowns at 104. The middle crown is at 112, where
        // the trunk ends, and covers that end.
        art.round({0, 0, 74}, 3, {34 * side, 2, 98}, 1.6f, kBark);
        art.crown({30 * side, 2, 104}, {23, 14, 13}, kLeaves);
        art.crown({18 * side, 6, 122}, {26, 14, 15}, kLeaves);
    }
    art.crown({0, 8, 112}, {24, 12, 14}, kLeaves);
    art.crown({2, 8, 3}, {12, 5, 4}, diorama::kGreens);
    grass(art, -16, 16, 9);
    stand(brush, art, 3.6f, 0.96f);
}

void stook(Brush& brush) {
    constexpr Matter kCorn{{0xffe8a0, 0xd0a040, 0x6a4416}, diorama::Kind::Straw};
    Diorama art;
    art.lookDown(14);
    for (int i = 0; i < 7; ++i) {
        const Place foot = diorama::around(static_cast<float>(i) / 7, 13, 0, 0.7f);
        // The top is a fifth as far out as the foot, and the ears go back from there by 0.4 of
        // that distance. A foot at x 13 has its top at 2.6 and its ears end at -2.6, so the
        // sheaves cross between the two.
        const Place top{0.2f * foot.x, 0.2f * foot.near, 30};
        art.round(foot, 5, top, 3, kCorn);
        art.round(top, 3, top - foot * 0.4f + Place{0, 0, 11}, 6, kCorn);
    }
    // Ties them just below their tops, where they are thinnest.
    art.round({0, 0, 27}, 7.4f, {0, 0, 30}, 7, {ink::kWood});
    grass(art, -18, 18, 12);
    stand(brush, art, 3.6f, 0.94f);
}

void boulder(Brush& brush) {
    Diorama art;
    art.lookDown(16);
    // This ball touches the ground, as its middle is as high as its radius. The other two only
    // break up its surface: they reach to -21 and 20.6 at the sides, so the outline stays nearly
    // round.
    art.ball({0, 0, 20}, {20, 20, 20}, kRoughStone);
    art.ball({-6, 6, 26}, {15, 14, 13}, kRoughStone);
    art.ball({7, 5, 14}, {13.6f, 14, 12}, kRoughStone);
    stand(brush, art, 3.9f, 0.97f);
}

void gravestone(Brush& brush) {
    Diorama art;
    art.lookDown(14);
    art.block({0, 0, 0}, {22, 7, 22}, diorama::kCrag, -8);
    // Its middle lies on the block's upper edge, and its radius is half the block's width, so its
    // upper half makes the round top.
    art.ball({0, 0, 22}, {11, 3.4f, 10}, diorama::kCrag);
    art.ball({0, 8, 0}, {19, 9, 5}, {{0x8a7a68, 0x54483c, 0x1e1a1a}});
    stand(brush, art, 3.6f);
}

void ladder(Brush& brush) {
    Diorama art;
    art.lookDown(12);
    // One rail is above the other, so the ladder rests on its edge and shows its nine rungs.
    for (const float high : {3.0f, 14.0f}) art.round({-36, 0, high}, 1.5f, {36, 0, high}, 1.3f, diorama::kTimber);
    for (float x = -32; x < 36; x += 8) art.round({x, 0.6f, 3}, 1, {x, 0.6f, 14}, 1, diorama::kTimber);
    stand(brush, art, 3.9f, 0.94f);
}

void beam(Brush& brush) {
    Diorama art;
    art.lookDown(20);
    constexpr Matter kBark{{0xa87848, 0x60401f, 0x241408}, diorama::Kind::Planks};
    constexpr Matter kFresh{{0xffe0a0, 0xd8a058, 0x6a4020}, diorama::Kind::Planks};
    // A stake of the wall, with its point; where it broke off, pale splinters stick out.
    art.round({-14, 0, 6.3f}, 4.2f, {18, 0, 7.6f}, 3.8f, kBark);
    art.round({18, 0, 7.6f}, 3.8f, {26, 0, 8}, 0.1f, kBark);
    for (int i = 0; i < 9; ++i) {
        // Nine steps of 0.7 end at 5.6, short of a full circle of about 6.28, so no two splinters
        // share a place.
        const float turn = 0.7f * static_cast<float>(i);
        // The roots lie 2.6 from the axis and have a radius of 1.5, which keeps them within the
        // stake's end, whose radius is 4.2.
        const diorama::Place root{-14, 2.6f * std::cos(turn), 6.4f + 2.6f * std::sin(turn)};
        const float length = 3 + static_cast<float>(i * 5 % 7);
        art.round(root, 1.5f, root + diorama::Place{-length, 0.8f * std::cos(turn), 0.8f * std::sin(turn)}, 0.1f,
                  kFresh);
    }
    for (const float x : {-6.0f, 7.0f}) art.ball({x, 3.4f, 8}, {1.5f, 1, 1.2f}, kBark);
    stand(brush, art, 3.4f, 0.66f);
}

}  // namespace field
