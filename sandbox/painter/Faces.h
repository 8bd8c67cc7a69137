#pragma once

#include <cstdint>

#include "sandbox/painter/Ink.h"

class Brush;

/// How somebody looks, from the shoulders up.
struct Looks {
    enum class Headgear : uint8_t { None, Helmet, Horns, PointedHat, FeatherCap, Hood, Crown, Circlet };
    enum class Hair : uint8_t { Bald, Short, Long, Wild, Bun };
    enum class Beard : uint8_t { None, Moustache, Short, Full, Long };
    enum class Build : uint8_t { Slim, Strong, Broad };

    bool isWoman = false;
    Headgear headgear = Headgear::None;
    /// What the headgear is made of.
    const Ink* gear = &ink::kSteel;
    Hair hair = Hair::Short;
    const Ink* hairInk = &ink::kWood;
    Beard beard = Beard::None;
    Build build = Build::Strong;
    bool hasScar = false;
    const Ink* skin = &ink::kSkin;
    const Ink* cloth = &ink::kSapphire;
    const Ink* armour = &ink::kSteel;
};

/// Head and shoulders in 100 by 100 units; hats reach up to 30 units higher.
void paintBust(Brush& brush, const Looks& looks);
