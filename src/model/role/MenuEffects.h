#pragma once

#include <vector>

class Gift;
class Role;
class TopBarFace;

/// Decides which of the top bar's buttons glow because something waits behind them.
class MenuEffects {
public:
    /// Reads what the gifts take.
    MenuEffects();

    /// The gifts may be null as long as they are not known. A page of the welfare centre on which something turns out
    /// to wait is noted in them.
    void refresh(TopBarFace& topBar, Gift* gift) const;

private:
    bool hasGift(Gift& gift, const Role& role) const;

    /// The liveness for each box, the lord's levels and the numbers of invited players that earn a gift.
    std::vector<int> m_vecLivenessDemands;
    std::vector<int> m_vecGiftLevels;
    std::vector<int> m_vecInviteCounts;
};
