#pragma once

#include "engine/scene/Layer.h"

/// A sheet that runs from one colour at its top to another at its bottom.
class GradientLayer : public Layer {
public:
    /// As large as the window.
    static Ref<GradientLayer> create(ColorAlpha top, ColorAlpha bottom);
    static Ref<GradientLayer> create(ColorAlpha top, ColorAlpha bottom, Size size);
    bool init(ColorAlpha top, ColorAlpha bottom);

    void setColors(ColorAlpha top, ColorAlpha bottom);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    ColorAlpha m_oTop;
    ColorAlpha m_oBottom;
};
