#pragma once

#include <vector>

#include "localdb/Texts.h"
#include "uikit/Detour.h"
#include "uikit/Things.h"

/// One thing that the guide shows, what he says meanwhile, and what he waits for.
struct GuideStep {
    /// None: he only speaks, until the player has read it.
    Thing thing = Thing::None;
    /// None for silence.
    Text line = Text::None;
    /// Whether its result is there. Null: the mission goes on with it until it is fulfilled, or paid.
    bool (*isOver)() = nullptr;
    /// There are several, and he lights them all: the hand picks none.
    bool isChoice = false;
    /// What the player can do instead, lit as well.
    Thing orElse = Thing::None;
    /// Whether nobody has to think about it. Then he does it for the player, who has opened the page himself.
    bool (*isClear)() = nullptr;
};

/// She advises nothing that he hasn't got.
Text getLine(const GuideStep& step);

/// How the guide leads through a mission of the main line. Steps that follow one another and wait for the same are a
/// way: he points at the last one of them that the player can press.
struct GuidedMission {
    int id;
    /// Until the mission is fulfilled. When all of them are over, that fulfils it.
    std::vector<GuideStep> steps;
    /// On to its reward.
    std::vector<GuideStep> reward = {};
    /// Where somebody goes on who comes back with the mission fulfilled.
    size_t resumes = 0;
    /// He takes the player by the hand: all else lies in the dark, and hears no touch.
    bool isStrict = false;
    /// It has no way of its own: he only helps whoever looks for it.
    bool isUsual = false;
};

/// Null when there is no such mission.
const GuidedMission* findGuidedMission(int id);

/// The way to what the player lacks for his mission; there is always an errand.
const std::vector<GuideStep>& getStepsOf(Errand errand);

/// What he explains when a mission begins, None for nothing.
Text getExplanation(int mission);
/// Nothing is to be explained before the first steps that lead somewhere: he sees the place itself.
bool isLedAtOnce(int mission);
