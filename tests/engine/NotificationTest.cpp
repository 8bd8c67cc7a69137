/*
 * Checks how notifications are delivered, above all when handlers, or the things they carry,
 * change the list during a post. The fixture's objects own handlers made by note(), each of which
 * adds its letter to one shared string, so that string shows who was called and in which order.
 * heard() empties it, posts and returns it, while a test that calls post() directly goes on adding
 * to what is there.
 */
#include "tests/engine/Notify.h"

#include <gmock/gmock.h>

#include "engine/actions/Actions.h"
#include "engine/core/Log.h"
#include "engine/touch/Touch.h"
#include "engine/touch/TouchDispatcher.h"
#include "tests/engine/StageTest.h"

namespace {

/// Observers that write down who heard a notification.
class NotificationTest : public StageTest {
protected:
    auto note(char letter) {
        return [this, letter] { m_oStrHeard += letter; };
    }
    std::string heard(std::string_view name) {
        m_oStrHeard.clear();
        post(name);
        return m_oStrHeard;
    }

    std::string m_oStrHeard;
    Object m_oFirst, m_oSecond, m_oThird;
    std::array<Object, 100> m_arrOthers;
};

}  // namespace

TEST_F(NotificationTest, ReachesEachOwnerOnceInTheOrderOfRegistration) {
    // A second handler of the same owner for the same name takes over the place of the first: c
    // replaces a and still comes before b. Withdrawing twice, or for an unknown name, changes
    // nothing.
    observe(&m_oFirst, "harvest", note('a'));
    observe(&m_oSecond, "harvest", note('b'));
    observe(&m_oFirst, "harvest", note('c'));
    observe(&m_oFirst, "upgrade", note('d'));
    EXPECT_EQ(heard("harvest"), "cb");
    unobserve(&m_oFirst, "harvest");
    unobserve(&m_oFirst, "harvest");
    unobserve(&m_oThird, "nobody observes this");
    EXPECT_EQ(heard("harvest"), "b");
    EXPECT_EQ(heard("upgrade"), "d");
}

TEST_F(NotificationTest, APostWalksThoseWhoStoodAtItsStart) {
    // The outer post starts with three observers. This handler withdraws itself and the second,
    // adds a hundred and posts again; that inner post reaches c and the hundred. Back in the outer
    // one c is still served, but neither the withdrawn y nor the newcomers.
    observe(&m_oFirst, "harvest", [this] {
        m_oStrHeard += 'a';
        unobserve(&m_oFirst, "harvest");
        unobserve(&m_oSecond, "harvest");
        // So many that the list has to grow.
        for (Object& other : m_arrOthers) observe(&other, "harvest", note('x'));
        if (m_oStrHeard == "a") post("harvest");
        m_oStrHeard += 'A';
    });
    observe(&m_oSecond, "harvest", note('y'));
    observe(&m_oThird, "harvest", note('c'));
    EXPECT_EQ(heard("harvest"), "ac" + std::string(100, 'x') + "Ac");
    EXPECT_EQ(heard("harvest"), "c" + std::string(100, 'x'));
}

TEST_F(NotificationTest, APostHoldsItsObjectUntilTheLastObserverWasServed) {
    Ref<Object> reply = box('r');
    const Weak<Object> watched(reply);
    // Drops the last Ref outside the post, so the second handler can read the letter only because
    // post() holds the object.
    observe(&m_oFirst, "reply", [&reply] { reply = nullptr; });
    observe(&m_oSecond, "reply", [this](const char& letter) { m_oStrHeard += letter; });
    post("reply", reply);
    EXPECT_EQ(m_oStrHeard, "r");
    EXPECT_FALSE(watched);
}

TEST_F(NotificationTest, ObserversVanishWithTheirOwner) {
    auto owner = Ref<Object>::adopt(new Object);
    observe(owner.get(), "harvest", note('a'));
    owner = nullptr;
    EXPECT_FALSE(notifications().isObservedBy(nullptr, "harvest"));
    EXPECT_EQ(heard("harvest"), "");
    // Whoever comes to live in the same place inherits nothing.
    for (int i = 0; i < 100; ++i) {
        // Freed memory is often handed out again at once, so a leftover entry known by its address
        // would pass to the new owner.
        const auto next = Ref<Object>::adopt(new Object);
        observe(next.get(), "harvest", note('b'));
        EXPECT_EQ(heard("harvest"), "b");
        notifications().unobserveAll(next);
        EXPECT_EQ(heard("harvest"), "");
    }
}

