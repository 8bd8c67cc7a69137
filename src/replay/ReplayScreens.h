#pragma once

/// Makes the screen known that plays a battle again.
void registerReplayScreens();
