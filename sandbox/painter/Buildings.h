#pragma once

#include "sandbox/painter/Ink.h"

class Brush;

/// Buildings and places of the maps, each painted in 100 by 100 units and standing on the lower edge.
namespace building {

/// A walled town; its roofs tell the house it belongs to.
void castle(Brush& brush, const Ink& roof);
void keep(Brush& brush, const Ink& roof);
void house(Brush& brush, const Ink& roof);
void storehouse(Brush& brush);
void market(Brush& brush);
void seminary(Brush& brush);
void infirmary(Brush& brush);
void plaza(Brush& brush);
void tavern(Brush& brush);
void cityWall(Brush& brush);
void camp(Brush& brush);
void rebelCamp(Brush& brush);
void farm(Brush& brush);
void smelter(Brush& brush);
void mine(Brush& brush);
void gemMine(Brush& brush, const Ink& gems);
void plot(Brush& brush);
/// Open country, as on the map of a land.
void land(Brush& brush);
void village(Brush& brush);
void snowyVillage(Brush& brush);
void desertVillage(Brush& brush);
void ruin(Brush& brush);
void burntTown(Brush& brush);
void tomb(Brush& brush);
void hideout(Brush& brush);
void tower(Brush& brush);
void fortress(Brush& brush);
void wonder(Brush& brush);
void greatWonder(Brush& brush);
void throne(Brush& brush);
void portal(Brush& brush);

}  // namespace building
