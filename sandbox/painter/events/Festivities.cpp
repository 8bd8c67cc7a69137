/*
 * Paints scenes with people and honours in them: contests and their winners, halls, a tower, a
 * study, a yard for training, and feasts by day and night. Each scene lays its backdrop first,
 * then buildings and furniture, then people, and light or confetti over them where it has any.
 * Halls, heroes and mouldings are helpers, so that scenes with the same room differ only in who
 * stands there. Some scenes are another one with more on top, which means that a change to the
 * lower one shows in both.
 */
#include "sandbox/painter/events/EventScenes.h"

#include <cmath>
#include <tuple>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventParts.h"
#include "sandbox/painter/events/Monument.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/town/Settlement.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

namespace {

void inTheDark(Brush& brush, void (*subject)(Brush&)) {
    // The dusk goes 40 units beyond the picture on all sides, so that branches which stick out of
    // its 100 units are darkened as well. It takes a plain function, so a lambda with captures
    // does not fit.
    brush.lit([&] { subject(brush); }, [&] { brush.box({-40, -40, 180, 180}).fill(0x10163a, 0.6f); });
}

}  // namespace

void contest(Brush& brush) {
    sky(brush, 0x4a62d0, 0xffd8c0, {kMiddle, 40}, 0xfff8e8);
    mountains(brush, 4, 74, 26, 0xe0b68c, 0xa77d74);
    ground(brush, 74, 3, 0xb6b65c, 0x5d7a34);
    monument(brush, {kMiddle, 83}, 78);
    ground(brush, 83, 2, 0x8a9a48, 0x2c4420);
    company(brush, {0x3a2c5a, 0.06f, 0xfff0c0, 1},
            {{{24, 87.5f}, 36, 120'130, Banner}, {{120, 87.5f}, 36, 122'130, Banner, true}});
}

void winners(Brush& brush) {
    sky(brush, 0x4a3fa8, 0xffa890, {30, 30}, 0xffe0d0);
    ground(brush, 82, 1, 0xa8754a, 0x3a2030);
    // Without a gap the row runs on behind the dais, which is painted later, as are the guards and
    // the prizes.
    crowd(brush, 86, 15, 0);
    company(brush, {0x4a2c5a, 0.1f, 0xffe0b0, 1}, {{{12, 96}, 33, 0, Cheers}, {{132, 96}, 33, 5, Cheers, true}});
    company(brush, {0x4a2c5a, 0.1f, 0xffe0b0, 1},
            {{{34, 90}, 44, kGuard, Banner}, {{114, 90}, 44, kGuard + 2 * kNeighbour, Banner, true}});
    carving::dais(brush, {kMiddle, 100}, {{44, 13}, {19, 28}});
    stand(brush, {41, 91}, 26, [&] { carving::silverChest(brush); });
    stand(brush, {103, 91}, 26, [&] { carving::ironChest(brush); });
    glow(brush, {kMiddle, 50}, 34, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 75}, 52, [&] { carving::trophy(brush); });
    confetti(brush);
}

void bazaar(Brush& brush) {
    sky(brush, 0x2a2a6a, 0xff9a5a, {20, 52}, 0xffd08a);
    stars(brush, 40, 30);
    mountains(brush, 33, 72, 22, 0x8a5070, 0x4a2c50);
    floor(brush, 70, 0xe0a068, 0x3a2034);
    glow(brush, {kMiddle, 60}, 70, 0xffc06a, 0.8f);
    stand(brush, {kMiddle, 78}, 66, [&] { building::marquee(brush, {50, 96}, 90, kRuby, kGold); });
    // A street of stalls leads there; the nearest ones come last.
    const Ink* cloths[] = {&kEmerald, &kAmber, &kSapphire};
    const Ink* goods[] = {&kRuby, &kAmber, &kLeaf};
    for (int i = 0; i < 3; ++i) {
        const float near = static_cast<float>(i);
        // The three pairs grow and move outwards as they come nearer: sizes 36, 53 and 70, feet
        // 28, 47 and 66 units from the middle, at heights 80, 88 and 96. Going from far to near
        // lets the front stalls cover those behind them.
        const float size = 36 + 17 * near;
        for (const float side : {-1.0f, 1.0f}) {
            const Point foot{kMiddle + side * (28 + 19 * near), 80 + 8 * near};
            glow(brush, foot - Point{0, 0.4f * size}, 0.6f * size, 0xffc060, 0.5f);
            // A stall fills a third of its picture.
            brush.within({foot.x - 1.5f * size, foot.y - 2.76f * size, 3 * size, 3 * size}, [&] {
                // The picture is three sizes wide and high and starts 1.5 sizes left of the foot
                // and 2.76 above it, so its point (50, 92) falls exactly on the foot. The right
                // side counts the cloths backwards and the left side the goods: the first pair is
                // emerald with leaf against sapphire with ruby, while the middle pair is amber on
                // both sides.
                const auto stall = [&] {
                    building::stall(brush, {50, 92}, *cloths[side < 0 ? i : 2 - i], *goods[side < 0 ? 2 - i : i]);
                };
                // Their shadows fall out of the street.
                side < 0 ? brush.mirrored(50, stall) : stall();
            });
        }
    }
    company(brush, {0x2a1c4a, 0.2f, 0xffc070, 1}, {{{50, 99}, 52, 1}, {{96, 99}, 56, 2, Stands, true}});
}

