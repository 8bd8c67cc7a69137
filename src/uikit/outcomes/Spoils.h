#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class Prize;
class Windfall;

/// What a battle has brought: the first prize lands hard, money rains and heaps up below it, and the others fly out of
/// it. All stand on one line, in whose middle this is, and nothing reaches higher than the room.
class Spoils final : public Node {
public:
    static Ref<Spoils> create(const Rewards& loot, Size room) { return make<Spoils>(loot, room); }
    bool init(const Rewards& loot, Size room);

    /// All is there at once. False if it was.
    bool hurry();
    /// To a place of this node.
    void flyHome(Point home, float seconds);

private:
    void addPrizes(const Rewards& loot, Size room);
    void land();
    void shake();

    bool m_bIsLanding = true;
    Windfall* m_pWindfall = nullptr;
    /// The first one among the others, where it stands.
    std::vector<Prize*> m_vecPrizes;
    Prize* m_pFirst = nullptr;
};
