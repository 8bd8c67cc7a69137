/*
 * Lists the pictures for events and activities, each row with its name, its painter, its size and,
 * where the painter needs them, an ink and a motif. Most painters come from elsewhere, and the
 * three above the list draw a frame, rays and a pointer of their own. These take their measures
 * from the brush and ignore the subject, so their rows need neither ink nor motif.
 */
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Lies on the frame of what is looked at, and is much thicker.
void chosenFrame(Brush& brush, const Subject&) {
    // Only the width is asked for, so the picture has to be square.
    const float side = brush.width();
    // A square that keeps this distance from all edges: at 118, ring(11) is 96 wide.
    const auto ring = [&](float out) { return Rect{out, out, side - 2 * out, side - 2 * out}; };
    // Gold fills the whole square at first. The white line runs over it, and the middle is cut out
    // last, so that the chosen thing shows through and a band of 11 - 1 = 10 is left.
    brush.box(ring(1), 13).shade(kGold, 2);
    brush.box(ring(5), 10).line(0xffffff, 2.5f, 0.9f);
    brush.box(ring(11), 6).cut().line(kGold.dark, 2);
}

/// Broad rays: most of them lie behind the thing that they call to.
void callingRays(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float reach = brush.width() / 2;
    // The glow fades to nothing at its rim, so no circle is seen where it ends.
    brush.circle(middle, reach).fillOut(kGold.light, kAmber.middle, 0.9f, 0);
    brush.soft(0.045f * reach, [&] {
        // The longest rays end at 0.95 of the reach: at 230 wide that is 109.25 of 115, which
        // leaves them room to blur.
        brush.star(middle, 12, 0.95f * reach, 0.42f * reach).fillOut(0xfffdf0, 0xffc850, 1, 0.8f);
        // Twelve rays are 30 degrees apart, so a turn of 15 puts these shorter ones right between
        // the others.
        brush.star(middle, 12, 0.8f * reach, 0.34f * reach, 15).fillOut(0xffffff, 0xffd870, 0.8f, 0);
    });
}

/// From a chosen thing to what is told of it.
void pointer(Brush& brush, const Subject&) {
    // It points downwards: at 40 by 24 its corners are (3, 2), (37, 2) and (20, 21).
    brush.polygon({{3, 2}, {brush.width() - 3, 2}, {brush.width() / 2, brush.height() - 3}}).shade(kGold, 2);
}

}  // namespace

Rows activities() {
    // The columns go by position: a row with a motif but no ink needs the nullptr between them,
    // while a row without a motif may simply end earlier. Many scenes stand here twice, as
    // event::feast does: on a stage of 768 by 1364 with an ink, and on a poster of 670 by 146
    // without one. Whoever changes such a scene has to look at both, the tall picture and the flat
    // one. The posters are not quite in the order of their numbers, as 115 comes after 118.
    return {
        {"vista/trial_top", event::backdropOfBoard, 724, 420, nullptr, event::towerTop},
        {"vista/trial_prize", event::backdropOfBoard, 724, 420, nullptr, event::towerPrize},
        {"vista/stage_homecoming", event::stage, 768, 1364, &kEmerald, event::homecoming},
        {"vista/stage_hunt", event::stage, 768, 1364, &kNavy, event::hunt},
        {"vista/stage_contest", event::stage, 768, 1364, &kEmerald, event::contest},
        {"vista/stage_horde", event::stage, 768, 1364, &kRuby, event::invaders},
        {"vista/stage_winners", event::stage, 768, 1364, &kAmethyst, event::winners},
        {"vista/stage_peak", event::brightStage, 768, 1364, &kSapphire, event::peak},
        {"vista/stage_gems", event::stage, 768, 1364, &kTurquoise, event::gemCave},
        {"vista/stage_spending", event::farStage, 768, 1364, &kBronze, event::bazaar},
        {"vista/stage_harbour", event::farStage, 768, 1364, &kSapphire, event::harbour},
        {"vista/stage_jeweller", event::stage, 768, 1364, &kTurquoise, event::jeweller},
        {"vista/stage_heroes", event::stage, 768, 1364, &kRuby, event::greatestHero},
        {"vista/stage_stars", event::stage, 768, 1364, &kAmethyst, event::fallingStars},
        {"vista/stage_feast", event::stage, 768, 1364, &kRuby, event::feast},
        {"vista/stage_moonlight", event::stage, 768, 1364, &kSapphire, event::moonlight},
        {"vista/stage_supreme", event::stage, 768, 1364, &kRuby, event::palace},
        {"vista/stage_caravan", event::stage, 768, 1364, &kBronze, event::caravan},
        {"vista/stage_news", event::listStage, 768, 1364, &kAmethyst, event::lanterns},
        {"vista/stage_limelight", event::festiveStage, 768, 1364, &kWine, event::limelight},
        {"vista/stage_present", event::highStage, 768, 1364, &kWine, event::present},
        {"vista/stage_tent", event::wholeStage, 768, 1364, &kWine, event::tent},
        {"vista/activity_101", event::poster, 670, 146, nullptr, event::feast},
        {"vista/activity_102", event::poster, 670, 146, nullptr, event::present},
        {"vista/activity_103", event::poster, 670, 146, nullptr, event::moonlight},
        {"vista/activity_104", event::poster, 670, 146, nullptr, event::gemCave},
        {"vista/activity_105", event::poster, 670, 146, nullptr, event::hoard},
        {"vista/activity_106", event::poster, 670, 146, nullptr, event::hunt},
        {"vista/activity_107", event::poster, 670, 146, nullptr, event::horde},
        {"vista/activity_108", event::poster, 670, 146, nullptr, event::contest},
        {"vista/activity_109", event::poster, 670, 146, nullptr, event::harbour},
        {"vista/activity_110", event::poster, 670, 146, nullptr, event::caravan},
        {"vista/activity_111", event::poster, 670, 146, nullptr, event::palace},
        {"vista/activity_112", event::poster, 670, 146, nullptr, event::winners},
        {"vista/activity_113", event::poster, 670, 146, nullptr, event::bazaar},
        {"vista/activity_114", event::poster, 670, 146, nullptr, event::tentOfTreasures},
        {"vista/activity_116", event::poster, 670, 146, nullptr, event::fallingStars},
        {"vista/activity_117", event::poster, 670, 146, nullptr, event::peak},
        {"vista/activity_118", event::poster, 670, 146, nullptr, event::hallOfHeroes},
        {"vista/activity_115", event::poster, 670, 146, nullptr, event::fireside},
        {"Activity/above", icon, 40, 34, nullptr, emblem::arrowUp},
        {"Activity/below", icon, 40, 34, nullptr, emblem::arrowDown},
        {"Activity/before", icon, 34, 40, nullptr, emblem::arrowLeft},
        {"Activity/behind", icon, 34, 40, nullptr, emblem::arrowRight},
        {"gameAnim", lightFrame, 696, 172, &kAmber},
        {"rechargeEvent/*", gemNumber, 104, 48, nullptr, carving::brilliant},
        {"huodongquan", callingRays, 230, 230},
        {"huodongselect", chosenFrame, 118, 118},
        {"state/pointer", pointer, 40, 24},
    };
}

}  // namespace table
