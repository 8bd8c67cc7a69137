#pragma once

#include <string_view>

#include "model/ModelTypes.h"

struct SoldierCard;

// Which pictures show soldiers: by their kind, their house, and the side that they are on.

/// As on the maps, blue are those with whom the player is, red all who stand against them, and green his friends'. Grey
/// roofs are those of strangers.
enum class Colours : int { Own = 1, Foe = 2, Friend = 3, Stranger = 4 };

/// Scenes with the player's own people show them in the colours of his house.
void namePicturesWithOwnPeople();

/// Whose picture shows a soldier of this kind who serves no house: rebels and robbers wear rags.
int inRags(int soldierType);
/// Whether he is one of those who guard Lord Varn.
bool isVarnsGuard(int soldierType);
/// The number of the pictures of soldiers whose side nobody tells: the player's own wear blue, and rebels red.
int getUsualLooks(int soldierType);
/// The same of those whom a card is about.
int getLooks(const SoldierCard& card);

/// As the server calls him: wherever his men fight, they carry his wolf.
inline constexpr std::string_view kVarnsName = "Lord Varn";
/// Whether a lord is the player himself: on his side others may fight, too.
bool isPlayer(std::string_view lord);
/// Whose animal a lord's men carry: never the player's own against him, though two may serve one house.
RaceType getBanner(RaceType house, Colours colours);
/// The number of the pictures that show soldiers in these colours.
constexpr int inColours(int soldierType, Colours colours) {
    constexpr int kOnSide = 100'000'000;
    return kOnSide * static_cast<int>(colours) + soldierType;
}
/// The same of a lord's soldiers. Those without a lord serve no house.
int getLooks(std::string_view lord, int soldierType, Colours colours);
/// From the pictures of one soldier to those of his neighbour.
inline constexpr int kNeighbour = 1'000'000;
/// Side by side no two are alike: so many faces take turns.
constexpr int asNeighbour(int looks, int place) {
    constexpr int kFaces = 5;
    return looks + kNeighbour * (place % kFaces);
}
