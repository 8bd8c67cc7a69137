/*
 * Holds the arithmetic of training and the requests that apply it. The price and experience
 * functions compute from levels and counts, and learn turns experience into levels for real and
 * for simulated trainings alike. The request functions ask the server first and change resources,
 * counters and the hero only in the handler of the answer, where the helpers at the top do the
 * work and post the refresh.
 */
#include "model/heroes/HeroLessons.h"

#include <algorithm>
#include <cmath>

#include "base/BMClock.h"
#include "base/BMLog.h"
#include "base/ToInt.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseTraining.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/city/CoolingManager.h"
#include "model/city/ResourceChange.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/HeroTraining.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"

namespace {

struct Cost {
    RsType type;
    int amount;
};

// The training takes the hero's id, by which HeroHelper finds and removes it later.
void begin(const Hero& hero, int hours, Cost cost) {
    auto training = HeroTraining::create();
    training->setId(hero.getId());
    training->setTimeType(hours);
    training->setBeganTime(getMillisServer());
    DataModel::sharedInstance()->add(training);
    changeResoure(cost.type, -cost.amount);
    MissionManager::sharedInstance()->testFinish("train");
    post("event_refresh_heroes");
}

// Goes through learn, so the lord's present level limits what the hero keeps of the experience.
void teach(Hero& hero, int experience) {
    const HeroProgress progress = learn({hero.getLevel(), hero.getExperience()}, experience, getMyRole()->getLevel());
    hero.setLevel(progress.level);
    hero.setExperience(progress.experience);
    MissionManager::sharedInstance()->addHeroExperience();
    post("event_refresh_heroes");
}

// Price and experience both come from the level passed in, so they belong together even if the
// lord has risen since the request.
void trainQuickly(Hero& hero, int lordLevel, bool byDiamonds) {
    const QuickTrainingPrice price = getQuickTrainingPrice(lordLevel);
    changeResoure(byDiamonds ? RsType::Diamond : RsType::Exploit, byDiamonds ? -price.diamonds : -price.exploit);
    CoolingManager::sharedInstance()->reduceTrainingCount();
    MissionManager::sharedInstance()->testFinish("quicklyTrain");
    teach(hero, getQuickExperience(lordLevel));
}

/// The server has counted better.
void useUpQuickTrainings() {
    // Brings the local counter down to the server's view without paying or teaching; the loop
    // relies on reduceTrainingCount to end the free state at last.
    CoolingManager& counters = *CoolingManager::sharedInstance();
    while (counters.trainingCountIsFree()) counters.reduceTrainingCount();
}

/// The trainings themselves are back already.
void buyRefill(int price) {
    CoolingManager& counters = *CoolingManager::sharedInstance();
    // Only the payment and the number of purchases are booked here; that number is what raises the
    // next price.
    changeResoure(RsType::Diamond, -price);
    counters.setSpeedTrainingByMoneyCount(counters.getSpeedTrainingByMoneyCount() + 1, getMillisServer());
}

}  // namespace

// Carries experience from level to level. If level 3 takes 100 and level 4 takes 200, a hero at
// level 3 with 80 who gains 150 has 230, and ends at level 4 with 130. Under a lord of level 3 he
// stays at 3 with a full 100. Once the lord rises, a later call takes him on from there. At the
// highest level the surplus is dropped.
HeroProgress learn(HeroProgress hero, int64_t experience, int lordLevel) {
    const int highest = VarMgr::sm_iMaxLevelOfHero;
    if (hero.level >= highest) return hero;
    experience = hero.experience + std::max<int64_t>(experience, 0);
    while (true) {
        const int needed = getHeroExperienceCfg(hero.level);
        if (needed <= 0) LOG_ERROR("Nothing tells what a hero of level %d needs", hero.level);
        // A level without a row must end the loop here, since subtracting 0 would raise the hero
        // without cost.
        if (needed <= 0 || experience < needed) return {hero.level, toInt(experience)};
        if (hero.level >= lordLevel) return {hero.level, needed};
        experience -= needed;
        if (++hero.level >= highest) return {hero.level, 0};
    }
}

