/*
 * Paints places under the open sky or at the edge of it: a gate, walls, a square with a notice
 * board, a market, a rider on his way and a lookout, along with a hall of three houses' banners.
 * Far things are painted first and near ones over them, and several figures depend on this, being
 * partly hidden by a parapet, a counter or bushes. Small painters in the unnamed namespaces make
 * up the larger pieces; walls, grounds, towns and house fronts come from PlaceParts.h. The wall
 * walk shares one Rampart between its stones and their shadow, so that both agree on where the
 * teeth are.
 */
#include "sandbox/painter/places/Places.h"

#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Homesteads.h"
#include "sandbox/painter/places/PlaceParts.h"
#include "sandbox/painter/places/Rooms.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace place {

namespace {

/// A morning without care, over far mountains that end at this height.
void fairDay(Brush& brush, float foot) {
    sky(brush, 0x2f78d8, 0xffe2b0, {20, 30}, 0xfff2c4);
    clouds(brush, 11, 0xffe6c8, 0x6f9cd8);
    // The farther range comes first. The nearer one ends 2 units lower, is half as high and stands
    // in front of it.
    mountains(brush, 11, foot, 30, 0x8fa8e0, 0xd4c8dc);
    mountains(brush, 14, foot + 2, 15, 0x6c8cb8, 0xa4b8a8);
}

void dove(Brush& brush, Point at, float size) {
    // Offsets are written for a bird 22 units long and scaled to `size`: at 12 the tail's -11
    // becomes -6. The raised wing comes after the body, so it lies over the back.
    const auto to = [&](float x, float y) { return at + Point{x, y} * (size / 22); };
    brush.curve({to(-11, 1), to(-2, -3), to(7, -3), to(10, 0), to(3, 4)}).shade(kCloth, 0.7f);
    brush.curve({to(-2, 0), to(-9, -11), to(-4, -12), to(4, -2)}).shade(kCloth, 0.7f);
    brush.polygon({to(10, -1), to(13, 0), to(10, 1)}).fill(kAmber.middle);
}

/// Teeth of a wall, seen from behind.
void parapet(Brush& brush, float top, uint32_t light, uint32_t dark) {
    constexpr float kTooth = 17;
    constexpr float kStep = 30;
    const float sill = top + 13;
    const std::vector<float> teeth = steps(kLeft + 6, kRight, kStep);
    // Teeth and wall are gathered into one shape, so the colour runs through both without a break
    // and the stones painted next keep to its outline. Each tooth reaches one unit into the wall,
    // which closes the seam.
    brush
        .gather([&] {
            for (const float x : teeth) brush.box({x, top, kTooth, sill - top + 1});
            brush.box({kLeft, sill, kWidth, 101 - sill});
        })
        .fillDown(light, dark);
    brush.inside([&] { relief::stones(brush, {kLeft, top + 2, kWidth, 36}, 4.4f); });
    // Each has a flat stone on it, whose edge hangs over, and a side that looks away from the sun.
    const auto cover = [&](float x, float y, float width) {
        brush.box({x, y + 1.6f, width, 2}).fillDown(0x100c18, 0x100c18, 0.3f);
        brush.box({x - 0.8f, y - 0.8f, width + 1.6f, 1.1f}, 0.3f).fill(mixed(light, 0xfff6dc, 0.6f));
        brush.box({x - 0.8f, y + 0.3f, width + 1.6f, 1.5f}, 0.3f).fill(mixed(light, dark, 0.35f));
    };
    for (const float x : teeth) {
        brush.box({x + kTooth - 2.2f, top, 2.2f, sill - top}).fill(0x1c1830, 0.35f);
        // The gap behind a tooth is 13 wide, the step of 30 less the tooth's 17, and gets its flat
        // stones at the sill. The tooth's own come at its top.
        cover(x + kTooth, sill, kStep - kTooth);
        cover(x, top, kTooth);
    }
}

void pinnedNote(Brush& brush, Point at, float size) {
    brush.box({at.x - size / 2, at.y - size / 2 + 1, size, size * 0.9f}).fill(0, 0.35f);
    brush.box({at.x - size / 2, at.y - size / 2, size, size * 0.9f}).fillDown(0xfff4d8, 0xe0c898);
    // Lines of writing at -0.2, -0.04, 0.12 and 0.28 of the size. The paper ends at 0.4, so they
    // stay on it: on a note of 20 the last lies 5.6 below the middle and the edge 8.
    for (const float line : steps(-0.2f, 0.35f, 0.16f))
        brush.path({at + Point{-size * 0.36f, size * line}, at + Point{size * 0.34f, size * line}})
            .line(0x6a4a30, 0.6f, 0.8f);
    brush.circle(at - Point{0, size * 0.4f}, 1.5f).shade(kRuby, 0.4f);
}

/// Water at the foot of a wall, which lies in its shade.
void moat(Brush& brush, float top) {
    brush.box({kLeft, top, kWidth, 101 - top}).fillDown(0x2c5268, 0x5a9cb8);
    brush.box({kLeft, top - 2, kWidth, 3}).fillDown(0x5c5044, 0x2a2622);
    Dice dice(7);
    for (int i = 0; i < 90; ++i) {
        // Braces make the draws run from left to right, x before y. With `wide` they come before
        // the test for what is in view, so leaving out a ripple does not move those after it.
        const Point at{dice.between(kLeft, kRight), dice.between(top + 3, 100)};
        // Ripples widen towards us. Ten units below `top` this gives 2 to 4.5, and the streak is
        // twice as long.
        const float wide = (at.y - top) * dice.between(0.2f, 0.45f);
        if (!brush.reaches({at.x, at.y - 2, 3 * wide, 4})) continue;
        brush.sweep({at, at + Point{wide, -0.5f}, at + Point{2 * wide, 0}}, 0.8f)
            .fill(i % 3 == 0 ? 0xe4f6ff : 0x163a50, 0.55f);
    }
}

/// Where its middle touches the ground, how large it is, and who sells what.
struct Stall {
    float middle;
    float foot;
    float size;
    const Ink& cloth;
    // Called eight times for each stall, four in a small row at the back and four in a larger one
    // in front, with the place set by stand. It must therefore paint the same ware at any size.
    void (*goods)(Brush&);
    int merchant;
};

void stall(Brush& brush, const Stall& one) {
    const float size = one.size;
    // Everything in a stall is given from the point where its middle touches the ground, with y
    // negative upwards, and is then scaled. At size 1.08 and foot 93 the upper edge of the awning,
    // -56, lies at y 32.5.
    const auto to = [&](float x, float y) { return Point{one.middle + x * size, one.foot + y * size}; };
    const auto box = [&](float x, float y, float width, float height) {
        return Rect{one.middle + x * size, one.foot + y * size, width * size, height * size};
    };
    if (!brush.reaches(box(-32, -58, 64, 66))) return;
    brush.ellipse(to(4, 0), 32 * size, 5 * size).fillOut(0x2a1a10, 0x2a1a10, 0.7f, 0);
    // Boards at the back, with what hangs there.
    brush.box(box(-20, -46, 40, 42)).fillDown(0x2c180e, 0x5c3820).lay(grain::uprightWood(), 0.4f);
    for (const float x : {-16.0f, -11.5f, 11.5f, 16.0f}) {
        brush.path({to(x, -40), to(x, -31)}).line(kThatch.middle, 0.6f * size);
        for (const float y : {-32.0f, -29.0f, -26.0f})
            brush.circle(to(x + (y == -29 ? 1.0f : -0.6f), y), 1.9f * size).shade(x < 0 ? kCloth : kAmber, 0.5f);
    }
    // The merchant stands between the boards at the back and the counter, so he has to be painted
    // here: the counter hides his lower part, and the awning's shade falls on his upper one.
    company(brush, {0x3a1c2a, 0.14f, 0xffe8c0, -1}, {{to(0, -1), 34 * size, one.merchant}});
    brush.box(box(-22, -40, 44, 12)).fillDown(0x1c0c08, 0x1c0c08, 0.3f);
    // The counter, seen a little from above.
    brush.polygon({to(-20, -16), to(20, -16), to(23, -11), to(-23, -11)})
        .fillDown(0xa06a3c, 0xe0a868)
        .line(kWood.dark, 0.8f);
    for (const float x : {-13.0f, -4.5f, 4.5f, 13.0f}) stand(brush, to(x, -13.4f), 8 * size, [&] { one.goods(brush); });
    // The front row is larger, stands between the places of the back row and covers part of it.
    for (const float x : {-17.0f, -6.0f, 6.0f, 17.0f})
        stand(brush, to(x, -10.8f), 10 * size, [&] { one.goods(brush); });
    brush.box(box(-23, -11, 46, 11), 0.8f)
        .fillDown(0xc08850, 0x6a3c1c)
        .lay(grain::uprightWood(), 0.5f)
        .line(kWood.dark, 1);
    for (const float x : steps(-18, 23, 5.2f)) brush.path({to(x, -10), to(x, -0.6f)}).line(kWood.dark, 0.6f, 0.6f);
    brush.box(box(-23, -11, 46, 3.4f)).fillDown(0x2a1408, 0x2a1408, 0.35f);
    brush.box(box(-24, -12, 48, 2.2f), 0.8f).shade(kThatch, 0.7f);
    for (const float x : {-23.5f, 21.0f}) brush.box(box(x, -44, 2.6f, 45), 0.6f).shade(kWood, 0.7f);
    // The awning falls towards the buyers, and its hem hangs down.
    constexpr int kStripes = 8;
    for (int i = 0; i < kStripes; ++i) {
        const Ink& stripe = i % 2 == 0 ? one.cloth : kCloth;
        // Cuts the span from -1 to 1 into eight stripes of 0.25; the cast keeps the division from
        // dropping its fraction. The first runs from -1 to -0.75, which is -19 to -14.25 at the
        // upper edge and -27 to -20.25 at the lower, so the stripes spread towards us.
        const float from = static_cast<float>(i) / kStripes * 2 - 1;
        const float end = from + 2.0f / kStripes;
        const float half = (from + end) / 2;
        brush.polygon({to(19 * from, -56), to(19 * end, -56), to(27 * end, -42), to(27 * from, -42)})
            .fillDown(mixed(stripe.light, stripe.middle, 0.3f), mixed(stripe.light, stripe.middle, 0.65f))
            .line(stripe.dark, 0.5f);
        // The hem hangs from the awning's lower edge to -37.6 at the stripe's sides and -35 in its
        // middle, so each stripe ends in a round flap.
        brush
            .curve({to(27 * from, -42), to(27 * from, -42), to(27 * end, -42), to(27 * end, -42), to(27 * end, -37.6f),
                    to(27 * half, -35), to(27 * from, -37.6f)})
            .fillDown(stripe.middle, mixed(stripe.middle, stripe.dark, 0.4f))
            .line(stripe.dark, 0.6f);
    }
    brush.path({to(-19, -56), to(19, -56)}).line(kWood.dark, 2.2f * size).line(kWood.light, 1.1f * size);
    brush.path({to(-27, -42), to(27, -42)}).line(0xffffff, 0.6f, 0.55f);
}

}  // namespace

