#pragma once

/// Makes the screens known that play battles.
void registerReplayScreens();
