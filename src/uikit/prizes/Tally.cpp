#include "uikit/prizes/Tally.h"

#include <vector>

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"

void runTo(Label& label, int64_t before, int64_t now) {
    constexpr int kSteps = 10;
    constexpr float kStep = 0.04f;
    std::vector<Ref<Action>> steps;
    for (int i = 1; i <= kSteps; ++i) {
        const std::string text = res2str(before + (now - before) * i / kSteps);
        steps.push_back(call({&label, [&label, text] { label.setText(text); }}));
        steps.push_back(delay(kStep));
    }
    label.stopAllActions();
    label.run(sequence(steps));
}
