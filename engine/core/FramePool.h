#pragma once

#include <functional>

#include "engine/core/Ref.h"

/// Holds an object until the frame ends.
void keep(const Ref<Object>& object);
void releaseKept();

void beginFrame();
/// Lets go of what was kept, too.
void endFrame();
bool isInFrame();

/// Remembers when something started: within a frame, its time counts from the next one on.
class FrameMark {
public:
    bool isNow() const { return m_lFrame != 0 && m_lFrame == sm_lInProgress; }

private:
    friend void beginFrame();
    friend void endFrame();
    friend bool isInFrame();

    // The number of the frame in progress; 0 between frames.
    static inline int64_t sm_lInProgress = 0;

    int64_t m_lFrame = sm_lInProgress;
};

/// Hands a call over from another thread: it runs on the main thread at the start of the next frame, in order.
/// It must carry plain data only.
void runOnMainThread(std::function<void()> call);
void runHandedOver();
void dropHandedOver();
