/*
 * Tells the player of finished missions and achievements, and pays the missions of the main line.
 * For each paid mission respFinishMission collects the rewards, grants them and begins the next
 * one. What is collected lies in one store behind collected() until showMissionRewards shows it in
 * a single flight, which happens when no more claims are due or one has failed. While rewards lie
 * there, changeInFlight holds their amounts back, so they have to leave the store through
 * takeCollected, which undoes that.
 */
#include "session/pushes/Missions.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <string>
#include <vector>

#include "base/Format.h"
#include "base/Host.h"
#include "base/Lifetime.h"
#include "base/Search.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseFruition.h"
#include "localdb/rows/MissionDailyCfg.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/Grant.h"
#include "model/activities/Achievements.h"
#include "model/city/CoolingManager.h"
#include "model/guide/DailyMissions.h"
#include "model/guide/MissionIds.h"
#include "model/guide/MissionManager.h"
#include "model/social/Email.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "session/pushes/OnSuccess.h"
#include "session/pushes/Subjects.h"
#include "session/results/BattleNews.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Turns.h"
#include "uikit/moments/News.h"
#include "uikit/moments/Riders.h"
#include "uikit/moments/RoadToTower.h"

namespace {

/// Whoever has been paid for a mission of the same name would take it for that one.
bool isPaidByName(const MissionPrimaryCfg& mission) {
    // The main line runs upwards by one, so lower ids count as paid. While mission 12 is the
    // current one, a mission 9 with the same hint makes this true, a mission 14 doesn't.
    return std::ranges::any_of(rowsOf<MissionPrimaryCfg>().getRows(), [&mission](const Ref<MissionPrimaryCfg>& other) {
        return other->getId() < Mission::getMissionPrimary()->getId() && other->getHint() == mission.getHint();
    });
}

/// He has done what he was told to be next on his road, before its time came.
void tellStation(int mission) {
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission);
    const bool isNext = getNextOnRoad() == mission && mission != Mission::getMissionPrimary()->getId();
    // The missing row has to be ruled out first, because isPaidByName gets it by reference.
    if (row == nullptr || !isNext || isPaidByName(*row)) return;
    showNews(
        {formatStr(TranslateUI(Text::MissionDone), row->getHint()), "state/won.png", [] { openScreen("RoadLayer"); }});
}

// The push doesn't say of which kind the mission is, so its id is tried as a station on the road,
// on the main line and among the daily missions. Where it fits nothing, nothing happens.
void finishMission(const informClientTaskFinish& push) {
    tellStation(push.taskid());
    // One of the main line, which has numbers of its own.
    if (MissionManager* missions = MissionManager::sharedInstance()) missions->tickOff(push.taskid());
    const auto isMeant = [&push](const Mission& mission) { return mission.getId() == push.taskid(); };
    if (Mission* mission = findFirst(DailyMissions::sharedInstance()->getDaliyMission(), isMeant)) {
        mission->setStatus(MissionStatus::Finished);
    }
    if (const Ref<MissionDailyCfg> row = rowsOf<MissionDailyCfg>().find(push.taskid())) {
        showNews({formatStr(TranslateUI(Text::DailyMissionFinished), row->getDesc()), "emblem/scroll.png",
                  [] { openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS}); }});
    }
}

void respMissionIsFinish(const informClientTaskFinish& push) {
    // The push is copied into the lambda, which may run long after the message is gone.
    happenAfterBattle([push] { finishMission(push); });
}

// The status is set in any case; while the player is led by hand just the news is left out.
void finishFruition(int id) {
    Achievements& achievements = *Achievements::sharedInstance();
    const auto isMeant = [id](const Fruition& fruition) { return fruition.getId() == id; };
    if (Fruition* fruition = findFirst(achievements.getFruition(), isMeant)) {
        fruition->setStatus(GiftStatus::CanGet);
    } else {
        // An achievement not yet in the list is added as ready to claim. The second value comes
        // from the hundreds and tens of the id: 2034 gives 34, then 3, then 4, and so do all ids
        // from 2030 to 2039.
        achievements.saveFruition(id, id % 1000 / 10 + 1, GiftStatus::CanGet, 0);
    }
    // It waits among his gifts.
    if (isLedByHand()) return;
    if (const Ref<BaseFruition> row = BaseFruition::createWithId(id)) {
        showNews({formatStr(TranslateUI(Text::AchievementGained), row->getName()), "emblem/trophy.png",
                  [] { openScreen("GiftAchivement"); }});
    }
}

