#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using enum Looks::Mood;
using Age = Looks::Age;

constexpr uint32_t kLash = 0x24130c;

/// Paints the features of one face, on a skull that may be turned.
struct Portrait {
    Brush& brush;
    const Looks& looks;
    const Skull& skull;
    const Features& f = skull.features();
    uint32_t shade = shadeOf(*looks.skin);

    void paint() {
        for (const float side : {-1.0f, 1.0f}) ear(side);
        skin();
        lines();
        for (const float side : {-1.0f, 1.0f}) eye(side);
        beard(brush, looks, skull);
        mouth();
        moustache(brush, looks, skull);
        nose();
        for (const float side : {-1.0f, 1.0f}) brow(side);
        mark();
    }

    Point on(float x, float y, float over = 0) const { return skull.on(x, y, over); }
    std::vector<Point> line(std::initializer_list<Point> places) const {
        std::vector<Point> points;
        for (const Point& p : places) points.push_back(on(p.x, p.y));
        return points;
    }
    Brush& patch(std::initializer_list<Point> places) const { return brush.curve(line(places)); }
    /// A round patch of the face.
    Brush& spot(float x, float y, float across, float up) const {
        const float dx = across * 0.7f;
        const float dy = up * 0.7f;
        return patch({{x - across, y},
                      {x - dx, y - dy},
                      {x, y - up},
                      {x + dx, y - dy},
                      {x + across, y},
                      {x + dx, y + dy},
                      {x, y + up},
                      {x - dx, y + dy}});
    }
    float low() const { return f.chin * 0.45f; }
    float noseEnd() const { return 21.5f + f.noseLength; }
    float mouthAt() const { return 31 + low() + f.noseLength * 0.4f; }

    void skin() const {
        const Ink& skin = *looks.skin;
        brush.curve(skull.outline());
        brush.fillAlong({24, 10}, skin.light, {82, 90}, mixed(skin.middle, shade, 0.25f));
        brush.inside([&] {
            const float end = noseEnd();
            const float lips = mouthAt();
            // The side that is turned away from the light, what lies below the hair, and the cheeks' red.
            brush.soft(6.5f, [&] {
                const auto edge = [&](float y, float in) { return skull.edge(1, y) + Point{-in, 0}; };
                brush
                    .curve({edge(-44, 6),
                            edge(-20, 7),
                            edge(2, 7),
                            edge(14, 11),
                            edge(28, 12),
                            edge(40, 8),
                            edge(50, -6),
                            {110, 110},
                            {110, 0}})
                    .fill(shade, 0.75f);
                brush
                    .curve({skull.edge(-1, 22) + Point{-4, 0},
                            skull.edge(-1, 34) + Point{4, 0},
                            on(-6, 49 + f.chin),
                            on(8, 47 + f.chin),
                            {60, 110},
                            {0, 110}})
                    .fill(shade, 0.45f);
                if (looks.hair != Looks::Hair::Bald)
                    patch({{-40, -50}, {-36, -20}, {-14, -29}, {4, -33}, {20, -28}, {36, -18}, {40, -50}})
                        .fill(shade, 0.8f);
                brush.bend({skull.edge(-1, -30), skull.edge(-1, -8), skull.edge(-1, 10), skull.edge(-1, 30)})
                    .line(shade, 7, 0.5f);
                const float red = looks.isWoman() ? 0.36f : 0.22f;
                spot(-21, 13, 9, 5).fill(0xe2604c, red);
                spot(21, 13, 9, 5).fill(0xd84a3c, red);
            });
            brush.soft(3.4f, [&] {
                brush
                    .gather([&] {
                        // The hollow between brow, nose and eye.
                        for (const float side : {-1.0f, 1.0f})
                            patch({{side * 4, -7},
                                   {side * 10, -9},
                                   {side * 22, -8},
                                   {side * 27, -2},
                                   {side * 17, -4},
                                   {side * 9, 0},
                                   {side * 5, 5}});
                        patch({{3, -4}, {5, 8}, {7.5f, end - 3}, {5, end + 1}, {3, end - 4}, {2.6f, 8}});
                        patch({{-6, end + 0.6f}, {0, end + 1.6f}, {8, end}, {7, end + 4}, {1, end + 5}});
                        spot(1, lips + 6.6f, 6, 1.8f);
                    })
                    .fill(shade, 0.48f);
                brush
                    .gather([&] {
                        spot(-8, -22, 12, 5);
                        spot(-21, 8.5f, 6, 2.2f);
                        spot(-1.5f, 44 + f.chin, 4, 2);
                    })
                    .fill(0xffffff, 0.5f);
            });
            brush.soft(1.5f, [&] {
                brush.sweep(line({{-0.6f, -4}, {-0.8f, 6}, {-0.8f, end - 5}}), 2.6f).fill(0xffffff, 0.5f);
                spot(-0.8f, end - 4, 1.9f, 1.6f).fill(0xffffff, 0.75f);
                // Light from behind runs along the dark side.
                std::vector<Point> rim;
                for (const float y : {-6.0f, 4.0f, 14.0f, 24.0f, 33.0f}) rim.push_back(skull.edge(1, y));
                brush.bend(rim).line(0xffe9d0, 2, 0.7f);
            });
        });
        brush.curve(skull.outline()).rim(mixed(skin.dark, 0x401808, 0.35f), 1.3f);
    }

