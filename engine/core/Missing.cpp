/*
 * Collects the distinct names of missing things under a lock, up to a fixed number, until somebody
 * takes the list.
 */
#include "engine/core/Missing.h"

#include <algorithm>
#include <mutex>
#include <utility>

namespace {

constexpr size_t kMost = 100;

std::mutex s_oMissingLock;
std::vector<std::string> s_vecMissing;

}  // namespace

void noteMissing(std::string what) {
    if (!isMissingWatched()) return;
    const std::lock_guard lock(s_oMissingLock);
    if (s_vecMissing.size() == kMost || std::ranges::find(s_vecMissing, what) != s_vecMissing.end()) return;
    s_vecMissing.push_back(std::move(what));
}

std::vector<std::string> takeMissing() {
    // Until this is set, noteMissing() drops what it is told. A name already taken is noted again
    // when it is missed again.
    g_bIsMissingWatched = true;
    const std::lock_guard lock(s_oMissingLock);
    return std::exchange(s_vecMissing, {});
}
