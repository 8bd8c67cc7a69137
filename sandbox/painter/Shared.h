#pragma once

#include <memory>
#include <mutex>

/// What all bands of a large picture are painted from. It is made by the first one and goes with the last.
template <class T>
std::shared_ptr<const T> shareWhilePainting() {
    static std::mutex making;
    static std::weak_ptr<const T> shared;
    const std::lock_guard lock(making);
    std::shared_ptr<const T> found = shared.lock();
    if (found == nullptr) shared = found = std::make_shared<const T>();
    return found;
}
