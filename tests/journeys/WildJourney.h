/*
 * Fixture for the journeys on the outer city map: it enters that layer after the base set-up and
 * offers taps on wild land, found by its model object.
 */
#pragma once

#include "model/Records.h"
#include "tests/journeys/MarchJourney.h"
#include "uikit/maps/MapView.h"

/// What troops fight for around the player's own city.
class WildJourney : public MarchJourney {
protected:
    void SetUp() override {
        MarchJourney::SetUp();
        enter("OuterCityLayer");
    }
    static WildNode* findFarm() {
        return findFirst(getMyCity()->getWildNodeArray(), [](const WildNode& wild) { return wild.getWildId() == 11; });
    }
    void tapFarm() { tapWild(findFarm()); }
    void tapWild(const WildNode* wild) {
        const Node* place =
            m_oRobot.find({"the wild land", [wild](const Node& node) { return node.getUserData() == wild; }});
        ASSERT_NE(place, nullptr);
        // The map is moved first, because the point to tap is worked out from where the land lies
        // afterwards.
        m_oRobot.see<MapView>().showPoint(place->getPosition());
        m_oRobot.tap(place->toWorld(place->at(0.5f, 0.5f)));
        m_oRobot.wait(0.3f);
    }
};
