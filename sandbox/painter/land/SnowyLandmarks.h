#pragma once

class Brush;

/// The wonders of the land in the north, as the map shows them.
namespace building {

void crownOfIce(Brush& brush);
void frostGate(Brush& brush);
void wolfShrine(Brush& brush);
void hallOfWinds(Brush& brush);
void starWell(Brush& brush);
void dawnTowerOnMap(Brush& brush);

}  // namespace building
