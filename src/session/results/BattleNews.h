#pragma once

#include <string_view>

#include "model/social/Email.h"

class battleEnd;

/// A battle of the player's is decided. If nothing is in front of him he sees it at once, and then what it came to;
/// otherwise, or where nobody was there to see it, he is called to it, and the call waits until he answers it or has
/// read the report in his mailbox. So it does when scouts have come to tell what they saw.
void tellOfBattle(const Ref<Email>& report);
/// What a battle has brought flies home, for those who don't see its end.
void showSpoils(const battleEnd& result);
/// The player's men have come to a place for which they will fight, and both armies wait there.
void showStandoff(int nodeId, std::string_view placeName);
