/*
 * Makes parts of a picture sway, flicker and blink by shifting its texels over a grid. The
 * constructor turns the texture's stirs into things in pixels; at the first moving frame cut sorts
 * the grid into resting strips and moving squares. From then on draw shows the strips, lets move
 * work out a shift for the squares' corners, has drawMoved show them, and puts lids, birds, snow,
 * glitter and sails on top. Time comes from one clock that pass drives, and places in the picture
 * count downwards from its upper left corner.
 */
#include "engine/render/Stirring.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>
#include <numbers>
#include <utility>

#include "engine/render/Eyelid.h"
#include "engine/render/Pictures.h"
#include "engine/render/Renderer.h"

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
/// In units of the screen.
constexpr float kSquare = 16;
/// Beyond a thing the picture comes to rest within so much of its size.
constexpr float kMargin = 0.18f;
/// So many different pictures a second are enough.
constexpr int64_t kShortest = 41'667;
/// Where the processor paints them, half as many.
constexpr int64_t kShortestPainted = 2 * kShortest;
/// Frames are late that take longer. Quiet screens show every fourth one while another program has the focus.
constexpr int64_t kLate = 50'000;
/// What drifts is so many seconds on its way and back.
constexpr float kDrift = 28;
constexpr float kWander = 7;
/// Of a picture that nothing shines through.
constexpr float kAll = 0.99f;
/// Who takes one pose after the other has no time to stir. Then all begins softly.
constexpr float kPose = 0.8f;
constexpr float kAwakening = 1.5f;

// One clock that the stirrings share; only pass moves it on.
int64_t& clockOfStirs() {
    static int64_t passed = 0;
    return passed;
}

float smooth(float share) {
    const float within = std::clamp(share, 0.0f, 1.0f);
    return within * within * (3 - 2 * within);
}

/// So many times in a loop of four seconds.
float wave(float times, float seconds, float late = 0) {
    // Being late is counted in shares of a turn: 0.25 lags by a quarter. Whole times close the
    // loop after four seconds; with times at 1 the crest comes after one second.
    return std::sin(kTurn * (times * seconds / 4 - late));
}

/// From 1 within two limits to 0 as far beyond them as told.
float within(float at, float low, float high, float margin) {
    // With low at 10 and a margin of 4, a place at 10 counts 1, at 8 a half and at 6 nothing.
    return smooth(1 + (at - low) / margin) * smooth(1 + (high - at) / margin);
}

/// How far a place lies on the way from the root to the far end, from 0 to 1.
float along(float at, float root, float low, float high) {
    // The far end is the edge farther from the root. With the root at 2 between 0 and 10 that is
    // 10, so 6 lies halfway, and what is on the root's other side stays at 0. A place with a size
    // keeps the divisor from being 0.
    const float end = root - low > high - root ? low : high;
    return std::clamp((at - root) / (end - root), 0.0f, 1.0f);
}

/// How high the head is of a figure that stands there.
float headOf(const Rect& place) {
    return place.width / 2.3f;
}

/// Somebody who stands shifts his weight from one foot to the other and back.
constexpr float kShifts = 7;
/// So long he looks the same way, and so he goes on to the next.
constexpr float kLooks = 2.6f;
// The two equal ways in a row make one long look; after the last it goes on with the first.
constexpr std::array kWays{0.0f, 0.9f, 0.9f, 0.0f, -1.0f, -0.3f, 1.0f};
constexpr float kTurns = 0.6f;

/// Which way somebody looks, from -1 to 1.
float lookAt(float seconds) {
    // After 2.3 seconds 0.3 of the first look are left, half of the time for a turn, so he is
    // halfway from 0 to 0.9. The seconds must not be negative, as the number becomes an index.
    const float times = seconds / kLooks;
    const auto number = static_cast<size_t>(times);
    const float way = kWays[number % kWays.size()];
    const float next = kWays[(number + 1) % kWays.size()];
    return way + (next - way) * smooth(1 - (1 - (times - std::floor(times))) * kLooks / kTurns);
}

/// How far an arm is raised: twice in a row, and then it rests a little.
float raiseAt(float seconds) {
    // It swings once a second, while the slower wave takes the swing down to 0.3 of its width and
    // up again.
    return (0.3f + 0.7f * smooth(0.5f + wave(1, seconds))) * wave(4, seconds);
}

