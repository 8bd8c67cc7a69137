#pragma once

#include "engine/scene/Layer.h"
#include "model/city/Building.h"

/// A building site: what will stand there, and which town hall it takes.
class SiteLayer final : public Layer {
public:
    /// The building that will stand there.
    static Ref<SiteLayer> create(const Ref<Building>& site) { return make<SiteLayer>(site); }
    bool init(const Ref<Building>& site);

private:
    void callHall();
};
