/*
 * Paints whole scenes in units of 100 by 100 and sets them into pictures of other shapes.
 * country() builds a landscape from the sky forwards, each layer over the one before, with dice
 * started from the hour and the number, and puts a subject or a village into it. vista(), foot()
 * and parade() take a painter as a callback and place it, with a frame or with faded edges.
 * vista() runs its callback twice, first as the scene and again, softened, beneath the dark plate,
 * so the two match only if it paints the same each time.
 */
#include <algorithm>
#include <cmath>
#include <iterator>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/Settlement.h"

using namespace ink;
using namespace backdrop;
using settlement::Dice;

namespace scenery {

void podium(Brush& brush) {
    for (const float x : {10.0f, 90.0f}) brush.within({x - 20, 10, 40, 66}, [&] { emblem::banner(brush, kRuby); });
    struct Step {
        float x;
        float height;
        const Ink& metal;
    };
    // Gold comes last, so its block lies over the two beside it. The medal sits in the middle of
    // the left wall: 7.5 of 15 along, and for gold 17 of 34 up.
    for (const auto& [x, height, metal] : {Step{24, 22, kSilver}, Step{76, 16, kBronze}, Step{50, 34, kGold}}) {
        const masonry::Block block{{x, 98}, 15, 15, height};
        paint(brush, block, kStone, masonry::Fabric::Stone);
        cover(brush, block, metal);
        brush.circle(block.leftWall().at(7.5f, height / 2), 4.5f).shade(metal, 0.9f);
    }
    brush.within({31, 10, 38, 46}, [&] { emblem::trophy(brush); });
}

// Painted from the back to the front: floor and rear walls, the frame of the roof, the front walls
// over the feet of its posts, and last the scaffold with its people.
void buildingSite(Brush& brush) {
    const auto pole = [&brush](Point from, Point to, float width) {
        brush.path({from, to})
            .line(kWood.dark, width)
            .line(kWood.middle, width * 0.62f)
            .line(kWood.light, width * 0.24f);
    };
    prop::yard(brush, kEarth, 56);
    // The fixed points below follow from this block. Its front corner at 50, 90 is 22 high, so the
    // upper edge starts at 68; 34 along a wall means 34 sideways and 17 up, which gives 16, 51 and
    // 84, 51. Change it, and they need changing too.
    const masonry::Block house{{50, 90}, 34, 34, 22};
    masonry::shadeBelow(brush, house);
    // Within the walls: a floor of boards, and those at the back.
    brush.polygon({{50, 68}, {16, 51}, {50, 34}, {84, 51}}).fill(0x4a3424);
    brush.polygon({{16, 51}, {50, 34}, {50, 40}, {22, 54}}).fillDown(kStone.middle, kStone.dark).rim(kStone.dark, 1);
    brush.polygon({{84, 51}, {50, 34}, {50, 40}, {78, 54}}).fillDown(kStone.light, kStone.middle).rim(kStone.dark, 1);
    // The frame of the roof stands already.
    const Point corners[]{{50, 35}, {17, 51}, {83, 51}, {50, 67}};
    for (const Point at : corners) pole(at, at - Point{0, 22}, 3.4f);
    const Point up{0, -22};
    // The pairs count through the corners: 0 behind, 1 left, 2 right, 3 in front. These four are
    // the sides of the square; 0 with 3 would cross it.
    for (const auto& [from, to] : {std::pair{0, 1}, {0, 2}, {1, 3}, {2, 3}})
        pole(corners[from] + up, corners[to] + up, 3);
    // Each end lies 12 above the middle of a beam. Between corners 0 and 1 that middle is 33.5,
    // 43; less 22 for the posts and 12 more, it gives 33.5, 9.
    const Point ridge[]{{33.5f, 9}, {66.5f, 25}};
    for (const float share : {0.0f, 0.33f, 0.67f, 1.0f}) {
        const Point top = ridge[0] + (ridge[1] - ridge[0]) * share;
        pole(top, corners[0] + up + (corners[2] - corners[0]) * share, 2.4f);
        pole(top, corners[1] + up + (corners[3] - corners[1]) * share, 2.4f);
    }
    pole(ridge[0] - Point{3, 1.5f}, ridge[1] + Point{3, 1.5f}, 3.2f);
    paint(brush, house, kStone, masonry::Fabric::Stone);
    for (const masonry::Wall& wall : {house.leftWall(), house.rightWall()}) {
        // Where the walls meet, both tops are moved by the same 5 upwards, so they join at the
        // corner; at the far ends this goes 5 sideways, by the wall's side, and 2.5 up.
        const Point in{-wall.side * 5, -2.5f};
        brush.polygon({wall.at(0, 22), wall.at(34, 22), wall.at(34, 22) + in, wall.at(0, 22) + Point{0, -5}})
            .fill(kStone.light)
            .rim(kStone.dark, 1);
        // The last course isn't whole yet.
        for (const float along : {3.0f, 9.5f, 22.0f}) {
            const masonry::Block stone{wall.at(along, 22) - Point{0, 1}, 3, 3, 4};
            paint(brush, stone, kStone);
            cover(brush, stone, kStone);
        }
    }
    door(brush, house.rightWall(), 17, 9, 16);
    window(brush, house.leftWall(), 20, 8, 7, 9);
    // Boards to work from, before the left wall.
    const masonry::Wall front{{46, 94}, -1, 36, 0};
    for (const float along : {1.0f, 18.0f, 35.0f}) pole(front.at(along, 0), front.at(along, 34), 2.6f);
    brush.polygon({front.at(-1, 17), front.at(37, 17), front.at(37, 20) + Point{5, 0}, front.at(-1, 20) + Point{5, 0}})
        .shade(kThatch, 1);
    pole(front.at(-1, 16), front.at(37, 16), 2.2f);
    pole(front.at(1, 1), front.at(18, 15), 1.6f);
    prop::smith(brush, front.at(10, 19), kRuby);
    prop::smith(brush, front.at(27, 19), kSapphire);
    prop::logs(brush, {78, 92});
    prop::crates(brush, {{90, 84}});
    prop::farmer(brush, {66, 97}, kEmerald);
    prop::sacks(brush, {{12, 88}, {19, 91}});
}

namespace {

/// What people have made of the hills behind.
void farLand(Brush& brush, const Ink& hour, int number) {
    const uint32_t land = hour.dark;
    // A remainder picks the sight, so 7 gives the hamlet. Negative remainders end up at the mill,
    // like 4.
    switch (number % 5) {
        case 0:
            // A lake with a sail.
            brush.ellipse({114, 70}, 52, 4.6f)
                .fillDown(mixed(0x5fa8cc, hour.light, 0.35f), mixed(0x2f7391, hour.middle, 0.3f));
            brush.ellipse({100, 69}, 22, 0.8f).fill(0xffffff, 0.5f);
            return stand(brush, {128, 71}, 9, [&] { building::boat(brush); });
        case 1:
            // Fields up to the woods.
            for (const auto& [x, crop] : {std::pair{-6.0f, 0xe0c25a},
                                          {26.0f, 0x9ab84a},
                                          {100.0f, 0xe9cf6a},
                                          {134.0f, 0xb98a4e},
                                          {168.0f, 0xd8c05a}}) {
                brush.polygon({{x, 66}, {x + 26, 65}, {x + 33, 72}, {x - 3, 73}})
                    .fill(mixed(static_cast<uint32_t>(crop), land, 0.25f))
                    .line(mixed(land, 0x14200c, 0.3f), 0.5f);
                for (const float row : {0.25f, 0.5f, 0.75f})
                    brush.path({{x + 26 * row, 66}, {x + 36 * row - 3, 73}}).line(0x4a3a1a, 0.4f, 0.35f);
            }
            return;
        case 2:
            // A hamlet around its tower.
            for (const float x : {16.0f, 26.0f, 110.0f, 121.0f, 144.0f})
                stand(brush, {x, 72}, 10, [&] { building::hut(brush); });
            return stand(brush, {132, 72}, 17, [&] { building::tower(brush); });
        case 3:
            // A ruined wall of old times.
            return stand(brush, {122, 74}, 24, [&] { building::ruin(brush); });
        default:
            // A mill on its hill.
            brush.ellipse({122, 74}, 34, 8).fillDown(mixed(land, hour.light, 0.35f), land);
            return stand(brush, {122, 70}, 22, [&] { building::farm(brush); });
    }
}

}  // namespace

namespace {

/// The sun comes over its left shoulder, and lets its other side lie in a cool shade.
void inSunlight(Brush& brush, Point foot, float size, const Ink& hour, const std::function<void()>& paint) {
    const Rect around{foot.x - size * 0.62f, foot.y - size * 1.12f, size * 1.24f, size * 1.2f};
    if (!brush.reaches(around)) return;
    // Its shadow falls away from the sun.
    brush.ellipse(foot + Point{size * 0.12f, -size * 0.05f}, size * 0.66f, size * 0.13f)
        .fillOut(0x0c1420, 0x0c1420, 0.7f, 0);
    brush.box(around).inside([&] {
        brush.lit(paint, [&] {
            // Shade and light run from the upper left to the lower right. For 84 at 50, 95 the
            // shade starts with nothing at 41.6, 27.8 and is full at 92, 95, while the warm light
            // after it is gone at 50, 69.8.
            brush.box(around).fillAlong({foot.x - size * 0.1f, foot.y - size * 0.8f}, 0x241c52,
                                        {foot.x + size * 0.5f, foot.y}, 0x241c52, 0, 0.34f);
            brush.box(around).fillAlong({foot.x - size * 0.45f, foot.y - size * 0.9f}, hour.light,
                                        {foot.x, foot.y - size * 0.3f}, 0xffd890, 0.26f, 0);
            brush.gleam({-size * 0.011f, -size * 0.009f}, 0xfff0c4, 0.6f);
        });
    });
}

}  // namespace

void country(Brush& brush, void (*subject)(Brush&), const Ink& hour, int number) {
    const uint32_t land = hour.dark;
    // Hour and number make the seed: a number of 3 adds 21 to what the hour gives. The rolls below
    // depend on their order, so one added in between changes the later ones.
    const unsigned seed = hour.middle % 97 + 7 * static_cast<unsigned>(number);
    Dice dice(seed);
    const Point sun{dice.between(24, 40), dice.between(14, 28)};
    brush.box({kLeft, 0, kRight - kLeft, 70}).fillDown(mixed(hour.middle, 0x0c2c9a, 0.3f), hour.light);
    glow(brush, sun, 84, 0xffe9a8, 0.55f);
    glow(brush, sun, 26, 0xfffbe8, 0.9f);
    brush.circle(sun, 4.4f).fill(0xfffdf0, 0.95f);
    clouds(brush, seed, hour.light, hour.middle);
    // Three ranges, each with its own breath of mist at the foot.
    const auto mist = [&](float top, float foot, float depth) {
        const uint32_t color = mixed(hour.light, 0xffffff, 0.3f);
        const Rect place{kLeft, top, kRight - kLeft, foot - top};
        if (brush.reaches(place)) brush.box(place).fillAlong({0, top}, color, {0, foot}, color, 0, depth);
    };
    // The order makes the distance: each mist veils what is painted so far, and the next layer
    // covers its foot.
    mountains(brush, seed, 66, 40, mixed(hour.middle, 0xffffff, 0.42f), mixed(hour.light, hour.middle, 0.25f));
    mist(44, 66, 0.6f);
    mountains(brush, seed + 1, 70, 21, mixed(mixed(hour.middle, land, 0.4f), 0x1c2458, 0.25f),
              mixed(hour.middle, land, 0.45f));
    mist(54, 68, 0.5f);
    ground(brush, 62, 3, mixed(mixed(land, 0x9ad04a, 0.3f), hour.light, 0.3f), mixed(land, hour.middle, 0.3f));
    const auto grow = [&](Point foot, float height, float pines) {
        // Decided here, as a strip of the picture leaves out what doesn't reach it.
        const bool isPine = dice.share() < pines;
        // Rolled for pines as well, which don't use it, so that each plant takes the same two
        // rolls here.
        const Ink& leaves = dice.share() < 0.35f ? kOlive : kLeaf;
        stand(brush, foot, height, [&] { isPine ? plant::pine(brush) : plant::tree(brush, leaves); });
    };
    for (const float x : scattered(seed, 5, 16)) {
        const float foot = 70 + dice.between(0, 4);
        grow({x, foot}, dice.between(7, 15), 0.5f);
    }
    farLand(brush, hour, number);
    mist(56, 75, 0.42f);
    // The meadow before it lies in the sun, and darkens towards us.
    ground(brush, 74, 2, mixed(mixed(land, 0xb4d84c, 0.5f), hour.light, 0.1f), mixed(land, 0x0c2818, 0.5f));
    for (const Point at : {Point{-40, 80}, Point{34, 82}, Point{118, 80}, Point{206, 82}, Point{300, 80}})
        brush.ellipse(at, 30, 3.6f).fillOut(0xfff2a0, 0xfff2a0, 0.4f, 0);
    // A path leads here.
    brush.curve({{60, 104}, {74, 92}, {112, 86}, {104, 78}, {112, 78}, {126, 86}, {100, 94}, {96, 104}})
        .fillDown(mixed(kEarth.light, 0xfff0c0, 0.35f), mixed(kEarth.middle, land, 0.35f), 0.92f);
    const bool isMirrored = dice.share() < 0.5f;
    // Half of the pictures are mirrored around the middle: side(-52) lies 52 to its left, or to
    // its right if mirrored. Places off the middle that belong to one side have to go through
    // this.
    const auto side = [isMirrored](float out) { return kMiddle + (isMirrored ? -out : out); };
    // An old tree on one side, a grove on the other.
    grow({side(-52), 92}, dice.between(36, 44), 0);
    for (const Point at : {Point{50, 86}, Point{64, 88}, Point{57, 92}})
        grow({side(at.x), at.y}, dice.between(17, 29), 0.8f);
    for (const float out : {-112.0f, 104.0f, 150.0f, 196.0f, 250.0f, 310.0f})
        grow({side(out), dice.between(86, 97)}, dice.between(20, 40), 0.5f);
    // The sine gives uneven places without rolling dice. At -68 it is about 0.9, so the bush
    // stands at 98.8 and is 11.8 high: those nearer to us are larger.
    for (const float out : {-68.0f, -40.0f, 44.0f, 78.0f, 122.0f, 172.0f})
        stand(brush, {side(out), 97 + 2 * std::sin(out)}, 10 + 2 * std::sin(out), [&] { plant::bush(brush); });
    // The fence is always built from left to right, 26 long. Mirrored, its inner end lies 46 left
    // of the middle, so it has to start at 72.
    const float start = isMirrored ? side(46) - 26 : side(46);
    prop::fence(brush, {start, 95}, {start + 26, 97});
    prop::flowers(brush, {{side(-30), 98}, {side(70), 99}, {side(-84), 97}});
    if (subject == nullptr) {
        inSunlight(brush, {kMiddle, 80}, 38, hour, [&] {
            stand(brush, {kMiddle, 80}, 38, [&] { building::village(brush); });
        });
    } else {
        constexpr float kSize = 84;
        inSunlight(brush, {kMiddle, 95}, kSize, hour, [&] {
            stand(brush, {kMiddle, 95}, kSize, [&] { subject(brush); });
        });
    }
    grass(brush, mixed(land, 0x0a1a18, 0.72f));
}

/// Of dark glass: what lies behind it gives it its colour. Its shadow falls on the scene.
void plate(Brush& brush, const settlement::Line& outline, const std::function<void()>& scene) {
    brush.polygon(outline).shadow(9, 0.5f);
    brush.inside([&] {
        brush.soft(24, scene);
        brush.box(brush.all()).fillDown(0x0c1430, 0x050818, 0.78f);
    });
    // The outline is given anew, for the scene has drawn shapes of its own in between. The line
    // after it goes on with the same one.
    brush.polygon(outline).hollow(16, 0.35f);
    brush.line(0x05060c, 3, 0.7f).line(0xffe9c0, 1.2f, 0.45f);
}

void plateForTexts(Brush& brush, const std::function<void()>& scene) {
    const float w = brush.width();
    const float h = brush.height();
    const float top = h * 0.035f + 4;
    const float foot = h * 0.965f - 5;
    const float right = w - 10;
    constexpr float kCut = 9;
    // Clockwise from the upper right, with both right corners cut off by 9. The loop goes on from
    // the foot up to the top, so the outline doesn't cross itself.
    settlement::Line outline{{right - kCut, top}, {right, top + kCut}, {right, foot - kCut}, {right - kCut, foot}};
    // Towards the scene it swings out like a sail.
    constexpr int kPieces = 16;
    for (int i = 0; i <= kPieces; ++i) {
        const float up = static_cast<float>(i) / kPieces;
        // The swing is nothing at both ends and greatest half way up. With a width of 690 the edge
        // goes from 295 at the foot through 289 to 313 at the top.
        const float swing = 0.022f * std::sin(3.14159f * up);
        outline.push_back({w * (0.428f + 0.025f * up - swing), foot + (top - foot) * up});
    }
    plate(brush, outline, scene);
}

/// Across the foot of a tall scene, a little higher in its middle.
void plateAtFoot(Brush& brush, const std::function<void()>& scene) {
    const float w = brush.width();
    const float left = 12;
    const float right = w - 12;
    const float foot = brush.height() - 12;
    const float top = brush.height() - w * 0.206f;
    // The foot from right to left, then the loop along the top from left to right. At 400 wide the
    // top lies 82 above the lower edge, and 9 higher in the middle.
    settlement::Line outline{{right, foot}, {left, foot}};
    constexpr int kPieces = 16;
    for (int i = 0; i <= kPieces; ++i) {
        const float along = static_cast<float>(i) / kPieces;
        outline.push_back({left + (right - left) * along, top - w * 0.022f * std::sin(3.14159f * along)});
    }
    plate(brush, outline, scene);
}

/// In a window it hangs from the title and reaches from side to side.
void joined(Brush& brush, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all());
    brush.inside(paint);
    brush.box({0, 0, w, 8}).fillDown(0, 0, 0.22f);
    brush.box({0, h - 5, w, 5}).shade(kGold, 1);
}

