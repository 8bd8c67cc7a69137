/*
 * Paints the pictures around offers: packs of diamonds, their seller, panels, doors, a throne and
 * the scenery behind them. Functions that take a Subject mostly measure the brush and lay out by
 * shares of its width and height, while houseFront, limelight and tent work in page units alone.
 * The Subject chooses the pack through its number, or the colours and the state of a door through
 * its ink. Where texts will stand, a plain colour is faded over the finished scene, so those veils
 * have to come after what they calm.
 */
#include "sandbox/painter/events/EventScenes.h"

#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventParts.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Outdoors.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

void diamonds(Brush& brush, const Subject& subject) {
    constexpr std::array kStones{1, 3, 5, 8};
    // Numbers below zero count as zero. From there 0 to 3 give 1, 3, 5 or 8 stones, 4 the purse, 5
    // the chest, and 6 or more the chest with a heap.
    const auto number = static_cast<size_t>(std::max(subject.number, 0));
    constexpr size_t kPurse = kStones.size();
    const float h = brush.height();
    // A square as high as the brush, centred across it; inside, 100 units are its full height.
    brush.within({0.5f * (brush.width() - h), 0, h, h}, [&] {
        if (number < kPurse) return stand(brush, {50, 100}, 118, [&] { carving::diamonds(brush, kStones[number]); });
        if (number == kPurse) return stand(brush, {50, 100}, 86, [&] { carving::purseOfDiamonds(brush); });
        // The largest pack doesn't fit into its chest.
        if (number > kPurse + 1) stand(brush, {50, 76}, 100, [&] { carving::diamonds(brush, 8); });
        carving::diamondChest(brush);
    });
}

void seller(Brush& brush, const Subject& /*subject*/) {
    const float h = brush.height();
    // One unit is h / 100, so this left edge brings kMiddle, not 50, to the middle of the brush.
    // throneHall, throne and treasury shift their scenes in the same way.
    brush.within({brush.width() / 2 - h * kMiddle / 100, 0, h, h}, [&] {
        brush.within({kMiddle - 54, -15, 108, 108}, [&] { merchant(brush); });
        stand(brush, {8, 104}, 76, [&] { carving::diamondChest(brush); });
        stand(brush, {136, 104}, 76, [&] { carving::diamonds(brush, 5); });
    });
}

void counter(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // The ink must be set, as it is read without a check; wish, treasury and treasuryShelf need it
    // too.
    const Ink& ink = *subject.row.ink;
    const Rect frame{3, 3, w - 6, h - 6};
    const Point light{0.76f * w, 0.5f * h};
    brush.box(frame, 12);
    // Clips to the rounded box set just before, so a path drawn between the two calls would change
    // the clip.
    brush.inside([&] {
        brush.box(frame).fillDown(ink.dark, 0x0a0d22);
        brush.circle(light, 0.9f * h).fillOut(ink.light, ink.middle, 0.85f, 0);
        brush.star(light, 14, 2.4f * h, 0.2f * h).fill(0xffffff, 0.11f);
        brush.circle(light, 0.45f * h).fillOut(0xffffff, ink.light, 0.75f, 0);
        // Calm below the texts.
        brush.box({0, 0, 0.6f * w, h}).fillAlong({0.42f * w, 0}, 0x0a0d22, {0.6f * w, 0}, 0x0a0d22, 0.66f, 0);
    });
    surface::inlay(brush, frame, 12);
}

void throneHall(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    // The hall ends at 0.46 of the height, but the paper below is opaque from 0.42 on, so its
    // lower edge doesn't show.
    const float high = 0.46f * h;
    constexpr uint32_t kSheet = kPaper.light;
    brush.box(brush.all()).inside([&] {
        brush.within({w / 2 - high * kMiddle / 100, 0, high, high}, [&] {
            vault(brush, {0xd9a6ff, 0x5a3a9a, 0x1c1040});
            floor(brush, 82, 0x9a7ad0, 0x1c1040);
        });
        // Texts stand above the throne, and much of them below it.
        brush.box({0, 0, w, 0.3f * h}).fillAlong({0, 0.18f * h}, kSheet, {0, 0.3f * h}, kSheet, 0.95f, 0);
        brush.box({0, 0.35f * h, w, 0.65f * h}).fillAlong({0, 0.35f * h}, kSheet, {0, 0.42f * h}, kSheet, 0, 1);
    });
}

void throne(Brush& brush, const Subject& /*subject*/) {
    const float w = brush.width();
    const float h = brush.height();
    brush.within({w / 2 - h * kMiddle / 100, 0, h, h}, [&] {
        glow(brush, {kMiddle, 50}, 50, 0xffe4b0, 0.8f);
        stand(brush, {kMiddle, 97}, 98, [&] { carving::throne(brush); });
        // Guards keep it free for the lord.
        const auto guard = [&] { brush.within({-17, 22, 80, 80}, [&] { people::sentry(brush, false); }); };
        guard();
        brush.mirrored(kMiddle, guard);
    });
}

