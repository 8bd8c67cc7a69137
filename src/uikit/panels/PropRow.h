#pragma once

class BaseProperty;
class Node;

/// Tells of a prop on a row: its picture with how many the player has, its name, and what it is for. On the right there
/// is room for a button, with the price above it while he has none.
void uiAddProp(Node* row, const BaseProperty& prop, int owned);
/// Where the button's middle goes.
inline constexpr float kPropButtonX = 0.87f;
