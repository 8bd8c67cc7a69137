#pragma once

struct WorshipGain;

/// The player's people have prayed at a wonder: it shines, and pours out what it gives him.
void showWorship(int wonderNode, const WorshipGain& gain);
