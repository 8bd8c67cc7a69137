#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class Prize;
class Windfall;

/// What a battle has brought: a chest falls on a cloth and bursts open, money heaps up around it, and all prizes leap
/// out. They stand on one line, in whose middle this is, and nothing reaches higher than the room.
class Spoils final : public Node {
public:
    static Ref<Spoils> create(const Rewards& loot, Size room) { return make<Spoils>(loot, room); }
    bool init(const Rewards& loot, Size room);

    /// All is there at once. False if it was.
    bool hurry();
    /// Whoever touches a prize reads over all else what it is for, until the next touch. False if there is nothing new
    /// to read.
    bool explain(Point touched, Node& holder);

private:
    void spreadCloth(float width);
    void addPrizes(const Rewards& loot, Size room);
    /// Side by side, each as wide as its words need.
    void lineUp(float room);
    void addBeam(Point foot, float height);
    /// It falls from within the room, which is so high, and opens.
    void dropChest(Point place, float room);
    void unpack(Point mouth);
    void shake();

    bool m_bIsLanding = true;
    Windfall* m_pWindfall = nullptr;
    /// From the left on, with the first one among the others.
    std::vector<Prize*> m_vecPrizes;
    Prize* m_pFirst = nullptr;
    Prize* m_pExplained = nullptr;
};
