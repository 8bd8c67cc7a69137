/*
 * Prepares a rich demo player with registered hero screens and checks that model and world agree.
 * The agreement is tested by writing the model down as text, logging in again and comparing it
 * with a second text. expectPurse() ends with that check, so a test that calls it goes on with
 * freshly loaded data and has to look up its heroes again.
 */
#pragma once

#include "heroes/HeroScreens.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroTraining.h"
#include "model/role/Role.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"

inline constexpr const char* kRecharge = "You don't have enough diamonds. Buy some now?";

/// The demo player with his heroes. What they learn, and what it costs, must be the same in the model and in the world.
class HeroTest : public DemoPlayer {
protected:
    static constexpr int64_t kVeteran = 6001;
    static constexpr int64_t kNovice = 6003;

    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        becomeRich();
        registerHeroScreens();
        // No star is asked for: the first leader's page opens.
        Mission::setMissionPrimary({.id = kMakeFriend});
    }
    // Looks the hero up at each call, so a login in between leaves no outdated hero in a test.
    static Ref<Hero> hero(int64_t id) { return Ref<Hero>(HeroHelper::getHeroById(id)); }
    // The hero must exist in the world, since the search result is dereferenced unchecked. Changes
    // through the reference reach the model only with a login.
    getHeroesInfo::HeroInfo& heroInWorld(int64_t id) {
        return *findIn(lord().state.mutable_getheroesinfo()->mutable_heroinfo(),
                       [id](const auto& hero) { return hero.id() == id; });
    }
    // Sets all three amounts: exploit that isn't named becomes zero.
    void setPurse(int coins, int diamonds, int exploit = 0) {
        own({.coins = coins, .diamonds = diamonds, .exploit = exploit});
    }
    void expectPurse(int coins, int diamonds, int exploit = 0) {
        // The model is read before the login, which would replace its amounts with the world's.
        EXPECT_EQ(getMyRole()->getCoin(), coins);
        EXPECT_EQ(getMyRole()->getMoney(), diamonds);
        EXPECT_EQ(getMyRole()->getExploit(), exploit);
        expectSameAsWorld();
    }
    /// A new login brings what the world knows.
    void expectSameAsWorld() {
        const std::string before = describe();
        logIn("demo");
        EXPECT_EQ(describe(), before);
    }

private:
    // Only what is written here is compared, so a new property of a hero needs its place in this
    // text.
    static std::string describe() {
        const Role& role = *getMyRole();
        const CoolingManager& counters = *CoolingManager::sharedInstance();
        std::string text = formatStr("%lld coins, %lld diamonds, %lld exploit, %d quick trainings, bought %d times\n",
                                     role.getCoin(), role.getMoney(), role.getExploit(),
                                     counters.getTrainingCoolingCount().count, counters.getSpeedTrainingByMoneyCount());
        // Their order is the player's own business.
        std::vector<Ref<Hero>> heroes = DataModel::sharedInstance()->getHeroArray();
        std::ranges::sort(heroes, {}, &Hero::getId);
        for (const Ref<Hero>& hero : heroes) {
            // A hero without a training counts as training for 0 hours.
            const HeroTraining* training = HeroHelper::getTrainingById(hero->getId());
            text += formatStr(
                "%lld: %d, growth %.2f, level %d + %d, skills %d (%d), %d (%d), %d (%d), trains for %d hours\n",
                hero->getId(), hero->getNewId(), hero->getInitialGrowth(), hero->getLevel(), hero->getExperience(),
                hero->getSkillId1(), hero->getSkillLv1(), hero->getSkillId2(), hero->getSkillLv2(), hero->getSkillId3(),
                hero->getSkillLv3(), training != nullptr ? training->getTimeType() : 0);
        }
        return text;
    }
};
