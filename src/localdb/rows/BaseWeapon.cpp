/*
 * Works out the attributes of a piece at a reinforcement level; the four methods share one formula
 * and differ in start value and growth factor.
 */
#include "localdb/rows/BaseWeapon.h"

#include <cmath>

#include "base/ToInt.h"

namespace {

// The factor is raised to the level: init 50 and increase 1.5 at level 2 give 50 + 100 × 2.25 =
// 275. At level 0 the power is 1, which adds 100.
double grow(int init, float increase, int level) {
    return init + 100 * std::pow(static_cast<double>(increase), static_cast<double>(level));
}

}  // namespace

int BaseWeapon::getAtcNext(int level) const {
    return toInt(grow(getInitAtc(), getAtcIncrease(), level));
}
int BaseWeapon::getDfnNext(int level) const {
    return toInt(grow(getInitDfn(), getDfnIncrease(), level));
}
int BaseWeapon::getCMDNext(int level) const {
    return toInt(grow(getInitCMD(), getCMDIncrease(), level));
}
// Speed stays a float, while the other three attributes go through toInt.
float BaseWeapon::getSpeedNext(int level) const {
    return static_cast<float>(grow(getInitSpeed(), getSpeedIncrease(), level));
}
