#include "login/ProLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"
#include "uikit/Screens.h"
#include "uikit/panels/Parchment.h"
#include "uikit/widgets/Buttons.h"

bool ProLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginPanel(this, TranslateUI(Text::UserAgreement));
    const Size size{0.92f * panel->getWidth(), 0.72f * panel->getHeight()};
    Node* paper = panel->add(createParchment(size), {.at = panel->at(0.5f, 0.14f), .anchor = {0.5f, 0}});
    if (paper == nullptr) return false;
    paper->add(makeTreatyText({0.96f * size.width, 0.96f * size.height}, 28, kOnPanel, "vista/mist.png"),
               {.at = paper->at(0.02f, 0.02f)});
    uiAddButton(panel, TranslateUI(Text::Close), 0.5f, 0.085f, {this, [this] { closeScreen(this); }}, ButtonSize::LL,
                ButtonRank::Quiet);
    return true;
}
