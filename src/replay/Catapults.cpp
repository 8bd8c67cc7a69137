/*
 * Puts up to two engines behind their side's men and lets them throw stones at the other side.
 * init places the pictures and keeps them in m_vecEngines, shoot spreads the throws over time and
 * takes the engines in turn, and throwStone jerks one engine, sends a stone along a bow and raises
 * dust where it lands. The goals are places as the struck side sees them, which Ground turns into
 * points of this node.
 */
#include "replay/Catapults.h"

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "replay/Arms.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Effects.h"

namespace {

/// As their side sees them.
constexpr Point kOfEngines[] = {{-196, 556}, {-326, 540}};
/// Beside men who stand as far away.
constexpr float kBeside = 1.8f;

}  // namespace

bool Catapults::init(const Throng& side, BattleSide which, const Ground& ground) {
    m_eSide = which;
    m_oGround = ground;
    const int looks = getLooks(side.team.roleName, side.engines, side.colours);
    for (const Point place : kOfEngines) {
        // A greater y stands farther back, so its negative as z draws that engine behind the
        // nearer one.
        Sprite* engine = add(Sprite::create(Fighter::getPicture(looks, Fighter::kStands)),
                             {.at = ground.at(which, place),
                              .z = -toInt(place.y),
                              .anchor = Fighter::kFeet,
                              .scale = Ground::toUnits(kBeside * ground.getSize(place.y) * BMLayout::factor().value)});
        // Without a picture the list just stays shorter, which shoot allows for.
        if (engine == nullptr) return true;
        engine->setFlipX(which == BattleSide::Defence);
        engine->setColor(seenFrom(side.light, place.y / 2));
        m_vecEngines.push_back(engine);
    }
    return true;
}

void Catapults::shoot() {
    constexpr int kStones = 4;
    constexpr float kBetween = 0.45f;
    if (m_vecEngines.empty()) return;
    for (int i = 0; i < kStones; ++i) {
        // With two engines the turns are 0, 1, 0, 1 after 0, 0.45, 0.9 and 1.35 seconds. The empty
        // list is turned away above, for a remainder by nought is undefined.
        const auto shoot = [this, i] { throwStone(static_cast<size_t>(i) % m_vecEngines.size()); };
        run(sequence(delay(kBetween * static_cast<float>(i)), call({this, shoot})));
    }
}

void Catapults::throwStone(size_t engine) {
    constexpr float kFlies = 0.8f;
    constexpr float kKicks = 0.1f;
    constexpr float kSize = 40;
    // The engine's index picks its goal, so this needs as many entries as kOfEngines.
    constexpr Point kGoals[] = {{-250, 470}, {-330, 410}};
    Sprite& thrower = *m_vecEngines[engine];
    const float lean = forward(m_eSide, 6);
    thrower.run(sequence(rotateTo(kKicks, lean), rotateTo(2 * kKicks, 0)));
    const Point from = thrower.getPosition() + Point{0, 0.6f * thrower.getHeight() * thrower.getScaleY()};
    const Point goal = m_oGround.at(other(m_eSide), kGoals[engine]);
    const Point up{0, Ground::toUnits(190)};
    Sprite* stone = add(Sprite::create("field/boulder.png"), {.at = from, .z = 1, .height = Ground::toUnits(kSize)});
    if (stone == nullptr) return;
    const auto land = [this, goal] {
        add(makeEffect({.animation = m_oGround.dust, .secondsPerFrame = 0.1f}),
            {.at = goal, .z = 1, .anchor = {0.5f, 0.16f}, .scale = 1.2f});
    };
    stone->run(sequence(together(curveTo(kFlies, {from + up, goal + up, goal}), rotateBy(kFlies, 400)),
                        call({this, land}), removeSelf()));
}
