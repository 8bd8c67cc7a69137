/*
 * Turns missions and errands into link numbers, and link numbers into a page, a building, a
 * picture, a sign or a name. getMissionLink() first asks for a detour to what the player lacks and
 * falls back to getOwnLink(), which puts special cases before the link of the row. kLinks is the
 * table behind all of it. follow() opens a link; if that link begins in the other root scene, it
 * leaves itself in nextStep() and changes the scene, and goOnToMission() has to be called there to
 * finish the way.
 */
#include "missions/MissionLinks.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/troops/Recruits.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildLand.h"
#include "net/Notices.h"
#include "net/Routes.h"
#include "uikit/MissionDetour.h"
#include "uikit/MoreMen.h"
#include "uikit/NextBuilding.h"
#include "uikit/Openings.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/TabbedScreen.h"
#include "uikit/maps/GuidedCountry.h"
#include "uikit/maps/GuidedTown.h"
#include "uikit/moments/Riders.h"
#include "uikit/panels/Vista.h"

namespace {

// The code below returns these numbers itself, so they have to match the ids in kLinks.
constexpr int kTavern = 19;
constexpr int kTroopForm = 33;
// No mission of the tables leads there.
constexpr int kMission = 101;
constexpr int kDailyMissions = 102;
constexpr int kHome = 103;
constexpr int kNeighbours = 104;
constexpr int kRiders = 105;
constexpr int kToWildFarm = 106;
constexpr int kToWildMine = 107;
constexpr int kToBuilders = 108;
constexpr int kToSite = 109;

/// Where a link begins.
enum class From { Anywhere, Town, Country };

// A link with a building takes its sign and its name from that building. Its vista is then used
// just while no such building stands in the city.
struct Link {
    int id;
    From from;
    // A plain function pointer keeps the table constexpr. That is why the entries are template
    // instances or lambdas without captures.
    void (*go)();
    /// The building that it leads to, if missions ask for it.
    int building = -1;
    /// The place where it leads to no building.
    const char* vista = "camp";
    /// What stands for it, small, if it isn't the picture of the building.
    const char* sign = "tent";
    /// What the page or the map is called.
    Text place = Text::None;
};

// The root layer must be a town, or a null pointer is dereferenced. Links marked From::Town get
// that from leadsElsewhere(), which is asked before go() is called.
GuidedTown& town() {
    return *dynamic_cast<GuidedTown*>(stage().getRootLayer());
}
// The same holds here for links marked From::Country.
GuidedCountry& country() {
    return *dynamic_cast<GuidedCountry*>(stage().getRootLayer());
}

// The numbers are template arguments so that each combination becomes a function without
// parameters, as Link::go needs. enter<iTYPE_TOWN_PLAZA, 2> opens the plaza and shows tab 2; with
// -1 the page keeps the tab it opens with. A screen that is null or has no tabs fails the cast and
// is left alone.
template <int Building, int Tab = -1>
void enter() {
    Node* screen = town().callOpenBuildForSpriteTag(Building);
    auto* tabs = dynamic_cast<TabbedScreen*>(screen);
    if (Tab >= 0 && tabs != nullptr) tabs->showTab(Tab);
}

void openHeroes() {
    // Without heroes he is told so, and no empty page opens.
    if (!DataModel::sharedInstance()->getHeroArray().empty()) return openFromBelow("HeroMainLayer", iTAG_HEROES);
    showWarning(TranslateUI(Text::NoHeroesYet));
}

void openChat() {
    openScreen("ChatRoomLayer", {.tag = iTAG_CHAT_ROOM});
}

/// That of the troop that others can join or that lacks its hero, or of the first one.
void openTroopForm() {
    // A troop to fill goes before one without a hero. If there is neither, but some troop is
    // formed, the list of troops opens; the form receives a null troop just when none is formed.
    const Ref<Troop> toFill = findTroopToFill();
    const Ref<Troop> troop = toFill != nullptr ? toFill : findTroopWithoutHero();
    const auto isFormed = [](const Ref<Troop>& one) { return one->getType() == TroopType::Formed; };
    if (troop == nullptr && std::ranges::any_of(getMyCity()->getTroopArray(), isFormed))
        return openFromBelow("TroopMainLayer");
    openScreen("TroopGroupLayer", troop, {.slide = ExitDirection::Down, .covers = true});
}

/// The page of the account, over the settings.
void openAccount() {
    Node* settings = openScreen("SystemSettingLayer", {.slide = ExitDirection::Down, .covers = true});
    // The account page is placed inside the settings, so it can't open without them.
    if (settings != nullptr) openScreen("AccountMgrLayer", {.in = settings, .tag = iTAG_ACCOUNT});
}

/// With what he needs first, where the bag has it.
void openBag(const Supplies& needs) {
    openScreen("PropertyMainLayer", needs, {.tag = iTAG_BACKPACK, .slide = ExitDirection::Down, .covers = true});
}

/// They ride in at once; the bag tells why they can't.
void welcomeCaptainsRiders() {
    if (!welcomeRiders(stage().getRootLayer(), Text::RidersJoin)) openBag({});
}

template <int Tab>
void openMissions() {
    Node* missions = openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
    if (auto* tabs = dynamic_cast<TabbedScreen*>(missions)) tabs->showTab(Tab);
}

// Ids must be unique, since findLink() takes the first match. The order matters as well when
// getOwnLink() searches by building: the plaza yields 34, not 35. Links 2 to 5 open the camp too
// but name no building, so they show the default tent. kHome does nothing in go(), because
// arriving in the town is all it is for.
constexpr Link kLinks[] = {
    {1, From::Town, enter<iTYPE_MILITARY_CAMP, 0>, iTYPE_MILITARY_CAMP},
    {2, From::Town, enter<iTYPE_MILITARY_CAMP, 1>},
    {3, From::Town, enter<iTYPE_MILITARY_CAMP, 3>},
    {4, From::Town, enter<iTYPE_MILITARY_CAMP, 2>},
    {5, From::Town, enter<iTYPE_MILITARY_CAMP, 4>},
    {6, From::Anywhere, openHeroes, -1, "throne", "helmet", Text::Heroes},
    {7, From::Anywhere, [] { openFromBelow("TroopMainLayer"); }, -1, "swords", "command", Text::Troops},
    {8, From::Anywhere, [] { openFromBelow("FriendLayer"); }, -1, "handshake", "handshake", Text::Friends},
    {9, From::Town, enter<iTYPE_MILITARY_WALL>, iTYPE_MILITARY_WALL},
    {10, From::Town, enter<iTYPE_TOWN_MARKET>, iTYPE_TOWN_MARKET},
    {11, From::Town, enter<iTYPE_TOWN_MARKET, 1>, -1, "coin", "coin"},
    {12, From::Town, enter<iTYPE_TOWN_SEMINARY>, iTYPE_TOWN_SEMINARY},
    {13, From::Town, enter<iTYPE_TOWN_SEMINARY, 1>, iTYPE_TOWN_SEMINARY},
    {14, From::Town, openAccount, -1, "letter", "letter"},
    {15, From::Country, [] { country().moveToFarm(); }, -1, "farm", "grain", Text::ToCountry},
    {16, From::Country, [] { country().moveToFarm(); }, -1, "farm", "ingot", Text::ToCountry},
    {17, From::Country, [] { country().moveToHall(); }, -1, "rebels", "flame", Text::ToCountry},
    {18, From::Town, enter<iTYPE_TOWN_INFIRMARIES>, iTYPE_TOWN_INFIRMARIES},
    {kTavern, From::Town, enter<iTYPE_TOWN_TAVERN>, iTYPE_TOWN_TAVERN},
    {20, From::Anywhere, [] { openBag(findDetour().needs); }, -1, "coin", "bag", Text::Bag},
    {21, From::Town, enter<iTYPE_TOWN_HALL>, iTYPE_TOWN_HALL},
    {22, From::Town, enter<iTYPE_TOWN_STORAGE>, iTYPE_TOWN_STORAGE},
    {23, From::Town, [] { town().callOpenLowLevelBuild(); }, iTYPE_TOWN_HOUSE},
    {24, From::Anywhere, openChat, -1, "council", "speech", Text::Chat},
    {25, From::Anywhere, openCopies, -1, "rebels", "swords", Text::Stages},
    {26, From::Anywhere, openChat, -1, "council", "speech", Text::Chat},
    {27, From::Anywhere, openAlliance, -1, "council", "people", Text::AllianceColumn},
    {28, From::Anywhere, [] { openFromBelow("RoleInfoLayer"); }, -1, "throne", "crown"},
    {29, From::Country, [] { country().callOpenLowLevelBuildByTagID(iTYPE_RES_FARM); }, iTYPE_RES_FARM},
    {30, From::Country, [] { country().callOpenLowLevelBuildByTagID(iTYPE_RES_SMELT); }, iTYPE_RES_SMELT},
    {31, From::Anywhere, [] { openFromBelow("EmailMainLayer"); }, -1, "letter", "letter", Text::Mail},
    {32, From::Anywhere, [] { openFromBelow("GridFiveLayer"); }, -1, "shield", "shield", Text::WarTraining},
    {kTroopForm, From::Anywhere, openTroopForm, -1, "swords", "command"},
    {34, From::Town, enter<iTYPE_TOWN_PLAZA, 0>, iTYPE_TOWN_PLAZA},
    {35, From::Town, enter<iTYPE_TOWN_PLAZA, 2>, iTYPE_TOWN_PLAZA},
    {kMission, From::Anywhere, openMissions<0>, -1, "council", "scroll"},
    {kDailyMissions, From::Anywhere, openMissions<1>, -1, "council", "scroll"},
    {kHome, From::Town, [] {}, -1, "gate", "home"},
    {kToBuilders, From::Town, [] { openScreen("BuildersChoice"); }, -1, "gate", "hammer"},
    {kToSite, From::Town, [] { showThing(Thing::Plot); }, -1, "gate", "hammer"},
    {kRiders, From::Town, welcomeCaptainsRiders, -1, "gate", "horn"},
    {kToWildFarm, From::Country, [] { country().showWild(kWildFarm); }, -1, "farm", "grain", Text::TakeWildFarm},
    {kToWildMine, From::Country, [] { country().showWild(kWildMine); }, -1, "farm", "ingot", Text::TakeWildMine},
    {kNeighbours, From::Anywhere, [] { showNode(getMyCity()->getNodeId()); }, -1, "maps", "map", Text::ToRegion},
};

/// What says more than the place where it is done, by the message that fulfils the mission.
constexpr std::pair<std::string_view, const char*> kDeedSigns[] = {
    {"upgradeHero", "star"}, {"upgradeLevel", "swords"}, {"levy", "coin"}};

/// What the day asks for, and where it is done.
constexpr std::pair<int, int> kDailyLinks[] = {{18001, 21}, {18002, 21}, {18003, 1},  {18004, 6},  {18005, 25},
                                               {18006, 17}, {18007, 35}, {18008, 34}, {18009, 10}, {18010, 24}};

/// Missions whose rows lead nowhere, or on a longer way.
constexpr std::pair<int, int> kMapLinks[] = {{kFindCastle, kHome},
                                             {kHireRiders, kRiders},
                                             {kSeeFamousTown, kNeighbours},
                                             {kScoutPeasant, kNeighbours},
                                             {kRobPeasant, kNeighbours}};

/// Where the player gets what he lacks for his mission.
constexpr std::pair<Errand, int> kErrandLinks[] = {{Errand::BuildSite, kToSite},
                                                   {Errand::RaiseHall, 21},
                                                   {Errand::RaiseHouse, 23},
                                                   {Errand::Levy, 21},
                                                   {Errand::UseSupplies, 20},
                                                   {Errand::TrainSoldiers, 1},
                                                   {Errand::HealSoldiers, 18},
                                                   {Errand::JoinAlliance, 27},
                                                   {Errand::FightRebels, 17},
                                                   {Errand::DrawPrizes, 34},
                                                   {Errand::WishForGrain, 35},
                                                   {Errand::WishForIron, 35},
                                                   {Errand::WishForSouls, 35},
                                                   {Errand::TakeFarm, kToWildFarm},
                                                   {Errand::TakeMine, kToWildMine},
                                                   {Errand::DoMission, kMission},
                                                   {Errand::DoDailyMissions, kDailyMissions}};

/// 0 for none.
int getErrandLink(Errand errand) {
    const auto* way = std::ranges::find(kErrandLinks, errand, &std::pair<Errand, int>::first);
    return way != std::end(kErrandLinks) ? way->second : 0;
}

/// Null for one that leads nowhere.
const Link* findLink(int id) {
    const auto* found = std::ranges::find(kLinks, id, &Link::id);
    return found != std::end(kLinks) ? found : nullptr;
}

// A link from anywhere never needs another scene; the others do unless the root layer is already
// of their kind.
bool leadsElsewhere(const Link& link) {
    const Node* root = stage().getRootLayer();
    return (link.from == From::Town && dynamic_cast<const GuidedTown*>(root) == nullptr) ||
           (link.from == From::Country && dynamic_cast<const GuidedCountry*>(root) == nullptr);
}

/// From the page where it ends the player may have a way back.
void follow(int id, const std::function<void()>& back) {
    const Link* link = findLink(id);
    // Returns before anything is closed, so an unknown number, such as the 0 for none, leaves the
    // present page open.
    if (link == nullptr) return LOG_DEBUG("Link %d leads nowhere", id);
    uncoverRoot();
    if (leadsElsewhere(*link)) {
        // Stored before the scene changes, with copies of id and back, because this call is over
        // by the time the step runs. Link 15 tapped in the town, for example, shows the outer city
        // first; there the step calls follow(15) again, which now finds the right root and moves
        // to the farm.
        nextStep() = [id, back] { follow(id, back); };
        return void(link->from == From::Town ? showInnerCity() : showOuterCity());
    }
    link->go();
    // Read after go(), so that it is the page just opened which receives the way back. Without a
    // way back no page is touched.
    Node* page = back ? getLastScreen() : nullptr;
    if (page != nullptr) setWayBack(page, back);
}

/// Whoever goes to war in the first hours takes everybody along.
bool isForBattle(const MissionPrimaryCfg& mission) {
    // Ids are compared by size, so this relies on the early missions having numbers up to
    // kRobPeasant. Type and finish type must match as well.
    constexpr int kTarget = 2;
    return mission.getId() <= kRobPeasant && mission.getType() == static_cast<int>(MissionJudge::Deed) &&
           mission.getFinishType() == kTarget;
}

/// Of several wishes one brings what he lacks: it beckons.
void beckon(Errand errand) {
    constexpr std::pair<Errand, Thing> kWishes[] = {{Errand::WishForGrain, Thing::WishForGrain},
                                                    {Errand::WishForIron, Thing::WishForIron},
                                                    {Errand::WishForSouls, Thing::WishForSouls}};
    const auto* wish = std::ranges::find(kWishes, errand, &std::pair<Errand, Thing>::first);
    // Errands other than the three wishes have no button here, and neither has a wish whose page
    // isn't on the stage; both end quietly.
    Node* button = wish != std::end(kWishes) ? findOnStage(wish->second) : nullptr;
    if (button == nullptr) return;
    // The present scale is the base, so the button returns to it: one at 0.8 grows to 0.848 and
    // back, four times, after half a second.
    const float size = button->getScaleX();
    button->run(
        sequence(delay(0.5f), repeat(4, sequence(sineOut(scaleTo(0.3f, 1.06f * size)), sineIn(scaleTo(0.3f, size))))));
}

}  // namespace

