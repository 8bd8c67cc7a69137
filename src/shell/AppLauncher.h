#pragma once

#include "engine/core/Object.h"

/// Starts the client and keeps it alive across pauses.
class AppLauncher final : public Object {
public:
    /// The client starts with the first surface. A later one means that the graphics context was lost. Sizes are
    /// pixels.
    static void surfaceCreated(int width, int height);
};
