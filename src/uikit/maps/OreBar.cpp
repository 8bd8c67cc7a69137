/*
 * Shows what an ore has yielded since a given server time, as a bar with a line of numbers. Setup
 * builds both and stores the rate and the start; after that each refresh works out everything anew
 * from the server's clock, once at the end of setup and then every second, so no running count has
 * to be kept.
 */
#include "uikit/maps/OreBar.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Ground.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/widgets/Reading.h"

namespace {

constexpr float kOreBarHeight = 46;
constexpr float kHighOreBar = 78;
/// Of the width; the numbers have the rest.
constexpr float kOreBarWidth = 0.5f;
constexpr float kOreBarGap = 12;

}  // namespace

int64_t OreBar::getWorkTime(int64_t begin) {
    // Milliseconds become seconds here. A begin that still lies ahead gives 0, and after six hours
    // the result stays at 21600.
    return std::clamp<int64_t>((getMillisServer() - begin) / 1000, 0, kFull);
}

bool OreBar::init(float width, int rate, int64_t begin, Color color, bool isHigh) {
    m_iRate = rate;
    m_iBegin = begin;
    setContentSize({width, BMLayout::toUnits(isHigh ? kHighOreBar : kOreBarHeight)});
    followReading(this);
    const float gap = BMLayout::toUnits(kOreBarGap);
    const float bar = (isHigh ? 1 : kOreBarWidth) * width;
    m_pMined = add(GroovedBar::create(kPlainBar, bar), {.at = at(0, isHigh ? 0.2f : 0.5f), .anchor = {0, 0.5f}});
    const float left = isHigh ? 0 : bar + gap;
    const float middle = (isHigh ? 0.7f : 0.5f) * getHeight();
    const Ref<Sprite> gem = createGround(getIcon(IconType::Diamond));
    add(gem, {.at = {left, middle}, .anchor = {0, 0.5f}, .scale = 0.85f});
    const float text = left + gem->getWidth();
    m_pYield = add(Label::create("", {.size = 26, .color = color, .maxWidth = width - text}),
                   {.at = {text, middle}, .anchor = {0, 0.5f}});
    refresh();
    schedule({this, &OreBar::refresh}, {.every = 1});
    return true;
}

void OreBar::refresh() {
    const int64_t time = getWorkTime(m_iBegin);
    // The division comes first, so unfinished hours don't count: after 2 h 59 min at a rate of 5
    // it says 10 of 30. The bar below moves in the same whole hours, a sixth at a time.
    m_pYield->setText(formatStr(TranslateUI(Text::OreYield), time / kHour * m_iRate, kFull / kHour * m_iRate, m_iRate));
    m_pMined->setPercent(100 * static_cast<float>(time / kHour) / static_cast<float>(kFull / kHour));
}
