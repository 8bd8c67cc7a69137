#pragma once

#include "activities/ActivityCSUILayer.h"

/// Tells of the giants at the gate, and what the best against them win.
class ActivityJuRenMenMa final : public ActivityCSUILayer {
public:
    static Ref<ActivityJuRenMenMa> create() { return make<ActivityJuRenMenMa>(); }
    bool init() override;

private:
    /// Of so many.
    void addRank(int rank, const Reward& reward, float ranks);
    /// Until the hunt begins, as far as the server has announced it. Then a button leads there.
    void showTime();
    void showHunt(bool isOn);
};
