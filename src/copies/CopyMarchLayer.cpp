/*
 * Shows the gates of one zone as a road across its picture and lets a hero fight his way along it.
 * `init()` turns the gates' grid places into board points once; `showRun()` then redraws
 * everything that depends on progress. A tap leads from `callGate()` over `approach()` and
 * `arrive()` to `attack()`, and the answer is either stormed past on the map or played as a battle
 * with a report, after which `goOn()` refreshes the map or leaves it. `m_oRun.gate` is the index
 * of the last gate taken, 0 being the start, so the next one is at `gate + 1`; gates, points,
 * markers and names share that index. `m_oFight` keeps the answer until the fight has been shown.
 */
#include "copies/CopyMarchLayer.h"

#include <algorithm>
#include <limits>
#include <set>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/Lifetime.h"
#include "base/NumberText.h"
#include "copies/ChallengeReport.h"
#include "copies/CopyDialogLayer.h"
#include "copies/CopyHintLayer.h"
#include "copies/Enemies.h"
#include "copies/Forecast.h"
#include "copies/GateLegend.h"
#include "copies/RoundFace.h"
#include "copies/ZoneLook.h"
#include "copies/ZoneMist.h"
#include "engine/actions/Actions.h"
#include "engine/core/Curve.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseCopy.h"
#include "model/Front.h"
#include "model/Records.h"
#include "model/heroes/HeroHelper.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/Openings.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Marches.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/ItemCards.h"
#include "uikit/people/Livery.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// What the player is told of an answer that nothing can be made of.
constexpr int kUselessAnswer = 0;

/// Gates lie on the zone's picture in steps of so many pixels, rows counted from its top.
constexpr float kGateStep = 50;
/// Of the light on the next gate.
constexpr float kLightScale = 0.75f;
/// Signs of gates that don't matter now are so much smaller.
constexpr float kQuietSign = 0.62f;
/// How much larger steps are than on other maps.
constexpr float kStepSize = 1.6f;
// For the leg that begins at the last gate taken; later legs get the colour below, and legs
// already walked keep the one they were drawn with.
constexpr Color kNextSteps{255, 206, 70};
constexpr Color kStepsAhead{128, 132, 150};
/// What stands at a gate, and how far above it that begins: of the board.
constexpr Size kHiding{0.18f, 0.1f};
constexpr float kHidingUp = 0.03f;
constexpr int kLegendZ = 4;
constexpr int kHeroZ = 5;
/// Names are read over the feet of whoever stands there.
constexpr int kNameZ = 6;
// The loot that rises in `storm()` shares this height, so it passes above the hero and the names.
constexpr int kArrowZ = 7;
/// Of names, by fractions of the board.
constexpr float kNarrowestName = 0.16f;
constexpr float kWidestName = 0.35f;
/// A plate is wider than its letters.
constexpr float kLetters = 0.8f;
/// From the middle of a gate's sign down to its name, in the sign's heights: what stands below needs the room. A face
/// keeps its chin, and whoever stands there his feet.
constexpr float kNameDown = 0.34f;
constexpr float kNameBelowFace = 0.47f;
constexpr float kNameBelowFeet = 0.9f;
/// Of the board, above all gates.
constexpr float kLegendY = 0.965f;
constexpr float kLegendHeight = 44;
/// Of whoever holds a gate, on its sign; around the next one the golden rays are seen.
constexpr float kBossSize = 0.98f;
constexpr float kNextBossSize = 0.76f;
/// Between the horns of the lord's sign.
constexpr Point kLordPlace{0.5f, 0.42f};
constexpr float kLordSize = 0.74f;
// The last gate's sign has this size whether or not it is the next to be taken.
constexpr float kLordScale = 1.25f;
/// So far below their gates signs hang, in their heights: what stands there has its foot above them. Small ones have
/// room closer to it.
constexpr float kSignDown = 0.14f;
// Negative, so a small sign is lifted above its gate's point instead of hanging below it.
constexpr float kQuietSignDown = -0.2f;
/// Tells below a face that its gate is still locked.
constexpr Point kGateLockPlace{0.88f, 0.14f};
constexpr float kGateLockSize = 0.42f;
/// From a gate's middle, in heights of its sign.
constexpr float kArrowWay = 0.72f;
/// The room that the arrow needs there.
constexpr float kArrowRoom = 54;
// Counted among this layer's own children, not the board's, so it doesn't compete with the heights
// above.
constexpr int kCurtainZ = 5;
/// Of the room that a gate's sign would take.
constexpr float kFeet = 0.36f;
constexpr float kWalkerHeight = 1.6f;
// The walk and the timer for `arrive()` both take this long; if they differed, the hint would open
// before he is there or some time after.
constexpr float kWalkSeconds = 0.7f;
/// A gate through which he marches falls so fast, and what it brings rises above it by so many pixels.
constexpr float kStormSeconds = 1.1f;
constexpr float kStormSize = 1.5f;
constexpr float kLootSeconds = 1.2f;
constexpr float kLootRises = 90;
/// Before the next gate, of the board's width.
constexpr float kHalt = 0.1f;
/// Of the own flag above a gate that is taken, of the board.
constexpr float kFlagHeight = 0.12f;
/// Of the board, beside the gate that he has won last.
constexpr float kHeroAside = 0.115f;
constexpr float kHeroDown = 0.018f;
/// Of the lights on the road to the next gate.
constexpr float kRoadLight = 0.2f;
constexpr float kBetweenLights = 16;

