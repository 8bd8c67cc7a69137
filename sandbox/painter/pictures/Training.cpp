/*
 * Paints strongholds in the colours of their holders and the rows of the war lessons, and lists
 * them in training(). The strongholds share one scenery that takes two inks: the painters choose
 * these from the row or from the subject's number, and add what has changed on top. A lesson gets
 * its scene from the sign of its row and blends it into parchment. Banners and figures over a
 * scenery sit at coordinates made for it, so scenery, size and coordinates have to change
 * together.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Places.h"
#include "sandbox/painter/story/LetterWriters.h"

namespace table {

namespace {

/// What a lesson is about, on its left; its name and its chest stand on parchment.
void lesson(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{3, 3, w - 6, h - 6};
    // Moves the square scene so that its middle lies at 0.19 of the width, which is 133 at 700.
    // The square is as high as the row.
    const float left = 0.19f * w - h * backdrop::kMiddle / 100;
    const float fades = 0.22f * w;
    constexpr uint32_t kSheet = kPaper.light;
    brush.box(frame, 8).fill(kSheet);
    // Still inside the frame, as that is the shape laid last; another box before this line would
    // change what the scene is cut to.
    brush.inside([&] {
        brush.within({left, 0, h, h}, [&] { subject.row.sign(brush); });
        // Covers whatever of the scene reaches past 0.4 of the width. The next box blends up to
        // that line, from clear at 154 to full parchment at 280 in a row of 700, and overlaps by
        // one unit so that no seam shows.
        brush.box({0.4f * w, 0, 0.6f * w, h}).fill(kSheet);
        brush.box({fades, 0, 0.4f * w - fades + 1, h}).fillAlong({fades, 0}, kSheet, {0.4f * w, 0}, kSheet, 0, 1);
    });
    surface::inlay(brush, frame, 8);
}

/// Its new lord's banner flies before the village.
void takenVillage(Brush& brush) {
    scenery::country(brush, building::village, kHarvest);
    backdrop::stand(brush, {backdrop::kMiddle + 34, 99}, 66, [&] { emblem::redBanner(brush); });
}

// One side both owns and holds it, so both inks are the same. The ink is read through its pointer
// without a check: a row with this painter has to give one.
void strongholdOfSide(Brush& brush, const Subject& subject) {
    scenery::stronghold(brush, *subject.row.ink, *subject.row.ink);
}

/// Nobody's foe, in the hands of one of the houses.
void heldStronghold(Brush& brush, const Subject& subject) {
    // The number wraps around the list of houses, so it can't reach beyond its end.
    scenery::stronghold(brush, kSlate, *kHouseInks[static_cast<size_t>(subject.number) % std::size(kHouseInks)]);
}

/// Over the one that flew there.
void hoist(Brush& brush, Point top, float size) {
    // `top` is the upper corner at the pole, and the rest is measured in fractions of `size`. At
    // {389, 128} and 74 both tips reach x 463, and the notch between them goes back to 451.
    brush
        .bend({top, top + Point{0.5f, -0.08f} * size, top + Point{size, 0.1f * size}, top + Point{0.84f, 0.36f} * size,
               top + Point{size, 0.64f * size}, top + Point{0.5f, 0.48f} * size, top + Point{0, 0.6f * size}})
        .shade(kRuby, 1.6f);
    brush.within({top.x + 0.2f * size, top.y + 0.04f * size, 0.46f * size, 0.46f * size},
                 [&] { emblem::wolf(brush, kGold); });
}

/// The player's own, in the enemy's hands. He has made himself at home, and wonders who wakes him.
void takenStronghold(Brush& brush, const Subject& subject) {
    scenery::stronghold(brush, *kHouseInks[static_cast<size_t>(subject.number) % std::size(kHouseInks)], kRuby);
    // These three places are where the scenery has its flags at 768 by 1024. They don't follow if
    // the size or the scenery changes.
    hoist(brush, {389, 128}, 74);
    hoist(brush, {221, 278}, 56);
    hoist(brush, {549, 257}, 56);
    constexpr Point kFeet{322, 616};
    constexpr float kSize = 0.17f;
    brush.ellipse(kFeet + Point{18, 1}, 46, 9).fillOut(0x1c2a14, 0x1c2a14, 0.6f, 0);
    // His feet are at (476, 950) in his own drawing. Taking that point off, scaled by 0.17, sets
    // them exactly on `kFeet`: the square starts at about (241, 454). The shadow comes first, so
    // that he stands on it.
    brush.within({kFeet.x - 476 * kSize, kFeet.y - 950 * kSize, 100 * kSize, 100 * kSize},
                 [&] { siege::varnInHisNightshirt(brush); });
}

}  // namespace

// Where a row has a sign but no ink, nullptr keeps the place of the ink, since the sign comes
// after it.
Rows training() {
    return {
        {"place/red", strongholdOfSide, 768, 1024, &kRuby},
        {"place/green", strongholdOfSide, 768, 1024, &kEmerald},
        {"place/free", strongholdOfSide, 768, 1024, &kSlate},
        {"place/held_*", heldStronghold, 768, 1024},
        {"place/house_0", strongholdOfSide, 768, 1024, &kAmbrel},
        {"place/house_1", strongholdOfSide, 768, 1024, &kCorvane},
        {"place/house_2", strongholdOfSide, 768, 1024, &kSidrath},
        {"place/taken_*", takenStronghold, 768, 1024},
        {"place/village", scene, 768, 1024, nullptr, scenery::freeVillage},
        {"wg_grid5_0", lesson, 700, 180, nullptr, place::battlement},
        {"wg_grid5_1", lesson, 700, 180, nullptr, event::caravan},
        {"wg_grid5_2", lesson, 700, 180, nullptr, takenVillage},
        {"wg_grid5_3", lesson, 700, 180, nullptr, place::siege},
        {"wg_grid5_4", lesson, 700, 180, nullptr, place::outpost},
        {"chuansongmen*", burst, 190, 260, &kAmethyst},
    };
}

}  // namespace table
