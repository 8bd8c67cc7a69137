/*
 * Paints the pieces of land outside the wall, each by one function that lays down the ground and
 * then sets things on it, mostly from the back to the front. The stage steers everything: sizes
 * grow evenly with it through grownBy, and further buildings or tools join once it passes a
 * threshold. It has to lie between 0 and 5, as it picks from tables of six without a check. The
 * small helpers take the point where a thing touches the ground, so things can be moved by that
 * point alone.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Chart.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Foliage.h"
#include "sandbox/painter/LandModels.h"
#include "sandbox/painter/Masonry.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Props.h"

// What brings grain and iron outside the wall. Each fills its piece of land with one thing that is known from afar: a
// mill in its wheat, a herd, fruit trees, furnaces, a mine and a pit. From stage to stage there is more of it.

using namespace ink;
using masonry::Block;
using masonry::cone;
using masonry::cover;
using masonry::door;
using masonry::Fabric;
using masonry::paint;
using masonry::Ridge;
using masonry::tower;
using masonry::Wall;

namespace building {

namespace {

/// What covers the houses of each stage.
const Ink& roofAt(int stage) {
    // One roof for each stage from 0 to 5. A further stage needs a further entry here, and one in
    // the orchard's table of trees.
    static constexpr std::array kRoofs{&kThatch, &kTeal, &kTiles, &kRuby, &kAmber, &kSapphire};
    return *kRoofs[static_cast<size_t>(stage)];
}

float grownBy(int stage, float each) {
    // Stage 0 adds nothing, so the number in front of each call is the size at the beginning. With
    // 2.6 each, stage 3 adds 7.8.
    return static_cast<float>(stage) * each;
}

/// A place on the piece of land, by shares of its two front edges: it begins at the nearest corner.
Point onLand(float left, float right) {
    // The shares span a diamond: (0, 0) is 50, 98 in front, (1, 0) is 1, 73.5 on the left, (0, 1)
    // is 99, 73.5 on the right and (1, 1) is 50, 49 at the back.
    return Point{50, 98} + Point{-49, -24.5f} * left + Point{49, -24.5f} * right;
}

void land(Brush& brush, const Ink& ground) {
    // The corners go round the diamond in turn; in another order its sides would cross.
    const std::array corners{onLand(0, 0), onLand(1, 0), onLand(1, 1), onLand(0, 1)};
    brush.ellipse({54, 77}, 50, 25).fillOut(0x14281c, 0x14281c, 0.5f, 0);
    // Its edges are lost in the grass.
    brush.soft(2, [&] { brush.polygon(corners).fillAlong({10, 56}, ground.light, {84, 92}, ground.middle); });
}

/// Ears in rows, which stand as high as a man.
void wheat(Brush& brush, float deep) {
    constexpr float kRow = 0.115f;
    // Begins with the row farthest back, so that each nearer row covers the feet of the one
    // behind. A depth of 0.3 gives rows at 0.3, 0.185 and 0.07; the next would lie below 0.02 and
    // ends the loop.
    for (float row = deep; row > 0.02f; row -= kRow) {
        const Point from = onLand(0.96f, row);
        const Point to = onLand(0.04f, row);
        const Point up{0, -5};
        brush.polygon({from, from + up, to + up, to}).fillDown(0xf2c23c, 0xa8691a);
        // All the ears of a row are gathered into one shape and filled at once, instead of one
        // fill for each ear.
        brush
            .gather([&] {
                // 23 ears, the last at 0.99 of the way. They sit on the upper edge of the strip,
                // which stands 5 units above the ground.
                for (float along = 0; along < 1; along += 0.045f) {
                    const Point ear = from + (to - from) * along + up;
                    brush.polygon({ear + Point{-1.6f, 1.5f}, ear + Point{0, -2.6f}, ear + Point{1.6f, 1.5f}});
                }
            })
            .fill(0xffe27a);
        brush.path({from + up * 0.4f, to + up * 0.4f}).line(0x8a5414, 0.8f, 0.5f);
    }
}

void windmill(Brush& brush, Point foot, float size, const Ink& roof) {
    tower(brush, foot, size * 0.32f, size, kCloth);
    cone(brush, foot - Point{0, size}, size * 0.42f, size * 0.42f, roof);
    brush.box({foot.x - size * 0.13f, foot.y - size * 0.3f, size * 0.2f, size * 0.36f}, size * 0.09f).shade(kWood, 1);
    // The hub lies just under the upper end of the tower, where the roof begins, and a little to
    // the left of its middle.
    const Point hub = foot + Point{-size * 0.1f, -size * 0.98f};
    for (const float turn : {24.0f, 114.0f, 204.0f, 294.0f}) {
        // Every sail is drawn pointing to the right from the hub, and the brush is turned about
        // the hub to bring it into place. The four angles are quarter turns apart.
        brush.turned(hub, turn, [&] {
            brush.path({hub, hub + Point{size * 0.88f, 0}}).line(kWood.dark, 2.2f);
            brush.box({hub.x + size * 0.2f, hub.y, size * 0.66f, size * 0.22f})
                .fill(kCloth.light)
                .rim(kWood.dark, 1.3f);
        });
    }
    // Comes last to cover the place where the four arms meet.
    brush.circle(hub, 3).shade(kWood, 1);
}

/// Somebody or something that stands there, so many times as large as elsewhere.
void near(Brush& brush, Point foot, float times, void (*thing)(Brush&, Point)) {
    // The thing paints itself in its own 100 units around 50, 50, and the square is centred on the
    // foot. So its 50, 50 falls on the foot, and with times = 1.2 each of its units becomes 1.2
    // here.
    const float size = 100 * times;
    brush.within({foot.x - size / 2, foot.y - size / 2, size, size}, [&] { thing(brush, {50, 50}); });
}

/// One of the town who works there.
void worker(Brush& brush, Point foot, int who) {
    constexpr float kHigh = 23;
    // The square begins 0.97 of its height above the foot, so the ground that the figure stands on
    // is taken to be at 97 of its own 100 units.
    brush.within({foot.x - kHigh / 2, foot.y - kHigh * 0.97f, kHigh, kHigh},
                 [&] { people::neighbour(brush, who, people::Pose::Stands); });
}

/// Grazes with its head to the left.
void cow(Brush& brush, Point foot) {
    brush.ellipse(foot + Point{2, 0}, 12, 3.4f).fill(0x17301a, 0.5f);
    // The legs begin at 7 above the ground, while the body reaches down to 4, so the body painted
    // next hides their upper ends.
    for (const float x : {-7.0f, -4.0f, 5.0f, 8.0f})
        brush.path({foot + Point{x, -7}, foot + Point{x, 0}}).line(0x8c6c58, 2.6f).line(0xf0e2d0, 1.5f);
    brush.ellipse(foot + Point{0.5f, -10}, 11.4f, 6).fillDown(0xfffaf0, 0xc8b4a4).line(0x8c6c58, 0.9f);
    brush.ellipse(foot + Point{5, -11.5f}, 4.6f, 3.6f).fill(0x8c5838);
    brush.ellipse(foot + Point{-4, -9.5f}, 3, 2.4f).fill(0x8c5838);
    // The horns come before the head, which covers their roots.
    for (const float x : {-15.5f, -9.0f})
        brush.path({foot + Point{x * 0.9f - 1, -15}, foot + Point{x, -18.5f}}).line(0x5c3c2c, 1.5f);
    brush.ellipse(foot + Point{-12, -12}, 4.6f, 4.4f).fillDown(0xb07850, 0x7c4c34).line(0x5c3c2c, 0.7f);
    brush.ellipse(foot + Point{-13, -8.8f}, 3.4f, 2.5f).fill(0xf0c4ac);
    brush.circle(foot + Point{-13.4f, -12.6f}, 0.9f).fill(0x140a04);
}

void fruitTree(Brush& brush, Point foot, float size, const Ink& fruit) {
    // A size of 8.6 makes a tree about 25 units high. The square is placed so that 95 of the
    // tree's own 100 units, near the foot of its trunk, meets the ground.
    const float high = size * 2.9f;
    brush.within({foot.x - high / 2, foot.y - high * 0.95f, high, high}, [&] {
        // The kind of crown follows from the place, so a tree looks the same whenever it is
        // painted: 64, 64 gives kind 0, and 46, 73 gives kind 1.
        foliage::broad(brush, static_cast<int>(foot.x + foot.y) % 2);
        for (const Point at : {Point{30, 42}, Point{48, 24}, Point{66, 40}, Point{46, 56}, Point{64, 60}})
            brush.circle(at, 6).fill(fruit.middle).line(fruit.dark, 1.2f);
    });
}

void furnace(Brush& brush, const Wall& wall, float along, float width, float height) {
    // The glow is laid down first and is wider than the opening, so that it shines on the wall
    // around it. All points are asked of the wall, which makes the arch follow its slant.
    brush.circle(wall.at(along, height / 2), width * 1.4f).fillOut(0xffa03a, 0xff7a1a, 0.75f, 0);
    const float half = width / 2;
    brush
        .polygon({wall.at(along - half, 0), wall.at(along - half, height * 0.7f), wall.at(along, height),
                  wall.at(along + half, height * 0.7f), wall.at(along + half, 0)})
        .fillDown(0xfff6b0, 0xf0501a)
        .rim(kStone.dark, 2.4f)
        .rim(kStone.light, 1);
}

void stack(Brush& brush, Point foot, float width, float height) {
    // Smoke first, so that the chimney stands in front of it.
    prop::smoke(brush, foot + Point{0, -height - width / 2 - 3}, 7);
    const Block chimney{foot, width, width, height};
    paint(brush, chimney, kTiles, Fabric::Stone);
    cover(brush, chimney, kCoal);
}

/// Iron runs out of the fire into its moulds.
void melt(Brush& brush, Point from, Point to) {
    const Point way = to - from;
    // Three strokes on one path, each narrower and brighter than the last: a stone gutter, glowing
    // edges and a hot middle.
    brush.path({from, to}).line(kStone.dark, 5.4f).line(0xff6a1a, 4).line(0xffe27a, 2);
    // The moulds branch off to the right of the channel, at shares of its length. The last share
    // is above 1 and so lies a little beyond the channel's end.
    for (const float share : {0.45f, 0.75f, 1.05f}) {
        const Point at = from + way * share + Point{8, 1};
        brush.path({at - Point{8, 1}, at}).line(0xff8a2a, 2.4f);
        brush.polygon({at + Point{-4, 0}, at + Point{2, -3}, at + Point{9, 0.5f}, at + Point{3, 3.5f}})
            .fillDown(0xffd25a, 0xf0601a)
            .rim(0x7a2a10, 0.8f);
    }
}

void ore(Brush& brush, Point foot, float size) {
    // The places are shares of the size. The lump nearest to the viewer is last in the list, so it
    // lies over the others.
    for (const Point at : {Point{-0.62f, -0.2f}, Point{0.6f, -0.22f}, Point{0, -0.62f}, Point{0.08f, -0.1f}}) {
        const Point middle = foot + at * size;
        const float half = size * 0.46f;
        brush
            .polygon({middle + Point{-half, half * 0.6f}, middle + Point{-half * 0.7f, -half * 0.5f},
                      middle + Point{half * 0.1f, -half}, middle + Point{half, -half * 0.2f},
                      middle + Point{half * 0.7f, half * 0.7f}})
            .shade(kIron, 1.1f);
        brush.star(middle - Point{half * 0.2f, half * 0.3f}, 4, half * 0.55f, half * 0.16f).fill(0xe6f8ff);
    }
}

/// A bare hill with gullies and a few firs at its foot, where ore glitters.
void rock(Brush& brush, Point foot, float width, float height) {
    // The hill is worked out once, at the first call, and then kept. Every rock prints this same
    // picture, stretched to its own area.
    static const Grain hill = [] {
        land::Climate climate = scenery::homeland(-1);
        climate.cap = climate.rock.light;
        return land::model::mountains(climate, {150, 150}, 12);
    }();
    brush.keepPlain();
    // The picture is larger than the hill asked for: 0.1 of the width more on each side, 0.08 of
    // the height above it and 0.28 below the foot.
    const Rect area{foot.x - width * 0.6f, foot.y - height * 1.08f, width * 1.2f, height * 1.36f};
    brush.box(area).print(hill, area);
    // The veins are shares of width and height, counted upwards from the foot, so they keep their
    // places on the hill at any size.
    for (const Point vein : {Point{0.2f, 0.36f}, Point{-0.26f, 0.2f}, Point{0.03f, 0.6f}, Point{0.3f, 0.14f}})
        brush.star(foot + Point{vein.x * width, -vein.y * height}, 4, 4, 1.2f).fill(0xe2f7ff).line(kIron.dark, 0.4f);
}

/// The way into a hill, between beams.
void gallery(Brush& brush, Point foot, float size) {
    const float half = size / 2;
    // The dark opening comes first; posts and lintel are painted over its edges and frame it.
    brush.box({foot.x - half, foot.y - size, size, size * 1.02f}, size * 0.2f).fillDown(0x0b0a12, 0x3a2414);
    brush.circle(foot - Point{0, size * 0.35f}, half * 0.8f).fillOut(0xffb04a, 0xff8a2a, 0.75f, 0);
    for (const float x : {-half, half})
        brush.box({foot.x + x - size * 0.1f, foot.y - size, size * 0.2f, size * 1.05f}, 1).shade(kWood, 1.3f);
    brush.box({foot.x - half * 1.4f, foot.y - size * 1.14f, size * 1.4f, size * 0.24f}, 1).shade(kWood, 1.3f);
    for (const float x : {-0.22f, 0.22f})
        brush.path({foot + Point{x * size, 0}, foot + Point{(x + 0.5f) * size, size * 0.55f}}).line(kIron.dark, 1.6f);
}

void trolley(Brush& brush, Point foot) {
    // The load is painted before the cart, whose front then hides the lower lumps.
    ore(brush, foot - Point{0, 8}, 8);
    brush.polygon({foot + Point{-10, -10}, foot + Point{10, -10}, foot + Point{7, -1}, foot + Point{-7, -1}})
        .shade(kWood, 1.3f);
    for (const float x : {-5.0f, 5.0f}) brush.circle(foot + Point{x, 0}, 2.8f).shade(kIron, 1);
}

}  // namespace

void mills(Brush& brush, int stage) {
    const Ink& roof = roofAt(stage);
    land(brush, kEarth);
    // The second mill stands farther back than the first, so it is painted before it.
    if (stage > 4) windmill(brush, {76, 60}, 24, roof);
    if (stage > 0) {
        // Grows from 23.6 at stage 1 to 34 at stage 5; at stage 0 a hut takes its place.
        windmill(brush, {32, 70}, 21 + grownBy(stage, 2.6f), roof);
    } else {
        const Block hut{{36, 74}, 17, 16, 11};
        masonry::house(brush, hut, 14, Ridge::ToTheLeft, roof, kParchment, Fabric::Plaster);
    }
    if (stage > 1) {
        const Block barn{{69, 76}, 16 + grownBy(stage, 1.6f), 14 + grownBy(stage, 1.4f), 8 + grownBy(stage, 1.6f)};
        masonry::house(brush, barn, 15, Ridge::ToTheLeft, roof, stage > 3 ? kTiles : kParchment, Fabric::Timber);
        door(brush, barn.leftWall(), 10, 9, 11);
    }
    // In front of the buildings, so it comes after them. The greater depth makes room for a fourth
    // row from stage 2 on, as 0.37 still leaves one at 0.025.
    wheat(brush, 0.3f + grownBy(stage, 0.035f));
    prop::hay(brush, {{82, 88}});
    if (stage > 2) prop::hay(brush, {{92, 83}});
    worker(brush, {70, 97}, 2);
}

void farm(Brush& brush) {
    mills(brush, 3);
}

void pasture(Brush& brush, int stage) {
    const Ink& roof = roofAt(stage);
    land(brush, kGrass);
    // The two fences at the back come before the buildings and cows, the two in front at the very
    // end, so that the herd stands between them.
    prop::fence(brush, onLand(1, 0), onLand(1, 1));
    prop::fence(brush, onLand(1, 1), onLand(0, 1));
    if (stage > 2) {
        tower(brush, {78, 63}, 8, 16 + grownBy(stage, 2), kParchment);
        // The roof has to move with the tower: 63 less its height of 16 + 2 * stage is 47 - 2 *
        // stage. At stage 3 both give 41.
        cone(brush, {78, 47 - grownBy(stage, 2)}, 10, 11, roof);
    }
    const Block stable{{54, 68}, 22 + grownBy(stage, 1.5f), 13 + grownBy(stage, 1), 9 + grownBy(stage, 1.4f)};
    masonry::house(brush, stable, 14, Ridge::ToTheLeft, roof, stage > 2 ? kTiles : kWood, Fabric::Planks);
    door(brush, stable.leftWall(), 11, 10, 10);
    // The herd is what one sees first.
    constexpr std::array kHerd{Point{62, 90}, Point{30, 82}, Point{76, 77},
                               Point{47, 77}, Point{45, 93}, Point{21, 75}};
    // The herd is listed in the order in which it grows, not by depth, so it is painted in bands
    // from the back to the front. At stage 2 the cow at y = 77 comes first, then 82, then 90,
    // though the list begins with 90.
    for (const float row : {76.0f, 80.0f, 86.0f, 92.0f}) {
        for (size_t i = 0; i <= static_cast<size_t>(stage); ++i) {
            if (kHerd[i].y >= row && kHerd[i].y < row + 6) cow(brush, kHerd[i]);
        }
    }
    prop::fence(brush, onLand(1, 0), onLand(0, 0));
    prop::fence(brush, onLand(0, 0), onLand(0, 1));
}

void orchard(Brush& brush, int stage) {
    land(brush, kGrass);
    const Block press{{32, 68}, 14 + grownBy(stage, 1), 16 + grownBy(stage, 1.2f), 10 + grownBy(stage, 1.4f)};
    masonry::house(brush, press, 15, Ridge::ToTheRight, roofAt(stage), kParchment, Fabric::Timber);
    door(brush, press.leftWall(), 8, 7, 10);
    constexpr std::array kTrees{Point{64, 64}, Point{84, 72}, Point{46, 73}, Point{65, 80},
                                Point{26, 80}, Point{46, 90}, Point{82, 86}, Point{62, 97}};
    // How many trees, counted from the start of the list, stand at each stage. No entry may exceed
    // the length of kTrees, as first() does not allow more. The order of the list is also the
    // order of painting, so trees in front belong towards its end.
    constexpr std::array<size_t, 6> kGrown{2, 3, 4, 6, 7, 8};
    const auto planted = std::span(kTrees).first(kGrown[static_cast<size_t>(stage)]);
    for (const Point foot : planted) fruitTree(brush, foot, 8.6f + grownBy(stage, 0.3f), stage > 3 ? kGold : kRuby);
    prop::crates(brush, {{26, 92}, {34, 95}});
}

void works(Brush& brush, int stage) {
    prop::yard(brush, kStone);
    // The chimneys share this height and differ from it by a fixed amount. At stage 0 only the
    // lowest stands, 18 high; at stage 5 they are 48, 44 and 38.
    const float high = 24 + grownBy(stage, 4);
    if (stage > 3) stack(brush, {38, 60}, 11, high + 4);
    if (stage > 1) stack(brush, {60, 62}, 11, high);
    stack(brush, {80, 70}, 11, high - 6);
    const Block forge{{50, 86}, 26 + grownBy(stage, 3), 27 + grownBy(stage, 2), 14 + grownBy(stage, 1.8f)};
    masonry::house(brush, forge, 16, Ridge::ToTheRight, roofAt(stage), kStone, Fabric::Stone);
    furnace(brush, forge.leftWall(), 14, 17, 16);
    if (stage > 2) furnace(brush, forge.rightWall(), 18, 14, 13);
    // The channel can have fixed ends because the forge keeps its foot at every stage. It is
    // painted after the furnace it runs from.
    melt(brush, {35, 82}, {24, 93});
    worker(brush, {60, 99}, 4);
    ore(brush, {84, 93}, 7 + grownBy(stage, 0.5f));
}

void adit(Brush& brush, int stage) {
    prop::yard(brush, kEarth);
    const float size = 58 + grownBy(stage, 5);
    // The second hill lies behind the first and is about 0.6 of its width, so it has to come
    // before it.
    if (stage > 1) rock(brush, {72, 72}, size * 0.6f, size * 0.66f);
    rock(brush, {44, 85}, size, size * 0.84f);
    if (stage > 3) gallery(brush, {68, 82}, 13);
    gallery(brush, {38, 88}, 20 + grownBy(stage, 1));
    // The foot of the hill is at 85, so its top is at 85 - size * 0.84. The flag starts 2 units
    // lower and is planted in the rock instead of floating over it.
    if (stage > 2) masonry::flag(brush, {44, 87 - size * 0.84f}, kSapphire);
    trolley(brush, {60, 97});
    if (stage > 2) trolley(brush, {84, 91});
    worker(brush, {20, 97}, 0);
}

void orePit(Brush& brush, int stage) {
    // It goes down in steps.
    const int steps = 2 + stage / 2;
    brush.ellipse({52, 77}, 50, 22).fillOut(0x6c5c4c, 0x8c7860);
    for (int step = 0; step <= steps; ++step) {
        // Dividing by steps + 1 keeps the lowest step from shrinking to nothing: with 2 steps the
        // shares are 1, 2/3 and 1/3. The same share darkens the deeper steps, and each lies 3
        // units lower than the one before.
        const float share = 1 - static_cast<float>(step) / static_cast<float>(steps + 1);
        const Point middle{51, 75 + 3 * static_cast<float>(step)};
        brush.ellipse(middle, 49 * share, 22 * share)
            .fillDown(mixed(0x2c2428, 0x846c54, share), mixed(0x5c4c40, 0xc8b08c, share));
        brush.ellipse(middle + Point{0, 2.4f}, 45 * share, 19 * share).line(0x4c3c30, 1, 0.6f);
    }
    for (const Point at : {Point{28, 78}, Point{76, 80}, Point{60, 92}}) brush.star(at, 4, 4.4f, 1.4f).fill(0xe2f7ff);
    // The crane stands over it, and lifts what was found.
    const float top = 38 - grownBy(stage, 6);
    const Point head{58, top};
    // Both legs meet at 30, top + 12, close under the beam, which passes there at about top + 13.
    // All of it hangs on top, so the crane grows as one.
    for (const Point foot : {Point{16, 76}, Point{38, 62}})
        brush.path({foot, {30, top + 12}}).line(kWood.dark, 6).line(kWood.light, 3);
    brush.path({{18, top + 19}, head}).line(kWood.dark, 6.4f).line(kWood.light, 3.4f);
    const Point wheel{27, 66};
    brush.circle(wheel, 12).line(kWood.dark, 6.4f).line(kWood.light, 3.4f);
    brush.star(wheel, 6, 11, 1.8f).fill(kWood.dark);
    // The rope ends at 66, just where the upper edge of the cart comes to lie: 78 - 10 * 1.2. The
    // cart has to follow the rope to cover its end.
    brush.path({head, {58, 66}}).line(kCoal.dark, 1.8f);
    near(brush, {58, 78}, 1.2f, trolley);
    ore(brush, {86, 86}, 8 + grownBy(stage, 1));
    if (stage > 2) ore(brush, {14, 90}, 7 + grownBy(stage, 0.6f));
    worker(brush, {38, 99}, 5);
}

}  // namespace building