void gate(Brush& brush) {
    sky(brush, 0x5f9ae0, 0xd8ecff, {24, 14}, 0xfff8d8);
    wall(brush, 0xb8a68c, 0x7a6a5c);
    for (const float x : {20.0f, 102.0f}) {
        brush.box({x, -2, 24, 84}).fillDown(0xc8b69c, 0x83705f).lay(grain::stone(), 0.3f).line(0x3a2c24, 1);
        brush.box({x, -2, 5, 84}).fill(0xfff0d0, 0.25f);
        banner(brush, x < 50 ? 37 : 108, 8, 25, ownCloth(brush));
    }
    // Fill and frame come first. The view painted next covers whatever of the frame lies within
    // the outline, and the part outside stays.
    arch(brush, 73, 26, 12, 82).fillDown(0xffd890, 0xffefc8).line(0x4a3a30, 5).line(0xd8c8b0, 2.4f);
    // The town lies far behind it.
    arch(brush, 73, 26, 12, 82).inside([&] {
        constexpr float kSize = 62;
        brush.box({46, 10, 54, 76}).fill(table::kNoon.middle);
        // The scene inside is 100 units wide and shrinks to 62. Taking 62 hundredths of kMiddle
        // from 73 brings that scene's middle under the middle of the arch, and its foot comes to
        // 86.
        brush.within({73 - kSize * kMiddle / 100, 86 - kSize, kSize, kSize}, [&] {
            scenery::country(
                brush, [](Brush& castle) { building::castle(castle, ownCloth(castle)); }, table::kNoon, 3);
        });
        // The raised grating ends at 30, which leaves the way below it open.
        for (const float x : steps(50, 100, 7)) brush.path({{x, 0}, {x, 30}}).line(0x2a2018, 1.8f);
        for (const float y : {18.0f, 26.0f}) brush.path({{46, y}, {100, y}}).line(0x2a2018, 1.4f);
    });
    moat(brush, 80);
    // The shadow on the water is 4 wider than the bridge on either side, and the bridge lies over
    // it, so only its rim is seen.
    brush.polygon({{44, 82}, {102, 82}, {126, 104}, {22, 104}}).fill(0x0c1c2a, 0.45f);
    brush.polygon({{48, 80}, {98, 80}, {118, 102}, {28, 102}}).fillDown(0xb07a46, 0x6a4020).line(0x2a1608, 1);
    brush.inside([&] {
        brush.box({20, 80, 110, 22}).lay(grain::wood(), 0.4f);
        // The gaps between the joints grow from 4 to 6 towards us, as the planks are seen at a
        // slant.
        for (const float y : {84.0f, 89.0f, 95.0f}) brush.path({{20, y}, {130, y}}).line(0x2a1608, 0.8f);
    });
    // It hangs on its chains.
    for (const float side : {-1.0f, 1.0f}) {
        const Point top{73 + side * 29, 44};
        const Point foot{73 + side * 41, 96};
        brush.path({top, foot}).line(kIron.dark, 2).line(kIron.light, 0.8f);
        for (const Point end : {top, foot}) brush.circle(end, 1.5f).shade(kIron, 0.6f);
    }
    company(brush, {0x3a2c5a, 0.08f, 0xfff4d0, 1}, {{{52, 97}, 38, kGuard, Banner}});
    // Whoever wants to come in waves.
    constexpr float kHigh = 43;
    // The square is placed so that a point 0.93 down in it lies on y 98: 0.93 of 43 is 40, so it
    // begins at 58. Its middle is at x 92.
    brush.within({92 - kHigh / 2, 98 - 0.93f * kHigh, kHigh, kHigh}, [&] { people::caller(brush); });
}

