#pragma once

class Node;
enum class Text : int;

/// As a prop in the bag.
inline constexpr int kFreeRiders = 15025;

/// Those who wait in the bag join the player, and the owner's window shows it with this news. False when there are
/// none, or no room for them.
bool welcomeRiders(Node* owner, Text news, bool areAllies = false);
