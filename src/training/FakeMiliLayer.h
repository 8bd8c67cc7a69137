#pragma once

#include "engine/scene/Layer.h"
#include "training/WarGround.h"
#include "uikit/panels/OrderForm.h"

/// The first step to a march, as a lesson has it: what the troop does, and how. Another choice than the one asked for
/// is taken back.
class FakeMiliLayer final : public Layer {
public:
    static Ref<FakeMiliLayer> create(const tNodeData& node, const Callback<>& done) {
        return make<FakeMiliLayer>(node, done);
    }
    bool init(const tNodeData& node, const Callback<>& done);

private:
    void ask(OrderForm::Question question, Text caption, std::span<const OrderForm::Answer> answers, int chosen);
    void want(OrderForm::Question question, int answer);
    void callAnswer(OrderForm::Question question, int answer);
    void callNextStep();

    tNodeData m_oNode;
    Callback<> m_oDone;
    OrderForm* m_pForm = nullptr;
    int m_arrChosen[2]{};
    /// What should be chosen.
    int m_arrWanted[2]{};
    MenuItem* m_pNext = nullptr;
};
