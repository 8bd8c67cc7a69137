#pragma once

/// Makes the screens of the way into the game, of the account and of the settings known by their names.
void registerLoginScreens();
