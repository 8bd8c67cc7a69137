#pragma once

#include <string>

/// The system's own message box; waits for the player's answer. Without a display it is a log line, and a box that was
/// shown already isn't shown again.
void showNativeMessage(const std::string& title, const std::string& text);
