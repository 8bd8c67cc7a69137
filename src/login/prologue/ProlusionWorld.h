#pragma once

#include <optional>

#include "engine/scene/Layer.h"

/// The world with its wonders; a golden arc leads from the player's first goal to the last one.
class ProlusionWorld final : public Layer {
public:
    /// The function runs when the arc has come to its end.
    static Ref<ProlusionWorld> create(const Callback<>& over) { return make<ProlusionWorld>(over); }
    bool init(const Callback<>& over);

private:
    Node* addWorld();
    void addWonders(Node& world);
    void addArc(Node& world);
    void showGoals(Node& world);

    Point m_oStart;
    Point m_oEnd;
};

/// The part of a circle that leads clockwise from one point to another, by its centre, and in degrees from the top.
struct ArcBetween {
    Point centre;
    float start = 0;
    float length = 0;
};
/// Nothing when they lie too far apart for a circle of this size, or in one place.
std::optional<ArcBetween> findArc(Point from, Point to, float radius);
