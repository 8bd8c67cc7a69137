#pragma once

#include <string_view>

class Node;
class Soldier;

/// The upper half of a window about a kind of soldiers: its picture, what it is good at or another headline, and its
/// description.
void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline = {}, bool isRebel = false);
