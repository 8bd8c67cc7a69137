#pragma once

#include <string_view>

#include "engine/render/Sprite.h"
#include "engine/visuals/Animation.h"

// The animations that maps and battles share, by name: "anim_gong_cheng" is a siege. Each is read from its sheet once.

/// For the caller, who may change its speed. Null and a log line when there is none.
Ref<Animation> getSheetAnimation(std::string_view name);
/// Reads them all, so that nothing stutters later.
void loadSheetAnimations();
/// Shows one for ever. Null when there is none.
Ref<Sprite> createAnimated(std::string_view name, float secondsPerFrame = 0.1f);
/// The same for numbered pictures, from 0 on: "particles/texiao_jiuguan_0%d.png".
Ref<Sprite> createAnimated(const char* pictures, int count, float secondsPerFrame);
