/*
 * Shows a falling number of men in five steps, the first at once and the last, nought, after
 * kSeconds.
 */
#include "replay/CountOut.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"

void CountOut::begin(Node& node, int men, const std::function<void(int left)>& show) {
    constexpr int kSteps = 5;
    constexpr float kStep = kSeconds / kSteps;
    // Rounded up, so that somebody is left until the last step: 7 men give 6, 5, 3, 2, 0.
    const auto countLeft = [men](int steps) { return toInt((int64_t{men} * (kSteps - steps) + kSteps - 1) / kSteps); };
    show(countLeft(1));
    for (int step = 2; step <= kSteps; ++step)
        node.run(sequence(delay(kStep * static_cast<float>(step)), call({&node, [=] { show(countLeft(step)); }})));
}
