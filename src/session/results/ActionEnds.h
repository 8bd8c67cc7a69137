#pragma once

#include <cstdint>

class args;
class marchEnd;

// What the server says of an action whose time has passed, asked or not. It goes into the mailbox and into the model.
// A report keeps its whole envelope.

void respMarchEnd(const marchEnd& result);
void respScoutEnd(const args& reply);
void respBattleEnd(const args& reply);

/// The battle has ended, and what it changes waits until the player sees it.
bool isHeldBack(int64_t battleId);
