/*
 * Paints the faces of windows, panels, buttons, ribbons and smaller controls into a brush, and
 * keeps no state of its own between calls. Most functions name a shape, lay fills, grains and
 * lines on it, and go on with the next one, so later calls cover earlier ones and their order is
 * part of the look. A fill or line without a shape before it belongs to the shape named last. The
 * larger surfaces are put together from shared pieces: window() and panel() use the frame,
 * parchment and mounts, and drape() lies on cloth() and ends in a fringe.
 */
#include "sandbox/painter/Surfaces.h"

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"

using namespace ink;

namespace surface {

namespace {

Rect inset(const Rect& rect, float by) {
    // A side shorter than twice the margin comes out negative, since nothing is clamped here. A
    // negative margin makes the rectangle grow.
    return {rect.x + by, rect.y + by, rect.width - 2 * by, rect.height - 2 * by};
}

/// How strong borders are on a picture of this size.
float unit(const Brush& brush) {
    // One unit is a fortieth of the shorter side: 64 pixels give 1.6, anything below 40 gives 1,
    // and from 200 upwards it stays at 5. Icons thus keep a visible border and large panels don't
    // get a clumsy one.
    return std::clamp(std::min(brush.width(), brush.height()) / 40, 1.0f, 5.0f);
}

/// Dark and reddish, as only frames are.
constexpr Ink kCarved{0xa9683c, 0x6c3b1e, 0x2b1409};

/// Four planks that meet in the corners, with a gold inlay.
void woodenFrame(Brush& brush, const Rect& outer, float width) {
    // y grows downwards here, so top() is the lower edge on the picture. Each plank runs from an
    // outer edge to the inner one, which gives slanted joints in the corners.
    const Rect inner = inset(outer, width);
    // The planks have sharp corners. Painting them inside the rounded box cuts those off.
    brush.box(outer, width * 0.6f).inside([&] {
        brush.polygon({{outer.x, outer.y}, {inner.x, inner.y}, {inner.x, inner.top()}, {outer.x, outer.top()}})
            .fill(0x7a4523)
            .lay(grain::uprightWood(), 0.6f);
        brush
            .polygon({{outer.right(), outer.y},
                      {inner.right(), inner.y},
                      {inner.right(), inner.top()},
                      {outer.right(), outer.top()}})
            .fill(0x613318)
            .lay(grain::uprightWood(), 0.6f);
        // The upper and left planks are lighter than the lower and right ones, in keeping with a
        // light from the upper left.
        brush.polygon({{outer.x, outer.y}, {inner.x, inner.y}, {inner.right(), inner.y}, {outer.right(), outer.y}})
            .fillDown(kCarved.light, 0x75411f)
            .lay(grain::wood(), 0.6f);
        brush
            .polygon({{outer.x, outer.top()},
                      {inner.x, inner.top()},
                      {inner.right(), inner.top()},
                      {outer.right(), outer.top()}})
            .fillDown(0x6a381a, 0x45220f)
            .lay(grain::wood(), 0.6f);
    });
    // No shape is named, so this counts on the rounded outer box being the current one again after
    // inside().
    brush.line(kCarved.dark, width * 0.16f);
    brush.box(inset(outer, width * 0.14f), width * 0.5f).line(0xffd9a0, width * 0.05f, 0.4f);
    // Three lines on one path, each narrower than the last, leave a groove with gold in it. For a
    // width of 16 they are 3.84, 1.92 and 0.64 wide.
    brush.box(inset(outer, width * 0.46f), width * 0.4f)
        .line(kCarved.dark, width * 0.24f, 0.8f)
        .line(kGold.middle, width * 0.12f)
        .line(kGold.light, width * 0.04f);
}

/// Gold mounts around the corners of a frame, so wide.
void mounts(Brush& brush, const Rect& outer, float width) {
    // An arm grows with the frame, but stays between 1.6 and 3.4 times its width. With width 13
    // the limits are 20.8 and 44.2, and a shorter side of 300 gives 36.
    const float arm = std::clamp(std::min(outer.width, outer.height) * 0.12f, width * 1.6f, width * 3.4f);
    const auto mount = [&](Point corner, float right, float down) {
        // Measures from the corner into the frame. The signs in right and down mirror one outline
        // into all four corners.
        const auto at = [&](float x, float y) { return corner + Point{x * right, y * down}; };
        const float w = width;
        brush
            .polygon({at(0, 0), at(arm * 0.8f, 0), at(arm, w * 0.5f), at(arm * 0.8f, w), at(w * 1.3f, w),
                      at(w, w * 1.3f), at(w, arm * 0.8f), at(w * 0.5f, arm), at(0, arm * 0.8f)})
            .shadow(w * 0.12f, 0.5f)
            .shade(kGold, w * 0.08f);
        // One hole near the end of each arm.
        for (const Point hole : {at(arm * 0.78f, w * 0.5f), at(w * 0.5f, arm * 0.78f)})
            brush.circle(hole, w * 0.13f).fill(kGold.dark);
        // A groove along each arm, from 1.2 widths to 0.68 of the arm, so that it ends before the
        // hole at 0.78. For width 13 and arm 36 that is 15.6 to 24.5, with the hole at 28.
        for (const Point way : {Point{1, 0}, Point{0, 1}})
            brush
                .path({at(w * 0.5f + way.x * w * 0.7f, w * 0.5f + way.y * w * 0.7f),
                       at(w * 0.5f + way.x * (arm * 0.68f - w * 0.5f), w * 0.5f + way.y * (arm * 0.68f - w * 0.5f))})
                .line(kGold.dark, w * 0.12f, 0.6f);
    };
    mount({outer.x, outer.y}, 1, 1);
    mount({outer.right(), outer.y}, -1, 1);
    mount({outer.x, outer.top()}, 1, -1);
    mount({outer.right(), outer.top()}, -1, -1);
}

void parchment(Brush& brush, const Rect& field, float radius) {
    brush.box(field, radius).fillOut(kPaper.light, 0xeedcb0).lay(grain::parchment(), 0.06f).inside([&] {
        // Burnt edges.
        const float widest = std::min(36.0f, field.height * 0.08f);
        // Each line is centred on the edge and inside() hides its outer half, hence the doubled
        // width. The narrow ones lie on top of the wide ones, so seven faint layers add up at the
        // edge and only one reaches furthest in. A field 300 high is burnt up to 24 pixels deep.
        for (const float part : {1.0f, 0.83f, 0.67f, 0.5f, 0.33f, 0.2f, 0.08f})
            brush.box(field, radius).line(0x8a5420, 2 * widest * part, 0.045f);
    });
    // Comes after the burnt edges, so that the inner shadow lies over them.
    brush.hollow(3, 0.4f);
}

/// Gold threads that hang from a braid.
void fringe(Brush& brush, const Rect& place) {
    const float braid = place.height * 0.45f;
    // One thread every 4 pixels: a dark one first, then a thinner, brighter and slightly shorter
    // one a little to its left, which leaves a shaded side.
    for (const float x : steps(place.x + 2, place.right(), 4)) {
        brush.path({{x, place.y}, {x, place.top() - 1.5f}}).line(kGold.dark, 3.4f);
        brush.path({{x - 0.4f, place.y}, {x - 0.4f, place.top() - 2.5f}}).line(kGold.middle, 1.8f);
    }
    // Painted last because it has to cover the upper ends of the threads.
    brush.box({place.x, place.y, place.width, braid}).fillDown(kGold.light, 0xa87426).line(kGold.dark, 1.2f);
}

// Off ignores the given ink and is grey for all buttons. Down moves each tone one step darker,
// with dark used twice as there is nothing below it. The result is a copy, so it can't be compared
// by address with the named inks.
Ink pressed(const Ink& ink, Press press) {
    if (press == Press::Off) return {0xa8a8a8, 0x6d6d6d, 0x2c2c2c};
    if (press == Press::Down) return {ink.middle, ink.dark, ink.dark};
    return ink;
}

}  // namespace

// Leaves everything above `top` unpainted, while titleMiddle still counts from the upper edge of
// the brush. A titleMiddle of 0 or less means no title, and then `cloth` isn't used.
void window(Brush& brush, float titleMiddle, float top, const Ink& cloth) {
    const Rect all = inset({0, top, brush.width(), brush.height() - top}, 2);
    woodenFrame(brush, all, 16);
    // The frame is 16 wide but the field starts after 12, so the parchment covers its innermost 4
    // pixels and no gap shows between them.
    const Rect field = inset(all, 12);
    parchment(brush, field, 6);
    // A watermark.
    brush.within(inset(field, std::min(field.width, field.height) * 0.22f), [&] {
        // Eight points stand 45 degrees apart. A turn of 22.5 puts the points of one star between
        // those of the other.
        for (const float turn : {22.5f, 0.0f}) brush.star({50, 50}, 8, 46, 17, turn).line(kParchment.dark, 1.2f, 0.06f);
        brush.circle({50, 50}, 30).line(kParchment.dark, 1.2f, 0.06f);
    });
    if (titleMiddle > 0) {
        // Sized so that the title sits near the middle of the cloth without its fringe. With top 0
        // the field starts at 14; a titleMiddle of 50 gives a height of 80, of which 71 are cloth,
        // and their middle is at 49.5.
        const Rect head{field.x, field.y, field.width, 2 * (titleMiddle - field.y) + 8};
        // The shadow of the cloth on the parchment. It has to come before the cloth, and starts 2
        // pixels beneath its end so that no bright seam is left.
        brush.box({head.x, head.top() - 2, head.width, 16})
            .fillAlong({0, head.top() - 2}, 0x3a1c08, {0, head.top() + 14}, 0x3a1c08, 0.4f, 0);
        drape(brush, head, cloth);
    }
    // Follows the drape, whose straight sides would otherwise cover this border. The mounts come
    // after both and hide the corners.
    brush.box(field, 6).line(kGold.dark, 3).line(kGold.middle, 1.5f);
    mounts(brush, all, 13);
}

void panel(Brush& brush, const Ink& field) {
    // A panel of 120 pixels has u = 4.8, which makes the frame 9.6 wide. The field starts after
    // 7.2 and overlaps the frame by half a u.
    const float u = unit(brush) * 1.6f;
    const Rect all = inset(brush.all(), 1);
    woodenFrame(brush, all, u * 2);
    const Rect inner = inset(all, u * 1.5f);
    // Compares addresses, not colours: only kPaper itself gives parchment. A copy of it with the
    // same tones takes the other branch.
    if (&field == &kPaper) {
        parchment(brush, inner, u);
    } else {
        // The mounts hide its corners.
        brush.box(inner).fillOut(mixed(field.middle, field.light, 0.4f), field.dark);
        brush.box(inner, u).hollow(u * 1.5f, 0.5f);
    }
    // Relies on both branches ending with the inner box, rounded by u, as the current shape.
    brush.line(kGold.dark, u * 0.4f).line(kGold.middle, u * 0.16f);
    mounts(brush, all, u * 1.5f);
}

// Marks a strip 36 wide around the left and the right edge, over the whole height. With 18 on
// either side, a full square of 16 fits next to the edge. The upper and lower edges are not
// marked.
void keepStraight(Brush& brush, const Rect& place) {
    // Pictures move in squares of 16.
    constexpr float kStill = 18;
    brush.rest({place.x - kStill, place.y, 2 * kStill, place.height});
    brush.rest({place.right() - kStill, place.y, 2 * kStill, place.height});
}

void inlay(Brush& brush, const Rect& place, float radius) {
    brush.box(place, radius).line(kBronze.dark, 4).line(kBronze.middle, 1.8f);
    keepStraight(brush, place);
}

void page(Brush& brush) {
    brush.box(brush.all()).fillDown(kVelvet.middle, kVelvet.dark).lay(grain::damask(), 0.05f);
    // A second, translucent layer that goes from lighter in the middle to deep blue outside. The
    // damask still shows through.
    brush.box(brush.all()).fillOut(kVelvet.light, kDeepBlue.dark, 0.4f, 0.35f);
}

void cloth(Brush& brush, const Rect& place, const Ink& ink) {
    // The damask is placed from the middle, which is rounded to whole pixels: a place 101 wide at
    // x = 0 gives 51 and not 50.5.
    const Point middle{std::round(place.x + place.width / 2), std::round(place.y + place.height / 2)};
    brush.box(place).fillDown(ink.middle, ink.dark).lay(grain::cloth(), 0.16f).lay(grain::damask(), 0.07f, middle);
}

void drape(Brush& brush, const Rect& place, const Ink& ink) {
    // At most 11 pixels, which is reached at a height of about 69. Lower drapes give 16 percent of
    // their height to the fringe.
    const float fringeHeight = std::min(11.0f, place.height * 0.16f);
    // The cloth reaches 2 pixels under the fringe. The fringe starts at cloth.top() - 2 and so
    // ends exactly where the place does.
    const Rect cloth{place.x, place.y, place.width, place.height - fringeHeight + 2};
    // The local rectangle hides the function of the same name, so the namespace has to be written
    // out.
    surface::cloth(brush, cloth, ink);
    // It hangs in soft folds.
    constexpr float kFold = 42;
    bool falls = false;
    // The start is chosen so that a boundary between two strips falls on the middle. For a width
    // of 300 it is 24 - 42 = -18, and the boundaries are -18, 24, 66, 108, 150 and so on.
    for (const float x : steps(cloth.x + std::fmod(cloth.width / 2, kFold) - kFold, cloth.right(), kFold)) {
        const float left = std::max(x, cloth.x);
        const float right = std::min(x + kFold, cloth.right());
        // Strips take turns at being dark on their left and on their right side, so two of them
        // make one fold, 84 wide.
        falls = !falls;
        // Only the box is cut to the cloth. The gradient keeps the full width of the strip, so a
        // fold cut off at the edge is as steep as the others. The max keeps a strip from getting a
        // negative width.
        brush.box({left, cloth.y, std::max(right - left, 0.0f), cloth.height})
            .fillAlong({falls ? x : x + kFold, 0}, ink.dark, {falls ? x + kFold : x, 0}, ink.dark, 0.32f, 0);
    }
    // The light falls on the title.
    const Point middle{cloth.x + cloth.width / 2, cloth.y + cloth.height * 0.45f};
    brush.ellipse(middle, cloth.width * 0.4f, cloth.height * 0.75f).fillOut(ink.light, ink.light, 0.35f, 0);
    // Darkens the cloth from either end towards the middle, where the shade has faded to nothing.
    for (const float end : {cloth.x, cloth.right()})
        brush.box(cloth).fillAlong({end, 0}, ink.dark, {middle.x, 0}, ink.dark, 0.55f, 0);
    brush.box(cloth).hollow(4, 0.4f);
    // A hem of gold thread.
    const float hem = cloth.top() - 5;
    // Low cloths have no room for a hem beside the title. The diamonds lie between 2 and 9 pixels
    // above the thread.
    if (cloth.height > 62) {
        brush.path({{cloth.x, hem}, {cloth.right(), hem}}).line(kGold.dark, 2.6f, 0.8f).line(kGold.middle, 1.2f);
        // Gathers all the diamonds into one shape, which is then filled once.
        brush
            .gather([&] {
                for (const float x : steps(cloth.x + 8, cloth.right(), 16))
                    brush.polygon({{x, hem - 9}, {x + 3, hem - 5.5f}, {x, hem - 2}, {x - 3, hem - 5.5f}});
            })
            .fill(kGold.middle, 0.75f);
    }
    fringe(brush, {place.x, cloth.top() - 2, place.width, fringeHeight});
}

void plank(Brush& brush, const Rect& place) {
    brush.box(place).fillDown(0x6b3c1f, 0x2b1409).lay(grain::wood(), 0.45f);
}

void borderTile(Brush& brush) {
    cloth(brush, brush.all());
}

void border(Brush& brush, bool atTop) {
    const Rect all = brush.all();
    if (atTop) {
        // Nothing shines through its fringe.
        brush.box(all).fill(kGold.dark);
        return drape(brush, all);
    }
    cloth(brush, all);
    // Boards leave its ends free.
    brush.box({8, 0, all.width - 16, 6}).shade(kGold, 1);
    brush.box({0, 7, all.width, 4}).fill(0, 0.35f);
}

void row(Brush& brush, const Ink& field) {
    const Rect all = inset(brush.all(), 2);
    // As in panel(), only kPaper itself counts, not an ink with equal colours.
    if (&field == &kPaper) {
        brush.box(all, 8).fillDown(field.light, field.middle).lay(grain::parchment(), 0.06f);
        brush.line(kBronze.dark, 3, 0.8f).line(kBronze.middle, 1.4f);
        return;
    }
    brush.box(all, 8).fillDown(field.light, mixed(field.middle, field.dark, 0.5f));
    brush.lay(grain::leather(), 0.06f).inside([&] {
        // A bright line along the upper edge and a dark one along the lower make the row look
        // raised.
        brush.path({{all.x, all.y + 2.5f}, {all.right(), all.y + 2.5f}}).line(0xffdca8, 2, 0.4f);
        brush.path({{all.x, all.top() - 2}, {all.right(), all.top() - 2}}).line(0, 5, 0.3f);
    });
    // Dark rows lie close together: gold around each would make a grid of them.
    brush.line(field.dark, 3).line(kGold.middle, 1.2f, 0.3f);
}

void button(Brush& brush, const Ink& ink, Press press) {
    button(brush, ink, press, brush.all());
}

void button(Brush& brush, const Ink& ink, Press press, const Rect& place) {
    const Ink look = pressed(ink, press);
    // Gold belongs to what the page is there for.
    const bool isMain = &ink == &kEmerald;
    // Off comes first, so a main button that is off has an iron rim, but keeps its studs.
    const Ink rim = press == Press::Off ? kIron : isMain ? kGold : kBronze;
    // Leaves 2 pixels above and 6 below, as the shadow falls downwards and needs the room.
    const Rect all{place.x + 4, place.y + 2, place.width - 8, place.height - 8};
    const float radius = all.height * 0.3f;
    // Its shadow falls down to the right.
    brush.box({all.x + 1, all.y + 3, all.width, all.height}, radius).shadow(2, 0.4f).fill(0, 0.45f);
    brush.box(all, radius).shade(rim, 1.5f);
    // The rim is 3 pixels wide up to a height of 40, and 7.5 percent of the height beyond that.
    const Rect face = inset(all, std::max(3.0f, all.height * 0.075f));
    // Only names the shape. Both branches below start by filling it.
    brush.box(face, radius * 0.8f);
    if (press == Press::Down) {
        brush.fillDown(look.middle, look.dark).line(rim.dark, 1.5f).hollow(7, 0.6f);
    } else {
        // As a cut stone: bright along its upper edge, dark behind the caption, with a glow that comes through below.
        brush.fillDown(look.middle, mixed(look.middle, look.dark, 0.65f)).inside([&] {
            brush
                .ellipse({face.x + face.width / 2, face.top() + face.height * 0.1f}, face.width * 0.5f,
                         face.height * 0.42f)
                .fillOut(look.light, look.light, 0.6f, 0);
            const Rect gloss{face.x + 2, face.y + 1.5f, face.width - 4, face.height * 0.3f};
            brush.box(gloss, gloss.height * 0.6f).fillDown(0xffffff, look.light, 0.4f);
        });
        // Drawn after the glow and the gloss, which would otherwise lie over its inner half.
        brush.line(rim.dark, 1.5f);
    }
    if (!isMain) return;
    // They reach a little beyond the rim, and leave the caption its place.
    const float stud = std::min(all.height, place.width / 2) * 0.11f;
    for (const float x : {place.x + stud + 1, place.right() - stud - 1}) {
        brush.within({x - stud, all.y + all.height / 2 - stud, 2 * stud, 2 * stud}, [&] {
            brush.polygon({{50, 0}, {100, 50}, {50, 100}, {0, 50}}).shade(rim, 8);
        });
    }
}

void roundButton(Brush& brush, const Ink& ink, Press press) {
    const Ink look = pressed(ink, press);
    // Inside within() the coordinates are hundredths of the given place, so the button looks the
    // same at any size.
    brush.within(inset(brush.all(), 1), [&] {
        brush.circle({50, 50}, 46).shadow(2, 0.5f).shade(press == Press::Off ? kIron : kGold, 2);
        brush.circle({50, 50}, 37).fillDown(look.middle, look.dark).line(kGold.dark, 2.5f);
        if (press == Press::Down) {
            // Goes on with the inner circle of the line before, so the face looks pushed in.
            // Otherwise a highlight lies on its upper half.
            brush.hollow(9, 0.6f);
        } else {
            brush.ellipse({50, 34}, 27, 17).fillDown(look.light, look.middle, 0.7f);
        }
    });
}

void quietButton(Brush& brush) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 43)
            .shadow(2.5f, 0.35f)
            .fillDown(kNight.middle, kNight.dark, 0.8f)
            .line(kGold.dark, 4.5f)
            .line(kGold.middle, 2);
        brush.arc({50, 50}, 39, 200, 300).line(kNight.light, 2, 0.9f);
    });
}

