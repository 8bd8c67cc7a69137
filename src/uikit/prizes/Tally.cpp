/*
 * Replaces a label's number by a run of timed actions, either ten steps or a difference that gives
 * way to the new amount.
 */
#include "uikit/prizes/Tally.h"

#include <vector>

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"

void runTo(Label& label, int64_t before, int64_t now) {
    constexpr int kSteps = 10;
    constexpr float kStep = 0.04f;
    constexpr float kUntilRead = 1.6f;
    // An earlier run would otherwise go on writing its own numbers.
    label.stopAllActions();
    if (res2str(before) == res2str(now)) {
        label.setText((now > before ? "+" : "") + res2str(now - before));
        label.run(sequence(delay(kUntilRead), call({&label, [&label, now] { label.setText(res2str(now)); }})));
        return;
    }
    std::vector<Ref<Action>> steps;
    for (int i = 1; i <= kSteps; ++i) {
        // Multiplied before dividing, so the tenth step is exactly now.
        const std::string text = res2str(before + (now - before) * i / kSteps);
        steps.push_back(call({&label, [&label, text] { label.setText(text); }}));
        steps.push_back(delay(kStep));
    }
    label.run(sequence(steps));
}
