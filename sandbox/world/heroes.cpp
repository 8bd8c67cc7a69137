/*
 * Handles what a lord does with his heroes: long and quick trainings, upgrading and replacing
 * skills, dismissal, and a description of anybody's hero. The handlers find the hero by the second
 * operand, check, take the payment, and only then change him. Heroes and equipment lie in the
 * lord's state, running trainings and counters in his login data, so a dismissal has to tidy up
 * both. Experience from either kind of training goes through teach.
 */
#include <algorithm>

#include "base/ToInt.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseSkill.h"
#include "localdb/rows/BaseTraining.h"
#include "model/heroes/Dismissal.h"
#include "model/heroes/HeroLessons.h"
#include "model/heroes/HeroSkills.h"
#include "model/heroes/Skill.h"
#include "sandbox/world/Counts.h"
#include "sandbox/world/World.h"
#include "sandbox/world/subjects.h"

namespace {

using HeroInfo = getHeroesInfo::HeroInfo;

// How the login counts quick trainings, and how often all of them were bought back.
constexpr FreeAction kQuickTrainings{.counter = 4, .most = kMostQuickTrainings, .period = 300'000};
// Another counter than that of the trainings, because the price of a refill depends on how many
// were bought today.
constexpr int kRefills = 10;

/// All of these requests begin with the lord and his hero. Null when he has no such hero.
HeroInfo* findHero(const Ask& ask) {
    // The result points into the lord's list, so it must not be used after a hero has been erased
    // from it.
    return findIn(ask.lord().state.mutable_getheroesinfo()->mutable_heroinfo(),
                  [&ask](const auto& hero) { return hero.id() == ask.number(1); });
}

loginToCp::HeroTrainInfo* findTraining(const Ask& ask) {
    return findIn(ask.lord().getLogin().mutable_herotraininfo(),
                  [&ask](const auto& training) { return training.heroid() == ask.number(1); });
}

void teach(HeroInfo& hero, int experience, const Lord& lord) {
    // Level and experience change together, so both are written back. The lord's level goes in as
    // well, not only the hero's.
    const HeroProgress progress = learn({hero.level(), hero.experience()}, experience, lord.getRole().level());
    hero.set_level(progress.level);
    hero.set_experience(progress.experience);
}

/// Then come the hours, and whether diamonds pay.
int beginTraining(const Ask& ask, train&) {
    Lord& lord = ask.lord();
    const HeroInfo* hero = findHero(ask);
    // The third operand after the lord serves twice: it picks the row by its kind of payment, and
    // as a flag it chooses the currency below. Hours or a kind that no row has are refused.
    const auto* option = findIn(&rowsOf<BaseTraining>().getRows(), [&ask](const Ref<BaseTraining>& row) {
        return row->getHours() == ask.number(2) && row->getPayKind() == ask.number(3);
    });
    if (hero == nullptr || option == nullptr) return kRefused;
    if (findTraining(ask) != nullptr) return kTooBusy;
    // A hero has to be below his lord's level to begin.
    if (hero->level() >= lord.getRole().level()) return kTooLow;
    const int price = (*option)->getCost();
    if (!lord.pay(ask.flag(3) ? Price{.diamonds = price} : Price{.coin = price})) return kTooPoor;
    auto& training = *lord.getLogin().add_herotraininfo();
    training.set_heroid(hero->id());
    training.set_traintimes((*option)->getHours());
    training.set_starttime(ask.world.now());
    return kDone;
}

/// A hero who stops early has learnt less.
int endTraining(const Ask& ask, trainEnd& reply) {
    constexpr int kMinute = 60'000;
    Lord& lord = ask.lord();
    HeroInfo* hero = findHero(ask);
    const auto* training = findTraining(ask);
    if (hero == nullptr || training == nullptr) return kUnknown;
    // Time beyond the hours paid for brings nothing, and a begun minute isn't counted. A training
    // of 8 hours gives 90 minutes' worth after 90 and a half minutes, and 480 minutes' worth after
    // 10 hours.
    const int64_t time = std::min(ask.world.now() - training->starttime(), training->traintimes() * kHour);
    const int experience = getTrainingExperience(lord.getRole().level(), static_cast<int>(time / kMinute));
    teach(*hero, experience, lord);
    reply.set_getexperience(experience);
    // Only now, since training points into this list. The hero can then be trained again.
    eraseFrom(lord.getLogin().mutable_herotraininfo(),
              [hero](const auto& other) { return other.heroid() == hero->id(); });
    return kDone;
}

/// Then comes whether diamonds pay.
int trainQuickly(const Ask& ask, quicklyTrain&) {
    Lord& lord = ask.lord();
    HeroInfo* hero = findHero(ask);
    const int level = lord.getRole().level();
    if (hero == nullptr) return kUnknown;
    if (hero->level() >= level) return kTooLow;
    if (countFree(lord, kQuickTrainings, ask.world.now()) == 0) return kNoneLeft;
    const QuickTrainingPrice price = getQuickTrainingPrice(level);
    if (!lord.pay(ask.flag(2) ? Price{.diamonds = price.diamonds} : Price{.exploit = price.exploit})) return kTooPoor;
    // The training is used up after the payment, so a lord who can't pay keeps it.
    useFree(lord, kQuickTrainings, ask.world.now());
    teach(*hero, getQuickExperience(level), lord);
    return kDone;
}

/// The operand: the lord.
int refillQuickTrainings(const Ask& ask, erasureQucikTrainTimes&) {
    Lord& lord = ask.lord();
    const int64_t now = ask.world.now();
    // The price is taken from the count before this refill is added to it.
    if (!lord.pay({.diamonds = getRefillPrice(countToday(lord, kRefills, now))})) return kTooPoor;
    countOneMore(lord, kRefills, now);
    // For this counter remaincount is what is left, so filling it up means setting it to the most.
    auto& trainings = lord.getCounter(kQuickTrainings.counter);
    trainings.set_remaincount(kQuickTrainings.most);
    trainings.set_lasttime(now);
    return kDone;
}

// Skills. The hero is followed by the place of the skill, and by whether diamonds pay.

struct SkillFields {
    // The message has three separately named sets of fields for the skills, not a list. Pointers
    // to their getters and setters let the code below pick a place by number.
    int (HeroInfo::*getId)() const;
    void (HeroInfo::*setId)(int);
    int (HeroInfo::*getLevel)() const;
    void (HeroInfo::*setLevel)(int);
};
// findPlace and findSkill go by the length of this table, but describeHero names the three places
// itself.
constexpr SkillFields kSkills[] = {
    {&HeroInfo::skillid1, &HeroInfo::set_skillid1, &HeroInfo::skilllv1, &HeroInfo::set_skilllv1},
    {&HeroInfo::skillid2, &HeroInfo::set_skillid2, &HeroInfo::skilllv2, &HeroInfo::set_skilllv2},
    {&HeroInfo::skillid3, &HeroInfo::set_skillid3, &HeroInfo::skilllv3, &HeroInfo::set_skilllv3},
};

/// Null when there is no such place.
const SkillFields* findPlace(const Ask& ask) {
    // Places count from 1: place 1 is the first row, while 0 and 4 give null.
    const int64_t place = ask.number(2);
    return place >= 1 && place <= std::ssize(kSkills) ? &kSkills[place - 1] : nullptr;
}

// Skill requests have this flag after the place, so upgrading and replacing can share it.
bool pay(const Ask& ask, SkillPrice price) {
    return ask.lord().pay(ask.flag(3) ? Price{.diamonds = price.diamonds} : Price{.coin = price.coins});
}

int upgradeSkill(const Ask& ask, upgradeLevel& reply) {
    HeroInfo* hero = findHero(ask);
    const SkillFields* place = findPlace(ask);
    if (hero == nullptr || place == nullptr) return kUnknown;
    const Ref<Skill> skill = Skill::createById((hero->*place->getId)());
    const int level = (hero->*place->getLevel)();
    if (skill == nullptr || level >= kHighestSkillLevel) return kRefused;
    // The price depends on the present level, which the newly created skill doesn't know yet. This
    // object serves only for the price; the hero's own level changes after the payment.
    skill->setLevel(level);
    if (!pay(ask, getNextLevelPrice(*skill))) return kTooPoor;
    (hero->*place->setLevel)(level + 1);
    reply.set_skilllevel(level + 1);
    return kDone;
}

/// One that the hero doesn't know yet: the better, the rarer.
int findSkill(World& world, const HeroInfo& hero) {
    const auto& skills = rowsOf<BaseSkill>().getRows();
    // Each step up has a chance of one in four. If random is even, 12 of 16 draws end at grade 1,
    // 3 at grade 2, and 1 at grade 3.
    int grade = 1;
    while (grade < 3 && world.random(4) == 0) ++grade;
    // Draws until a skill fits, so the grade must hold one that the hero lacks. He knows three at
    // most, so four skills in a grade are enough.
    while (true) {
        const BaseSkill& skill = *skills[static_cast<size_t>(world.random(static_cast<int>(skills.size())))];
        const bool isKnown = std::any_of(std::begin(kSkills), std::end(kSkills), [&](const SkillFields& place) {
            return (hero.*place.getId)() == skill.getId();
        });
        if (skill.getGrade() == grade && !isKnown) return skill.getId();
    }
}

int replaceSkill(const Ask& ask, getRandomSkill& reply) {
    HeroInfo* hero = findHero(ask);
    const SkillFields* place = findPlace(ask);
    if (hero == nullptr || place == nullptr || (hero->*place->getId)() == 0) return kUnknown;
    if (hero->level() < kReplacingLevel) return kTooLow;
    if (!pay(ask, kReplacementPrice)) return kTooPoor;
    // The old skill is still in its place during the draw, so it can't come out again. The new one
    // starts at level 1, whatever the old one had reached.
    reply.set_skillid(findSkill(ask.world, *hero));
    (hero->*place->setId)(reply.skillid());
    (hero->*place->setLevel)(1);
    return kDone;
}

/// Who is dismissed leaves his equipment and some souls.
int dismiss(const Ask& ask, dismissalHero&) {
    Lord& lord = ask.lord();
    const HeroInfo* hero = findHero(ask);
    if (hero == nullptr) return kUnknown;
    if (hero->isgroup()) return kRefused;
    // Copied, because hero is no longer valid once he is erased, and the lambdas compare with his
    // number.
    const int64_t id = hero->id();
    const Reward remains = getRemains(hero->newid());
    // An int in the reward is the number of a prop; without one, the amount is added to the lord's
    // souls.
    const int* soul = std::get_if<int>(&remains.what);
    if (soul == nullptr) {
        lord.earn({.soul = remains.amount});
    } else if (isThere(remains)) {
        lord.addProps(*soul, toInt(remains.amount));
    }
    // The pieces stay with the lord; a heroid of 0 means that nobody wears them.
    for (auto& piece : *lord.state.mutable_getequipmentsinfo()->mutable_equipinfo()) {
        if (piece.heroid() == id) piece.set_heroid(0);
    }
    eraseFrom(lord.getLogin().mutable_herotraininfo(), [id](const auto& training) { return training.heroid() == id; });
    auto* heroes = lord.state.mutable_getheroesinfo()->mutable_heroinfo();
    eraseFrom(heroes, [id](const auto& other) { return other.id() == id; });
    // The count is stored apart from the list, so it has to follow after the erasure.
    lord.getRole().set_herocount(heroes->size());
    return kDone;
}

/// The operands: the lord, and a hero of his own or of somebody else.
int describeHero(const Ask& ask, getHeroInfo& reply) {
    constexpr int kSkillLevels = 100;
    const auto isMeant = [&ask](const HeroInfo& hero) { return hero.id() == ask.number(1); };
    // The first hero with the number is taken, whoever his lord is; the equipment is then looked
    // up with that lord, not with the one who asks.
    for (const auto& lord : ask.world.getLords()) {
        const HeroInfo* hero = findIn(&lord->state.getheroesinfo().heroinfo(), isMeant);
        if (hero == nullptr) continue;
        reply.set_baseheroid(hero->newid());
        reply.set_herolevel(hero->level());
        reply.set_heroexperience(hero->experience());
        reply.set_initgrowth(hero->initgrowth());
        // Skill and level travel in one number: skill 12 at level 5 becomes 1205. This works for
        // levels below 100.
        reply.set_heroskillid1(hero->skillid1() * kSkillLevels + hero->skilllv1());
        reply.set_heroskillid2(hero->skillid2() * kSkillLevels + hero->skilllv2());
        reply.set_heroskillid3(hero->skillid3() * kSkillLevels + hero->skilllv3());
        for (const auto& piece : lord->state.getequipmentsinfo().equipinfo()) {
            if (piece.heroid() != hero->id()) continue;
            auto& worn = *reply.add_equipments();
            worn.set_equipmentid(piece.id());
            worn.set_baseequipmentid(piece.baseequipmentid());
            worn.set_reinforcelevel(piece.reinforcelevel());
        }
        return kDone;
    }
    return kUnknown;
}

}  // namespace

void addHeroes(World& world) {
    world.on(beginTraining);
    world.on(endTraining);
    world.on(trainQuickly);
    world.on(refillQuickTrainings);
    world.on(upgradeSkill);
    world.on(replaceSkill);
    world.on(dismiss);
    world.on(describeHero);
}
