/*
 * Paints the places outside the walls, from night camps and ruins to sieges and skirmishes. Each
 * scene is built from far to near, because what is painted later covers what came before: sky,
 * mountains and ground, then buildings, then people. The private helpers hold a night and a day
 * setting into which a subject is put. People come in companies that share one Hour, which sets
 * their shade, its depth, the light and the side it falls from. A person's number joins his kind
 * with a neighbour, and ofHouse fits it to a house.
 */
#include "sandbox/painter/places/Places.h"

#include <array>
#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/Battlefields.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/battle/Steeds.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Plants.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Homesteads.h"
#include "sandbox/painter/places/PlaceParts.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace place {

namespace {

void inTheDark(Brush& brush, void (*subject)(Brush&), float depth) {
    // The dark goes through lit, so that it falls on the subject and not on the land around it.
    // The box runs from -40 to 140, which also covers branches or roofs that reach past the
    // subject's 100 units.
    brush.lit([&] { subject(brush); }, [&] { brush.box({-40, -40, 180, 180}).fill(0x14123a, depth); });
}

/// Wild land, where something may stand.
void nightLand(Brush& brush) {
    // The moon follows the stars so that none shines through it, and comes before the mountains,
    // which may hide it.
    sky(brush, 0x0d1230, 0x4a2a4a, {48, 26}, 0x9fb2e8);
    stars(brush, 110, 60);
    brush.circle({38, 18}, 8).fillOut(0xffffff, 0xdfe4f8);
    for (const Point crater : {Point{35, 16}, Point{41, 20}, Point{37, 22}})
        brush.circle(crater, 1.3f).fill(0xb9c0da, 0.7f);
    mountains(brush, 14, 74, 34, 0x2c2848, 0x1a1428);
    ground(brush, 70, 3, 0x3a3446, 0x0c080c);
    // The gap between 26 and 122 is left free for the subject in the middle. The trees are far
    // darker than it, with 0.7 against 0.16.
    for (const float x : {4.0f, 26.0f, 122.0f, 148.0f, 190.0f, 226.0f})
        stand(brush, {x, 80}, 34, [&] { inTheDark(brush, plant::deadTree, 0.7f); });
}

/// What stands there, and the light that comes from it.
void byMoonlight(Brush& brush, void (*subject)(Brush&), uint32_t light) {
    nightLand(brush);
    // The glow lies behind the subject, which then stands out against it. The dark patch is also
    // painted first and grounds it, while the mist comes last and covers its foot.
    glow(brush, {kMiddle, 74}, 62, light, 0.5f);
    brush.ellipse({kMiddle, 91}, 50, 8).fillOut(0x06040a, 0x06040a, 0.7f, 0);
    stand(brush, {kMiddle, 95}, 78, [&] { inTheDark(brush, subject, 0.16f); });
    // Mist lies around its foot.
    brush.ellipse({kMiddle, 97}, 62, 6).fillOut(0x4a4460, 0x4a4460, 0.8f, 0);
}

/// The same at the hour and on the ground of the battles there, as fields are numbered.
void byDay(Brush& brush, void (*subject)(Brush&), int field) {
    const battlefield::Ground& land = battlefield::groundOf(field);
    sky(brush, land.sky[0], land.sky[2], {48, 40}, land.light);
    clouds(brush, 5, land.sky[2], land.sky[1]);
    mountains(brush, 14, 74, 34, land.hills[0], land.hills[1]);
    ground(brush, 70, 3, land.far, land.near);
    // The sine only shifts the trees up or down by at most 2, so that they do not stand in a line:
    // x = 10 gives 77.9 and x = -4 gives 80.5. It involves no chance, so the row is the same each
    // time.
    for (const float x : {-4.0f, 10.0f, 26.0f, 122.0f, 138.0f, 150.0f, 190.0f, 226.0f})
        stand(brush, {x, 79 + 2 * std::sin(x)}, 30, [&] { plant::pine(brush); });
    // A patch in the colour of the near ground blends the subject's foot into the land.
    brush.ellipse({kMiddle, 93}, 46, 7).fillOut(land.near, land.near, 0.6f, 0);
    stand(brush, {kMiddle, 95}, 78, [&] { subject(brush); });
}

}  // namespace

