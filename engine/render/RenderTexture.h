#pragma once

#include <vector>

#include "engine/core/Color.h"
#include "engine/render/Sprite.h"

/// A picture that nodes are drawn into.
class RenderTexture : public Object {
public:
    static Ref<RenderTexture> create(Size units);
    bool init(Size units);

    /// Clears the picture and draws the nodes in order, each at its own position; null ones are left out. All who show
    /// the picture see it.
    void draw(const std::vector<Ref<Node>>& nodes, ColorAlpha background = {0, 0, 0, 0});

    /// It holds the picture upside down: a sprite of it has to be flipped.
    const Ref<Texture>& getTexture() const { return m_pTexture; }
    /// Shows the picture upright.
    const Ref<Sprite>& getSprite() const { return m_pSprite; }

private:
    Ref<Texture> m_pTexture;
    Ref<Sprite> m_pSprite;
};