void dayDoor(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // Compares addresses, not colours: the door is shut for kWood itself, lit for kGold itself,
    // and open but dark for anything else.
    const bool isShut = subject.row.ink == &kWood;
    const bool isLit = subject.row.ink == &kGold;
    // Sets a path for the caller to fill, clip or line. It runs past the lower edge, so the
    // rounded corners down there stay out of sight. The radius shrinks with the inset and keeps
    // the rings parallel: at a width of 150, insets 4 and 15 give radii 65 and 54.
    const auto arch = [&](float in) -> Brush& { return brush.box({in, in, w - 2 * in, h + 80}, w / 2 - in - 6); };
    arch(4).shade(isLit ? kGold : kStone, 2);
    arch(15);
    brush.inside([&] {
        if (isShut) {
            brush.box({0, 0, w, h}).fillDown(kWood.light, kWood.dark);
            for (float x = 15; x < w; x += 20) brush.path({{x, 0}, {x, h}}).line(kWood.dark, 2.4f);
            for (const float y : {42.0f, 126.0f}) brush.box({10, y, w - 20, 9}).shade(kIron, 1);
        } else if (isLit) {
            brush.box({0, 0, w, h}).fillDown(0xfffbe0, 0xffa832);
            brush.star({w / 2, 0.46f * h}, 14, h, 0.2f * w).fill(0xffffff, 0.5f);
        } else {
            brush.box({0, 0, w, h}).fillDown(0x1c1424, 0x4a3440);
        }
        // Its wings stand open.
        if (isShut) return;
        for (const float side : {-1.0f, 1.0f}) {
            const float x = w / 2 + side * (w / 2 - 15);
            // A wing goes from the edge of the opening 15 inwards, and its top drops from 20 to 42
            // on the way, which makes it look swung open. The left one spans 15 to 30.
            brush.polygon({{x, 20}, {x - side * 15, 42}, {x - side * 15, h}, {x, h}}).shade(kWood, 1.4f);
        }
    });
    // The arch is set anew, since the drawing inside has replaced the path.
    arch(15).line(0x1c1420, 2.4f);
    brush.box({7, h - 37, w - 14, 34}, 5).fillDown(isLit ? 0x2f6a24 : 0x232a4c, isLit ? 0x174012 : 0x11152c);
    brush.box({7, h - 37, w - 14, 34}, 5).line(kGold.middle, 2);
}

void houseFront(Brush& brush) {
    sky(brush, 0x1a1c4e, 0xe07a70, {20, 40}, 0xffb080);
    const float top = 6;
    // The wall covers the sky from 6 down, so only a strip of sky remains above it.
    brush.box({kLeft, top, kRight - kLeft, kPageFoot - top})
        .fillAlong({0, top}, 0x6a4a6e, {0, 100}, 0x2c2044)
        .lay(grain::stone(), 0.2f);
    Dice dice(12);
    int course = 0;
    for (const float y : steps(top, 128, 3.1f)) {
        // Every second course moves by 3.5, half of the 7 from brick to brick, so the joints don't
        // line up. Bricks of 6.6 by 2.7 on a raster of 7 by 3.1 leave joints of 0.4.
        const float from = course++ % 2 == 0 ? 0 : 3.5f;
        for (const float x : steps(kMiddle - 49 + from, kMiddle + 49, 7))
            brush.box({x, y, 6.6f, 2.7f}, 0.5f)
                .fill(dice.share() < 0.5f ? 0x8a6488 : 0x4a3464, dice.between(0.15f, 0.5f));
    }
    glow(brush, {kMiddle, 50}, 56, 0xffb06a, 0.28f);
    brush.box({kLeft, top - 1, kRight - kLeft, 2}).shade(kGold, 0.4f);
}

void wish(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Ink& ink = *subject.row.ink;
    const Rect plate{3, 3, w - 6, h - 6};
    // The clip is needed because the light reaches past the plate: centred at 0.19 of the width
    // with a radius of 0.27, it begins at -0.08. The rim is lined afterwards, outside the clip,
    // and so keeps its full breadth.
    brush.box(plate, 22).inside([&] {
        brush.box(plate).fillDown(ink.dark, 0x0a0d22, 0.94f);
        brush.circle({0.19f * w, 0.5f * h}, 0.27f * w).fillOut(ink.light, ink.middle, 0.9f, 0);
    });
    brush.box(plate, 22).line(ink.light, 2.4f, 0.7f);
}

void treasury(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const uint32_t night = subject.row.ink->dark;
    const float cave = 1.1f * h;
    brush.within({0.73f * w - cave * kMiddle / 100, 0, cave, cave}, [&] { emptyGemCave(brush); });
    const Point foot{0.73f * w, 0.97f * h};
    // The heaps stand at 0.56 and 0.9 of the width, evenly about the cave's middle at 0.73. Their
    // feet at 0.97 of the height sink into the dark that rises from 0.9.
    for (const float side : {-0.17f, 0.17f})
        stand(brush, {foot.x + side * w, foot.y}, 0.56f * h, [&] { carving::diamonds(brush, 5); });
    // Three veils of the same night hide the cave's borders on the left, above and below. The last
    // is one taller than it needs to be, so rounding can't leave a bright line at the bottom.
    brush.box({0, 0, 0.62f * w, h}).fillAlong({0.3f * w, 0}, night, {0.62f * w, 0}, night, 0.9f, 0);
    brush.box({0, 0, w, 0.2f * h}).fillAlong({0, 0}, night, {0, 0.2f * h}, night, 1, 0);
    brush.box({0, 0.9f * h, w, 0.1f * h + 1}).fillAlong({0, 0.9f * h}, night, {0, h}, night, 0, 1);
}

