#pragma once

#include "engine/scene/Layer.h"

/// A sheet of one colour.
class ColorLayer : public Layer {
public:
    /// As large as the window.
    static Ref<ColorLayer> create(ColorAlpha color);
    static Ref<ColorLayer> create(ColorAlpha color, Size size);
    bool init(ColorAlpha color);

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;
    Ref<Node> copyAlone() const override;
};
