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
