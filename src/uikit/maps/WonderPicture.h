#pragma once

class Sprite;

/// Shows a wonder's own picture, "wonder_1.png" on the world map and "battle_wonder_1.png" on the region map. Where
/// there is none it stays as it is.
void showWonder(Sprite& place, int wonderId, bool isOnRegion = false);