    void ear(float side) const {
        // The far one is hidden by the cheek.
        if (side * skull.turn() > 0.2f || looks.headgear == Looks::Headgear::Hood) return;
        const auto at = [&](float x, float y) { return skull.at(side * x, y, -4); };
        brush.curve({at(33, -6), at(38, -9), at(42.5f, -6), at(42, 4), at(38.5f, 12), at(35, 17), at(32, 14)})
            .fillAlong(at(33, -8), looks.skin->light, at(40, 18), side > 0 ? shade : looks.skin->middle)
            .rim(mixed(looks.skin->dark, 0x401808, 0.35f), 1.3f);
        brush.sweep({at(36, -4), at(40, -5), at(39.5f, 3), at(36, 9)}, 1.6f).fill(shade, 0.9f);
    }

    void lines() const {
        if (looks.age == Age::Young) return;
        const bool isOld = looks.age == Age::Old;
        const float end = noseEnd();
        const uint32_t dark = mixed(shade, looks.skin->dark, 0.55f);
        const float part = isOld ? 0.85f : looks.isWoman() ? 0.25f : 0.45f;
        brush.soft(0.7f, [&] {
            brush
                .gather([&] {
                    for (const float side : {-1.0f, 1.0f}) {
                        const auto fold = [&](std::initializer_list<Point> places, float thick) {
                            std::vector<Point> points;
                            for (const Point& p : places) points.push_back(on(side * p.x, p.y));
                            brush.sweep(points, thick);
                        };
                        fold({{7.4f, end - 3}, {12, end + 3}, {15.4f, mouthAt() - 1}, {15, mouthAt() + 4}}, 1.5f);
                        if (!isOld) continue;
                        fold({{10, 5.4f}, {17, 8}, {25, 6}}, 1.3f);
                        fold({{12, 8.6f}, {18, 11}, {24, 9.6f}}, 1.1f);
                        fold({{27.6f, -1}, {30, -3}, {32, -4}}, 1.1f);
                        fold({{27.6f, 1.4f}, {30.4f, 2}, {32.4f, 2}}, 1.1f);
                        fold({{12, mouthAt() + 6}, {16, mouthAt() + 9}, {20, mouthAt() + 8}}, 1.1f);
                        fold({{22, 12}, {26, 19}, {25, 27}}, 2);
                        fold({{3, -8}, {2.4f, -12}, {3.4f, -16}}, 1.1f);
                    }
                    if (isOld)
                        for (const float y : {-20.0f, -25.0f})
                            brush.sweep(line({{-18, y + 1}, {-6, y - 1}, {6, y - 0.6f}, {17, y + 1.4f}}), 1.3f);
                })
                .fill(dark, part);
        });
    }

