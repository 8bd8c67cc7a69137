#pragma once

#include "engine/scene/Node.h"

/// How far the lord has come on his way to the next VIP level, and what he lacks. It follows what he recharges.
class VipProgress final : public Node {
public:
    /// Fills the window: its parts know their places in it.
    static Ref<VipProgress> create() { return make<VipProgress>(); }
    bool init() override;

private:
    void refresh();
    void addLevel();
    void addBar();
    void addNextLevel();
};