void treasuryShelf(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float plank = 0.52f * h;
    brush.circle({w / 2, 0.34f * h}, 0.5f * w).fillOut(subject.row.ink->light, subject.row.ink->middle, 0.85f, 0);
    surface::plank(brush, {0, plank - 5, w, 13});
    // The shadow starts where the plank ends, 8 below its line, and is gone 14 further down. At a
    // height of 200 the plank covers 99 to 112 and the shadow 112 to 126.
    brush.box({0, plank + 8, w, 14}).fillAlong({0, plank + 8}, 0, {0, plank + 22}, 0, 0.5f, 0);
}

void limelight(Brush& brush) {
    constexpr Point kSun{92, 40};
    sky(brush, 0x8a3c72, 0xf89a58, kSun, 0xffd898);
    brush.circle(kSun, 19).fillOut(0xfff0c0, 0xffc070);
    // Mountains come after the sun and may hide part of it; each ground then covers the lower part
    // of what lies behind.
    mountains(brush, 14, 78, 16, 0xa85a50, 0x7a3a48);
    ground(brush, 72, 4, 0xd89050, 0x7a3c30);
    ground(brush, 84, 3, 0xa85c38, 0x3a1420);
}

void tent(Brush& brush) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 110 - kPageTop}).fillAlong({0, 0}, 0x5a2058, {0, 110}, 0x10061a);
    glow(brush, {kMiddle, 36}, 66, 0xffa04a, 0.75f);
    brush.box({kLeft, 44, kRight - kLeft, 1.6f}).shade(kWood, 0.5f);
    // The first entry names its type, and the bare braces after it take theirs from it, so it has
    // to stay spelled out.
    for (const Strewn& one : {Strewn{{38, 44}, carving::trophy},
                              {{50, 44}, carving::purseOfDiamonds},
                              {{95, 44}, carving::purseOfCoins},
                              {{107, 44}, carving::crown}})
        stand(brush, one.at, 12, [&] { one.thing(brush); });
    brush.within({kMiddle - 30, -1, 60, 60}, [&] { merchant(brush); });
    int stripe = 0;
    for (const float x : steps(kMiddle - 60, kMiddle + 60, 12)) {
        const Ink& cloth = stripe++ % 2 == 0 ? kAmethyst : kGold;
        // All stripes meet at one point far above, at -80, and so widen downwards. Each ends in a
        // tip that hangs 2.5 below its corners.
        brush.polygon({{kMiddle, -80}, {x, 13}, {x + 6, 15.5f}, {x + 12, 13}}).shade(cloth, 0.4f);
    }
    // Texts stand on the cloth, which is dark but for its hem.
    constexpr uint32_t kDusk = 0x34124e;
    constexpr float kDeep = 0.66f;
    // Two boxes that meet at 0 share kDusk and kDeep, so no seam shows: the upper is even, the
    // lower fades out by 16, just past the tips of the hem at 15.5.
    brush.box({kLeft, kPageTop, kRight - kLeft, -kPageTop}).fill(kDusk, kDeep);
    brush.box({kLeft, 0, kRight - kLeft, 16}).fillAlong({0, 0}, kDusk, {0, 16}, kDusk, kDeep, 0);
    for (const float x : {kMiddle - 34, kMiddle + 34}) {
        // Lanterns follow the dusk, which would otherwise dim them.
        glow(brush, {x, 20}, 16, 0xffd070, 0.8f);
        stand(brush, {x, 24}, 10, [&] { emblem::lantern(brush); });
    }
    // The counter on which his chests stand.
    constexpr float kCounter = 69;
    const Rect front{kLeft, kCounter, kRight - kLeft, kPageFoot - kCounter};
    brush.box(front).fillAlong({0, kCounter}, 0x7a3c22, {0, 110}, 0x562a1c).lay(grain::uprightWood(), 0.3f);
    for (const float x : steps(kMiddle - 60, kMiddle + 61, 15))
        brush.path({{x, kCounter}, {x, 140}}).line(0x1a0a0c, 0.5f, 0.6f);
    // This shade reaches from 73 to 80, right below the counter's top, which covers 66 to 73 and
    // is laid next. The gold strip then hides the seam between them.
    brush.box({kLeft, kCounter + 4, kRight - kLeft, 7}).fillDown(0, 0, 0.45f);
    brush.box({kLeft, kCounter - 3, kRight - kLeft, 7}).fillDown(0xe0a060, 0x9a5a30).lay(grain::wood(), 0.3f);
    brush.box({kLeft, kCounter + 3, kRight - kLeft, 1.6f}).shade(kGold, 0.4f);
}

}  // namespace event