void battlement(Brush& brush) {
    sky(brush, 0x2b2a66, 0xff9a58, {56, 56}, 0xffe09a);
    // The disc of the sun lies within the light that the sky has at 56, 56; the two must move
    // together.
    brush.circle({56, 52}, 8).fill(0xfff3c4);
    stars(brush, 40, 26);
    mountains(brush, 9, 72, 30, 0xa85a78, 0xd0705a);
    mountains(brush, 21, 76, 17, 0x5a3560, 0x6a3a50);
    diorama::Diorama art;
    diorama::turret(art, {}, 14, 62, diorama::kWall, {ownCloth(brush), diorama::Kind::Tiles});
    art.paint(brush, {112, 92});
    glow(brush, {111, 48}, 12, 0xffc25a, 0.6f);
    company(brush, {0x3a1c4a, 0.25f, 0xffe09a, 1}, {{{36, 98}, 46, kGuard}, {{82, 99}, 46, kArcher + 2 * kNeighbour}});
    // The wall comes after the guard and the archer, whose feet are at 98 and 99. It hides them
    // from its sill at 87 on, and behind a tooth from 74 on.
    parapet(brush, 74, 0x7a5a58, 0x2a1c26);
}

namespace {

/// The teeth of the wall on which one walks, and where the low sun stands behind them.
struct Rampart {
    static constexpr float kHalf = 96;
    static constexpr float kLarge = 1.7f;
    static constexpr diorama::Place kTooth{10, 4, 7};
    static constexpr Point kSun{30, 42};
    float foot;
    std::vector<float> teeth = steps(-kHalf, kHalf, 18);
};

void paint(Brush& brush, const Rampart& rampart) {
    using architecture::kLimestone;
    using architecture::kTrim;
    constexpr diorama::Place kTooth = Rampart::kTooth;
    constexpr float kSill = 6;
    diorama::Diorama art;
    art.block({}, {2 * Rampart::kHalf, kTooth.near, kSill}, kLimestone);
    art.block({0, 0, kSill}, {2 * Rampart::kHalf, kTooth.near + 1, 0.8f}, kTrim);
    // The teeth rest on the low wall, 6 units up, and each has a trim one unit wider and deeper
    // than itself. Both measures come from kTooth, so the stones stay fitted if it changes.
    for (const float x : rampart.teeth) {
        art.block({x, 0, kSill}, kTooth, kLimestone);
        art.block({x, 0, kSill + kTooth.up}, {kTooth.x + 1, kTooth.near + 1, 0.9f}, kTrim);
    }
    room::show(brush, art, {{kMiddle, rampart.foot - 2}, Rampart::kLarge}, {0xd8ccd4});
}

/// It falls towards us, over the stones on which one walks.
void throwShadow(Brush& brush, const Rampart& rampart) {
    constexpr float kEnd = 101;
    const float start = rampart.foot + 3;
    // Follows the line from the sun through a point at the teeth's foot down to the end of the
    // page. With the foot at 76, `start` is 79 and `far` is 59 / 37, about 1.59: a point at x 72
    // is thrown to 97. The sun has to stand above `start`, or the shadow would not fall towards
    // us.
    const auto thrown = [&](float x) {
        const float far = (kEnd - Rampart::kSun.y) / (start - Rampart::kSun.y);
        return Point{Rampart::kSun.x + (x - Rampart::kSun.x) * far, kEnd};
    };
    // The strip along the wall and the shadows of the teeth form one shape and fade together, from
    // 0.55 at the wall to 0.2 at the near end.
    brush
        .gather([&] {
            brush.box({kLeft, rampart.foot, kWidth, 3});
            for (const float x : rampart.teeth) {
                // Turns a tooth's place into units of the page, in the same way as the diorama is
                // shown: the tooth at -6 reaches from 18.7 to 1.7 left of the middle.
                const float left = kMiddle + Rampart::kLarge * (x - Rampart::kTooth.x / 2);
                const float right = left + Rampart::kLarge * Rampart::kTooth.x;
                brush.polygon({{left, start}, {right, start}, thrown(right), thrown(left)});
            }
        })
        .fillAlong({0, rampart.foot}, 0x281c3c, {0, kEnd}, 0x281c3c, 0.55f, 0.2f);
}

}  // namespace

