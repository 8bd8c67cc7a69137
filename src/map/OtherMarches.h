#pragma once

#include "engine/scene/Node.h"

/// What other lords have on the march across the current land.
class OtherMarches final : public Node {
public:
    static Ref<OtherMarches> create() { return make<OtherMarches>(); }
    bool init() override;

private:
    void eventReloadMarchInfo();
};
