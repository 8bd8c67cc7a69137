#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "training/WarGround.h"

class Sprite;

/// What a lesson shows of a place: the same as on the region map, but only the button that the lesson asks for is
/// switched on. The windows behind that button lie in this one, and go with it.
class FakeInfoLayer final : public Layer {
public:
    static Ref<FakeInfoLayer> create(const tNodeData& node) { return make<FakeInfoLayer>(node); }
    bool init(const tNodeData& node);

private:
    void addFacts();
    void addButtons();
    /// What the lesson asks for here, and its button's caption; 0 for nothing.
    Text getLiveButton() const;
    void callLive();
    void callMoveCity();
    /// The player has done what he should.
    void finish();

    tNodeData m_oNode;
    Sprite* m_pPanel = nullptr;
};
