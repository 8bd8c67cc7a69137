/*
 * Shows the player's coins and lets newly levied ones fly in while the number climbs. The timer
 * runs count, which moves the shown number towards the role's coins; hold makes it wait for the
 * flight and then climb in steps. By the time of pour the role already has the new coins, so hold
 * has to be called before they are booked, or the next tick shows them all at once.
 */
#include "buildings/Till.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr Size kTill{250, 54};
constexpr float kCoinSize = 46;
constexpr float kGleam = 300;
constexpr float kSpout = 110;
constexpr float kMouth = 120;
constexpr float kWordsDown = 96;

/// Of its width: where its coins lie.
constexpr float kCoinX = 0.25f;

constexpr int kPoured = 28;
// Both the time between two coins and the tick of count, so hold can turn a flight time into
// ticks.
constexpr float kNextCoin = 0.04f;
constexpr float kCoinFlies = 0.55f;
constexpr int kSteps = 16;
constexpr float kWordsStay = 2.2f;

}  // namespace

bool Till::init() {
    setContentSize({BMLayout::toUnits(kTill.width), BMLayout::toUnits(kTill.height)});
    setAnchor({0.5f, 0.5f});
    add(NineSlice::create("SpecialUI/tile.png", getContentSize()), {.at = at(0.5f, 0.5f)});
    m_lShown = getMyRole()->getCoin();
    m_pCoins = add(ResTagLayer::create(RsType::Coin, m_lShown, 32), {.at = at(0.5f, 0.5f)});
    schedule({this, &Till::count}, {.every = kNextCoin});
    return true;
}

void Till::count() {
    const int64_t coins = getMyRole()->getCoin();
    // From the 29 that hold sets, the first 13 ticks only count down. The 14th, after about 0.56
    // seconds, leaves 15 and goes on, just when the first coin lands.
    if (m_iSteps > 0 && --m_iSteps >= kSteps) return;
    // Shares the gap among the ticks left, this one included: a gap of 160 with 15 steps left
    // moves by 160 / 16 = 10. At 0 it divides by one, which takes in what rounding left over. From
    // then on any change of the coins shows at the next tick.
    m_lShown += (coins - m_lShown) / (m_iSteps + 1);
    m_pCoins->setNumber(m_lShown);
    m_pCoins->setColor(m_iSteps > 0 ? kOnBoard.good : kOnBoard.value);
}

void Till::hold() {
    // 0.55 / 0.04 is 13.75, cut to 13, which makes 29 with the 16 steps of counting.
    m_iSteps = kSteps + static_cast<int>(kCoinFlies / kNextCoin);
}

void Till::pour(int coins, Point chest, Node& screen) {
    Node& scene = *getParent();
    // The chest is given in the parent's space, but the coins are children of the screen, so both
    // ends of the flight go through world space.
    const Point mouth = screen.toNode(scene.toWorld(chest));
    const Point into = screen.toNode(toWorld(at(kCoinX, 0.5f)));
    const Point up{0, BMLayout::toUnits(kSpout)};
    for (int i = 0; i < kPoured; ++i) {
        Sprite* coin = screen.add(Sprite::create("victory/coin.png"), {.z = 2, .width = BMLayout::toUnits(kCoinSize)});
        if (coin == nullptr) break;
        // Else all coins would lie at the chest until their turn came. The last one starts after
        // 27 * 0.04 = 1.08 seconds and lands at 1.63, before the words go.
        coin->setVisible(false);
        // From all over the chest, in no order.
        const float place = static_cast<float>(i * 7 % kPoured) / kPoured;
        const Point from = mouth + Point{BMLayout::toUnits(kMouth) * (place - 0.5f), 0};
        coin->setPosition(from);
        const Curve way{from + up, {from.x, into.y}, into};
        coin->run(sequence(delay(kNextCoin * static_cast<float>(i)), ::show(),
                           together(curveTo(kCoinFlies, way), rotateBy(kCoinFlies, 300)), removeSelf()));
    }
    scene.add(makeLightBurst(kGleam, kCoinFlies), {.at = chest, .z = 2});
    Node* words =
        scene.add(NamePlate::create(formatStr(TranslateUI(Text::CoinsLevied), coins),
                                    {.size = 28, .color = kOnBoard.good, .maxWidth = 0.9f * scene.getWidth()}),
                  {.at = chest - Point{0, BMLayout::toUnits(kWordsDown)}, .z = 3});
    words->run(sequence(delay(kWordsStay), removeSelf()));
    // It waits for the first one.
    hold();
}
