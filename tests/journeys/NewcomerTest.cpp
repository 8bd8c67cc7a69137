#include "robot/Newcomer.h"

#include <SDL.h>

#include <cstdlib>
#include <set>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"
#include "engine/render/Window.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/world/Enemy.h"
#include "model/world/WildLand.h"
#include "sandbox/world/Neighbours.h"
#include "sandbox/world/subjects.h"
#include "shell/AppLauncher.h"
#include "tests/DemoPlayer.h"
#include "tests/ModelText.h"
#include "tests/journeys/BarNumbers.h"

namespace {

/// Somebody who has never played before, and does nothing but what he is shown.
class NewcomerTest : public DemoPlayer {
protected:
    static constexpr const char* kAccount = "somebody new";

    void SetUp() override {
        DemoPlayer::SetUp();
        AppLauncher::registerScreens();
        logIn(kAccount);
    }
    /// What goes by the second is left out.
    static ModelText describe() {
        getMyCity()->setTotalGrain(0);
        getMyCity()->setTotalIron(0);
        DataModel::sharedInstance()->getHeroTrainingArray().clear();
        // The lord's clock and the world's tell the same moment a little apart.
        for (const Ref<Enemy>& enemy : DataModel::sharedInstance()->getEnemyArray())
            enemy->setMillisBegin(enemy->getMillisBegin() / 60'000);
        return ModelText::describe();
    }
    /// Seconds go by like moments.
    bool wait(const std::function<bool()>& isSo) {
        for (int second = 0; second < 300 && !isSo(); ++second) {
            m_oRobot.setMillis(m_oRobot.getMillis() + 1000);
            m_oRobot.wait(0.1f);
        }
        return isSo();
    }
    Newcomer::Company getCompany() {
        const auto look = [this, step = 0](const std::string& what) mutable {
            const char* folder = std::getenv("PICTURES");
            if (folder != nullptr) m_oRobot.save(formatStr("%s/%03d-%s.png", folder, ++step, what));
        };
        return {.look = look, .wait = [this](const auto& isSo) { return wait(isSo); }};
    }
    /// Until he has read all about his first battle.
    void playFirstBattle(const Newcomer::Company& company) {
        Newcomer(m_oRobot, company).hearStory();
        Newcomer(m_oRobot, company).becomeLord();
        Newcomer(m_oRobot, company).studyVictory();
        EXPECT_EQ(getMission(), kWinFirstBattle) << "he has seen it before he is rewarded";
        Newcomer(m_oRobot, company).leaveReport();
    }
    /// Until he has won his first battle, whatever happens before each of his deeds.
    void playDisturbed(const std::function<void()>& disturb) {
        Newcomer::Company company = getCompany();
        Newcomer(m_oRobot, company).hearStory();
        Newcomer(m_oRobot, company).becomeLord();
        company.disturb = disturb;
        Newcomer(m_oRobot, company).playUntil([] { return getMission() > kWinFirstBattle; });
    }
    /// Logs in, and reads the news.
    void comeBack(const std::string& account) {
        logIn(account);
        m_oRobot.wait(1);
        if (m_oRobot.sees(a<SysNoticeBoardLayer>())) tap("Confirm", 0.5f);
    }
    /// Somebody who has just stormed Lord Varn's camp, and used up what he was given.
    void comeBackAfterVarn() {
        constexpr const char* kName = "Annabel";
        Lord& lord = addLord(kName);
        lord.getRole().set_level(8);
        lord.getLogin().clear_knapsackinfo();
        lord.getCity().set_totalgrain(20'000);
        lord.getCity().set_totaliron(20'000);
        // Other buildings come with the hall's levels.
        for (const int level : {2, 3}) {
            ask(lord, "upgrade", {lord.getId(), lord.getLogin().buildinginfo(0).id(), 0});
            ASSERT_EQ(lord.getLevel(iTYPE_TOWN_HALL), level);
        }
        for (const int guest : {0, 1})
            ask(lord, "conscribeHero", {lord.getId(), lord.getLogin().drunkeryinfo(guest).baseheroid(), 0});
        TroopInfo& troop = addTroop(m_oWorld, lord, "Spears");
        troop.set_heroid(lord.state.getheroesinfo().heroinfo(0).id());
        addSoldiers(troop, getSpearmen(lord.getRole().racetype()), 80, m_oWorld.makeId());
        comeBack(kName);
    }
    /// What the window shows now.
    static Bitmap readWindow() {
        Bitmap shown(static_cast<int>(stage().frameSize().width), static_cast<int>(stage().frameSize().height));
        SDL_Renderer* device = SDL_GetRenderer(stage().window().get());
        SDL_RenderSetClipRect(device, nullptr);
        SDL_RenderReadPixels(device, nullptr, SDL_PIXELFORMAT_RGBA32, shown.pixels.data(), shown.width * 4);
        return shown;
    }
    /// Looks at each step whether the window shows the same as when all of it is painted anew.
    static void watchWindow(Newcomer::Company& company, Size size) {
        stage().setFrameSize(size);
        stage().renderer().open(stage().window(), {.frame = size});
        company.look = [look = company.look](const std::string& what) {
            look(what);
            // Texts and large pictures get their details once they rest.
            for (int i = 0; i < 3; ++i) {
                stage().draw();
                pictures().awaitAhead();
            }
            const Bitmap shown = readWindow();
            stage().renderer().repaint();
            stage().draw();
            EXPECT_EQ(countDifferences(shown, readWindow()), 0) << "pixels at " << what;
        };
    }
    /// Small windows are painted sooner; LAYOUTS=all looks at large ones here, too. Who wants to keep the pictures
    /// wants nothing else painted.
    static void watchSmallWindow(Newcomer::Company& company) {
        const Size size = std::getenv("LAYOUTS") == nullptr ? Size{250, 334} : stage().frameSize();
        if (std::getenv("PICTURES") == nullptr) watchWindow(company, size);
    }
    /// Of pixels. Steps of colour so small come from rounding, and nobody sees them.
    static int countDifferences(const Bitmap& one, const Bitmap& other) {
        constexpr int kUnseen = 8;
        const auto differ = [](int shown, int painted) { return std::abs(shown - painted) > kUnseen; };
        int count = 0;
        for (size_t i = 0; i < one.pixels.size(); i += 4) {
            const auto isOther = [&](size_t channel) {
                return differ(one.pixels[i + channel], other.pixels[i + channel]);
            };
            count += isOther(0) || isOther(1) || isOther(2) || isOther(3) ? 1 : 0;
        }
        return count;
    }
    static int getMission() { return Mission::getMissionPrimary()->getId(); }
};

}  // namespace

TEST_F(NewcomerTest, IsLedFromTheStoryToVarnsCamp) {
    Newcomer::Company company = getCompany();
    playFirstBattle(company);
    Newcomer(m_oRobot, company).playUntil([] { return getMission() > kStopRiders; });
    watchSmallWindow(company);
    Newcomer(m_oRobot, company).playUntil([] { return getMission() > kWinWithRiders; });
    EXPECT_EQ(lord().getLevel(iTYPE_TOWN_HALL), 3);
    // Until all is done that he has begun. The robbers around his city move on.
    showRoot("OuterCityLayer");
    m_oRobot.setMillis(m_oRobot.getMillis() + 7'200'000);
    m_oRobot.wait(5);
    const ModelText lived = describe();
    logIn(kAccount);
    m_oRobot.wait(1);
    EXPECT_EQ(compare(lived, describe()), "") << "the world knows him as he knows himself";
    comeBack(kAccount);
    EXPECT_GT(BarNumbers(m_oRobot).expectToLead(), 0);
}

TEST_F(NewcomerTest, FindsSomethingToDoForEachMissionWhateverHeHasDoneBefore) {
    comeBackAfterVarn();
    for (int mission = getMission(); mission < kScoutPeasant; mission = getMission()) {
        SCOPED_TRACE(mission);
        // He has beaten everybody who was there before.
        std::erase_if(getMyCity()->getWildNodeArray(), [](const auto& wild) { return isWildBand(wild->getWildId()); });
        lord().getLogin().clear_wildinfo();
        ASSERT_NO_THROW(Newcomer(m_oRobot, getCompany()).playUntil([=] { return getMission() > mission; }));
    }
}

TEST_F(NewcomerTest, IsLedOnWhenTheConnectionBreaksAfterEachStep) {
    playDisturbed([this] {
        loseConnection();
        m_oRobot.wait(0.5f);
    });
}

TEST_F(NewcomerTest, IsLedOnWhenHeLogsInAnewAfterEachStep) {
    // With each thing that lasts.
    playDisturbed([this, seen = std::set<std::pair<int, MissionStatus>>()]() mutable {
        if (seen.emplace(getMission(), Mission::getMissionPrimary()->getStatus()).second) comeBack(kAccount);
    });
}

TEST_F(NewcomerTest, IsLedBackWhenHeTapsElsewhereFirst) {
    playDisturbed([this, place = 0]() mutable {
        constexpr Point kPlaces[] = {{0.5f, 0.55f}, {0.3f, 0.7f}, {0.7f, 0.4f}, {0.2f, 0.05f}, {0.94f, 0.5f}};
        const Sight wayOut{"a way out", [](const Node& node) {
                               return picture("SecondUIBtn/guanbin.png").fits(node) ||
                                      picture("SecondUIBtn/btn_back_n.png").fits(node);
                           }};
        const std::vector<Node*> before = m_oRobot.all(wayOut);
        const Point share = kPlaces[++place % std::size(kPlaces)];
        m_oRobot.tap(Point{share.x * stage().size().width, share.y * stage().size().height});
        m_oRobot.wait(0.5f);
        // What he has opened he can close again.
        for (const Node* way : m_oRobot.all(wayOut)) {
            if (std::ranges::find(before, way) == before.end()) return m_oRobot.tap(*way);
        }
    });
}

TEST_F(NewcomerTest, IsShownTheFamousTownAndTheWayHome) {
    logIn("demo");
    auto& mission = *lord().getLogin().mutable_maintaskinfo(0);
    mission.set_taskid(kSeeFamousTown);
    mission.set_taskstatus(0);
    comeBack("demo");
    Newcomer(m_oRobot, getCompany()).playUntil([] { return getMission() > kSeeFamousTown; });
}

// The window is watched on each part of his way in a test of its own, and on the last one above: that takes long, and
// they can run at the same time.
TEST_F(NewcomerTest, SeesTheSameUntilTheRidersAreStopped) {
    Newcomer::Company company = getCompany();
    playFirstBattle(company);
    watchSmallWindow(company);
    Newcomer(m_oRobot, company).playUntil([] { return getMission() > kStopRiders; });
}

TEST_F(NewcomerTest, SeesTheSameUntilTheReplayOfHisFirstBattle) {
    Newcomer::Company company = getCompany();
    watchSmallWindow(company);
    Newcomer(m_oRobot, company).hearStory();
    Newcomer(m_oRobot, company).becomeLord();
    Newcomer(m_oRobot, company).studyVictory();
}

TEST_F(NewcomerTest, SeesTheSameWhetherAllOrOnlyWhatChangesIsPainted) {
    constexpr int kEnough = 14;
    int seen = 0;
    Newcomer::Company company = getCompany();
    company.look = [&seen](const std::string&) { ++seen; };
    watchWindow(company, stage().frameSize());
    Newcomer(m_oRobot, company).hearStory();
    Newcomer(m_oRobot, company).becomeLord();
    Newcomer(m_oRobot, company).playUntil([&seen] { return seen >= kEnough; });
}
