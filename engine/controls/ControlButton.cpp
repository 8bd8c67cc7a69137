/*
 * Turns touches into callbacks for down, up inside and up outside. touchBegan() sets m_bPressed,
 * and every way of ending the touch goes through letGo(), which clears it, so a press is released
 * at most once.
 */
#include "engine/controls/ControlButton.h"

#include <utility>

#include "engine/controls/EditBox.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"

Ref<ControlButton> ControlButton::create(const ControlButtonOptions& options) {
    return make<ControlButton>(options);
}

bool ControlButton::init(const ControlButtonOptions& options) {
    if (!Control::init()) return false;
    setTouchPriority(options.priority);
    m_oDown = options.down;
    m_oUpInside = options.upInside;
    m_oUpOutside = options.upOutside;
    setPart(m_pBackground, options.background.asNineSlice());
    setPart(m_pTitle, options.title.asSprite());
    // Without a size or a background the button has no extent. The parts are set before this, as
    // setContentSize() stretches and centers them.
    const bool sized = options.size != Size{} || m_pBackground == nullptr;
    setContentSize(sized ? options.size : m_pBackground->getContentSize());
    return true;
}

void ControlButton::setContentSize(Size size) {
    Control::setContentSize(size);
    if (m_pBackground != nullptr) m_pBackground->setContentSize(size);
    for (const Ref<Node>& part : getParts()) centerPart(part);
}

bool ControlButton::touchBegan(const Touch& touch) {
    // A second finger is not taken while one is down.
    if (m_bPressed || !isTapped(*this, touch.location)) return false;
    // The touch is claimed but nothing is pressed, so its end calls nothing either.
    if (!isEnabled()) return true;
    EditBox::endEditing();
    m_bPressed = true;
    m_oDown(this);
    // The callback may have switched the button off, or removed it.
    if (!isRunning() || !isTouchEnabled() || !isEnabled()) m_bPressed = false;
    return m_bPressed;
}

void ControlButton::touchEnded(const Touch& touch) {
    letGo(isTapped(*this, touch.location) ? m_oUpInside : m_oUpOutside);
}

void ControlButton::touchCancelled(const Touch& /*touch*/) {
    letGo(m_oUpOutside);
}

void ControlButton::letGo(const Callback<ControlButton*>& call) {
    // Cleared before the call, so a cancel from within the callback doesn't report again.
    if (std::exchange(m_bPressed, false)) call(this);
}

void ControlButton::onExit() {
    // Leaving the stage forgets the press without a callback of its own.
    m_bPressed = false;
    Control::onExit();
}

void ControlButton::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    for (const Ref<Node>& part : getParts()) part->visit(renderer, toWorld, opacity);
}
