#pragma once

#include "localdb/Texts.h"

/// What the rows of a ranking stand for.
enum class Ranked : uint8_t { Lord, Hero, Alliance };

struct Ranking {
    Ranked ranked = Ranked::Lord;
    /// As the server knows it.
    int type;
    /// Asks for the page where the player stands; 0 where he doesn't stand himself.
    int ownType = 0;
    Text name;
    /// That the first one bears.
    Text title = Text::None;
    /// What they are ranked by.
    Text measure;
    /// What else is told of each; nothing needs to be said before an alliance.
    Text fact = Text::None;
    /// Whoever comes back to it sees the first page.
    bool beginsAnew = false;
};
