/*
 * Builds the table rows for the town view and the land around it: the bars and buttons of its
 * screen, people in the streets, signs of a siege, and the large backgrounds. Small adapters turn
 * painters from other modules into the form a row needs, fixing their choices as template
 * arguments and passing on the subject's number as a step or variant. Street figures go through
 * finely(), while the backgrounds are cut into strips that must meet. Smoke, dusk, apple and fish
 * are drawn here directly. city() only collects the rows and paints nothing.
 */
#include <algorithm>
#include <cmath>

#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/town/StreetLife.h"
#include "sandbox/painter/town/Townsfolk.h"

namespace table {

namespace {

using townsfolk::Deed;
using townsfolk::Who;

/// Small people have fine lines.
void finely(Brush& brush, const std::function<void()>& paint) {
    constexpr int kFiner = 3;
    // Inside this frame places count in hundredths of the picture instead of pixels, so the
    // painters below can say {50, 94} without knowing its size.
    brush.finely(kFiner, [&] { brush.within(brush.all(), paint); });
}

// Draws as finely as the street people but without their frame of hundredths, so people::monument
// gets the brush in the picture's own measure.
void monument(Brush& brush, const Subject& subject) {
    constexpr int kFiner = 3;
    brush.finely(kFiner, [&] { people::monument(brush, subject.number); });
}

// Shared by the walkers and their separate shadow; with two different heights the shadow would no
// longer fit the figure.
constexpr float kWalkerHigh = 78;

/// On his way to the lower right or, turned round, to the upper right. His shadow doesn't turn with him.
template <Who kWho, Deed kDeed, bool kComes>
void walking(Brush& brush, const Subject& subject) {
    // The two directions lie 44 to either side of 90, so coming and going are mirror images of
    // each other.
    constexpr float kAside = kComes ? 46 : 134;
    finely(brush, [&] { townsfolk::paint(brush, {50, 94}, kWalkerHigh, {kWho, kDeed, subject.number, kAside}); });
}

// The shadow is a picture of its own, centred at {50, 50}, while a walker is placed at {50, 94}.
// Whoever lays one under the other has to allow for these 44 hundredths, about 38 of the 86
// pixels.
void shadow(Brush& brush, const Subject&) {
    finely(brush, [&] { townsfolk::throwShadow(brush, {50, 50}, kWalkerHigh); });
}

// The scene is a template argument, so each one yields a plain function of the form that a row
// takes as its painter. The subject's number becomes the step of the movement.
template <void (*kScene)(Brush& brush, int step)>
void inTheStreet(Brush& brush, const Subject& subject) {
    finely(brush, [&] { kScene(brush, subject.number); });
}

// Growth is fixed at compile time because a sign receives nothing but the brush; each stage of the
// town thus needs its own instance and its own rows.
template <int Growth>
void town(Brush& brush) {
    scenery::town(brush, Growth);
}
// Left and right are cut from the same painting, 2304 wide: the left row shows 2048 from 0 on, the
// right row the remaining 256 from 2048 on. Change the widths in the rows together with these
// numbers, or the halves no longer meet.
template <int Growth>
constexpr auto kLeftTown = part<town<Growth>, 2304, 0, 2>;
template <int Growth>
constexpr auto kRightTown = part<town<Growth>, 2304, 2048, 2>;

void besiegers(Brush& brush, const Subject& subject) {
    scenery::besiegers(brush, subject.number);
}

/// Black smoke that rises from its foot and drifts to the right, red where the fire is.
void menacingSmoke(Brush& brush, const Subject&) {
    // More puffs make the column denser, and also move the red, since the colour depends on a
    // puff's share of the height.
    constexpr int kPuffs = 26;
    const float high = brush.height();
    const float broad = brush.width();
    // Counts down from the top so that lower puffs, smaller and more opaque, are painted over the
    // higher ones.
    for (int i = kPuffs - 1; i >= 0; --i) {
        // Runs from 0 at the foot to 25/26 at the top, never quite 1, so even the highest puff
        // keeps a trace of opacity, about 0.06.
        const float up = static_cast<float>(i) / kPuffs;
        // Sines of the index scatter the puffs without chance, so the smoke comes out the same
        // each time it is painted.
        const float sway = std::sin(2.4f * static_cast<float>(i));
        const float size = broad * (0.07f + 0.17f * up) * (1 + 0.25f * std::sin(4.1f * static_cast<float>(i)));
        // The square of the height lets the column rise steeply at first and bend later: without
        // sway it moves from 0.26 of the width to about 0.65, while it climbs from 0.95 of the
        // height to about 0.18.
        const Point at{broad * (0.26f + 0.42f * up * up + (0.04f + 0.09f * up) * sway), high * (0.95f - 0.8f * up)};
        const float opacity = 0.8f * (1 - up * up);
        // The red is gone once 6 * up reaches 1, so only puffs 0 to 4 still have some of it. The
        // limit keeps the share within 0 to 1 for those above.
        brush.circle(at, size).fillOut(mixed(0xd05a28, 0x3a3240, std::min(6 * up, 1.0f)), 0x342c3a, opacity, 0);
        // A paler spot to the upper left gives the puff its roundness. Its centre is about 0.495
        // of the size away and its radius is 0.5, so it just stays within the puff.
        brush.circle(at - Point{0.35f * size, 0.35f * size}, 0.5f * size)
            .fillOut(0xb8a4a4, 0xb8a4a4, 0.5f * opacity, 0);
    }
}

/// Lies on the land like the light of many fires.
void redDusk(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    // The middle also serves as the two radii: at 96 by 48 they are 48 and 24, and the ellipse
    // touches all four edges. It fades to nothing there, so no border shows on the land.
    brush.ellipse(middle, middle.x, middle.y).fillOut(0x8c1c10, 0x3c1030, 0.8f, 0);
}

void apple(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 56}, 36).shade(kRuby, 6);
        // The stem comes after the fruit and starts at 24, a little below the fruit's top at 20,
        // so no gap opens between them.
        brush.path({{50, 24}, {58, 6}}).line(0x4c3420, 9);
    });
}

