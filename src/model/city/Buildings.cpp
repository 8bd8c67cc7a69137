#include "model/city/Buildings.h"

#include <algorithm>

#include "base/BMLog.h"
#include "engine/io/MessageBox.h"
#include "model/ModelTypes.h"

namespace {

using Builder = Ref<Buildings> (*)(const std::string& sql, std::initializer_list<SqlValue> values);

template <class T>
Ref<Buildings> build(const std::string& sql, std::initializer_list<SqlValue> values) {
    return readRow<T>(sql, values);
}

struct Kind {
    const char* table;
    Builder build;
    int type;
    /// Plaza and tavern have one row, of level 0.
    bool hasLevels = true;
};

constexpr Kind kKinds[] = {
    {"base_hall", build<TownHall>, iTYPE_TOWN_HALL},
    {"base_storage", build<TownStorage>, iTYPE_TOWN_STORAGE},
    {"base_house", build<TownHouse>, iTYPE_TOWN_HOUSE},
    {"base_market", build<TownMarket>, iTYPE_TOWN_MARKET},
    {"base_seminary", build<Buildings>, iTYPE_TOWN_SEMINARY},
    {"base_infirmary", build<TownInfirmary>, iTYPE_TOWN_INFIRMARIES},
    {"base_piaza", build<Buildings>, iTYPE_TOWN_PLAZA, false},
    {"base_tavern", build<Buildings>, iTYPE_TOWN_TAVERN, false},
    {"base_wall", build<MilitaryWall>, iTYPE_MILITARY_WALL},
    {"base_camp", build<MilitaryFactory>, iTYPE_MILITARY_CAMP},
    {"base_farmland", build<ResourceFactory>, iTYPE_RES_FARM},
    {"base_smeltland", build<ResourceFactory>, iTYPE_RES_SMELT},
};

constexpr int kHighestLevel = 120;

}  // namespace

Ref<Buildings> buildBuildilngs_(int type, int level) {
    const auto* kind =
        std::find_if(std::begin(kKinds), std::end(kKinds), [type](const Kind& k) { return k.type == type; });
    Ref<Buildings> buildings;
    if (kind != std::end(kKinds)) {
        const std::string sql = std::string("SELECT kind.BuildingName,kind.BuildingDesc,level.* FROM ") + kind->table +
                                " AS level JOIN base_building AS kind ON kind.ID=level.ID"
                                " WHERE level.ID=? AND level.BuildingLevel=?;";
        buildings = kind->build(sql, {type, kind->hasLevels ? level : 0});
    }
    if (buildings == nullptr) {
        LOG_ERROR("No configuration of building %d at level %d", type, level);
        showNativeMessage("Error", "没有获取到建筑配置,请检查数据库!");
    }
    return buildings;
}

int getWallLevelFromPersistence_(int persistence) {
    Statement level = database().query("SELECT BuildingLevel FROM base_wall WHERE Persistence>=?;", {persistence});
    return level.next() ? level.getInt(0) : kHighestLevel;
}
