#include <cmath>

#include "city/BottomBarLayer.h"
#include "city/BottomEntries.h"
#include "city/BottomMenuItemLayer.h"
#include "city/CityMenuLayer.h"
#include "engine/views/ScrollView.h"
#include "model/guide/Mission.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroTraining.h"
#include "net/Notices.h"
#include "tests/DemoPlayer.h"
#include "tests/Everywhere.h"
#include "uikit/Roots.h"
#include "uikit/Things.h"

namespace {

class AnyScreen final : public Layer {
public:
    static Ref<AnyScreen> create() { return make<AnyScreen>(); }
};

class BottomBarTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerScreen<AnyScreen>("EmailMainLayer");
        registerScreen<AnyScreen>("OuterCityLayer");
        RegionSwitch::sm_bIsReady = true;
        m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
        m_oRobot.wait(0.1f);
    }
    static std::vector<int> getEntriesAt(int mission, int root = iTAG_LAYER_INNER_CITY) {
        Mission::setMissionPrimary({.id = mission});
        std::vector<int> ids;
        for (const BottomEntry* entry : getBottomEntries(root)) ids.push_back(entry->id);
        return ids;
    }
    void tapEntry(const char* picture) {
        m_oRobot.tap(::picture(std::string("thornvale/") + picture + "n.png"));
        m_oRobot.wait(0.5f);
    }

    BottomBarLayer* m_pBar = nullptr;
};

}  // namespace

