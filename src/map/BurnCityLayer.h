#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "protocol/VLProtocol.pb.h"

class EditBox;
class Label;
class ProgressBar;
class ReverseTimeLayer;

/// The fire in a city: how long it burns, and what it leaves. The player feeds it with pots, or fights it with
/// extinguishers.
class BurnCityLayer final : public Layer {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    static Ref<BurnCityLayer> create(const NodeInfo& node) { return make<BurnCityLayer>(node); }
    bool init(const NodeInfo& node);

private:
    void addFire();
    EditBox* addCount(Text heading, Text caption, int prop, float height);

    void reqGetBurnInfo();
    void respGetBurnInfo(const getBurnInfo& fire);
    void showDurability();
    /// What is left of the city now.
    float getDurability() const;

    void callConfirm();
    void burn(int pots, int extinguishers);

    NodeInfo m_oNode;
    /// As the server last told, and when.
    getBurnInfo m_oFire;
    int64_t m_lToldMillis = 0;

    Node* m_pPanel = nullptr;
    Label* m_pState = nullptr;
    Label* m_pPower = nullptr;
    ReverseTimeLayer* m_pTimeLeft = nullptr;
    Label* m_pDurability = nullptr;
    ProgressBar* m_pBar = nullptr;
    EditBox* m_pPots = nullptr;
    EditBox* m_pExtinguishers = nullptr;
    MenuItem* m_pConfirm = nullptr;
};
