#pragma once

#include "engine/controls/MenuItem.h"
#include "localdb/TextConfig.h"

class BaseProperty;

/// The button that uses a prop, or buys it: it tells the price while the player has none. It stands at the row's end.
MenuItem* uiAddPropButton(Node* row, const BaseProperty& prop, int owned, Text caption, const MenuItem::Call& act);
/// The part of a cabinet in which a prop stands on the left: in warm light, or in the night's while he has none. It
/// fills the place, and is to come before all else there.
void uiAddAlcove(Node* place, bool isOwned);
