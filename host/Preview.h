#pragma once

#include <string>

#include "uikit/Screens.h"

/// Opens a screen with the first of the player's records that it shows. Null when it takes none of them.
Node* openWithRecord(const std::string& name, const ScreenOptions& options = {});

/// Logs the demo player in and opens a screen over his city. Where the screen shows something, it gets the first of his
/// records that it takes. False when it doesn't open. The picture, if one is wanted, is written to the file.
bool showScreen(const std::string& name, const std::string& picture);