// `place` must be in the coordinates of the node's parent, since the node's own rectangle is
// carried there first. Rectangles that merely touch share no width or no height and don't count.
bool covers(const Node& node, const Rect& place) {
    const Rect common = node.getTransform().apply(Rect{{}, {}, node.getWidth(), node.getHeight()}).intersection(place);
    return common.width > 0 && common.height > 0;
}

/// Breaks what is too wide at the space nearest to its middle.
std::string breakName(const std::string& name, TextStyle style) {
    // The limit is taken out of the style so that the trial label shows the name's full width on
    // one line.
    const float widest = std::exchange(style.maxWidth, 0);
    style.font = "Name";
    if (Label::create(name, style)->getWidth() <= widest) return name;
    // For "Hall of Bones" the middle is 6, with spaces at 4 and 7. The later one is nearer, 1
    // against 2, so the name becomes "Hall of" over "Bones". At equal distance the later space
    // wins too.
    const size_t middle = name.size() / 2;
    const size_t before = name.rfind(' ', middle);
    const size_t after = name.find(' ', middle);
    if (before == std::string::npos && after == std::string::npos) return name;
    const bool isBefore =
        after == std::string::npos || (before != std::string::npos && middle - before < after - middle);
    // The space itself becomes the line break, and there is just one, so a half can still be wider
    // than the limit.
    std::string broken = name;
    broken[isBefore ? before : after] = '\n';
    return broken;
}

}  // namespace

// The order matters: the ground's transform places the points, and both the hero and `showRun()`
// need those points. False means that the zone is unknown, the layer failed or no gate is left to
// take.
bool CopyMarchLayer::init(const ProfileData& run) {
    const Ref<BaseCopy> zone = rowsOf<BaseCopy>().find(run.id);
    if (zone == nullptr || !Layer::init()) return false;
    m_vecGates = CopyDataCfg::createAll(static_cast<int>(run.id), run.level);
    // With six gates, 0 to 4 are accepted. The other methods read `gate + 1` without asking again,
    // so this check has to come before any of them.
    if (run.gate < 0 || run.gate + 1 >= std::ssize(m_vecGates)) {
        LOG_ERROR("There is no gate %d in zone %lld, difficulty %d", run.gate + 1, run.id, run.level);
        return false;
    }
    // Must be set before `addGround()`, which picks the picture by the zone's id, and before
    // `addHero()`, which looks up who leads.
    m_oRun = run;
    const Page page = uiAddPage(this, {.title = zone->getName(),
                                       .help = Text::HelpOnGates,
                                       .back = {this, &CopyMarchLayer::callBack},
                                       .board = Board::None});
    m_pBoard = page.board->add(Node::create());
    m_pBoard->setContentSize({getWidth(), getHeight() - kPageHead});
    addGround();
    initPoint();
    addHero();
    showRun(run);
    AudioMgr::sharedInstance().musicBgCopyItem();
    // The same handler also runs at the end of a fight, from `goOn()`.
    observe(this, "event_refresh_by_force", &CopyMarchLayer::refresh);
    return true;
}

void CopyMarchLayer::addGround() {
    const auto picture = Sprite::create(formatStr("AdrMain/copyground%02d.pvr.ccz", m_oRun.id));
    // Without a picture an empty sprite takes its place, so that the gates still have a ground
    // whose transform they can use.
    m_pGround = m_pBoard->add(picture != nullptr ? picture : Sprite::create(), {.at = m_pBoard->at(0.5f, 0.5f)});
    // An empty ground gets the board's size and keeps its scale, which also spares the division by
    // zero below.
    if (m_pGround->getWidth() <= 0) return m_pGround->setContentSize(m_pBoard->getContentSize());
    // Width and height are stretched separately, so the picture fills the board whatever its
    // proportions. Gates go through the same transform and stay on their spots in the picture.
    m_pGround->setScale(m_pBoard->getWidth() / m_pGround->getWidth(), m_pBoard->getHeight() / m_pGround->getHeight());
    // Where gates stand as in a mirror, the land does too.
    m_pGround->setFlipX(isMirrored(*m_pBoard));
}

