/*
 * Lists the windows, sheets, rows, bubbles, bars and small signs of an interface, each as a name
 * with its painter, its size and sometimes an ink or a motif. Painters defined here take their
 * measures mostly from the brush, so one function serves rows of several sizes. They share no
 * changing state, but some must agree on a colour: sheets, speech and the fade over paper all draw
 * on one function for it. Within a painter order counts, as later strokes cover earlier ones.
 */
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Amber below white words.
constexpr Ink kChosen{0xc9641f, 0xa94f14, 0x6a2c08};

/// Of a bar, what the next work takes.
constexpr Ink kTaken{0xffe394, 0xf7b13c, 0xc0701c};
/// Of menus, which stand out from what lies in the dusk around them.
constexpr Ink kLitBlue{0x4a72b6, 0x446cae, 0x3a5f9e};

/// Calls for a look, from far away.
void redDot(Brush& brush, const Subject&) {
    // The numbers inside count on a picture about a hundred across, although the row asks for only
    // 28 by 28.
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 44).fill(kCloth.light).line(kRuby.dark, 3);
        brush.circle({50, 50}, 33).fillOut(0xff6a50, 0xe02418);
    });
}

/// Shines around whatever has been chosen.
void chosenFrame(Brush& brush, const Subject&) {
    constexpr float kThick = 4;
    const Rect middle{kThick, kThick, brush.width() - 2 * kThick, brush.height() - 2 * kThick};
    // Three strokes on one outline, each thinner than the last, leave a dark rim, a gold band and
    // a bright core. Half of the widest, 3.5, is less than the inset of 4, so it isn't cut off at
    // the picture's border. Nothing is filled, and what was chosen shows through.
    brush.box(middle, 7).line(kGold.dark, kThick + 3).line(0xffd452, kThick).line(0xfffbdc, 1.8f);
}

/// Of a bubble, upwards.
void pointer(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.polygon({{2, h}, {w / 2, 3}, {w - 2, h}}).fill(kLitBlue.middle);
    // An open path, unlike the polygon above: only the two slopes get a gold edge, and the foot
    // stays free of a line where it meets the bubble.
    brush.path({{2, h}, {w / 2, 3}, {w - 2, h}}).line(kGold.dark, 4).line(kGold.middle, 1.8f);
}

/// What is written on, without a frame of its own.
uint32_t getSheetFoot() {
    // The one source of this tone. Sheets end in it at their foot and the fade over paper runs
    // into it, so a change here keeps both matched.
    return mixed(kPaper.light, kPaper.middle, 0.4f);
}

void sheet(Brush& brush, const Subject&) {
    // The return type must be spelled out: a lambda without it would return a copy of the brush,
    // and the calls chained after it would work on that copy.
    const auto edge = [&](float in) -> Brush& {
        return brush.box({in, in, brush.width() - 2 * in, brush.height() - 2 * in}, 10);
    };
    edge(3).fillDown(kPaper.light, getSheetFoot()).hollow(6, 0.3f);
    edge(3).line(kWood.middle, 3);
    edge(7).line(kGold.middle, 1.4f, 0.6f);
}

/// What somebody says.
void speech(Brush& brush, const Subject&) {
    brush.box({3, 3, brush.width() - 6, brush.height() - 6}, 22)
        .fillDown(kPaper.light, getSheetFoot())
        .line(kGold.dark, 5)
        .line(kGold.light, 2);
}

/// To whoever says it, on the left.
void speechTail(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // The points given twice are the corners, namely both ends at the bubble and the tip at the
    // lower left; the single ones bend the sides between them. The fill lies halfway between the
    // top and foot tones of the bubble.
    brush
        .curve({{w, 3},
                {w, 3},
                {0.5f * w, 0.62f * h},
                {3, h - 3},
                {3, h - 3},
                {0.7f * w, 0.92f * h},
                {w, h - 6},
                {w, h - 6}})
        .fill(mixed(kPaper.light, getSheetFoot(), 0.5f));
    // Only the two long sides are lined. The right side, where the tail joins the bubble, stays
    // open, or a gold line would part them.
    brush.bend({{w, 3}, {0.5f * w, 0.62f * h}, {3, h - 3}}).line(kGold.dark, 5).line(kGold.light, 2);
    brush.bend({{3, h - 3}, {0.6f * w, 0.94f * h}, {w, h - 6}}).line(kGold.dark, 5).line(kGold.light, 2);
}

