#pragma once

/// Shows the player what the table of status codes has for a reply's code: nothing, a toast, or the end of the program.
void showStatus(int status);
/// For replies that the player didn't ask for. Writes a log line where asked to.
void quietRespInfo(int status, bool logs = false);
/// The data of client and server differ: a box whose button ends the program.
void exitTheProgress();
