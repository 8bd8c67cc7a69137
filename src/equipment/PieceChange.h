#pragma once

#include <string_view>

#include "engine/controls/MenuItem.h"
#include "model/heroes/Weapon.h"

class Label;
class Sprite;
class TextPlate;

/// Where the pages of the forge end, above the lower edge of the screen.
inline constexpr float kForgeFoot = 0.045f;

/// The smithy, which fills a board; pieces lie before its hearth, and whatever is told of them below.
void addSmithy(Node* board);

/// A piece that nobody has, as it would be or has been.
Ref<Weapon> makePiece(int kind, int level);

/// A piece of equipment, large, with what it can do now; beside it the piece that it becomes, and what that gains.
class PieceChange final : public Node {
public:
    /// Takes so much of the board's height, from its top on, with so many lines below each piece. What a tap on the
    /// piece does.
    static PieceChange* addTo(Node* board, float height, int lines, const MenuItem::Call& touched = {});
    bool init(Size size, int lines, const MenuItem::Call& touched);

    /// The caption says what has changed, or would.
    void show(const Weapon& now, const Weapon& changed, std::string_view caption = {});
    /// Where there is nothing better.
    void show(const Weapon& last);
    /// Sparks fly about the piece: so many pictures.
    void play(const char* pictures, int count);

private:
    struct Side {
        TextPlate* plate = nullptr;
        MenuItem* piece = nullptr;
    };
    Side addSide(float x, int lines, const MenuItem::Call& touched);
    void showPiece(const Side& side, const Weapon& piece, float share);
    void setAlone(bool isAlone);
    /// Higher where something is said below it.
    void placeArrow(bool isCaptioned);

    Label* m_pName = nullptr;
    /// Of what it becomes, where that is another kind.
    Label* m_pNextName = nullptr;
    Side m_oNow;
    Side m_oChanged;
    Sprite* m_pArrow = nullptr;
    Label* m_pCaption = nullptr;
};
