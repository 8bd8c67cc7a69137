#pragma once

#include <functional>

#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/sculpture/Mammoth.h"
#include "sandbox/painter/sculpture/Sculpture.h"

class Brush;

/// Half figures: 100 units wide and 130 high, the chest turned a little to the left, where the light comes from.
namespace figure {

/// Somebody from his hat down to his hips.
void paint(Brush& brush, const Looks& looks, const sculpture::Light& light = {});
/// From head to foot, in 100 by 150 units.
void whole(Brush& brush, const Looks& looks);
/// How it falls on him where his story plays.
sculpture::Light lightOf(Looks::Scene scene);
/// The same with a pole in his hand that reaches far above him.
void bannerman(Brush& brush, const Looks& looks);
/// The old dragon, down to his neck.
void dragon(Brush& brush, const sculpture::Light& light = {});
/// Whoever trains hits him: straw in old sacks, on a pole that goes on below his 100 by 100 units.
void strawMan(Brush& brush);
/// The whole mammoth, turned to the right, in 100 by 100 units; his tusks reach further. Those who ride him laid a
/// cloth over his back.
void mammoth(Brush& brush, const Ink* cloth = nullptr, sculpture::MammothPose pose = sculpture::MammothPose::Trumpets);
/// What his free hand conjures up, which shines on himself.
void conjure(Brush& brush, const Looks& looks);
/// Somebody where his story plays, and in the light of that place.
void scene(Brush& brush, const Looks& looks, const std::function<void()>& somebody);

}  // namespace figure
