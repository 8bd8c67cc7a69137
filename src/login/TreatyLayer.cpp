/*
 * Puts the text from makeTreatyText on a scroll that nearly fills the page's board.
 */
#include "login/TreatyLayer.h"

#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/TreatyText.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"

namespace {

/// From the scroll's edges to the text, in pixels.
constexpr Size kMargin{42, 40};

}  // namespace

bool TreatyLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::UserAgreement), .ground = "ground/study.png"}).board;
    const Size size{0.97f * board->getWidth(), 0.96f * board->getHeight()};
    Node* scroll = board->add(createScroll(size), {.at = board->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    if (scroll == nullptr) return false;
    // The margin is the same on opposite sides: the text starts at it and is smaller than the
    // scroll by two margins, 84 pixels in width and 80 in height.
    const Point margin{BMLayout::toUnits(kMargin.width), BMLayout::toUnits(kMargin.height)};
    scroll->add(makeTreatyText({size.width - 2 * margin.x, size.height - 2 * margin.y}, 30, kOnPanel, "vista/mist.png"),
                {.at = margin});
    return true;
}
