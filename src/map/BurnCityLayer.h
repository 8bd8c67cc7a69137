#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "protocol/VLProtocol.pb.h"

class FireForm;
class Label;

/// The fire in a city: how long it burns, and what it leaves. The player feeds it with pots, or fights it with
/// extinguishers.
class BurnCityLayer final : public Layer {
public:
    using NodeInfo = getMapInfo_NodeInfo;

    static Ref<BurnCityLayer> create(const NodeInfo& node) { return make<BurnCityLayer>(node); }
    bool init(const NodeInfo& node);

private:
    /// What a fire takes, and what comes of it.
    void showNeed();
    void reqGetBurnInfo();
    void respGetBurnInfo(const getBurnInfo& fire);
    void showDurability();
    /// What is left of the city now.
    float getDurability() const;

    /// It is pale while nothing would be used.
    void refreshConfirm();
    void callConfirm();
    void burn(int pots, int extinguishers);

    NodeInfo m_oNode;
    /// As the server last told, and when.
    getBurnInfo m_oFire;
    int64_t m_lToldMillis = 0;

    FireForm* m_pFire = nullptr;
    Label* m_pNeed = nullptr;
    MenuItem* m_pConfirm = nullptr;
};
