/*
 * Paints what covers a head, layer upon layer. A Hatter borrows the brush, the looks and the skull
 * for a single call of put, which picks one method by looks.headgear. These methods follow much
 * the same path: what hangs behind comes first, then a shadow on the forehead, the body of the
 * covering, folds and shine clipped to it, and at last bands and stones. Later paint hides earlier
 * paint, and many loose ends are covered that way, so the order of steps matters. Places come from
 * the skull, which lets the headgear follow the turn of the head.
 */
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

constexpr Ink kHorn{0xfffaf0, 0xe2cc9a, 0x6a4a24};

/// A stone in its setting.
void gem(Brush& brush, const Ink& stone, const Ink& metal, Point at, float size) {
    // Builds the outline alone and returns the brush, so that a fill or a rim can follow in the
    // same chain. A part of 1 is the stone, 1.3 times as tall as it is wide. For a size of 4, the
    // half widths are 5.8 for the setting, 4 for the stone and 2.48 for the facet on it.
    const auto rhomb = [&](float part) -> Brush& {
        return brush.polygon({at + Point{0, -size * 1.3f * part}, at + Point{size * part, 0},
                              at + Point{0, size * 1.3f * part}, at + Point{-size * part, 0}});
    };
    rhomb(1.45f)
        .fillAlong(at + Point{-size, -size}, metal.light, at + Point{size, size}, metal.dark)
        .rim(mixed(metal.dark, 0, 0.4f), 1.2f);
    // Setting, stone and facet go from large to small; the other way round, the larger would hide
    // the smaller.
    rhomb(1).fillDown(stone.light, stone.dark);
    rhomb(0.62f).fillAlong(at + Point{-size, -size}, mixed(stone.middle, stone.light, 0.3f), at + Point{size, size},
                           stone.middle);
    // The glint sits above the middle and to the left, the side from which metalDome is lit as
    // well.
    brush
        .polygon({at + Point{-size * 0.1f, -size * 0.95f}, at + Point{size * 0.1f, -size * 0.3f},
                  at + Point{-size * 0.6f, size * 0.1f}})
        .fill(0xffffff, 0.75f);
}

/// Paints what somebody wears on his head.
struct Hatter {
    // These are references, so all three must outlive the Hatter. headgear makes one for a single
    // call.
    Brush& brush;
    const Looks& looks;
    const Skull& skull;

    void put() const {
        using enum Looks::Headgear;
        // There is no default, so a compiler that checks switches over enums can point out a kind
        // without a case. Such a kind would paint nothing, like Bare.
        switch (looks.headgear) {
            case Bare:
                return;
            case Helmet:
                return helmet();
            case Horns:
                return horns();
            case PointedHat:
                return pointedHat();
            case FeatherCap:
                return featherCap();
            case Hood:
                return hood();
            case Crown:
                return crown();
            case Circlet:
                return circlet();
            case Turban:
                return turban();
            case KettleHat:
                return kettleHat();
            case Wings:
                return wings();
            case Pelt:
                return pelt();
            case Antlers:
                return antlers();
            case Kerchief:
                return kerchief();
        }
    }

    // Negative y is up: rims lie around -20 and tops around -60. Without a z, the place has depth
    // 0.
    Point at(float x, float y, float z = 0) const { return skull.at(x, y, z); }
    /// A place on the side that he turns away from us.
    Point back(float x, float y) const { return skull.at(skull.turn() > 0 ? -x : x, y, 0); }

