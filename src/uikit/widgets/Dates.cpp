/*
 * Tells how long ago something was by the server's clock, and sets the exact date beside such a
 * text.
 */
#include "uikit/widgets/Dates.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/DateText.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"

namespace {

constexpr float kDateLetters = 18;
constexpr float kDateGap = 12;

}  // namespace

std::string describeAge(int64_t millis) {
    const int64_t seconds = (getMillisServer() - millis) / 1000;
    // A time that lies ahead gives a negative age and ends here too.
    if (seconds < 60) return TranslateUI(Text::JustNow);
    // In its largest unit.
    const int64_t unit = seconds >= 86400 ? 86400 : seconds >= 3600 ? 3600 : 60;
    // Smaller units are cut off, not rounded: 7500 seconds are 2 hours and 5 minutes, and 7200 are
    // passed on.
    return formatStr(TranslateUI(Text::Ago), getDuration(seconds - seconds % unit));
}

void uiAddDate(const Label& age, int64_t millis, DateSide side) {
    const Ref<Label> date = Label::create(describeDate(millis), {.size = kDateLetters, .color = age.getColor()});
    // The box is in the parent's coordinates, so the date becomes a sibling. The text needs its
    // parent, place and words before this; later changes don't move the date.
    const Rect place = age.getBoundingBox();
    const float gap = BMLayout::toUnits(kDateGap);
    const float middle = place.y + place.height / 2;
    switch (side) {
        case DateSide::Left:
            age.getParent()->add(date, {.at = {place.x - gap, middle}, .anchor = {1, 0.5f}});
            return;
        case DateSide::Right:
            age.getParent()->add(date, {.at = {place.right() + gap, middle}, .anchor = {0, 0.5f}});
            return;
        case DateSide::Below:
            // It begins or ends with it.
            const float side = age.getAnchor().x;
            age.getParent()->add(date, {.at = {place.x + side * place.width, place.y}, .anchor = {side, 1}});
    }
}
