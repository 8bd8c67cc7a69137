#pragma once

#include <vector>

#include "engine/render/Bitmap.h"

// What moves a little in a picture while it is shown.

/// What was noted while a part of a picture was painted joins the list of the whole; both may tell of the same things.
void addStirs(const std::vector<Stir>& more, std::vector<Stir>& stirs);
/// Only what is large enough to be looked at moves, on a screen of 768 by 1024, where the picture is so large.
void settle(int width, int height, Bitmap& picture);