void wilds(Brush& brush) {
    // The setting of byMoonlight without a subject: the glow and the dark patch mark the empty
    // spot.
    nightLand(brush);
    glow(brush, {kMiddle, 66}, 70, 0xff9a4a, 0.4f);
    brush.ellipse({kMiddle, 88}, 54, 9).fillOut(0x06040a, 0x06040a, 0.7f, 0);
}

void stockade(Brush& brush) {
    byDay(brush, building::rebelCamp, 3);
    // kRebel + 2 * kNeighbour is still a rebel, only another man, so the two do not look alike.
    company(brush, {0x24402a, 0.06f, 0xfff2b0, 1},
            {{{36, 101}, 34, kRebel}, {{112, 100}, 32, kRebel + 2 * kNeighbour, Torch, true}});
}

void ruins(Brush& brush) {
    scenery::atEyeLevel(brush, [&] { byDay(brush, building::ruin, 1); });
}

void tomb(Brush& brush) {
    byMoonlight(brush, building::tomb, 0x6fe8dc);
}

void den(Brush& brush) {
    // Only the land and the hideout are put at eye level. The people are painted outside that call
    // and keep the places given here.
    scenery::atEyeLevel(brush, [&] { byDay(brush, building::hideout, 4); });
    // The two men need separate companies because the last value of an Hour sets the side of the
    // light. With 1 on the left and -1 on the right, both are lit from the middle.
    company(brush, {0x2c3a40, 0.06f, 0xffe0a0, 1}, {{{38, 98}, 38, kRebel + 4 * kNeighbour}});
    company(brush, {0x2c3a40, 0.06f, 0xffe0a0, -1}, {{{108, 99}, 38, kRebel + kNeighbour, Stands, true}});
}

void camp(Brush& brush) {
    sky(brush, 0x0f1c4a, 0x3f5a86, {30, 18}, 0xd0e0ff);
    stars(brush, 120, 60);
    brush.circle({30, 18}, 5).fill(0xf4f8ff);
    mountains(brush, 17, 66, 30, 0x34487c, 0x2a3a5c);
    ground(brush, 62, 2, 0x34505a, 0x16242c);
    // A fixed seed puts the tents in the same places at each painting.
    Dice dice(9);
    // Three rows come nearer and grow, with sizes 15, 24 and 33 and feet at 68.5, 76 and 83.5.
    // Each starts 9 further to the right than the one behind it, so that the tents do not stand in
    // columns.
    for (int row = 0; row < 3; ++row) {
        const float size = 15 + 9 * static_cast<float>(row);
        for (const float x : steps(kLeft + 9 * static_cast<float>(row), kRight, size * 1.7f)) {
            // The dice are thrown before the test below, even for a tent that is skipped.
            // Otherwise the place of each later tent would depend on which part of the picture is
            // being painted.
            const Point foot{x + dice.between(-2, 2), 68.5f + 7.5f * static_cast<float>(row)};
            if (!brush.reaches({foot.x - size, foot.y - size * 1.5f, size * 2, size * 2})) continue;
            glow(brush, foot - Point{0, size * 0.4f}, size * 0.8f, kFirelight, 0.4f);
            building::marquee(brush, foot, size, kCloth, row % 2 == 1 ? kGold : kBronze);
        }
    }
    // A second strip of ground lies before the last tents and carries the fire and the men.
    ground(brush, 89, 1, 0x24343a, 0x0a1014);
    glow(brush, {kMiddle, 90}, 50, 0xff8a3a, 0.7f);
    light::fire(brush, {kMiddle, 97}, 13, 23);
    // They have laid down their arms.
    company(brush, {0x101c4a, 0.24f, kFirelight, 1}, {{{36, 98}, 35, 4}, {{53, 101}, 34, 2, Cheers}});
    // These two stand to the right of the fire, so their light comes from the other side than that
    // of the first pair.
    company(brush, {0x101c4a, 0.24f, kFirelight, -1},
            {{{109, 98}, 34, 0, Stands, true}, {{92, 101}, 34, 3, Stands, true}});
}

