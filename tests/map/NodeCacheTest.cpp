/*
 * Checks when the cache of map nodes asks the server for a neighbourhood, which records of the
 * answer it keeps, and how notices change them afterwards. look() plays the map's regular calls,
 * serve() puts a written answer in place of the server's and looks once, and describe() reads a
 * record back as text. The callback given to the cache counts changes in m_iChanges.
 */
#include "map/NodeCache.h"

#include <gmock/gmock.h>
#include <google/protobuf/text_format.h>

#include "base/NodeId.h"
#include "map/NodeStatus.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/world/WorldBoss.h"
#include "net/Notices.h"
#include "session/results/Occupiers.h"
#include "tests/DemoPlaces.h"
#include "tests/DemoPlayer.h"
#include "uikit/maps/ShownLand.h"

namespace {

// In land 2 this cell is node 2121136, and the neighbour's city lies six cells further along x.
constexpr Point kHomePlace{121, 136};
constexpr int kNeighboursCity = 2127136;
constexpr int kRebels = 2125137;

/// The cache of a map that shows Maren's land, and looks at it as often as the map does.
class NodeCacheTest : public DemoPlayer {
protected:
    void SetUp() override {
        DemoPlayer::SetUp();
        // requestMapData() gets a bare cell, so the land in the question comes from this global
        // value.
        ShownLand::sm_eLandType = 2;
        m_pCache = NodeCache::create({&m_oMap, [this] { ++m_iChanges; }});
    }

    void look(Point cell, float seconds = 0.25f) {
        // One call goes before each quarter of a second: the default gives one call, 2 seconds
        // give eight.
        for (float passed = 0; passed < seconds; passed += 0.25f) {
            m_pCache->requestMapData(cell);
            m_oRobot.wait(0.25f);
        }
    }
    std::vector<args> getAsked() const {
        std::vector<args> asked;
        std::ranges::copy_if(m_oServer.getRequests(), std::back_inserter(asked), &args::has_getmapinfo);
        return asked;
    }
    /// Answers as a server would that knows these nodes.
    void serve(const std::string& nodes) {
        // The nodes are captured by value because the server answers with this lambda after
        // serve() has returned.
        m_oServer.replace("getMapInfo", [nodes](args reply) {
            reply.mutable_getmapinfo()->set_operatestatus(iSUCCESS);
            EXPECT_TRUE(google::protobuf::TextFormat::MergeFromString(nodes, reply.mutable_getmapinfo())) << nodes;
            return reply;
        });
        // The cache must be due for a question here. Whoever serves a second time calls expire()
        // first, or the old records stay.
        look(kHomePlace);
    }
    std::string describe(int nodeId) const {
        const auto* node = m_pCache->getNodeInfoByNodeId(nodeId);
        return node != nullptr ? node->ShortDebugString() : "unknown";
    }

    Object m_oMap;
    int m_iChanges = 0;
    Ref<NodeCache> m_pCache;
};

}  // namespace

TEST_F(NodeCacheTest, AsksOnceForWhatLiesAround) {
    look(kHomePlace, 2);
    ASSERT_EQ(getAsked().size(), 1U);
    const args asked = getAsked()[0];
    EXPECT_THAT(asked.getmapinfo().inputmeta(), testing::ElementsAre("1001", "0", "2121136", "2121136"));
    EXPECT_EQ(m_pCache->getNodeInfoByNodeId(kNeighboursCity)->rolename(), "Osric");
    // Eight calls led to one answer, and the answer counts as one change.
    EXPECT_EQ(m_iChanges, 1);

    struct Step {
        Point cell;
        size_t count;
    };
    // A distance of 16 cells on one axis brings a new question. From 121, 136 the cell 136, 121 is
    // 15 away on both axes, but x = 137 is 16 away. Counted from 137, 121, y = 136 is still near
    // and y = 137 is not.
    for (const auto& [cell, count] : {Step{{136, 121}, 1}, {{137, 121}, 2}, {{137, 136}, 2}, {{137, 137}, 3}}) {
        look(cell);
        EXPECT_EQ(getAsked().size(), count) << cell.x << ", " << cell.y;
    }
    ShownLand::sm_eLandType = 1;
    post("event_refresh_wonder_names");
    // The cell is the same as in the last step, but it now belongs to land 1, hence 1137137.
    look({137, 137}, 1);
    ASSERT_EQ(getAsked().size(), 4U);
    EXPECT_EQ(getAsked()[3].getmapinfo().inputmeta(2), "1137137");
}

