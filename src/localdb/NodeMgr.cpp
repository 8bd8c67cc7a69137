/*
 * Answers what stands on a cell of the world map from tables read once out of the database. A
 * coordinate is split into its block and its place inside the block: the block decides the kind,
 * the kind decides the table, and the place is the key in it. Which cells a wonder covers, and
 * which of them can be attacked, comes from the fixed lists here instead of the database.
 */
#include "localdb/NodeMgr.h"

#include <algorithm>
#include <iterator>

#include "base/NodeId.h"
#include "localdb/DBConnector.h"

namespace {

constexpr int kBlockSize = 20;
constexpr int kTrainingBlock = 2002;

/// A cell inside a block, by its place there.
struct Cell {
    int x;
    int y;
    bool attackable;
};
constexpr Cell kSmallWonder[] = {{8, 8, true},   {10, 7, true},  {13, 8, false},
                                 {12, 10, true}, {10, 11, true}, {7, 10, false}};
constexpr Cell kLargeWonder[] = {{7, 9, true},   {10, 6, true},   {13, 9, true},   {10, 11, true},
                                 {5, 8, false},  {6, 5, false},   {9, 4, false},   {13, 6, false},
                                 {15, 9, false}, {14, 12, false}, {11, 13, false}, {7, 12, false}};

/// Blocks begin behind the cells whose coordinates they divide: block 1 covers 1 to 20.
int getBlock(int x, int y) {
    // Division rounded up: 20 gives 1 and 21 gives 2.
    const auto block = [](int place) { return place / kBlockSize + (place % kBlockSize != 0 ? 1 : 0); };
    return combine(block(x), block(y));
}

// The last cell of a block has place 0, not 20: x = 40 lies in block 2 at place 0. The node ids in
// the tables have to follow this.
int getPlaceInBlock(int x, int y) {
    return combine(x % kBlockSize, y % kBlockSize);
}

template <size_t N>
const Cell* findCell(const Cell (&cells)[N], int x, int y) {
    const auto* found = std::find_if(std::begin(cells), std::end(cells), [x, y](const Cell& cell) {
        return cell.x == x % kBlockSize && cell.y == y % kBlockSize;
    });
    return found != std::end(cells) ? found : nullptr;
}

}  // namespace

NodeMgr& NodeMgr::sharedInstance() {
    static NodeMgr* manager = [] {
        auto* made = new NodeMgr;
        // Runs once, at the first call, so the database has to be open by then.
        made->load();
        return made;
    }();
    return *manager;
}

// The pointers that the lookups return lead into these maps, so they hold only until the next
// load.
void NodeMgr::load() {
    for (const Kind kind : {Ordinary, SmallWonder, LargeWonder, Training}) m_arrCells[kind] = readCells(kind);
    m_mapBlocks.clear();
    Statement rows = database().query("SELECT blockId,blockType FROM base_map_outline WHERE land=0;");
    while (rows.next()) m_mapBlocks.emplace(rows.getInt(0), rows.getInt(1));
}

NodeMgr::Cells NodeMgr::readCells(Kind kind) {
    Cells cells;
    Statement rows = database().query(
        "SELECT nodeId,nodeType,additionType,additionRate FROM base_map_block WHERE blockType=?;", {kind});
    while (rows.next()) {
        cells.emplace(rows.getInt(0),
                      StaticNode{static_cast<NodeType>(rows.getInt(1)), rows.getInt(2), rows.getInt(3)});
    }
    return cells;
}

int NodeMgr::getKind(int x, int y) const {
    const auto found = m_mapBlocks.find(getBlock(x, y));
    return found != m_mapBlocks.end() ? found->second : Unlisted;
}

const StaticNode* NodeMgr::findIn(Kind kind, int x, int y) const {
    const Cells& cells = m_arrCells[kind];
    const auto found = cells.find(getPlaceInBlock(x, y));
    return found != cells.end() ? &found->second : nullptr;
}

const StaticNode* NodeMgr::getNodeInfo(int x, int y) const {
    const int kind = getKind(x, y);
    // Only blocks without a kind fall back to the ordinary table. The check after this also keeps
    // the cast below within the array, since the number comes from the database.
    if (kind == Unlisted) return findIn(Ordinary, x, y);
    if (kind != SmallWonder && kind != LargeWonder) return nullptr;
    return findIn(static_cast<Kind>(kind), x, y);
}

const StaticNode* NodeMgr::getNodeInfo(int nodeId) const {
    const NodePlace place = resolve(nodeId);
    return getNodeInfo(place.x, place.y);
}

const StaticNode* NodeMgr::getNodeInfoEx(int x, int y) const {
    // The outline isn't asked here: outside the training block even a wonder's cells are looked up
    // as ordinary ones.
    return findIn(getBlock(x, y) == kTrainingBlock ? Training : Ordinary, x, y);
}

bool NodeMgr::isInWonder(int x, int y) const {
    const int kind = getKind(x, y);
    if (kind == SmallWonder) return findCell(kSmallWonder, x, y) != nullptr;
    return kind == LargeWonder && findCell(kLargeWonder, x, y) != nullptr;
}

bool NodeMgr::canAttackWonder(int x, int y) const {
    const int kind = getKind(x, y);
    const Cell* cell = kind == SmallWonder   ? findCell(kSmallWonder, x, y)
                       : kind == LargeWonder ? findCell(kLargeWonder, x, y)
                                             : nullptr;
    // Being part of the wonder isn't enough. Cell (33, 28) has place (13, 8); in a small wonder it
    // is covered ground, but its flag is false.
    return cell != nullptr && cell->attackable;
}
