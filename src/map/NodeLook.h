#pragma once

#include <string>

#include "engine/core/Geometry.h"
#include "localdb/Texts.h"
#include "map/NodeCache.h"
#include "uikit/maps/Sides.h"

/// How the player's best troop would fare at a place, as a word on a plate with a dial.
struct GoalLook {
    Text odds = Text::None;
    const char* plate = nullptr;
    const char* dial = nullptr;

    friend bool operator==(const GoalLook&, const GoalLook&) = default;
};

/// How a node of the region map looks at this moment.
struct NodeLook {
    /// What stands there, and where it sits; null for nothing.
    const char* picture = nullptr;
    Point anchor{0.5f, 0.5f};
    float scale = 1;
    /// Its number, or 0. A wonder's name is larger and has no plate.
    int wonder = 0;
    std::string name = {};
    /// The Dawn Tower, since the player or his friends hold it.
    bool isWonBack = false;
    /// Of a city's lord, or of whoever holds another place; a foe's camp is red.
    FlagType side = FlagType::Yellow;
    /// The town hall's; 0 for what is no city.
    int level = 0;
    /// What a village gives its holder: a sign, and how much of a hundred. Null for nothing.
    const char* gain = nullptr;
    int gainRate = 0;
    /// Of the one place that calls him.
    GoalLook goal = {};
    /// The land that the owner's alliance is lord of: 1 to 3, 0 for none.
    int lordOf = 0;
    /// Whoever holds it occupied; null for nobody.
    const char* flag = nullptr;
    bool isProtected = false;
    bool isShielded = false;
    bool isBurning = false;
    bool isConfused = false;
    /// The lord whom the player has beaten there; empty for none.
    std::string victim = {};

    friend bool operator==(const NodeLook&, const NodeLook&) = default;
};

/// As the map shows a node of the current land. Null for one of which nothing more is known than the tables tell.
NodeLook getNodeLook(int nodeId, const NodeCache::NodeInfo* node);