/// Of a menu: its thin edge leaves the room to a picture.
void tileOfMenu(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kVelvet);
    brush.box({3, 3, brush.width() - 6, brush.height() - 6}, 12)
        .fillDown(mixed(ink.middle, ink.light, 0.6f), ink.dark)
        .hollow(7, 0.35f)
        .line(kBronze.dark, 3, 0.7f);
}

/// Where something is asked: light falls from above between two curtains, and all else lies in the dark.
void audience(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    // The corner radius shrinks as the inset grows, which keeps outlines parallel: an inset of 4
    // gives 16. The inset has to stay below 20.
    const auto edge = [&](float in) -> Brush& { return brush.box({in, in, w - 2 * in, h - 2 * in}, 20 - in); };
    edge(4).fillDown(0x222a56, 0x0b0e22).inside([&] {
        // The star's centre lies above the picture, at -42 for a height of 420, so only rays
        // falling from above are seen. The curtains come last and hang in front of the light.
        brush.soft(8, [&] { brush.star({w / 2, -0.1f * h}, 18, 1.3f * w, 0.2f * w).fill(0xffe7b0, 0.1f); });
        brush.circle({w / 2, 0}, 0.62f * w).fillOut(0xffb86a, 0xffb86a, 0.24f, 0);
        surface::curtains(brush, {w, h}, 0.1f, inkOf(subject, kWine));
    });
    // The outline is given anew, since other shapes were drawn in between, and its frame comes
    // last to cover the ends of light and cloth.
    edge(4).line(kGold.dark, 8).line(kGold.middle, 4.4f).line(kGold.light, 1.4f);
}

/// Soft light around what stands before it.
void lamplight(Brush& brush, const Subject&) {
    const float middle = brush.width() / 2;
    // Centre and radius both come from the width, so the picture has to be square, as its row is
    // with 320 by 320. Both circles fade to nothing at their rim and leave no visible edge.
    brush.circle({middle, middle}, middle).fillOut(0xffc870, 0xffa03a, 0.7f, 0);
    brush.circle({middle, middle}, 0.6f * middle).fillOut(0xfff4d8, 0xffd890, 0.7f, 0);
}

/// A place lies behind a page: its upper and lower edge are dark, and its colours stay as they are.
void shade(Brush& brush, const Subject&) {
    constexpr float kDeep = 54;
    const float foot = brush.height() - kDeep;
    // Both ends have the same ink and only the opacity changes, from 0.4 to nothing. Of a height
    // of 180 the two bands leave 72 in the middle untouched; below 108 they would overlap.
    brush.box({0, 0, brush.width(), kDeep}).fillAlong({0, 0}, kNight.dark, {0, kDeep}, kNight.dark, 0.4f, 0);
    brush.box({0, foot, brush.width(), kDeep})
        .fillAlong({0, foot}, kNight.dark, {0, brush.height()}, kNight.dark, 0, 0.4f);
}

/// Lies over the foot of what goes on further down.
void dusk(Brush& brush, const Subject& subject) {
    constexpr Ink kGloom{0x3a3242, 0x2a2430, 0x1c1822};
    const uint32_t night = inkOf(subject, kGloom).dark;
    // Stops at 0.95, so a trace of what lies beneath still shows at the very foot.
    brush.box(brush.all()).fillAlong({0, 0}, night, {0, brush.height()}, night, 0, 0.95f);
}

void fadeInto(Brush& brush, uint32_t ground) {
    // Full cover is reached at 0.8 of the height, 48 of 60, so the last fifth is plain ground and
    // whatever lies below it is cut off unseen.
    brush.box(brush.all()).fillAlong({0, 0}, ground, {0, 0.8f * brush.height()}, ground, 0, 1);
}

/// The same on a sheet: lines fade into its paper.
void fadingPaper(Brush& brush, const Subject&) {
    fadeInto(brush, getSheetFoot());
}

/// And where a list hangs before the sky.
void fadingSky(Brush& brush, const Subject&) {
    fadeInto(brush, 0x9cbde4);
}

}  // namespace

