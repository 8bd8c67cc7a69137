/*
 * Supplies the ways along which the player is led: for a mission its steps and those to its
 * reward, for an errand its steps alone. findGuidedMission looks in a fixed table first, and
 * otherwise getUsualWay works a way out from the mission's row. Shared pieces are vectors that get
 * copied into longer ways, so each has to stand above the constants that copy it. The small tests
 * are handed to steps as functions without arguments and read the state of the game themselves.
 * getLine and getExplanation choose the words when they are asked.
 */
#include "guide/GuideSteps.h"

#include <algorithm>
#include <map>

#include "base/BMClock.h"
#include "base/SceneTable.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionDeed.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/heroes/HeroRules.h"
#include "model/heroes/Recruitment.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/troops/Troop.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"
#include "net/Routes.h"
#include "uikit/NodeVisibility.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/OddsBar.h"

namespace {

// What he waits for.

bool isAtHome() {
    return getTagOfRootLayer() == iTAG_LAYER_INNER_CITY;
}
/// The lesson's chest, where he sees it.
bool hasNoAward() {
    // Goes by what is on the screen and not by the mission, so the step for the chest is also over
    // for whoever has none to open.
    return !isThingThere(Thing::LessonAward);
}
// A formed troop without a hero doesn't count, which is why kToTroop goes on from FormTroop to
// FreeHero. As soon as one troop has its hero, all five steps of that way are over.
bool hasLedTroop() {
    return std::ranges::any_of(getMyCity()->getTroopArray(), [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && troop->getHeroId() != 0;
    });
}
// Ends the steps of kStopRiders that start the first training, and there it also decides when the
// later ones are clear. getLine asks it too, before she speaks of the drum.
bool isTrainingSoldiers() {
    return !getMyCity()->getTrainingArray().empty();
}
/// Of the two kinds that a mission asks for.
bool hasFirstBuildings() {
    // Looks up the mission that is current now, as a step can't pass one along. Without its row or
    // without a manager the answer is no, so the steps for the first kind stay. Only the first of
    // the two conditions is judged here.
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId());
    const MissionManager* manager = MissionManager::sharedInstance();
    return row != nullptr && manager != nullptr &&
           manager->hasBuildings(row->getJudgeId1(), row->getJudge1_value1(), row->getJudge1_value2());
}
bool isNoPageOpen() {
    return !isThingThere(Thing::Back) && !isThingThere(Thing::Close);
}
// The page of the wonder is known by its Worship button. In the reward of kSeeFamousTown this ends
// the tap on the wonder, and its opposite ends the step that closes the page.
bool isWonderOpen() {
    return isThingThere(Thing::Worship);
}
bool isWonderClosed() {
    return !isWonderOpen();
}
/// Or it can't be done now.
bool hasWorshipped() {
    return findThing(Thing::Worship) == nullptr;
}
// Home counts as well: whoever gets there by another way is then past WorldGate, MyTown, MyCastle
// and EnterCity together, and isn't sent out to the world map again.
bool isOnWorldMap() {
    return getTagOfRootLayer() == iTAG_LAYER_WORLD_MAP || isAtHome();
}
bool isOut() {
    return getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP;
}
// Accepts home for the same reason as isOnWorldMap. The world map itself isn't enough here, or the
// step for MyTown would be over before he has left it.
bool isBackOnRegionMap() {
    return isOut() || isAtHome();
}

// What is clear.

bool always() {
    // Stands where a step needs a test for isClear but depends on nothing.
    return true;
}

// Ways that several missions have in common.

