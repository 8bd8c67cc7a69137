#pragma once

#include <string>

class Node;
class Sprite;
class getMapInfo_NodeInfo;

/// What kind of place it is, or which city, and where: "Village(12,45)".
std::string getNodeTitle(const getMapInfo_NodeInfo& node);
/// Writes on a panel what is known of the place, a row for each fact.
void uiAddNodeFacts(Node* panel, const getMapInfo_NodeInfo& node);
/// Shows what stands there.
Sprite* uiAddNodePicture(Node* panel, const getMapInfo_NodeInfo& node);
