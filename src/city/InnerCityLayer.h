#pragma once

#include "city/CityLayer.h"

/// The city within its walls. The player walks through it, and a tap on a building opens it.
class InnerCityLayer final : public CityLayer {
public:
    static Ref<InnerCityLayer> create() { return make<InnerCityLayer>(); }
    bool init() override;
    void onEnter() override;

private:
    Point toMap(Point coord) const override;
};