void wallWalk(Brush& brush) {
    const Rampart rampart{76};
    homestead::land(brush, "moor");
    pavement(brush, rampart.foot, 0xe8d4ac, 0x8c7868);
    // The rampart stands on the far edge of the pavement, so it follows it, and the shadow comes
    // last because it falls on the stones in front.
    paint(brush, rampart);
    throwShadow(brush, rampart);
}

void glacis(Brush& brush) {
    fairDay(brush, 50);
    parapet(brush, 36, 0xd2c4ac, 0x84745f);
    // Courses at 51, 56, 61 and 66, each second one moved by half a stone. The last ends at 71,
    // and the ground, from 70 on, covers that end.
    for (int row = 0; row < 4; ++row) {
        const float y = 51 + 5 * static_cast<float>(row);
        for (const float x : steps(kLeft + (row % 2 == 0 ? 0 : 5), kRight, 10))
            brush.box({x, y, 10, 5}).line(0x4a3c30, 0.6f, 0.45f);
    }
    ground(brush, 70, 1.5f, 0x9ac06a, 0x4a7a38);
    brush.box({kLeft, 70, kWidth, 5}).fillDown(0x24381c, 0x24381c, 0.25f);
    brush.ellipse({kMiddle, 92}, 52, 8).fillDown(0xc9a878, 0x8a6a44);
}

