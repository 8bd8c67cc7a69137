#pragma once

class City;

/// The card that brings a city to a place of the player's choice, and what it costs without one.
inline constexpr int kMoveCard = 15007;
inline constexpr int kMovePrice = 500;
/// And the one that brings it to wherever fate chooses.
inline constexpr int kRandomMoveCard = 15006;

/// Whether all troops are at home, and none of them marches or fights.
bool checkTroopAtMoveCity(const City& city);
/// Asks to bring the main city there, for diamonds or with a card. What comes of it the whole session hears.
void reqMoveCity(int nodeId, bool inDiamonds);
/// The same, to wherever fate chooses.
void reqMoveCityByRandom(bool inDiamonds);
