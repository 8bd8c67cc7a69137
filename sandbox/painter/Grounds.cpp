/*
 * Paints the grounds of whole pages, 100 units wide and 161.3 high, each as one scene from back to
 * front. Scenes from elsewhere are made for a square of their own, so atFoot, room and outdoors
 * place that square near the page's foot and see to what shows above it. Other pages are put
 * together here from walls, windows, boards, things and figures. Since later paint covers earlier,
 * the order of calls decides what stands in front and what light falls on.
 */
#include "sandbox/painter/Grounds.h"

#include <array>

#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/EventScenes.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/PlaceParts.h"
#include "sandbox/painter/Places.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/Props.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace page {

namespace {

constexpr float kWide = 100;
// The lower edge of the page. Scenes and floors are measured up from here.
constexpr float kFoot = 161.3f;

/// A broad scene at the foot, as high as told.
void atFoot(Brush& brush, float size, const std::function<void()>& paint) {
    // Moves the square sideways so that the scene's own middle, at kMiddle, comes to the middle of
    // the page. Room and outdoors do the same.
    brush.within({kWide / 2 - size * kMiddle / 100, kFoot - size, size, size}, paint);
}

/// A room whose wall goes on above the scene, stone upon stone. So much stays free below it.
void room(Brush& brush, float size, float above, uint32_t top, uint32_t foot, void (*scene)(Brush&)) {
    // So many units are ten rows of stones.
    constexpr float kWall = 110;
    const Rect area{kWide / 2 - size * kMiddle / 100, kFoot - above - size, size, size};
    // The wall is painted at the scene's scale but higher up by its own height, so its last row
    // ends just where the scene begins. For a size of 84 with nothing below, the scene starts at
    // 77.3 and the wall at -15.1, above the page.
    brush.within({area.x, area.y - size * kWall / 100, size, size}, [&] { place::wall(brush, top, foot, kWall); });
    brush.within(area, [&] { scene(brush); });
}

/// Open country, whose ground and sky go on below and above the scene.
void outdoors(Brush& brush, float size, float below, uint32_t sky, void (*scene)(Brush&)) {
    const float top = kFoot - below - size;
    // The sky reaches one unit into the scene, which is painted over it, so no gap can show
    // between them. Below the square nothing is filled here: the scene itself has to paint on
    // beyond its lower edge.
    brush.box({0, 0, kWide, top + 1}).fill(sky);
    brush.within({kWide / 2 - size * kMiddle / 100, top, size, size}, [&] { scene(brush); });
}

/// Boards that run towards us, or a table's top, from here to the foot.
void planks(Brush& brush, float top, uint32_t far, uint32_t near) {
    brush.box({0, top, kWide, kFoot - top}).fillDown(far, near).lay(grain::wood(), 0.5f);
    // A thin light line along the far edge sets the boards off from the wall behind.
    brush.box({0, top, kWide, 0.7f}).fill(0xffd9a0, 0.55f);
}

/// It lies on something, and throws a shadow.
void put(Brush& brush, Point foot, float size, float turn, void (*thing)(Brush&)) {
    // The shadow is painted before the turn, so it stays flat on the ground while the thing tilts
    // around its middle, half its size above the foot.
    brush.ellipse(foot + Point{0.6f, -size * 0.1f}, size * 0.46f, size * 0.11f).fillOut(0, 0, 0.6f, 0);
    brush.turned(foot - Point{0, size / 2}, turn, [&] { stand(brush, foot, size, [&] { thing(brush); }); });
}

void candle(Brush& brush, Point foot, float high) {
    brush.ellipse(foot, high * 0.34f, high * 0.11f).shade(kGold, 0.3f);
    brush.box({foot.x - high * 0.11f, foot.y - high, high * 0.22f, high}, 0.6f).shade(kCloth, 0.3f);
    // The flame is set 1.24 heights above the foot, over the top of the candle, which ends at 1.
    flame(brush, foot - Point{0, high * 1.24f}, high * 0.56f);
}

}  // namespace