/// Whether a part of the reward may be lost is his to decide.
const GuideStep kClaim{.thing = Thing::ClaimMission, .isChoice = true, .orElse = Thing::Close};
/// A tap on the banner claims the reward, or asks that.
const std::vector<GuideStep> kBannerOnly{{Thing::Banner}, kClaim};
/// The first times he also leads out of a screen.
const std::vector<GuideStep> kToBanner{{Thing::Back}, {Thing::Close}, {Thing::Banner}, kClaim};
/// Whoever has lost his troop forms another one first, or gives one its hero.
const std::vector<GuideStep> kToTroop{{Thing::Banner, Text::None, hasLedTroop},
                                      {Thing::Back, Text::None, hasLedTroop},
                                      {Thing::AllSoldiers, Text::None, hasLedTroop},
                                      {Thing::FormTroop, Text::None, hasLedTroop},
                                      {Thing::FreeHero, Text::None, hasLedTroop}};
std::vector<GuideStep> getWayToUpgrade(Thing building) {
    return {{Thing::Banner}, {building}, {.thing = Thing::Upgrade, .isClear = always}, {Thing::ConfirmUpgrade}};
}
/// Which of two buildings is raised he chooses himself.
const std::vector<GuideStep> kToBuilders{
    {Thing::Banner}, {.thing = Thing::BuildingOffer, .isChoice = true}, {Thing::ConfirmUpgrade}};
/// What he has for battles is his to use or to keep.
const std::vector<GuideStep> kToBattleItems{{.thing = Thing::UseBattleItem, .isChoice = true, .orElse = Thing::SetOut}};
// Stops at the hero's training on purpose: the missions join their own last button to it,
// TrainQuickly for kFirstQuickTraining and Train for kTrainFirstHero.
const std::vector<GuideStep> kToTraining{{Thing::Banner}, {.thing = Thing::HeroTraining, .isClear = always}};
const std::vector<GuideStep> kToRegroup{{Thing::Banner},       {Thing::FirstTroop},
                                        {Thing::TroopDetails}, {Thing::Regroup},
                                        {Thing::AllSoldiers},  {Thing::FormTroop, Text::GuideFillTroop}};
/// To the neighbours and villages around his city.
const std::vector<GuideStep> kToRegion{{Thing::RegionGate, Text::None, isOut}, {Thing::ChooseTroop}, {Thing::SetOut}};

/// The same button speeds their training up.
std::vector<GuideStep> getWayTo(Thing soldiers) {
    // Only the third step differs between the kinds of soldiers; the camp and the two buttons
    // after it are the same for all.
    return {{Thing::Banner},
            {Thing::Camp},
            {.thing = soldiers, .isClear = always},
            {Thing::TrainSoldiers},
            {Thing::HurrySoldiers}};
}

/// With what she says of the bands that he can choose from.
std::vector<GuideStep> getWayToRobbers(Text line) {
    // The line belongs to the step where he picks a band, and Text::None leaves her silent there.
    // The other nine steps are the same for every battle against robbers.
    return {{Thing::Banner},        {Thing::Back},      {.thing = Thing::Robbers, .line = line, .isChoice = true},
            {Thing::AttackRobbers}, {Thing::WayToCamp}, {Thing::MoreMen},
            {Thing::AllSoldiers},   {Thing::FormTroop}, {Thing::ChooseTroop},
            {Thing::SetOut}};
}
// Without a word of hers, for the battles against rebels that getUsualWay finds and that have no
// entry of their own.
const std::vector<GuideStep> kToRobbers = getWayToRobbers(Text::None);

// Copies the steps in the order given and drops none, even where a thing comes twice. The result
// shares nothing with its parts, so a shared way can be used in many missions.
std::vector<GuideStep> join(std::initializer_list<std::vector<GuideStep>> ways) {
    std::vector<GuideStep> all;
    for (const auto& way : ways) all.insert(all.end(), way.begin(), way.end());
    return all;
}

