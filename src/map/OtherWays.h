#pragma once

#include "engine/scene/Node.h"

/// Where the marches of other lords still have to go, in their colours.
class OtherWays final : public Node {
public:
    static Ref<OtherWays> create() { return make<OtherWays>(); }
    bool init() override;

private:
    void refresh();
};
