/*
 * Paints what is seen around signing in: desk, chest, scroll, switch, seal, fields and stars, and
 * lists them with shared painters in login(). Each painter takes its measures from the brush,
 * whose size comes from the row, and lays its parts from back to front, so the order of the calls
 * decides what covers what. Some mix fixed pixels with shares of the size; they fit the sizes in
 * the table, and a new size there needs a look at the painter.
 */
#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Halls.h"
#include "sandbox/painter/places/Places.h"

namespace table {

namespace {

/// Rises softly from the foot of a scene, for what is written there.
void nightfall(Brush& brush, const Subject&) {
    const float h = brush.height();
    // Both ends have the same colour and only the opacity changes, from 0 to 0.86, so no edge
    // shows at the top. At a height of 120 it is reached at 54.
    brush.box(brush.all()).fillAlong({0, 0}, 0x0c1126, {0, h * 0.45f}, 0x0c1126, 0, 0.86f);
}

/// Red wax on two ribbons, which hangs from a charter.
void charterSeal(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        // The ribbons come before the wax, which hides their upper ends: they begin at 48, and the
        // wax reaches down to about 79.
        brush.polygon({{30, 48}, {50, 52}, {40, 97}, {31, 89}, {19, 93}}).shadow(3, 0.4f).shade(kNavy, 2.5f);
        brush.polygon({{70, 48}, {50, 52}, {60, 97}, {69, 89}, {81, 93}}).shadow(3, 0.4f).shade(kNavy, 2.5f);
        brush.star({50, 40}, 11, 39, 35, 7).shadow(3, 0.35f).shade(kRuby, 2.5f);
        brush.circle({50, 40}, 28).fillDown(kRuby.middle, kRuby.dark).hollow(4, 0.4f);
        // The crown's field is 40 wide, and its farthest corners lie 29 from the middle of the
        // wax, so it just about fills the pressed circle of 28.
        brush.within({30, 19, 40, 40}, [&] { carving::crown(brush); });
    });
}

/// The field behind the first letter of a charter.
void initial(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        brush.box({3, 3, 94, 94}, 6).shade(kGold, 3);
        brush.box({9, 9, 82, 82}, 3).fillDown(0x2c5694, 0x142c56);
        // The same box again, now to clip by: the circles below have their middles on its corners,
        // and only a quarter of each may show.
        brush.box({9, 9, 82, 82}, 3).inside([&] {
            for (const Point corner : {Point{9, 9}, {91, 9}, {9, 91}, {91, 91}}) {
                // The larger arc comes to about 30 on the diagonal, 9 + 0.707 * 30, which leaves
                // the middle from 30 to 70 free for the letter.
                for (const float radius : {30.0f, 21.0f}) brush.circle(corner, radius).line(kGold.middle, 2, 0.75f);
                brush.circle(corner, 9).fill(kGold.middle, 0.9f);
            }
        });
    });
}

/// A lord's desk in the evening: a letter, for his name, and what he works with. Below lies leather, which may stretch.
void desk(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // In pixels from the top, whatever the height is, so that only the leather grows with the
    // picture. The height has to be more than 306, this and the 14 left free at the foot.
    constexpr float kLeatherTop = 292;
    brush.box(brush.all()).inside([&] {
        brush.within({0, 0, w, w}, [&] { hall::writingDesk(brush); });
        const Rect leather{14, kLeatherTop, w - 28, h - kLeatherTop - 14};
        brush.box(leather, 16).shadow(9, 0.6f).fillDown(0x24563f, 0x163a2c).lay(grain::leather(), 0.4f);
        brush.box(leather, 16).line(0x0c1f17, 4);
        brush.box({leather.x + 10, leather.y + 10, leather.width - 20, leather.height - 20}, 10)
            .line(kGold.dark, 4)
            .line(kGold.middle, 2);
        constexpr float kCrown = 216;
        // The point where the crown stands, with its shadow around it. The crown's field lies 0.9
        // of its size above this point and 0.1 below, so at a width of 742 it spans 512 to 728
        // across and ends at about 248, clear of the leather at 292.
        const Point foot{w - 122, 226};
        brush.soft(9, [&] { brush.ellipse(foot, 96, 24).fill(0x140804, 0.75f); });
        brush.within({foot.x - kCrown / 2, foot.y - 0.9f * kCrown, kCrown, kCrown}, [&] { carving::crown(brush); });
    });
}