    void mark() const {
        using enum Looks::Mark;
        // On the half that we see best.
        const float near = skull.turn() > 0 ? -1.0f : 1.0f;
        switch (looks.mark) {
            case Unhurt:
                return;
            case Scar: {
                const std::vector<Point> cut =
                    line({{near * 24, -20}, {near * 19.6f, -6}, {near * 20, 8}, {near * 23, 20}});
                brush.soft(0.8f, [&] { brush.sweep(cut, 3.6f).fill(0xe8a090, 0.8f); });
                brush.sweep(cut, 1.5f).fill(0x8f2a22, 0.9f);
                for (const Point& p : {Point{21.4f, -13}, Point{20.4f, 10}, Point{22, 15}})
                    brush.path(line({{near * p.x - 2.6f, p.y}, {near * p.x + 2.6f, p.y + 0.8f}}))
                        .line(0x8f2a22, 0.8f, 0.8f);
                return;
            }
            case Freckles:
                brush
                    .gather([&] {
                        for (const Point& p : {Point{-24, 10}, Point{-20.6f, 12}, Point{-17, 9.6f}, Point{-14, 12.6f},
                                               Point{-22, 15}, Point{-10, 10}, Point{-17.6f, 15.6f}, Point{24, 10},
                                               Point{20.6f, 12}, Point{17, 9.6f}, Point{14, 12.6f}, Point{22, 15},
                                               Point{10, 10}, Point{17.6f, 15.6f}, Point{-3, 12}, Point{3.4f, 10.6f}})
                            brush.circle(on(p.x, p.y), 0.75f);
                    })
                    .fill(0xa0552c, 0.55f);
                return;
            case Patch:
                brush.bend(line({{near * -35, -19}, {near * -8, -13}, {near * 10, -8}, {near * 34, 4}}))
                    .line(kCoal.dark, 2.6f)
                    .line(0x4a4a52, 0.7f, 0.6f);
                patch({{near * 7, -6},
                       {near * 17, -9.5f},
                       {near * 28, -5},
                       {near * 28.6f, 3},
                       {near * 19, 9.6f},
                       {near * 9, 4}})
                    .shade(kCoal, 1.6f);
                brush.sweep(line({{near * 17 - 6, -3}, {near * 17, -6}, {near * 17 + 6, -4.6f}}), 1.2f)
                    .fill(0xffffff, 0.35f);
                return;
            case Mask: {
                const Ink& cloth = *looks.metal;
                patch({{-35, 8},
                       {-18, 13},
                       {0, 10},
                       {18, 13},
                       {35, 8},
                       {31, 30},
                       {14, 47 + f.chin},
                       {0, 50 + f.chin},
                       {-14, 47 + f.chin},
                       {-31, 30}})
                    .fillAlong(on(-30, 8), mixed(cloth.middle, cloth.light, 0.4f), on(28, 40),
                               mixed(cloth.middle, cloth.dark, 0.6f))
                    .rim(mixed(cloth.dark, 0, 0.3f), 1.8f);
                brush.inside([&] {
                    brush.soft(1.6f, [&] {
                        brush.sweep(line({{-28, 18}, {-8, 26}, {12, 25}, {30, 16}}), 4).fill(cloth.dark, 0.7f);
                        brush.sweep(line({{-24, 29}, {-4, 36}, {20, 32}}), 4).fill(cloth.dark, 0.7f);
                        brush.sweep(line({{-3, 12}, {-3, 20}, {-1, 25}}), 4).fill(cloth.light, 0.6f);
                    });
                });
                return;
            }
            case Paint:
                // As fingers leave it below the eyes.
                brush
                    .gather([&] {
                        for (const float side : {-1.0f, 1.0f})
                            for (const float x : {12.0f, 18.0f, 24.0f})
                                brush.sweep(
                                    line({{side * x, 6.5f}, {side * (x + 0.8f), 12}, {side * (x + 1), 21 - x * 0.1f}}),
                                    3.6f, 0.9f);
                    })
                    .fill(0x2456a0, 0.8f);
                return;
        }
    }