/// It leaps out of the water.
void fish(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        // The tail comes first, so that the body covers the place where they join; the eye has to
        // come last, or the body would hide it.
        brush.polygon({{24, 62}, {4, 66}, {20, 84}}).shade(kSteel, 3);
        brush.curve({{20, 66}, {40, 32}, {74, 22}, {92, 34}, {80, 54}, {48, 68}}).shade(kSteel, 3);
        brush.circle({78, 34}, 4).fill(0x1c2430);
    });
}

}  // namespace

// A row gives name pattern, painter, width, height, ink, sign and text in this order, so a row
// without ink needs nullptr there before it can name a sign. The countryside is 1280 wide and
// shared out as 1024, 128 and 128, with one more strip of 128 that begins at -128, before its left
// edge; widths and starts must change together.
Rows city() {
    return {
        {"uiEffects/light*", callingRing, 100, 100},
        {"menuDown", quietButton, 70, 70, nullptr, emblem::arrowUp},
        {"menuUp", quietButton, 70, 70, nullptr, emblem::menu},
        {"zjmditushang", cityTop, 768, 190},
        {"zjmditushang02", cityTopFrame, 768, 190},
        {"zjmdituxia", cityBottom, 768, 168},
        {"zjmdituxia02", speechStrip, 740, 50, nullptr, emblem::speech},
        {"zjmdituxia03", nothing, 768, 168},
        {"zjmjingyantiao", experienceRing, 147, 147},
        {"zjmziyuan?", resources, 424, 50},
        {"zjmzuanshi?", resources, 172, 50, nullptr, carving::brilliant},
        {"zjmvip?", button, 122, 50, &kAmethyst, nullptr, "VIP"},
        {"zjmyoujiantou02", icon, 40, 56, nullptr, emblem::arrowRight},
        {"zjmzuojiantou02", icon, 40, 56, nullptr, emblem::arrowLeft},
        {"zjmditu01", roundButton, 98, 98, &kEmerald, building::farm},
        {"zjmditu02", roundButton, 98, 98, &kWater, building::land},
        {"zjmditu03", roundButton, 98, 98, &kEmerald, building::hall<2, kCorvane>},
        {"zjmshijieditu?", roundButton, 112, 112, &kWater, carving::map},
        {"zjmyoujian[np]", roundButton, 90, 90, &kSapphire, carving::letter},
        {"zjmshichang?", roundButton, 90, 90, &kSapphire, building::market},
        {"zjmyingxiong?", roundButton, 90, 90, &kSapphire, carving::helmet},
        {"zjmbudui?", roundButton, 90, 90, &kSapphire, emblem::army},
        {"zjmbeibao?", roundButton, 90, 90, &kSapphire, carving::bag},
        {"zjmlianmeng?", roundButton, 90, 90, &kSapphire, carving::handshake},
        {"zjmhaoyou?", roundButton, 90, 90, &kSapphire, emblem::people},
        {"zjmpaihang?", quietButton, 70, 70, nullptr, carving::trophy},
        {"zjmshezhi?", quietButton, 70, 70, nullptr, emblem::gear},
        {"zjmzhucheng?", roundButton, 90, 90, &kSapphire, emblem::homePin},
        {"zjmrenwu*", quietButton, 70, 70, nullptr, carving::scroll},
        {"zjmjuqingfuben*", quietButton, 70, 70, nullptr, building::hall<4, kCorvane>},
        {"zjmzhanchang*", quietButton, 70, 70, nullptr, carving::swords},
        {"zjmlibao*", quietButton, 70, 70, nullptr, carving::gift},
        {"zjmhuodong*", quietButton, 70, 70, nullptr, emblem::calendar},
        {"zjmshijiantuisong?", quietButton, 70, 70, nullptr, emblem::speech},
        {"chongzhihuodong?", quietButton, 70, 70, nullptr, carving::purseOfDiamonds},
        {"bangding?", quietButton, 70, 70, nullptr, emblem::lock},
        {"fensituan?", quietButton, 70, 70, nullptr, emblem::fans},
        {"haoping?", quietButton, 70, 70, nullptr, emblem::thumbUp},
        {"mengmaboss", quietButton, 70, 70, nullptr, emblem::mammoth},
        {"touxiangnan", man, 133, 133},
        {"touxiangnv", woman, 133, 133},
        {"texiao_shangyuan_*", glimmer, 110, 110, &kEmerald},
        {"texiao_xuyuan_*", glimmer, 110, 110, &kGold},
        {"texiao_jiuguan_*", glimmer, 110, 110, &kGold},
        {"manf*", walking<Who::Farmer, Deed::Walks, true>, 86, 86},
        {"manb*", walking<Who::Farmer, Deed::Walks, false>, 86, 86},
        {"womanf*", walking<Who::Grandmother, Deed::CarriesBasket, true>, 86, 86},
        {"womanb*", walking<Who::Grandmother, Deed::CarriesBasket, false>, 86, 86},
        {"elderf*", walking<Who::Elder, Deed::Walks, true>, 86, 86},
        {"elderb*", walking<Who::Elder, Deed::Walks, false>, 86, 86},
        {"girlf*", walking<Who::Girl, Deed::Walks, true>, 86, 86},
        {"girlb*", walking<Who::Girl, Deed::Walks, false>, 86, 86},
        {"life/shadow", shadow, 86, 86},
        {"life/drill_*", inTheStreet<streetlife::drill>, 190, 112},
        {"life/forge_*", inTheStreet<streetlife::forge>, 150, 112},
        {"life/market_*", inTheStreet<streetlife::market>, 150, 112},
        {"life/chase_*", inTheStreet<streetlife::chase>, 130, 112},
        {"life/sweep_*", inTheStreet<streetlife::sweep>, 112, 112},
        {"life/chat_*", inTheStreet<streetlife::chat>, 130, 112},
        {"life/robber_*", inTheStreet<streetlife::robber>, 96, 96},
        {"life/feast_*", inTheStreet<streetlife::feast>, 190, 112},
        {"life/fear_*", inTheStreet<streetlife::fear>, 130, 112},
        {"life/harvest_*", inTheStreet<streetlife::harvest>, 180, 112},
        {"life/horses_*", inTheStreet<streetlife::horses>, 190, 112},
        {"life/tree", inTheStreet<streetlife::appleTree>, 120, 120},
        {"life/geese", inTheStreet<streetlife::geese>, 80, 80},
        {"life/tree_*", inTheStreet<streetlife::appleTree>, 120, 120},
        {"life/apple", apple, 24, 24},
        {"life/fish", fish, 48, 48},
        {"life/captain_*", inTheStreet<streetlife::captain>, 112, 112},
        {"life/monument_*", monument, 170, 290},
        {"life/banner_*", inTheStreet<streetlife::ownBanner>, 48, 48},
        {"growth/cheer_*", inTheStreet<streetlife::cheer>, 96, 96},
        {"growth/friends_*", inTheStreet<streetlife::friends>, 130, 112},
        {"growth/mason_*", inTheStreet<streetlife::mason>, 130, 112},
        {"growth/porter_*", inTheStreet<streetlife::porter>, 112, 112},
        {"growth/hoist_*", inTheStreet<streetlife::hoist>, 112, 112},
        {"growth/sleeper_*", inTheStreet<streetlife::sleeper>, 128, 128},
        {"menace/camp_*", besiegers, 760, 260},
        {"menace/smoke", menacingSmoke, 130, 230},
        {"menace/dusk", redDusk, 96, 48},
        {"outer_tower", icon, 130, 170, nullptr, building::tower},
        {"outer_village_kongdi", icon, 116, 108, nullptr, building::plot},
        {"inner_bg_left", scene, 2048, 2048, nullptr, kLeftTown<0>},
        {"inner_bg_left_1", scene, 2048, 2048, nullptr, kLeftTown<1>},
        {"inner_bg_left_2", scene, 2048, 2048, nullptr, kLeftTown<2>},
        {"inner_bg_left_3", scene, 2048, 2048, nullptr, kLeftTown<3>},
        {"inner_bg_left_4", scene, 2048, 2048, nullptr, kLeftTown<4>},
        {"inner_bg_right", scene, 256, 2048, nullptr, kRightTown<0>},
        {"inner_bg_right_1", scene, 256, 2048, nullptr, kRightTown<1>},
        {"inner_bg_right_2", scene, 256, 2048, nullptr, kRightTown<2>},
        {"inner_bg_right_3", scene, 256, 2048, nullptr, kRightTown<3>},
        {"inner_bg_right_4", scene, 256, 2048, nullptr, kRightTown<4>},
        {"outer_map_left", scene, 1024, 1024, nullptr, part<scenery::countryside, 1280, 0>},
        {"outer_map_right", scene, 128, 1024, nullptr, part<scenery::countryside, 1280, 1024>},
        {"outer_map_beyond", scene, 128, 1024, nullptr, part<scenery::countryside, 1280, 1152>},
        {"outer_map_before", scene, 128, 1024, nullptr, part<scenery::countryside, 1280, -128>},
    };
}

}  // namespace table
