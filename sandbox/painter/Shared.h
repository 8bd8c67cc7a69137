#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <tuple>

/// What all bands of a large picture are painted from, for each way to make it. It is made by the first one and goes
/// with the last.
template <class T, class... Way>
std::shared_ptr<const T> shareWhilePainting(const Way&... way) {
    static std::mutex making;
    static std::map<std::tuple<Way...>, std::weak_ptr<const T>> all;
    const std::lock_guard lock(making);
    std::weak_ptr<const T>& shared = all[{way...}];
    std::shared_ptr<const T> found = shared.lock();
    if (found == nullptr) shared = found = std::make_shared<const T>(way...);
    return found;
}