void respFriutionIsFinish(const informClientAchievementFinish& push) {
    happenAfterBattle([id = push.achievementid()] { finishFruition(id); });
}

// The main line.

void reportStep(int missionId) {
    constexpr std::pair<int, const char*> kSteps[] = {{kRaiseHall, "end_continuous_guide"},
                                                      {kFoundFirstTroop, "start_wild_battling"},
                                                      {kSeeFamousTown, "end_newbee_guid"},
                                                      {kRaiseNextStar, "start_first_copy_battling"},
                                                      {kWinFirstZone, "end_first_copy_battling"}};
    // A mission that isn't in the table reports nothing; one that is sends the same event name to
    // both loggers.
    for (const auto& [id, event] : kSteps) {
        if (id != missionId) continue;
        jntFBLogEvent(event);
        jntAFLogEvent(event);
    }
}

// Amounts of 0 stay in the list; nothing is filtered here.
Rewards getRewards(const MissionPrimaryCfg& mission) {
    return {{RsType::Coin, mission.getCoin()},
            {RsType::Grain, mission.getGrain()},
            {RsType::Iron, mission.getIron()},
            {RsType::Diamond, mission.getMoney()},
            {RsType::Exploit, mission.getExploit()},
            {RsType::Soul, mission.getSoul()},
            {RsType::Experience, mission.getExperience()},
            {mission.getPropsId(), mission.getPropsCount()}};
}

Rewards sumUp(const Rewards& rewards) {
    Rewards sum;
    for (const Reward& reward : rewards) {
        const auto same = std::ranges::find(sum, reward.what, &Reward::what);
        // Coin 100, Grain 50 and Coin 30 become Coin 130 and Grain 50, in the order in which they
        // first came. The cast to void is needed because push_back returns nothing, and both
        // branches must have the same type.
        same != sum.end() ? void(same->amount += reward.amount) : sum.push_back(reward);
    }
    return sum;
}

/// Where the chest stands that he has just opened.
Point findChest() {
    // The first banner that is visible and whose point lies above the lower edge wins, so the
    // order of this list matters. Where none does, the chest is taken to be in the lower middle of
    // the root layer.
    for (const Thing thing : {Thing::BannerOnPage, Thing::ClaimMission, Thing::Banner}) {
        const Node* banner = findOnStage(thing);
        if (banner == nullptr || !banner->isVisibleWithAncestors()) continue;
        // That of pages waits below the window.
        const Point chest = banner->toWorld(banner->at(0.84f, 0.5f));
        if (chest.y > 0) return chest;
    }
    return stage().getRootLayer()->at(0.5f, 0.3f);
}

/// The guide writes to the player at some steps of his way.
void storeLetters(int missionId) {
    constexpr std::pair<int, Text> kLetters[] = {{kRaiseHallForAlliance, Text::LetterOnAlliances},
                                                 {kJoinAlliance, Text::LetterOnDuties},
                                                 {kSeeFamousTown, Text::LetterOfFarewell}};
    // This step brings three letters: the two here and then the farewell from the table.
    if (missionId == kSeeFamousTown) {
        Email::storeAdvice(TranslateUI(Text::LetterOnSafetyTitle), TranslateUI(Text::LetterOnSafety));
        Email::storeAdvice(TranslateUI(Text::LetterOnWarTitle), TranslateUI(Text::LetterOnWar));
    }
    for (const auto& [id, text] : kLetters) {
        if (id == missionId) Email::storeAdvice(TranslateUI(Text::LetterFromAdviser), TranslateUI(text));
    }
}

void beginMission(int id) {
    const auto mission = Mission::create();
    mission->setId(id);
    mission->save();
    MissionManager::sharedInstance()->changeMission(id);
    // Whoever has taken all that his people have paid needn't wait for more.
    if (id == kFirstLevy && !CoolingManager::sharedInstance()->levyIsFree())
        MissionManager::sharedInstance()->testFinish("levy");
    post("event_open_novice_mission");
    post("refresh_main_task_finish");
}

/// Of several that he takes with one tap all rewards leap out together.
struct Collected {
    // Kept as they came, not summed, so that takeCollected can take back exactly what collect has
    // put in flight.
    Rewards rewards;
    std::vector<std::string> missions;
    // Set anew with each claim, so the last one decides for the whole flight.
    bool isSeen = false;
    /// Until the last of them is there nothing else is told.
    Ref<Node> isComing;
};
// One store for the whole program. It outlives a session, which is why observeMissions empties it
// at the end of one.
Collected& collected() {
    static Collected all;
    return all;
}

