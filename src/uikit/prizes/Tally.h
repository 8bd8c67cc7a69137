#pragma once

#include <cstdint>

class Label;

/// An amount of the player's has changed: its number runs there, and is whole for two seconds before it is short again.
/// It always is short where the whole one is wider than the room, if that isn't 0.
void runTo(Label& label, int64_t before, int64_t now, float room = 0);
