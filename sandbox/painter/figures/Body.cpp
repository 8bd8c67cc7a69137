#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

/// Places on a soft line, evenly between its points.
std::vector<Point> placesAlong(const std::vector<Point>& points, int between) {
    std::vector<Point> places;
    const auto at = [&](size_t i) { return points[std::min(i, points.size() - 1)]; };
    for (size_t i = 0; i + 1 < points.size(); ++i) {
        for (int k = 0; k < between; ++k) {
            const float t = static_cast<float>(k) / static_cast<float>(between);
            const Point leave = (at(i + 1) - at(i > 0 ? i - 1 : 0)) / 2;
            const Point arrive = (at(i + 2) - at(i)) / 2;
            places.push_back(at(i) * (1 + t * t * (2 * t - 3)) + at(i + 1) * (t * t * (3 - 2 * t)) +
                             leave * (t * (1 - t) * (1 - t)) - arrive * (t * t * (1 - t)));
        }
    }
    return places;
}

/// A braid of metal threads with stones on it.
void trim(Brush& brush, const Ink& metal, const Ink& stone, const std::vector<Point>& points, float width) {
    brush.bend(points).line(mixed(metal.dark, 0, 0.3f), width + 1.2f).line(metal.middle, width);
    brush.line(stone.dark, width * 0.56f);
    int i = 0;
    for (const Point place : placesAlong(points, 5)) {
        if (i++ % 2 == 0) {
            brush.circle(place, width * 0.24f).fill(metal.light);
        } else {
            brush
                .polygon({place + Point{0, -width * 0.34f}, place + Point{width * 0.3f, 0},
                          place + Point{0, width * 0.34f}, place + Point{-width * 0.3f, 0}})
                .fill(stone.light);
        }
    }
}

struct Fold {
    std::vector<Point> way;
    float thick;
};
/// Soft valleys and ridges in cloth, inside the chosen shape.
void folds(Brush& brush, const Ink& cloth, float soft, const std::vector<Fold>& valleys,
           const std::vector<Fold>& ridges) {
    brush.inside([&] {
        brush.soft(soft, [&] {
            for (const Fold& fold : valleys) brush.sweep(fold.way, fold.thick, 0.3f).fill(cloth.dark, 0.6f);
            for (const Fold& fold : ridges) brush.sweep(fold.way, fold.thick, 0.3f).fill(cloth.light, 0.6f);
        });
    });
}

uint32_t edgeOf(const Ink& ink) {
    return mixed(ink.dark, 0x140814, 0.2f);
}
uint32_t lineOf(const Ink& skin) {
    return mixed(skin.dark, 0x401808, 0.35f);
}

float breadthOf(const Looks& looks) {
    if (looks.isWoman()) return looks.build == Looks::Build::Broad ? 4.0f : -3.0f;
    return looks.build == Looks::Build::Broad ? 10.0f : looks.build == Looks::Build::Slight ? -3.0f : 2.0f;
}

/// Paints what somebody wears, around x 50.
struct Tailor {
    Brush& brush;
    const Looks& looks;
    /// By how much the shoulders lie further out.
    float out = breadthOf(looks);

    void dress() const {
        if (looks.chest == Chest::Robe && looks.isWoman() && looks.age != Looks::Age::Old &&
            looks.headgear != Looks::Headgear::Hood)
            return gown();
        if (looks.chest != Chest::Apron) cloak();
        // A raised arm doesn't hang.
        const float raised = looks.hold != Looks::Hold::Raised ? 0.0f : looks.isTurnedRound() ? -1.0f : 1.0f;
        const float free = looks.isTurnedRound() ? 1.0f : -1.0f;
        for (const float side : {-1.0f, 1.0f}) {
            if (side == free && looks.gesture == Looks::Gesture::OnHip) {
                armOnHip(side);
            } else if (side != raised) {
                sleeve(side);
            }
        }
        neck();
        switch (looks.chest) {
            case Chest::Plate:
                plate();
                break;
            case Chest::Scales:
                scales();
                break;
            case Chest::Jerkin:
                jerkin();
                break;
            case Chest::Robe:
                robe();
                break;
            case Chest::Apron:
                apron();
                break;
        }
        if (looks.hasFur()) fur();
        if (looks.beast != nullptr && looks.tool != Looks::Tool::Shield) sign();
        if (looks.hasFur()) return;
        if (looks.chest == Chest::Robe || looks.chest == Chest::Apron) return;
        for (const float side : {-1.0f, 1.0f}) shoulder(side);
        if (looks.chest != Chest::Jerkin) collar();
    }

    void foreArm(Point hand) const {
        const bool isBare = looks.chest == Chest::Apron;
        const Ink& ink = isBare ? *looks.skin : *looks.cloth;
        const float half = looks.build == Looks::Build::Broad                       ? 8.5f
                           : looks.isWoman() || looks.build == Looks::Build::Slight ? 6.0f
                                                                                    : 7.0f;
        const auto at = [&](float x, float y) { return Point{hand.x + x, hand.y + y}; };
        brush
            .curve({at(-half * 0.8f, 6), at(half * 0.8f, 6), at(half + 1, 18), at(half + 3, 40), at(-half, 40),
                    at(-half - 0.6f, 18)})
            .fillAlong(at(-half, 24), mixed(ink.middle, ink.light, 0.45f), at(half + 1, 26),
                       mixed(ink.middle, ink.dark, 0.4f))
            .rim(isBare ? lineOf(ink) : edgeOf(ink), 2);
        if (isBare) return;
        folds(brush, ink, 0.8f, {{{at(half, 22), at(1, 27), at(-half, 26)}, 3}, {{at(half + 2, 31), at(2, 34)}, 2.6f}},
              {{{at(-half + 2, 20), at(-half + 2.6f, 30), at(-half + 2, 40)}, 3}});
        const bool isCloth = looks.chest == Chest::Robe;
        const Ink& cuff = isCloth ? *looks.metal : looks.chest == Chest::Jerkin ? kLeather : *looks.metal;
        brush
            .curve({at(-half - 0.6f, 7), at(0, 9), at(half + 0.6f, 7), at(half + 1.6f, isCloth ? 12 : 19),
                    at(0, isCloth ? 14 : 22), at(-half - 1.4f, isCloth ? 12 : 19)})
            .fillAlong(at(-half, 8), cuff.light, at(half, 14), mixed(cuff.middle, cuff.dark, 0.5f))
            .rim(edgeOf(cuff), 1.7f);
    }

