#include "city/SeenCounts.h"

#include <algorithm>
#include <map>

#include "base/Lifetime.h"

namespace {

struct Count {
    int waiting = 0;
    int seen = 0;
};

/// By the entry of a menu or the bottom bar.
Count& countOf(int entry) {
    static std::map<int, Count>& counts = ofSession<std::map<int, Count>>();
    return counts[entry];
}

}  // namespace

int countUnseen(int entry, int waiting) {
    Count& count = countOf(entry);
    count = {waiting, std::min(count.seen, waiting)};
    return waiting - count.seen;
}

void lookAt(int entry) {
    Count& count = countOf(entry);
    count.seen = count.waiting;
}
