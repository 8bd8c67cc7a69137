#pragma once

#include <string>

class Node;

// A technology on a row of its own: on the left it stands before the place where it helps, beside that is what it
// brings, and on the right there is room for the way to its next level.

/// Where that begins and where its middle is, of the row.
constexpr float kTechAside = 0.715f;
constexpr float kTechAsideX = 0.845f;

/// The best one to find out next has a row that is so high, in pixels. There all texts begin here, and below them is
/// the way.
constexpr float kNextTechHeight = 290;
constexpr float kNextTechX = 0.5f;

struct TechTold {
    int id;
    std::string level;
    std::string name;
    std::string what;
    /// What one level more is worth to the player, in large letters; empty where nobody can tell.
    std::string worth;
    /// A picture of that; may be null.
    const char* sign = nullptr;
    /// What it brings now and at its next level. The highest has none.
    std::string now;
    std::string next;
    /// One number is enough.
    bool isBrief = false;
};
void uiAddTech(Node* row, const TechTold& told);
