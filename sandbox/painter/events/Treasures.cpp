/*
 * Paints scenes of treasure: vaults, a cave, a shop, a tent and gifts in the open. Each scene is
 * built from back to front, with room or sky first, then ground, glow, the main piece and the
 * people, because later strokes cover earlier ones. Places are in units of the scene, where 100 is
 * the lower line and kMiddle the column everything is arranged around. strew and heap serve
 * several scenes, and emptyGemCave and giftMorning are complete scenes that gemCave and
 * morningGift paint first and then add to.
 */
#include "sandbox/painter/events/EventScenes.h"

#include <cmath>
#include <tuple>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Hoard.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

namespace {

/// Treasures that lie about, and what glitters.
void strew(Brush& brush, std::initializer_list<Strewn> things) {
    // The things come first and the six sparkles after them, so that these glitter on top. An
    // empty list is allowed and leaves just the sparkles, which is how several scenes end.
    for (const Strewn& one : things) stand(brush, one.at, 19, [&] { one.thing(brush); });
    for (const Point at : {Point{46, 26}, Point{98, 22}, Point{112, 46}, Point{34, 50}, Point{84, 10}, Point{20, 80}})
        stand(brush, at, 9, [&] { emblem::sparkle(brush); });
}

/// Treasure lies there so high that its top is at this height.
void heap(Brush& brush, float top, void (*treasure)(Brush&)) {
    // The heap keeps its size of 100 whatever its top is, so a top at 64 leaves 36 units above the
    // line of 100, and the rest lies below it.
    brush.within({kMiddle - 50, top, 100, 100}, [&] { treasure(brush); });
}

}  // namespace

void hoard(Brush& brush) {
    vault(brush, {0xffb648, 0x57402c, 0x1d1420});
    heap(brush, 64, carving::hillOfCoins);
    glow(brush, {kMiddle, 42}, 44, 0xfff2c0, 0.9f);
    // The chest stands at 84, 20 units below the top of the heap, and is painted after it, so the
    // coins show behind the chest and not in front.
    stand(brush, {kMiddle, 84}, 72, [&] { carving::treasureChest(brush); });
    strew(brush, {{{18, 90}, carving::diamond}, {{116, 94}, carving::diamond}, {{4, 97}, carving::trophy}});
}

void jeweller(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop})
        .fillDown(0x1c1a3c, 0x4a2c4a)
        .lay(grain::uprightWood(), 0.12f);
    for (const float y : {30.0f, 56.0f}) {
        // The upper row takes these places as written and the lower one mirrors them: the crown at
        // 4 above is at 144 - 4 = 140 below. So the two boards don't repeat each other column by
        // column.
        for (const Strewn& one : {Strewn{{4, y}, carving::crown},
                                  {{21, y}, carving::silverChest},
                                  {{38, y}, carving::purseOfCoins},
                                  {{106, y}, carving::purseOfDiamonds},
                                  {{123, y}, carving::trophy},
                                  {{140, y}, carving::goldChest}})
            stand(brush, {y < 40 ? one.at.x : 144 - one.at.x, y}, 15, [&] { one.thing(brush); });
        // The board has its upper edge at the feet of the goods, so they stand on it.
        brush.box({kLeft, y, kRight - kLeft, 3}).shade(kWood, 0.8f);
    }
    glow(brush, {kMiddle, 46}, 66, 0x8ff4ee, 0.85f);
    // Light falls on it from the roof.
    brush.polygon({{kMiddle - 10, -8}, {kMiddle + 10, -8}, {kMiddle + 38, 86}, {kMiddle - 38, 86}})
        .fillAlong({0, 4}, 0xfff2c0, {0, 60}, 0xfff2c0, 0, 0.26f);
    // The floor comes after the beam of light and covers its foot, which reaches down to 86. Dais
    // and stone must follow the floor, or it would hide them.
    floor(brush, 82, 0xc88a50, 0x2c1420, Laid::Boards);
    carving::dais(brush, {kMiddle, 96}, {{46, 7}, {32, 13}});
    stand(brush, {kMiddle, 86}, 66, [&] { carving::diamond(brush); });
    stand(brush, {22, 98}, 32, [&] { carving::purseOfDiamonds(brush); });
    stand(brush, {122, 98}, 32, [&] { carving::purseOfCoins(brush); });
    strew(brush, {});
}