namespace {

void hall(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop}).fillDown(0x2a2440, 0x6a4a4a).lay(grain::stone(), 0.2f);
    // Windows stand every 48 units and include the middle, as 144 is three steps. The pillars
    // further down start at 120 from the middle, half a step off, and so fall between the windows.
    for (const float x : steps(kMiddle - 144, kRight, 48)) {
        brush
            .curve({{x - 13, 74},
                    {x - 13, 74},
                    {x - 13, -60},
                    {x, -84},
                    {x, -84},
                    {x + 13, -60},
                    {x + 13, 74},
                    {x + 13, 74}})
            .fillAlong({0, -70}, 0x8a4a78, {0, 74}, 0xffd890)
            .line(0x1c1420, 3);
        brush.path({{x, -84}, {x, 74}}).line(0x1c1420, 1.4f);
        for (const float y : {-56.0f, -24.0f, 8.0f, 40.0f}) brush.path({{x - 13, y}, {x + 13, y}}).line(0x1c1420, 1.4f);
    }
    floor(brush, 78, 0xc89468, 0x2c1c2c);
    carpet(brush, 78, 26, kRuby);
    // After the floor and the carpet, since the pillars' feet, from 77 to 83, stand on them.
    for (const float x : steps(kMiddle - 120, kRight, 48)) {
        brush.box({x - 6, kPageTop, 12, 80 - kPageTop}).shade(kStone, 0.8f);
        brush.box({x - 8, 77, 16, 6}, 1).shade(kStone, 0.8f);
    }
    const Ink* cloths[] = {&kSapphire, &kRuby, &kEmerald, &kAmethyst, &kAmber, &kSapphire, &kRuby, &kEmerald, &kAmber};
    // Same start and step as the pillars, so that a banner hangs on each of them. Another cloth in
    // the list adds a banner further to the right.
    float x = kMiddle - 120;
    for (const Ink* cloth : cloths) {
        banner(brush, x, 4, 40, *cloth);
        x += 48;
    }
}

/// He stands in the light of the windows; so much lower than the floor end his hips.
void heroInHall(Brush& brush, int hero, float x, float size, float lower = 0) {
    glow(brush, {x, 60}, size * 0.6f, 0xffe9b0, 0.5f);
    // A copy, so that what is taken from him here leaves his looks elsewhere as they are.
    Looks looks = people::looksOfHero(hero);
    looks.cape = nullptr;
    // Nobody needs a shield here.
    if (looks.tool == Looks::Tool::Shield) looks.tool = Looks::Tool::Spear;
    brush.lit(
        [&] {
            // The square ends 0.12 of the size above 101 + lower, and a negative lower lifts him.
            // Size 60 with -10 gives a square from 23.8 to 83.8; size 104 with -12 one from about
            // -27.5 to 76.5.
            brush.within({x - size / 2, 101 + lower - size * 1.12f, size, size}, [&] { figure::paint(brush, looks); });
        },
        [&] {
            brush.gleam({-0.8f, -0.4f}, 0xffe0a0, 0.7f);
        });
}

}  // namespace

void hallOfHeroes(Brush& brush) {
    hall(brush);
    struct Place {
        float x;
        int hero;
    };
    // From the outside to the middle, so that the inner heroes cover the outer ones where they
    // overlap. The one in the middle is last and larger; the comparison below is exact because his
    // x is that very constant.
    for (const Place& one :
         {Place{-6, 11014}, Place{146, 11005}, Place{32, 11021}, Place{112, 11022}, Place{kMiddle, 11015}}) {
        heroInHall(brush, one.hero, one.x, one.x == kMiddle ? 68.0f : 60.0f, -10);
    }
    beams(brush, {-10, -10}, 0xffe9b0, 0.09f);
}

