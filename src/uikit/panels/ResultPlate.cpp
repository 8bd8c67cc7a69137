/*
 * Adds a plate with a caption, an icon and a number to a panel. The number starts out empty, and
 * the caller writes to the label it gets back whenever the result changes.
 */
#include "uikit/panels/ResultPlate.h"

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/PanelParts.h"

namespace {

// Of the panel.
constexpr Size kPlateSize{0.45f, 0.115f};
constexpr Point kPlatePlace{0.33f, 0.1f};
// Of the plate.
constexpr float kResultX = 0.09f;
constexpr float kResultCaptionY = 0.76f;
constexpr float kResultNumberY = 0.35f;
/// In the pixels of pictures.
constexpr float kResultIcon = 38;

}  // namespace

Label* uiAddResult(Node* panel, std::string_view caption, std::string_view icon) {
    // The plate grows with the panel: one of 1000 by 800 gives 450 by 92.
    Node* plate =
        panel->add(NineSlice::create("SecondUIBG/tanchukuang04.png",
                                     {kPlateSize.width * panel->getWidth(), kPlateSize.height * panel->getHeight()}),
                   {.at = panel->at(kPlatePlace.x, kPlatePlace.y)});
    uiAddLbl(plate, caption, kResultX, kResultCaptionY, kOnBoard.caption);
    // The icon's height doesn't depend on the panel, unlike the plate's.
    const float size = BMLayout::toUnits(kResultIcon);
    plate->add(Sprite::create(icon), {.at = plate->at(kResultX, kResultNumberY), .anchor = {0, 0.5f}, .height = size});
    // The number begins one and a quarter icon heights after the icon's left edge. That length is
    // divided by the plate's width to become a fraction: an icon of 40 on a plate of 400 gives
    // 0.09 + 0.125 = 0.215.
    Label* number = uiAddLbl(plate, "", kResultX + 1.25f * size / plate->getWidth(), kResultNumberY, kOnBoard.value);
    number->setFont("Title", 36);
    return number;
}
