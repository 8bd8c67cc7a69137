/*
 * Paints one face from its looks and from a skull that supplies measurements and may be turned. A
 * portrait lives for a single call and picks a reduced drawing for small pictures or a full one,
 * in which skin comes first and the features are laid over it, so the order of calls decides what
 * covers what. Places are given in units of the face, with the middle line at zero and y growing
 * downwards, and the skull turns them into points of the picture. Heights of nose and mouth come
 * from shared helpers, so the parts around them move along.
 */
#include "sandbox/painter/figures/Parts.h"

using namespace ink;

namespace figure {

namespace {

using enum Looks::Mood;
using Age = Looks::Age;

constexpr uint32_t kLash = 0x24130c;

/// Paints the features of one face, on a skull that may be turned.
struct Portrait {
    // These are references, so brush, looks and skull have to outlive the portrait. The members
    // below are filled in the order they stand: f needs skull, and shade needs looks, so neither
    // may move above what it reads.
    Brush& brush;
    const Looks& looks;
    const Skull& skull;
    const Features& f = skull.features();
    uint32_t shade = shadeOf(*looks.skin);

    void paint() {
        constexpr float kSmall = 0.5f;
        // Below this size ears, wrinkles and soft shadows are left out, and the few shapes that
        // remain are drawn coarser.
        if (brush.pixels() < kSmall) return paintSmall();
        // Only the near ear is seen.
        const float near = skull.turn() > 0 ? -1.0f : 1.0f;
        skin();
        ear(near);
        withinFace([&] { lines(); });
        eye(near);
        // The far eye may reach past the outline of a turned head, so it is cut off there. The
        // near one needs no such cut.
        withinFace([&] { eye(-near); });
        beard(brush, looks, skull);
        mouth();
        // The moustache goes over the finished lips, and the nose follows so that its lower edge
        // and nostril stay in front of the hair.
        moustache(brush, looks, skull);
        nose();
        brow(near);
        withinFace([&] { brow(-near); });
        // This comes after eyes, nose and mouth because a patch or a mask has to cover what was
        // painted there.
        mark();
        if (looks.mood == Beaten) scratches();
        if (looks.mood == Fierce) frown();
    }

    /// What is still seen of a face that is hardly larger than an eye of others.
    void paintSmall() const {
        const Ink& skin = *looks.skin;
        const std::vector<Point> outline = skull.outline();
        brush.curve(outline).fillAlong({24, 4}, skin.light, {76, 88}, mixed(skin.light, skin.middle, 0.8f));
        // The outline is still the current shape here, which is what keeps the shadow from
        // spilling over the edge of the face.
        brush.inside([&] { farSide(0).fill(shade, looks.isWoman() ? 0.4f : 0.55f); });
        brush.curve(outline).rim(edge(), 3.4f);
        const float far = skull.turn() > 0 ? 1.0f : -1.0f;
        const Lids open = lids();
        for (const float side : {-1.0f, 1.0f}) {
            const Point at = on(side * 17, -0.4f);
            // The eye on the far side is narrower, 6 against 8, which stands in for the turn of
            // the head at this size.
            const float wide = side == far ? 6.0f : 8.0f;
            brush.ellipse(at, wide, 2.4f + open.middle * 0.6f).fill(0xfdf6ea);
            // Both irises move 1.6 towards the far side, the way the face points. With a turn of
            // exactly 0, far is -1, so they move to the left.
            brush.ellipse(at + Point{far * 1.6f, 0.4f}, wide * 0.52f, 2.2f + open.middle * 0.5f)
                .fill(mixed(iris(), 0x100804, 0.72f));
            brush
                .sweep({at + Point{-wide - 1, 0.6f}, at + Point{0, -1.8f - open.middle * 0.7f},
                        at + Point{wide + 1, 0.6f}},
                       3)
                .fill(kLash);
        }
        beard(brush, looks, skull);
        mouth();
        moustache(brush, looks, skull);
        const float end = noseEnd();
        brush
            .sweep(
                {on(far * 3, -4, 1), on(far * 2.4f, end - 7, 8), on(far * 3, end - 2, 9), on(-far * 3, end + 1.6f, 4)},
                3, 0.2f)
            .fill(mixed(shade, edge(), 0.5f), 0.85f);
        for (const float side : {-1.0f, 1.0f}) brow(side);
        if (looks.mark != Looks::Mark::Freckles) mark();
    }

    /// The far side of a face that is turned aside hides what lies beyond its edge.
    void withinFace(const std::function<void()>& part) const { brush.curve(skull.outline()).inside(part); }