    float openness() const {
        if (looks.mood == Laugh) return 0.72f;
        if (looks.mood == Worried) return 1.06f;
        if (looks.age == Age::Old) return 0.8f;
        const float calm = looks.isWoman() ? 1.0f : 0.92f;
        return looks.mood == Firm || looks.mood == Fierce ? calm * 0.88f : looks.mood == Smile ? calm * 0.96f : calm;
    }

    uint32_t iris() const {
        if (looks.skin == &kBrown || looks.skin == &kBlack || looks.hairInk == &kCoal) return 0x7a4a20;
        if (looks.hairInk == &kRed) return 0x4f9a58;
        if (looks.hairInk == &kWood) return 0x8a6a2c;
        return looks.hairInk == &kBlond ? 0x3f8fd0 : 0x6f93ad;
    }

    void eye(float side) const {
        const float wide = 15.2f * f.eyes;
        const float open = openness() * f.eyes;
        const auto at = [&](float share, float y) {
            return on(side * (17.4f + wide * (share - 0.5f)), y - f.slant * share);
        };
        const auto shape = [&]() -> Brush& {
            return brush.curve({at(0, 1.6f), at(0, 1.6f), at(0.2f, -2.2f * open), at(0.48f, -4.4f * open),
                                at(0.78f, -3.5f * open), at(1, -0.6f), at(1, -0.6f), at(0.78f, 2.5f * open),
                                at(0.46f, 3.4f * open), at(0.18f, 2.7f * open)});
        };
        shape().fill(0xf3e9e2);
        brush.inside([&] {
            // They look at us, or past us where the head is turned aside.
            const float glance = looks.pose == Looks::Pose::Watching ? -skull.turn() * 6 : 0.0f;
            const Point middle = on(side * 17.2f + glance, -0.5f - f.slant * 0.5f);
            const float radius = 4.5f * f.eyes;
            const uint32_t color = iris();
            brush.circle(middle, radius).fill(mixed(color, 0x100804, 0.72f));
            brush.circle(middle, radius * 0.84f).fillDown(mixed(color, 0x100804, 0.6f), mixed(color, 0xffffff, 0.35f));
            brush.circle(middle, radius * 0.44f).fill(0x0c0604);
            brush.soft(1, [&] {
                brush
                    .sweep({at(-0.05f, -0.4f), at(0.2f, -2.4f * open), at(0.48f, -4.4f * open), at(0.8f, -3.4f * open),
                            at(1.05f, -0.6f)},
                           4)
                    .fill(0x4a2c28, 0.6f);
            });
            brush.circle(middle + Point{-1.5f, -1.7f}, radius * 0.27f).fill(0xffffff, 0.95f);
            brush.circle(middle + Point{1.6f, 1.8f}, radius * 0.16f).fill(0xffffff, 0.5f);
        });
        const bool isWoman = looks.isWoman();
        // The upper lid's lashes, its crease, and a faint line below.
        const std::vector lid{at(-0.02f, 1.8f), at(0.2f, -2.5f * open), at(0.48f, -4.8f * open), at(0.8f, -4 * open),
                              isWoman ? at(1.12f, -1.6f) : at(1.04f, -0.2f)};
        brush.sweep(lid, isWoman ? 2.5f : 1.7f, 0.1f).fill(kLash);
        if (isWoman) {
            for (const float from : {0.78f, 0.95f})
                brush
                    .sweep({at(from, -4.4f * open + 8 * (from - 0.72f)),
                            at(from + 0.1f, -4.8f * open + 8 * (from - 0.72f)),
                            at(from + 0.15f, -5.9f * open + 8 * (from - 0.72f))},
                           0.9f, 0.8f)
                    .fill(kLash);
        }
        brush
            .sweep({at(0.06f, -2.6f), at(0.3f, -5.6f * open - 1), at(0.62f, -6.6f * open - 0.8f), at(1.04f, -3.8f)},
                   1.1f)
            .fill(mixed(shade, looks.skin->dark, 0.6f), 0.75f);
        brush.sweep({at(0.2f, 3.1f * open), at(0.5f, 3.9f * open), at(0.8f, 2.9f * open), at(1.02f, -0.2f)}, 0.9f)
            .fill(looks.skin->dark, 0.7f);
    }