void CopyMarchLayer::initPoint() {
    const float step = BMLayout::toUnits(kGateStep);
    for (const Ref<CopyDataCfg>& gate : m_vecGates) {
        // Rows count downwards but heights upwards, hence the subtraction: with a step of 50 units
        // on a picture 800 high, column 3 and row 4 give (150, 600).
        const Point onGround{static_cast<float>(gate->getX()) * step,
                             m_pGround->getHeight() - static_cast<float>(gate->getY()) * step};
        m_vecPoints.push_back(m_pGround->getTransform().apply(onGround));
    }
    // Each leg between two gates has `kBendPieces` pieces on this curve. `getLeg()` and
    // `showSun()` rely on that to get from an index to a leg and back.
    m_vecWay = soften(m_vecPoints);
    m_pPath = m_pBoard->add(Node::create());
    m_pPath->setContentSize(m_pBoard->getContentSize());
    m_pMist = m_pBoard->add(ZoneMist::create(m_pBoard->getContentSize(), getZoneLook(m_oRun.id), m_vecPoints,
                                             static_cast<size_t>(m_oRun.gate) + 1));
    m_pSun = m_pBoard->add(Node::create());
    // All markers begin with the start sign. `showRun()` gives those still ahead their real one,
    // and `showSun()` hides the rest, so the start's marker is never seen.
    for (size_t i = 0; i < m_vecGates.size(); ++i) {
        const auto marker = makeButton({.normal = kStartSign, .pressedOpacity = 153},
                                       {this, [this, i] { callGate(static_cast<int>(i)); }});
        m_vecMarkers.push_back(uiAddButton(m_pBoard, marker, 0, 0));
        // A first place only; `showSun()` shifts each sign up or down from its point.
        m_vecMarkers.back()->setPosition(m_vecPoints[i]);
    }
    m_pBoard->add(createGateLegend(m_vecGates, {0.96f * m_pBoard->getWidth(), BMLayout::toUnits(kLegendHeight)}),
                  {.at = m_pBoard->at(0.5f, kLegendY), .z = kLegendZ});
}

// Null if the sign's picture is missing. With the third of eight gates taken last (index 2), place
// 3 shows its own sign with the rays, 4 to 6 show the locked one, and 7 shows the lord's although
// it is still out of reach.
Ref<Sprite> CopyMarchLayer::createMarker(size_t place) const {
    const auto next = static_cast<size_t>(m_oRun.gate) + 1;
    const bool isLords = place + 1 == m_vecGates.size();
    Ref<Sprite> marker = Sprite::create(isLords        ? "state/lord.png"
                                        : place > next ? "state/locked.png"
                                                       : getGateSign(*m_vecGates[place]));
    if (marker == nullptr) return marker;
    // The rays go behind the face that is added next, which is why the next gate's face is made
    // smaller.
    if (place == next) marker->add(Sprite::create("state/next.png"), {.at = marker->at(0.5f, 0.5f), .z = -1});
    if (const auto face = createFace(*m_vecGates[place])) {
        const Point middle = isLords ? kLordPlace : Point{0.5f, 0.5f};
        const float size = (isLords ? kLordSize : place == next ? kNextBossSize : kBossSize) * marker->getHeight();
        marker->add(face, {.at = marker->at(middle.x, middle.y), .scale = size / face->getHeight()});
        // A face covers nearly the whole locked sign beneath it, so a small lock on top has to
        // tell what the sign no longer can. The lord's sign gets none.
        if (place > next && !isLords)
            marker->add(Sprite::create("state/locked.png"),
                        {.at = marker->at(kGateLockPlace.x, kGateLockPlace.y), .z = 1, .scale = kGateLockSize});
    }
    return marker;
}

// The widest a name's letters may be at this gate without running into its neighbours. It needs
// the markers' heights, so the signs must have been set before for it to match what is shown.
float CopyMarchLayer::getNameRoom(size_t gate) const {
    const float size = m_vecMarkers[gate]->getHeight();
    float room = kWidestName * m_pBoard->getWidth();
    for (const Point& other : m_vecPoints) {
        const Point way = other - m_vecPoints[gate];
        // Leaves out the gate itself, others straight above or below it, and those too high or too
        // low to meet its name.
        if (way.x == 0 || way.y > 0.6f * size || way.y < -size) continue;
        // Beside it stands another name, and below that only a sign.
        const bool isRow = way.y > -0.6f * size;
        // Names are centred, so two in a row may each be as wide as their distance. Towards a sign
        // below, half the name must end where half the sign begins: 120 aside with a sign of 80
        // leaves 2 * 120 - 80 = 160.
        room = std::min(room, isRow ? std::abs(way.x) : 2 * std::abs(way.x) - size);
    }
    // Close signs can make the room tiny or even negative, so it never falls below the narrowest.
    // On a board 600 wide the result lies between 76.8 and 168.
    return kLetters * std::max(room, kNarrowestName * m_pBoard->getWidth());
}

