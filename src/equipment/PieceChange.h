#pragma once

#include <string_view>

#include "engine/controls/MenuItem.h"
#include "model/heroes/Weapon.h"

class BaseWeapon;
class Label;
class Sprite;

/// Where the contents of the forge's boards end, above their lower edges, in pixels.
inline constexpr float kForgeFoot = 18;

/// A piece that nobody has, as it would be or has been.
Ref<Weapon> makePiece(int kind, int level);

/// As large as the forge shows it, on a disc in the colour of its quality; null if pictures are missing.
Ref<Sprite> createLargePiece(const BaseWeapon& kind);

/// What a piece of equipment becomes: the smith shows it, large, and on his bench stands what it can do now and will
/// then. His smithy fills the whole board.
class PieceChange final : public Node {
public:
    /// Takes so much of the board's height, from its top on, with so many lines below the piece. What a tap on the
    /// piece does.
    static PieceChange* addTo(Node* board, float height, int lines, const MenuItem::Call& touched = {});
    bool init(Size size, int lines, const MenuItem::Call& touched);

    /// The caption says what has changed, or would.
    void show(const Weapon& now, const Weapon& changed, std::string_view caption = {});
    /// Where there is nothing better.
    void show(const Weapon& last);
    /// Whether what it can do stands below it.
    void setTold(bool isTold) { m_pFacts->setVisible(isTold); }
    /// Sparks fly about the piece: so many pictures.
    void play(const char* pictures, int count);

private:
    /// Its level by now stands on it.
    void showLarge(const Weapon& piece, int level, std::string_view caption);
    void showPiece(const Weapon& piece, int level);
    void writeLine(std::string_view now, std::string_view changed = {});

    Label* m_pName = nullptr;
    Label* m_pCaption = nullptr;
    MenuItem* m_pPiece = nullptr;
    Node* m_pFacts = nullptr;
    /// That were written so far.
    int m_iLines = 0;
};
