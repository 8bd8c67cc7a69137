#pragma once

#include <string>
#include <vector>

#include "engine/core/Color.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "training/WarGround.h"

/// What a lesson shows of a place: the same as on the region map, but only with the order that the lesson asks for. The
/// windows behind that button lie in this one, and go with it.
class FakeInfoLayer final : public Layer {
public:
    static Ref<FakeInfoLayer> create(const tNodeData& node) { return make<FakeInfoLayer>(node); }
    bool init(const tNodeData& node);

private:
    struct Fact {
        Text caption;
        std::string value;
        Color color = kWhite;
    };
    std::vector<Fact> getFacts() const;
    void addFacts();
    void addTask();
    std::string getCityPicture() const;
    /// Whether somebody has taken it.
    bool isHeld() const;
    /// What the adviser tells there.
    Text getTask() const;
    Text getLiveButton() const;
    void callLive();
    void callMoveCity();
    /// The player has done what he should.
    void finish();

    tNodeData m_oNode;
};
