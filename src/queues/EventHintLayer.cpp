#include "queues/EventHintLayer.h"

#include <algorithm>
#include <ranges>

#include "base/BMClock.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseTechEx.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/Tech.h"
#include "model/city/UpgradeNeeds.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "session/results/NextFight.h"
#include "uikit/Detour.h"
#include "uikit/MissionNeeds.h"
#include "uikit/Openings.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/maps/GuidedTown.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/SideButtons.h"

namespace {

constexpr int kHighestLevel = 120;
constexpr int kFirstAllianceTech = 20000;
/// What a quick training costs, for each level of the lord.
constexpr int kTrainingExploit = 20;

/// What is built next after the town hall.
constexpr int kBuildingOrder[] = {iTYPE_TOWN_SEMINARY, iTYPE_RES_FARM,         iTYPE_RES_SMELT,
                                  iTYPE_TOWN_HOUSE,    iTYPE_TOWN_STORAGE,     iTYPE_MILITARY_WALL,
                                  iTYPE_MILITARY_CAMP, iTYPE_TOWN_INFIRMARIES, iTYPE_TOWN_MARKET};

CoolingManager& cooling() {
    return *CoolingManager::sharedInstance();
}

/// Without taking what the mission needs.
bool isAffordable(const NeedResource& need) {
    const City& city = *getMyCity();
    return need.getGrain() < city.getTotalGrain() && need.getIron() < city.getTotalIron() &&
           foreseeMission({need.getGrain(), need.getIron()}, CityHelper::getBuildingById(city, need.getBuildingId()))
               .empty();
}

/// Null when nothing can be built now.
Building* findUpgradable() {
    UpgradeNeeds& needs = *UpgradeNeeds::sharedInstance();
    const NeedResource* hall = needs.getNeedResourceByType(iTYPE_TOWN_HALL);
    if (hall == nullptr) return nullptr;
    const bool isHallNext = hall->getLevel() < kHighestLevel && hall->getLevel() <= getMyRole()->getLevel();
    if (isHallNext && isAffordable(*hall)) return CityHelper::getBuildingById(*getMyCity(), hall->getBuildingId());
    for (const int type : kBuildingOrder) {
        const NeedResource* need = needs.getNeedResourceByType(type);
        if (need == nullptr || need->getLevel() >= hall->getLevel() || !isAffordable(*need)) continue;
        return CityHelper::getBuildingById(*getMyCity(), need->getBuildingId());
    }
    return nullptr;
}

bool isResearchable(const Tech& tech) {
    if (tech.getTechId() >= kFirstAllianceTech || tech.getTechLevel() == kHighestLevel) return false;
    const Ref<BaseTechEx> next = BaseTechEx::create(tech.getTechId(), tech.getTechLevel() + 1);
    const auto isPaid = [](int costs, int64_t held) { return costs != 0 && costs <= held; };
    return next != nullptr && (isPaid(next->getCoinCosts(), getMyRole()->getCoin()) ||
                               isPaid(next->getExploitCosts(), getMyRole()->getExploit()));
}

bool hasHeroes() {
    return !DataModel::sharedInstance()->getHeroArray().empty();
}
bool hasSeminary() {
    return CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY) != nullptr;
}
bool hasCopies() {
    return Mission::getMissionPrimary()->getId() >= kWinFirstZone;
}

bool canLevy() {
    return cooling().levyIsFree();
}
bool canEnterCopy() {
    return cooling().attCopyTimesIsFree();
}
bool canTrain() {
    return cooling().trainingCountIsFree() &&
           getMyRole()->getExploit() > int64_t{getMyRole()->getLevel()} * kTrainingExploit;
}
bool canBuild() {
    return cooling().buildQueueIsFree() && findUpgradable() != nullptr;
}
bool canResearch() {
    const auto& techs = DataModel::sharedInstance()->getTechArray();
    return cooling().techQueneIsFree() &&
           std::any_of(techs.begin(), techs.end(), [](const Ref<Tech>& tech) { return isResearchable(*tech); });
}

/// The strongest one who can still learn: nobody outgrows his lord.
void train() {
    auto pupils = DataModel::sharedInstance()->getHeroArray() |
                  std::views::filter([](const Ref<Hero>& hero) { return hero->getLevel() < getMyRole()->getLevel(); });
    openScreen("HeroTrainingLayer", pupils.empty() ? getFirstHero() : *std::ranges::min_element(pupils, strongerLess));
}

/// The town hall's page tells what is missing where nothing can be built.
Building* getNextBuilding() {
    Building* next = findUpgradable();
    return next != nullptr ? next : CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
}

/// The player sees the building, what its next level brings, and costs. Behind that lies the city where he was.
void build() {
    const Ref<Building> next(getNextBuilding());
    if (next == nullptr) return;
    if (auto* town = dynamic_cast<GuidedTown*>(stage().getRootLayer())) town->showBuilding(next->getType());
    openScreen("BuildUpgradeLayer", next);
}

/// With the level that it gets.
std::string nameNextBuilding() {
    const Building* next = getNextBuilding();
    const BaseBuilding* kind = next != nullptr ? rowsOf<BaseBuilding>().find(next->getType()) : nullptr;
    return kind != nullptr ? kind->getBuildingName() + " " + std::to_string(next->getNextLevel()) : "";
}

struct Hint {
    /// None where its name changes.
    Text text;
    const char* emblem;
    /// Whether he has come so far; from then on it has its place.
    bool (*isThere)();
    bool (*holds)();
    void (*act)();
    std::string (*name)() = nullptr;
};
/// In the order in which a player earns them.
constexpr Hint kHints[] = {
    {Text::LevyHint, "emblem/coin.png", [] { return true; }, canLevy,
     [] { openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_HALL)); }},
    {Text::None, "emblem/hammer.png", [] { return true; }, canBuild, build, nameNextBuilding},
    {Text::TrainHint, "emblem/helmet.png", hasHeroes, canTrain, train},
    {Text::ResearchHint, "emblem/book.png", hasSeminary, canResearch,
     [] { openBuilding(CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY)); }},
    {Text::Stages, "emblem/swords.png", hasCopies, canEnterCopy, openCopies},
    {Text::None, "emblem/swords.png", [] { return findNextFight() != nullptr; }, [] { return true; }, showNextFight,
     countDownToFight},
};

}  // namespace

bool EventHintLayer::init() {
    if (!Layer::init()) return false;
    for (const Hint& hint : kHints) {
        const std::string name = hint.text != Text::None ? TranslateUI(hint.text) : "";
        m_vecItems.push_back(addSideButton(this, name, hint.emblem, {this, hint.act}));
    }
    check();
    schedule({this, &EventHintLayer::check}, {.every = 1});
    // In time with the clock of the troop on its way.
    const auto tellTime = [this] { m_vecItems.back()->child<Label>(kCaptionTag)->setText(countDownToFight()); };
    schedule({this, "time", tellTime}, {.every = 0.1f});
    return true;
}

void EventHintLayer::check() {
    showSideButtons(m_vecItems, [](size_t hint) { return kHints[hint].isThere(); });
    for (size_t i = 0; i < m_vecItems.size(); ++i) {
        if (!kHints[i].holds()) m_vecItems[i]->setVisible(false);
        if (kHints[i].name != nullptr) m_vecItems[i]->child<Label>(kCaptionTag)->setText(kHints[i].name());
    }
}
