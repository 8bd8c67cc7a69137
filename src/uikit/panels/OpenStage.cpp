/*
 * Builds a stage above a window: a scene at the back, dusk below, and a node for whatever is put
 * on show. addTo measures the space, moves the panel down and hands size and sky to init, which
 * adds the layers from back to front. init also makes m_pThings, which stand, shine, clear and
 * keepSides use without asking, so it has to run before them.
 */
#include "uikit/panels/OpenStage.h"

#include <algorithm>

#include "engine/scene/Mirror.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Reading.h"

namespace {

/// What a window's picture leaves free above its edge, of its width.
constexpr float kAboveEdge = 0.157f;
// In pixels.
constexpr float kMargin = 8;
constexpr float kHighest = 540;
/// What stands there begins a little behind the window.
constexpr float kBehindWindow = 14;
/// The last rows of a blurred scene are paler.
constexpr float kSceneEdge = 12;
/// Of the screen's width.
constexpr float kSceneWidth = 1.04f;

}  // namespace

OpenStage* OpenStage::addTo(Node* panel, std::string_view scene) {
    const Size window = BMLayout::size();
    const float edge = panel->getHeight() - kAboveEdge * panel->getWidth();
    const float free = window.height - edge;
    // The same gap, (free - room) / 2, stays below the panel and above the stage. With one unit to
    // a pixel, a free height of 700 gives a room of 540, a gap of 80 and a sky of 620.
    const float room = std::min(free - 2 * BMLayout::toUnits(kMargin), BMLayout::toUnits(kHighest));
    panel->setPosition({window.width / 2, (free - room) / 2 + panel->getHeight() / 2});
    return panel->add(make<OpenStage>(scene, Size{panel->getWidth(), room}, (free + room) / 2),
                      {.at = {0, edge}, .z = -1});
}

bool OpenStage::init(std::string_view scene, Size size, float sky) {
    setContentSize(size);
    const float foot = -BMLayout::toUnits(kBehindWindow);
    if (const Ref<Sprite> cloth = Sprite::create(scene)) {
        // The cloth starts below the stage's foot and has to reach the sky from there. The larger
        // scale serves both width and height.
        const float covers = (sky - 1.5f * foot) / cloth->getHeight();
        const float scale = std::max(kSceneWidth * BMLayout::size().width / cloth->getWidth(), covers);
        const Size covered = cloth->getContentSize() * scale;
        // The sky lets light through: no page may shine through it.
        add(ColorLayer::create({0, 0, 0, 255}, covered), {.at = {(size.width - covered.width) / 2, 1.5f * foot}});
        add(cloth, {.at = {size.width / 2, 1.5f * foot}, .anchor = {0.5f, 0}, .scale = scale});
        // Its ground goes on beside the window.
        const float edge = BMLayout::toUnits(kSceneEdge);
        const float top = 1.5f * foot + scale * edge;
        Sprite* ground = add(Sprite::create(scene), {.at = {size.width / 2, top}, .anchor = {0.5f, 1}});
        // A single row from just above the pale ones is stretched downwards. It is 1 high, so its
        // vertical scale is its height.
        ground->setTextureRect({0, cloth->getHeight() - edge, cloth->getWidth(), 1});
        ground->setScaleX(scale);
        ground->setScaleY(BMLayout::size().height);
        addNightfall(covered.width);
    }
    m_pThings = add(Node::create());
    m_pThings->setContentSize(getContentSize());
    followReading(m_pThings);
    return true;
}

void OpenStage::addNightfall(float width) {
    const Ref<Sprite> dusk = Sprite::create("raise/nightfall.png");
    if (dusk == nullptr) return;
    // Down to the screen's foot.
    dusk->setScale(width / dusk->getWidth(), BMLayout::size().height / dusk->getHeight());
    add(dusk, {.at = {(getWidth() - width) / 2, 0}, .anchor = {0, 1}});
}

void OpenStage::shine(float width, Point middle) {
    constexpr float kTurns = 600;
    // The rays are a child like the things, so clear takes them away too.
    m_pThings->add(makeRays(width, kTurns), {.at = m_pThings->at(middle.x, middle.y)});
}

void OpenStage::keepSides() const {
    setMirrored(*this, false);
    setMirrored(*m_pThings, false);
}

Sprite* OpenStage::stand(std::string_view picture, float height, float x, float lift) {
    return stand(Sprite::create(picture), height, x, lift);
}

Sprite* OpenStage::stand(const Ref<Sprite>& thing, float height, float x, float lift) {
    if (thing == nullptr) return nullptr;
    // The foot lies kBehindWindow lower than lift says, so nothing seems to float above the
    // window's edge.
    return m_pThings->add(thing, {.at = {x * getWidth(), lift * getHeight() - BMLayout::toUnits(kBehindWindow)},
                                  .anchor = {0.5f, 0},
                                  .height = height * getHeight()});
}
