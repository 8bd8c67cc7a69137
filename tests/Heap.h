#pragma once

#include <malloc.h>

/// A build without sanitizers has none.
extern "C" __attribute__((weak)) size_t __sanitizer_get_current_allocated_bytes();

/// Without sanitizers what the heap keeps for itself counts, too.
inline bool countsHeapExactly() {
    return __sanitizer_get_current_allocated_bytes != nullptr;
}

/// What the whole program has taken from the heap and not given back: objects, pictures, and what drivers keep.
inline size_t getBytesHeld() {
    return countsHeapExactly() ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
}
