#pragma once

#include <algorithm>

#include "model/Field.h"
#include "model/ModelTypes.h"

/// A lord: the player, or another one that a screen shows.
class Role : public Object {
public:
    static Ref<Role> create() { return Ref<Role>::adopt(new Role); }

    /// Owns the supreme card.
    FIELD(bool, HasZhiZunCard)
    /// Leads an alliance that is lord of a land.
    FIELD(bool, IsShuHu)
    /// The land that the alliance is lord of: 1 to 3, 0 for none.
    FIELD(int, ZhuHouType)
    FIELD(int64_t, Id)
    FIELD(std::string, Name)
    FIELD(int, Level)
    /// Earned by recharging.
    FIELD(int, VipLevel)
    /// Granted above the earned one.
    FIELD(int, ExpVipLevel)
    FIELD(::SexType, SexType)
    FIELD(::RaceType, RaceType)
    /// Within the level.
    FIELD(int, Experience)
    /// Diamonds.
    FIELD(int64_t, Money)
    FIELD(int64_t, Coin)
    FIELD(int64_t, Power)
    /// Gained in all; costs never lower it.
    FIELD(int64_t, ExploitAnd)
    FIELD(int64_t, Exploit)
    FIELD(int, Rank)
    /// 0 for none.
    FIELD(int64_t, AllianceId)
    FIELD(std::string, AllianceName)
    /// His grade there: 1 the leader, down to 5; 0 as long as it isn't known.
    FIELD(int, GradeId)
    FIELD(bool, IsOnline)
    FIELD(int, SoulCount)
    /// In all.
    FIELD(int, RechargedDiamond)
    FIELD(std::string, InviteNo)
    /// Diamonds spent so far on the first pool of the treasure draw, and below on the second.
    FIELD(int, CurrFolkLotCosts)
    FIELD(int, CurrKindomLotCosts)
    /// Server milliseconds.
    FIELD(int64_t, LastWorshipTime)
    /// How long a returning player was away; 0 for others.
    FIELD(int, BackGameDays)
    FIELD(int, CityCount)
    FIELD(int, HeroCount)

    Role();

    /// What he is granted goes by the higher one.
    int getVipInForce() const { return std::max(getVipLevel(), getExpVipLevel()); }

    void addTitle(int title);
    void removeTitle(int title);
    void removeTitles() { m_vecTitles.clear(); }
    bool isTitle(int title) const;

private:
    std::vector<int> m_vecTitles;
};
