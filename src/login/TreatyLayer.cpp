#include "login/TreatyLayer.h"

#include "localdb/Texts.h"
#include "login/TreatyText.h"
#include "uikit/panels/Frames.h"

bool TreatyLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::UserAgreement)}).board;
    board->add(makeTreatyText({0.92f * board->getWidth(), 0.95f * board->getHeight()}, 26, kOnBoard, "vista/dusk.png"),
               {.at = board->at(0.04f, 0.02f)});
    return true;
}