// Names with * or ? stand for several pictures, and a narrower name comes before the wider one
// that would also fit it, as shurukuang05 does before shurukuang0?; keep that order. A bar is 10
// less than its groove both ways, 302 by 16 in 312 by 26, which leaves 5 on each side, so change
// their sizes together. Icons pass nullptr for the ink to reach the motif after it.
Rows panels() {
    return {
        {"tanchukuang01", crestedWindow, 720, 820},
        {"tanchukuang02", audience, 600, 420},
        {"window/war", crestedWindow, 720, 820, &kMail},
        {"window/gift", crestedWindow, 720, 820, &kSaffron},
        {"window/tall", crestedWindow, 720, 980},
        {"window/tall_war", crestedWindow, 720, 980, &kMail},
        {"window/tall_gift", crestedWindow, 720, 980, &kSaffron},
        {"window/low", crestedWindow, 720, 620},
        {"window/low_war", crestedWindow, 720, 620, &kMail},
        {"window/low_gift", crestedWindow, 720, 620, &kSaffron},
        {"window/small_war", audience, 600, 420, &kMail},
        {"window/small_gift", audience, 600, 420, &kSaffron},
        {"tanchukuang04", row, 620, 84, &kNight},
        {"tanchukuang07", row, 620, 84, &kWine},
        {"page/cloth", page, 768, 210},
        {"dididi_top", topBorder, 768, 84},
        {"dididi_side", sideBorder, 48, 76},
        {"dididi_bot", bottomBorder, 768, 44},
        {"didi01", shade, 180, 180},
        {"didi02", shade, 180, 180},
        {"di001", panel, 240, 178, &kPaper},
        {"moment/plate", panel, 282, 150, &kVelvet},
        {"di002", row, 740, 72, &kPaper},
        {"di003", row, 740, 130, &kPaper},
        {"di00401", row, 740, 166, &kPaper},
        {"di004", row, 740, 146, &kPaper},
        {"vista/row_mine", row, 610, 76, &kHoney},
        {"danchukuangliebiao", row, 610, 76, &kPaper},
        {"liebiaotaitou", row, 744, 52, &kWine},
        {"liebiaoxuanzhongkuang", chosenFrame, 744, 74},
        {"shangfenyedi", row, 750, 74, &kPaper},
        {"youjianwenzishurudi", sheet, 560, 300},
        {"shurukuang05", sheet, 140, 54},
        {"shurukuang0?", sheet, 250, 54},
        {"speech/bubble", speech, 200, 120},
        {"speech/tail", speechTail, 44, 40},
        {"xialaliebiaodi*", bubble, 240, 130},
        {"qipaojiantou", pointer, 44, 26},
        {"tanchuqipao", bubble, 360, 100, &kLitBlue},
        {"tanchuqipao*", bubble, 360, 170, &kLitBlue},
        {"fengexianhuang01", divider, 540, 12, &kGold},
        {"fengexianhuang02", divider, 740, 14, &kGold},
        {"SpecialUI/tile", tileOfMenu, 150, 150, &kVelvet},
        {"SpecialUI/tile_chosen", tileOfMenu, 150, 150, &kChosen},
        {"mingzidi", plate, 210, 46, &kNight},
        {"copies/halt", plate, 210, 46, &kWine},
        {"vista/price", sheet, 224, 58},
        {"vista/gain", groove, 312, 26},
        {"vista/gain_has", bar, 302, 16, &kSapphire},
        {"vista/gain_takes", bar, 302, 16, &kTaken},
        {"vista/taken", groove, 692, 26},
        {"vista/growth_has", bar, 682, 16, &kSapphire},
        {"vista/setting", row, 724, 70, &kPaper},
        {"vista/advice", row, 600, 66, &kNight},
        {"vista/crown", icon, 48, 48, nullptr, carving::crown},
        {"vista/feather", icon, 48, 48, nullptr, emblem::feather},
        {"vista/watch", icon, 48, 48, nullptr, carving::shield},
        {"vista/passage", icon, 48, 48, nullptr, emblem::tower},
        {"vista/star", icon, 48, 48, nullptr, carving::star},
        {"vista/lamplight", lamplight, 320, 320},
        {"vista/dusk", dusk, 64, 60},
        {"vista/mist", fadingPaper, 64, 60},
        {"vista/sky", fadingSky, 64, 60},
        {"vista/arrow", icon, 40, 40, nullptr, emblem::arrowRight},
        {"vista/point", icon, 26, 26, nullptr, emblem::shield},
        {"vista/count", badge, 36, 36, &kRuby},
        {"vista/dot", redDot, 28, 28},
        {"vista/back", icon, 26, 26, nullptr, emblem::arrowLeft},
    };
}

}  // namespace table
