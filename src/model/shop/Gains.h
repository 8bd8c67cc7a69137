#pragma once

/// Lets a prop, a treasure or a piece of equipment that the player has gained fly to where it is kept. Several fly one
/// after the other.
void showGain(int id, int count, int quality);
