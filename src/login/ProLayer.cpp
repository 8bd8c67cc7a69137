#include "login/ProLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"
#include "uikit/Screens.h"
#include "uikit/widgets/Buttons.h"

bool ProLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginPanel(this, TranslateUI(Text::UserAgreement));
    panel->add(makeTreatyText({0.9f * panel->getWidth(), 0.7f * panel->getHeight()}, 28, kOnPanel, "vista/mist.png"),
               {.at = panel->at(0.05f, 0.15f)});
    uiAddButton(panel, TranslateUI(Text::Close), 0.5f, 0.085f, {this, [this] { closeScreen(this); }}, ButtonSize::LL,
                ButtonRank::Quiet);
    return true;
}
