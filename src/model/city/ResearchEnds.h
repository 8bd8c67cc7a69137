#pragma once

// A technology counts from the moment on when its research begins; only the queue goes on working. So somebody has to
// remember what it works on, also while the program is closed.

/// A queue has taken this technology on, behind what it had to do.
void noteResearch(int techId, int queue);
/// A technology whose research has ended by now; 0 for none. Each is told once.
int takeEndedResearch();
