#pragma once

#include "engine/scene/Node.h"

/// Tells once when there are enough soul fragments for another star. A tap leads to the hero.
class StarNews final : public Node {
public:
    static Ref<StarNews> create() { return make<StarNews>(); }
    bool init() override;

private:
    void look();

    /// For how many seconds nothing else has been told.
    int m_iCalm = 0;
};
