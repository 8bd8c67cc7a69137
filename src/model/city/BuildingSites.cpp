/*
 * Keeps a queue of buildings that wait as sites, shared by all functions here, with the next one
 * at the front. It holds ids, not pointers, so getNextSite looks the building up in the player's
 * city each time. No id enters twice.
 */
#include "model/city/BuildingSites.h"

#include <algorithm>
#include <cstdint>
#include <vector>

#include "base/Lifetime.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"

namespace {

/// By the ids of the buildings, the next one first.
std::vector<int64_t>& getSites() {
    static auto& sites = ofSession<std::vector<int64_t>>();
    return sites;
}

}  // namespace

void addSite(const Building& building) {
    if (!isSite(building)) getSites().push_back(building.getId());
}

bool isSite(const Building& building) {
    return std::ranges::find(getSites(), building.getId()) != getSites().end();
}

void removeSite(const Building& building) {
    std::erase(getSites(), building.getId());
}

const Building* getNextSite() {
    return getSites().empty() ? nullptr : CityHelper::getBuildingById(*getMyCity(), getSites().front());
}

void preferSite(const Building& building) {
    // Without this check, a building that is not waiting would become a site by being preferred.
    if (!isSite(building)) return;
    removeSite(building);
    getSites().insert(getSites().begin(), building.getId());
}
