#pragma once

#include "engine/scene/Layer.h"
#include "model/troops/SoldierTraining.h"
#include "model/troops/Training.h"
#include "soldiers/Drill.h"

class TrainingBar;

/// Three props that shorten a running production. Diamonds buy what the player lacks.
class TrainBuffLayer final : public Layer {
public:
    /// Hastened: what the player has finishes it at once, without a further tap.
    static Ref<TrainBuffLayer> create(const Ref<Training>& training, bool isHastened = false) {
        return make<TrainBuffLayer>(training, isHastened);
    }
    bool init(const Ref<Training>& training, bool isHastened);

private:
    bool isDefence() const;
    void addTraining();
    void refresh();
    /// In place of the cards: nobody can be hurried any more.
    void celebrate();
    /// A card with what it saves.
    void addHelper(const TimeSaver& saver, size_t place, bool isBest, int64_t left);
    /// Of those that finish them it saves the least.
    static void praise(Node& card);
    void callTraining(size_t place);
    /// Uses what finishes them, one after the other. Whatever hinders that leaves the choice to the player.
    void hasten();
    void watch();
    void respTraining(size_t place, int status);
    /// They are ready, by themselves or because he has hurried them: they march off, and the window closes.
    void finish();

    Ref<Training> m_pTraining;
    Node* m_pPanel = nullptr;
    /// The cards are made anew after each use.
    Node* m_pRows = nullptr;
    /// Who is still in training, how many they are, and for how long.
    Node* m_pTrainingFacts = nullptr;
    TrainingBar* m_pTime = nullptr;
    Drill m_oDrill;
    bool m_bHastens = false;
};