void edgeTab(Brush& brush, const Ink& ink, Press press) {
    const Rect all = brush.all();
    const float radius = std::min(all.height, all.width) * 0.36f;
    // Its left end lies outside.
    brush.box({-radius * 2, 3, all.width + radius * 2 - 4, all.height - 6}, radius).shadow(2, 0.35f);
    if (press == Press::Down) {
        brush.fill(ink.dark, 0.92f);
    } else {
        brush.fillDown(ink.middle, ink.dark, 0.9f);
    }
    brush.line(kGold.dark, 3.5f).line(kGold.middle, 1.5f);
}

void speechStrip(Brush& brush) {
    const Rect all = inset(brush.all(), 2);
    // A radius of half the height makes both ends full half circles.
    brush.box(all, all.height / 2).fill(0x0c1530, 0.93f).line(0xffeec4, 1.2f, 0.4f);
}

void callingRing(Brush& brush) {
    brush.within(brush.all(), [&] {
        // All four lines share one circle, so its middle is covered four times and its outermost
        // part once. That gives a glow that fades to both sides.
        for (const float width : {11.0f, 9.0f, 7.0f, 5.0f}) brush.circle({50, 50}, 40).line(kAmber.middle, width, 0.2f);
        brush.circle({50, 50}, 40).line(kGold.light, 2.6f);
    });
}

