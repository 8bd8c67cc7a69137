/*
 * Carries one reward through its flight as a chain of timed actions. init() builds it small and
 * hidden, fly() starts the whole course up to its removal, and hurry() sends it straight to the
 * home that fly() has noted, so fly() has to come first.
 */
#include "uikit/boxes/FlyingReward.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "model/shop/Reward.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kSmall = 0.3f;
constexpr float kAtCounter = 0.42f;
/// It is small before it crosses what can be read.
constexpr float kShrinks = 0.15f;
// In the pixels of pictures.
constexpr float kAmountDown = -62;
constexpr float kPictureFoot = -58;

}  // namespace

bool FlyingReward::init(const Reward& reward, float size, float room) {
    // Its opacity has to reach picture and number, or the fades at the end would not show on them.
    setScale(kSmall);
    setPassesOpacity(true);
    setVisible(false);
    NamePlate* amount =
        add(NamePlate::create("+" + writeRewardAmount(reward.amount), {.size = 34, .color = kOnBoard.good}),
            {.at = {0, BMLayout::toUnits(kAmountDown)}, .z = 1});
    amount->fit(room);
    m_pAmount = amount;
    // The foot of the picture stays at -58 whatever its size, so larger ones grow upwards: at 116
    // the centre lies at 58 - 58 = 0, at 174 at 87 - 58 = 29.
    const float side = BMLayout::toUnits(size);
    if (const Ref<Sprite> picture = createPrizePicture(reward))
        add(picture, {.at = {0, side / 2 + BMLayout::toUnits(kPictureFoot)}, .width = side, .height = side});
    return true;
}

void FlyingReward::fly(const Way& way) {
    m_oHome = way.home;
    // It has been read.
    m_pAmount->run(sequence(delay(way.leaves), hide()));
    // Raises the control points of the curve, by a full leap over the start and half a leap over
    // the goal, so it comes in an arc and sinks into its place.
    const Point up{0, BMLayout::toUnits(kLeap)};
    const Ref<Action> goes = sineIn(moveTo(kWayHome, way.home));
    const Ref<Action> home = way.landed != nullptr ? sequence(together(goes, sineOut(scaleTo(kShrinks, kAtCounter))),
                                                              way.landed, fadeOut(kIsCounted))
                                                   : together(goes, fadeOut(kWayHome));
    // With comes 0.5 and leaves 2 it appears at 0.5, arrives at 0.7, waits 1.3, leaves at 2 and is
    // home at 2.35. What is counted runs its landing there and then fades for 0.2; the rest has
    // faded on the way. The wait must not be negative, so leaves has to be at least comes + 0.2.
    run(sequence(delay(way.comes), ::show(),
                 together(sineOut(curveTo(kComesOut, {getPosition() + up, way.place + up * 0.5f, way.place})),
                          scaleTo(kComesOut, 1)),
                 delay(way.leaves - way.comes - kComesOut), home, removeSelf()));
}

void FlyingReward::hurry() {
    // It may still be hidden, waiting for its time to come.
    setVisible(true);
    run(together(sineIn(moveTo(kHurries, m_oHome)), scaleTo(kHurries, kAtCounter)));
}
