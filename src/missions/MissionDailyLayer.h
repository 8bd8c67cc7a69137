#pragma once

#include "engine/scene/Layer.h"
#include "model/guide/Mission.h"

class Label;
class MenuItem;
class RowList;
class TableCell;

/// The missions of the day: what each asks for and brings, and how far the player is.
class MissionDailyLayer final : public Layer {
public:
    static Ref<MissionDailyLayer> create(Size size) { return make<MissionDailyLayer>(size); }
    bool init(Size size);

private:
    void reqDailyMission();
    void respDailyMission(int status);
    /// Another day brings other missions, also while the window is open.
    void checkDay(float seconds);
    void initScrollView();
    void createItem(TableCell* row, int index);
    bool haveSameRewards() const;
    /// Above the list, once for all.
    void showCommonRewards();

    void callGetDailyReward(const Ref<Mission>& mission);
    /// What he has claimed flies home together.
    void showGains();
    /// Claims all when they are finished, and finishes them before.
    void callAll();
    void callOneKeyFinish();
    int64_t getPriceOfAll() const;
    /// Rewards wait for one tap, and nothing has to be paid for.
    bool canTakeAll() const;
    /// Only for the price that he has agreed to.
    void reqOneKeyFinish(int64_t price);

    /// Those that can be claimed come first.
    std::vector<Ref<Mission>> m_vecMissions;
    /// Of the last answer.
    int64_t m_lDay = 0;
    RowList* m_pList = nullptr;
    /// How many are done, with its caption.
    Node* m_pProgress = nullptr;
    Label* m_pStatus = nullptr;
    Label* m_pNothing = nullptr;
    Label* m_pRewardsWord = nullptr;
    Node* m_pRewards = nullptr;
    MenuItem* m_pFinishAll = nullptr;
    /// What they bring, beside that button.
    Label* m_pAbout = nullptr;
    bool m_bApplyClick = true;
    bool m_bIsAsking = false;
    /// He wants to finish all as soon as it is known how many there are.
    bool m_bFinishesAll = false;
    /// One after the other.
    bool m_bClaimsAll = false;
    /// Until he has seen what they bring, nothing else is told: a new level comes after it.
    Node* m_pClaim = nullptr;
    /// Gained with them, and not shown yet.
    int64_t m_iCoins = 0;
    int64_t m_iExperience = 0;
};
