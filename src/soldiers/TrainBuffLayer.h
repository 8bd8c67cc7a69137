#pragma once

#include <set>

#include "engine/scene/Layer.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "soldiers/Drill.h"

class TrainingBar;

/// Three props that shorten a running production. Diamonds buy what the player lacks.
class TrainBuffLayer final : public Layer {
public:
    static Ref<TrainBuffLayer> create(const Ref<Training>& training) { return make<TrainBuffLayer>(training); }
    bool init(const Ref<Training>& training);

private:
    bool isDefence() const;
    void addTraining();
    void refresh();
    /// A card with what it saves.
    void addHelper(const TimeSaver& saver, size_t place, bool isBest, int64_t left);
    /// Of those that finish them it saves the least.
    static void praise(Node& card);
    /// Whoever taps on what he had buys nothing.
    void callTraining(size_t place, bool isOwned);
    /// Who is ready by himself needs no help.
    void watch();
    /// He had some when he came, and has used them all.
    bool isUsedUp(const TimeSaver& saver) const;
    /// How many of those that he has it takes; 0 when he has none.
    int countUses(const TimeSaver& saver) const;
    /// One after the other; for 0 diamonds pay.
    void hurry(size_t place, int uses, bool areMany);

    Ref<Training> m_pTraining;
    Node* m_pPanel = nullptr;
    /// The cards are made anew after each use.
    Node* m_pRows = nullptr;
    TrainingBar* m_pTime = nullptr;
    Drill m_oDrill;
    /// What he had, and has used in this window.
    std::set<int> m_setUsed;
};
