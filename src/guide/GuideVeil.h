#pragma once

#include "engine/visuals/DimSheet.h"

/// Keeps all in the dark but what the guide shows, with a soft edge around it.
class GuideVeil final : public DimSheet {
public:
    static Ref<GuideVeil> create() { return make<GuideVeil>(); }
    bool init();

    /// What the player shall read before he presses it lies in the light as well.
    void light(const Node& shown);
    /// Its light falls wherever that is by now.
    void follow(const Node& shown);
    bool isLit(const Node& shown, Point place) const;

private:
    /// From the middle of what it shows.
    Rect m_oHole;
};