    using Chest = Looks::Chest;

    /// A lady's dress, which leaves neck and shoulders free.
    void gown() const;

    /// What covers the chest, down to the waist and below.
    Brush& chest(float top = 84) const {
        const float more = out * 0.7f;
        const float waist = looks.isWoman() ? 18.0f : 21.0f;
        return brush.curve({{50, top + 5},
                            {61, top},
                            {70 + more, top + 4},
                            {75 + more, 100},
                            {73 + more, 114},
                            {50 + waist + more, 128},
                            {50 + waist + more, 144},
                            {50 - waist - more, 144},
                            {50 - waist - more, 128},
                            {27 - more, 114},
                            {25 - more, 100},
                            {30 - more, top + 4},
                            {39, top}});
    }

    void cloak() const {
        const Ink& cloth = *looks.cloth;
        brush
            .curve({{10 - out, 144},
                    {13 - out, 104},
                    {26 - out, 86},
                    {50, 78},
                    {74 + out, 86},
                    {87 + out, 104},
                    {90 + out, 144}})
            .fillDown(mixed(cloth.middle, cloth.dark, 0.45f), cloth.dark)
            .rim(edgeOf(cloth), 2.2f);
    }

    void sleeve(float side) const {
        const bool isBare = looks.chest == Chest::Apron;
        const Ink& ink = isBare ? *looks.skin : *looks.cloth;
        const auto at = [&](float x, float y) { return Point{50 + side * (x + out), y}; };
        const float lit = side < 0 ? 0.0f : 0.3f;
        brush
            .curve(
                {at(16, 90), at(24, 85), at(32, 90), at(37, 100), at(39, 116), at(40, 144), at(21, 144), at(22, 116)})
            .fillAlong(at(28, 86) - Point{10, 0}, mixed(ink.middle, ink.light, 0.55f - lit), at(28, 130) + Point{12, 0},
                       mixed(ink.middle, ink.dark, 0.4f + lit))
            .rim(isBare ? lineOf(ink) : edgeOf(ink), 2.2f);
        if (isBare) {
            brush.inside([&] {
                brush.soft(2.4f, [&] {
                    brush.sweep(std::vector{at(24, 104), at(27, 116), at(24, 128)}, 5).fill(shadeOf(ink), 0.7f);
                    brush.ellipse(at(30, 97) - Point{2, 0}, 4, 7).fill(0xffffff, 0.35f);
                });
            });
            return;
        }
        folds(brush, ink, 1.1f,
              {{{at(25, 96), at(29, 110), at(26, 128), at(28, 144)}, 4},
               {{at(33, 98), at(35, 112), at(33, 130)}, 3},
               {{at(23, 118), at(31, 116), at(39, 119)}, 2.6f}},
              {{{at(29, 92), at(32.4f, 106), at(30, 124), at(32, 144)}, 2.8f}});
    }

    /// An arm whose elbow points away from him, with the hand at his belt.
    void armOnHip(float side) const {
        const bool isBare = looks.chest == Chest::Apron;
        const Ink& ink = isBare ? *looks.skin : *looks.cloth;
        const Ink& glove = isBare ? *looks.skin : looks.chest == Chest::Jerkin ? kLeather : *looks.metal;
        const float thick = looks.build == Looks::Build::Broad ? 20.0f : looks.isWoman() ? 14.0f : 17.0f;
        const auto at = [&](float x, float y) { return Point{50 + side * (x + out), y}; };
        const Point elbow = at(56, 122);
        const Point wrist = at(32, 134);
        const Point up{-thick * 0.14f, -thick * 0.16f};
        brush.path({at(27, 98), elbow, wrist}).line(isBare ? lineOf(ink) : edgeOf(ink), thick + 2.4f);
        brush.line(mixed(ink.middle, ink.dark, side < 0 ? 0.2f : 0.5f), thick);
        brush.soft(1.6f, [&] {
            brush.path({at(27, 98) + up, elbow + up, wrist + up})
                .line(mixed(ink.middle, ink.light, side < 0 ? 0.5f : 0.2f), thick * 0.4f);
        });
        if (isBare) return;
        const Point cuff = (elbow + wrist) / 2;
        brush.path({cuff, wrist, at(22, 137)}).line(edgeOf(glove), thick + 0.6f);
        brush.line(mixed(glove.middle, glove.dark, side < 0 ? 0.1f : 0.4f), thick - 2);
        brush.path({cuff + up, wrist + up}).line(mixed(glove.middle, glove.light, 0.7f), thick * 0.28f);
    }

