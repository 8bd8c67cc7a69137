#pragma once

#include <cstdint>
#include <limits>
#include <set>

#include "engine/scene/Layer.h"

/// Calls others to a battle in which the player takes part: the world, his alliance, his friends, or all members by
/// mail. A screen holds one, and opens its four buttons beside what stands for the battle.
///
///     m_oCalls.open(*m_pCall, {.nodeId = m_iNodeId, .isAttack = true, .begin = m_lFightTime});
class BattleCalls {
public:
    explicit BattleCalls(Layer* screen) : m_pScreen(screen) {}

    struct Battle {
        int nodeId = 0;
        bool isAttack = false;
        /// From then on it is too late.
        int64_t begin = std::numeric_limits<int64_t>::max();
    };
    void open(const Node& beside, const Battle& battle);
    bool isCalled() const { return !m_setCalled.empty(); }
    /// Each call can be made again.
    void forget() { m_setCalled.clear(); }

private:
    void call(int type);

    Layer* m_pScreen;
    Battle m_oBattle;
    /// Those that were answered.
    std::set<int> m_setCalled;
};
