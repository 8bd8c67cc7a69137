#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/Layer.h"

/// A sheet of one colour.
class ColorLayer : public Layer {
public:
    /// As large as the window.
    static Ref<ColorLayer> create(ColorAlpha color);
    static Ref<ColorLayer> create(ColorAlpha color, Size size);
    bool init(ColorAlpha color);

    void setBlend(Blend blend) { m_oBlend = blend; }

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    Blend m_oBlend;
};
