/*
 * Shows marches on a map: the rider with his flag, the followers behind him, the route ahead and
 * the sign at its end. Where a march stands is not stored but worked out by findStand() from the
 * server's clock, its beginning and its speed, so figures, route and arrival agree. Walk and
 * WalkBehind ask it at each step and place their nodes accordingly. The true place lies on the
 * path, while SeenWay gives the place along the bends where the picture is drawn. A march without
 * a stand is over or can't move, and most functions here then give null or do nothing.
 */
#include "uikit/maps/Marches.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/GameTerms.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/SeenWay.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

/// The leg of its way that a march is on.
struct Stand {
    /// Its end, in the path.
    size_t leg;
    // In cells, on the straight path and not on its bends.
    Point coord;
    int64_t millisOnLeg;
};

int64_t getLegMillis(const MarchWay& way, size_t leg) {
    const double length = (way.path[leg] - way.path[leg - 1]).length();
    // Three cells at a ratio of 2 and a speed of 3 take 3 * 2 * 1000 / 3 = 2000 milliseconds. The
    // speed must not be 0, which the callers check.
    return static_cast<int64_t>(length * VarMgr::sm_fMarchingRatio * 1000 / way.speed);
}

std::optional<Stand> findStand(const MarchWay& way) {
    if (way.speed < 1) return std::nullopt;
    // Before its beginning, a march stands at the start of its path.
    int64_t passed = std::max<int64_t>(0, getMillisServer() - way.millisBegin);
    for (size_t leg = 1; leg < way.path.size(); ++leg) {
        const int64_t millis = getLegMillis(way, leg);
        // A leg without length is skipped, since its share would be 0 divided by 0. With legs of
        // 4000 and 2000 milliseconds, 5000 passed leave 1000 for the second: half of it.
        if (millis > 0 && passed <= millis) {
            const float share = static_cast<float>(passed) / static_cast<float>(millis);
            return Stand{leg, way.path[leg - 1] + (way.path[leg] - way.path[leg - 1]) * share, passed};
        }
        passed -= millis;
    }
    // The last leg is behind him, or the path has fewer than two points.
    return std::nullopt;
}

/// Of the arrow above a place, in pixels.
constexpr float kHop = 20;

/// How many cells of its path lie behind him.
float getPassed(const MarchWay& way, const Stand& stand) {
    float passed = (stand.coord - way.path[stand.leg - 1]).length();
    for (size_t leg = 1; leg < stand.leg; ++leg) passed += (way.path[leg] - way.path[leg - 1]).length();
    return passed;
}

const char* getDirection(Point way) {
    // Rows grow downwards, so a positive y is "d". Only an exact 0 counts as straight, and no way
    // at all gives "r". The letters end the name of an animation, so their order matters.
    if (way.y == 0) return way.x < 0 ? "l" : "r";
    if (way.x == 0) return way.y < 0 ? "u" : "d";
    if (way.y > 0) return way.x < 0 ? "ld" : "dr";
    return way.x < 0 ? "ul" : "ru";
}

Ref<Animation> getAnimation(const char* kind, Point from, Point to) {
    return getSheetAnimation(std::string(kind) + getDirection(to - from));
}

/// Shows a sprite as it is at this moment of its march.
class Walk final : public Motion {
public:
    // The way is kept as a reference and has to outlive this motion; walk() passes the copy that
    // its action holds.
    Walk(Sprite& sprite, const MarchWay& way, const Stride& look, bool moves)
        : m_oSprite(sprite), m_oWay(way), m_oSeen(way.path, way.bends), m_oLook(look), m_bMoves(moves) {}