// Gives no way back: pages opened from here are closed in the usual manner.
void followMissionLink(int link) {
    follow(link, nullptr);
}

// Passes on the way back that holds now. It is read before follow() uncovers the root.
void visitMissionPlace(int link) {
    follow(link, getWayBack());
}

void runErrand(const Detour& detour) {
    // The needs come from this detour. Link 20 would ask findDetour() for them again.
    if (detour.errand == Errand::UseSupplies) return openBag(detour.needs);
    // Notes how many men are awaited before the page opens, and then goes on to the camp like
    // other errands.
    if (detour.errand == Errand::TrainSoldiers) awaitMoreMen(detour.men);
    const int id = getErrandLink(detour.errand);
    const Link* link = findLink(id);
    const bool isPage = link != nullptr && link->from != From::Country;
    // A page whose scene already stands opens directly over the present one, without
    // uncoverRoot(). Links into the country and those that need another scene take the whole way
    // through follow(), and so does an errand without a link, which ends there with a line in the
    // log.
    isPage && !leadsElsewhere(*link) ? link->go() : visitMissionPlace(id);
    // Comes last, since a button can't be found before its page is open.
    beckon(detour.errand);
}

// Mission 18004 yields 6, the heroes. An unlisted mission yields 0, which is no id in kLinks.
int getDailyLink(int missionId) {
    const auto* found = std::ranges::find(kDailyLinks, missionId, &std::pair<int, int>::first);
    return found != std::end(kDailyLinks) ? found->second : 0;
}

