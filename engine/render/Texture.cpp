#include "engine/render/Texture.h"

Ref<Texture> Texture::create(Bitmap bitmap, float pixelsPerUnit) {
    if (bitmap.isEmpty()) return nullptr;
    auto texture = Ref<Texture>::adopt(new Texture);
    texture->m_oBitmap = std::move(bitmap);
    texture->m_fPixelsPerUnit = pixelsPerUnit;
    return texture;
}
Texture::~Texture() = default;
Size Texture::getSize() const {
    return Size{static_cast<float>(m_oBitmap.width), static_cast<float>(m_oBitmap.height)} / m_fPixelsPerUnit;
}
