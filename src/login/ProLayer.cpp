#include "login/ProLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"

bool ProLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginPanel(this, TranslateUI(Text::UserAgreement));
    panel->add(makeTreatyText({0.9f * panel->getWidth(), 0.78f * panel->getHeight()}, 24, kOnPanel, "vista/mist.png"),
               {.at = panel->at(0.05f, 0.05f)});
    return true;
}
