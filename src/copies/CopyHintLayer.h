#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Layer.h"
#include "localdb/rows/CopyDataCfg.h"

/// What waits for the player at the next gate, and what he gets for it.
class CopyHintLayer final : public Layer {
public:
    /// The function runs when he wants to fight.
    static Ref<CopyHintLayer> create(const Ref<CopyDataCfg>& gate, const Callback<>& started) {
        return make<CopyHintLayer>(gate, started);
    }
    bool init(const Ref<CopyDataCfg>& gate, const Callback<>& started);

private:
    /// The gate in its land, and who holds it.
    static void showPlace(Node* panel, const CopyDataCfg& gate);
    void callStart();

    Callback<> m_oStarted;
};
