#include "welfare/PageScene.h"

#include "engine/render/Sprite.h"

void addPageScene(Node* page, std::string_view picture) {
    const Ref<Sprite> scene = Sprite::create(picture);
    if (scene == nullptr) return;
    page->add(scene, {.at = page->at(0.5f, 0.507f)});
    scene->setScale(0.976f * page->getWidth() / scene->getWidth(), 0.984f * page->getHeight() / scene->getHeight());
}
