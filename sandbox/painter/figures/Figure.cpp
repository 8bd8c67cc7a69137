#include "sandbox/painter/figures/Figure.h"

#include "sandbox/painter/figures/Parts.h"

namespace figure {

void paint(Brush& brush, const Looks& looks) {
    paint(brush, looks, gripOf(looks.tool));
}

void paint(Brush& brush, const Looks& looks, const Grip& grip) {
    const Skull skull(looks);
    // Whoever holds his tool in the other hand has it on the other side; the light stays.
    const auto onToolSide = [&](const std::function<void()>& part) {
        looks.isTurnedRound() ? brush.mirrored(50, part) : part();
    };
    const auto tool = [&](void (*part)(Brush&, const Looks&)) {
        if (part != nullptr) onToolSide([&] { part(brush, looks); });
    };
    // The heavy carry their heads between their shoulders.
    const float low = looks.build == Looks::Build::Broad || looks.isWoman() ? 17.0f : 15.0f;
    const auto inHead = [&](auto part) {
        brush.within({22, low, 56, 56}, [&] {
            brush.turned({50, 96}, skull.turn() * 14, [&] { part(brush, looks, skull); });
        });
    };
    inHead(hairBehind);
    if (looks.tool == Looks::Tool::Bow) onToolSide([&] { quiver(brush); });
    tool(grip.behind);
    body(brush, looks);
    inHead(face);
    inHead(hairInFront);
    inHead(headgear);
    if (looks.tool == Looks::Tool::Unarmed) return;
    onToolSide([&] { foreArm(brush, looks, grip.hand); });
    tool(grip.held);
    onToolSide([&] { looks.tool == Looks::Tool::Sun ? palm(brush, looks, grip.hand) : fist(brush, looks, grip.hand); });
    tool(grip.before);
}

}  // namespace figure
