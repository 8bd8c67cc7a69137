#pragma once

#include "model/social/Email.h"

class battleEnd;

// How the player comes to see his own battles. Their reports lie in his mailbox in any case.

/// Those that a newcomer is led to open as soon as they are decided, and end with what they have brought. Where
/// something else is in front, it waits a moment, and then leaves him to his mission.
void showBattle(const Ref<Email>& report);
/// Whoever looks at the map of a later one can watch it: for some seconds a small button at the map's edge offers it.
void offerBattle(const Ref<Email>& report);
/// What a battle has brought flies home, for those who don't see its end.
void showSpoils(const battleEnd& result);
