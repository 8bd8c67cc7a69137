#include "guide/MissionWay.h"

#include <algorithm>
#include <ranges>
#include <set>
#include <span>

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "base/SceneTable.h"
#include "guide/TomorrowLayer.h"
#include "model/DataModel.h"
#include "model/city/BuildingSites.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/MissionDetour.h"
#include "uikit/NodeVisibility.h"
#include "uikit/boxes/Turns.h"

namespace {

/// For so long whoever has opened another page looks around there.
constexpr int kVainLooksAtMost = 50;
/// Until a map is let go.
constexpr double kDragSeconds = 1.5;
/// Whoever comes no further by pressing what he is shown may try something else.
constexpr int kPressesAtMost = 8;
/// Until those whom a drum has hurried come by themselves.
constexpr double kComeSeconds = 3;
/// What the player has pressed so often without effect is refused: he lacks something, or it takes its time.
constexpr int kRefusalsAtMost = 3;
constexpr double kPauseSeconds = 20;
/// Whoever does nothing for so long on the map of the world has lost his way.
constexpr double kLostSeconds = 5;

struct Progress {
    int mission = 0;
    bool isFulfilled = false;
    /// What he does first.
    Errand errand = Errand::None;
    size_t step = 0;
    /// He goes the way that he is shown, and what has been pressed for him since he last did something.
    bool isFollowing = false;
    std::set<Thing> pressed;
    /// He has looked at something else since he was last told what to do.
    bool hasStrayed = false;
    /// The last mission of which he has read why it matters.
    int toldOf = 0;
    /// What she has advised on the way through this one.
    std::set<Text> heard;
    /// The mission to whose place its banner has brought him.
    int ledOn = 0;
};
Progress& getProgress() {
    static Progress& progress = ofSession<Progress>();
    return progress;
}

/// Out of a screen that doesn't belong to the way, and home from other lands.
constexpr Thing kWaysOut[] = {Thing::CloseHelp, Thing::Close, Thing::Back, Thing::MyTown};

}  // namespace

bool GuideSight::isPressedForHim() const {
    return isClear && findWayOut() != nullptr && MissionWay::isFollowed() && !MissionWay::isPressed(thing);
}

GuideSight MissionWay::findNext() {
    // The war training tells itself what it asks for.
    if (Node* lesson = findThing(Thing::Lesson)) return {lesson};
    if (Node* works = findCalledWorks()) return {works};
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const GuidedMission* guided = findGuidedMission(mission->getId());
    if (guided == nullptr) return {};
    const bool isFulfilled = mission->getStatus() == MissionStatus::Finished;
    Progress& progress = getProgress();
    const size_t before = progress.step;
    if (progress.mission != guided->id || progress.isFulfilled != isFulfilled) takeUp(*guided, isFulfilled);
    const bool mayTurnAside = !isFulfilled && (!guided->isStrict || getNextSite() != nullptr);
    const Detour detour = mayTurnAside ? findDetour() : Detour{};
    const bool isErrand = detour.errand != Errand::None;
    if (std::exchange(progress.errand, detour.errand) != detour.errand) progress.step = 0;
    // Nothing is to be done but to wait.
    if (detour.reason != Text::None && !isErrand) return {};
    const std::vector<GuideStep>& steps = isFulfilled ? guided->reward
                                          : isErrand  ? getStepsOf(detour.errand)
                                                      : guided->steps;
    while (progress.step < steps.size() && steps[progress.step].isOver != nullptr && steps[progress.step].isOver())
        ++progress.step;
    if (progress.step != before) m_iPresses = 0;
    if (isPaused() && !guided->isStrict) return {};
    if (progress.step < steps.size()) {
        GuideSight sight = findOnWay(*guided, steps, progress.step);
        // Where the way begins she says why it leads there.
        const bool isBeginning = sight.thing == Thing::Banner || sight.thing == Thing::Robbers;
        if (isErrand && isBeginning) {
            sight.line = detour.reason;
            sight.reason = describe(detour);
        }
        return sight;
    }
    if (!isFulfilled) {
        LOG_DEBUG("The guide has led through mission %d", guided->id);
        mission->setStatus(MissionStatus::Finished);
        mission->save();
        post("event_local_mission_is_change");
    }
    return {};
}

void MissionWay::takeUp(const GuidedMission& mission, bool isFulfilled) {
    Progress& progress = getProgress();
    const bool isNew = std::exchange(progress.mission, mission.id) != mission.id;
    if (isNew) progress.heard.clear();
    m_dPause = 0;
    m_iRefusals = 0;
    progress.isFulfilled = isFulfilled;
    progress.hasStrayed = false;
    // A reward leads on to where the next one is earned.
    progress.pressed.clear();
    progress.step = isNew && isFulfilled ? mission.resumes : 0;
}

