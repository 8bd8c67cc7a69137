#pragma once

#include <cstdint>

class Node;

// From the edges of a city or a map the player is called to one thing at a time, beside his mission. Whatever else
// waits there says so quietly, or not at all, until he has been where he was called.

/// What matters most comes first, and what others want of him last.
enum class Call : uint8_t { Land, Hint, Heroes, Bag, Menu, Alliance, Friends, Mail };

void setWaiting(Call call, bool isWaiting);
/// Whether it waits, and nothing that matters more does.
bool isCalling(Call call);
/// Puts a number on the corner of its button: red where he is called, and grey for letters and requests elsewhere.
void showWaiting(Call call, Node* button, int count, float x = 0.9f);
