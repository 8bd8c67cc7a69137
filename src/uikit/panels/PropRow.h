#pragma once

#include "engine/controls/MenuItem.h"
#include "localdb/TextConfig.h"

class BaseProperty;

/// Tells of a prop on a row: its picture with how many the player has, its name, and what it is for.
void uiAddProp(Node* row, const BaseProperty& prop, int owned);
/// The button beside it. It tells the price while the player has none.
MenuItem* uiAddPropButton(Node* row, const BaseProperty& prop, int owned, Text caption, const MenuItem::Call& act);
/// Where its middle is.
inline constexpr float kPropButtonX = 0.86f;