// The land of the camp without people, which volunteers() also uses as its ground.
void muster(Brush& brush) {
    homestead::land(brush, "camp");
}

void alarm(Brush& brush) {
    using steed::Rider;
    sky(brush, 0x3c4c98, 0xffc888, {104, 52}, 0xfff2c8);
    clouds(brush, 5, 0xffe0b8, 0x9a6c88);
    mountains(brush, 17, 64, 20, 0xb0a0b8, 0x788498);
    ground(brush, 62, 2, 0xb4c864, 0x447c38);
    // Their dust stands above them.
    glow(brush, {kMiddle, 62}, 90, 0xffe0b0, 0.25f);
    // The four small riders in the distance come first and the four large ones after them, since
    // the list is painted in this order and the near ones must cover the far ones.
    constexpr std::pair<Point, float> kRiders[] = {{{66, 66}, 12}, {{82, 65}, 11}, {{22, 66}, 12}, {{124, 65}, 12},
                                                   {{54, 73}, 21}, {{92, 75}, 23}, {{8, 74}, 21},  {{140, 74}, 22}};
    int who = 0;
    for (const auto& [foot, size] : kRiders) {
        // who++ runs once for each rider, when the capture is made, so the riders are numbered 0
        // to 7. The dust below sees who already raised and is strewn from 1 to 8, differently for
        // each rider.
        stand(brush, foot + Point{0, 0.06f * size}, size, [&, neighbour = who++] {
            steed::ride(brush,
                        {.cloth = kRuby, .tool = Rider::Spear, .pace = Rider::Pace::Gallops, .neighbour = neighbour});
        });
        // It hides their hooves.
        brush.soft(0.07f * size, [&, at = foot, large = size] {
            // The second argument differs for the place, the height and the size of a puff, so
            // that these do not rise and fall together. Sideways the cloud is shifted to the left,
            // from -0.75 to 0.55 of the rider's size as strewn goes from 0 to 1.
            for (int i = 0; i < 16; ++i)
                brush
                    .circle(at + Point{(1.3f * strewn(i, who) - 0.75f) * large, -0.16f * large * strewn(i, who + 9)},
                            (0.05f + 0.09f * strewn(i, who + 5)) * large)
                    .fill(0xf2dab0, 0.5f);
        });
    }
}

void volunteers(Brush& brush, int house) {
    muster(brush);
    std::array men{Figure{{20, 84}, 33, kGuard + kNeighbour},
                   Figure{{124, 84}, 33, kArcher + 3 * kNeighbour, Cheers, true},
                   Figure{{104, 88}, 36, kAxeman + kNeighbour, Stands, true}, Figure{{40, 89}, 36, kArcher, Cheers},
                   Figure{{72, 93}, 42, kAxeman + 2 * kNeighbour, people::Pose::Banner}};
    // The men are listed without a house and get it here, so one list serves all houses.
    for (Figure& man : men) man.who = ofHouse(man.who, house);
    company(brush, {0x2c3c60, 0.08f, 0xfff0c0}, men);
    // The drummer stands lowest, at 97, and is painted last, before the others. The house is used
    // directly as an index into kHouseInks, so it must be one that has an ink there.
    stand(brush, {54, 97}, 40, [&] { people::drummer(brush, *kHouseInks[house], true); });
}

