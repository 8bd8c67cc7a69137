#pragma once

#include <string>

class Node;

/// The middle of the button that answers, and of what is needed, of the row.
inline constexpr float kPleaAnswer = 0.863f;
inline constexpr float kPleaNeed = 0.617f;
inline constexpr float kPleaLine = 0.32f;

/// Somebody in the alliance asks for help: he stands large on the row, before what he needs it for.
void uiAddPlea(Node* row, const std::string& who);
