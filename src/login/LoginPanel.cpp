/*
 * Builds the common front of the login screens: a painted scene, a panel with a glass or parchment
 * sheet, a close button, an optional title and a line of text. Callers get the panel back and can
 * put their account boxes on it. Positions on the panel refer to its whole size, even where the
 * visible sheet is lower.
 */
#include "login/LoginPanel.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/GradientLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/PanelTitle.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// The lord before his castle stands on the upper edge of what covers the rest of him.
void addHomecoming(Node& screen, float edge) {
    constexpr float kGround = 0.587f;
    Sprite* scene = screen.add(Sprite::create("login/homecoming.png"),
                               {.at = {screen.getWidth() / 2, edge}, .anchor = {0.5f, kGround}});
    if (scene == nullptr) return;
    // The largest of three scales covers the width, the part below the edge and the part above it.
    // For a picture of 1000 by 1000 on a screen of 640 by 960 with the edge at 600 they are 0.64,
    // 600 / 587 = 1.02 and 360 / 413 = 0.87, so 1.02 is taken. A smaller one would leave a strip
    // bare.
    scene->setScale(std::max({screen.getWidth() / scene->getWidth(), edge / (kGround * scene->getHeight()),
                              (screen.getHeight() - edge) / ((1 - kGround) * scene->getHeight())}));
}

/// The title is written on the deep blue above the clouds.
void addHighSky(Node& screen) {
    // The same blue as kDeep with an alpha of 0, so the sky fades out without changing its hue.
    constexpr ColorAlpha kClear{18, 42, 96, 0};
    constexpr ColorAlpha kDeep{18, 42, 96, 255};
    const Size size{screen.getWidth(), 0.2f * screen.getHeight()};
    screen.add(GradientLayer::create(kDeep, kClear, size), {.at = {0, screen.getHeight() - size.height}});
}

}  // namespace

Node* addLoginGate(Layer* screen, std::string_view title, std::string_view text, float height, GateSheet sheet) {
    constexpr Size kPanel{700, 980};
    constexpr float kHeading = 46;
    constexpr float kOnScroll = 74;
    constexpr float kTitle = 60;
    constexpr Point kTitlePlace{0.5f, 0.96f};
    constexpr Point kClose{0.93f, 0.95f};
    const Size whole{BMLayout::toUnits(kPanel.width), BMLayout::toUnits(kPanel.height)};
    // The height is a share of the panel: 0.5 makes a sheet 490 high on a panel of 980.
    const Size size{whole.width, height * whole.height};
    // The panel is centred and the sheet lies at its bottom, so this is the sheet's upper edge.
    // With a screen 1136 high, a panel of 980 and a sheet of 490 it is 78 + 490 = 568. The scene
    // is added first, as the rest is drawn over it.
    addHomecoming(*screen, (screen->getHeight() - whole.height) / 2 + size.height);
    if (!title.empty()) addHighSky(*screen);
    Node* panel = screen->add(Node::create(), {.at = screen->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    panel->setContentSize(whole);
    const bool isGlass = sheet == GateSheet::Glass;
    panel->add(isGlass ? NineSlice::create("Loading/uwuqixuanzedi.pvr.ccz", size) : createScroll(size),
               {.anchor = {0, 0}});
    const MenuItemLooks close{.normal = "SecondUIBtn/guanbin.png", .pressed = "SecondUIBtn/guanbip.png"};
    uiAddButton(screen, makeButton(close, {screen, [screen] { closeScreen(screen); }}), kClose.x, kClose.y);
    if (!title.empty()) uiAddTitleBig(screen, title, kTitle)->setPosition(screen->at(kTitlePlace.x, kTitlePlace.y));
    const TextStyle style{.font = "Title",
                          .size = 36,
                          .color = isGlass ? kOnCloth.caption : kOnPanel.value,
                          .maxWidth = 0.86f * size.width};
    // The text hangs from the sheet's upper edge, not the panel's, and so moves with the height.
    // The scroll needs more room above it than the glass, 74 instead of 46.
    panel->add(Label::create(text, style),
               {.at = {size.width / 2, size.height - BMLayout::toUnits(isGlass ? kHeading : kOnScroll)}});
    return panel;
}

Ref<NineSlice> createScroll(Size size) {
    constexpr float kCorner = 60;
    // The corners of 60 keep their shape while the parts between them stretch, so one picture
    // serves sheets of any height.
    return NineSlice::create("login/scroll.png", size, Insets::all(kCorner));
}

EditBox* addAccountBox(Node* panel, const EditBoxOptions& options, float height, GateSheet sheet) {
    // Works on a copy: background, colours, size and font size given by the caller are replaced,
    // and his other options stay.
    EditBoxOptions whole = options;
    whole.background = sheet == GateSheet::Parchment ? "login/field.png" : "SecondUIBG/shurukuang06.png";
    whole.color = kOnPanel.value;
    whole.placeholderColor = kOnPanel.caption;
    whole.size = {0.78f * panel->getWidth(), BMLayout::toUnits(60)};
    whole.fontSize = 32;
    // The height is a share of the whole panel, so a box on a low sheet needs a value below that
    // sheet's own share.
    return panel->add(EditBox::create(whole), {.at = panel->at(0.5f, height)});
}
