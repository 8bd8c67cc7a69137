/*
 * Shows a world map enlarged around two wonders, draws an arc from one to the other and calls
 * back. The order in init matters: addWonders places the markers and fills m_oStart and m_oEnd,
 * which addArc and showGoals read afterwards. findArc turns two points and a radius into a centre,
 * a starting angle and a sweep, by which a clockwise progress bar is turned and filled. The
 * callback hangs on a timer of its own, so it comes even when a picture or the arc is lacking.
 */
#include "login/prologue/ProlusionWorld.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NodeType.h"
#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "login/prologue/StoryLine.h"
#include "model/world/Wonders.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Shared by the arc's growth and the timer in init, so that the callback comes as the arc is
// complete.
constexpr float kArcSeconds = 2;
/// Of the ring in its picture, in pixels.
constexpr float kArcRadius = 154;
constexpr int kFirstGoal = 6;
constexpr int kLastGoal = 1;
constexpr float kNearer = 1.8f;
/// The picture of the north, in pixels of the world's.
constexpr Rect kNorth{496, 100, 528, 600};
constexpr float kWorldHeight = 1024;
constexpr Color kWonderNames = kOnCloth.caption;

// With x before y, atan2 measures clockwise from the top: (0, 1) gives 0 and (1, 0) gives 90
// degrees.
float toDegrees(Point fromCentre) {
    return std::atan2(fromCentre.x, fromCentre.y) * 180 / std::numbers::pi_v<float>;
}

}  // namespace

std::optional<ArcBetween> findArc(Point from, Point to, float radius) {
    const Point way = to - from;
    const float half = way.length() / 2;
    // Otherwise the next line would divide by zero, or the root below would get a negative number.
    if (half == 0 || half > radius) return std::nullopt;
    // To the right of the way, so that the shorter part goes clockwise.
    const Point right = Point{way.y, -way.x} / (2 * half);
    // From (0, 0) to (6, 0) with radius 5, half is 3 and the centre (3, -4); start comes out near
    // -36.9 and the length near 73.7 degrees.
    const Point centre = (from + to) / 2 + right * std::sqrt(radius * radius - half * half);
    const float start = toDegrees(from - centre);
    // 360 is added since fmod keeps the sign: a difference of -286 becomes 74.
    return ArcBetween{centre, start, std::fmod(toDegrees(to - centre) - start + 360, 360.0f)};
}

bool ProlusionWorld::init(const Callback<>& over) {
    if (!Layer::init()) return false;
    setMirrored(*this, false);
    if (Node* world = addWorld()) {
        addWonders(*world);
        addArc(*world);
        showGoals(*world);
    }
    addStoryLine(*this, Text::RoadToCrown);
    scheduleOnce({this, [over] { over(); }}, kArcSeconds);
    return true;
}

Node* ProlusionWorld::addWorld() {
    Sprite* world = add(Sprite::create(getBackgroundFile("AdrMain/world_bg_left")), {.anchor = {0, 0}});
    if (world == nullptr) return nullptr;
    world->setScale(kNearer * getHeight() / world->getHeight());
    // Where the road leads, the land is drawn as finely as it is seen.
    const float pixel = world->getHeight() / kWorldHeight;
    world->add(Sprite::create("story/north.png"), {.at = {kNorth.x * pixel, world->getHeight() - kNorth.top() * pixel},
                                                   .anchor = {0, 0},
                                                   .height = kNorth.height * pixel});
    return world;
}

/// In the middle, as far as the edges let them.
void ProlusionWorld::showGoals(Node& world) {
    const Point middle = (m_oStart + m_oEnd) / 2 * world.getScale();
    const Rect box = world.getBoundingBox();
    // A window of 640 and a world of 1000 allow positions from -360 to 0, so no edge of the world
    // comes into sight. The inner min keeps the lower bound from rising above the upper one, which
    // clamp forbids.
    world.setPosition({std::clamp(getWidth() / 2 - middle.x, std::min(0.0f, getWidth() - box.width), 0.0f),
                       std::clamp(getHeight() / 2 - middle.y, std::min(0.0f, getHeight() - box.height), 0.0f)});
}

void ProlusionWorld::addWonders(Node& world) {
    const bool isLatin = GameConfigs::shareConfigs().getToArea() == 1;
    const TextStyle style{.font = "Name", .size = isLatin ? 24.0f : 32.0f, .color = kWonderNames};
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        const Point place{BMLayout::toUnits(50 * wonder->getForthX()),
                          world.getHeight() - BMLayout::toUnits(50 * wonder->getForthY())};
        const char* picture = getWonderMarker(NodeType{wonder->getNodeType()});
        if (picture == nullptr) continue;
        Sprite* marker = world.add(Sprite::create(picture), {.at = place, .z = 1, .anchor = {0.573f, 0.347f}});
        if (marker == nullptr) continue;
        showWonder(*marker, wonder->getWonderId());
        const float width = marker->getWidth();
        marker->setPicture(formatStr("story/wonder_%d.png", wonder->getWonderId()));
        const float finer = marker->getWidth() / width;
        // A picture three times as wide gets a third of the scale, so the marker keeps its size;
        // the name plate is enlarged by the same factor to make up for it.
        marker->setScale(marker->getScale() / finer);
        // The road ends at the foot of the last one.
        const float height = wonder->getWonderId() == kLastGoal ? 1 : 0;
        marker->add(NamePlate::create(wonder->getWonderName(), style),
                    {.at = marker->at(0.5f, height), .anchor = {0.5f, 1 - height}, .scale = finer});
        if (wonder->getWonderId() == kFirstGoal) m_oStart = place;
        if (wonder->getWonderId() == kLastGoal) m_oEnd = place;
    }
}

void ProlusionWorld::addArc(Node& world) {
    if (Node* start = world.add(Sprite::create("AdrMain/dian.png"), {.at = m_oStart})) start->run(fadeOut(1));
    if (Node* end = world.add(Sprite::create("AdrMain/dian.png"), {.at = m_oEnd})) {
        end->setOpacity(0);
        end->run(fadeIn(1));
    }
    const auto arc = findArc(m_oStart, m_oEnd, BMLayout::toUnits(kArcRadius));
    // The two dots stay without a line then.
    if (!arc) return;
    ProgressBar* line =
        world.add(ProgressBar::create("SecondUIIcon/hehe_r154.png", ProgressBar::Fill::Clockwise), {.at = arc->centre});
    if (line == nullptr) return;
    // The bar fills from its own top, so it is turned to the starting angle; 73.7 degrees then
    // fill about 20.5 percent.
    line->setRotation(arc->start);
    line->run(percentTo(kArcSeconds, 100 * arc->length / 360));
}
