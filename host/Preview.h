#pragma once

#include <string>

/// Logs the demo player in and opens a screen over his city. Where the screen shows something, it gets the first of his
/// records that it takes. False when it doesn't open. The picture, if one is wanted, is written to the file.
bool showScreen(const std::string& name, const std::string& picture);