    void neck() const {
        const Ink& skin = *looks.skin;
        const uint32_t shade = shadeOf(skin);
        const float half = looks.isWoman()                       ? 6.8f
                           : looks.build == Looks::Build::Broad  ? 12.0f
                           : looks.build == Looks::Build::Slight ? 8.6f
                                                                 : 10.0f;
        brush
            .curve({{50 - half, 56},
                    {50 + half, 56},
                    {50 + half + 0.4f, 74},
                    {50 + half + 8, 84},
                    {50, 99},
                    {42 - half, 84},
                    {49.6f - half, 74}})
            .fillAlong({50 - half, 70}, skin.light, {50 + half, 84}, mixed(skin.middle, shade, 0.5f));
        brush.inside([&] {
            brush.soft(0.7f, [&] {
                const float turn = looks.gaze == Looks::Gaze::Right ? 2.0f : -2.0f;
                brush.curve({{36, 54}, {64, 54}, {50 + half, 80}, {50 + turn, 86}, {50 - half, 77}}).fill(shade, 0.95f);
                brush
                    .gather([&] {
                        brush.sweep({{45, 74}, {47, 82}, {49.4f, 88}}, 1.8f);
                        brush.sweep({{56, 74}, {54, 82}, {51, 88}}, 1.8f);
                    })
                    .fill(shade, 0.7f);
            });
        });
        brush.rim(lineOf(skin), 1.2f);
    }

    void lit(const Ink& metal) const {
        brush.fillAlong({28, 84}, mixed(metal.middle, metal.light, 0.85f), {76, 130},
                        mixed(metal.middle, metal.dark, 0.6f));
    }

    /// Of his banner, as a brooch.
    void sign() const {
        constexpr Point kPlace{30, 98};
        brush.circle(kPlace, 10.4f).shade(kGold, 1.6f);
        brush.circle(kPlace, 8.6f).shade(kRuby, 1);
        brush.within({kPlace.x - 11.4f, kPlace.y - 7, 14, 14}, [&] { looks.beast(brush, kCoal); });
    }

    void plate() const {
        const Ink& metal = *looks.metal;
        const Ink& trimInk = &metal == &kGold ? kBronze : kGold;
        chest();
        lit(metal);
        brush.inside([&] {
            brush.soft(2.2f, [&] {
                brush
                    .gather([&] {
                        brush.sweep({{30, 113}, {40, 119}, {50, 114}, {61, 119}, {72, 112}}, 5);
                        brush.sweep({{72, 92}, {74, 108}, {66, 126}, {66, 144}}, 8);
                        brush.sweep({{53, 92}, {53, 108}, {53, 140}}, 4);
                    })
                    .fill(metal.dark, 0.6f);
                brush
                    .gather([&] {
                        brush.sweep({{33, 95}, {31, 103}, {36, 111}}, 5);
                        brush.sweep({{57, 95}, {58, 103}, {62, 109}}, 3);
                        brush.sweep({{36, 124}, {35, 132}, {35, 144}}, 3);
                    })
                    .fill(0xffffff, 0.8f);
            });
            brush.bend({{50, 88}, {50.6f, 108}, {50, 144}}).line(metal.dark, 1, 0.8f);
            brush.bend({{22, 112}, {40, 122}, {50, 118}, {60, 122}, {78, 112}})
                .line(edgeOf(trimInk), 3)
                .line(trimInk.middle, 2)
                .line(trimInk.light, 0.7f);
        });
        if (&metal == &kGold) tabard();
        belt();
    }

