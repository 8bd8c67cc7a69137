/*
 * Drives the star-raising page as a player would and compares the player's model, the simulated
 * world and the visible text afterwards. A typical test puts the hero into a chosen state on both
 * sides with become(), fills the purse with own(), opens the page and presses one of two offers
 * through attempt(), which waits for the reply. Where a particular answer matters, the handler of
 * the request is replaced, delayed or cut off. The tests share one hero who exists twice, in the
 * model and in the world, so whoever changes one of the two by hand has to change the other before
 * calling expectSameAsWorld().
 */
#include "heroes/HeroMoment.h"
#include "heroes/HeroScreens.h"
#include "heroes/HeroUpgradelayer.h"
#include "localdb/rows/BaseHeroLevel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Followers.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopCounts.h"
#include "net/Notices.h"
#include "robot/NodeText.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "tests/Guided.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/TabPages.h"
#include "uikit/moments/Announcement.h"
#include "uikit/people/Guards.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

constexpr const char* kMessage = "upgradeHero";
constexpr int64_t kHero = 6001;
// The status of an attempt that was paid for but brought no star. It differs from a refusal such
// as 29001, which takes nothing from the purse.
constexpr int kFailed = 16003;

/// The demo player raises a hero. After every attempt he has what the world says, and his hero is what it says.
class StarUpTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        disbandOldGuard();
        registerHeroScreens();
        // His strongest hero comes first, whatever a star costs.
        Mission::setMissionPrimary({.id = kMakeFriend});
    }
    static Hero& hero() { return *HeroHelper::getHeroById(kHero); }
    // Returns the whole heroes screen, not the chosen tab page, so that callers can close it
    // again.
    Node* open() {
        Node* heroes = openScreen("HeroMainLayer");
        m_oRobot.find<TabPages>()->choose(2);
        return heroes;
    }
    /// For soul fragments, and for diamonds. Without enough soul fragments the first one tells how many are missing.
    std::vector<Node*> findOffers() const {
        // The order matters, because attempt() picks by index: 0 is the offer for soul fragments,
        // 1 the one for diamonds. With enough fragments "Missing:" finds nothing and both entries
        // come from "New star"; with too few there is one of each. Either way there are two, which
        // awaitOffers() counts on.
        std::vector<Node*> offers = m_oRobot.all("Missing:");
        std::ranges::copy(m_oRobot.all("New star"), std::back_inserter(offers));
        return offers;
    }
    /// What earlier attempts have brought may still stand before the buttons.
    void awaitOffers() {
        // This condition also acts: whenever it is asked while a moment waits for a tap, it taps
        // it away, so several in a row are cleared too. The buttons count as free once no toast
        // and no moment is left and exactly two offers are found.
        const auto isFree = [this] {
            if (m_oRobot.sees("Tap to go on")) m_oRobot.tap("Tap to go on");
            return Toast::getShown().empty() && !isMomentShown() && findOffers().size() == 2;
        };
        EXPECT_TRUE(m_oRobot.until(isFree)) << m_oRobot.describeScreen();
    }
    void attempt(bool byDiamonds) {
        awaitOffers();
        m_oRobot.tap(*findOffers().at(byDiamonds ? 1 : 0));
        // The question doesn't come with every attempt, so it is answered only if it is there.
        // Waiting for the reply afterwards lets callers compare the purse and the hero at once.
        if (m_oRobot.sees("Confirm")) m_oRobot.tap("Confirm");
        m_oRobot.awaitReply();
    }
    bool isOffered() const { return m_oRobot.sees("New star"); }

    // The reference points into the world's own state, so writing through it changes the world.
    // The result of the search is used unchecked: the world has to know hero 6001.
    getHeroesInfo::HeroInfo& heroInWorld() {
        auto* heroes = lord().state.mutable_getheroesinfo()->mutable_heroinfo();
        return *findIn(heroes, [](const auto& one) { return one.id() == kHero; });
    }
    // Sets the star and the count of failures on both sides without any request. Leaving one side
    // out would make the next comparison report a difference that no attempt has caused. A page
    // that is already open isn't told; whoever has one open posts the refresh event himself.
    void become(int newId, int failures = 0) {
        heroInWorld().set_newid(newId);
        heroInWorld().set_failtimes(failures);
        hero().setNewId(newId);
        hero().setFaliedTimes(failures);
    }
    // Has to run after the reply has arrived, since the world may be ahead of the model until
    // then. The second and third skills are compared as well, because the hero gains them on his
    // way up.
    void expectSameAsWorld() {
        const auto& role = lord().getRole();
        const auto& known = heroInWorld();
        EXPECT_EQ(getMyRole()->getSoulCount(), role.soulcount());
        EXPECT_EQ(getMyRole()->getMoney(), role.money());
        EXPECT_EQ(hero().getNewId(), known.newid());
        EXPECT_EQ(hero().getFailedTimes(), known.failtimes());
        EXPECT_EQ(hero().getSkillId2(), known.skillid2());
        EXPECT_EQ(hero().getSkillLv2(), known.skilllv2());
        EXPECT_EQ(hero().getSkillId3(), known.skillid3());
        EXPECT_EQ(hero().getSkillLv3(), known.skilllv3());
    }
};

}  // namespace

