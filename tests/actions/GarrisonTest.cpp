/*
 * Tests the list of troops that stand at a place, and the orders to recall one's own or send a
 * guest home. describeRows() turns the list into one text, so a single comparison covers names,
 * places, owners, order and buttons. Troops have to be stationed before the screen opens, as it
 * asks for the list then. Refusals show what remains when the server doesn't help.
 */
#include "actions/GarrisonManagerLayer.h"
#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"
#include "engine/views/TableView.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "tests/Everywhere.h"
#include "tests/actions/ActionTest.h"

namespace {

// The place to which the Quarrymen return.
constexpr int kEdda = 2'129'133;

/// Quarrymen of Edda's stand in the player's city.
class GarrisonTest : public ActionTest {
protected:
    Node* open(int nodeId, const std::string& owner) {
        getMapInfo_NodeInfo node;
        node.set_nodeid(nodeId);
        node.set_rolename(owner);
        Node* screen = openScreen("GarrisonManagerLayer", node);
        m_oRobot.awaitReply();
        return screen;
    }
    /// Each row from its top down, with its button in brackets, but without how many and how strong they are.
    std::string describeRows() const {
        std::string rows;
        for (Node* row : m_oRobot.all(a<TableCell>())) {
            // Sorted by the negated height, then from left to right, as y grows upwards. Rounding
            // keeps one line together: heights of 40.2 and 39.8 both become -40.
            std::map<std::pair<float, float>, std::string> texts;
            // Finds the labels of all rows. isInside() below leaves those of this row.
            for (Node* node : m_oRobot.all(a<Label>().in(a<TableCell>()))) {
                const auto& text = dynamic_cast<Label&>(*node).getText();
                const bool isButton = dynamic_cast<MenuItem*>(node->getParent()) != nullptr;
                // Digits, spaces and punctuation all come before 'A', so "5,000" is dropped, and
                // so is an empty text. As unsigned char, the bytes of non-ASCII letters are above
                // 'A' and stay.
                const bool isNumber = std::ranges::all_of(text, [](unsigned char letter) { return letter < 'A'; });
                if (!node->isInside(row) || isNumber) continue;
                const Point place = node->toWorld(node->at(0.5f, 0.5f));
                texts[{-std::round(place.y), place.x}] = isButton ? "[" + text + "]" : text;
            }
            for (const auto& [place, text] : texts) rows += text + " ";
            rows += "\n";
        }
        return rows;
    }
    // Takes the has_ method of a payload, and so counts the requests that carry it.
    int countAsked(bool (args::*has)() const) const {
        return static_cast<int>(std::ranges::count_if(m_oServer.getRequests(), has));
    }
};

}  // namespace

TEST_F(GarrisonTest, AGuestIsSentHomeFromTheOwnCity) {
    open(kHome, "Maren");
    // At home only the guest has a button. The player's own troops are already where they belong.
    EXPECT_EQ(describeRows(),
              "First Riders Inside the wall Maren Your troop \nSwallows Outside the wall Maren Your troop \nQuarrymen "
              "[Send home] Edda "
              "Guest \n");
    EXPECT_TRUE(m_oRobot.sees("180")) << "of the guest nothing more is known";
    m_oServer.refuse("playerGarrisonTroopManage", 19000);
    tap(Sight("Send home").in(a<MenuItem>()));
    EXPECT_TRUE(m_oRobot.sees("Quarrymen")) << "a refusal leaves him there";
    m_oServer.mend("playerGarrisonTroopManage");
    m_oRobot.wait(3);
    // The refusal must leave the button working, so the same tap now succeeds.
    tap(Sight("Send home").in(a<MenuItem>()));
    EXPECT_FALSE(m_oRobot.sees("Quarrymen"));
    EXPECT_TRUE(m_oRobot.sees("The troop has been sent home.")) << m_oRobot.describeScreen();
    // Ten minutes for the way, after which the world must have the troop at Edda's place again.
    m_oRobot.wait(600);
    const auto& troops = findLord("Edda").getLogin().troopinfo();
    const auto quarrymen = std::ranges::find(troops, "Quarrymen", &TroopInfo::name);
    ASSERT_NE(quarrymen, troops.end());
    EXPECT_EQ(quarrymen->nodeid(), kEdda);
}

TEST_F(GarrisonTest, TheOwnTroopIsRecalledFromElsewhere) {
    // Comes first because it logs in anew, which the player needs to know of his Lancers. The
    // guests are told by the list itself.
    sendLancers();
    station("Edda", "Hammers", kTilda);
    station("Tilda", "Pickers", kTilda);
    open(kTilda, "Tilda");
    EXPECT_EQ(
        describeRows(),
        "Lancers [Recall] Maren Your troop \nHammers [Send home] Edda Guest \nPickers Inside the wall Tilda Guest \n");
    tap("Recall");
    EXPECT_TRUE(m_oRobot.sees("Your troop is on its way home.")) << m_oRobot.describeScreen();
    EXPECT_FALSE(m_oRobot.sees("Lancers"));
    // Still known to the model, but on its way.
    EXPECT_EQ(TroopHelper::getTroopByName("Lancers")->getStatus(), TroopStatus::Marching);
}

TEST_F(GarrisonTest, ARefusedListLeavesTheOwnTroops) {
    // Without the server's list the row can only come from the player's own troops, known since
    // his login.
    m_oServer.refuse("getPlayerGarrisonTroopInfo", 0);
    sendLancers();
    open(kTilda, "Tilda");
    EXPECT_EQ(describeRows(), "Lancers [Recall] Maren Your troop \n");
}

TEST_F(GarrisonTest, NobodyAsksAboutNoPlace) {
    open(0, "");
    EXPECT_EQ(describeRows(), "");
    // Place 0 is no place, so no request goes out at all.
    EXPECT_EQ(countAsked(&args::has_getplayergarrisontroopinfo), 0);
}

TEST_F(GarrisonTest, AllTextsHaveTheirPlace) {
    // A fourth row with a longer name, beside the three of the demo world.
    station("Osric", "The Black Company", kHome);
    everywhere(m_oRobot, "garrison", [&] { return open(kHome, "Maren"); });
}
