/*
 * Plays the growth of a building as a timed sequence on a node that lies on the same map. After
 * the wait, begin brings the building forward and sets people and scaffold or masons to work;
 * change gives it its new looks, with light and petals; end puts back its place, scale and order
 * and removes the node. A touch may cut in at any point, so m_bHasChanged keeps the caller's
 * changes from running twice. The building is held weakly and may vanish meanwhile, which is why
 * the steps ask for it again.
 */
#include "city/Growth.h"

#include <algorithm>
#include <climits>
#include <utility>
#include <vector>

#include "base/SceneTable.h"
#include "city/CityGround.h"
#include "city/CityLife.h"
#include "city/GrownName.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Stage.h"
#include "uikit/AudioMgr.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BuildSprite.h"

namespace {

/// Above smoke, birds and signs, also with the building and the light below it.
constexpr int kGrowthZ = CityGround::kSignsZ + 3;

/// Before what they build.
constexpr int kWorkersZ = 200;
/// Above all that falls and flies.
constexpr int kWordsZ = 1000;

constexpr float kRise = 0.12f;
constexpr float kLeaveSeconds = 0.2f;

// Of what is seen of the building.
constexpr float kScaffold = 1.08f;
// Of the window's width: getCircle keeps the people within it.
constexpr float kCrowd = 0.86f;
/// In the window, whatever the scale of the map.
constexpr float kLevelSize = 76;
constexpr float kGrownName = 46;
constexpr float kNewsSize = 46;
constexpr float kGainSize = 40;

/// Bars and buttons make room for it.
constexpr float kFadeSeconds = 0.2f;
constexpr int kFadeTag = 4711;
/// Of what is seen of the building.
constexpr float kRays = 2.4f;
/// The town keeps its colours.
constexpr uint8_t kRaysOpacity = 70;
constexpr float kBurst = 1.3f;
/// How often the light around what is new wanes, and how long that takes.
constexpr int kGleams = 4;
constexpr float kGleamSeconds = 0.5f;
constexpr uint8_t kWaned = 110;

}  // namespace

// The building must already lie on a map, since its parent takes the growth.
Growth* Growth::show(BuildSprite& place, const Options& options) {
    Growth* growth = place.getParent()->add(make<Growth>(place, options), {.z = kGrowthZ});
    if (growth != nullptr) tell(Rank::Moment, growth, Spot::InPlace);
    return growth;
}

bool Growth::init(BuildSprite& place, const Options& options) {
    m_pPlace = &place;
    m_oOptions = options;
    // Place and scale are noted before spring bends them; end returns to these values.
    m_oHome = place.getPosition();
    m_fSize = place.getScale();
    const Rect seen = place.getSeenPart();
    m_oSeen = {seen.width, seen.height};
    // By the middle of its foot.
    setPosition(place.getBoundingBox().origin() + Point{seen.x + seen.width / 2, seen.y});
    place.setVisible(!isNew());
    setPassesOpacity(true);
    // Work and feast together last kSeconds: without masons 0.6 + 2.4 = 3. What is new has no
    // work, and its 1.8 are all feast.
    const float feast = isNew() ? kShortSeconds : kSeconds - getWorkSeconds();
    run(sequence(delay(options.wait), call({this, &Growth::begin}), delay(getWorkSeconds()),
                 call({this, &Growth::change}), leaveAfter(feast)));
    // It hears each touch first.
    setTouchPriority(INT_MIN);
    setSwallowsTouches(true);
    setTouchEnabled(true);
    return true;
}

// Looks among the building's siblings, because show adds a growth to the same parent.
Growth* Growth::find(const Node& place) {
    for (const Ref<Node>& node : place.getParent()->getChildren()) {
        auto* growth = dynamic_cast<Growth*>(node.get());
        if (growth != nullptr && growth->m_pPlace.get() == &place) return growth;
    }
    return nullptr;
}

bool Growth::touchBegan(const Touch& /*touch*/) {
    // Read before the call below, which alters what it is made of. Only masons give a first touch
    // something to finish; without them it ends the growth. The touch is kept when work was
    // finished, and otherwise goes on to what lies beneath.
    const bool isAtWork = m_pRaising != nullptr && !m_bHasChanged;
    isAtWork ? finish() : end();
    return isAtWork;
}

void Growth::finish() {
    // Stops the sequence of init and the words that begin has set waiting; otherwise change and
    // addText would come a second time.
    stopAllActions();
    change();
    addText();
    // The words stay as long as they would have without a touch: 3 - 1.75 = 1.25 seconds.
    run(leaveAfter(kSeconds - kWordsSeconds));
}

Ref<Action> Growth::leaveAfter(float seconds) {
    // The fade is part of the given time: 1.25 seconds become 1.05 of waiting and 0.2 of fading.
    // So seconds must not be less than kLeaveSeconds.
    return sequence(delay(seconds - kLeaveSeconds), fadeOut(kLeaveSeconds), call({this, &Growth::end}));
}

