/*
 * Prices and sends what the player throws into a city's fire or pours on it. Held pieces are used
 * first and diamonds pay for the rest; the backpack, missions and map change in the step handed to
 * requestChange.
 */
#include "model/world/Fires.h"

#include <algorithm>

#include "base/ToInt.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/shop/Backpack.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int64_t kPrice = 10;

int countHeld(int prop, int wanted) {
    // Holding 3 of 5 wanted gives 3, holding 9 gives 5, so nothing beyond the order is taken.
    return std::min(wanted, Backpack::sharedInstance()->getPropertyCount(prop));
}

/// Missions tell the two kinds apart by a number.
void use(int prop, int count, int kind) {
    if (Backpack::sharedInstance()->saveProperty(prop, -count))
        MissionManager::sharedInstance()->testFinish("burnCity", {.value = count, .kind = kind});
}

}  // namespace

int countPotsNeeded(int hallLevel, float firePower) {
    // At hall level 10 a fire of power 60 counts as 3 pots, so 7 more are needed.
    return std::max(hallLevel - toInt(double{firePower} / kPowerOfPot), 0);
}

int64_t getFirePrice(int pots, int extinguishers) {
    const int64_t missingPots = pots - countHeld(kFirePot, pots);
    const int64_t missingExtinguishers = extinguishers - countHeld(kExtinguisher, extinguishers);
    // For 5 pots with 3 held and 2 extinguishers with none held: 10 * (2 + 2) = 40.
    return kPrice * (missingPots + missingExtinguishers);
}

void tendFire(int nodeId, int pots, int extinguishers, const Callback<int>& answered) {
    const int64_t price = getFirePrice(pots, extinguishers);
    // The held counts are fixed here, together with the price, so both still match when the step
    // runs later.
    const auto apply = [=, heldPots = countHeld(kFirePot, pots),
                        heldExtinguishers = countHeld(kExtinguisher, extinguishers)] {
        changeResoure(RsType::Diamond, -price);
        if (extinguishers > 0) use(kExtinguisher, heldExtinguishers, 0);
        if (pots > 0) use(kFirePot, heldPots, 1);
        if (pots > 0) post("event_add_burning", nodeId);
    };
    requestChange("burnCity", {getMyRoleId(), nodeId, pots, extinguishers, price > 0}, answered, apply);
}
