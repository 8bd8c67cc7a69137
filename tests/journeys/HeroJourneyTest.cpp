#include "tests/heroes/HeroTest.h"

#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "heroes/HeroMainLayer.h"
#include "heroes/HeroSKillLayer.h"
#include "heroes/HeroTrainingLayer.h"
#include "heroes/HeroUpgradelayer.h"
#include "model/heroes/EquipmentRules.h"
#include "robot/Newcomer.h"
#include "shell/AppLauncher.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroListLayer.h"

namespace {

/// One hero, from the tavern to his first troop. Each screen shows at once what another one has made of him.
class HeroJourney : public HeroTest {
protected:
    void SetUp() override {
        HeroTest::SetUp();
        AppLauncher::registerScreens();
        // Nothing but the screens of this road.
        registerScreen<BareRoot>("InnerCityLayer");
    }
    /// Somebody who wasn't there before.
    Ref<Hero> recruit() {
        const std::vector<Ref<Hero>> before = DataModel::sharedInstance()->getHeroArray();
        Node* tavern = openScreen("TavernMainLayer");
        Newcomer(m_oRobot).recruit();
        closeScreen(tavern);
        for (const Ref<Hero>& hero : DataModel::sharedInstance()->getHeroArray()) {
            if (std::ranges::find(before, hero) == before.end()) return hero;
        }
        return nullptr;
    }
    /// Years go by.
    Ref<Hero> growUp(int64_t id, int level) {
        heroInWorld(id).set_level(level);
        logIn("demo");
        return hero(id);
    }
    void leave(const Sight& screen) {
        closeScreen(m_oRobot.find(screen));
        // Several toasts reach down to the tabs.
        m_oRobot.wait(2);
    }
    /// What the card of the hero screen says, its numbers among it.
    std::string readCard() {
        std::string text;
        for (const Node* label : m_oRobot.all(Sight(a<Label>()).in(a<HeroCard>())))
            text += dynamic_cast<const Label*>(label)->getText() + "\n";
        return text;
    }
};

}  // namespace

TEST_F(HeroJourney, ARecruitBecomesALeader) {
    setPurse(50'000'000, 50'000, 100'000);
    const int64_t id = recruit()->getId();
    m_oRobot.wait(2);
    const Ref<Hero> recruit = growUp(id, 44);
    openScreen("HeroMainLayer");
    m_oRobot.wait(0.5f);
    tap("44");

    tap("Train hero");
    const int experience = recruit->getExperience();
    tap("Train now");
    EXPECT_GT(recruit->getExperience(), experience);
    leave(a<HeroTrainingLayer>());
    EXPECT_TRUE(m_oRobot.sees(containing(std::to_string(recruit->getExperience()) + "/"))) << m_oRobot.describeScreen();

    openScreen("HeroSKillLayer", HeroSlot{recruit, 1});
    tap("Upgrade");
    EXPECT_EQ(recruit->getSkillLv1(), 2);
    m_oRobot.tap(m_oRobot.await("Tap to go on"));
    m_oRobot.wait(1);
    leave(a<HeroSKillLayer>());

    const std::string naked = readCard();
    tap("Equipment");
    tap(picture("uiEffects/weapon/yingxiong_zhuangbei_wuqi.png"));
    tap("Wear");
    m_oRobot.wait(1);
    tap("Back");
    m_oRobot.wait(0.5f);
    EXPECT_NE(findWorn(id, 1), nullptr);
    EXPECT_NE(readCard(), naked) << "he is stronger";

    tap("Stars");
    const int star = recruit->getNewId();
    const Sight raise = Sight("New star").in(a<HeroUpgradelayer>());
    for (int i = 0; recruit->getNewId() == star && i < 31; ++i) {
        // A star that breaks covers the offers.
        m_oRobot.tap(m_oRobot.await(raise));
        m_oRobot.awaitReply();
    }
    EXPECT_EQ(recruit->getNewId(), star + 1);
    m_oRobot.tap(m_oRobot.await("Tap to go on"));
    m_oRobot.wait(1);
    leave(a<HeroMainLayer>());

    openScreen("TroopGroupLayer");
    m_oRobot.wait(0.5f);
    // Somebody stronger is proposed, with more than he can lead.
    tap(Sight(std::to_string(recruit->getLevel())).in(a<HeroListLayer>()));
    tap("Form the troop");
    EXPECT_TRUE(recruit->getIsGroup()) << m_oRobot.describeScreen();
    m_oRobot.tap(m_oRobot.await("Tap to go on"));
    m_oRobot.wait(1);
    openScreen("HeroMainLayer");
    m_oRobot.wait(0.5f);
    tap(std::to_string(recruit->getLevel()));
    EXPECT_EQ(m_oRobot.all(picture("uiEffects/heroInfo/yingxiong_touxiang_yibianzu.png")).size(), 2);
    expectSameAsWorld();
}
