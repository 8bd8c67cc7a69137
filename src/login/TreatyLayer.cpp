#include "login/TreatyLayer.h"

#include "localdb/Texts.h"
#include "login/TreatyText.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"

bool TreatyLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::UserAgreement)}).board;
    const Size size{0.94f * board->getWidth(), 0.95f * board->getHeight()};
    loadPanels();
    Node* paper = board->add(createParchment(size), {.at = board->at(0.5f, 0.5f)});
    if (paper == nullptr) return false;
    paper->add(makeTreatyText({0.97f * size.width, 0.96f * size.height}, 30, kOnPanel, "vista/mist.png"),
               {.at = paper->at(0.015f, 0.02f)});
    return true;
}
