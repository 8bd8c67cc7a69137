/*
 * Makes a node that keeps the texture of a name, and fails without one.
 */
#include "engine/render/SpriteBatch.h"

#include "engine/render/Pictures.h"

Ref<SpriteBatch> SpriteBatch::create(std::string_view texture) {
    return make<SpriteBatch>(pictures().texture(texture));
}

bool SpriteBatch::init(const Ref<Texture>& texture) {
    m_pTexture = texture;
    return texture != nullptr && Node::init();
}
