#pragma once

#include <string_view>

class Node;
class Soldier;

/// The upper half of a window about a kind of soldiers: one of them in the field or on the wall, what he is good at or
/// another headline, and his description. He is the player's own, unless the number of his pictures is told.
void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline = {}, int looks = 0);
