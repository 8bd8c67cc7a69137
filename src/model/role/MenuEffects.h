#pragma once

#include <map>
#include <vector>

class Gift;
class Role;

/// Decides which of the top bar's buttons glow because something waits behind them.
class MenuEffects {
public:
    /// Reads what the gifts take.
    MenuEffects();

    /// The gifts may be null as long as they are not known. A page of the welfare centre on which something turns out
    /// to wait is noted in them.
    void refresh(Gift* gift);
    /// Whether a button glows. One that isn't listed stays as it is.
    const std::map<int, bool>& getButtons() const { return m_mapButtons; }

private:
    bool hasGift(Gift& gift, const Role& role) const;

    /// The liveness for each box, the lord's levels and the numbers of invited players that earn a gift.
    std::vector<int> m_vecLivenessDemands;
    std::vector<int> m_vecGiftLevels;
    std::vector<int> m_vecInviteCounts;
    std::map<int, bool> m_mapButtons;
};
