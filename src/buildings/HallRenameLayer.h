#pragma once

#include "engine/scene/Layer.h"
#include "model/city/City.h"

class EditBox;

/// Lets the player choose another name for his city.
class HallRenameLayer final : public Layer {
public:
    static Ref<HallRenameLayer> create(const Ref<City>& city) { return make<HallRenameLayer>(city); }
    bool init(const Ref<City>& city);

private:
    void callHallRename();
    void respCityRename(bool isRenamed);

    EditBox* m_pName = nullptr;
};
