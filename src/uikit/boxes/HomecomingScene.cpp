#include "uikit/boxes/HomecomingScene.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/Livery.h"

namespace {

// All are shares of the window.
/// How far they come, up the road.
constexpr Point kWayUp{0.14f, 0.05f};
constexpr Point kRider{0.56f, 0.385f};
constexpr float kRiderHeight = 0.26f;
constexpr Point kBearer{0.36f, 0.37f};
constexpr float kBearerHeight = 0.23f;
constexpr Point kMarchers[] = {{0.23f, 0.345f}, {0.12f, 0.32f}, {0.01f, 0.3f}};
constexpr float kMarcherHeight = 0.18f;
constexpr Point kLootCart{0.54f, 0.175f};
constexpr Point kWoundedCart{0.13f, 0.02f};
constexpr float kCartHeight = 0.22f;
/// Who sits on what was his, in the cart's widths and heights.
constexpr Point kOnTop{0.25f, 0.47f};
constexpr float kCaptivesHeight = 0.74f;
constexpr float kTextY = 0.94f;

/// Morning, noon, evening and dusk.
constexpr Color kHours[] = {{255, 236, 206}, {255, 255, 255}, {255, 206, 176}, {236, 206, 236}};

/// Who stands beside the road.
struct Neighbour {
    int who;
    Point foot;
    float height;
    bool looksLeft;
};
constexpr Neighbour kNeighbours[] = {{3, {0.06f, 0.49f}, 0.1f, false},   {5, {0.16f, 0.5f}, 0.095f, false},
                                     {8, {0.27f, 0.505f}, 0.09f, false}, {4, {0.88f, 0.4f}, 0.15f, true},
                                     {6, {0.97f, 0.37f}, 0.16f, true},   {7, {0.82f, 0.01f}, 0.22f, true},
                                     {2, {0.95f, 0.05f}, 0.21f, true}};

const char* findLoad(const Rewards& loot) {
    const auto has = [&](RsType what) {
        return std::ranges::any_of(loot, [what](const Reward& reward) { return reward.what == Reward{what}.what; });
    };
    if (has(RsType::Grain)) return "_grain";
    return has(RsType::Iron) ? "_iron" : "";
}

}  // namespace

bool HomecomingScene::init(const Outcome& outcome, Size window) {
    setPassesOpacity(true);
    setContentSize(window);
    const auto land = static_cast<size_t>(outcome.land);
    m_oLight = kHours[land % std::size(kHours)];
    m_pRoad = add(Node::create(), {.at = at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    m_pRoad->setContentSize(window);
    m_pRoad->setPassesOpacity(true);
    if (land % 2 == 0) m_pRoad->setScaleX(-1);
    if (Sprite* ground = m_pRoad->add(Sprite::create(formatStr("victory/road_%d.png", static_cast<int>(getMyHouse()))),
                                      {.at = at(0.5f, 0.5f), .z = -static_cast<int>(getHeight())})) {
        ground->setScale(std::max(getWidth() / ground->getWidth(), getHeight() / ground->getHeight()));
        ground->setColor(m_oLight);
    }
    addTroop(outcome);
    addCarts(outcome);
    addPeople();
    addWords(outcome.men);
    return true;
}

Sprite* HomecomingScene::addPicture(const std::string& picture, Point foot, float height) {
    const Point place = at(foot.x, foot.y);
    Sprite* shown = m_pRoad->add(
        Sprite::create(picture),
        {.at = place, .z = -static_cast<int>(place.y), .anchor = {0.5f, 0}, .height = height * getHeight()});
    if (shown != nullptr) shown->setColor(m_oLight);
    return shown;
}

Sprite* HomecomingScene::addTraveller(const std::string& picture, Point foot, float height, float step) {
    Sprite* traveller = addPicture(picture, foot, height);
    if (traveller == nullptr) return nullptr;
    traveller->run(moveBy(kSeconds + 0.5f, at(kWayUp.x, kWayUp.y)));
    const Point up{0, 0.006f * getHeight()};
    traveller->run(forever(sequence(sineOut(moveBy(step, up)), sineIn(moveBy(step, up * -1)))));
    return traveller;
}

void HomecomingScene::addTroop(const Outcome& outcome) {
    if (outcome.hero != 0) addTraveller(HeroLook(outcome.hero, getOwnLivery()).getRider(), kRider, kRiderHeight, 0.22f);
    if (outcome.soldiers.empty()) return;
    addTraveller(formatStr("battle/leader_%d.png", outcome.soldiers.front()), kBearer, kBearerHeight, 0.17f);
    constexpr int kNeighbourLooks = 1'000'000;
    int i = 0;
    for (const Point& foot : kMarchers) {
        const int looks = outcome.soldiers[static_cast<size_t>(i) % outcome.soldiers.size()] + kNeighbourLooks * i;
        addTraveller(formatStr("battle/cheer_%d.png", looks), foot, kMarcherHeight,
                     0.15f + 0.02f * static_cast<float>(i));
        ++i;
    }
}

void HomecomingScene::addCarts(const Outcome& outcome) {
    if (outcome.soldiers.empty()) return;
    const int soldier = outcome.soldiers.front();
    Sprite* cart =
        addTraveller(formatStr("victory/cart_%d%s.png", soldier, findLoad(outcome.loot)), kLootCart, kCartHeight, 0.2f);
    if (cart != nullptr && outcome.captive != 0)
        cart->add(Sprite::create(HeroLook(outcome.captive, getLivery("", kWolves, Colours::Foe)).getBeaten()),
                  {.at = cart->at(kOnTop.x, kOnTop.y),
                   .z = -1,
                   .anchor = {0.5f, 0},
                   .height = kCaptivesHeight * cart->getHeight()});
    if (outcome.men.wounded > 0)
        addTraveller(formatStr("victory/cart_%d_wounded.png", soldier), kWoundedCart, kCartHeight, 0.24f);
}

void HomecomingScene::addPeople() {
    for (const Neighbour& one : kNeighbours) {
        Sprite* neighbour = addPicture(formatStr("victory/folk_%d.png", one.who), one.foot, one.height);
        if (neighbour == nullptr) continue;
        neighbour->setFlipX(one.looksLeft);
        const Point up{0, 0.012f * getHeight()};
        neighbour->run(forever(sequence(delay(0.05f * static_cast<float>(one.who)), sineOut(moveBy(0.14f, up)),
                                        sineIn(moveBy(0.14f, up * -1)))));
    }
}

void HomecomingScene::addWords(const Casualties& men) {
    const std::string words = men.getLost() > 0 ? formatStr(TranslateUI(Text::SoldiersComeHome), men.home, men.getAll())
                                                : TranslateUI(Text::NobodyFell);
    add(NamePlate::create(words, {.size = 40, .maxWidth = 0.86f * getWidth()}), {.at = at(0.5f, kTextY), .z = 1});
}
