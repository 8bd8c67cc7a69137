#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"

class Alliance;
class Node;
class Sprite;

/// The members of the player's alliance by their names, himself first.
void loadFellows(Object* screen, const Callback<std::vector<std::string>>& answered);
/// The pictures of the leader, and of those who follow him: strangers don't hear their names.
std::vector<std::string> getPeople(const Alliance& alliance, const std::vector<std::string>& fellows = {});

struct HallOptions {
    /// The pictures of those who sit at the table, the most important one first.
    std::vector<std::string> members;
    /// Of the board.
    float height;
    /// Only one has come: he stands large on the left, and beside him the wall is free.
    bool isAudience = false;
    /// The table has a high front, for several lines.
    bool hasLedger = false;
    /// Free above those who sit, for the alliance's name. In the pixels of pictures.
    float header = 0;
    /// Hangs on the wall, where there is room for it.
    std::string arms = {};
};

struct Hall {
    Node* scene = nullptr;
    /// The table's front, for texts.
    Node* front = nullptr;
    Sprite* table = nullptr;
    Sprite* arms = nullptr;
    /// Those who sit there, in their order. What is added to the scene with z -1 stands behind them.
    std::vector<Sprite*> members = {};
};
/// A board begins with the hall of an alliance, whose members sit at their table before the fire.
Hall uiAddHall(Node* board, const HallOptions& options);