void study(Brush& brush) {
    constexpr float kDesk = 131;
    // Reaches down to 0.62 * 220 = 136.4, past the edge of the desk at 131, so that no gap is left
    // between wall and desk.
    brush.within({0, 0, 62, 62}, [&] { place::wall(brush, 0x1c2234, 0x4a3a3c, 220); });
    // The view is painted inside the arch, which cuts off what goes beyond it. The bars come last
    // in there, in front of the landscape, and the frame is drawn afterwards along the same arch
    // to cover the cut edge.
    place::arch(brush, 58, 25, 74, 126).inside([&] {
        brush.within({10, 62, 66, 66}, [&] {
            sky(brush, 0x28306e, 0xff9a5c, {60, 66}, 0xffd890);
            stars(brush, 160, 50);
            mountains(brush, 12, 84, 28, 0x6a5a98, 0xc8708a);
            ground(brush, 80, 2, 0x54507a, 0x2c2c4a);
        });
        brush.lit(
            [&] {
                stand(brush, {50, 122}, 24, [&] { building::castle(brush, kRuby); });
            },
            [&] {
                brush.box({0, 60, 100, 80}).fill(0x2a1a52, 0.4f);
                brush.gleam({0.5f, -0.3f}, 0xffb070, 0.8f);
            });
        for (const float x : {46.0f, 58.0f, 70.0f}) brush.path({{x, 60}, {x, 130}}).line(0x24160f, 0.9f);
        for (const float y : {88.0f, 104.0f}) brush.path({{30, y}, {90, y}}).line(0x24160f, 0.9f);
    });
    place::arch(brush, 58, 25, 74, 126).line(0x1c1414, 3.4f).line(0x9a8678, 1.9f);
    brush.box({30, 125, 56, 2.6f}, 0.5f).shade(kStone, 0.4f);
    brush.within({-34, 20, 60, 60}, [&] { place::shelf(brush, {30, 6, 68, 190}); });
    brush.within({0, 0, 50, 50}, [&] { place::sconce(brush, {186, 200}); });
    // Has to follow the wall, the shelf and the light on the wall, and come before the things that
    // lie on the desk.
    planks(brush, kDesk, 0xa8683a, 0x3a1d0d);
    glow(brush, {84, kDesk + 2}, 46, 0xffb25a, 0.5f);
    put(brush, {15, 142}, 17, -7, emblem::book);
    put(brush, {33, 146}, 15, 6, emblem::letter);
    put(brush, {26, 150}, 15, -10, emblem::letter);
    put(brush, {51, 149}, 22, 0, emblem::openLetter);
    put(brush, {72, 146}, 20, 8, emblem::feather);
    candle(brush, {88, 143}, 9);
}

void street(Brush& brush) {
    // The square is larger than the page and shifted left, so it covers the page from side to side
    // and down to 140. The town, whose square starts at 71.3, is then painted over its lower part.
    brush.within({-40, 0, 140, 140}, [&] {
        sky(brush, 0x171a48, 0xf08a64, {90, 84}, 0xffc890);
        stars(brush, 160, 70);
    });
    atFoot(brush, 90, [&] {
        place::townAtNight(brush, 72, 0x4a3a66);
        ground(brush, 71, 0.6f, 0xa88474, 0x40303a);
        place::cobbles(brush, 73, 0xe0bca0, 0x2a1a20);
        glow(brush, {14, 60}, 40, 0xffb25a, 0.6f);
        glow(brush, {130, 60}, 40, 0xffb25a, 0.6f);
    });
    // The posts stand in the ground.
    for (const float x : {0.0f, 95.0f}) {
        brush.ellipse({x + 2.5f, 146}, 7, 1.6f).fillOut(0, 0, 0.8f, 0);
        brush.box({x, 0, 5, 146}, 0.6f).shade(kWood, 0.5f).lay(grain::uprightWood(), 0.5f);
    }
    // The two sides need a call each, because the fourth value of the hour holds for a whole
    // company: 1 on the left, -1 on the right, where the figures also carry the flag true.
    company(brush, {0x2a1c4a, 0.14f, 0xffc070, 1}, {{{21, 148}, 28, 0}, {{35, 146}, 25, 3}});
    company(brush, {0x2a1c4a, 0.14f, 0xffc070, -1},
            {{{66, 146}, 26, 4, Stands, true}, {{81, 148}, 28, 1, Stands, true}});
}

