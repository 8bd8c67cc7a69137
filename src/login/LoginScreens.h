#pragma once

/// Makes the screens before a game known by their names.
void registerLoginScreens();
