#include "login/TreatyLayer.h"

#include "localdb/Texts.h"
#include "login/TreatyText.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"

namespace {

/// Between the paper's lower edge and the text, in pixels.
constexpr float kFoot = 16;

}  // namespace

bool TreatyLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::UserAgreement), .ground = "ground/study.png"}).board;
    const Size size{0.94f * board->getWidth(), 0.92f * board->getHeight()};
    loadPanels();
    Node* paper = board->add(createParchment(size), {.at = board->at(0.5f, 0.98f), .anchor = {0.5f, 1}});
    if (paper == nullptr) return false;
    const float foot = BMLayout::toUnits(kFoot);
    paper->add(makeTreatyText({0.95f * size.width, 0.98f * size.height - foot}, 30, kOnPanel, "vista/mist.png"),
               {.at = {0.03f * size.width, foot}});
    return true;
}
