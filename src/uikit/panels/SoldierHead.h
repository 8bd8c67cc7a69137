#pragma once

class Node;
class Soldier;

/// The upper half of a window about a kind of soldiers: its picture, what it is good at, and its description.
void uiAddSoldierHead(Node* panel, const Soldier& soldier);
