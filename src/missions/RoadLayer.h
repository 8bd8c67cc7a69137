#pragma once

#include <string>

#include "engine/scene/Layer.h"

class Sprite;

/// The road to the Dawn Tower: what is done, what comes next, the great stations after it, and the way to what can be
/// done now.
class RoadLayer final : public Layer {
public:
    static Ref<RoadLayer> create() { return make<RoadLayer>(); }
    bool init() override;

private:
    struct Row {
        std::string name;
        /// Empty for none.
        const char* sign;
        Color color;
        bool isNow = false;
    };
    void addStep(int mission, float y, float height);
    void addRow(const Row& look, float y, float height);
    void goOn();

    Sprite* m_pPanel = nullptr;
};
