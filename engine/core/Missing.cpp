#include "engine/core/Missing.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <utility>

namespace {

constexpr size_t kMost = 100;

std::atomic<bool> s_bIsWatched = false;
std::mutex s_oMissingLock;
std::vector<std::string> s_vecMissing;

}  // namespace

bool isMissingWatched() {
    return s_bIsWatched;
}

void noteMissing(std::string what) {
    if (!isMissingWatched()) return;
    const std::lock_guard lock(s_oMissingLock);
    if (s_vecMissing.size() == kMost || std::ranges::find(s_vecMissing, what) != s_vecMissing.end()) return;
    s_vecMissing.push_back(std::move(what));
}

std::vector<std::string> takeMissing() {
    s_bIsWatched = true;
    const std::lock_guard lock(s_oMissingLock);
    return std::exchange(s_vecMissing, {});
}
