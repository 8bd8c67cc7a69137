/*
 * Lays a shade over the page and a group with letter, light and words before it, and leaves both
 * to timed actions. Nothing has to be called afterwards: each removes itself. Without a popup
 * layer nothing is shown.
 */
#include "uikit/moments/LetterSent.h"

#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ColorLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Turns.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// In the pixels of pictures.
constexpr float kLetter = 220;
constexpr float kLettersHalo = 420;
constexpr float kWordsDown = 150;
constexpr float kWords = 34;
/// Of the window.
constexpr float kWidestWords = 0.86f;
/// Over the page behind it.
constexpr ColorAlpha kShade{8, 14, 30, 150};
// Shade, letter and group all end at 1.1 + 0.45 = 1.55 seconds; whoever changes one time should
// keep their sums equal.
constexpr float kFalls = 0.15f;
constexpr float kSeen = 1.1f;
constexpr float kFlies = 0.45f;
constexpr float kSmall = 0.3f;

}  // namespace

void showLetterSent(const std::string& words) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return;
    const Size window = BMLayout::size();
    Node* shade = popup->add(ColorLayer::create({kShade.red, kShade.green, kShade.blue, 0}), {.z = iZ_BOX});
    shade->run(sequence(fadeTo(kFalls, kShade.alpha), delay(kSeen - kFalls), fadeTo(kFlies, 0), removeSelf()));
    Node* group = popup->add(Node::create(), {.at = {window.width / 2, window.height / 2}, .z = iZ_BOX});
    // It counts as a reward while it is there, so news and other announcements wait for it.
    tell(Rank::Reward, group);
    // Without this the fading at the end wouldn't reach the letter and the words.
    group->setPassesOpacity(true);
    popUp(*group, 0);
    group->add(makeLightBurst(kLettersHalo), {.z = -1});
    group->add(NamePlate::create(words, {.size = kWords, .maxWidth = kWidestWords * window.width}),
               {.at = {0, -BMLayout::toUnits(kWordsDown)}});
    // From the middle this leads to 0.8 of the width and 1.05 of the height, just over the upper
    // edge.
    const Point away{0.3f * window.width, 0.55f * window.height};
    // The given height has already set a scale, so it shrinks to 0.3 of that and not to 0.3
    // itself.
    if (Node* letter = group->add(Sprite::create("emblem/letter.png"), {.height = BMLayout::toUnits(kLetter)}))
        letter->run(sequence(delay(kSeen), sineIn(together(moveBy(kFlies, away), rotateBy(kFlies, 25),
                                                           scaleTo(kFlies, kSmall * letter->getScale())))));
    // The fading begins only halfway through the flight, so the letter is seen leaving.
    group->run(sequence(delay(kSeen + kFlies / 2), fadeOut(kFlies / 2), removeSelf()));
}
