#include "queues/EventHintLayer.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/BaseTechEx.h"
#include "model/DataModel.h"
#include "model/city/BuildingSites.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/city/CoolingManager.h"
#include "model/city/HallOrders.h"
#include "model/city/Tech.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Hero.h"
#include "model/role/Role.h"
#include "model/world/RebelFight.h"
#include "model/world/WildHelper.h"
#include "model/world/Wonders.h"
#include "model/world/WorldBoss.h"
#include "session/results/NextAttack.h"
#include "session/results/NextFight.h"
#include "uikit/Calls.h"
#include "uikit/FirstHero.h"
#include "uikit/NextBuilding.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/SortOrders.h"
#include "uikit/Things.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BossEntry.h"
#include "uikit/maps/GuidedTown.h"
#include "uikit/widgets/SideButtons.h"

namespace {

constexpr int kHighestTech = 120;
constexpr int kFirstAllianceTech = 20000;
/// What a quick training costs, for each level of the lord.
constexpr int kTrainingExploit = 20;

CoolingManager& cooling() {
    return *CoolingManager::sharedInstance();
}

bool isResearchable(const Tech& tech) {
    if (tech.getTechId() >= kFirstAllianceTech || tech.getTechLevel() == kHighestTech) return false;
    const Ref<BaseTechEx> next = BaseTechEx::create(tech.getTechId(), tech.getTechLevel() + 1);
    const auto isPaid = [](int costs, int64_t held) { return costs != 0 && costs <= held; };
    return next != nullptr && (isPaid(next->getCoinCosts(), getMyRole()->getCoin()) ||
                               isPaid(next->getExploitCosts(), getMyRole()->getExploit()));
}

/// One hint after another joins them, so that a new lord learns what each is for.
bool hasCome(int mission) {
    return Mission::getMissionPrimary()->getId() >= mission;
}

/// The town itself tells what waits in a building that the player sees.
bool isInSight(int building) {
    const auto* town = dynamic_cast<const GuidedTown*>(stage().getRootLayer());
    return town != nullptr && town->isInSight(building);
}

bool canLevy() {
    return hasCome(kFirstLevy + 1) && cooling().levyIsFree() && !isInSight(iTYPE_TOWN_HALL);
}
std::string nameLevy() {
    return TranslateUI(Text::LevyHint) + " +" + res2str(int64_t{cooling().getLevyCount().count} * getLevyYield(false));
}
int countDraws() {
    const bool isTold = !hasCome(kDrawFirstPrize + 1) || isInSight(iTYPE_TOWN_PLAZA);
    return isTold ? 0 : cooling().getFreeRewardCount() + cooling().getFreeWishCount();
}
int countWildLand() {
    return hasCome(kSeeFamousTown) ? WildHelper::countWildToOccupy() : 0;
}

/// The wonder where the player can worship now; 0 for none.
int findWonderToWorship() {
    const Ref<BaseWonderLoc> wonder = findNearestWonder(getNodeIdOfMyCity());
    const int place = wonder != nullptr ? getNodeId(*wonder) : 0;
    return place != 0 && canWorship(place) ? place : 0;
}
bool canWorshipNow() {
    return hasCome(kSeeFamousTown) && findWonderToWorship() != 0;
}
void showWonder() {
    openPlace(findWonderToWorship());
}
std::string nameWorship() {
    return TranslateUI(Text::Worship) + " +" + res2str(getWorshipCoins(getMyRole()->getLevel(), isWorshipDoubled()));
}

bool canTrain() {
    return hasCome(kTrainFirstHero) && !DataModel::sharedInstance()->getHeroArray().empty() &&
           cooling().trainingCountIsFree() &&
           getMyRole()->getExploit() > int64_t{getMyRole()->getLevel()} * kTrainingExploit;
}

/// Nobody is called before he has built what his builders wait for.
bool canBuild() {
    return hasCome(kJoinAlliance) && getNextSite() == nullptr && cooling().buildQueueIsFree() &&
           findUpgradable() != nullptr;
}
bool canResearch() {
    const auto& techs = DataModel::sharedInstance()->getTechArray();
    return hasCome(kFirstResearch + 1) && CityHelper::getBuildingByType(iTYPE_TOWN_SEMINARY) != nullptr &&
           cooling().techQueneIsFree() &&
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

/// Where he can pay for one of two, he chooses. Else the player sees the building, what its next level brings, and
/// costs. Behind that lies the city where he was.
void build() {
    if (!findRivals().empty() && openScreen("BuildersChoice") != nullptr) return;
    const Ref<Building> next(getNextBuilding());
    if (next == nullptr) return;
    if (auto* town = dynamic_cast<GuidedTown*>(stage().getRootLayer())) town->showBuilding(next->getType());
    openScreen("BuildUpgradeLayer", next);
}

/// With the level that it gets, unless there is a choice.
std::string nameNextBuilding() {
    const std::string question = askForOneOfRivals();
    if (!question.empty()) return question;
    const Building* next = getNextBuilding();
    const BaseBuilding* kind = next != nullptr ? rowsOf<BaseBuilding>().find(next->getType()) : nullptr;
    return kind != nullptr ? kind->getBuildingName() + " " + std::to_string(next->getNextLevel()) : "";
}

void openFirst(int type) {
    openBuilding(CityHelper::getBuildingByType(type));
}

struct Hint {
    const char* emblem;
    bool (*holds)();
    void (*act)();
    std::string (*name)();
    /// How often it can be done.
    int (*count)() = nullptr;

    std::string describe() const { return count != nullptr ? formatStr("%s × %d", name(), count()) : name(); }
};
template <Text Name>
std::string say() {
    return TranslateUI(Name);
}
template <int (*Count)()>
bool isAny() {
    return Count() > 0;
}
/// Only his strongest troop has to do with him, unless it holds the gate.
bool canHunt() {
    const Ref<Troop> troop = WorldBoss::isThere() && !isAttackComing() ? getStrongestOfAll() : nullptr;
    return troop != nullptr && canSetOut(*troop);
}
/// What is worth most comes first.
constexpr Hint kHints[] = {
    {"emblem/mammoth.png", canHunt, [] { goToBoss(stage().getRootLayer()); }, say<Text::MammothHint>},
    {"emblem/wonder.png", canWorshipNow, showWonder, nameWorship},
    {"emblem/coin.png", canLevy, [] { openFirst(iTYPE_TOWN_HALL); }, nameLevy},
    {"emblem/hammer.png", canBuild, build, nameNextBuilding},
    {"emblem/helmet.png", canTrain, train, say<Text::TrainThisHero>},
    {"emblem/book.png", canResearch, [] { openFirst(iTYPE_TOWN_SEMINARY); }, say<Text::ResearchHint>},
    {"emblem/gift.png", isAny<countDraws>, [] { openFirst(iTYPE_TOWN_PLAZA); }, say<Text::FreeDraw>, countDraws},
    {"emblem/grain.png", isAny<countWildLand>, [] { showOuterCity(); }, say<Text::WildLand>, countWildLand},
    {"emblem/stages.png", canEnterCopies, openCopies, say<Text::Stages>},
    {"emblem/shield.png", isAttackComing, showNextAttack, countDownToAttack},
    {"emblem/swords.png", [] { return findNextFight() != nullptr; }, showNextFight, countDownToFight},
};
/// The last ones tell the time.
constexpr size_t kNextAttack = std::size(kHints) - 2;
constexpr size_t kNextFight = std::size(kHints) - 1;
/// The hint calls only him: others know what their city has to offer.
bool isYoung() {
    return getMyRole()->getLevel() <= kLastGuidedLevel;
}

/// By a page or a window.
bool isCovered() {
    const Node* root = stage().getRootLayer();
    return root == nullptr || !root->isTouchEnabled() || findWayOut() != nullptr;
}

}  // namespace

bool EventHintLayer::init() {
    if (!Layer::init()) return false;
    for (const Hint& hint : kHints)
        m_vecItems.push_back(addSideButton(this, hint.name(), hint.emblem, {this, hint.act}));
    m_vecItems[kNextAttack]->alarm();
    check();
    schedule({this, &EventHintLayer::check}, {.every = 1});
    // In time with the clock of the troop on its way.
    const auto tellTime = [this] {
        for (const size_t clock : {kNextAttack, kNextFight}) {
            const std::string time = kHints[clock].name();
            // Nobody waits any longer.
            time.empty() ? m_vecItems[clock]->setVisible(false) : m_vecItems[clock]->setText(time);
        }
        // A new level flies past right there.
        setOpacity(isTold(Rank::Level) ? 0 : 255);
    };
    setPassesOpacity(true);
    schedule({this, "time", tellTime}, {.every = 0.1f});
    return true;
}

void EventHintLayer::check() {
    // Nothing moves away from below a thumb: who comes back from a page sees them in a new order.
    if (isCovered()) m_vecShown.clear();
    std::vector<SideButton*> places;
    for (size_t i = 0; i < std::size(kHints); ++i) {
        const Hint& hint = kHints[i];
        const bool hasPlace = std::ranges::find(m_vecShown, i) != m_vecShown.end();
        // The player has his mission, and one thing beside it.
        const bool hasRoom = m_vecShown.empty() || i >= kNextAttack;
        const bool isNew = !hasPlace && hasRoom && hint.holds();
        if (isNew) m_vecShown.push_back(i);
        if (isNew) m_vecItems[i]->unfold(true);
        m_vecItems[i]->setText(hint.describe());
        m_vecItems[i]->setVisible(false);
    }
    for (const size_t shown : m_vecShown) places.push_back(m_vecItems[shown]);
    if (!places.empty()) showSideButtons(places, [](size_t) { return true; });
    for (const size_t shown : m_vecShown) m_vecItems[shown]->setVisible(kHints[shown].holds());
    const auto calls = [this](size_t shown) { return shown < kNextAttack && m_vecItems[shown]->isVisible(); };
    setWaiting(Call::Hint, isYoung() && std::ranges::any_of(m_vecShown, calls));
}

void EventHintLayer::onExit() {
    setWaiting(Call::Hint, false);
    Layer::onExit();
}
