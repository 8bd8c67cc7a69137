/*
 * Brings up the city, the region map or the world map as the running scene, then posts events that
 * say what the map should show. Scene changes go through switchRoot, and a refused switch posts
 * nothing. getWayBack leaves in nextStep what is to be reopened under the next root. The rest
 * handles what lies over a root: it adds the common parts, closes screens, or searches the window
 * for the largest gap between bars and buttons.
 */
#include "uikit/Roots.h"

#include <algorithm>
#include <set>
#include <vector>

#include "base/BMLog.h"
#include "base/NodeId.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Sprite.h"
#include "model/DataModel.h"
#include "model/troops/Troop.h"
#include "model/world/MarchHelper.h"
#include "model/world/Marching.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/ShownLand.h"
#include "uikit/widgets/NamePlate.h"

namespace {

bool switchRoot(std::string_view name) {
    if (!showRoot(name)) return false;
    // The music stops only after showRoot has succeeded, so a root that refuses leaves the old
    // scene with its music.
    AudioMgr::sharedInstance().stopPlayingBgMusic(false);
    LOG_DEBUG("Replace scene to [%s]!", name);
    return true;
}

/// All buttons and bars below a node.
void findCovered(const Node& node, std::vector<Rect>& covered) {
    if (!node.isVisible()) return;
    const bool isButton = dynamic_cast<const MenuItem*>(&node) != nullptr;
    if (isButton || dynamic_cast<const Sprite*>(&node) != nullptr) covered.push_back(getAreaInWindow(node));
    for (const Ref<Node>& child : node.getChildren()) {
        // The name of a button hangs below it or stands beside it. Between two names there is no room for a third.
        const bool isName = child->isVisible() && dynamic_cast<const NamePlate*>(child.get()) != nullptr;
        // One rectangle around both also covers the strip between button and name. Nothing deeper
        // inside a button is searched.
        if (isButton && isName) covered.push_back(getAreaInWindow(node).united(getAreaInWindow(*child)));
        if (!isButton) findCovered(*child, covered);
    }
}

/// The highest one between these two sides.
Rect findGapBetween(float left, float right, const std::vector<Rect>& fromBelow) {
    // Sweeps upwards and needs the rectangles sorted by y. With a window 100 high and bars at 10
    // to 30 and 20 to 50, it first notes the gap 0 to 10, finds none at 20 because from is already
    // 30, and ends with 50 to 100.
    Rect largest{left, 0, right - left, 0};
    float from = 0;
    const auto goOn = [&](float until, float next) {
        if (until - from > largest.height) {
            largest.y = from;
            largest.height = until - from;
        }
        from = std::max(from, next);
    };
    for (const Rect& rect : fromBelow) {
        if (rect.x < right && rect.right() > left) goOn(rect.y, rect.top());
    }
    // Closes the sweep at the window's upper edge; without it the room above the last rectangle
    // would be missed.
    goOn(BMLayout::size().height, 0);
    return largest;
}

Rect findLargestGap(std::vector<Rect> covered) {
    const Size window = BMLayout::size();
    std::ranges::sort(covered, {}, &Rect::y);
    // Each left edge is tried with each right edge. In a window 960 wide, a rectangle from 0 to
    // 200 offers 200 as a left edge; one from 300 to 700 crosses the middle and offers neither, so
    // it only splits the gaps by height.
    std::set<float> lefts{0};
    std::set<float> rights{window.width};
    for (const Rect& rect : covered) {
        // A place in the middle is worth more than a narrow strip.
        if (rect.right() < window.width / 2) lefts.insert(std::max(0.0f, rect.right()));
        if (rect.x > window.width / 2) rights.insert(std::min(window.width, rect.x));
    }
    Rect largest;
    for (const float left : lefts) {
        for (const float right : rights) {
            const Rect gap = findGapBetween(left, right, covered);
            if (gap.width * gap.height > largest.width * largest.height) largest = gap;
        }
    }
    return largest;
}

std::string_view getNameOfRoot(int tag) {
    switch (tag) {
        case iTAG_LAYER_INNER_CITY:
            return "InnerCityLayer";
        case iTAG_LAYER_OUTER_CITY:
            return "OuterCityLayer";
        case iTAG_LAYER_BATTLE_MAP:
            return "BattleMapLayer";
        default:
            return "WorldMapLayer";
    }
}

}  // namespace

bool showInnerCity() {
    return switchRoot("InnerCityLayer");
}

bool showLand(int land) {
    if (getTagOfRootLayer() != iTAG_LAYER_BATTLE_MAP && !switchRoot("BattleMapLayer")) return false;
    // With the region map already running, only a change of land posts the event; the same land
    // again does nothing.
    if (ShownLand::sm_eLandType != land) {
        ShownLand::sm_eLandType = land;
        post("event_refresh_wonder_names");
    }
    return true;
}

bool showNode(int64_t nodeId) {
    const int land = resolve(nodeId).land;
    // Places come from what other players write, too.
    if (land < 1 || land > 7 || !showLand(land)) return false;
    post("event_locate_coord", nodeId);
    return true;
}

bool showRebels() {
    if (!showLand(getLandIdOfMyCity())) return false;
    post("event_locate_rebels");
    return true;
}

bool showEasyGoal() {
    if (!showLand(getLandIdOfMyCity())) return false;
    post("event_locate_easy_goal");
    return true;
}