// The table is filled at the first call and isn't changed afterwards. It has to stay so, because
// findGuidedMission hands out pointers into it.
const std::vector<GuidedMission>& getGuidedMissions() {
    // Joined ways follow one another: kWinNextBattle has 5 steps from kToTroop, 10 to the robbers
    // and 1 from kToBattleItems, and whoever has a led troop is past the first 5.
    // Text::FirstExplanation + 5 is the text that getExplanation finds for kWinFirstBattle, at
    // index 5 of kExplained, so the two have to change together. In the reward of kSeeFamousTown
    // the step for Thing::Missions has index 10, the same number as resumes; a step put in before
    // it would part them.
    static const std::vector<GuidedMission> missions{
        {.id = kFindCastle,
         .steps = {{Thing::MyCastle, Text::GuideWelcome, isAtHome}, {Thing::EnterCity, Text::None, isAtHome}},
         .reward = {{Thing::Banner, Text::GuideBanner}, {Thing::ClaimMission}},
         .isStrict = true},
        {.id = kRaiseHall,
         .steps = {{Thing::TownHall}, {.thing = Thing::Upgrade, .isClear = always}, {Thing::ConfirmUpgrade}},
         .reward = {{Thing::Banner}, {Thing::ClaimMission}},
         .isStrict = true},
        {.id = kSeeFamousTown,
         .steps = {{Thing::RegionGate}, {Thing::FamousTown, Text::GuideFindWonder}},
         .reward = {{Thing::Wonder, Text::GuideTapWonder, isWonderOpen},
                    {Thing::Worship, Text::None, hasWorshipped},
                    {Thing::Close, Text::None, isWonderClosed},
                    {Thing::None, Text::GuideWonderPower},
                    {Thing::None, Text::GuideFindFriends},
                    {Thing::None, Text::GuideOpenWorldMap},
                    {Thing::WorldGate, Text::None, isOnWorldMap},
                    {Thing::MyTown, Text::GuideGoHome, isBackOnRegionMap},
                    {Thing::MyCastle, Text::None, isAtHome},
                    {Thing::EnterCity, Text::None, isAtHome},
                    // Whoever has put the banner aside.
                    {Thing::Missions},
                    {Thing::Banner},
                    {Thing::ClaimMission}},
         .resumes = 10,
         .isStrict = true},

        {kFirstHero,
         {{Thing::Banner}, {Thing::Tavern}, {.thing = Thing::Recruit, .line = Text::GuideOneHero, .isChoice = true}},
         kToBanner},
        {kFoundFirstTroop,
         {{Thing::Banner, Text::None, MissionManager::hasFreeHero},
          {Thing::Recruit, Text::None, MissionManager::hasFreeHero},
          {Thing::Banner},
          {Thing::AllSoldiers},
          {Thing::FormTroop},
          // Nobody sets out without one.
          {Thing::FreeHero}},
         kBannerOnly},
        {kWinFirstBattle, join({kToTroop, getWayToRobbers(Text::FirstExplanation + 5)}), kToBanner},
        {kRaiseHallAgain, getWayToUpgrade(Thing::TownHall), kToBanner},
        {kRaiseFirstStar,
         {{Thing::Banner}, {.thing = Thing::HeroAdvance, .isClear = always}, {Thing::RaiseStar}},
         kToBanner},
        {kTrainFirstSoldiers, getWayTo(Thing::FirstSoldiers), kToBanner},
        {kWinNextBattle, join({kToTroop, getWayToRobbers(Text::GuideDareOrNot), kToBattleItems}), kToBanner},
        {kRaiseFirstSkill,
         {{Thing::Banner}, {.thing = Thing::FirstSkill, .isClear = always}, {Thing::RaiseSkill}},
         kToBanner},
        {kFirstQuickTraining, join({kToTraining, {{Thing::TrainQuickly}}}), kToBanner},
        {kLearnWar,
         {{Thing::Banner}, {Thing::FirstLesson}},
         join({{{Thing::LessonAward, Text::None, hasNoAward}}, kToBanner})},
        {kRaiseCamp, kToBuilders, kToBanner},
        {kStopRiders,
         {{Thing::Banner, Text::None, isTrainingSoldiers},
          {.thing = Thing::FirstSoldiers,
           .line = Text::GuideChooseSoldiers,
           .isOver = isTrainingSoldiers,
           .isChoice = true,
           .orElse = Thing::FirstArchers},
          {Thing::TrainSoldiers, Text::None, isTrainingSoldiers},
          {Thing::Banner},
          // He knows the drum by now.
          {.thing = Thing::FirstSoldiers, .line = Text::DrumSoldiersReady, .isClear = isTrainingSoldiers},
          {.thing = Thing::FirstArchers, .line = Text::DrumSoldiersReady, .isClear = isTrainingSoldiers},
          {Thing::TrainSoldiers},
          {Thing::HurrySoldiers}},
         kToBanner},
        {kWinThirdBattle, join({kToTroop, getWayToRobbers(Text::GuideFindCaptain)}), kToBanner},
        {kSecondHero,
         {{Thing::Banner}, {Thing::Tavern}, {.thing = Thing::Recruit, .line = Text::GuideTwoHeroes, .isChoice = true}},
         kToBanner},
        // They come when she has told of them. This is for whoever had no room for them.
        {kHireRiders, {{Thing::Banner}, {Thing::HireSoldiers}, {Thing::ConfirmUse}}, kToBanner},
        {kWinWithRiders, join({kToTroop, getWayToRobbers(Text::GuideVarnsCamp)}), kToBanner},
        {kRaiseHallForAlliance, getWayToUpgrade(Thing::TownHall), kToBanner},
        {kJoinAlliance,
         {{Thing::Banner},
          {.thing = Thing::SearchAlliance, .isClear = always},
          {.thing = Thing::ApplyToAlliance, .isChoice = true}},
         kToBanner},
        {kGreetOthers, {{Thing::Banner}}, kToBanner},
        {kChooseName, {{Thing::Banner}, {.thing = Thing::Rename, .isClear = always}, {Thing::ConfirmName}}, kToBanner},
        {kDrawFirstPrize, {{Thing::Banner}, {Thing::FreeDraw}}, kBannerOnly},
        {kRaiseHallForHealers, getWayToUpgrade(Thing::TownHall), kToBanner},
        {kFirstLevy, {{Thing::Banner}, {Thing::TownHall}, {Thing::Levy, Text::GuideLevy}}, kToBanner},
        {kFirstResearch, {{Thing::Banner}, {Thing::FirstTechnology}, {Thing::StartResearch}}, kToBanner},
        {kTrainFirstHero, join({kToTraining, {{Thing::Train}}}), kToBanner},
        {kMakeFriend,
         {{Thing::Banner}, {Thing::AddFriends}, {.thing = Thing::AskForFriendship, .isChoice = true}},
         kBannerOnly},
        {kRaiseNextStar, {{Thing::Banner}, {Thing::HeroAdvance}, {Thing::RaiseStar}}, kBannerOnly},
        {kSellGrain, {{Thing::Market}, {Thing::SaleTab}, {Thing::TradeGrain}, {Thing::ConfirmTrade}}, kBannerOnly},
        {kBuyOnBlackMarket,
         {{Thing::Market}, {Thing::BlackMarketTab}, {Thing::TradeGrain}, {Thing::ConfirmTrade}},
         kBannerOnly},
        {kScoutPeasant, kToRegion, kBannerOnly},
        {kRobPeasant, kToRegion, kBannerOnly},
        {kRegroupTroop, kToRegroup, kBannerOnly},

        {17090, kToRegion, kBannerOnly},
        {17150, kToRegion, kBannerOnly},
        {17151, kToRegion, kBannerOnly},
    };
    return missions;
}

