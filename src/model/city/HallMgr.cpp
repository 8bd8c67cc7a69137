/*
 * Reckons what a levy yields and what a forced one costs, and sends the lord's three requests:
 * levy, change of a city option, and new name. The model changes only in the respond functions,
 * after isDone has seen a success status. What a request needs later is captured by value when it
 * is sent, because the answer comes after the method has returned. The caller's function is called
 * from respond, or from the unanswered handler with 0 or false.
 */
#include "model/city/HallMgr.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/Buildings.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResearchCost.h"
#include "model/city/ResourceChange.h"
#include "model/config/CfgObjCache.h"
#include "model/guide/MissionManager.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

constexpr int kTaxation = 14003;
constexpr int kTreasurer = 4;
constexpr float kForceFactor = 1.5f;
constexpr float kForceGift = 16000;
constexpr int kHighestForcePrice = 300;

/// In single precision at each step, as the server reckons.
float getTaxation() {
    const BaseTech* tech = CfgObjCache::sharedInstance().getBaseTechByTechId(kTaxation);
    if (tech == nullptr) return 0;
    // The effect counts in ten-thousandths per level: an effect of 200 at level 5 gives 0.1, a
    // tenth more tax.
    return static_cast<float>(tech->getLevelEffect()) / 10000 * static_cast<float>(getTechLevel(kTaxation));
}

/// Of the tax: what the house, the VIP level and technology add to it.
float getBonus(const Role& role) {
    float bonus = role.getRaceType() == RaceType::Sidrath ? 0.1f : 0;
    const BaseVip* vip = CfgObjCache::sharedInstance().getMyBaseVip();
    if (vip != nullptr) bonus += static_cast<float>(vip->getAdditionLevy()) / 10000;
    return bonus + getTaxation();
}

float getLordShare(const Role& role) {
    // The rate is read only for a role with a positive type; it is a percentage, so 15 adds 0.15.
    if (role.getZhuHouType() <= 0) return 0;
    return static_cast<float>(DataModel::sharedInstance()->getZhuHouInfo()->getTexRate()) * 0.01f;
}

/// The player is told why not.
bool isDone(int status) {
    if (status != iSUCCESS) alertRespInfo(status);
    return status == iSUCCESS;
}

void collect(int coins, bool isForced, int price) {
    CoolingManager& counters = *CoolingManager::sharedInstance();
    changeResoure(RsType::Coin, coins);
    if (isForced) {
        changeResoure(RsType::Diamond, -price);
        // getForceLevyPrice reads this count, so raising it makes the next forced levy dearer.
        counters.setForceLevyTime(counters.getForceLevyTimes() + 1, getMillisServer());
    } else {
        counters.reduceLevyCount();
    }
}

void rename(City& city, const std::string& name) {
    // Has to be read before setName: the troops standing in the city are recognised by its old
    // name.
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
    const Role& role = *getMyRole();
    const float title = role.isTitle(kTreasurer) ? 0.1f : 0;
    // The shares are added together, not multiplied. With a tax of 10000, a bonus of 0.2, the
    // title and a lord's share of 0.1 this is 14000 coins; an occupied city keeps 11200 of them.
    float coins = static_cast<float>(hall->getTax()) * (getBonus(role) + 1 + title + getLordShare(role));
    if (getMyCity()->getOccupyRoleId() != 0) coins *= 0.8f;
    // Comes after the cut for occupation, so the fixed gift isn't reduced: 11200 becomes 16800 +
    // 16000 = 32800.
    if (isForced) coins = coins * kForceFactor + kForceGift;
    return toInt(std::floor(double{coins}));
}

int getForceLevyPrice() {
    const int done = CoolingManager::sharedInstance()->getForceLevyTimes();
    // Starts at 4 diamonds and rises by a fifth with each forced levy: 4, then 4.8 rounded up to
    // 5, then 5.76 rounded up to 6. From 24 levies on the cap of 300 holds.
    const double price = std::ceil(4.0 * std::pow(double{1.2f}, done));
    return toInt(std::min<double>(price, kHighestForcePrice));
}

void HallMgr::reqLevy(const Building& hall, bool isForced, const Callback<int>& answered) {
    // Yield and price are fixed here, at sending, so a change of bonuses or counters before the
    // answer doesn't alter what is booked.
    const auto respond = [isForced, coins = getLevyYield(isForced), price = getForceLevyPrice(),
                          answered](const args& reply) {
        const bool isLevied = isDone(reply.levy().operatestatus());
        if (isLevied) collect(coins, isForced, price);
        answered(isLevied ? coins : 0);
    };
    request(this, "levy", {getMyRoleId(), !isForced, hall.getId()}, respond,
            {.unanswered = [answered] { answered(0); }});
}

void HallMgr::reqChangeCityStatus(CityStatus option, const Callback<bool>& answered) {
    // The request carries the whole status with the option flipped. At status 5, option 4 gives
    // asked = 1, and wanted = 0 says that the option goes off.
    const int asked = getMyCity()->getStatus() ^ option;
    const auto respond = [option, wanted = asked & option, answered](const args& reply) {
        const bool isChanged = isDone(reply.changecitystatus().operatestatus());
        City& city = *getMyCity();
        // Takes over the option alone, since the status may have changed since the request: if 5
        // has become 7 meanwhile, switching off 4 leaves 3.
        if (isChanged) city.setStatus((city.getStatus() & ~option) | wanted);
        answered(isChanged);
    };
    request(this, "changeCityStatus", {getMyRoleId(), getMyCity()->getId(), asked}, respond,
            {.unanswered = [answered] { answered(false); }});
}

void HallMgr::reqRenameCity(const std::string& name, const Callback<bool>& answered) {
    const auto respond = [name, answered](const args& reply) {
        const bool isRenamed = isDone(reply.renamecity().operatestatus());
        if (isRenamed) rename(*getMyCity(), name);
        answered(isRenamed);
    };
    request(this, "renameCity", {getMyRoleId(), getMyCity()->getId(), name}, respond,
            {.unanswered = [answered] { answered(false); }});
}
