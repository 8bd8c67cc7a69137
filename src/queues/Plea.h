#pragma once

#include <string>
#include <string_view>

class Node;

/// In the pixels of pictures.
inline constexpr float kPleaHeight = 164;
/// Where the texts begin, of the row.
inline constexpr float kPleaText = 0.512f;
/// The middle of the button that answers, and of what is needed, of the row.
inline constexpr float kPleaAnswer = 0.863f;
inline constexpr float kPleaNeed = 0.617f;
inline constexpr float kPleaLine = 0.32f;

/// Somebody in the alliance asks for help: he stands large on the row, before the picture of what he needs it for.
void uiAddPlea(Node* row, const std::string& who, std::string_view need);