TEST_F(StarUpTest, AHeroRisesToTheLastStar) {
    own({.diamonds = 1'000'000, .souls = 1'000'000});
    open();
    int failures = 0;
    // To the third grade, and from the fourth one on to the last star of the fifth.
    for (const auto& [first, last] : {std::pair{1'100'425, 1'100'431}, {1'100'441, 1'100'455}}) {
        // Jumps over the gap between the two stretches, from 1'100'431 to 1'100'441. The page
        // stays open across the jump, so the event below has to tell it about the new star.
        become(first);
        post("event_refresh_heroes");
        for (int i = 0; hero().getNewId() != last; ++i) {
            // A failed attempt leaves the star where it is, so the number of attempts isn't known
            // beforehand. The limit ends the test if the hero never arrives.
            ASSERT_LT(i, 100);
            const int before = hero().getNewId();
            // Even attempts pay with soul fragments and odd ones with diamonds, so both ways are
            // compared with the world during one climb.
            attempt(i % 2 == 1);
            expectSameAsWorld();
            failures += hero().getNewId() == before ? 1 : 0;
        }
    }
    // Without a single failure the comparisons above would have covered successes alone.
    EXPECT_GT(failures, 0);
    EXPECT_NE(hero().getSkillId2(), 0);
    EXPECT_NE(hero().getSkillId3(), 0);
    EXPECT_FALSE(isOffered());
}

TEST_F(StarUpTest, TheAnswerTellsWhatAnAttemptHasBrought) {
    // The step to the third star of the third grade costs 1000 soul fragments or 250 diamonds.
    struct Case {
        const char* name;
        bool byDiamonds;
        int failures;
        int status;
        // 0 leaves the star out of the answer. The hero then keeps the one he has, even when the
        // status says success.
        int newId;
        int soulsLeft;
        int diamondsLeft;
        int newIdAfter;
        int failuresAfter;
    };
    // Each row starts at star 1'100'432 with 1200 of both currencies. Soul fragments leave 1200 -
    // 1000 = 200, diamonds 1200 - 250 = 950. A failure for diamonds raises the count, 29 to 30,
    // and stops there; a failure for soul fragments leaves it at 7. A success clears it, and a
    // refusal changes nothing at all.
    const Case cases[] = {
        {"success", false, 7, 1, 1'100'433, 200, 1200, 1'100'433, 0},
        {"a success that doesn't tell the star", true, 7, 1, 0, 1200, 950, 1'100'432, 0},
        {"failure for soul fragments", false, 7, kFailed, 1'100'432, 200, 1200, 1'100'432, 7},
        {"failure for diamonds", true, 29, kFailed, 1'100'432, 1200, 950, 1'100'432, 30},
        {"one more than counts", true, 30, kFailed, 1'100'432, 1200, 950, 1'100'432, 30},
        {"refusal", true, 7, 29001, 0, 1200, 1200, 1'100'432, 7},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        become(1'100'432, c.failures);
        own({.diamonds = 1200, .souls = 1200});
        // The answer is made up, so the world itself neither charges nor raises anybody. That is
        // why the model is compared with the row here and not with the world.
        m_oServer.replace(kMessage, [&c](const args&) {
            upgradeHero result;
            result.set_operatestatus(c.status);
            if (c.newId != 0) result.set_baseheroid(c.newId);
            return World::wrap(result);
        });
        Node* dialog = open();
        attempt(c.byDiamonds);
        EXPECT_EQ(getMyRole()->getSoulCount(), c.soulsLeft);
        EXPECT_EQ(getMyRole()->getMoney(), c.diamondsLeft);
        EXPECT_EQ(hero().getNewId(), c.newIdAfter);
        EXPECT_EQ(hero().getFailedTimes(), c.failuresAfter);
        // The count is shown only when it is above zero, as in "7 / 30". At 30 the page promises a
        // certain success.
        EXPECT_EQ(m_oRobot.sees(formatStr("%d / 30", c.failuresAfter)), c.failuresAfter > 0)
            << m_oRobot.describeScreen();
        EXPECT_EQ(m_oRobot.sees("Chance: 100%"), c.failuresAfter == 30);
        closeScreen(dialog);
    }
}

