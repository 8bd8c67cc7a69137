/*
 * Maps the type of a subject to the names of the screens that show it. ScreenWith in Screens.h
 * looks a literal name up in the list of its type while compiling, both when a screen is
 * registered and when it is opened, so that a name under the wrong type stops the build.
 */
#pragma once

#include <cstdint>
#include <string_view>

// Declarations are enough, since the types serve only as template arguments here; a new subject
// type needs no include.
class Alliance;
class Building;
class City;
class Email;
class Hero;
class Role;
class Soldier;
class Troop;
class Weapon;
class WildNode;
class getMapInfo_NodeInfo;
struct Addressee;
struct BattleCall;
struct DressedHero;
struct HeroSlot;
struct MarchPlan;
struct ProfileData;
struct ReplayOrder;
struct Siege;
struct Skirmish;
struct SoldierCard;
struct Supplies;

// What the screens show that are opened by their names: a record, or a value.

template <class Subject>
inline constexpr std::string_view kScreensWith[] = {""};
// The type stands bare, without Ref, pointer or const, because the makers in Screens.h strip those
// before they choose a list.
template <>
inline constexpr std::string_view kScreensWith<Alliance>[] = {"AllianceMainLayer", "MessageEditLayer"};
// A name belongs under the type that the screen's create takes. Registering TavernMainLayer with a
// create for a City would look in the list of City and not compile.
template <>
inline constexpr std::string_view kScreensWith<Building>[] = {
    "BuildUpgradeLayer", "FarmInfoLayer",     "HallMainLayer",     "HouseMainLayer",    "InfirmaryMainLayer",
    "MarketMainLayer",   "MilitaryCampLayer", "MilitaryWallLayer", "SeminaryMainLayer", "SmeltInfoLayer",
    "StorageMainLayer",  "RewardLayer",       "TavernMainLayer"};
template <>
inline constexpr std::string_view kScreensWith<City>[] = {"HallRenameLayer"};
template <>
inline constexpr std::string_view kScreensWith<Email>[] = {"AftermathLayer", "EmailContentLayer", "ReportMainLayer"};
template <>
inline constexpr std::string_view kScreensWith<Hero>[] = {"HeroTrainingLayer"};
template <>
inline constexpr std::string_view kScreensWith<Role>[] = {"ChangeNameLayer", "ShowRoleInfoLayer"};
template <>
inline constexpr std::string_view kScreensWith<Soldier>[] = {"TrainLayer"};
// The list doesn't tell whether a screen opens without a Troop: a create that takes a plain
// pointer gets null, one that takes a Ref isn't called.
template <>
inline constexpr std::string_view kScreensWith<Troop>[] = {"TroopGroupLayer", "TroopInfoLayer", "TroopMainLayer"};
template <>
inline constexpr std::string_view kScreensWith<Weapon>[] = {"WeaponAdvanceLayer", "WeaponStrengLayer"};
template <>
inline constexpr std::string_view kScreensWith<WildNode>[] = {"WildInfoLayer"};

template <>
inline constexpr std::string_view kScreensWith<getMapInfo_NodeInfo>[] = {
    "BattleGroundInfoLayer", "BossInfoLayer", "BurnCityLayer",  "GarrisonManagerLayer",
    "MilitaryInfoLayer",     "NodeInfoLayer", "WonderInfoLayer"};
// The small l counts: makers are found by exact spelling, so callers have to write it like this.
template <>
inline constexpr std::string_view kScreensWith<Addressee>[] = {"EmailSendlayer"};
template <>
inline constexpr std::string_view kScreensWith<BattleCall>[] = {"BattleCallLayer"};
template <>
inline constexpr std::string_view kScreensWith<DressedHero>[] = {"ShowHeroInfoLayer"};
template <>
inline constexpr std::string_view kScreensWith<HeroSlot>[] = {"HeroSKillLayer"};
template <>
inline constexpr std::string_view kScreensWith<MarchPlan>[] = {"SelectTroopLayer"};
template <>
inline constexpr std::string_view kScreensWith<ProfileData>[] = {"CopyMarchLayer"};
template <>
inline constexpr std::string_view kScreensWith<ReplayOrder>[] = {"BattleRepLayer"};
template <>
inline constexpr std::string_view kScreensWith<Siege>[] = {"SiegeLayer"};
template <>
inline constexpr std::string_view kScreensWith<Skirmish>[] = {"SkirmishLayer"};
template <>
inline constexpr std::string_view kScreensWith<SoldierCard>[] = {"ItemInfoLayer"};
template <>
inline constexpr std::string_view kScreensWith<Supplies>[] = {"PropertyMainLayer"};

// The kind of a hint, a page, or days.
template <>
inline constexpr std::string_view kScreensWith<int>[] = {"AdviseLayer", "OvMainLayer", "RegressHintlayer"};
// The id of a troop.
template <>
inline constexpr std::string_view kScreensWith<int64_t>[] = {"TroopCapLayer"};