void greatestHero(Brush& brush) {
    hall(brush);
    heroInHall(brush, 11015, kMiddle - 4, 104, -12);
    beams(brush, {-10, -10}, 0xffe9b0, 0.09f);
    // She stands behind a parapet.
    constexpr float kParapet = 106;
    // Painted after her and the beams, so it hides whatever of them reaches below 106. The gold
    // rail then covers its upper edge.
    brush.box({kLeft, kParapet, kRight - kLeft, kPageFoot - kParapet})
        .fillAlong({0, kParapet}, 0x8a3a3a, {0, kPageFoot}, 0x3a1420)
        .lay(grain::stone(), 0.25f);
    brush.box({kLeft, kParapet - 1, kRight - kLeft, 4}).shade(kGold, 0.6f);
}

void towerTop(Brush& brush) {
    sky(brush, 0x3a70e0, 0xffe0d0, {kMiddle, 50}, 0xfffaf0);
    mountains(brush, 12, 90, 30, 0xc8b4d0, 0x8a84b0);
    for (const auto& [x, y, size] : {std::tuple{-14.0f, 74.0f, 50.0f},
                                     {40.0f, 82.0f, 40.0f},
                                     {112.0f, 80.0f, 44.0f},
                                     {170.0f, 72.0f, 56.0f},
                                     {250.0f, 80.0f, 60.0f}})
        brush.ellipse({x, y}, size * 0.7f, size * 0.24f).fillOut(0xffffff, 0xffe6d0, 0.95f, 0);
    diorama::Diorama art;
    art.lookDown(16);
    constexpr float kWidth = 115;
    constexpr float kDeep = 35;
    art.block({}, {kWidth, kDeep, 10}, architecture::kGranite);
    // Merlons 4.5 wide every 7.5 units leave gaps of 3. They are 3 deep and their middle lies 1.5
    // behind the front edge, so they end flush with it; 10 is the height of the block on which
    // they stand.
    for (const float x : steps(-kWidth / 2 + 4, kWidth / 2 - 4, 7.5f))
        art.block({x, 1.5f - kDeep / 2, 10}, {4.5f, 3, 4.5f}, architecture::kGranite);
    architecture::stand(brush, art, 2, {kMiddle, 108});
    // Painted at x 12 and then mirrored at the middle, which puts the other one at 132.
    const auto flag = [&] { banner(brush, 12, 36, 44, kRuby); };
    flag();
    brush.mirrored(kMiddle, flag);
}

void towerPrize(Brush& brush) {
    towerTop(brush);
    glow(brush, {kMiddle, 50}, 44, 0xfff2c0, 0.8f);
    stand(brush, {kMiddle, 78}, 52, [&] { carving::trophy(brush); });
}

namespace {

/// A long glass on its three legs, which looks up to the right.
void telescope(Brush& brush, Point foot) {
    using sculpture::Chisel;
    using sculpture::Place;
    sculpture::Sculpture things;
    const Chisel legs(things.add(Place(), matter::leather(matter::kWood)));
    for (const auto& [x, z] : {std::pair{-18.0f, 8.0f}, {16.0f, 12.0f}, {2.0f, -14.0f}})
        legs.limb({0, 42, 0}, {x, 0, z}, 1.8f, 1.3f);
    // The joint on which the tube leans, just above the point at 42 where the legs meet. All parts
    // of the tube share this place, so a change of the angle moves them together. Taking the
    // middle numbers as half lengths, eyepiece, leather and front ring reach from -31 to -13, -14
    // to 42 and 39 to 45 along the tube, and thus overlap without gaps.
    const Place tube = Place({0, 47, 0}).at({}, {.aside = 20, .lean = 58});
    const Chisel brass(things.add(tube, matter::metal(matter::kGold)));
    brass.ball({0, 0, 0}, 5)
        .cone({0, -22, 0}, {3.6f, 9, 3.6f}, 1.1f, 0.6f)
        .cone({0, 42, 0}, {7.4f, 3, 7.4f}, 1.05f, 0.8f);
    Chisel(things.add(tube, matter::leather(0x6a2c1c))).cone({0, 14, 0}, {4.4f, 28, 4.4f}, 1.4f, 0.6f);
    brush.ellipse(foot, 24, 3).fillOut(0, 0, 0.5f, 0);
    things.paint(brush, foot, 1);
}

}  // namespace