    void brow(float side) const {
        struct Arch {
            float inner;
            float peak;
            float outer;
        };
        const Arch arch = looks.mood == Firm                ? Arch{-9.5f, -12.8f, -9.2f}
                          : looks.mood == Fierce            ? Arch{-6.8f, -12.4f, -12}
                          : looks.mood == Worried           ? Arch{-14, -13.2f, -8.6f}
                          : looks.mood == Smirk && side > 0 ? Arch{-11.6f, -15.6f, -10.8f}
                                                            : Arch{-11, -14, -9.6f};
        const bool isGrey = looks.age == Age::Old;
        const float thick = 4.6f * f.brows;
        const auto at = [&](float x, float y) { return on(side * x, y - f.slant * x / 20); };
        const std::vector hairs{at(6.6f, arch.inner), at(12, (arch.inner + arch.peak) / 2 - 0.8f), at(19, arch.peak),
                                at(25, (arch.peak + arch.outer) / 2 - 0.8f), at(28.6f, arch.outer)};
        const uint32_t color = isGrey ? mixed(looks.hairInk->dark, looks.hairInk->middle, 0.35f)
                                      : mixed(looks.hairInk->dark, 0x5a2c18, 0.35f);
        brush.soft(0.8f, [&] { brush.sweep(hairs, thick, 0.7f).fill(color, 0.7f); });
        brush.sweep(hairs, thick * 0.72f, 0.6f).fill(color, 0.9f);
    }

    void nose() const {
        const float end = noseEnd();
        const float out = 6 + f.noseBreadth * 0.8f;
        const uint32_t dark = mixed(shade, looks.skin->dark, 0.8f);
        for (const float side : {-1.0f, 1.0f}) {
            const auto at = [&](float x, float y, float over = 0) { return on(side * x, end + y, over); };
            brush.soft(0.7f, [&] {
                brush.sweep({at(out - 0.8f, -5), at(out + 0.4f, -2.4f), at(out - 0.6f, 0.2f)}, 1.1f)
                    .fill(dark, side > 0 ? 0.7f : 0.35f);
                brush.sweep({at(1.2f, 0.6f), at(3.2f, -0.7f), at(out - 1, 0.3f)}, 1.7f)
                    .fill(mixed(dark, 0x401010, 0.4f), 0.75f);
            });
        }
    }

