#pragma once

#include "engine/core/Callback.h"

class Node;

/// Lets the player accept or refuse what a row tells of, with two buttons at its right end. The function hears whether
/// he accepts. The texts of the row have their place left of 0.62 of its width.
void uiAddAnswers(Node* row, const Callback<bool>& answered);
