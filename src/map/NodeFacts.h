#pragma once

#include <string>

#include "uikit/Missing.h"

class Label;
class Node;
class OpenStage;
class getMapInfo_NodeInfo;
struct BadgePlace;

/// Whether a battle for it goes on.
bool isFoughtFor(int nodeId);
/// No troop goes to another land than that of the player's city, nor anywhere soon after it has moved.
Missing missWay(int nodeId);
/// Whether it can't be attacked yet. The player's own city is always open to him.
bool isUnderProtection(const getMapInfo_NodeInfo& node);
/// What kind of place it is, or which city, and where: "Village(12,45)".
std::string getNodeTitle(const getMapInfo_NodeInfo& node);
struct NodeView {
    OpenStage* stage;
    Node* plate;
};
/// Shows the place in its land, and writes what is known of it. What counts stands on a dark plate, whose last line is
/// free. It needs a window without a medal.
NodeView uiAddNodeFacts(Node* panel, const getMapInfo_NodeInfo& node);
/// The place of a badge that follows a name.
BadgePlace behind(const Label& text, int tag, float scale);
