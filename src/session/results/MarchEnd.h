#pragma once

class ActionStart;
class Marching;
class marchEnd;

/// A march of the player's has reached its goal.
void marchEndX(const marchEnd& result, Marching& march);
/// Somebody's march has reached the player.
void marchEndO(const marchEnd& result, ActionStart& action);
