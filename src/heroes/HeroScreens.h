#pragma once

/// Makes the screens of heroes known by their names.
void registerHeroScreens();
