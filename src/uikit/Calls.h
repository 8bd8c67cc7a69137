#pragma once

#include <cstdint>

class Node;

// From the edges of a city or a map the player is called to one thing at a time, beside his mission. Whatever else
// waits there says so quietly, or not at all, until he has been where he was called.

/// What he has won comes first, for a look into his bag is enough; what others want of him comes last.
enum class Call : uint8_t { Bag, Land, Hint, Heroes, Menu, Alliance, Friends, Mail };

void setWaiting(Call call, bool isWaiting);
/// Whether it waits, and nothing that matters more does.
bool isCalling(Call call);
/// Puts a number on the corner of its button: red where he is called, and grey for letters and requests elsewhere.
void showWaiting(Call call, Node* button, int count, float x = 0.9f);
