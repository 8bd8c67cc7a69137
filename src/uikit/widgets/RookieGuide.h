#pragma once

#include "uikit/widgets/GuideSigns.h"

/// Shows the player which control to press next: a pulsing frame around it and a finger. As a child of the control it
/// moves, hides and goes with it.
class RookieGuide final : public Node {
public:
    static constexpr int kFrame = 2101;
    static constexpr int kRing = 2102;
    static constexpr int kFinger = 2103;

    /// Switched off.
    static Ref<RookieGuide> create() { return make<RookieGuide>(); }
    /// Puts one on a control, above all that is on it.
    static RookieGuide* pointAt(Node& control, FingerSide side = FingerSide::UpperRight, int tag = kNoTag);

    /// Around the area from its own lower left corner on; off, nothing shows.
    void setGuideActionSwitch(Size area, bool on, FingerSide side = FingerSide::UpperRight);
};