void hideaway(Brush& brush) {
    constexpr float kPlank = 12.5f;
    constexpr float kGround = 140;
    int number = 0;
    for (const float x : steps(0, kWide, kPlank)) {
        brush.box({x, 0, kPlank, kGround}).fillDown(0x6a4430, 0x4a2c20).lay(grain::uprightWood(), 0.65f);
        // Counts planks from 1 and darkens every second one, so that neighbours differ.
        if (++number % 2 == 0) brush.box({x, 0, kPlank, kGround}).fill(0x120812, 0.16f);
        brush.box({x, 0, 0.6f, kGround}).fill(0x100604, 0.8f);
        brush.box({x + 0.6f, 0, 0.3f, kGround}).fill(0xffd9a0, 0.2f);
    }
    // Night falls on it from above, and fire lights it from below.
    brush.box({0, 0, kWide, kFoot}).fillDown(0x0c1030, 0x1a1030, 0.45f);
    // Painted before the ground, which then covers everything from 140 down. So this light stays
    // on the planks of the wall.
    glow(brush, {50, 138}, 70, 0xff8a3a, 0.75f);
    brush.box({0, kGround, kWide, kFoot - kGround}).fillDown(0x6a4830, 0x1c1010);
    // Positions inside are in units of 0.6 of the page's, so the page's x is divided by 0.6: 95
    // becomes 158.3 there and lands at 95 again.
    for (const float x : {5.0f, 95.0f}) brush.within({0, 0, 60, 60}, [&] { place::sconce(brush, {x / 0.6f, 178}); });
    // Their sign hangs on it.
    brush.ellipse({50, 92}, 24, 21).fillOut(0, 0, 0.7f, 0);
    stand(brush, {50, 112}, 42, [&] { emblem::swords(brush); });
    stand(brush, {50, 104}, 25, [&] { emblem::skull(brush); });
    // Comes after the sign and before the figures, who therefore stand in front of the fire where
    // they meet it.
    light::fire(brush, {50, 150}, 17, 32);
    company(brush, {0x1a1440, 0.12f, 0xffb25a, 1}, {{{12, 149}, 43, kRebel + 4'000'000}, {{28, 156}, 50, kRebel}});
    company(brush, {0x1a1440, 0.12f, 0xffb25a, -1},
            {{{89, 149}, 43, kRebel + 1'000'000, Stands, true}, {{73, 156}, 50, kRebel + 2'000'000, Cheers, true}});
}

void feast(Brush& brush) {
    // The cloth hangs down to the floor.
    constexpr float kCloth = 21;
    // The scene is lifted by the height of the cloth and ends at 140.3, exactly where the cloth
    // begins.
    room(brush, 76, kCloth, 0x1e1824, 0x4a3440, place::table);
    brush.box({0, kFoot - kCloth, kWide, kCloth}).fillDown(kWine.middle, kWine.dark).lay(grain::damask(), 0.3f);
    brush.box({0, kFoot - kCloth, kWide, 1}).fill(kGold.middle);
}