/// The way to a mission that has none of its own, by the message that fulfils it. The banner leads to its place.
std::vector<GuideStep> getUsualWay(const MissionPrimaryCfg& mission) {
    constexpr int kRebels = 17;
    constexpr int kInfantry = 15;
    constexpr int kArchers = 14;
    // A mission without a route matches none of the messages below and ends with the banner alone.
    const Route* route = findRoute(mission.getServiceKey(), mission.getEventKey());
    const std::string_view message = route != nullptr ? route->message : "";
    // A battle that isn't tied to kRebels falls through all the tests down to the one for upgrade,
    // and gets the banner alone.
    if (message == "battleEnd" && mission.getLinkId() == kRebels) return kToRobbers;
    if (message == "upgradeTech") return {{Thing::Banner}, {Thing::StartResearch}};
    // Whom it takes he chooses himself.
    if (message == "groupTroop") return {{Thing::Banner}, {Thing::BuildTroop}, {Thing::FormTroop}};
    if (message == "produceEnd") {
        // The first condition names the kind to be trained. Any kind but these two is shown as
        // OtherSoldiers, so a new kind still gets a full way.
        return getWayTo(mission.getJudgeId1() == kInfantry  ? Thing::FirstSoldiers
                        : mission.getJudgeId1() == kArchers ? Thing::FirstArchers
                                                            : Thing::OtherSoldiers);
    }
    // From here on the mission asks for buildings. What remains is whether he may choose between
    // two, needs one kind, or needs both.
    if (message != "upgrade") return {{Thing::Banner}};
    // Has to come before the look at the second condition, or a mission that is content with
    // either building would lead him through both.
    if (asksForEither(mission)) return kToBuilders;
    const std::vector<GuideStep> once{
        {Thing::Banner}, {.thing = Thing::Upgrade, .isClear = always}, {Thing::ConfirmUpgrade}};
    if (mission.getJudgeId2() == 0) return once;
    // Both kinds are needed, so the way has 4 steps for the first and 3 for the second. The first
    // 3 are over when hasFirstBuildings says so. The fourth then leads back until no page is open,
    // so that the banner can be tapped again for the second kind. If the first kind stands already
    // and no page is open, he starts at the fifth step.
    return join({{{Thing::Banner, Text::None, hasFirstBuildings},
                  {.thing = Thing::Upgrade, .isOver = hasFirstBuildings, .isClear = always},
                  {Thing::ConfirmUpgrade, Text::None, hasFirstBuildings},
                  {Thing::Back, Text::None, isNoPageOpen}},
                 once});
}

