#pragma once

#include <string>
#include <vector>

// Pictures, texts and rows that were asked for and aren't there. The program goes on without them; whoever checks a
// screen wants to know.

/// Whether anybody does: from the first time that somebody takes what was missing.
bool isMissingWatched();
/// Remembers what is missing, once, and no more than a screen could need.
void noteMissing(std::string what);
/// What was missing since the last call.
std::vector<std::string> takeMissing();
