#pragma once

#include "engine/scene/Stage.h"

/// For fixtures: a running scene with a root layer, on which the test puts the screens that it needs.
class RunningScene {
protected:
    static void startScene() {
        stage().open({.offscreen = true});
        stage().replaceScene(Scene::create());
        stage().step(0);
        stage().getScene()->add(Node::create());
    }
    static void stopScene() { stage().close(); }

    template <class Screen>
    static Screen* show(int tag = Screen::kTag) {
        return stage().getRootLayer()->add(Ref<Screen>::adopt(new Screen), {.tag = tag});
    }
};