void CopyMarchLayer::addNames() {
    // Size and colour of a plate depend on the last gate taken, so all are made anew whenever that
    // may have changed.
    for (Node* name : m_vecNames) name->removeFromParent();
    m_vecNames.clear();
    const auto now = static_cast<size_t>(m_oRun.gate);
    for (size_t i = 0; i < m_vecGates.size(); ++i) {
        // Where he stands, where he goes, and where it ends.
        const bool matters = i == now || i == now + 1 || i + 1 == m_vecGates.size();
        const TextStyle style{.size = matters ? 25.0f : 20.0f,
                              .color = matters ? kOnBoard.value : kOnBoard.caption,
                              .maxWidth = getNameRoom(i)};
        // The anchor is the middle of the upper edge, so `placeNames()` sets where a plate begins
        // and it grows downwards, with one line or two.
        Node* name = m_pBoard->add(NamePlate::create(breakName(m_vecGates[i]->getName(), style), style),
                                   {.z = kNameZ, .anchor = {0.5f, 1}});
        m_vecNames.push_back(name);
    }
}

// Reads the place and scale of the signs, so it has to run after `showSun()`. The sign where the
// hero stands is hidden by then but still tells where its name belongs.
void CopyMarchLayer::placeNames() {
    for (size_t i = 0; i < m_vecNames.size(); ++i) {
        Node* name = m_vecNames[i];
        const Node* sign = m_vecMarkers[i];
        const auto now = static_cast<size_t>(m_oRun.gate);
        const bool hasFace = i > now && getBoss(*m_vecGates[i]) != nullptr;
        const float down = i == now ? kNameBelowFeet : hasFace ? kNameBelowFace : kNameDown;
        const float below = down * sign->getHeight() * sign->getScaleY();
        const float margin = 0.03f * m_pBoard->getWidth() + name->getWidth() / 2;
        // Keeps plates 3% of the board's width from its sides and 2% of its height from its foot.
        // `std::clamp` needs its lower bound not to exceed the upper, so a plate must not be wider
        // than 94% of the board.
        name->setPosition({std::clamp(m_vecPoints[i].x, margin, m_pBoard->getWidth() - margin),
                           std::max(sign->getPosition().y - below, 0.02f * m_pBoard->getHeight() + name->getHeight())});
    }
}

void CopyMarchLayer::addHero() {
    const Hero* hero = HeroHelper::getHeroById(m_oRun.heroid);
    // The map still opens, with the figure of nobody in his place.
    if (hero == nullptr) LOG_ERROR("Nobody leads the run: hero %lld", m_oRun.heroid);
    m_pHero = m_pBoard->add(Node::create(), {.z = kHeroZ});
    m_pHero->setAnchor({0.5f, 0.5f});
    if (const auto sign = Sprite::create(kStartSign)) m_pHero->setContentSize(sign->getContentSize());
    const std::string picture = hero != nullptr ? getOwnLook(*hero).getLeader() : "figure/nobody.png";
    m_pHero->add(Sprite::create("battle/shadow.png"), {.at = m_pHero->at(0.5f, kFeet), .width = m_pHero->getWidth()});
    // The figure is a child of `m_pHero`, so it can hop and turn while its parent glides to the
    // goal. It is null if the picture is missing, which `walkTo()` checks.
    m_pWalker = m_pHero->add(
        Sprite::create(picture),
        {.at = m_pHero->at(0.5f, kFeet), .anchor = {0.5f, 0}, .height = kWalkerHeight * m_pHero->getHeight()});
}

// Needs a gate after this one, since the direction of the road decides on which side he stands.
Point CopyMarchLayer::getHeroPlace(size_t gate) const {
    const Point stands = m_vecPoints[gate];
    const float ahead = m_vecPoints[gate + 1].x - stands.x;
    // On a board 600 wide this is 69. If the next gate lies 200 to the right, he stands on the
    // right; if it lies only 30 aside, he takes the side towards the board's middle.
    const float aside = kHeroAside * m_pBoard->getWidth();
    // Where the road leads up or down he keeps away from the board's edge.
    const bool isRight = std::abs(ahead) > aside ? ahead > 0 : stands.x < m_pBoard->getWidth() / 2;
    return stands + Point{isRight ? aside : -aside, -kHeroDown * m_pBoard->getHeight()};
}

