#include "alliance/AllianceNoteLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

struct Advantage {
    const char* picture;
    Text text;
    /// Some pictures leave much free around what they show.
    float scale = 1;
};
constexpr Advantage kAdvantages[] = {
    {"SecondUIIcon/icon_zytiekuang.png", Text::AllianceBringsResources},
    {"SecondUIIcon/icon_gongji.png", Text::AllianceBringsTechnologies},
    {"battle_miracle.png", Text::AllianceBringsWonders, 1.6f},
    {"SecondUIIcon/icon_diam.png", Text::AllianceBringsOres},
};
/// What an ore yields at most.
constexpr int kOreYield = 30;

constexpr float kAdvantageIcon = 58;
constexpr float kAdvantageIconX = 0.13f;
constexpr float kAdvantageTextX = 0.21f;
constexpr float kFirstAdvantage = 0.465f;
constexpr float kAdvantageStep = 0.083f;

}  // namespace

bool AllianceNoteLayer::init() {
    if (!Layer::init()) return false;
    pictures().loadSheet("BattleMap/battle_not_city.plist", "BattleMap/battle_not_city.pvr.ccz");
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::WhatAllianceBrings), .emblem = "emblem/handshake.png"}).panel;
    Vista::addToWindow(panel, "vista/card_handshake.png")->write("", TranslateUI(Text::AllianceBringsFriends));
    float y = kFirstAdvantage;
    for (const Advantage& advantage : kAdvantages) {
        if (const Ref<Sprite> icon = Sprite::create(advantage.picture)) {
            const float size = std::max(icon->getWidth(), icon->getHeight());
            panel->add(icon, {.at = panel->at(kAdvantageIconX, y),
                              .scale = advantage.scale * BMLayout::toUnits(kAdvantageIcon) / size});
        }
        const TextStyle style{.font = "Arial",
                              .size = 24,
                              .color = kOnPanel.value,
                              .box = {0.72f * panel->getWidth(), 0},
                              .align = Align::Left};
        panel->add(Label::create(formatStr(TranslateUI(advantage.text), kOreYield), style),
                   {.at = panel->at(kAdvantageTextX, y), .anchor = {0, 0.5f}});
        y -= kAdvantageStep;
    }
    uiAddButton(panel, TranslateUI(Text::LetsGo), 0.5f, 0.1f, {this, [this] { closeScreen(this); }}, ButtonSize::LL,
                ButtonRank::Main);
    return true;
}
