#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

/// A battle is won: the word in gold before pale rays, in front of all screens for two seconds, and what it has brought
/// flies out of it. The first touch ends it, and still does what it does without it. Whoever shows it may end it
/// sooner; null when there is no place for it.
Node* showVictory(const Rewards& loot);

/// A chest opens, large, and what lies in it flies to the player's bag; it takes the place of a toast. The chest is
/// called like its picture: "SecondUIIcon/box_gold".
Node* showChest(const std::string& chest, const Rewards& contents);

/// Whether something flies out of one of the two.
bool isLootShown();

// Such words, for a screen that keeps them.

Ref<Node> createVictoryWord(std::string_view word);
/// Its counterpart: the word in steel before a dark glow.
Ref<Node> createDefeatWord(std::string_view word);
