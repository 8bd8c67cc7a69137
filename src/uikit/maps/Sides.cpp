/*
 * Sorts lords, cities and places into one of four sides and turns a side into what maps and
 * battles show: colours, flags, plates, rings and castles. The functions that find a side gather
 * whether it is the player's own, a friend's or a foe's, and choose() settles which counts first.
 * Those that find a look use the side as an index into a table or write its number into a
 * picture's name. Blue is often a special case, as its look comes from the player's house.
 */
#include "uikit/maps/Sides.h"

#include <algorithm>
#include <string>

#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleHelper.h"
#include "model/world/Scouted.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BuildingStage.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/people/Livery.h"

namespace {

// Names are written in the first colour; the dye tints rings, coats and carried flags.
struct SideLook {
    Color name;
    Color dye;
    const char* flag;
    const char* plate;
};
/// By the sides' numbers.
constexpr SideLook kLooks[] = {{kOnBoard.bad, {226, 54, 44}, "zhanlingqizhihong.png", "map/plate_grave.png"},
                               {kOnBoard.ofQuality(3), {64, 134, 232}, "zhanlingqizhilan.png", "map/plate_own.png"},
                               {kOnBoard.good, {74, 178, 66}, "zhanlingqizhilv.png", "map/plate_safe.png"},
                               {kOnCloth.caption, {170, 180, 200}, "zhanlingqizhihuang.png", "SpecialUI/mingzidi.png"}};

const SideLook& lookOf(FlagType side) {
    const auto index = static_cast<size_t>(side);
    // A negative number becomes a huge index here, so whatever lies outside 0 to 3 gets the second
    // entry, that of Blue, and nothing is read past the table.
    return kLooks[index < std::size(kLooks) ? index : 1];
}

/// The nearest one that holds.
FlagType choose(bool isOwn, bool isFriend, bool isFoe) {
    // More than one may be true, so the order decides: an ally who also counts as an enemy stays
    // Green.
    if (isOwn) return FlagType::Blue;
    if (isFriend) return FlagType::Green;
    return isFoe ? FlagType::Red : FlagType::Yellow;
}

/// Others' castles look larger with every third level, up to this one.
int getShownLevel(int hallLevel) {
    constexpr int kStep = 3;
    constexpr int kLargest = 13;
    // Levels 1 to 3 stay as they are, then each group of three shows its first: 4 to 6 show 4, and
    // 9 shows 9 - 8 % 3 = 7. Level 20 would give 19 and is cut to 13.
    return hallLevel <= kStep ? hallLevel : std::min(hallLevel - (hallLevel - 1) % kStep, kLargest);
}

/// "battle_city_ambrel_1012.png" is the first side's at level 12. Only the player's own shows each level.
std::string nameCastle(std::string_view picture, FlagType side, int hallLevel) {
    const int level = side == FlagType::Blue ? hallLevel : getShownLevel(hallLevel);
    std::string castle(picture);
    // The level is filled up to three digits, so Blue at level 7 adds "_2007" before the ending.
    // The picture's name must have a dot: without one, insert() would throw.
    castle.insert(castle.rfind('.'), formatStr("_%d%03d", static_cast<int>(side) + 1, level));
    return castle;
}

}  // namespace

FlagType getSide(int64_t roleId, int64_t allianceId) {
    return choose(roleId == getMyRoleId(), RoleHelper::isAlly(allianceId), RoleHelper::isEnemy(roleId));
}

FlagType getOwnersSide(const getMapInfo_NodeInfo& city) {
    const std::string& alliance = getMyRole()->getAllianceName();
    // A role id that isn't set reads as a default value, so it is only compared where the city has
    // one.
    const bool isOwn = city.nodeid() == getNodeIdOfMyCity() || (city.has_roleid() && city.roleid() == getMyRoleId());
    // Two lords without an alliance have the same empty name; without the first check they would
    // be friends.
    return choose(isOwn, !alliance.empty() && city.alliancename() == alliance,
                  city.has_roleid() && RoleHelper::isEnemy(city.roleid()));
}

FlagType getHoldersSide(const getMapInfo_NodeInfo& node) {
    // The holder is matched by his name, whereas getOwnersSide() goes by node and role id.
    return choose(isHeldByPlayer(node), RoleHelper::isAlly(node.occupyroleallianceid()),
                  RoleHelper::isEnemy(node.occupyname()));
}

FlagType getWondersSide(const std::string& alliance) {
    const std::string& own = getMyRole()->getAllianceName();
    // For a player without an alliance, only Varn's riders are known and become Red; any other
    // holder stays Yellow. For a member, each other named alliance is Red, and a wonder without a
    // holder is Yellow.
    const bool isKnown = alliance == kVarnsRiders || (!own.empty() && !alliance.empty());
    return choose(false, isKnown && alliance == own, isKnown);
}

