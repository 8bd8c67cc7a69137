#pragma once

#include <array>
#include <unordered_map>

#include "base/NodeType.h"

/// What stands on a cell before any player acts.
struct StaticNode {
    NodeType nodeType{};
    int additionType = 0;
    int additionRate = 0;
};

/// The cells of the world map as they ship. Each land is cut into blocks of 20 × 20 cells; each block is of a kind, and
/// each kind has one table of the cells inside a block.
class NodeMgr {
public:
    /// Loaded on first use.
    static NodeMgr& sharedInstance();
    void load();

    /// Null where nothing stands. Valid as long as the program runs.
    const StaticNode* getNodeInfo(int x, int y) const;
    const StaticNode* getNodeInfo(int nodeId) const;
    /// The same for the map of the war training.
    const StaticNode* getNodeInfoEx(int x, int y) const;
    /// Whether the cell belongs to the ground that a wonder covers.
    bool isInWonder(int x, int y) const;
    bool canAttackWonder(int x, int y) const;

private:
    using Cells = std::unordered_map<int, StaticNode>;

    /// As the tables number them.
    enum Kind { Unlisted = 0, Ordinary = 1, SmallWonder = 2, LargeWonder = 3, Training = 4 };

    static Cells readCells(Kind kind);
    int getKind(int x, int y) const;
    const StaticNode* findIn(Kind kind, int x, int y) const;

    std::array<Cells, Training + 1> m_arrCells;
    /// Blocks that are not listed are ordinary.
    std::unordered_map<int, int> m_mapBlocks;
};
