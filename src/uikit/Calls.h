#pragma once

#include <cstdint>

class Node;

// On the edges of a city or a map a red number says how much there is to take. One thing at a time calls by more than
// its number.

/// What he has won comes first, for a look into his bag is enough; what others want of him comes last.
enum class Call : uint8_t { Bag, Land, Hint, Heroes, Menu, Alliance, Friends, Mail };

void setWaiting(Call call, bool isWaiting);
/// Whether it waits, and nothing that matters more does.
bool isCalling(Call call);
/// Puts a number on the corner of its button: red for what he can take, and grey for letters and requests.
void showWaiting(Call call, Node* button, int count, float x = 0.9f);
