#pragma once

class Brush;

/// What belongs to one chapter only, each in 100 by 100 units and standing on the lower edge.
namespace chapters {

// What grows and lies about.
void reeds(Brush& brush);
void pillar(Brush& brush);
void fallenPillar(Brush& brush);
void brokenArch(Brush& brush);
void colonnade(Brush& brush);
void bellTower(Brush& brush);
void sunkenRoof(Brush& brush);
void crystal(Brush& brush);
void palm(Brush& brush);
void lamp(Brush& brush);
/// Of robbers who found no room within their stakes.
void tent(Brush& brush);
/// Houses of those who have come back to the old town; no two quarters are the same.
void quarter(Brush& brush, unsigned seed);
template <unsigned Seed>
void quarter(Brush& brush) {
    quarter(brush, Seed);
}
void villa(Brush& brush);
void temple(Brush& brush);

// What gates are named after.
void ferryHouse(Brush& brush);
void lostVillage(Brush& brush);
/// A ring of stones around an old tree.
void willowCircle(Brush& brush);
void inn(Brush& brush);
void bearCave(Brush& brush);
void tollGate(Brush& brush);
void quarry(Brush& brush);
void nest(Brush& brush);

// Where its master lives.
void chapel(Brush& brush);
void hut(Brush& brush);
void longship(Brush& brush);
void pyramid(Brush& brush);
void forgeHall(Brush& brush);
void hoard(Brush& brush);

}  // namespace chapters