TEST_F(NotificationTest, WhoKeepsOtherThingsForOwnersHearsWhenTheyGo) {
    std::vector<const Object*> gone;
    notifications().setFarewell([&gone](const Object* owner) { gone.push_back(owner); });
    const auto node = make<Node>();
    scene()->add(node);
    node->removeFromParent();
    notifications().removeAllObserverBM();
    // Replaces the function that writes to gone, a local that ends with this test.
    notifications().setFarewell([](const Object*) {});
    EXPECT_EQ(gone, (std::vector<const Object*>{node.get(), nullptr}));
}

TEST_F(NotificationTest, TearDownRemovesAllObserversButNothingOfTheEngine) {
    struct Tapped : Node {
        bool touchBegan(const Touch&) override { return ++m_iTaps > 0; }
        int m_iTaps = 0;
    };
    const auto node = make<Tapped>();
    scene()->add(node)->setTouchEnabled(true);
    node->schedule({node.get(), "pulse", note('t')});
    node->run(call({node.get(), note('m')}));
    observe(&m_oFirst, "logout", [this] {
        // Runs within the post of logout, so m_oSecond is struck off before its turn, while login,
        // registered afterwards, stays.
        notifications().removeAllObserverBM();
        observe(&m_oFirst, "login", note('a'));
    });
    observe(&m_oSecond, "logout", note('x'));
    observe(&m_oSecond, "harvest", note('x'));
    for (const char* name : {"logout", "logout", "harvest", "login"}) post(name);
    touches().began(0, {10, 10});
    stage().step(0.1f);
    // The a comes from login; then the step runs the timer before the action.
    EXPECT_EQ(m_oStrHeard, "atm");
    EXPECT_EQ(node->m_iTaps, 1);
}

TEST_F(NotificationTest, WhatAHandlerCarriedMayPostAndObserveWhenItGoes) {
    struct Carried : Object {
        ~Carried() override {
            // Withdraws, adds enough names to make the storage grow, and posts, all while the
            // handler that held this object is being dropped.
            unobserve(m_pOwner, "harvest");
            for (int i = 0; i < 50; ++i) observe(m_pOwner, "new " + std::to_string(i), [] {});
            post("harvest");
        }
        Object* m_pOwner = nullptr;
    };
    const auto fill = [this] {
        for (Object& other : m_arrOthers) {
            const auto carried = Ref<Carried>::adopt(new Carried);
            carried->m_pOwner = &m_oFirst;
            observe(&other, "harvest", [carried] {});
        }
        observe(&m_oThird, "harvest", note('a'));
    };
    fill();
    for (Object& other : m_arrOthers) notifications().unobserveAll(&other);
    EXPECT_EQ(heard("harvest"), "a");
    fill();
    notifications().removeAllObserverBM();
    EXPECT_EQ(heard("harvest"), "");
}

TEST_F(NotificationTest, AHandlerThatCannotTakeThePostIsNotCalledAndLogged) {
    std::string log;
    setEngineLog([&log](LogLevel, const std::string& line) { log += line + "\n"; });
    observe(&m_oFirst, "harvest", [this](const int&) { m_oStrHeard += 'i'; });
    // What a lambda is called is up to the compiler.
    observe(&m_oSecond, "harvest", std::function<void(Node*)>([this](Node*) { m_oStrHeard += 'n'; }));
    observe(&m_oThird, "harvest", note('a'));
    const auto number = box(1);
    // The second handler wants a Node and would get a boxed number, so it is passed over and the
    // log names both types.
    post("harvest", number);
    EXPECT_EQ(m_oStrHeard, "ia");
    EXPECT_THAT(log, ::testing::HasSubstr("(Node*)"));
    EXPECT_THAT(log, ::testing::HasSubstr("BoxedValue<int>"));
    EXPECT_THAT(log, ::testing::HasSubstr("\"harvest\""));
    log.clear();
    post("harvest");
    EXPECT_EQ(m_oStrHeard, "iana") << "an object may be missing, a value may not";
    EXPECT_THAT(log, ::testing::HasSubstr("nothing"));
    // The logger writes to a local string, so it must not outlast this test.
    setEngineLog(nullptr);
}
