/*
 * Draws the progress towards the player's next purchase as a bar that starts at the merit he had
 * before the battle and then fills to what he has now, with words on what is still lacking.
 */
#include "uikit/outcomes/MeritBar.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "uikit/widgets/NamePlate.h"

Ref<Node> createMeritBar(const MeritGoal& goal, float width) {
    constexpr float kThick = 2.4f;
    constexpr float kWait = 1.6f;
    constexpr float kFills = 0.8f;
    const auto getPercent = [&](int64_t merit) {
        // With a price of 200, merit of 150 and 50 of it just won, the bar goes from 50 to 75. The
        // price is the divisor and must be above 0.
        return 100 * std::clamp(static_cast<float>(merit) / static_cast<float>(goal.price), 0.0f, 1.0f);
    };
    Ref<Node> bar = Node::create();
    bar->setPassesOpacity(true);
    if (Sprite* groove = bar->add(Sprite::create("vista/gain.png"))) {
        // The bar inside is stretched along with its groove; the label hangs on the outer node, so
        // its letters keep their shape.
        groove->setScale(width / groove->getWidth(), kThick);
        ProgressBar* merit = groove->add(ProgressBar::create("vista/odds_own.png"), {.at = groove->at(0.5f, 0.5f)});
        if (merit != nullptr) {
            merit->setPercent(getPercent(goal.merit - goal.won));
            merit->run(sequence(delay(kWait), percentTo(kFills, getPercent(goal.merit))));
        }
    }
    // Merit that equals the price already suffices.
    const int64_t lacking = goal.price - goal.merit;
    const std::string words = lacking > 0 ? formatStr(TranslateUI(Text::MeritUntil), lacking, goal.name)
                                          : formatStr(TranslateUI(Text::MeritSuffices), goal.name);
    Label* label = bar->add(Label::create(words, {.font = "Title", .size = 26, .maxWidth = 0.92f * width}), {.z = 1});
    addOutline(*label);
    return bar;
}
