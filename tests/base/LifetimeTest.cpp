/*
 * Checks that ending a session destroys its singletons and resets its variables, while those of an
 * account last until endAccount. Two rounds show that a second session starts as clean as the
 * first.
 */
#include <gtest/gtest.h>

#include "base/SessionSingleton.h"

namespace {

std::string sm_oEnds;

struct Late : Object, SessionSingleton<Late> {
    ~Late() override { sm_oEnds += "late "; }
};

struct Model : Object, SessionSingleton<Model> {
    ~Model() override {
        sm_oEnds += "model ";
        // A singleton born while the others are being destroyed must still go in the same
        // endSession.
        Late::createInstance();
    }
};

struct Manager : Object, SessionSingleton<Manager> {
    ~Manager() override { sm_oEnds += "manager "; }
};

}  // namespace

TEST(LifetimeTest, NothingOfASessionIsLeftForTheNextOne) {
    // Static, so that both rounds use the same registered variables.
    static int& land = ofSession(-1);
    static std::string& token = ofAccount<std::string>("none");
    for (int session = 1; session <= 2; ++session) {
        SCOPED_TRACE(session);
        sm_oEnds.clear();
        Manager::createInstance();
        Manager::purge();
        Model::createInstance();
        EXPECT_EQ(Manager::createInstance(), Manager::createInstance());
        land = 5;
        token = "secret";
        endSession();
        // The first "manager" comes from purge; then the newest goes first.
        EXPECT_EQ(sm_oEnds, "manager manager model late ");
        EXPECT_EQ(Model::sharedInstance(), nullptr);
        EXPECT_EQ(Late::sharedInstance(), nullptr);
        EXPECT_EQ(land, -1);
        EXPECT_EQ(token, "secret") << "the player changes the server only";
        endAccount();
        EXPECT_EQ(token, "none");
    }
}