/// Within a golden frame.
void framed(Brush& brush, const std::function<void()>& paint) {
    constexpr Size kOfWindow{690, 216};
    // Only this exact size hangs from a title; one unit more or less, and it gets the frame.
    if (brush.width() == kOfWindow.width && brush.height() == kOfWindow.height) return joined(brush, paint);
    const Rect frame{3, 3, brush.width() - 6, brush.height() - 6};
    constexpr float kCorner = 10;
    brush.box(frame, kCorner);
    brush.inside([&] {
        paint();
        brush.box(frame, kCorner).hollow(9, 0.45f);
    });
    brush.box(frame, kCorner).line(0x1a0f06, 5).line(kGold.middle, 2, 0.8f);
}

void vista(Brush& brush, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    // A tall one has its plate below.
    const bool isTall = h > w * 0.55f;
    // 690 by 216 isn't tall, as 216 is below 380: the middle goes to 155, and the scene is 216
    // large. 400 by 300 is tall: the middle is 200, and 76 is kept for the plate, which leaves
    // 224.
    const float middle = w * (isTall ? 0.5f : 0.225f);
    const float size = isTall ? h - w * 0.19f : h;
    framed(brush, [&] {
        const auto scene = [&] { brush.within({middle - size * kMiddle / 100, 0, size, size}, paint); };
        scene();
        isTall ? plateAtFoot(brush, scene) : plateForTexts(brush, scene);
    });
}

