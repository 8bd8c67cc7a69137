#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/shop/Reward.h"

class GroovedBar;
class Label;
class MenuItem;

/// The event that rewards who recharges enough today: it leads to the shop, or gives the reward.
class DailyRechargeEventLayer final : public Layer {
public:
    /// Null while there is no event.
    static Ref<DailyRechargeEventLayer> create() { return make<DailyRechargeEventLayer>(); }
    bool init() override;

private:
    void showOffer();
    void addDemand(Node* plate);
    void addProgress();
    void addTimeLeft(Node* plate);
    void refresh();

    void callRecharge();
    void callGetEventAward();
    void respEventAward(int status, const Rewards& rewards);

    Node* m_pPanel = nullptr;
    /// The offer, and when it ends.
    Node* m_pOffer = nullptr;
    int64_t m_lEnd = 0;
    GroovedBar* m_pProgress = nullptr;
    Label* m_pSum = nullptr;
    MenuItem* m_pRecharge = nullptr;
    Node* m_pClaim = nullptr;
};
