/*
 * Builds the picture of a troop on its way home: a road with a hall, the hero, soldiers, carts and
 * people at the roadside. The init method first sets the unit, the road's node and the light,
 * because the other methods size, attach and tint their pictures with them. Travellers are
 * ordinary pictures that also walk and bob. The first soldier in the outcome decides whether the
 * troop is mounted and which carts it has; without soldiers only the hero can come. Depth follows
 * from where a picture's foot stands.
 */
#include "uikit/boxes/HomecomingScene.h"

#include <algorithm>
#include <span>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "model/city/CityHelper.h"
#include "uikit/BuildingStage.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/Livery.h"

namespace {

// Places are shares of the window.
/// How far they come, up the road.
constexpr Point kWayUp{0.05f, 0.025f};
constexpr Point kRider{0.49f, 0.255f};
constexpr float kRiderHeight = 0.47f;
constexpr Point kBearer{0.31f, 0.3f};
constexpr float kBearerHeight = 0.36f;
/// The first ones are always there.
constexpr Point kMarchers[] = {{0.21f, 0.26f}, {0.07f, 0.265f}, {0.31f, 0.235f},
                               {0.14f, 0.31f}, {0.02f, 0.32f},  {0.22f, 0.335f}};
constexpr float kMarcherHeight = 0.28f;
/// Horses need more room.
constexpr Point kHorsemen[] = {{0.19f, 0.25f}, {0.03f, 0.285f}};
constexpr float kHorse = 1.35f;
/// So many come home for each of them.
constexpr int kMenOfMarcher = 12;
constexpr Point kLootCart{0.715f, 0.06f};
constexpr Point kLoneCart{0.5f, 0.045f};
constexpr Point kWoundedCart{0.235f, 0.025f};
constexpr float kCartHeight = 0.31f;
/// From so many coins on the cart is full.
constexpr int64_t kManyCoins = 5000;
/// Who sits on what was his, in the cart's widths and heights.
constexpr Point kOnTop{0.25f, 0.47f};
constexpr float kCaptivesHeight = 0.74f;

/// Of the road's picture.
constexpr Point kHallFoot{0.67f, 0.45f};
constexpr float kHallWidth = 0.44f;

/// Noon, dusk and torchlight.
constexpr Color kHours[] = {{255, 255, 255}, {255, 214, 186}, {224, 196, 200}};

/// Who stands beside the road.
struct Neighbour {
    // Chooses the picture, and also how long this one waits between jumps.
    int who;
    Point foot;
    float height;
    bool looksLeft;
};
constexpr Neighbour kNeighbours[] = {{3, {0.08f, 0.44f}, 0.15f, false},
                                     {5, {0.18f, 0.445f}, 0.145f, false},
                                     {8, {0.29f, 0.45f}, 0.14f, false},
                                     {4, {0.88f, 0.36f}, 0.23f, true},
                                     {6, {0.95f, 0.31f}, 0.26f, true}};

bool isMounted(int soldier) {
    constexpr int kCavalry = 3;
    return SoldierKind{soldier}.soldierClass() == kCavalry;
}

/// Another one each time.
size_t takeHour() {
    // The count outlives the scenes and goes round: they get 0, 1, 2 and then 0 again.
    static size_t s_nNext = 0;
    return s_nNext++ % std::size(kHours);
}

// The order decides: grain goes before iron, and both before a full cart. Amounts are tested one
// by one and not added up, so two rewards of 3000 do not fill it.
const char* findLoad(const Rewards& loot) {
    const auto has = [&](RsType what) {
        return std::ranges::any_of(loot, [what](const Reward& reward) { return reward.what == Reward{what}.what; });
    };
    if (has(RsType::Grain)) return "_grain";
    if (has(RsType::Iron)) return "_iron";
    return std::ranges::any_of(loot, [](const Reward& reward) { return reward.amount >= kManyCoins; }) ? "_full" : "";
}

}  // namespace