void goOnToMission() {
    // The step is taken out before it runs. It therefore runs once, and a new step that it stores
    // itself isn't wiped out afterwards.
    if (const auto step = std::exchange(nextStep(), nullptr)) step();
}

// Moves the view without opening a page. Outside the town, or for links without a building,
// nothing happens.
void showMissionPlace(int link) {
    const Link* found = findLink(link);
    auto* town = dynamic_cast<GuidedTown*>(stage().getRootLayer());
    if (town != nullptr && found != nullptr && found->building >= 0) town->showBuilding(found->building);
}

// A building that stands in the city gives its own picture. Otherwise the shape is put straight
// before the link's vista: link 6 with the shape "small_" gives "vista/small_throne.png". An
// unknown link shows the gate.
std::string getMissionVista(int link, std::string_view shape) {
    const Link* found = findLink(link);
    const bool isBuilding = found != nullptr && found->building >= 0;
    const Ref<Building> building = isBuilding ? CityHelper::getBuildingByType(found->building) : nullptr;
    if (building != nullptr) return getVistaOf(*building, shape);
    return fmt::format("vista/{}{}.png", shape, found != nullptr ? found->vista : "gate");
}

// Link 7 gives "emblem/command.png", whereas link 21 gives the sign of the town hall, whether or
// not one is built.
std::string getMissionSign(int link) {
    const Link* found = findLink(link);
    if (found == nullptr) return "emblem/scroll.png";
    return found->building >= 0 ? getSignOf(found->building) : fmt::format("emblem/{}.png", found->sign);
}

