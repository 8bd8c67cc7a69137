#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "model/world/MarchInfo.h"
#include "uikit/maps/Marches.h"
#include "uikit/maps/Sides.h"

class OwnMarches;
class SignRoom;

/// A march of another lord, and what he is to the player.
struct SeenMarch {
    MarchWay way;
    FlagType side;
    Ref<MarchInfo> record;
};
/// On the current land.
std::vector<SeenMarch> listOtherMarches();

/// What other lords have on the march across the current land.
class OtherMarches final : public Node {
public:
    static Ref<OtherMarches> create() { return make<OtherMarches>(); }
    bool init() override;
    /// Whoever has nothing to do with the player isn't seen where he would cover his men.
    void makeWay(const OwnMarches& own) const;
    void seatNames(SignRoom& room) const;
    /// Tells where he rides who is at this point of the window; false when nobody is.
    bool tellWhoIsAt(Point place) const;
    /// Whoever rides against the player's city; null for nobody.
    const Node* findAttacker() const;

private:
    void eventReloadMarchInfo();
};