void tab(Brush& brush, bool chosen) {
    const Rect all = brush.all();
    // White words lie on it.
    const Ink ink = chosen ? Ink{0xe08a35, 0xc9641f, 0x8f3d10} : Ink{0x4a6faa, 0x2f5088, 0x1a3260};
    const float lean = all.height * 0.16f;
    // Sets the tab's outline, moved inwards by `in`, as the current shape and hands the brush back
    // for chaining. Without the reference in its return type, auto would return a copy of the
    // brush. Points named twice are corners, those named once lie along the bends, and the right
    // half mirrors the left.
    const auto outline = [&](float in) -> Brush& {
        const float top = 3 + in;
        const float foot = all.height - 3 - in;
        const float left = 3 + in;
        const float right = all.width - left;
        return brush.curve({{left, foot},
                            {left, foot},
                            {left + lean * 0.6f, top + lean * 2},
                            {left + lean * 2, top},
                            {left + lean * 2.2f, top},
                            {left + lean * 2.2f, top},
                            {right - lean * 2.2f, top},
                            {right - lean * 2.2f, top},
                            {right - lean * 2, top},
                            {right - lean * 0.6f, top + lean * 2},
                            {right, foot},
                            {right, foot}});
    };
    outline(0).fillDown(ink.middle, ink.dark).lay(grain::cloth(), 0.4f).hollow(4, 0.3f);
    outline(0).line(kGold.dark, 4).line(chosen ? kGold.light : kGold.middle, 1.8f);
    // A fine inner line, 5 pixels inside the border. It is much stronger on the chosen tab.
    outline(5).line(kGold.light, 1, chosen ? 0.6f : 0.25f);
}