bool showOuterCity() {
    return getTagOfRootLayer() == iTAG_LAYER_OUTER_CITY || switchRoot("OuterCityLayer");
}

bool showTroop(const Ref<Troop>& troop) {
    if (troop == nullptr) return false;
    const Ref<Marching> march(MarchHelper::getMarchingByTroopId(troop->getId()));
    if (march != nullptr && march->getLandId() >= 5 && march->getLandId() <= 7) {
        if (!showOuterCity()) return false;
        // A battling march still gives true: its map opens, but no route is asked for.
        if (!march->getIsBattling()) post("event_show_route_ex", troop->getId());
        return true;
    }
    // Lands 5 to 7 were handled above, 1 to 3 belong here; a march in land 4 gives false and
    // switches nothing.
    const bool isOnRegionMap = march == nullptr || (march->getLandId() >= 1 && march->getLandId() <= 3);
    if (!isOnRegionMap || !showLand(getLandId(troop->getNodeId()))) return false;
    post("event_lcoate_troop", troop.get());
    return true;
}

void goToRoot(int rootTag, MenuItem* button) {
    // Its answer decides what the player sees first. The map of the world asks nothing.
    if (!RegionSwitch::sm_bIsReady && getTagOfRootLayer() != iTAG_LAYER_WORLD_MAP) return;
    ShownLand::sm_eLandType = getLandIdOfMyCity();
    const bool isOpen = switchRoot(getNameOfRoot(rootTag));
    button->setEnabled(!isOpen);
    if (isOpen && rootTag == iTAG_LAYER_BATTLE_MAP) post("event_locate_city_major");
}

std::function<void()>& nextStep() {
    static auto& step = ofSession<std::function<void()>>();
    return step;
}

std::function<void()> getWayBack() {
    return [root = getTagOfRootLayer(), middle = ShownLand::sm_iMiddle, reopen = getReopening()] {
        if (root == getTagOfRootLayer()) return reopen ? reopen() : void();
        // Stored before the switch, so that it is there when the new root comes up. An empty
        // reopen clears an older step.
        nextStep() = reopen;
        root == iTAG_LAYER_BATTLE_MAP ? showNode(middle) : switchRoot(getNameOfRoot(root));
    };
}

void uncoverRoot(Node* inside) {
    const Node* root = stage().getRootLayer();
    for (Node* node = inside; node != nullptr && node != root;) {
        // Read before closing: without a slide the node leaves its parent at once and may be gone.
        Node* around = node->getParent();
        // What they lie in is needed for all that comes next.
        const bool isScreen = dynamic_cast<Layer*>(node) != nullptr && node->getTag() != iTAG_POPUP_LAYER;
        if (isScreen) {
            // Otherwise closing would run the screen's way back and lead the player elsewhere.
            setWayBack(node, nullptr);
            closeScreen(node, ExitDirection::None);
        }
        node = around;
    }
}

void uncoverRoot() {
    for (const Thing way : {Thing::Close, Thing::Back}) {
        // One page may lie below another.
        const Node* last = nullptr;
        // Finding the same node again means that closing it changed nothing; the check against
        // last ends the loop then.
        for (Node* node = findOnStage(way); node != nullptr && node != last; node = findOnStage(way)) {
            last = node;
            uncoverRoot(node);
        }
    }
}

void closeInFrontOf(const Node& node) {
    // Collected first and closed afterwards, because closing alters the child lists that are being
    // walked. The Refs keep a window alive should closing another remove it.
    std::vector<Ref<Node>> windows;
    const auto collect = [&windows](const auto& self, const Ref<Node>& one) -> void {
        if (one->isModal() && one->isVisible()) return windows.push_back(one);
        for (const Ref<Node>& child : one->getChildren()) self(self, child);
    };
    const Node* root = stage().getRootLayer();
    for (const Node* inner = &node; inner != root && inner->getParent() != nullptr; inner = inner->getParent()) {
        const auto& siblings = inner->getParent()->getChildren();
        const auto own = std::ranges::find(siblings, inner, &Ref<Node>::get);
        // Siblings later in the list lie in front, so at each level up to the root only those
        // after the node's own branch count.
        std::for_each(own + 1, siblings.end(), [&](const Ref<Node>& one) { collect(collect, one); });
    }
    for (const Ref<Node>& window : windows) closeScreen(window.get());
}

std::vector<Rect> getCoveredAreas(const Node* root) {
    std::vector<Rect> covered;
    for (const int bar : {iTAG_TOP_BAR, iTAG_BOTTOM_BAR}) {
        if (const Node* there = root != nullptr ? root->getChildByTag(bar) : nullptr) findCovered(*there, covered);
    }
    return covered;
}

Rect getFreeArea(const Node* root) {
    return findLargestGap(getCoveredAreas(root != nullptr ? root : stage().getRootLayer()));
}

void addRootParts(Layer* root) {
    for (const char* bar : {"CityMenuLayer", "BottomBarLayer"}) {
        // A bar that can't be made is left out; the other parts still go in.
        if (const Ref<Layer> made = makeScreen(bar)) root->add(made, {.z = iZ_BARS});
    }
    Node* popup = addPopupLayer(root);
    if (const Ref<Layer> banner = makeScreen("PageBannerLayer")) popup->add(banner);
    if (const Ref<Layer> guide = makeScreen("NoviceMissionMainLayer"))
        root->add(guide, {.z = iZ_GUIDE_LAYER, .tag = iTAG_GUIDE_LAYER});
}
