#pragma once

class Node;

/// Lights up a building in which something waits for the player: injured soldiers, a free draw, new heroes. Over the
/// seminary a sphere always shines. The node's tag tells what it is.
void refreshHighlight(Node& building);