void ring(Brush& brush) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 46).shadow(2, 0.5f).shade(kGold, 2.5f);
        brush.circle({50, 50}, 34).fillDown(kBoard.dark, kBoard.middle).line(kGold.dark, 3);
    });
}

void dot(Brush& brush, const Ink& ink) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 24).shade(ink, 3);
        brush.ellipse({43, 41}, 10, 7).fillOut(0xffffff, 0xffffff, 0.8f, 0);
    });
}

void groove(Brush& brush) {
    const Rect all = inset(brush.all(), 2);
    // Full half circles up to a picture height of 22, where the inset box is 18 high. Above that
    // the radius stays at 9.
    const float radius = std::min(all.height / 2, 9.0f);
    brush.box(all, radius)
        .fillDown(0x3a2414, 0x684a2e)
        .hollow(5, 0.7f)
        .line(kBronze.dark, 3)
        .line(kBronze.middle, 1.4f);
}

void barFill(Brush& brush, const Ink& ink) {
    const Rect all = inset(brush.all(), 2);
    const float radius = std::min(all.height / 2, 7.0f);
    // White figures stand on it, so that only its upper edge shines.
    brush.box(all, radius).fillDown(ink.middle, ink.dark).line(ink.dark, 1);
    brush.box({all.x + 2, all.y + 1, all.width - 4, all.height * 0.2f}, radius * 0.8f).fill(ink.light, 0.7f);
}

