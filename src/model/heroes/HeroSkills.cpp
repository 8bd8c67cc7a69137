/*
 * Upgrades and replaces hero skills through requestChange. Each function hands over the caller's
 * callback for the status and an apply function for the local changes: payment, the slot, the
 * mission and the refresh. The apply functions don't test the status themselves, so they count on
 * requestChange to run them only for a granted request.
 */
#include "model/heroes/HeroSkills.h"

#include <cmath>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "base/ToInt.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Skill.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

void pay(SkillPrice price, bool byDiamonds) {
    changeResoure(byDiamonds ? RsType::Diamond : RsType::Coin, byDiamonds ? -price.diamonds : -price.coins);
}

}  // namespace

SkillPrice getNextLevelPrice(const Skill& skill) {
    const int first = skill.getCoinCost();
    int coins = toInt(std::pow(skill.getLevel(), double{2.8f}) * first);
    // Level 0 makes the power 0; the base cost is then the price, so an upgrade isn't free.
    if (coins < 1) coins = first;
    return {coins, toInt(std::ceil(double{exchangeCoinToDiamond(coins)}))};
}

void upgradeSkill(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered) {
    const HeroSkill known = getSkill(*place.hero, place.slot);
    const Ref<Skill> skill = Skill::createById(known.id);
    if (skill == nullptr) {
        LOG_ERROR("Nobody knows the skill %d", known.id);
        // No request is sent for an unknown skill, so the caller is answered here and isn't left
        // waiting.
        answered(kUnanswered);
        return;
    }
    skill->setLevel(known.level);
    // The old skill and its price are fixed now, so the payment matches the level that was
    // requested: from level 3 the slot goes to 4.
    const auto apply = [place, known, byDiamonds, price = getNextLevelPrice(*skill)] {
        pay(price, byDiamonds);
        setSkill(*place.hero, place.slot, {known.id, known.level + 1});
        MissionManager::sharedInstance()->testFinish("upgradeLevel");
        post("event_refresh_heroes");
    };
    requestChange("upgradeLevel", {getMyRoleId(), place.hero->getId(), place.slot, byDiamonds}, answered, apply);
}

void replaceSkill(const HeroSlot& place, bool byDiamonds, const Callback<int>& answered) {
    const auto apply = [place, byDiamonds](const getRandomSkill& result) {
        pay(kReplacementPrice, byDiamonds);
        // Payment has already been booked here; without a skill id the slot keeps its old skill.
        if (result.has_skillid()) {
            setSkill(*place.hero, place.slot, {result.skillid(), 1});
        } else {
            LOG_ERROR("Field is missing:%s", "skillId");
        }
        MissionManager::sharedInstance()->testFinish("getRandomSkill");
        post("event_refresh_heroes");
    };
    requestChange("getRandomSkill", {getMyRoleId(), place.hero->getId(), place.slot, byDiamonds}, answered, apply);
}
