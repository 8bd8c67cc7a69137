/*
 * Rolls catapults in from their side's edge, keeps them loading, and lets them throw stones at the
 * other side until they are overturned or roll away. Each engine starts its loading loop once it
 * has arrived. The flying stones belong to the battery and not to an engine, so clearing an
 * engine's children leaves them in the air. The list holds plain pointers to children of this
 * node, which therefore must stay its children as long as it is used.
 */
#include "replay/Battery.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "replay/Fighter.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

namespace {

constexpr const char* kStone = "field/boulder.png";
/// Of a stone, and of an engine beside a man.
constexpr float kStoneSize = 60;
constexpr float kBesideMen = 1.15f;
/// As their side sees them.
constexpr Point kInRow[] = {{-184, 40}, {-378, 40}};
/// From there to the edge.
constexpr float kToTheEdge = 420;

}  // namespace

bool Battery::init(BattleSide side, const Ground& ground, int looks, Color light) {
    constexpr float kComes = 0.45f;
    m_eSide = side;
    m_oGround = ground;
    for (const Point place : kInRow) {
        const float size = Ground::toUnits(kBesideMen * ground.getSize(place.y) * BMLayout::factor().value);
        Sprite* engine = add(Sprite::create(Fighter::getPicture(looks, Fighter::kStands)),
                             {.at = ground.at(side, place - Point{kToTheEdge, 0}),
                              .z = -toInt(place.y),
                              .anchor = Fighter::kFeet,
                              .scale = size});
        // A missing picture is no failure: the list stays empty, and the later calls find no
        // engine to move or to throw from.
        if (engine == nullptr) return true;
        engine->setFlipX(side == BattleSide::Defence);
        engine->setColor(light);
        engine->run(
            sequence(sineOut(moveTo(kComes, ground.at(side, place))), call({this, [this, engine] { load(*engine); }})));
        m_vecEngines.push_back(engine);
    }
    return true;
}

void Battery::load(Sprite& engine) {
    constexpr float kLifts = 0.55f;
    constexpr float kRests = 0.35f;
    constexpr float kLeans = 4;
    const Point ground = engine.at(0.16f, 0.1f);
    const Point sling = engine.at(0.34f, 0.72f);
    // The sprite's flip doesn't move the places of its children, so they are mirrored by hand: in
    // a picture 200 wide, 32 becomes 168.
    const auto mirrored = [&](Point place) {
        return m_eSide == BattleSide::Defence ? Point{engine.getWidth() - place.x, place.y} : place;
    };
    Sprite* stone = engine.add(Sprite::create(kStone), {.at = mirrored(ground), .z = 1, .height = kStoneSize});
    if (stone == nullptr) return;
    stone->run(
        forever(sequence(sineInOut(moveTo(kLifts, mirrored(sling))), delay(kRests), moveTo(0, mirrored(ground)))));
    // Lifting and resting take 0.9 seconds here as they do for the stone, so both loops stay in
    // step.
    engine.run(forever(sequence(rotateTo(kLifts, forward(m_eSide, -kLeans)), rotateTo(kRests, 0))));
}

void Battery::shoot() {
    constexpr int kStones = 8;
    AudioMgr::sharedInstance().musicShots();
    // The engines take turns, and the check for an empty list also keeps the remainder from
    // dividing by zero.
    for (int i = 0; i < kStones && !m_vecEngines.empty(); ++i)
        throwStone(*m_vecEngines[static_cast<size_t>(i) % m_vecEngines.size()], i);
}

void Battery::throwStone(Sprite& engine, int number) {
    constexpr float kBetween = 0.06f;
    constexpr Point kGoal{-230, 90};
    constexpr Point kSpread{130, 110};
    const Point from = engine.getPosition() + Point{0, 0.7f * engine.getHeight() * engine.getScaleY()};
    // The shifted index keeps both offsets from being the same: stone 1 gets 7/9 across and -1 up,
    // and so aims at about (-129, -20).
    const Point goal =
        m_oGround.at(other(m_eSide), kGoal + Point{scatter(number) * kSpread.x, scatter(number + 3) * kSpread.y});
    const Point up{0, Ground::toUnits(280)};
    Sprite* stone = add(Sprite::create(kStone), {.at = from, .z = 1, .height = Ground::toUnits(kStoneSize)});
    if (stone == nullptr) return;
    // Stones are all made at once, and each stays hidden until its turn: the last one waits 0.42
    // seconds and lands at 1.02.
    stone->setVisible(false);
    const auto land = [this, goal] {
        add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.1f}),
            {.at = goal, .z = 1, .anchor = {0.5f, 0.16f}, .scale = 1.8f});
    };
    stone->run(sequence(delay(kBetween * static_cast<float>(number)), ::show(),
                        together(curveTo(kFlies, {from + up, goal + up, goal}), rotateBy(kFlies, 400)),
                        call({this, land}), removeSelf()));
}

void Battery::overturn() {
    constexpr float kTips = 0.35f;
    constexpr float kLies = 1.2f;
    for (Sprite* engine : m_vecEngines) {
        // Ends the loading loop, or the arrival that would still start it; the stone being loaded
        // goes with the children.
        engine->stopAllActions();
        engine->removeAll();
        engine->run(sequence(sineIn(rotateTo(kTips, forward(m_eSide, -80))), delay(kLies), fadeOut(kTips)));
    }
}

void Battery::leave() {
    constexpr float kRolls = 0.8f;
    for (Sprite* engine : m_vecEngines) {
        engine->stopAllActions();
        engine->removeAll();
        // They are hidden but not removed, so the pointers in the list remain valid.
        engine->run(sequence(sineIn(moveBy(kRolls, {forward(m_eSide, -Ground::toUnits(kToTheEdge)), 0})), hide()));
    }
}