void slot(Brush& brush, const Ink& metal) {
    const float u = unit(brush) * 1.5f;
    const Rect all = inset(brush.all(), 1);
    brush.box(all, u * 2).shade(metal, 1);
    // The dark hollow starts after 1.4 u and leaves that much metal around it. On 64 pixels u is
    // 2.4, so the rim is about 3.4 wide.
    brush.box(inset(all, u * 1.4f), u).fillOut(0x4a3d34, 0x15100c).hollow(u * 1.5f, 0.6f).line(metal.dark, u * 0.5f);
}

void frame(Brush& brush, const Ink& metal) {
    const float u = unit(brush) * 1.5f;
    const Rect all = inset(brush.all(), 1);
    brush.box(all, u * 2).shade(metal, 1);
    brush.box(inset(all, u * 0.7f), u * 1.5f).line(metal.light, u * 0.25f, 0.8f);
    // Cuts the middle out of the metal painted before. The dark line has to follow, since it runs
    // along the edge of the hole.
    brush.box(inset(all, u * 1.7f), u).cut().line(metal.dark, u * 0.4f);
    // Diamonds in the corners. They come after the cut because they reach into the hole, which
    // starts at 1.7 u while their tips are at about 3.5 u.
    for (const float x : {all.x, all.right()}) {
        for (const float y : {all.y, all.top()}) {
            // x and y are taken unchanged from `all`, so the exact comparison holds. At the right
            // and lower edges the square is moved back by its size to stay within the frame.
            brush.within({x == all.x ? x : x - u * 3.6f, y == all.y ? y : y - u * 3.6f, u * 3.6f, u * 3.6f}, [&] {
                brush.polygon({{50, 4}, {96, 50}, {50, 96}, {4, 50}}).shade(metal, 7);
            });
        }
    }
}

