#pragma once

#include "engine/scene/Layer.h"
#include "training/WarGround.h"
#include "uikit/maps/OrderForm.h"

/// The first step to a march, as a lesson has it: what the troop does, and how. Nothing but what the lesson is about
/// can be chosen, and that leads on at once.
class FakeMiliLayer final : public Layer {
public:
    static Ref<FakeMiliLayer> create(const tNodeData& node, const Callback<>& done) {
        return make<FakeMiliLayer>(node, done);
    }
    bool init(const tNodeData& node, const Callback<>& done);

private:
    /// Gives back the tile of the right answer.
    MenuItem* ask(OrderForm::Question question, Text caption, std::span<const OrderForm::Answer> answers, int right);
    void callNextStep();

    tNodeData m_oNode;
    Callback<> m_oDone;
    OrderForm* m_pForm = nullptr;
};
