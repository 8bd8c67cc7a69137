#pragma once

#include "engine/scene/Node.h"

class Menu;

/// Where the player is, and the way to everywhere else: his city and the maps around it, from near to far. They stand
/// in the same place everywhere.
class WayTabs final : public Node {
public:
    /// For the root layer with this tag.
    static Ref<WayTabs> create(int rootTag) { return make<WayTabs>(rootTag); }
    bool init(int rootTag);
    void onEnter() override;

private:
    /// Who has only just come has a single way, which he is shown.
    void refresh();
};
