/*
 * Turns somebody's looks into body measures and the joints of his arms. The constructor copies one
 * row of widths and sets which way the chest is turned. Each pose then takes its first joint from
 * shoulder() and places elbow and wrist, with 50 as the middle and y running down. The poses
 * change nothing, so they can be asked for in any order.
 */
#include "sandbox/painter/figures/Rig.h"

namespace figure {

namespace {

float outwards(Side side) {
    return side == Side::Left ? -1.0f : 1.0f;
}

constexpr float kUpperArm = 26;
constexpr float kLowerArm = 23;

}  // namespace

// Mirroring follows the turn, so the same degrees lean a mirrored frame the other way.
Point Frame::at(float x, float y) const {
    const float angle = degrees * 0.0174533f;
    const Point turned{x * std::cos(angle) - y * std::sin(angle), x * std::sin(angle) + y * std::cos(angle)};
    return origin + Point{isMirrored ? -turned.x : turned.x, turned.y} * size;
}

Rig::Rig(const Looks& looks) : sine(looks.isTurnedRound() ? -0.36f : 0.36f), isWoman(looks.isWoman()) {
    struct Build {
        float shoulders, chest, waist, hips, neck, arm, hand;
    };
    /// In the order of the builds: men, and then women.
    constexpr Build kBuilds[2][3] = {{{21.5f, 18.5f, 14.5f, 16.5f, 6.6f, 5.3f, 0.9f},
                                      {24.5f, 21.5f, 17, 18.5f, 7.8f, 6.2f, 1},
                                      {29, 26, 22, 23, 10, 7.8f, 1.14f}},
                                     {{18.5f, 15.5f, 11.5f, 17, 4.9f, 4.3f, 0.78f},
                                      {20, 17, 12.5f, 18, 5.2f, 4.6f, 0.82f},
                                      {23.5f, 20, 16, 20.5f, 6.4f, 5.8f, 0.92f}}};
    const Build& build = kBuilds[isWoman ? 1 : 0][static_cast<size_t>(looks.build)];
    shoulders = build.shoulders;
    chest = build.chest;
    waist = build.waist;
    hips = build.hips;
    neck = build.neck;
    arm = build.arm;
    hand = build.hand;
}

Clay::Joint Rig::shoulder(Side side) const {
    // With shoulders of 21.5 and a sine of 0.36 the right one lies at x 70.1 and 7.7 nearer, the
    // left one at 29.9 and 7.7 farther.
    const float x = outwards(side) * shoulders;
    // The one that comes towards us hangs lower.
    return {{50 + x * std::sqrt(1 - sine * sine), 88.5f + 4 * sine * outwards(side)}, x * sine, arm};
}

Arm Rig::hanging(Side side) const {
    const Clay::Joint from = shoulder(side);
    const float out = outwards(side);
    return {from, Clay::Joint{from.at + Point{out * 4.5f, kUpperArm}, from.near + 1, arm * 0.86f},
            Clay::Joint{from.at + Point{out * 2.5f, kUpperArm + kLowerArm}, from.near + 5, arm * 0.66f}};
}

// The wrist is set from the picture's middle, not from the shoulder, so both hands rest at 126
// though one shoulder hangs lower.
Arm Rig::onHip(Side side) const {
    const Clay::Joint from = shoulder(side);
    const float out = outwards(side);
    return {from, Clay::Joint{from.at + Point{out * 14, kUpperArm - 4}, from.near + 1, arm * 0.86f},
            Clay::Joint{{50 + out * (waist + 5), 126}, from.near + 5, arm * 0.66f}};
}

Arm Rig::folded(Side side) const {
    const Clay::Joint from = shoulder(side);
    const float out = outwards(side);
    return {from, Clay::Joint{from.at + Point{out * 6, kUpperArm - 3}, from.near + 1, arm * 0.86f},
            Clay::Joint{{50 + out * 6.5f, 117}, 15, arm * 0.64f}};
}

Arm Rig::reaching(Side side, Point hand) const {
    const Clay::Joint from = shoulder(side);
    const float out = outwards(side);
    const Point way = hand - from.at;
    // Below the shoulder the lower arm comes towards us; a raised one is bent outwards.
    const Point hangs = way * 0.35f + Point{out * 7, 25};
    const Point low = from.at + hangs * (kUpperArm / hangs.length());
    // Bones of 26 and 23 can span only 3 to 49; within 8 to 48 their triangle closes. At 40 the
    // elbow lies 21.8 along the line to the hand and 14.1 beside it.
    const float far = std::clamp(way.length(), 8.0f, kUpperArm + kLowerArm - 1);
    const float along = (kUpperArm * kUpperArm - kLowerArm * kLowerArm + far * far) / (2 * far);
    const Point straight = way / std::max(way.length(), 0.001f);
    const Point aside{-out * straight.y, out * straight.x};
    const Point high =
        from.at + straight * along + aside * std::sqrt(std::max(0.0f, kUpperArm * kUpperArm - along * along));
    // 0 while the hand is at least 2 below the shoulder, 1 from 12 above it; between them the
    // elbow glides from one bend to the other.
    const float isHigh = std::clamp((from.at.y + 2 - hand.y) / 14, 0.0f, 1.0f);
    const Point elbow = low + (high - low) * isHigh;
    const Point back = elbow - hand;
    // The wrist lies back towards the elbow by 5 times the hand's size, and by less if the elbow
    // is closer than 5; the lower bound also avoids dividing by zero.
    const Point wrist = hand + back * (5 * this->hand / std::max(back.length(), 5.0f));
    return {from, Clay::Joint{elbow, from.near + 3, arm * 0.88f}, Clay::Joint{wrist, from.near + 13, arm * 0.66f}};
}

}  // namespace figure
