#pragma once

#include <cstdlib>

#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "uikit/ScreenSlides.h"

/// Stands for the city: a place for boxes and toasts, and nothing else.
class BareRoot final : public Layer {
public:
    static Ref<BareRoot> create() { return make<BareRoot>(); }
    bool init() override {
        if (!Layer::init()) return false;
        setTag(iTAG_LAYER_INNER_CITY);
        // Whoever wants pictures of the screens wants to see them as players do.
        if (std::getenv("PICTURES") != nullptr) addCity();
        addPopupLayer(this);
        return true;
    }

private:
    void addCity() {
        const auto city = Sprite::create("AdrMain/inner_bg_left_4.pkm");
        city->setPosition({getWidth() / 2, getHeight() / 2});
        add(city);
    }
};