/// The missions that he explains; their texts follow one another.
constexpr int kExplained[] = {kFirstHero,
                              kTrainFirstHero,
                              kFirstQuickTraining,
                              kRaiseFirstSkill,
                              kTrainFirstSoldiers,
                              kWinFirstBattle,
                              kFoundFirstTroop,
                              kLearnWar,
                              kRaiseHallAgain,
                              kJoinAlliance,
                              kChooseName,
                              kDrawFirstPrize,
                              kFirstResearch,
                              17026,
                              17029,
                              17030,
                              17035,
                              kRaiseNextStar,
                              17039,
                              kTrainFirstRiders,
                              17050,
                              17052,
                              17053,
                              17054,
                              17060,
                              17066,
                              17078,
                              17079,
                              17087,
                              17090,
                              17103,
                              17121,
                              17140,
                              17150,
                              17151,
                              17153,
                              17157,
                              17160,
                              17161,
                              17163,
                              17211};
/// Others that he has a word for.
constexpr std::pair<int, Text> kForetold[] = {{kRaiseFirstStar, Text::FirstStar},
                                              {kRaiseCamp, Text::RidersWereSeen},
                                              {kSecondHero, Text::CaptainLooksForLord},
                                              {kRaiseHallForAlliance, Text::VarnHasFled},
                                              {kFirstLevy, Text::GuideLetHimLook}};

/// Their pages say enough: he is led there at once.
constexpr int kLedAtOnce[] = {kFirstHero,  kFoundFirstTroop, kWinFirstBattle, kRaiseHallAgain, kTrainFirstSoldiers,
                              kHireRiders, kRaiseFirstSkill, kChooseName,     kDrawFirstPrize, kTrainFirstHero};

