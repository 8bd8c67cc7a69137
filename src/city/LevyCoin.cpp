/*
 * Shows what a levy would bring as a coin above the town hall, and takes it on a tap. A timer
 * calls look(), which decides twice a second whether the node is seen, where it hangs and what sum
 * it bears; settle() then hides the coin itself where there is no room. collect() asks for the
 * levy and raises m_bIsAsking, which keeps the node hidden until respLevy() lowers it.
 */
#include "city/LevyCoin.h"

#include <utility>

#include "base/NumberText.h"
#include "city/Menace.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "model/city/HallOrders.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/moments/Announcement.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kCoinLook = 0.5f;
// In the pixels of pictures.
constexpr float kCoinSize = 92;
constexpr float kAboveRoof = 26;
/// As long as Lord Varn's clock hangs above it.
constexpr float kOnRoof = -100;
constexpr float kCoinHop = 18;
constexpr float kSumLetters = 34;

/// Whoever is new has a fight behind him before his people pay.
bool isReady() {
    return Mission::getMissionPrimary()->getId() >= kRaiseFirstStar && getLeviesAtOnce() > 0 && !isMomentShown();
}

}  // namespace

bool LevyCoin::init() {
    m_pCoin =
        add(TouchSprite::create("emblem/coin.png"), {.anchor = {0.5f, 0}, .height = BMLayout::toUnits(kCoinSize)});
    if (m_pCoin == nullptr) return false;
    // It is touched wherever it hops.
    m_pCoin->setPadding(-0.25f);
    // The coin is scaled to its height, so the plate takes the inverse: on a coin at 0.5 it gets
    // 2, and the letters keep their size.
    m_pSum = m_pCoin->add(NamePlate::create("", {.size = kSumLetters, .color = kOnBoard.value}),
                          {.at = m_pCoin->at(0.5f, 0), .z = 1, .scale = 1 / m_pCoin->getScale()});
    m_pCoin->addTouchedToo(*m_pSum);
    const Point up{0, BMLayout::toUnits(kCoinHop)};
    m_pCoin->run(forever(sequence(sineOut(moveBy(0.22f, up)), sineIn(moveBy(0.22f, up * -1.0f)), delay(0.9f))));
    schedule({this, &LevyCoin::look}, {.every = kCoinLook, .delay = 0});
    // There is no parent yet, so this hides the coin until the timer looks again.
    look();
    return true;
}

void LevyCoin::look() {
    const auto* hall = getParent() != nullptr
                           ? dynamic_cast<const BuildSprite*>(getParent()->getChildByTag(iTYPE_TOWN_HALL))
                           : nullptr;
    setVisible(hall != nullptr && hall->isVisible() && !m_bIsAsking && isReady());
    if (!isVisible()) return;
    const float roof = hall->getBoundingBox().y + hall->getSeenPart().top();
    setPosition({hall->getMiddle().x, roof + BMLayout::toUnits(Menace::isNear() ? kOnRoof : kAboveRoof)});
    // Widened before multiplying: 30 levies of 100,000,000 each would overflow an int.
    m_pSum->setText("+" + res2str(int64_t{getLeviesAtOnce()} * getLevyYield(false)));
}

void LevyCoin::settle(SignRoom& room) const {
    if (!isVisible()) return;
    const Rect coin = getAreaInWindow(*m_pCoin);
    // Room for a whole hop is added, so that the coin doesn't rise into a neighbour.
    const Rect whole =
        Rect{coin.x, coin.y, coin.width, coin.height + BMLayout::toUnits(kCoinHop)}.united(getAreaInWindow(*m_pSum));
    m_pCoin->setVisible(room.isFree(whole));
    if (m_pCoin->isVisible()) room.take(whole);
}

void LevyCoin::collect() {
    const Ref<Building> hall(CityHelper::getBuildingByType(iTYPE_TOWN_HALL));
    // The hall is checked first, or the flag would stay up with no answer to lower it. A second
    // tap during the request ends here.
    if (hall == nullptr || std::exchange(m_bIsAsking, true)) return;
    setVisible(false);
    levyAtOnce(hall, {this, &LevyCoin::respLevy});
}

void LevyCoin::respLevy(int status, int coins) {
    m_bIsAsking = false;
    if (status != iSUCCESS) alertRespInfo(status);
    // Coins that come along with a failure still fly; only a sum of 0 ends it here.
    if (coins == 0) return;
    AudioMgr::sharedInstance().musicGetCoins();
    showFlight({{RsType::Coin, coins}}, {.isBrief = true, .from = m_pCoin->toWorld(m_pCoin->at(0.5f, 0.5f))});
}