bool HomecomingScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    // The unit for the height of figures. A window of 1000 by 1500 gives 1000, one of 1000 by 1000
    // gives 700, so that figures do not grow too tall in a wide window.
    m_fUnit = std::min(window.width, 0.7f * window.height);
    m_pRoad = add(Node::create(), {.at = at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    m_pRoad->setContentSize(window);
    m_pRoad->setPassesOpacity(true);
    // Every other land sees the road mirrored. The anchor in the middle turns it in place, and all
    // that is added to the road turns with it, the way the travellers walk included.
    if (static_cast<int>(outcome.land) % 2 == 0) m_pRoad->setScaleX(-1);
    const size_t hour = takeHour();
    m_oLight = kHours[hour];
    addRoad(static_cast<int>(hour));
    addTroop(outcome);
    addCarts(outcome);
    addPeople();
    return true;
}

void HomecomingScene::addRoad(int hour) {
    // Pictures get their foot's height, negated, as depth; minus the whole height of the window
    // puts the road behind them.
    Sprite* road = m_pRoad->add(Sprite::create(formatStr("victory/road_%d.png", hour)),
                                {.at = at(0.5f, 0.5f), .z = -static_cast<int>(getHeight())});
    if (road == nullptr) return;
    road->setPassesOpacity(true);
    // The larger ratio covers the whole window and lets the rest hang over: a road of 1000 by 1000
    // in a window of 500 by 900 is scaled by 0.9, not 0.5.
    road->setScale(std::max(getWidth() / road->getWidth(), getHeight() / road->getHeight()));
    Sprite* home = road->add(
        Sprite::create("level/" + getStageOf("inner_hall.png", CityHelper::getHallLevel())),
        {.at = road->at(kHallFoot.x, kHallFoot.y), .anchor = {0.5f, 0}, .width = kHallWidth * road->getWidth()});
    // The road has a picture for each hour, but the hall has to be tinted to match.
    if (home != nullptr) home->setColor(m_oLight);
}

Sprite* HomecomingScene::addPicture(const std::string& picture, Point foot, float height) {
    const Point place = at(foot.x, foot.y);
    // The lower the foot stands, the higher the depth, so nearer figures cover those farther up
    // the road.
    Sprite* shown =
        m_pRoad->add(Sprite::create(picture),
                     {.at = place, .z = -static_cast<int>(place.y), .anchor = {0.5f, 0}, .height = height * m_fUnit});
    if (shown == nullptr) return nullptr;
    shown->setColor(m_oLight);
    shown->setPassesOpacity(true);
    return shown;
}

Sprite* HomecomingScene::addTraveller(const std::string& picture, Point foot, float height, float step) {
    Sprite* traveller = addPicture(picture, foot, height);
    if (traveller == nullptr) return nullptr;
    // Half a second longer than the scene's own time, so that nobody has stopped by then.
    traveller->run(moveBy(kSeconds + 0.5f, at(kWayUp.x, kWayUp.y)));
    const Point up{0, 0.009f * m_fUnit};
    // Up and the same way back, so the bobbing adds nothing to the walk that runs beside it.
    traveller->run(forever(sequence(sineOut(moveBy(step, up)), sineIn(moveBy(step, up * -1)))));
    return traveller;
}

void HomecomingScene::addTroop(const Outcome& outcome) {
    if (outcome.hero != 0) addTraveller(HeroLook(outcome.hero, getOwnLivery()).getRider(), kRider, kRiderHeight, 0.22f);
    if (outcome.soldiers.empty()) return;
    const int first = outcome.soldiers.front();
    const bool areMounted = isMounted(first);
    const float larger = areMounted ? kHorse : 1;
    addTraveller(formatStr("battle/leader_%d.png", first), kBearer, larger * kBearerHeight, 0.17f);
    const std::span<const Point> places = areMounted ? std::span<const Point>(kHorsemen) : kMarchers;
    // 50 men home give 4 marchers, 10 give the least, which is 2. Horsemen have just two places,
    // so both are always taken. A list of places must not have fewer than two, or the bounds of
    // the clamp would cross.
    const size_t count = std::clamp<size_t>(static_cast<size_t>(outcome.men.home / kMenOfMarcher), 2, places.size());
    std::vector<int> soldiers = outcome.soldiers;
    // Only those that ride or walk like the first one stay. The first one itself always does, so
    // the list is not empty when the loop divides by its size.
    std::erase_if(soldiers, [areMounted](int soldier) { return isMounted(soldier) != areMounted; });
    constexpr int kNeighbourLooks = 1'000'000;
    for (size_t i = 0; i < count; ++i) {
        // Each place has pictures of its own, so that neighbours of one kind differ: soldier 12 in
        // the third place gives 2000012.
        const int looks = soldiers[i % soldiers.size()] + kNeighbourLooks * static_cast<int>(i);
        addTraveller(formatStr("battle/cheer_%d.png", looks), places[i], larger * kMarcherHeight,
                     0.15f + 0.02f * static_cast<float>(i));
    }
}

void HomecomingScene::addCarts(const Outcome& outcome) {
    if (outcome.soldiers.empty()) return;
    const int soldier = outcome.soldiers.front();
    // Without wounded there is one cart, nearer the middle; otherwise it moves aside for the
    // second.
    const bool isAlone = outcome.men.wounded == 0;
    Sprite* cart = addTraveller(formatStr("victory/cart_%d%s.png", soldier, findLoad(outcome.loot)),
                                isAlone ? kLoneCart : kLootCart, kCartHeight, 0.2f);
    // The captive is a child of the cart, so he moves with it, and his depth puts him behind its
    // front.
    if (cart != nullptr && outcome.captive != 0)
        cart->add(Sprite::create(HeroLook(outcome.captive, getLivery("", kWolves, Colours::Foe)).getBeaten()),
                  {.at = cart->at(kOnTop.x, kOnTop.y),
                   .z = -1,
                   .anchor = {0.5f, 0},
                   .height = kCaptivesHeight * cart->getHeight()});
    if (!isAlone) addTraveller(formatStr("victory/cart_%d_wounded.png", soldier), kWoundedCart, kCartHeight, 0.24f);
}

void HomecomingScene::addPeople() {
    for (const Neighbour& one : kNeighbours) {
        Sprite* neighbour = addPicture(formatStr("victory/folk_%d.png", one.who), one.foot, one.height);
        if (neighbour == nullptr) continue;
        neighbour->setFlipX(one.looksLeft);
        const Point up{0, 0.018f * m_fUnit};
        // The wait is part of what repeats, so they jump out of step and stay so: number 3 jumps
        // every 0.43 seconds, number 8 every 0.68.
        neighbour->run(forever(sequence(delay(0.05f * static_cast<float>(one.who)), sineOut(moveBy(0.14f, up)),
                                        sineIn(moveBy(0.14f, up * -1)))));
    }
}
