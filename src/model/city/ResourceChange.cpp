/*
 * Reads and changes the player's stock of a resource through a switch over RsType, so that callers
 * need not know who holds it. Grain and iron belong to the city and are bounded by getStorageMax,
 * the others belong to the role. For all but experience, changeResoure takes the held amount, runs
 * it through changed, which keeps it between 0 and a maximum, and sets the result.
 */
#include "model/city/ResourceChange.h"

#include <algorithm>
#include <limits>

#include "base/ToInt.h"
#include "model/Experience.h"
#include "model/Records.h"
#include "model/city/Storage.h"

namespace {

/// A held amount after a gain or a cost.
template <class T>
T changed(T held, int64_t amount, int64_t maximum = std::numeric_limits<T>::max()) {
    // A cost of 50 from 30 gives 0, not -20.
    if (amount < 0) return static_cast<T>(held > 0 ? std::max<int64_t>(held + amount, 0) : 0);
    // The gain is taken off the maximum before it is added, so the sum cannot overflow: 950 held,
    // 100 gained and a maximum of 1000 give min(950, 900) + 100 = 1000. An amount already above
    // the maximum falls to it here.
    return static_cast<T>(std::min<int64_t>(held, maximum - amount) + amount);
}

}  // namespace

int64_t getHeld(RsType type) {
    const Role* role = getMyRole();
    const City* city = getMyCity();
    if (role == nullptr) return 0;
    switch (type) {
        case RsType::Grain:
            return city != nullptr ? city->getTotalGrain() : 0;
        case RsType::Iron:
            return city != nullptr ? city->getTotalIron() : 0;
        case RsType::Diamond:
            return role->getMoney();
        case RsType::Coin:
            return role->getCoin();
        case RsType::Soul:
            return role->getSoulCount();
        case RsType::Experience:
            return role->getExperience();
        case RsType::Exploit:
            return role->getExploit();
    }
    return 0;
}

void changeResoure(RsType type, int64_t amount) {
    Role* role = getMyRole();
    City* city = getMyCity();
    if (role == nullptr || city == nullptr) return;
    const auto stored = [amount](int held) { return changed(held, amount, getStorageMax()); };
    switch (type) {
        case RsType::Grain:
            return city->setTotalGrain(stored(city->getTotalGrain()));
        case RsType::Iron:
            return city->setTotalIron(stored(city->getTotalIron()));
        case RsType::Diamond:
            return role->setMoney(changed(role->getMoney(), amount));
        case RsType::Coin:
            return role->setCoin(changed(role->getCoin(), amount));
        case RsType::Soul:
            return role->setSoulCount(changed(role->getSoulCount(), amount));
        case RsType::Experience:
            return addRoleExperience(toInt(amount));
        case RsType::Exploit:
            role->setExploit(changed(role->getExploit(), amount));
            // Costs leave this second count alone, so spending exploit does not lower it.
            if (amount > 0) role->setExploitAnd(changed(role->getExploitAnd(), amount));
            return;
    }
}

bool checkStorageOverbrim(RsType type, int64_t amount) {
    const bool isStored = type == RsType::Grain || type == RsType::Iron;
    // An exact fit is no overflow: with a maximum of 1000 and 900 held, 100 fits and 101 does not.
    return isStored && getMyCity() != nullptr && amount > getStorageMax() - getHeld(type);
}
