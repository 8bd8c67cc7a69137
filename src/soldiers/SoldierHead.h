#pragma once

#include <string_view>

class Node;
class Soldier;

/// How a kind of soldiers attacks, defends and marches: signs with large numbers, side by side. The place is a fraction
/// of the plate.
void uiAddStrengths(Node* plate, const Soldier& soldier, float x, float y);

/// The upper half of a window about a kind of soldiers: one of them in the field or on the wall, what he is good at or
/// another headline, and his description. In a tall window he is larger. Gives back what the texts stand on; there its
/// foot is free.
Node* uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline = {});
