#include "sandbox/painter/Surfaces.h"

#include "sandbox/painter/Brush.h"

using namespace ink;

namespace surface {

namespace {

Rect inset(const Rect& rect, float by) {
    return {rect.x + by, rect.y + by, rect.width - 2 * by, rect.height - 2 * by};
}

/// How strong borders are on a picture of this size.
float unit(const Brush& brush) {
    return std::clamp(std::min(brush.width(), brush.height()) / 40, 1.0f, 5.0f);
}

void studs(Brush& brush, const Rect& rect, float radius) {
    for (const Point at : {Point{rect.x, rect.y}, Point{rect.right(), rect.y}, Point{rect.x, rect.top()},
                           Point{rect.right(), rect.top()}}) {
        brush.circle(at, radius).shadow(radius * 0.3f).shade(kGold, radius * 0.2f);
        brush.circle(at, radius * 0.45f).shade(kRuby, radius * 0.15f);
    }
}

void woodenFrame(Brush& brush, const Rect& outer, float width) {
    brush.box(outer, width).shade(kWood, width * 0.12f);
    // The grain of the wood.
    brush.inside([&] {
        for (const float y : steps(outer.y + 3, outer.top(), 7)) {
            brush.path({{outer.x, y}, {outer.right(), y + 2}}).line(kWood.dark, 1, 0.18f);
        }
    });
    brush.box(inset(outer, width * 0.3f), width * 0.8f)
        .line(kGold.dark, width * 0.16f)
        .line(kGold.light, width * 0.07f);
}

void parchment(Brush& brush, const Rect& field, float radius) {
    brush.box(field, radius).fillOut(kPaper.light, kPaper.middle);
    brush.inside([&] {
        for (int i = 0; i < 7; ++i) {
            const Point at{field.x + field.width * static_cast<float>(i * 37 % 100) / 100,
                           field.y + field.height * static_cast<float>(i * 61 % 100) / 100};
            brush.ellipse(at, field.width * 0.16f, field.height * 0.1f)
                .fillOut(kParchment.dark, kParchment.dark, 0.07f, 0);
        }
    });
    brush.box(field, radius).hollow(10, 0.25f);
}

uint32_t halfway(uint32_t one, uint32_t other) {
    return ((one ^ other) >> 1 & 0x7f7f7f) + (one & other);
}

Ink pressed(const Ink& ink, Press press) {
    if (press == Press::Off) return {0xa8a8a8, 0x6d6d6d, 0x2c2c2c};
    if (press == Press::Down) return {ink.middle, ink.dark, ink.dark};
    return ink;
}

/// A diamond for each 48 units of width.
void borderPattern(Brush& brush) {
    const Rect all = brush.all();
    for (const float x : steps(0, all.width, 48)) {
        brush.polygon({{x + 24, 6}, {x + 44, all.height / 2}, {x + 24, all.height - 6}, {x + 4, all.height / 2}})
            .line(kGold.middle, 1, 0.22f);
    }
}

}  // namespace

void window(Brush& brush, float titleMiddle, float top) {
    const Rect all = inset({0, top, brush.width(), brush.height() - top}, 2);
    woodenFrame(brush, all, 16);
    const Rect field = inset(all, 12);
    parchment(brush, field, 6);
    if (titleMiddle > 0) {
        const float titleHeight = 2 * (titleMiddle - field.y);
        brush.box({field.x, field.y, field.width, titleHeight}, 6).fillDown(0x6b2a1c, 0x34110b).hollow(6);
        brush.box({field.x, field.y + titleHeight - 3, field.width, 5}).shade(kGold, 1);
        brush.within({field.x + field.width / 2 - 9, field.y + titleHeight - 9, 18, 18}, [&] {
            brush.polygon({{50, 0}, {100, 50}, {50, 100}, {0, 50}}).shade(kRuby, 8);
        });
    }
    brush.box(field, 6).line(kGold.dark, 3).line(kGold.middle, 1.5f);
    studs(brush, inset(all, 9), 8);
}

void panel(Brush& brush, const Ink& field, float top) {
    const float u = unit(brush) * 1.6f;
    const Rect all = inset({0, top, brush.width(), brush.height() - top}, 1);
    woodenFrame(brush, all, u * 2);
    const Rect inner = inset(all, u * 1.5f);
    brush.box(inner, u)
        .fillDown(field.middle, field.dark)
        .hollow(u * 1.5f, 0.45f)
        .line(kGold.dark, u * 0.5f)
        .line(kGold.middle, u * 0.2f);
    studs(brush, inset(all, u * 1.2f), u);
}

void page(Brush& brush) {
    brush.box(brush.all()).fillDown(0x3d3128, 0x221a15);
    const float high = brush.height() / 8;
    for (int row = 0; row < 8; ++row) {
        const float y = static_cast<float>(row) * high;
        for (const float x : steps(row % 2 == 0 ? 0 : -high, brush.width(), high * 2)) {
            const Rect stone = inset({x, y, high * 2, high}, 1);
            brush.box(stone, 4).fillDown(0xffffff, 0x000000, 0.03f).line(0x000000, 1.5f, 0.14f);
        }
    }
}

void borderTile(Brush& brush) {
    brush.box(brush.all()).fill(0x3b120c);
    borderPattern(brush);
}

void border(Brush& brush, bool atTop) {
    const Rect all = brush.all();
    brush.box(all).fillDown(atTop ? 0x7d2f20 : 0x4a2a18, atTop ? 0x3b120c : 0x22120a);
    borderPattern(brush);
    const float edge = atTop ? all.height - 7 : 0;
    brush.box({0, edge, all.width, 7}).shade(kGold, 1);
    brush.box({0, atTop ? edge - 4 : 8.0f, all.width, 3}).fill(0, 0.35f);
}

void row(Brush& brush, const Ink& field) {
    const Rect all = inset(brush.all(), 2);
    brush.box(all, 8).fillDown(field.light, field.dark).hollow(5, 0.35f);
    brush.box(inset(all, 4), 6).line(kGold.middle, 1, 0.35f);
    brush.box(all, 8).line(kGold.dark, 3).line(kGold.middle, 1.2f);
}

void button(Brush& brush, const Ink& ink, Press press) {
    button(brush, ink, press, brush.all());
}

void button(Brush& brush, const Ink& ink, Press press, const Rect& place) {
    const Ink look = pressed(ink, press);
    const Ink rim = press == Press::Off ? kIron : kGold;
    const Rect all{place.x + 4, place.y + 3, place.width - 8, place.height - 6};
    const float radius = all.height * 0.28f;
    brush.box(all, radius).shadow(1.5f, 0.5f).shade(rim, 1.5f);
    const Rect face = inset(all, std::max(3.0f, all.height * 0.075f));
    if (press == Press::Down) {
        brush.box(face, radius * 0.8f).fillDown(look.middle, look.dark).line(rim.dark, 1.5f).hollow(7, 0.6f);
    } else {
        // Brightest along its upper edge, without a break below the caption.
        brush.box(face, radius * 0.8f).inside([&] {
            const float half = face.height / 2;
            brush.box(face).fill(look.middle);
            brush.box({face.x, face.y, face.width, half}).fillDown(halfway(look.light, look.middle), look.middle);
            brush.box({face.x, face.y + half, face.width, half}).fillDown(look.middle, look.dark);
            brush.path({{face.x, face.y + 2}, {face.right(), face.y + 2}}).line(look.light, 1.8f, 0.8f);
        });
        brush.line(rim.dark, 1.5f);
    }
    // They reach a little beyond the rim, and leave the caption its place.
    const float stud = std::min(all.height, place.width / 2) * 0.11f;
    for (const float x : {place.x + stud + 1, place.right() - stud - 1}) {
        brush.within({x - stud, place.y + place.height / 2 - stud, 2 * stud, 2 * stud}, [&] {
            brush.polygon({{50, 0}, {100, 50}, {50, 100}, {0, 50}}).shade(rim, 8);
        });
    }
}

void roundButton(Brush& brush, const Ink& ink, Press press) {
    const Ink look = pressed(ink, press);
    brush.within(inset(brush.all(), 1), [&] {
        brush.circle({50, 50}, 46).shadow(2, 0.5f).shade(press == Press::Off ? kIron : kGold, 2);
        brush.circle({50, 50}, 37).fillDown(look.middle, look.dark).line(kGold.dark, 2.5f);
        if (press == Press::Down) {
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

void edgeTab(Brush& brush, Press press) {
    const Rect all = brush.all();
    const float radius = std::min(all.height, all.width) * 0.36f;
    // Its left end lies outside.
    brush.box({-radius * 2, 3, all.width + radius * 2 - 4, all.height - 6}, radius).shadow(2, 0.35f);
    if (press == Press::Down) {
        brush.fill(kNight.dark, 0.92f);
    } else {
        brush.fillDown(kNight.middle, kNight.dark, 0.88f);
    }
    brush.line(kGold.dark, 3.5f).line(kGold.middle, 1.5f);
}

void speechStrip(Brush& brush) {
    const Rect all = inset(brush.all(), 2);
    brush.box(all, all.height / 2).fill(kNight.dark, 0.8f).line(kGold.dark, 2.5f, 0.8f).line(kGold.middle, 1, 0.8f);
}

void callingRing(Brush& brush) {
    brush.within(brush.all(), [&] {
        for (const float width : {11.0f, 9.0f, 7.0f, 5.0f}) brush.circle({50, 50}, 40).line(kAmber.middle, width, 0.2f);
        brush.circle({50, 50}, 40).line(kGold.light, 2.6f);
    });
}

void tab(Brush& brush, bool chosen) {
    const Rect all = brush.all();
    const float lean = all.height * 0.25f;
    // White words lie on it.
    const Ink ink = chosen ? Ink{0xc9641f, 0xb0531a, 0x8a3a10} : kBoard;
    brush.polygon({{lean, 3}, {all.width - lean, 3}, {all.width - 3, all.height - 2}, {3, all.height - 2}})
        .fillDown(ink.light, ink.dark)
        .hollow(4, 0.3f)
        .line(kGold.dark, 4)
        .line(chosen ? kGold.light : kGold.middle, 1.8f);
    if (chosen) brush.path({{lean * 1.4f, 7}, {all.width - lean * 1.4f, 7}}).line(kAmber.light, 2, 0.9f);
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
    const float radius = std::min(all.height / 2, 9.0f);
    brush.box(all, radius).fillDown(0x120c08, 0x33261c).hollow(5, 0.7f).line(kGold.dark, 3.5f).line(kGold.middle, 1.5f);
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
    brush.box(inset(all, u * 1.4f), u).fillOut(0x4a3d34, 0x15100c).hollow(u * 1.5f, 0.6f).line(metal.dark, u * 0.5f);
}

void frame(Brush& brush, const Ink& metal) {
    const float u = unit(brush) * 1.5f;
    const Rect all = inset(brush.all(), 1);
    brush.box(all, u * 2).shade(metal, 1);
    brush.box(inset(all, u * 0.7f), u * 1.5f).line(metal.light, u * 0.25f, 0.8f);
    brush.box(inset(all, u * 1.7f), u).cut().line(metal.dark, u * 0.4f);
    for (const float x : {all.x, all.right()}) {
        for (const float y : {all.y, all.top()}) {
            brush.within({x == all.x ? x : x - u * 3.6f, y == all.y ? y : y - u * 3.6f, u * 3.6f, u * 3.6f}, [&] {
                brush.polygon({{50, 4}, {96, 50}, {50, 96}, {4, 50}}).shade(metal, 7);
            });
        }
    }
}

void ribbon(Brush& brush, const Ink& ink) {
    const Rect all = brush.all();
    const float fold = all.height * 0.55f;
    for (const bool left : {true, false}) {
        const auto x = [&](float at) { return left ? at : all.width - at; };
        brush
            .polygon({{x(2), all.height * 0.24f},
                      {x(fold * 1.5f), all.height * 0.24f},
                      {x(fold * 1.5f), all.height - 3},
                      {x(2), all.height - 3},
                      {x(fold * 0.5f), all.height * 0.62f}})
            .fillDown(ink.dark, ink.middle)
            .line(ink.dark, 1.5f);
    }
    brush.box({fold, 3, all.width - fold * 2, all.height * 0.76f}, 3).fillDown(ink.middle, ink.dark).line(ink.dark, 2);
    for (const float y : {7.0f, all.height * 0.76f - 2}) {
        brush.path({{fold + 4, y}, {all.width - fold - 4, y}}).line(kGold.light, 1.6f, 0.9f);
    }
}

void plate(Brush& brush, const Ink& ink) {
    const Rect all = inset(brush.all(), 2);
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
    brush.within({half - middle, 0, middle * 2, middle * 2}, [&] {
        brush.polygon({{50, 5}, {95, 50}, {50, 95}, {5, 50}}).shade(ink, 8);
    });
    for (const float side : {-1.0f, 1.0f})
        brush.circle({half + side * middle * 2.6f, middle}, middle * 0.45f).shade(ink, 1);
}

void bubble(Brush& brush) {
    const Rect all = inset(brush.all(), 3);
    brush.box(all, 12)
        .fillDown(kNight.light, kNight.dark, 0.95f)
        .hollow(6, 0.4f)
        .line(kGold.dark, 4)
        .line(kGold.middle, 1.8f);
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
    brush.star(middle, 11, radius * 1.04f, radius * 0.95f, 7).shadow(radius * 0.06f, 0.3f).shade(ink, radius * 0.05f);
    brush.circle(middle, radius * 0.76f).fillDown(ink.middle, ink.dark).hollow(radius * 0.12f, 0.4f);
    brush.arc(middle, radius * 0.86f, 190, 290).line(0xffffff, radius * 0.05f, 0.6f);
}

}  // namespace surface
