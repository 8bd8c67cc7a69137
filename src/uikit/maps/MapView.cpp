/*
 * Moves a map under its window by drags, flings, pinches and glides to a given point. Touches
 * change the map at once and fill a trail, from which touchEnded() makes either a fling or a tap.
 * advance() runs on a schedule and drives both kinds of movement: the glide to a goal, kept in
 * m_oFrom, m_oGoal and m_fWay, and the fling, kept in m_fGlideSpeed. Positions pass through
 * clamp(), which reads the map's present scale, so a new scale has to be set before the position.
 * m_bUnsettled remembers a drag or pinch until settle() has reported the rest.
 */
#include "uikit/maps/MapView.h"

#include <algorithm>

#include "engine/controls/Menu.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/TouchDispatcher.h"
#include "engine/views/ScrollMotion.h"
#include "localdb/VarMgr.h"
#include "uikit/maps/MapLife.h"

namespace {

/// Speeds are tuned in units per second, and glides count frames.
constexpr float kSecondsPerFrame = 0.017f;
// Seconds. It limits only taps on the ground; a tapped place counts however long the finger
// stayed.
constexpr float kLongestTap = 0.2f;
/// To a place that is shown.
constexpr float kGoSeconds = 0.35f;

/// Where something of this length covers a window that is not longer than it. What is shorter stays in the middle.
ScrollRange rangeToCover(float length, float from, float window) {
    // A length of 300 from 0 in a window of 100 may start between -200 and 0. A length of 60 gives
    // 40 and 0, the wrong way round, and so rests at their middle, 20.
    const ScrollRange range{from + window - length, from};
    if (range.low <= range.high) return range;
    const float middle = (range.low + range.high) / 2;
    return {middle, middle};
}

}  // namespace

Ref<MapView> MapView::create(const Ref<Node>& map, const MapViewOptions& options) {
    return make<MapView>(map, options);
}

bool MapView::init(const Ref<Node>& map, const MapViewOptions& options) {
    if (!Layer::init()) return false;
    setMirrored(*this, false);
    m_pMap = add(map);
    if (m_pMap == nullptr) return false;
    m_fSmallestScale = map->getScale();
    m_fRestScale = m_fSmallestScale * options.nearer;
    m_pMap->setScale(m_fRestScale);
    m_oOptions = options;
    // clamp() needs the scale and the options, so both are set before. The sum moves the map so
    // that its middle falls on the window's middle, wherever its anchor is.
    m_pMap->setPosition(clamp(at(0.5f, 0.5f) - map->getTransform().apply(map->at(0.5f, 0.5f)) + map->getPosition()));
    takeTouches(options.priority);
    schedule({this, &MapView::advance});
    return true;
}

void MapView::setMovable(bool movable) {
    m_bMovable = movable;
    m_fGlideSpeed = 0;
}

Point MapView::clamp(Point position) const {
    const Rect box = m_pMap->getBoundingBox();
    // The limits hold for the lower left corner, so the way from there to the map's position is
    // taken off and put back at the end.
    const Point fromCorner = m_pMap->getPosition() - box.origin();
    const float height = m_oOptions.sideways ? m_pMap->getHeight() * m_fSmallestScale : getHeight();
    const float beyond = m_oOptions.beyond * m_pMap->getScaleX();
    // The land beyond counts as part of the width. With 10 units of it on each side of a map 300
    // wide and a window of 100, the map's corner may lie between -210 and 10.
    const ScrollRange across = rangeToCover(box.width + 2 * beyond, 0, getWidth());
    ScrollRange upwards = rangeToCover(box.height, (getHeight() - height) / 2, height);
    upwards.high += m_oOptions.below;
    upwards.low -= m_oOptions.above;
    const Point corner = position - fromCorner;
    return Point{across.clamp(corner.x - beyond) + beyond, upwards.clamp(corner.y)} + fromCorner;
}

void MapView::placeMap(Point position) {
    const Point clamped = clamp(position);
    // Without a change nobody is told, for instance when a drag pushes against the edge.
    if (clamped == m_pMap->getPosition()) return;
    m_pMap->setPosition(clamped);
    m_oOptions.moved();
}

void MapView::setMapPosition(Point position) {
    m_fGlideSpeed = 0;
    m_fWay = 1;
    m_oFollowed = nullptr;
    placeMap(position);
}

