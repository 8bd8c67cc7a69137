/*
 * Gives a scene the size the stage has when init runs.
 */
#include "engine/scene/Scene.h"

#include "engine/scene/Stage.h"

Ref<Scene> Scene::create() {
    return make<Scene>();
}

bool Scene::init() {
    setContentSize(stage().size());
    return Node::init();
}
