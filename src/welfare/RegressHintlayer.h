#pragma once

#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "localdb/rows/BaseRegress.h"

/// The adviser welcomes a lord who was away, and tells what was kept for him.
class RegressHintlayer final : public Layer {
public:
    static Ref<RegressHintlayer> create(int daysAway) { return make<RegressHintlayer>(daysAway); }
    /// False when nothing was kept for so many days.
    bool init(int daysAway);

private:
    void addAdviser();
    void addRewards(const BaseRegress& kept);
    void addSoldiers(const BaseRegress& kept);
    void addGift(const Ref<Sprite>& icon, std::string_view amount, std::string_view name);

    Node* m_pPanel = nullptr;
    int m_iGifts = 0;
};
