#include "sandbox/painter/town/HillWall.h"

#include <cmath>
#include <numbers>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Numbers.h"

namespace scenery {

namespace {

constexpr int kRows = 5;
constexpr int kStones = 96;
constexpr uint32_t kSeam = 0x6a5e5e;

/// The half of it that is seen goes from its right end over the front to its left one.
class Face {
public:
    explicit Face(const TownGround::Hill& hill) : m_oHill(hill) {}

    /// So many stones from its right end and so many rows below its top.
    Point at(float stone, float row) const {
        const float turn = (1.12f * stone / kStones - 0.06f) * std::numbers::pi_v<float>;
        const float down = row / kRows;
        // It leans on the hill, and stands upright where that meets the river.
        const float out = std::lerp(0.985f, std::lerp(1.02f, 1.13f, std::max(std::sin(turn), 0.0f)), down);
        // The land behind lies as high as the hill.
        const float high = std::clamp(3 * std::sin(turn) + 0.6f, 0.0f, 1.0f);
        return m_oHill.middle + Point{std::cos(turn) * out * m_oHill.reach.width,
                                      std::sin(turn) * out * m_oHill.reach.height - (1 - down * high) * m_oHill.height};
    }
    /// The sun stands on the left.
    static float lightAt(float stone) { return 0.5f - 0.42f * std::cos(std::numbers::pi_v<float> * stone / kStones); }

private:
    const TownGround::Hill& m_oHill;
};

void layStone(Brush& brush, const Face& face, int stone, int row) {
    const float shift = row % 2 == 0 ? 0 : 0.5f;
    const auto x = static_cast<float>(stone) + shift + 0.3f * chance(stone, row, 61);
    const float next = static_cast<float>(stone + 1) + shift + 0.3f * chance(stone + 1, row, 61);
    const auto y = static_cast<float>(row);
    const float light = Face::lightAt(x) + 0.24f * (chance(stone, row, 62) - 0.5f);
    const uint32_t color = mixed(0x766a74, 0xdcc8a4, std::clamp(light, 0.0f, 1.0f));
    constexpr float kJoint = 0.06f;
    brush
        .polygon({face.at(x + kJoint, y + kJoint), face.at(next - kJoint, y + kJoint),
                  face.at(next - kJoint, y + 1 - kJoint), face.at(x + kJoint, y + 1 - kJoint)})
        .fillDown(mixed(color, 0xfff4dc, 0.14f), mixed(color, kSeam, 0.16f));
}

}  // namespace

void faceHill(Brush& brush, const TownGround::Hill& hill) {
    const Rect all{hill.middle.x - 1.2f * hill.reach.width, hill.middle.y - 1.2f * hill.reach.height,
                   2.4f * hill.reach.width, 2.4f * hill.reach.height};
    if (!brush.reaches(all)) return;
    const Face face(hill);
    std::vector<Point> outline;
    std::vector<Point> top;
    for (int stone = 0; stone <= kStones; ++stone) top.push_back(face.at(static_cast<float>(stone), 0));
    outline = top;
    for (int stone = kStones; stone >= 0; --stone) outline.push_back(face.at(static_cast<float>(stone), kRows));
    brush.soft(3, [&] { brush.polygon(outline).line(0x1c2438, 7, 0.45f); });
    brush.polygon(outline).fill(kSeam);
    brush.polygon(outline).inside([&] {
        for (int row = 0; row < kRows; ++row) {
            for (int stone = -1; stone <= kStones; ++stone) layStone(brush, face, stone, row);
        }
    });
    // Flat stones along its edge catch the light, or bear snow.
    brush.path(top).line(kSeam, 4.6f).line(brush.isWinter() ? 0xf6f8fa : 0xeadcc0, 3.2f);
}

}  // namespace scenery
