/*
 * Keeps objects alive until the frame ends, numbers the frames, and queues calls from other
 * threads. Only the queue has a lock; the kept objects belong to the main thread.
 */
#include "engine/core/FramePool.h"

#include <mutex>
#include <vector>

namespace {

std::vector<Ref<Object>>& kept() {
    // Never deleted, so nothing still kept is destroyed during the program's exit.
    static auto* objects = new std::vector<Ref<Object>>;
    return *objects;
}

std::mutex s_oFrameLock;
std::vector<std::function<void()>> s_vecCalls;

std::vector<std::function<void()>> takeCalls() {
    const std::lock_guard lock(s_oFrameLock);
    return std::exchange(s_vecCalls, {});
}

}  // namespace

void keep(const Ref<Object>& object) {
    if (object != nullptr && !object->isGoing()) kept().push_back(object);
}

void releaseKept() {
    // Destructors may keep further objects; those go with the next frame.
    const std::vector<Ref<Object>> objects = std::exchange(kept(), {});
}

void beginFrame() {
    static int64_t frames = 0;
    // Counts from 1, as 0 means that no frame is running.
    FrameMark::sm_lInProgress = ++frames;
}

void endFrame() {
    releaseKept();
    FrameMark::sm_lInProgress = 0;
}

bool isInFrame() {
    return FrameMark::sm_lInProgress != 0;
}

void runOnMainThread(std::function<void()> call) {
    const std::lock_guard lock(s_oFrameLock);
    s_vecCalls.push_back(std::move(call));
}

void runHandedOver() {
    // The lock is already free here, so a call may hand over another one, which waits for the next
    // round.
    for (const auto& call : takeCalls()) call();
}

void dropHandedOver() {
    takeCalls();
}
