#include "engine/core/Notifications.h"
#include "net/Request.h"
#include "tests/DemoWorld.h"

namespace {

class WorldLoginTest : public DemoWorld {
protected:
    args ask(const std::string& message, const std::vector<std::string>& operands) {
        args reply;
        bool hasCome = false;
        request(m_pOwner.get(), message, operands, [&](const args& answer) {
            reply = answer;
            hasCome = true;
        });
        m_oRobot.wait(0.1f);
        EXPECT_TRUE(hasCome) << message;
        return reply;
    }
    loginToCp logIn(const std::string& account, const std::string& guid = "") {
        SessionState::sharedInstance().setReady();
        return ask("loginToCp", {account, guid.empty() ? "1" : "2", "device", "", "device", guid, "adr", "1", "PK"})
            .logintocp();
    }

    Ref<Node> m_pOwner = Node::create();
};

}  // namespace

TEST_F(WorldLoginTest, TheDemoPlayerIsThere) {
    const loginToCp login = logIn("demo");
    EXPECT_EQ(login.operatestatus(), 1);
    EXPECT_EQ(login.roleinfo(0).name(), "Maren");
    EXPECT_EQ(login.currenttime(), m_oRobot.getMillis());
}
