#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"

class CountPicker;
class Label;
class MenuItem;
class Sprite;

/// Where the player gives coins and diamonds to his alliance.
class AllianceDonate final : public Layer {
public:
    static Ref<AllianceDonate> create() { return make<AllianceDonate>(); }
    bool init() override;

private:
    /// The vault, with the gold that grows by what he gives.
    void addTreasury();
    /// He can give what he has by now.
    void addPickers(int64_t coins, int64_t diamonds);
    CountPicker* addPicker(Text caption, float height, int64_t most, int64_t count);
    void typed(bool isAccepted);
    void showContribution();
    void callAllianceDonate();
    void respAllianceDonate(int status);

    Node* m_pPanel = nullptr;
    Sprite* m_pHeap = nullptr;
    CountPicker* m_pCoins = nullptr;
    CountPicker* m_pDiamonds = nullptr;
    Label* m_pContribution = nullptr;
    MenuItem* m_pDonate = nullptr;
};