    void mouth() const {
        const float y = mouthAt();
        const float half = (looks.isWoman() ? 10.2f : 11) * f.mouth;
        const float smile = looks.mood == Smile     ? 2.6f
                            : looks.mood == Smirk   ? 1.6f
                            : looks.mood == Calm    ? 1.2f
                            : looks.mood == Worried ? -0.8f
                                                    : 0.0f;
        const float full = f.lips * (looks.isWoman() ? 1.0f : 0.66f);
        const auto at = [&](float share, float dy) {
            const float rise = smile * share * share * (looks.mood == Smirk && share < 0 ? 0.2f : 1.0f);
            return on(half * share, y + dy - rise);
        };
        const uint32_t lips =
            looks.isWoman() ? mixed(looks.skin->middle, 0xc83c44, 0.62f) : mixed(looks.skin->middle, 0xa8483c, 0.45f);
        if (looks.mood == Laugh || looks.mood == Fierce) return teeth(y, half, lips);
        brush
            .curve({at(-1, 0), at(-1, 0), at(-0.5f, -2 * full), at(-0.17f, -3.1f * full), at(0, -2.4f * full),
                    at(0.17f, -3.1f * full), at(0.5f, -2 * full), at(1, 0), at(1, 0), at(0.5f, 0.9f), at(0, 0.6f),
                    at(-0.5f, 0.9f)})
            .fill(mixed(lips, 0x6a1a20, 0.28f));
        brush
            .curve({at(-0.96f, 0), at(-0.96f, 0), at(-0.5f, 0.7f), at(0, 0.4f), at(0.5f, 0.7f), at(0.96f, 0),
                    at(0.96f, 0), at(0.56f, 3.2f * full), at(0, 4.4f * full), at(-0.56f, 3.2f * full)})
            .fill(lips);
        brush.inside(
            [&] { brush.soft(1, [&] { brush.ellipse(at(-0.16f, 2.1f * full), 3.2f, 0.9f).fill(0xffffff, 0.7f); }); });
        brush.sweep({at(-1.06f, -0.3f), at(-0.5f, 0.8f), at(0, 0.4f), at(0.5f, 0.8f), at(1.06f, -0.3f)}, 1.1f)
            .fill(0x5a1a1c);
        if (smile > 0)
            brush.soft(0.8f, [&] {
                for (const float side : {-1.0f, 1.0f})
                    brush.sweep({at(side * 1.12f, -2), at(side * 1.22f, 0), at(side * 1.12f, 1.8f)}, 1)
                        .fill(shade, 0.8f);
            });
    }

    /// A mouth that laughs, or shows that it could bite.
    void teeth(float y, float half, uint32_t lips) const {
        const bool laughs = looks.mood == Laugh;
        const float corner = laughs ? -3.0f : 1.6f;
        const float low = laughs ? 7.6f : 4.4f;
        const auto at = [&](float share, float dy) { return on(half * 1.1f * share, y + dy); };
        const auto shape = [&](float more) -> Brush& {
            return brush.curve({at(-1 - more * 0.08f, corner), at(-1 - more * 0.08f, corner), at(-0.45f, -1.4f - more),
                                at(0, -0.8f - more * 0.8f), at(0.45f, -1.4f - more), at(1 + more * 0.08f, corner),
                                at(1 + more * 0.08f, corner), at(0.6f, low * 0.72f + more), at(0, low + more),
                                at(-0.6f, low * 0.72f + more)});
        };
        shape(looks.isWoman() ? 1.7f : 1.1f).fillDown(mixed(lips, 0x6a1a20, 0.25f), lips);
        shape(0).fill(0x4a1216);
        brush.inside([&] {
            if (laughs) brush.ellipse(at(0.05f, low + 1), 5, 3.4f).fill(0xc8504e);
            brush
                .curve({at(-1, corner - 1), at(-0.45f, -2.4f), at(0, -2), at(0.45f, -2.4f), at(1, corner - 1),
                        at(0.72f, laughs ? 1.6f : 2), at(0, laughs ? 2.6f : 1.8f), at(-0.72f, laughs ? 1.6f : 2)})
                .fill(0xfbf4ea);
            if (laughs) return;
            brush.curve({at(-0.9f, 6), at(-0.7f, 2.9f), at(0, 2.7f), at(0.7f, 2.9f), at(0.9f, 6)}).fill(0xefe4d4);
            for (const float share : {-0.5f, -0.17f, 0.17f, 0.5f})
                brush.path({at(share, -2), at(share, 5)}).line(0x8a5a4a, 0.45f, 0.7f);
        });
    }
};

}  // namespace

uint32_t shadeOf(const Ink& skin) {
    return mixed(skin.middle, mixed(skin.dark, 0xa03020, 0.3f), 0.62f);
}

void face(Brush& brush, const Looks& looks, const Skull& skull) {
    Portrait{brush, looks, skull}.paint();
}

}  // namespace figure
