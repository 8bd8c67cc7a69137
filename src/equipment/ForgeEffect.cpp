/*
 * Plays a numbered run of pictures once on a page, eight a second, and then removes the sprite. If
 * no animation can be made, nothing is added to the page.
 */
#include "equipment/ForgeEffect.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"

void playForgeEffect(Node* page, Point place, const char* pictures, int count) {
    std::vector<std::string> names;
    for (int i = 1; i <= count; ++i) names.push_back(formatStr(pictures, i));
    const Ref<Animation> animation = Animation::create(names, 0.125f);
    if (animation == nullptr) return;
    page->add(Sprite::create(animation->getFrames().front()), {.at = place})
        ->run(sequence(animate(animation), removeSelf()));
}
