#pragma once

#include <string>

/// Plays a short game by itself and leaves a picture of each step in the folder. False when it got stuck.
bool playTour(const std::string& folder);
