#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/figures/Parts.h"

namespace figure {

namespace {

/// Paints in the head's own units, which lie the other way round where he looks to his tool's side.
template <class Paint>
void inHead(Brush& brush, const Looks& looks, const Paint& paint) {
    // The heavy carry their heads between their shoulders.
    const float low = looks.build == Looks::Build::Broad ? 3.0f : 0.0f;
    const auto nodding = [&] { brush.turned({kMiddle, 72}, -looks.nod, paint); };
    brush.within({12, 15 + low, 76, 76}, [&] {
        if (looks.isHeadMirrored() == looks.isTurnedRound()) return nodding();
        brush.mirrored(kMiddle, nodding);
    });
}

void paintFigure(Brush& brush, const Looks& looks) {
    const Grip& grip = gripOf(looks.tool);
    const auto tool = [&](void (*part)(Brush&, const Looks&)) {
        if (part != nullptr) part(brush, looks);
    };
    inHead(brush, looks, [&] { hairBehind(brush, looks); });
    if (looks.tool == Looks::Tool::Bow) quiver(brush);
    body(brush, looks);
    tool(grip.behind);
    neck(brush, looks);
    if (looks.hasFur()) {
        farArm(brush, looks);
        nearArm(brush, looks);
        fur(brush);
    }
    collar(brush, looks);
    inHead(brush, looks, [&] {
        face(brush, looks);
        beard(brush, looks);
        hairInFront(brush, looks);
        headgear(brush, looks);
    });
    if (!looks.hasFur()) {
        farArm(brush, looks);
        nearArm(brush, looks);
    }
    tool(grip.held);
    if (looks.tool != Looks::Tool::Unarmed)
        hand(brush, looks, grip.hand, looks.tool == Looks::Tool::Sun ? Hold::Palm : Hold::Fist);
    tool(grip.before);
}

}  // namespace

void paint(Brush& brush, const Looks& looks) {
    if (!looks.isTurnedRound()) return paintFigure(brush, looks);
    brush.mirrored(51, [&] { paintFigure(brush, looks); });
}

}  // namespace figure
