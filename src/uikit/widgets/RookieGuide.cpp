#include "uikit/widgets/RookieGuide.h"

RookieGuide* RookieGuide::pointAt(Node& control, FingerSide side, int tag) {
    RookieGuide* guide = control.add(create(), {.z = 100, .tag = tag});
    guide->setGuideActionSwitch(control.getContentSize(), true, side);
    return guide;
}

void RookieGuide::setGuideActionSwitch(Size area, bool on, FingerSide side) {
    for (const int part : {kFrame, kRing, kFinger}) removeByTag(part);
    if (!on) return;
    setContentSize(area);
    const Point middle = at(0.5f, 0.5f);
    add(createGuideFrame(area), {.at = middle, .z = 2, .tag = kFrame});
    add(createGuideRing(area), {.at = middle, .z = 2, .tag = kRing});
    add(createGuideFinger(side), {.at = middle, .z = 3, .tag = kFinger});
}
