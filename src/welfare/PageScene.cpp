/*
 * Stretches a picture over a page and the strip below it; without the picture the page stays bare.
 */
#include "welfare/PageScene.h"

#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"

void addPageScene(Node* page, std::string_view picture) {
    const Ref<Sprite> scene = Sprite::create(picture);
    if (scene == nullptr) return;
    // Down to the screen's foot, which lies below the board's.
    const float foot = BMLayout::toUnits(kPageFoot);
    const Size size{page->getWidth(), page->getHeight() + foot};
    // For a page 1000 high and a foot of 100 the middle is 450.
    page->add(scene, {.at = {size.width / 2, size.height / 2 - foot}});
    scene->setScale(size.width / scene->getWidth(), size.height / scene->getHeight());
}
