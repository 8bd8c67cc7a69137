/*
 * Shows the position in a scroll view as a thumb on a track. The owner lets the view call follow
 * on scrolling, and calls it once itself for the first state.
 */
#include "login/ScrollIndicator.h"

#include <algorithm>

#include "engine/views/ScrollView.h"
#include "engine/visuals/NineSlice.h"

bool ScrollIndicator::init(float height) {
    const auto track = NineSlice::create("uiEffects/gonggaolan_jindutiaoditu.png");
    const auto thumb = NineSlice::create("uiEffects/gonggaolan_jindutiao.png");
    if (track == nullptr || thumb == nullptr) return false;
    const Size size{track->getWidth(), height};
    setContentSize(size);
    track->setContentSize(size);
    add(track, {.at = {0, 0}, .anchor = {0, 0}});
    m_pThumb = add(thumb, {.at = {0, 0}, .anchor = {0, 0}});
    m_pThumb->setInsets(Insets::all(10));
    return true;
}

void ScrollIndicator::follow(const ScrollView* view) {
    // The lower limit of 1 avoids a division by zero for an empty container.
    const float shown = view->getHeight() / std::max(view->getContainer()->getHeight(), 1.0f);
    setVisible(shown < 1);
    if (shown >= 1) return;
    const float length = shown * getHeight();
    m_pThumb->setContentSize({getWidth(), length});
    // The offset runs from negative at the top to 0 at the bottom. With a view and track of 300
    // and content of 1200, shown is 0.25 and the thumb 75 long; an offset of -900 puts it at 225,
    // the track's upper end. The clamp holds it inside when the view is pulled too far.
    m_pThumb->setPositionY(std::clamp(-view->getOffset().y * shown, 0.0f, getHeight() - length));
}
