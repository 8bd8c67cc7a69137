#pragma once

#include "engine/scene/Node.h"

/// Shows its children only inside its own rectangle.
class ClipNode : public Node {
public:
    static Ref<ClipNode> create(Size size);
    bool init() override;
};
