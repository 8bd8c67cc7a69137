#pragma once

#include <span>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/world/MarchPlan.h"

class Label;

/// The first step to a march: what the troop does at a node of the map, and how.
class MilitaryInfoLayer final : public Layer {
public:
    static Ref<MilitaryInfoLayer> create(const getMapInfo_NodeInfo& node) { return make<MilitaryInfoLayer>(node); }
    bool init(const getMapInfo_NodeInfo& node);

private:
    struct Answer;
    /// Of tiles, as fractions of the screen's height.
    struct Row {
        float middle;
        float height;
    };

    void showTarget();
    Label* addHint(float height);
    /// The first one is chosen.
    void addAnswers(std::span<const Answer> answers, Row row, void (MilitaryInfoLayer::*choose)(int code));
    void chooseType(int type);
    void chooseMode(int mode);

    void callSetOut();
    /// The text that tells why this can't be done here; 0 when it can.
    Text getRefusal() const;
    void addSelectTroopLyr();

    MarchPlan m_oPlan;
    Label* m_pTypeHint = nullptr;
    Label* m_pModeHint = nullptr;
};
