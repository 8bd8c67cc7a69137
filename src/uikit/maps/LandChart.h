#pragma once

#include <utility>
#include <vector>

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
    /// A tap on a wonder chooses its very cell.
    void findWonders() { m_bFindsWonders = true; }
    /// An arrow points at it.
    void mark(Point cell);

    void onEnter() override;
    Rect getTouchedPart() const override;
    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    void addWonders(int land);
    /// The cell of the wonder that is seen there, or the one below this place.
    Point findCell(Point place) const;
    /// It leaves the player's own sign in sight.
    void placePointer();
    Point getPlace(Point cell) const;

    Callback<Point> m_oChosen;
    Sprite* m_pLand = nullptr;
    Sprite* m_pHome = nullptr;
    /// Each with its cell.
    std::vector<std::pair<Sprite*, Point>> m_vecWonders;
    bool m_bFindsWonders = false;
    Node* m_pMark = nullptr;
    /// Above the mark.
    Node* m_pPointer = nullptr;
};