// The building's name comes first, then the name of the place. Links with neither, such as 14, and
// unknown ones get the general Text::GoThere.
std::string describeWay(int link) {
    const Link* found = findLink(link);
    const bool isBuilding = found != nullptr && found->building >= 0;
    if (const BaseBuilding* kind = isBuilding ? rowsOf<BaseBuilding>().find(found->building) : nullptr)
        return formatStr(TranslateUI(Text::ToBuilding), kind->getBuildingName());
    return TranslateUI(found != nullptr && found->place != Text::None ? found->place : Text::GoThere);
}

// What he lacks goes before the mission itself: if soldiers have to be healed first, the result is
// 18, whatever the row says. An errand that has no link counts as none.
int getMissionLink(const MissionPrimaryCfg& mission) {
    const int first = getErrandLink(findDetour(mission).errand);
    return first != 0 ? first : getOwnLink(mission);
}

std::string getMissionSign(const MissionPrimaryCfg& mission) {
    // Against whom it goes tells more than where he prepares for it.
    if (mission.getId() == kStopRiders) return "road/raiders.png";
    // The message decides before the place does: a mission fulfilled by "levy" shows the coin.
    // Detours are left out on purpose by using getOwnLink(); who wants the sign of a detour passes
    // getMissionLink() to the other overload.
    const Route* route = findRoute(mission.getServiceKey(), mission.getEventKey());
    const std::string_view message = route != nullptr ? route->message : "";
    const auto* sign = std::ranges::find(kDeedSigns, message, &std::pair<std::string_view, const char*>::first);
    return sign != std::end(kDeedSigns) ? fmt::format("emblem/{}.png", sign->second)
                                        : getMissionSign(getOwnLink(mission));
}

