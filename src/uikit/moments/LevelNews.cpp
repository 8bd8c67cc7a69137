#include "uikit/moments/LevelNews.h"

#include <algorithm>
#include <map>

#include "base/Format.h"
#include "base/Lifetime.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/city/Building.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "uikit/BuildingStage.h"

namespace {

/// Every tenth level brings a gift.
constexpr int kLevelsToGift = 10;
/// So far ahead he is told what comes.
constexpr int kLevelsAhead = 10;

/// What he has been promised, and at which level: it is told once, and again when it is there.
bool isUntold(const std::string& promise, int level) {
    static std::map<std::string, int>& told = ofSession<std::map<std::string, int>>();
    return told.try_emplace(promise, level).first->second == level;
}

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
    if (now->getHeroCount() > before->getHeroCount())
        gains.push_back({"emblem/helmet.png", formatStr(TranslateUI(Text::RoomForHeroes), now->getHeroCount())});
    for (const Count& count : kCounts) {
        const int most = ((*now).*count.column)();
        if (most > ((*before).*count.column)())
            gains.push_back({count.picture, TranslateUI(count.caption) + " " + std::to_string(most)});
    }
    if (level % kLevelsToGift == 0) gains.push_back({"emblem/gift.png", TranslateUI(Text::LevelGifts)});
    return gains;
}

/// The town hall that he could have next; 0 where his own level is in the way.
int getNextHall(int level) {
    const Ref<Building> hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    return hall != nullptr && hall->getLevel() < level ? hall->getLevel() + 1 : 0;
}

/// As it looks when it is as high as its lord.
std::string getHallPicture(int level) {
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(iTYPE_TOWN_HALL);
    return row != nullptr ? getStageOf(row->getModelName(), level) : "";
}

/// What that would bring.
std::vector<const BaseBuilding*> getNextBuildings(int hallLevel) {
    std::vector<const BaseBuilding*> buildings;
    const Ref<Buildings> row = hallLevel > 0 ? getBuildings(iTYPE_TOWN_HALL, hallLevel) : nullptr;
    const auto* hall = dynamic_cast<const TownHall*>(row.get());
    if (hall == nullptr) return buildings;
    for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()}) {
        if (const BaseBuilding* building = type != 0 ? rowsOf<BaseBuilding>().find(type) : nullptr)
            buildings.push_back(building);
    }
    return buildings;
}

/// A level of his own, or of his town hall.
std::string tellNext(Text what, int level) {
    return formatStr(TranslateUI(Text::NextIs), formatStr(TranslateUI(what), level));
}

/// The next level that brings more than a number.
std::vector<LevelGain> getAhead(int level) {
    for (int next = level + 1; next <= level + kLevelsAhead; ++next) {
        std::vector<LevelGain> gains = getMoreOf(next);
        if (gains.empty()) continue;
        gains.resize(1);
        if (!isUntold(gains.front().text, level)) return {};
        gains.front().head = tellNext(Text::LevelOf, next);
        gains.front().isAhead = true;
        return gains;
    }
    return {};
}

}  // namespace

std::vector<LevelGain> getLevelNews(int level) {
    const int hall = getNextHall(level);
    std::vector<LevelGain> gains = getMoreOf(level);
    std::vector<const BaseBuilding*> buildings = getNextBuildings(hall);
    std::erase_if(buildings, [level](const BaseBuilding* one) { return !isUntold(one->getBuildingName(), level); });
    // What he has now comes before all that is ahead.
    if (gains.empty()) {
        gains.insert(gains.begin(), {getHallPicture(level), formatStr(TranslateUI(Text::LevelOpens), level)});
    }
    for (const BaseBuilding* building : buildings) {
        gains.push_back(
            {building->getIconName(), building->getBuildingName(), tellNext(Text::LevelBuilds, hall), true});
    }
    if (gains.size() == 1) {
        const std::vector<LevelGain> ahead = getAhead(level);
        gains.insert(gains.end(), ahead.begin(), ahead.end());
    }
    for (LevelGain& gain : gains) {
        if (!gain.isAhead) gain.head = TranslateUI(Text::NewNow);
    }
    return gains;
}
