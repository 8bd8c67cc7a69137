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

// Where its master lives.
void chapel(Brush& brush);
void longship(Brush& brush);
void hoard(Brush& brush);

}  // namespace chapters