// Twelve short moves, up and down in turn, fill the same 0.7 seconds as the glide. Each rise is
// taken back by the fall after it, so the figure ends at its old height.
void CopyMarchLayer::walkTo(Point goal) {
    constexpr int kSteps = 6;
    const Point up{0, 0.12f * m_pHero->getHeight()};
    const float step = kWalkSeconds / (2 * kSteps);
    if (m_pWalker != nullptr) {
        m_pWalker->setFlipX(goal.x < m_pHero->getPosition().x);
        m_pWalker->run(repeat(kSteps, sequence(sineOut(moveBy(step, up)), sineIn(moveBy(step, -up)))));
    }
    // This action on `m_pHero` is what `callGate()` looks for to tell that he is on his way.
    m_pHero->run(moveTo(kWalkSeconds, goal));
}

// The order matters: signs need their pictures before `showSun()` measures them, names hang from
// the signs that it has placed, and the arrow comes last because it avoids names, signs and hero.
void CopyMarchLayer::showRun(const ProfileData& run) {
    // A walk still running would carry him off again from the place that he is given below.
    endWalk();
    m_oRun = run;
    const auto gate = static_cast<size_t>(run.gate);
    m_pHero->setPosition(getHeroPlace(gate));
    addNames();
    for (size_t i = gate + 1; i < m_vecMarkers.size(); ++i) m_vecMarkers[i]->setNormal(createMarker(i));
    showSun(gate + 1);
    m_pMist->clear(gate + 1);
    placeNames();
    showWay(gate);
    placeArrow(gate + 1);
}

void CopyMarchLayer::approach() {
    const Point way = m_vecPoints[static_cast<size_t>(m_oRun.gate) + 1] - m_pHero->getPosition();
    // The share of the way that is left before him: on a board 600 wide he halts 60 before the
    // gate, so of 240 he walks three quarters. Nearer than 60 the share is capped at 1 and he
    // stays where he is.
    const float halt = std::min(kHalt * m_pBoard->getWidth() / way.length(), 1.0f);
    walkTo(m_pHero->getPosition() + way * (1 - halt));
    scheduleOnce({this, &CopyMarchLayer::arrive}, kWalkSeconds);
}

// Stops the timer as well as the movement; otherwise `arrive()` could still open a hint or begin a
// fight after the map was redrawn or closed.
void CopyMarchLayer::endWalk() {
    unschedule({this, &CopyMarchLayer::arrive});
    m_pHero->stopAllActions();
}

void CopyMarchLayer::showSun(size_t next) {
    m_pSun->removeAll();
    m_pSun->add(Sprite::create("map/sunlight.png"), {.at = m_vecPoints[next], .scale = kLightScale});
    // For gate 3 the leg begins at index `2 * kBendPieces`. One point more than its pieces is
    // taken below, so that the leg reaches the gate itself. `next` must be at least 1.
    const auto leg = m_vecWay.begin() + static_cast<std::ptrdiff_t>((next - 1) * kBendPieces);
    for (const Point at : walk({leg, leg + kBendPieces + 1}, BMLayout::toUnits(kBetweenLights)))
        m_pSun->add(Sprite::create("map/sunlight.png"), {.at = at, .scale = kRoadLight});
    const std::string flag = formatStr("battle/banner_%d.png", getOwnLivery());
    // Starts from 1, as the start is no gate that was taken and gets no flag.
    for (size_t i = 1; i < next; ++i)
        m_pSun->add(Sprite::create(flag),
                    {.at = m_vecPoints[i], .anchor = {0.1f, 0}, .height = kFlagHeight * m_pBoard->getHeight()});
    for (size_t i = 0; i < m_vecPoints.size(); ++i) {
        // Gates with a boss keep their full size even while locked, so that the face can be
        // recognised.
        const bool matters = i == next || (i > next && getBoss(*m_vecGates[i]) != nullptr);
        m_vecMarkers[i]->setVisible(i >= next);
        const float size = i + 1 == m_vecPoints.size() ? kLordScale : matters ? 1 : kQuietSign;
        m_vecMarkers[i]->setScale(size);
        // For a sign 100 high, a full one hangs 14 lower, the lord's 17.5, and a small one rises
        // by 12.4. The place is reckoned from the gate's point each time, so repeated calls don't
        // add up.
        const float down = (size < 1 ? kQuietSignDown : kSignDown) * size * m_vecMarkers[i]->getHeight();
        m_vecMarkers[i]->setPosition(m_vecPoints[i] - Point{0, down});
    }
}