void study(Brush& brush) {
    brush.box({kLeft, 0, kRight - kLeft, 100}).fillDown(0x2a2440, 0x5a3c3c);
    // The sky that they look at.
    const Rect window{12, -12, 120, 92};
    brush.box(window, 58);
    brush.inside([&] {
        brush.box(window).fillDown(0x14205a, 0x8a6ad0);
        stars(brush, 160, 80);
        brush.circle({40, 24}, 9).fillOut(0xffffff, 0xe6e2c8);
        mountains(brush, 5, 82, 16, 0x5a4a9a, 0x33285c);
    });
    // The frame follows the same outline that clipped the sky, and covers the edge of the
    // clipping. Telescope and table come later because they stand in the room.
    brush.box(window, 58).line(kWood.dark, 6).line(kGold.middle, 2);
    for (const float x : {42.0f, 102.0f}) brush.path({{x, -2}, {x, 80}}).line(kWood.dark, 2.4f);
    glow(brush, {kMiddle, 80}, 70, 0xffc27a, 0.5f);
    telescope(brush, {24, 99});
    brush.box({56, 80, 200, 7}, 1.5f).shade(kWood, 1.2f);
    brush.box({64, 87, 8, 20}).shade(kWood, 1);
    brush.box({132, 87, 8, 20}).shade(kWood, 1);
    const Strewn tools[] = {
        {{70, 81}, carving::book}, {{92, 81}, emblem::potion}, {{114, 81}, emblem::gear}, {{134, 81}, carving::scroll}};
    for (const Strewn& one : tools) stand(brush, one.at, 24, [&] { one.thing(brush); });
}

void trainingYard(Brush& brush) {
    sky(brush, 0x4f98f0, 0xfff2e0, {20, 40}, 0xfffdf4);
    mountains(brush, 23, 60, 14, 0xb9c4d8, 0x8a9ab8);
    ground(brush, 56, 2, 0x9ac46a, 0x5e8a44);
    stand(brush, {126, 70}, 46, [&] { building::barracks(brush); });
    // The stakes are placed in pictures of 100 units, moved by -50 here and by 50 in the next
    // call. The first row therefore runs from kLeft to 50 and the second from 104 to 150, with an
    // opening between them through which the barracks show.
    brush.within({-50, 0, 100, 100}, [&] { prop::stakes(brush, {kLeft + 50, 68}, {100, 68}, 12); });
    brush.within({50, 0, 100, 100}, [&] { prop::stakes(brush, {54, 68}, {100, 68}, 12); });
    ground(brush, 68, 1, 0xe0bc84, 0x8a6238);
    stand(brush, {2, 104}, 190, [&] { prop::target(brush, {50, 90}); });
    stand(brush, {136, 92}, 150, [&] { prop::spears(brush, {50, 96}); });
    // Before the company, so that the dust lies behind the fighters' legs.
    for (const Point dust : {Point{50, 97}, Point{92, 97}, Point{72, 99}})
        brush.ellipse(dust, 16, 4).fillOut(0xfff0d0, 0xe8cfa0, 0.8f, 0);
    company(brush, {0x4a3a5a, 0.02f, 0xfff6d8},
            {{{28, 88}, 40, kArcher, Strikes, true},
             {{48, 98}, 60, kAxeman, Strikes},
             {{96, 98}, 60, kGuard, Stands, true}});
    brush.star({kMiddle + 2, 58}, 8, 9, 3).fill(0xffffff);
}

void homecoming(Brush& brush) {
    sky(brush, 0x4a80f0, 0xfff0d8, {kMiddle, 40}, 0xfffdf4);
    ground(brush, 72, 2, 0xb9cf74, 0x6a8a44);
    // The size also serves as the number handed to the cottage, so four different sizes give four
    // different numbers. Resizing a cottage changes that number as well.
    for (const auto& [x, size] : {std::pair{-22.0f, 62.0f}, {168.0f, 66.0f}, {8.0f, 52.0f}, {138.0f, 54.0f}})
        stand(brush, {x, 84}, size, [&] { building::cottageFromBelow(brush, static_cast<int>(size), x > kMiddle); });
    stand(brush, {kMiddle, 92}, 84, [&] { building::highGate(brush); });
    // Opens from 14 units at the gate to 72 in front. At 88, where the crowd stands, it reaches
    // about 19.6 to each side, and the crowd's gap of 22 leaves it free.
    brush.polygon({{kMiddle - 7, 78}, {kMiddle + 7, 78}, {kMiddle + 36, 101}, {kMiddle - 36, 101}})
        .fillDown(0xd0402e, 0x8a1c14);
    crowd(brush, 88, 17, 22);
    company(brush, {0x4a3a7a, 0.04f, 0xfff0c0},
            {{{-4, 98}, 38, 3, Cheers},
             {{16, 99}, 40, 0, Cheers},
             {{36, 97}, 36, 4, Cheers},
             {{108, 97}, 36, 1, Cheers, true},
             {{126, 99}, 40, 5, Cheers, true},
             {{146, 98}, 38, 2, Cheers, true}});
    confetti(brush);
}

