#pragma once

#include "engine/scene/Layer.h"

class TabPages;

/// Where the members of an alliance help one another: with their building queues, and with resources.
class AllianceHelpLayer final : public Layer {
public:
    static Ref<AllianceHelpLayer> create() { return make<AllianceHelpLayer>(); }
    bool init() override;

private:
    void callHelp();

    TabPages* m_pTabs = nullptr;
};