bool CopyMarchLayer::isOnWay(const Rect& place) const {
    return std::ranges::any_of(m_vecWay, [&place](Point at) { return place.contains(at); });
}

// The nearest point of the curve decides. A step right at a gate counts to the leg that begins
// there, and the very last point gives a number one past the last leg.
size_t CopyMarchLayer::getLeg(Point at) const {
    const auto nearest = std::ranges::min_element(m_vecWay, {}, [at](Point bend) { return (bend - at).length(); });
    return static_cast<size_t>(nearest - m_vecWay.begin()) / kBendPieces;
}

void CopyMarchLayer::showWay(size_t gate) {
    m_pPath->removeAll();
    const Node* road = drawRoad(m_pPath, m_vecPoints, m_vecPoints.size(), kStepSize);
    if (road == nullptr) return;
    // Above each gate the land shows a place, and the road leads on behind it.
    const Rect place{-kHiding.width / 2 * m_pBoard->getWidth(), kHidingUp * m_pBoard->getHeight(),
                     kHiding.width * m_pBoard->getWidth(), kHiding.height * m_pBoard->getHeight()};
    for (const Ref<Node>& step : road->getChildren()) {
        // Steps are placed within the road; this brings them to the coordinates in which the
        // gates' points are given.
        const Point at = road->getTransform().apply(step->getPosition());
        // On a board 600 by 900, a step vanishes if it lies within 54 to either side of a gate and
        // between 27 and 117 above it.
        step->setVisible(std::ranges::none_of(m_vecPoints, [&](Point stop) { return place.contains(at - stop); }));
        const size_t leg = getLeg(at);
        if (leg < gate) continue;
        step->setColor(leg == gate ? kNextSteps : kStepsAhead);
    }
}

// Tries the right, the left and the top of the gate and takes the side where the arrow would hide
// least. Names, signs and hero must already be in place.
void CopyMarchLayer::placeArrow(size_t gate) {
    const Point goal = m_vecPoints[gate];
    const float away = kArrowWay * m_vecMarkers[gate]->getHeight();
    const float room = BMLayout::toUnits(kArrowRoom);
    /// How much it would hide there.
    const auto countHidden = [&](Point side) {
        const Point middle = goal + side * (away + room / 2);
        const Rect place{middle.x - room / 2, middle.y - room / 2, room, room};
        const float top = kLegendY * m_pBoard->getHeight() - room / 2;
        // Off the board or up in the legend costs 100, far more than a usual place: one name, one
        // sign and the road come to 3 * 2 + 1 = 7.
        if (place.x < 0 || place.right() > m_pBoard->getWidth() || place.top() > top) return 100;
        const auto hides = [&place](const Node* other) { return covers(*other, place); };
        // A name, a sign or the hero weighs as much as three times the road, so the arrow would
        // rather lie on the road than on any of them.
        return 3 * static_cast<int>(std::ranges::count_if(m_vecNames, hides) +
                                    std::ranges::count_if(m_vecMarkers, hides) + (hides(m_pHero) ? 1 : 0)) +
               (isOnWay(place) ? 1 : 0);
    };
    constexpr Point kUp{0, 1};
    constexpr Point kSides[] = {{1, 0}, {-1, 0}, kUp};
    // Among equals the first is taken, so the right is preferred to the left and the left to the
    // top.
    const Point side = *std::ranges::min_element(kSides, {}, countHidden);
    // Each `showRun()` places an arrow, so the former one has to go first.
    m_pBoard->remove(m_pArrow);
    m_pArrow = m_pBoard->add(Sprite::create("AdrMain/zhiyinjiantouzuo01.png"),
                             {.at = goal + side * (away + room / 2), .z = kArrowZ});
    if (m_pArrow == nullptr) return;
    // It is painted to the left.
    if (side == kUp) m_pArrow->setRotation(-90);
    // To the right of the gate the picture already points at it; on the left it must be turned,
    // and on a mirrored board the two cases swap. Above the gate the rotation does the work.
    m_pArrow->setFlipX(side != kUp && (side.x < 0) != isMirrored(*m_pBoard));
    const Point back = side * BMLayout::toUnits(12);
    m_pArrow->run(forever(sequence(moveBy(0.5f, back), moveBy(0.5f, -back))));
}

void CopyMarchLayer::refresh() {
    // During a fight the map stays as it was, so that progress doesn't show before the battle
    // does. `goOn()` catches up afterwards.
    if (m_bIsFighting) return;
    const ProfileData& run = CopyRun::sharedInstance()->getCopyData();
    if (run.id == 0) return callBack();
    const bool isSameZone = run.id == m_oRun.id && run.level == m_oRun.level && run.heroid == m_oRun.heroid;
    // Only progress within the same run can be redrawn here; another zone, difficulty or leader
    // needs other gates or another figure.
    isSameZone ? showRun(run) : goOnWithCopies(this);
}