    int64_t advance(int64_t, const Course& course) override {
        // The time that has passed since the last step is ignored. After a pause the figure is at
        // once where the clock has it.
        const std::optional<Stand> stand = findStand(m_oWay);
        if (m_bMoves) {
            // Without a stand he is put at the very end, so that the last step doesn't leave him
            // just short of it.
            const Point coord = stand ? stand->coord : m_oWay.path.back();
            m_oSprite.setPosition(m_oWay.toPosition(coord, BMLayout::factor().value));
            stepAside(coord, stand ? m_oSeen.find(getPassed(m_oWay, *stand)).place : m_oSeen.getBends().back());
        }
        if (stand) show(*stand);
        // 0 ends the action, and what follows it in a sequence begins. A march that is already
        // over still lasts beyond its first instant.
        return stand || course.isFirstInstant ? kGoesOn : 0;
    }

private:
    /// He still is where the server has him; only his picture lies elsewhere.
    void stepAside(Point coord, Point seen) {
        const float factor = BMLayout::factor().value;
        const Point shift = m_oWay.toPosition(seen, factor) - m_oWay.toPosition(coord, factor);
        const Size size = m_oSprite.getContentSize() * m_oSprite.getScale();
        // Moving the anchor one way draws the picture the other way. For a sprite 40 wide that
        // should appear 10 farther right, the anchor goes from 0.5 to 0.25. The sprite needs a
        // size for this, so sendMarch() gives it a frame first.
        m_oSprite.setAnchor({0.5f - shift.x / size.width, 0.5f - shift.y / size.height});
    }
    /// Where the way bends softly it turns by eighths.
    Point findHeading(const Stand& stand) const {
        if (m_oWay.bends.empty()) return m_oWay.path[stand.leg] - m_oWay.path[stand.leg - 1];
        const size_t next = m_oSeen.find(getPassed(m_oWay, stand)).next;
        const Point line = m_oSeen.getBends()[next] - m_oSeen.getBends()[next - 1];
        const auto turn = [length = line.length()](float part) {
            constexpr float kStraight = 0.25f;
            // A part below a quarter of the length counts as none. A line of (4, 0.5) thus heads
            // to (1, 0), straight right, and one of (3, 2) to (1, 1), the diagonal.
            return std::abs(part) < kStraight * length ? 0 : std::copysign(1.0f, part);
        };
        return {turn(line.x), turn(line.y)};
    }
    void show(const Stand& stand) {
        const Point heading = findHeading(stand);
        // The look is asked only when the heading changes. It gets a way from the origin, as only
        // the difference counts.
        if (std::exchange(m_oHeading, heading) != heading) m_pAnimation = m_oLook({}, heading);
        if (m_pAnimation == nullptr) return;
        // The time on the leg picks the frame: 2.5 seconds into an animation of 0.8 show it at
        // 0.1.
        const float seconds = std::fmod(static_cast<float>(stand.millisOnLeg) / 1000, m_pAnimation->getDuration());
        const Ref<SpriteFrame>& frame = m_pAnimation->frameAt(seconds);
        if (frame != m_oSprite.getFrame()) m_oSprite.setFrame(frame);
    }

    Sprite& m_oSprite;
    const MarchWay& m_oWay;
    SeenWay m_oSeen;
    Stride m_oLook;
    Ref<Animation> m_pAnimation;
    Point m_oHeading;
    bool m_bMoves;
};

// Follows a march at a fixed distance, counted in cells of its path. It hides its node until the
// march has come farther than that, and again once the march is over. It never ends by itself, so
// somebody else has to remove the node.
class WalkBehind final : public Motion {
public:
    WalkBehind(Node& man, const MarchWay& way, float cells)
        : m_oMan(man), m_oWay(way), m_oSeen(way.path, way.bends), m_fCells(cells) {}

    int64_t advance(int64_t, const Course&) override {
        const std::optional<Stand> stand = findStand(m_oWay);
        const float passed = stand ? getPassed(m_oWay, *stand) - m_fCells : 0;
        m_oMan.setVisible(passed > 0);
        if (passed <= 0) return kGoesOn;
        const auto [place, next] = m_oSeen.find(passed);
        m_oMan.setPosition(m_oWay.toPosition(place, BMLayout::factor().value));
        const float heading = m_oSeen.getBends()[next].x - m_oSeen.getBends()[next - 1].x;
        // He is mirrored while he heads left. This sets both scales, so any other scale of the
        // node is lost.
        m_oMan.setScale(heading < 0 ? -1 : 1, 1);
        return kGoesOn;
    }

private:
    Node& m_oMan;
    const MarchWay& m_oWay;
    SeenWay m_oSeen;
    float m_fCells;
};

Ref<Action> walk(const MarchWay& way, const Stride& look, bool moves) {
    // A march that is over gets no action, so callers have to expect null.
    if (!findStand(way)) return nullptr;
    return makeAction(Action::kEndless, [way, look, moves](Node& node) {
        // The node must be a sprite; the cast throws for any other.
        return std::make_unique<Walk>(dynamic_cast<Sprite&>(node), way, look, moves);
    });
}

}  // namespace

Ref<Animation> getAnimHero(Point from, Point to) {
    return getAnimation("anim_hero_", from, to);
}
Ref<Animation> getAnimFlag(Point from, Point to) {
    return getAnimation("anim_flag_", from, to);
}

int64_t getArrival(const MarchWay& way) {
    int64_t end = way.millisBegin;
    // The same legs as in findStand(), so the sum is the moment at which the figure stops. Without
    // speed it is the beginning itself.
    for (size_t leg = 1; way.speed > 0 && leg < way.path.size(); ++leg) end += getLegMillis(way, leg);
    return end;
}

void tellOfMarch(const std::string& who, const std::string& goal, const MarchWay& way) {
    // Whole seconds, with the rest cut off, and 0 once he should have arrived.
    const int64_t left = std::max<int64_t>(0, getArrival(way) - getMillisServer()) / 1000;
    showToast(formatStr(TranslateUI(Text::RidesTo), who, goal, getDuration(left)));
}

