#pragma once

#include "engine/render/Sprite.h"

/// What a small window is about, on a medal that hangs from its upper edge.
void uiAddMedal(Node* panel, const Ref<Sprite>& emblem);