GuideSight MissionWay::findOnWay(const GuidedMission& mission, const std::vector<GuideStep>& steps, size_t first) {
    const GuideStep& next = steps[first];
    if (next.thing == Thing::None) return {.line = next.line, .isSpeech = true};
    const bool isStrict = mission.isStrict && m_iPresses < kPressesAtMost;
    // What else the open page offers belongs to the mission before. But a lesson has its chest, and the famous town
    // more to show.
    const bool hasTimeToClaim = next.isOver == nullptr || (!mission.isStrict && &steps == &mission.steps);
    const bool isThere = getProgress().ledOn == mission.id && !getProgress().isFulfilled;
    if (Node* banner = hasTimeToClaim && !isThere ? findThing(Thing::BannerOnPage) : nullptr)
        return {.node = banner, .thing = Thing::Banner};
    const auto isBeyond = [&next](const GuideStep& step) {
        return step.isOver != next.isOver || step.thing == Thing::None;
    };
    const auto rest = std::span(steps).subspan(first);
    const auto way = std::span(rest.begin(), std::ranges::find_if(rest, isBeyond)) | std::views::reverse;
    for (const GuideStep& step : way) {
        Node* node = findThing(step.thing);
        if (node == nullptr) continue;
        m_iVainLooks = 0;
        return {.node = node,
                .line = getLine(step),
                .thing = step.thing,
                .isStrict = isStrict,
                .isChoice = step.isChoice,
                .orElse = step.orElse,
                .isClear = step.isClear != nullptr && step.isClear()};
    }
    // What he has just built stays before his eyes, as does a place that he was led to, and a grown lord's land where
    // it is until he asks for the way.
    const bool isOnHisOwn = getMyRole()->getLevel() > kLastPointedLevel && !isFollowed();
    // He may fight before he has been to his castle.
    const bool mayStay = !mission.isStrict || mission.id == kFindCastle;
    const bool isLed = mayStay && findThing(Thing::SoughtPlace) != nullptr;
    if (::isTold(Rank::Moment) || isOnHisOwn || isLed) return {};
    for (const GuideStep& step : way) {
        // The player may look elsewhere.
        const bool isLeft = m_eBrought == step.thing && (!mission.isStrict || m_oUntouched.seconds() < kDragSeconds);
        if (isLeft || !showThing(step.thing)) continue;
        m_eBrought = step.thing;
        return {};
    }
    // The map of the whole world has no banner. Whoever looks around there isn't disturbed.
    const bool isLost = getTagOfRootLayer() == iTAG_LAYER_WORLD_MAP && m_oUntouched.seconds() > kLostSeconds;
    Node* home = !mission.isStrict && isLost ? findThing(Thing::MyTown) : nullptr;
    if (home != nullptr) return {.node = home, .line = Text::GuideGoHome, .thing = Thing::MyTown};
    if (!mission.isStrict || ++m_iVainLooks < kVainLooksAtMost) return {};
    for (const Thing out : kWaysOut) {
        const Text line = out == Thing::MyTown ? Text::GuideGoHome : Text::None;
        if (Node* node = findThing(out)) return {.node = node, .line = line};
    }
    return {};
}

void MissionWay::pause(double seconds) {
    m_dPause = seconds;
    m_oPause.restart();
}

void MissionWay::noteTouch() {
    m_oUntouched.restart();
    m_iVainLooks = 0;
}

void MissionWay::notePress(Thing thing) {
    ++m_iPresses;
    if (thing == Thing::HurrySoldiers) pause(kComeSeconds);
    if (thing == Thing::Banner) getProgress().ledOn = getProgress().mission;
    if (thing == Thing::None || thing == Thing::Banner) return;
    m_iRefusals = std::exchange(m_eTried, thing) == thing ? m_iRefusals + 1 : 1;
    if (m_iRefusals < kRefusalsAtMost) return;
    m_iRefusals = 0;
    pause(kPauseSeconds);
}

void MissionWay::goOn() {
    ++getProgress().step;
}

bool MissionWay::isFollowed() {
    return getProgress().isFollowing;
}

void MissionWay::setFollowed(bool isFollowed) {
    getProgress().isFollowing = isFollowed;
    if (isFollowed) getProgress().pressed.clear();
}

bool MissionWay::hasStrayed() {
    return getProgress().hasStrayed;
}

void MissionWay::setStrayed(bool hasStrayed) {
    getProgress().hasStrayed = hasStrayed;
}

bool MissionWay::isTold() {
    return getProgress().toldOf == Mission::getMissionPrimary()->getId();
}

void MissionWay::setTold() {
    getProgress().toldOf = Mission::getMissionPrimary()->getId();
}

bool MissionWay::isHeard(Text line) {
    return getProgress().heard.contains(line);
}

void MissionWay::setHeard(Text line) {
    getProgress().heard.insert(line);
}

bool MissionWay::isPressed(Thing thing) {
    return getProgress().pressed.contains(thing);
}

void MissionWay::setPressed(Thing thing) {
    getProgress().pressed.insert(thing);
}