void houses(Brush& brush) {
    wall(brush, 0x4a4468, 0x2c2434);
    glow(brush, {kMiddle, 40}, 90, 0xffd890, 0.55f);
    floor(brush, 84, 0x6a4a44, 0x241820);
    struct House {
        float x;
        const Ink& cloth;
        emblem::Beast beast;
        const Ink& metal;
    };
    for (const House& one : {House{26, kCorvane, emblem::eagle, kCloth}, House{118, kSidrath, emblem::lion, kGold},
                             House{kMiddle, kAmbrel, emblem::stag, kGold}}) {
        const float x = one.x;
        brush.box({x - 22, 5, 44, 3.4f}, 1.6f).shade(kGold, 0.8f);
        for (const float end : {-22.0f, 22.0f}) brush.circle({x + end, 6.7f}, 3).shade(kGold, 0.8f);
        // The banner's outline, drawn in by `in` from the sides and the lower edges, while the top
        // stays at 8. With 2.6 the tip moves from 90 to 86.4, and the gold seam runs along inside
        // the edge.
        const auto cloth = [&](float in) -> Brush& {
            return brush.polygon({{x - 19 + in, 8},
                                  {x + 19 - in, 8},
                                  {x + 19 - in, 76 - in},
                                  {x, 90 - 1.4f * in},
                                  {x - 19 + in, 76 - in}});
        };
        // Two layers make the cloth: a full one from light to middle, then a half clear one that
        // darkens it towards the tip. The weave and the edge come after them.
        cloth(0)
            .shadow(2, 0.5f)
            .fillDown(one.cloth.light, one.cloth.middle)
            .fillDown(one.cloth.middle, one.cloth.dark, 0.6f);
        cloth(0).lay(grain::cloth(), 0.25f).line(one.cloth.dark, 1.2f);
        cloth(2.6f).line(kGold.middle, 1.1f);
        brush.within({x - 15, 24, 30, 30}, [&] { one.beast(brush, one.metal); });
    }
}

