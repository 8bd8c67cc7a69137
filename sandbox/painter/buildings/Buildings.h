#pragma once

#include <cstdint>
#include <functional>
#include <span>

#include "engine/core/Geometry.h"
#include "sandbox/painter/Ink.h"

class Brush;
namespace architecture {
class Plot;
}

/// Buildings and places of the maps, each painted in 100 by 100 units and standing on the lower edge.
namespace building {

/// Paints a building of the maps as it stands in the low sun: warm on its left, in a blue shade of this depth on its
/// right.
void inTheSun(Brush& brush, float shade, const std::function<void()>& paint);

// Roofs of the player's own buildings tell them apart from afar.
inline constexpr Ink kTeal{0x8fdcd2, 0x2f8f93, 0x0d3b42};
inline constexpr Ink kPlum{0xd6a8c8, 0x85477a, 0x35162f};
inline constexpr Ink kIndigo{0xa3b8dc, 0x45659e, 0x1b2d54};
inline constexpr Ink kFern{0xb4d294, 0x55895a, 0x1f4530};

/// What a lord's hall becomes in the end, as one sees it who stands before it; its roofs tell the house it belongs to.
void castle(Brush& brush, const Ink& house);
/// In the hands of another house, whose flags fly there.
void heldCastle(Brush& brush, const Ink& house, const Ink& holder);
/// Where a lord lives, in the colours of his house: it grows from a hall of wood, 0, to a great castle, 4.
void hall(Brush& brush, int stage, const Ink& house);
/// As it stands at this level of the town: each one brings something new.
void hallOfLevel(Brush& brush, int level, const Ink& house);
/// The same as one sees it who stands before it.
void hallFromBelow(Brush& brush, int level, const Ink& house);
template <int Stage, const Ink& House>
void hall(Brush& brush) {
    hall(brush, Stage, House);
}
void house(Brush& brush, const Ink& roof);
void storehouse(Brush& brush);
void market(Brush& brush);
void seminary(Brush& brush);
void infirmary(Brush& brush);
void plaza(Brush& brush);
void tavern(Brush& brush);
void cityWall(Brush& brush);
/// The town's gate in the north, and a part of the long wall that it stands in; a river may run through that.
void gateInSnow(Brush& brush, bool isOpen);
template <bool IsOpen>
void gateInSnow(Brush& brush) {
    gateInSnow(brush, IsOpen);
}
void wallInSnow(Brush& brush, bool isOverWater);
template <bool IsOverWater>
void wallInSnow(Brush& brush) {
    wallInSnow(brush, IsOverWater);
}
void camp(Brush& brush);
void rebelCamp(Brush& brush);
/// Where a band camped that the player has beaten: his people have moved in, below his house's flag. Bands hold ruins,
/// a tomb, a camp or a den; a fair is held on the second place of a kind.
void freed(Brush& brush, int place, int house);
/// What has become of the land around such a band.
void blight(Brush& brush, int band);
/// The ring in which the land turns green again.
void bloom(Brush& brush);
void farm(Brush& brush);
void mine(Brush& brush);
/// They grow out of the rock, and the more there are, the brighter.
void diamonds(Brush& brush, int gems);
void plot(Brush& brush);
/// Where nobody has built yet: bushes and flowers, and from the fourth look on rocks.
void wilds(Brush& brush, int number);
/// Open country, as on the map of a land.
void land(Brush& brush);
/// What a village gives to whoever holds it.
enum class Trade : uint8_t { None, Walls, Grain, Iron };
void village(Brush& brush, int land, Trade trade, bool isMirrored = false);
/// One of its houses alone, in the first land or the third one, as one sees it who stands before it.
void houseOfVillage(Brush& brush, int land);
void village(Brush& brush);
void desertVillage(Brush& brush);
void ruin(Brush& brush);
/// The same with those who camp there.
void robbersRuin(Brush& brush);
/// A part of it: what fire has left of some houses, each time something else.
void ashes(Brush& brush, unsigned seed);
template <unsigned Seed>
void ashes(Brush& brush) {
    ashes(brush, Seed);
}
void tomb(Brush& brush);
void hideout(Brush& brush);
void tower(Brush& brush);
void fortress(Brush& brush);
void wonder(Brush& brush);
void greatWonder(Brush& brush);
void throne(Brush& brush);
void portal(Brush& brush);
/// The wonders of the first three lands, in the order of their numbers.
std::span<void (*const)(Brush&)> landmarks();
/// One of them, as one looks down on it so many degrees, with its golden sun or without.
void dawnTower(Brush& brush, float degrees, bool hasSun = true);

/// Ground within the walls where nobody has built yet.
void fencedGround(Brush& brush);
/// The same once the player's builders wait there.
void site(Brush& brush);
/// Smaller than the player's buildings, in one of many ways. Its smoke leaves at (42, 24).
void cottage(Brush& brush, int number, bool isTurned);
/// The same as one sees it who stands before it.
void cottageFromBelow(Brush& brush, int number, bool isTurned);
/// The same below tiles in the colour of a house, or below straw.
void cottageOf(Brush& brush, int number, bool isTurned, const Ink* tiles);
/// One of those that stand wall to wall, its front to the street; that looks so many degrees away from us.
void houseInRow(Brush& brush, int number, int turn);
/// Cottages that stand there meanwhile, in one of three ways.
void hamlet(Brush& brush, int number);

// Where people of the town work.
void appleGarden(Brush& brush);
void sheepfold(Brush& brush);
void flowerGarden(Brush& brush);
/// The first one with all its apples in boxes, and the last one in full bloom.
void pickedGarden(Brush& brush);
void bloomingGarden(Brush& brush);
/// Rows of cabbage and roots behind a fence.
void kitchenGarden(Brush& brush);
/// It dries on a line between two posts.
void washing(Brush& brush);
/// Its wheel turns in the water on its left.
void waterMill(Brush& brush);
void geese(Brush& brush);
void boat(Brush& brush);

/// Walls between boards on poles, and the next stones for them.
void unfinishedHouse(const architecture::Plot& plot);
/// Before a building that grows.
void scaffold(Brush& brush);
/// The boards on poles alone, before one wall of what stands there.
void builtUpon(Brush& brush);

// What some of them begin as, and what they grow to.
void firstBarn(Brush& brush);
void smallBarn(Brush& brush);
void depot(Brush& brush);
void granary(Brush& brush);
void firstHut(Brush& brush);
void hut(Brush& brush);
void townhouse(Brush& brush);
void manor(Brush& brush);
void firstChapel(Brush& brush);
void chapel(Brush& brush);
void academy(Brush& brush);
void firstInfirmary(Brush& brush);
void smallInfirmary(Brush& brush);
void hospital(Brush& brush);
void firstMarket(Brush& brush);
void smallMarket(Brush& brush);
void marketHall(Brush& brush);
void recruits(Brush& brush);
void firstCamp(Brush& brush);
void stockade(Brush& brush);
void barracks(Brush& brush);
void firstGate(Brush& brush);
void lowGate(Brush& brush);
void highGate(Brush& brush);

// Fields and works outside the wall, for each stage from 0 to 5.
void mills(Brush& brush, int stage);
void pasture(Brush& brush, int stage);
void orchard(Brush& brush, int stage);
void works(Brush& brush, int stage);
void adit(Brush& brush, int stage);
void orePit(Brush& brush, int stage);

/// One of its stages.
template <void (*Build)(Brush&, int), int Stage>
void grown(Brush& brush) {
    Build(brush, Stage);
}

// Parts of them.
void stall(Brush& brush, Point foot, const Ink& cloth, const Ink& goods);
void marquee(Brush& brush, Point foot, float size, const Ink& cloth, const Ink& trim);

}  // namespace building
