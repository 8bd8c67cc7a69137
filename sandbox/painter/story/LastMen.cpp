/*
 * Paints the people of one evening: soldiers and villagers in small groups, a boy with a flag, and
 * a lord on horseback. The groups go to backdrop::company as lists of places, sizes and kinds on a
 * square of 100 units, while the boy and the rider are built as sculptures. Both of these start
 * from ready-made looks, which must be changed before a pose or a body is made from them. kEvening
 * lights the groups and the rider alike, and the boy and the lord bear the same sun.
 */
#include "sandbox/painter/story/LastMen.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

namespace siege {

namespace {

using backdrop::Figure;
using people::Pose;
using sculpture::Place;

/// The village lights them.
constexpr backdrop::Hour kEvening{0x2a2c64, 0.3f, 0xffc080, -1};

/// That of the tower: nobody has chosen a house yet.
void sunOfFlag(Brush& brush, const Ink& /*cloth*/) {
    brush.star({50, 50}, 12, 46, 28).shade(kGold);
    brush.circle({50, 50}, 24).fillOut(0xfffbe0, 0xffc040).line(kGold.dark, 2);
}

}  // namespace

void boyWithFlag(Brush& brush) {
    Looks boy = people::soldierOf(backdrop::kGuard);
    boy.cast = Looks::Cast::Boyish;
    boy.age = Looks::Age::Young;
    boy.build = Looks::Build::Slight;
    boy.beard = Looks::Beard::Shaven;
    boy.hairInk = &kRed;
    boy.mark = Looks::Mark::Freckles;
    boy.mood = Looks::Mood::Smile;
    boy.headgear = Looks::Headgear::KettleHat;
    boy.gear = &kSteel;
    boy.tool = Looks::Tool::Banner;
    boy.flag = &kSapphire;
    boy.beast = sunOfFlag;
    boy.isAfar = true;
    sculpture::Bones bones = sculpture::poseOf(boy);
    // He is caught in the middle of a step: the left foot is 18 in front, the right one 18 behind
    // and 6 off the ground.
    bones.step(sculpture::Side::Left, Place({-9, 0, 18}));
    bones.step(sculpture::Side::Right, Place({9, 6, -18}));
    bones.moveTo(Place().at({}, {.aside = -34}));
    sculpture::Sculpture sculpture;
    sculpture::legs(sculpture, bones, boy);
    sculpture::torso(sculpture, bones, boy);
    for (const sculpture::Side side : sculpture::kSides) sculpture::arm(sculpture, bones, boy, side);
    sculpture::tool(sculpture, bones, boy);
    // Marks where the parts of the head begin. Legs, torso, arms and banner must be added before
    // it, or they would grow with the head.
    const size_t head = sculpture.count();
    sculpture::head(sculpture, bones, boy);
    sculpture::hair(sculpture, bones, boy);
    const size_t helmet = sculpture.count();
    sculpture::headgear(sculpture, bones, boy);
    // The helmet's parts come after both marks, so they grow twice, by 1.35 and then with the head
    // by 1.6, which makes about 2.16 in all.
    sculpture.enlarge(helmet, bones.head.out({0, 14, 0}), 1.35f);
    sculpture.enlarge(head, bones.head.out({0, -15, -2}), 1.6f);
    const Point foot{0.5f * brush.width(), 0.93f * brush.height()};
    brush.ellipse(foot, 0.16f * brush.width(), 0.02f * brush.height()).fillOut(0x1c2a44, 0x1c2a44, 0.6f, 0);
    // 200 units of the sculpture take 72 percent of the brush's height: at a height of 500 the
    // scale is 1.8.
    sculpture.paint(brush, foot, 0.72f * brush.height() / 200);
}

void lastMen(Brush& brush, int group) {
    const float unit = brush.height() / 100;
    // Each man is one of five variants of his kind, and neighbours in a group get different steps.
    // In group 3 the steps are 3, 4 and 0, and group 8 has the same again. The group must not be
    // negative, or the remainder would be so, too.
    const auto who = [group](int kind, int man) { return kind + (group + man) % 5 * people::kNeighbour; };
    // Leaves before the square is set up, because the boy is measured by the brush's own width and
    // height.
    if (group == 0) return boyWithFlag(brush);
    brush.within({0, 0, 100 * unit, 100 * unit}, [&] {
        if (group == 1)
            return backdrop::company(brush, kEvening,
                                     {{{66, 92}, 62, who(backdrop::kArcher, 0), Pose::Reels, true},
                                      {{50, 95}, 62, who(backdrop::kAxeman, 1), Pose::Stands, true}});
        // Listed from the farthest to the nearest: the feet go down from 86 to 96 while the sizes
        // grow from 58 to 62.
        backdrop::company(brush, kEvening,
                          {{{66, 86}, 58, who(backdrop::kArcher, 0), Pose::Stands, true},
                           {{36, 90}, 60, who(backdrop::kGuard, 1), Pose::Stands, true},
                           {{88, 96}, 62, who(backdrop::kAxeman, 2), Pose::Stands, true}});
    });
}

void lordInSnow(Brush& brush) {
    sculpture::Warrior lord{.looks = people::looksOfCommander(),
                            .calling = sculpture::Calling::Hero,
                            .pose = Pose::Stands,
                            .aside = 40,
                            .gait = sculpture::Horse::Gait::Walks};
    lord.looks.cape = &kSapphire;
    lord.looks.beast = sunOfFlag;
    lord.looks.mood = Looks::Mood::Firm;
    // The height is 120 units but the rider's square only 100, so 20 units stay free above it.
    const float unit = brush.height() / 120;
    const Rect place{0, 20 * unit, 100 * unit, 100 * unit};
    brush.ellipse({place.x + 48 * unit, place.top() - 6 * unit}, 36 * unit, 5 * unit)
        .fillOut(0x14183c, 0x14183c, 0.7f, 0);
    brush.lit(
        [&] {
            brush.within(place, [&] {
                // Turns the rider round, and with him his foot point: 46 becomes 54.
                brush.mirrored(50, [&] {
                    sculpture::Sculpture sculpture;
                    sculpture::warrior(sculpture, lord);
                    sculpture.paint(brush, {46, 95}, 0.46f);
                });
            });
        },
        [&] {
            // The shade and the light come from kEvening, as for the groups, but have to be laid
            // on here since no company is called.
            brush.box(brush.all()).fill(kEvening.shade, kEvening.depth);
            brush.gleam({-1.4f, -0.8f}, kEvening.light, 0.75f);
        });
}

void villagersWait(Brush& brush) {
    const float unit = brush.height() / 100;
    brush.within({0, 0, 100 * unit, 100 * unit}, [&] {
        backdrop::company(
            brush, kEvening,
            {{{26, 88}, 56, 3, Pose::Torch}, {{58, 90}, 54, 8, Pose::Cheers}, {{92, 94}, 58, 0, Pose::Torch}});
    });
}

}  // namespace siege
