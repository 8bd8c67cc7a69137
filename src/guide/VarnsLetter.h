#pragma once

#include "localdb/Texts.h"

/// What the player's enemy lets him know when a mission begins, if anything: in its turn, in front of all screens,
/// until he has read it. What the adviser answers stands below it. False when there is no letter.
bool showVarnsLetter(int mission, Text answer = Text::None);

/// Tells a grown lord once who threatens him, and what he plays for.
void showVarnsThreat();
