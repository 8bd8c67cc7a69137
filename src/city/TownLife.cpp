#include "city/TownLife.h"

#include <algorithm>
#include <iterator>
#include <span>
#include <utility>

#include "base/BMClock.h"
#include "city/CityLife.h"
#include "city/Menace.h"
#include "city/Monument.h"
#include "engine/scene/Node.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/troops/Team.h"
#include "model/world/RebelFight.h"
#include "uikit/people/SoldierLooks.h"

namespace {

/// The first houses come first.
constexpr Point kChimneys[] = {{257.5f, 505.2f}, {639.5f, 650.2f}, {618.4f, 170.6f}, {317.5f, 416}, {716, 187}};
constexpr Point kToTheFountain[] = {{648, 596}, {612, 644}, {608, 690}};
constexpr Point kFromTheStorage[] = {{60, 470}, {200, 492}, {340, 478}, {470, 450}, {505, 478}};
constexpr Point kAlongTheWall[] = {{850, 762}, {720, 775}, {665, 768}};

constexpr Point kToTheGate[] = {{560, 628}, {470, 628}, {350, 622}, {230, 662}};
/// Before all others, who leave the middle of the street free.
constexpr Point kFromTheCamp[] = {{230, 674}, {350, 634}, {470, 640}, {556, 644}, {582, 690}, {584, 790}};
constexpr Point kToTheMarket[] = {{564, 782}, {556, 740}, {546, 668}};
/// Behind it houses stand close together.
constexpr Point kOverTheBridge[] = {{805, 440}, {833, 450}, {862, 455}, {893, 475}};

// Between the wall and the bridges.
constexpr Point kUpTheRiver[] = {{884, 376}, {896, 332}, {926, 264}, {964, 214}};
constexpr Point kDownTheRiver[] = {{872, 512}, {880, 560}, {880, 604}};

/// Who is about on the streets, the first people first.
constexpr std::span<const Point> kWalks[] = {kToTheFountain, kFromTheStorage, kAlongTheWall,
                                             kToTheMarket,   kOverTheBridge,  kToTheGate};
/// How many chimneys smoke, people walk and work and gardens are tended at each stage of the town.
struct Bustle {
    size_t chimneys;
    size_t walkers;
    size_t trades;
    size_t gardens;
};
constexpr Bustle kBustle[] = {{3, 3, 0, 2}, {4, 4, 1, 3}, {5, 5, 1, 4}, {5, 6, 1, 4}, {5, 6, 2, 4}};

constexpr Point kWater[] = {{966, 205}, {930, 262}, {898, 330}, {884, 378}, {872, 430}, {882, 540},
                            {894, 585}, {890, 632}, {908, 738}, {500, 520}, {430, 868}, {760, 864}};

/// Who is busy, and where.
struct Work {
    Point at;
    const char* pictures;
    float secondsPerPicture;
};
constexpr Work kWorks[] = {{{822, 336}, "life/drill_%d.png", 0.9f},
                           {{800, 262}, "life/forge_%d.png", 0.45f},
                           {{432, 458}, "life/market_%d.png", 1.4f},
                           {{648, 556}, "life/chat_%d.png", 1.2f},
                           {{668, 640}, "life/sweep_%d.png", 0.5f}};

/// Who is busy there once the town has grown.
constexpr Work kTrades[] = {{{938, 546}, "life/sweep_%d.png", 0.5f}, {{460, 620}, "life/chat_%d.png", 1.3f}};

/// After each victory over Lord Varn's men one more of the lord's own banners hangs below the hall, beside its steps.
constexpr Point kBanners[] = {{646, 494}, {538, 478}, {680, 494}, {510, 464}};

/// On the meadow beside the hall, until the player has done what follows a victory.
constexpr Point kFeast{499, 378};
/// Where one sees over the wall who is there.
constexpr Point kFears[] = {{560, 226}, {735, 236}};

/// Where nothing is ever built; the more the town has grown, the more of them there are.
constexpr std::pair<Point, const char*> kGardens[] = {{{538, 290}, "growth/pasture_2.png"},
                                                      {{1008, 392}, "growth/pasture_1.png"},
                                                      {{112, 396}, "growth/pasture.png"},
                                                      {{1034, 642}, "growth/pasture_2.png"}};
/// Beside the pond.
constexpr Point kGeese{462, 526};
constexpr Point kTrees[] = {{812, 402}, {480, 236}, {322, 540}};

/// Beside the fountain, where all see him.
constexpr Point kDrink{508, 596};

/// Where the cat sits that came home from the tomb: each day elsewhere.
constexpr Point kCatPlaces[] = {{486, 552}, {812, 446}, {722, 466}, {524, 440}, {628, 512}, {660, 586}, {866, 462}};

/// Whether Lord Varn's captain rides for the player now.
bool hasCaptain() {
    constexpr int kVariants = 100;
    return std::ranges::any_of(DataModel::sharedInstance()->getHeroArray(), [](const Ref<Hero>& hero) {
        return hero->getNewId() / kVariants == kVarnsCaptain / kVariants;
    });
}

void addVictories(Node& map) {
    for (const Point at : std::span(kBanners).first(Menace::countVictories())) addOwnBanner(map, at);
    if (hasCaptain()) addScene(map, kDrink, "life/captain_%d.png", 1.6f);
}

/// Victories are feasted, and whoever comes next is feared.
void addMood(Node& map) {
    if (Menace::hasJustLost()) {
        addScene(map, kFeast, "life/feast_%d.png", 0.34f);
    } else if (Menace::isNear()) {
        for (const Point at : kFears) addScene(map, at, "life/fear_%d.png", 0.18f);
    }
}

}  // namespace

