#pragma once

#include "engine/controls/MenuItem.h"
#include "model/social/Email.h"

/// What "BattleCallLayer" calls the player to: a battle that was fought while he was busy.
struct BattleCall {
    Ref<Email> report;
    /// How many others wait behind it.
    int more = 0;
    MenuItem::Call watch;
    MenuItem::Call dismiss;
};
