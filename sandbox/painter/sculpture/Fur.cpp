/*
 * Shrinks a copy of the lock, carves it, and enlarges the result around its place: the lock keeps
 * its size, but its hairs grow coarser.
 */
#include "sandbox/painter/sculpture/Fur.h"

namespace sculpture {

void coarseLock(Sculpture& sculpture, const Place& place, const Ink& ink, Lock hairs, float coarse) {
    const float fine = 1 / coarse;
    for (Vector& at : hairs.through) at = at * fine;
    hairs.width *= fine;
    hairs.thick *= fine;
    // Taken before the carving, so that only what this lock adds is enlarged.
    const size_t first = sculpture.count();
    lock(sculpture, place, ink, hairs);
    sculpture.enlarge(first, place.origin(), coarse);
}

}  // namespace sculpture