void noticeBoard(Brush& brush) {
    sky(brush, 0x23245c, 0xd87a6a, {100, 52}, 0xffc890);
    stars(brush, 50, 34);
    townAtNight(brush, 76, 0x4a3a66);
    ground(brush, 75, 1, 0x9a7a6c, 0x4a3438);
    cobbles(brush, 77, 0xd8b49a, 0x2a1a20);
    // Shadows for what is painted later: the wide ones at 32 and 116 belong to the two people, the
    // small ones near 39.5 and 105.5 to the posts, which end at 93. Move them along with their
    // owners.
    for (const float x : {32.0f, 39.5f, 105.5f, 116.0f})
        brush.ellipse({x, x < 35 || x > 110 ? 95.0f : 93.0f}, x < 35 || x > 110 ? 15.0f : 6.0f, 2.4f)
            .fill(0x1c1018, 0.5f);
    for (const float x : {37.0f, 103.0f}) brush.box({x, 14, 5, 79}, 1).shade(kWood, 0.9f);
    const auto roof = [&]() -> Brush& {
        return brush.polygon({{26, 24}, {34, 7}, {111, 7}, {119, 24}, {119, 26}, {26, 26}});
    };
    roof().shade(kTiles, 1);
    brush.inside([&] {
        // Rows are 4.6 apart but a shingle is 6 high, so each row covers the lower end of the one
        // above. Odd rows are moved by half a shingle, and the roof's outline cuts off what sticks
        // out.
        for (int row = 0; row < 4; ++row) {
            const float y = 7 + 4.6f * static_cast<float>(row);
            for (const float x : steps(22 + (row % 2 == 0 ? 0 : 3), 124, 6))
                brush.box({x, y, 6, 6}, 2.4f)
                    .fillDown(mixed(kTiles.light, kTiles.middle, 0.25f * static_cast<float>(row)), kTiles.middle)
                    .line(kTiles.dark, 0.5f, 0.8f);
        }
    });
    roof().line(kTiles.dark, 1.2f);
    brush.box({34, 25, 77, 48}, 1).fillDown(0x9a6438, 0x5a3218).lay(grain::wood(), 0.6f).line(0x24120a, 1.6f);
    struct Note {
        Point at;
        float size;
        float turn;
    };
    for (const Note& note : {Note{{48, 38}, 17, -5}, Note{{68, 37}, 14, 4}, Note{{90, 40}, 20, 3},
                             Note{{54, 60}, 19, 3}, Note{{76, 58}, 17, -4}, Note{{97, 63}, 13, -6}})
        brush.turned(note.at, note.turn, [&] { pinnedNote(brush, note.at, note.size); });
    // A lamp hangs from the roof.
    brush.path({{114, 25}, {114, 32}}).line(kIron.dark, 0.9f);
    glow(brush, {114, 37}, 30, kFirelight, 0.6f);
    brush.box({110.5f, 32, 7, 10}, 1.5f).fillDown(0xfff0b0, 0xffa040).line(kIron.dark, 1.2f);
    brush.polygon({{109, 33}, {114, 29}, {119, 33}}).shade(kIron, 0.7f);
    company(brush, {0x2a1c4a, 0.25f, kFirelight, 1}, {{{32, 95}, 42, 0}, {{116, 95}, 42, 1, Stands, true}});
}

