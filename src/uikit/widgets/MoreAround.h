#pragma once

#include "engine/scene/Node.h"

class ScrollView;

/// What a list has beyond its first edge fades away, and where it runs sideways, beyond the last one too: an
/// arrow points there. It follows the list by itself. What lies below is MoreBelow's.
class MoreAround final : public Node {
public:
    static MoreAround* addTo(ScrollView& list);
    /// Where the list lies on something else than parchment.
    void setGround(const Color& color);
    bool init(Size size, bool isWide);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    // Veils that hide nothing, and so no children.
    Ref<Node> m_arrVeils[2];
    bool m_bIsWide = false;
};
