#pragma once

class Brush;

/// What boards are covered with: a quiet pattern, and at their foot the outline of a place. All of it stays dark enough
/// for texts.
namespace cover {

/// The castle of the player's own house.
void home(Brush& brush);
/// Tents and spears.
void war(Brush& brush);
/// A tower in the mountains, below the moon.
void heroes(Brush& brush);
/// A village between its trees.
void friends(Brush& brush);
/// Ships at the quay of a market.
void trade(Brush& brush);

}  // namespace cover
