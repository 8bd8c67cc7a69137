/*
 * Plays the opening of a parcel or chest as one chain of actions on the ground node. The
 * constructor fixes place and height in the window; open hides the stand, shakes a shut picture in
 * its place, then swaps the picture, shows the stand again and adds light. A parcel also loses its
 * cover.
 */
#include "uikit/boxes/Present.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/PassingLayer.h"

namespace {

/// In the pixels of pictures, of one that comes by itself.
constexpr float kComingHeight = 300;
/// Of the window.
constexpr float kComingY = 0.62f;
/// Above its middle, of its own height.
constexpr float kMouth = 0.2f;
constexpr float kUntilShaken = 0.1f;

}  // namespace

// Twice the way from the stand's middle to its top gives its height as seen in the window,
// whatever its scale. This reads m_oPlace, which must therefore stay declared before m_fHeight.
Present::Present(Node& ground, std::string name, Node* stand)
    : m_oGround(ground),
      m_oName(std::move(name)),
      m_pStand(stand),
      m_oPlace(stand != nullptr ? stand->toWorld(stand->at(0.5f, 0.5f))
                                : Point{0.5f * BMLayout::size().width, kComingY * BMLayout::size().height}),
      m_fHeight(stand != nullptr ? 2 * (stand->toWorld(stand->at(0.5f, 1)) - m_oPlace).y
                                 : BMLayout::toUnits(kComingHeight)) {}

Point Present::open(float fades) {
    constexpr float kShake = 0.045f;
    const Point mouth = getMiddle() + Point{0, kMouth * m_fHeight};
    Sprite* present = m_oGround.add(Sprite::create(m_oName + "_shut.png"), {.at = getMiddle(), .height = m_fHeight});
    // Without a picture the stand stays visible, and the caller still gets a mouth.
    if (present == nullptr) return mouth;
    showStand(false);
    const auto open = [this, present] {
        present->setPicture(m_oName + "_open.png");
        showStand(true);
        m_oGround.add(makeLightBurst(1.3f * kComingHeight), {.at = present->getPosition(), .z = -1});
        if (m_oName == kParcel) throwCover();
    };
    // The turns add up to zero, so it ends upright. The picture changes after 0.1 + 5 * 0.045 =
    // 0.325 seconds, just before kUntilOpen. The lambda uses this Present, which has to live until
    // then.
    present->run(sequence(delay(kUntilShaken), rotateBy(kShake, -5), rotateBy(kShake, 10), rotateBy(kShake, -11),
                          rotateBy(kShake, 6), scaleBy(kShake, 1.04f, 0.92f), call({&m_oGround, open}),
                          scaleBy(kShake, 1 / 1.04f, 1 / 0.92f), delay(fades - kUntilOpen), fadeOut(0.35f)));
    return mouth;
}

void Present::showStand(bool isShown) {
    if (m_pStand != nullptr) m_pStand->setVisible(isShown);
}

void Present::throwCover() {
    constexpr float kFlies = 0.5f;
    Sprite* cover =
        m_oGround.add(Sprite::create(m_oName + "_cover.png"), {.at = getMiddle(), .z = 2, .height = m_fHeight});
    if (cover == nullptr) return;
    const float far = m_fHeight;
    // Lengths are in heights of the present, so the arc fits any size. It fades in the second half
    // of its flight.
    cover->run(
        sequence(together(curveBy(kFlies, {{0.2f * far, 0.8f * far}, {0.9f * far, far}, {1.6f * far, -0.2f * far}}),
                          rotateBy(kFlies, 150), sequence(delay(kFlies / 2), fadeOut(kFlies / 2))),
                 removeSelf()));
}
