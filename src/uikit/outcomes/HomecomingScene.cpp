/*
 * Shows the victors on the road to the hall, with people leaping beside it. listTravellers decides
 * who rides or marches, where, how large and how fast; both readAhead and init use it, so the
 * pictures loaded early are the ones shown later. Places are shares of the window, heights shares
 * of m_fUnit, and a foot's height on the window also gives its depth: size, way and drawing order
 * follow from it. init has to set size and unit before it adds anything.
 */
#include "uikit/outcomes/HomecomingScene.h"

#include <algorithm>
#include <span>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "model/city/CityHelper.h"
#include "uikit/BuildingStage.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"

namespace {

// Places are shares of the window, heights those of its unit.
/// How far they come, up the road; whoever is farther away less.
constexpr Point kWayUp{0.4f, 0.1f};
// Leaves 0.3 of the 2.6 seconds in kSeconds after they have arrived.
constexpr float kUntilThere = 2.3f;
/// He rides before them all.
constexpr Point kRider{0.5f, 0.02f};
constexpr float kRiderHeight = 0.92f;
constexpr Point kBearer{0.45f, 0.325f};
/// The first ones are always there.
constexpr Point kMarchers[] = {{0.34f, 0.345f}, {0.09f, 0.34f}, {0.22f, 0.355f}};
/// Horses need more room.
constexpr Point kHorsemen[] = {{0.27f, 0.335f}, {0.08f, 0.345f}};
// Enlarges the banner's bearer and the marchers when they are mounted. The leader and the cart
// have fixed heights of their own.
constexpr float kHorse = 1.35f;
/// People are as high as their way to the horizon is long, but for this. Pictures of bearers have a banner above them.
constexpr float kHorizon = 0.53f;
constexpr float kMarcherHeight = 1.12f;
constexpr float kBearerHeight = 1.6f;
/// In seconds.
constexpr float kHorsesStep = 0.21f;
/// So many come home for each of them.
constexpr int kMenOfMarcher = 12;
constexpr Point kCart{0.24f, 0.235f};
constexpr float kCartHeight = 0.31f;

/// Of the road's picture.
constexpr Point kHallFoot{0.68f, 0.44f};
constexpr float kHallWidth = 0.58f;

/// Who stands beside the road, or runs along.
struct Neighbour {
    const char* picture;
    Point foot;
    float height;
    bool looksLeft = false;
};
constexpr Neighbour kCrowd[] = {
    {"victory/folk_5.png", {0.7f, 0.37f}, 0.22f, true},   {"victory/folk_3.png", {0.93f, 0.37f}, 0.22f, true},
    {"victory/folk_4.png", {0.82f, 0.31f}, 0.3f, true},   {"victory/folk_6.png", {0.92f, 0.22f}, 0.39f, true},
    {"victory/child_0.png", {0.79f, 0.125f}, 0.4f, true}, {"victory/child_1.png", {0.9f, 0.03f}, 0.42f, true},
    {"victory/child_2.png", {0.11f, 0.09f}, 0.44f}};
constexpr const char* kRoad = "victory/road.png";

// Decides the size, number and places of those who follow the banner.
bool isMounted(int soldier) {
    constexpr int kCavalry = 3;
    return SoldierKind{soldier}.soldierClass() == kCavalry;
}

const char* findLoad(const Outcome& outcome) {
    const auto has = [&](RsType what) {
        // Wrapping the type in a Reward brings it into the form in which the loot stores it, so
        // the two can be compared.
        return std::ranges::any_of(outcome.loot,
                                   [what](const Reward& reward) { return reward.what == Reward{what}.what; });
    };
    // Grain goes before iron if both were won; loot with neither is shown as coins.
    return has(RsType::Grain) ? "grain" : has(RsType::Iron) ? "iron" : "coins";
}

std::string getHall() {
    return getFrontOf("inner_hall.png", CityHelper::getHallLevel());
}

std::string getCart(const Outcome& outcome) {
    // Needs at least one soldier, so callers check for that first.
    return formatStr("victory/cart_%d_%s.png", outcome.soldiers.front(), findLoad(outcome));
}

/// Somebody on his way to the hall, and how long a step takes him.
struct Traveller {
    std::string picture;
    Point foot;
    float height;
    float step;
    /// Of his picture, where that has one.
    std::string next = {};
};

/// Whoever is farther away is smaller.
float getHeight(Point foot, float height) {
    // A marcher at 0.345 gets 1.12 * (0.53 - 0.345), about 0.21 of the unit. A foot must stay
    // below the horizon, or the height would no longer be positive.
    return height * (kHorizon - foot.y);
}

/// Their leader first, then the banner and those who follow it.
std::vector<Traveller> listTravellers(const Outcome& outcome) {
    std::vector<Traveller> travellers;
    if (outcome.hero != 0)
        travellers.push_back({getOwnLook(outcome.hero).getHomecomer(), kRider, kRiderHeight, kHorsesStep,
                              getOwnLook(outcome.hero).getNextStep()});
    // Without soldiers there is neither banner nor marchers, at most the leader.
    if (outcome.soldiers.empty()) return travellers;
    const int first = outcome.soldiers.front();
    // The first soldier decides for the whole group whether it comes on horses or on foot.
    const bool areMounted = isMounted(first);
    const float larger = areMounted ? kHorse : 1;
    travellers.push_back(
        {formatStr("battle/leader_%d.png", first), kBearer, larger * getHeight(kBearer, kBearerHeight), 0.17f});
    const std::span<const Point> places = areMounted ? std::span<const Point>(kHorsemen) : kMarchers;
    // On foot 30 men give two marchers and 36 or more give three; horsemen are two in any case.
    // Both lists of places need at least two entries, or the bounds would cross.
    const size_t count = std::clamp<size_t>(static_cast<size_t>(outcome.men.home / kMenOfMarcher), 2, places.size());
    std::vector<int> soldiers = outcome.soldiers;
    // Riders and walkers aren't mixed, as size and places suit only one of them. The first soldier
    // always remains, so the remainder below never divides by zero.
    std::erase_if(soldiers, [areMounted](int soldier) { return isMounted(soldier) != areMounted; });
    for (size_t i = 0; i < count; ++i) {
        const int looks = asNeighbour(soldiers[i % soldiers.size()], static_cast<int>(i));
        // Each steps 0.02 seconds slower than the one before him, so they don't bob in unison.
        travellers.push_back({formatStr("battle/cheer_%d.png", looks), places[i],
                              larger * getHeight(places[i], kMarcherHeight), 0.15f + 0.02f * static_cast<float>(i)});
    }
    return travellers;
}

}  // namespace

