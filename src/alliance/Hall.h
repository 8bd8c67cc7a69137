#pragma once

#include <string>
#include <vector>

class Node;

struct HallOptions {
    std::string alliance;
    /// The pictures of those who sit at the table, the most important one first.
    std::vector<std::string> members;
    /// Of the board.
    float height;
    /// Only one has come: he stands large on the left, and beside him the wall is free.
    bool isAudience = false;
};

struct Hall {
    Node* scene = nullptr;
    /// The table's front, for texts.
    Node* front = nullptr;
};
/// A board begins with the hall of an alliance: its arms hang on the wall, and its members sit at their table.
Hall uiAddHall(Node* board, const HallOptions& options);
