/*
 * Queues an achievement as a toast with a trophy.
 */
#include "uikit/moments/Medal.h"

#include <string>

#include "uikit/boxes/Toast.h"
#include "uikit/moments/Announcement.h"

void showMedal(std::string_view text) {
    // The text is copied, since the view may have ended before its turn comes.
    announce(Rank::Achievement, [text = std::string(text)](Node& /*popup*/) -> Node* {
        constexpr float kMedalSeconds = 1.6f;
        Toast* toast = Toast::MakeText({.text = text, .emblem = "emblem/trophy.png", .seconds = kMedalSeconds});
        toast->show();
        return toast;
    });
}