TEST_F(BottomBarTest, MissionsEarnItsEntries) {
    const std::vector<int> first{kMailEntry, kPackageEntry, kSettingsEntry};
    EXPECT_EQ(getEntriesAt(17000), first);
    EXPECT_EQ(getEntriesAt(17001), first);
    EXPECT_EQ(getEntriesAt(17100), (std::vector<int>{0, 1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(getEntriesAt(17100, iTAG_LAYER_BATTLE_MAP),
              (std::vector<int>{kMailEntry, kTroopEntry, kAllianceEntry, kFriendsEntry, kMyTownEntry, kFamousTownEntry,
                                kSearchEntry}));
}

TEST_F(BottomBarTest, AnEntryOpensItsScreenOrSaysThatThereIsNone) {
    tapEntry("zjmyoujian");
    ASSERT_TRUE(m_oRobot.sees(a<AnyScreen>()));
    closeScreen(m_oRobot.find<AnyScreen>());
    m_oRobot.wait(0.5f);
    tapEntry("zjmbeibao");
    EXPECT_TRUE(m_oRobot.sees("This place is still closed.")) << m_oRobot.describeScreen();
    tapEntry("zjmyoujian");
    EXPECT_TRUE(m_oRobot.sees(a<AnyScreen>())) << "the bar is still usable";
}

TEST_F(BottomBarTest, ATrainedHeroWaitsForALook) {
    const Sight heroes{"the heroes' entry", [](const Node& node) {
                           return dynamic_cast<const BottomMenuItemLayer*>(&node) && node.getTag() == kHeroEntry;
                       }};
    const Sight badge = Sight("1").in(heroes);
    const Ref<HeroTraining> training = HeroTraining::create();
    training->setId(DataModel::sharedInstance()->getHeroArray()[0]->getId());
    training->setTimeType(1);
    training->setBeganTime(m_oRobot.getMillis() - 3'595'000);
    DataModel::sharedInstance()->add(training);
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(badge));
    m_oRobot.wait(5);
    EXPECT_TRUE(m_oRobot.sees(badge)) << m_oRobot.describeScreen();
    DataModel::sharedInstance()->remove(training.get());
    m_oRobot.wait(1.5f);
    EXPECT_FALSE(m_oRobot.sees(badge));
}

TEST_F(BottomBarTest, ADragOverTheMenuOpensNothing) {
    const Node& entry = m_oRobot.see(picture("thornvale/zjmyoujiann.png"));
    const Point place = entry.toWorld(entry.at(0.5f, 0.5f));
    m_oRobot.drag(place, place + Point{60, 0});
    m_oRobot.wait(0.5f);
    EXPECT_FALSE(m_oRobot.sees(a<AnyScreen>()));
}

TEST_F(BottomBarTest, TheWayOutRestsUntilTheActivitiesAreKnown) {
    const Ref<Node> city(stage().getRootLayer());
    RegionSwitch::sm_bIsReady = false;
    m_oRobot.tap(picture("zjmditu01.png"));
    m_oRobot.wait(0.1f);
    EXPECT_EQ(stage().getRootLayer(), city.get());
    RegionSwitch::sm_bIsReady = true;
    m_oRobot.tap(picture("zjmditu01.png"));
    m_oRobot.wait(0.1f);
    EXPECT_NE(dynamic_cast<AnyScreen*>(stage().getRootLayer()), nullptr);
}

TEST_F(BottomBarTest, AnUnlockedEntryFliesToItsPlace) {
    m_pBar->removeFromParent();
    Mission::setMissionPrimary({.id = 17001});
    m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
    m_oRobot.wait(0.1f);
    // The missions that earn the heroes and the troops.
    Mission::setMissionPrimary({.id = 17013});
    post("refresh_main_task_finish");
    EXPECT_EQ(findThing(Thing::Troops), nullptr);
    m_oRobot.wait(4);
    EXPECT_NE(findThing(Thing::Troops), nullptr) << "the guide finds it";
    float before = 0;
    for (const char* name : {"zjmyoujian", "zjmyingxiong", "zjmbudui", "zjmbeibao", "zjmshezhi"}) {
        const Node& entry = m_oRobot.see(picture(std::string("thornvale/") + name + "n.png"));
        const float x = entry.toWorld({0, 0}).x;
        EXPECT_GT(x, before + 90) << name;
        before = x;
    }
}

TEST_F(BottomBarTest, NoEntryIsCutWhileAnotherOneComes) {
    m_pBar->removeFromParent();
    Mission::setMissionPrimary({.id = 17013});
    m_pBar = stage().getRootLayer()->add(BottomBarLayer::create());
    m_oRobot.wait(0.1f);
    Mission::setMissionPrimary({.id = 17100});
    post("refresh_main_task_finish");
    // Its neighbours have just made room, and it is on its way.
    m_oRobot.wait(0.42f);
    const auto& view = dynamic_cast<const ScrollView&>(m_oRobot.see(a<ScrollView>().in(a<BottomBarLayer>())));
    const float left = view.toWorld({0, 0}).x;
    const float right = view.toWorld({view.getWidth(), 0}).x;
    for (const Ref<Node>& entry : view.getContainer()->getChildren()) {
        const float half = entry->getWidth() / 2;
        const float middle = entry->toWorld(entry->at(0.5f, 0.5f)).x;
        for (const float end : {left, right}) EXPECT_GE(std::abs(middle - end), half - 1) << entry->getTag();
    }
}

TEST_F(BottomBarTest, WithoutPicturesTheCityStillTellsOfItsLord) {
    m_pBar->removeFromParent();
    pictures().setStandIn(nullptr);
    pictures().dropAll();
    Node* root = stage().getRootLayer();
    root->add(BottomBarLayer::create());
    root->add(CityMenuLayer::create());
    m_oRobot.wait(1.5f);
    EXPECT_TRUE(m_oRobot.sees("Maren's Rest")) << m_oRobot.describeScreen();
    pictures().setStandIn(&getPainter());
}

TEST_F(BottomBarTest, ItLooksRightEverywhere) {
    m_pBar->removeFromParent();
    Mission::setMissionPrimary({.id = 17100});
    const auto look = [&]() -> Node* {
        Node* bar = stage().getRootLayer()->add(BottomBarLayer::create());
        m_oRobot.wait(0.1f);
        EXPECT_TRUE(m_oRobot.sees(picture("thornvale/zjmyoujiann.png")));
        return bar;
    };
    // The last entry begins below the arrow that tells of it.
    everywhere(m_oRobot, "bottom", look, {.except = {a<BottomMenuItemLayer>()}});
}
