#pragma once

// What waits behind a button is worth a number until the player has looked there: then only what comes later counts.

/// How many of those that wait there now he hasn't looked at.
int countUnseen(int entry, int waiting);
void lookAt(int entry);
