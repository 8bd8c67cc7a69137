#pragma once

#include <string>
#include <string_view>

#include "base/NodeType.h"
#include "engine/core/Color.h"
#include "engine/core/Geometry.h"
#include "model/ModelTypes.h"
#include "model/world/WildLand.h"
#include "uikit/TextLook.h"

class Node;

// Names, pictures and colours of what the game's codes stand for. An unknown code is called "???".

std::string getActionTypeName(ActionType type);
std::string getLandNameById(int land);
/// "2 h 30 min", where no clock runs: its two largest units.
std::string getDuration(int64_t seconds);
/// Of a clock that runs before the player's eyes: "01:05:09", or the duration where it is days.
std::string formatTimeLeft(int64_t seconds);
std::string getRaceNameByType(RaceType race);
/// Its coat of arms, or a banner for none.
std::string getHouseSign(RaceType race);
/// How a report names a battle.
std::string getDescByBattleType(int battleType);
/// The kind of a map node, told by its name in a march's result.
int getNodeTypeByName(std::string_view name);

/// The castle of a house on the region map. The map tells the house by the sprite's scale, so that each has its own.
const char* getPngCastleByRaceType(RaceType race);
float getScaleByRaceType(RaceType race);
RaceType getRaceTypeByScale(float scale);

/// In the snow, on grass or on sand; what it gives its holder stands before its houses.
const char* getVillagePicture(int nodeId);

/// How a special node of the region map looks.
struct MiracleLook {
    const char* picture;
    Point anchor;
    float scale;
};
/// The ore of a diamond node tells its worth.
MiracleLook fillMiracleData(NodeType type, AddRate ore = AddRate::Normal);

/// The marker of a wonder on the world map. Null for what is none.
const char* getWonderMarker(NodeType type);

Color getColorByWildGrade(WildGrade grade);

// Colours of what a hero's quality (1 to 5) or a skill's grade (1 to 3) names; others are common.
void changeHeroColorWithGrade(Node* label, int quality, const ValueLook& ground = kOnBoard);
void changeSkillColorWithGrade(Node* label, int grade, const ValueLook& ground = kOnBoard);
/// For marked-up texts on dark grounds: "0xa5ec85".
std::string getHeroColorHexStr(int quality);
