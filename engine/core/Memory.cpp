#include "engine/core/Memory.h"

#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

void shareHeap() {
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
#endif
}

void releaseUnusedMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}