/// From wherever he is.
std::vector<GuideStep> getErrand(std::initializer_list<GuideStep> there) {
    // An errand may begin while some page is open, so every way made here starts with the banner
    // and the two buttons that lead out of a page, before the steps of its own.
    return join({{{Thing::Banner}, {Thing::Back}, {Thing::Close}}, there});
}

/// The plaza opens on its wheel.
std::vector<GuideStep> getWayToWish(Thing wish) {
    return getErrand({{Thing::WishTab}, {wish}});
}

}  // namespace

const std::vector<GuideStep>& getStepsOf(Errand errand) {
    // Filled once, at the first call, so the reference that is returned stays good. FightRebels
    // does without getErrand, since kToTroop and the way to the robbers bring their own steps for
    // the banner and for going back. DoMission and DoDailyMissions need no more than the banner.
    static const std::map<Errand, std::vector<GuideStep>> ways{
        {Errand::BuildSite, getErrand({{Thing::Plot}})},
        {Errand::RaiseHall, getErrand({{.thing = Thing::Upgrade, .isClear = always}, {Thing::ConfirmUpgrade}})},
        {Errand::RaiseHouse, getErrand({{Thing::ConfirmUpgrade}})},
        {Errand::Levy, getErrand({{Thing::Levy}})},
        {Errand::UseSupplies, getErrand({{Thing::UseSupplies}, {Thing::ConfirmUse}})},
        {Errand::TrainSoldiers,
         getErrand({{Thing::WayToCamp}, {Thing::FirstSoldiers}, {Thing::TrainSoldiers}, {Thing::HurrySoldiers}})},
        {Errand::HealSoldiers, getErrand({{Thing::HealAll}, {Thing::PayHealers}})},
        {Errand::JoinAlliance,
         getErrand({{Thing::SearchAlliance}, {.thing = Thing::ApplyToAlliance, .isChoice = true}})},
        {Errand::FightRebels, join({kToTroop, getWayToRobbers(Text::None)})},
        {Errand::DrawPrizes, getErrand({{Thing::FreeDraw}})},
        {Errand::WishForGrain, getWayToWish(Thing::WishForGrain)},
        {Errand::WishForIron, getWayToWish(Thing::WishForIron)},
        {Errand::WishForSouls, getWayToWish(Thing::WishForSouls)},
        {Errand::TakeFarm, getErrand({{Thing::AttackRobbers}, {Thing::ChooseTroop}, {Thing::SetOut}})},
        {Errand::TakeMine, getErrand({{Thing::AttackRobbers}, {Thing::ChooseTroop}, {Thing::SetOut}})},
        {Errand::DoMission, {{Thing::Banner}}},
        {Errand::DoDailyMissions, {{Thing::Banner}}}};
    // An errand without an entry makes at throw std::out_of_range, so a new value of Errand needs
    // its way in the map.
    return ways.at(errand);
}

namespace {

// What she says of the bands agrees with their signs.

/// Each that isn't beaten yet, with whoever would go there.
template <class Judge>
bool isSoOfAllBands(const Judge& judge) {
    // Bands that are beaten or not wanted don't count against the answer, and with none left it is
    // yes. A band to which nobody would go makes it no, whatever the judge would say.
    return std::ranges::all_of(getMyCity()->getWildNodeArray(), [&judge](const Ref<WildNode>& wild) {
        if (wild->getIsOccupied() || !isWanted(wild->getWildId())) return true;
        const Ref<Troop> goer = findGoer(*wild);
        return goer != nullptr && judge(*goer, *wild);
    });
}
bool areEqual() {
    return isSoOfAllBands([](const Troop& goer, const WildNode& wild) {
        // The odds include what is taken along to that band. One band with any other word, better
        // or worse, is enough to make the answer no.
        const Text word = OddsBar::judge(goer, wild, getTakenAlong(wild.getNodeId())).word;
        return word == Text::CostlyWin || word == Text::CloseDefeat;
    });
}
bool canBannerDecide() {
    // Yes if the banner would decide the fight with at least one band. A band without a goer also
    // ends in yes here, because isSoOfAllBands says no to it and the answer is turned round. So
    // this should be asked only after areEqual, which rules such bands out.
    return Backpack::sharedInstance()->getPropertyCount(kBattleBanner) > 0 &&
           !isSoOfAllBands(
               [](const Troop& goer, const WildNode& wild) { return !foreseeHelp(goer, wild, kBattleBanner).decides; });
}

}  // namespace

