#include "uikit/moments/LevelNews.h"

#include <algorithm>

#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "uikit/BuildingStage.h"

namespace {

/// Every tenth level brings a gift.
constexpr int kLevelsToGift = 10;

/// What a lord of the level may have more of than the one before.
std::vector<LevelGain> getMoreOf(int level) {
    struct Count {
        const char* picture;
        Text caption;
        const Column<int> BaseRoleCfg::*column;
    };
    static constexpr Count kCounts[] = {
        {"emblem/shield.png", Text::LordTroops, &BaseRoleCfg::getMapTroopMax},
        {"SecondUIIcon/icon_zyliangshi.png", Text::LordWildLand, &BaseRoleCfg::getOccupyWildCount},
        {"vista/crown.png", Text::LordCities, &BaseRoleCfg::getOccupyCityCount}};
    std::vector<LevelGain> gains;
    const Ref<BaseRoleCfg> before = rowsOf<BaseRoleCfg>().find(level - 1);
    const Ref<BaseRoleCfg> now = rowsOf<BaseRoleCfg>().find(level);
    if (before == nullptr || now == nullptr) return gains;
    // Whoever had room for more anyway learns nothing that he needs.
    const auto heroes = static_cast<int>(DataModel::sharedInstance()->getHeroArray().size());
    if (now->getHeroCount() > before->getHeroCount() && heroes >= before->getHeroCount())
        gains.push_back({"emblem/helmet.png", formatStr(TranslateUI(Text::RoomForHeroes), now->getHeroCount())});
    for (const Count& count : kCounts) {
        const int most = ((*now).*count.column)();
        if (most > ((*before).*count.column)())
            gains.push_back({count.picture, TranslateUI(count.caption) + " " + std::to_string(most)});
    }
    if (level % kLevelsToGift == 0) gains.push_back({"emblem/gift.png", TranslateUI(Text::LevelGifts)});
    return gains;
}

LevelGain showBuilding(const BaseBuilding& kind, int level, const std::string& name, LevelGain::When when) {
    return {getFrontOf(kind.getModelName(), level), name, when, true};
}

/// The next town hall that a lord of this level can build, beside the present one or what it would let him build.
std::vector<LevelGain> getNextHall(int ofLord) {
    const Ref<Building> hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(iTYPE_TOWN_HALL);
    if (hall == nullptr || kind == nullptr || hall->getLevel() >= ofLord) return {};
    const int level = hall->getNextLevel();
    const Ref<Buildings> row = getBuildings(iTYPE_TOWN_HALL, level);
    if (row == nullptr) return {};
    std::vector<LevelGain> gains{
        showBuilding(*kind, level, formatStr(TranslateUI(Text::LevelBuilds), level), LevelGain::When::Now)};
    // Whoever has waited with it has been told before.
    if (level == ofLord) gains.front().heading = TranslateUI(Text::NowPossible);
    if (const auto* opens = dynamic_cast<const TownHall*>(row.get())) {
        for (const int type : {opens->getUnlockID1(), opens->getUnlockID2()}) {
            if (const BaseBuilding* opened = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr)
                gains.push_back(showBuilding(*opened, 1, opened->getBuildingName(), LevelGain::When::Then));
        }
    }
    if (gains.size() == 1)
        gains.insert(gains.begin(), showBuilding(*kind, hall->getLevel(), "", LevelGain::When::Before));
    return gains;
}

/// Whoever is led by the hand hears of it when it is his turn.
bool isHallLater() {
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId());
    return isLedByHand() && mission != nullptr && mission->getJudgeId1() != iTYPE_TOWN_HALL;
}

/// Whoever has fallen behind has others to build before it.
bool isNextHall(int level) {
    const Ref<Building> hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    return hall != nullptr && hall->getNextLevel() == level;
}

}  // namespace

std::vector<LevelGain> getLevelNews(int level) {
    std::vector<LevelGain> gains = getMoreOf(level);
    const std::vector<LevelGain> halls = isHallLater() ? std::vector<LevelGain>() : getNextHall(level);
    if (gains.empty()) return halls;
    const auto next = std::ranges::find(halls, LevelGain::When::Now, &LevelGain::when);
    if (gains.size() == 1 && next != halls.end() && isNextHall(level)) gains.push_back(*next);
    return gains;
}
