#pragma once

class ActionStart;
class Marching;
class scoutEnd;

/// The player's scouts have reached their goal.
void scoutEndX(const scoutEnd& result, Marching& march);
/// Somebody's scouts have reached the player.
void scoutEndO(const scoutEnd& result, ActionStart& action);
