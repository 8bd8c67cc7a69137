#include "uikit/moments/LevelFeast.h"

#include <algorithm>
#include <array>
#include <functional>
#include <span>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/Records.h"
#include "model/city/CityHelper.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

namespace {

/// How his people celebrate, in turns from the first level that he reaches.
enum class Feast : uint8_t { Hammering, Carrying, Marching, Lanterns, Throne, Cake, Ride, Statue };
constexpr int kFeasts = 8;
constexpr int kFirstLevel = 2;
/// From these levels on he has something better to wear.
constexpr std::array kDresses{3, 4, 5, 6, 12, 25};
/// From these levels of the town hall on his town has grown.
constexpr std::array kTowns{3, 7, 14};

// Of the town's picture.
constexpr Point kHallFoot{0.67f, 0.57f};
constexpr float kHallWidth = 0.45f;
/// Above the ground that words hide.
constexpr float kTownScale = 1.1f;
constexpr Color kMoonlight{196, 204, 240};

/// His heroes stand on the right, where the feast leaves room for them, with their feet behind the words: nearer to us
/// than his people. Of the window.
constexpr float kHeroHeight = 0.36f;
constexpr float kHeroesNearer = 0.035f;
constexpr float kSway = 2.5f;

int getSteps(int level, std::span<const int> from) {
    return static_cast<int>(std::ranges::count_if(from, [level](int one) { return level >= one; }));
}

Feast getFeast(int level) {
    return static_cast<Feast>((std::max(level, kFirstLevel) - kFirstLevel) % kFeasts);
}

/// As it stands in his city now; feasts are held in summer.
void addHall(Node& town, int level) {
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(iTYPE_TOWN_HALL);
    if (row == nullptr) return;
    const Ref<Sprite> picture = Sprite::create("level/" + getStageOf(row->getModelName(), CityHelper::getHallLevel()));
    if (picture == nullptr) return;
    if (getFeast(level) == Feast::Lanterns) picture->setColor(kMoonlight);
    town.add(picture,
             {.at = town.at(kHallFoot.x, kHallFoot.y), .anchor = {0.5f, 0}, .width = kHallWidth * town.getWidth()});
}

void addTown(Node& place, int level) {
    const int day = static_cast<int>(getFeast(level));
    const int growth = 1 + getSteps(CityHelper::getHallLevel(), kTowns);
    Sprite* town = place.add(Sprite::create(formatStr("level/town_%d%d.png", growth, day)),
                             {.at = place.at(0.5f, 0), .anchor = {0.5f, 0}});
    if (town == nullptr) return;
    town->setScale(kTownScale * std::max(place.getWidth() / town->getWidth(), place.getHeight() / town->getHeight()));
    town->setPassesOpacity(true);
    addHall(*town, level);
    // His people stand before it.
    town->add(Sprite::create(formatStr("level/folk_%d%d.png", static_cast<int>(getMyHouse()), day)),
              {.anchor = {0, 0}});
}

/// The best ones come first, and nobody comes twice.
std::vector<HeroLook> getBestHeroes(size_t most) {
    std::vector<HeroLook> heroes;
    for (const Ref<Hero>& hero : all<Hero>(&DataModel::getHeroArray)) heroes.push_back(getOwnLook(*hero));
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const HeroLook& look) { return HeroLook::kMostStars * look.quality + look.stars; });
    std::vector<HeroLook> best;
    for (const HeroLook& hero : heroes) {
        const bool isNew = std::ranges::find(best, hero.picture, &HeroLook::picture) == best.end();
        if (isNew && best.size() < most) best.push_back(hero);
    }
    return best;
}

void addHeroes(Node& place, Feast feast, float foot) {
    /// Of the window, in the order of the feasts.
    static const std::array<std::vector<float>, kFeasts> kPlaces{
        {{0.86f}, {0.85f, 0.66f}, {}, {0.86f, 0.66f}, {0.87f, 0.68f}, {0.87f}, {0.87f}, {0.87f}}};
    const std::vector<float>& places = kPlaces.at(static_cast<size_t>(feast));
    const std::vector<HeroLook> heroes = getBestHeroes(places.size());
    for (size_t i = 0; i < heroes.size(); ++i) {
        place.add(Sprite::create(heroes[i].getWhole()),
                  {.at = {places[i] * place.getWidth(), foot - kHeroesNearer * place.getHeight()},
                   .anchor = {0.5f, 0},
                   .height = kHeroHeight * place.getHeight()});
    }
}

/// It leaves his hands, and rises slowly.
void addLantern(Node& lord) {
    constexpr Point kHands{0.335f, 0.754f};
    constexpr float kWidth = 0.547f;
    constexpr float kWaits = 0.7f;
    constexpr float kRises = 5;
    constexpr float kHigh = 0.2f;
    Sprite* lantern = lord.add(Sprite::create("level/lantern.png"),
                               {.at = lord.at(kHands.x, kHands.y), .z = -1, .width = kWidth * lord.getWidth()});
    if (lantern == nullptr) return;
    lantern->run(sequence(delay(kWaits), moveBy(kRises, {0, kHigh * lord.getHeight()})));
}

void addLord(Node& place, int level, float foot) {
    const Role* self = getMyRole();
    if (self == nullptr) return;
    const Feast feast = getFeast(level);
    Sprite* lord = place.add(
        Sprite::create(formatStr("level/lord_%d%d%d%d.png", self->getSexType() == SexType::Female ? 1 : 0,
                                 static_cast<int>(getMyHouse()), static_cast<int>(feast), getSteps(level, kDresses))),
        {.at = {0, foot}, .anchor = {0, 0}});
    if (lord == nullptr) return;
    lord->setScale(std::min(place.getWidth() / lord->getWidth(), (place.getHeight() - foot) / lord->getHeight()));
    lord->setPassesOpacity(true);
    if (feast == Feast::Lanterns) addLantern(*lord);
    // A shield on shoulders is no steady place.
    if (feast == Feast::Carrying) lord->run(forever(sequence(rotateTo(0.4f, kSway), rotateTo(0.4f, -kSway))));
}

}  // namespace

Ref<Node> createLevelFeast(int level, float foot) {
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    place->setPassesOpacity(true);
    addTown(*place, level);
    addHeroes(*place, getFeast(level), foot);
    addLord(*place, level, foot);
    return place;
}
