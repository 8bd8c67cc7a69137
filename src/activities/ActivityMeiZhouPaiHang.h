#pragma once

#include <vector>

#include "activities/ActivityCSUILayer.h"

class getWeekRanking;

/// The ranking of the week: what each rank wins, the player's own one, and its reward. It is shown as a list, or with
/// its prizes in front.
class ActivityMeiZhouPaiHang final : public ActivityCSUILayer {
public:
    enum class Look : uint8_t { List, Prizes };
    static Ref<ActivityMeiZhouPaiHang> create() { return make<ActivityMeiZhouPaiHang>(Look::List); }
    static Ref<ActivityMeiZhouPaiHang> createPrizes() { return make<ActivityMeiZhouPaiHang>(Look::Prizes); }
    bool init(Look look);

private:
    void reqGetInfo() override;
    /// Ranks with the same reward.
    struct WeekRankItem {
        /// "4-10", or one rank.
        std::string ranking;
        int rank = 0;
        int lastRank = 0;
        Rewards rewards;
    };

    void respGetRankList(const getWeekRanking& week);
    void readBands(const getWeekRanking& week);
    void initRankList();
    void addRow(const WeekRankItem& band);
    bool canClaim() const;
    void setGetRewardBtnState();
    void updateTime(int64_t left);
    void callClaim();
    void respGetRankReward(int status, const Rewards& rewards);

    Look m_eLook = Look::List;
    std::vector<WeekRankItem> m_vecBands;
    int m_iRank = 0;
    int64_t m_lEndMillis = 0;
    bool m_bWaits = false;
};
