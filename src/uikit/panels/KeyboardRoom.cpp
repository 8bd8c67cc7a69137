/*
 * Remembers the present lift and moves by the difference to the new one, so repeated notices don't
 * add up.
 */
#include "uikit/panels/KeyboardRoom.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"
#include "engine/touch/Keyboard.h"

void KeyboardRoom::keyboardShows(Node& moved, const Node& panel, const KeyboardNotice& notice) {
    // Without the lift this is the resting bottom: one of 100 and a keyboard of 300 give a lift of
    // 200.
    const float bottom = panel.toWorld({}).y - m_fLifted;
    lift(moved, std::max(notice.height - bottom, 0.0f), notice.seconds);
}

void KeyboardRoom::keyboardHides(Node& moved, const KeyboardNotice& notice) {
    lift(moved, 0, notice.seconds);
}

void KeyboardRoom::lift(Node& moved, float distance, float seconds) {
    moved.run(moveBy(seconds, {0, distance - m_fLifted}));
    m_fLifted = distance;
}
