#include "uikit/prizes/Tally.h"

#include <algorithm>

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"

void runTo(Label& label, int64_t before, int64_t now, float room) {
    constexpr int kSteps = 10;
    constexpr float kStep = 0.04f;
    constexpr float kWhole = 2;
    const bool isWhole =
        room <= 0 || Label::create(num2str(std::max(before, now)), label.getStyle())->getWidth() <= room;
    const auto write = [&label](const std::string& text) {
        return call({&label, [&label, text] { label.setText(text); }});
    };
    std::vector<Ref<Action>> steps;
    for (int i = 1; i <= kSteps; ++i) {
        const int64_t part = before + (now - before) * i / kSteps;
        steps.push_back(write(isWhole ? num2str(part) : res2str(part)));
        steps.push_back(delay(kStep));
    }
    steps.insert(steps.end(), {delay(kWhole), write(res2str(now))});
    label.stopAllActions();
    label.run(sequence(steps));
}
