#pragma once

/// What a node of the map is, for the server and the tables. They know others that look like a village.
enum class NodeType : int {
    Village = 1,
    City = 2,
    SmallWonder = 3,
    MiddleWonder = 4,
    Tower = 5,
    /// Told of and taken like a village.
    Hideout = 6,
    RebelCamp = 7,
    Diamond = 9,
    WorldBoss = 10,
    /// Wild land around a city.
    Wild = 11,
    Other = 13,
    Fortress = 14,
};

/// Ground where nothing can be done, as the server numbers it.
inline constexpr int kBarrenNode = 8;
