#pragma once

#include <array>

#include "engine/scene/Node.h"
#include "model/battle/BattlePiece.h"

class Label;

/// The stages of a battle, one below the other, with a mark on the one that is fought.
class StageColumn final : public Node {
public:
    static Ref<StageColumn> create(Size size) { return make<StageColumn>(size); }
    bool init(Size size);
    void show(BattleStage stage);

private:
    static constexpr size_t kStages = 4;

    std::array<Label*, kStages> m_arrNames{};
    Node* m_pMark = nullptr;
};
