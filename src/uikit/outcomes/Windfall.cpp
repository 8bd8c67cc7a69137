#include "uikit/outcomes/Windfall.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "uikit/BMLayout.h"

namespace {

constexpr int kCoins = 15012;
/// Of as many as there can be.
constexpr float kFewest = 0.05f;

/// One piece of what is heaped up: its width in the pixels of pictures, how much it stands for, and how many there are
/// at most.
struct Goods {
    const char* picture;
    float size;
    int64_t worth;
    int64_t most;
};
constexpr Goods kCoin{"victory/coin.png", 54, 80, 230};
constexpr Goods kSack{"victory/sack.png", 96, 240, 80};
constexpr Goods kBar{"victory/bar.png", 84, 200, 100};

// Of a piece's width: the columns of a heap, and how much higher each piece makes its own.
constexpr float kColumnWidth = 0.5f;
constexpr float kThick = 0.33f;
constexpr float kFlies = 0.4f;
/// From the first to the last one.
constexpr float kAll = 0.8f;

const Goods* findGoods(const Reward& reward) {
    if (reward.what == Reward{kCoins}.what || reward.what == Reward{RsType::Coin}.what) return &kCoin;
    if (reward.what == Reward{RsType::Grain}.what) return &kSack;
    return reward.what == Reward{RsType::Iron}.what ? &kBar : nullptr;
}

/// Steps that scatter evenly.
constexpr float kGolden = 0.618034f;

/// What falls next to something higher slides down.
class Heap {
public:
    explicit Heap(size_t columns) : m_vecHeights(columns) {}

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
float scatter(size_t i, float step) {
    return std::fmod(step * static_cast<float>(i + 1), 1.0f);
}

/// Where each of them lies, from the middle of the heap's foot: those that fall first lie lowest.
std::vector<Point> heapUp(const Goods& goods, int64_t amount, Size room) {
    // Already a little money is a heap.
    const float share = std::sqrt(static_cast<float>(amount) / static_cast<float>(goods.worth * goods.most));
    const auto count = static_cast<size_t>(std::clamp(share, kFewest, 1.0f) * static_cast<float>(goods.most));
    const float size = BMLayout::toUnits(goods.size);
    const float wide = kColumnWidth * size;
    const auto columns = static_cast<size_t>(room.width / wide);
    // A handful lies in the middle.
    const float spread = std::min(1.0f, 0.35f + 0.75f * static_cast<float>(count) / static_cast<float>(goods.most));
    Heap heap(columns);
    std::vector<Point> places;
    for (size_t i = 0; i < count; ++i) {
        // Most of it falls about the middle.
        const float evenly = scatter(i, kGolden) - 0.5f;
        const float off = i % 2 == 0 ? evenly : 0.5f * (evenly + scatter(i, 0.7549f) - 0.5f);
        const size_t column = heap.land(static_cast<size_t>((0.5f + spread * off) * static_cast<float>(columns - 1)));
        places.push_back({(static_cast<float>(column) + 0.5f - static_cast<float>(columns) / 2) * wide,
                          static_cast<float>(heap.heightOf(column)) + 0.7f * scatter(i, 0.4142f)});
    }
    // A great heap is pressed together.
    const float highest = std::ranges::max(places, {}, &Point::y).y;
    const float thick = std::min(kThick * size, (room.height - size / 2) / highest);
    for (Point& place : places) place.y *= thick;
    return places;
}

}  // namespace

bool Windfall::canBe(const Reward& reward) {
    return findGoods(reward) != nullptr;
}

bool Windfall::init(const Reward& reward, Size room, Point source, float wait) {
    const Goods* goods = findGoods(reward);
    if (goods == nullptr) return false;
    setPassesOpacity(true);
    const std::vector<Point> places = heapUp(*goods, reward.amount, room);
    for (size_t i = 0; i < places.size(); ++i) {
        Sprite* piece = add(Sprite::create(goods->picture), {.at = source, .z = -static_cast<int>(places[i].y)});
        if (piece == nullptr) return false;
        piece->setScale(BMLayout::toUnits(goods->size) / piece->getWidth());
        piece->setFlipX(i % 3 == 0);
        piece->setVisible(false);
        const float turn = 60 * scatter(i, 0.7549f) - 30;
        piece->setRotation(turn - 200);
        const Point up{0, room.height * (0.5f + 0.4f * scatter(i, 0.4142f))};
        const Curve way{source + (places[i] - source) * 0.3f + up, places[i] + up, places[i]};
        const float then = wait + kAll * static_cast<float>(i) / static_cast<float>(places.size());
        piece->run(sequence(delay(then), ::show(), together(curveTo(kFlies, way), rotateTo(kFlies, turn))));
        m_vecPieces.push_back({piece, places[i]});
    }
    return true;
}

void Windfall::finish() {
    for (const Piece& piece : m_vecPieces) {
        piece.picture->stopAllActions();
        piece.picture->setVisible(true);
        piece.picture->setPosition(piece.place);
    }
}
