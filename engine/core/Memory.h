#pragma once

// What the system's heap keeps of memory that nobody uses any more. Elsewhere than with the GNU library these do
// nothing.

/// From now on new threads share one heap: each would keep what it once needed for itself. It keeps what a screen's
/// pictures took for those of the next one.
void shareHeap();
/// What was needed only for a while, as for loading, goes back to the system.
void releaseUnusedMemory();