Point MapView::getFreeMiddle() const {
    const Rect free = m_oOptions.findFree ? m_oOptions.findFree() : Rect{0, 0, getWidth(), getHeight()};
    return {free.x + free.width / 2, free.y + free.height / 2};
}

Point MapView::findPosition(Point shown) const {
    // This holds for the present scale only; whoever changes the scale has to ask again
    // afterwards.
    return m_pMap->getPosition() + getFreeMiddle() - m_pMap->getTransform().apply(shown);
}

void MapView::showPoint(Point ofMap) {
    // A scale that came from a glide is taken back, but one the player has pinched stays.
    if (std::exchange(m_bIsNear, false)) m_pMap->setScale(m_fRestScale);
    setMapPosition(findPosition(ofMap));
}

void MapView::glideTo(Point ofMap, float nearer) {
    m_oFollowed = nullptr;
    startWay(ofMap, nearer);
}

void MapView::follow(const std::function<std::optional<Look>()>& look) {
    m_oFollowed = look;
    // The first look differs from 0 in its nearness, and that is what makes glide() start a way to
    // it.
    m_fNearer = 0;
    m_fWay = 1;
}

void MapView::startWay(Point ofMap, float nearer) {
    // Whoever has drawn it nearer or farther himself keeps it so.
    const bool isHis = !m_bIsNear && m_pMap->getScale() != m_fRestScale;
    const float scale = isHis ? m_pMap->getScale() : m_fRestScale * nearer;
    m_bIsNear = !isHis;
    m_fGlideSpeed = 0;
    // The start is what is seen now, so a new goal in the middle of a glide takes over without a
    // jump.
    m_oFrom = {getFreePoint(), m_pMap->getScale()};
    m_oGoal = {ofMap, scale};
    m_fWay = 0;
}

void MapView::glide(float seconds) {
    // A finger only halts the way to a goal. A tap lets it go on afterwards, while a real drag or
    // a pinch ends it by setting m_fWay to 1.
    if (isHeld()) return;
    const std::optional<Look> look = m_oFollowed ? m_oFollowed() : std::nullopt;
    if (!look) m_oFollowed = nullptr;
    if (look && std::exchange(m_fNearer, look->nearer) != look->nearer) startWay(look->ofMap, look->nearer);
    // The goal moves along with what is followed. Once m_fWay is 1 the share is 1 too, and the map
    // stays right on it.
    if (look) m_oGoal.point = look->ofMap;
    // If the look ends halfway, the glide still runs on to the last goal.
    if (m_fWay >= 1 && !look) return;
    m_fWay = std::min(1.0f, m_fWay + seconds / kGoSeconds);
    // Slower and slower.
    const float share = m_fWay * (2 - m_fWay);
    m_pMap->setScale(m_oFrom.scale + (m_oGoal.scale - m_oFrom.scale) * share);
    // The scale is already set, as findPosition() reckons with it.
    placeMap(findPosition(m_oFrom.point + (m_oGoal.point - m_oFrom.point) * share));
}

Point MapView::getFreePoint() const {
    return m_pMap->getTransform().inverse().apply(getFreeMiddle());
}

Point MapView::getShownPoint() const {
    return m_pMap->getTransform().inverse().apply(at(0.5f, 0.5f));
}

void MapView::setTouchEnabled(bool enabled) {
    Layer::setTouchEnabled(enabled);
    m_fGlideSpeed = 0;
    setSpritesTouchEnabled(*m_pMap, enabled);
}

void MapView::onExit() {
    // Cleared before the touches are cancelled, so that settle() reports no rest while the map
    // leaves.
    m_bUnsettled = false;
    touches().cancel(this);
    Layer::onExit();
}

bool MapView::touchBegan(const Touch& touch) {
    Menu::setApplyClick(false);
    m_oFollowed = nullptr;
    m_fGlideSpeed = 0;
    m_fSpan = 0;
    if (m_vecFingers.empty()) m_oTrail = {};
    // Once a second finger has come down, the trail stays broken until all are lifted and a first
    // one begins a new trail. Until then there is neither a fling nor a tap on the ground.
    m_oTrail.isBroken = !m_vecFingers.empty();
    m_vecFingers.push_back({touch.finger, touch.location});
    return true;
}

