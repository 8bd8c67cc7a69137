/*
 * Works out a centred grid from the count alone, with rows filled as evenly as they can be. The
 * count must be at least 1, because countInRow divides by the number of rows.
 */
#include "uikit/boxes/RewardRows.h"

#include <algorithm>

#include "engine/scene/Stage.h"
#include "uikit/BMLayout.h"

namespace {

constexpr size_t kMostInRow = 5;
// In the pixels of pictures.
constexpr float kBriefColumn = 116;
constexpr float kColumn = 176;
constexpr float kRow = 200;
/// Names stand clear of the cloth's fringe.
constexpr float kFringe = 34;
/// Of the window's width: what stands on the widest cloth.
constexpr float kStanding = 0.84f;

}  // namespace

size_t RewardRows::countRows() const {
    return (count + kMostInRow - 1) / kMostInRow;
}

// Rounded up, as the rows are: 6 things make 2 rows of 3, not 5 and 1.
size_t RewardRows::countInRow() const {
    return (count + countRows() - 1) / countRows();
}

float RewardRows::getColumn() const {
    return std::min(BMLayout::toUnits(isBrief ? kBriefColumn : kColumn),
                    kStanding * stage().size().width / static_cast<float>(countInRow()));
}

float RewardRows::getHeight() const {
    return BMLayout::toUnits(static_cast<float>(countRows()) * kRow + headHeight);
}

Point RewardRows::getPlace(size_t i) const {
    const size_t row = i / countInRow();
    const size_t column = i % countInRow();
    // The last row may hold fewer and is centred by its own number: of 7 things in rows of 4 and
    // 3, the fifth stands one column left of the middle.
    const auto here = static_cast<float>(std::min(count - row * countInRow(), countInRow()));
    const float down = static_cast<float>(row) - (static_cast<float>(countRows()) - 1) / 2;
    return {(static_cast<float>(column) - (here - 1) / 2) * getColumn(),
            BMLayout::toUnits((isBrief ? 0 : kFringe) - down * kRow - headHeight / 2)};
}
