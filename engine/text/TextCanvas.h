#pragma once

#include "engine/render/SpriteFrame.h"
#include "engine/text/PangoTools.h"

/// Where a text becomes a picture: whole pixels around its ink, drawn in units from the text's upper left corner.
class TextCanvas {
public:
    enum class Colors : uint8_t { White, Own };

    /// The ink is in units, y down. Soft edges of this width find room around it. A text too large for a texture gets a
    /// lower resolution.
    TextCanvas(const Rect& ink, float resolution, Colors colors, float blur = 0);

    /// Nothing is drawn outside this rectangle.
    void clip(const Rect& area) const;
    cairo_t* cairo() const { return m_pCairo.get(); }
    /// The picture of a text of this size. It may reach beyond it on all sides.
    Ref<SpriteFrame> finish(Size size);

private:
    void blurPixels() const;
    void copyPixels(Bitmap& target, int x, int y) const;

    float m_fResolution;
    Colors m_eColors;
    int m_iBlurRadius;
    // Pixels from the text's upper left corner.
    int m_iLeft = 0;
    int m_iTop = 0;
    int m_iWidth = 1;
    int m_iHeight = 1;
    PangoPtr<cairo_surface_t> m_pSurface;
    PangoPtr<cairo_t> m_pCairo;
};