void lanterns(Brush& brush) {
    sky(brush, 0x1a1a4a, 0xe87a5a, {30, 60}, 0xffc08a);
    stars(brush, 80, 40);
    glow(brush, {kMiddle, 66}, 70, 0xffb070, 0.6f);
    // Eyes rest on the fire: what is far behind it is less sharp.
    constexpr float kFar = 0.4f;
    brush.soft(kFar, [&] { stand(brush, {kMiddle, 77}, 64, [&] { building::castle(brush, ownCloth(brush)); }); });
    floor(brush, 76, 0xd89a68, 0x3a2438);
    // Its tents come nearer to both sides.
    const Ink* cloths[] = {&kSapphire, &kEmerald, &kRuby, &kAmethyst};
    for (int i = 0; i < 4; ++i) {
        // Whole division makes pairs: the first two tents are at 0, the next two at 1. They stand
        // 32 units from the middle at size 40, then 64 units at size 56, and the nearer pair is
        // painted last.
        const auto near = static_cast<float>(i / 2);
        const float side = i % 2 == 0 ? -1.0f : 1.0f;
        stand(brush, {kMiddle + side * (32 + 32 * near), 87 + 2 * near}, 40 + 16 * near, [&] {
            building::marquee(brush, {50, 94}, 74, *cloths[i], kGold);
        });
    }
    // All of them gather around a great fire.
    glow(brush, {kMiddle, 78}, 80, 0xffb04a, 0.8f);
    prop::fire(brush, {kMiddle, 99}, 34);
    const Ink* lights[] = {&kAmber, &kRuby, &kGold, &kTurquoise, &kAmethyst};
    for (const float from : {-48.0f, 24.0f, 96.0f, 168.0f, 240.0f}) {
        // A point on the cord, for a share from 0 to 1 of its way. It hangs lowest halfway, at 14
        // + 58 / 4 = 28.5. The cords are 72 wide and start 72 apart, so the end of one is the
        // start of the next.
        const auto hang = [&](float share) { return Point{from + 72 * share, 14 + 58 * share * (1 - share)}; };
        brush.bend({{hang(0), hang(0.25f), hang(0.5f), hang(0.75f), hang(1)}}).line(0x1a1020, 0.8f);
        for (int i = 0; i < 6; ++i) {
            // The half step keeps lanterns off the ends, where two cords meet. The 4.5 units let
            // them hang below the cord.
            const Point at = hang((static_cast<float>(i) + 0.5f) / 6) + Point{0, 4.5f};
            // Each cord starts one colour further on. Six lanterns share five colours, so the
            // first cord ends with the colour it began with, and the second starts with the next
            // one: no two alike meet at the joint. A cord that starts left of -48 would make the
            // index negative.
            const Ink& light = *lights[(i + static_cast<int>(from + 48) / 72) % 5];
            glow(brush, at, 10, light.light, 0.6f);
            brush.ellipse(at, 3, 3.8f).fillOut(0xfffbe0, light.middle).line(light.dark, 0.5f);
        }
    }
}

void feast(Brush& brush) {
    // People are painted last and so stand before the fire, in two groups that leave the middle
    // open for it.
    lanterns(brush);
    company(brush, {0x2a1c4a, 0.16f, 0xffc070, 1},
            {{{12, 97}, 46, 4, Cheers},
             {{35, 99}, 50, 0, Cheers},
             {{51, 101}, 42, 5, Cheers},
             {{94, 101}, 46, 1, Cheers, true},
             {{109, 99}, 50, 2, Cheers, true},
             {{131, 97}, 46, 3, Stands, true}});
}