    /// A strip of cloth over the plate, with a star.
    void tabard() const {
        const Ink& cloth = *looks.cloth;
        brush
            .curve({{37, 92}, {37, 92}, {50, 95}, {63, 92}, {63, 92}, {61.6f, 112}, {64, 144}, {36, 144}, {38.4f, 112}})
            .fillAlong({36, 92}, mixed(cloth.middle, cloth.light, 0.35f), {64, 136},
                       mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(edgeOf(cloth), 2);
        folds(brush, cloth, 1.4f, {{{{58, 96}, {57, 112}, {59, 140}}, 4}, {{{43, 118}, {44, 130}, {42, 144}}, 3}},
              {{{{42, 96}, {42, 108}, {40, 130}}, 2.4f}});
        for (const float side : {-1.0f, 1.0f})
            brush.bend({{50 + side * 11.4f, 94}, {50 + side * 10, 112}, {50 + side * 12, 144}})
                .line(kGold.dark, 2.2f)
                .line(kGold.middle, 1.4f);
        brush.star({50, 111}, 8, 8, 3.4f).shade(kGold, 1.3f);
        brush.circle({50, 111}, 2).shade(kRuby, 0.8f);
    }

    void scales() const {
        const Ink& metal = *looks.metal;
        chest().fill(metal.dark);
        brush.inside([&] {
            // Each row lies over the one below it.
            for (int row = 9; row >= 0; --row) {
                const float y = 84 + static_cast<float>(row) * 5.8f;
                std::vector<Point> outline{{96, y - 4}, {10, y - 4}};
                for (const float x : steps(row % 2 == 0 ? 15.0f : 11.2f, 88, 7.6f))
                    outline.insert(outline.end(),
                                   {{x, y}, {x + 0.9f, y + 5}, {x + 3.8f, y + 7.6f}, {x + 6.7f, y + 5}, {x + 7.6f, y}});
                brush.polygon(outline)
                    .fillDown(mixed(metal.middle, metal.light, 0.75f), mixed(metal.middle, metal.dark, 0.35f))
                    .rim(edgeOf(metal), 1.1f);
            }
            brush.soft(4, [&] {
                brush
                    .gather([&] {
                        brush.sweep({{74, 84}, {76, 108}, {68, 144}}, 22);
                        brush.sweep({{30, 114}, {50, 121}, {72, 113}}, 7);
                    })
                    .fill(metal.dark, 0.65f);
                brush.ellipse({36, 101}, 8, 9).fill(0xffffff, 0.5f);
            });
        });
        belt();
    }

    void jerkin() const {
        const Ink& cloth = *looks.cloth;
        chest()
            .fillAlong({28, 84}, mixed(kWood.middle, kWood.light, 0.6f), {76, 134},
                       mixed(kWood.middle, kWood.dark, 0.6f))
            .rim(edgeOf(kWood), 2.2f);
        folds(brush, kWood, 1.8f,
              {{{{72, 92}, {72, 112}, {64, 140}}, 8},
               {{{31, 113}, {41, 119}, {48, 115}}, 4},
               {{{70, 114}, {60, 120}, {53, 116}}, 4}},
              {{{{33, 96}, {32, 106}, {38, 112}}, 4}, {{{58, 98}, {60, 106}, {64, 110}}, 3}});
        // An open shirt with its lacing.
        brush.curve({{42, 84}, {50, 90}, {58, 84}, {56, 102}, {50, 116}, {44, 102}})
            .fillAlong({42, 84}, kCloth.light, {58, 110}, kCloth.middle)
            .rim(edgeOf(kWood), 1.6f);
        for (const float y : {95.0f, 102.0f, 109.0f}) {
            const float half = 7.4f - (y - 95) * 0.18f;
            brush.path({{50 - half, y}, {50 + half, y + 4}}).line(kLeather.dark, 1.5f);
            brush.path({{50 + half, y}, {50 - half, y + 4}}).line(kLeather.dark, 1.5f);
        }
        brush.bend({{28, 88}, {44, 104}, {72, 124}})
            .line(kLeather.dark, 7.4f)
            .line(kLeather.light, 5)
            .line(kThatch.middle, 0.6f, 0.7f);
        brush.turned({38, 98}, 43, [&] {
            brush.box({33.5f, 93.6f, 9, 8.8f}, 2).shade(*looks.metal, 1.4f);
            brush.box({36, 96, 4, 4}, 1).fill(kLeather.dark);
        });
        belt();
        if (looks.headgear == Looks::Headgear::Hood) return;
        for (const float side : {-1.0f, 1.0f}) {
            const auto at = [&](float x, float y) { return Point{50 + side * x, y}; };
            brush.curve({at(7, 92), at(10, 80), at(13, 73), at(21, 79), at(24, 88), at(15, 91)})
                .fillAlong(at(8, 74), mixed(cloth.middle, cloth.light, 0.5f), at(24, 92),
                           mixed(cloth.middle, cloth.dark, 0.4f))
                .rim(edgeOf(cloth), 2);
        }
    }

    void robe() const {
        const Ink& cloth = *looks.cloth;
        chest()
            .fillAlong({28, 84}, mixed(cloth.middle, cloth.light, 0.5f), {76, 134},
                       mixed(cloth.middle, cloth.dark, 0.6f))
            .rim(edgeOf(cloth), 2.2f);
        folds(brush, cloth, 1.6f,
              {{{{72, 92}, {70, 112}, {66, 144}}, 7},
               {{{34, 98}, {36, 118}, {34, 144}}, 4},
               {{{62, 104}, {60, 124}, {61, 144}}, 4}},
              {{{{30, 92}, {31, 112}, {30, 140}}, 3}, {{{65, 96}, {64, 118}, {65, 144}}, 3}});
        trim(brush, *looks.metal, cloth, {{64, 80}, {60, 94}, {51, 110}, {46, 144}}, 5.4f);
        trim(brush, *looks.metal, cloth, {{36, 80}, {40, 94}, {49, 110}, {54, 144}}, 5.4f);
        brush.circle({50, 111}, 5).shade(*looks.metal, 1.6f);
        brush.circle({50, 111}, 3).shade(kRuby, 1);
    }

    void apron() const {
        chest().fillAlong({28, 84}, kCloth.light, {76, 134}, kCloth.dark).rim(edgeOf(kCloth), 2);
        for (const float side : {-1.0f, 1.0f})
            brush.path({{50 + side * 17, 82}, {50 + side * 16, 102}}).line(kLeather.dark, 7).line(kLeather.light, 4.6f);
        brush.curve({{30, 99}, {50, 102}, {70, 99}, {74, 116}, {73, 144}, {27, 144}, {26, 116}})
            .fillAlong({28, 98}, mixed(kLeather.light, kWood.light, 0.4f), {76, 140}, kLeather.dark)
            .rim(edgeOf(kLeather), 2.2f);
        folds(brush, kLeather, 2, {{{{40, 112}, {44, 126}, {40, 144}}, 4}, {{{66, 106}, {62, 124}, {66, 144}}, 5}},
              {{{{34, 106}, {35, 122}, {33, 140}}, 3}});
        brush.bend({{32, 103}, {50, 106}, {68, 103}}).line(kThatch.middle, 0.9f, 0.8f);
        for (const float x : {34.0f, 66.0f}) brush.circle({x, 101.6f}, 2).shade(kBronze, 1);
    }

    void belt() const {
        // It goes on around the waist.
        chest();
        brush.inside([&] {
            brush.bend({{20, 123}, {50, 130}, {80, 123}}).line(kLeather.dark, 8).line(kLeather.light, 5.6f);
        });
        chest().rim(edgeOf(looks.chest == Chest::Jerkin ? kWood : *looks.metal), 2.2f);
        brush.box({44.5f, 125, 11, 9.6f}, 2).shade(looks.metal == &kGold ? kSilver : kGold, 1.4f);
    }

    void shoulder(float side) const {
        const Ink& metal = looks.chest == Chest::Jerkin ? kLeather : *looks.metal;
        const Ink& trimInk = looks.metal == &kGold ? kBronze : kGold;
        const auto at = [&](float x, float y) { return Point{50 + side * (x + out), y}; };
        // Plate below plate.
        for (int i = 2; i >= 0; --i) {
            const float down = static_cast<float>(i) * 5.6f;
            const float in = static_cast<float>(i) * 0.8f;
            brush
                .curve({at(16, 88 + down), at(22 - in, 82 + down), at(31 - in, 83 + down), at(39 - in, 91 + down),
                        at(41.5f - in, 102 + down), at(31, 99.6f + down), at(20, 100 + down)})
                .fillAlong(at(28, 82 + down) - Point{12, 0}, mixed(metal.middle, metal.light, side < 0 ? 0.9f : 0.55f),
                           at(28, 102 + down) + Point{12, 0}, mixed(metal.middle, metal.dark, side < 0 ? 0.45f : 0.7f))
                .rim(edgeOf(metal), 2);
        }
        brush.inside([&] {
            brush.soft(1.6f, [&] {
                brush.sweep({at(18, 98), at(30, 95), at(41, 99)}, 5).fill(metal.dark, 0.6f);
                brush.ellipse(at(28, 88) - Point{3, 0}, 6, 2.6f)
                    .fill(0xffffff, looks.chest == Chest::Jerkin ? 0.3f : 0.85f);
            });
        });
        brush.bend(std::vector{at(20, 99), at(31, 98.4f), at(40.6f, 100.6f)})
            .line(edgeOf(trimInk), 2.6f)
            .line(trimInk.middle, 1.7f);
        brush.circle(at(24, 93), 1.3f).fill(trimInk.light).rim(trimInk.dark, 0.8f);
    }

    void collar() const {
        const Ink& metal = *looks.metal;
        const float half = looks.isWoman() ? 10.5f : looks.build == Looks::Build::Broad ? 15.5f : 13.0f;
        const auto shape = [&]() -> Brush& {
            return brush.curve({{50 - half, 76},
                                {50 - half, 76},
                                {50 - half * 0.6f, 82},
                                {50, 84.6f},
                                {50 + half * 0.6f, 82},
                                {50 + half, 76},
                                {50 + half, 76},
                                {53 + half, 87},
                                {62, 93},
                                {50, 96},
                                {38, 93},
                                {47 - half, 87}});
        };
        shape().fillAlong({36, 76}, metal.light, {66, 94}, mixed(metal.middle, metal.dark, 0.5f)).rim(edgeOf(metal), 2);
        brush.bend({{50 - half, 77}, {50 - half * 0.6f, 83}, {50, 85.6f}, {50 + half * 0.6f, 83}, {50 + half, 77}})
            .line(0xffffff, 1, 0.7f);
        brush.circle({50, 91}, 4).shade(looks.metal == &kGold ? kSilver : kGold, 1.4f);
        brush.circle({50, 91}, 2.5f).shade(*looks.cloth, 0.8f);
        brush.circle({49.2f, 90.2f}, 0.8f).fill(0xffffff, 0.9f);
    }

    void fur() const {
        constexpr Ink kFur{0xfff6e4, 0xcdb592, 0x7d6242};
        // Layer upon layer, from the shoulders to the neck.
        for (const float reach : {1.0f, 0.76f, 0.5f}) {
            const auto way = [&](Point from, Point to) {
                return std::vector{from, from + (to - from) * 0.5f * reach - Point{0, 3 * reach},
                                   from + (to - from) * reach};
            };
            for (const float side : {-1.0f, 1.0f})
                tress(brush, kFur,
                      {way({50 + side * 9, 76}, {50 + side * (43 + out), 92}),
                       way({50 + side * 8, 80}, {50 + side * (38 + out), 106}),
                       way({50 + side * 5, 84}, {50 + side * 20, 111}), way({50, 87}, {50 - side, 110})},
                      12);
        }
    }
};

void Tailor::gown() const {
    const Ink& cloth = *looks.cloth;
    const Ink& metal = *looks.metal;
    const Ink& skin = *looks.skin;
    const uint32_t shade = shadeOf(skin);
    const uint32_t edge = edgeOf(cloth);
    // Neck and shoulders are free.
    const auto skinShape = [&]() -> Brush& {
        return brush.curve({{42.6f, 58},
                            {57.4f, 58},
                            {57.6f, 74},
                            {60, 80.6f},
                            {74, 86.4f},
                            {74, 86.4f},
                            {70, 104},
                            {50, 108},
                            {30, 104},
                            {26, 86.4f},
                            {26, 86.4f},
                            {40, 80.6f},
                            {42.4f, 74}});
    };
    skinShape().fillAlong({32, 78}, skin.light, {70, 98}, mixed(skin.middle, shade, 0.35f));
    brush.inside([&] {
        brush.soft(2.4f, [&] {
            // The chin's shadow falls on the neck.
            const float turn = looks.gaze == Looks::Gaze::Right ? 2.0f : -2.0f;
            brush.curve({{40, 56}, {62, 56}, {61, 77}, {56 + turn, 84}, {48 + turn, 83}, {41, 73}}).fill(shade, 0.75f);
            brush.sweep({{57, 70}, {59, 80}, {70, 88}}, 5).fill(shade, 0.6f);
            brush.sweep({{50, 92}, {50, 97}, {50, 104}}, 2.6f).fill(shade, 0.5f);
            brush.ellipse({38, 89}, 5, 2).fill(0xffffff, 0.4f);
        });
        brush.soft(0.8f, [&] {
            brush.sweep({{52, 86}, {61, 84}, {71, 86}}, 1.5f).fill(shade, 0.8f);
            brush.sweep({{48, 86}, {39, 84}, {29, 86}}, 1.5f).fill(shade, 0.7f);
            brush.sweep({{45, 74}, {47, 81}, {49.4f, 86}}, 1.5f).fill(shade, 0.6f);
        });
    });
    skinShape().rim(lineOf(skin), 1.2f);
    // A stone on a fine chain hangs straight down, however the chest is turned.
    brush.bend({{42, 80}, {48, 87}, {54, 91}, {59, 87}, {60.4f, 80}}).line(metal.dark, 0.9f, 0.8f);
    brush.line(metal.light, 0.4f);
    brush.circle({54, 92.4f}, 2.7f).shade(metal, 1.1f);
    brush.circle({54, 92.4f}, 1.8f).shade(cloth, 0.7f);
    brush.circle({53.4f, 91.8f}, 0.5f).fill(0xffffff, 0.9f);
    // Sleeves, wide from the elbow on.
    const auto sleeve = [&](float side) {
        const auto at = [&](float x, float y) { return Point{50 + side * x, y}; };
        const float lit = side < 0 ? 0.0f : 0.35f;
        brush
            .curve({at(19, 92), at(24, 86.6f), at(31, 89), at(36.5f, 97), at(38, 110), at(42, 126), at(46, 142),
                    at(18, 142), at(23, 120), at(21, 104)})
            .fillAlong({50 + side * 28 - 12, 86}, mixed(cloth.middle, cloth.light, 0.5f - lit),
                       {50 + side * 28 + 10, 136}, mixed(cloth.middle, cloth.dark, 0.4f + lit))
            .rim(edge, 2.2f);
        folds(brush, cloth, 0.9f,
              {{{at(23, 93), at(28, 104), at(26, 122), at(28, 142)}, 4},
               {{at(31, 92), at(34, 106), at(33, 122), at(37, 142)}, 3},
               {{at(22, 116), at(30, 113), at(37, 115)}, 2.4f}},
              {{{at(26, 90), at(31, 102), at(29.6f, 120), at(32, 142)}, 2.6f},
               {{at(24, 112), at(31, 109.6f), at(36, 111)}, 1.6f}});
        trim(brush, metal, kRuby, {at(21.6f, 105), at(29, 108), at(37.6f, 105)}, 3);
    };
    sleeve(-1);
    sleeve(1);
    // Bodice and waist.
    brush
        .curve({{27, 93},
                {30, 96},
                {38, 98.6f},
                {50, 101},
                {62, 98.6f},
                {70, 96},
                {73, 93},
                {72, 104},
                {72, 112},
                {67, 124},
                {66, 142},
                {34, 142},
                {33, 124},
                {28, 112},
                {28, 104}})
        .fillAlong({28, 90}, mixed(cloth.middle, cloth.light, 0.5f), {74, 132}, mixed(cloth.middle, cloth.dark, 0.6f))
        .rim(edge, 2.2f);
    folds(brush, cloth, 1.4f,
          {{{{73, 98}, {66, 116}, {67, 138}}, 9},
           {{{31, 114}, {39, 120}, {47, 118}}, 4},
           {{{69, 114}, {61, 121}, {53, 118}}, 5},
           {{{35, 126}, {37, 134}, {36, 142}}, 4}},
          {{{{33, 100}, {34, 107}, {41, 113}}, 5},
           {{{59, 101}, {60, 107}, {65, 111}}, 3.4f},
           {{{40, 126}, {41, 134}, {40, 142}}, 3}});
    // A panel with embroidery runs down its middle.
    brush.curve({{44, 100}, {50, 101}, {56, 100}, {54.6f, 118}, {55, 142}, {45, 142}, {45.4f, 118}})
        .fillAlong({44, 100}, metal.light, {58, 130}, metal.middle)
        .rim(edge, 1.4f);
    for (const float y : {107.0f, 115.0f, 123.0f})
        brush.polygon({{50, y - 3.4f}, {52.6f, y}, {50, y + 3.4f}, {47.4f, y}})
            .fill(cloth.middle)
            .rim(cloth.dark, 0.7f);
    trim(brush, metal, cloth, {{26.6f, 92}, {30.6f, 96}, {39, 99.4f}, {50, 101}, {61, 99.4f}, {69.4f, 96}, {73.4f, 92}},
         4);
}

}  // namespace