void herald(Brush& brush) {
    sky(brush, 0x7a8ad8, 0xffd890, {100, 46}, 0xfff4c8);
    // Rays, disc and the sky's light share the point 100, 46. The rays are faint and reach 130
    // units, but mountains and ground come later and cover their lower part.
    brush.star({100, 46}, 16, 130, 22).fill(0xfff6d8, 0.16f);
    brush.circle({100, 46}, 8).fill(0xfffbe8);
    mountains(brush, 27, 66, 24, 0xc8a8c8, 0xe8b89a);
    ground(brush, 62, 4, 0xd0c07a, 0x8a9a52);
    stand(brush, {110, 68}, 28, [&] { building::castle(brush, ownCloth(brush)); });
    brush.curve({{34, 104}, {62, 86}, {104, 78}, {96, 68}, {106, 68}, {120, 78}, {94, 92}, {92, 104}})
        .fill(0xf0d8a0, 0.9f);
    // The near ground is painted over the road's lower end, which runs on to 104, so the road
    // seems to come up from behind this rise. The rider stands in front of both.
    ground(brush, 92, 2, 0x6a8a44, 0x2c4422);
    brush.ellipse({60, 97}, 26, 4).fill(0x1c2a10, 0.5f);
    company(brush, {0x3a2c5a, 0.04f, 0xfff4c8, 1}, {{{60, 99}, 58, kRider}});
    for (const Point at : {Point{30, 24}, Point{46, 14}}) dove(brush, at, 12);
    stand(brush, {6, 97}, 42, [&] { plant::tree(brush); });
    stand(brush, {152, 99}, 38, [&] { plant::tree(brush, kOlive); });
    for (const float x : {-62.0f, 214.0f}) stand(brush, {x, 94}, 34, [&] { plant::pine(brush); });
    for (const float x : {-28.0f, 18.0f, 134.0f, 186.0f}) stand(brush, {x, 100}, 12, [&] { plant::bush(brush); });
    prop::fence(brush, {112, 93}, {146, 96});
    prop::flowers(brush, {{92, 99}, {120, 99}, {30, 100}});
}

