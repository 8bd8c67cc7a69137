#pragma once

#include <vector>

#include "engine/core/Geometry.h"

class Node;

/// The player on his horse and six of his men, who hold a gate and then go through it.
class GateCompany {
public:
    /// They wait behind it, whose foot lies at this place of the land.
    void join(Node& land, Point gate);
    /// So many seconds later they stand before it.
    float runToGate();
    /// One after the other, as soon as it is open. So many seconds later they are where they fight.
    float runThrough();

    bool isAt(Point world) const;

private:
    Point getPlace(Point fromGate) const;

    Point m_oGate;
    /// He comes first.
    std::vector<Node*> m_vecMembers;
};
