#pragma once

#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"

class TableView;

/// The rows are as wide as this, and so high: what a list takes for its height.
inline constexpr const char* kAnswerRow = "di00401.png";
float getAnswerHeight(int index);

/// Where the picture ends, of the row's width, and the buttons, of its height.
inline constexpr float kAnswerPicture = 0.36f;
inline constexpr float kAnswerButtons = 0.42f;

/// Whoever asks first stands at the foot of the page's ground, if the rows leave him room. Again when they have
/// changed.
void showCaller(Node& ground, float x, std::string_view lord, const TableView& rows);

/// Somebody asks the player for something: he himself or his arms, large, what he is or wants beside it, and below that
/// two buttons to accept or refuse it. The function hears whether the player accepts. What it is about can stand above
/// all.
void uiAddAnswers(Node* row, const Ref<Sprite>& picture, const std::string& who, const std::string& note,
                  const Callback<bool>& answered, const std::string& about = "");
