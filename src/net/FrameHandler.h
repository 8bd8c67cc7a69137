#pragma once

#include <string_view>

/// Parses a frame's payload and queues it, or parks it while the model is not complete. Runs on the receive thread.
void handleByteArray(std::string_view bytes);
