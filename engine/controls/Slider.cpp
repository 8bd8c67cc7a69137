/*
 * Turns the finger's place along the control into a value between two limits, and draws thumb and
 * progress from that value. A touch that is held goes through follow, which maps x to a share of
 * the width and hands the result to setValue to clamp and report. Drawing and hit testing go the
 * other way, from the value through getShare to getThumbShare, which flips it in a mirrored
 * layout.
 */
#include "engine/controls/Slider.h"

#include "engine/controls/EditBox.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/Fingers.h"
#include "engine/touch/Touch.h"

Ref<Slider> Slider::create(const SliderOptions& options) {
    return make<Slider>(options);
}

bool Slider::init(const SliderOptions& options) {
    if (!Control::init()) return false;
    setTouchPriority(options.priority);
    setPart(m_pBackground, options.background.asSprite());
    setPart(m_pProgress, options.progress.asSprite());
    setPart(m_pThumb, options.thumb.asSprite());
    if (m_pBackground != nullptr) setContentSize(m_pBackground->getContentSize());
    // Both limits are stored directly, so that the value is clamped once, against the final pair.
    m_fMinimum = options.minimum;
    m_fMaximum = options.maximum;
    setValue(options.value);
    // Whoever makes the slider can't use it yet.
    m_oChanged = options.changed;
    return true;
}

void Slider::setContentSize(Size size) {
    Control::setContentSize(size);
    for (const Ref<Node>& part : getParts()) centerPart(part);
}

void Slider::setMinimum(float minimum) {
    m_fMinimum = minimum;
    setValue(m_fValue);
}

void Slider::setMaximum(float maximum) {
    m_fMaximum = maximum;
    setValue(m_fValue);
}

void Slider::setValue(float value) {
    // Not std::clamp, which needs limits in order.
    m_fValue = std::max(m_fMinimum, std::min(value, m_fMaximum));
    // A callback that sets the value again, say to round 0.37 to 0.4, has it stored above and
    // stops here instead of calling itself without end.
    if (m_bReporting) return;
    m_bReporting = true;
    m_oChanged(this);
    m_bReporting = false;
}

float Slider::getShare() const {
    return m_fMaximum > m_fMinimum ? (m_fValue - m_fMinimum) / (m_fMaximum - m_fMinimum) : 0;
}

float Slider::getThumbShare() const {
    return isMirrored(*this) ? 1 - getShare() : getShare();
}

bool Slider::isHit(const Touch& touch) const {
    if (isTapped(*this, touch.location)) return true;
    // The thumb sticks out at the ends: 40 wide at share 0, it covers -20 to 20, half of it
    // outside the slider.
    return m_pThumb != nullptr &&
           Rect{getThumbShare() * getWidth() - m_pThumb->getWidth() / 2, (getHeight() - m_pThumb->getHeight()) / 2,
                m_pThumb->getWidth(), m_pThumb->getHeight()}
               .contains(toNode(touch.location));
}

void Slider::follow(const Touch& touch) {
    // A finger beyond either end counts as at that end, and a width of zero never divides.
    const float place = getWidth() > 0 ? std::clamp(toNode(touch.location).x / getWidth(), 0.0f, 1.0f) : 0;
    const float share = isMirrored(*this) ? 1 - place : place;
    // The ends are exact: what is left of the sum by rounding would miss the last unit.
    setValue(share == 1 ? m_fMaximum : m_fMinimum + share * (m_fMaximum - m_fMinimum));
}

bool Slider::touchBegan(const Touch& touch) {
    if (m_bHeld || !isHit(touch)) return false;
    // Takes the touch without holding it, so nothing moves.
    if (!isEnabled()) return true;
    EditBox::endEditing();
    m_bHeld = true;
    follow(touch);
    // The callback run by follow may have removed the slider or switched it off.
    if (!isRunning() || !isTouchEnabled() || !isEnabled()) m_bHeld = false;
    return m_bHeld;
}

void Slider::touchMoved(const Touch& touch) {
    if (m_bHeld) follow(touch);
}

void Slider::touchEnded(const Touch& /*touch*/) {
    m_bHeld = false;
}

void Slider::touchCancelled(const Touch& /*touch*/) {
    m_bHeld = false;
}

void Slider::onExit() {
    m_bHeld = false;
    Control::onExit();
}

void Slider::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const float thumbAt = getThumbShare() * getWidth();
    // What is set lies between the start and the thumb.
    const Rect set =
        isMirrored(*this) ? Rect{thumbAt, 0, getWidth() - thumbAt, getHeight()} : Rect{0, 0, thumbAt, getHeight()};
    if (m_pBackground != nullptr) m_pBackground->visit(renderer, toWorld, opacity);
    if (m_pProgress != nullptr) {
        // The progress is cut, not squeezed: at width 200 and share 0.25 it shows 0 to 50, or 150
        // to 200 when mirrored.
        renderer.pushClip(toWorld.apply(set));
        m_pProgress->visit(renderer, toWorld, opacity);
        renderer.popClip();
    }
    if (m_pThumb != nullptr) {
        // The thumb is already centred, so it moves by its distance from the middle: 50 of 200
        // gives -50.
        m_pThumb->visit(renderer, toWorld.around({1, 0, 0, 1, thumbAt - getWidth() / 2, 0}), opacity);
    }
}
