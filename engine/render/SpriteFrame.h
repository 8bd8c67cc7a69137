#pragma once

#include <string>

#include "engine/render/Texture.h"

/// A picture, or the part of a sheet that is one. It measures its untrimmed size.
class SpriteFrame : public Object {
public:
    /// How a sheet holds a picture, in pixels.
    struct Packed {
        /// Where the trimmed picture lies in the texture, from its upper left corner, as it stands there.
        Rect texels;
        Size source;
        /// The trimmed picture in the untrimmed one, from its lower left corner.
        Rect trimmed;
        /// Packed a quarter turn clockwise.
        bool rotated = false;
    };

    static Ref<SpriteFrame> create(const Ref<Texture>& texture);
    static Ref<SpriteFrame> create(const Ref<Texture>& texture, const Rect& texels);
    static Ref<SpriteFrame> create(const Ref<Texture>& texture, const Packed& packed);

    const Ref<Texture>& getTexture() const { return m_pTexture; }
    /// The untrimmed size, in units.
    Size getSize() const;
    /// Where the trimmed picture lies in the texture: pixels from its upper left corner, as it stands there.
    const Rect& getTexels() const { return m_oPacked.texels; }
    /// Where the trimmed picture lies in the untrimmed one: units from the lower left corner.
    Rect getTrimmedRect() const;
    /// Packed a quarter turn clockwise.
    bool isRotated() const { return m_oPacked.rotated; }
    /// Whether it tells left from right, and so shows reversed where things stand as in a mirror.
    bool hasSides() const { return m_bHasSides; }
    void setHasSides(bool hasSides) { m_bHasSides = hasSides; }

private:
    Ref<Texture> m_pTexture;
    Packed m_oPacked;
    bool m_bHasSides = false;
};