void CopyMarchLayer::callGate(int gate) {
    if (gate != m_oRun.gate + 1) return showWarning(TranslateUI(Text::TakeMarkedGateFirst));
    // He is on his way.
    if (!m_pHero->hasActions()) approach();
}

void CopyMarchLayer::arrive() {
    // The player may read something else.
    if (!isTouchEnabled()) return;
    const Ref<CopyDataCfg>& next = m_vecGates[static_cast<size_t>(m_oRun.gate) + 1];
    const auto& teams = CopyRun::sharedInstance()->getTeams();
    // Stays empty while no teams are known; then there is no marching through and the hint opens
    // without a forecast.
    std::optional<Forecast> forecast;
    if (!teams.empty()) forecast = foresee(describeMyself(HeroHelper::getHeroById(m_oRun.heroid), teams), *next);
    m_bMarchesThrough = marchesThrough(*next, forecast);
    if (m_bMarchesThrough) return attack();
    // When the hint closes he returns beside the last gate taken, so the next tap begins from the
    // usual place.
    const auto stepBack = [this] { m_pHero->setPosition(getHeroPlace(static_cast<size_t>(m_oRun.gate))); };
    const int treasure = countTreasure(m_oRun.isOpenDialog && next == m_vecGates.back());
    openScreen(CopyHintLayer::create(next, treasure, forecast, {this, &CopyMarchLayer::attack}),
               {.in = this, .closed = {this, stepBack}});
}

// A gate without a boss that the forecast says will fall is attacked without a hint. With no
// forecast the player is asked.
bool CopyMarchLayer::marchesThrough(const CopyDataCfg& gate, const std::optional<Forecast>& forecast) const {
    return getBoss(gate) == nullptr && forecast && forecast->isWon();
}

// The flag holds back `refresh()`, and the modal curtain keeps taps from the map. Both last until
// `goOn()`, or until the layer closes because the answer was no use.
void CopyMarchLayer::attack() {
    m_bIsFighting = true;
    m_pCurtain = add(Layer::create(), {.z = kCurtainZ});
    m_pCurtain->setModal(true);
    m_pCurtain->setTouchEnabled(true);
    CopyRun::sharedInstance()->attack({this, &CopyMarchLayer::respStartAction});
}

void CopyMarchLayer::respStartAction(int status, const GateFight& fight) {
    // Success without a gate is treated as a failure too, since everything after this reads
    // `m_oFight.gate`.
    if (status != iSUCCESS || fight.gate == nullptr) {
        alertRespInfo(status == iSUCCESS ? kUselessAnswer : status);
        return callBack();
    }
    m_oFight = fight;
    // The flag is cleared whatever the answer, so it can't carry over to a later fight. The
    // forecast doesn't decide here: a lost fight, or the last gate, goes the longer way with
    // battle and report.
    if (std::exchange(m_bMarchesThrough, false) && fight.hasWon && !fight.isLast) return storm();
    // Whoever comes again has heard it.
    static auto& heard = ofSession<std::set<std::pair<int64_t, int>>>();
    // The set remembers zone and gate but not the difficulty, so a talk heard on one difficulty
    // isn't repeated on another. Where dialogs are off, nothing is entered.
    if (!m_oRun.isOpenDialog || !heard.emplace(m_oRun.id, fight.gate->getGate()).second) return playBattleRep();
    const auto soldiers = fight.teams.empty() ? std::pair<int, int>() : fight.teams.front();
    openScreen(CopyDialogLayer::create(fight.gate, HeroHelper::getHeroById(m_oRun.heroid), soldiers),
               {.in = this, .z = kCurtainZ, .closed = {this, &CopyMarchLayer::playBattleRep}});
}

