#pragma once

#include "activities/ActivityCSUILayer.h"

class getFirstRechargeInfo;

/// The first recharge wins a hero: his card, and the button that leads to the recharge and then claims him.
class ActivityShouChong final : public ActivityCSUILayer {
public:
    static Ref<ActivityShouChong> create() { return make<ActivityShouChong>(); }
    bool init() override;

private:
    void reqGetInfo() override;
    void respGetInfo(const getFirstRechargeInfo& gift);
    void initHeroInfo();
    void describeGift();
    void callOk();
    void respGetReward(int status);

    HeroReward m_oHero;
    int m_iCoins = 0;
    TargetState m_eState = TargetState::Locked;
};
