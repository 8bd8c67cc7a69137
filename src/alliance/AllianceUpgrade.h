#pragma once

#include "engine/scene/Layer.h"

class Alliance;
class AllianceCfg;

/// Raises the alliance by a level, which its funds pay.
class AllianceUpgrade final : public Layer {
public:
    static Ref<AllianceUpgrade> create() { return make<AllianceUpgrade>(); }
    bool init() override;

private:
    void refresh();
    /// The next level is null at the highest one.
    void addCurrent(const Alliance& alliance, const AllianceCfg& limits, const AllianceCfg* next);
    void addNext(const Alliance& alliance, const AllianceCfg& limits, const AllianceCfg& next);
    void callUpgrade();
    void respAllianceUpgrade(int status);

    /// All that follows the alliance's level and its funds.
    Node* m_pContents = nullptr;
};