namespace {

/// A ledge of carved stone between two bands of gold, so far from the top.
void moulding(Brush& brush, float top) {
    // Shadow first, then the ledge, its stones and the gold. The stones reach from 2.1 to 5.9
    // below top and stay clear of the bands, which cover the ledge's edges at -0.6 to 1 and 7 to
    // 8.6.
    const Rect ledge{kLeft, top, kRight - kLeft, 8};
    brush.box({kLeft, top + 8, ledge.width, 5}).fillDown(0, 0, 0.4f);
    brush.box(ledge).fillDown(0xd8ccd8, 0x6a5c86);
    for (const float x : steps(kMiddle - 150, kMiddle + 150, 6)) {
        const Point middle{x, top + 4};
        brush
            .polygon(
                {middle - Point{2.6f, 0}, middle - Point{0, 1.9f}, middle + Point{2.6f, 0}, middle + Point{0, 1.9f}})
            .shade(kSapphire, 0.5f);
    }
    for (const float y : {top - 0.6f, top + 7}) brush.box({kLeft, y, ledge.width, 1.6f}).shade(kGold, 0.4f);
}

}  // namespace

void crowned(Brush& brush, bool woman, int house) {
    sky(brush, 0x2c4cb8, 0xffd0a0, {kMiddle, 44}, 0xfff6d8);
    mountains(brush, 31, 82, 16, 0xa890c0, 0x6a5a9a);
    for (const float side : {-1.0f, 1.0f}) {
        banner(brush, kMiddle + side * 100, 4, 56, kRuby);
        banner(brush, kMiddle + side * 70, 12, 50, ownCloth(brush));
    }
    // Two calls, because the last setting differs: 1 for the people on the left and -1 for those
    // on the right. Both groups are behind the ruler, who is painted after them.
    company(brush, {0x3a2c6a, 0.15f, 0xffe0a0, 1},
            {{{-34, 98}, 44, kGuard, Cheers}, {{-12, 99}, 43, 3, Cheers}, {{10, 100}, 44, 0, Cheers}});
    company(
        brush, {0x3a2c6a, 0.15f, 0xffe0a0, -1},
        {{{178, 98}, 44, kAxeman, Cheers, true}, {{156, 99}, 43, 5, Cheers, true}, {{134, 100}, 44, 2, Cheers, true}});
    glow(brush, {kMiddle, 40}, 50, 0xfff2c0, 0.9f);
    // The house is used directly as an index, so it must be one that kHouseInks has.
    Looks lord = people::looksOfRuler(woman, *kHouseInks[house]);
    lord.cape = nullptr;
    lord.hold = Looks::Hold::Upright;
    brush.lit(
        [&] {
            brush.within({kMiddle - 46, 3, 84, 84}, [&] { figure::paint(brush, lord); });
        },
        [&] {
            brush.gleam({-0.8f, -0.5f}, 0xffe9a8, 0.8f);
        });
    // He stands on a balcony.
    constexpr float kRail = 99;
    brush.box({kLeft, kRail, kRight - kLeft, kPageFoot - kRail})
        .fillAlong({0, kRail}, 0x7a6a90, {0, kRail + 40}, 0x2a2450)
        .lay(grain::stone(), 0.3f);
    // Begins 2 units above the balcony, so that its ledge covers the upper edge of the stone.
    moulding(brush, kRail - 2);
}

void fireside(Brush& brush) {
    sky(brush, 0x101a40, 0x5a4a80, {30, 20}, 0xb8c8ff);
    stars(brush, 130, 60);
    mountains(brush, 29, 70, 18, 0x3a3a70, 0x24244a);
    ground(brush, 70, 3, 0x5c6a48, 0x26342c);
    // The glow lies behind the trees, which are darkened one by one and stand out against it.
    // Tents, fire and friends follow without that shade.
    glow(brush, {kMiddle, 78}, 110, 0xffa04a, 0.8f);
    for (const float x : {-30.0f, -8.0f, 6.0f, 134.0f, 156.0f, 184.0f})
        stand(brush, {x, 88}, 44 + 6 * std::sin(x), [&] { inTheDark(brush, plant::pine); });
    building::marquee(brush, {38, 84}, 38, kRuby, kGold);
    building::marquee(brush, {108, 83}, 36, kCloth, kSapphire);
    prop::fire(brush, {kMiddle, 97}, 24);
    // These two get 1 as their last setting and the two across the fire -1, so they cannot share
    // one call.
    company(brush, {0x101c4a, 0.18f, 0xffb25a, 1}, {{{21, 96}, 58, 0, Cheers}, {{43, 101}, 52, 5, Rests}});
    // A friend has come.
    company(brush, {0x101c4a, 0.18f, 0xffb25a, -1},
            {{{125, 96}, 58, 2, Cheers, true}, {{101, 101}, 52, 1, Rests, true}});
}

}  // namespace event
