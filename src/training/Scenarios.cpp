/*
 * Writes the five lessons down as data: lists of steps, each with the deeds that happen and the
 * place that the player then has to tap. The small functions at the top only build deeds; nothing
 * happens until the running lesson plays them on itself. A step is left in one of three ways: the
 * player reads a say, a goOn or goOnAfter is played, or he orders what the target asks for. Deeds
 * handed to a march, a battle or a delay are played later, often when the lesson already stands at
 * the next step.
 */
#include "training/Scenarios.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "training/WarLand.h"
#include "uikit/AudioMgr.h"
#include "uikit/Skirmish.h"
#include "uikit/moments/Moment.h"
#include "uikit/people/LordParts.h"

namespace {

// How long a siege is seen in the lesson of occupation before the city falls.
constexpr float kFightSeconds = 3;
constexpr float kThanksSeconds = 2.2f;
/// Until the beaten are out of sight.
constexpr float kFlightSeconds = 1.5f;
/// The player sees an army set out before he is told what it wants.
constexpr float kSurpriseSeconds = 1.2f;

// The words of which the lessons are made.

Deed say(Text text) {
    // Reading it moves the lesson on, so a step with a say needs neither a target nor a goOn; with
    // one of them it would be left twice and the next step skipped.
    return [text](Lesson& lesson) { lesson.addTipsLayer(text, true); };
}
/// The lesson doesn't go on with it.
Deed tell(Text text) {
    // Such a step waits for something begun earlier, mostly a march whose arrived deeds hold the
    // goOn.
    return [text](Lesson& lesson) { lesson.addTipsLayer(text, false); };
}
// For the words of a tell, which no tap of the player moves on. Before another say or tell it
// isn't needed, since new words replace the old.
Deed hush() {
    return [](Lesson& lesson) { lesson.rmvTipsLayer(); };
}
Deed show(Point cell) {
    return [cell](Lesson& lesson) { lesson.locate(cell); };
}
/// Both ends of a way.
Deed showWay(Point from, Point to) {
    // The middle may lie between cells: from {9, 53} to {6, 52} it is {7.5, 52.5}.
    return show((from + to) / 2);
}
/// The place that the player is led back to when he has lost his way.
Deed focus(Point cell) {
    return [cell](Lesson& lesson) { lesson.setFocus(cell); };
}
Deed showFocus() {
    return [](Lesson& lesson) { lesson.locateFocus(); };
}
Deed letMove() {
    // The land can't be dragged when a lesson begins. No deed locks it again, so one letMove holds
    // to the end of the lesson.
    return [](Lesson& lesson) { lesson.setIsMovable(true); };
}
// In the lessons this goes with words about a place, while point goes with a step that asks for a
// tap there.
Deed frame(Point cell) {
    return [cell](Lesson& lesson) { lesson.getLand().point(cell, false); };
}
Deed point(Point cell) {
    return [cell](Lesson& lesson) { lesson.getLand().point(cell, true); };
}
Deed stopPointing() {
    return [](Lesson& lesson) { lesson.getLand().stopPointing(); };
}
Deed goOn() {
    // The next step starts only after a delay, so deeds listed behind a goOn still belong to this
    // one. Each goOn counts: two of them while one step lasts would skip the next.
    return [](Lesson& lesson) { lesson.eventMoveForward(); };
}
Deed goOnAfter(float seconds) {
    return [seconds](Lesson& lesson) { lesson.playLater(seconds, {goOn()}); };
}
/// The ally's lady thanks him.
Deed thank(Text text) {
    // The picture and the texts are asked for inside the lambda because the lessons are globals,
    // built before anything is on stage. It doesn't move the lesson on; a goOnAfter has to follow
    // it.
    return [text](Lesson&) {
        showMoment({.thing = Sprite::create(getFramed(TranslateUI(Text::LadyEdda))),
                    .text = TranslateUI(text),
                    .name = TranslateUI(Text::LadyEdda),
                    .sound = &AudioMgr::musicBattleWin});
    };
}
Deed complete() {
    // Shows the banner and reports the lesson, but doesn't end it. The say beside it does: once it
    // is read there is no further step, and the lesson closes.
    return [](Lesson& lesson) { lesson.missionComplete(); };
}

Deed station(Point cell) {
    return [cell](Lesson& lesson) { lesson.doIconTroop(cell, true); };
}
Deed withdraw(Point cell) {
    return [cell](Lesson& lesson) { lesson.doIconTroop(cell, false); };
}
Deed raiseFlag(Point cell, FlagType flag) {
    return [cell, flag](Lesson& lesson) { lesson.getLand().setFlag(cell, flag); };
}
Deed takeFlag(Point cell) {
    // A null picture takes the mark away.
    return [cell](Lesson& lesson) { lesson.getLand().mark(WarLand::kFlags, cell, nullptr); };
}
Deed fight(Point cell, FlagType attackers) {
    return [=](Lesson& lesson) { lesson.doAnimBattling(cell, true, attackers); };
}
Deed endFight(Point cell) {
    return [cell](Lesson& lesson) { lesson.doAnimBattling(cell, false); };
}
Deed confuse(Point cell) {
    return [cell](Lesson& lesson) { lesson.doAnimChaos(cell, true); };
}
Deed light(Point cell) {
    return [cell](Lesson& lesson) { lesson.doAnimOnFire(cell, true); };
}
Deed putOut(Point cell) {
    return [cell](Lesson& lesson) { lesson.doAnimOnFire(cell, false); };
}
Deed march(std::vector<Point> path, int speed, FlagType flag, Deeds arrived = {}) {
    // The path and the deeds are copied into the lambda, as they are used long after the list that
    // named them is gone.
    return [=](Lesson& lesson) { lesson.addMarchingTroop({path, speed, flag}, arrived); };
}
/// Before a city.
Deed battle(Point cell, const Skirmish::Troop& attacker, const Skirmish::Troop& defender, Deeds won) {
    // The cell has to be one of getWarCities: the search isn't checked, and the village, for one,
    // isn't among them. The side is the one that the city began with, not that of a flag raised
    // since, so Aldenfort counts as green even while the red flag flies there.
    return [=](Lesson& lesson) {
        const WarCity& city = *std::ranges::find(getWarCities(), cell, &WarCity::cell);
        lesson.showBattle({attacker, defender, city.side}, won);
    };
}
/// With what they have taken.
Deed bringHome(std::vector<Point> path, Deeds arrived) {
    return [=](Lesson& lesson) { lesson.addMarchingTroop({path, 1200, FlagType::Blue, true}, arrived); };
}
Deed after(float seconds, Deeds deeds) {
    return [=](Lesson& lesson) { lesson.playLater(seconds, deeds); };
}
Deed moveCity() {
    return [](Lesson& lesson) { lesson.moveOwnCity(); };
}

// Leaves isKnown false, so the tap first opens the window of the place. Steps that repeat an order
// write the target out with true and skip that window.
constexpr Target city(Point cell) {
    return {Target::City, cell};
}

constexpr auto kBlue = FlagType::Blue;
constexpr auto kRed = FlagType::Red;
constexpr auto kYellow = FlagType::Yellow;

// The lessons.

const Scenario kDefenceLesson{
    .opening = {station(kOwnCity), station(kVillage), fight(kAllysCity, kRed)},
    .steps = {
        {{show(kOwnCity), frame(kOwnCity), say(Text::WelcomeToTraining)}},
        {{frame(kAllysCity), show(kAllysCity), say(Text::GreenIsFriend)}},
        {{frame(kFoesCity), show(kFoesCity), say(Text::RedIsEnemy)}},
        {{stopPointing(), show(kAllysCity), say(Text::AllyAsksForHelp)}},
        {{letMove(), focus(kAllysCity), point(kAllysCity)}, city(kAllysCity)},
        {{stopPointing(), showWay(kOwnCity, kAllysCity), withdraw(kOwnCity),
          march(
              {kOwnCity, {7, 52}, kAllysCity}, 1200, kBlue,
              {endFight(kAllysCity), station(kAllysCity), thank(Text::AldenfortIsSaved), goOnAfter(kThanksSeconds)})}},
        {{show(kFoesCity), march({kFoesCity, {10, 52}, kOwnCity}, 1200, kRed, {fight(kOwnCity, kRed)}),
          after(kSurpriseSeconds, {showWay(kFoesCity, kOwnCity), say(Text::YourCityIsAttacked)})}},
        {{focus(kOwnCity), showFocus(), point(kOwnCity)}, {Target::City, kOwnCity, true}},
        {{stopPointing(), withdraw(kVillage),
          // They fall upon the besiegers from behind.
          march({kVillage, {7, 55}, kOwnCity}, 2400, kBlue,
                {battle(kOwnCity, {kBlue, kArchers, 20, 17}, {kRed, kRiders, 16, 6},
                        {endFight(kOwnCity), station(kOwnCity), march({kOwnCity, {10, 52}, kFoesCity}, 2400, kRed),
                         goOnAfter(kFlightSeconds)})})}},
        {{complete(), show(kOwnCity), say(Text::NeverWithoutGuards)}},
    }};

// Three orders for the same city: a scout, a scout troop, the raiders. The first march shows how a
// step overlaps the next: the goOn at the end of its step leads at once to the tell, and the one
// among the arrived deeds leaves the tell when the scout is there. The second march has no tell,
// so its step itself lasts until the arrival. The raiders may still be on their way home when the
// last words are said; their icon returns once they arrive.
const Scenario kRobLesson{
    .opening = {station(kOwnCity), station(kVillage)},
    .steps = {
        {{show(kFoesCity), frame(kFoesCity), say(Text::LetUsRob)}},
        {{say(Text::FirstSendScout)}},
        {{focus(kFoesCity), showFocus(), point(kFoesCity), letMove()}, city(kFoesCity)},
        {{stopPointing(), showWay(kVillage, kFoesCity),
          march({kVillage, kFoesCity}, 2400, kBlue, {hush(), showFocus(), goOn()}), goOn()}},
        {{tell(Text::ScoutIsOnTheWay)}},
        {{say(Text::SendWholeScoutTroop)}},
        {{focus(kFoesCity), showFocus(), point(kFoesCity)}, {Target::City, kFoesCity, true}},
        {{stopPointing(), showWay(kVillage, kFoesCity),
          march({kVillage, kFoesCity}, 2400, kBlue, {march({kFoesCity, kVillage}, 2400, kBlue), goOn()})}},
        {{say(Text::SendTheRaiders)}},
        {{focus(kFoesCity), showFocus(), point(kFoesCity)}, city(kFoesCity)},
        {{stopPointing(), showWay(kOwnCity, kFoesCity), withdraw(kOwnCity),
          march({kOwnCity, {10, 52}, kFoesCity}, 1200, kBlue,
                {hush(), show(kFoesCity),
                 battle(kFoesCity, {kBlue, kRiders, 20, 17}, {kRed, kSpearmen, 12, 3},
                        {bringHome({kFoesCity, {10, 52}, kOwnCity}, {station(kOwnCity)}), goOnAfter(kFlightSeconds)})}),
          goOn()}},
        {{tell(Text::RaidersAreOnTheWay)}},
        {{complete(), say(Text::ScoutBeforeYouRob)}},
    }};

// The troop from the village takes the fortress and then the lake city, the one from the player's
// city frees the ally. The red troop starts from {6, 50}, where no city stands, and its siege runs
// on a timer: after 3 seconds the ally's city gets a red flag, which the last step takes down
// again. Each tell is left by the goOn at the end of the chain that was begun before or beside it.
const Scenario kOccupationLesson{
    .opening = {station(kOwnCity), station(kVillage)},
    .steps = {
        {{focus(kFortress), showFocus(), frame(kFortress), say(Text::AttackStonewatchFirst)}},
        {{letMove(), point(kFortress)}, city(kFortress)},
        {{stopPointing(), showWay(kVillage, kFortress),
          march({kVillage, {8, 55}, kFortress}, 1200, kBlue,
                {showFocus(), hush(),
                 battle(kFortress, {kBlue, kAxemen, 18, 15}, {kYellow, kSpearmen, 16, 4}, {goOn()})}),
          goOn()}},
        {{tell(Text::BattleForStonewatch)}},
        {{confuse(kFortress), march({kFortress, {8, 55}, kVillage}, 1200, kBlue), say(Text::NowOccupyLakeview)}},
        {{focus(kLakeCity), showFocus(), point(kLakeCity)}, city(kLakeCity)},
        {{stopPointing(), showWay(kFortress, kLakeCity),
          march({kVillage, {8, 55}, kFortress, kLakeCity}, 2400, kBlue,
                {showFocus(), fight(kLakeCity, kBlue), goOnAfter(kFightSeconds)})}},
        {{endFight(kLakeCity), station(kLakeCity), raiseFlag(kLakeCity, kBlue), show(kAllysCity),
          tell(Text::FoeMarchesToAldenfort),
          march({{6, 50}, {5, 51}, kAllysCity}, 1200, kRed,
                {fight(kAllysCity, kRed),
                 after(kFightSeconds, {endFight(kAllysCity), raiseFlag(kAllysCity, kRed), hush(), goOn()})})}},
        {{focus(kAllysCity), showFocus(), say(Text::FreeAldenfort)}},
        {{focus(kAllysCity), showFocus(), point(kAllysCity)}, city(kAllysCity)},
        {{stopPointing(), showWay(kOwnCity, kAllysCity), withdraw(kOwnCity),
          march({kOwnCity, {7, 52}, kAllysCity}, 1200, kBlue,
                {show(kAllysCity), hush(),
                 battle(kAllysCity, {kBlue, kSpearmen, 20, 16}, {kRed, kAxemen, 18, 5}, {goOn()})}),
          goOn()}},
        {{tell(Text::BattleForAldenfort)}},
        {{complete(), takeFlag(kAllysCity), station(kAllysCity), say(Text::HoldersMustDefend)}},
    }};

// Nobody marches here, so the land may be dragged from the start. Two cities burn from the opening
// on; the lesson lights only the lake city, and puts out the ally's in its last step. The say
// after the first fire sits in an after, so that the player sees the flames before the view moves
// away; the step waits for it, since it has no target.
const Scenario kBurningLesson{
    .opening = {raiseFlag(kLakeCity, kBlue), light(kFoesCity), light(kAllysCity), letMove()},
    .steps = {
        {{focus(kLakeCity), showFocus(), frame(kLakeCity), say(Text::SetLakeviewOnFire)}},
        {{point(kLakeCity)}, city(kLakeCity)},
        {{stopPointing(), light(kLakeCity),
          after(kSurpriseSeconds, {show(kFoesCity), frame(kFoesCity), say(Text::AddMoreFirePots)})}},
        {{focus(kFoesCity), showFocus(), point(kFoesCity)}, city(kFoesCity)},
        {{show(kAllysCity), frame(kAllysCity), say(Text::PutOutAldenfort)}},
        {{focus(kAllysCity), showFocus(), point(kAllysCity)}, city(kAllysCity)},
        {{complete(), putOut(kAllysCity), stopPointing(), say(Text::KeepWaterBuckets)}},
    }};

// The first target takes any free land, but the troop marches to the village wherever the player
// tapped. The later one is a Land and takes the village's cell alone; it has to come right before
// moveCity, which puts the city on the cell tapped last. The village has to be empty by then,
// which the withdraw before the second march sees to.
const Scenario kGarrisonLesson{
    .opening = {station(kOwnCity), raiseFlag(kOwnCity, kRed)},
    .steps = {
        {{frame(kOwnCity), say(Text::BringTroopToSafety)}},
        {{focus(kVillage), showFocus(), point(kVillage), letMove()}, {Target::AnyLand, kVillage}},
        {{stopPointing(), show({8, 54}), withdraw(kOwnCity),
          march({kOwnCity, {7, 55}, kVillage}, 1200, kBlue, {station(kVillage), hush(), goOn()}), goOn()}},
        {{tell(Text::TroopGoesToVillage)}},
        {{say(Text::FreeYourCity)}},
        {{focus(kOwnCity), showFocus(), point(kOwnCity)}, city(kOwnCity)},
        {{stopPointing(), show({8, 54}), withdraw(kVillage),
          march({kVillage, {7, 55}, kOwnCity}, 1200, kBlue,
                {hush(), battle(kOwnCity, {kBlue, kSpearmen, 20, 15}, {kRed, kAxemen, 18, 6},
                                {station(kOwnCity), takeFlag(kOwnCity),
                                 march({kOwnCity, {10, 52}, kFoesCity}, 2400, kRed), goOnAfter(kFlightSeconds)})}),
          goOn()}},
        {{tell(Text::BattleForYourCity)}},
        {{say(Text::MoveToBetterPlace)}},
        {{focus(kVillage), showFocus(), point(kVillage)}, {Target::Land, kVillage}},
        {{stopPointing(), moveCity(), goOn()}},
        {{complete(), say(Text::ReadyForRealWar)}},
    }};

}  // namespace

const Scenario& getScenario(WgType type) {
    // In the order of WgType, whose number is used as the index unchecked. A new lesson needs its
    // entry here, in WgType and in kTrainings.
    static const Scenario* const kScenarios[] = {&kDefenceLesson, &kRobLesson, &kOccupationLesson, &kBurningLesson,
                                                 &kGarrisonLesson};
    return *kScenarios[static_cast<size_t>(type)];
}
