/*
 * Sends requests to upgrade or replace a hero's skill and applies the answers locally. Both
 * handlers work alike: on success they pay, write the slot through setSkill, report to the
 * missions and post the refresh, and in either case they pass the status on last. Price and old
 * skill are captured when the request is sent.
 */
#include "model/heroes/HeroSkillMgr.h"

#include <cmath>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void pay(SkillPrice price, bool byDiamonds) {
    changeResoure(byDiamonds ? RsType::Diamond : RsType::Coin, byDiamonds ? -price.diamonds : -price.coins);
}

}  // namespace

// A base cost of 100 at level 2 gives 100 × 2^2.8, so 696 coins. A result below 1, as at level 0,
// falls back to the base cost. Diamonds are rounded up from the exchanged coins.
SkillPrice getNextLevelPrice(const Skill& skill) {
    const int first = skill.getCoinCost();
    int coins = toInt(std::pow(skill.getLevel(), double{2.8f}) * first);
    if (coins < 1) coins = first;
    return {coins, toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

void HeroSkillMgr::reqUpgrade(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered) {
    const HeroSkill known = getSkill(*place.hero, place.slot);
    const Ref<Skill> skill = Skill::createById(known.id);
    if (skill == nullptr) return LOG_ERROR("Nobody knows the skill %d", known.id);
    // The price depends on the level, so the hero's own level must be set before getNextLevelPrice
    // is called below.
    skill->setLevel(known.level);
    const auto respond = [place, known, byDiamonds, price = getNextLevelPrice(*skill), answered](const args& reply) {
        const int status = reply.upgradelevel().operatestatus();
        if (status == iSUCCESS) {
            pay(price, byDiamonds);
            setSkill(*place.hero, place.slot, {known.id, known.level + 1});
            MissionManager::sharedInstance()->testFinish("upgradeLevel");
            post("event_refresh_heroes");
        }
        answered(status);
    };
    request(this, "upgradeLevel", {getMyRoleId(), place.hero->getId(), place.slot, byDiamonds}, respond);
}

void HeroSkillMgr::reqReplace(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered) {
    const auto respond = [place, byDiamonds, answered](const args& reply) {
        const getRandomSkill& result = reply.getrandomskill();
        if (result.operatestatus() == iSUCCESS) {
            // The price is due once the server reports success, even if the answer names no skill
            // and the slot stays unchanged.
            pay(kReplacementPrice, byDiamonds);
            if (result.has_skillid()) {
                setSkill(*place.hero, place.slot, {result.skillid(), 1});
            } else {
                LOG_ERROR("Field is missing:%s", "skillId");
            }
            MissionManager::sharedInstance()->testFinish("getRandomSkill");
            post("event_refresh_heroes");
        }
        answered(result.operatestatus());
    };
    request(this, "getRandomSkill", {getMyRoleId(), place.hero->getId(), place.slot, byDiamonds}, respond);
}
