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
    void open(size_t page);
    /// After the last gift of a page a button leads to the next page that has one.
    void leadOn();

    Node* m_pPages = nullptr;
    /// The button of each page, from the first on.
    std::vector<Node*> m_vecPages;
    /// The one that was opened, as long as it has a gift.
    Weak<Node> m_pOpen;
    size_t m_iOpen = 0;
};