void MapView::touchMoved(const Touch& touch) {
    const auto finger = std::find_if(m_vecFingers.begin(), m_vecFingers.end(),
                                     [&touch](const Finger& other) { return other.id == touch.finger; });
    if (finger == m_vecFingers.end()) return;
    // The finger's place is kept up to date even while the map can't move; otherwise the map would
    // jump when it may move again.
    const Point way = touch.location - std::exchange(finger->place, touch.location);
    if (!m_bMovable) return;
    if (m_vecFingers.size() == 2) return pinch();
    if (m_vecFingers.size() > 2) return;
    m_oTrail.way += way;
    m_oTrail.length += way.length();
    if (m_oTrail.length > Touch::kTapLength) m_fWay = 1;
    m_bUnsettled = true;
    placeMap(m_pMap->getPosition() + way);
}

void MapView::pinch() {
    if (m_oOptions.largestScale <= m_fSmallestScale) return;
    const float span = (m_vecFingers[0].place - m_vecFingers[1].place).length();
    const float last = std::exchange(m_fSpan, span);
    // The first measurement only gives something to compare with. After it, a span that grows from
    // 100 to 120 makes the scale 1.2 times as large.
    if (last == 0) return;
    m_bIsNear = false;
    m_fWay = 1;
    m_pMap->setScale(std::clamp(m_pMap->getScale() * span / last, m_fSmallestScale, m_oOptions.largestScale));
    // Not by placeMap(), which stays silent if the position is the same; here the scale may have
    // changed alone.
    m_pMap->setPosition(clamp(m_pMap->getPosition()));
    m_bUnsettled = true;
    m_oOptions.moved();
}

void MapView::lift(int finger) {
    Menu::setApplyClick(true);
    // The next pair of fingers has to measure its own span first.
    m_fSpan = 0;
    std::erase_if(m_vecFingers, [finger](const Finger& other) { return other.id == finger; });
}

void MapView::touchEnded(const Touch& touch) {
    lift(touch.finger);
    const Ref<TouchSprite> sprite = takeTapped(*m_pMap);
    if (!m_vecFingers.empty()) return;
    // A fling must start before settle(), which then keeps quiet until advance() has brought the
    // map to rest.
    if (sprite == nullptr) startGlide();
    settle();
    if (sprite != nullptr) {
        m_oOptions.tapped(sprite);
    } else if (!m_oTrail.isBroken && m_oTrail.seconds < kLongestTap &&
               touch.movedSinceStart().length() < Touch::kTapLength) {
        startle(*m_pMap, touch.location);
        m_oOptions.tappedGround(touch.location);
    }
}

void MapView::touchCancelled(const Touch& touch) {
    lift(touch.finger);
    if (m_vecFingers.empty()) settle();
}

void MapView::startGlide() {
    const float distance = m_oTrail.way.length();
    // A finger that came back to where it started has no direction, and one lifted before any time
    // was counted has no speed.
    if (m_oTrail.isBroken || m_oTrail.seconds == 0 || distance == 0) return;
    if (m_oOptions.sideways && m_oTrail.way.x == 0) return;
    // The speed comes from the whole path, the direction only from its ends. 300 units in 0.2
    // seconds are 1500 per second, or 25.5 per frame before the cap and the factor.
    const float speed = std::min(m_oTrail.length / m_oTrail.seconds, VarMgr::sm_fFactorMaxInitSpeed);
    m_oGlideDirection = m_oTrail.way / distance;
    m_fGlideSpeed = speed * VarMgr::sm_fFactorVelocity * kSecondsPerFrame;
}

void MapView::advance(float seconds) {
    if (!m_vecFingers.empty()) m_oTrail.seconds += seconds;
    glide(seconds);
    if (m_fGlideSpeed <= 0) return;
    const Point before = m_pMap->getPosition();
    const float speed = m_fGlideSpeed;
    m_fGlideSpeed = std::max(0.0f, speed - VarMgr::sm_fFactorAccelerate * kSecondsPerFrame);
    placeMap(before + m_oGlideDirection * speed);
    // The edge has stopped it. Along an edge it slides on as long as one coordinate still changes.
    if (m_pMap->getPosition() == before) m_fGlideSpeed = 0;
    settle();
}

void MapView::settle() {
    // The flag is taken down as it is read, so one movement is reported once.
    if (m_fGlideSpeed > 0 || !std::exchange(m_bUnsettled, false)) return;
    m_oOptions.rested();
}
