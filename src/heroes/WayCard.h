#pragma once

#include <cstdint>

#include "model/ModelTypes.h"

class HeldTag;
class Hero;
class Label;
class Node;
enum class Text : int;

/// What a way to train a hero brings, and how much the player has to pay with.
class TrainingWorth {
public:
    void addTo(Node* card);
    void show(const Hero& hero, int experience, RsType pay, int64_t price);

private:
    /// How far he comes by it.
    Label* m_pLevels = nullptr;
    Label* m_pExperience = nullptr;
    HeldTag* m_pHeld = nullptr;
};

/// Of two ways to do something, each has a card of its own, side by side below the window's vista.
Node* addWay(Node* panel, bool isFirst, Text title, float height);

/// Where things stand on such cards where they are high: fractions of them.
namespace wayCard {

inline constexpr float kHeight = 0.352f;
/// Of the window, behind both: where a scene ends that goes on down to its foot.
inline constexpr float kSceneFoot = 0.02f;
/// How long it takes, what it brings, what one has to pay with, and what else there is to know.
inline constexpr float kRows[] = {0.785f, 0.65f, 0.55f, 0.425f, 0.32f};
inline constexpr float kButton = 0.17f;
inline constexpr float kLeft = 0.08f;
/// Of the widest buttons, which have room for words and price.
inline constexpr float kPricedButton = 0.9f;
/// Where values stand behind their captions.
inline constexpr float kColumn = 0.37f;

}  // namespace wayCard
