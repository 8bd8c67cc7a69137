#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "uikit/maps/Marches.h"

class SignRoom;

/// A march of another lord, in the colour of what he is to the player.
struct SeenMarch {
    MarchWay way;
    Color color;
    std::string lord = {};
    /// Of his name.
    Color nameColor = {};
};
/// On the current land.
std::vector<SeenMarch> listOtherMarches();

/// What other lords have on the march across the current land.
class OtherMarches final : public Node {
public:
    static Ref<OtherMarches> create() { return make<OtherMarches>(); }
    bool init() override;
    void seatNames(SignRoom& room) const;

private:
    void eventReloadMarchInfo();
};
