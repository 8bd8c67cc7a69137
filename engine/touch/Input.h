#pragma once

#include <string>

#include "engine/core/Geometry.h"

/// Reads what the window has received: touches in world points, text and keys for the box that is edited, and the
/// window's own changes for the stage. Whether the player did anything.
bool readInput();
/// Whether there is anything to read.
bool hasInput();

/// Text is wanted for this place (world points): an on-screen keyboard or an input method may come up.
void startTyping(const Rect& place);
void stopTyping();

/// What was copied last, in any program.
std::string getClipboard();
void setClipboard(const std::string& text);
