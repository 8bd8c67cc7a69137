/*
 * Draws a hero's growth as a bar between the bounds of his kind, with the number written over its
 * middle.
 */
#include "uikit/people/GrowthBar.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "model/heroes/HeroRules.h"
#include "uikit/TextLook.h"
#include "uikit/panels/GroovedBar.h"

Ref<Node> createGrowthBar(int heroId, float initialGrowth, float width) {
    const GrowthRange range = getGrowthRange(heroId, initialGrowth);
    // Even the least of them grows.
    const auto steps = static_cast<float>(std::max(range.highest - range.lowest + 1, 1));
    // The least growth counts as one step: from 10 to 19 there are ten, so 10 fills 10 percent and
    // 19 all of it.
    Ref<GroovedBar> bar =
        GroovedBar::create({.groove = "SecondUIBG/jindutiaodi01.png", .bar = "SecondUIBG/jindutiao01.png"}, width);
    bar->setPercent(std::clamp(100 * static_cast<float>(range.own - range.lowest + 1) / steps, 0.0f, 100.0f));
    Label* told = bar->add(Label::create(formatStr(TranslateUI(Text::CardGrowth), int64_t{range.own}),
                                         {.size = 22, .color = kOnBoard.value}),
                           {.at = bar->at(0.5f, 0.5f), .z = 1});
    // Only shrinks the text, so that it keeps within the bar.
    told->setScale(std::min(1.0f, 0.97f * width / told->getWidth()));
    return bar;
}
