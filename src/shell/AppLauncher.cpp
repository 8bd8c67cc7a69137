#include "shell/AppLauncher.h"

#include "engine/scene/Stage.h"

void AppLauncher::surfaceCreated(int width, int height) {
    stage().open({.frame = {static_cast<float>(width), static_cast<float>(height)}, .title = "Velmara"});
    stage().replaceScene(Scene::create());
}
