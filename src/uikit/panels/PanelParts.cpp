/*
 * Gives screens their common parts: backgrounds, panels, texts, dimming and buttons. The uiAdd
 * functions hang a part on the node they are given, except uiAddMis, which hands its button to the
 * caller. Captions, values and alarms differ in colour alone and all go through uiAddLbl. Buttons
 * turn grey through turnGrey, and their enabled flag tells ashing and deashing whether there is
 * anything to do.
 */
#include "uikit/panels/PanelParts.h"

#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/WholePicture.h"

namespace {

constexpr Color kAshen{128, 128, 128};
/// Where a panel's texts end at the latest.
constexpr float kRightEdge = 0.96f;
/// In the pixels of pictures.
constexpr float kTitleFringe = 12;

/// Its pictures lose their colours, as dark ones would look pressed. A stretched one can only grow dark.
void turnGrey(Node& node, bool isGrey) {
    if (auto* picture = dynamic_cast<Sprite*>(&node)) picture->setGrey(isGrey);
    // On the way back a stretched picture becomes white; a tint it had before isn't restored.
    if (auto* stretched = dynamic_cast<NineSlice*>(&node)) stretched->setColor(isGrey ? kAshen : kWhite);
    if (const auto* composite = dynamic_cast<const Composite*>(&node)) {
        // Parts are walked besides the children, so that a composite greys as a whole.
        for (const Ref<Node>& part : composite->getParts()) turnGrey(*part, isGrey);
    }
    for (const Ref<Node>& child : node.getChildren()) turnGrey(*child, isGrey);
}

}  // namespace

void loadPanels() {
    pictures().loadSheet("SecondUIBG/sheet_ui.plist", "SecondUIBG/sheet_ui.pvr.ccz");
}

Node* uiAddSpBgFull(Node* screen, std::string_view place) {
    Node* background = screen->add(Node::create());
    background->setContentSize(BMLayout::size());
    Node* room = uiAddRoomBelowTitle(*background);
    // One looks through the title's fringe.
    room->setContentSize({room->getWidth(), room->getHeight() + BMLayout::toUnits(kTitleFringe)});
    // Added before the cloth, so that the cloth's fringe lies over it.
    uiAddWholePicture(*room, place, {0.5f, 0});
    background->add(Sprite::create("SecondUIBG/dididi_top.png"),
                    {.at = background->at(0.5f, 1), .anchor = {0.5f, 1}, .height = kPageHead});
    return background;
}

Sprite* uiAddSpBgHalf(Node* screen) {
    return uiAddPanel(screen, "tanchukuang01.png");
}

ColorLayer* uiDim(Node* screen) {
    constexpr uint8_t kDepth = 178;
    ColorLayer* dimming = screen->add(ColorLayer::create({8, 11, 24, 0}));
    // It begins clear and reaches 178 of 255, about 70 percent, in 0.2 seconds.
    dimming->run(fadeTo(0.2f, kDepth));
    return dimming;
}

void uiLightUp(Node* row) {
    constexpr ColorAlpha kGlow{255, 196, 80, 22};
    // The glow covers what the row holds by now, so fill the row first. The frame's z of 3 keeps
    // it above later children with a lower one.
    row->add(ColorLayer::create(kGlow, row->getContentSize()));
    row->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", row->getContentSize()),
             {.at = row->at(0.5f, 0.5f), .z = 3});
}

Sprite* uiAddPanel(Node* screen, std::string_view picture) {
    // The panel's picture lies on the sheet, so that has to be loaded before createGround asks for
    // it.
    loadPanels();
    const Size window = BMLayout::size();
    return screen->add(createGround(picture, window), {.at = {window.width / 2, window.height / 2}});
}

Sprite* uiAddSpSpliter(Node* panel, float height) {
    return panel->add(Sprite::create("SecondUIBG/fengexianhuang01.png"), {.at = panel->at(0.5f, height)});
}

Label* uiAddLbl(Node* panel, std::string_view text, float x, float y, Color color) {
    if (panel == nullptr) {
        LOG_ERROR("There is no panel for a text");
        return nullptr;
    }
    // From x = 0.1 on a panel 600 wide, 516 remain. At kRightEdge or beyond, no room is left.
    const float room = (kRightEdge - x) * panel->getWidth();
    return panel->add(Label::create(text, {.font = "幼圆", .size = 26, .color = color, .maxWidth = room}),
                      {.at = panel->at(x, y), .anchor = {0, 0.5f}});
}

Label* uiAddCaption(Node* panel, std::string_view text, float x, float y) {
    return uiAddLbl(panel, text, x, y, kOnPanel.caption);
}
Label* uiAddPlainText(Node* panel, std::string_view text, float x, float y) {
    return uiAddLbl(panel, text, x, y, kOnPanel.value);
}
Label* uiAddAlarm(Node* panel, std::string_view text, float x, float y) {
    return uiAddLbl(panel, text, x, y, kOnPanel.bad);
}

Label* uiAddSpIconText(Node* panel, IconType icon, std::string_view text, float x, float y) {
    Sprite* picture = panel->add(Sprite::create(getIcon(icon)), {.at = panel->at(x, y), .anchor = {0, 0.5f}});
    // A tenth of the icon's width is the gap: an icon 40 wide moves the text by 44, which is 0.1
    // of a panel 440 wide. Without a picture the text begins at x itself.
    const float width = picture != nullptr ? 1.1f * picture->getWidth() : 0;
    Label* label = uiAddPlainText(panel, text, x + width / panel->getWidth(), y);
    label->setUserData(Ref<Object>(picture));
    return label;
}

void putItRight(const Node* first, Node* second, float gap) {
    // This counts from the first node's position, so that one has to be anchored at its left, as
    // the labels of uiAddLbl are.
    second->setPosition({first->getPosition().x + first->getWidth() + gap, first->getPosition().y});
}

Rect rectToScale(const Rect& rect, float factor) {
    // {10, 10, 75, 50} by 0.5 is 37.5 by 25 in size; its corner at 28.75 and 22.5 is cut to 28 and
    // 22. The size keeps its fraction.
    const Size size = rect.size() * factor;
    return {std::trunc(rect.x + (rect.width - size.width) / 2), std::trunc(rect.y + (rect.height - size.height) / 2),
            size.width, size.height};
}

// The opacity has to lie within 0 and 1, as the product must fit a uint8_t; 0.5 becomes 127.
Ref<MenuItem> uiAddMis(std::string_view normal, std::string_view pressed, float opacity) {
    return MenuItem::create(
        {.normal = normal, .pressed = pressed, .pressedOpacity = static_cast<uint8_t>(opacity * 255)});
}

void ashing(MenuItem* item) {
    // An item that is already off is left as it looks, whoever switched it off.
    if (item == nullptr || !item->isEnabled()) return;
    turnGrey(*item, true);
    item->setEnabled(false);
}

void deashing(MenuItem* item) {
    if (item == nullptr || item->isEnabled()) return;
    turnGrey(*item, false);
    item->setEnabled(true);
}

void setUsable(MenuItem* item, bool isUsable) {
    isUsable ? deashing(item) : ashing(item);
}

// The enabled flag stays untouched, so deashing passes over an item that is merely pale; calling
// this with false brings its colours back.
void setPale(MenuItem& item, bool isPale) {
    turnGrey(item, isPale);
}
