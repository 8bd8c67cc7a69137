#pragma once

#include <algorithm>
#include <iterator>

#include "uikit/maps/WildLook.h"

/// The ground and the hour of the fights for a zone: woods, a marsh in the rain, a pass in the snow, burnt fields at
/// dusk, an abbey by the water, ice, sand, the dark below the mountains, a dragon's glow, and the old capital's ruins.
constexpr FieldLook getZoneLook(int zone) {
    constexpr FieldLook kLooks[] = {FieldLook::Woods,     FieldLook::Storm, FieldLook::Snow, FieldLook::Meadow,
                                    FieldLook::Ford,      FieldLook::Snow,  FieldLook::Sand, FieldLook::Tombs,
                                    FieldLook::VarnsCamp, FieldLook::Ruins};
    return kLooks[std::clamp<size_t>(static_cast<size_t>(std::max(zone, 1)), 1, std::size(kLooks)) - 1];
}
