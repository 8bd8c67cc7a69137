#pragma once

#include <vector>

#include "engine/core/Ref.h"

class Node;
class Troop;
class WildNode;
struct MarchPlan;

// Which of the player's troops goes to a place.

/// Whom he has chosen for it himself, as long as that one can go. Else the strongest troop is proposed, or another one
/// that wins while that one loses, is away or guards a place. Null without any.
Ref<Troop> findGoer(const MarchPlan& plan);
/// The same for wild land around his city.
Ref<Troop> findGoer(const WildNode& wild);
/// Who is proposed there: the strongest, unless another one wins with fewer losses, or wins while that one is away.
Ref<Troop> findBestGoer(const WildNode& wild);

/// All who are led by a hero and could go now, the strongest first.
std::vector<Ref<Troop>> findGoers(const MarchPlan& plan);
/// The player says who goes there.
void chooseGoer(int nodeId, const Troop& troop);
/// Whom he has named last, wherever that troop is now. Null where he has left it to the page.
Ref<Troop> findChosen(int nodeId);

/// It is known who goes, and what for: only what he takes along is left to choose. The page opens on the place's card.
void prepareFight(const Troop& troop, const MarchPlan& plan, Node* card);
