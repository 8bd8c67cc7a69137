#pragma once

#include <array>
#include <vector>

#include "engine/scene/Layer.h"

/// A sheet that dims what lies below it, except where a hole shows it.
class DimSheet : public Layer {
public:
    /// As large as the window, without a hole yet.
    static Ref<DimSheet> create(ColorAlpha color);
    bool init(ColorAlpha color);

    void setContentSize(Size size) override;
    /// The corners of any polygon, in the sheet's own space; it may bend inwards, cross itself or reach over the edges.
    /// With as many corners further in, its edge is soft: the sheet fades from the former to the latter.
    void setHole(std::vector<Point> corners, std::vector<Point> inner = {});

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    void cutUp();

    std::vector<Point> m_vecHole;
    std::vector<Point> m_vecInner;
    /// What is left of the sheet, in pieces with four corners.
    std::vector<std::array<Point, 4>> m_vecPieces;
};