/// Until then no bar counts them.
Collected takeCollected() {
    // The store is emptied before anything else is called, so that nothing is taken back twice.
    // 100 coins that collect has put in flight come out here as -100.
    Collected all = std::exchange(collected(), {});
    for (const Reward& reward : all.rewards) changeInFlight(reward, -reward.amount);
    if (all.isComing != nullptr) all.isComing->removeFromParent();
    return all;
}

void collect(const Rewards& rewards, const std::string& mission) {
    // The first claim of a batch puts up the node, later ones find it there. Without a popup layer
    // the rewards are collected all the same, and the next claim tries again.
    Node* popup = collected().isComing == nullptr ? getPopupLayer() : nullptr;
    if (popup != nullptr) {
        collected().isComing = popup->add(Node::create());
        tell(Rank::Reward, collected().isComing.get());
    }
    collected().missions.push_back(mission);
    for (const Reward& reward : rewards) {
        collected().rewards.push_back(reward);
        changeInFlight(reward, reward.amount);
    }
}

void respFinishMission(const getMainTaskAward& reply) {
    // Whoever has asked tells why. What came before is his.
    if (reply.operatestatus() != iSUCCESS) return showMissionRewards();
    // No mission is read from the reply: what has been paid is the primary mission of this moment.
    // Its id is taken now, because beginMission moves on at the end, from 12 to 13. So the replies
    // have to be applied one by one.
    const int id = Mission::getMissionPrimary()->getId();
    LOG_DEBUG("MissionID[%d]", id);
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(id);
    if (row == nullptr) return LOG_WARN("There is no mission %d", id);
    reportStep(id);
    const Rewards rewards = getRewards(*row);
    // Where more claims follow, the amounts are held back before grant adds them, so the bars
    // don't run ahead of the flight.
    collect(rewards, row->getHint());
    collected().isSeen = id == MissionManager::sharedInstance()->getSeenReward();
    // Has to come before beginMission, since tellsOfItself asks which mission is the primary one
    // and means the one just paid.
    if (MissionManager::sharedInstance()->getMoreClaims() == 0) showMissionRewards();
    grant(rewards, Gain::Quiet);
    storeLetters(id);
    beginMission(id + 1);
}

/// The bar around his portrait shows experience, and riders come before his eyes in a moment.
bool tellsOfItself(const Reward& reward) {
    constexpr int kBringRiders[] = {kSecondHero, kGreetOthers, kChooseName};
    const bool areComing = std::ranges::count(kBringRiders, Mission::getMissionPrimary()->getId()) > 0;
    // Experience is left out of every flight, free riders just after one of these three missions.
    // A Reward is built for the comparison so that both sides have the type of its key.
    return reward.what == Reward{RsType::Experience}.what || (areComing && reward.what == Reward{kFreeRiders}.what);
}

}  // namespace

void showMissionRewards() {
    constexpr size_t kMostNamed = 4;
    // Taken before the checks, so that the amounts are released even where no flight is shown.
    const Collected all = takeCollected();
    // Not in the middle of a stage. A new level waits until it has flown home.
    if (all.rewards.empty() || findScreen<Node>(iTAG_COPY_MARCH) != nullptr) return;
    // There is a first name, because collect stores one with each set of rewards and an empty
    // store has returned above.
    FlightOptions options{.heading = formatStr(TranslateUI(Text::MissionDone), all.missions.front()),
                          .isBrief = true,
                          .isKnown = all.isSeen,
                          .from = findChest()};
    if (all.missions.size() > 1) {
        options.heading = formatStr(TranslateUI(Text::MissionsDone), all.missions.size());
        // Up to four missions are listed by name below the heading; from five on their number has
        // to do.
        if (all.missions.size() <= kMostNamed) options.details = fmt::format("{}", fmt::join(all.missions, " · "));
    }
    // Summed first, so that two missions with 100 and 50 coins show one entry of 150.
    Rewards shown = sumUp(all.rewards);
    std::erase_if(shown, tellsOfItself);
    showFlight(shown, options);
}

void observeMissions(Responser* session) {
    // Without this, rewards still waiting would turn up in the next session and their amounts
    // would stay held back.
    atSessionEnd([] { takeCollected(); });
    observe(session, "event_mission_is_finish", onSuccess(&respMissionIsFinish, {"taskId"}));
    observe(session, "event_fruition_is_finish", onSuccess(&respFriutionIsFinish, {"achievementId"}));
    // Observed without onSuccess, because a refusal must still show what earlier claims have
    // collected.
    observe(session, "event_get_primary_mssion_award", respFinishMission);
}
