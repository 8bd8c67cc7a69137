#pragma once

#include <vector>

#include "engine/scene/Layer.h"

class SideButton;

/// Tells the player, at the left edge of the city, what waits for him, the worthiest first: what he can do for nothing,
/// build or research now, who comes to attack him, and when his men fight next. A tap opens the screen for it, or shows
/// them.
class EventHintLayer final : public Layer {
public:
    static Ref<EventHintLayer> create() { return make<EventHintLayer>(); }
    bool init() override;
    void onExit() override;

private:
    /// Shows what holds now, each at its place.
    void check();

    std::vector<SideButton*> m_vecItems;
    /// The numbers of those that have a place, from top to bottom.
    std::vector<size_t> m_vecShown;
};
