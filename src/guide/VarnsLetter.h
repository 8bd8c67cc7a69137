#pragma once

/// What the player's enemy lets him know when a mission begins, if anything: in its turn, in front of all screens,
/// until he has read it.
void showVarnsLetter(int mission);
