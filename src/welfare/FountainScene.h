#pragma once

#include "engine/scene/Layer.h"
#include "model/shop/Reward.h"
#include "model/shop/Wishes.h"

class NamePlate;

/// What the fountain gives: the water bubbles, the thing rises, luck strikes once for each portion, brighter every
/// time, and all of it flies to where it is counted. A touch only hurries it.
class FountainScene final : public Layer {
public:
    /// To stand on the water, which is so wide.
    static Ref<FountainScene> create(const WishGranted& granted, float water) {
        return make<FountainScene>(granted, water);
    }
    bool init(const WishGranted& granted, float water);

    /// It isn't counted before it has flown home.
    void onEnter() override;
    void onExit() override;
    bool touchBegan(const Touch& touch) override;

private:
    void addBubbles(float water);
    /// One more portion.
    void strike();
    void flyHome();
    Reward getGain() const;

    WishGranted m_oGranted;
    int m_iStruck = 0;
    Node* m_pRisen = nullptr;
    NamePlate* m_pAmount = nullptr;
};
