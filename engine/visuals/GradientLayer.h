#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/Layer.h"

/// A sheet that runs from one colour at its top to another at its bottom.
class GradientLayer : public Layer {
public:
    /// As large as the window.
    static Ref<GradientLayer> create(ColorAlpha top, ColorAlpha bottom);
    static Ref<GradientLayer> create(ColorAlpha top, ColorAlpha bottom, Size size);
    bool init(ColorAlpha top, ColorAlpha bottom);

    void setColors(ColorAlpha top, ColorAlpha bottom);
    void setBlend(Blend blend) { m_oBlend = blend; }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    ColorAlpha m_oTop;
    ColorAlpha m_oBottom;
    Blend m_oBlend;
};
