#pragma once

#include "city/InFront.h"

class BuildSprite;
class NamePlate;
class SignRoom;
class TouchSprite;

/// Dances above the town hall as soon as the people have paid, and says how much. A tap takes it.
class LevyCoin final : public InFront<Node> {
public:
    /// Lies on the map of the town.
    static Ref<LevyCoin> create() { return make<LevyCoin>(); }
    bool init() override;

    void collect();
    /// Signs beside it keep off it, wherever it hops.
    void settle(SignRoom& room) const;

private:
    void look();
    void respLevy(int status, int coins);

    TouchSprite* m_pCoin = nullptr;
    NamePlate* m_pSum = nullptr;
    bool m_bIsAsking = false;
};
