#pragma once

#include "net/Notices.h"

/// What waits for the player has changed: the bars and the message centre count it anew.
inline void refreshBadges() {
    post("event_refresh_icon_count");
    post("refresh_MESSAGE_PUSH");
}