bool isHeldByPlayer(const getMapInfo_NodeInfo& node) {
    return node.occupyname() == getMyRole()->getName();
}

CastleLook getCastleLook(const getMapInfo_NodeInfo& city) {
    // This comes first, because a city taken by the player still carries the house of its owner.
    if (isHeldByPlayer(city)) return {getMyHouse(), FlagType::Blue};
    return {RaceType{city.racetype()}, getOwnersSide(city)};
}

Color getNameColor(FlagType side) {
    return lookOf(side).name;
}

Color getColorOfOwnHouse() {
    constexpr Color kHouses[] = {{132, 92, 226}, {255, 158, 40}, {40, 182, 172}};
    const auto house = static_cast<size_t>(getMyHouse());
    return kHouses[house < std::size(kHouses) ? house : 0];
}

Color getColorByFlagType(FlagType side) {
    // Blue never takes its dye from the table, so the player's men match his house everywhere.
    return side == FlagType::Blue ? getColorOfOwnHouse() : lookOf(side).dye;
}

const char* getNamePlate(FlagType side) {
    return lookOf(side).plate;
}

const char* getFlagPicture(FlagType side) {
    return lookOf(side).flag;
}

Ref<Sprite> createFlag(std::string_view picture) {
    // The names are compared by their letters, and only Blue's flag is swapped for that of the
    // house; other pictures are used as they come.
    if (picture != getFlagPicture(FlagType::Blue)) return Sprite::create(picture);
    return Sprite::create(formatStr("map/flag_%d.png", static_cast<int>(getMyHouse())));
}

Ref<SpriteFrame> findCastle(std::string_view picture, FlagType side, int hallLevel, int land) {
    const Ref<SpriteFrame> castle = pictures().find(inSeason(nameCastle(picture, side, hallLevel), land));
    // Where no picture exists for this side, level and land, the plain stages of the same castle
    // step in, chosen by the true level of the hall.
    return castle != nullptr ? castle : findStage(picture, hallLevel);
}

Colours getRoofs(FlagType side) {
    // The order must follow the numbers of FlagType: Red, Blue, Green, Yellow.
    constexpr Colours kRoofs[] = {Colours::Foe, Colours::Own, Colours::Friend, Colours::Stranger};
    return kRoofs[static_cast<size_t>(side) % std::size(kRoofs)];
}

Colours getRoofs(std::string_view lord, Colours soldiers) {
    // Soldiers in the player's colours may defend another lord's castle. Its roofs are then a
    // friend's, while a castle without a lord's name counts as his own.
    if (soldiers == Colours::Own) return lord.empty() || lord == getMyRole()->getName() ? soldiers : Colours::Friend;
    return RoleHelper::isEnemy(lord) ? Colours::Foe : Colours::Stranger;
}

int getNumberOf(Colours roofs) {
    return roofs == Colours::Own ? getOwnLivery() : static_cast<int>(roofs);
}

std::string getFront(Colours roofs) {
    return formatStr("siege/castle_%d.png", getNumberOf(roofs));
}

std::string getFrontOfCity(const battleEnd& battle, Colours defenders) {
    // The battle must bring at least one entry about the wall, as the first is read unasked.
    const auto& city = battle.walldefendinfo(0);
    const getMapInfo_NodeInfo* seen = findSeenPlace(battle.dstnodeid());
    // The gate's front is also the way out where the place was never seen or its house isn't
    // known, since the castle's picture can't be named without them.
    if (city.walllevel() > 0 || seen == nullptr || !seen->has_racetype())
        return getFront(getRoofs(city.rolename(), defenders));
    return nameCastle(std::string("vista/") + getPngCastleByRaceType(RaceType{seen->racetype()}), getOwnersSide(*seen),
                      seen->halllevel());
}

std::string getSceneBefore(std::string_view scene, FlagType side) {
    // Only Red has roofs of its own here; all other sides share the stranger's. The name ends in
    // two numbers, first the house, then the roofs.
    const Colours roofs = side == FlagType::Red ? Colours::Foe : Colours::Stranger;
    return formatStr("%s_%d%d", scene, static_cast<int>(getMyHouse()), static_cast<int>(roofs));
}

Ref<Sprite> createRing(FlagType side) {
    if (side == FlagType::Yellow) return nullptr;
    const Ref<Sprite> ring = Sprite::create("BattleMap/relation.png");
    if (ring != nullptr) ring->setColor(getColorByFlagType(side));
    return ring;
}

Ref<Sprite> createLight() {
    constexpr Color kLight{255, 226, 122};
    const Ref<Sprite> ring = Sprite::create("BattleMap/relation.png");
    if (ring != nullptr) ring->setColor(kLight);
    return ring;
}
