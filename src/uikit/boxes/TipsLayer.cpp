/*
 * Shows a speech in a box and lets taps page through it; show() has to come before any touch,
 * since it creates the box that touchEnded() uses.
 */
#include "uikit/boxes/TipsLayer.h"

#include <cmath>

#include "base/SceneTable.h"
#include "engine/touch/Touch.h"
#include "net/Notices.h"
#include "uikit/Things.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/widgets/TalkText.h"

namespace {

constexpr float kTapLength = 20;

}  // namespace

bool TipsLayer::init() {
    setTag(kTag);
    return Layer::init();
}

void TipsLayer::show(float bottom, std::string_view text, bool forward) {
    m_bForward = forward;
    m_pBox = add(SpeechBox::create(), {.at = {0, bottom}});
    m_pBox->say(text, true);
    nameThing(*m_pBox, Thing::Speech);
    takeTouches(iTOUCH_TIPS);
}

void TipsLayer::touchEnded(const Touch& touch) {
    const Point moved = touch.movedSinceStart();
    // A finger that moved by 12 and 16 has gone 20 already, which is no tap.
    if (std::hypot(moved.x, moved.y) >= kTapLength) return;
    const bool isAsked = m_oIsAsked && m_oIsAsked(touch.location);
    if (!isAsked && !m_pBox->getText()->getIsTalkFinish()) return m_pBox->getText()->goNextPage();
    if (m_bForward) post("event_move_forward");
    // Comes last, because the parent may hold the last reference.
    removeFromParent();
}
