#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/Scenery.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Rises softly from the foot of a scene, for what is written there.
void nightfall(Brush& brush, const Subject&) {
    const float h = brush.height();
    brush.box(brush.all()).fillAlong({0, 0}, 0x0c1126, {0, h * 0.45f}, 0x0c1126, 0, 0.86f);
}

/// Red wax on two ribbons, which hangs from a charter.
void charterSeal(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        brush.polygon({{30, 48}, {50, 52}, {40, 97}, {31, 89}, {19, 93}}).shadow(3, 0.4f).shade(kNavy, 2.5f);
        brush.polygon({{70, 48}, {50, 52}, {60, 97}, {69, 89}, {81, 93}}).shadow(3, 0.4f).shade(kNavy, 2.5f);
        brush.star({50, 40}, 11, 39, 35, 7).shadow(3, 0.35f).shade(kRuby, 2.5f);
        brush.circle({50, 40}, 28).fillDown(kRuby.middle, kRuby.dark).hollow(4, 0.4f);
        brush.within({30, 19, 40, 40}, [&] { emblem::crown(brush); });
    });
}

/// The field behind the first letter of a charter.
void initial(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        brush.box({3, 3, 94, 94}, 6).shade(kGold, 3);
        brush.box({9, 9, 82, 82}, 3).fillDown(0x2c5694, 0x142c56);
        brush.box({9, 9, 82, 82}, 3).inside([&] {
            for (const Point corner : {Point{9, 9}, {91, 9}, {9, 91}, {91, 91}}) {
                for (const float radius : {30.0f, 21.0f}) brush.circle(corner, radius).line(kGold.middle, 2, 0.75f);
                brush.circle(corner, 9).fill(kGold.middle, 0.9f);
            }
        });
    });
}

}  // namespace

Rows login() {
    return {
        {"registerBg", plainWindow, 768, 330},
        {"fengeitiaobai", veil, 768, 4, &kSnow},
        {"fengeitiaohei", veil, 768, 4, &kCoal},
        {"huabian*", divider, 620, 46, &kGold},
        {"denglujindutiaodi", groove, 640, 40},
        {"denglujindutiao", bar, 632, 32, &kAmber},
        {"gonggaolan_jindutiaoditu", groove, 22, 60},
        {"gonggaolan_jindutiao", bar, 22, 60, &kGold},
        {"dengru_xiahuaditu", groove, 560, 24},
        {"dengru_xiahua", bar, 560, 20, &kGold},
        {"kuaisudenglun", button, 320, 96, &kEmerald},
        // No text is known yet when it is shown.
        {"youxidengluanniu", button, 320, 96, &kRuby, emblem::play},
        {"daquxuanzedi01", button, 480, 62, &kParchment},
        {"uwuqixuanzedi", plainWindow, 700, 650},
        {"vista/charter_seal", charterSeal, 150, 150},
        {"vista/initial", initial, 118, 118},
        {"emblem/drum", icon, 160, 160, nullptr, emblem::drum},
        {"yumaobi", icon, 70, 70, nullptr, emblem::feather},
        {"facebook_logo", badge, 90, 90, &kSapphire, emblem::people},
        {"googlePlay_logo", badge, 90, 90, &kEmerald, emblem::play},
        {"facebook_dengruditu", panel, 460, 130, &kVelvet},
        {"secLogo", titleArms, 512, 512, nullptr, nullptr, "VELMARA"},
        {"Loading/dusk", nightfall, 64, 120},
        {"Loading/title", titleWord, 680, 190, nullptr, nullptr, "VELMARA"},
        {"gameAnimLogoTitle*", titleWord, 620, 220, nullptr, nullptr, "VELMARA"},
        {"SpecialUI/shengji", roundButton, 150, 150, &kAmber, emblem::lock},
        {"wuxinghaoping", roundButton, 150, 150, &kAmethyst, emblem::thumbUp},
        {"SpecialUI/fensituan", roundButton, 150, 150, &kSapphire, emblem::fans},
        // Sheets whose frames are painted one by one.
        {"AdrMain/battle_*", veil, 8, 8, &kCoal},
        {"battle_little", scene, 2000, 2000, nullptr, scenery::land},
        {"thornvale/bg", scene, 768, 1024, nullptr, scenery::title},
    };
}

}  // namespace table
