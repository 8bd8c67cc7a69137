/*
 * Tells from the number of a soldier type how such soldiers fight: their sign, shouts, missiles,
 * reach and kind of blow. A few kinds are picked out by grade or by their number in the house, and
 * the rest are looked up by class in a table. The small questions below build on that lookup and
 * on isManned, so towers and traps aren't taken for men.
 */
#include "replay/Arms.h"

#include <algorithm>
#include <iterator>

#include "localdb/Texts.h"
#include "model/ModelTypes.h"
#include "replay/BattleField.h"

namespace {

constexpr const char* kArrow = "shot/arrow.png";
constexpr const char* kSpentArrow = "shot/spent_arrow.png";

constexpr Arms kEngines{
    "AdrMain/gongchengche.png", Text::EnginesStrike, Text::BringItDown, "shot/stone.png", nullptr, 3, 300};
constexpr Arms kShieldBearers{.sign = "SecondUIIcon/icon_fangyu.png",
                              .call = Text::ShieldsTogether,
                              .order = Text::SpearsDown,
                              .reach = 216,
                              .hit = Hit::Thrust};
constexpr Arms kSpies{.sign = "AdrMain/jiandie.png",
                      .call = Text::DaggersFromTheDark,
                      .order = Text::NobodySawUs,
                      .reach = 170,
                      .hit = Hit::Cut};
// The position is the soldier class, so entries can't be moved: riders have to stay at index 3,
// which isOnHorse names as kRiders.
constexpr Arms kByClass[] = {
    {"AdrMain/xianjing.png", Text::TrapsSnapShut, Text::TrapsSnapShut},
    {"AdrMain/jianta.png", Text::TowersShoot, Text::TowersShoot, kArrow, kSpentArrow, 14, 120},
    {"AdrMain/fashi.png", Text::FireFromTheSky, Text::OneTwoSheep, "shot/spell.png", nullptr, 5, 130, true},
    {.sign = "AdrMain/qibing.png",
     .call = Text::RidersCharge,
     .order = Text::RideThemDown,
     .reach = 140,
     .hit = Hit::Ride},
    {"AdrMain/gongbing.png", Text::RainOfArrows, Text::DrawAndLoose, kArrow, kSpentArrow, 16, 110},
    {.sign = "AdrMain/bubing.png", .call = Text::AxesUp, .order = Text::FollowMe, .reach = 170, .hit = Hit::Cut},
    {"AdrMain/nupao.png", Text::BoltsFromTheWall, Text::BoltsFromTheWall, kArrow, kSpentArrow, 12, 60},
};

}  // namespace

const Arms& getArms(int soldierType) {
    const SoldierKind kind{soldierType};
    // Their class says something else.
    if (kind.grade() == 3) return kEngines;
    if (kind.inHouse() == 230) return kSpies;
    if (kind.inHouse() == 150) return kShieldBearers;
    // A class outside the table gets its nearest end: with seven entries, 9 is read as 6 and -1 as
    // 0.
    return kByClass[std::clamp(kind.soldierClass(), 0, static_cast<int>(std::size(kByClass)) - 1)];
}

bool isOnHorse(int soldierType) {
    constexpr int kRiders = 3;
    const SoldierKind kind{soldierType};
    return isManned(soldierType) && kind.soldierClass() == kRiders && kind.grade() != 2;
}

int getTypeOnFoot(int soldierType) {
    return soldierType + (isOnHorse(soldierType) ? kFromRidersToFoot : 0);
}

bool fightsHandToHand(int soldierType) {
    // A missing shot alone isn't enough: the first entry of the table has none either, and
    // isManned keeps out what has no men.
    return isManned(soldierType) && getArms(soldierType).shot == nullptr;
}

bool hasShield(int soldierType) {
    const int kind = SoldierKind{soldierType}.inHouse();
    return kind == 130 || kind == 150;
}

float getBreast(int soldierType) {
    constexpr float kMan = 45;
    constexpr float kHorse = 76;
    constexpr float kEngine = 120;
    // Manned is asked first, so the height of a man or a horse is given only to types that have
    // men.
    return !isManned(soldierType) ? kEngine : isOnHorse(soldierType) ? kHorse : kMan;
}
