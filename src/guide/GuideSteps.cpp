#include "guide/GuideSteps.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/CoolingManager.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopHelper.h"
#include "uikit/NodeVisibility.h"

namespace {

// What he waits for.

bool isAtHome() {
    return getTagOfRootLayer() == iTAG_LAYER_INNER_CITY;
}
/// The lesson's chest, where he sees it.
bool hasNoAward() {
    return !isThingThere(Thing::LessonAward);
}
/// Some who belong to no troop.
bool hasFreeSoldiers() {
    const Troop* free = TroopHelper::getTroopUngrouped(getMyCity());
    return free != nullptr && std::ranges::any_of(free->getTeamArray(), [](const Ref<Team>& team) {
               const SoldierKind kind{team->getSoldierType()};
               return !kind.isSpy() && !kind.isWallDefend();
           });
}
bool hasTroopOf(int population) {
    return std::ranges::any_of(getMyCity()->getTroopArray(), [population](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && troop->getPopulation() >= population;
    });
}
bool hasLedTroop() {
    return std::ranges::any_of(getMyCity()->getTroopArray(), [](const Ref<Troop>& troop) {
        return troop->getType() == TroopType::Formed && troop->getHeroId() != 0;
    });
}
/// He has a troop that can take it on with the peasant's people, or nobody else at home.
bool isTroopStrong() {
    return !hasFreeSoldiers() || hasTroopOf(30);
}
/// Or all his soldiers follow nobody already.
bool canFormTroop() {
    return hasFreeSoldiers() || !hasTroopOf(0);
}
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
bool isOnWorldMap() {
    return getTagOfRootLayer() == iTAG_LAYER_WORLD_MAP || isAtHome();
}
bool isOut() {
    return getTagOfRootLayer() == iTAG_LAYER_BATTLE_MAP;
}
bool isBackOnRegionMap() {
    return isOut() || isAtHome();
}

// Ways that several missions have in common.

/// A tap on the banner claims the reward, or asks whether a part of it may be lost.
const std::vector<GuideStep> kBannerOnly{{Thing::Banner}, {Thing::ClaimMission}};
/// The first times he also leads out of a screen.
const std::vector<GuideStep> kToBanner{{Thing::Back}, {Thing::Close}, {Thing::Banner}, {Thing::ClaimMission}};
/// Whoever has lost his troop builds another one first.
const std::vector<GuideStep> kToTroop{{Thing::Troops, Text::None, hasLedTroop},
                                      {Thing::BuildTroop, Text::None, hasLedTroop},
                                      {Thing::AllSoldiers, Text::None, hasLedTroop},
                                      {Thing::FormTroop, Text::None, hasLedTroop},
                                      {Thing::FreeHero, Text::None, hasLedTroop}};
const std::vector<GuideStep> kToUpgrade{{Thing::Banner}, {Thing::Upgrade}, {Thing::ConfirmUpgrade}};
const std::vector<GuideStep> kToCountry{{Thing::Back}, {Thing::CountryGate}};
const std::vector<GuideStep> kToRobbers{{.thing = Thing::Robbers, .line = Text::GuideChooseBand, .isChoice = true},
                                        {Thing::AttackRobbers},
                                        {Thing::ChooseTroop},
                                        {Thing::SetOut}};
/// The new ones come along.
const std::vector<GuideStep> kToRegroup{{Thing::Banner},
                                        {Thing::FirstTroop},
                                        {Thing::TroopDetails},
                                        {Thing::Regroup, Text::GuideFillTroop},
                                        {Thing::AllSoldiers, Text::GuideFillTroop},
                                        {Thing::FormTroop}};
/// Those who have been trained since come along.
const std::vector<GuideStep> kToStrongTroop{
    {Thing::Back, Text::None, isTroopStrong},       {Thing::Troops, Text::None, isTroopStrong},
    {Thing::FirstTroop, Text::None, isTroopStrong}, {Thing::TroopDetails, Text::None, isTroopStrong},
    {Thing::Regroup, Text::None, isTroopStrong},    {Thing::AllSoldiers, Text::None, isTroopStrong},
    {Thing::FormTroop, Text::None, isTroopStrong}};
/// To the neighbours and villages around his city.
const std::vector<GuideStep> kToRegion{{Thing::CountryGate, Text::None, isOut},
                                       {Thing::RegionGate, Text::None, isOut},
                                       {Thing::ChooseTroop},
                                       {Thing::SetOut}};

std::vector<GuideStep> join(std::initializer_list<std::vector<GuideStep>> ways) {
    std::vector<GuideStep> all;
    for (const auto& way : ways) all.insert(all.end(), way.begin(), way.end());
    return all;
}

const std::vector<GuidedMission>& getGuidedMissions() {
    static const std::vector<GuidedMission> missions{
        {.id = kFindCastle,
         .steps = {{Thing::MyTown, Text::GuideToCastle, isAtHome},
                   {Thing::MyCastle, Text::GuideWelcome, isAtHome},
                   {Thing::EnterCity, Text::None, isAtHome}},
         .reward = {{Thing::Banner, Text::GuideBanner}, {Thing::ClaimMission}},
         .isStrict = true},
        {.id = kRaiseHall,
         .steps = {{Thing::TownHall, Text::GuideTapTownHall},
                   {Thing::Upgrade, Text::GuideStrongTownHall},
                   {Thing::ConfirmUpgrade}},
         .reward = {{Thing::Banner, Text::GuideClaimReward}, {Thing::ClaimMission}},
         .isStrict = true},
        {.id = kSeeFamousTown,
         .steps = {{Thing::CountryGate}, {Thing::RegionGate}, {Thing::FamousTown, Text::GuideFindWonder}},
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

        {kFirstHero, {{Thing::Banner}, {.thing = Thing::Recruit, .isChoice = true}}, kToBanner},
        {kFoundFirstTroop,
         {{Thing::Banner, Text::None, MissionManager::hasFreeHero},
          {Thing::Recruit, Text::None, MissionManager::hasFreeHero},
          {Thing::Troops, Text::None, canFormTroop},
          {Thing::FirstTroop, Text::None, canFormTroop},
          {Thing::TroopDetails, Text::None, canFormTroop},
          {Thing::Regroup, Text::None, canFormTroop},
          {Thing::FormTroop, Text::None, canFormTroop},
          {Thing::FreeHero, Text::None, canFormTroop},
          {Thing::Troops},
          {Thing::BuildTroop},
          {Thing::AllSoldiers},
          {Thing::FormTroop},
          // Nobody sets out without one.
          {Thing::FreeHero}},
         kBannerOnly},
        {kWinFirstBattle, join({kToTroop, kToCountry, kToRobbers}),
         // Out of the report of his victory.
         kToBanner},
        {kReadFirstReport, {{Thing::Banner}, {Thing::Reports}, {Thing::FirstReport}}, kToBanner},
        {kRaiseFirstSkill, {{Thing::Banner}, {Thing::FirstSkill}, {Thing::RaiseSkill}}, kToBanner},
        {kRaiseFirstFarm, kToUpgrade, kToBanner},
        {kTrainFirstHero, {{Thing::Banner}, {Thing::HeroTraining}, {Thing::Train}}, kToBanner},
        {kRaiseHallAgain,
         {{Thing::Banner}, {Thing::Upgrade}, {Thing::ConfirmUpgrade, Text::GuideBuildersRest}},
         kToBanner},
        {kTrainFirstSoldiers,
         {{Thing::Banner}, {Thing::FirstSoldiers}, {Thing::TrainSoldiers}, {Thing::HurrySoldiers}},
         kToBanner},
        {kFillFirstTroop, join({kToTroop, kToRegroup}), kToBanner},
        {kLearnWar,
         {{Thing::Banner}, {Thing::FirstLesson}},
         join({{{Thing::LessonAward, Text::None, hasNoAward}}, kToBanner})},
        {kWinNextBattle, join({kToTroop, kToStrongTroop, kToCountry, kToRobbers}), kToBanner},
        {kFirstQuickTraining, {{Thing::Heroes}, {Thing::HeroTraining}, {Thing::TrainQuickly}}, kToBanner},
        {kFirstLevy, {{Thing::Banner}, {Thing::Levy, Text::GuideLevy}}, kToBanner},
        {kRaiseHallForAlliance, kToUpgrade, kToBanner},
        {kJoinAlliance, {{Thing::Banner}, {Thing::SearchAlliance}, {Thing::FirstAlliance}}, kToBanner},
        {kGreetOthers, {{Thing::Chat}}, kToBanner},
        {kChooseName, {{Thing::Banner}, {Thing::Rename}}, kToBanner},
        {17020, {{Thing::Banner}, {Thing::FirstTechnology}, {Thing::StartResearch}}, kToBanner},
        {17021, kToUpgrade, kToBanner},
        {17022, kToUpgrade, kToBanner},
        {17025, {{Thing::Banner}, {Thing::FirstArchers}, {Thing::TrainSoldiers}, {Thing::HurrySoldiers}}, kToBanner},
        {kMakeFriend, {{Thing::Banner}, {Thing::AddFriends}, {Thing::FirstStranger}}, kBannerOnly},
        {kRaiseFirstStar, {{Thing::Banner}, {Thing::HeroAdvance}, {Thing::HeroStars}, {Thing::RaiseStar}}, kBannerOnly},
        {kSellGrain, {{Thing::Market}, {Thing::SaleTab}, {Thing::TradeGrain}, {Thing::ConfirmTrade}}},
        {kBuyOnBlackMarket, {{Thing::Market}, {Thing::BlackMarketTab}, {Thing::TradeGrain}, {Thing::ConfirmTrade}}},
        {kScoutPeasant, kToRegion, kBannerOnly},
        {kRobPeasant, join({kToStrongTroop, kToRegion}), kBannerOnly},
        {kRegroupTroop, kToRegroup, kBannerOnly},

        {17023, kToRobbers},
        {17026, kToRobbers},
        {17036, kToRobbers},
        {17043, {{Thing::Banner}, {.thing = Thing::Recruit, .isChoice = true}}},
        {17048, kToRobbers},
        {17060, kToRobbers},
        {17128, kToRobbers},
        {17174, kToRobbers},
        {17090, kToRegion},
        {17150, kToRegion},
        {17151, kToRegion},
    };
    return missions;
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
                              kReadFirstReport,
                              kJoinAlliance,
                              kChooseName,
                              17020,
                              17024,
                              17026,
                              17029,
                              17030,
                              17035,
                              17038,
                              17039,
                              17042,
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

}  // namespace

const GuidedMission* findGuidedMission(int id) {
    const auto& missions = getGuidedMissions();
    const auto found = std::ranges::find(missions, id, &GuidedMission::id);
    return found != missions.end() ? &*found : nullptr;
}

Text getExplanation(int mission) {
    const auto* found = std::ranges::find(kExplained, mission);
    return found != std::end(kExplained) ? Text::FirstExplanation + static_cast<int>(found - kExplained) : Text::None;
}
