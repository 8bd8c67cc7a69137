#pragma once

#include <optional>

#include "engine/core/Geometry.h"
#include "model/battle/SoldierCard.h"

class MenuItem;
class Node;

/// Soldiers who defend a place. How many there are may be a secret.
struct Guard {
    SoldierCard soldier;
    std::optional<int> count;
};

/// Their card hangs from its place, the upper left corner. A tap tells more of them, over the pop-up.
MenuItem* uiAddGuard(Node* panel, Node* popup, const Guard& guard, Point place);
