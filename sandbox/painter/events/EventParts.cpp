/*
 * Paints the pieces that several scenes share: skies, floors, carpets, a sun, a vaulted hall, rows
 * of townspeople and strewn paper. Places and sizes are in the units of a scene, which is 100 high
 * and goes on to both sides, so broad fills run from kLeft to kRight. Nothing is kept between
 * calls: strokes go straight onto the brush and later ones cover earlier ones, so a scene calls
 * these from back to front.
 */
#include "sandbox/painter/events/EventParts.h"

#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

void sky(Brush& brush, uint32_t top, uint32_t horizon, Point light, uint32_t color) {
    const Rect above{kLeft, kPageTop, kRight - kLeft, 0.5f - kPageTop};
    // Ends at 0.5 instead of 0, so that it overlaps the scene's own sky and no seam shows. Its
    // last colour is the top that this sky is painted with.
    brush.box(above).fillDown(mixed(top, 0x0a0c2c, 0.5f), top);
    backdrop::sky(brush, top, horizon, light, color);
}

void floor(Brush& brush, float top, uint32_t light, uint32_t dark, Laid laid) {
    const Rect area{kLeft, top, kRight - kLeft, kPageFoot - top};
    if (!brush.reaches(area)) return;
    constexpr float kLit = 110;
    brush.box(area).fill(dark);
    brush.box({kLeft, top, kRight - kLeft, kLit}).fillDown(mixed(dark, light, 0.5f), dark);
    // The light is not clipped to the floor: it reaches up to 54 units above top and so falls on
    // the foot of the wall too. The joints that follow are clipped.
    brush.ellipse({kMiddle, top + 16}, 130, 70).fillOut(light, light, 0.8f, 0);
    brush.box(area).inside([&] {
        const Point end{kMiddle, top - 26};
        laid == Laid::Boards ? relief::floorboards(brush, area, end, 130) : relief::slabs(brush, area, end, 190);
    });
}

void carpet(Brush& brush, float top, float width, const Ink& cloth) {
    const float foot = width * 5.4f;
    const auto strip = [&](float share) {
        brush.polygon({{kMiddle - share * width / 2, top},
                       {kMiddle + share * width / 2, top},
                       {kMiddle + share * foot / 2, kPageFoot},
                       {kMiddle - share * foot / 2, kPageFoot}});
    };
    // The gold strip comes first and the cloth covers nine tenths of it. With a width of 26, a
    // border of 1.3 units is left on both sides at the top, and one of about 7 at the foot, where
    // the carpet is 140.4 wide.
    strip(1);
    brush.fillDown(kGold.light, kGold.dark);
    strip(0.9f);
    brush.fillDown(cloth.light, cloth.dark).lay(grain::stone(), 0.2f);
}

void merchant(Brush& brush) {
    constexpr Looks kMerchant{
        {Looks::Sex::Man, Looks::Age::Grown, Looks::Mood::Laugh, Looks::Build::Strong, &kTanned, Looks::Mark::Unhurt,
         Looks::Cast::Round, Looks::Pose::Watching, 2, 4},
        {Looks::Hair::Short, &kCoal, Looks::Headgear::FeatherCap, &kSapphire, Looks::Beard::Moustache},
        {&kWine, &kGold, Looks::Chest::Robe}};
    Looks looks = kMerchant;
    looks.gesture = Looks::Gesture::Invites;
    figure::paint(brush, looks);
}

void sun(Brush& brush, Point at, float size) {
    glow(brush, at, 3.4f * size, 0xfff0c8, 0.85f);
    brush.soft(1, [&] { brush.circle(at, size).fillOut(0xffffff, 0xfff2cc); });
}

void vault(Brush& brush, const Ink& ink) {
    brush.box({kLeft, kPageTop, kRight - kLeft, 100 - kPageTop})
        .fillAlong({0, -60}, ink.dark, {0, 100}, ink.middle)
        .lay(grain::stone(), 0.16f);
    constexpr std::array kPillars{-84.0f, -30.0f, 22.0f, 122.0f, 176.0f, 230.0f, 284.0f};
    for (size_t i = 1; i < kPillars.size(); ++i) {
        const float width = kPillars[i] - kPillars[i - 1];
        // The rounding takes half the width off both ends, so the straight sides run from -58 to
        // 84 whatever the width. The middle arch, 100 wide between 22 and 122, therefore rises to
        // -108, its neighbours only to about -85. The pillars come later and cover the joints.
        const Rect arch{kPillars[i - 1], -58 - width / 2, width, 142 + width};
        brush.box(arch, width / 2).fillAlong({0, arch.y}, ink.dark, {0, 84}, mixed(ink.middle, ink.light, 0.25f));
        brush.box(arch, width / 2).line(mixed(ink.middle, ink.light, 0.3f), 5).line(ink.dark, 0.8f);
    }
    for (const float x : kPillars) {
        brush.box({x - 7, -60, 14, 144})
            .fillAlong({x - 7, 0}, mixed(ink.middle, ink.light, 0.45f), {x + 7, 0}, ink.dark);
        for (const float y : {-63.0f, 79.0f})
            brush.box({x - 9, y, 18, 5}, 1).shade({ink.light, ink.middle, ink.dark}, 0.6f);
    }
    glow(brush, {kMiddle, 44}, 90, ink.light, 0.8f);
}

void crowd(Brush& brush, float foot, float high, float gap) {
    std::vector<Figure> people;
    for (const float x : steps(kLeft, kRight, 7)) {
        // Counts the people already in the row, not the steps, so the gap does not disturb the
        // order 0, 5, 4, 3, 2, 1. Numbers 1 and 4 stand, which makes every third one look on.
        const int who = static_cast<int>(people.size() * 5 % 6);
        const float shift = 1.4f * std::sin(3 * x);
        // They are of all sizes, and some only look on.
        const float size = high * (0.9f + 0.14f * std::sin(2 * x));
        if (std::abs(x - kMiddle) > gap)
            people.push_back({{x + shift, foot + shift}, size, who, who % 3 == 1 ? Stands : Cheers, x > kMiddle});
    }
    company(brush, {0x3a3a6a, 0.3f, 0xffe0b0}, people);
}

void confetti(Brush& brush) {
    Dice dice(41);
    constexpr uint32_t kPapers[] = {0xffeaa3, 0xff8f7e, 0x8cc4ff, 0xa5ec85, 0xd9a6ff};
    for (int i = 0; i < 170; ++i) {
        // Braces draw x before y. One more draw anywhere in this loop would move the papers that
        // come after it.
        const Point at{dice.between(kLeft, kRight), dice.between(0, 90)};
        brush.turned(at, dice.between(0, 180), [&] { brush.box({at.x, at.y, 2, 1}).fill(dice.pick(kPapers)); });
    }
}

}  // namespace event
