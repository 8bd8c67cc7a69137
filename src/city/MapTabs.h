#pragma once

#include "engine/controls/Menu.h"

/// The city and the three maps around it, from the nearest to the widest, in a row below the upper bar: the one that
/// the player sees is lit up, and the others are a tap away.
class MapTabs final : public Menu {
public:
    static Ref<MapTabs> create(int rootTag) { return make<MapTabs>(rootTag); }
    bool init(int rootTag);

private:
    /// On the land around the castle.
    void countNews();
};
