#pragma once

#include "engine/scene/Layer.h"

class CountPicker;
class MenuItem;

struct TeamEditOptions {
    int soldierType;
    int most;
    /// How many it shows at first.
    int count;
    Callback<int> chosen;
};

/// The dialog that asks how many soldiers of a kind join the troop.
class TeamEditLayer final : public Layer {
public:
    static Ref<TeamEditLayer> create(const TeamEditOptions& options) { return make<TeamEditLayer>(options); }
    bool init(const TeamEditOptions& options);

private:
    void callSlide(int64_t count);
    void callConfirm();

    Callback<int> m_oChosen;
    CountPicker* m_pCount = nullptr;
    MenuItem* m_pConfirm = nullptr;
};
