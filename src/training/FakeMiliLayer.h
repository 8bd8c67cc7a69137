#pragma once

#include <span>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "training/WarGround.h"

class Label;
class RadioMenu;

/// The first step to a march, as a lesson has it: what the troop does, and how. Another choice than the one asked for
/// is taken back.
class FakeMiliLayer final : public Layer {
public:
    static Ref<FakeMiliLayer> create(const tNodeData& node, const Callback<>& done) {
        return make<FakeMiliLayer>(node, done);
    }
    bool init(const tNodeData& node, const Callback<>& done);

private:
    struct Answer;
    /// What is chosen, and what should be; null when it is as it should be.
    struct Question {
        RadioMenu* menu = nullptr;
        /// Tells what the chosen answer means.
        Label* hint = nullptr;
        Text firstHint{};
        MenuItem* chosen = nullptr;
        MenuItem* wanted = nullptr;
    };

    void addTexts();
    void addAnswers(Question& question, std::span<const Answer> answers);
    void choose(Question& question, MenuItem* answer);
    void want(Question& question, int answer);
    void callAnswer(Question& question);
    void callNextStep();

    tNodeData m_oNode;
    Callback<> m_oDone;
    Question m_oType;
    Question m_oMode;
    MenuItem* m_pNext = nullptr;
};
