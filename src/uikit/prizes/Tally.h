#pragma once

#include <cstdint>

class Label;

/// An amount of the player's has changed: its number runs there.
void runTo(Label& label, int64_t before, int64_t now);
