#include "login/ProLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"
#include "uikit/Screens.h"
#include "uikit/widgets/Buttons.h"

bool ProLayer::init() {
    if (!Layer::init()) return false;
    constexpr float kHeight = 0.72f;
    Node* panel = addLoginGate(this, {}, TranslateUI(Text::UserAgreement), kHeight, GateSheet::Parchment);
    const Size size{0.87f * panel->getWidth(), (kHeight - 0.25f) * panel->getHeight()};
    panel->add(makeTreatyText(size, 28, kOnPanel, "vista/mist.png"), {.at = panel->at(0.08f, 0.135f)});
    uiAddButton(panel, TranslateUI(Text::Close), 0.5f, 0.09f, {this, [this] { closeScreen(this); }}, ButtonSize::LL,
                ButtonRank::Quiet);
    return true;
}
