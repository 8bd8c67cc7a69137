#pragma once

#include <chrono>
#include <functional>
#include <thread>

#include "engine/scene/Stage.h"

/// Frames go on until it is so, or the seconds are over.
inline bool waitUntil(const std::function<bool()>& isSo, double seconds = 5) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!isSo()) {
        if (std::chrono::steady_clock::now() > end) return false;
        stage().step(0.001f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
