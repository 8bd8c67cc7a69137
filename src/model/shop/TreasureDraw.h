#pragma once

#include <vector>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"
#include "model/Field.h"
#include "model/shop/Reward.h"

class getLotteryConfigInfo;

/// The two wheels of the treasure draw.
enum class Pool : uint8_t { Folk, Kingdom };
inline constexpr int kPrizesOfPool = 16;
/// The server's answer to a draw that the player doesn't have.
inline constexpr int kNoDrawsLeft = 11001;

struct DrawPrice {
    int one;
    int ten;
};
constexpr DrawPrice getDrawPrice(Pool pool) {
    return pool == Pool::Folk ? DrawPrice{5, 40} : DrawPrice{30, 240};
}

/// The treasure draw: what can be won, what draws cost, and drawing. The player can choose not to be asked again before
/// he pays for a wish, or for ten draws at once from one of the two pools.
class TreasureDraw : public Object, public SessionSingleton<TreasureDraw> {
public:
    FIELD(bool, ShopWish, true)
    FIELD(bool, TenFlok, true)
    FIELD(bool, TenKing, true)

    /// Asks once in a session what can be won.
    void reqPrizes(const Callback<int>& answered);
    bool isKnown() const { return !m_vecPrizes.empty(); }
    /// By its place on the wheel, from 0 on. The kingdom gives double while that is so.
    Reward getPrize(Pool pool, int cell) const;
    /// All prizes of the wheel, the finest first.
    Rewards listFinest(Pool pool) const;

    // How often the player can still draw today.

    /// Draws that cost nothing: those of the day, and those that he has earned with the diamonds he has spent.
    int getDailyDraws(Pool pool) const;
    int getEarnedDraws(Pool pool) const;
    int getFreeDraws(Pool pool) const { return getDailyDraws(pool) + getEarnedDraws(pool); }
    /// Those that he may pay for on one day, and what is left of them.
    int getMostDraws(Pool pool) const;
    int getDrawsLeft(Pool pool) const;

    /// Begins anew with the draws that are counted here: a refusal hides those of the day only until the screen closes.
    void forgetRefusal() { m_lDrawnOut = -1; }

    /// On the way to the next draw that is earned: the diamonds spent, and how many it takes. The second is 0 where
    /// none can be earned.
    struct Saving {
        int spent;
        int needed;
    };
    Saving getSaving(Pool pool) const;

    /// The kingdom's prizes count twice.
    FIELD(bool, IsDoubled)

    // The prizes are the player's when the function hears which cells have won. There are none when the answer makes no
    // sense.

    using Won = Callback<int, std::vector<int>>;
    void drawOne(Pool pool, const Won& answered);
    void drawTen(Pool pool, const Won& answered);

    // The diamonds that earn a draw from each pool.

    inline static int& sm_iFolkFreeDiamondCount = ofSession(0);
    inline static int& sm_iKindomFreeDiamondCount = ofSession(0);

private:
    Won noticeRefusal(Pool pool, const Won& answered);
    int takePrizes(const getLotteryConfigInfo& config);
    std::vector<int> readCells(Pool pool, const std::vector<int>& ids) const;
    void give(Pool pool, const std::vector<int>& cells) const;

    /// First the folk's, then the kingdom's.
    Rewards m_vecPrizes;
    /// The day on which the server said that no draws are left.
    int64_t m_lDrawnOut = -1;
};
