/*
 * Keeps a building's level within the configured maximum, on writing in setLevel and again on
 * reading, since setServerLevel stores its value unchecked.
 */
#include "model/city/Building.h"

#include <algorithm>

#include "localdb/VarMgr.h"

int Building::getLevel() const {
    return std::min(m_iLevel, VarMgr::sm_iMaxLevelOfBuilding);
}

void Building::setLevel(int level) {
    m_iLevel = std::max(1, std::min(level, VarMgr::sm_iMaxLevelOfBuilding));
}

int Building::getNextLevel() const {
    return std::min(getLevel() + 1, VarMgr::sm_iMaxLevelOfBuilding);
}