    // Only the nose gives a value for over, since it is the one feature here that stands out from
    // the face.
    Point on(float x, float y, float over = 0) const { return skull.on(x, y, over); }
    std::vector<Point> line(std::initializer_list<Point> places) const {
        std::vector<Point> points;
        for (const Point& p : places) points.push_back(on(p.x, p.y));
        return points;
    }
    // Returns the brush with the new shape set, so that a caller can go on with a fill, a rim or a
    // shade.
    Brush& patch(std::initializer_list<Point> places) const { return brush.curve(line(places)); }
    /// A round patch of the face.
    Brush& spot(float x, float y, float across, float up) const {
        // With 0.7, close to the cosine of 45 degrees, the slanting points lie nearly on the
        // ellipse through the other four. For 9 across and 6 up they are 6.3 and 4.2 away from the
        // middle.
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
    // A nose longer by 1 ends 1 lower but moves the mouth down by just 0.4, so the upper lip gets
    // 0.6 shorter. A longer chin lowers the mouth by less than half of its own growth.
    float mouthAt() const { return 31 + low() + f.noseLength * 0.4f; }

    /// Around the face and all that stands out of it.
    uint32_t edge() const { return mixed(looks.skin->dark, 0x2a0e08, looks.isWoman() ? 0.3f : 0.5f); }

    void skin() const {
        const Ink& skin = *looks.skin;
        const std::vector<Point> outline = skull.outline();
        const bool isWoman = looks.isWoman();
        // The line around it swells where no light falls.
        std::vector<Point> below = outline;
        // This copy is shifted to the right and down and drawn first. The skin then covers most of
        // its line, and what is left shows as a thicker edge at the lower right.
        for (Point& point : below) point += Point{0.7f, 0.9f};
        brush.curve(below).rim(edge(), isWoman ? 1.4f : 1.8f);
        brush.curve(outline);
        relief(brush, looks, skull);
        brush.inside([&] { brush.soft(1.6f, [&] { smallShades(); }); });
        // The outline is drawn once more at the end, because the skin and its shadows have been
        // painted over the inner half of the first line.
        brush.curve(outline).line(mixed(skin.dark, 0x5a2018, 0.4f), 0.9f, 0.7f);
    }

    /// What no light reaches, and so much more.
    Brush& farSide(float more) const {
        // The border of the shadow moves against the turn: at a turn of 0.5 it shifts by -12, so a
        // point at 27 comes to 15. A larger value of more pushes it further to the left and widens
        // the shadow.
        const float aside = -1 - 22 * skull.turn() - more;
        // With a turn of -0.5 the shift is +10 and 27 would become 37, beyond the side of the
        // face, so the value stops at 33. The last three points of the shape are plain picture
        // points far outside, so the caller must clip the shape to the face.
        const auto far = [&](float x, float y) { return on(std::min(x + aside, 33.0f), y); };
        return brush.curve({skull.edge(1, -50),
                            far(27, -44),
                            far(29, -26),
                            far(26, -14),
                            far(31, -8),
                            far(25, -1),
                            far(33, 8),
                            far(26, 17),
                            far(20, 25),
                            far(21, 33),
                            far(15, 39 + low()),
                            far(4, 45 + f.chin),
                            on(-14, 46 + f.chin),
                            {20, 112},
                            {112, 112},
                            {112, 0}});
    }

    /// Below hair, brows, nose and lips.
    void smallShades() const {
        const float end = noseEnd();
        // Only a bald head with nothing on it casts no shadow on the brow; either hair or headgear
        // is enough for one.
        if (looks.hair != Looks::Hair::Bald || looks.headgear != Looks::Headgear::Bare)
            patch({{-40, -50}, {-36, -14}, {-20, -20}, {-8, -25}, {4, -23}, {20, -21}, {36, -12}, {40, -50}})
                .fill(shade, 0.5f);
        // What the nose casts on the upper lip.
        patch({{-3, end + 1}, {8, end}, {10, end + 3}, {6, end + 6}, {1, end + 5}})
            .fill(shade, looks.isWoman() ? 0.3f : 0.5f);
    }

    void ear(float side) const {
        // A hood covers the ears, so none is drawn.
        if (looks.headgear == Looks::Headgear::Hood) return;
        // It lies along the side of the head, so that one which is turned aside shows all of it.
        const auto at = [&](float x, float y) {
            // Going from 33 to 43 across the ear moves a point only 3 further aside, from 34 to
            // 37, but takes the third value from 15 down to -3. The ear therefore runs mainly
            // backwards along the head.
            return skull.at(side * (34 + (x - 33) * 0.3f), y, 15 - (x - 33) * 1.8f);
        };
        brush.curve({at(33, -6), at(38, -10), at(43.5f, -7), at(43, 4), at(39, 12), at(35, 18), at(32, 14)})
            .fillAlong(at(33, -8), mixed(looks.skin->light, looks.skin->middle, 0.3f), at(40, 18),
                       mixed(looks.skin->middle, shade, 0.5f));
        brush.bend({at(33, -4), at(38, -10), at(43.5f, -7), at(43, 4), at(39, 12), at(35.4f, 17.6f)}).rim(edge(), 2);
        brush.sweep({at(34.6f, -3), at(39.6f, -6), at(40, 2), at(36, 9)}, 2.2f).fill(shade, 0.9f);
    }

    // The young have no lines at all. Others get the fold from nose to mouth, and the old also get
    // wrinkles around the eyes, below the mouth corners, between the brows and across the
    // forehead.
    void lines() const {
        if (looks.age == Age::Young) return;
        const bool isOld = looks.age == Age::Old;
        const float end = noseEnd();
        const uint32_t dark = mixed(shade, looks.skin->dark, 0.55f);
        const float part = isOld ? 0.62f : looks.isWoman() ? 0.25f : 0.45f;
        brush.soft(0.7f, [&] {
            // All the folds are gathered and filled at once, so the half transparent colour
            // doesn't grow darker where two of them meet.
            brush
                .gather([&] {
                    for (const float side : {-1.0f, 1.0f}) {
                        const auto fold = [&](std::initializer_list<Point> places, float thick) {
                            std::vector<Point> points;
                            for (const Point& p : places) points.push_back(on(side * p.x, p.y));
                            brush.sweep(points, thick);
                        };
                        // Its ends hang on noseEnd() and mouthAt(), so the fold still joins nose
                        // and mouth when a face has a longer nose or chin.
                        fold({{7.4f, end - 3}, {12, end + 3}, {15.4f, mouthAt() - 1}, {15, mouthAt() + 4}}, 1.5f);
                        if (!isOld) continue;
                        fold({{10, 5.4f}, {17, 8}, {25, 6}}, 1.3f);
                        fold({{12, 8.6f}, {18, 11}, {24, 9.6f}}, 1.1f);
                        fold({{27.6f, -1}, {30, -3}, {32, -4}}, 1.1f);
                        fold({{27.6f, 1.4f}, {30.4f, 2}, {32.4f, 2}}, 1.1f);
                        fold({{12, mouthAt() + 6}, {16, mouthAt() + 9}, {20, mouthAt() + 8}}, 1.1f);
                        fold({{3, -8}, {2.4f, -12}, {3.4f, -16}}, 1.1f);
                    }
                    if (isOld)
                        for (const float y : {-20.0f, -25.0f})
                            brush.sweep(line({{-18, y + 1}, {-6, y - 1}, {6, y - 0.6f}, {17, y + 1.4f}}), 1.3f);
                })
                .fill(dark, part);
        });
    }

    /// Above the nose, where the brows meet.
    void frown() const {
        for (const float side : {-1.0f, 1.0f})
            brush.sweep({on(side * 2, -8), on(side * 3.4f, -13), on(side * 2.6f, -18)}, 1.6f).fill(shade, 0.9f);
    }

    /// What a lost fight left on his cheek and his brow.
    void scratches() const {
        const float near = skull.turn() > 0 ? -1.0f : 1.0f;
        brush.soft(1.6f, [&] { spot(near * 19, 14, 9, 6).fill(0x5a3a34, 0.35f); });
        // The first two cuts lie on the cheek and the third on the brow. They are written for the
        // right half and mirrored by near.
        for (const auto& [from, to] : {std::pair{Point{12, 9}, Point{24, 17}},
                                       {Point{14, 14}, Point{23, 21}},
                                       {Point{9, -24}, Point{15, -15}}}) {
            // The middle point is lowered by 0.8 to give the cut a slight bend: between (12, 9)
            // and (24, 17) it lies at (18, 13.8).
            const std::vector cut{on(near * from.x, from.y), on(near * (from.x + to.x) / 2, (from.y + to.y) / 2 + 0.8f),
                                  on(near * to.x, to.y)};
            // The pale stroke goes first and is wider, 3 against 1.8, so about 0.6 of it stays in
            // sight on both sides of the red.
            brush.sweep(cut, 3).fill(0xe08a78, 0.7f);
            brush.sweep(cut, 1.8f).fill(0x9c1c18, 0.95f);
        }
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
                // Short strokes across the scar. Only their middle is mirrored by near, so they
                // lean the same way on either half of the face.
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
                // The strap is drawn before the patch, which then hides the part that runs across
                // the eye.
                brush.bend(line({{near * -35, -19}, {near * -8, -13}, {near * 10, -8}, {near * 34, 4}}))
                    .line(kCoal.dark, 2.6f)
                    .line(0x4a4a52, 0.7f, 0.6f);
                // It has to hide the eye that is already painted: at size 1 that one reaches from
                // 8.5 to 25.5 aside, and the patch from 7 to 28.6.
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
                // A mask takes its colours from looks.metal, so this pointer must be set whenever
                // the mark is a mask.
                const Ink& cloth = *looks.metal;
                // The cloth hides nose, mouth and any beard within it, all painted before. Its
                // lower edge moves with the chin, so that a long one doesn't stick out.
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
            // Three strokes lie below each eye. The further out one starts, the higher it ends: at
            // 19.8, 19.2 and 18.6 for 12, 18 and 24.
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

    /// Whether one side of the face does more than the other.
    bool isCrooked() const { return looks.mood == Smirk || looks.mood == Grin; }

    /// How far each part of the lids is open.
    struct Lids {
        // The first three say how far the upper lid rises above the line between the corners of
        // the eye, and the last how far the lower lid hangs beneath it.
        float inner;
        float middle;
        float outer;
        float below;
    };
    Lids lids() const {
        // The values are for eyes of ordinary size and are scaled further down. Moods that aren't
        // named, such as Calm, take the last set.
        const Lids moods = looks.mood == Laugh                          ? Lids{1.5f, 3.4f, 2.6f, 1.2f}
                           : looks.mood == Smile                        ? Lids{2.2f, 4.2f, 3.4f, 2.3f}
                           : looks.mood == Worried                      ? Lids{3.5f, 5, 3.3f, 3.5f}
                           : looks.mood == Fierce || looks.mood == Firm ? Lids{0.9f, 3.1f, 3.4f, 2.7f}
                           : looks.mood == Speaking                     ? Lids{1.6f, 3.9f, 3.7f, 2.7f}
                           : looks.mood == Beaten                       ? Lids{0.4f, 1, 0.4f, 2.9f}
                           : looks.mood == Smirk                        ? Lids{2, 4, 3.3f, 2.4f}
                           : looks.mood == Grin                         ? Lids{1.9f, 4.1f, 3.4f, 2.1f}
                           : looks.mood == Proud                        ? Lids{1.2f, 2.7f, 2.2f, 2.8f}
                                                                        : Lids{2.2f, 4.2f, 3.4f, 3};
        // Heavy lids lower just the upper edge, while age narrows both. A calm young face with
        // eyes of 1 and lids of 0.5 has open = 1.36 and above = 1.088, so the middle rises 4.57
        // and the lower lid hangs 4.08.
        const float open = 1.36f * f.eyes * (looks.age == Age::Old ? 0.84f : 1);
        const float above = open * (1 - 0.4f * f.lids);
        return {moods.inner * above, moods.middle * above, moods.outer * above, moods.below * open};
    }

    uint32_t iris() const {
        // Inks are compared by address and not by colour, so a copy of one of them would not be
        // recognised. Skin comes before hair: brown or black skin gives brown eyes even with blond
        // hair.
        if (looks.skin == &kBrown || looks.skin == &kBlack || looks.hairInk == &kCoal) return 0x7a4a20;
        if (looks.hairInk == &kRed) return 0x4f9a58;
        if (looks.hairInk == &kWood) return 0x8a6a2c;
        return looks.hairInk == &kBlond ? 0x3f8fd0 : 0x6f93ad;
    }

    void eye(float side) const {
        const float wide = 17 * f.eyes;
        const auto [inner, middle, outer, below] = lids();
        const auto at = [&](float share, float y) {
            // A share of 0 is the inner corner and 1 the outer one. With eyes of size 1 they lie
            // 8.5 and 25.5 from the middle line, and larger eyes grow both ways around 17. A
            // positive slant lifts the outer corner and leaves the inner one where it is.
            return on(side * (17 + wide * (share - 0.5f)), y - f.slant * share);
        };
        const auto shape = [&]() -> Brush& {
            // Both corners are listed twice, which holds the smooth curve close to them so that
            // they stay pointed. The upper lid comes first and the lower one leads back.
            return brush.curve({at(0, 1.7f), at(0, 1.7f), at(0.2f, -inner), at(0.48f, -middle), at(0.78f, -outer),
                                at(1, -0.8f), at(1, -0.8f), at(0.78f, below * 0.72f), at(0.46f, below),
                                at(0.18f, below * 0.8f)});
        };
        const bool isWoman = looks.isWoman();
        const uint32_t crease = mixed(shade, looks.skin->dark, 0.6f);
        shape().fillAlong(at(0, -middle), 0xd8c6be, at(0, below), 0xf6eee6);
        // The iris is larger than the opening, so the lids must cut it. On a calm young face with
        // eyes of 1 and no slant it reaches down to 4.7, but the lower lid hangs only 4.08.
        brush.inside([&] {
            // They look at us, or past us where the head is turned aside.
            const float glance = looks.pose != Looks::Pose::Aside ? -skull.turn() * 6 : 0.0f;
            const float sinks = looks.mood == Beaten ? 2.6f : 0.0f;
            // The glance moves both pupils by the same amount against the turn. At 0.5 it is -3,
            // so they lie at -19.8 and 13.8 instead of 16.8 on either side. Beaten eyes look down
            // by 2.6.
            const Point pupil = on(side * 16.8f + glance, sinks - 0.6f - f.slant * 0.5f);
            // The iris of the far eye is smaller, but not before the turn exceeds 0.1, so that a
            // face seen almost from the front has two equal eyes.
            const float radius = (side * skull.turn() > 0.1f ? 4.7f : 5.3f) * f.eyes;
            const uint32_t color = iris();
            // Its inner corner is red, and light shines through the iris from the side opposite the glint.
            brush.circle(at(0, 0.6f), 3.4f).fill(0xd07868, 0.5f);
            brush.circle(pupil, radius).fill(mixed(color, 0x100804, 0.72f));
            brush.circle(pupil, radius * 0.86f).fill(mixed(color, 0x100804, 0.2f));
            // The disc drawn just before is the current shape, and it keeps this glow, which lies
            // off its middle, from running into the dark ring around the iris.
            brush.inside([&] {
                brush.circle(pupil + Point{radius * 0.26f, radius * 0.42f}, radius * 0.82f)
                    .fillOut(mixed(color, 0xfff4c8, 0.62f), color, 1, 0);
            });
            brush.circle(pupil + Point{0, radius * 0.06f}, radius * 0.42f).fill(0x0c0604);
            // The lid's shadow.
            brush
                .sweep({at(-0.05f, 0.2f), at(0.2f, 0.6f - inner), at(0.48f, 0.5f - middle), at(0.8f, 0.6f - outer),
                        at(1.05f, -0.4f)},
                       4.2f, 0.6f)
                .fill(0x2a1218, 0.55f);
            // The glints come after the shadow of the lid, which would dull them otherwise.
            brush.circle(pupil + Point{-radius * 0.36f, -radius * 0.34f}, radius * 0.29f).fill(0xffffff, 0.98f);
            brush.circle(pupil + Point{radius * 0.42f, radius * 0.44f}, radius * 0.13f).fill(0xffffff, 0.6f);
        });
        // The upper lid shines above its lashes, up to a crease.
        const float fold = looks.age == Age::Old ? 1.0f : 1.8f;
        // The lid of the left eye shines more strongly, 0.55 against 0.35, as it is nearer to the
        // light.
        brush
            .sweep(
                {at(0.06f, -inner - 0.2f), at(0.3f, -middle - 1.3f), at(0.62f, -middle - 1.5f), at(1, -outer - 0.4f)},
                2.2f)
            .fill(mixed(looks.skin->light, 0xffffff, 0.2f), side < 0 ? 0.55f : 0.35f);
        // The value of fold says how far the crease lies above the lid. It is smaller in the old,
        // so the crease sinks towards the lashes.
        brush
            .sweep({at(0.02f, -inner - 0.6f), at(0.28f, -middle - fold), at(0.62f, -middle - fold - 0.6f),
                    at(1.06f, -outer - 0.6f)},
                   1.3f)
            .fill(crease, isWoman ? 0.55f : 0.4f);
        // Lashes are strongest at the outer end; a man's hardly show.
        brush
            .sweep({isWoman ? at(1.1f, -2.2f) : at(1.04f, -0.2f), at(0.8f, -outer - 0.3f), at(0.48f, -middle - 0.2f),
                    at(0.2f, -inner), at(0.04f, 0.8f)},
                   isWoman ? 3 : 2.8f, 0.35f)
            .fill(isWoman ? kLash : mixed(kLash, looks.skin->dark, 0.2f));
        brush.sweep({at(0.3f, below * 0.95f), at(0.6f, below + 0.2f), at(0.84f, below * 0.7f), at(1.02f, -0.4f)}, 0.9f)
            .fill(looks.skin->dark, 0.5f);
    }

    void brow(float side) const {
        struct Arch {
            float inner;
            float peak;
            float outer;
        };
        // Smaller numbers are higher. When the mood is crooked the right brow peaks at -15.6 and
        // the left at -13.6; the test with side has to come before the one without it, or both
        // would get the lower arch.
        const Arch arch = looks.mood == Firm        ? Arch{-8.2f, -12, -9.6f}
                          : looks.mood == Fierce    ? Arch{-4.4f, -11.6f, -12.4f}
                          : looks.mood == Worried   ? Arch{-15, -13.6f, -8.4f}
                          : looks.mood == Speaking  ? Arch{-10, -14.2f, -10.4f}
                          : looks.mood == Beaten    ? Arch{-14.4f, -12.4f, -7}
                          : looks.mood == Proud     ? Arch{-11, -15.4f, -10.4f}
                          : isCrooked() && side > 0 ? Arch{-11.6f, -15.6f, -10.6f}
                          : isCrooked()             ? Arch{-10.4f, -13.6f, -9.6f}
                          : looks.mood == Calm      ? Arch{-10.4f, -13.4f, -9.4f}
                                                    : Arch{-11.6f, -15, -10};
        const bool isGrey = looks.age == Age::Old;
        const float thick = (looks.isWoman() ? 4.8f : 4.6f) * f.brows;
        // They keep clear of eyes that are large.
        const float up = 7 * (f.eyes - 1);
        // Eyes of size 1.2 push the whole brow up by 1.4, while the slant acts more the further
        // out a point lies: a slant of 3 lifts the outer end, at 29.4, by 1.96.
        const auto at = [&](float x, float y) { return on(side * x, y - up - f.slant * x / 45); };
        const std::vector hairs{at(6.4f, arch.inner + 0.4f), at(12, (arch.inner + arch.peak) / 2 - 0.5f),
                                at(20, arch.peak), at(25.5f, (arch.peak + arch.outer) / 2 - 0.7f),
                                at(29.4f, arch.outer)};
        const uint32_t color = isGrey
                                   ? mixed(looks.hairInk->dark, looks.hairInk->middle, 0.35f)
                                   : mixed(looks.hairInk->dark, looks.hairInk->middle, looks.isWoman() ? 0.12f : 0.05f);
        // Single hairs would be lost at this size, so one full stroke has to do.
        if (brush.pixels() < 1.5f) {
            brush.sweep(hairs, thick, 0.7f).fill(color);
            return;
        }
        brush.soft(0.5f, [&] { brush.sweep(hairs, thick, 0.7f).fill(color, 0.72f); });
        // Single hairs stand up at the inner end and lie down towards the outer one.
        brush
            .gather([&] {
                constexpr int kHairs = 15;
                for (int i = 0; i < kHairs; ++i) {
                    const float share = static_cast<float>(i) / kHairs;
                    // Runs along the five points of the brow: the whole part picks a stretch and
                    // the rest says how far along it the root lies. The last hair has 14 / 15 *
                    // 3.6 = 3.36, so before is at most 3 and before + 1 still exists. With more
                    // points or another factor this has to stay true.
                    const float place = share * 3.6f;
                    const auto before = static_cast<size_t>(place);
                    const Point root =
                        hairs[before] + (hairs[before + 1] - hairs[before]) * (place - std::floor(place));
                    // A direction of length 1. Neighbouring points of the brow must differ, or
                    // this would divide by zero.
                    const Point way =
                        (hairs[before + 1] - hairs[before]) / (hairs[before + 1] - hairs[before]).length();
                    // With a thickness of 4.6 the tips rise by 1.93 at the inner end and by 0.39
                    // at the last hair, while the hairs grow longer, from 2.4 to 5.2 along the
                    // brow.
                    const float up = thick * (0.42f - 0.36f * share);
                    const Point tip = root + way * (2.4f + 3 * share) + Point{0, -up};
                    brush.sweep({root + Point{0, thick * 0.3f}, (root + tip) / 2 + Point{0, 0.5f}, tip}, 1.1f, 0.5f);
                }
            })
            .fill(mixed(color, 0x100604, 0.3f), 0.85f);
    }

    /// Its shape is the light's; what is drawn are the nostrils, and where it stands before the far cheek.
    void nose() const {
        const float end = noseEnd();
        const bool isWoman = looks.isWoman();
        // A breadth of 1 puts the wing at 7.5 from the middle line. It is drawn on the near side
        // only, since the far one is left to the line of the ridge.
        const float wing = 6.6f + f.noseBreadth * 0.9f;
        // How far the nose stands out. A man's grows with its length, to 11 for a length of 2, but
        // a short nose is not flattened below 10. A woman's is 6.4 at any length.
        const float high = isWoman ? 6.4f : 10.0f + std::max(f.noseLength, 0.0f) * 0.5f;
        const float far = skull.turn() > 0 ? 1.0f : -1.0f;
        const float round = 2.8f + f.noseBreadth * 0.4f;
        const uint32_t dark = mixed(shade, edge(), 0.6f);
        brush.soft(0.6f, [&] {
            brush
                .sweep({on(far * 2.4f, 6, high * 0.7f), on(far * round, end - 6, high),
                        on(far * (round + 0.6f), end - 2.4f, high), on(far * 1.6f, end + 1.4f, high * 0.7f)},
                       1.5f)
                .fill(dark, isWoman ? 0.45f : 0.7f);
            brush
                .sweep({on(-far * (wing - 1.6f), end - 5, 2), on(-far * (wing + 0.4f), end - 1.6f, 1.4f),
                        on(-far * (wing - 2), end + 1.4f, 2)},
                       1.6f)
                .fill(dark, isWoman ? 0.4f : 0.65f);
            // The glint lies to the left of the middle whichever way the head turns, because it
            // belongs to the light and not to the near side.
            brush.ellipse(on(-1.8f, end - 4.6f, high), 1.5f, 1.7f).fill(0xffffff, isWoman ? 0.4f : 0.7f);
        });
        // The near nostril.
        brush
            .sweep({on(-far * 1.4f, end + 1.4f, high * 0.5f), on(-far * 3.2f, end - 0.2f, high * 0.4f),
                    on(-far * (wing - 1.6f), end + 0.9f, 2)},
                   isWoman ? 1.8f : 2.4f)
            .fill(mixed(dark, 0x300808, 0.6f), isWoman ? 0.7f : 0.9f);
    }

    void mouth() const {
        /// By how much a mouth is wider and its corners are higher than others, and how far it is open.
        struct Shape {
            float wide = 1;
            float corners = 0;
            float open = 0;
        };
        const Shape shape = looks.mood == Smile      ? Shape{1.26f, 5.6f}
                            : looks.mood == Smirk    ? Shape{1.16f, 5}
                            : looks.mood == Calm     ? Shape{1, 1.5f}
                            : looks.mood == Grin     ? Shape{1.3f, 6.4f, 5.4f}
                            : looks.mood == Proud    ? Shape{1.04f, 0.4f}
                            : looks.mood == Worried  ? Shape{0.84f, -1.6f, 2}
                            : looks.mood == Beaten   ? Shape{0.92f, -3.6f}
                            : looks.mood == Speaking ? Shape{1.14f, 4.6f, 4.6f}
                            : looks.mood == Laugh    ? Shape{1.24f, 4.4f, 6.4f}
                            : looks.mood == Fierce   ? Shape{1.16f, -2.4f, 10.5f}
                                                     : Shape{0.98f, -0.5f};
        // A wide open mouth starts higher, so that it doesn't all open towards the chin: 4 for
        // Fierce with its 10.5, 1.5 for Grin, Speaking and Laugh. Worried, open by 2, stays in
        // place.
        const float y = mouthAt() - (shape.open > 8 ? 4.0f : shape.open > 4 ? 1.5f : 0.0f);
        const float half = (looks.isWoman() ? 10.2f : 11.8f) * f.mouth * shape.wide;
        const float full = f.lips * (looks.isWoman() ? 1.1f : 0.6f) * (looks.mood == Firm ? 0.85f : 1.0f);
        const auto at = [&](float share, float down) {
            // The square leaves the middle where it is and lifts mainly the ends: with corners of
            // 5.6, a share of 0.5 rises 1.4 and a share of 1 the full 5.6. Crooked moods lift the
            // left half less, so a smirk rises 5 on the right and 2 on the left.
            const float rise = shape.corners * share * share * (isCrooked() && share < 0 ? 0.4f : 1.0f);
            return on(half * share, y + down - rise);
        };
        // A man's lips are hardly redder than his skin.
        const float red = looks.isWoman() ? 1.0f : 0.45f;
        const uint32_t lips =
            looks.isWoman() ? mixed(looks.skin->middle, 0xc8424c, 0.55f) : mixed(looks.skin->middle, 0xa8483c, 0.26f);
        const float open = shape.open;
        // How far the lower lip hangs: a mouth that shouts is squarer than one that laughs.
        const auto below = [&](float share, float more) {
            // At a share of 0.6 a shout still hangs 0.784 of its depth and a laugh 0.64. A grin
            // has 0.64 there but only 0.064 at -0.6, so it opens to the right. The cube needs the
            // absolute value, or the left half would hang deeper than the middle.
            const float round = looks.mood == Fierce ? 1 - std::pow(std::abs(share), 3.0f)
                                : looks.mood == Grin ? (1 - share * share) * (0.55f + 0.75f * share)
                                                     : 1 - share * share;
            return at(share, open * round + more);
        };
        brush
            .curve({at(-1.02f, 0.3f), at(-1.02f, 0.3f), at(-0.55f, -2 * full), at(-0.2f, -3.5f * full),
                    at(0, -2.6f * full), at(0.2f, -3.5f * full), at(0.55f, -2 * full), at(1.02f, 0.3f), at(1.02f, 0.3f),
                    at(0.5f, 1), at(0, 0.8f), at(-0.5f, 1)})
            .fillDown(mixed(lips, 0x6a1a20, 0.1f * red), mixed(lips, 0x5a1218, 0.36f * red));
        // The lower lip hangs from below(), so it sinks with the jaw and leaves a gap under the
        // upper lip, which the dark of the mouth fills later.
        brush
            .curve({at(-0.98f, 0.2f), at(-0.98f, 0.2f), below(-0.6f, 0.3f), below(0, 0.2f), below(0.6f, 0.3f),
                    at(0.98f, 0.2f), at(0.98f, 0.2f), below(0.6f, 3.4f * full), below(0, 4.9f * full),
                    below(-0.6f, 3.4f * full)})
            .fillDown(lips, mixed(lips, 0x7a2020, 0.2f * red));
        brush.sweep({below(-0.5f, 2 * full), below(-0.14f, 2.5f * full), below(0.24f, 2.4f * full)}, 1.5f * full)
            .fill(0xffffff, looks.isWoman() ? 0.45f : 0.12f);
        // The opening is painted over both lips and overlaps their inner edges a little, so no
        // skin shows between them.
        if (open > 0) {
            brush
                .curve({at(-0.96f, 0.3f), at(-0.96f, 0.3f), at(-0.5f, -0.5f), at(0, -0.1f), at(0.5f, -0.5f),
                        at(0.96f, 0.3f), at(0.96f, 0.3f), below(0.6f, 0.4f), below(0, 0.4f), below(-0.6f, 0.4f)})
                .fill(0x40100f);
            // Tongue and teeth need room: a worried mouth, open by 2, stays dark. They are kept
            // within the opening, so the teeth may start above its upper edge and are cut off
            // there.
            if (open > 4) {
                brush.inside([&] {
                    brush.ellipse(at(0.04f, open + 0.6f), half * 0.52f, 3.2f).fill(0xc4524e);
                    const float teeth = looks.mood == Laugh ? 3.4f : 2.7f;
                    brush
                        .curve({at(-0.86f, -2), at(-0.4f, -2.4f), at(0.4f, -2.4f), at(0.86f, -2),
                                at(0.74f, teeth * 0.6f), at(0.36f, teeth), at(0, teeth * 1.06f), at(-0.36f, teeth),
                                at(-0.74f, teeth * 0.6f)})
                        .fillAlong(at(-0.8f, 0), 0xfffaf2, at(0.9f, 0), 0xd9c8b8);
                });
            }
        } else {
            // The line of a closed mouth reaches slightly past the lips, to 1.08 against their
            // 1.02, so its ends show as corners.
            brush.sweep({at(-1.08f, 0), at(-0.5f, 0.9f), at(0, 0.5f), at(0.5f, 0.9f), at(1.08f, 0)}, 1.5f)
                .fill(looks.isWoman() ? 0x7a2428 : 0x5a2018);
        }
        // The cheeks give way to its corners.
        for (const float side : {-1.0f, 1.0f})
            brush.sweep({at(side * 1.1f, -1.4f), at(side * 1.17f, 0.2f), at(side * 1.1f, 1.8f)}, 1.6f)
                .fill(shade, looks.isWoman()     ? 0.2f
                             : shape.corners > 2 ? 0.5f
                                                 : 0.35f);
    }
};

}  // namespace

// Takes about 38 parts of the middle tone, 43 of the dark one and 19 of a red, since 0.62 is split
// 0.7 to 0.3. The red keeps shaded skin warm.
uint32_t shadeOf(const Ink& skin) {
    return mixed(skin.middle, mixed(skin.dark, 0xa03020, 0.3f), 0.62f);
}

// The portrait lives just for this statement, so its references can't outlast the arguments. Both
// looks.skin and looks.hairInk must be set, as they are read without a check.
void face(Brush& brush, const Looks& looks, const Skull& skull) {
    Portrait{brush, looks, skull}.paint();
}

}  // namespace figure