// Must name the same pictures as init: one that is left out here is only loaded when the scene is
// built.
void HomecomingScene::readAhead(const Outcome& outcome) {
    const auto read = [](const std::string& picture) { pictures().readAhead(picture); };
    read(inSeason(kRoad));
    read(getHall());
    for (const Traveller& one : listTravellers(outcome)) {
        read(one.picture);
        if (!one.next.empty()) read(one.next);
    }
    if (!outcome.soldiers.empty()) read(getCart(outcome));
    for (const Neighbour& one : kCrowd) read(one.picture);
}

bool HomecomingScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    // Keeps people from growing too large for a narrow window: at 800 by 1000 the unit is 700, at
    // 600 by 1000 it is 600.
    m_fUnit = std::min(window.width, 0.7f * window.height);
    setAnchor({0.5f, 0.5f});
    addRoad();
    for (const Traveller& one : listTravellers(outcome)) {
        Sprite* traveller = addTraveller(one.picture, one.foot, one.height, one.step);
        if (traveller == nullptr || one.next.empty()) continue;
        const auto show = [traveller](const std::string& step) {
            return call({traveller, [traveller, step] { traveller->setPicture(step); }});
        };
        // One bob, up and down, takes two steps, so the picture changes once with each bob.
        // Travellers without a second picture have been skipped.
        traveller->run(forever(sequence(delay(2 * one.step), show(one.next), delay(2 * one.step), show(one.picture))));
    }
    addCart(outcome);
    addCrowd();
    return true;
}

void HomecomingScene::addRoad() {
    // Others are ordered by minus the height of their foot, which is less than the window's, so
    // the road lies behind them all.
    Sprite* road = add(Sprite::create(inSeason(kRoad)), {.at = at(0.5f, 0.5f), .z = -static_cast<int>(getHeight())});
    if (road == nullptr) return;
    road->setPassesOpacity(true);
    // The larger ratio covers the window in both directions, and what is too much hangs over the
    // edge.
    road->setScale(std::max(getWidth() / road->getWidth(), getHeight() / road->getHeight()));
    // A child of the road, so it keeps its place on the picture however that is scaled.
    road->add(Sprite::create(getHall()),
              {.at = road->at(kHallFoot.x, kHallFoot.y), .anchor = {0.5f, 0}, .width = kHallWidth * road->getWidth()});
}

Sprite* HomecomingScene::addPicture(const std::string& picture, Point foot, float height) {
    const Point place = at(foot.x, foot.y);
    // The lower the foot, the nearer and the later drawn: a foot at 20 hides one at 345.
    Sprite* shown =
        add(Sprite::create(picture),
            {.at = place, .z = -static_cast<int>(place.y), .anchor = {0.5f, 0}, .height = height * m_fUnit});
    if (shown == nullptr) return nullptr;
    shown->setPassesOpacity(true);
    return shown;
}

Sprite* HomecomingScene::addTraveller(const std::string& picture, Point foot, float height, float step) {
    Sprite* traveller = addPicture(picture, foot, height);
    if (traveller == nullptr) return nullptr;
    // Whoever is nearer covers more ground: the rider at 0.02 moves by 0.51 of kWayUp, a marcher
    // at 0.345 by 0.185.
    const Point way = at(kWayUp.x, kWayUp.y) * (kHorizon - foot.y);
    // Set back by the whole way first, so that the move ends exactly at the given foot. The
    // drawing order is still that of the end.
    traveller->setPosition(traveller->getPosition() - way);
    traveller->run(sineOut(moveBy(kUntilThere, way)));
    const Point up{0, 0.009f * m_fUnit};
    // Up and down cancel out, so the endless bobbing doesn't shift where he arrives.
    traveller->run(forever(sequence(sineOut(moveBy(step, up)), sineIn(moveBy(step, up * -1)))));
    return traveller;
}

void HomecomingScene::addCart(const Outcome& outcome) {
    if (!outcome.soldiers.empty()) addTraveller(getCart(outcome), kCart, kCartHeight, kHorsesStep);
}

void HomecomingScene::addCrowd() {
    float wait = 0;
    for (const Neighbour& one : kCrowd) {
        Sprite* neighbour = addPicture(one.picture, one.foot, one.height);
        if (neighbour == nullptr) continue;
        neighbour->setFlipX(one.looksLeft);
        const Point up{0, 0.018f * m_fUnit};
        // Grows with each neighbour and is part of the repeated sequence: the first rests 0.05
        // seconds between leaps, the seventh 0.35, so they soon leap out of time with each other.
        wait += 0.05f;
        neighbour->run(forever(sequence(delay(wait), sineOut(moveBy(0.14f, up)), sineIn(moveBy(0.14f, up * -1)))));
    }
}
