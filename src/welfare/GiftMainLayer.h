#pragma once

#include "engine/scene/Layer.h"

class Gift;

/// The welfare centre: a list of its pages, of which those glow that have something for the player.
class GiftMainLayer final : public Layer {
public:
    static Ref<GiftMainLayer> create() { return make<GiftMainLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    void addPages();
    void refresh();

    Node* m_pPages = nullptr;
    /// The button of each page, from the first on.
    std::vector<Node*> m_vecPages;
};