// 0 until 0.8 seconds, a half at 1.55 and 1 from 2.3 on.
float awakeAt(float seconds) {
    return smooth((seconds - kPose) / kAwakening);
}

/// It moves nothing of the picture itself.
bool isDrawnOver(Stir::Kind kind) {
    using enum Stir::Kind;
    // shareOf gives these 0, so they don't pull the grid along.
    return kind == Glitter || kind == Sails || kind == Eye || kind == Birds || kind == Snow;
}

std::array<Point, 4> cornersOf(const Rect& square) {
    return {square.origin(), {square.right(), square.y}, {square.right(), square.top()}, {square.x, square.top()}};
}

}  // namespace

void Stirring::pass(int64_t microseconds) {
    // A late frame adds nothing at all, so the motion stands still for a moment instead of
    // jumping.
    if (microseconds < kLate) clockOfStirs() += microseconds;
}

std::shared_ptr<Stirring> Stirring::of(const Texture& texture) {
    return texture.getBitmap().stirs.empty() ? nullptr : std::make_shared<Stirring>(texture);
}

// A picture whose visible part is narrower than 0.99 of its width counts as cut out. Such a one
// may move farther, as there is no background to drag along.
Stirring::Stirring(const Texture& texture)
    : m_bIsCutOut(texture.getVisible().width < kAll * static_cast<float>(texture.getPixelsWide())),
      m_fUnit(texture.getPixelsPerUnit()) {
    const Size size{static_cast<float>(texture.getPixelsWide()), static_cast<float>(texture.getPixelsHigh())};
    const Affine toPixels{size.width, 0, 0, size.height, 0, 0};
    // The root gives a thing a head start in seconds, within the loop of four: at 0.5 and 0.5 it
    // is 30 modulo 4, which is 2.
    for (const Stir& stir : texture.getBitmap().stirs) {
        // Neighbours don't move as one.
        const float ahead = std::fmod(37 * stir.root.x + 23 * stir.root.y, 4.0f);
        const Rect place = toPixels.apply(stir.place);
        const Size more = place.size() * kMargin;
        const Rect reach{place.x - more.width, place.y - more.height, place.width + 2 * more.width,
                         place.height + 2 * more.height};
        m_vecThings.push_back({stir.kind, place, toPixels.apply(stir.root), toPixels.apply(stir.end), reach, ahead});
        // It joins only with figures that stand earlier in the list, for later ones aren't in
        // m_vecThings yet.
        if (stir.kind == Stir::Kind::Eye || stir.kind == Stir::Kind::Arm) join(m_vecThings.back());
    }
    // With a single figure on a cut out picture, the whole picture moves with him.
    if (m_bIsCutOut && std::ranges::count(m_vecThings, Stir::Kind::Figure, &Thing::kind) == 1) {
        Thing& figure = *std::ranges::find(m_vecThings, Stir::Kind::Figure, &Thing::kind);
        figure.isAlone = true;
        figure.reach = {0, 0, size.width, size.height};
    }
    const bool hasSails = std::ranges::count(m_vecThings, Stir::Kind::Sails, &Thing::kind) > 0;
    if (hasSails) m_pSails = pictures().texture("stirs/sails.png");
}

void Stirring::join(Thing& part) const {
    float nearest = 0;
    for (const Thing& figure : m_vecThings) {
        const float far = (figure.root - part.root).length();
        // A head height of 0 means that no figure was found yet, so the first one is taken
        // whatever its distance.
        if (figure.kind != Stir::Kind::Figure || (part.headHigh > 0 && far >= nearest)) continue;
        nearest = far;
        part.head = figure.root;
        part.headHigh = headOf(figure.place);
        // The same head start keeps eye and arm in time with the body.
        part.ahead = figure.ahead;
    }
    // Without a figure the size of the head is derived from the part itself, as raised divides by
    // it.
    if (part.headHigh <= 0) part.headHigh = 0.4f * (part.end - part.root).length();
    if (part.kind != Stir::Kind::Arm) return;
    // As far to the side as raised lets the pull fade: 0.6 heads in full and 0.6 more.
    const float more = 1.2f * part.headHigh;
    part.reach = {part.place.x - more, part.place.y - more, part.place.width + 2 * more, part.place.height + 2 * more};
}

