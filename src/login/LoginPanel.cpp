#include "login/LoginPanel.h"

#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

Node* addLoginPanel(Layer* screen, std::string_view title) {
    uiDim(screen);
    Node* panel = uiAddPanel(screen, "SecondUIBG/tanchukuangh.pvr.ccz");
    uiAddTitleSub(panel, title, 0.5f, 0.938f);
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    uiAddButton(panel, makeButton(close, {screen, [screen] { closeScreen(screen); }}), 0.95f, 0.97f);
    return panel;
}

void addLoginBanner(Node* panel, std::string_view text) {
    Vista* castle = Vista::addTo(panel, "vista/card_hall_4.png", 0.746f);
    castle->setScale(0.974f);
    castle->write(text, "", 38)->setPositionY(castle->getPlate()->getHeight() / 2);
}

EditBox* addAccountBox(Node* panel, const EditBoxOptions& options, float height) {
    EditBoxOptions whole = options;
    whole.background = "SecondUIBG/shurukuang06.png";
    whole.size = {0.7f * panel->getWidth(), BMLayout::toUnits(54)};
    whole.fontSize = 30;
    return panel->add(EditBox::create(whole), {.at = panel->at(0.5f, height)});
}
