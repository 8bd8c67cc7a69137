/*
 * Lets a heap of coins, sacks or bars rain down for a reward, more of them the larger it is. In
 * init each piece gets a column, slides down the heap to its resting place, and is sent there from
 * above after a delay of its own. The resting places are noted, so that finish() can end the rain
 * at once. Nothing is left to chance: the same reward and room give the same heap.
 */
#include "uikit/boxes/Windfall.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

namespace {

constexpr int kCoins = 15012;
/// One piece stands for so many.
constexpr int64_t kWorth = 80;
constexpr int64_t kFewest = 5;
constexpr int64_t kMost = 230;

// In the pixels of pictures.
constexpr float kPiece = 54;
constexpr float kPieceColumn = 27;
/// By so much each one makes its column higher.
constexpr float kThick = 18;
constexpr float kFall = 0.34f;
/// From the first to the last one.
constexpr float kAll = 0.8f;

// Null means that this reward cannot rain; canBe() and init() both rely on it.
const char* findPiece(const Reward& reward) {
    if (reward.what == Reward{kCoins}.what) return "victory/coin.png";
    const auto* resource = std::get_if<RsType>(&reward.what);
    if (resource == nullptr) return nullptr;
    switch (*resource) {
        case RsType::Coin:
            return "victory/coin.png";
        case RsType::Grain:
            return "victory/sack.png";
        case RsType::Iron:
            return "victory/bar.png";
        default:
            return nullptr;
    }
}

/// Steps that scatter evenly.
constexpr float kGolden = 0.618034f;

/// What falls next to something higher slides down.
class Heap {
public:
    explicit Heap(size_t columns) : m_vecHeights(columns) {}

    // Moves on while a neighbour is lower by two or more, and ends because each move leads lower.
    // From heights 0, 2, 0 a piece for the middle goes left, which gives 1, 2, 0, and the next one
    // goes right. So neighbours differ by two at most.
    size_t land(size_t column) {
        for (;;) {
            size_t lowest = column;
            if (column > 0 && m_vecHeights[column - 1] + 1 < m_vecHeights[lowest]) lowest = column - 1;
            if (column + 1 < m_vecHeights.size() && m_vecHeights[column + 1] + 1 < m_vecHeights[lowest])
                lowest = column + 1;
            if (lowest == column) break;
            column = lowest;
        }
        ++m_vecHeights[column];
        return column;
    }
    int heightOf(size_t column) const { return m_vecHeights[column]; }

private:
    std::vector<int> m_vecHeights;
};

/// From 0 to 1, scattered evenly, but the same each time.
float scatter(int i, float step) {
    return std::fmod(step * static_cast<float>(i + 1), 1.0f);
}

}  // namespace

bool Windfall::canBe(const Reward& reward) {
    return findPiece(reward) != nullptr;
}

// The room must be at least one column wide. An amount of 8000 gives 100 pieces, 100 still gives
// 5, and from 18400 on it stays at 230. Five pieces spread over 0.38 of the width, 110 or more
// over all of it.
bool Windfall::init(const Reward& reward, Size room, float wait) {
    const char* picture = findPiece(reward);
    if (picture == nullptr) return false;
    setPassesOpacity(true);
    const auto count = static_cast<int>(std::clamp(reward.amount / kWorth, kFewest, kMost));
    const float column = BMLayout::toUnits(kPieceColumn);
    const auto columns = static_cast<size_t>(room.width / column);
    Heap heap(columns);
    // A handful lies in the middle.
    const float spread = std::min(1.0f, 0.35f + 0.65f * static_cast<float>(count) / 110);
    for (int i = 0; i < count; ++i) {
        // Most of it falls about the middle.
        const float off =
            i % 2 == 0 ? scatter(i, kGolden) - 0.5f : 0.5f * (scatter(i, kGolden) + scatter(i, 0.7549f) - 1);
        const float aside = 0.5f + spread * off;
        const size_t at = heap.land(static_cast<size_t>(aside * static_cast<float>(columns - 1)));
        const float x = (static_cast<float>(at) + 0.5f - static_cast<float>(columns) / 2) * column;
        const float y = BMLayout::toUnits(kThick) * static_cast<float>(heap.heightOf(at)) +
                        BMLayout::toUnits(kThick) * 0.7f * scatter(i, 0.4142f);
        // What lies lower is nearer.
        Sprite* piece = add(Sprite::create(picture), {.z = -static_cast<int>(y)});
        if (piece == nullptr) return false;
        piece->setScale(BMLayout::toUnits(kPiece) / piece->getWidth());
        piece->setFlipX(i % 3 == 0);
        piece->setPosition({x, y + room.height});
        piece->setVisible(false);
        const float turn = 60 * scatter(i, 0.7549f) - 30;
        piece->setRotation(turn - 200);
        // The last piece starts just before wait + 0.8 and lies 0.34 seconds later.
        const float then = wait + kAll * static_cast<float>(i) / static_cast<float>(count);
        piece->run(
            sequence(delay(then), ::show(), together(powerIn(moveTo(kFall, {x, y}), 1.6f), rotateTo(kFall, turn))));
        m_vecPieces.push_back({piece, {x, y}});
    }
    return true;
}

// The actions must stop first, or a waiting piece would still start its fall. Those that have not
// started are hidden, so they are shown here.
void Windfall::finish() {
    for (const Piece& piece : m_vecPieces) {
        piece.picture->stopAllActions();
        piece.picture->setVisible(true);
        piece.picture->setPosition(piece.place);
    }
}
