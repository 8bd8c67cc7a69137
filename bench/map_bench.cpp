// The region map, where a city stands on every cell: a frame while it is dragged and a hundred troops march, against
// the time that a frame has, and what it takes while nobody touches it.
#include "base/BMClock.h"
#include "base/NodeId.h"
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "map/MapScreens.h"
#include "model/DataModel.h"
#include "model/world/MarchInfo.h"
#include "net/Notices.h"
#include "net/Request.h"

namespace {

// Builds a region full of cities and marching troops and measures it while dragged and at rest.
// MapVisit fills the block table, replaces the server's map reply and has the map refreshed;
// forEachCell() gives the cells that tellOfCities() reports. drag() times its loop, whereas rest()
// records the figure that the visit returns. These two constants are the values of the software
// flag handed down to CityVisit.
constexpr bool kCard = false;
constexpr bool kSoftware = true;

/// Around the player's castle, as far as the server tells.
template <class Visit>
void forEachCell(const Visit& visit) {
    const NodePlace middle = resolve(getNodeIdOfMyCity());
    // 39 values of x by 43 of y make 1,677 cells, with the castle in the middle.
    for (int x = -19; x <= 19; ++x) {
        for (int y = -21; y <= 21; ++y) visit(combine(middle.land, middle.x + x, middle.y + y));
    }
}

void fillTables() {
    // The query counts n from 0 to 399 and lays out 20 by 20 nodes: n = 21 gives node 1001 and n =
    // 399 gives 19019. load() comes afterwards to take up the new rows.
    database().execute(
        "WITH RECURSIVE cell(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM cell WHERE n < 399) "
        "INSERT OR REPLACE INTO base_map_block(blockType, nodeId, nodeType, additionType, additionRate) "
        "SELECT 1, n / 20 * 1000 + n % 20, 1, 0, 500 FROM cell;");
    NodeMgr::sharedInstance().load();
}

args tellOfCities(args reply) {
    getMapInfo& map = *reply.mutable_getmapinfo();
    map.set_operatestatus(iSUCCESS);
    forEachCell([&map](int nodeId) {
        auto& city = *map.add_nodeinfo();
        city.set_nodeid(nodeId);
        city.set_nodetype(static_cast<int>(NodeType::City));
        city.set_roleid(nodeId);
        city.set_rolename("Lord " + std::to_string(nodeId % 1000));
        city.set_cityname("City " + std::to_string(nodeId % 1000));
        city.set_racetype(nodeId % 3);
        city.set_halllevel(1 + nodeId % 40);
        city.set_citystatus(0);
    });
    return reply;
}

void sendMarches() {
    auto& marches = DataModel::sharedInstance()->getMarchInfoArray();
    const NodePlace middle = resolve(getNodeIdOfMyCity());
    for (int i = 0; i < 100; ++i) {
        // Starts lie at x offsets from -3 to 2 and y offsets from -4 to 5; march 37 begins at -2,
        // -1.
        const int from = combine(middle.x - 3 + i % 6, middle.y - 4 + i / 10);
        const auto march = MarchInfo::create();
        march->setLandId(middle.land);
        march->setActionPath(std::to_string(from) + "," + std::to_string(from + 2001));
        march->setActionSpeed(1);
        // March i set out i seconds ago, so the hundred differ in how far they have come; the end
        // is so far off that none arrives.
        march->setMillisBegin(getMillisServer() - 1000 * i);
        march->setMillisEnd(INT64_MAX);
        marches.push_back(march);
    }
    post("event_reload_march_info");
}

/// All cities are there.
class MapVisit : public CityVisit {
public:
    // The comma runs registerMapScreens() before the base class gets the layer's name. The new
    // reply has to be in place before the refresh is posted; the wait then gives it time to
    // arrive.
    explicit MapVisit(bool software) : CityVisit((registerMapScreens(), "BattleMapLayer"), software) {
        fillTables();
        server().replace("getMapInfo", tellOfCities);
        post("event_refresh_by_force");
        robot().wait(1);
    }
};

template <bool software>
void drag(benchmark::State& state) {
    MapVisit visit(software);
    sendMarches();
    visit.lookAround();
    for ([[maybe_unused]] auto _ : state) visit.dragOn();
}

template <bool software>
void rest(benchmark::State& state) {
    MapVisit visit(software);
    visit.openNews();
    for ([[maybe_unused]] auto _ : state) state.counters[kSeconds] = visit.rest();
}

const Compare kMap("a full region map is dragged", 8.5, drag<kCard>, paintLayer);
const Compare kMapPlain("it is dragged without a graphics card", 2.5, drag<kSoftware>, paintLayer);
const Compare kRest("a full region map at rest, for a second", 85, rest<kCard>, paintLayer);
const Compare kRestPlain("it rests without a graphics card", 15, rest<kSoftware>, paintLayer);

}  // namespace