void ribbon(Brush& brush, const Ink& ink) {
    const float w = brush.width();
    const float h = brush.height();
    // All measures follow the height: 40 gives a fold of 22, a foot of 31.6 and a lift of 2. The
    // band starts one fold from each side, so the picture must be wider than 1.1 times its height
    // for the band to have any width.
    const float fold = h * 0.55f;
    const float foot = h * 0.79f;
    const float lift = h * 0.05f;
    for (const bool left : {true, false}) {
        // Mirrors x for the right end, so that both ends come from the same points.
        const auto at = [&](float x, float y) { return Point{left ? x : w - x, y}; };
        // Its end waves behind the band.
        brush
            .curve({at(2, h * 0.28f), at(2, h * 0.28f), at(fold * 0.7f, h * 0.25f), at(fold * 1.5f, h * 0.32f),
                    at(fold * 1.5f, h * 0.32f), at(fold * 1.5f, h - 3), at(fold * 1.5f, h - 3), at(fold * 0.7f, h - 8),
                    at(2, h - 4), at(2, h - 4), at(fold * 0.48f, h * 0.63f), at(fold * 0.48f, h * 0.63f)})
            .fillAlong(at(0, 0), ink.middle, at(fold * 1.5f, 0), ink.dark)
            .line(ink.dark, 1.5f);
        brush.bend({at(fold * 0.42f, h * 0.37f), at(fold * 0.8f, h * 0.35f), at(fold * 1.3f, h * 0.4f)})
            .line(ink.light, 1.4f, 0.5f);
        // What is folded back lies in the dark.
        brush.polygon({at(fold, foot - 1), at(fold * 1.5f, h - 3), at(fold * 1.5f, foot - lift)})
            .fill(mixed(ink.dark, 0, 0.35f));
    }
    // The band's outline, moved inwards by `in`: its middle is raised by `lift` above and below,
    // which bends it upwards.
    const auto band = [&](float in) -> Brush& {
        return brush.curve({{fold + in, 3 + lift + in},
                            {fold + in, 3 + lift + in},
                            {w / 2, 3 + in},
                            {w - fold - in, 3 + lift + in},
                            {w - fold - in, 3 + lift + in},
                            {w - fold - in, foot - in},
                            {w - fold - in, foot - in},
                            {w / 2, foot - lift - in},
                            {fold + in, foot - in},
                            {fold + in, foot - in}});
    };
    band(0).shadow(h * 0.05f, 0.5f).fillDown(mixed(ink.middle, ink.light, 0.25f), mixed(ink.middle, ink.dark, 0.6f));
    brush.inside([&] {
        // Silk shines where it bends, and darkens towards its folds.
        const Rect all{fold, 0, w - 2 * fold, h};
        const float bend = all.width * 0.22f;
        // Each fold is darkest at the very end of the band and fades out over 22 percent of its
        // width.
        brush.box({fold, 0, bend, h}).fillAlong({fold, 0}, ink.dark, {fold + bend, 0}, ink.dark, 0.65f, 0);
        brush.box({w - fold - bend, 0, bend, h})
            .fillAlong({w - fold, 0}, ink.dark, {w - fold - bend, 0}, ink.dark, 0.65f, 0);
        // Two faint stripes of shine, which lean to the left by 4 percent of the width on their
        // way down.
        for (const float x : {0.24f, 0.7f})
            brush.polygon({{w * x, 0}, {w * (x + 0.06f), 0}, {w * (x + 0.02f), h}, {w * (x - 0.04f), h}})
                .fill(ink.light, 0.13f);
        brush.box(all).lay(grain::cloth(), 0.2f);
    });
    // Names the outline anew, as other shapes were painted in between, and puts its edge over the
    // shading.
    band(0).line(ink.dark, 2);
    band(h * 0.05f).line(kGold.middle, 2, 0.9f).line(kGold.light, 0.8f, 0.9f);
}

