#pragma once

/// What the missions have brought that were paid since the last time. It comes by itself with the last one that was
/// asked for; whoever hears no more answer shows what is there.
void showMissionRewards();
