#pragma once

#include <optional>

#include "engine/core/Callback.h"
#include "engine/scene/Layer.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/world/RebelFight.h"

/// What waits for the player at the next gate, and what he gets for it.
class CopyHintLayer final : public Layer {
public:
    /// The function runs when he wants to fight. How that would go is told where it is known. So many soul fragments
    /// lie there besides.
    static Ref<CopyHintLayer> create(const Ref<CopyDataCfg>& gate, int treasure,
                                     const std::optional<Forecast>& forecast, const Callback<>& started) {
        return make<CopyHintLayer>(gate, treasure, forecast, started);
    }
    bool init(const Ref<CopyDataCfg>& gate, int treasure, const std::optional<Forecast>& forecast,
              const Callback<>& started);

private:
    /// The gate in its land, and who holds it.
    static void showPlace(Node* panel, const CopyDataCfg& gate);
    void callStart();

    Callback<> m_oStarted;
};
