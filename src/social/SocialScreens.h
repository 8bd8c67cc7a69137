#pragma once

/// Makes the screens of the players' talk and comparisons known by their names.
void registerSocialScreens();