void plate(Brush& brush, const Ink& ink) {
    const Rect all = inset(brush.all(), 2);
    // Both ends run to a point at half height, each 0.4 of the height long.
    const float tip = all.height * 0.4f;
    brush
        .polygon({{all.x + tip, all.y},
                  {all.right() - tip, all.y},
                  {all.right(), all.y + all.height / 2},
                  {all.right() - tip, all.top()},
                  {all.x + tip, all.top()},
                  {all.x, all.y + all.height / 2}})
        .fillDown(ink.middle, ink.dark, 0.92f)
        .line(kGold.dark, 3)
        .line(kGold.middle, 1.3f);
}

void divider(Brush& brush, const Ink& ink) {
    const float middle = brush.height() / 2;
    const float half = brush.width() / 2;
    brush.polygon({{0, middle}, {half, middle - 1.8f}, {half * 2, middle}, {half, middle + 1.8f}})
        .fill(ink.dark)
        .line(ink.middle, 1);
    // The ornament is sized by the height alone, so long dividers only get longer lines. For 200
    // by 20 the diamond spans 91 to 109 and the small circles sit at 74 and 126.
    brush.within({half - middle, 0, middle * 2, middle * 2}, [&] {
        brush.polygon({{50, 5}, {95, 50}, {50, 95}, {5, 50}}).shade(ink, 8);
    });
    for (const float side : {-1.0f, 1.0f})
        brush.circle({half + side * middle * 2.6f, middle}, middle * 0.45f).shade(ink, 1);
}

