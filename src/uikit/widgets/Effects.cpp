/*
 * Makes a sprite that waits unseen, plays its pictures once and then removes itself, unless it is
 * to stay.
 */
#include "uikit/widgets/Effects.h"

#include "engine/actions/Actions.h"
#include "uikit/widgets/SheetAnimations.h"

Ref<Sprite> makeEffect(const Effect& effect) {
    const Ref<Animation> animation = getSheetAnimation(effect.animation);
    if (animation == nullptr) return nullptr;
    if (effect.secondsPerFrame > 0) animation->setSecondsPerFrame(effect.secondsPerFrame);
    auto sprite = Sprite::create(animation->getFrames().front());
    // Otherwise the first picture would already stand there during the wait.
    sprite->setVisible(false);
    sprite->run(sequence(delay(effect.wait), show(), animate(animation), effect.stays ? Ref<Action>() : removeSelf()));
    return sprite;
}