    /// What covers the head from a rim around the forehead up to a height.
    Brush& dome(float rim, float top, float over, float rise) const {
        // The outline follows the rim along the band and returns over the top from the positive
        // side to the negative one, so the band has to end on the positive side or the two would
        // cross. With a rim of -19, a top of -63 and an over of 8, wide is 43 and tall is 44: the
        // way back starts at {43, -38.8} and is highest at {0, -63}.
        std::vector<Point> points = skull.band(rim, over, rise);
        // Doubles both ends of the band, where the rim turns into the crown. A vector may be given
        // its own element here, even when it has to grow, but the band must not be empty.
        points.insert(points.begin(), points.front());
        points.push_back(points.back());
        const float wide = 35 + over;
        const float tall = rim - top;
        for (const Point& p : {Point{1, 0.45f}, Point{0.8f, 0.78f}, Point{0.42f, 0.97f}, Point{0, 1},
                               Point{-0.42f, 0.97f}, Point{-0.8f, 0.78f}, Point{-1, 0.45f}})
            points.push_back(at(wide * p.x, rim - tall * p.y));
        return brush.curve(points);
    }
    // Comes before the covering, with a y slightly below the rim. The covering then hides the
    // upper part and leaves a soft edge on the forehead.
    void shadowBelow(float y, float rise) const {
        brush.soft(1.6f, [&] { brush.bend(skull.band(y, 3, rise)).line(0x3a1c0c, 4, 0.55f); });
    }
    // Lit from the upper left: a white shine on the left, a dark sweep on the right and a thin
    // bright streak at the right edge. The sweeps may run over the edge, since inside clips them.
    void metalDome(const Ink& metal, float rim, float top, float rise) const {
        dome(rim, top, 8, rise)
            .fillAlong(at(-36, -58), metal.light, at(36, rim), mixed(metal.middle, metal.dark, 0.55f));
        brush.inside([&] {
            brush.soft(2.4f, [&] {
                brush.sweep({at(-34, rim - 6), at(-32, -42), at(-18, top + 6), at(0, top + 4)}, 6).fill(0xffffff, 0.9f);
                brush.sweep({at(34, rim + 2), at(36, -36), at(22, top + 5)}, 12).fill(metal.dark, 0.6f);
                brush.sweep({at(40, rim), at(41, -34), at(32, -50)}, 2.4f).fill(metal.light, 0.9f);
            });
        });
        // Follows the shine, which would otherwise lie over the outline. It names no new shape, so
        // it counts on inside to leave the dome as the current one.
        brush.rim(mixed(metal.dark, 0, 0.3f), 2.4f);
    }
    // Three strokes from wide to narrow, so that the dark one shows as an edge of 0.7 on either
    // side. A width of 6 gives 7.4, 6 and 2.1, the last one raised by 1.2 to look lit from above.
    // Use the rise of the dome, or the hoop leaves its rim.
    void hoop(const Ink& metal, float y, float over, float rise, float width) const {
        brush.bend(skull.band(y, over, rise)).line(mixed(metal.dark, 0, 0.3f), width + 1.4f).line(metal.middle, width);
        brush.bend(skull.band(y - width * 0.2f, over, rise)).line(metal.light, width * 0.35f, 0.9f);
    }
    // The circles are gathered into one shape, so a single fill and rim serve all five. The angles
    // are the head's own, so the rivets move along when it turns.
    void rivets(const Ink& metal, float y, float over, float rise) const {
        brush
            .gather([&] {
                for (const float angle : {-60.0f, -30.0f, 0.0f, 30.0f, 60.0f})
                    brush.circle(skull.onBand(y, over, angle, rise), 1.5f);
            })
            .fill(metal.light)
            .rim(metal.dark, 1);
    }

    void helmet() const {
        const Ink& metal = *looks.gear;
        // The trim stands out from the metal: bronze on gold, gold on anything else. This compares
        // addresses, so looks.gear has to point to kGold itself; a copy with the same colours
        // counts as another metal.
        const Ink& trim = &metal == &kGold ? kBronze : kGold;
        // Without a plume of its own, the helmet gets one in the colour of the cloth. back keeps
        // it on one side of the head: with a turn above 0, back(46, 8) is at(-46, 8), otherwise
        // at(46, 8). It is painted first because it hangs behind the dome.
        tress(brush, looks.plume != nullptr ? *looks.plume : *looks.cloth,
              {{at(0, -58), back(12, -68), back(32, -62), back(46, -42), back(50, -12), back(46, 8)},
               {back(-10, -64), back(6, -83), back(40, -82), back(63, -56), back(68, -20), back(58, 14)}},
              6);
        shadowBelow(-16, 3);
        // The cheek pieces are one outline, mirrored by side, with the left one lighter. Their
        // tops at y -22 lie above the dome's rim at -19, so the dome covers them when it follows.
        for (const float side : {-1.0f, 1.0f}) {
            const auto on = [&](float x, float y) { return skull.around(side * x, y, 6); };
            brush
                .curve(
                    {on(41, -22), on(42, 2), on(40, 22), on(30, 38), on(25, 34), on(29, 16), on(31, -2), on(30, -22)})
                .fillAlong(on(30, -20), side < 0 ? metal.light : metal.middle, on(36, 36),
                           mixed(metal.middle, metal.dark, side < 0 ? 0.3f : 0.6f))
                .rim(mixed(metal.dark, 0, 0.3f), 2);
            brush.sweep({on(31, -10), on(32, 14), on(29, 31)}, 1.6f, 0.6f).fill(trim.middle);
        }
        metalDome(metal, -19, -63, 3);
        brush.sweep({skull.around(0, -24, 9), skull.around(0, -44, 9), at(0, -62)}, 5, 1)
            .fillDown(trim.light, trim.middle)
            .rim(trim.dark, 1);
        // Covers the seam between dome and cheek pieces. The rivets stand out by 9 and the hoop by
        // 8.5, which puts them on its face.
        hoop(trim, -20, 8.5f, 3, 6);
        rivets(trim, -20, 9, 3);
    }

    void kettleHat() const {
        const Ink& metal = *looks.gear;
        shadowBelow(-16, 2);
        metalDome(metal, -24, -62, 3);
        brush.sweep({skull.around(0, -26, 9), skull.around(0, -44, 9), at(0, -61)}, 4, 1)
            .fill(metal.light)
            .rim(metal.dark, 1.2f);
        // The brim hides the lower edge of the dome at -24, since in the middle it spans from -29
        // to -20.6. It reaches 66 to either side, where the dome ends at 43.
        brush
            .curve({at(-66, -14), at(-42, -24), at(-20, -28), at(0, -29), at(20, -28), at(42, -24), at(66, -14),
                    at(42, -17), at(18, -20), at(0, -20.6f), at(-18, -20), at(-42, -17)})
            .fillAlong(at(-60, -30), metal.light, at(60, -14), mixed(metal.middle, metal.dark, 0.6f))
            .rim(mixed(metal.dark, 0, 0.3f), 2.4f);
        rivets(kBronze, -25, 10, 2);
    }

