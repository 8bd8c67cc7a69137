#include "login/LoginPanel.h"

#include "engine/text/Label.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

Node* addLoginPanel(Layer* screen, std::string_view title, bool isTall) {
    uiDim(screen);
    Node* panel = uiAddPanel(screen, isTall ? "login/panel.png" : "SecondUIBG/tanchukuangh.pvr.ccz");
    uiAddTitleSub(panel, title, 0.5f, isTall ? 0.952f : 0.938f);
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    uiAddButton(panel, makeButton(close, {screen, [screen] { closeScreen(screen); }}), 0.95f, 0.97f);
    return panel;
}

Vista* addLoginScene(Node* panel, std::string_view picture, std::string_view text) {
    constexpr float kTitleFoot = 0.91f;
    Vista* scene = panel->add(Vista::create(picture), {.at = panel->at(0.5f, kTitleFoot), .anchor = {0.5f, 1}});
    Node* plate = scene->getPlate();
    const TextStyle style{.font = "Title", .size = 40, .box = {0.9f * plate->getWidth(), 0}, .align = Align::Center};
    plate->add(Label::create(text, style), {.at = plate->at(0.5f, 0.5f)});
    return scene;
}

Ref<NineSlice> createScroll(Size size) {
    constexpr float kCorner = 60;
    return NineSlice::create("login/scroll.png", size, Insets::all(kCorner));
}

EditBox* addAccountBox(Node* panel, const EditBoxOptions& options, float height) {
    EditBoxOptions whole = options;
    whole.background = "SecondUIBG/shurukuang06.png";
    whole.size = {0.78f * panel->getWidth(), BMLayout::toUnits(60)};
    whole.fontSize = 32;
    return panel->add(EditBox::create(whole), {.at = panel->at(0.5f, height)});
}