void present(Brush& brush) {
    vault(brush, {0xffc890, 0xb0563e, 0x4a1c24});
    floor(brush, 82, 0xe09a64, 0x5a2420, Laid::Boards);
    crowd(brush, 90, 34, 38);
    glow(brush, {kMiddle, 50}, 56, 0xfff2c0, 0.9f);
    stand(brush, {kMiddle, 97}, 84, [&] { carving::gift(brush); });
    // The light of those on the left ends in 1 and that of those on the right in -1, so each side
    // needs a call of its own. The same holds for the other scenes with people on both sides.
    company(brush, {0x4a1c2a, 0.08f, 0xfff0c0, 1}, {{{20, 97}, 46, 1, Cheers}, {{36, 100}, 40, 5}});
    company(brush, {0x4a1c2a, 0.08f, 0xfff0c0, -1}, {{{122, 97}, 46, 0, Stands, true}});
    confetti(brush);
    stand(brush, {110, 101}, 34, [&] { carving::gift(brush); });
    strew(brush, {});
}

namespace {

/// It grows out of the ground; light falls through it from the left.
void crystal(Brush& brush, Point foot, float high, const Ink& ink) {
    const float wide = 0.13f * high;
    const float top = foot.y - high;
    // Left and right are shares of half the width, and peak tells how far below the tip the left
    // shoulder lies. At a height of 50 half the width is 6.5, so the tip sits 1.3 to the right of
    // the foot and the right shoulder 13 below the tip.
    const auto face = [&](float left, float right, float peak, uint32_t light, uint32_t dark) {
        brush
            .polygon({{foot.x + left * wide, foot.y},
                      {foot.x + left * wide, top + peak * wide},
                      {foot.x + 0.2f * wide, top},
                      {foot.x + right * wide, top + 2 * wide},
                      {foot.x + right * wide, foot.y}})
            .fillDown(light, dark);
    };
    const uint32_t deep = mixed(ink.dark, 0x0c2848, 0.5f);
    // The first face is the whole outline. The darker right side and the bright front are laid
    // over it, so what stays visible of it is mainly the strip from -1 to -0.45 on the left.
    face(-1, 1, 1.6f, ink.light, deep);
    face(0.35f, 1, 2.2f, ink.middle, deep);
    face(-0.45f, 0.35f, 2.2f, mixed(ink.light, 0xffffff, 0.6f), mixed(ink.middle, deep, 0.4f));
}

}  // namespace

void emptyGemCave(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop}).fillDown(0x0c1a34, 0x1c4a66);
    glow(brush, {kMiddle, 30}, 110, 0x4ad8e0, 0.8f);
    // Rocks hang from its roof.
    for (const auto& [foot, rise] : {std::pair{-36.0f, 52.0f}, {-64.0f, 50.0f}}) {
        // Half a unit of overlap closes the seam between the solid rock above and the range that
        // hangs from it.
        brush.box({kLeft, kPageTop, kRight - kLeft, foot + 0.5f - kPageTop}).fill(0x0a1730);
        // The range stands on the line of its foot and is then turned upside down about it: with
        // the foot at -36 and a rise of 52, what reached up to -88 hangs down to 16.
        brush.turned({kMiddle, foot}, 180, [&, foot = foot, rise = rise] {
            outdoors::range(brush, {kLeft - 150, foot - rise, 2 * (kRight - kLeft), rise}, {7, 0x3a7a90, 0x0a1730});
        });
    }
    ground(brush, 82, 1, 0x3a8a98, 0x0e2c44);
    // A fixed start gives the same cave at every painting. A crystal takes three throws in this
    // order, height, colour and lean, so one throw more would change all crystals after it.
    Dice dice(31);
    for (const float x : steps(kLeft, kRight, 9)) {
        // Crystals grow taller towards the sides and leave the middle low: there they measure 16
        // to 42, and 50 units away 24 to 50.
        const float high = 16 + 0.16f * std::abs(x - kMiddle) + dice.between(0, 26);
        const Ink& ink = dice.share() < 0.3f ? kAmethyst : kTurquoise;
        brush.turned({x, 96}, dice.between(-16, 16), [&] { crystal(brush, {x, 96}, high, ink); });
    }
    heap(brush, 68, carving::hillOfDiamonds);
    glow(brush, {kMiddle, 46}, 44, 0xd8fffb, 0.9f);
}

// The cave is finished with its own heap and glow before the chest comes, so the chest and the
// loose stones lie in front of both.
void gemCave(Brush& brush) {
    emptyGemCave(brush);
    stand(brush, {kMiddle, 90}, 78, [&] { carving::diamondChest(brush); });
    for (const auto& [x, y, size, count] : {std::tuple{14.0f, 94.0f, 40.0f, 7},
                                            {128.0f, 92.0f, 42.0f, 9},
                                            {-26.0f, 99.0f, 36.0f, 3},
                                            {170.0f, 98.0f, 36.0f, 4}})
        stand(brush, {x, y}, size, [&, count = count] { carving::diamonds(brush, count); });
    strew(brush, {});
}