void body(Brush& brush, const Looks& looks) {
    // The chest is turned away from the tool, whose shoulder comes towards us.
    const float side = looks.isTurnedRound() ? -1.0f : 1.0f;
    constexpr float kReach = 46;
    brush.bent(
        [side](Point at) {
            const float x = (at.x - 50) * side;
            const float share = std::clamp(x / kReach, -1.0f, 1.0f);
            const float low = std::clamp((at.y - 78) / 16, 0.0f, 1.0f);
            const float forward = 10 * std::sqrt(1 - share * share) * low;
            // Shoulders slope, and the one above the bent knee hangs lower.
            const float slope = 4.5f * share * share * std::clamp((at.y - 70) / 16, 0.0f, 1.0f);
            // The weight lies on the leg below the tool.
            const float hip = 0.15f * std::max(at.y - 98, 0.0f);
            return Point{50 + side * (x * (0.91f + 0.14f * share) - forward + hip), at.y + 4 * share * low + slope};
        },
        [&] {
            Tailor{brush, looks}.dress();
        });
}

void raisedArm(Brush& brush, const Looks& looks, Point elbow) {
    const Ink& ink = looks.chest == Looks::Chest::Apron ? *looks.skin : *looks.cloth;
    const float thick = looks.build == Looks::Build::Broad ? 21.0f : looks.isWoman() ? 15.0f : 17.0f;
    const Point shoulder{76, 99};
    const Point up{0, -thick * 0.2f};
    brush.path({shoulder, elbow}).line(edgeOf(ink), thick + 2).line(mixed(ink.middle, ink.dark, 0.4f), thick);
    brush.path({shoulder + up, elbow + up}).line(mixed(ink.middle, ink.light, 0.15f), thick * 0.5f);
}

