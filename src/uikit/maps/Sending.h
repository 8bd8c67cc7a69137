#pragma once

#include <optional>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "localdb/TextConfig.h"
#include "model/ModelTypes.h"
#include "uikit/Missing.h"

class Hero;
class Node;
class Opponent;
class Troop;
class getMapInfo_NodeInfo;
struct MarchPlan;

/// When a troop that is away could fight again.
struct Return {
    std::string troop;
    /// When; 0 while nobody knows.
    int64_t millis = 0;
    /// Of one that fights first: if it turns back at once.
    int64_t earliest = 0;
    /// The id of one that stands elsewhere until it is called home; 0 for others.
    int64_t resting = 0;

    /// "Dagmar: back in 1 min 20 s".
    std::string describe() const;
};
Return findReturn(const Troop& troop);
/// Of all who are away, whoever is back last, or first of all somebody who isn't even on his way. No name when all are
/// at home.
Return findLastReturn();

/// Nobody can set out: when the strongest troop is back, or that a troop has to be formed. Around the city only those
/// at home can.
Missing missTroops(bool isAroundCity = false);
/// The strongest hero at home who leads nobody yet; null where each has a troop, or there is no place for one more.
Ref<Hero> findIdleHero();
/// He only lacks soldiers: a way to train some for him, where that is possible.
Missing missMenFor(const Ref<Hero>& hero, const std::string& what);
/// Diamond ores are only for older lords. Nothing is missing at other places.
Missing missLevelFor(const getMapInfo_NodeInfo& place);
/// The player is still protected as a new lord, until he sends a troop to somebody in the region.
bool endsProtection();
/// He is asked before he does anything for a march that would end it. Whoever is not protected goes on at once.
void askToEndProtection(const Callback<>& goOn);
/// What a troop shall do on a node of the map, and which one goes there. All of it opens on the pop-up that tells of
/// the node, and closes with it as soon as the troop has set out. A player without a troop is offered to form one
/// first.
void openMilitary(const getMapInfo_NodeInfo& node, Node* popup);

/// What most go to a place of the region for.
ActionType getUsualAction(const getMapInfo_NodeInfo& place);
/// Whether the march begins in the player's city.
bool beginsAtHome(const MarchPlan& plan);
/// Whether a troop is where it could set out from.
bool isFree(const Troop& troop, const MarchPlan& plan);
/// Why it can't go, though it is there; none when it can.
Text findObstacle(const Troop& troop, const MarchPlan& plan);
/// Wonders are entered from a village beside them. Where another troop holds one for the player, this is the march
/// that brings the troop there first; none where it needn't or can't.
std::optional<MarchPlan> planWayToVillage(const Troop& troop, const MarchPlan& plan);
/// Both: one tap is enough.
bool canMarch(const Troop& troop, const MarchPlan& plan);

/// This troop sets out at once; where it is refused for good, the way there closes.
void sendOut(Node* screen, const Troop& troop, const MarchPlan& plan, const Callback<>& close);
/// The same from the card of a place, which closes as soon as they are on their way.
void marchFromCard(Node* card, const Ref<const Troop>& troop, const MarchPlan& plan);
/// The same against whoever waits there: the player is asked first where he would lose the fight, or his protection.
void attackFromCard(Node* card, const Ref<const Troop>& troop, const MarchPlan& plan, const Opponent& foe);
/// On a shorter way nobody needs to hurry, nor to save food.
inline constexpr int kLongMillis = 120'000;
