#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"

/// The text that a node shows by itself; empty when it is no text.
std::string textOf(const Node& node);
/// The name of the picture that a node shows by itself; empty when it shows none.
std::string pictureOf(const Node& node);
/// The name of the node's class.
const std::string& classOf(const Node& node);
/// The node in a few words: its text or picture, class and tag.
std::string describe(const Node& node);
/// Children, and parts that are drawn but are no children; those in front come last.
std::vector<Node*> contentsOf(const Node& node);
