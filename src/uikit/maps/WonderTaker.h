#pragma once

#include "model/troops/Troop.h"

class getMapInfo_NodeInfo;
class scoutEnd;

// Who takes a wonder, and whether he could: the same for every page that speaks of it.

/// Who could take it: the one that would go there, or one that has to come first, to be formed or to be waited for.
/// Null where nobody would win.
struct WonderTaker {
    Ref<Troop> troop;
    bool isNew = false;
};
WonderTaker findWonderTaker(const scoutEnd& guards, const Ref<Troop>& goer);
/// The same for the wonder beside a village.
WonderTaker findWonderTaker(int village, const Ref<Troop>& goer);

/// Who shall fight for it, wherever he is now; null without any.
Ref<Troop> findWonderFighter(const getMapInfo_NodeInfo& wonder);
/// So many more he should have before he sets out; 0 where his own are enough, or nobody knows who waits there.
int countMissingMen(const Troop& fighter, const getMapInfo_NodeInfo& wonder);
/// With so many more his victory would no longer be a costly one.
int countMenAgainstLosses(const Troop& fighter, const getMapInfo_NodeInfo& wonder);
/// Whether nobody goes there before he has more. Whoever is named for it may dare it.
bool needsMoreMen(const Ref<Troop>& fighter, const getMapInfo_NodeInfo& wonder);
