#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "localdb/TextConfig.h"
#include "uikit/TextLook.h"

class Building;
class MenuItem;
class Soldier;
struct Detour;

/// What a button lacks for its work.
struct Missing {
    /// In a word or two, which stand in the button below its caption, or under a narrow one. Nothing is missing without
    /// them.
    std::string what = {};
    /// All of it, for whoever taps the button all the same.
    std::string why = {};
    /// Leads to where the player gets it.
    Callback<> way = {};
    /// What he does there; it only leads there without it.
    std::string deed = {};
    /// Without a question before it.
    bool goesAtOnce = false;
    /// The button's own call answers the tap: something else may take the place of what is missing.
    bool hasAnswer = false;
    /// Nothing is missing, but something else will be then: the button works as ever, and only says so.
    bool isCaution = false;
};

/// A button that can't work now looks so, says in a word or two what is missing, and a tap on it tells all of it and
/// leads there. Once nothing is missing it is as it was.
void setMissing(MenuItem* button, const Missing& missing, const ValueLook& ground);
/// The same where there is no room for words: only a tap tells what is missing.
void refuse(MenuItem& button, const Missing& missing);
/// What a tap on such a button tells.
void tell(const Missing& missing);

/// What is missing with the reason and the way that the adviser knows.
Missing getMissing(const std::string& what, const Detour& detour);
/// The player has no alliance, which something needs.
Missing missAlliance(Text why);
/// Something opens once the main line has come to a mission. The button's own call tells why.
Missing missMissions(int opening);
/// Only troops that stand in a village next to a wonder can enter it.
Missing missVillageBy(int wonderNode);
/// What keeps a building from its next level.
Missing findMissing(const Building& building);
/// What keeps so many soldiers of a kind from being trained.
Missing findMissing(const Soldier& soldier, int64_t count = 1);
/// The houses are full: what makes room for more soldiers.
Missing missBeds();
/// A building of the player has to be higher for something.
Missing getMissing(const std::string& what, const Ref<Building>& tooLow);
