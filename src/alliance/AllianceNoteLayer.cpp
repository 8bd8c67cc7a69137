#include "alliance/AllianceNoteLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

struct Advantage {
    const char* picture;
    int text;
};
constexpr Advantage kAdvantages[] = {
    {"SecondUIIcon/woshou.png", 163420},      {"SecondUIIcon/icon_zytiekuang.png", 163421},
    {"SecondUIIcon/icon_gongji.png", 163422}, {"battle_miracle.png", 163423},
    {"SecondUIIcon/icon_diam.png", 163424},
};
/// What an ore yields at most.
constexpr int kOreYield = 30;

constexpr float kAdvantageIcon = 64;
constexpr float kAdvantageIconX = 0.17f;
constexpr float kAdvantageTextX = 0.26f;
constexpr float kFirstAdvantage = 0.7f;
constexpr float kAdvantageStep = 0.115f;

}  // namespace

bool AllianceNoteLayer::init() {
    if (!Layer::init()) return false;
    pictures().loadSheet("BattleMap/battle_not_city.plist", "BattleMap/battle_not_city.pvr.ccz");
    Node* panel = uiAddWindow(this, {.title = TranslateUI(163419)}).panel;
    float y = kFirstAdvantage;
    for (const Advantage& advantage : kAdvantages) {
        if (const Ref<Sprite> icon = Sprite::create(advantage.picture)) {
            const float size = std::max(icon->getWidth(), icon->getHeight());
            panel->add(icon, {.at = panel->at(kAdvantageIconX, y), .scale = BMLayout::toUnits(kAdvantageIcon) / size});
        }
        const TextStyle style{.font = "Arial",
                              .size = 24,
                              .color = kOnPanel.value,
                              .box = {0.62f * panel->getWidth(), 0},
                              .align = Align::Left};
        panel->add(Label::create(formatStr(TranslateUI(advantage.text), kOreYield), style),
                   {.at = panel->at(kAdvantageTextX, y), .anchor = {0, 0.5f}});
        y -= kAdvantageStep;
    }
    uiAddButton(panel, TranslateUI(163425), 0.5f, 0.1f, {this, [this] { closeScreen(this); }}, ButtonSize::LL);
    return true;
}
