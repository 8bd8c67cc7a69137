/*
 * Checks what the jnt functions and googleAwardsRoleSelected pass on to the installed Host, and
 * when they keep silent. A Witness takes the host's place and turns each call into one line, its
 * parts joined by bars, so that a test can compare whole sequences. The role comes from DataModel,
 * ServerInfo and the user defaults, which the first test fills step by step.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "base/Host.h"
#include "engine/io/Files.h"
#include "engine/io/UserDefaults.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/role/RoleReport.h"
#include "model/role/ServerInfo.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Writes down what it is told.
class Witness : public Host {
public:
    // Holds only a reference, so the list must outlive the host. The fixture sees to that by
    // removing the host in TearDown, while its members still exist.
    explicit Witness(std::vector<std::string>& heard) : m_vecHeard(heard) {}

    void userCallLogout(const RoleTexts& role) override { hear("logout", role); }
    void openUrl(const std::string& url) override { hear("open", {}, {url}); }
    void paySuccess(const std::string& orderId, const std::string& price) override {
        hear("paid", {}, {orderId, price});
    }
    void submitPayment(const RoleTexts& role, const std::string& price, const std::string& orderId,
                       const std::string& goodsId) override {
        hear("pay", role, {price, orderId, goodsId});
    }
    void reportRoleInGame(const RoleTexts& role, const std::string& house) override { hear("in game", role, {house}); }
    void reportRoleCreated(const RoleTexts& role, const std::string& house) override { hear("created", role, {house}); }
    void reportRoleUpdate(const RoleTexts& role) override { hear("update", role); }

private:
    // Empty role texts are left out, so a call without a role gives "paid|A|4.99" with no bars in
    // between. Empty texts in the second list do leave their bar.
    void hear(std::string line, const RoleTexts& role, std::initializer_list<std::string> more = {}) {
        for (const std::string& text : role) {
            if (!text.empty()) line += "|" + text;
        }
        for (const std::string& text : more) line += "|" + text;
        m_vecHeard.push_back(line);
    }

    std::vector<std::string>& m_vecHeard;
};

class HostCallsTest : public testing::Test {
protected:
    void SetUp() override {
        files().setWritablePath(m_oData.string());
        setHost(std::make_unique<Witness>(m_vecHeard));
    }
    void TearDown() override {
        // The model is shared by the whole process; left alone, it would bring its role into the
        // next test.
        DataModel::purge();
        setHost(nullptr);
        std::filesystem::remove_all(m_oData);
    }

    // The process id keeps test programs that run at the same time out of each other's folders.
    const std::filesystem::path m_oData =
        std::filesystem::temp_directory_path() / ("hostcalls" + std::to_string(::getpid()));
    std::vector<std::string> m_vecHeard;
};

}  // namespace

TEST_F(HostCallsTest, TellsThePlatformOfTheRole) {
    // Runs in three states: without a model, with a model that has no role, and with a role. Only
    // the last may reach the host.
    const auto tellAll = [] {
        jntInGame();
        googleAwardsRoleSelected();
        jntRoleUpdate();
        // The host gets the price as 1999, in hundredths. As a float 19.99 is slightly less than
        // that, so merely cutting off the exact product would give 1998.
        jntSubmitPayment("A-17", 6, 19.99f);
        jntLogoutAndShowLoginUI();
    };
    tellAll();
    DataModel::createInstance();
    tellAll();
    EXPECT_THAT(m_vecHeard, IsEmpty());

    const auto role = Role::create();
    role->setId(70'001);
    role->setName("Ada");
    role->setLevel(12);
    role->setRaceType(static_cast<RaceType>(2));
    DataModel::sharedInstance()->setRole(role);
    ServerInfo::sm_serverName = "Thornvale";
    userDefaults().setText("server_id", "3");
    tellAll();
    EXPECT_THAT(m_vecHeard,
                ElementsAre("in game|70001|Ada|12|3|Thornvale|1|Ambrel家族",
                            "created|70001|Ada|12|3|Thornvale|1|Ambrel家族", "update|70001|Ada|12|3|Thornvale|1",
                            "pay|70001|Ada|12|3|Thornvale|1|1999|A-17|6", "logout|70001|Ada|12|3|Thornvale|1"));
}

// Common default formatting with six digits would turn the second price into 5e+06, while too many
// digits would show the first as 4.98999977.
TEST_F(HostCallsTest, WritesPricesWithoutExponent) {
    jntPaymentSuccess("A", 4.99f);
    jntPaymentSuccess("B", 5'000'000);
    EXPECT_THAT(m_vecHeard, ElementsAre("paid|A|4.99", "paid|B|5000000"));
}

// Only the last address gets through, unchanged down to its capitals and its quote. "httpx" shows
// that beginning with "http" is not enough.
TEST_F(HostCallsTest, OpensOnlyPages) {
    for (const char* url : {"file:///etc/passwd", "--help", "", "httpx://a", "HTTPS://velmara.example/?a=1&b='"}) {
        jntOpenURL(url);
    }
    EXPECT_THAT(m_vecHeard, ElementsAre("open|HTTPS://velmara.example/?a=1&b='"));
}