/// Slides from the left to the right: the ink tells whether it is on.
void slidingSwitch(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Ink& ink = inkOf(subject, kCoal);
    // The row tells the state by having an ink at all. Naming one for login/switch, even a dark
    // one, would turn it on.
    const bool isOn = subject.row.ink != nullptr;
    // The insets match the sizes in the table: off is 150 by 74 with 8 left free for the gold rim,
    // on is 138 by 62 with 2. Both tracks come out at 134 by 58, so the second picture, laid on
    // the middle of the first, covers its track exactly. Change sizes and insets together.
    const float inset = isOn ? 2 : 8;
    const float radius = h / 2 - inset;
    if (!isOn) brush.box({2, 2, w - 4, h - 4}, h / 2 - 2).shadow(4, 0.5f).shade(kGold, 3);
    const Rect track{inset, inset, w - 2 * inset, h - 2 * inset};
    brush.box(track, radius).fillDown(ink.dark, ink.middle).hollow(7, 0.6f);
    const Point knob{isOn ? w - inset - radius : inset + radius, h / 2};
    // Lies in the half that the knob has left: at a width of 138 it ends at 69, and the knob
    // begins at 79.
    if (isOn) brush.within({0.1f * w, 0.22f * h, 0.4f * w, 0.56f * h}, [&] { emblem::tick(brush); });
    brush.circle(knob, radius - 1).shadow(4, 0.5f).shade(isOn ? kGold : kSteel, 2.5f);
    brush.circle(knob, 0.62f * radius).line(isOn ? kGold.dark : kSteel.dark, 2, 0.6f);
}

/// Open, with room for gifts in it and for their names on its front.
void giftChest(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float front = 0.66f * h;
    // The lid stands behind, lined with velvet, and light falls out of the chest.
    const Rect lid{20, 5, w - 40, front};
    brush.box(lid, 26).shadow(8, 0.5f).fillDown(0x8a5228, 0x4a2812).lay(grain::wood(), 0.5f);
    brush.box(lid, 26).line(kGold.dark, 7).line(kGold.middle, 4).line(kGold.light, 1.2f);
    // Ends level with the lid, 5 below the upper edge of the front, so that the front, painted
    // later, hides the lower edges of both.
    const Rect lining{38, 20, w - 76, front - 15};
    brush.box(lining, 14).fillDown(0x5c1420, 0x7c2028).lay(grain::damask(), 0.2f).line(kGold.dark, 3);
    brush.box(lining, 14).inside([&] {
        // The middle of the light is at 0.72 of the height, below the front's edge at 0.66, so
        // only its upper part is seen, as if it came from within.
        light::glow(brush, {w / 2, 0.72f * h}, 0.42f * w, 0xffe08a, 0.9f);
        brush.box({lining.x, lining.y, lining.width, 0.2f * h}).fill(0x3a0c14, 0.94f);
        brush.path({{lining.x, lining.y + 0.2f * h}, {w - lining.x, lining.y + 0.2f * h}}).line(kGold.middle, 2);
    });
    const Rect wall{6, front, w - 12, h - front - 6};
    brush.box(wall, 8).shadow(6, 0.5f).fillDown(0x7a4822, 0x3c2010).lay(grain::wood(), 0.5f);
    brush.box(wall, 8).line(kGold.dark, 6).line(kGold.middle, 3.4f).line(kGold.light, 1);
    // The second band ends at w - 6, where the front does. Both stand out 4 above and below it.
    for (const float x : {6.0f, w - 36}) {
        brush.box({x, front - 4, 30, wall.height + 8}, 4).shade(kGold, 2.5f);
        for (const float y : {0.2f, 0.8f}) brush.circle({x + 15, front + y * wall.height}, 5).shade(kBronze, 1.5f);
    }
}

/// Parchment between two rods, which may stretch.
void openScroll(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    constexpr float kRod = 28;
    // Begins and ends at half a rod's height, so that the rods cover its upper and lower edges.
    const Rect sheet{26, 0.5f * kRod, w - 52, h - kRod};
    brush.box(sheet, 2).shadow(9, 0.55f).fillDown(kPaper.light, kPaper.middle).lay(grain::parchment(), 0.12f);
    brush.box(sheet, 2).line(0x8a6a3a, 2.4f);
    // It is darker where it rolls up.
    for (const bool isTop : {true, false}) {
        const float rod = isTop ? kRod : h - kRod;
        // The shade fades away from the rod, downwards at the top and upwards at the foot. At a
        // height of 240 it goes from 28 to 50 and from 212 to 190; the box needs the smaller of
        // each pair as its top.
        const float away = isTop ? rod + 22 : rod - 22;
        brush.box({sheet.x, std::min(rod, away), sheet.width, 22})
            .fillAlong({0, rod}, 0x6a4a1c, {0, away}, 0x6a4a1c, 0.5f, 0);
        const float top = isTop ? 1 : h - kRod - 1;
        brush.box({10, top, w - 20, kRod}, 9).shadow(5, 0.45f).fillDown(0xfff4d4, 0xb98f52).line(0x6a4a1c, 2.4f);
        for (const float x : {13.0f, w - 13}) {
            brush.box({x - 12, top - 1, 24, kRod + 2}, 9).shade(kGold, 2.5f);
        }
    }
    // Keeps 9 from the rods and from the sheet's sides, and needs a height of more than 74.
    brush.box({sheet.x + 9, kRod + 9, sheet.width - 18, h - 2 * kRod - 18}, 6).line(kGold.dark, 1.6f, 0.55f);
}

