#pragma once

#include "engine/scene/Node.h"

/// A sheet as large as the window. It sits by its lower left corner and scales about its centre.
class Layer : public Node {
public:
    static Ref<Layer> create();
    bool init() override;
};
