#pragma once

#include <cstdint>

class Label;

/// An amount of the player's has changed: its number runs there. Where it is told too roughly for that, what came or
/// went stands in its place for a while.
void runTo(Label& label, int64_t before, int64_t now);
