#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "localdb/rows/BaseGiftSgin.h"
#include "model/activities/Gift.h"
#include "model/shop/Reward.h"

/// Seven days in a row on which the player signs in, and what each of them brings.
class GiftSign final : public Layer {
public:
    static Ref<GiftSign> create() { return make<GiftSign>(); }
    bool init() override;

private:
    void refresh();
    void addSums(const Gift& progress);
    /// What today brings, with names.
    void addGains(int day, const Rewards& gains);
    void addDay(const BaseGiftSgin& day, const Gift& progress);
    void callGetSign();
    void respGetSignAward(int status, const Rewards& rewards);

    Node* m_pPanel = nullptr;
    Sprite* m_pParcel = nullptr;
    Node* m_pContents = nullptr;
};