// The first case that fits wins, so the order of the checks is part of the result.
int getOwnLink(const MissionPrimaryCfg& mission) {
    // Without a free hero no troop can be founded, so the way goes to the tavern.
    if (mission.getId() == kFoundFirstTroop && !MissionManager::hasFreeHero()) return kTavern;
    const Ref<Troop> strongest = getStrongestTroop();
    const bool isLed = strongest != nullptr && strongest->getHeroId() != 0;
    // Has to stand before the search in kMapLinks: kRobPeasant is listed there too, and a battle
    // mission would otherwise lead to the neighbours while the strongest troop has no hero.
    if (isForBattle(mission) && !isLed) return kTroopForm;
    const auto* onMap = std::ranges::find(kMapLinks, mission.getId(), &std::pair<int, int>::first);
    if (onMap != std::end(kMapLinks)) return onMap->second;
    // With either building allowed and rivals for the builders present, he is given the choice.
    if (asksForEither(mission) && !findRivals().empty()) return kToBuilders;
    const MissionManager* manager = MissionManager::sharedInstance();
    const bool asksForTwo = mission.getType() == static_cast<int>(MissionJudge::TwoBuildings);
    // The row's link serves until the first of the two buildings is as asked; from then on the
    // link has to lead to the second.
    if (!asksForTwo || manager == nullptr ||
        !manager->hasBuildings(mission.getJudgeId1(), mission.getJudge1_value1(), mission.getJudge1_value2()))
        return mission.getLinkId();
    // The first entry for that building is taken: the seminary gives 12, not 13. A building
    // without an entry falls back to the row's link.
    const auto* other = std::ranges::find(kLinks, mission.getJudgeId2(), &Link::building);
    return other != std::end(kLinks) ? other->id : mission.getLinkId();
}
