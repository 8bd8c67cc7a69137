#pragma once

#include <iterator>
#include <string>

#include "base/NodeId.h"
#include "base/NodeType.h"
#include "engine/core/Color.h"
#include "model/ModelTypes.h"

class WildNode;
class battleEnd;

/// Who holds wild land of this kind are bands that hide treasures; other kinds give grain or iron.
constexpr bool isWildBand(int wildId) {
    return wildId >= 21 && wildId <= 32;
}
/// Which of the four kinds of them: they camp in ruins, at tombs, in woods or among rocks.
constexpr int getWildBand(int wildId) {
    return (wildId - 21) % 4;
}
/// Whether Lord Varn's own men are met there.
bool isVarnsCamp(const WildNode& wild);
/// The hour of a battle and its ground, as pictures of fields are numbered: a meadow in the evening, ruins by day,
/// tombs at night, woods in the morning, rocks when the sun has gone, corn at noon, a storm, Lord Varn's camp at night,
/// a ford in the morning, and the snow and the sand of two lands.
enum class FieldLook : int { Meadow, Ruins, Tombs, Woods, Rocks, Corn, Storm, VarnsCamp, Ford, Snow, Sand };
/// Ruins, tombs, hideouts and dens lie on ground of their own, and are seen at an hour of their own. Elsewhere the
/// land and the place itself tell which ground it is.
constexpr FieldLook getFieldLook(int wildId, int nodeId = 0) {
    constexpr int kSnowLand = 1;
    constexpr int kWasteland = 3;
    constexpr FieldLook kPlain[] = {FieldLook::Meadow, FieldLook::Corn, FieldLook::Storm, FieldLook::Ford};
    if (isWildBand(wildId)) return FieldLook{1 + getWildBand(wildId)};
    const int land = getLandId(nodeId);
    if (land == kSnowLand) return FieldLook::Snow;
    return land == kWasteland ? FieldLook::Sand : kPlain[static_cast<unsigned>(nodeId) % std::size(kPlain)];
}
/// Where a wonder stands it is evening, but snow and sand can be seen.
constexpr FieldLook getWonderLook(FieldLook land) {
    return land == FieldLook::Snow || land == FieldLook::Sand ? land : FieldLook::Meadow;
}
/// How the place's light falls on those who fight there.
constexpr Color getLight(FieldLook look) {
    constexpr Color kLights[] = {{255, 236, 216}, {255, 255, 255}, {184, 200, 238}, {244, 252, 226},
                                 {255, 236, 218}, {255, 252, 236}, {246, 240, 228}, {236, 206, 206},
                                 {248, 255, 250}, {236, 244, 255}, {255, 246, 224}};
    return kLights[static_cast<size_t>(look)];
}

/// What those are called who fight without a lord, from the card of a place to the report.
std::string getNameOfGuards(bool areVillagers, int soldierType);

/// How it falls on those who have risen from their graves.
inline constexpr Color kMoonlight{196, 222, 236};

/// Of the place that a report tells of. Lord Varn's own men are met in his camp.
FieldLook getFieldLook(const battleEnd& report);
FieldLook getFieldLook(const WildNode& wild);
/// Of a place that isn't wild land: rebels hide in the woods, where there are any.
FieldLook getFieldLook(NodeType type, int nodeId);
/// The picture of such ground, as one sees it before the fight.
std::string getOutlook(FieldLook look);
/// The picture of what is fought for in such wild land. Unknown land looks like a farm.
std::string getBattlePlace(const WildNode& wild);
std::string getBattlePlace(int wildId, FieldLook look);
/// What stands there; the other picture where the kind is unknown. Its sheet is loadWildPictures', like that of the
/// castles.
const char* getWildPicture(int wildId, const char* other = "outer_wild_panjunyingdi.png");
/// The place that a vista shows of such land.
const char* getWildScene(int wildId);
/// The player's castle, as it stands in the land around it: with old thatch until he comes in for the first time.
const char* getCastlePicture(RaceType house);
void loadWildPictures();
