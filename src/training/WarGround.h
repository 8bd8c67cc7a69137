#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Sprite.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"
#include "uikit/maps/Sides.h"

// The war training: five lessons on a small land of its own, which no server knows.

enum class WgType : int { Defence = 0, Rob = 1, Occupation = 2, Burning = 3, Garrison = 4 };
inline constexpr int kTrainings = 5;

/// How far the player has come with a training. Only the first time counts.
enum class WgAwardStatus : int { NotCompleted = 0, Completed = 1, Taken = 2 };

/// The step that a training has come to, from 0 on.
using WgStage = int;

// The places of the lessons, by their cells.

inline constexpr Point kAllysCity{6, 52};
inline constexpr Point kOwnCity{9, 53};
inline constexpr Point kFoesCity{12, 52};
inline constexpr Point kFortress{11, 55};
inline constexpr Point kLakeCity{9, 58};
inline constexpr Point kVillage{7, 56};
inline constexpr Point kMarketCity{4, 56};

// Of whom the troops consist: the last digits of a soldier's type.

inline constexpr int kRiders = 30;
inline constexpr int kAxemen = 50;
inline constexpr int kArchers = 140;
inline constexpr int kSpearmen = 150;
inline constexpr int kSpies = 230;

/// Of each town hall.
inline constexpr int kWarCityLevel = 10;

/// A place as the windows of the lessons show it.
struct tNodeData {
    std::string strName;
    std::string strDetail1;
    std::string strDetail2;
    std::string strDetail3;
    RaceType eRace{};
    FlagType eSide = FlagType::Yellow;
    /// Whose flag flies there; yellow for nobody's.
    FlagType eHolder = FlagType::Yellow;
    Point cell;
    WgType eWgType{};
    WgStage eWgStage = 0;
    bool bIsCity = false;
};

/// Somebody marches from cell to cell.
struct MarchOrder {
    std::vector<Point> path;
    int speed;
    FlagType flag;
    bool hasLoot = false;
};

/// One of the cities that stand there when a lesson begins.
struct WarCity {
    Point cell;
    RaceType race;
    Text name;
    FlagType side = FlagType::Yellow;
    bool isShielded = false;
};
const std::vector<WarCity>& getWarCities();
/// The learner's own is of his house.
const char* getWarCastle(RaceType race, FlagType side);
/// What is known of a place; the village's where no city stands.
tNodeData getWarNode(Point cell);
Ref<Sprite> createWarPicture(const tNodeData& place);

std::string getWarTitle(WgType type);
