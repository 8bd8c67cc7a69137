#pragma once

#include <string>

enum class MessageShown { Once, EachTime };

/// The system's own message box; waits for the player's answer. Without a display it is a log line. Unless told
/// otherwise, a box that was shown already isn't shown again.
void showNativeMessage(const std::string& title, const std::string& text, MessageShown shown = MessageShown::Once);