void threeChests(Brush& brush) {
    vault(brush, {0x9a7ae0, 0x4a3a66, 0x140f24});
    floor(brush, 80, 0xa87a9a, 0x20142c);
    const Strewn chests[] = {
        {{22, 93}, carving::ironChest}, {{122, 93}, carving::silverChest}, {{kMiddle, 99}, carving::goldChest}};
    for (const Strewn& chest : chests) {
        const Point at = chest.at;
        // The middle chest is known by the same constant that placed it, so comparing the floats
        // is exact. Its glow is centred at 99 - 0.4 * 66 = 72.6, with a radius of 52.8. It is the
        // last in the list, so it lies over its neighbours where they touch.
        const float size = at.x == kMiddle ? 66.0f : 46.0f;
        glow(brush, at - Point{0, size * 0.4f}, size * 0.8f, 0xffeaa3, 0.8f);
        stand(brush, at, size, [&] { chest.thing(brush); });
    }
    strew(brush, {});
}

// No chest is painted here. Glow and rays share one centre, 40 units down in the middle, and the
// place in front of them stays free.
void chestHall(Brush& brush) {
    vault(brush, {0xb48cff, 0x5a3a8a, 0x1c1038});
    floor(brush, 78, 0xb07ad0, 0x24123c);
    glow(brush, {kMiddle, 40}, 74, 0xffe9a0, 0.95f);
    brush.star({kMiddle, 40}, 22, 170, 20).fill(0xfff6d0, 0.34f);
    strew(brush, {});
}

void royalTreasury(Brush& brush) {
    vault(brush, {0xd08a5a, 0x5c2c34, 0x1c0c18});
    floor(brush, 82, 0xa8683c, 0x2c141c);
    carpet(brush, 82, 40, kWine);
    glow(brush, {kMiddle, 44}, 60, 0xffe0a0, 0.7f);
    // These hills begin at 92 and are 40 high, so only their upper 8 units rise above the line of
    // 100.
    for (const float side : {-1.0f, 1.0f})
        brush.within({kMiddle + side * 62 - 20, 92, 40, 40}, [&] { carving::hillOfCoins(brush); });
    for (const Strewn& one : {Strewn{{26, 106}, carving::treasureChest}, {{118, 106}, carving::openGoldChest}})
        stand(brush, one.at, 34, [&] { one.thing(brush); });
}

void palace(Brush& brush) {
    vault(brush, {0xffd26a, 0x7a5030, 0x2a1420});
    floor(brush, 82, 0xb8824c, 0x341820);
    carpet(brush, 82, 40, kWine);
    glow(brush, {kMiddle, 40}, 60, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 100}, 86, [&] { carving::enthronedCrown(brush); });
    company(brush, {0x4a1c2a, 0.12f, 0xffe2a0, 1}, {{{16, 98}, 62, kGuard}});
    company(brush, {0x4a1c2a, 0.12f, 0xffe2a0, -1}, {{{128, 98}, 62, kGuard + 2 * kNeighbour, Stands, true}});
    strew(brush, {});
}

void trophyHall(Brush& brush) {
    vault(brush, {0x8cc4ff, 0x3a4a86, 0x121838});
    floor(brush, 82, 0x8a9ad0, 0x1a1a44);
    // One flag is described, and the other is the same call mirrored about the middle, so a change
    // to place or size keeps both sides alike.
    const auto flag = [&] { stand(brush, {24, 88}, 80, [&] { carving::flag(brush, ownCloth(brush)); }); };
    flag();
    brush.mirrored(kMiddle, flag);
    glow(brush, {kMiddle, 40}, 56, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 97}, 95, [&] { carving::podium(brush); });
    strew(brush, {});
}

void giftRoad(Brush& brush) {
    sky(brush, 0x6a6ae0, 0xffd0a8, {110, 40}, 0xfff4d0);
    sun(brush, {108, 42}, 10);
    mountains(brush, 8, 66, 18, 0xb09ac8, 0x8a7ab0);
    ground(brush, 60, 4, 0x9acb6e, 0x5a8f4a);
    stand(brush, {86, 66}, 40, [&] { building::castle(brush, ownCloth(brush)); });
    ground(brush, 72, 3, 0x8cc060, 0x3a6a35);
    brush.curve({{82, 62}, {90, 62}, {108, 72}, {96, 82}, {110, 106}, {10, 106}, {56, 84}, {84, 74}})
        .fillDown(0xffe9b8, 0xc99a5c);
    // Listed from far to near: the lower a gift stands, the larger it is, from 11 at 70 to 46 at
    // 103. Keep this order, since a nearer gift has to cover those behind it.
    for (const auto& [at, size] : {std::pair{Point{74, 70}, 11.0f},
                                   {{110, 77}, 17.0f},
                                   {{54, 84}, 25.0f},
                                   {{118, 97}, 36.0f},
                                   {{26, 103}, 46.0f}}) {
        glow(brush, at - Point{0, size / 2}, size * 0.8f, 0xfff2c0, 0.7f);
        stand(brush, at, size, [&] { carving::gift(brush); });
    }
    company(brush, {0x4a3a7a, 0.04f, 0xfff0c0, 1}, {{{72, 94}, 36, 1, Cheers}});
    for (const float x : {-34.0f, -12.0f, 158.0f, 190.0f, 230.0f})
        stand(brush, {x, 92}, 40, [&] { plant::tree(brush); });
}

