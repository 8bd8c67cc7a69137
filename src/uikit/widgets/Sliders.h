#pragma once

#include "engine/controls/Slider.h"

/// A slider as all screens have it: filled up to its knob. The looks of the options are set here.
Ref<Slider> makeSlider(SliderOptions options, bool isLong = false);
