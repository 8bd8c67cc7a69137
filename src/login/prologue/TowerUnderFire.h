#pragma once

#include "engine/scene/Layer.h"

class Sprite;

/// The Dawn Tower in the storm, far away: stones hit it again and again, and its sun sways.
class TowerUnderFire final : public Layer {
public:
    /// The function runs with each blow.
    static Ref<TowerUnderFire> create(const Callback<>& struck) { return make<TowerUnderFire>(struck); }
    bool init(const Callback<>& struck);

private:
    /// A place of the picture, in its pixels from the upper left.
    Point getPlace(Point pixels) const;
    void throwStone(int which);
    void strike(Point place);

    Sprite* m_pLand = nullptr;
    Sprite* m_pSun = nullptr;
    Callback<> m_oStruck;
};
