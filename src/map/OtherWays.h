#pragma once

#include "engine/scene/Node.h"

/// Where the marches of his enemies still have to go.
class OtherWays final : public Node {
public:
    static Ref<OtherWays> create() { return make<OtherWays>(); }
    bool init() override;

private:
    void refresh();
};
