#pragma once

#include <string>

#include "engine/render/Bitmap.h"

/// The running scene as it stands now, in pixels of the frame.
Bitmap takePicture();
/// Writes it to a PNG file.
bool savePicture(const std::string& path);