TEST_F(NodeCacheTest, AsksAgainWhenTheWorldBossComesAndWhenHeLeaves) {
    WorldBoss::sm_bIsBossTime = true;
    WorldBoss::sm_llBossTime = getMillisServer() + 5'000;
    WorldBoss::sm_llBossDuration = 5'000;
    // A round takes 3 + 2 seconds, so the rounds start at 0, 5 and 10 seconds: before the boss, as
    // he comes and as he leaves.
    for (const size_t count : {1, 2, 3}) {
        look(kHomePlace, 3);
        EXPECT_EQ(getAsked().size(), count);
        m_oRobot.wait(2);
    }
}

TEST_F(NodeCacheTest, AsksAgainAfterAPauseWhenNothingUsefulCame) {
    const std::pair<const char*, std::function<void()>> faults[] = {
        {"refused", [this] { m_oServer.refuse("getMapInfo", 77); }},
        {"lost", [this] { m_oServer.lose("getMapInfo"); }}};
    for (const auto& [name, spoil] : faults) {
        SCOPED_TRACE(name);
        // The second fault would otherwise meet the good answer that ended the first one, and
        // nothing would be asked.
        m_pCache->expire();
        const size_t before = getAsked().size();
        spoil();
        look(kHomePlace, 4);
        // Sixteen calls in 4 seconds bring one question, so a failure isn't repeated at once.
        EXPECT_EQ(getAsked().size(), before + 1);
        m_oServer.mend("getMapInfo");
        look(kHomePlace, 35);
        // Within the next 35 seconds one more question goes out, and its good answer stops further
        // ones.
        EXPECT_EQ(getAsked().size(), before + 2);
        EXPECT_NE(m_pCache->getNodeInfoByNodeId(kNeighboursCity), nullptr);
    }
}

TEST_F(NodeCacheTest, AFlightOverTheLandOnASlowConnectionEndsInKnownLand) {
    m_oServer.delay("getMapInfo", 3000);
    // Two cells per quarter of a second make 16 cells in 2 seconds, so the next question is due
    // before the answer to the last one, 3 seconds late, has come.
    for (int x = 20; x <= 220; x += 2) look({static_cast<float>(x), 136});
    look({121, 136}, 40);
    EXPECT_NE(m_pCache->getNodeInfoByNodeId(kNeighboursCity), nullptr);
    // The flight asks at x = 20, 36 and so on up to 212, which makes 13. The return to 121 is the
    // 14th.
    EXPECT_EQ(getAsked().size(), 14U) << "each 16 cells, and on the way back";
    EXPECT_EQ(m_pCache->getNodeInfoByNodeId(combine(2, 20, 136)), nullptr) << "what lies far away is forgotten";
}

TEST_F(NodeCacheTest, KeepsOnlyWholeRecords) {
    // In turn: a good record, a second one with the same id, one without a type, one without an
    // id, and a city without hallLevel. The first record of an id wins over the later one.
    serve(
        "nodeInfo { nodeId: 2121137 nodeType: 7 cityName: 'first' } "
        "nodeInfo { nodeId: 2121137 nodeType: 1 } "
        "nodeInfo { nodeId: 2121138 } "
        "nodeInfo { nodeType: 1 } "
        "nodeInfo { nodeId: 2121139 nodeType: 2 roleId: 5 roleName: 'x' cityName: 'y' raceType: 1 cityStatus: 0 }");
    EXPECT_EQ(describe(2121137), "nodeId: 2121137 nodeType: 7 cityName: \"first\"");
    EXPECT_EQ(describe(2121138), "unknown");
    EXPECT_EQ(describe(2121139), "unknown") << "nobody told the level of its hall";
}