void ceremony(Brush& brush) {
    brush.box({0, 0, kWide, kFoot}).fillDown(0x1c2040, 0x3c3458);
    float deep = 3.4f;
    // Stairs get deeper towards us, by 4.5 percent each. The place moves on by the depth just
    // painted and only then does the depth grow; the other way round, gaps would open. The first
    // covers 44 to 47.4, the next one is 3.55 deep. The last goes beyond 146, and the floor
    // painted from 144 covers its end.
    for (float y = 44; y < 146; y += deep, deep *= 1.045f) {
        // The upper half of each stair is the lit tread, the lower half the dark front. The carpet
        // is split in the same way, so it seems to follow the steps.
        brush.box({0, y, kWide, deep * 0.5f}).fillDown(0x8a7c98, 0x6c6080);
        brush.box({0, y + deep * 0.5f, kWide, deep * 0.5f}).fillDown(0x3a3454, 0x4a4264);
        // The carpet widens as it comes nearer: half of it is 13 at the top and 26 at y = 144.
        const float half = 13 + (y - 44) * 0.13f;
        brush.box({50 - half, y, 2 * half, deep * 0.5f}).fillDown(0xd8402e, 0xb42a20);
        brush.box({50 - half, y + deep * 0.5f, 2 * half, deep * 0.5f}).fillDown(0x70140e, 0x8a1c14);
        for (const float side : {-1.0f, 1.0f}) brush.box({50 + side * half - 0.6f, y, 1.2f, deep}).fill(kGold.middle);
    }
    brush.box({0, 40, kWide, 110}).lay(grain::stone(), 0.2f);
    brush.polygon({{36, 40}, {64, 40}, {92, kFoot}, {8, kFoot}})
        .fillAlong({0, 60}, 0xfff0c0, {0, kFoot}, 0xfff0c0, 0.22f, 0);
    // Darkens the top of the stairs and fades to nothing at 120. It comes after carpet and stone,
    // so it takes them all into the dark.
    brush.box({0, 0, kWide, kFoot}).fillAlong({0, 60}, 0x0c1030, {0, 120}, 0x0c1030, 0.5f, 0);
    brush.box({0, 144, kWide, kFoot - 144}).fillDown(0x6a5a70, 0x2a2038).lay(grain::stone(), 0.3f);
    // What all of them want stands at the foot of the stairs.
    glow(brush, {50, 122}, 46, 0xffe6a0, 0.8f);
    brush.ellipse({50, 155}, 27, 4).fillOut(0, 0, 0.7f, 0);
    // The lower block starts at 146 and the upper one ends at 147, so they overlap by one unit.
    // The trophy's foot at 140 likewise sinks one unit below the upper edge at 139.
    brush.box({29, 146, 42, 9}, 1).shade(kStone, 1);
    brush.box({33, 139, 34, 8}, 1).shade(kStone, 1);
    stand(brush, {50, 140}, 42, [&] { emblem::trophy(brush); });
    constexpr Hour kHour{0x2a1c4a, 0.1f, 0xffe6b0, 1};
    company(brush, kHour, {{{14, 156}, 38, kGuard, Banner}});
    // Same hour as on the left, only with the side turned round, so the values can't drift apart.
    company(brush, {kHour.shade, kHour.depth, kHour.light, -1}, {{{86, 156}, 38, kGuard + 2'000'000, Banner, true}});
}

void guildHall(Brush& brush) {
    room(brush, 84, 0, 0x141a2c, 0x34405c, place::council);
}

void hallWall(Brush& brush) {
    constexpr float kTable = 143;
    // Ends at 0.66 * 230 = 151.8, behind the table that starts at 143.
    brush.within({0, 0, 66, 66}, [&] { place::wall(brush, 0x141a2c, 0x34405c, 230); });
    for (const float x : {7.0f, 93.0f}) brush.within({0, 0, 60, 60}, [&] { place::sconce(brush, {x / 0.6f, 205}); });
    planks(brush, kTable, 0x8a5630, 0x341a0c);
    glow(brush, {50, kTable}, 60, place::kFirelight, 0.3f);
    put(brush, {22, 154}, 15, -8, emblem::scroll);
    put(brush, {50, 154}, 17, 0, emblem::crown);
    put(brush, {77, 154}, 15, 6, emblem::book);
    for (const float x : {8.0f, 36.0f, 64.0f, 92.0f}) candle(brush, {x, 152}, 9);
}

void campfire(Brush& brush) {
    outdoors(brush, 60, 12, 0x101a40, event::fireside);
    // The stars must come after outdoors, whose plain sky would cover them.
    brush.within({-40, -6, 90, 90}, [&] { stars(brush, 130, 100); });
}

void road(Brush& brush) {
    outdoors(brush, 78, 14, 0x7a8ad8, place::herald);
}

void market(Brush& brush) {
    constexpr float kStalls = 62;
    outdoors(brush, kStalls, 0, 0x4f96e6, place::stalls);
    // The haze between the houses goes on above them, up to the deep blue.
    brush.box({0, 0, kWide, kFoot - kStalls}).fill(0xdff2ff, 0.24f);
    // This blue loses its strength from 34 down and is gone at 96, shortly before the scene.
    brush.box({0, 0, kWide, 96}).fillAlong({0, 34}, 0x14305e, {0, 96}, 0x14305e, 0.85f, 0);
}