void addRouteSegments(Node& map, const MarchWay& way) {
    const std::optional<Stand> stand = findStand(way);
    const Ref<Texture> picture = pictures().texture("BattleMap/pathnode.png");
    if (!stand || picture == nullptr) return;
    // A segment can be longer than the picture, and its texture rectangle then reaches past the
    // edge.
    picture->setRepeating(true);
    const Size size = picture->getSize();
    const float factor = BMLayout::factor().value;
    float passed = 0;
    const SeenWay seen(way.path, way.bends);
    // Only the way still ahead is drawn, as it is at this moment; the segments don't shorten while
    // he rides on.
    auto [from, next] = seen.find(getPassed(way, *stand));
    for (; next < seen.getBends().size(); ++next) {
        const Point to = seen.getBends()[next];
        const Point line = way.toPosition(to, factor) - way.toPosition(from, factor);
        // It is placed by its middle, halfway between both ends, and turned around it.
        auto* segment = map.add(Sprite::create(picture), {.at = way.toPosition((from + to) / 2, factor)});
        // It goes on with the picture where the one before it ends.
        segment->setTextureRect({std::fmod(passed, size.width), 0, line.length(), size.height});
        segment->setRotation(-std::atan2(line.y, line.x) * 180 / std::numbers::pi_v<float>);
        passed += line.length();
        from = to;
    }
}

Ref<Node> createPointer() {
    const Ref<Sprite> arrow = Sprite::create("march/goal.png");
    if (arrow == nullptr) return nullptr;
    const Point up{0, BMLayout::toUnits(kHop)};
    auto pointer = Node::create();
    // The hop is part of the height, so the arrow stays inside its node all the time.
    pointer->setContentSize({arrow->getWidth(), arrow->getHeight() + up.y});
    pointer->add(arrow, {.at = pointer->at(0.5f, 0) + up, .anchor = {0.5f, 0}});
    arrow->setDecoration(true);
    // It starts at the top, falls faster and faster, and rises slower and slower.
    arrow->run(forever(sequence(sineIn(moveBy(0.4f, -up)), sineOut(moveBy(0.4f, up)))));
    return pointer;
}

Ref<Node> createRoute(const MarchWay& way) {
    if (!findStand(way)) return nullptr;
    auto route = Node::create();
    addRouteSegments(*route, way);
    // They ride as far as its gate; the sign lies on the place itself.
    const Point end = way.toPosition(way.path.back(), BMLayout::factor().value);
    // Without its picture there is no cross, and the route is shown all the same.
    if (auto* cross = route->add(Sprite::create("BattleMap/cross.png"), {.at = end, .z = 1, .scale = 0.5f})) {
        cross->run(forever(sequence(scaleTo(0.5f, 0.55f), scaleTo(0.5f, 0.45f))));
    }
    return route;
}

Ref<Action> getActions(const MarchWay& way, const Stride& look) {
    return walk(way, look, true);
}
// For a flag that hangs on the figure: it only changes its frames, as its parent already carries
// it along.
Ref<Action> getActions_(const MarchWay& way) {
    return walk(way, getAnimFlag, false);
}

Ref<Action> walkBehind(const MarchWay& way, float cells) {
    return makeAction(Action::kEndless,
                      [way, cells](Node& man) { return std::make_unique<WalkBehind>(man, way, cells); });
}

bool sendMarch(Sprite& figure, const MarchWay& way, const Stride& look, const Callback<Node*>& arrived) {
    const std::optional<Stand> stand = findStand(way);
    // Any heading does here; the look only has to prove that its pictures are there. On failure
    // the figure is left untouched.
    const Ref<Animation> first = look({}, {});
    if (!stand || first == nullptr) return false;
    figure.setFrame(first->getFrames().front());
    figure.setPosition(way.toPosition(stand->coord, BMLayout::factor().value));
    // They go so slowly that fewer frames do when nothing else moves.
    figure.setDecoration(true);
    // The callback comes before the removal, so the figure is still on the map when it is told.
    figure.run(sequence(getActions(way, look), call(arrived), removeSelf()));
    return true;
}

bool sendMarch(Sprite& figure, const MarchWay& way, Color flag, const Callback<Node*>& arrived) {
    if (!sendMarch(figure, way, getAnimHero, arrived)) return false;
    // The banner starts without a picture and gets one from its action. The middle of the figure
    // is known only now that the call above has given it a frame.
    auto* banner = figure.add(Sprite::create(), {.at = figure.at(0.5f, 0.5f)});
    banner->setColor(flag);
    banner->run(getActions_(way));
    return true;
}

Ref<Sprite> createMarch(const MarchWay& way, Color flag, const Callback<Node*>& arrived) {
    auto figure = Sprite::create();
    // If the march is over or lacks its pictures, the new sprite is dropped again.
    return sendMarch(*figure, way, flag, arrived) ? figure : nullptr;
}

Ref<Sprite> createBattle() {
    Ref<Sprite> battle = createAnimated("anim_gong_cheng");
    if (battle == nullptr) return nullptr;
    battle->setAnchor(VarMgr::sm_oPtAnchorOfAnimBattling);
    battle->setScale(VarMgr::sm_fScaleOfAnimBattling);
    return battle;
}
