#pragma once

/// How the two ways to train a hero are laid out, each on a card of its own: fractions of that.
namespace trainingCard {

inline constexpr float kTitle = 0.89f;
inline constexpr float kRows[] = {0.72f, 0.56f, 0.41f};
inline constexpr float kButton = 0.18f;
inline constexpr float kLeft = 0.08f;
/// Where values stand behind their captions.
inline constexpr float kColumn = 0.37f;

}  // namespace trainingCard