void CopyMarchLayer::storm() {
    // No stars are counted, because the last gate never gets here.
    const GateGain gain = getGateGain(*m_oFight.gate, true, 0);
    // The gate's own number serves as its index among the points.
    const Point gate = m_vecPoints[static_cast<size_t>(m_oFight.gate->getGate())];
    if (Sprite* battle = m_pBoard->add(createBattle(), {.at = gate, .z = kHeroZ})) {
        battle->setScale(kStormSize * battle->getScaleX());
        battle->run(sequence(delay(kStormSeconds), removeSelf()));
    }
    float down = 0;
    using Loot = std::pair<const char*, int64_t>;
    for (const auto& [sign, amount] : {Loot{"emblem/coin.png", gain.coins}, {"emblem/soul.png", m_oFight.souls}}) {
        // Without this an empty gain would still take up a line; as it is, souls move up to the
        // first place when there are no coins.
        if (amount <= 0) continue;
        const Ref<NamePlate> loot = NamePlate::create("+" + res2str(amount), {.size = 32, .color = kOnBoard.good});
        loot->setSign(sign);
        loot->setPassesOpacity(true);
        loot->setOpacity(0);
        // Hidden until the gate has fallen, then shown within 0.1 seconds. While it rises for 1.2
        // seconds it stays clear for 0.72 and fades over the other 0.48, so both end together.
        loot->run(sequence(delay(kStormSeconds), fadeIn(0.1f),
                           together(sineOut(moveBy(kLootSeconds, {0, BMLayout::toUnits(kLootRises)})),
                                    sequence(delay(0.6f * kLootSeconds), fadeOut(0.4f * kLootSeconds))),
                           removeSelf()));
        m_pBoard->add(loot, {.at = gate - Point{0, down}, .z = kArrowZ});
        down += 1.3f * loot->getHeight();
    }
    // Starts as the battle sign vanishes; the loot goes on rising while he already walks to the
    // next gate.
    scheduleOnce({this, &CopyMarchLayer::marchOn}, kStormSeconds);
}

void CopyMarchLayer::playBattleRep() {
    // Takes the teams from the answer, so the battle shows those who fought in it.
    const Challenger me = describeMyself(HeroHelper::getHeroById(m_oRun.heroid), m_oFight.teams);
    ReplayOrder order{.battle = makeGateBattle(me, *m_oFight.gate),
                      .isReport = false,
                      .music = &AudioMgr::musicBgCopyItem,
                      .look = getZoneLook(m_oRun.id),
                      .place = getGatePicture(*m_oFight.gate)};
    // The outcome comes from the answer, and the report takes the same flag, so the two agree.
    decideGateBattle(order.battle, m_oFight.hasWon);
    const ScreenOptions options{.in = this, .z = kCurtainZ, .closed = {this, &CopyMarchLayer::callAttCopyEnd}};
    // If the replay can't open, nothing would ever close it, and the curtain would stay. The
    // report then follows at once.
    if (openScreen("BattleRepLayer", order, options) == nullptr) callAttCopyEnd();
}

void CopyMarchLayer::callAttCopyEnd() {
    const CopyDataCfg& gate = *m_oFight.gate;
    const bool hasPassed = m_oFight.hasWon && m_oFight.isLast;
    Hero* hero = HeroHelper::getHeroById(m_oRun.heroid);
    // Stars count towards the gain only when the last gate has fallen and the zone is passed.
    const GateGain gain = getGateGain(gate, m_oFight.hasWon, hasPassed ? m_oFight.stars : 0);
    const Challenger men = describeMyself(hero, m_oFight.teams);
    // `nextStar` is how many more coins one further star would have brought: after two stars, the
    // gain with three less the gain with two. Advice is looked for only after a defeat.
    const ChallengeResult result{
        .end = hasPassed         ? ChallengeResult::Passed
               : m_oFight.hasWon ? ChallengeResult::Won
                                 : ChallengeResult::Failed,
        .place = gate.getName(),
        .coins = gain.coins,
        .souls = m_oFight.hasWon ? m_oFight.souls : 0,
        .experience = gain.experience,
        .stars = m_oFight.stars,
        .nextStar = getGateGain(gate, true, m_oFight.stars + 1).coins - gain.coins,
        .hero = hero != nullptr ? hero->getNewId() : 0,
        .land = getZoneLook(m_oRun.id),
        .men = foresee(men, gate),
        .advice = m_oFight.hasWon ? std::vector<Advice>() : findAdvice(Ref<Hero>(hero), men, gate)};
    openScreen(ChallengeReport::create(result), {.in = this, .z = kCurtainZ, .closed = {this, &CopyMarchLayer::goOn}});
}

void CopyMarchLayer::goOn() {
    // Has to come before `refresh()`, which returns at once while the flag is set.
    m_bIsFighting = false;
    remove(m_pCurtain);
    if (!m_oFight.hasWon || m_oFight.isLast) return goOnWithCopies(this);
    refresh();
}

void CopyMarchLayer::marchOn() {
    // Kept aside because `goOn()` may replace `m_oRun` with the new progress.
    const int taken = m_oRun.gate;
    goOn();
    // One tap is enough for all that fall on his way.
    if (m_oRun.gate > taken) approach();
}

void CopyMarchLayer::callBack() {
    // Before the layer closes, so that `arrive()` isn't called on a map that is going away.
    endWalk();
    closeScreen(this, ExitDirection::Right);
    funcRecoveryMusicBg();
}
