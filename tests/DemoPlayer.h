#pragma once

#include <optional>

#include "base/BMClock.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "net/BMNetMgr.h"
#include "net/BMNotiQue.h"
#include "net/Request.h"
#include "net/SessionState.h"
#include "sandbox/world/World.h"
#include "sandbox/world/WorldServer.h"
#include "session/CtrlFunc.h"
#include "session/CtrlSyncLayer.h"
#include "tests/BareRoot.h"
#include "tests/PackageTest.h"
#include "uikit/Screens.h"

/// The demo player in the game, and a world of the test's own around him. The world goes by the robot's clock and
/// answers within a frame: m_oServer can change that, message by message. A test of a screen opens it, taps, looks, and
/// compares the model with the world.
class DemoPlayer : public PackageTest {
protected:
    void SetUp() override;
    void TearDown() override;

    /// From an empty loading scene. Whoever has played has left.
    void logIn(const std::string& account);
    /// Without leaving first.
    void logInAgain(const std::string& account);
    /// The connection is lost, and comes back when it may.
    void setAway(bool away);
    /// Until the client has logged in again.
    void loseConnection();
    /// Until the server has answered, and so many seconds more.
    void tap(const Sight& button, float seconds = 0);
    /// Asks the world as a screen would. An empty answer when none came.
    args ask(MessageName message, const Operands& operands);

    // A small lord is made in two lines, and another one meets him:
    //
    //     Lord& ann = addLord("Ann");
    //     logIn("Ann");
    //     Lord& bo = addLord("Bo");
    //     ask(bo, "sendMessage", {bo.getId(), 4, "Hello, Ann!"});

    /// Somebody with a small city in the demo player's land, and an account of his name. The guide has shown him the
    /// first things.
    Lord& addLord(const std::string& name);
    /// Another lord asks the world. What it tells him is the answer, and the player hears what concerns him.
    args ask(Lord& lord, MessageName message, const Operands& operands);

    /// What the player owns from now on, in the model and in the world. The rest stays as it is.
    struct Purse {
        std::optional<int> grain = {};
        std::optional<int> iron = {};
        std::optional<int64_t> coins = {};
        std::optional<int> diamonds = {};
        std::optional<int64_t> exploit = {};
        std::optional<int> souls = {};
    };
    void own(const Purse& purse);
    /// His strongest hero leads nobody, and the soldiers guard the city.
    void disbandOldGuard();
    /// He can pay for whatever the test is about.
    void becomeRich();
    /// He can worship today.
    void forgetWorship();
    /// He is of this level from now on, as far as the client knows, and has done none of his missions before.
    void becomeYoung(int level);
    /// The demo player as the world knows him.
    Lord& lord() { return *m_oWorld.findLord(getMyRoleId()); }

    World m_oWorld{{.beginning = sourceFile("sandbox/world"), .clock = [this] { return m_oRobot.getMillis(); }}};
    WorldServer m_oServer{m_oWorld};

private:
    void awaitClient();

    bool m_bIsAway = false;
    Object m_oAsker;
};
