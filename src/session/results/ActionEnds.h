#pragma once

class args;

// What the server says of an action whose time has passed, asked or not. It goes into the mailbox and into the model.

void respMarchEnd(const args& reply);
void respScoutEnd(const args& reply);
void respBattleEnd(const args& reply);
