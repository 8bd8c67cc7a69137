#pragma once

#include <map>

#include "base/Lifetime.h"

class Gift;
class Role;

/// Knows how much waits behind each of the top bar's buttons.
class MenuEffects {
public:
    /// The gifts may be null as long as they are not known. A page of the welfare centre on which something turns out
    /// to wait is noted in them.
    void refresh(Gift* gift);
    /// A button with something glows. One that isn't listed stays as it is.
    const std::map<int, int>& getButtons() const { return m_mapButtons; }

    /// So many activities have something for the player.
    inline static int& sm_iActivityRewards = ofSession(0);

private:
    /// On how many pages of the welfare centre something waits.
    static int countGifts(Gift& gift, const Role& role);

    std::map<int, int> m_mapButtons;
};
