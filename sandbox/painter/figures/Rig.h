#pragma once

#include "sandbox/painter/figures/Clay.h"
#include "sandbox/painter/figures/Parts.h"

namespace figure {

/// Shoulder, elbow and wrist.
using Arm = std::array<Clay::Joint, 3>;

/// How somebody is built below his head, and how he stands.
struct Rig {
    explicit Rig(const Looks& looks);

    /// An arm that hangs down.
    Arm hanging(Side side) const;
    /// An arm whose elbow points away from him, with the hand at his belt.
    Arm onHip(Side side) const;
    /// Of a lady who listens: her hands lie in one another before her waist.
    Arm folded(Side side) const;
    /// An arm that holds its hand somewhere.
    Arm reaching(Side side, Point hand) const;

    // Half as wide as they are.
    float shoulders;
    float chest;
    float waist;
    float hips;
    float neck;
    float arm;
    float hand;
    /// Of the angle by which his chest is turned away from his tool.
    float sine;
    bool isWoman;

private:
    Clay::Joint shoulder(Side side) const;
};

/// Sleeve, bracer or bare skin, from the elbow to the wrist.
void lowerArm(Clay& clay, const Looks& looks, const Arm& arm);

}  // namespace figure
