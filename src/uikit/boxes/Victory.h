#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "model/shop/Reward.h"
#include "uikit/maps/WildLook.h"

/// What a battle came to for the player, before he reads all its numbers.
struct Outcome {
    bool hasWon = true;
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
    /// What else there is to say, quietly.
    std::vector<std::string> lines = {};
    /// Opens all its numbers; without it there is no button for them.
    Callback<> report = {};
    /// The winners themselves cheer below it. Then it goes by itself, soon.
    bool isOnField = false;
};
/// Fills the window, in front of all screens, and takes every touch: the first one leads on. Out of a chest flies what
/// the battle has brought, each with its name and number, and home in the end. Whoever shows it may end it sooner; null
/// when there is no place for it.
Node* showOutcome(const Outcome& outcome);

/// A chest opens, large, and what lies in it flies to the player's bag; it takes the place of a toast. The chest is
/// called like its picture: "SecondUIIcon/box_gold".
Node* showChest(const std::string& chest, const Rewards& contents);

/// Whoever has won, as the number of his variant, stands on a heap of captured arms below his flag. He is as high as
/// told, sits by the middle of his foot, and passes his opacity on.
Ref<Node> createWinner(int hero, const Ref<Sprite>& flag, float height);

/// Flames break out of a place's picture, if it is a camp that burns.
void setOnFire(Node* place, FieldLook land);

/// Whether something flies out of one of the two.
bool isLootShown();

// Such words, for a screen that keeps them. What is added at -1 stands between their light and their letters.

Ref<Node> createVictoryWord(std::string_view word);
/// Its counterpart: the word in steel before a dark glow.
Ref<Node> createDefeatWord(std::string_view word);