    void turban() const {
        const Ink& cloth = *looks.gear;
        const uint32_t edge = mixed(cloth.dark, 0, 0.3f);
        shadowBelow(-20, 0);
        // The loose end hangs at the back, and the wound cloth painted after it covers its upper
        // end.
        brush.curve({back(36, -26), back(47, -14), back(50, 18), back(58, 52), back(46, 60), back(36, 40), back(38, 8)})
            .fillAlong(back(36, -20), cloth.light, back(56, 56), mixed(cloth.middle, cloth.dark, 0.5f))
            .rim(edge, 2.2f);
        // It bulges above the ears.
        brush
            .curve({at(-35, -13), at(-46, -24), at(-51, -42), at(-40, -61), at(-14, -70), at(14, -70), at(40, -61),
                    at(51, -42), at(46, -24), at(35, -13), at(18, -23, 22), at(0, -27, 28), at(-18, -23, 22)})
            .fillAlong(at(-40, -60), cloth.light, at(46, -20), mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(edge, 2.4f);
        // The folds come in from both sides, some of them from just outside the outline, and
        // inside cuts them off there.
        brush.inside([&] {
            // Wound crosswise.
            brush
                .gather([&] {
                    brush.sweep({at(-50, -30), at(-30, -30), at(-4, -42), at(12, -66)}, 3);
                    brush.sweep({at(-48, -46), at(-28, -44), at(-12, -54), at(0, -68)}, 3);
                    brush.sweep({at(50, -28), at(30, -26), at(2, -38), at(-18, -64)}, 3);
                    brush.sweep({at(50, -44), at(34, -42), at(16, -52), at(4, -66)}, 3);
                    brush.sweep({at(-40, -20), at(-14, -22), at(14, -32), at(46, -52)}, 3);
                })
                .fill(cloth.dark, 0.8f);
            brush.soft(2, [&] { brush.sweep({at(-44, -36), at(-30, -52), at(-10, -62)}, 8).fill(0xffffff, 0.7f); });
        });
        // Pale whatever the colour of the turban. Its foot at y -42 vanishes under the gem painted
        // next, whose setting is 4.6 * 1.3 * 1.45, about 8.7, tall either way from -38 and so
        // reaches up to -46.7.
        brush.curve({at(-3, -42, 20), at(0, -78, 16), at(6, -86, 14), at(5, -60, 18), at(4, -42, 20)})
            .fillAlong(at(-3, -80), kCloth.light, at(6, -44), kCloth.middle)
            .rim(edge, 1.6f);
        gem(brush, *looks.cloth, kGold, at(0, -38, 26), 4.6f);
    }

    void horns() const {
        const Ink& metal = *looks.gear;
        for (const float side : {-1.0f, 1.0f}) {
            // Runs from the root to the tip. The fill uses places 0 and 4 and the rings use 1 to
            // 3, so another number of places has to be carried into both. The root at x 36 lies
            // within the dome's half width of 43, and the dome is painted over it.
            const std::vector way{at(side * 36, -30), at(side * 53, -31), at(side * 65, -42), at(side * 69, -58),
                                  at(side * 63, -77)};
            brush.sweep(way, 17, 1).fillAlong(way[0], kHorn.middle, way[4], kHorn.light).rim(kHorn.dark, 2.2f);
            brush.inside([&] {
                brush.soft(1.5f, [&] {
                    // The shade is the same way moved by {2, 5}. That is not mirrored, because the
                    // light comes from one side for both horns.
                    std::vector<Point> below = way;
                    for (Point& p : below) p += Point{2, 5};
                    brush.sweep(below, 9, 1).fill(kHorn.dark, 0.6f);
                });
                // Rings on all places but the root and the tip. Each is 18 tall, more than the
                // horn's 17 at its widest, and inside trims it.
                for (int i = 1; i < 4; ++i)
                    brush.path({way[static_cast<size_t>(i)] + Point{-4, -9}, way[static_cast<size_t>(i)] + Point{3, 9}})
                        .line(kHorn.dark, 0.8f, 0.45f);
            });
        }
        shadowBelow(-16, 3);
        metalDome(metal, -19, -62, 3);
        // turn() serves as a sine, so this is the turn in degrees, with 57.2958 for 180 / pi.
        // Beyond -1 or 1 it would be NaN, the test below would fail and no rib would be left out.
        const float turned = std::asin(skull.turn()) * 57.2958f;
        // angle counts from the middle of the face, angle + turned from the viewer. A turn of 0.5
        // is 30 degrees, so the ribs are seen at -15, 30 and 75, and the last one is skipped.
        for (const float angle : {-45.0f, 0.0f, 45.0f}) {
            // None lies along the edge.
            if (std::abs(angle + turned) > 70) continue;
            brush.sweep({skull.onBand(-22, 9, angle, 3), skull.onBand(-42, 8, angle, 2), at(0, -62)}, 4.4f, 1)
                .fill(mixed(metal.middle, metal.dark, 0.3f))
                .rim(metal.dark, 1);
        }
        hoop(metal, -20, 8.5f, 3, 7.4f);
        rivets(&metal == &kGold ? kBronze : kGold, -20, 9, 3);
    }

    void wings() const {
        const Ink& metal = *looks.gear;
        const Ink& trim = &metal == &kGold ? kBronze : kGold;
        shadowBelow(-16, -2);
        metalDome(metal, -19, -60, -3);
        brush.sweep({skull.around(0, -22, 9), skull.around(0, -42, 9), at(0, -59)}, 5, 1)
            .fill(trim.middle)
            .rim(trim.dark, 1);
        hoop(trim, -21, 8.5f, -3, 6);
        gem(brush, *looks.cloth, trim, skull.onBand(-22, 10, 0, -3), 4);
        // The wings follow the dome and the hoop, because they stand on the outside of the helmet.
        // They have the colours of kCloth, whatever the metal.
        for (const float side : {-1.0f, 1.0f}) {
            const auto on = [&](float x, float y) { return at(side * x, y, 2); };
            tress(brush, kCloth,
                  {{on(38, -14), on(44, -30), on(52, -44), on(56, -62), on(54, -84)},
                   {on(41, -12), on(52, -24), on(62, -36), on(66, -48), on(68, -62)},
                   {on(40, -8), on(52, -14), on(62, -20), on(68, -26), on(71, -34)}},
                  6);
            // The boss hides where the feathers begin: their feet are 2.2, 1.4 and 5 away from its
            // centre, and its radius is 5.
            brush.circle(on(40, -13), 5).shade(trim, 1.6f);
        }
    }

    // Goes from back to front: the fur on the shoulders, the ears, the fur of the head, the fangs,
    // the snout, the nose and the eyes. Each step covers the loose ends of those before it.
    void pelt() const {
        const Ink& fur = *looks.gear;
        const uint32_t edge = mixed(fur.dark, 0, 0.3f);
        shadowBelow(-20, 0);
        // It falls over his shoulders.
        for (const float side : {-1.0f, 1.0f}) {
            const auto on = [&](float x, float y) { return at(side * x, y); };
            tress(brush, fur,
                  {{on(30, -30), on(37, -14), on(38, 14), on(40, 40), on(36, 62)},
                   {on(38, -40), on(52, -14), on(55, 14), on(60, 40), on(58, 66)}},
                  5);
        }
        // The ears come before the fur of the head, which then grows over their feet. Their tips
        // are given twice, like the tips of the leaves in antlers.
        for (const float side : {-1.0f, 1.0f}) {
            const auto on = [&](float x, float y) { return at(side * x, y); };
            brush.curve({on(18, -56), on(22, -72), on(34, -84), on(34, -84), on(42, -66), on(40, -46)})
                .fillAlong(on(20, -80), fur.light, on(40, -50), fur.middle)
                .rim(edge, 2.2f);
            brush.curve({on(25, -58), on(28, -69), on(33, -76), on(33, -76), on(37, -62), on(35, -54)})
                .fill(mixed(fur.dark, 0x8a4a3c, 0.4f));
        }
        // Five locks fan out from one place on top, {0, -66}, and end above the brows between y
        // -17 and -20.
        tress(brush, fur,
              {{at(0, -66), at(-26, -62), at(-42, -44), at(-47, -18)},
               {at(0, -66), at(-20, -52), at(-30, -36), at(-34, -17)},
               {at(0, -66), at(0, -54), at(0, -38), at(0, -20)},
               {at(0, -66), at(20, -52), at(30, -36), at(34, -17)},
               {at(0, -66), at(26, -62), at(42, -44), at(47, -18)}},
              13);
        // The snout ends above his brows, with fangs.
        for (const float x : {-8.0f, 8.0f})
            brush.polygon({at(x - 2.4f, -24, 38), at(x + 2.4f, -24, 38), at(x, -12, 39)}).fill(0xfff6e0).rim(edge, 1);
        // The fangs are there already. The snout reaches down to -20 and so hides their roots at
        // -24, while their tips at -12 stick out below it.
        const auto snout = [&]() -> Brush& {
            return brush.curve({at(-6, -66, 26), at(6, -66, 26), at(10, -50, 34), at(9, -38, 42), at(13, -29, 46),
                                at(8, -20, 50), at(-8, -20, 50), at(-13, -29, 46), at(-9, -38, 42), at(-10, -50, 34)});
        };
        // The rim precedes the fill here, so the fill hides the inner part of the stroke and the
        // outline stays outside the snout.
        snout()
            .rim(edge, 2.6f)
            .fillAlong(at(-12, -52, 34), mixed(fur.light, 0xffffff, 0.3f), at(13, -22, 40),
                       mixed(fur.middle, fur.dark, 0.3f));
        brush.inside([&] {
            brush.soft(0.8f, [&] {
                brush.sweep({at(7, -64, 28), at(6, -46, 38), at(8, -32, 46), at(10, -20, 50)}, 8, 0.5f)
                    .fill(fur.dark, 0.65f);
                brush.sweep({at(-10, -26, 48), at(0, -23, 52), at(10, -26, 48)}, 2).fill(fur.dark, 0.8f);
            });
        });
        brush.curve({at(-7, -33, 50), at(0, -35, 52), at(7, -33, 50), at(3, -26, 53), at(-3, -26, 53)}).shade(kCoal, 1);
        // Below its brows, it still glares.
        for (const float side : {-1.0f, 1.0f}) {
            const auto on = [&](float x, float y) { return at(side * x, y, 33); };
            // Socket, eye and brow lie on one another in this order. The brow comes last and cuts
            // into the eye from above, which gives the glare.
            brush.curve({on(9, -42), on(9, -42), on(15, -50), on(25, -53), on(25, -53), on(20, -44)}).fill(0x14100c);
            brush.curve({on(12, -43.6f), on(16, -48), on(21, -50), on(18, -44.6f)}).fillDown(0xffe27a, 0xe2791c);
            brush.sweep({on(6, -44), on(13, -53), on(27, -58)}, 5, 0.6f).fill(mixed(fur.middle, fur.dark, 0.7f));
        }
    }

    void antlers() const {
        // The first one is the beam, and the others branch off it. Each branch starts close to a
        // place of the beam, such as {31, -57} beside {32, -58}, so a change to the beam means
        // moving them too. All are given for the positive side, and side mirrors them.
        const std::vector<std::vector<Point>> tines{{{20, -42}, {32, -58}, {46, -68}, {52, -86}, {48, -102}},
                                                    {{31, -57}, {30, -70}, {24, -80}},
                                                    {{44, -66}, {58, -70}, {68, -82}},
                                                    {{51, -83}, {62, -90}, {66, -100}}};
        for (const float side : {-1.0f, 1.0f}) {
            const auto all = [&]() -> Brush& {
                return brush.gather([&] {
                    for (const std::vector<Point>& tine : tines) {
                        std::vector<Point> way;
                        for (const Point& p : tine) way.push_back(at(side * p.x, p.y));
                        // The number of places tells the beam from its branches: it has five and
                        // gets 8.4, they have three and get 5.6. A branch with a fourth place
                        // would become as thick as the beam.
                        brush.sweep(way, tine.size() > 3 ? 8.4f : 5.6f, 1);
                    }
                });
            };
            // The tines of one side are a single shape, and the fill comes after the rim. It hides
            // the strokes where the tines run into each other, so they look grown together.
            all()
                .rim(kHorn.dark, 3.4f)
                .fillAlong(at(-40, -100), kHorn.light, at(50, -40), mixed(kHorn.middle, kHorn.dark, 0.3f));
        }
        shadowBelow(-24, -4);
        hoop(kLeather, -29, 7, -5, 5);
        // Leaves all around it.
        int i = 0;
        // Steps of 13 from -80 give 13 leaves, the last at 76. A float holds these whole numbers
        // exactly, so the count does not depend on rounding.
        for (float angle = -80; angle <= 80; angle += 13, ++i) {
            // Takes the turn out again, so the wreath spreads evenly before the viewer, whichever
            // way the head is turned.
            const Point foot = skull.onBand(-29, 8, angle - std::asin(skull.turn()) * 57.3f, -5);
            // A leaf leans outwards with its angle and swings left or right by turns; every third
            // one hangs down and the others stand up. Leaf 0 at -80 has its tip at {-9.6, 9} from
            // its foot, leaf 1 at -67 has it at {-0.69, -13}.
            const Point tip = foot + Point{angle * 0.07f + (i % 2 == 0 ? -4.0f : 4.0f), i % 3 == 0 ? 9.0f : -13.0f};
            // At right angles to the leaf and 0.3 of its length. Added to the middle on one side
            // and taken off on the other, it gives the leaf its belly; for leaf 0 it is {2.7,
            // 2.88}.
            const Point out = Point{tip.y - foot.y, foot.x - tip.x} * 0.3f;
            // Picks leaves 1, 5 and 9, so three of the thirteen are amber.
            const Ink& leaf = i % 4 == 1 ? kAmber : kLeaf;
            brush.curve({foot, foot, (foot + tip) / 2 + out, tip, tip, (foot + tip) / 2 - out})
                .fillAlong(foot - Point{4, 4}, leaf.light, tip + Point{4, 4}, leaf.middle)
                .rim(leaf.dark, 1.3f);
        }
    }

    void kerchief() const {
        const Ink& cloth = *looks.gear;
        const uint32_t edge = mixed(cloth.dark, 0, 0.3f);
        // The tails of the knot come first, so that the scarf covers their upper ends.
        brush.curve({back(34, -22), back(46, -18), back(58, 2), back(52, 6), back(62, 26), back(50, 24), back(38, 2)})
            .fillAlong(back(34, -20), cloth.middle, back(58, 24), cloth.dark)
            .rim(edge, 2);
        shadowBelow(-20, -2);
        dome(-24, -60, 7, -3)
            .fillAlong(at(-38, -58), mixed(cloth.middle, cloth.light, 0.7f), at(40, -24),
                       mixed(cloth.middle, cloth.dark, 0.5f))
            .rim(edge, 2.4f);
        brush.inside([&] {
            brush.soft(1.4f, [&] {
                brush
                    .gather([&] {
                        // The folds start at x 38 on the side of the knot and spread over the
                        // head, as if it pulled the cloth together.
                        brush.sweep({back(38, -24), back(14, -36), back(-10, -36), back(-34, -30)}, 4);
                        brush.sweep({back(38, -28), back(20, -46), back(-4, -50), back(-24, -44)}, 4);
                        brush.sweep({back(38, -32), back(28, -50), back(10, -58)}, 4);
                    })
                    .fill(cloth.dark, 0.7f);
                brush.sweep({at(-34, -36), at(-26, -48), at(-10, -55)}, 5).fill(cloth.light, 0.9f);
            });
            // These dots use the dome's own over of 7, so they lie on the cloth and follow the
            // head's turn.
            for (const Point& p :
                 {Point{-24, -32}, Point{-6, -42}, Point{14, -34}, Point{-18, -48}, Point{8, -52}, Point{28, -42}})
                brush.circle(skull.around(p.x, p.y, 7), 2.4f).fill(kCloth.light, 0.85f);
        });
        // The knot comes last and sits on the place where tails and scarf meet.
        brush.circle(back(38, -21), 5).shade(cloth, 1.8f);
    }

    void pointedHat() const {
        const Ink& cloth = *looks.gear;
        const uint32_t edge = mixed(cloth.dark, 0, 0.3f);
        shadowBelow(-22, -2);
        // The brim is painted before the cone, which then stands on it with its lower edge at
        // about -23, well within the brim's -46 to -17.5 in the middle.
        const auto brim = [&]() -> Brush& {
            return brush.curve({at(-77, -33), at(-50, -24), at(-22, -19), at(0, -17.5f), at(24, -19), at(52, -25),
                                at(76, -36), at(50, -43), at(0, -46), at(-50, -42)});
        };
        brim().fillAlong(at(-60, -46), cloth.light, at(60, -20), mixed(cloth.middle, cloth.dark, 0.6f)).rim(edge, 2.4f);
        brush.inside([&] {
            brush.soft(2.5f, [&] { brush.sweep({at(-44, -30), at(0, -25), at(50, -31)}, 9).fill(cloth.dark, 0.7f); });
        });
        brush
            .curve({back(-40, -29), back(-34, -46), back(-8, -66), back(16, -79), back(44, -80), back(60, -66),
                    back(62, -62), back(46, -66), back(32, -60), back(36, -44), back(40, -30), at(20, -24), at(0, -23),
                    at(-20, -24)})
            .fillAlong(at(-34, -70), mixed(cloth.middle, cloth.light, 0.6f), at(36, -24),
                       mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(edge, 2.4f);
        brush.inside([&] {
            brush.soft(1.6f, [&] {
                brush.sweep({back(30, -60), back(16, -62), back(2, -54), back(-6, -46)}, 5).fill(cloth.dark, 0.75f);
                brush.sweep({back(34, -48), back(20, -50), back(8, -42)}, 4).fill(cloth.dark, 0.7f);
                brush.sweep({at(-30, -34), at(-26, -50), back(-2, -68), back(18, -76)}, 4).fill(cloth.light, 0.9f);
            });
        });
        // The band hides the seam between cone and brim. In the middle it lies at -23.6 and is 8.4
        // wide, so it covers -27.8 to -19.4, and the cone ends at -23.
        const std::vector band{at(-40, -30), at(-22, -25), at(0, -23.6f), at(22, -25), at(40, -31)};
        brush.bend(band).line(kGold.dark, 8.4f).line(kGold.middle, 6.6f);
        gem(brush, kSapphire, kGold, at(0, -24.5f, 12), 4);
    }

    void featherCap() const {
        const Ink& cloth = *looks.gear;
        const uint32_t edge = mixed(cloth.dark, 0, 0.3f);
        // The feathers and their quill start inside the outline of the dome, which is painted over
        // their feet. They stay red, whatever the colour of the cap.
        tress(brush, kRuby,
              {{back(22, -34), back(40, -50), back(58, -58), back(76, -52)},
               {back(20, -38), back(34, -70), back(60, -82), back(84, -62)}},
              7);
        brush.sweep({back(20, -35), back(40, -60), back(62, -70), back(80, -59)}, 1.8f, 1).fill(kRuby.light);
        shadowBelow(-22, 0);
        // The lower edge of the dome at -27 goes under the brim, which spans -33 to -20 in the
        // middle.
        dome(-27, -66, 8, 0)
            .fillAlong(at(-34, -62), mixed(cloth.middle, cloth.light, 0.7f), at(38, -30),
                       mixed(cloth.middle, cloth.dark, 0.5f))
            .rim(edge, 2.4f);
        brush.inside([&] {
            brush.soft(2, [&] {
                brush.sweep({at(34, -34), at(24, -50), at(2, -56)}, 8).fill(cloth.dark, 0.6f);
                brush.sweep({at(-4, -40), at(-18, -48), at(-14, -60)}, 5).fill(cloth.dark, 0.5f);
            });
        });
        // Its brim runs out into a point above the face.
        brush
            .curve({back(-28, -21), back(-50, -17), back(-66, -20), back(-54, -31), back(-36, -37), back(0, -33),
                    back(36, -38), back(48, -35), back(45, -23), back(24, -20), back(0, -20)})
            .fillAlong(at(-40, -40), cloth.light, at(44, -20), mixed(cloth.middle, cloth.dark, 0.4f))
            .rim(edge, 2.2f);
        brush.circle(back(26, -29), 3.6f).shade(kGold, 1.2f);
    }

    void hood() const {
        const Ink& cloth = *looks.gear;
        const uint32_t edge = mixed(cloth.dark, 0, 0.3f);
        // The edge around the face serves three times: for the shadow, for the hole in the cloth
        // and for the border. As they share it, they cannot drift apart.
        const auto opening = [&]() -> Brush& {
            return brush.curve({at(0, -40, 26), at(-20, -36, 24), at(-34, -18, 12), at(-37, 6, 6), at(-35, 30, 6),
                                at(-24, 52, 10), at(0, 66, 14), at(24, 52, 10), at(35, 30, 6), at(37, 6, 6),
                                at(34, -18, 12), at(20, -36, 24)});
        };
        // Falls on the face and has to come before the hood, which covers the half of the stroke
        // outside the opening.
        brush.soft(2.4f, [&] { opening().line(0x2a140a, 8, 0.55f); });
        // Two outlines in one shape. The outer one runs clockwise on the canvas and the opening
        // the other way, so the opening is a hole even where winding decides, and the face stays
        // visible. inside clips to the same shape below, which keeps the folds off the face. Keep
        // the two directions opposite.
        brush.gather([&] {
            brush.curve({at(0, -66), at(26, -60), at(44, -36), at(49, 0), at(50, 32), at(64, 66), at(74, 84),
                         at(40, 98), at(0, 104), at(-40, 98), at(-74, 84), at(-64, 66), at(-50, 32), at(-49, 0),
                         at(-44, -36), at(-26, -60)});
            opening();
        });
        brush
            .fillAlong(at(-44, -50), mixed(cloth.middle, cloth.light, 0.65f), at(56, 80),
                       mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(edge, 2.4f);
        brush.inside([&] {
            brush.soft(2, [&] {
                brush
                    .gather([&] {
                        brush.sweep({at(6, -64), at(38, -42), at(45, -4), at(42, 36), at(30, 60)}, 7);
                        brush.sweep({at(-20, 62), at(-4, 76), at(18, 74), at(40, 60)}, 7);
                        brush.sweep({at(-40, 64), at(-14, 88), at(24, 88), at(54, 70)}, 6);
                        brush.sweep({at(-43, -20), at(-42, 12), at(-42, 40), at(-34, 60)}, 4);
                    })
                    .fill(cloth.dark, 0.6f);
                brush
                    .gather([&] {
                        brush.sweep({at(-6, -58), at(-34, -44), at(-46, -10), at(-46, 24)}, 4);
                        brush.sweep({at(-44, 58), at(-20, 80), at(12, 82), at(40, 72)}, 3.4f);
                    })
                    .fill(cloth.light, 0.8f);
            });
        });
        // The border takes looks.metal, while the cloth takes looks.gear. The dark stroke of 4
        // under one of 2.4 leaves an edge of 0.8 on either side.
        opening().rim(mixed(looks.metal->dark, 0, 0.2f), 4).rim(looks.metal->middle, 2.4f);
    }

    void crown() const {
        const Ink& metal = *looks.gear;
        shadowBelow(-21, -3);
        constexpr float kRise = -4;
        constexpr float kOver = 4;
        // A velvet cap fills it.
        const Ink& cloth = *looks.cloth;
        // Painted first, since the crown covers its lower edge at -34. It shows above the notches,
        // which go down to -37, and its over of 2 keeps it inside the crown's 4.
        dome(-34, -60, 2, 0)
            .fillAlong(at(-30, -62), cloth.middle, at(34, -40), cloth.dark)
            .rim(mixed(cloth.dark, 0, 0.3f), 2.2f);
        brush.inside([&] {
            brush.soft(2, [&] {
                brush.sweep({at(-24, -42), at(-20, -52), at(-8, -57)}, 5).fill(cloth.light, 0.7f);
                brush.sweep({at(12, -40), at(10, -50), at(4, -58)}, 4).fill(cloth.light, 0.5f);
            });
        });
        // The lower edge follows the band, and the spikes are then added from 84 degrees back to
        // -84, which closes the outline.
        std::vector<Point> points = skull.band(-24, kOver, kRise);
        // The turn in degrees with its sign reversed. top adds it, so angle 0 faces the viewer
        // however the head is turned: with a turn of 0.5, top(0, y) asks for -30 on the band.
        const float first = std::asin(skull.turn()) * -57.3f;
        const auto top = [&](float angle, float y, float more = 0) {
            return skull.onBand(y, kOver + more, first + angle, kRise);
        };
        // Here x is an angle and y a height. Peaks stand at 0, 42 and 84 degrees to either side,
        // with notches at 21 and 62 between them. The test for -46 tells them apart: peaks flare
        // out by 2.5, notches by 0.5. A peak that is no higher than -46 would lose its flare.
        for (const Point& p : {Point{84, -47}, Point{62, -37}, Point{42, -53}, Point{21, -38}, Point{0, -61},
                               Point{-21, -38}, Point{-42, -53}, Point{-62, -37}, Point{-84, -47}})
            points.push_back(top(p.x, p.y, p.y < -46 ? 2.5f : 0.5f));
        brush.polygon(points).fillAlong(at(-40, -60), metal.light, at(42, -20), mixed(metal.middle, metal.dark, 0.45f));
        brush.inside([&] {
            brush.soft(2, [&] {
                brush.sweep({top(-58, -32), top(-50, -42), top(-43, -52)}, 8).fill(0xffffff, 0.8f);
                brush.sweep({top(-14, -32), top(-10, -44), top(-3, -58)}, 5).fill(0xffffff, 0.7f);
                brush
                    .gather([&] {
                        brush.sweep({top(20, -30), top(14, -44), top(4, -60)}, 6);
                        brush.sweep({top(66, -30), top(56, -42), top(44, -52)}, 8);
                    })
                    .fill(metal.dark, 0.55f);
            });
        });
        brush.rim(mixed(metal.dark, 0, 0.3f), 2.2f);
        // One ball for each peak, at the same angle and flare but 1 higher. If a peak moves in the
        // table above, its ball has to move with it.
        for (const Point& p : {Point{-84, -48}, Point{-42, -54}, Point{0, -62}, Point{42, -54}, Point{84, -48}})
            brush.circle(top(p.x, p.y, 2.5f), 2.5f).shade(metal, 1.3f);
        // Covers the lower edge of the crown. The pearls that follow share its height of -26 and
        // stand out by 1.6, where the hoop stands out by 0.8.
        hoop(metal, -26, kOver + 0.8f, kRise, 6);
        for (const float angle : {-63.0f, -47.0f, -31.0f, -15.5f, 0.0f, 15.5f, 31.0f, 47.0f, 63.0f})
            brush.circle(top(angle, -26, 1.6f), 1.5f).fill(kCloth.light).rim(metal.dark, 0.9f);
        gem(brush, kRuby, metal, top(0, -41), 4);
        for (const float angle : {-42.0f, 42.0f}) gem(brush, kSapphire, metal, top(angle, -38.5f), 2.6f);
    }

    void circlet() const {
        // Unlike the helmets and the crown, it takes its colours from looks.metal and not from
        // looks.gear.
        const Ink& metal = *looks.metal;
        constexpr float kRise = -9;
        // With a bun the hair lies close, so the circlet is drawn in by 1; otherwise it goes over
        // the hair at 3.6.
        const float over = looks.hair == Looks::Hair::Bun ? -1.0f : 3.6f;
        // Its far end vanishes in the hair, and both do where that is combed back.
        const auto line = [&](float y, float above) -> Brush& {
            // A bun drops both ends of the band. Otherwise just one goes: the last with a turn
            // above 0, the first with a turn of 0 or less. The band needs more points than are
            // dropped, since pop_back on an empty vector is undefined.
            std::vector<Point> points = skull.band(y, above, kRise);
            const bool isCombed = looks.hair == Looks::Hair::Bun;
            if (skull.turn() > 0 || isCombed) points.pop_back();
            if (skull.turn() <= 0 || isCombed) points.erase(points.begin());
            return brush.bend(points);
        };
        // The shadow lies 2 lower than the metal and 1.5 closer to the head, and it comes first so
        // that the metal covers its upper part.
        brush.soft(1.2f, [&] { line(-29, over - 1.5f).line(0x40200c, 2.6f, 0.5f); });
        line(-31, over).line(mixed(metal.dark, 0, 0.3f), 4).line(metal.middle, 2.6f);
        line(-31.5f, over).line(metal.light, 0.9f, 0.9f);
        // These stones keep the head's own angles and move along when it turns, unlike those of
        // the crown. They stand out by 1 beyond the line, and the gem in the middle by 2.
        for (const float angle : {-26.0f, 26.0f}) {
            const Point place = skull.onBand(-31, over + 1, angle, kRise);
            brush.circle(place, 2.1f).shade(metal, 1);
            brush.circle(place, 1).fill(kTurquoise.light);
        }
        gem(brush, kRuby, metal, skull.onBand(-30, over + 2, 0, kRise), 3.8f);
    }
};

}  // namespace

// Face and hair should be painted before this, since the shadows fall on them and the covering
// goes over them.
void headgear(Brush& brush, const Looks& looks, const Skull& skull) {
    Hatter{brush, looks, skull}.put();
}

}  // namespace figure
