#pragma once

#include "sandbox/painter/sculpture/Sculpture.h"

class Brush;

/// What is traded, and what it is weighed on.
namespace carving {

// Each stands on the lower edge of 100 by 100 units.
/// Sacks of grain, of which one stands open.
void sacks(Brush& brush);
void ingots(Brush& brush);
/// The same in a cart that somebody can draw.
void cartOfGrain(Brush& brush);
void cartOfIron(Brush& brush);
/// One open sack with ears in it, and a few bars.
void grainSack(Brush& brush);
void fewIngots(Brush& brush);

enum class Load : uint8_t { Coins, Grain, Bars };
/// What a horse draws, which looks to the ground's front and stands there.
void putDrawnCart(sculpture::Sculpture& things, const sculpture::Place& ground, Load load);

// One piece as it lies in a heap, which fills 100 by 100 units.
void looseCoin(Brush& brush);
void looseSack(Brush& brush);
void looseBar(Brush& brush);

// Parts of a pair of scales, each as large as its picture. The post stands in the middle of its lower edge.
void scalesPost(Brush& brush);
/// It turns about its middle, and pans hang from its ends.
void scalesBeam(Brush& brush);
/// They hang from the middle of their upper edge.
void panOfCoins(Brush& brush);
void panOfGrain(Brush& brush);
void panOfIron(Brush& brush);

}  // namespace carving