// The roofs have an ink of their own and are not looked up by house, so the version without a
// house can pass kAnyHouse, which goes to ofHouse alone.
void siege(Brush& brush, int house, const Ink& roofs) {
    // Its land lies far behind the smoke.
    brush.soft(1.6f, [&] {
        sky(brush, 0x2a1a48, 0xe8683a, {100, 50}, 0xffb05a);
        mountains(brush, 23, 72, 20, 0x7a3c50, 0x8a4040);
    });
    ground(brush, 68, 3, 0x5c5c38, 0x242c20);
    // It burns behind the walls.
    glow(brush, {104, 46}, 66, 0xff8a3a, 0.8f);
    // Each column of smoke leans to the right and widens as it rises. The top puff of the first
    // one lies at 92 + 38 * 0.45 = 109.1 and is 17.9 in half its width, against 7 for the lowest.
    for (const Point at : {Point{92, 40}, Point{112, 34}, Point{126, 46}}) {
        for (const float up : {6.0f, 15.0f, 26.0f, 38.0f})
            brush.ellipse(at + Point{up * 0.45f, -up}, 5 + up * 0.34f, 5 + up * 0.24f)
                .fillOut(0x2a1a24, 0x2a1a24, 0.75f, 0);
    }
    // These two fires come before the castle and burn behind its walls. The small one after it
    // burns in front of them.
    light::fire(brush, {93, 60}, 11, 28);
    light::fire(brush, {116, 60}, 13, 34);
    brush.lit(
        [&] {
            stand(brush, {106, 85}, 84, [&] { building::castle(brush, roofs); });
        },
        [&] {
            brush.box({kLeft, 0, kWidth, 100}).fillDown(0x4a1a3a, 0x2a1230, 0.3f);
            brush.gleam({0.2f, -1}, 0xffb05a, 0.8f);
        });
    light::fire(brush, {130, 62}, 5, 10);
    // This ground begins at 82 and covers the foot of the castle at 85, so that the castle stands
    // behind the rise.
    ground(brush, 82, 2, 0x88884c, 0x20301c);
    // One Hour serves both the catapult and the men, so that they stand in the same light.
    constexpr Hour kBeforeFire{0x2c1030, 0.16f, 0xffb860, 1};
    brush.lit(
        [&] {
            brush.within({-6, 44, 42, 42}, [&] { engine::thrownCatapult(brush, kWood); });
        },
        [&] {
            // The box is larger than the square of the catapult, which runs from -6 to 36, so that
            // an arm reaching out of it is shaded too.
            brush.box({-20, 20, 70, 80}).fill(kBeforeFire.shade, kBeforeFire.depth);
            brush.gleam({0.8f, -0.3f}, kBeforeFire.light, 0.8f);
        });
    // A burning stone is on its way.
    constexpr Point kStone{66, 18};
    // The trail runs from the stone back towards the catapult and thins out on the way. The glow
    // and the stone follow, so that its thick end disappears under them.
    brush.soft(1.2f, [&] { brush.sweep({kStone, {48, 17}, {29, 29}, {20, 47}}, 5, 1).fill(0xff8a30, 0.6f); });
    glow(brush, kStone, 16, 0xffa040, 0.9f);
    brush.circle(kStone, 3.2f).fillOut(0xfff4c0, 0xff8020);
    company(brush, kBeforeFire,
            {{{50, 90}, 21, backdrop::ofHouse(kGuard + kNeighbour, house), Banner},
             {{38, 93}, 22, backdrop::ofHouse(kAxeman, house), Strikes},
             {{62, 93}, 22, backdrop::ofHouse(kGuard, house), Strikes},
             {{74, 91}, 21, backdrop::ofHouse(kArcher + 2 * kNeighbour, house), Stands}});
}

void siege(Brush& brush) {
    siege(brush, backdrop::kAnyHouse, kRuby);
}

