#pragma once

#include "engine/render/Sprite.h"

/// A technology alone.
Ref<Sprite> createTechPicture(int techId);
/// The picture of a technology in its frame.
Ref<Sprite> createTechIcon(int techId);
/// The same where it was researched: before it heaps up what there is more of from now on.
Ref<Node> createTechFruits(int techId, float height);
