#include "alliance/AllianceNoteLayer.h"

#include "base/Format.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

struct Advantage {
    const char* picture;
    Text text;
};
constexpr Advantage kAdvantages[] = {
    {"emblem/ingot.png", Text::AllianceBringsResources},
    {"emblem/book.png", Text::AllianceBringsTechnologies},
    {"emblem/tower.png", Text::AllianceBringsWonders},
    {"emblem/diamond.png", Text::AllianceBringsOres},
};
/// What an ore yields at most.
constexpr int kOreYield = 30;

constexpr float kAdvantageIcon = 64;
constexpr float kAdvantageIconX = 0.13f;
constexpr float kAdvantageTextX = 0.22f;
constexpr float kFirstAdvantage = 0.465f;
constexpr float kAdvantageStep = 0.083f;

}  // namespace

bool AllianceNoteLayer::init() {
    if (!Layer::init()) return false;
    Node* panel =
        uiAddWindow(this, {.title = TranslateUI(Text::WhatAllianceBrings), .emblem = "emblem/handshake.png"}).panel;
    Vista::addToWindow(panel, "vista/card_handshake.png")->write("", TranslateUI(Text::AllianceBringsFriends));
    float y = kFirstAdvantage;
    for (const Advantage& advantage : kAdvantages) {
        if (const Ref<Sprite> icon = Sprite::create(advantage.picture)) {
            panel->add(icon, {.at = panel->at(kAdvantageIconX, y),
                              .scale = BMLayout::toUnits(kAdvantageIcon) / icon->getHeight()});
        }
        const TextStyle style{.font = "Arial",
                              .size = 26,
                              .color = kOnPanel.value,
                              .box = {0.7f * panel->getWidth(), 0},
                              .align = Align::Left};
        panel->add(Label::create(formatStr(TranslateUI(advantage.text), kOreYield), style),
                   {.at = panel->at(kAdvantageTextX, y), .anchor = {0, 0.5f}});
        y -= kAdvantageStep;
    }
    uiAddButton(panel, TranslateUI(Text::LetsGo), 0.5f, 0.1f, {this, [this] { closeScreen(this); }}, ButtonSize::LL,
                ButtonRank::Main);
    return true;
}
