#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/Color.h"
#include "engine/core/Ref.h"
#include "model/ModelTypes.h"

class Sprite;
class SpriteFrame;
class battleEnd;
class getMapInfo_NodeInfo;
enum class Colours : int;

/// What a lord is to the player: a foe, the player himself, a friend of his alliance, or nobody in particular. On every
/// map one colour says so: that of the ring around his castle, of his name and his flags. All others' roofs and
/// soldiers have it, too; the player's own have the colours of his house.
enum class FlagType : int { Red = 0, Blue = 1, Green = 2, Yellow = 3 };

/// Of a lord on his way.
FlagType getSide(int64_t roleId, int64_t allianceId);
/// Of whom a city belongs to, and of whoever holds a place.
FlagType getOwnersSide(const getMapInfo_NodeInfo& city);
FlagType getHoldersSide(const getMapInfo_NodeInfo& node);
bool isHeldByPlayer(const getMapInfo_NodeInfo& node);
/// Of the alliance that holds a wonder. Whoever belongs to none himself knows no foe but Lord Varn.
FlagType getWondersSide(const std::string& alliance);

/// How a city's castle looks. One that the player has taken has the towers and roofs of his own house.
struct CastleLook {
    RaceType house;
    FlagType side;
};
CastleLook getCastleLook(const getMapInfo_NodeInfo& city);

/// What a castle's name lies on: white letters do on each.
const char* getNamePlate(FlagType side);
/// Of names on dark plates, and of rings.
Color getNameColor(FlagType side);
/// What the player's own men wear wherever they march.
Color getColorOfOwnHouse();
/// Of a soldier's coat and of the flag that he carries.
Color getColorByFlagType(FlagType side);
/// What flies over a place.
const char* getFlagPicture(FlagType side);
/// The player's own has the colour and the animal of his house.
Ref<Sprite> createFlag(std::string_view picture);

/// A castle below the roofs of a side, as large as it has grown with its town hall. It has grown from its first day on.
/// Hedges around it are white in the land of snow.
Ref<SpriteFrame> findCastle(std::string_view picture, FlagType side, int hallLevel, int land = 0);
/// The same roofs where somebody's castle stands behind a battle.
Colours getRoofs(FlagType side);
Colours getRoofs(std::string_view lord, Colours soldiers);
/// Part of the number of its pictures.
int getNumberOf(Colours roofs);
/// A castle as one sees it who stands before its gate.
std::string getFront(Colours roofs);
/// The same of the city that a battle was fought for. Without a wall it stands there as the player has seen it on the
/// map.
std::string getFrontOfCity(const battleEnd& battle, Colours defenders);
/// The player's own men before somebody's castle: "siege", or "lookout" for scouts.
std::string getSceneBefore(std::string_view scene, FlagType side);
/// Lies around a castle whose lord is more than a neutral one. Null for all others.
Ref<Sprite> createRing(FlagType side);
/// The same as light, around the one place that the player is called to.
Ref<Sprite> createLight();
