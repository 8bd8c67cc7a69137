#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"
#include "model/ModelTypes.h"

class HeldTag;
class Hero;
class Label;
class Node;
struct Missing;
enum class Text : int;

/// What a way to train a hero brings, and how much the player has to pay with.
class TrainingWorth {
public:
    void addTo(Node* card);
    void show(const Hero& hero, int experience, RsType pay, int64_t price);

private:
    /// How far he comes by it; empty where he can learn nothing.
    Label* m_pLevels = nullptr;
    HeldTag* m_pHeld = nullptr;
};

/// What a hero lacks who stands as high as his lord, and the way to a higher lord level; nothing for the others.
Missing missLordLevel(const Hero& hero);

/// A way to train him lies across the window, from this height on. Its name stands to the left, above what it brings,
/// and its button to the right.
Node* addWay(Node* panel, float foot, Text title);

/// Where things stand on such cards: fractions of them.
namespace wayCard {

// Of the panel: the lowest one, how high each is, and what lies between them.
inline constexpr float kFoot = 0.0445f;
inline constexpr float kHeight = 0.17f;
inline constexpr float kBetween = 0.012f;

/// Its name, what it brings, and how long it takes.
inline constexpr float kRows[] = {0.79f, 0.5f, 0.2f};
inline constexpr float kLeft = 0.04f;
/// Where values stand behind their captions.
inline constexpr float kColumn = 0.2f;
inline constexpr float kWidth = 0.42f;
/// What one has to pay with, above the button.
inline constexpr Point kHeld{0.737f, 0.84f};
inline constexpr Point kButton{0.737f, 0.47f};
inline constexpr float kNote = 0.13f;

}  // namespace wayCard
