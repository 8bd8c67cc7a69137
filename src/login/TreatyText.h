#pragma once

#include "engine/views/ScrollView.h"

/// The user agreement, in a view that scrolls it from its beginning.
Ref<ScrollView> makeTreatyText(Size size, float fontSize);
