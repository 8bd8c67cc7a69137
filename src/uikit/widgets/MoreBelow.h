#pragma once

#include "engine/scene/Node.h"

class ScrollView;

/// The last row of a list sinks into the dark as long as there are more below it. It follows the list by itself.
class MoreBelow final : public Node {
public:
    static void addTo(ScrollView& list);
    bool init(Size size);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    /// A veil that hides nothing, and so no child.
    Ref<Node> m_pDusk;
};
