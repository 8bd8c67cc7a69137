#pragma once

#include "engine/scene/Layer.h"

enum class GiftState : uint8_t { Waits, Open, Done };

/// The welfare centre: a list of its pages, of which those glow that have something for the player.
class GiftMainLayer final : public Layer {
public:
    static Ref<GiftMainLayer> create() { return make<GiftMainLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    /// Lays the tiles anew: what waits first, the first of it large, and what is done for today last.
    void addPages();
    void addPage(size_t page, size_t place, bool calls);
    void refresh();
    void open(size_t page);
    /// After the last gift of a page a button leads to the next page that has one.
    void leadOn();

    Node* m_pPages = nullptr;
    /// How each page stood when its tile was laid.
    std::vector<GiftState> m_vecStates;
    /// The pages as their tiles stand, those with a gift first.
    std::vector<size_t> m_vecOrder;
    /// The one that was opened, as long as it has a gift.
    Weak<Node> m_pOpen;
    size_t m_iOpen = 0;
};