bool Stirring::stirs(const Rect& square) const {
    const auto reaches = [&](const Thing& thing) {
        const Rect common = thing.reach.intersection(square);
        return common.width > 0 && common.height > 0;
    };
    if (std::ranges::none_of(m_vecThings, reaches)) return false;
    const std::array corners = cornersOf(square);
    // Arms are tested by their full pull, without the time, since raiseAt can be near 0 at a
    // chosen moment.
    const auto isRaised = [&](const Thing& thing) {
        return thing.kind == Stir::Kind::Arm &&
               std::ranges::any_of(corners, [&](Point at) { return raised(thing, at) != Point{}; });
    };
    if (std::ranges::any_of(m_vecThings, isRaised)) return true;
    const auto moves = [&](float seconds) {
        return std::ranges::any_of(corners, [&](Point at) { return moved(at, seconds) != Point{}; });
    };
    // One moment alone could catch a wave as it passes 0, so three are tried.
    return std::ranges::any_of(std::array{0.3f, 1.6f, 2.7f}, moves);
}

void Stirring::cut(Size texture) {
    // At 2 pixels a unit the squares are 32 pixels wide; the last ones end at the texture's edge.
    const float step = kSquare * m_fUnit;
    for (float y = 0; y < texture.height; y += step) {
        Rect strip{0, y, 0, std::min(step, texture.height - y)};
        for (float x = 0; x < texture.width; x += step) {
            const Rect square{x, y, std::min(step, texture.width - x), strip.height};
            // A resting square lengthens the strip; a moving one ends it and starts the next to
            // its right.
            if (!stirs(square)) {
                strip.width = square.right() - strip.x;
                continue;
            }
            addRest(strip);
            strip = {square.right(), y, 0, strip.height};
            // Neighbouring squares repeat their common corners. Both copies get the same shift
            // from the same place, so no gap opens between them.
            const int first = static_cast<int>(m_vecCorners.size());
            std::ranges::copy(cornersOf(square), std::back_inserter(m_vecCorners));
            m_vecIndices.insert(m_vecIndices.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
        }
        addRest(strip);
    }
}

void Stirring::addRest(const Rect& strip) {
    if (strip.width <= 0) return;
    // Strips of equal width, one below the other, grow into one rectangle: 0 to 32 and 32 to 64
    // become 0 to 64, one quad instead of two.
    const auto above = std::ranges::find_if(m_vecRest, [&strip](const Rect& rest) {
        return rest.x == strip.x && rest.width == strip.width && rest.top() == strip.y;
    });
    if (above != m_vecRest.end()) {
        above->height = strip.top() - above->y;
    } else {
        m_vecRest.push_back(strip);
    }
}

float Stirring::shareOf(const Thing& thing, Point at) const {
    const Rect& place = thing.place;
    if (isDrawnOver(thing.kind) || !thing.reach.contains(at)) return 0;
    // What he holds keeps its shape.
    if (thing.isAlone) return 1;
    if (thing.kind == Stir::Kind::Figure) {
        // Head and hat, and below them all that is as broad as the shoulders.
        const float head = headOf(place);
        // Counted in heads from the middle of the head, with 1 being one head lower.
        const Point from = (at - thing.root) / head;
        const float above = within(from.x, -0.55f, 0.55f, 0.4f) * within(from.y, -0.9f, 0.8f, 0.4f);
        const float below = within(from.x, -0.95f, 0.95f, 0.4f) * within(from.y, 0.8f, place.height / head, 0.3f);
        // The larger of the two, so where they overlap it doesn't add up to more than 1.
        return std::max(above, below);
    }
    if (thing.kind == Stir::Kind::Flame) {
        // It is narrow, and what it burns on rests.
        const float middle = place.x + place.width / 2;
        // A flame 100 wide and high counts in full from 20 to 80 across, and from 25 below its
        // upper edge down to its foot; 5 below that edge it is 0.
        return within(at.x, middle - 0.3f * place.width, middle + 0.3f * place.width, 0.3f * place.width) *
               within(at.y, place.y + 0.25f * place.height, place.top(), 0.2f * place.height);
    }
    if (thing.kind == Stir::Kind::Rest || thing.kind == Stir::Kind::Drift || thing.kind == Stir::Kind::Beams) {
        // What rests does so from its edges on, and a cloud fades towards its own.
        const float margin = thing.kind == Stir::Kind::Rest ? 8 * m_fUnit : 0.2f * place.width;
        const float inside = thing.kind == Stir::Kind::Rest ? 0 : margin;
        // A cloud 100 wide counts in full from 20 to 80 and not at all at its edges, while what
        // rests starts to fade only outside its place.
        return within(at.x, place.x + inside, place.right() - inside, margin) *
               within(at.y, place.y + inside, place.top() - inside, margin);
    }
    const Size margin = place.size() * kMargin;
    return within(at.x, place.x, place.right(), margin.width) * within(at.y, place.y, place.top(), margin.height);
}

Point Stirring::moved(const Thing& thing, Point at, float seconds) const {
    const Rect& place = thing.place;
    // Both are 0 at the root and 1 at the far edge, so what is held there stays put.
    const float across = along(at.x, thing.root.x, place.x, place.right());
    const float down = along(at.y, thing.root.y, place.y, place.top());
    // Large things don't move more than one likes to look at.
    const auto reach = [&](float share, float size, float most) { return std::min(share * size, most * m_fUnit); };
    switch (thing.kind) {
        case Stir::Kind::Flag:
            // The wave comes later the farther it is from the pole, so ripples run outwards.
            return {reach(0.04f, place.width, 6) * across * wave(2, seconds, across),
                    reach(0.12f, place.height, 13) * across * wave(3, seconds, 1.1f * across)};
        case Stir::Kind::Cloth:
            return {reach(0.1f, place.width, 9) * down * wave(2, seconds, 0.7f * down), 0};
        case Stir::Kind::Flame:
            return {reach(0.13f, place.width, 8) * down * wave(5, seconds, 0.9f * down),
                    reach(0.1f, place.height, 9) * down * (wave(7, seconds) + 0.6f * wave(4, seconds))};
        case Stir::Kind::Smoke:
            return {reach(0.1f, place.width, 10) * down * wave(1, seconds, down), 0};
        case Stir::Kind::Drift:
            return {reach(0.05f, place.width, 6) * std::sin(kTurn * seconds / kDrift), 0};
        case Stir::Kind::Water:
            // The place itself delays the wave, with 56 units from crest to crest, and the
            // movement grows from 0.8 units at the root to 2.8 at the far edge.
            return {(0.8f + 2 * down) * m_fUnit * wave(2, seconds, at.y / (56 * m_fUnit)),
                    0.8f * m_fUnit * wave(1, seconds, at.x / (90 * m_fUnit))};
        case Stir::Kind::Lamp:
            return {reach(0.05f, place.height, 4) * down * wave(1, seconds), 0};
        case Stir::Kind::Beams: {
            const Point from = at - thing.root;
            // The way across the ray, times a small angle, stands for a turn around the root: 100
            // away from it that is 4 at most.
            return Point{-from.y, from.x} * (0.04f * std::sin(kTurn * seconds / kWander));
        }
        case Stir::Kind::Figure:
            return movedBy(headOf(place), at - thing.root, seconds);
        case Stir::Kind::Glitter:
        case Stir::Kind::Sails:
        case Stir::Kind::Rest:
        case Stir::Kind::Birds:
        case Stir::Kind::Snow:
        case Stir::Kind::Eye:
        case Stir::Kind::Arm:
            // Rest shifts nothing, yet its share still counts: it pulls the shift of what is
            // behind it towards 0.
            break;
    }
    return {};
}

Point Stirring::raised(const Thing& arm, Point at) const {
    if (!arm.reach.contains(at)) return {};
    const Point whole = arm.end - arm.root;
    const float length = whole.length();
    // This needs a root and an end that differ, which readStirs sees to.
    const Point ahead = whole * (1 / length);
    const Point from = at - arm.root;
    const float along = from.x * ahead.x + from.y * ahead.y;
    const float beside = from.x * ahead.y - from.y * ahead.x;
    const float head = arm.headHigh;
    // The shoulder holds it, and the face keeps out of it.
    const Point toFace = (at - arm.head) * (1 / head);
    const float face = within(toFace.x, -0.4f, 0.4f, 0.35f) * within(toFace.y, -0.6f, 0.6f, 0.35f);
    // From 0 at the shoulder it grows to 1 at 1.1 heads along the arm, and it fades beyond the
    // tip, to the sides and near the face.
    const float share = smooth(along / (1.1f * head)) * within(along, 0, 1.05f * length, 0.7f * head) *
                        within(beside, -0.6f * head, 0.6f * head, 0.6f * head) * (1 - face);
    // An angle, held down so that the tip doesn't go too far: in a cut out picture an arm of 400
    // units gets 30 / 400 = 0.075, and one of 200 gets 0.1.
    const float most = m_bIsCutOut ? std::min(0.1f, 30 * m_fUnit / length) : std::min(0.06f, 14 * m_fUnit / length);
    return Point{-from.y, from.x} * (most * share);
}

Point Stirring::movedBy(float head, Point from, float seconds) const {
    const Point at = from / head;
    // Head and shoulders rise together, and the belly lets them.
    const float rise = std::min(0.03f * head, 3 * m_fUnit) * smooth(1.7f - 0.85f * at.y) * (1 + wave(1, seconds));
    // Nobody bends much of what stands behind him.
    const float most = (m_bIsCutOut ? 14 : 7) * m_fUnit;
    // He leans from 4.5 heads below his own: nothing moves there, half as much at 2.25, and all of
    // it at the head.
    const float lean = std::min((m_bIsCutOut ? 0.13f : 0.1f) * head, most) * std::clamp(1 - at.y / 4.5f, 0.0f, 2.0f);
    // The face turns within its outline, and nods a little on its way.
    const float face =
        std::min(0.08f * head, 7 * m_fUnit) * within(at.x, -0.1f, 0.1f, 0.4f) * within(at.y, -0.1f, 0.15f, 0.4f);
    const float look = lookAt(seconds);
    // Up is less here, so the rise is taken off; the nod is the same whichever way he looks.
    return {lean * std::sin(kTurn * seconds / kShifts) + face * look, 0.3f * face * std::abs(look) - rise};
}

Point Stirring::moved(Point at, float seconds) const {
    using enum Stir::Kind;
    // The list runs from back to front. A later thing with a share of 0.25 and a shift of 8 turns
    // a sum of 4 into 4 * 0.75 + 8 * 0.25 = 5.
    Point sum;
    bool isFar = true;
    for (const Thing& thing : m_vecThings) {
        // An arm adds its swing to the sum instead of covering it, so it also goes along with the
        // body before it in the list.
        if (thing.kind == Arm) sum += raised(thing, at) * raiseAt(seconds + thing.ahead);
        const float share = thing.kind == Arm ? 0 : shareOf(thing, at);
        if (share <= 0 || (thing.kind == Rest && !isFar)) continue;
        // Once something near has its share in a place, a later Rest no longer stills it.
        isFar = isFar && (thing.kind == Drift || thing.kind == Water || thing.kind == Beams || thing.kind == Rest);
        // What stands nearer hides what is behind it.
        sum = sum * (1 - share) + moved(thing, at, seconds + thing.ahead) * share;
    }
    // Nobody sees smaller steps, and what takes none need not be painted again.
    const float step = 0.25f * m_fUnit;
    // Rounding also makes tiny shifts an exact zero, which stirs compares with.
    return {std::round(sum.x / step) * step, std::round(sum.y / step) * step};
}

void Stirring::drawSails(Renderer& renderer, const Thing& thing, const Look& look, const Affine& toNode,
                         float seconds) const {
    constexpr float kSeconds = 14;
    const float turn = 0.5f + kTurn * seconds / kSeconds;
    // Their picture has a small margin.
    const float size = 1.04f * thing.place.width / static_cast<float>(m_pSails->getPixelsWide());
    const Affine turned{size * std::cos(turn), size * std::sin(turn), -size * std::sin(turn),
                        size * std::cos(turn), thing.root.x,          thing.root.y};
    const float half = static_cast<float>(m_pSails->getPixelsWide()) / 2;
    // Read from right to left: from the sails' picture to pixels of the texture, on to the sprite
    // and then to the world.
    renderer.quad(*m_pSails, {0, 0, 2 * half, 2 * half}, {-half, -half, 2 * half, 2 * half},
                  look.toWorld.around(toNode).around(turned), look.tint, look.blend);
}

void Stirring::blink(Renderer& renderer, Texture& texture, const Thing& eye, const Look& look, const Affine& toNode,
                     float seconds) const {
    const float shut = shutAt(seconds + eye.ahead);
    const Rect shown = toNode.inverse().apply(look.target);
    // Below a lid that is shone through, one would see the eye.
    const Point middle = (eye.root + eye.end) * 0.5f;
    // A sprite can show several pieces of the picture; the one with the middle of the eye draws
    // the lid.
    if (shut <= 0 || look.tint.alpha < 255 || !shown.contains(middle)) return;
    const Eyelid lid(eye.root, eye.end, eye.place);
    const Affine place = look.toWorld.around(toNode);
    const Point with = moved(middle, seconds) * awakeAt(seconds);
    std::vector<Vertex> corners;
    // The corners go from open to shut while the texels stay those of the open lid, so this bit of
    // the picture is stretched over the eye.
    for (size_t i = 0; i < lid.open.size(); ++i)
        corners.push_back(
            {place.apply(lid.open[i] + (lid.shut[i] - lid.open[i]) * shut + with), lid.open[i], look.tint});
    renderer.triangles(&texture, corners, lid.indices, look.blend);
}

void Stirring::drawBirds(Renderer& renderer, const Thing& sky, const Affine& toWorld, float seconds) const {
    constexpr float kFlight = 15;
    constexpr float kPause = 4;
    constexpr int kBirds = 5;
    // Runs from 0 to 19 / 15. At 1 the first bird is 1.2 widths on and out of the place, and the
    // pause gives the others time to follow.
    const float flown = std::fmod(seconds + sky.ahead, kFlight + kPause) / kFlight;
    const Rect& place = sky.place;
    std::vector<Vertex> corners;
    std::vector<int> indices;
    for (int i = 0; i < kBirds; ++i) {
        // They follow the first one on both sides.
        const auto number = static_cast<float>(i);
        const Point behind = Point{-24 * number, (i % 2 == 0 ? 9 : -11) * number} * m_fUnit;
        const Point at =
            place.origin() + behind + Point{1.2f * flown * place.width, (0.7f - 0.4f * flown) * place.height};
        // They fade over 20 units at the sides, and behind things other than clouds and beams.
        float seen = within(at.x, place.x + 20 * m_fUnit, place.right() - 20 * m_fUnit, 20 * m_fUnit);
        for (const Thing& thing : m_vecThings)
            if (thing.kind != Stir::Kind::Drift && thing.kind != Stir::Kind::Beams) seen *= 1 - shareOf(thing, at);
        if (seen <= 0.05f) continue;
        const float size = (9 + 2 * std::sin(3 * number)) * m_fUnit;
        // They beat their wings for a while, and then they glide.
        const float beat = wave(9, seconds, 0.3f * number) * smooth(0.6f + wave(1, seconds, 0.13f * number));
        const ColorAlpha color{38, 44, 78, static_cast<uint8_t>(210 * seen)};
        const auto put = [&](float x, float y) {
            corners.push_back({toWorld.apply(at + Point{x, y} * size), {}, color});
        };
        const int first = static_cast<int>(corners.size());
        put(0, -0.08f);
        put(0, 0.14f);
        for (const float side : {-1.0f, 1.0f}) {
            put(0.5f * side, -0.22f - 0.3f * beat);
            put(0.45f * side, -0.06f - 0.26f * beat);
            put(side, -0.1f - 0.8f * beat);
        }
        // A bird has eight corners, two for the body and three for either wing, and a wing takes
        // three triangles.
        for (const int wing : {first + 2, first + 5})
            indices.insert(indices.end(),
                           {first, first + 1, wing, first + 1, wing + 1, wing, wing, wing + 1, wing + 2});
    }
    if (!indices.empty()) renderer.triangles(nullptr, corners, indices, Blend::Normal);
}

void Stirring::drawSnow(Renderer& renderer, const Thing& air, const Affine& toWorld, float seconds) const {
    constexpr int kFlakes = 130;
    constexpr int kCorners = 6;
    const Rect& place = air.place;
    std::vector<Vertex> corners;
    std::vector<int> indices;
    for (int i = 0; i < kFlakes; ++i) {
        const auto number = static_cast<float>(i);
        // The same for a flake at any time, so nothing is stored between frames: flake 3 with
        // 0.618 gives 1.854, and so 0.854.
        const auto scattered = [number](float by) { return std::fmod(by * number, 1.0f); };
        // The nearer ones are larger, and fall faster.
        const float near = 0.35f + 0.65f * scattered(0.414f);
        const float fallen = std::fmod(scattered(0.731f) + 0.13f * near * seconds, 1.0f);
        const float swings = 12 * near * m_fUnit * wave(1, seconds, scattered(0.271f));
        const Point at{place.x + std::fmod(scattered(0.618f) + 0.12f * fallen, 1.0f) * place.width + swings,
                       place.y + fallen * place.height};
        // It fades out at both ends, so the leap from the bottom back to the top isn't seen.
        const float seen = within(fallen, 0.05f, 0.95f, 0.05f) * awakeAt(seconds);
        const ColorAlpha middle{255, 255, 255, static_cast<uint8_t>((130 + 120 * near) * seen)};
        const int first = static_cast<int>(corners.size());
        corners.push_back({toWorld.apply(at), {}, middle});
        for (int corner = 0; corner < kCorners; ++corner) {
            const float angle = kTurn * static_cast<float>(corner) / kCorners;
            const Point out = Point{std::cos(angle), std::sin(angle)} * (5 * near * near * m_fUnit + m_fUnit);
            corners.push_back({toWorld.apply(at + out), {}, {255, 255, 255, 0}});
            indices.insert(indices.end(), {first, first + 1 + corner, first + 1 + (corner + 1) % kCorners});
        }
    }
    renderer.triangles(nullptr, corners, indices, Blend::Normal);
}

void Stirring::sparkle(Renderer& renderer, const Thing& thing, const Affine& toWorld, float seconds) const {
    constexpr float kSeconds = 1.6f;
    const float times = (seconds + thing.ahead) / kSeconds;
    // Each time it is another place.
    const float number = std::floor(times);
    const auto anywhere = [number](float by) { return 0.15f + 0.7f * std::abs(std::fmod(by * number, 1.0f)); };
    const Point middle =
        thing.place.origin() + Point{anywhere(0.618f) * thing.place.width, anywhere(0.414f) * thing.place.height};
    // Bright in the first half of the 1.6 seconds and dark in the second, so the place changes
    // unseen.
    const float bright = std::max(0.0f, std::sin(kTurn * (times - number)));
    if (bright <= 0) return;
    const float size = std::clamp(0.12f * thing.place.height, 5 * m_fUnit, 14 * m_fUnit) * bright;
    constexpr int kTips = 4;
    std::vector<Vertex> corners{{toWorld.apply(middle), {}, {255, 250, 225, static_cast<uint8_t>(230 * bright)}}};
    std::vector<int> indices;
    for (int i = 0; i < 2 * kTips; ++i) {
        const float angle = kTurn * static_cast<float>(i) / (2 * kTips);
        // Long and short corners by turns make a star with four tips.
        const float far = i % 2 == 0 ? size : 0.16f * size;
        corners.push_back(
            {toWorld.apply(middle + Point{std::cos(angle), std::sin(angle)} * far), {}, {255, 240, 200, 0}});
        indices.insert(indices.end(), {0, i + 1, (i + 1) % (2 * kTips) + 1});
    }
    renderer.triangles(nullptr, corners, indices, Blend::Add);
}

void Stirring::drawRest(Renderer& renderer, Texture& texture, const Look& look, const Affine& toNode) const {
    const Rect opaque = texture.getOpaque();
    // What moves hides what was there, unless something shines through.
    if (look.tint.alpha == 255 && look.blend == Blend::Normal && opaque.width > kAll && opaque.height > kAll)
        return renderer.turnedQuad(texture, look.texels, look.target, look.toWorld, look.tint, look.blend);
    const Rect shown = toNode.inverse().apply(look.target);
    for (const Rect& rest : m_vecRest) {
        const Rect part = rest.intersection(shown);
        if (part.width <= 0 || part.height <= 0) continue;
        renderer.turnedQuad(texture, cornersOf(part), part, look.toWorld.around(toNode), look.tint, look.blend);
    }
}

void Stirring::move(float seconds) {
    // Pieces of one sprite ask for the same moment, and the first has done the work. The shifts
    // stay in the order of m_vecCorners, by which drawMoved reads them.
    if (std::exchange(m_fMoved, seconds) == seconds) return;
    const float awake = awakeAt(seconds);
    m_vecMoved.clear();
    for (const Point& corner : m_vecCorners) m_vecMoved.push_back(moved(corner, seconds) * awake);
}

void Stirring::drawMoved(Renderer& renderer, Texture& texture, const Look& look, const Affine& toNode) const {
    const Rect shown = toNode.inverse().apply(look.target);
    const Affine place = look.toWorld.around(toNode);
    std::vector<Vertex> corners;
    corners.reserve(m_vecCorners.size());
    for (size_t i = 0; i < m_vecCorners.size(); ++i) {
        // Corners outside the piece are drawn to its edge, and squares wholly outside shrink to
        // nothing.
        const Point at{std::clamp(m_vecCorners[i].x, shown.x, shown.right()),
                       std::clamp(m_vecCorners[i].y, shown.y, shown.top())};
        // The grid stays in place and its texels go the other way: for a shift of 3 to the right
        // it shows what lies 3 to the left. So it goes on fitting the strips around it.
        corners.push_back({place.apply(at), at - m_vecMoved[i], look.tint});
    }
    renderer.triangles(&texture, corners, m_vecIndices, look.blend);
}

bool Stirring::draw(Renderer& renderer, Texture& texture, const Look& look) {
    // This also keeps the start from being set before the picture is first in sight.
    if (!renderer.isInSight(look.target, look.toWorld)) return false;
    if (m_lStart < 0) m_lStart = clockOfStirs();
    const int64_t shortest = renderer.isSoftware() ? kShortestPainted : kShortest;
    // Time goes in steps: 100,000 microseconds become 2 * 41,667 = 83,334. Within a step move has
    // nothing new to work out.
    const int64_t passed = (clockOfStirs() - m_lStart) / shortest * shortest;
    const float seconds = static_cast<float>(passed) / 1e6f;
    const bool isAtRest = seconds <= kPose;
    // The sprite then draws the plain picture itself. With sails it goes on, as they turn from the
    // start.
    if (isAtRest && m_pSails == nullptr) return false;
    const auto& [texels, target, toWorld, tint, blend] = look;
    // Sprite units for a texel: 50 units that show the texels 100 to 200 give 0.5, and -0.5 when
    // flipped.
    const Point size{target.width / (texels[1].x - texels[0].x), target.height / (texels[3].y - texels[0].y)};
    // Leads from pixels of the texture to the sprite; texels[0] lands on the target's origin.
    const Affine toNode{size.x, 0, 0, size.y, target.x - texels[0].x * size.x, target.y - texels[0].y * size.y};
    // Once the grid is cut, its squares are in one list or the other, so this isn't done again.
    if (!isAtRest && m_vecRest.empty() && m_vecCorners.empty())
        cut({static_cast<float>(texture.getPixelsWide()), static_cast<float>(texture.getPixelsHigh())});
    if (isAtRest) {
        renderer.turnedQuad(texture, texels, target, toWorld, tint, blend);
    } else {
        drawRest(renderer, texture, look, toNode);
    }
    renderer.decorate(true);
    if (!isAtRest) {
        move(seconds);
        drawMoved(renderer, texture, look, toNode);
    }
    // These lie over the moved picture, in the order of the list.
    for (const Thing& thing : m_vecThings) {
        if (thing.kind == Stir::Kind::Eye && !isAtRest) blink(renderer, texture, thing, look, toNode, seconds);
        if (thing.kind == Stir::Kind::Birds && !isAtRest) drawBirds(renderer, thing, toWorld.around(toNode), seconds);
        if (thing.kind == Stir::Kind::Snow && !isAtRest) drawSnow(renderer, thing, toWorld.around(toNode), seconds);
        if (thing.kind == Stir::Kind::Glitter) sparkle(renderer, thing, toWorld.around(toNode), seconds);
        if (thing.kind == Stir::Kind::Sails && m_pSails != nullptr) drawSails(renderer, thing, look, toNode, seconds);
    }
    renderer.decorate(false);
    return true;
}
