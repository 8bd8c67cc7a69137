#pragma once

#include "engine/scene/Layer.h"
#include "model/city/City.h"

/// Lets the player choose another name for his city.
class HallRenameLayer final : public Layer {
public:
    static Ref<HallRenameLayer> create(const Ref<City>& city) { return make<HallRenameLayer>(city); }
    bool init(const Ref<City>& city);

private:
    void callHallRename(const std::string& name);
    void respCityRename(int status);
};
