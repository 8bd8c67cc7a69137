#pragma once

#include <string>

/// A sealed letter that the player has just sent flies off, with these words below it. He can go on meanwhile.
void showLetterSent(const std::string& words);
