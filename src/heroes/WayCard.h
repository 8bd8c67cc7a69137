#pragma once

class Node;
enum class Text : int;

/// Of two ways to do something, each has a card of its own, side by side below the window's vista.
Node* addWay(Node* panel, bool isFirst, Text title, float height);

/// Where things stand on such cards where they are high: fractions of them.
namespace wayCard {

inline constexpr float kHeight = 0.3305f;
/// Of the window, behind both: where a scene ends that goes on down to its foot.
inline constexpr float kSceneFoot = 0.02f;
inline constexpr float kRows[] = {0.7f, 0.55f, 0.41f};
inline constexpr float kButton = 0.18f;
inline constexpr float kLeft = 0.08f;
/// Of the widest buttons, which have room for words and price.
inline constexpr float kPricedButton = 0.9f;
/// Where values stand behind their captions.
inline constexpr float kColumn = 0.37f;

}  // namespace wayCard
