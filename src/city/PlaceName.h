#pragma once

#include "city/InFront.h"
#include "uikit/widgets/NamePlate.h"

/// The name of what stands on the land.
class PlaceName final : public InFront<NamePlate> {
public:
    static Ref<PlaceName> create(std::string_view text, TextStyle style) {
        style.font = "Name";
        return make<PlaceName>(text, style);
    }
};
