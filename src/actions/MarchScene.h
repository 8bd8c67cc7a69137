#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"

class Label;
class TakenAlong;

/// A troop on its way through open country: its leader goes ahead of his men, and in the distance lies their goal. What
/// they take along stands between them.
class MarchScene final : public Node {
public:
    /// Above its whole width there is so much room left, for what is told of the fight.
    static Ref<MarchScene> create(const Ref<Troop>& troop, const MarchPlan& plan, Size size, float sky) {
        return make<MarchScene>(troop, plan, size, sky);
    }
    bool init(const Ref<Troop>& troop, const MarchPlan& plan, Size size, float sky);

    /// With those that were there at first nobody is surprised.
    void take(const std::vector<int>& props, bool isFirst);

private:
    void addLand();
    /// On its shadow, so wide and high.
    void stand(const Ref<Node>& thing, Point foot, Size size);
    void addGoal();
    void addTroop();
    /// How many march, how long it takes, and where to.
    void addWay();

    Ref<Troop> m_pTroop;
    MarchPlan m_oPlan;
    /// Of those who march.
    float m_fHeight = 0;
    /// Of the tallest of them.
    float m_fMen = 0;
    TakenAlong* m_pTaken = nullptr;
    Label* m_pTime = nullptr;
};
