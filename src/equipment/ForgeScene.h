#pragma once

#include "engine/controls/MenuItem.h"
#include "model/heroes/Weapon.h"

class Label;

/// Where the pages of the forge end, above the lower edge of the screen.
inline constexpr float kForgeFoot = 0.045f;

/// The piece that is forged, large, in the smithy; on the right its name, and room for what it takes.
class ForgeScene final : public Node {
public:
    /// On top of the board. What a tap on the piece does.
    static ForgeScene* addTo(Node* board, const char* circle, const MenuItem::Call& touched = {});
    bool init(Size size, const char* circle, const MenuItem::Call& touched);

    void show(const Weapon& piece);
    /// Sparks fly about the piece: so many pictures.
    void play(const char* pictures, int count);
    /// For more texts, by fractions of it; the name lies on top.
    Node* getPlate() const { return m_pPlate; }
    /// Of what it stands on, as a fraction of the screen's height.
    float getFoot(const Node& screen) const { return toWorld({0, 0}).y / screen.getHeight(); }

private:
    MenuItem* m_pPiece = nullptr;
    Node* m_pPlate = nullptr;
    Label* m_pName = nullptr;
};
