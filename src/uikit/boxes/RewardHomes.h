#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class Purse;

/// Where things are kept that the player has gained: a bar counts them, or a purse where he sees none.
class RewardHomes {
public:
    /// A purse stands on the flight, with all that the player has of it.
    RewardHomes(Node& flight, const Rewards& rewards);

    /// Whether the player sees the bar that counts his money: some windows reach up to the window's head.
    static bool isBarThere();

    /// Whether he sees where it goes.
    bool isKept(const Reward& reward) const;
    /// On the flight. What nobody counts rises from its place and fades.
    Point find(const Reward& reward, Point place) const;
    /// What leaps out stays below what counts it, or high above a purse at the window's foot.
    float getHighest() const;

    /// Null where bars count all.
    Purse* getPurse() const { return m_pPurse; }

private:
    void addPurse(const Rewards& rewards);
    const Node* findPlace(const Reward& reward) const;
    /// What the player has of it may stand in the bar with the page's title.
    const Node* findBehindTitle(const Reward& reward) const;

    Node& m_rFlight;
    Purse* m_pPurse = nullptr;
    /// Of the page on which a purse counts.
    Weak<Node> m_pTitle;
};
