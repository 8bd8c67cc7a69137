#pragma once

#include <cstdint>

// Codes that the server, the tables and the records share.

enum class RsType { Grain = 0, Iron = 1, Diamond = 2, Coin = 3, Soul = 4, Experience = 5, Exploit = 6 };

enum class SexType : int { Male = 1, Female = 2 };
enum class RaceType : int { Ambrel = 0, Corvane = 1, Sidrath = 2 };

enum class SceneType { InnerCity = 1, OuterCity = 2, RegionMap = 3, WorldMap = 4 };

enum class TroopType : int { Ungrouped = 0, Formed = 1, Injured = 2 };
/// 0 and 1 stand at their node and may act.
enum class TroopStatus : int { Standing = 0, StandingInside = 1, Marching = 2, Battling = 3 };
enum class TroopCharactor : int {};

enum class ActionType : int { Scout = 0, Garrison = 1, Rob = 2, Attack = 3, Occupy = 4, Trial = 6 };
enum class ActionMode : int { Diplomacy = 0, Force = 1 };

enum class MissionStatus : int { Open = 0, Finished = 1 };
enum class MissionType : int { Primary = 0, Daily = 1 };
enum class GiftStatus : int { None = 0, CanGet = 1, Got = 2, Locked = 3 };
/// The pages of the welfare centre.
enum class GiftKind : int { SignIn = 1, LoginDays = 2, Liveness = 3, Level = 4, Achievements = 5, Invitations = 6 };

/// Kinds of diamond ore.
enum class AddRate : int { Normal = 1, Precious = 3, Rare = 5 };

// Building types.
inline constexpr int iTYPE_TOWN_HALL = 10000;
inline constexpr int iTYPE_TOWN_STORAGE = 10001;
inline constexpr int iTYPE_TOWN_HOUSE = 10002;
inline constexpr int iTYPE_TOWN_MARKET = 10003;
inline constexpr int iTYPE_TOWN_SEMINARY = 10004;
inline constexpr int iTYPE_TOWN_INFIRMARIES = 10005;
inline constexpr int iTYPE_TOWN_PLAZA = 10006;
inline constexpr int iTYPE_TOWN_TAVERN = 10007;
inline constexpr int iTYPE_MILITARY_WALL = 10008;
inline constexpr int iTYPE_MILITARY_CAMP = 10009;
inline constexpr int iTYPE_RES_FARM = 10012;
inline constexpr int iTYPE_RES_SMELT = 10013;

/// What a soldier kind's code tells: 12HGCU with the house, the grade and the class.
struct SoldierKind {
    int code;

    int house() const { return code / 1000 % 10; }
    /// 0 to 2 ordinary soldiers, 3 siege engines, 4 wall defences.
    int grade() const { return code / 100 % 10; }
    /// 0 trap, 1 tower, 2 mage, 3 cavalry, 4 archer, 5 infantry, 6 crossbow.
    int soldierClass() const { return code / 10 % 10; }
    /// The kind without its house: 230 is a spy of any house.
    int inHouse() const { return code % 1000; }
    bool isOfAnyHouse() const { return code / 1000 >= 120 && code / 1000 <= 122; }

    bool isSpy() const { return isOfAnyHouse() && inHouse() == 230; }
    bool isSiege() const { return isOfAnyHouse() && inHouse() == 340; }
    bool isTrap() const { return isOfAnyHouse() && inHouse() == 400; }
    bool isTower() const { return isOfAnyHouse() && inHouse() == 410; }
    bool isCrossBow() const { return isOfAnyHouse() && inHouse() == 460; }
    bool isWallDefend() const { return isTrap() || isTower() || isCrossBow(); }
    /// Follows a hero into battle.
    bool isFighter() const { return !isSpy() && !isWallDefend(); }
};
