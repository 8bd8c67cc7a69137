#pragma once

#include "engine/scene/Node.h"

class ResTagLayer;

/// How many coins the player has, where he levies them. They fly there from the treasure
/// chest, and it counts up.
class Till final : public Node {
public:
    static Ref<Till> create() { return make<Till>(); }
    bool init() override;

    /// It counts nothing before the coins have come.
    void hold();
    /// So many more, which the player has already, out of the chest that stands there in its parent; over all of the
    /// screen.
    void pour(int coins, Point chest, Node& screen);

private:
    void count();

    ResTagLayer* m_pCoins = nullptr;
    int64_t m_lShown = 0;
    /// Until it shows all there are.
    int m_iSteps = 0;
};
