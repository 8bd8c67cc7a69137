/*
 * Splits the given colour into the node's colour and opacity, and fills the content rectangle with
 * a single call.
 */
#include "engine/visuals/ColorLayer.h"

#include "engine/render/Renderer.h"

Ref<ColorLayer> ColorLayer::create(ColorAlpha color) {
    return make<ColorLayer>(color);
}

Ref<ColorLayer> ColorLayer::create(ColorAlpha color, Size size) {
    auto layer = create(color);
    if (layer != nullptr) layer->setContentSize(size);
    return layer;
}

bool ColorLayer::init(ColorAlpha color) {
    setColor(color.color());
    setOpacity(color.alpha);
    return Layer::init();
}

void ColorLayer::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    // The alpha drawn comes from the opacity argument, since the colour set in init has none.
    renderer.fill({0, 0, getWidth(), getHeight()}, toWorld, faded(getColor(), opacity), getBlend());
}

Ref<Node> ColorLayer::copyAlone() const {
    return create({});
}
