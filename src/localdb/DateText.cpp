/*
 * Writes a time as day, month and clock time, with month patterns from the translated texts.
 */
#include "localdb/DateText.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/TimeText.h"
#include "localdb/Texts.h"

std::string describeDate(int64_t millis) {
    constexpr size_t kHoursAndMinutes = 5;
    const int date = getTimeTokenByMillis(millis);
    const std::vector<std::string> months = splitStr(TranslateUI(Text::DaysOfMonths), "|");
    // A date ending in 1114 gives month 11, so index 10, and day 14 below.
    const std::string& format = months[std::min(static_cast<size_t>(date / 100 % 100), months.size()) - 1];
    return formatStr(format, date % 100) + " " + getTimeFormat(millis).substr(0, kHoursAndMinutes);
}
