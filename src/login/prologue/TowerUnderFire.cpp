/*
 * Plays a siege as an endless round of three throws over a picture of the land. init builds the
 * round from calls of throwStone and pauses; a stone flies along a curve and then calls strike,
 * which adds sound, effects and shaking and runs the callback. Places are given in pixels of the
 * land's picture and go through getPlace; stones and effects are children of m_pLand, so they
 * share its scale and its shaking.
 */
#include "login/prologue/TowerUnderFire.h"

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/Effects.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr Size kPicture{768, 1024};
constexpr Point kSunsFoot{471, 394};
/// Of its own picture.
constexpr Point kSunsAnchor{0.5f, 0.12f};
constexpr float kSunsWidth = 152;
/// Behind the besiegers, where nobody sees who throws.
constexpr Point kEngines[] = {{790, 560}, {20, 590}, {740, 570}};
// Goes by index with kEngines: stone i flies from kEngines[i] to kWalls[i]. The loop in init
// counts the walls, so both need the same length.
constexpr Point kWalls[] = {{486, 452}, {450, 500}, {496, 530}};

constexpr float kFirstStone = 0.15f;
constexpr float kNextStone = 2.3f;
constexpr float kFlight = 0.75f;

}  // namespace

bool TowerUnderFire::init(const Callback<>& struck) {
    if (!Layer::init()) return false;
    m_oStruck = struck;
    m_pLand = uiAddWholePicture(*this, "AdrMain/xinshouyindaobeijing02.pvr.ccz");
    if (m_pLand == nullptr) return true;
    // It shakes.
    m_pLand->setScale(1.04f * m_pLand->getScale());
    m_pSun = m_pLand->add(
        Sprite::create("story/sun.png"),
        {.at = getPlace(kSunsFoot), .z = 1, .anchor = kSunsAnchor, .width = BMLayout::toUnits(kSunsWidth)});
    std::vector<Ref<Action>> siege;
    for (int i = 0; i < static_cast<int>(std::size(kWalls)); ++i) {
        siege.push_back(call({this, [this, i] { throwStone(i); }}));
        siege.push_back(delay(kNextStone));
    }
    run(sequence(delay(kFirstStone), forever(sequence(siege))));
    return true;
}

Point TowerUnderFire::getPlace(Point pixels) const {
    // Pixels count from the upper edge, the node from the lower: (471, 394) becomes the fractions
    // 0.613 and 0.615.
    return m_pLand->at(pixels.x / kPicture.width, 1 - pixels.y / kPicture.height);
}

void TowerUnderFire::throwStone(int which) {
    const Point from = getPlace(kEngines[which]);
    const Point to = getPlace(kWalls[which]);
    Sprite* stone = m_pLand->add(Sprite::create("shot/stone.png"), {.at = from, .z = 2, .scale = 1.5f});
    if (stone == nullptr) return;
    stone->setFlipX(from.x > to.x);
    const Point high{0, 0.24f * m_pLand->getHeight()};
    const Point third = (to - from) / 3;
    stone->run(sequence(together(curveTo(kFlight, {from + third + high, to - third + high, to}), scaleTo(kFlight, 0.9f),
                                 rotateBy(kFlight, from.x > to.x ? -200.0f : 200.0f)),
                        call({this, [this, to] { strike(to); }}), removeSelf()));
}

void TowerUnderFire::strike(Point place) {
    constexpr float kSwing = 0.13f;
    AudioMgr::sharedInstance().musicSwordCollide();
    m_pLand->add(makeEffect({.animation = "bao1", .secondsPerFrame = 0.1f}), {.at = place, .z = 3, .scale = 0.8f});
    m_pLand->add(makeEffect({.animation = "chuchang", .secondsPerFrame = 0.12f}), {.at = place, .z = 3, .scale = 1.2f});
    m_pLand->run(shake(12));
    // The turns are relative and lead through 16, -12, 8 and -4 back to 0 degrees; otherwise the
    // sun would lean further with each blow. They take 8 * 0.13 = 1.04 seconds, less than the
    // pause between two stones.
    if (m_pSun != nullptr)
        m_pSun->run(sineInOut(sequence(rotateBy(kSwing, 16), rotateBy(2 * kSwing, -28), rotateBy(2 * kSwing, 20),
                                       rotateBy(2 * kSwing, -12), rotateBy(kSwing, 4))));
    m_oStruck();
}