void Growth::begin() {
    m_oOptions.begins();
    fadeControls(0);
    // Also for what is new: addLight needs the node that is made here.
    comeForward();
    if (isNew()) return;
    if (m_oOptions.hasGround) {
        m_pBuilders = add(Node::create(), {.z = kWorkersZ});
        callBuilders(*m_pBuilders, getCircle(), getWorkSeconds());
    }
    // Runs beside the sequence of init, and counts from here, not from the end of the work.
    run(sequence(delay(kWordsSeconds), call({this, &Growth::addText})));
    if (m_oOptions.plan) return putUp();
    addScaffold();
    addDust(*this, 0.7f * m_oSeen.width, 3);
}

Circle Growth::getCircle() const {
    const Node& map = *getParent();
    // In the map's own measure: with a window 1000 wide and a map scaled by 2, the limit is 0.86 *
    // 1000 / 2 = 430.
    return {std::min(m_oSeen.width, kCrowd * stage().size().width / map.getScale()), getPeopleScale(map, getPosition()),
            [this](Point at) { return isFree(at); }};
}

// The point is counted from the foot of the building, where this node lies. Hidden buildings and
// the growing one itself bar nobody.
bool Growth::isFree(Point at) const {
    const Ref<BuildSprite> place = m_pPlace.lock();
    return std::ranges::none_of(getParent()->getChildren(), [&](const Ref<Node>& node) {
        const auto* other = dynamic_cast<const BuildSprite*>(node.get());
        if (other == nullptr || other == place.get() || !other->isVisible()) return false;
        const Rect seen = other->getSeenPart();
        const Point corner = other->getBoundingBox().origin() + seen.origin();
        return Rect{corner.x, corner.y, seen.width, seen.height}.contains(getPosition() + at);
    });
}

float Growth::getWorkSeconds() const {
    return isNew() ? 0 : m_oOptions.plan ? Raising::kSeconds : kWorkSeconds;
}

void Growth::fadeControls(uint8_t opacity) {
    for (const Ref<Node>& control : stage().getRootLayer()->getChildren()) {
        // Boxes and screens that open meanwhile stay.
        if (control->getZOrder() != iZ_BARS && control->getTag() != iTAG_GUIDE_LAYER) continue;
        control->setPassesOpacity(true);
        // A growth may end while the bars still fade out. The tag finds that fade, so that two of
        // them don't pull at the same bar.
        control->stopActionByTag(kFadeTag);
        control->run(fadeTo(kFadeSeconds, opacity))->setTag(kFadeTag);
    }
}

void Growth::comeForward() {
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place == nullptr) return;
    m_iHomeZ = place->getZOrder();
    // Three layers follow each other: the light at kGrowthZ - 2, the building above it, and this
    // node with scaffold, people and words on top.
    place->setZOrder(kGrowthZ - 1);
    m_pBelow = getParent()->add(Node::create(), {.at = getPosition(), .z = kGrowthZ - 2});
}

void Growth::addLight() {
    const Ref<Node> below = m_pBelow.lock();
    if (below == nullptr) return;
    // The longer side rules both lights. For a building seen as 200 by 150 the rays become 480
    // wide and the burst 260.
    const float side = std::max(m_oSeen.width, m_oSeen.height);
    const Point middle{0, 0.5f * m_oSeen.height};
    const auto shine = [&](const Ref<Sprite>& light, float share) {
        return below->add(light, {.at = middle, .scale = light != nullptr ? share * side / light->getWidth() : 1});
    };
    if (Sprite* rays = shine(makeRays(1, kSeconds), kRays)) rays->setOpacity(kRaysOpacity);
    shine(makeLightBurst(1), kBurst);
}

void Growth::pointOutGain(BuildSprite& place) const {
    // A child of the building, not of the growth: it moves along with spring and outlasts end.
    // Four gleams of one second and the last fade take 4.5 seconds.
    Sprite* light = place.add(Sprite::create(m_oOptions.gain), {.at = place.at(0.5f, 0.5f), .width = place.getWidth()});
    if (light == nullptr) return;
    light->setDecoration(true);
    // Twice, so that it is seen on bright roofs.
    light->setPassesOpacity(true);
    light->add(Sprite::create(m_oOptions.gain), {.at = light->at(0.5f, 0.5f)});
    light->run(sequence(
        repeat(kGleams, sequence(sineInOut(fadeTo(kGleamSeconds, kWaned)), sineInOut(fadeTo(kGleamSeconds, 255)))),
        fadeOut(kGleamSeconds), removeSelf()));
}

