#pragma once

#include <string_view>

#include "engine/core/Color.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

/// A portrait in a round ring. It sits by its centre.
class RoundFace final : public Node {
public:
    /// Null when there is no portrait of this name, or no ring.
    static Ref<RoundFace> create(std::string_view portrait, Color ring) { return make<RoundFace>(portrait, ring); }
    bool init(std::string_view portrait, Color ring);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    Ref<SpriteFrame> m_pPortrait;
};
