#pragma once

class BuildSprite;

/// Lights up a building in which something waits for the player: injured soldiers, a free draw, new heroes. Over the
/// seminary a sphere always shines. A tap on how many there are opens the building. The node's tag tells what it is.
void refreshHighlight(BuildSprite& building);