void Growth::addScaffold() {
    m_pScaffold = add(Sprite::create("growth/scaffold.png"), {.anchor = {0.5f, 0.04f}});
    if (m_pScaffold == nullptr) return;
    const float across = kScaffold * m_oSeen.width / m_pScaffold->getWidth();
    const float upwards = kScaffold * m_oSeen.height / m_pScaffold->getHeight();
    // Starts at a fifth of its height and shoots up from near its foot.
    m_pScaffold->setScale(across, 0.2f * upwards);
    m_pScaffold->run(sineOut(scaleTo(kRise, across, upwards)));
}

void Growth::putUp() {
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place == nullptr) return;
    // The whole picture with its empty margins, unlike m_oSeen, and counted from this node, which
    // is the parent of the raising.
    const Rect whole = place->getBoundingBox();
    const Point corner = whole.origin() - getPosition();
    m_pRaising = add(Raising::create(*m_oOptions.plan, {corner.x, corner.y, whole.width, whole.height}));
    place->setVisible(false);
}

void Growth::change() {
    remove(std::exchange(m_pScaffold, nullptr));
    // Set before the callback, and the callback runs before the building is sought: the changes
    // are made even if it is gone.
    m_bHasChanged = true;
    m_oOptions.changes();
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place == nullptr) return;
    place->setVisible(true);
    AudioMgr::sharedInstance().musicBuildLevelUp();
    if (m_pRaising != nullptr) {
        m_pRaising->uncover();
    } else {
        // The new looks may be wider than the old ones, so the dust covers the wider of both.
        addDust(*this, std::max(m_oSeen.width, place->getSeenPart().width), 1);
        spring();
    }
    if (!m_oOptions.gain.empty()) pointOutGain(*place);
    addLight();
    if (isNew()) return addText();
    // The same growth gives the same petals and crowd. A text ending in 7 (code 55) and a name of
    // 4 bytes make 2 * 55 + 4 = 114. The text must not be empty here.
    const int seed = static_cast<int>(2 * m_oOptions.text.back() + m_oOptions.name.size());
    if (const Ref<Node> below = m_pBelow.lock()) throwPetals(*below, seed, kSeconds);
    if (m_pBuilders == nullptr) return;
    // Those who worked give way to those who cheer. Without ground there were none, and nobody
    // gathers.
    remove(std::exchange(m_pBuilders, nullptr));
    gatherPeople(*this, getCircle(), seed);
}

void Growth::spring() const {
    const Ref<BuildSprite> place = m_pPlace.lock();
    // Its foot stays where it is.
    const auto stretch = [&](float seconds, float across, float upwards) {
        // Scaling works around the anchor, so the picture is moved to make up for it. With height
        // 100, anchor 0.5 and scale 1, a stretch to 1.18 lifts it by 9, just what the foot would
        // have sunk.
        const float up = (upwards - 1) * m_fSize * place->getHeight() * place->getAnchor().y;
        return together(scaleTo(seconds, m_fSize * across, m_fSize * upwards), moveTo(seconds, m_oHome + Point{0, up}));
    };
    place->run(sequence(stretch(0, 0.9f, 0.45f), sineOut(stretch(0.14f, 0.94f, 1.18f)),
                        sineInOut(stretch(0.11f, 1.05f, 0.93f)), sineInOut(stretch(0.1f, 1, 1))));
}

void Growth::addText() {
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place == nullptr) return;
    std::vector<GrownName::Line> lines;
    // From the lowest line upwards: what it brings, its level or news, then its name.
    if (!m_oOptions.brings.empty()) lines.push_back({m_oOptions.brings, kGainSize, true});
    lines.push_back({m_oOptions.text, isNew() ? kNewsSize : kLevelSize});
    if (!m_oOptions.name.empty()) lines.push_back({m_oOptions.name, kGrownName});
    add(GrownName::create(*place, lines, isNew()), {.z = kWordsZ});
}

// May come at any time, even during the wait, when begin has not run; then the changes are still
// made here.
void Growth::end() {
    stopAllActions();
    if (!std::exchange(m_bHasChanged, true)) m_oOptions.changes();
    if (const Ref<BuildSprite> place = m_pPlace.lock()) {
        // Spring may be halfway; its moves have to stop before scale and place are set back.
        place->stopAllActions();
        place->setVisible(true);
        place->setScale(m_fSize);
        place->setPosition(m_oHome);
        // The node below shows that comeForward has run. Before that m_iHomeZ is still 0 and not
        // the building's own order, so this is asked before the node is removed.
        if (m_pBelow != nullptr) place->setZOrder(m_iHomeZ);
    }
    if (const Ref<Node> below = m_pBelow.lock()) below->removeFromParent();
    removeFromParent();
}

void Growth::onExit() {
    // Here and not in end, so that the bars also return when the map goes away in the middle of a
    // growth.
    fadeControls(255);
    Node::onExit();
}
