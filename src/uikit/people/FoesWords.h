#pragma once

#include "localdb/Texts.h"

/// What one of the player's foes says when they meet, and when it is over.
struct FoesWords {
    /// He is sure to win against so few.
    Text laughs = Text::None;
    Text worries = Text::None;
    /// The first of three, one after the other: he is caught.
    Text isCaught = Text::None;
    Text hasWon = Text::None;
};
/// By the number of his variant. Most say nothing.
FoesWords getFoesWords(int hero);
