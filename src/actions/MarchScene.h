#pragma once

#include <vector>

#include "engine/scene/Node.h"

class TakenAlong;
class Troop;
struct MarchPlan;

/// A troop on its way through open country: its leader goes ahead of his men, and in the distance lies their goal. What
/// they take along stands between them.
class MarchScene final : public Node {
public:
    /// Above its whole width there is so much room left, for what is told of the fight.
    static Ref<MarchScene> create(const Troop& troop, const MarchPlan& plan, Size size, float sky) {
        return make<MarchScene>(troop, plan, size, sky);
    }
    bool init(const Troop& troop, const MarchPlan& plan, Size size, float sky);

    /// With those that were there at first nobody is surprised.
    void take(const std::vector<int>& props, bool isFirst);

private:
    void addLand(const MarchPlan& plan);
    /// On its shadow, so wide and high.
    void stand(const Ref<Node>& thing, Point foot, Size size);
    void addGoal(const MarchPlan& plan);
    void addTroop(const Troop& troop);
    /// From where to where.
    void addWay(const Troop& troop, const MarchPlan& plan);

    /// Of those who march.
    float m_fHeight = 0;
    TakenAlong* m_pTaken = nullptr;
};
