#pragma once

#include <string_view>

#include "engine/scene/Node.h"

/// A battle is won: the word in gold before pale rays, in front of all screens for two seconds. Touches pass through
/// it. Whoever shows it may end it sooner; null when there is no place for it.
Node* showVictory();

/// Such a word, for a screen that keeps it.
Ref<Node> createVictoryWord(std::string_view word);
