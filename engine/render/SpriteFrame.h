#pragma once

#include <string>

#include "engine/render/Texture.h"

/// A picture, or the part of a sheet that is one. It measures its untrimmed size.
class SpriteFrame : public Object {
public:
    static Ref<SpriteFrame> create(const Ref<Texture>& texture);
    static Ref<SpriteFrame> create(const Ref<Texture>& texture, const Rect& texels);

    const Ref<Texture>& getTexture() const { return m_pTexture; }
    /// The untrimmed size, in units.
    Size getSize() const;
    /// Where the trimmed picture lies in the texture: pixels from its upper left corner, as it stands there.
    const Rect& getTexels() const { return m_oTexels; }
    /// Where the trimmed picture lies in the untrimmed one: units from the lower left corner.
    Rect getTrimmedRect() const;
    /// Packed a quarter turn clockwise.
    bool isRotated() const { return m_bRotated; }
    const std::string& getName() const { return m_oStrName; }

private:
    friend class SheetLoader;
    friend class Pictures;

    Ref<Texture> m_pTexture;
    std::string m_oStrName;
    Rect m_oTexels;
    /// The untrimmed size, and the middle of the trimmed picture from the middle of the untrimmed one; in pixels, y up.
    Size m_oSourcePixels;
    Point m_oOffsetPixels;
    bool m_bRotated = false;
};
