/*
 * Checks how a place on the map looks to the player: whose colours it bears, its picture, name and
 * flag, and which states still last. The fixture turns a line of protobuf text into a node and
 * hands it to getNodeLook, so a test only spells out the fields it is about. Friend and foe come
 * from shared state, so the role's alliance and the enemies in DataModel have to be set before a
 * look is taken. The last test asks getNodeRecord instead.
 */
#include "map/NodeLook.h"

#include <google/protobuf/text_format.h>

#include "base/NodeType.h"
#include "map/NodeRecord.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/world/Enemy.h"
#include "tests/DemoPlayer.h"
#include "uikit/TextLook.h"

namespace {

class NodeLookTest : public DemoPlayer {
protected:
    static NodeLook look(int nodeId, const std::string& fields) {
        // The id is set after parsing, because the parser clears the message first and would wipe
        // it.
        NodeCache::NodeInfo node;
        EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(fields, &node)) << fields;
        node.set_nodeid(nodeId);
        return getNodeLook(nodeId, &node);
    }
    // Sets both id and name, since a foe is known by either: the red city below has only his
    // roleId, the red village only his name.
    static void declareWar(int64_t roleId, const std::string& name) {
        const auto enemy = Enemy::create();
        enemy->setRoleId(roleId);
        enemy->setRoleName(name);
        enemy->setIsValidated(true);
        DataModel::sharedInstance()->add(enemy);
    }
};

}  // namespace

TEST_F(NodeLookTest, ColoursTellFriendAndFoe) {
    getMyRole()->setAllianceId(9001);
    getMyRole()->setAllianceName("Dawn Watch");
    declareWar(7, "Osric");
    const std::string city = "nodeType: 2 raceType: 2 hallLevel: 12 cityName: 'Hold' ";
    struct City {
        int node;
        std::string fields;
        FlagType side;
        const char* flag;
    };
    // The side follows the owner and the flag follows the occupier. In the first case the owner is
    // 1001, so the side is Blue although Osric holds the city, and without an occupyName there is
    // no flag.
    for (const auto& [node, fields, side, flag] :
         {City{2121136, "roleId: 1001 occupyName: 'Osric'", FlagType::Blue, "zhanlingqizhihong.png"},
          {2127136, "roleId: 5 allianceName: 'Dawn Watch'", FlagType::Green, nullptr},
          {2127136, "roleId: 7 occupyName: 'Edda' occupyRoleAllianceId: 9001", FlagType::Red, "zhanlingqizhilv.png"},
          {2127136, "roleId: 8 occupyName: 'x' occupyRoleAllianceId: 4", FlagType::Yellow, "zhanlingqizhihuang.png"},
          {2127136, "roleId: 8", FlagType::Yellow, nullptr}}) {
        const NodeLook shown = look(node, city + fields);
        EXPECT_EQ(shown.side, side) << fields;
        EXPECT_EQ(std::string(shown.flag != nullptr ? shown.flag : ""), flag != nullptr ? flag : "") << fields;
        EXPECT_EQ(std::string(shown.picture), "battle_city_sidrath.png");
        EXPECT_EQ(shown.level, 12);
    }
}

TEST_F(NodeLookTest, WhatThePlayerHasConqueredHasHisRoofs) {
    // Role 8 owned a yellow city above. Here the occupier's name alone makes it Blue and changes
    // the picture, although raceType is still 2.
    const NodeLook taken = look(2127136, "nodeType: 2 raceType: 2 hallLevel: 12 roleId: 8 occupyName: 'Maren'");
    EXPECT_EQ(taken.side, FlagType::Blue);
    EXPECT_STREQ(taken.picture, "battle_city_corvane.png");
}

TEST_F(NodeLookTest, TheDawnTowerStandsAgainOnceItIsWonBack) {
    constexpr int kTower = 1190169;
    getMyRole()->setAllianceId(9001);
    // The space at the end keeps the number apart from the field name joined to it.
    const std::string tower = "nodeType: 3 ";
    EXPECT_FALSE(look(kTower, tower).isWonBack);
    EXPECT_FALSE(look(kTower, tower + "occupyName: 'Lord Varn'").isWonBack);
    EXPECT_TRUE(look(kTower, tower + "occupyName: 'Maren'").isWonBack);
    EXPECT_TRUE(look(kTower, tower + "occupyName: 'Tilda' occupyRoleAllianceId: 9001").isWonBack);
}

TEST_F(NodeLookTest, AHeldVillageHasTheColourOfItsLord) {
    declareWar(7, "Osric");
    for (const auto& [holder, side] : {std::pair{"Maren", FlagType::Blue},
                                       {"Osric", FlagType::Red},
                                       {"x", FlagType::Yellow},
                                       {"", FlagType::Yellow}})
        EXPECT_EQ(look(2118135, std::string("nodeType: 1 occupyName: '") + holder + "'").side, side) << holder;
}

TEST_F(NodeLookTest, WhatHasAnEndGoesThen) {
    // Both ends are moments on the server's clock, one second ahead, so the wait of 1.1 seconds
    // passes them. Burning and shielded have no end here and stay.
    const std::string later = std::to_string(getMillisServer() + 1000);
    const std::string fields = "nodeType: 2 cityStatus: 20 endProtectTime: " + later + " endConfusionTime: " + later;
    NodeLook shown = look(2127136, fields);
    EXPECT_TRUE(shown.isProtected && shown.isConfused && shown.isBurning && shown.isShielded);
    m_oRobot.wait(1.1f);
    shown = look(2127136, fields);
    EXPECT_FALSE(shown.isProtected || shown.isConfused);
    EXPECT_TRUE(shown.isBurning && shown.isShielded);
}

TEST_F(NodeLookTest, PlacesLookAsTheTablesTell) {
    struct Place {
        int node;
        const char* fields;
        const char* picture;
        const char* name;
    };
    // One id serves several types, so these looks come from the type and not from the place.
    constexpr int kNowhere = 2121135;
    for (const auto& [node, fields, picture, name] :
         {Place{2050049, "nodeType: 3", "battle_miracle.png", "River Throne"},
          {2050049, "nodeType: 5", "battle_miracle.png", "River Throne"},
          {kNowhere, "nodeType: 7", "battle_panjunyingdi.png", "Rebel Camp"},
          {kNowhere, "nodeType: 1", "battle_village_20.png", ""},
          {kNowhere, "nodeType: 8", "", ""}}) {
        const NodeLook shown = look(node, fields);
        EXPECT_EQ(std::string(shown.picture != nullptr ? shown.picture : ""), picture) << fields;
        EXPECT_EQ(shown.name, name) << fields;
    }
    EXPECT_EQ(getNodeLook(kNowhere, nullptr), NodeLook{});
}

TEST_F(NodeLookTest, MissionsKnowRebelsAndOresByTheirNames) {
    NodeCache::NodeInfo node;
    node.set_nodeid(2121135);
    node.set_nodetype(static_cast<int>(NodeType::RebelCamp));
    node.set_cityname("Hideout");
    // The name from the tables wins over the node's own "Hideout".
    EXPECT_EQ(getNodeRecord(node.nodeid(), &node)->cityname(), "Rebel Camp");
    node.set_nodetype(static_cast<int>(NodeType::Diamond));
    EXPECT_FALSE(getNodeRecord(node.nodeid(), &node)) << "the tables know no ore there";
}