/// A line to write on, pressed into a charter.
void paperField(Brush& brush, const Subject&) {
    const Rect place{2, 2, brush.width() - 4, brush.height() - 4};
    brush.box(place, 9).fillDown(0xf0dcae, 0xfffaea).hollow(4, 0.22f).line(kGold.dark, 3).line(kGold.light, 1);
}

/// The title's picture is still seen through it.
void darkGlass(Brush& brush, const Subject&) {
    const Rect place{10, 10, brush.width() - 20, brush.height() - 20};
    brush.box(place, 22)
        .shadow(9, 0.5f)
        .fillDown(0x1a2446, 0x0a0e22, 0.97f)
        .line(kGold.dark, 4)
        .line(kGold.light, 1.4f);
}

void placeOfLogin(Brush& brush, const Subject& subject) {
    // The row's sign is what is seen in the view, so a row with this painter must have one. For
    // login/signing that is place::desk, not the desk painted above.
    scenery::vista(brush, [&] { subject.row.sign(brush); });
}

/// To be ticked, on parchment.
void paperBox(Brush& brush, const Subject&) {
    brush.box({3, 3, brush.width() - 6, brush.height() - 6}, 7).fillDown(0xfffdf2, 0xf2e2b8).line(kWood.middle, 3);
}

/// The one in the middle is the largest.
void fiveStars(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    // From the outside in, so that the largest star is painted last and lies on top where fields
    // meet.
    for (const int i : {-2, 2, -1, 1, 0}) {
        const auto aside = static_cast<float>(i);
        const float size = 106 - 11 * std::abs(aside);
        // At 520 by 110 the sizes are 84, 95 and 106. The outermost stars sink by 10 and end at
        // 107, the middle one at 108, so all stay within the height.
        const Point at = middle + Point{100 * aside, 5 * std::abs(aside)};
        brush.within({at.x - size / 2, at.y - size / 2, size, size}, [&] { carving::star(brush); });
    }
}

}  // namespace

Rows login() {
    // A bar and its groove are rows of their own: the bar of 632 by 32 leaves 4 free on each side
    // of its groove of 640 by 40, so their sizes belong together.
    return {
        {"login/desk", desk, 742, 893},
        {"login/switch", slidingSwitch, 150, 74},
        {"login/switch_on", slidingSwitch, 138, 62, &kEmerald},
        {"login/gift_chest", giftChest, 690, 276},
        {"login/scroll", openScroll, 300, 240},
        {"login/field", paperField, 250, 54},
        {"login/signing", placeOfLogin, 690, 392, nullptr, place::desk},
        {"login/news", event::stage, 690, 788, &kNavy, event::harvest},
        {"login/advice_register", event::stage, 690, 788, &kSapphire, event::daybreak},
        {"login/advice_stars", event::stage, 690, 788, &kAmethyst, event::fallingStars},
        {"login/advice_fans", event::stage, 690, 788, &kWine, event::fireside},
        {"denglujindutiaodi", groove, 640, 40},
        {"denglujindutiao", bar, 632, 32, &kAmber},
        {"gonggaolan_jindutiaoditu", groove, 22, 60},
        {"gonggaolan_jindutiao", bar, 22, 60, &kGold},
        {"dengru_xiahuaditu", groove, 560, 24},
        {"dengru_xiahua", bar, 560, 20, &kGold},
        {"kuaisudenglun", button, 320, 96, &kEmerald},
        {"youxidengluanniu", button, 320, 96, &kEmerald},
        {"daquxuanzedi01", button, 480, 62, &kParchment},
        {"uwuqixuanzedi", darkGlass, 700, 650},
        {"vista/charter_seal", charterSeal, 150, 150},
        {"vista/initial", initial, 118, 118},
        {"emblem/drum", icon, 160, 160, nullptr, emblem::drum},
        {"yumaobi", icon, 70, 70, nullptr, emblem::feather},
        {"facebook_logo", badge, 90, 90, &kSapphire, emblem::people},
        {"googlePlay_logo", badge, 90, 90, &kEmerald, emblem::play},
        {"secLogo", titleArms, 512, 512, nullptr, nullptr, "VELMARA"},
        {"Loading/dusk", nightfall, 64, 120},
        {"Loading/title", titleWord, 680, 190, nullptr, nullptr, "VELMARA"},
        {"gameAnimLogoTitle*", titleWord, 620, 220, nullptr, nullptr, "VELMARA"},
        {"SpecialUI/shengji", roundButton, 150, 150, &kAmber, emblem::lock},
        {"login/tick_box", paperBox, 54, 54},
        {"wuxinghaoping", fiveStars, 520, 110},
        {"SpecialUI/fensituan", roundButton, 150, 150, &kSapphire, emblem::fans},
        // Sheets whose frames are painted one by one.
        {"AdrMain/battle_*", veil, 8, 8, &kCoal},
        {"battle_little", scene, 2000, 2000, nullptr, scenery::land},
        {"thornvale/bg", scene, 768, 1024, nullptr, scenery::title},
        {"login/homecoming", scene, 768, 1400, nullptr, scenery::homecoming},
    };
}

}  // namespace table
