#pragma once

#include "engine/core/Geometry.h"

/// Reads what the window has received: touches in world points, text and keys for the box that is edited, and the
/// window's own changes for the stage.
void readInput();

/// Text is wanted for this place (world points): an on-screen keyboard or an input method may come up.
void startTyping(const Rect& place);
void stopTyping();
