/*
 * Shows one of up to three looks for an item and runs its callback when it is tapped. select and
 * unselect switch the pressed state and shift the captions, while draw asks getShown which look
 * fits the state and visits only that one. The looks are parts that lie centred in the item, so a
 * new size or a new look centres them again.
 */
#include "engine/controls/MenuItem.h"

#include "engine/core/Notifications.h"
#include "engine/text/Label.h"

namespace {

constexpr uint8_t kPressedLabelOpacity = 178;
// A share of the item's height: captions on an item 100 high go down by 5.
constexpr float kPressedLabelFall = 0.05f;
constexpr float kPressedLabelZoom = 1.2f;

}  // namespace

int MenuItem::sm_iActviteCount = 0;

Ref<MenuItem> MenuItem::create(const MenuItemLooks& looks, const Call& call) {
    return make<MenuItem>(looks, call);
}

bool MenuItem::init(const MenuItemLooks& looks, const Call& call) {
    m_oCall = call;
    setAnchor({0.5f, 0.5f});
    setNormal(looks.normal);
    setPressed(looks.pressed, looks.pressedOpacity);
    setDisabled(looks.disabled, looks.disabledOpacity);
    return Composite::init();
}

void MenuItem::setNormal(const Look& look) {
    setLook(m_pNormal, look);
    // An empty look leaves the size as it was.
    if (m_pNormal != nullptr) setContentSize(m_pNormal->getContentSize());
}

void MenuItem::setPressed(const Look& look, uint8_t opacity) {
    setLook(m_pPressed, look);
    m_iPressedOpacity = opacity;
}

void MenuItem::setDisabled(const Look& look, uint8_t opacity) {
    setLook(m_pDisabled, look);
    m_iDisabledOpacity = opacity;
}

void MenuItem::setLook(Node*& place, const Look& look) {
    setPart(place, look.asSprite());
    centerPart(place);
    // Nodes keep the colour that they came with until the item gets one.
    if (place != nullptr && getColor() != kWhite) place->setColor(getColor());
}

Rect MenuItem::getTouchedPart() const {
    if (getParent() == nullptr || !getParent()->isTouchEnabled()) return {};
    const Rect item{0, 0, getWidth(), getHeight()};
    const Node* words = m_pWords.get();
    // The union is a single rectangle, so the gap counts too: an item from 0 to 100 and words from
    // 110 to 200 give 0 to 200.
    return words != nullptr && words->isVisible() ? item.united(words->getBoundingBox()) : item;
}

void MenuItem::setContentSize(Size size) {
    Composite::setContentSize(size);
    for (const Ref<Node>& look : getParts()) centerPart(look);
}

void MenuItem::setColor(Color color) {
    Composite::setColor(color);
    for (const Ref<Node>& look : getParts()) look->setColor(color);
}

void MenuItem::select() {
    if (m_bSelected) return;
    m_bSelected = true;
    showLabels(kPressedLabelOpacity, -kPressedLabelFall);
}

void MenuItem::unselect() {
    if (!m_bSelected) return;
    m_bSelected = false;
    showLabels(255, kPressedLabelFall);
}

void MenuItem::showLabels(uint8_t opacity, float rise) {
    for (const Ref<Node>& child : getChildren()) {
        auto* label = dynamic_cast<Label*>(child.get());
        if (label == nullptr) continue;
        label->setOpacity(opacity);
        // The shift is relative: at height 100, pressing takes a caption from 50 to 45 and letting
        // go takes it back to 50. A second select in a row would lower it again, which the checks
        // of m_bSelected prevent.
        if (m_bMovesLabels) label->setPositionY(label->getPosition().y + rise * getHeight());
    }
}

void MenuItem::activate() {
    // Keeps the item alive to the end, even if the callback removes it from its menu.
    const Ref<MenuItem> held(this);
    if (!m_bEnabled) return void(m_oRefusal(this));
    if (m_oCall(this)) ++sm_iActviteCount;
    notifications().post("event_click_event");
}

MenuItem::Shown MenuItem::getShown() const {
    // Asked before the pressed state, so an item switched off under the finger looks disabled at
    // once.
    if (!m_bEnabled) return {m_pDisabled != nullptr ? m_pDisabled : m_pNormal, m_iDisabledOpacity};
    if (m_bSelected) return {m_pPressed != nullptr ? m_pPressed : m_pNormal, m_iPressedOpacity};
    return {m_pNormal, 255};
}

void MenuItem::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const Shown shown = getShown();
    if (shown.node == nullptr) return;
    Affine place = toWorld;
    if (m_bSelected && m_bMovesLabels && dynamic_cast<Label*>(shown.node) != nullptr) {
        // Keeps the middle in place: for a width of 100 the shift is -0.1, or -10 units, so the
        // label spans -10 to 110 and 50 stays at 50.
        const float shift = (1 - kPressedLabelZoom) / 2;
        place = toWorld.around({kPressedLabelZoom, 0, 0, kPressedLabelZoom, getWidth() * shift, getHeight() * shift});
    }
    shown.node->visit(renderer, place, opacity * static_cast<float>(shown.opacity) / 255);
}
