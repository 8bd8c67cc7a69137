#include "copies/RoundFace.h"

#include <array>
#include <cmath>
#include <numbers>

#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/PictureMesh.h"

namespace {

constexpr int kCorners = 32;
/// Of the ring, in widths of the portrait: it hides the corners of its edge.
constexpr float kRing = 1.45f;
/// The face fills the ring; what else the portrait shows would be cut.
constexpr float kCloseness = 1.13f;
/// Of the portrait: hats and antlers reach above the face.
constexpr Point kFaceMiddle{0.5f, 0.445f};

}  // namespace

bool RoundFace::init(std::string_view portrait, Color ringColor) {
    m_pPortrait = pictures().find(portrait);
    const Ref<Sprite> ring = Sprite::create("AdrMain/copyFace.png");
    if (m_pPortrait == nullptr || ring == nullptr) return false;
    ring->setColor(ringColor);
    setAnchor({0.5f, 0.5f});
    setContentSize(m_pPortrait->getSize());
    add(ring, {.at = at(0.5f, 0.5f), .scale = kRing * getWidth() / ring->getWidth()});
    return Node::init();
}

void RoundFace::draw(Renderer& renderer, const Affine& toWorld, float opacity) {
    std::array<Point, kCorners> circle;
    for (size_t i = 0; i < circle.size(); ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kCorners;
        constexpr float kRadius = 0.5f / kCloseness;
        circle.at(i) = at(kFaceMiddle.x + kRadius * std::cos(angle), kFaceMiddle.y + kRadius * std::sin(angle));
    }
    const Point middle = at(0.5f, 0.5f) - at(kFaceMiddle.x, kFaceMiddle.y) * kCloseness;
    const Affine closer{kCloseness, 0, 0, kCloseness, middle.x, middle.y};
    PictureMesh mesh(*m_pPortrait, toWorld.around(closer), faded(getColor(), opacity));
    mesh.add(circle);
    mesh.draw(renderer, getBlend());
}
