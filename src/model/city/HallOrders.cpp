/*
 * Reckons levy yields and prices, and sends the lord's orders through requestChange, which is
 * handed the request, the caller's function and a function that applies the change to the model.
 * levyTaxes captures coins and price when it sends, and its apply function books them and returns
 * the coins. levyAtOnce builds on it: levyMore sends one levy, waits for its answer and goes on
 * from there until the number is reached or one fails. Switching an option and renaming the city
 * follow the same pattern with a status as the sole result.
 */
#include "model/city/HallOrders.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/rows/BaseTech.h"
#include "localdb/rows/BaseVip.h"
#include "model/Change.h"
#include "model/Records.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kTaxation = 14003;
constexpr int kTreasurer = 4;
constexpr float kForceFactor = 1.5f;
constexpr float kForceGift = 16000;
constexpr int kHighestForcePrice = 300;

/// In single precision at each step, as the server reckons.
float getTaxation() {
    const BaseTech* tech = rowsOf<BaseTech>().find(kTaxation);
    if (tech == nullptr) return 0;
    // Ten-thousandths per level, so an effect of 150 at level 10 gives 0.15. A technology that the
    // player lacks has level 0 and adds nothing.
    return static_cast<float>(tech->getLevelEffect()) / 10000 * static_cast<float>(getTechLevel(kTaxation));
}

/// Of the tax: what the house, the VIP level and technology add to it.
float getBonus(const Role& role) {
    // The parts add up: 0.1 for the house and a VIP addition of 500 make 0.15 before technology.
    float bonus = role.getRaceType() == RaceType::Sidrath ? 0.1f : 0;
    const BaseVip* vip = getMyBaseVip();
    if (vip != nullptr) bonus += static_cast<float>(vip->getAdditionLevy()) / 10000;
    return bonus + getTaxation();
}

float getLordShare(const Role& role) {
    if (role.getZhuHouType() <= 0) return 0;
    return static_cast<float>(DataModel::sharedInstance()->getZhuHouInfo()->getTexRate()) * 0.01f;
}

void collect(int coins, bool isForced, int price) {
    CoolingManager& counters = *CoolingManager::sharedInstance();
    changeResoure(RsType::Coin, coins);
    if (isForced) {
        changeResoure(RsType::Diamond, -price);
        // The new count is stored with the server's time; getForceLevyPrice starts from it next
        // time.
        counters.setForceLevyTime(counters.getForceLevyTimes() + 1, getMillisServer());
    } else {
        counters.reduceLevyCount();
    }
}

/// So many more, after others that have brought some coins already.
void levyMore(const Ref<Building>& hall, int levies, int before, const Callback<int, int>& answered) {
    // Runs when the answer to one levy is in, so requests don't overlap and the next yield is
    // reckoned after the last was booked. Three levies of 100 coins carry before = 0, 100 and 200,
    // and answered hears 300 once. The closure holds its own Ref to the hall, which keeps it alive
    // between answers.
    const auto goOn = [=](int status, int coins) {
        const int sum = before + coins;
        if (status == iSUCCESS && levies > 1) return levyMore(hall, levies - 1, sum, answered);
        answered(status, sum);
    };
    levyTaxes(*hall, false, {DataModel::sharedInstance(), goOn});
}

void rename(City& city, const std::string& name) {
    // Kept from before setName, because the loop finds the troops in this city by the name they
    // still carry.
    const std::string before = city.getName();
    city.setName(name);
    for (const Ref<Troop>& troop : city.getTroopArray()) {
        if (troop->getNodeName() == before) troop->setNodeName(name);
    }
    post("event_refresh_role_info");
    MissionManager::sharedInstance()->testFinish("renameCity", {.value = 1});
}

}  // namespace

int getLevyYield(bool isForced) {
    const auto* hall = getBuildings<TownHall>(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    if (hall == nullptr) {
        LOG_DEBUG("TownHall cannot be null!");
        return 0;
    }
    return getLevyYield(*hall, isForced);
}

int getLevyYield(const TownHall& hall, bool isForced) {
    const Role& role = *getMyRole();
    const float title = role.isTitle(kTreasurer) ? 0.1f : 0;
    float coins = static_cast<float>(hall.getTax()) * (getBonus(role) + 1 + title + getLordShare(role));
    // The occupier's cut comes before the forced part, so the gift stays whole: 2500 coins in a
    // free city make 3750 + 16000 = 19750 when forced.
    if (getMyCity()->getOccupyRoleId() != 0) coins *= 0.8f;
    if (isForced) coins = coins * kForceFactor + kForceGift;
    return toInt(std::floor(double{coins}));
}

int getForceLevyPrice() {
    const int done = CoolingManager::sharedInstance()->getForceLevyTimes();
    // After 10 forced levies 4 * 1.2^10 is about 24.8, so the next costs 25.
    const double price = std::ceil(4.0 * std::pow(double{1.2f}, done));
    return toInt(std::min<double>(price, kHighestForcePrice));
}

void levyTaxes(const Building& hall, bool isForced, const Callback<int, int>& answered) {
    // The captures are evaluated before the request goes out; apply books these values even if the
    // bonuses change meanwhile.
    const auto apply = [isForced, coins = getLevyYield(isForced), price = getForceLevyPrice()] {
        collect(coins, isForced, price);
        MissionManager::sharedInstance()->testFinish("levy");
        return coins;
    };
    requestChange("levy", {getMyRoleId(), !isForced, hall.getId()}, answered, apply);
}

int getLeviesAtOnce() {
    const int free = CoolingManager::sharedInstance()->getLevyCount().count;
    // Until the primary mission's id has passed kFirstLevy, one tap takes a single levy: 5 free
    // ones give 1, and none gives 0.
    return Mission::getMissionPrimary()->getId() > kFirstLevy ? free : std::min(free, 1);
}

void levyAtOnce(const Ref<Building>& hall, const Callback<int, int>& answered) {
    levyMore(hall, getLeviesAtOnce(), 0, answered);
}

void switchCityOption(CityStatus option, const Callback<int>& answered) {
    // Flips the option in a copy of the status, which the request sends whole: status 1 with
    // option 2 asks for 3, and wanted is 2.
    const int asked = getMyCity()->getStatus() ^ option;
    const auto apply = [option, wanted = asked & option] {
        City& city = *getMyCity();
        // Starts from the status of this moment, not from asked, so that other bits changed since
        // the request survive.
        city.setStatus((city.getStatus() & ~option) | wanted);
    };
    requestChange("changeCityStatus", {getMyRoleId(), getMyCity()->getId(), asked}, answered, apply);
}

void renameMyCity(const std::string& name, const Callback<int>& answered) {
    // The name is copied into the closure, as the caller's string may be gone when the answer
    // comes.
    requestChange("renameCity", {getMyRoleId(), getMyCity()->getId(), name}, answered,
                  [name] { rename(*getMyCity(), name); });
}
