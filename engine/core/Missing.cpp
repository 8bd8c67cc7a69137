#include "engine/core/Missing.h"

#include <algorithm>
#include <mutex>
#include <utility>

namespace {

constexpr size_t kMost = 100;

std::mutex s_oLock;
std::vector<std::string> s_vecMissing;

}  // namespace

void noteMissing(std::string what) {
    const std::lock_guard lock(s_oLock);
    if (s_vecMissing.size() == kMost || std::ranges::find(s_vecMissing, what) != s_vecMissing.end()) return;
    s_vecMissing.push_back(std::move(what));
}

std::vector<std::string> takeMissing() {
    const std::lock_guard lock(s_oLock);
    return std::exchange(s_vecMissing, {});
}
