#include "localdb/rows/BaseWeapon.h"

#include <cmath>

#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/RowTable.h"

namespace {

double grow(int init, float increase, int level) {
    return init + 100 * std::pow(static_cast<double>(increase), static_cast<double>(level));
}

}  // namespace

Ref<BaseWeapon> BaseWeapon::create(int id) {
    BaseWeapon* row = rowsOf<BaseWeapon>().find(id);
    if (row == nullptr) LOG_WARN("Get 0 rows: equipment %d", id);
    return row;
}

int BaseWeapon::getAtcNext(int level) const {
    return toInt(grow(getInitAtc(), getAtcIncrease(), level));
}
int BaseWeapon::getDfnNext(int level) const {
    return toInt(grow(getInitDfn(), getDfnIncrease(), level));
}
int BaseWeapon::getCMDNext(int level) const {
    return toInt(grow(getInitCMD(), getCMDIncrease(), level));
}
float BaseWeapon::getSpeedNext(int level) const {
    return static_cast<float>(grow(getInitSpeed(), getSpeedIncrease(), level));
}
