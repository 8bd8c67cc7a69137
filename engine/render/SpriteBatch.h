#pragma once

#include <string_view>

#include "engine/render/Texture.h"
#include "engine/scene/Node.h"

/// Holds sprites that are cut from one texture. It sits by its lower left corner.
class SpriteBatch : public Node {
public:
    /// Null when there is no such picture.
    static Ref<SpriteBatch> create(std::string_view texture);
    bool init(const Ref<Texture>& texture);

    const Ref<Texture>& getTexture() const { return m_pTexture; }

private:
    Ref<Texture> m_pTexture;
};
