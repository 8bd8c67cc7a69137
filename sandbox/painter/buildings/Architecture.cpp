/*
 * Puts together buildings, market goods and plants from a few simple solids, and paints them.
 * Callers give places in the plot's own axes: x along the long side, near out of that side, and
 * up. The basic shapes send those places through Plot::at, which applies the lie and the turn, and
 * add solids to the Diorama that the Plot refers to; that is why const methods can still change
 * the picture. Larger pieces are stacked from these shapes, with Hall giving the measures that
 * walls, roof, beams and windows share. Nothing is painted until stand hands the filled Diorama to
 * paintWorks, so build lays the ground first, then fills, then paints.
 */
#include "sandbox/painter/buildings/Architecture.h"

#include "sandbox/painter/buildings/Works.h"

#include <algorithm>
#include <cmath>

using diorama::Adding;
using diorama::kGilt;
using diorama::Part;

namespace architecture {

namespace {

/// So far along a wall that looks to a side, out of it and up.
Place beside(Side side, float along, float out, float up) {
    // The gable's case is the long side turned by a quarter: out becomes x, and along runs against
    // near. So 3 along and 1 out is {3, 1} on the long side, but {1, -3} on the gable.
    return side == Side::Long ? Place{along, out, up} : Place{out, -along, up};
}

}  // namespace

Point getPlotMiddle(const Brush& brush) {
    return {50, brush.getEye() ? 88.0f : 74.0f};
}

// Does nothing where the brush has no ground. The ellipse is centred where stand puts the building
// by default, and is much flatter, 7 instead of 23, when the brush already has an eye.
void wornGround(Brush& brush) {
    if (!brush.hasGround()) return;
    brush.ellipse(getPlotMiddle(brush), 50, brush.getEye() ? 7 : 23).fillOut(0xc8a468, 0xb89458, 0.75f, 0);
}

void standBefore(Brush& brush, const Rect& place, const std::function<void()>& paint) {
    // A scene that has set its eye keeps it, so that buildings within it share one view.
    if (brush.getEye()) return paint();
    // The shorter side sets the measure: for a place of 100 by 60 it is 60, which puts the eye 24
    // from the top's edge, at half the width, with 120 as its second value.
    const float size = std::min(place.width, place.height);
    brush.seenFrom({{place.x + place.width / 2, place.top() - 0.4f * size}, 2 * size}, paint);
}

void stand(Brush& brush, const diorama::Diorama& art, float size, Point middle) {
    // Chosen so that the middle stays put at any size. With size 2 and a middle of {50, 74} the
    // corner is {-50, -74}, and the middle lands at -50 + 2 * 50 = 50 and -74 + 2 * 74 = 74 again.
    const Point corner = middle - middle * size;
    brush.within({corner.x, corner.y, 100 * size, 100 * size}, [&] { paintWorks(brush, art, kPlotTurn, middle); });
}

Place Hall::on(Side side, float along, float up) const {
    // Solids are centred on their foot, so a wall lies half the hall's size away from it: half of
    // near for the long side, half of x for the gable.
    return foot + beside(side, along, (side == Side::Long ? size.near : size.x) / 2, up);
}

Place Plot::at(Place place) const {
    // The lie swaps the axes before the turn. This is a mirroring, not a rotation, so what stood
    // to the right on a side comes to stand to the left.
    if (m_eLie == Lie::GableSide) std::swap(place.x, place.near);
    return diorama::turned(place, kPlotTurn);
}

// Across and deep are the shares of x and near that are left at the top: 1 and 1 make a box, a
// single 0 a ridge, two zeros a point.
void Plot::block(Place foot, Place size, const Matter& matter, float across, float deep) const {
    // Only the foot passes through at(), so the size and the taper must be swapped here to match
    // it.
    if (m_eLie == Lie::GableSide) {
        std::swap(size.x, size.near);
        std::swap(across, deep);
    }
    m_oArt.block(at(foot), size, matter, kPlotTurn, across, deep);
}

// Thick and thin are the radii at the two ends. Being round, it needs no swap for the lie; turning
// both ends is enough.
void Plot::round(Place from, float thick, Place to, float thin, const Matter& matter) const {
    m_oArt.round(at(from), thick, at(to), thin, matter);
}

void Plot::post(Place foot, float thick, float height, const Matter& matter) const {
    round(foot, thick, foot + Place{0, 0, height}, thick, matter);
}

void Plot::cone(Place foot, float thick, float height, const Matter& matter) const {
    round(foot, thick, foot + Place{0, 0, height}, 0.05f, matter);
}

void Plot::ball(Place middle, float radius, const Matter& matter) const {
    m_oArt.ball(at(middle), {radius, radius, radius}, matter);
}

// Size is given as broad, thick, high, as seen by someone facing the side. The plate is centred on
// its foot, so only half of its thickness stands out of a wall.
void Plot::plate(Place foot, Side side, Place size, const Matter& matter) const {
    block(foot, side == Side::Long ? size : Place{size.near, size.x, size.up}, matter);
}

// Unlike a plate, it starts at its middle and stands out by its full thickness. To lie flush with
// a plate it therefore needs half the plate's number, as the arches of windows and doors do.
void Plot::disc(Place middle, Side side, float radius, float thick, const Matter& matter) const {
    round(middle, radius, middle + beside(side, 0, thick, 0), radius, matter);
}

void Plot::raise(const Hall& hall, const Matter& walls, const Matter& roof) const {
    const auto& [foot, size, rise] = hall;
    const Place top = foot + Place{0, 0, size.up};
    block(foot, {size.x + 1.2f, size.near + 1.2f, 2.4f}, kFoundation);
    block(foot, size, walls);
    block(top - Place{0, 0, 1.4f}, {size.x + 0.9f, size.near + 0.9f, 1.4f}, kTrim);
    // Its gables hold the roof; a floor lies between them.
    constexpr float kThick = 1.4f;
    // Each gable is a thin block that narrows to a ridge. Its middle is moved in by half its
    // thickness, so that its outer face is flush with the wall: for a length of 30 it lies at 14.3
    // and ends at 15.
    for (const float end : {-0.5f, 0.5f})
        block(top + Place{end * (size.x - kThick), 0, 0}, {kThick, size.near, rise}, walls, 1, 0);
    block(top, {size.x - kThick, size.near - kThick, 0.4f}, kOak);
    slopes(hall, roof);
}

void Plot::slopes(const Hall& hall, const Matter& roof) const {
    const Adding adding(m_oArt, Part::Roof);
    // They reach a little beyond the walls.
    constexpr float kEaves = 1.8f;
    const float half = hall.size.near / 2;
    const float length = hall.size.x / 2 + kEaves;
    const Place ridge = hall.foot + Place{0, 0, hall.size.up + hall.rise + 0.5f};
    for (const float side : {-1.0f, 1.0f}) {
        // The drop grows with the overhang, which keeps the slope parallel to the gable's edge.
        // With half 10 and rise 12, the eaves lie 11.8 out and 14.16 below the ridge.
        const Place eaves = ridge + Place{0, side * (half + kEaves), -hall.rise * (half + kEaves) / half};
        m_oArt.board(at(eaves), at(ridge), way({length, 0, 0}), 1.3f, roof);
        for (const float end : {-length, length}) {
            // Beams along the roof's ends, set a little lower but thicker than the tiles, so that
            // they show above and below them.
            const Place out{end, 0, -0.1f};
            m_oArt.board(at(eaves + out), at(ridge + out), way({0.45f, 0, 0}), 2, kBeam);
        }
    }
    round(ridge + Place{-length, 0, 0.4f}, 0.8f, ridge + Place{length, 0, 0.4f}, 0.8f, {roof.ink});
    const Adding ornaments(m_oArt, Part::Ornament);
    for (const float end : {-length, length}) {
        const Place tip = ridge + Place{end, 0, 1};
        round(tip, 0.5f, tip + Place{0, 0, 3.4f}, 0.1f, kGilt);
        ball(tip + Place{0, 0, 1}, 0.9f, kGilt);
    }
}

void Plot::frame(const Hall& hall, const Matter& roof) const {
    raise(hall, kLime, roof);
    // Only the two sides in sight get beams.
    for (const Side side : {Side::Long, Side::Gable}) beams(hall, side);
}

// The storey must be lower than the hall, as the upper part gets the height that is left. Use the
// returned hall, not the one passed in, to place windows on the upper walls.
Hall Plot::frameAbove(const Hall& hall, float storey, const Matter& roof) const {
    block(hall.foot, {hall.size.x + 1, hall.size.near + 1, 1.4f}, kFoundation);
    block(hall.foot, {hall.size.x, hall.size.near, storey}, kLimestone);
    // The upper part juts out by 0.7 on each side, while its top stays at the same height. A hall
    // of 30 by 20 by 24 above a storey of 10 becomes 31.4 by 21.4 by 14, with its foot 10 higher.
    const Hall upper{hall.foot + Place{0, 0, storey}, hall.size + Place{1.4f, 1.4f, -storey}, hall.rise};
    frame(upper, roof);
    return upper;
}

void Plot::beams(const Hall& hall, Side side) const {
    constexpr float kWide = 0.9f;
    constexpr float kThick = 1;
    const float half = (side == Side::Long ? hall.size.x : hall.size.near) / 2;
    const float high = hall.size.up;
    // A slanting beam between two points of the wall, moved out by 0.2. It calls the method way(),
    // which the loops below hide behind a variable of the same name.
    const auto lean = [&](float from, float low, float to, float top) {
        const Place out = beside(side, 0, 0.2f, 0);
        m_oArt.board(at(hall.on(side, from, low) + out), at(hall.on(side, to, top) + out),
                     way(beside(side, kWide / 2, 0, 0)), kThick / 2, kBeam);
    };
    // Posts stand about 6 apart, with at least two bays. A wall 30 long has a half of 15, which
    // gives 5 bays of 6 and so 6 posts, both corners included.
    const int count = std::max(2, static_cast<int>(std::lround(half / 3)));
    const float step = 2 * half / static_cast<float>(count);
    for (int i = 0; i <= count; ++i)
        plate(hall.on(side, step * static_cast<float>(i) - half, 0), side, {kWide, kThick, high}, kBeam);
    for (const float up : {0.0f, 0.46f * high, high - kWide})
        plate(hall.on(side, 0, up), side, {2 * half, kThick, kWide}, kBeam);
    for (const float way : {-1.0f, 1.0f}) lean(way * half, 0.4f * high, way * (half - 0.9f * step), 0);
    // What follows fills the triangle above the wall, which the long side does not have.
    if (side == Side::Long) return;
    const float tie = 0.45f * hall.rise;
    plate(hall.on(side, 0, high), side, {kWide, kThick, hall.rise - 1}, kBeam);
    // At 0.45 of the rise the gable has narrowed to 0.55 of its width, which is 1.1 * half. If tie
    // changes, this width must change with it.
    plate(hall.on(side, 0, high + tie), side, {1.1f * half, kThick, kWide}, kBeam);
    for (const float way : {-1.0f, 1.0f}) lean(way * 0.75f * half, high, way * 0.1f * half, high + tie);
}

void Plot::chimney(Place foot, float height) const {
    constexpr Matter kBricks{{0xe8a888, 0xa86450, 0x48241c}, Kind::Stones};
    const Adding adding(m_oArt, Part::Ornament);
    // The foot may lie inside a roof; the height counts from there, not from the tiles.
    block(foot, {3, 3, height}, kBricks);
    block(foot + Place{0, 0, height}, {3.8f, 3.8f, 0.9f}, kTrim);
    for (const float aside : {-0.8f, 0.8f}) post(foot + Place{aside, 0, height + 0.9f}, 0.6f, 1.4f, kBricks);
}

void Plot::dormer(Place foot, float size, const Matter& walls, const Matter& roof) const {
    const Adding adding(m_oArt, Part::Ornament);
    const float deep = 2.2f * size;
    // The foot marks the front, so the body is moved back by half its depth. This keeps the window
    // on the front face, while the rest runs back into the roof.
    const Place middle = foot - Place{0, deep / 2, 0};
    block(middle, {size, deep, size}, walls);
    // Narrows across to nothing, which makes a ridge from front to back at 1.8 sizes; the boards
    // meet just above it, at 1.9.
    block(middle + Place{0, 0, size}, {size, deep, 0.8f * size}, walls, 0);
    const Place ridge = middle + Place{0, 0, 1.9f * size};
    for (const float side : {-1.0f, 1.0f}) {
        const Place eaves = middle + Place{side * 0.72f * size, 0, 0.78f * size};
        m_oArt.board(at(eaves), at(ridge), way({0, deep / 2 + 0.6f, 0}), 0.7f, roof);
    }
    window(foot + Place{0, 0, 0.15f * size}, Side::Long, {0.5f * size, 0.5f * size});
}

// Height counts up to where the arch begins, so the whole opening is height + width / 2 tall. The
// pane stands out 0.65 and its frame 0.5; were they equal, the two faces would coincide.
void Plot::window(Place sill, Side side, Size size) const {
    constexpr float kFrame = 0.55f;
    const auto& [width, height] = size;
    const Place top = sill + Place{0, 0, height};
    plate(sill, side, {width + 2 * kFrame, 1, height}, kTrim);
    disc(top, side, width / 2 + kFrame, 0.5f, kTrim);
    plate(sill, side, {width, 1.3f, height}, kWindow);
    disc(top, side, width / 2, 0.65f, kWindow);
    plate(sill - Place{0, 0, 0.7f}, side, {width + 1.8f, 2.4f, 0.7f}, kTrim);
}

void Plot::windows(const Hall& hall, Side side, std::initializer_list<float> along, float up, Size size) const {
    for (const float place : along) window(hall.on(side, place, up), side, size);
}

// Built like a window, from the back to the front: trim, then oak, then the dark gap and the brass
// bands, each thicker than the last. The step at the foot reaches 3 out of the wall.
void Plot::door(Place foot, Side side, Size size) const {
    const auto& [width, height] = size;
    const Place top = foot + Place{0, 0, height};
    plate(foot, side, {width + 2.8f, 2.4f, height}, kTrim);
    disc(top, side, width / 2 + 1.4f, 1.2f, kTrim);
    plate(foot, side, {width, 2.8f, height}, kOak);
    disc(top, side, width / 2, 1.4f, kOak);
    plate(foot, side, {0.3f, 3, height + width / 2}, diorama::kHollow);
    for (const float up : {0.25f, 0.8f})
        plate(foot + Place{0, 0, up * height}, side, {width, 3, 0.6f}, diorama::kBrass);
    plate(foot, side, {width + 4, 6, 0.8f}, kFoundation);
}

void Plot::banner(Place top, Side side, Size size, const Ink& cloth) const {
    const auto& [width, height] = size;
    const float half = width / 2 + 0.8f;
    round(top + beside(side, -half, 1.2f, 0), 0.35f, top + beside(side, half, 1.2f, 0), 0.35f, kGilt);
    // The cloth is a plate, which grows upwards from its foot, so it is placed by its lower edge.
    const Place hem = top + beside(side, 0, 1.1f, -height);
    plate(hem, side, {width, 0.4f, height}, {cloth});
    plate(hem, side, {width + 0.1f, 0.5f, 0.6f}, kGilt);
    disc(top + beside(side, 0, 1.2f, -0.45f * height), side, 0.3f * width, 0.3f, kGilt);
    // Marks the cloth as moving: two opposite corners, and the place from which it hangs.
    m_oArt.stir(Stir::Kind::Cloth, at(top - beside(side, width / 2, 0, 0)), at(hem + beside(side, width / 2, 0, 0)),
                at(top));
}

// Thick is the radius of the shaft. With thick 5 and height 40, the eaves lie at 43.2, the bend of
// the roof at 47.7 and the tip at 63.7.
void Plot::spire(Place foot, float thick, float height, const Matter& roof) const {
    const auto up = [&](float high) { return foot + Place{0, 0, high}; };
    post(foot, 1.15f * thick, 3, kFoundation);
    post(foot, thick, height, m_oStones);
    post(up(0.6f * height), 1.08f * thick, 0.9f, kTrim);
    // The roof rests on a wider storey.
    round(up(height - 2), thick, up(height), 1.25f * thick, kTrim);
    post(up(height), 1.22f * thick, 3.2f, m_oStones);
    // Both windows of a storey are moved towards the corner between the two sides; the gable needs
    // the minus because along runs against near there. They lie 0.94 out instead of 1, since a
    // round wall curves back beside its middle.
    for (const float share : {0.3f, 0.7f}) {
        for (const Side side : {Side::Long, Side::Gable})
            window(up(share * height) +
                       beside(side, side == Side::Long ? 0.25f * thick : -0.25f * thick, 0.94f * thick, 0),
                   side, {0.42f * thick, 0.6f * thick});
    }
    const float eaves = height + 3.2f;
    const float bend = eaves + 0.9f * thick;
    const float tip = eaves + 4.1f * thick;
    round(up(eaves - 0.3f), 1.62f * thick, up(bend), 1.16f * thick, roof);
    round(up(bend), 1.16f * thick, up(tip + 0.1f * thick), 0.1f, roof);
    const Adding ornaments(m_oArt, Part::Ornament);
    ball(up(tip), 0.16f * thick + 0.3f, kGilt);
    round(up(tip), 0.3f, up(tip + 3), 0.1f, kGilt);
}

void Plot::pyramid(Place foot, float width, float rise, const Matter& roof) const {
    // It is less steep above its eaves.
    constexpr float kBend = 0.22f;
    const float eaves = width + 3;
    const Place from = foot - Place{0, 0, 0.8f};
    block(from, {eaves, eaves, kBend * rise}, roof, 0.74f, 0.74f);
    // Starts as wide as the lower block ends, so both must use the same 0.74. With width 17 and
    // rise 20, the lower block goes from 20 to 14.8 within 4.4, and this one takes the other 15.6.
    block(from + Place{0, 0, kBend * rise}, {0.74f * eaves, 0.74f * eaves, (1 - kBend) * rise}, roof, 0.02f, 0.02f);
    const Adding ornament(m_oArt, Part::Ornament);
    ball(from + Place{0, 0, rise - 0.6f}, 1.2f, kGilt);
}

void Plot::pillar(Place foot, float height) const {
    post(foot, 1.6f, height, kTrim);
    // The upper slab ends exactly at the given height, so that whatever is put there rests on it.
    for (const float up : {0.0f, height - 1.2f}) block(foot + Place{0, 0, up}, {4.2f, 4.2f, 1.2f}, kTrim);
}

void Plot::portico(Place middle, float width, float height, const Matter& roof) const {
    constexpr float kDeep = 7;
    constexpr int kPillars = 4;
    const Place top = middle + Place{0, 0, height};
    for (int i = 0; i < kPillars; ++i)
        pillar(middle + Place{(static_cast<float>(i) / (kPillars - 1) - 0.5f) * (width - 4), 2, 0}, height);
    block(top, {width + 1, kDeep + 1, 2.4f}, kTrim);
    block(top + Place{0, 0, 2.4f}, {width + 3, kDeep + 2, 0.36f * width}, roof, 0);
    // A smaller gable, 0.6 further to the front, so that the roof behind it shows as a rim.
    block(top + Place{0, 0.6f, 2.4f}, {width, kDeep + 2, 0.32f * width}, kTrim, 0);
    disc(top + Place{0, kDeep / 2 + 1.4f, 2.4f + 0.12f * width}, Side::Long, 0.09f * width, 0.8f, kGilt);
}

void Plot::dome(Place foot, float radius, const Matter& cover) const {
    // Heights are given in radii here, so the whole dome grows with its radius.
    const auto up = [&](float high) { return foot + Place{0, 0, high * radius}; };
    post(foot, 0.96f * radius, 0.5f * radius, m_oStones);
    post(up(0.5f), 1.06f * radius, 0.1f * radius, kTrim);
    // The middle of the ball lies 0.6 radii up, so it reaches 0.4 radii below the foot, and its
    // top lies at 1.6. The post above begins at 1.5 to be rooted in it.
    ball(up(0.6f), radius, cover);
    post(up(1.5f), 0.24f * radius, 0.3f * radius, kTrim);
    cone(up(1.8f), 0.3f * radius, 0.6f * radius, kGilt);
}

// From and to must differ, and in x or near alone: the longer distance is taken as the length and
// divided by, and the plates lie along one axis.
void Plot::parapet(Place from, Place to, float height, const Matter& walls) const {
    constexpr float kThick = 2.4f;
    constexpr float kTooth = 2.2f;
    const float length = std::max(std::abs(to.x - from.x), std::abs(to.near - from.near));
    const Place step = (to - from) * (1 / length);
    const Side side = std::abs(step.x) > 0.5f ? Side::Long : Side::Gable;
    const auto middle = [&](float along, float up) { return from + step * along + Place{0, 0, up}; };
    plate(middle(length / 2, 0), side, {length, kThick, height}, walls);
    plate(middle(length / 2, height - 0.7f), side, {length, kThick + 0.7f, 0.7f}, kTrim);
    // Teeth are set by their middles, 4.18 apart. A wall of 20 gets five: at 2.2, 6.38, 10.56,
    // 14.74 and 18.92.
    for (float along = kTooth; along < length; along += 1.9f * kTooth)
        plate(middle(along, height), side, {kTooth, kThick, 2}, walls);
}

void Plot::flag(Place foot, float height, const Ink& cloth) const {
    const Adding adding(m_oArt, Part::Ornament);
    // Already turned, so the art is called directly below; the plot's own round and ball would
    // turn it a second time.
    const Place top = at(foot + Place{0, 0, height});
    m_oArt.round(at(foot), 0.4f, top, 0.3f, kGilt);
    // The cloth stops growing at a height of 12, so a pole of 20 still carries one of 10.8 by
    // 5.94.
    const float wide = 0.9f * std::min(height, 12.0f);
    diorama::pennon(m_oArt, top, {wide, 0.55f * wide}, cloth);
    m_oArt.ball(top, {0.7f, 0.7f, 0.7f}, kGilt);
}

void Plot::tent(Place foot, float size, const Matter& cloth) const {
    const auto up = [&](float high) { return foot + Place{0, 0, high * size}; };
    // Poles hold it, and never pierce the cloth.
    constexpr float kPoles = 0.64f;
    // The posts end at 0.6 sizes, and from there the poles lean in to the tip. With size 10, a
    // pole is about 4.6 from the middle at a height of 10, where the cloth is 6 wide from its
    // middle.
    diorama::ring(8, [&](int, float turn) {
        const Place eaves = foot + diorama::around(turn, kPoles * size, 0.6f * size);
        post(foot + diorama::around(turn, kPoles * size, 0), 0.9f, 0.6f * size, kBeam);
        round(eaves, 0.8f, up(2.05f), 0.5f, kBeam);
    });
    // Comes after the poles, so that only the cloth, the entrance and the flag are added as
    // ornament.
    const Adding adding(m_oArt, Part::Ornament);
    round(foot, size, up(0.62f), 0.94f * size, cloth);
    round(up(0.58f), 1.14f * size, up(0.72f), 1.02f * size, {cloth.ink});
    round(up(0.72f), 1.06f * size, up(1), 0.6f * size, cloth);
    round(up(1), 0.6f * size, up(2.1f), 0.05f * size, cloth);
    // Reaches 1.02 sizes out, just beyond the cloth, or the dark entrance would be hidden within
    // it.
    plate(foot + Place{0, 0.9f * size, 0}, Side::Long, {0.5f * size, 0.24f * size, 0.5f * size}, diorama::kHollow);
    flag(up(2.06f), 0.3f * size + 2, cloth.ink);
}

void Plot::stall(Place foot, const Ink& cloth, const Ink& goods) const {
    constexpr float kWide = 22;
    constexpr float kDeep = 12;
    const auto in = [&](float x, float near, float up) { return foot + Place{x, near, up}; };
    block(foot, {kWide, kDeep, 5}, kOak);
    // The table's top ends at 5.7, the height from which the box and the jars start.
    block(in(0, 0, 5), {kWide + 1, kDeep + 1, 0.7f}, kBeam);
    // Fruit lies in a box that leans towards the buyers, between jars and rolls of cloth.
    block(in(0, 3, 5.7f), {7.4f, 8, 1}, {{0xe0b478, 0xa87844, 0x48301c}});
    const auto fruit = [&](Place at) {
        ball(at, 1.4f, {goods});
        ball(at + Place{0.2f, 0, 1.3f}, 0.45f, kHedge);
    };
    diorama::ring(6, [&](int, float turn) { fruit(in(0, 3, 7) + diorama::around(turn, 2.2f, 0)); });
    fruit(in(0, 3, 8.4f));
    constexpr Matter kClay{{0xf0a070, 0xb05c34, 0x4c2014}};
    for (const Place jar : {in(-9, 1, 5.7f), in(-6, 1, 5.7f), in(-7.6f, 5, 5.7f)}) {
        ball(jar + Place{0, 0, 1.6f}, 1.7f, kClay);
        post(jar + Place{0, 0, 2.8f}, 0.9f, 1.3f, kClay);
        ball(jar + Place{0, 0, 4.2f}, 0.9f, kLime);
    }
    const Ink* dyes[] = {&ink::kSapphire, &ink::kAmethyst, &ink::kGold};
    for (int i = 0; i < 3; ++i) {
        // The rolls lie 2.6 apart, twice their radius, so that they touch without overlapping.
        const Place roll = in(7.4f, 0.6f + 2.6f * static_cast<float>(i), 6.9f);
        round(roll - Place{3, 0, 0}, 1.3f, roll + Place{3, 0, 0}, 1.3f, {*dyes[i]});
    }
    // The front posts are shorter because the awning falls from 25.4 at the back to 18.4 at the
    // front. Above the front posts it is about 19.3 high, so posts and awning must be changed
    // together.
    for (const float x : {-0.5f, 0.5f}) {
        post(in(x * kWide, kDeep / 2, 0), 0.5f, 19, kBeam);
        post(in(x * kWide, -kDeep / 2, 0), 0.5f, 25, kBeam);
    }
    const Place back = in(0, -kDeep / 2 - 1, 25.4f);
    const Place front = in(0, kDeep / 2 + 2, 18.4f);
    m_oArt.board(at(front), at(back), way({kWide / 2 + 1.5f, 0, 0}), 0.7f, {cloth, Kind::Stripes});
    plate(front - Place{0, 0, 2}, Side::Long, {kWide + 3, 0.6f, 2.2f}, {cloth, Kind::Stripes});
}

void Plot::bushes(diorama::Sizes all, const Matter& leaves) const {
    for (const auto& [foot, size] : all) {
        // The crown's middle is only half a size above the foot, which keeps the bush low on the
        // ground.
        m_oArt.crown(at(foot + Place{0, 0, 0.5f * size}), Place{1.1f, 1, 0.9f} * size, leaves);
    }
}

void Plot::trees(diorama::Sizes all) const {
    for (const auto& [foot, size] : all) diorama::tree(m_oArt, at(foot), size, kHedge);
}

void Plot::flowers(std::initializer_list<Place> all) const {
    constexpr Matter kBlossoms[] = {
        {{0xff9c94, 0xe0484c, 0x701c28}}, {{0xfff0a0, 0xf4c038, 0x80500c}}, {{0xffffff, 0xf0e4f4, 0x8c7c9c}}};
    for (const Place foot : all) {
        m_oArt.ball(at(foot), {2.6f, 1.8f, 1.2f}, kLawn);
        diorama::ring(7, [&](int i, float turn) {
            // Blossoms take turns between an outer and an inner ring, and go through three
            // colours. The offset is added after at(), so it does not turn with the plot.
            const Place blossom = at(foot) + diorama::around(turn, i % 2 == 0 ? 1.8f : 0.8f, 1.2f, 0.7f);
            m_oArt.ball(blossom, {0.6f, 0.6f, 0.6f}, kBlossoms[i % 3]);
        });
    }
}

void Plot::barrels(std::initializer_list<Place> all) const {
    for (const Place foot : all) {
        const auto hoop = [&](float from, float thick, float to, float thin, const Matter& matter) {
            round(foot + Place{0, 0, from}, thick, foot + Place{0, 0, to}, thin, matter);
        };
        hoop(0, 1.7f, 2.4f, 2.1f, kOak);
        hoop(2.4f, 2.1f, 4.8f, 1.7f, kOak);
        // The hoops have a radius of 2, more than the staves have at these heights: at 1.3 the
        // barrel measures about 1.92. Nearer to the middle, where it swells to 2.1, they would
        // vanish inside.
        for (const float up : {0.8f, 3.6f}) hoop(up, 2, up + 0.5f, 2, {{0xb8c0cc, 0x646c7c, 0x242834}, Kind::Metal});
    }
}

void Plot::crates(std::initializer_list<Place> all) const {
    constexpr Matter kBoards{{0xe0b478, 0xa87844, 0x48301c}, Kind::Planks};
    for (const Place foot : all) {
        block(foot, {4.4f, 4.4f, 4}, kBoards);
        // The upper band ends at 4.1, slightly above the crate's 4, so that it covers the edge.
        for (const float up : {0.0f, 3.4f}) block(foot + Place{0, 0, up}, {4.8f, 4.8f, 0.7f}, kBeam);
    }
}

void Plot::sacks(std::initializer_list<Place> all) const {
    constexpr Matter kSacking{{0xf4dcac, 0xc4a070, 0x64482c}};
    for (const Place foot : all) {
        // Its middle is lower than its half height of 2.2, so the sack sinks 0.6 into the ground
        // and looks heavy instead of balancing on a point.
        m_oArt.ball(at(foot + Place{0, 0, 1.6f}), {2, 1.8f, 2.2f}, kSacking);
        round(foot + Place{0, 0, 3.3f}, 0.6f, foot + Place{0, 0, 4.4f}, 1, kSacking);
    }
}

void Plot::lantern(Place foot) const {
    post(foot, 0.4f, 9, kBeam);
    block(foot + Place{0, 0, 9}, {1.8f, 1.8f, 2.2f}, diorama::kLamp);
    // Narrows to a point on both axes, which makes a small peaked cap.
    block(foot + Place{0, 0, 11.2f}, {2.6f, 2.6f, 1.4f}, kBeam, 0, 0);
}

void Plot::stakes(Place from, Place to, float height) const {
    diorama::stakes(m_oArt, at(from), at(to), height);
}

// The Plot and the Diorama live only during this call, so raise must not keep a reference to
// either. What raise adds is painted by stand, over the worn ground.
void build(Brush& brush, Plot::Lie lie, float size, const std::function<void(const Plot&)>& raise) {
    wornGround(brush);
    diorama::Diorama art;
    raise(Plot(art, lie));
    stand(brush, art, size);
}

}  // namespace architecture
