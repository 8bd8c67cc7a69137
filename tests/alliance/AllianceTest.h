#pragma once

#include "alliance/AllianceScreens.h"
#include "model/alliance/MyAlliance.h"
#include "model/role/Role.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"

inline constexpr int64_t kTildaId = 1005;
inline constexpr int64_t kEddaId = 1007;

/// The demo player is a vice leader of the Dawn Watch. Tilda leads it, and Edda is a plain member.
class AllianceTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        registerAllianceScreens();
        load();
    }
    void load() {
        loadMyAlliance();
        m_oRobot.awaitReply();
    }
    Node* open(const char* name, const Ref<Object>& data = nullptr) {
        Node* screen = openScreen(name, data, {});
        m_oRobot.awaitReply();
        m_oRobot.wait(0.3f);
        return screen;
    }
    void tap(const Sight& button) { DemoPlayer::tap(button, 0.3f); }
    /// Until toasts have gone.
    void waitForToast() { m_oRobot.wait(3); }

    League& league() { return *m_oWorld.findLeague(lord().getRole().allianceid()); }
    Lord& ally(int64_t id) { return *m_oWorld.findLord(id); }
    /// In the model and in the world.
    void setOffice(int office) {
        league().findMember(kMarenId)->set_alliancegrade(office);
        load();
    }
    void setFunds(int coins, int diamonds) {
        league().getInfo().set_alliancecoin(coins);
        league().getInfo().set_alliancemoney(diamonds);
        load();
    }
    /// The model and the world agree on every purse.
    void expectPurses() {
        const Alliance* alliance = getMyAlliance();
        ASSERT_NE(alliance, nullptr);
        EXPECT_EQ(alliance->getCoin(), league().getInfo().alliancecoin());
        EXPECT_EQ(alliance->getDiamond(), league().getInfo().alliancemoney());
        EXPECT_EQ(alliance->getContribute(), league().findMember(getMyRoleId())->contributiontotal());
        EXPECT_EQ(getMyRole()->getCoin(), lord().getRole().coin());
        EXPECT_EQ(getMyRole()->getMoney(), lord().getRole().money());
    }
};
