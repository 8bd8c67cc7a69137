/*
 * Sends a figure running off sideways: after the wait it gets a running picture, moves and steps
 * for the same kMarchesOff seconds, and is hidden at the end.
 */
#include "soldiers/MarchOff.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/Steps.h"

void marchOff(Sprite& man, int soldierType, float way, float wait) {
    constexpr int kSteps = 4;
    constexpr float kLeap = 14;
    const auto start = [&man, soldierType] {
        man.setPicture(formatStr("battle/run_%d.png", getUsualLooks(soldierType)));
    };
    man.run(sequence(delay(wait), call({&man, start}),
                     together(moveBy(kMarchesOff, {way, 0}), takeSteps(kSteps, kMarchesOff, kLeap)), hide()));
}
