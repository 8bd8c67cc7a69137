/*
 * Gives session tests a player written as protobuf text and a login answer of the test's choosing.
 * A test turns text into a message with read, passes it to logIn or setReply, and then learns from
 * takeRequests what the client sent. SetUp logs the player out and puts the robot's clock at kNow,
 * around which the times in kPlayer are laid.
 */
#pragma once

#include <google/protobuf/reflection.h>
#include <google/protobuf/text_format.h>

#include "net/Notices.h"
#include "session/AutoRequester.h"
#include "tests/DemoPlayer.h"

/// A lord with one of everything.
inline const char* const kPlayer = R"(
    operateStatus: 1 guid: "guid" loginCountPerDevice: 1
    roleInfo { id: 7 name: "Ann" level: 20 vipLevel: 3 rechargedMoney: 70 coin: 500 guideStep: 14 titles: 4 }
    cityInfo { id: 70 name: "Home" nodeId: 2121136 totalGrain: 1000 totalIron: 900 }
    buildingInfo { id: 1 type: 10000 cityId: 70 level: 5 }
    buildingInfo { id: 2 type: 10012 cityId: 70 level: 8 }
    trainingInfo { id: 5 buildingId: 1 soldierType: 120030 quantity: 10 millisEnd: 1700000060000 cityId: 70 }
    troopInfo { id: 10 cityId: 70 type: 0 status: 1 nodeId: 2121136 teamInfo { id: 1 soldierType: 120050 quantity: 30 } }
    troopInfo {
        id: 11 cityId: 70 name: "Riders" type: 1 status: 7 nodeId: 2121136 nodeName: "Old"
        teamInfo { id: 2 soldierType: 120030 quantity: 40 }
    }
    troopInfo { id: 12 type: 2 teamInfo { id: 3 soldierType: 120030 quantity: 5 } }
    actionInfo {
        id: 20 troopId: 11 actionType: 3 actionPath: 2121136 actionPath: 2122137 startTime: 1699999990000
        needTime: 5000 processStatus: 3 battleId: 30 fromNodeName: "Home" destNodeName: "Fort"
    }
    actionInfo {
        id: 21 troopId: 99 actionType: 2 actionPath: 2130140 actionPath: 2121136 startTime: 1699999990000
        needTime: 60000 processStatus: 0
    }
    battleInfo { id: 30 startTime: 1699999995000 fightTime: 65000 }
    techInfo { techId: 14000 techLevel: 2 }
    techInfo { techId: 15000 techLevel: 2 }
    techInfo { techId: 14001 techLevel: 121 }
    wildInfo { id: 40 nodeId: 2121140 baseWildId: 5011003 millisBorn: 1699999000000 isOccupied: true }
    hostilityInfo { roleId: 9 roleName: "Bo" millisBegin: 1600000000000 }
    upgradeQueueInfo { index: 2 type: 0 lastTime: 1700000000000 usedTime: 90000 canRequestHelp: false }
    upgradeQueueInfo { index: 1 type: 0 lastTime: 1600000000000 usedTime: 90000 }
    welfareQueueInfo { type: 2 remainCount: 1 lastTime: 1699991000000 }
    welfareQueueInfo { type: 15 remainCount: 1 }
    knapsackInfo { propId: 15001 count: 3 }
    mainTaskInfo { taskId: 17005 taskStatus: 0 doTimes: 2 }
    drunkeryInfo { baseHeroId: 101 status: 1 initGrowth: 1.5 }
    battleBuffInfo: "15021::15022"
)";

/// A player before the login, and a server that answers it with what the test says.
class SessionTest : public DemoPlayer {
protected:
    // In milliseconds, like the times in kPlayer. Action 20 began 10 s before this and needs 5 s,
    // so its way is over. Battle 30 began 5 s before and takes 65 s, so 60 s of it are left.
    // Action 21 has used 10 s of its 60.
    static constexpr int64_t kNow = 1'700'000'000'000;
    static constexpr int64_t kHour = 3'600'000;

    void SetUp() override {
        DemoPlayer::SetUp();
        userDefaults().setText("server_id", "7");
        logout(false);
        m_oRobot.wait(0.1f);
        // Comes after the wait, so that a test begins at exactly kNow whatever the wait did to the
        // clock.
        m_oRobot.setMillis(kNow);
    }
    void TearDown() override {
        userDefaults().setText("server_id", "");
        DemoPlayer::TearDown();
    }

    // A text that doesn't parse fails the test without ending it, and the caller still gets a
    // message, perhaps an incomplete one.
    static loginToCp read(const std::string& text) {
        loginToCp login;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &login));
        return login;
    }
    /// What each login is answered.
    void setReply(const loginToCp& login) {
        // The message is captured by value, so changes the caller makes to it later don't reach
        // the answers.
        m_oServer.replace("loginToCp", [this, login](const args& request) {
            args reply = request;
            *reply.mutable_logintocp() = login;
            // Written anew for each answer: a currentTime in the given text has no effect, and a
            // later login gets a later time.
            reply.mutable_logintocp()->set_currenttime(m_oRobot.getMillis());
            return reply;
        });
    }
    void logIn(const loginToCp& reply) {
        setReply(reply);
        logInAgain("token");
    }

    /// What the client asked for since the last call: messages with their operands.
    std::vector<std::string> takeRequests() {
        const auto& requests = m_oServer.getRequests();
        // The server's count only has to grow: with 9 heard at the last call and 12 now, 3 are
        // new, and these are the last 3 in the list. The exchange stores the 12 for the next call.
        const size_t count = m_oServer.getHeardCount() - std::exchange(m_iTaken, m_oServer.getHeardCount());
        std::vector<std::string> texts;
        for (size_t i = requests.size() - count; i < requests.size(); ++i) texts.push_back(toText(requests[i]));
        return texts;
    }

private:
    static std::string toText(const args& request) {
        std::vector<const google::protobuf::FieldDescriptor*> fields;
        request.GetReflection()->ListFields(request, &fields);
        // ListFields yields the set fields by ascending number, so the last one is taken as the
        // payload. A request therefore needs at least one set field, and that last one must be a
        // message with a repeated text field inputMeta.
        const auto& payload = request.GetReflection()->GetMessage(request, fields.back());
        std::string text = fields.back()->name();
        const auto* operands = payload.GetDescriptor()->FindFieldByName("inputMeta");
        for (const auto& operand : payload.GetReflection()->GetRepeatedFieldRef<std::string>(payload, operands)) {
            text += " " + operand;
        }
        return text;
    }

    size_t m_iTaken = 0;
};
