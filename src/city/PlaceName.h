#pragma once

#include "uikit/widgets/NamePlate.h"

/// The name of what stands on the land, in front of whoever walks or flies by.
class PlaceName final : public NamePlate {
public:
    static Ref<PlaceName> create(std::string_view text, TextStyle style) {
        style.font = "Name";
        return make<PlaceName>(text, style);
    }

    void visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) override;
};
