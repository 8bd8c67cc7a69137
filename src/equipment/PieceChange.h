#pragma once

#include "engine/scene/Node.h"
#include "model/heroes/Weapon.h"

class TextPlate;

/// A piece that nobody has, as it would be or has been.
Ref<Weapon> makePiece(int kind, int level);

/// What a piece of equipment can do now, and beside it what a change makes of it.
class PieceChange final : public Node {
public:
    /// Of the page's height.
    static constexpr float kHeight = 0.145f;
    /// Centred at this height of the page, a fraction.
    static PieceChange* addTo(Node* page, float height);
    bool init(Size page);

    void show(const Weapon& now, const Weapon& changed);

private:
    TextPlate* m_pNow = nullptr;
    TextPlate* m_pChanged = nullptr;
};
