/*
 * Makes a node ready to claim touches, and cancels those under way when it is switched off.
 */
#include "engine/controls/Control.h"

#include "engine/touch/TouchDispatcher.h"

bool Control::init() {
    setAnchor({0.5f, 0.5f});
    setTouchPriority(kPriority);
    setSwallowsTouches(true);
    setTouchEnabled(true);
    return Composite::init();
}

void Control::setEnabled(bool enabled) {
    m_bEnabled = enabled;
    if (!enabled) touches().cancel(this);
}
