/*
 * Paints small pictures by table: icons() lists for each name the function that paints it, its
 * size in pixels, and an ink or a sign where it needs one. Painters get the brush and the subject,
 * whose row holds the ink; signs get the brush alone and draw on a field of 100 by 100, so that
 * one drawing serves rows of several sizes. Those defined here stand beside shared ones from other
 * headers and keep nothing between calls, so their order doesn't matter.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Goods.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/emblems/Medallion.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

// A painter in its own right, not a sign behind icon: it hands padlock the whole area, 92 by 84,
// which isn't square. Its row needs neither ink nor sign.
void levelLock(Brush& brush, const Subject&) {
    emblem::padlock(brush, brush.all());
}
/// Of one's own men, and of the others.
constexpr Ink kLosses{0xb32620, 0x7d1511, 0x3a0a08};
// The rows state/fallen and state/beaten differ in nothing but these two inks, so a change to
// fallenPlate shows in both.
constexpr Ink kSpoils{0x9c6c10, 0x6c4508, 0x2e1c04};
/// How many can't fight any more is written beside the helmet.
void fallenPlate(Brush& brush, const Subject& subject) {
    // The helmet is measured by the height alone, so that a wider plate only gives the number more
    // room. At 96 by 32 its field goes from 5.1 to 29.4 across, which leaves some 66 pixels to its
    // right.
    const float high = brush.height();
    // There is no test for null: a row with this painter must name an ink.
    const Ink& ink = *subject.row.ink;
    brush.box({1, 1, brush.width() - 2, high - 2}, 4).fillDown(ink.light, ink.middle).line(ink.dark, 2);
    brush.within({high * 0.16f, high * 0.12f, high * 0.76f, high * 0.76f}, [&] { carving::lostHelmet(brush); });
}

/// Has room for a number.
void medal(Brush& brush, const Subject& subject) {
    // The gold is fixed, and only the second ink comes from the row, which must therefore name
    // one.
    brush.within(brush.all(), [&] { surface::medallion(brush, kGold, *subject.row.ink); });
}

/// Its flaps are open.
void tent(Brush& brush) {
    // What is painted inside is cut off at the triangle's edge. The stripes count on it: they
    // start at 8, above the tip at 14, and end at 98, below the hem at 94, so their ends don't
    // show.
    brush.polygon({{50, 14}, {98, 94}, {2, 94}}).shade(kCloth, 3).inside([&] {
        for (const float x : {6.0f, 38.0f, 70.0f}) brush.polygon({{50, 8}, {x, 98}, {x + 16, 98}}).fill(kRuby.middle);
    });
    // Must follow the stripes, as it covers the lower part of the middle one: at the hem it
    // reaches from 34 to 66, that stripe only from about 38 to 54.
    brush.polygon({{50, 44}, {66, 94}, {34, 94}}).fillDown(0x1c100a, 0x4a2c18).line(kWood.dark, 3);
    brush.path({{50, 18}, {50, 0}}).line(kWood.dark, 4);
    brush.polygon({{50, 0}, {74, 7}, {50, 14}}).shade(kRuby, 2);
}

/// What members of an alliance earn, and pay with.
void contribution(Brush& brush) {
    brush.circle({50, 50}, 47).shade(kGold, 4);
    brush.circle({50, 50}, 38).line(kGold.dark, 2.5f);
    // Nothing clips the hands to the coin. Their field goes from 12 to 88, and its corners lie
    // 53.7 from the middle, beyond the coin's radius of 47, so a drawing that filled them would
    // stick out.
    brush.within({12, 12, 76, 76}, [&] { carving::handshake(brush); });
}

// Makes a function of its own for each house, because a sign gets only the brush and couldn't be
// told the number. Three rows below use it, with 0, 1 and 2.
template <int House>
void coatOfArms(Brush& brush) {
    // The number must be a valid index of kHouseInks, whose entries are pointers; nothing here
    // tests it.
    emblem::houseShield(brush, *kHouseInks[House]);
}

}  // namespace

// A row gives name, painter, width, height, ink and sign, in this order. What isn't needed at the
// end may be left out, but where a sign follows, a missing ink has to be written as nullptr, as
// the rows with icon do.
Rows icons() {
    // Several signs stand in more than one row: the grain is painted at 46 and at 160 pixels, the
    // silver star at 20 and at 40. Whoever changes a sign has to look at its smallest size too.
    return {
        {"icon_zyliangshi", icon, 46, 46, nullptr, emblem::grain},
        {"icon_zytiekuang", icon, 46, 46, nullptr, carving::fewIngots},
        {"icon_zyjinbi", icon, 46, 46, nullptr, carving::coinPair},
        {"icon_zyzuanshi", icon, 46, 46, nullptr, carving::brilliant},
        {"icon_zylinghunsuipian", icon, 46, 46, nullptr, carving::soul},
        {"icon_zyjungong", icon, 46, 46, nullptr, carving::medal},
        {"icon_zyrenkou", icon, 46, 46, nullptr, emblem::people},
        {"icon_zyshijian", icon, 46, 46, nullptr, carving::hourglass},
        {"icon_zychengqiang", icon, 46, 46, nullptr, emblem::wall},
        {"icon_zyxianjing", icon, 46, 46, nullptr, emblem::trap},
        {"icon_zynupao", icon, 46, 46, nullptr, emblem::ballista},
        {"icon_zygongjian", icon, 46, 46, nullptr, emblem::bow},
        {"exp", icon, 46, 46, nullptr, emblem::experience},
        {"icon_gongji", icon, 50, 50, nullptr, carving::swords},
        {"icon_fangyu", icon, 50, 50, nullptr, carving::shield},
        {"jinxing", icon, 20, 20, nullptr, emblem::star},
        {"yinxing", icon, 20, 20, nullptr, emblem::silverStar},
        {"jinxingl", icon, 40, 40, nullptr, carving::star},
        {"yinxingl", icon, 40, 40, nullptr, emblem::silverStar},
        {"uiEffects/xing", icon, 24, 24, nullptr, emblem::sparkle},
        {"dian*", badge, 20, 20, &kSapphire},
        {"xianshishuzidi", badge, 36, 36, &kCoal},
        {"dengjitishengbaiguang", halo, 90, 130, &kSnow},
        {"SpecialUI/level", medal, 150, 150, &kWine},
        {"dengjitishengdi", ribbon, 620, 130, &kAmber},
        {"tuoyuan", halo, 40, 20, &kSnow},
        {"*texiao_*", burst, 220, 220, &kGold},
        // What lists show that hold nothing yet.
        {"emblem/letter", icon, 160, 160, nullptr, carving::letter},
        {"emblem/feather", icon, 160, 160, nullptr, emblem::feather},
        {"emblem/potion", icon, 160, 160, nullptr, emblem::potion},
        {"emblem/swords", icon, 160, 160, nullptr, carving::swords},
        {"emblem/people", icon, 160, 160, nullptr, emblem::people},
        {"emblem/handshake", icon, 160, 160, nullptr, carving::handshake},
        {"emblem/speech", icon, 160, 160, nullptr, emblem::speech},
        {"emblem/trophy", icon, 160, 160, nullptr, carving::trophy},
        {"emblem/bag", icon, 160, 160, nullptr, carving::bag},
        {"emblem/scroll", icon, 160, 160, nullptr, carving::scroll},
        {"emblem/shield", icon, 160, 160, nullptr, carving::shield},
        {"emblem/coin", icon, 160, 160, nullptr, carving::coinPair},
        {"emblem/command", icon, 160, 160, nullptr, emblem::army},
        {"emblem/tent", icon, 160, 160, nullptr, tent},
        {"emblem/lock", icon, 160, 160, nullptr, emblem::lock},
        {"emblem/heart", icon, 160, 160, nullptr, emblem::heart},
        {"emblem/trumpet", icon, 160, 160, nullptr, emblem::trumpet},
        {"emblem/house_0", icon, 160, 160, nullptr, coatOfArms<0>},
        {"emblem/house_1", icon, 160, 160, nullptr, coatOfArms<1>},
        {"emblem/house_2", icon, 160, 160, nullptr, coatOfArms<2>},
        {"vista/contribution", icon, 46, 46, nullptr, contribution},
        {"emblem/helmet", icon, 160, 160, nullptr, carving::helmet},
        {"emblem/crown", icon, 160, 160, nullptr, carving::crown},
        {"emblem/book", icon, 160, 160, nullptr, carving::book},
        {"emblem/hammer", icon, 160, 160, nullptr, carving::hammer},
        // And what a troop can be sent for.
        {"emblem/eye", icon, 160, 160, nullptr, emblem::eye},
        {"emblem/banner", icon, 160, 160, nullptr, emblem::redBanner},
        {"emblem/grain", icon, 160, 160, nullptr, emblem::grain},
        {"emblem/mammoth", icon, 160, 160, nullptr, emblem::mammoth},
        {"emblem/stages", icon, 160, 160, nullptr, building::hall<4, kCorvane>},
        {"emblem/home", icon, 160, 160, nullptr, emblem::homePin},
        {"emblem/wonder", icon, 160, 160, nullptr, building::wonder},
        {"emblem/search", icon, 160, 160, nullptr, emblem::magnifier},
        {"emblem/map", icon, 160, 160, nullptr, carving::map},
        {"emblem/hourglass", icon, 160, 160, nullptr, carving::hourglass},
        {"emblem/flame", icon, 160, 160, nullptr, emblem::flame},
        // And what windows are about.
        {"emblem/gift", icon, 160, 160, nullptr, carving::gift},
        {"emblem/star", icon, 160, 160, nullptr, carving::star},
        {"emblem/lost", icon, 160, 160, nullptr, carving::lostHelmet},
        {"emblem/skull", icon, 160, 160, nullptr, carving::skull},
        {"emblem/wall", icon, 160, 160, nullptr, emblem::wall},
        {"emblem/boots", icon, 160, 160, nullptr, carving::boots},
        {"emblem/tower", icon, 160, 160, nullptr, emblem::tower},
        {"emblem/diamond", icon, 160, 160, nullptr, carving::brilliant},
        // Each event has its own.
        {"emblem/ingot", icon, 160, 160, nullptr, carving::fewIngots},
        {"emblem/soul", icon, 160, 160, nullptr, carving::soul},
        {"emblem/merit", icon, 160, 160, nullptr, carving::medal},
        {"emblem/level", icon, 160, 160, nullptr, emblem::experience},
        {"emblem/fans", icon, 160, 160, nullptr, emblem::fans},
        {"emblem/horn", icon, 160, 160, nullptr, carving::horn},
        {"state/free", whole, 44, 44, nullptr, emblem::queueFree},
        {"state/highest", stamp, 170, 110, &kGold, emblem::tick},
        {"state/there", whole, 30, 30, nullptr, emblem::check},
        {"state/dwindles", whole, 26, 26, nullptr, emblem::dwindles},
        {"state/lacking", whole, 30, 30, nullptr, emblem::priceLacking},
        {"state/missed", stamp, 64, 64, &kStone, emblem::missed},
        {"state/padlock", icon, 48, 48, nullptr, emblem::lock},
        {"state/lock", levelLock, 92, 84},
        {"state/won", whole, 72, 72, nullptr, emblem::wonFlag},
        {"state/next", whole, 120, 120, nullptr, emblem::nextRays},
        {"state/locked", whole, 78, 78, nullptr, emblem::lockedGate},
        {"state/lord", whole, 104, 104, nullptr, emblem::lordsGate},
        {"state/online", whole, 38, 38, nullptr, emblem::online},
        {"state/away", whole, 34, 34, nullptr, emblem::away},
        {"state/fallen", fallenPlate, 96, 32, &kLosses},
        {"state/beaten", fallenPlate, 96, 32, &kSpoils},
        // What a troop does.
        {"troop/status0", plate, 176, 46, &kEmerald},
        // Great moments. Their words are written in the player's language.
        {"moment/burst*", burst, 420, 420, &kGold},
        {"moment/rays", rays, 760, 760, &kGold},
        {"moment/ribbon", ribbon, 560, 84, &kSapphire},
        {"moment/stage", stage, 690, 620, &kRuby},
        {"moment/high_stage", stage, 720, 880, &kRuby},
        {"moment/low_stage", stage, 710, 460, &kRuby},
    };
}

}  // namespace table
