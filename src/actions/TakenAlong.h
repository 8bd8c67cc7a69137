#pragma once

#include <vector>

#include "engine/scene/Node.h"

/// What a troop takes along is carried above the heads of its men. What is new is held up before all of them first.
class TakenAlong final : public Node {
public:
    /// In their scene.
    static constexpr int kBehindMen = -1;
    /// As large as the troop's picture.
    static Ref<TakenAlong> create(Size size) { return make<TakenAlong>(size); }
    bool init(Size size) {
        setContentSize(size);
        return true;
    }

    /// With those that were there at first nobody is surprised.
    void show(const std::vector<int>& props, bool isFirst);

private:
    std::vector<int> m_vecShown;
};