void TownLife::addTo(Node& map) {
    Menace::addTo(map);
    Monument::addTo(map);
    addVictories(map);
    addMood(map);
    for (const Point at : kTrees) addTree(map, at);
    for (const auto& [at, pictures, seconds] : kWorks) addScene(map, at, pictures, seconds);
    addChase(map, {570, 240}, {670, 240}, "life/chase_%d.png");
    addGeese(map, kGeese);
    addBoat(map, kUpTheRiver);
    constexpr int64_t kDay = 24 * 3600 * 1000;
    if (Mission::getMissionPrimary()->getId() > kWinNextBattle)
        addCat(map, kCatPlaces[static_cast<size_t>(getMillisServer() / kDay) % std::size(kCatPlaces)]);
    addBoat(map, kDownTheRiver);
    addGlitter(map, kWater);
    addCloud(map, {-300, 640}, {1450, 260}, 110);
    addCloud(map, {-300, 240}, {1450, 620}, 150);
    addPigeon(map, {-40, 320}, {1190, 190}, 35);
    addPigeon(map, {1190, 520}, {-40, 700}, 45);
}

void TownLife::welcome(Node& map, const Team& soldiers) {
    constexpr int kMostRunners = 8;
    constexpr float kBehind = 0.5f;
    const int looks = getUsualLooks(soldiers.getSoldierType());
    // Whoever is ahead comes nearer to us than those behind him.
    for (int i = std::min(soldiers.getQuantity(), kMostRunners) - 1; i >= 0; --i)
        addRunner(map, kFromTheCamp, asNeighbour(looks, i), kBehind * static_cast<float>(i));
}

void TownLife::grow(Node& map, int stage) {
    const Bustle& bustle = kBustle[std::min(static_cast<size_t>(stage), std::size(kBustle) - 1)];
    for (; m_iChimneys < bustle.chimneys; ++m_iChimneys) addSmoke(map, kChimneys[m_iChimneys]);
    for (; m_iWalkers < bustle.walkers; ++m_iWalkers)
        addWalker(map, kWalks[m_iWalkers], static_cast<Walker>(m_iWalkers % 4));
    for (; m_iTrades < bustle.trades; ++m_iTrades) {
        const auto& [at, pictures, seconds] = kTrades[m_iTrades];
        addScene(map, at, pictures, seconds);
    }
    for (; m_iGardens < bustle.gardens; ++m_iGardens) {
        const auto& [at, picture] = kGardens[m_iGardens];
        addGarden(map, at, picture);
    }
}