TEST_F(NodeCacheTest, FollowsWhatHappensMeanwhile) {
    const std::string city = "nodeType: 2 roleId: 1004 roleName: 'Osric' cityName: 'Hold' raceType: 1 hallLevel: 9 ";
    const std::string nodes = "nodeInfo { nodeId: 2127136 " + city + "cityStatus: 8 occupyName: 'Maren' } " +
                              "nodeInfo { nodeId: 2125137 nodeType: 7 }";
    struct News {
        NoticeWith<int> event;
        int node;
        std::string expected;
    };

    // The status is a sum of flags: burning adds 4 to 8 and gives 12, chaos adds 1 and gives 9.
    // Only rebels of type 7 turn into a village of type 1; a city keeps its type 2.
    const News news[] = {
        {"event_add_burning", kNeighboursCity, "cityStatus: 12"},
        {"event_rm_burning", kNeighboursCity, "cityStatus: 8"},
        {"event_change_status_chaos", kNeighboursCity, "cityStatus: 9"},
        {"event_change_status_chaos", kRebels, "nodeId: 2125137 nodeType: 7"},
        {"event_turn_rebel_to_village", kRebels, "nodeId: 2125137 nodeType: 1"},
        {"event_turn_rebel_to_village", kNeighboursCity, "nodeType: 2"},
    };
    for (const auto& [event, node, expected] : news) {
        SCOPED_TRACE(event.getName());
        m_pCache->expire();
        serve(nodes);
        // The answer itself has counted as a change, so the count starts anew before the notice.
        m_iChanges = 0;
        post(event, node);
        EXPECT_THAT(describe(node), testing::HasSubstr(expected));
        // The map is told once for each notice, even where the type of the node stays as it was.
        EXPECT_EQ(m_iChanges, 1);
    }
    post("event_change_self_name", NameChange{"Maren", "Mara"});
    EXPECT_THAT(describe(kNeighboursCity), testing::HasSubstr("occupyName: \"Mara\""));
    post("event_rm_occupy_info", kNeighboursCity);
    EXPECT_THAT(describe(kNeighboursCity), testing::Not(testing::HasSubstr("occupyName")));
}

TEST_F(NodeCacheTest, KnowsWhoHoldsANode) {
    getMyRole()->setAllianceName("Dawn Watch");
    getMyRole()->setAllianceId(9001);
    serve("nodeInfo { nodeId: 2125137 nodeType: 7 }");
    changeOccupier({kRebels, "Edda", "Dawn Watch"});
    const auto* rebels = m_pCache->getNodeInfoByNodeId(kRebels);
    EXPECT_EQ(rebels->nodetype(), 1);
    EXPECT_EQ(rebels->occupyname() + " of " + rebels->alliancename(), "Edda of Dawn Watch");
    // The change names an alliance without its id. The id is filled in when the name is that of
    // her own alliance and is 0 for another one.
    EXPECT_EQ(rebels->occupyroleallianceid(), 9001);
    changeOccupier({kRebels, "Osric", "Iron Oath"});
    EXPECT_EQ(rebels->occupyname() + " of " + rebels->alliancename(), "Osric of Iron Oath");
    EXPECT_EQ(rebels->occupyroleallianceid(), 0);
    changeOccupier({kRebels, "", ""});
    // An empty name clears the holder and his alliance, but the village doesn't turn back into
    // rebels.
    EXPECT_EQ(describe(kRebels), "nodeId: 2125137 nodeType: 1");

    changeOccupier({2050049, "Osric", ""});
    EXPECT_EQ(m_pCache->getNodeInfoByNodeId(2050049)->nodetype(), 3) << "the tables know it as a wonder";
    EXPECT_EQ(m_pCache->getNodeInfoByNodeId(2050049)->citystatus(), 2);
    changeOccupier({1050049, "Osric", ""});
    changeOccupier({2050050, "", ""});
    // No record arises for a node of land 1 while land 2 is shown, nor for an unknown node that
    // nobody holds.
    EXPECT_EQ(describe(1050049) + describe(2050050), "unknownunknown");
}

TEST_F(NodeCacheTest, TheOwnCityLeavesNothingWhereItStood) {
    look(kHomePlace);
    ASSERT_NE(describe(kHome), "unknown");
    // The city gets its new node before the notice goes out, as the notice carries only the new
    // id.
    getMyCity()->setNodeId(2131136);
    post("event_refresh_move_my_city", 2131136);
    EXPECT_EQ(describe(kHome), "unknown");
    look({131, 136}, 1);
    // The new place is 10 cells away, which alone would bring no question. The move makes the
    // cache ask again.
    EXPECT_EQ(getAsked().size(), 2U);
}
