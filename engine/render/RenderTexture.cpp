/*
 * Paints nodes into a texture whose pixel size is settled once in init, which has to succeed
 * before draw can be called. Each draw replaces the whole bitmap of the same texture, so the
 * sprite made with it shows the new picture.
 */
#include "engine/render/RenderTexture.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Stage.h"

Ref<RenderTexture> RenderTexture::create(Size units) {
    return make<RenderTexture>(units);
}

bool RenderTexture::init(Size units) {
    if (units.width <= 0 || units.height <= 0) return false;
    const float scale = stage().pixelsPerUnit();
    // Rounded up so that no part of a unit is lost: 10.5 units at 1.5 pixels each are 15.75 and
    // become 16. draw then stretches the units over all 16.
    const int width = static_cast<int>(std::ceil(units.width * scale));
    const int height = static_cast<int>(std::ceil(units.height * scale));
    m_pTexture = Texture::create(Bitmap(width, height), units);
    m_pSprite = Sprite::create(m_pTexture);
    m_pSprite->setFlipY(true);
    return true;
}

void RenderTexture::draw(const std::vector<Ref<Node>>& nodes, ColorAlpha background) {
    const int width = m_pTexture->getPixelsWide();
    const int height = m_pTexture->getPixelsHigh();
    const Size units = m_pTexture->getSize();
    // World y goes up while rows count down, and nothing is negated here, so row 0 holds the
    // bottom. The sprite's flip makes up for it.
    const Affine upsideDown{static_cast<float>(width) / units.width,   0, 0,
                            static_cast<float>(height) / units.height, 0, 0};
    const Canvas canvas{width, height, upsideDown, background};
    Renderer& renderer = stage().renderer();
    Bitmap bitmap = renderer.paint(canvas, [&] {
        for (const Ref<Node>& node : nodes) {
            if (node != nullptr) node->visit(renderer, Affine{}, 1);
        }
    });
    // Without a device paint gives back an empty bitmap; the former picture then stays.
    if (!bitmap.isEmpty()) m_pTexture->setBitmap(std::move(bitmap), units);
}
