#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "model/ModelTypes.h"

const char* getResourceIcon(RsType type);
/// The same, large.
const char* getResourceEmblem(RsType type);

/// What a cost or a limit is about.
enum class IconType { Grain = 0, Iron, Population, Wall, Time, Exploit, Coin, Diamond };
const char* getIcon(IconType type);

/// An item's icon, or a close sign in its place.
Ref<Sprite> getGoodsIconSP(int propId);
/// The same, but null for a prop without a picture.
Ref<Sprite> findGoodsIcon(int propId);