void cape(Brush& brush, const Ink& cloth) {
    brush
        .curve({{60, 80},
                {34, 80},
                {18, 74},
                {4, 77},
                {-8, 68},
                {-24, 74},
                {-24, 74},
                {-18, 92},
                {-26, 112},
                {-26, 112},
                {-8, 112},
                {2, 124},
                {20, 146},
                {60, 146}})
        .fillAlong({-20, 70}, mixed(cloth.middle, cloth.light, 0.35f), {30, 130}, cloth.dark)
        .rim(edgeOf(cloth), 2.2f);
    folds(brush, cloth, 1.4f,
          {{{{34, 84}, {14, 86}, {0, 94}, {-22, 92}}, 7}, {{{34, 94}, {20, 104}, {12, 120}, {14, 140}}, 8}},
          {{{{32, 82}, {14, 79}, {0, 84}, {-20, 78}}, 4}, {{{30, 90}, {12, 97}, {0, 108}, {-20, 108}}, 4}});
}

void foreArm(Brush& brush, const Looks& looks, Point hand) {
    Tailor{brush, looks}.foreArm(hand);
}

void fist(Brush& brush, const Looks& looks, Point at) {
    const bool isBare = gripOf(looks.tool).isBare || looks.chest == Looks::Chest::Apron;
    const bool isArmed = looks.chest == Looks::Chest::Plate || looks.chest == Looks::Chest::Scales;
    const Ink& skin = isBare ? *looks.skin : isArmed ? *looks.metal : kLeather;
    const uint32_t edge = isBare ? lineOf(skin) : edgeOf(skin);
    const auto by = [&](float x, float y) { return at + Point{x, y}; };
    const uint32_t lit = mixed(skin.middle, skin.light, 0.75f);
    // The palm lies behind what is held, on the thumb's side.
    brush.curve({by(-2, -7), by(5, -8.6f), by(9, -3), by(8.6f, 6), by(4, 10), by(-3, 9)})
        .fillAlong(by(-6, -8), lit, by(8, 10), mixed(skin.middle, skin.dark, 0.4f))
        .rim(edge, 1.6f);
    // The fingers come round it, one below the other, and their tips meet the palm.
    constexpr float kKnuckles[] = {-5, -6, -5.6f, -4.2f};
    constexpr float kTips[] = {3.4f, 4.4f, 4, 2.6f};
    for (int i = 3; i >= 0; --i) {
        const float y = -5.6f + static_cast<float>(i) * 4.3f;
        const std::vector finger{by(kKnuckles[i], y + 0.9f), by(-1, y - 0.4f), by(kTips[i], y + 0.5f)};
        brush.bend(finger).line(edge, 6.2f).line(mixed(skin.middle, skin.dark, 0.12f), 4.6f);
        brush.sweep({by(kKnuckles[i] - 1, y), by(-1, y - 1.4f), by(kTips[i], y - 0.4f)}, 2.8f, 0.5f).fill(lit);
        // Gauntlets have a plate over each joint.
        if (isArmed && !isBare) brush.bend({by(-2.2f, y - 2.4f), by(-1.2f, y), by(-2, y + 2)}).line(edge, 0.8f, 0.7f);
    }
    // The thumb closes over the first of them.
    const std::vector thumb{by(7, 0), by(6.4f, -5.4f), by(2, -7.8f), by(-2.6f, -6.8f)};
    brush.bend(thumb).line(edge, 6.6f).line(mixed(skin.middle, skin.light, 0.35f), 5);
    brush.sweep({by(5.6f, -6), by(2, -8.8f), by(-2.8f, -7.8f)}, 2, 0.4f).fill(skin.light);
}

