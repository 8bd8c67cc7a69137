/*
 * Keeps a list of ids for each building type during the session: addNovelty appends, getNovelties
 * looks, and takeNovelties hands the list over and leaves it empty.
 */
#include "uikit/Novelties.h"

#include <map>
#include <utility>

#include "base/Lifetime.h"
#include "model/DataModel.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"

namespace {

std::map<int, std::vector<int64_t>>& novelties() {
    static auto& all = ofSession<std::map<int, std::vector<int64_t>>>();
    return all;
}

}  // namespace

void addNovelty(int buildingType, int64_t id) {
    if (getMyRole()->getLevel() > kLastGuidedLevel) novelties()[buildingType].push_back(id);
}

const std::vector<int64_t>& getNovelties(int buildingType) {
    // An unknown type gets an empty list here, so there is something to refer to.
    return novelties()[buildingType];
}

std::vector<int64_t> takeNovelties(int buildingType) {
    return std::exchange(novelties()[buildingType], {});
}
