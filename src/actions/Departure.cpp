/*
 * Closes the pop-up that a march was ordered from and, once a troop has left for the region, turns
 * the view to its route.
 */
#include "actions/Departure.h"

#include "base/NodeId.h"
#include "base/SceneTable.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "net/Notices.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"

void closeWayToMarch(Node* step) {
    // Climbs to the ancestor just below the root layer, or to the topmost node where no root layer
    // is met.
    Node* first = step;
    while (first->getParent() != nullptr && first->getParent() != stage().getRootLayer()) first = first->getParent();
    closeScreen(first);
}

void showDeparture(Node* step, const Troop* troop, const MarchPlan& plan) {
    const int tag = getTagOfRootLayer();
    const bool isInCity = tag == iTAG_LAYER_INNER_CITY || tag == iTAG_LAYER_OUTER_CITY;
    const bool crossesRegion = troop != nullptr && !plan.isWild;
    closeWayToMarch(step);
    if (!crossesRegion) return;
    uncoverRoot();
    if (isInCity && showLand(getLandId(troop->getNodeId()))) post("event_show_route", troop->getId());
}
