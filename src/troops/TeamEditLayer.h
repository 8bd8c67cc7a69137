#pragma once

#include "engine/scene/Layer.h"

class CountPicker;
class Label;
class MenuItem;
class Soldier;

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
    /// Where they stand, below their name and what they are like.
    void addStage(Node* panel, const Soldier& soldier);
    /// The more join, the more are seen.
    void showRanks(int64_t count);
    /// What as many of them are good for.
    void addWorth(Node* panel, const Soldier& soldier);
    void callSlide(int64_t count);
    void callConfirm();

    struct Worth {
        Label* sum;
        int ofOne;
    };

    TeamEditOptions m_oOptions;
    Node* m_pStage = nullptr;
    Node* m_pRanks = nullptr;
    CountPicker* m_pCount = nullptr;
    MenuItem* m_pConfirm = nullptr;
    std::vector<Worth> m_vecWorth;
};
