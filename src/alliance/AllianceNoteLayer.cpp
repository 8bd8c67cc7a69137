#include "alliance/AllianceNoteLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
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

constexpr float kAdvantageIcon = 50;
constexpr float kAdvantageFrame = 66;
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
            const float frame = BMLayout::toUnits(kAdvantageFrame);
            panel->add(NineSlice::create("SecondUIBG/tanchukuang04.png", {frame, frame}),
                       {.at = panel->at(kAdvantageIconX, y)});
            const float larger = std::max(icon->getWidth(), icon->getHeight());
            panel->add(icon,
                       {.at = panel->at(kAdvantageIconX, y), .scale = BMLayout::toUnits(kAdvantageIcon) / larger});
        }
        const TextStyle style{.font = "Arial",
                              .size = 28,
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