void palm(Brush& brush, const Looks& looks, Point at, uint32_t light) {
    const Ink& skin = *looks.skin;
    const auto by = [&](float x, float y) { return at + Point{x, y}; };
    // Its fingers point away from the wrist and bend upwards.
    const std::vector<std::vector<Point>> fingers{{by(2, 0), by(-8, -0.6f), by(-14.6f, -6)},
                                                  {by(2, 3), by(-9, 2.8f), by(-16, -2)},
                                                  {by(2, 6), by(-9, 6.4f), by(-15.4f, 2.4f)},
                                                  {by(2, 8.4f), by(-7, 9.6f), by(-12.6f, 6.8f)},
                                                  {by(5, 1), by(2.6f, -5.4f), by(-1.4f, -9.4f)}};
    const auto each = [&](size_t from, size_t below) -> Brush& {
        return brush.gather([&] {
            for (size_t i = from; i < below; ++i) brush.bend(fingers[i]);
        });
    };
    const auto hand = [&]() -> Brush& {
        return brush.curve({by(-2, -2), by(5, -1.4f), by(9.4f, 4), by(9, 12), by(1, 12), by(-4, 9)});
    };
    each(0, 5).line(lineOf(skin), 6);
    hand().rim(lineOf(skin), 2.6f);
    each(0, 4).line(mixed(skin.middle, skin.light, 0.3f), 4.4f);
    hand().fillAlong(by(-4, -2), mixed(skin.middle, skin.light, 0.5f), by(9, 12), shadeOf(skin));
    for (size_t i = 1; i < 4; ++i)
        brush
            .sweep({by(0, 1.4f + static_cast<float>(i - 1) * 3), (fingers[i - 1][1] + fingers[i][1]) / 2,
                    (fingers[i - 1][2] + fingers[i][2]) / 2},
                   0.9f, 0.6f)
            .fill(lineOf(skin), 0.8f);
    each(4, 5).line(lineOf(skin), 5.6f, 0.5f).line(mixed(skin.middle, skin.light, 0.6f), 4.4f);
    brush.soft(1.2f, [&] { each(0, 5).line(light, 1.4f, 0.55f); });
}

