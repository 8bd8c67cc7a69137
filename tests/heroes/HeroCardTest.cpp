/*
 * Checks the card of a single hero: what stands on its front and its back, how a tap turns it, and
 * what a helmet changes in his look. Most tests open the card alone on an empty page through show
 * and turn it with a tap to reach the back, after equipment or the lord's level has been set. The
 * last test goes through the whole screen with all heroes instead.
 */
#include "uikit/people/HeroCard.h"

#include <algorithm>

#include "heroes/HeroScreens.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/people/HeroPage.h"
#include "uikit/people/Livery.h"

namespace {

class HeroCardTest : public DemoPlayer {
protected:
    static constexpr int64_t kVeteran = 6001;

    /// The hero's card on an empty tab.
    static Node* show(const Hero& hero) {
        Node* page = openScreen(Layer::create());
        uiAddSpBgFull(page);
        HeroCard::addTo(page, hero);
        return page;
    }
    // The card's place is given in fractions of the page, so it is multiplied by the size of the
    // layout. The wait lets the turn end before anything is looked for on the other side.
    void turn() {
        m_oRobot.tap(Point{heroPage::kCard.x * BMLayout::size().width, heroPage::kCard.y * BMLayout::size().height});
        m_oRobot.wait(1.1f);
    }
};

}  // namespace

TEST_F(HeroCardTest, WhatHeWearsCountsAndATapTurnsTheCard) {
    const Hero& hero = *HeroHelper::getHeroById(kVeteran);
    // This number leaves out what he wears. The card adds that, so the bare number may be seen
    // only once each piece is off.
    const std::string bare = std::to_string(hero.getActtack());
    for (const Ref<Weapon>& weapon : DataModel::sharedInstance()->getWeaponArray()) weapon->setHeroId(kVeteran);
    Node* page = show(hero);
    EXPECT_FALSE(m_oRobot.sees(containing(bare)));
    closeScreen(page);
    for (const Ref<Weapon>& weapon : DataModel::sharedInstance()->getWeaponArray()) weapon->setHeroId(0);
    page = show(hero);
    EXPECT_TRUE(m_oRobot.sees(containing(bare))) << m_oRobot.describeScreen();

    const Point card = page->at(heroPage::kCard.x, heroPage::kCard.y);
    m_oRobot.tap(card);
    m_oRobot.wait(1.1f);
    EXPECT_FALSE(m_oRobot.sees(containing(bare)));
    EXPECT_TRUE(m_oRobot.sees(containing("Lv 9"))) << m_oRobot.describeScreen();
    // A second tap while it turns takes it back.
    m_oRobot.tap(card);
    m_oRobot.wait(0.7f);
    m_oRobot.tap(card);
    m_oRobot.wait(1.1f);
    EXPECT_TRUE(m_oRobot.sees(containing("Lv 9"))) << m_oRobot.describeScreen();
}

TEST_F(HeroCardTest, WhatHeWearsIsSeenInBattleButNotInBed) {
    const int kind = HeroHelper::getHeroById(kVeteran)->getNewId();
    const auto& pieces = DataModel::sharedInstance()->getWeaponArray();
    const auto helmet = std::ranges::find_if(pieces, [](const Ref<Weapon>& one) {
        return one->getBaseWeapon()->getType() == 2 && one->getBaseWeapon()->getSuitType() > 0;
    });
    ASSERT_NE(helmet, pieces.end());
    (*helmet)->setHeroId(0);
    // The bare look is kept before the helmet goes on. Afterwards his own look has to differ,
    // while the roused look and that of a friend's hero stay the same.
    const HeroLook bare = getOwnLook(kind);
    const auto lookOfFriends = [kind] { return getLeaderLook("Osric", getMyHouse(), kind, Colours::Own).getRider(); };
    const std::string before = lookOfFriends();
    (*helmet)->setHeroId(kVeteran);
    EXPECT_EQ(lookOfFriends(), before) << "a friend's hero has a helmet of his own";
    EXPECT_NE(getOwnLook(kind).getRider(), bare.getRider());
    EXPECT_EQ(getOwnLook(kind).roused().getRider(), bare.roused().getRider());
}

// Levels 9 and 10 lie on either side of the border. Growth stands on the front at neither level,
// and the back has it at 10 but not at 9.
TEST_F(HeroCardTest, WhoeverBeginsReadsFewerNumbers) {
    for (const int level : {9, 10}) {
        getMyRole()->setLevel(level);
        Node* page = show(*HeroHelper::getHeroById(kVeteran));
        EXPECT_FALSE(m_oRobot.sees(containing("Growth"))) << "it stands on the back";
        turn();
        EXPECT_EQ(m_oRobot.sees(containing("Growth")), level == 10) << m_oRobot.describeScreen();
        closeScreen(page);
    }
}

TEST_F(HeroCardTest, ATapOnAWordTellsWhatItMeans) {
    show(*HeroHelper::getHeroById(kVeteran));
    // The first entry spells out its type, so the plain braces after it can be read as pairs too.
    for (const auto& [word, meaning] : {std::pair("Attack", "The higher, the more enemies fall."),
                                        {"Leads", "So many soldiers can follow."},
                                        {"Growth", "Two heroes of one name are not alike."}}) {
        // Growth stands only on the back, so the card is turned when the word isn't in sight.
        if (!m_oRobot.sees(containing(word))) turn();
        m_oRobot.tap(containing(word));
        m_oRobot.wait(0.2f);
        EXPECT_TRUE(m_oRobot.sees(containing(meaning))) << m_oRobot.describeScreen();
        m_oRobot.tap(Point{5, 5});
        EXPECT_FALSE(m_oRobot.sees(containing(meaning)));
    }
}

TEST_F(HeroCardTest, AllTextsHaveTheirPlace) {
    registerHeroScreens();
    // No star is asked for: the first leader's page opens.
    Mission::setMissionPrimary({.id = kTrainFirstHero});
    const auto open = [](int kind) {
        Node* heroes = openScreen("HeroMainLayer");
        // The hero gets his kind after the screen has opened, so the event is needed to make the
        // screen take it up.
        DataModel::sharedInstance()->getHeroArray().front()->setNewId(kind);
        post("event_refresh_heroes");
        return heroes;
    };
    everywhere(m_oRobot, "hero-card", [&] { return open(1102255); });
    everywhere(m_oRobot, "hero-card-back", [&] {
        Node* heroes = open(1102255);
        m_oRobot.tap(heroes->at(heroPage::kCard.x, heroPage::kCard.y));
        m_oRobot.wait(1.1f);
        return heroes;
    });
}
