#pragma once

#include "engine/render/Sprite.h"

/// What a window is about, on a medal that sits on its upper edge.
void uiAddMedal(Node* panel, const Ref<Sprite>& emblem, float edge = 1);
/// What a question is about: it stands on the upper edge of its box, large and in the light.
void uiStandOnBox(Node* panel, const Ref<Sprite>& thing);