void gatehouse(Brush& brush) {
    constexpr float kSize = 108;
    // Larger than the page is wide, so the outer parts of the gate fall outside it.
    room(brush, kSize, 0, 0x6a5c58, 0xb8a68c, place::gate);
    // Its towers rise higher than the scene.
    for (const float x : {20.0f, 102.0f}) {
        // Takes the place and the breadth of 24 from the scene's units to the page's, which keeps
        // these towers in line with those of the scene. They start above the page and end at 55.3,
        // two units below the scene's upper edge at 53.3, to hide the seam.
        const Rect tower{kWide / 2 + (x - kMiddle) * kSize / 100, -2, 24 * kSize / 100, kFoot - kSize + 4};
        brush.box(tower).fillDown(0x7a6c64, 0xc8b69c).lay(grain::stone(), 0.3f);
        for (const float edge : {tower.x, tower.right()})
            brush.path({{edge, 0}, {edge, tower.top()}}).line(0x3a2c24, 0.8f);
    }
}

void doorstep(Brush& brush) {
    constexpr float kGround = 146;
    constexpr float kDoor = 48;
    brush.within({0, 0, 66, 66}, [&] { place::wall(brush, 0x2c2030, 0x7a5444, 230); });
    // Lays the same arch anew for each use, first to cut the view outside and then to draw the
    // frame, so both share one outline.
    const auto door = [&]() -> Brush& { return place::arch(brush, kDoor, 22, 79, kGround); };
    door().inside([&] {
        // It is late outside, and cold.
        brush.within({kDoor - 66, 76, 90, 90}, [&] {
            sky(brush, 0x1c2458, 0xf0946a, {90, 50}, 0xffc890);
            stars(brush, 160, 40);
            place::townAtNight(brush, 74, 0x3c3260);
            place::cobbles(brush, 74, 0x8a80a8, 0x3a3048);
        });
    });
    door().line(0x1c100c, 4).line(0x9a7c64, 2.4f);
    // A point on the open door: x goes from the hinge to the free edge, up from the bottom to the
    // top. The hinge stands at 26, the left edge of the arch (48 - 22), from 100 to 146; the free
    // edge stands at 7, from 100 to 152. As the near side is taller, the door seems to swing
    // towards us.
    const auto leaf = [&](float x, float up) { return Point{26 - 19 * x, kGround + 6 * x - up * (46 + 6 * x)}; };
    brush.polygon({leaf(0, 1), leaf(1, 1), leaf(1, 0), leaf(0, 0)}).shade(kWood, 0.6f).lay(grain::uprightWood(), 0.4f);
    for (const float up : {0.2f, 0.8f})
        brush.path({leaf(0.05f, up), leaf(0.85f, up)}).line(kIron.dark, 2).line(kIron.middle, 1.1f);
    brush.within({0, 0, 60, 60}, [&] { place::sconce(brush, {141, 186}); });
    planks(brush, kGround, 0xa8683a, 0x3a1d0d);
    brush.polygon({{27, 148}, {69, 148}, {76, 158}, {20, 158}})
        .fillDown(kWine.middle, kWine.dark)
        .line(kGold.dark, 0.8f);
    // Painted before the caller, so the light lies behind the figure.
    glow(brush, {kDoor, 142}, 50, 0xffb060, 0.45f);
    constexpr float kHigh = 72;
    // Puts the line at 93 percent of the figure's square on y = 155, which is on the rug between
    // 148 and 158: the square starts at 88.04 and is 72 high.
    brush.within({kDoor - kHigh / 2, 155 - 0.93f * kHigh, kHigh, kHigh}, [&] { people::caller(brush); });
}

void mapRoom(Brush& brush) {
    // The scene needs its namespace in front, since the bare name would mean this method itself.
    room(brush, 84, 0, 0x1c1628, 0x3a3048, place::mapRoom);
}

}  // namespace page
