/*
 * Gives the sculptures their common parts: matters, a turned shape, outlines, dyes and reliefs,
 * and whole things such as a coin or a helmet. The put functions add bodies to a Sculpture that
 * the caller owns and do not paint. show() paints: it lets a form fill an empty Sculpture and
 * scales 24 units to the 100 of the picture. Shapes, dyes and reliefs are functions that outlive
 * the call that made them, so they hold their values by copy.
 */
#include "sandbox/painter/carving/Carving.h"

#include <cmath>
#include <utility>

#include "sandbox/painter/Brush.h"

namespace carving {

using sculpture::between;
using sculpture::colour;
using sculpture::Lanes;
using sculpture::most;
using sculpture::rise;
using sculpture::root;
using sculpture::Spots;

Stuff metal(uint32_t color) {
    return {Stuff::Kind::Metal, colour(color)};
}
Stuff cloth(uint32_t color) {
    return {Stuff::Kind::Cloth, colour(color)};
}
Stuff leather(uint32_t color) {
    return {Stuff::Kind::Leather, colour(color)};
}
Stuff glass(uint32_t color) {
    // Glass takes the kind of an eye.
    return {Stuff::Kind::Eye, colour(color)};
}

Shape::Distances turned(std::vector<Point> profile) {
    // The profile gives radius as x and height as y. It needs at least one point, and its heights
    // must rise, since the last piece that starts below a spot decides.
    return [profile = std::move(profile)](const Spots& at) {
        const Lanes far = root(at.x * at.x + at.z * at.z);
        const float foot = profile.front().y;
        const float top = profile.back().y;
        Lanes out = far - profile.front().x;
        for (size_t i = 1; i < profile.size(); ++i) {
            const Point from = profile[i - 1];
            // The lower bound prevents a division by zero where two points share a height, as at a
            // step.
            const float slope = (profile[i].x - from.x) / std::max(profile[i].y - from.y, 0.001f);
            // Turns the distance sideways into that square to the slope. From {3, 0} to {6, 4} the
            // slope is 0.75 and the root 1.25, so a spot 2.5 out sideways is 2 away.
            const Lanes aside = (far - from.x - (at.y - from.y) * slope) / std::sqrt(1 + slope * slope);
            // Chosen lane by lane, as the spots of one call may lie beside different pieces.
            out = at.y > from.y ? aside : out;
        }
        // Closes the shape with flat ends at the foot and the top.
        return most(out, most(at.y - top, foot - at.y));
    };
}

std::vector<Point> starOutline(int points, float outer, float inner) {
    std::vector<Point> corners;
    for (int i = 0; i < 2 * points; ++i) {
        // Starts at the top, with outer and inner corners by turns. Five points make ten corners,
        // 36 degrees apart.
        const float turn = kCircle * static_cast<float>(i) / static_cast<float>(2 * points);
        const float far = i % 2 == 0 ? outer : inner;
        corners.push_back({far * std::sin(turn), far * std::cos(turn)});
    }
    return corners;
}

std::vector<Point> mirrored(std::vector<Point> half) {
    // Walks back from the last point so that the outline closes in order. Points on the axis are
    // not doubled: {0, 5}, {3, 0}, {0, -5} gains only {-3, 0}.
    for (size_t i = half.size(); i-- > 0;)
        if (half[i].x != 0) half.push_back({-half[i].x, half[i].y});
    return half;
}

Body::Dye boards(float high) {
    return [high](const Vector& at, Stuff& stuff) {
        const float board = at.y / high + 100;
        const float number = std::floor(board);
        // The distance to the nearer seam in units: for boards 4 high, y = 3 is three quarters up
        // and so 1 away.
        const float edge = std::min(board - number, number + 1 - board) * high;
        // The number of the board shifts the waves, so that the grain does not run on from one
        // board to the next.
        const float fibre = 0.5f + 0.5f * std::sin(at.x * 0.8f + 2.2f * std::sin(at.y * 2.6f + number) + number * 2.4f);
        stuff.colour = stuff.colour * (between(0.74f, 1.14f, fibre) * between(0.3f, 1, rise(0.0f, 0.22f, edge)));
    };
}

Body::Dye stones(float wide, float high) {
    return [=](const Vector& at, Stuff& stuff) {
        // The 50 keeps the row positive, as the cast below cuts towards zero and would treat rows
        // -1 and 0 alike. It holds for y above -50 * high.
        const float row = at.y / high + 50;
        // Every other row is shifted by half a stone. The share of z gives joints to faces that
        // look sideways too.
        const float stone = (at.x + at.z * 0.4f) / wide + (static_cast<int>(row) % 2 == 0 ? 0.5f : 0.0f) + 50;
        // Measures from the lower and the left side only, so two neighbours share one joint.
        const float edge = std::min((row - std::floor(row)) * high, (stone - std::floor(stone)) * wide);
        const float shade = 1 + 0.16f * std::sin(12.9f * std::floor(row) + 7.2f * std::floor(stone));
        stuff.colour = stuff.colour * (between(0.4f, 1, rise(0, 0.3f, edge)) * shade);
    };
}

Body::Relief ridge(float steep) {
    // Highest along x = 0, falling by steep for each unit to either side.
    return [steep](const Vector& at) { return -steep * std::abs(at.x); };
}

void putCoin(Sculpture& things, const Place& place, float size) {
    const Place face = place.at({}, {0, 90, 0});
    Body& disc = things.add(face, metal(kGold));
    const float thick = 0.13f * size;
    Chisel(disc).cone({}, {size, thick, size}, 1, 0.3f * thick);
    // Cuts from half the thickness upwards, which leaves a raised rim of 0.19 * size.
    Chisel(disc).carve(0.1f).cone({0, 1.5f * thick, 0}, {0.81f * size, thick, 0.81f * size}, 1, 0);
    Body& sign = things.add(place, metal(0xd97f1e));
    // The star stands on the floor of the hollow. It is placed without the nod, because a plate
    // already faces the front.
    Chisel(sign).plate({0, 0, 0.5f * thick}, starOutline(5, 0.62f * size, 0.27f * size), 0.5f * thick, 0.03f * size);
}

void putSword(Sculpture& things, const Place& place) {
    Body& blade = things.add(place, metal(kSilver));
    blade.relief = ridge(0.55f);
    // The tip at y = 12 reaches the border of the picture in show(), as 12 * 100 / 24 = 50.
    Chisel(blade).plate({}, {{-1.25f, -3.6f}, {1.25f, -3.6f}, {1.1f, 9.2f}, {0, 12}, {-1.1f, 9.2f}}, 0.4f, 0.1f);
    Body& hilt = things.add(place, metal(kGold));
    Chisel(hilt).limb({-3.4f, -4.3f, 0}, {0, -3.8f, 0.1f}, 0.6f, 0.85f);
    Chisel(hilt).add(0.3f).limb({3.4f, -4.3f, 0}, {0, -3.8f, 0.1f}, 0.6f, 0.85f);
    Chisel(hilt).ball({-3.6f, -4.4f, 0}, 0.85f).ball({3.6f, -4.4f, 0}, 0.85f).ball({0, -9.6f, 0}, 1.3f);
    Body& grip = things.add(place, leather(0x4a2616));
    grip.relief = [](const Vector& at) { return 0.16f * std::sin(5 * (at.y + 0.3f * at.x)); };
    Chisel(grip).limb({0, -4.6f, 0}, {0, -8.8f, 0}, 0.75f, 0.7f);
}

void putHelmet(Sculpture& things, const Place& place, const Stuff& steel, const Stuff& trim) {
    Body& body = things.add(place, steel);
    const Chisel cut(body);
    cut.ball({0, 1, 0}, {7.2f, 8, 7.8f});
    cut.add(1).limb({0, -2, 0}, {0, -7.5f, 0.6f}, 6.7f, 5.6f);
    // Cuts the lower edge flat at y = -9.
    cut.carve(0.3f).slab({0, -12.5f, 0}, {12, 3.5f, 12}, 0.1f);
    for (const float side : {-1.0f, 1.0f})
        cut.carve(0.25f).slab({side * 3.1f, 0.6f, 7}, {2.5f, 0.75f, 4}, 0.3f, {0, 0, -8 * side});
    cut.carve(0.25f).slab({0, -5.5f, 8}, {0.8f, 4.2f, 5}, 0.3f);
    Body& dark = things.add(place, cloth(0x0c0e14));
    // Smaller than the steel but reaching into the slits, so that they look dark.
    Chisel(dark).ball({0, -1.5f, 0}, {6.2f, 6.4f, 6.7f});
    Body& comb = things.add(place, trim);
    Chisel(comb).ring({0, 1, 0}, {8.1f, 0.8f, 7.9f}, 0.5f, {0, 0, 90});
    // Keeps only the part of the upright ring above y = 2.4, which runs over the crown.
    Chisel(comb).keep(0.2f).slab({0, 8, 0}, {3, 5.6f, 12}, 0.2f);
}

void putBreastplate(Sculpture& things, const Place& place, const Stuff& steel, const Stuff& trim,
                    const Body::Relief& relief) {
    Body& body = things.add(place, steel);
    body.relief = relief;
    const Chisel cut(body);
    cut.ball({0, 1, 0}, {7.6f, 8, 5.4f});
    cut.add(2).ball({0, -6, 0}, {5.8f, 5, 4.4f});
    cut.add(1).ball({0, 2.6f, 4}, {4, 4, 2});
    // The neck and the waist are cut after the joins, which could otherwise fill them again.
    cut.carve(0.3f).ball({0, 9.4f, 1}, {4, 4, 4.6f}).slab({0, -12.4f, 0}, {12, 3, 12}, 0);
    Body& bands = things.add(place, trim);
    Chisel(bands).ring({0, -5.2f, 0}, {6.2f, 1, 4.8f}, 0.5f);
}

void putPauldrons(Sculpture& things, const Place& place, const Stuff& steel) {
    Body& plates = things.add(place, steel);
    for (const float side : {-1.0f, 1.0f})
        for (const float down : {0.0f, 1.0f, 2.0f})
            Chisel(plates).ball({side * (8 + 0.7f * down), 4.4f - 2 * down, 0}, {3.6f, 2.7f, 4}, {0, 0, side * 30});
}

void putEar(Sculpture& things, const Place& place, float size) {
    Body& stalk = things.add(place, leather(0xc98d30));
    Chisel(stalk).limb({0, -8 * size, 0}, {0, 7 * size, 0}, 0.34f * size, 0.22f * size);
    Body& kernels = things.add(place, leather(0xe39a2c));
    const Chisel cut(kernels);
    for (int i = 0; i < 5; ++i) {
        // Rows follow at 1.75 * size while kernels are about 3 * size long, so they overlap and
        // hide the upper stalk.
        const float y = (0.5f + 1.75f * static_cast<float>(i)) * size;
        for (const float side : {-1.0f, 1.0f})
            cut.ball({side * 1.2f * size, y, 0.2f * size}, {0.85f * size, 1.5f * size, 0.8f * size}, {0, 0, side * 26});
        cut.ball({0, y + 0.5f * size, 0.9f * size}, {0.75f * size, 1.4f * size, 0.7f * size});
    }
    cut.ball({0, 9.6f * size, 0}, {0.75f * size, 1.6f * size, 0.75f * size});
}

void putSack(Sculpture& things, const Place& place, const Stuff& stuff, const Stuff& cord) {
    Body& body = things.add(place, stuff);
    // The cord draws it into folds.
    body.relief = [](const Vector& at) {
        // Nine folds go around. The count must be whole, or a seam would show where atan2 jumps by
        // a full turn. They fade out downwards and are gone at y = -4.5.
        return 0.55f * std::sin(std::atan2(at.x, at.z) * 9 + 0.25f * at.y) * rise(-4.5f, 2.6f, at.y);
    };
    const Chisel cut(body);
    cut.ball({0, -4.4f, 0}, {7.4f, 5.8f, 6.2f});
    cut.add(4).ball({0, 0.6f, 0}, {4.2f, 3.4f, 3.8f});
    cut.add(0.8f).limb({0, 3, 0}, {0, 5.2f, 0}, 2.0f, 3.3f);
    // Hollows out the flared neck, so the sack looks open above the cord.
    cut.carve(0.4f).limb({0, 5.8f, 0}, {0, 9, 0}, 2.2f, 3.6f);
    Body& tie = things.add(place, cord);
    Chisel(tie).ring({0, 2.6f, 0}, {2.6f, 0.7f, 2.6f}, 0.65f, {0, 0, 4});
}

void show(Brush& brush, void (*form)(Sculpture&)) {
    brush.keepPlain();
    Sculpture things;
    form(things);
    // The origin of the form comes to the middle of the picture, so 12 units to each side fit.
    things.paint(brush, {50, 50}, 100.0f / 24);
}

void shadow(Brush& brush, float y, float across) {
    // Lies 3 to the right of the middle that show() uses, and is flat, at 0.15 of its breadth.
    brush.soft(3, [&] { brush.ellipse({53, y}, across, across * 0.15f).fill(0, 0.45f); });
}

}  // namespace carving
