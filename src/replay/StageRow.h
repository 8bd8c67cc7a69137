#pragma once

#include <map>

#include "engine/scene/Node.h"
#include "model/battle/BattlePiece.h"

class Label;

/// The stages that a battle goes through, side by side, with a mark on the one that is fought. Nothing where there is
/// only one.
class StageRow final : public Node {
public:
    static Ref<StageRow> create(const std::vector<BattlePiece>& battle, Size size) {
        return make<StageRow>(battle, size);
    }
    bool init(const std::vector<BattlePiece>& battle, Size size);
    void show(BattleStage stage);

private:
    std::map<BattleStage, Label*> m_mapNames;
    Node* m_pMark = nullptr;
};
