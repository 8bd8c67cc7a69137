#pragma once

#include <atomic>
#include <string>
#include <vector>

// Pictures, texts and rows that were asked for and aren't there. The program goes on without them; whoever checks a
// screen wants to know.

inline std::atomic<bool> g_bIsMissingWatched = false;

/// Whether anybody does: from the first time that somebody takes what was missing. Each look-up asks this.
inline bool isMissingWatched() {
    return g_bIsMissingWatched.load(std::memory_order_relaxed);
}
/// Remembers what is missing, once, and no more than a screen could need.
void noteMissing(std::string what);
/// What was missing since the last call.
std::vector<std::string> takeMissing();
