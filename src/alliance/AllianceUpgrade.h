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
    void addNext(const Alliance& alliance, const AllianceCfg& next);
    struct Seats {
        int taken;
        int most;
        int next;
    };
    /// Where some of the members sit. It shines where the next level has more of its kind.
    void addSeat(const char* emblem, std::string_view caption, const Seats& seats, float x, float step);
    void callUpgrade();
    void respAllianceUpgrade(int level, int status);

    /// All that follows the alliance's level and its funds.
    Node* m_pContents = nullptr;
};
