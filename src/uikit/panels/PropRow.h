#pragma once

#include "engine/controls/MenuItem.h"
#include "localdb/TextConfig.h"

class BaseProperty;

/// The button that uses a prop, or buys it: it tells the price while the player has none. It stands at the row's end.
MenuItem* uiAddPropButton(Node* row, const BaseProperty& prop, int owned, Text caption, const MenuItem::Call& act);
