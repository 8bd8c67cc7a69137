#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"

/// The rows are this high.
inline constexpr const char* kAnswerRow = "di00401.png";

/// Somebody asks the player for something: his picture large, what he is or wants beside it, and below that two buttons
/// to accept or refuse it. The function hears whether the player accepts.
void uiAddAnswers(Node* row, const Ref<Sprite>& picture, const std::string& who, const std::string& note,
                  const Callback<bool>& answered);
