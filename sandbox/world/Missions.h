#pragma once

#include "model/guide/MissionDeed.h"
#include "net/Request.h"
#include "sandbox/world/Ask.h"

// What the main line and the day ask of a lord.

/// He has done something, or it has come to its end. The message is the one that tells him so. What went well also
/// counts for a mission that asks for it later.
void noteDeed(World& world, Lord& lord, MessageName message, const MissionDeed& deed = {}, bool wentWell = true);
/// The same for what he asked for, and got.
void noteRequest(const Ask& ask, MessageName message);
/// He has done what a later mission will ask for, and needn't do it again.
void fulfilEarly(World& world, Lord& lord, int mission);

/// Whether his mission asks for this, and he hasn't done it yet.
bool isAskedFor(const Lord& lord, MessageName message);
/// How many bands of robbers on his land it still sends him against.
int countFoesToBeat(const Lord& lord);
/// Whether it sends him against any.
bool isSentAgainstRobbers(const Lord& lord);
/// The main line's mission that he stands at; 0 for none.
int getMission(const Lord& lord);
/// Whether a hero stands before some of his soldiers.
bool hasLedTroop(const Lord& lord);
/// Tells a grown lord which missions he needn't do by hand, from the one that he stands at.
void tickOff(Lord& lord, loginToCp& told);

/// Of the day's tasks only.
void countForToday(World& world, Lord& lord, MessageName message, const MissionDeed& deed);
