/*
 * Draws a rectangle whose lower corners carry one colour and whose upper corners carry the other,
 * leaving the run between them to the renderer. setColors only stores the two, and draw reads them
 * each time, so a change needs no further step.
 */
#include "engine/visuals/GradientLayer.h"

#include <array>

#include "engine/render/Renderer.h"

Ref<GradientLayer> GradientLayer::create(ColorAlpha top, ColorAlpha bottom) {
    return make<GradientLayer>(top, bottom);
}

Ref<GradientLayer> GradientLayer::create(ColorAlpha top, ColorAlpha bottom, Size size) {
    auto layer = create(top, bottom);
    if (layer != nullptr) layer->setContentSize(size);
    return layer;
}

bool GradientLayer::init(ColorAlpha top, ColorAlpha bottom) {
    setColors(top, bottom);
    return Layer::init();
}

void GradientLayer::setColors(ColorAlpha top, ColorAlpha bottom) {
    m_oTop = top;
    m_oBottom = bottom;
}

void GradientLayer::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    const ColorAlpha top = faded(m_oTop, opacity);
    const ColorAlpha bottom = faded(m_oBottom, opacity);
    const Size size = getContentSize();
    // The corners go round from the lower left, with y growing upwards. The indices split them
    // along the diagonal from corner 0 to corner 2.
    const std::array<Vertex, 4> corners{{{toWorld.apply(Point{0, 0}), {}, bottom},
                                         {toWorld.apply(Point{size.width, 0}), {}, bottom},
                                         {toWorld.apply(Point{size.width, size.height}), {}, top},
                                         {toWorld.apply(Point{0, size.height}), {}, top}}};
    constexpr std::array<int, 6> indices{0, 1, 2, 0, 2, 3};
    renderer.triangles(nullptr, corners, indices, getBlend());
}
