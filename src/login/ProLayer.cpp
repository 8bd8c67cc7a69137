#include "login/ProLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"

bool ProLayer::init() {
    if (!Layer::init()) return false;
    Node* panel = addLoginPanel(this, TranslateUI(Text::UserAgreement));
    panel->add(makeTreatyText({0.78f * panel->getWidth(), 0.74f * panel->getHeight()}, 19),
               {.at = panel->at(0.115f, 0.08f)});
    return true;
}
