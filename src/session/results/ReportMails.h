#pragma once

#include <string>

#include "engine/core/Ref.h"

class Email;
class Marching;
class args;
class marchEnd;
class scoutEnd;

// What the player finds in his mailbox when a march, a scout or a battle has ended.

/// A robbery: the player's own, or one that he suffered.
void storeRobberyNotice(const marchEnd& robbery);
/// That scouts were caught, or that the player was scouted.
void storeScoutNotice(const scoutEnd& report);
// Both are null where the report is incomplete.

/// What the player's scouts have seen.
Ref<Email> storeScoutReport(const args& reply);
Ref<Email> storeBattleReport(const args& reply);
/// "The troop couldn't do what it was told."
void storeNotCarriedOut(const Marching& march);
/// The same of scouts, who may be on their way home since before the login.
void storeNotScouted(const Marching& march, const scoutEnd& report);