namespace {

/// A raised finger above a closed hand.
void finger(Brush& brush, const Looks& looks, Point at) {
    const Ink& skin = *looks.skin;
    const uint32_t edge = lineOf(skin);
    const auto by = [&](float x, float y) { return at + Point{x, y}; };
    brush
        .curve({by(-4.6f, -6), by(-4.4f, -18), by(-3.6f, -27), by(-1, -29.4f), by(1.6f, -27), by(2, -18), by(2.6f, -6)})
        .fillAlong(by(-5, -20), mixed(skin.middle, skin.light, 0.9f), by(3, -16),
                   mixed(skin.middle, shadeOf(skin), 0.3f))
        .rim(edge, 1.3f);
    brush.curve({by(-5, -8), by(3, -9.4f), by(7.6f, -5), by(7, 7), by(3.6f, 12), by(-4, 11), by(-6, 2)})
        .fillAlong(by(-6, -8), mixed(skin.middle, skin.light, 0.7f), by(8, 10), shadeOf(skin))
        .rim(edge, 1.4f);
    for (int i = 2; i >= 0; --i) {
        const float x = 0.6f + 2.9f * static_cast<float>(i);
        brush
            .curve({by(x - 2, -9 + x * 0.5f), by(x + 1.4f, -9.6f + x * 0.5f), by(x + 2, -2), by(x + 0.8f, 2.6f),
                    by(x - 2, 2)})
            .fillAlong(by(x - 2, -8), mixed(skin.middle, skin.light, 0.75f), by(x + 2, 3),
                       mixed(skin.middle, shadeOf(skin), 0.4f))
            .rim(edge, 1);
    }
    // The thumb lies over them.
    brush.curve({by(-6.4f, 5), by(-6, -1), by(-1, -2.4f), by(4.4f, -1.6f), by(5, 1), by(0, 2.6f), by(-2, 7)})
        .fillAlong(by(-6, -2), skin.light, by(4, 4), mixed(skin.middle, skin.light, 0.2f))
        .rim(edge, 1.2f);
    brush.bend({by(-2.6f, -26.6f), by(-1, -27.6f), by(0.6f, -26.6f), by(0.4f, -24)}).line(edge, 0.6f, 0.6f);
}

/// A hand that lies on the heart.
void flatHand(Brush& brush, const Looks& looks, Point at) {
    const Ink& skin = *looks.skin;
    const uint32_t edge = lineOf(skin);
    const auto by = [&](float x, float y) { return at + Point{x, y}; };
    const auto part = [&](std::initializer_list<Point> way, float thick) {
        brush.bend(way).line(edge, thick + 1.8f).line(mixed(skin.middle, skin.light, 0.75f), thick);
    };
    part({by(0, -4), by(-5, -8.4f), by(-8, -11.6f)}, 4.4f);
    part({by(0, 7.4f), by(-8, 8), by(-13.6f, 7)}, 3.8f);
    part({by(0, 4.6f), by(-9, 4), by(-16.4f, 2.2f)}, 4.3f);
    part({by(0, 1), by(-9, 0), by(-17, -2.6f)}, 4.4f);
    part({by(0, -2.6f), by(-8, -4), by(-15, -6.8f)}, 4.4f);
    brush.curve({by(-4.6f, -4), by(2, -5.4f), by(9, -2), by(11, 4), by(8, 10), by(0, 9.6f), by(-4, 8)})
        .fillAlong(by(-4, -4), mixed(skin.middle, skin.light, 0.75f), by(9, 9),
                   mixed(skin.middle, shadeOf(skin), 0.6f));
    brush.bend({by(-3, -5), by(2, -5.9f), by(9, -2.6f), by(11.4f, 2)}).line(edge, 0.9f);
    brush.bend({by(-3, 9.6f), by(2, 10.4f), by(8, 10.4f)}).line(edge, 0.9f);
}

}  // namespace

void gesture(Brush& brush, const Looks& looks) {
    const auto arm = [&](Point hand, float turn) { brush.turned(hand, turn, [&] { foreArm(brush, looks, hand); }); };
    // A lady's hand is smaller than a fist in its glove.
    const auto slender = [&](Point hand, const std::function<void()>& part) {
        constexpr float kSize = 0.84f;
        const Point corner = hand * (1 - kSize);
        brush.within({corner.x, corner.y, 100 * kSize, 100 * kSize}, part);
    };
    switch (looks.gesture) {
        case Looks::Gesture::Rests:
        case Looks::Gesture::OnHip:
            return;
        case Looks::Gesture::Invites: {
            constexpr Point kHand{75, 98};
            arm(kHand + Point{-5, 4}, 8);
            return slender(kHand,
                           [&] { brush.mirrored(kHand.x, [&] { palm(brush, looks, kHand, looks.skin->light); }); });
        }
        case Looks::Gesture::Warns: {
            constexpr Point kHand{82, 96};
            arm(kHand, 4);
            return slender(kHand, [&] { finger(brush, looks, kHand); });
        }
        case Looks::Gesture::Worries: {
            constexpr Point kHand{58, 101};
            arm(kHand + Point{5, 3}, -50);
            return slender(kHand, [&] { brush.turned(kHand, 12, [&] { flatHand(brush, looks, kHand); }); });
        }
    }
}

}  // namespace figure
