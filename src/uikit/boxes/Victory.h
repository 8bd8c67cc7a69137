#pragma once

/// A battle is won: the word in gold before pale rays, in front of all screens for two seconds. Touches pass through
/// it.
void showVictory();
