#pragma once

#include <functional>

#include "engine/core/Ref.h"

/// Holds an object until the frame ends.
void keep(const Ref<Object>& object);
/// Lets go of what was kept; called by the stage at the end of each frame.
void releaseKept();

/// Hands a call over from another thread: it runs on the main thread at the start of the next frame, in order.
/// It must carry plain data only.
void runOnMainThread(std::function<void()> call);
void runHandedOver();
void dropHandedOver();
