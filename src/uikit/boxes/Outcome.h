#pragma once

#include <string>
#include <vector>

#include "model/shop/Reward.h"
#include "uikit/maps/WildLook.h"

/// What a battle came to for the player, before he reads all its numbers.
struct Outcome {
    bool hasWon = true;
    /// So many have fallen that nobody laughs.
    bool wasDear = false;
    /// Who has led it, as the number of his variant, and his name.
    int hero = 0;
    std::string name = {};
    /// Who led the beaten, as the number of his variant: he is caught, and stands beside the winner.
    int captive = 0;
    FieldLook land = FieldLook::Meadow;
    /// The picture of what they fought for, if it stands there.
    std::string place = {};
    /// The pictures of his soldiers, by their numbers.
    std::vector<int> soldiers = {};
    Rewards loot = {};
    /// What the player's choice before the battle has led to, in a few words.
    std::string feat = {};
    /// What else there is to say, quietly.
    std::vector<std::string> lines = {};
    /// Opens all its numbers; without it there is no button for them.
    Callback<> report = {};
    /// The winners themselves cheer below it. Then it goes by itself, soon.
    bool isOnField = false;
};