void outpost(Brush& brush) {
    scenery::openLand(brush, table::kHarvest, 3);
    for (const float x : {8.0f, 26.0f, 124.0f, 142.0f, 166.0f, 196.0f})
        stand(brush, {x, 82 + 2 * std::sin(x)}, 22, [&] { plant::pine(brush); });
    // Here the tower alone is put at eye level; the land, the pines and the man stay outside the
    // call.
    scenery::atEyeLevel(brush, [&] { stand(brush, {66, 97}, 76, [&] { building::tower(brush); }); });
    // He looks out for whoever comes.
    company(brush, {0x3a2c5a, 0.12f, 0xffe8b0, 1}, {{{104, 98}, 24, 4, Stands}});
}

void lordship(Brush& brush, int house) {
    sky(brush, 0x28408a, 0xffb870, {72, 50}, 0xffe6a0);
    clouds(brush, 5, 0xffd0a0, 0x5a5aa0);
    mountains(brush, 9, 72, 26, 0x8a7cb8, 0xd8988c);
    ground(brush, 70, 2.4f, 0xa6a458, 0x4c5c30);
    glow(brush, {72, 52}, 60, 0xffe0a0, 0.6f);
    constexpr Hour kHour{0x3a2450, 0.14f, 0xffd890, 1};
    brush.lit(
        [&] {
            // The roofs take the ink of the same house as the banner bearers, so house must be a
            // valid index into kHouseInks.
            stand(brush, {116, 86}, 64, [&] { building::castle(brush, *kHouseInks[house]); });
        },
        [&] {
            // The castle gets no shade, only a gleam from the upper left, where the sun stands at
            // 72.
            brush.gleam({-0.6f, -0.4f}, 0xffd890, 0.7f);
        });
    company(brush, kHour,
            {{{10, 86}, 38, backdrop::ofHouse(backdrop::kGuard, house) + kNeighbour, Banner},
             {{28, 90}, 42, backdrop::ofHouse(backdrop::kGuard, house), Banner}});
    // The bushes and the grass come after the men and overlap the foreground, as they stand lower
    // than the men's feet at 86 and 90.
    for (const float x : {-8.0f, 44.0f, 98.0f, 146.0f}) stand(brush, {x, 95}, 12, [&] { plant::bush(brush); });
    grass(brush, 0x2c3a1c);
}

void skirmish(Brush& brush, int house) {
    // The house is settled once, and the second axeman is made from this number by adding a
    // neighbour.
    const int axeman = backdrop::ofHouse(kAxeman, house);
    redStorey(brush);
    // The man in the distance has a company of his own because his shade is deeper, 0.1 against
    // 0.06, which sets him back.
    company(brush, {0x2a1c3a, 0.1f, 0xffc070, -1}, {{{20, 92}, 52, axeman + kNeighbour, Strikes}});
    company(brush, {0x2a1c3a, 0.06f, 0xffc070, -1},
            {{{110, 95}, 64, kRebel, Strikes, true}, {{54, 97}, 66, axeman, Strikes}});
}

void skirmish(Brush& brush) {
    skirmish(brush, backdrop::kAnyHouse);
}

void archery(Brush& brush, int house) {
    const int archer = backdrop::ofHouse(kArcher, house);
    glacis(brush);
    // The target stands to the right of both archers, who are not turned and so face it.
    stand(brush, {122, 90}, 170, [&] { prop::target(brush, {50, 100}); });
    company(brush, {0x24406a, 0.04f, 0xffe6b0, -1},
            {{{74, 88}, 50, archer + kNeighbour, Strikes}, {{38, 96}, 62, archer, Strikes}});
}

void archery(Brush& brush) {
    archery(brush, backdrop::kAnyHouse);
}

void ridersAtDawn(Brush& brush) {
    scenery::country(brush, nullptr, table::kHarvest, 1);
    // The far rider is listed before the near one, who is larger and may cover him.
    company(brush, {0x24406a, 0.04f, 0xffe6b0, -1},
            {{{116, 86}, 46, kRider + kNeighbour}, {{60, 97}, 64, kRider, Strikes}});
}

}  // namespace place
