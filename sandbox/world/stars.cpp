/*
 * Lets a lord pay souls or diamonds for a try to raise a hero by one step. The price is gone
 * whether or not the try succeeds. Success moves the hero to his next id and may bring followers;
 * failure leaves his id as it was.
 */
#include <cmath>

#include "localdb/RowTable.h"
#include "localdb/rows/BaseHeroEx.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/heroes/Followers.h"
#include "model/heroes/HeroRules.h"
#include "model/world/MarchTime.h"
#include "sandbox/world/Missions.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

constexpr int kStarUpFailed = 16003;
constexpr int kMostFailures = 30;

using HeroInfo = getHeroesInfo::HeroInfo;

// The id's last two digits decide about skills: one that ends in 31 opens the second, one in 51
// the third. Without a row for the new id the hero still rises, but gains no skill.
void raise(HeroInfo& hero) {
    const auto next = static_cast<int>(getNextHeroId(hero.newid()));
    const bool isNewGrade = next % 10 == 1;
    hero.set_newid(next);
    hero.set_failtimes(0);
    const BaseHeroEx* variant = rowsOf<BaseHeroEx>().find(next);
    if (variant == nullptr || !isNewGrade) return;
    if (next / 10 % 10 == 3) {
        hero.set_skillid2(variant->getInitSkill2());
        hero.set_skilllv2(1);
    }
    if (next / 10 % 10 == 5) {
        hero.set_skillid3(variant->getInitSkill3());
        hero.set_skilllv3(1);
    }
}

/// Nobody who has just begun loses all that he has where he was as good as sure.
bool isLucky(const Lord& lord, float rate) {
    constexpr float kNearlySure = 0.9f;
    return rate >= kNearlySure && lord.getRole().level() < kExperienced;
}

/// The operands: the lord, his hero, and whether diamonds pay.
int tryToRaise(const Ask& ask, upgradeHero& reply) {
    Lord& lord = ask.lord();
    HeroInfo* hero = findIn(lord.state.mutable_getheroesinfo()->mutable_heroinfo(),
                            [&ask](const HeroInfo& one) { return one.id() == ask.number(1); });
    if (hero == nullptr) return kUnknown;
    const BaseHeroLevel* step = getStarUpRow(hero->newid());
    if (step == nullptr || isTopHero(hero->newid())) return kRefused;
    const bool byDiamonds = ask.flag(2);
    if (!lord.pay(byDiamonds ? Price{.diamonds = step->getDiamondCost()} : Price{.soul = step->getSoulCost()}))
        return kTooPoor;
    const float rate = byDiamonds ? step->getDiamondRate() : step->getSoulRate();
    // Only failures with diamonds are counted, and any success clears them. After 30 of them, the
    // next try with diamonds can't fail.
    const bool isCertain = byDiamonds && hero->failtimes() >= kMostFailures;
    const bool isRaised = isCertain || isLucky(lord, rate) || ask.world.random(10'000) < std::lround(10'000 * rate);
    if (isRaised) {
        raise(*hero);
        // The step is still that of the old id, and its price in souls sets their number even when
        // diamonds have paid.
        const int men = countMenForStar(step->getSoulCost());
        if (drawFollowers(lord.getRole().level()) && hasRoomFor(lord, kMenForStar, men))
            give(ask.world, lord, kMenForStarProp, men);
    } else {
        if (byDiamonds) hero->set_failtimes(hero->failtimes() + 1);
        // Trying counts.
        noteDeed(ask.world, lord, "upgradeHero");
    }
    reply.set_baseheroid(hero->newid());
    return isRaised ? kDone : kStarUpFailed;
}

}  // namespace

void addStars(World& world) {
    world.on(tryToRaise);
}
