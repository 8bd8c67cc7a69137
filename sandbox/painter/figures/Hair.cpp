/*
 * Draws the hair of a head, its beard and its moustache as tresses: bundles of locks spread
 * between guide lines that run from root to tip. The functions at the end hand over to a
 * Hairdresser, which picks guides for the style, sets them on the Skull and gives them to tress().
 * That one paints a ragged outline first, then shade, shine and single hairs over it, with less
 * detail where hair is small or lies behind. Later tresses cover earlier ones, so the order of
 * calls matters. Irregularities depend on the index of a lock, which makes repeated paintings
 * alike.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/figures/Parts.h"

namespace figure {

namespace {

/// Numbers from 0 to 1 that look like chance, but are the same for each painting.
float chance(int i) {
    // The fractions of multiples of 0.618 scatter neighbouring numbers widely: 0 gives 0.618, 1
    // gives 0.236 and 2 gives 0.854.
    const float number = static_cast<float>(i + 1) * 0.6180340f;
    return number - std::floor(number);
}

/// A line that lies so far on the way from the first guide to the last.
std::vector<Point> between(const Guides& guides, float share) {
    // Blends the two guides on either side of the share, point by point. With four guides a share
    // of 0.5 gives place 1.5, halfway between the second and the third. It needs at least two
    // guides, all with the same number of points, or the pairs would run past an end.
    const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(guides.size() - 1);
    // At share 1 the place is the last index itself. Holding before back to the last pair keeps
    // guides[before + 1] valid, and the blend then reaches the last guide fully.
    const size_t before = std::min(static_cast<size_t>(place), guides.size() - 2);
    std::vector<Point> points = guides[before];
    for (size_t i = 0; i < points.size(); ++i)
        points[i] += (guides[before + 1][i] - points[i]) * (place - static_cast<float>(before));
    return points;
}

/// Many hairs from the roots to the tips: those that are turned to the light are paler, and no two are alike.
void hairs(Brush& brush, const Ink& ink, const Guides& guides, int count, float wide) {
    // The middle point of a guide stands for the whole hair when its light is judged.
    const size_t half = (guides.front().size() - 1) / 2;
    const Point from = guides.front()[half];
    const Point to = guides.back()[half];
    const Point middle = (from + to) / 2;
    // At least 1, because outer guides that meet in the middle would otherwise lead to a division
    // by zero.
    const float reach = std::max((to - from).length() / 2, 1.0f);
    constexpr int kTones = 6;
    std::array<std::vector<std::vector<Point>>, kTones> ways;
    for (int i = 0; i < count; ++i) {
        std::vector<Point> way = between(guides, (static_cast<float>(i) + 0.5f) / static_cast<float>(count));
        const Point aside = (way[half] - middle) / reach;
        // Left and up count as bright. In a level mass a hair near the left edge starts at 0.46 +
        // 0.24 = 0.7 and chance moves it by up to 0.25 either way, so it lands in tones 2 to 5.
        // One near the right edge starts at 0.22 and lands in 0 to 2.
        const float lit = 0.46f - 0.24f * aside.x - 0.2f * aside.y + 0.5f * (chance(i * 3 + 1) - 0.5f);
        // The cap at 0.99 keeps the index at 5 or less, since a full 1 would give 6, one past the
        // last tone.
        ways[static_cast<size_t>(std::clamp(lit, 0.0f, 0.99f) * kTones)].push_back(std::move(way));
    }
    // All hairs of a tone are gathered and stroked at once, which takes six strokes however many
    // hairs there are.
    for (size_t tone = 0; tone < ways.size(); ++tone) {
        const float light = static_cast<float>(tone) / (kTones - 1);
        const uint32_t color = light < 0.5f ? mixed(mixed(ink.middle, ink.dark, 0.6f), ink.middle, 2 * light)
                                            : mixed(ink.middle, ink.light, 1.3f * (light - 0.5f));
        brush
            .gather([&] {
                for (const std::vector<Point>& way : ways[tone]) brush.bend(way);
            })
            .line(color, 1.5f * wide);
    }
}

}  // namespace

// The guides run from root to tip and are ordered across the mass from one edge to the other.
// There must be at least two, with equally many points, and no fewer than two points in each,
// because the tips are stretched along the last piece of a line.
void tress(Brush& brush, const Ink& ink, const Guides& guides, int locks, bool isBehind) {
    Rect area;
    for (const std::vector<Point>& guide : guides) {
        for (const Point at : guide) {
            // Their tips and edges lie a little outside.
            constexpr float kMore = 12;
            const Rect around{at.x - kMore, at.y - kMore, 2 * kMore, 2 * kMore};
            area = area.width > 0 ? area.united(around) : around;
        }
    }
    if (!brush.reaches(area)) return;
    float wide = 0;
    const size_t half = (guides.front().size() - 1) / 2;
    // The width is added up from guide to guide at their middle points, so a mass that bends
    // around the head is not taken for narrower than it is.
    for (size_t i = 1; i < guides.size(); ++i) wide += (guides[i][half] - guides[i - 1][half]).length();
    // Where it is small, fewer ones are seen.
    const bool isSmall = brush.pixels() < 1.1f;
    // About one lock for every four pixels: a mass 40 units wide at 0.5 pixels a unit keeps 5 of 9
    // locks. The lower bound is min(locks, 2), so that it cannot exceed the upper one when a
    // single lock is asked for.
    if (isSmall) locks = std::clamp(static_cast<int>(wide * brush.pixels() / 4), std::min(locks, 2), locks);
    const auto count = static_cast<float>(locks);
    wide /= count;
    const std::vector<Point>& one = guides.front();
    const std::vector<Point>& other = guides.back();
    const size_t last = one.size() - 1;
    // No two are as wide.
    const auto at = [&](int lock, float share) {
        // The place is shifted by at most 0.28 of a lock. The first sine vanishes at both ends,
        // which leaves the outer edges on their guides. The same lock and share give the same line
        // again, so outline, shade and gaps agree with one another.
        const float place = (static_cast<float>(lock) + share) / count;
        return between(guides, place + 0.28f / count * std::sin(place * 3.14159f) * std::sin(place * count * 2.3f));
    };
    // Each lock ends in a tip of its own.
    std::vector<Point> outline{one.front()};
    // The outline runs down the first guide, along the tips, up the last guide and back over the
    // roots. Both outer guides leave out their last point, because the tip of the nearest lock
    // takes over there.
    outline.insert(outline.end(), one.begin(), one.end() - 1);
    for (int i = 0; i < locks; ++i) {
        const std::vector<Point> middle = at(i, 0.5f);
        // Tips and gaps go in twice to become sharp. Where the last piece of a line is 20 long, a
        // tip reaches up to 7 beyond its end and a gap stops 7 short of it.
        outline.insert(outline.end(), 2,
                       middle[last] + (middle[last] - middle[last - 1]) * (0.35f * chance(i * 5 + 1)));
        if (i + 1 == locks) break;
        const std::vector<Point> gap = at(i + 1, 0);
        outline.insert(outline.end(), 2, gap[last] + (gap[last - 1] - gap[last]) * 0.35f);
    }
    outline.insert(outline.end(), other.rbegin() + 1, other.rend());
    // Adds the roots of the inner guides in reverse, from the last but one to the second. With two
    // guides there are none.
    for (size_t i = guides.size() - 1; i-- > 1;) outline.push_back(guides[i].front());
    outline.push_back(one.front());
    brush.curve(outline)
        .rim(mixed(ink.dark, 0x1a0a04, 0.2f), 2.4f)
        .fillAlong(one.front(), mixed(ink.middle, ink.light, 0.3f), other[last], mixed(ink.middle, ink.dark, 0.35f));
    // Gathers the shapes of all locks so that a single fill covers them. A lock gets the same
    // chance number in each pass, so its share of shade and shine varies in step.
    const auto strands = [&](const auto& paint) -> Brush& {
        return brush.gather([&] {
            for (int i = 0; i < locks; ++i) paint(i, chance(i * 7 + 2));
        });
    };
    if (isSmall || isBehind) {
        constexpr float kTiny = 0.35f;
        // Locks narrower than 3 pixels come about when the lower bound on their number held: a
        // mass 5 pixels wide still has two locks of 2.5. At such a scale the filled outline has to
        // do.
        if (brush.pixels() < kTiny && wide * brush.pixels() < 3) return;
        const float clear = isSmall ? 0.6f : 0.35f;
        strands([&](int i, float some) {
            brush.sweep(at(i, 0.95f), wide * (0.3f + 0.2f * some), 0.6f);
        }).fill(ink.dark, clear);
        strands([&](int i, float some) {
            brush.sweep(at(i, 0.4f), wide * (0.3f + 0.2f * some), 0.6f);
        }).fill(ink.light, clear);
        return;
    }
    // A part of a lock, as long as half of it or less.
    const auto piece = [&](int i, float share, float from, float length) {
        const std::vector<Point> way = at(i, share);
        std::vector<Point> points;
        // Takes four points at even steps. In a line of seven points last is 6, and from 0.1 with
        // length 0.3 gives the places 0.6, 1.2, 1.8 and 2.4. The cap just below last keeps
        // way[before + 1] within the line.
        for (int k = 0; k < 4; ++k) {
            const float place = std::min((from + length * static_cast<float>(k) / 3) * static_cast<float>(last),
                                         static_cast<float>(last) - 0.01f);
            const auto before = static_cast<size_t>(place);
            points.push_back(way[before] + (way[before + 1] - way[before]) * (place - static_cast<float>(before)));
        }
        return points;
    };
    brush.inside([&] {
        // Seven hairs a lock lie about a seventh of its width apart. hairs() strokes them 1.5
        // times as wide as that, so neighbours overlap.
        hairs(brush, ink, guides, 7 * locks, wide / 7);
        // The whole mass is round: its far side lies in the shade, and light runs across all locks.
        brush.soft(wide * 0.3f, [&] {
            strands([&](int i, float some) {
                brush.sweep(at(i, 0.95f), wide * (0.5f + 0.4f * some), 0.7f);
            }).fill(ink.dark, 0.62f);
            // Lines of three points or fewer skip both bands of light and go on to the single
            // hairs.
            if (last < 3) return;
            strands([&](int i, float some) {
                brush.sweep(piece(i, 0.42f, 0.08f + 0.08f * some, 0.3f), wide * (0.8f + 0.4f * some));
            }).fill(mixed(ink.light, 0xffffff, 0.3f), 0.85f);
            strands([&](int i, float some) {
                if (i % 2 == 0) brush.sweep(piece(i, 0.3f, 0.56f + 0.12f * some, 0.26f), wide * 0.5f);
            }).fill(ink.light, 0.6f);
        });
        // Single hairs.
        strands([&](int i, float some) {
            brush.sweep(piece(i, 0.22f + 0.2f * some, 0.3f * some, 0.6f), wide * 0.14f, 0.3f);
            brush.sweep(piece(i, 0.7f - 0.2f * some, 0.4f - 0.3f * some, 0.55f), wide * 0.13f);
        }).fill(ink.dark, 0.4f);
        strands([&](int i, float some) {
            brush.sweep(piece(i, 0.12f + 0.2f * some, 0.1f + 0.3f * some, 0.5f), wide * 0.12f);
            brush.sweep(piece(i, 0.55f + 0.2f * some, 0.3f * some, 0.6f), wide * 0.1f);
        }).fill(mixed(ink.light, 0xffffff, 0.2f), 0.7f);
    });
    // Comes last so that the gaps stay visible over the hairs. at(i, 0) is the border to the lock
    // before; the first lock has none, as its border is the outer edge.
    strands([&](int i, float some) {
        if (i > 0) brush.sweep(at(i, 0), wide * (0.1f + 0.12f * some), 0.15f);
    }).fill(mixed(ink.dark, 0x1a0a04, 0.2f), 0.5f);
}

Brush& tufts(Brush& brush, std::span<const Point> points) {
    // A place that is passed twice becomes a corner.
    std::vector<Point> outline;
    // Points with odd indices go in twice: five points become 0, 1, 1, 2, 3, 3, 4, so round turns
    // alternate with sharp ones. The path is returned unpainted, for the caller to fill or stroke.
    for (size_t i = 0; i < points.size(); ++i) outline.insert(outline.end(), i % 2 == 0 ? 1 : 2, points[i]);
    return brush.curve(outline);
}

namespace {

/// Paints the hair of one head.
struct Hairdresser {
    // Only references are held, so brush, looks and skull must outlive it. looks.hairInk must
    // point to an ink wherever hair is drawn, since it is followed without a check.
    Brush& brush;
    const Looks& looks;
    const Skull& skull;

    /// A young man's mane ends above his collar.
    float maneLength() const { return !looks.isWoman() && looks.age == Looks::Age::Young ? 0.46f : 1.0f; }

    void behind() const {
        // A hood replaces the hair at the back altogether and takes its colours from looks.gear,
        // which must be set then.
        if (looks.headgear == Looks::Headgear::Hood) {
            // The hood's far side.
            brush
                .curve({skull.at(0, -50, 0), skull.at(40, -30, 0), skull.at(42, 30, 0), skull.at(30, 72, 0),
                        skull.at(-30, 72, 0), skull.at(-42, 30, 0), skull.at(-40, -30, 0)})
                .fillDown(mixed(looks.gear->middle, looks.gear->dark, 0.6f), mixed(looks.gear->dark, 0, 0.3f));
            return;
        }
        const Ink& hair = *looks.hairInk;
        // Hair at the back gets a duller ink, its light drawn towards middle and its middle
        // towards dark, so that the locks in front stand out.
        const Ink deep{mixed(hair.light, hair.middle, 0.7f), mixed(hair.middle, hair.dark, 0.4f), hair.dark};
        // Decides whether hair on the far side is brought forward, from depth -14 to 8, where it
        // is below -20. Men's short and swept hair stays at -14 throughout.
        const bool hangs = looks.isWoman() || (looks.hair != Hair::Short && looks.hair != Hair::Swept);
        const auto fall = [&](std::initializer_list<Point> half, int locks) {
            std::vector<Point> left;
            std::vector<Point> right;
            for (Point p : half) {
                p = under(p);
                // What hangs beside the far cheek is seen past it.
                const auto at = [&](float side) {
                    return skull.at(side * p.x, p.y, hangs && side * skull.turn() > 0.1f && p.y > -20 ? 8 : -14);
                };
                left.push_back(at(-1));
                right.push_back(at(1));
            }
            // Only the two edges are given, mirrored from one half; between() spans the space from
            // one to the other.
            tress(brush, deep, {left, right}, locks, true);
        };
        if (looks.hair == Hair::Long) {
            fall({{10, -50}, {34, -36}, {42, 0}, {44, 30}, {54, 60}, {45, 84}, {51, 104}}, 9);
        } else if (looks.hair == Hair::Wild) {
            // For a young man's 0.46 the heights shrink and the sides draw in: the last point
            // moves from {54, 72} to about {32, 33}.
            const float low = maneLength();
            fall({{10, -52},
                  {42, -46},
                  {54, -8},
                  {58 - (1 - low) * 20, 24 * low},
                  {64 - (1 - low) * 40, 52 * low},
                  {54 - (1 - low) * 40, 72 * low}},
                 9);
        } else if (looks.hair != Hair::Bald && looks.hair != Hair::Bun) {
            // Men cut theirs at the neck.
            const float less =
                looks.hair != Hair::Braids && looks.hair != Hair::Slick && !looks.isWoman() ? 15.0f : 0.0f;
            // With less at 15, for men with short or swept hair, the last point rises from 42 to
            // 27.
            fall({{10, -46}, {34, -32}, {38, 4 - less * 0.4f}, {34, 28 - less}, {30, 42 - less}}, 7);
        }
        if (looks.hair == Hair::Bun) {
            // The knot sits high and at the back, at depth -16. Its rings of 12, 8 and 4 are
            // shifted up and to the right by 0.9, 2.1 and 3.3, so they crowd together on one side
            // like a coil.
            const Point middle = skull.at(0, -56, -16);
            brush.circle(middle, 15).shade(hair, 2);
            for (const float size : {12.0f, 8.0f, 4.0f})
                brush.arc(middle + Point{15 - size, size - 15} * 0.3f, size, 150, 400)
                    .line(hair.dark, 1, 0.6f)
                    .line(hair.light, 0.6f, 0.5f);
        }
    }

    void inFront() const {
        // Parted above the far eye.
        const float part = skull.turn() > 0 ? 1.0f : -1.0f;
        // The parted side goes first, so the locks of the other side lie over it at the parting.
        for (const float side : {part, -part}) {
            // lock() multiplies x by side, so 8 on the parted side and -8 on the other are one
            // place on the head: with part 1, 1 * 8 and -1 * -8 are both 8.
            const float start = side == part ? 8.0f : -8.0f;
            // Long hair hangs 7 units lower on the left, so that the two sides do not mirror each
            // other.
            const float low = side > 0 ? 0.0f : 7.0f;
            // Within 0.1 of straight ahead neither side counts as far, and both are drawn in full.
            const bool isFar = side * skull.turn() > 0.1f;
            switch (looks.hair) {
                case Hair::Bald:
                    if (!isFar) lock(side, {{{33, -16}, {33.5f, -6}, {33, 4}}, {{36, -24}, {39, -8}, {36, 14}}}, 2);
                    break;
                case Hair::Short:
                case Hair::Braids:
                    if (looks.isWoman()) {
                        lock(side,
                             {{{start, -38}, {start + 9, -30}, {27, -17}, {34, 0}, {32, 16}, {35, 30}},
                              {{start, -57}, {20, -58}, {39, -42}, {47, -10}, {46, 16}, {41, 36}}},
                             4);
                    } else {
                        // On the far side the hair ends higher: the inner edge at -10 instead of
                        // -1, the outer one at about -10 instead of 4.
                        const float end = isFar ? -9.0f : 0.0f;
                        lock(side,
                             {{{start, -37}, {start + 6, -33}, {24, -27}, {30, -15 + end * 0.3f}, {30.5f, -1 + end}},
                              {{start, -59}, {22, -60}, {38, -44}, {42, -20 + end * 0.5f}, {36.5f, 4 + end * 1.6f}}},
                             5);
                    }
                    break;
                case Hair::Long: {
                    Guides fall{{{start, -38},
                                 {start + 9, -30},
                                 {27, -17},
                                 {34, 0},
                                 {32, 16 + low},
                                 {39, 36 + low},
                                 {31, 58 + low},
                                 {36, 80 + low},
                                 {32, 98 + low}},
                                {{start, -57},
                                 {20, -58},
                                 {39, -42},
                                 {47, -10},
                                 {47, 14 + low},
                                 {57, 38 + low},
                                 {51, 62 + low},
                                 {60, 84 + low},
                                 {43, 104 + low}}};
                    // What falls behind the far cheek is not in front.
                    if (isFar)
                        for (std::vector<Point>& guide : fall) guide.resize(6);
                    // With six points left, the far guides end at 36 and 38 plus low instead of 98
                    // and 104. Both have to be cut alike, since between() pairs their points.
                    lock(side, fall, 4);
                    break;
                }
                case Hair::Wild: {
                    const float low = maneLength();
                    // Zero at full length and about 13 for a young man, which draws the outer edge
                    // in as the mane gets shorter: its last point goes from 58 to about 45.
                    const float in = (1 - low) * 24;
                    Guides mane{{{start, -40},
                                 {start + 7, -32},
                                 {26, -22},
                                 {36, -2},
                                 {33 + in * 0.1f, 18 * low},
                                 {42 - in * 0.5f, 40 * low},
                                 {36, 62 * low}},
                                {{start, -61},
                                 {24, -62},
                                 {48 - in * 0.3f, -46},
                                 {54 - in * 0.6f, -10},
                                 {59 - in, 18 * low},
                                 {64 - in * 1.3f, 40 * low},
                                 {58 - in, 66 * low}}};
                    if (isFar)
                        for (std::vector<Point>& guide : mane) guide.resize(5);
                    lock(side, mane, 6);
                    break;
                }
                case Hair::Slick:
                    // Combed back from a peak above the forehead.
                    lock(side,
                         {{{0, -31}, {0, -48}, {0, -62}, {0, -67}},
                          {{15, -37}, {16, -51}, {14, -62}, {12, -66}},
                          {{27, -28}, {32, -42}, {27, -57}, {23, -60}},
                          {{33, -12}, {41, -26}, {39, -44}, {34, -49}}},
                         7);
                    // A second tress runs down from the temple. It begins a little above the
                    // lowest guide of the first one, so the two overlap.
                    lock(side, {{{32, -16}, {33, -8}, {32.5f, 2}, {34, 8}}, {{40, -34}, {42, -16}, {40, -2}, {37, 12}}},
                         3);
                    break;
                case Hair::Swept:
                    // The wind takes all of it from the parting over the near side.
                    if (side == part) {
                        lock(side,
                             {{{16, -41}, {27, -31}, {33, -18}, {32, -8}}, {{18, -55}, {36, -50}, {43, -30}, {40, -6}}},
                             4);
                    } else {
                        // Three layers, each over the one before: the side of the head, the broad
                        // sweep, and a small strand on the forehead. The sweep starts at x -16 to
                        // -18, which after mirroring lies on the parted side, so it crosses the
                        // whole top.
                        lock(side,
                             {{{22, -34}, {33, -20}, {34, -6}, {33, 6}},
                              {
                                  {24, -50},
                                  {48, -34},
                                  {48, -12},
                                  {46, 6},
                              }},
                             4);
                        lock(side,
                             {{{-16, -41}, {-8, -49}, {4, -47}, {18, -38}, {30, -27}, {42, -20}},
                              {{-18, -46}, {-12, -57}, {4, -60}, {24, -52}, {38, -38}, {47, -26}},
                              {{-18, -50}, {-14, -64}, {6, -69}, {27, -63}, {42, -49}, {49, -37}}},
                             9);
                        lock(side,
                             {{{-14, -47}, {-1, -40}, {3, -28}, {-2, -19}},
                              {{-10, -52}, {8, -45}, {11, -28}, {-1, -16}}},
                             2);
                    }
                    break;
                // On the far side the lowest guide starts at -17 instead of 3, so nothing is drawn
                // below the far temple.
                case Hair::Bun:
                    // Combed back from the forehead.
                    lock(side,
                         {{{0, -30}, {0, -46}, {0, -56}, {0, -58}},
                          {{17, -28}, {18, -45}, {15, -56}, {14, -58}},
                          {{30, -17}, {34, -34}, {29, -49}, {27, -51}},
                          {{isFar ? 31.0f : 34.0f, isFar ? -17.0f : 3.0f},
                           {isFar ? 35.0f : 41.0f, isFar ? -24.0f : -16.0f},
                           {39, -33},
                           {38, -35}}},
                         8);
                    break;
            }
        }
        if (looks.hair == Hair::Short || looks.hair == Hair::Swept || looks.hair == Hair::Slick ||
            looks.hair == Hair::Bun)
            nape(-part);
        // The far braid goes first, so the near one would lie over it.
        if (looks.hair == Hair::Braids)
            for (const float side : {part, -part}) braid(side);
        if (looks.hair == Hair::Long) {
            // One falls before the others.
            lock(-part,
                 {{{25, -22}, {32, -14}, {38, 2}, {32, 20}, {37, 38}, {33, 54}},
                  {{26, -23}, {37, -15}, {46, 4}, {40, 24}, {44, 42}, {35, 58}}},
                 2);
        }
        const bool isTousled = looks.hair == Hair::Short && !looks.isWoman() && looks.age == Looks::Age::Young;
        // Both tufts are rooted at the parting, where 8 on one side and -8 on the other meet, and
        // fall over the forehead towards the near side. Headgear that hides the crown would hide
        // their roots, so they are left out then.
        if (((looks.hair == Hair::Wild && !looks.isWoman()) || isTousled) && !isCovered()) {
            lock(part, {{{8, -55}, {0, -37}, {-7, -22}}, {{9, -55}, {10, -36}, {2, -19}}}, 2);
            lock(-part, {{{-8, -55}, {7, -38}, {17, -22}}, {{-7, -56}, {18, -42}, {26, -20}}}, 2);
        }
    }

    void beard() const {
        if (looks.beard == Beard::Shaven || looks.beard == Beard::Moustache) return;
        const Features& f = skull.features();
        const float chin = 50 + f.chin;
        // With a chin offset of 0 the chin lies at 50, and the tip at 55 for a trimmed beard, 70
        // for a full one and 96 for a longer one.
        const float tip = chin + (looks.beard == Beard::Trimmed ? 5.0f : looks.beard == Beard::Full ? 20.0f : 46.0f);
        const float wide = looks.beard == Beard::Trimmed ? 0.0f : 3.0f;
        // A long one ends in a point.
        const float taper = looks.beard == Beard::Trimmed ? 0.0f : 8.0f;
        const float mouth = 31 + f.chin * 0.45f + f.noseLength * 0.4f;
        // From one ear over cheek, corner of the mouth and chin to the other.
        Guides guides;
        for (const float side : {-1.0f, 1.0f}) {
            const auto at = [&](float x, float y) {
                // Down to 8 units above the chin the beard follows the skin; from there on it
                // hangs free at a fixed depth.
                if (y < chin - 8) return skull.on(side * x, y, 1.5f);
                // A long one swings.
                const float low = std::max(y - chin, 0.0f);
                // The swing grows with the square of the distance below the chin and goes against
                // the turn: at turn 0.5 a point 40 below the chin moves 9.6 to the left.
                return skull.at(side * x, y, 27) - Point{skull.turn() * low * low * 0.012f, 0};
            };
            // Nothing is seen of what grows before the far ear.
            const float top = side * skull.turn() > 0.1f ? 15.0f : -3.0f;
            // Taper lets the outer guides end higher than the inner ones. For a full beard with
            // the chin at 50 they end at 57, about 64 and about 71, and the middle one at about
            // 75. Each has four points, as many as the others, which tress() relies on.
            const Guides half{
                {at(34 + f.cheeks * 0.5f, top), at(34.4f + f.cheeks * 0.6f + f.jaw * 0.4f + wide, 20),
                 at(24 + f.jaw * 0.7f + wide * 2, chin - 5 + wide), at(7 + wide, tip - 5 - taper)},
                {at(27 + f.cheeks * 0.5f, 18), at(25 + f.jaw * 0.6f, chin - 13), at(17 + wide, chin + wide),
                 at(6 + wide, tip - 3 - taper * 0.4f)},
                {at(14.6f, mouth - 2), at(14, chin - 9), at(11, (chin + tip) / 2), at(4, tip + taper * 0.1f)}};
            // Starts 9.4 units below the guides at the corners of the mouth, so the upper edge
            // dips there and leaves the mouth free.
            const std::vector<Point> middle{at(0, mouth + 7.4f), at(0, chin - 5), at(0, (chin + tip) / 2),
                                            at(0, tip + taper * 0.6f)};
            // The left half goes in from ear to mouth, then the middle, then the right half
            // backwards. That makes seven guides in one run from ear to ear; in another order the
            // mass would fold over itself.
            if (side < 0) {
                guides = half;
                guides.push_back(middle);
            } else {
                guides.insert(guides.end(), half.rbegin(), half.rend());
            }
        }
        tress(brush, *looks.hairInk, guides, 17);
    }

    void moustache() const {
        if (looks.beard == Beard::Shaven) return;
        const float y = 25.6f + skull.features().noseLength;
        // Unless the beard is trimmed, the ends hang 6 units lower and reach 2.4 to 3 units
        // further out.
        const float droop = looks.beard == Beard::Trimmed ? 0.0f : 6.0f;
        for (const float side : {1.0f, -1.0f})
            tress(brush, *looks.hairInk,
                  {{skull.on(0, y + 4.2f, 2), skull.on(side * 8, y + 5, 2), skull.on(side * 13, y + 8, 2),
                    skull.on(side * (14 + droop * 0.4f), y + 9 + droop, 2)},
                   {skull.on(0, y, 2), skull.on(side * 8, y + 0.4f, 2), skull.on(side * 15, y + 5, 2),
                    skull.on(side * (18 + droop * 0.5f), y + 8 + droop, 2)}},
                  3);
    }

    using Hair = Looks::Hair;
    using Beard = Looks::Beard;

    /// Whether his crown is hidden.
    bool isCovered() const {
        using enum Looks::Headgear;
        // A crown or a circlet leaves the hair on top in sight.
        return looks.headgear != Bare && looks.headgear != Crown && looks.headgear != Circlet;
    }
    /// Hair below a hat lies flat.
    Point under(Point p) const {
        const bool isCrowned = looks.headgear == Looks::Headgear::Crown;
        if ((!isCovered() && !isCrowned) || p.y >= -14) return p;
        // Below a hat {48, -50} becomes {37, -46}; a crown allows 42 to the side. Points at -14 or
        // lower on the head are not touched, so the hair may swell out again beneath the brim.
        const float side = isCrowned ? 42.0f : 37.0f;
        return {std::clamp(p.x, -side, side), std::max(p.y, -46.0f)};
    }
    /// It hangs from the temple over the shoulder.
    void braid(float side) const {
        const Ink& hair = *looks.hairInk;
        constexpr int kTurns = 9;
        const auto at = [&](float turn) {
            return skull.at(side * (40 + 3 * std::sin(turn * 0.5f)), 16 + turn * 8.6f, 12);
        };
        // Its strands lie over one another like scales.
        for (int i = kTurns; i-- > 0;) {
            const auto turn = static_cast<float>(i);
            // Shrinks from 8.4 at the top to 6 at the lowest turn. The loop goes from the bottom
            // up, so each turn covers the head of the one below.
            const float half = 8.4f - 0.3f * turn;
            for (const float way : {-1.0f, 1.0f}) {
                const Point top = at(turn) + Point{way * half * 0.5f, -4};
                // The foot lies just across the middle from where its strand began, so the two
                // strands of a turn cross. It stands twice in the curve to make a point.
                const Point foot = at(turn + 1) + Point{-way * 1.5f, 4};
                brush
                    .curve({top - Point{way * half * 0.4f, 3}, top + Point{way * half * 0.5f, 0},
                            top + Point{way * half * 0.55f, 6}, foot, foot, top + Point{-way * half * 0.5f, 5}})
                    .fillAlong(top - Point{3, 4}, mixed(hair.middle, hair.light, way < 0 ? 0.75f : 0.35f),
                               foot + Point{3, 0}, mixed(hair.middle, hair.dark, 0.45f))
                    .rim(mixed(hair.dark, 0x1a0a04, 0.35f), 1.6f);
            }
        }
        const Point end = at(kTurns);
        tress(brush, hair,
              {{end - Point{3, 2}, end + Point{-6, 8}, end + Point{-3, 17}},
               {end + Point{3, -2}, end + Point{6, 8}, end + Point{3, 17}}},
              3);
        // Painted after the tuft to hide its roots, which lie 2 above the end; the band reaches
        // from 4 above to 2 below.
        brush.box({end.x - 4.6f, end.y - 4, 9.2f, 6}, 2).shade(ink::kGold, 1.3f);
    }
    /// Behind the ear of somebody who looks far aside.
    void nape(float side) const {
        constexpr float kAside = 0.55f;
        // Turned less than this to either side, he shows no nape, and a hood would cover it.
        if (std::abs(skull.turn()) < kAside || looks.headgear == Looks::Headgear::Hood) return;
        const auto at = [&](float x, float y, float z) { return skull.at(side * x, y, z); };
        if (looks.hair == Hair::Bun) {
            // Combed up.
            return tress(brush, *looks.hairInk,
                         {{at(34, 6, -5), at(36, -14, -4), at(33, -34, -4), at(19, -50, -8)},
                          {at(30, 9, -17), at(31, -14, -19), at(28, -36, -17), at(13, -54, -12)},
                          {at(23, 11, -26), at(24, -14, -29), at(21, -38, -25), at(7, -56, -16)}},
                         6);
        }
        // The guides go back around the head from behind the ear, down to depth -36. They do not
        // pass through under(), so headgear does not flatten them.
        tress(brush, *looks.hairInk,
              {{at(37, -32, 4), at(38, -14, -3), at(37, 6, -7), at(33, 20, -12)},
               {at(31, -36, -18), at(33, -14, -22), at(31, 8, -22), at(28, 26, -22)},
               {at(22, -38, -32), at(24, -14, -36), at(22, 10, -35), at(18, 30, -32)}},
              6);
    }
    void lock(float side, const Guides& places, int locks) const {
        // Works on a copy, because the points change in place: pressed flat below headgear, then
        // mirrored by side and laid around the skull.
        Guides guides = places;
        for (std::vector<Point>& guide : guides) {
            for (Point& p : guide) {
                p = under(p);
                p = skull.around(side * p.x, p.y, 5);
            }
        }
        tress(brush, *looks.hairInk, guides, locks);
    }
};

}  // namespace

// This and the next three each draw one layer and keep nothing afterwards, so the caller settles
// by the order of calls what covers what.
void hairBehind(Brush& brush, const Looks& looks, const Skull& skull) {
    Hairdresser{brush, looks, skull}.behind();
}
void hairInFront(Brush& brush, const Looks& looks, const Skull& skull) {
    Hairdresser{brush, looks, skull}.inFront();
}
void beard(Brush& brush, const Looks& looks, const Skull& skull) {
    Hairdresser{brush, looks, skull}.beard();
}
void moustache(Brush& brush, const Looks& looks, const Skull& skull) {
    Hairdresser{brush, looks, skull}.moustache();
}

}  // namespace figure
