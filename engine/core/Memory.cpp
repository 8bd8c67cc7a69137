#include "engine/core/Memory.h"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

void shareHeap() {
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
    // Pictures come and go with each screen. Taking fresh memory from the system for them takes longer than filling it.
    constexpr int kMegabyte = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, 32 * kMegabyte);
    mallopt(M_TRIM_THRESHOLD, 64 * kMegabyte);
#endif
}

void releaseUnusedMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}
