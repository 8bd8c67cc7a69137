#pragma once

#include "engine/scene/Layer.h"

class TabPages;

/// All that the player has, on three pages: his stores, the soldiers of his city, and what he holds outside of it.
class OvMainLayer final : public Layer {
public:
    /// Pages count from 1; the first one is shown when none is given.
    static Ref<OvMainLayer> create(const int* page) { return make<OvMainLayer>(page != nullptr ? *page : 1); }
    bool init(int page);

private:
    void follow();

    int64_t m_iTroopFood = 0;
    TabPages* m_pPages = nullptr;
};
