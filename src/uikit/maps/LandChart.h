#pragma once

#include "engine/core/Callback.h"
#include "engine/render/Sprite.h"

/// A land as seen from high above. A tap chooses one of its cells.
class LandChart final : public Node {
public:
    /// The highest coordinate of a land.
    static constexpr int kCells = 240;

    static Ref<LandChart> create(int land, const Callback<Point>& chosen) { return make<LandChart>(land, chosen); }
    bool init(int land, const Callback<Point>& chosen);

    void showLand(int land);
    /// An arrow points at it.
    void mark(Point cell);

    void onEnter() override;
    Rect getTouchedPart() const override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    /// It leaves the player's own sign in sight.
    void placePointer();
    Point getPlace(Point cell) const;

    Callback<Point> m_oChosen;
    Sprite* m_pLand = nullptr;
    Sprite* m_pHome = nullptr;
    Node* m_pMark = nullptr;
    /// Above the mark.
    Node* m_pPointer = nullptr;
};
