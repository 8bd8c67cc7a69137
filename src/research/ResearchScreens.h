#pragma once

/// Makes the screens of technologies known by their names.
void registerResearchScreens();