void tentOfTreasures(Brush& brush) {
    brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(0x3a1438, 0x1a0a24);
    glow(brush, {kMiddle, 46}, 80, 0xffb25a, 0.7f);
    // Cloths fall from the tent's pole.
    int stripe = 0;
    // A strip is as wide as the step, 15, so neighbours meet without a gap, and its lower edge
    // dips from 34 to 38 in the middle. All strips start from one point at -30, and the counter
    // makes their colours alternate.
    for (const float x : steps(-78, 222, 15)) {
        const Ink& cloth = stripe++ % 2 == 0 ? kAmethyst : kGold;
        brush.polygon({{kMiddle, -30}, {x, 34}, {x + 7.5f, 38}, {x + 15, 34}}).shade(cloth, 0.7f);
    }
    for (const float side : {-1.0f, 1.0f}) {
        const float x = kMiddle + side * 66;
        // The sign of side swings the foot of the curtain outwards: on the right it spans from x -
        // 6 to x + 12, and on the left it is the mirror image.
        brush.curve({{x - 12, 24}, {x + 12, 24}, {x + 9, 60}, {x + side * 12, 104}, {x - side * 6, 104}, {x - 10, 60}})
            .shade(kAmethyst, 1.2f);
        brush.box({x - 10, 57, 20, 4}, 2).shade(kGold, 0.8f);
    }
    // The counter is painted after the merchant, so whatever of him reaches below 71 is hidden by
    // it.
    brush.within({kMiddle - 23, 14, 46, 46}, [&] { merchant(brush); });
    brush.box({kMiddle - 54, 74, 108, 34}).shade(kRuby, 1.2f);
    brush.box({kMiddle - 57, 71, 114, 6}, 2).shade(kGold, 1);
    // Two chests stand at 77, the lower edge of the counter's golden board. The gold one stands at
    // 100, in front of the counter, and is therefore larger and last.
    const Strewn goods[] = {
        {{34, 77}, carving::ironChest}, {{110, 77}, carving::silverChest}, {{kMiddle, 100}, carving::goldChest}};
    for (const Strewn& one : goods) {
        const float size = one.at.x == kMiddle ? 44.0f : 34.0f;
        glow(brush, one.at - Point{0, size / 2}, size * 0.8f, 0xffeaa3, 0.6f);
        stand(brush, one.at, size, [&] { one.thing(brush); });
    }
    strew(brush, {});
}

void giftMorning(Brush& brush) {
    sky(brush, 0x3f88e8, 0xfff0d8, {kMiddle, 52}, 0xfffdf4);
    mountains(brush, 23, 70, 18, 0xb8b4c8, 0x90a098);
    ground(brush, 66, 4, 0xb9cf74, 0x7a9a48);
    stand(brush, {-16, 85}, 66, [&] { building::castle(brush, ownCloth(brush)); });
    for (const float x : {-46.0f, 156.0f, 178.0f}) stand(brush, {x, 88}, 42, [&] { plant::tree(brush); });
    // This nearer ground comes after castle and trees and covers their feet, which stand at 85 and
    // 88, so they seem to rise from behind it.
    ground(brush, 84, 3, 0x8fae54, 0x2f4a1e);
    glow(brush, {kMiddle, 56}, 62, 0xfff6c8, 0.95f);
    company(brush, {0x2a3a5a, 0.1f, 0xfff0c0, 1}, {{{12, 99}, 60, 1, Cheers}});
    company(brush, {0x2a3a5a, 0.1f, 0xfff0c0, -1}, {{{132, 99}, 60, 5, Cheers, true}});
}

void morningGift(Brush& brush) {
    giftMorning(brush);
    // The gift is added last and so stands in front of the people on both sides.
    stand(brush, {kMiddle, 98}, 86, [&] { carving::gift(brush); });
}

}  // namespace event
