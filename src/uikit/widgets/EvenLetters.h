#pragma once

#include <span>

class Label;

/// Texts of a kind that stand in a row have letters of one size: that of the one which had to shrink most.
void evenLetters(std::span<Label* const> texts);
