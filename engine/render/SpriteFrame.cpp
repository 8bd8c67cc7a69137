/*
 * Makes frames that pair a texture with a place in it. The two shorter ways to create one fill in
 * a Packed that is neither trimmed nor turned, and end in the third.
 */
#include "engine/render/SpriteFrame.h"

Ref<SpriteFrame> SpriteFrame::create(const Ref<Texture>& texture) {
    if (texture == nullptr) return nullptr;
    return create(texture, Rect{0, 0, static_cast<float>(texture->getPixelsWide()),
                                static_cast<float>(texture->getPixelsHigh())});
}

Ref<SpriteFrame> SpriteFrame::create(const Ref<Texture>& texture, const Rect& texels) {
    return create(texture, Packed{texels, texels.size(), {0, 0, texels.width, texels.height}});
}

Ref<SpriteFrame> SpriteFrame::create(const Ref<Texture>& texture, const Packed& packed) {
    if (texture == nullptr) return nullptr;
    auto frame = Ref<SpriteFrame>::adopt(new SpriteFrame);
    frame->m_pTexture = texture;
    frame->m_oPacked = packed;
    return frame;
}

Size SpriteFrame::getSize() const {
    return m_pTexture->toUnits(m_oPacked.source);
}

Rect SpriteFrame::getTrimmedRect() const {
    const Rect& pixels = m_oPacked.trimmed;
    // The corner goes through toUnits as if it were a size, since that is what it takes.
    const Size origin = m_pTexture->toUnits({pixels.x, pixels.y});
    const Size size = m_pTexture->toUnits(pixels.size());
    return {origin.width, origin.height, size.width, size.height};
}