void stalls(Brush& brush) {
    sky(brush, 0x4f96e6, 0xdff2ff, {20, 10}, 0xfffbe0);
    Dice dice(8);
    constexpr std::array roofs{&kTiles, &kSlate, &kThatch};
    float left = kLeft;
    // Houses are set side by side until the row passes the right edge. A width of at least 25
    // makes sure that the loop ends, and the last house may stick out. All of them end at 72, and
    // the ground covers their feet from 70 on.
    for (size_t i = 0; left < kRight; ++i) {
        const float width = dice.between(25, 36);
        const float top = dice.between(24, 34);
        houseFront(brush, {left, top, width, 72 - top}, *roofs[i % roofs.size()], dice.share() < 0.6f);
        left += width;
    }
    // The air between makes them paler.
    brush.box({kLeft, 0, kWidth, 74}).fillDown(0xdff2ff, 0xffe8c0, 0.24f);
    ground(brush, 70, 0.6f, 0xe0c898, 0x8a6a44);
    cobbles(brush, 73, 0xf4e0b8, 0x5c4228);
    // The smaller stalls at the sides come first and the large one in the middle last, since its
    // foot at 93 is the nearest. `left` and the dice have no part in this row: its places are
    // fixed.
    for (const Stall& one :
         {Stall{-94, 88, 0.92f, kAmethyst, emblem::bread, 4}, Stall{-39, 88, 0.92f, kAmber, carving::purseOfCoins, 3},
          Stall{16, 89, 0.94f, kEmerald, emblem::bread, 2}, Stall{129, 89, 0.94f, kSapphire, carving::fewIngots, 4},
          Stall{185, 88, 0.92f, kAmber, emblem::potion, 5}, Stall{241, 88, 0.92f, kRuby, carving::bag, 0},
          Stall{kMiddle, 93, 1.08f, kRuby, carving::grainSack, 5}})
        stall(brush, one);
    prop::barrels(brush, {{-10, 95}, {156, 95}, {164, 97}});
    prop::crates(brush, {{-22, 96}, {212, 96}});
    prop::sacks(brush, {{100, 97}, {110, 99}, {42, 97}});
    // The two buyers stand at 100, in front of every counter, so they come after the stalls and
    // the goods on the ground.
    company(brush, {0x3a2c5a, 0.06f, 0xfff4d0, -1}, {{{33, 100}, 34, 1}, {{121, 100}, 35, 0, Stands, true}});
    beams(brush, {-20, -20}, 0xfff6d0, 0.08f);
}

// `house` only changes the scout, `roofs` only the castle he watches, so the two can belong to
// different sides.
void lookout(Brush& brush, int house, const Ink& roofs) {
    const int scout = ofHouse(kGuard + 100, house);
    scenery::openLand(brush, table::kHarvest, 3);
    stand(brush, {104, 74}, 40, [&] { building::castle(brush, roofs); });
    // The sine gives each pine a slightly different foot between 80 and 84 without any dice: x 8
    // comes to 84 and x 124 to 80.
    for (const float x : {8.0f, 26.0f, 124.0f, 142.0f, 166.0f, 196.0f})
        stand(brush, {x, 82 + 2 * std::sin(x)}, 22, [&] { plant::pine(brush); });
    // His foot lies at 118, below the end of the scene, so only his upper part can be seen, and
    // the bushes painted next cover some of that.
    company(brush, {0x3a2c5a, 0.12f, 0xffe8b0, -1}, {{{54, 118}, 66, scout}});
    // Nobody over there sees him.
    for (const auto& [x, size] : {std::pair{34.0f, 52.0f}, {78.0f, 52.0f}, {56.0f, 46.0f}})
        stand(brush, {x, 104}, size, [&] { plant::bush(brush); });
}

}  // namespace place
