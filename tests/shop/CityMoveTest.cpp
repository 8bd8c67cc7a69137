/*
 * Moves the city with the random card and with the card for a chosen place, and refuses the moves
 * that aren't allowed. The lord is prepared in the sandbox world and then logged in. A test opens
 * the panel of a card with use(), fills in a place with choose() and taps the button. Afterwards
 * it compares the client's model with the world, or counts the requests to see that the client
 * refused by itself.
 */
#include <gmock/gmock.h>

#include "base/BMClock.h"
#include "base/NodeId.h"
#include "engine/controls/EditBox.h"
#include "model/city/CityMove.h"
#include "model/guide/Mission.h"
#include "net/Notices.h"
#include "sandbox/world/Goal.h"
#include "sandbox/world/subjects.h"
#include "shop/PropertyUseLayer.h"
#include "tests/shop/ShopTest.h"

namespace {

constexpr int kRandomCard = 15006;

class CityMoveTest : public ShopTest {
protected:
    void SetUp() override {
        ShopTest::SetUp();
        lord().getLogin().mutable_maintaskinfo(0)->set_taskid(17164);
        lord().getCity().set_moveprotecttime(0);
        lord().getCity().set_newprotecttime(0);
        lord().addProps(kRandomCard, 5);
        lord().addProps(kMoveCard, 5);
        // The login comes last, so that the client starts with the cards and without protection.
        logIn("demo");
    }
    void use(int card) {
        const Ref<BaseProperty> prop(rowsOf<BaseProperty>().find(card));
        // Toasts lie over the panel.
        m_oRobot.wait(3);
        openScreen(PropertyUseLayer::create(prop));
        m_oRobot.wait(0.3f);
    }
    void type(size_t box, const std::string& text) {
        // Box 0 holds x and box 1 holds y; at() throws if the panel has fewer boxes.
        auto& edit = dynamic_cast<EditBox&>(*m_oRobot.all(a<EditBox>()).at(box));
        m_oRobot.tap(edit);
        while (!edit.getText().empty()) m_oRobot.press(Key::Backspace);
        m_oRobot.type(text);
    }
    /// Where nobody lives, and no rebels either.
    int findVillage(int land) {
        // A village is the only way out of this loop, so the land asked for must hold one.
        while (true) {
            const int node = findFreeNode(m_oWorld, land);
            if (findGoal(m_oWorld, lord(), node).type == NodeType::Village) return node;
        }
    }
    /// On the panel of the card for a chosen place.
    void choose(int nodeId) {
        const NodePlace place = resolve(nodeId);
        constexpr const char* kLands[] = {"Snow Land", "Green Plains", "Wasteland"};
        // Lands are numbered from 1, so land 3 taps the entry at index 2, "Wasteland".
        m_oRobot.tap(kLands[place.land - 1]);
        type(0, std::to_string(place.x));
        type(1, std::to_string(place.y));
    }
    bool isAsking() const { return m_oRobot.sees(a<PropertyUseLayer>()); }
    auto countMoves() const {
        // Both kinds of move are counted, so 0 means that the server was never asked.
        return std::ranges::count_if(m_oServer.getRequests(),
                                     [](const args& one) { return one.has_movecity() || one.has_movecitybyrandom(); });
    }
    void sendTroopsAway(bool away) {
        for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) {
            // Only formed troops change, and only in the client's model; the world isn't told.
            if (troop->getType() == TroopType::Formed)
                troop->setStatus(away ? TroopStatus::Marching : TroopStatus::Standing);
        }
    }
    /// The city, its troops and the world agree on where it stands.
    void expectCityAt(int nodeId) {
        EXPECT_EQ(getMyCity()->getNodeId(), nodeId);
        EXPECT_EQ(lord().getCity().nodeid(), nodeId);
        for (const Ref<Troop>& troop : getMyCity()->getTroopArray()) EXPECT_EQ(troop->getNodeId(), nodeId);
    }
};

}  // namespace

TEST_F(CityMoveTest, BothCardsMoveTheCityAndWhoStandsInIt) {
    std::vector<int> told;
    Object map;
    observe(&map, "event_refresh_move_my_city", [&told](int nodeId) { told.push_back(nodeId); });
    const int before = getMyCity()->getNodeId();
    use(kRandomCard);
    tap(Sight("Move city").in(a<PropertyUseLayer>()), 0.3f);
    EXPECT_FALSE(isAsking());
    EXPECT_NE(getMyCity()->getNodeId(), before);
    expectCityAt(lord().getCity().nodeid());
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kRandomCard), lord().countProps(kRandomCard));

    // A protected one stays.
    getMyCity()->setMoveProtectTime(getMillisServer() + 60'000);
    use(kRandomCard);
    tap(Sight("Move city").in(a<PropertyUseLayer>()), 0.3f);
    EXPECT_TRUE(m_oRobot.sees("A protected city can't be moved."));
    closeScreen(m_oRobot.find<PropertyUseLayer>());
    getMyCity()->setMoveProtectTime(0);

    const int goal = findVillage(3);
    const int cards = lord().countProps(kMoveCard);
    use(kMoveCard);
    choose(goal);
    // One tap, although the box is still being edited.
    tap("Move city", 0.3f);
    expectCityAt(goal);
    // The random card may lead anywhere, so the first node is left open; the second is the chosen
    // one. The refused attempt between them must not be told, or there would be three.
    EXPECT_THAT(told, testing::ElementsAre(testing::_, goal));
    EXPECT_EQ(Backpack::sharedInstance()->getPropertyCount(kMoveCard), cards - 1);
    EXPECT_EQ(lord().countProps(kMoveCard), cards - 1);
}

TEST_F(CityMoveTest, TroopsThatAreAwayStayAwayOrKeepTheCity) {
    const int land = resolve(getMyCity()->getNodeId()).land;
    const int near = findVillage(land);
    // The next land, starting again after the last: 1 gives 2, 2 gives 3 and 3 gives 1. It is
    // never the city's own.
    const int far = findVillage(land % 3 + 1);
    sendTroopsAway(true);
    use(kMoveCard);
    choose(far);
    tap("Move city", 0.3f);
    EXPECT_TRUE(m_oRobot.sees("All troops must be at home before your city moves to another land."));
    EXPECT_EQ(countMoves(), 0);
    m_oRobot.wait(3);
    choose(near);
    tap("Move city", 0.3f);
    EXPECT_EQ(countMoves(), 0) << "the player is asked first";
    tap("OK", 0.3f);
    EXPECT_EQ(getMyCity()->getNodeId(), near);
    EXPECT_FALSE(isAsking());
}

TEST_F(CityMoveTest, OnlyPlacesCanBeChosen) {
    struct Case {
        const char* x;
        const char* y;
        const char* said;
    };
    // A zero counts as nothing entered, and 240 is the first number beyond the limit of 239.
    const Case cases[] = {{"", "12", "Please enter both coordinates."},
                          {"0", "12", "Please enter both coordinates."},
                          {"240", "12", "X must be from 1 to 239."},
                          {"12", "999", "Y must be from 1 to 239."}};
    use(kMoveCard);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.said);
        type(0, c.x);
        type(1, c.y);
        // Return ends the editing and must already bring the message. The button is tried after
        // it, and neither may send a move.
        m_oRobot.press(Key::Return);
        EXPECT_TRUE(m_oRobot.sees(c.said)) << m_oRobot.describeScreen();
        tap("Move city");
        m_oRobot.wait(3);
    }
    EXPECT_EQ(countMoves(), 0);
}
