/*
 * Plays the level-up sound and a short animation that removes itself from the panel.
 */
#include "heroes/LevelUpSparks.h"

#include "engine/actions/Actions.h"
#include "uikit/AudioMgr.h"
#include "uikit/widgets/SheetAnimations.h"

void showLevelUp(Node* panel, const LevelUpLook& look) {
    constexpr int kInFront = 100;
    AudioMgr::sharedInstance().musicHeroLevelUp();
    const Ref<Sprite> sparks = createAnimated(look.pictures, 5, 0.1f);
    // Without its pictures only the sound is left.
    if (sparks == nullptr) return;
    panel->add(sparks, {.at = look.at, .z = kInFront, .scale = look.scale});
    sparks->run(sequence(delay(0.5f), removeSelf()));
}
