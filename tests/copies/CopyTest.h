#pragma once

#include "base/Format.h"
#include "copies/CopyDialogLayer.h"
#include "copies/CopyScreens.h"
#include "engine/controls/MenuItem.h"
#include "model/activities/CopyRun.h"
#include "model/guide/Mission.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "replay/ReplayScreens.h"
#include "tests/DemoPlayer.h"
#include "uikit/Openings.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/people/TroopScene.h"

/// Ann, a beginner with one hero, who may sweep and buy attempts. Her mission is to win the first zone.
class CopyTest : public DemoPlayer {
protected:
    static constexpr int64_t kHero = 777;
    static constexpr const char* kMap = "AdrMain/fbmapdi.pvr.ccz";

    void SetUp() override {
        DemoPlayer::SetUp();
        registerCopyScreens();
        registerReplayScreens();
        becomeAnn();
    }

    void becomeAnn() {
        Lord& ann = addLord("Ann");
        ann.getRole().set_viplevel(2);
        ann.getRole().set_rechargedmoney(300);
        ann.getLogin().mutable_maintaskinfo(0)->set_taskid(17039);
        auto& hero = *ann.state.mutable_getheroesinfo()->add_heroinfo();
        hero.set_id(kHero);
        hero.set_newid(1100111);
        hero.set_level(5);
        hero.set_initgrowth(1);
        hero.set_skillid1(101);
        hero.set_skilllv1(1);
        logIn("Ann");
    }

    /// Who can lead in the first one's place.
    void addSecondHero() {
        auto& heroes = *lord().state.mutable_getheroesinfo();
        auto& hero = *heroes.add_heroinfo();
        hero = heroes.heroinfo(0);
        hero.set_id(kHero + 1);
        hero.set_newid(1100211);
        logIn("Ann");
    }

    static bool hasDoneMission() { return Mission::getMissionPrimary()->getStatus() == MissionStatus::Finished; }
    static CopyRun& run() { return *CopyRun::sharedInstance(); }

    void openMap() {
        openCopies();
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
    }
    void enterZone(int zone) { tap(picture(formatStr("AdrMain/fbmap%03d.pvr.ccz", zone)), 0.5f); }
    /// The last two kinds lie to the right.
    void hire(int soldierType) { m_oRobot.tap(picture(TroopScene::getSoldierPicture(soldierType))); }
    void setOut() { tap("Challenge", 0.5f); }
    /// He hasn't been there yet, and says that he doesn't want to march.
    void sweep() {
        tap("Sweep");
        tap(Sight("Sweep").in(a<BMMessageBox>()));
    }
    void tapNextGate() { m_oRobot.tap(middleOf(m_oRobot.see(picture("state/next.png")))); }
    static std::string getNextGate() {
        const ProfileData& now = run().getCopyData();
        return CopyDataCfg::create(static_cast<int>(now.id), now.level, now.gate + 1)->getName();
    }
    /// Through all gates before it: he only has to tap them.
    void marchTo(const std::string& gate) {
        while (getNextGate() != gate) {
            const int before = run().getCopyData().gate;
            tapNextGate();
            ASSERT_TRUE(m_oRobot.until([=] { return run().getCopyData().gate > before; }, 5))
                << m_oRobot.describeScreen();
            m_oRobot.wait(1.5f);
        }
    }
    /// Nobody asks him where nobody leads the foes.
    void openNextGate() {
        tapNextGate();
        m_oRobot.until([this] { return m_oRobot.sees(kOrder); }, 1.5f);
    }
    /// Until the answer comes, or until there is none.
    void attack(const std::string& gate) {
        marchTo(gate);
        if (!m_oRobot.sees(kOrder)) openNextGate();
        if (m_oRobot.sees(kOrder)) m_oRobot.tap(kOrder);
        m_oRobot.awaitReply();
        m_oRobot.wait(0.5f);
    }
    void listen() {
        for (int page = 0; page < 4 && m_oRobot.sees(a<CopyDialogLayer>()); ++page) m_oRobot.tap(Point{300, 500});
    }
    /// Hears what is said, and doesn't watch.
    void fight(const std::string& gate) {
        attack(gate);
        look("talk");
        listen();
        look("battle");
        m_oRobot.tap("Skip");
        look("result");
    }
    /// The environment variable PICTURES names a folder for what can be seen.
    void look(const char* what) {
        const char* folder = std::getenv("PICTURES");
        m_oRobot.wait(0.5f);
        if (folder != nullptr) m_oRobot.save(formatStr("%s/copy-journey-%02d-%s.png", folder, ++m_iLooks, what));
    }

    /// What copies cost and bring, as the player and the world know it.
    struct Purses {
        std::array<int64_t, 5> player;
        std::array<int64_t, 5> world;
    };
    Purses getPurses() {
        const Role& role = *getMyRole();
        const auto& known = lord().getRole();
        return {{role.getCoin(), role.getMoney(), role.getSoulCount(), role.getLevel(), role.getExperience()},
                {known.coin(), known.money(), known.soulcount(), known.level(), known.experience()}};
    }
    const Sight kOrder = Sight("Attack").in(a<MenuItem>());
    int m_iLooks = 0;

    void expectSamePurses() {
        const auto [player, world] = getPurses();
        EXPECT_EQ(player, world);
    }
};
