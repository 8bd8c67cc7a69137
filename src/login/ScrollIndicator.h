#pragma once

#include "engine/scene/Node.h"

class NineSlice;
class ScrollView;

/// A bar at the right edge of a scroll view that tells which part of its content is in sight. Nothing is to be seen of
/// it while all of it is.
class ScrollIndicator final : public Node {
public:
    static Ref<ScrollIndicator> create(float height) { return make<ScrollIndicator>(height); }
    bool init(float height);

    void follow(const ScrollView* view);

private:
    NineSlice* m_pThumb = nullptr;
};