void bubble(Brush& brush, const Ink& ink) {
    const Rect all = inset(brush.all(), 3);
    brush.box(all, 12).fillDown(ink.light, ink.dark).hollow(6, 0.4f).line(kGold.dark, 4).line(kGold.middle, 1.8f);
}

void badge(Brush& brush, const Ink& ink) {
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 46).shade(kGold, 3);
        brush.circle({50, 50}, 36).fillOut(ink.middle, ink.dark).line(ink.dark, 3);
    });
}

void stamp(Brush& brush, const Ink& ink) {
    // Wax that was pressed while it was soft.
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float radius = std::min(brush.width(), brush.height()) * 0.46f;
    // Eleven very shallow points, between 0.95 and 1.04 of the radius, give the wax an uneven rim.
    brush.star(middle, 11, radius * 1.04f, radius * 0.95f, 7).shadow(radius * 0.06f, 0.3f).shade(ink, radius * 0.05f);
    // The sunken middle ends at 0.76 of the radius, which leaves a raised ring for the shine at
    // 0.86.
    brush.circle(middle, radius * 0.76f).fillDown(ink.middle, ink.dark).hollow(radius * 0.12f, 0.4f);
    brush.arc(middle, radius * 0.86f, 190, 290).line(0xffffff, radius * 0.05f, 0.6f);
}

}  // namespace surface
