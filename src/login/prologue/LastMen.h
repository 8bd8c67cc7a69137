#pragma once

#include <vector>

#include "engine/actions/Action.h"
#include "engine/scene/Node.h"

/// Thirty men have got away from the Dawn Tower. They follow their lord along a road; last comes a boy who has saved
/// their flag, and behind him are their footprints.
class LastMen final : public Node {
public:
    /// So long each of them takes for all of the road, and so much later the last of them arrives.
    static constexpr float kSeconds = 3.2f;
    static constexpr float kBehindHim = 2.4f;
    static constexpr float kScale = 0.57f;

    static Ref<LastMen> create(const std::vector<Point>& road) { return make<LastMen>(road); }
    bool init(const std::vector<Point>& road);

private:
    void addGroup(int which, float wait);
    /// With the same speed all the time.
    Ref<Action> walk() const;
    void leavePrint();

    std::vector<Point> m_vecRoad;
    Weak<Node> m_pLast;
};