// The line of a step is only a proposal: some are exchanged or dropped when the state of the game
// doesn't fit them. As that state changes, the same step may get another line at the next call.
Text getLine(const GuideStep& step) {
    // Whoever attacks somebody before he comes home.
    if (step.line == Text::GuideWelcome && getMyCity()->getNewbieProtectEndTime() <= getMillisServer())
        return Text::GuideAfterFight;
    // Needs both room and means for more than one: with room for 2 heroes but only 1 guest whom he
    // can afford, she still speaks of one hero.
    if (step.line == Text::GuideOneHero && getMostHeroes() > 1 && countAffordableGuests() > 1)
        return Text::GuideSeveralHeroes;
    // Without soldiers in training the drum has nothing to announce, so she keeps silent and the
    // step goes on without words.
    if (step.line == Text::DrumSoldiersReady && !isTrainingSoldiers()) return Text::None;
    // All other lines are settled here. What follows weighs every band and matters to
    // GuideDareOrNot alone.
    if (step.line != Text::GuideDareOrNot) return step.line;
    // Has to come before canBannerDecide, which relies on every band having somebody who would go
    // there. If two bands both promise a close defeat and the banner would turn one of them, she
    // says GuideDareOrNot; if it would turn neither, or he has no banner, GuideStrongOrEasy.
    if (!areEqual()) return Text::None;
    return canBannerDecide() ? Text::GuideDareOrNot : Text::GuideStrongOrEasy;
}

bool isLedAtOnce(int mission) {
    return std::ranges::find(kLedAtOnce, mission) != std::end(kLedAtOnce);
}

// Null only where the id is neither in the table nor among the rows. Otherwise the pointer stays
// good for as long as the program runs, and the caller doesn't own it.
const GuidedMission* findGuidedMission(int id) {
    const auto& missions = getGuidedMissions();
    const auto found = std::ranges::find(missions, id, &GuidedMission::id);
    if (found != missions.end()) return &*found;
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
    if (row == nullptr) return nullptr;
    static std::map<int, GuidedMission> usual;
    // A std::map doesn't move its entries when others come in, so pointers given out earlier hold;
    // a vector would break them. try_emplace keeps the entry that is there, so a mission's way
    // stays as it was first worked out. isUsual tells such missions from those of the table.
    return &usual
                .try_emplace(
                    id, GuidedMission{.id = id, .steps = getUsualWay(*row), .reward = kBannerOnly, .isUsual = true})
                .first->second;
}

// Text::None means that there is nothing to explain. The check of the level goes by the number of
// the mission, so it silences every id up to kRegroupTroop, those in kForetold included.
Text getExplanation(int mission) {
    // Whoever has come so far knows what the first missions teach.
    if (mission <= kRegroupTroop && getMyRole()->getLevel() > kLastGuidedLevel) return Text::None;
    // Asked first, so a mission that stood in both lists would get its text from here.
    const auto* foretold = std::ranges::find(kForetold, mission, &std::pair<int, Text>::first);
    if (foretold != std::end(kForetold)) return foretold->second;
    const auto* found = std::ranges::find(kExplained, mission);
    // The place in kExplained is the distance from the first text: kFirstHero at 0 gets
    // FirstExplanation itself, and kLearnWar at 7 gets FirstExplanation + 7. A mission put in
    // between moves all that follow to other texts, so the list and the texts have to grow at the
    // same place.
    return found != std::end(kExplained) ? Text::FirstExplanation + static_cast<int>(found - kExplained) : Text::None;
}
