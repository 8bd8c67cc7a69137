#pragma once

#include "model/social/Email.h"

// How the player comes to see his own battles. Their reports lie in his mailbox in any case.

/// The first one opens as soon as it is decided, and ends with what it has brought. Where something else is in front,
/// it waits a moment, and then leaves him to his mission, which leads him to the report.
void showFirstBattle(const Ref<Email>& report);
/// Whoever looks at the place of a later one can watch it: for some seconds a button offers it.
void offerBattle(const Ref<Email>& report);
