#pragma once

#include <map>

#include "base/Lifetime.h"

class Gift;
class Role;

/// Decides which of the top bar's buttons glow because something waits behind them.
class MenuEffects {
public:
    /// The gifts may be null as long as they are not known. A page of the welfare centre on which something turns out
    /// to wait is noted in them.
    void refresh(Gift* gift);
    /// Whether a button glows. One that isn't listed stays as it is.
    const std::map<int, bool>& getButtons() const { return m_mapButtons; }

    /// One of the activities has something for the player.
    inline static int& sm_iActivityRewards = ofSession(0);

private:
    static bool hasGift(Gift& gift, const Role& role);

    std::map<int, bool> m_mapButtons;
};
