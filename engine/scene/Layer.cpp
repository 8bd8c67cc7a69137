/*
 * Fits a node to the stage in init() and, once takeTouches() is called, has it claim and swallow
 * touches.
 */
#include "engine/scene/Layer.h"

#include "engine/scene/Stage.h"

Ref<Layer> Layer::create() {
    return make<Layer>();
}

bool Layer::init() {
    setPlacedByAnchor(false);
    setAnchor({0.5f, 0.5f});
    setContentSize(stage().size());
    return Node::init();
}

void Layer::takeTouches(int priority) {
    m_bTakesTouches = true;
    setTouchPriority(priority);
    setSwallowsTouches(true);
    setTouchEnabled(true);
}