TEST_F(StarUpTest, DiamondsAreSpentAfterAQuestionThatCanBeSilenced) {
    // Without soul fragments the first offer reads "Missing:", so "New star" can only mean the one
    // for diamonds.
    own({.diamonds = 100'000, .souls = 0});
    open();
    const int held = getMyRole()->getMoney();
    m_oRobot.tap("New star");
    m_oRobot.tap("Cancel");
    EXPECT_EQ(getMyRole()->getMoney(), held);
    m_oRobot.tap("New star");
    // This tap silences the question for later attempts. It has to come before "Confirm", while
    // the question is still open.
    m_oRobot.tap(picture("SecondUIBtn/duoxuananniun02.png"));
    m_oRobot.tap("Confirm");
    m_oRobot.awaitReply();
    const int left = getMyRole()->getMoney();
    EXPECT_LT(left, held);
    awaitOffers();
    // Nobody taps "Confirm" this time. The diamonds can become fewer only if the question stays
    // away.
    m_oRobot.tap("New star");
    m_oRobot.awaitReply();
    EXPECT_LT(getMyRole()->getMoney(), left);
}

TEST_F(StarUpTest, WhoHasTooLittleAsksForNothing) {
    // Each is one short of its price, 1000 soul fragments or 250 diamonds.
    own({.diamonds = 249, .souls = 999});
    open();
    attempt(false);
    EXPECT_TRUE(m_oRobot.sees("You don't have enough soul fragments."));
    // It knows a way to some.
    m_oRobot.find<BMMessageBox>()->callClose();
    attempt(true);
    EXPECT_TRUE(m_oRobot.sees("You don't have enough diamonds. Buy some now?"));
    m_oRobot.find<BMMessageBox>()->callClose();
    EXPECT_EQ(getMyRole()->getSoulCount(), 999);
    // Exactly the price is enough: 1000 soul fragments leave 0.
    own({.diamonds = 250, .souls = 1000});
    attempt(false);
    EXPECT_EQ(getMyRole()->getSoulCount(), 0);
    expectSameAsWorld();
}

TEST_F(StarUpTest, AnswersCountHoweverTheyCome) {
    m_oServer.delay(kMessage, 3000);
    Node* dialog = open();
    m_oRobot.tap("New star");
    // The page is gone before the delayed answer arrives, so the model has to take the result
    // without it.
    closeScreen(dialog);
    m_oRobot.awaitReply();
    EXPECT_LT(getMyRole()->getSoulCount(), 1450);
    expectSameAsWorld();

    m_oServer.mend(kMessage);
    m_oServer.hangUpAfter(kMessage);
    own({.diamonds = 0, .souls = 10'000});
    open();
    m_oRobot.tap("New star");
    // Waits for the fragments to become fewer instead of for a reply, since the connection is
    // disturbed here. Only then is there a result to compare.
    ASSERT_TRUE(m_oRobot.until([] { return getMyRole()->getSoulCount() < 10'000; }));
    m_oRobot.wait(1);
    expectSameAsWorld();
}

TEST_F(StarUpTest, TheMissionLeadsToAnAttempt) {
    Mission::setMissionPrimary({.id = kRaiseNextStar});
    becomeYoung(kLastPointedLevel);
    callGuide();
    open();
    // The text is just the label; the guide is expected to point at the node that holds it.
    EXPECT_TRUE(isPointedAt(m_oRobot, *m_oRobot.see("New star").getParent()));
    attempt(false);
    EXPECT_FALSE(m_oRobot.sees(a<RookieGuide>())) << "he knows the way out by now";
}

TEST_F(StarUpTest, NobodyWhoBeginsFailsAtWhatIsNearlySure) {
    constexpr int kNearlySure = 1'100'421;
    // At a rate of 1 nobody could fail, and the test below would say nothing about who is spared.
    ASSERT_LT(getStarUpRow(kNearlySure)->getSoulRate(), 1);
    for (const int level : {4, 66}) {
        lord().getRole().set_level(level);
        int failures = 0;
        for (int i = 0; i < 200; ++i) {
            // Every try starts from the same star, with no failures behind it and the fragments
            // refilled, so earlier tries can't help later ones. The request goes straight to the
            // world, without a page.
            become(kNearlySure);
            own({.souls = 1000});
            if (ask(kMessage, {getMyRoleId(), kHero, 0}).upgradehero().operatestatus() == kFailed) ++failures;
        }
        // At level 4 all 200 tries have to succeed; at level 66 at least one has to fail.
        EXPECT_EQ(failures > 0, level == 66) << failures;
    }
}

TEST_F(StarUpTest, MenFollowTheStarOfAYoungLordsHeroAtOnce) {
    becomeYoung(kLastPointedLevel);
    lord().getRole().set_level(kLastPointedLevel);
    own({.souls = 1000});
    become(1'100'411);
    int before = 0;
    // The first star brings 10 men and the second one 30, so the troop has to count 10 and then 10
    // + 30 = 40.
    for (const int comers : {10, 30}) {
        open();
        EXPECT_TRUE(m_oRobot.sees(containing(formatStr("+%d soldiers join ", comers)))) << m_oRobot.describeScreen();
        m_oRobot.tap(*findThing(Thing::RaiseStar));
        EXPECT_TRUE(m_oRobot.until([&] {
            // Fetched anew each time, because the hero may have no troop until the first men
            // arrive.
            const Ref<Troop> troop = getTroopOf(hero());
            return troop != nullptr && countSoldiers(*troop) == before + comers;
        })) << "as many as the star has promised";
        before += comers;
        own({.souls = 1000});
        // The moment and the announcement have to be over before the next round opens the page
        // again.
        EXPECT_TRUE(m_oRobot.until([this] {
            if (m_oRobot.sees("Tap to go on")) m_oRobot.tap("Tap to go on");
            return !isMomentShown() && !isAnnounced();
        }));
        uncoverRoot();
    }
}

TEST_F(StarUpTest, NobodyFollowsAStarWhereThereAreNoBeds) {
    becomeYoung(kLastPointedLevel);
    become(1'100'411);
    lord().getRole().set_level(kLastPointedLevel);
    own({.souls = 1000});
    // The houses lose their level in the model and, below, in the world too. The page's promise
    // and the world's gift are both checked, so neither side may still have beds.
    for (const Ref<Building>& building : getMyCity()->getBuildingArray())
        if (building->getType() == iTYPE_TOWN_HOUSE) building->setLevel(0);
    for (auto& building : *lord().getLogin().mutable_buildinginfo())
        if (building.type() == iTYPE_TOWN_HOUSE) building.set_level(0);
    const int held = lord().countProps(kMenForStarProp);
    open();
    // The missing first letter lets the search match "Soldiers" as well as "soldiers".
    EXPECT_FALSE(m_oRobot.sees(containing("oldiers"))) << "he reads what else it brings: " << m_oRobot.describeScreen();
    m_oRobot.tap(*findThing(Thing::RaiseStar));
    m_oRobot.awaitReply();
    EXPECT_EQ(lord().countProps(kMenForStarProp), held) << "nobody waits in the bag";
}

TEST_F(StarUpTest, AllTextsHaveTheirPlace) {
    everywhere(m_oRobot, "star-up", [this] { return open(); });
    become(1'100'425);
    everywhere(m_oRobot, "star-up-rise", [this] { return open(); });
    m_oServer.replace(kMessage, [](const args&) {
        upgradeHero failure;
        failure.set_operatestatus(kFailed);
        return World::wrap(failure);
    });
    everywhere(m_oRobot, "star-up-failed", [this] {
        // Refilled inside the function, so that each run has enough fragments for another failed
        // attempt.
        own({.souls = 2000});
        Node* page = open();
        m_oRobot.tap(*findThing(Thing::RaiseStar));
        m_oRobot.awaitReply();
        m_oRobot.wait(4);
        return page;
    });
    // The last star, where no further one is offered, although failures are still counted for him.
    become(1'100'455, 12);
    everywhere(m_oRobot, "star-up-top", [this] { return open(); });
}

TEST_F(StarUpTest, AStarPromisesWhatItBringsNow) {
    struct Case {
        int newId;
        int level;
        size_t gains;
    };
    // Others would come before so young a one.
    std::erase_if(DataModel::sharedInstance()->getHeroArray(), [](const auto& one) { return one->getId() != kHero; });
    // At level 1 these two stars bring one gain each that is worth telling; at level 65 the third
    // one brings three.
    for (const Case& c : {Case{1'100'411, 1, 1}, {1'100'421, 1, 1}, {1'100'431, 65, 3}}) {
        SCOPED_TRACE(c.newId);
        become(c.newId);
        hero().setLevel(c.level);
        // Taken before the star changes, since the gains hold both the present value and the
        // promised one.
        const std::vector<HeroGain> gains = getStarGains(hero());
        ASSERT_EQ(gains.size(), c.gains) << "what nobody feels isn't promised";
        Node* page = open();
        for (const HeroGain& gain : gains)
            for (const int64_t value : {gain.now, gain.next})
                EXPECT_TRUE(m_oRobot.sees(containing(std::to_string(value)))) << m_oRobot.describeScreen();
        closeScreen(page);
        const auto before = getCardValues(hero(), getWorn(kHero));
        become(c.newId + 1);
        const auto after = getCardValues(hero(), getWorn(kHero));
        for (const HeroGain& gain : gains) {
            // A gain is matched to a value on the card by its present number, and its promise is
            // then looked up at the same position after the rise. If it stands third before, the
            // third value afterwards has to be the promised one.
            const auto value = std::ranges::find(before, gain.now);
            ASSERT_NE(value, before.end()) << "the same as on his card";
            EXPECT_EQ(gain.next, after.at(static_cast<size_t>(value - before.begin())));
        }
    }
    become(1'100'411);
    hero().setLevel(1);
    everywhere(m_oRobot, "star-up-first", [this] { return open(); });
}

TEST_F(StarUpTest, ANewStarShinesOnItsHeroEverywhere) {
    everywhere(m_oRobot, "star-won", [this] {
        showNewStar(hero().getNewId(), describeStarGains(hero()));
        const HeroLook look = getOwnLook(hero().getNewId());
        // The moment begins with one star less than the hero has by now, and the new one is added
        // while it runs. Both looks have to be seen, in this order.
        m_oRobot.await(picture(look.withStars(look.stars - 1).getVictor()));
        m_oRobot.wait(0.9f);
        EXPECT_TRUE(m_oRobot.sees(picture(look.getVictor()))) << "he has been given something";
        return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
    });
}

TEST_F(StarUpTest, FiveStarsMeltIntoABetterQuality) {
    everywhere(m_oRobot, "rise", [this] {
        // 1'100'425 comes right before 1'100'431. The moment therefore opens with the five old
        // stars, and the frame of the new quality is there only after the wait below.
        showNewStar(1'100'431, {"Attack 419 → 448"});
        EXPECT_TRUE(m_oRobot.sees(picture(getOwnLook(1'100'425).getVictor()))) << "he has lost nothing";
        m_oRobot.wait(2.7f);
        EXPECT_TRUE(m_oRobot.sees(picture(HeroLook(1'100'431).getFrame())));
        return &m_oRobot.see({"a moment", [](const Node& node) { return classOf(node).ends_with("MomentLayer"); }});
    });
}