void foot(Brush& brush, const std::function<void()>& paint) {
    constexpr float kLeastScene = 200;
    constexpr float kTall = 400;
    const float w = brush.width();
    const float h = brush.height();
    // Of a low one only the upper part is missing, where it would fade.
    const float size = std::max(h, kLeastScene);
    // Centred, but never so far to the right that kLeft, where the land begins, would come into
    // the picture: with the second value it lies just at the edge.
    const float left = std::min(w / 2 - size * kMiddle / 100, -size * kLeft / 100);
    // Aligned at the foot: a height of 120 still gets a scene of 200, whose upper 80 lie above the
    // picture.
    brush.within({left, h - size, size, size}, paint);
    brush.fade(h * (h < kTall ? 0.22f : 0.15f), 0);
    brush.fade(h * 0.92f - 8, h);
}

void parade(Brush& brush, int band, const std::function<void()>& paint) {
    const float w = brush.width();
    const float h = brush.height();
    framed(brush, [&] {
        // Puts the middle of the scene at 36 in 100 of the width. The band comes after it and lies
        // over its upper part.
        brush.within({w * 0.36f - h * kMiddle / 100, 0, h, h}, paint);
        brush.box({w * 0.02f, 13, w * 0.96f, static_cast<float>(band)}, 8)
            .fill(0x10151f, 0.8f)
            .line(kGold.middle, 1.2f, 0.7f);
    });
}

}  // namespace scenery
