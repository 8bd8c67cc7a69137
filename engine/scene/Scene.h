#pragma once

#include "engine/scene/Node.h"

/// The root of what is shown: as large as the window. Its first child is the root layer.
class Scene : public Node {
public:
    static Ref<Scene> create();
    bool init() override;
};
