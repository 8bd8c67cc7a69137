#pragma once

#include "uikit/maps/WildLook.h"

/// How a battle is played on its ground, so that no two places see the same one. It changes nothing of who falls.
struct Script {
    enum class Way : uint8_t {
        /// From their edge, over open ground.
        Ahead,
        /// From the hills behind the field.
        Downhill,
        /// Past foes who are asleep.
        Softly,
        /// The defenders run out of their gate, against those who have rammed it.
        Sally
    };
    /// How the attackers come.
    Way way = Way::Ahead;
    /// The enemy's leader stands before his men from the start, and nobody comes later.
    bool isLeaderThere = false;
};
const Script& getScript(FieldLook look);