// At lord level 10 the power is about 50.1, times 0.6 about 30.07, so 31 exploit, or 4 diamonds
// for 3.1. The constants are floats widened to double; plain double constants differ slightly and
// could tip a rounding.
QuickTrainingPrice getQuickTrainingPrice(int lordLevel) {
    const int exploit = toInt(std::ceil(std::pow(lordLevel, double{1.7f}) * double{0.6f}));
    return {exploit, toInt(std::ceil(double{static_cast<float>(exploit) / 10}))};
}

int getQuickExperience(int lordLevel) {
    return toInt(int64_t{50} * lordLevel);
}

// Plays the trainings through with learn, up to what the exploit and the free count allow. It
// stops once the hero reaches his lord's level, so trainings that would merely fill up that level
// are not counted.
int countUsefulTrainings(const Hero& hero) {
    const int lordLevel = getMyRole()->getLevel();
    // A lord whose level hasn't come yet pays nothing.
    const int64_t payable = getMyRole()->getExploit() / std::max(getQuickTrainingPrice(lordLevel).exploit, 1);
    const int64_t most = std::min<int64_t>(payable, CoolingManager::sharedInstance()->getTrainingCoolingCount().count);
    HeroProgress progress{hero.getLevel(), hero.getExperience()};
    int count = 0;
    for (; count < most && progress.level < lordLevel; ++count)
        progress = learn(progress, getQuickExperience(lordLevel), lordLevel);
    return count;
}

bool canGainLevel(const Hero& hero) {
    const int lordLevel = getMyRole()->getLevel();
    const int64_t learnt = int64_t{countUsefulTrainings(hero)} * getQuickExperience(lordLevel);
    return learn({hero.getLevel(), hero.getExperience()}, learnt, lordLevel).level > hero.getLevel();
}

bool callsToTraining(const Hero& hero) {
    return HeroHelper::hasEndedTraining(hero) || (getMyRole()->getLevel() > kLastGuidedLevel && canGainLevel(hero));
}

int getTrainingExperience(int lordLevel, int minutes) {
    return 2 * lordLevel * minutes;
}

// The first purchase costs 8, the next 10 (9.6 rounded up), then 12; from 20 earlier purchases on,
// the limit of 300 holds.
int getRefillPrice(int bought) {
    constexpr double kMost = 300;
    return toInt(std::min(std::ceil(8 * std::pow(double{1.2f}, bought)), kMost));
}

void trainHero(const Ref<Hero>& hero, const BaseTraining& option, const Callback<int>& answered) {
    // The cost is copied now, because the handler runs later and must not depend on the reference
    // to the option.
    const Cost cost{option.getPayKind() == 0 ? RsType::Coin : RsType::Diamond, option.getCost()};
    requestChange("train", {getMyRoleId(), hero->getId(), option.getHours(), option.getPayKind()}, answered,
                  [hero, hours = option.getHours(), cost] { begin(*hero, hours, cost); });
}

void endHeroTraining(const Ref<Hero>& hero, const Callback<int, int>& answered) {
    requestChange("trainEnd", {getMyRoleId(), hero->getId()}, answered, [hero](const trainEnd& reply) {
        const int experience = reply.getexperience();
        // The training goes before teach posts the refresh, so screens that redraw no longer find
        // it.
        HeroHelper::removeTrainingById(hero->getId());
        teach(*hero, experience);
        return experience;
    });
}

void trainHeroQuickly(const Ref<Hero>& hero, bool byDiamonds, const Callback<int>& answered) {
    // The lord's level is taken at the time of the request, so a rise before the answer doesn't
    // change what is paid and learnt.
    const auto apply = [hero, lordLevel = getMyRole()->getLevel(), byDiamonds](const quicklyTrain& reply) {
        if (reply.operatestatus() == kNoQuickTrainingLeft) return useUpQuickTrainings();
        trainQuickly(*hero, lordLevel, byDiamonds);
    };
    requestChange("quicklyTrain", {getMyRoleId(), hero->getId(), byDiamonds}, answered, apply, kNoQuickTrainingLeft);
}

void buyQuickTrainings(int price, const Callback<int>& answered) {
    const auto respond = [price, answered](int status) {
        // Pays before the caller hears the status, so that he already sees the new balance and
        // count.
        if (status == iSUCCESS) buyRefill(price);
        answered(status);
    };
    CoolingManager& counters = *CoolingManager::sharedInstance();
    // The target has to be set before the call, as it receives the answer.
    counters.setTrainingTarget({DataModel::sharedInstance(), respond});
    counters.callClearTrainingCount();
}
