/*
 * Draws the routes of Red marches on the shown land. refresh throws away all routes and draws them
 * anew from listOtherMarches, every three seconds and whenever the marches or wonder names change.
 */
#include "map/OtherWays.h"

#include "map/OtherMarches.h"
#include "net/Notices.h"

namespace {

constexpr uint8_t kFaint = 200;
/// They go slowly.
constexpr float kRefreshSeconds = 3;

}  // namespace

bool OtherWays::init() {
    refresh();
    schedule({this, &OtherWays::refresh}, {.every = kRefreshSeconds});
    observe(this, "event_reload_march_info", &OtherWays::refresh);
    observe(this, "event_refresh_wonder_names", &OtherWays::refresh);
    return Node::init();
}

void OtherWays::refresh() {
    removeAll();
    for (const SeenMarch& march : listOtherMarches()) {
        // All others' are nobody's business.
        if (march.side != FlagType::Red) continue;
        // Each march has a node of its own, so the loop below colours only that march's segments.
        Node* way = add(Node::create());
        addRouteSegments(*way, march.way);
        for (const Ref<Node>& segment : way->getChildren()) {
            segment->setColor(getColorByFlagType(march.side));
            segment->setOpacity(kFaint);
        }
    }
}
