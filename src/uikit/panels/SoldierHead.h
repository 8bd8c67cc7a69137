#pragma once

#include <string_view>

class Node;
class Soldier;

/// The upper half of a window about a kind of soldiers: one of them in the field or on the wall, what he is good at or
/// another headline, and his description.
void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline = {}, bool isRebel = false);
