/*
 * Estimates a cell's place on the world map from cells with known places: each known place,
 * shifted by the average step per cell, counts towards a weighted mean.
 */
#include "map/WorldPlaces.h"

#include <algorithm>

Point WorldPlaces::getStep() const {
    const auto measure = [this](float Point::*axis) {
        const auto [cell, lastCell] =
            std::ranges::minmax(m_vecKnown, {}, [axis](const Known& known) { return known.cell.*axis; });
        const auto [place, lastPlace] =
            std::ranges::minmax(m_vecKnown, {}, [axis](const Known& known) { return known.place.*axis; });
        const float cells = lastCell.cell.*axis - cell.cell.*axis;
        // Known cells sharing one column or row give no scale for that axis, hence 0.
        return cells > 0 ? (lastPlace.place.*axis - place.place.*axis) / cells : 0;
    };
    // Rows of cells count downwards.
    return {measure(&Point::x), -measure(&Point::y)};
}

Point WorldPlaces::find(Point cell) const {
    const Point step = getStep();
    Point sum;
    float weights = 0;
    for (const auto& [known, place] : m_vecKnown) {
        const Point way = cell - known;
        if (way == Point{}) return place;
        // The nearest ones tell most.
        const float weight = 1 / (way.x * way.x + way.y * way.y);
        // Cells 1 and 2 away weigh 1 and 0.25.
        sum += (place + Point{way.x * step.x, way.y * step.y}) * weight;
        weights += weight;
    }
    return sum / weights;
}
