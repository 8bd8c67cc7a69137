/*
 * Paints the pictures for letters, chat, lords, friends and ranking lists, and hands them out
 * through social() as rows of a table. A row ties a name to a painter, a size and, where the
 * painter wants them, an ink and a sign. The painter gets a brush and a subject: the subject's
 * number picks the lord, and its row holds that ink and sign. Many painters work out a rectangle
 * for `within`, which fits a drawing of 100 by 100 units into it, so one drawing serves several
 * sizes. Nothing is kept between pictures; within one, later paint covers earlier paint.
 */
#include <array>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Regalia.h"
#include "sandbox/painter/carving/Signs.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/Lords.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Grounds.h"
#include "sandbox/painter/places/Halls.h"

namespace table {

namespace {

/// A lord's face before his own banner.
void pennon(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { lords::withBanner(brush, subject.number); });
}

/// What no lord has written shows what it is about there.
void noticePennon(Brush& brush, const Subject& subject) {
    // The ink and the sign of the row are what tells one notice from another; the number isn't
    // used. The sign is handed on without a check, so a row with this painter has to name one.
    brush.within(brush.all(), [&] { lords::signWithBanner(brush, inkOf(subject, kNavy), subject.row.sign); });
}

/// A lord without his banner, down to his hips, with room for his elbows.
template <void (*kLord)(Brush&, int)>
void lordFigure(Brush& brush, const Subject& subject) {
    // The square is smaller than the picture and the lord reaches out of it below. At 284 by 338
    // it is 227 wide and starts at x 17 and y 7.5, so the lower edge of the picture cuts him at
    // 145.5 of his own units. A wider picture of the same height leaves his size alone and gives
    // more room at his sides.
    const float size = 0.672f * brush.height();
    brush.within({brush.width() / 2 - 0.55f * size, brush.height() - 1.455f * size, size, size},
                 [&] { kLord(brush, subject.number); });
}

// The frame belongs to the lord's own drawing, which gets the whole picture; no square is worked
// out here.
void framedLord(Brush& brush, const Subject& subject) {
    lords::framed(brush, subject.number);
}

/// On a small medallion, for a row of many.
void lordHead(Brush& brush, const Subject& subject) {
    const float half = brush.width() / 2;
    // The square is much larger than the medallion, so that the head alone fills it. At 60 by 60
    // it is 99 wide and starts at -29.4 and -31.4, which brings the point (60, 62) of the lord's
    // drawing to the middle of the circle. Whoever changes the size keeps the head in place, as
    // both offsets are fractions of it.
    const float size = 3.3f * half;
    const Point head{0.6f, 0.62f};
    const float radius = half - 3;
    brush.circle({half, half}, radius).fillDown(0x5c7cb8, 0x263c70).inside([&] {
        brush.within({half - head.x * size, half - head.y * size, size, size},
                     [&] { lords::alone(brush, subject.number); });
    });
    // The ring comes after the lord and covers the edge where he is cut off. Its wide dark line
    // goes first, so that a dark rim stays on both sides of the narrower gold.
    brush.circle({half, half}, radius).line(kGold.dark, 5).line(kGold.middle, 3);
}

/// Before a door, with room for his hat.
void lordCalling(Brush& brush, const Subject& subject) {
    // A square as wide as the picture stands on its lower edge. At 462 by 500 that leaves 38 above
    // it, into which the hat may reach.
    const float size = brush.width();
    brush.within({0, brush.height() - size, size, size}, [&] { lords::atDoor(brush, subject.number); });
}

/// Where lords are met, as far as it is seen behind one of them: out of focus, and so large.
void lordsPlace(Brush& brush, const Subject& subject) {
    struct View {
        void (*place)(Brush&);
        Point middle;
        // How many of the place's 100 units the picture shows from left to right; a smaller number
        // brings the place nearer.
        float across;
    };
    constexpr std::array<View, 6> views{{{hall::hearth, {20, 52}, 44},
                                         {behind::lane, {21, 46}, 39},
                                         {behind::road, {81, 96}, 38},
                                         {behind::library, {30, 96}, 54},
                                         {behind::lane, {17, 46}, 26},
                                         {behind::camp, {56, 106}, 44}}};
    // Numbers count from 1 and begin again after the last view, so 7 shows the same as 1.
    const View& view = views[static_cast<size_t>(subject.number - 1) % views.size()];
    const float w = brush.width();
    const float h = brush.height();
    // One unit of the place in units of the picture. The second view at a width of 300 gives 300 /
    // 39 = 7.7, and moving its middle to the middle of the picture shows the lane from 1.5 to 40.5
    // across. The height follows from the same scale, so nothing is stretched.
    const float unit = w / view.across;
    brush.soft(2.4f, [&] {
        brush.within({w / 2 - view.middle.x * unit, h / 2 - view.middle.y * unit, 100 * unit, 100 * unit},
                     [&] { view.place(brush); });
    });
}

/// What fills a page, 100 units wide.
template <void (*Place)(Brush&)>
void groundOf(Brush& brush, const Subject&) {
    // The square is as wide as the page, whatever its height. A page of 744 by 1200 goes on down
    // to unit 161 of the place, while the fireside at 720 by 454 ends at unit 63. A place for a
    // tall page therefore has to paint well below its first 100 units.
    brush.within({0, 0, brush.width(), brush.width()}, [&] { Place(brush); });
}

/// Out of focus, for long talks.
void calmCamp(Brush& brush, const Subject&) {
    // The camp reaches this far beyond the sides and the top, so that the blur finds more camp
    // there and not an empty margin. At a width of 744 the square becomes 768.
    constexpr float kBeyond = 12;
    const float size = brush.width() + 2 * kBeyond;
    brush.soft(5, [&] { brush.within({-kBeyond, -kBeyond, size, size}, [&] { behind::camp(brush); }); });
}

/// What a few lines of text stand on, before a place.
void label(Brush& brush, const Subject&) {
    // The box keeps 6 from the border, so that its blurred edge can fade before the picture ends.
    brush.soft(3, [&] { brush.box({6, 6, brush.width() - 12, brush.height() - 12}, 14).fill(kPaper.light, 0.9f); });
}

/// Whoever writes a letter sits before this window; from so far down on there is only his desk.
void writingRoom(Brush& brush, const Subject&) {
    // The height of the window and the width of the planks are fixed, and don't grow with the
    // picture. At a height of 1300 the seams lie at 516, 692, 868, 1044 and 1220.
    constexpr float kEdge = 340;
    constexpr float kPlank = 176;
    const float w = brush.width();
    const float h = brush.height();
    // So many hundredths of the study's width lie above its desk.
    constexpr float kDesk = 1.262f;
    // The study is cut off one unit below the edge of the desk, so that no gap can show between
    // the two. It is moved up until its own desk, at 1.262 widths, meets that edge: at 738 wide it
    // starts at y -591.
    brush.box({0, 0, w, kEdge + 1}).inside([&] {
        brush.within({0, kEdge - kDesk * w, w, w}, [&] { behind::library(brush); });
    });
    brush.box({0, kEdge, w, h - kEdge}).fillDown(0xb87840, 0x8a5228).lay(grain::wood(), 0.55f);
    for (float y = kEdge + kPlank; y < h; y += kPlank) {
        brush.box({0, y, w, 3}).fill(0x1c0c04, 0.6f);
        brush.box({0, y + 3, w, 2}).fill(0xffd9a0, 0.16f);
    }
    // Light falls through the window.
    brush.soft(12, [&] {
        brush.polygon({{0.4f * w, kEdge}, {0.88f * w, kEdge}, {0.7f * w, h}, {-0.1f * w, h}})
            .fillAlong({0, kEdge}, 0xffe6b0, {0, kEdge + 700}, 0xffe6b0, 0.26f, 0);
    });
    // The bright edge comes last, over the light on the desk, and covers the joint between room
    // and wood.
    brush.box({0, kEdge, w, 5}).fill(0xffd9a0, 0.55f);
}

/// Old paper with torn edges, nailed to a wall; a frame of ink for a face, and red swords above.
void poster(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    std::vector<Point> edge;
    constexpr std::array<float, 7> tears{0, 5, 1, 7, 3, 0, 4};
    size_t next = 0;
    // Takes the next depth from the list and starts over after the seventh. The count runs on from
    // side to side, so the four sides don't begin alike. The first points along the top are (12,
    // 10), (38, 15) and (64, 11).
    const auto tear = [&] { return tears[next++ % tears.size()]; };
    // The four loops go round clockwise: top, right, bottom, left. The order matters, because the
    // points become one polygon, which would cross itself if a side ran the other way.
    for (float x = 12; x < w - 12; x += 26) edge.push_back({x, 10 + tear()});
    for (float y = 12; y < h - 12; y += 30) edge.push_back({w - 10 - tear(), y});
    for (float x = w - 12; x > 12; x -= 24) edge.push_back({x, h - 10 - tear() * 1.6f});
    for (float y = h - 12; y > 12; y -= 28) edge.push_back({10 + tear(), y});
    brush.polygon(edge).shadow(9, 0.55f).fillDown(0xf6e2b0, 0xd9b678).lay(grain::parchment(), 0.3f).line(0x6a4320, 3);
    // The place for the face stays empty here. It begins at 0.12 of the height, which is 50 at
    // 416, while the swords reach down to 72; they are painted after the frame and so lie over its
    // upper edge.
    const Rect face{0.14f * w, 0.12f * h, 0.72f * w, 0.55f * h};
    brush.box(face).fillDown(0xc99a5c, 0x8d5c30).hollow(16, 0.35f);
    brush.box(face).line(0x4a2410, 5);
    brush.within({0.5f * w - 30, 12, 60, 60}, [&] { carving::swords(brush); });
    for (const Point nail : {Point{34, 34}, Point{w - 34, 34}}) {
        brush.circle(nail + Point{2, 4}, 9).fill(0, 0.35f);
        brush.circle(nail, 8).shade(kIron, 2);
    }
}

/// A friend's portrait in its golden frame, with a label of parchment.
void portraitFrame(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // The frame ends 8 above the lower border and not 6, which leaves more room for its shadow on
    // that side.
    const Rect all{6, 6, w - 12, h - 14};
    brush.box(all, 8).shadow(7, 0.55f).shade(kGold, 4);
    brush.box({all.x + 7, all.y + 7, all.width - 14, all.height - 14}, 5).line(kGold.dark, 2.5f, 0.8f);
    // The window ends at 0.63 of the height and the label starts at 0.655. At 346 that leaves
    // almost 9 of gold between them; change one fraction and the other has to follow.
    const Rect face{0.12f * w, 0.065f * h, 0.76f * w, 0.565f * h};
    brush.box(face).fillDown(0x7fb0dc, 0x35688e).fillOut(0xfff0c8, 0xfff0c8, 0.6f, 0).hollow(12, 0.35f);
    brush.box(face).line(kGold.dark, 5);
    const Rect label{0.055f * w, 0.655f * h, 0.89f * w, 0.3f * h};
    brush.box(label, 5).fillDown(0xfff4d6, 0xe8d0a0).line(0x6a4320, 3);
}

/// A message on the board of an alliance.
void pinnedNote(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box(brush.all()).fill(0x7c4a28).lay(grain::wood(), 0.6f);
    brush.box({0, h - 3, w, 3}).fill(0x160903, 0.7f);
    // The lower right corner is left out of the sheet, where it is folded over.
    brush.polygon({{12, 9}, {w - 14, 6}, {w - 10, h - 14}, {w - 44, h - 9}, {10, h - 11}})
        .shadow(6, 0.55f)
        .fillDown(0xfff4d2, 0xecd5a4)
        .line(0x7a5228, 2.5f);
    // The fold shares its first two points with the cut corner of the sheet. They have to move
    // together, or the fold comes off the edge.
    brush.polygon({{w - 10, h - 14}, {w - 44, h - 9}, {w - 38, h - 30}}).fillDown(0xd9bc84, 0xc09a5c).line(0x7a5228, 2);
    for (const float x : {20.0f, w - 20}) {
        brush.circle({x + 2, 20}, 8).fill(0, 0.35f);
        brush.circle({x, 16}, 8).shade(kRuby, 2);
    }
}

/// A letter in a list: folded, and sealed as long as nobody has read it.
template <bool kIsSealed>
void foldedLetter(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect all{5, 4, w - 10, h - 9};
    // Lays the same box anew for each layer, so that shadow, paper, grain, flap and edge share one
    // outline.
    const auto sheet = [&]() -> Brush& { return brush.box(all, 8); };
    sheet().shadow(4, 0.5f);
    kIsSealed ? sheet().fillDown(0xfff4d2, 0xecd3a0) : sheet().fillDown(0xd9c8a2, 0xb9a57c);
    sheet().lay(grain::parchment(), 0.15f);
    // The flap is painted inside the sheet, because its corners are square and would otherwise
    // stick out of the round ones. Its right side and its lower edge are those of the sheet.
    sheet().inside([&] {
        // The flap comes down on the right.
        const float right = w - 5;
        brush.polygon({{right - 82, 4}, {right, 4}, {right, h - 5}, {right - 82, h - 5}, {right - 34, h / 2}})
            .fill(0x8a5a28, 0.14f);
        brush.path({{right - 82, 4}, {right - 34, h / 2}, {right - 82, h - 5}}).line(0x8a5a28, 2.5f, 0.45f);
    });
    sheet().line(kIsSealed ? kGold.dark : 0x6a5638, 3);
    if (kIsSealed) sheet().line(kGold.light, 1.4f, 0.8f);
}

/// Wax on two ribbons.
void waxSeal(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        // The ribbons mirror each other around x 50. They come before the wax, which hides their
        // upper ends.
        brush.polygon({{30, 50}, {52, 56}, {40, 99}, {31, 88}, {18, 94}}).shade(kRuby, 2.5f);
        brush.polygon({{70, 50}, {48, 56}, {60, 99}, {69, 88}, {82, 94}}).shade(kRuby, 2.5f);
        brush
            .curve({{50, 2},
                    {72, 7},
                    {87, 22},
                    {90, 44},
                    {80, 64},
                    {60, 76},
                    {38, 76},
                    {19, 66},
                    {10, 44},
                    {14, 20},
                    {30, 6}})
            .shadow(3, 0.4f)
            .shade(kWine, 2.5f);
        brush.circle({50, 40}, 27).fillDown(kWine.dark, kRuby.middle).line(kRuby.light, 2, 0.7f);
        brush.within({31, 20, 38, 38}, [&] { carving::crown(brush); });
        brush.arc({50, 40}, 34, 190, 290).line(0xffd0c0, 3, 0.6f);
    });
}

/// Calm enough to grow to any size.
void letterSheet(Brush& brush, const Subject&) {
    const Rect all{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(all, 10).shadow(3, 0.4f).fill(0xf7ebcb);
    // Four lines of 6% each, every one narrower than the last, darken the paper towards its edge.
    // Where all four lie on one another they cover about 22%.
    for (const float reach : {30.0f, 22.0f, 14.0f, 7.0f}) brush.box(all, 10).line(0x9a6a34, reach, 0.06f);
    surface::inlay(brush, all, 10);
}

/// Three steps for the best, in the light. Their fronts are dark, for texts.
void podium(Brush& brush, const Subject&) {
    struct Step {
        float middle;
        float top;
        const Ink* edge;
        uint32_t light;
    };
    // The sides come first and the middle last, so that the cap and the shadow of the highest step
    // lie over its neighbours. The three fronts almost touch: the left one ends at 0.335 of the
    // width and the middle one starts at 0.337.
    constexpr std::array<Step, 3> steps{
        {{0.172f, 0.634f, &kSilver, 0xdce8ff}, {0.828f, 0.634f, &kSilver, 0xdce8ff}, {0.5f, 0.552f, &kGold, 0xffe08a}}};
    const float w = brush.width();
    const float h = brush.height();
    // Behind them lies the hall of the best, in quiet light.
    brush.box({3, 0, w - 6, h - 6}, 6).inside([&] { brush.within({0, 0, w, w}, [&] { hall::honour(brush); }); });
    // All the light is painted before the first front, or the beam of one step would fall on the
    // front of another. A beam is 52 wide at the top and unseen there, and grows clearer down to
    // its step.
    for (const Step& step : steps) {
        const float x = step.middle * w;
        const float top = step.top * h;
        brush.ellipse({x, top - 0.2f * h}, 0.17f * w, 0.29f * h).fillOut(step.light, step.light, 0.55f, 0);
        brush.polygon({{x - 26, 0}, {x + 26, 0}, {x + 0.15f * w, top}, {x - 0.15f * w, top}})
            .fillAlong({x, 0}, step.light, {x, top}, step.light, 0, 0.22f);
    }
    for (const Step& step : steps) {
        // Steps differ in height but end on the same line, 3 above the lower border. At 464 the
        // sides are 167 high and the middle 205.
        const Rect front{(step.middle - 0.163f) * w, step.top * h, 0.326f * w, (1 - step.top) * h - 3};
        brush.box(front, 6).shadow(6, 0.5f).fillDown(kDeepBlue.light, kDeepBlue.dark).line(kNight.dark, 3);
        brush.box({front.x + 6, front.y + 20, front.width - 12, front.height - 27}, 5)
            .line(step.edge->middle, 1.6f, 0.5f);
        brush.box({front.x - 3, front.y - 5, front.width + 6, 17}, 4).shade(*step.edge, 2.5f);
    }
}

/// What somebody says. Its tip points at him, and stands in the upper third, which keeps its size.
void said(Brush& brush, uint32_t top, uint32_t bottom, uint32_t edge) {
    const float w = brush.width() - 3;
    const float h = brush.height() - 3;
    // Box and tip are gathered into one shape, so that the shadow and the edge go round both
    // without a seam between them.
    const auto shape = [&]() -> Brush& {
        return brush.gather([&] {
            brush.box({18, 3, w - 18, h - 3}, 16);
            brush.polygon({{20, 24}, {3, 32}, {20, 48}});
        });
    };
    shape().shadow(3, 0.4f).fill(edge);
    // The inner box lies 2 inside the outer one, and its radius is 2 smaller; what is left of the
    // first colour is the border.
    brush.box({20, 5, w - 22, h - 7}, 14).fillDown(top, bottom);
    // The tip has one flat colour, the upper one of the box, which fits because it stands near the
    // top. It reaches one unit into the box and so covers the border between them.
    brush.polygon({{21, 27}, {7, 33}, {21, 45}}).fill(top);
}

void saidByOthers(Brush& brush, const Subject&) {
    said(brush, 0xfff7e0, 0xf2e4bf, 0x8a6a3a);
}

// The whole bubble is mirrored around the middle of the picture, which puts its tip on the right.
void saidByPlayer(Brush& brush, const Subject&) {
    brush.mirrored(brush.width() / 2, [&] { said(brush, 0x2c5694, 0x1f4076, 0xdca53f); });
}

// Without a tip, and not quite opaque, so what lies behind it shows through a little.
void told(Brush& brush, const Subject&) {
    brush.box({2, 2, brush.width() - 4, brush.height() - 4}, 14).fill(kDeepBlue.dark, 0.88f);
}

}  // namespace

// A `*` or `?` in a name leaves room for the number that reaches the painter as `subject.number`.
// Figures that share a painter can have their own sizes: the beaten lord has the proportions of
// the lord alone, one and a half times as large.
Rows social() {
    return {
        {"youjiandi", letterSheet, 720, 860},
        {"liaotianshurudi", panel, 768, 84, &kDeepBlue},
        {"liaotianfasongn", button, 104, 56, &kEmerald, emblem::feather},
        {"vista/stock_grain", bar, 682, 16, &kThatch},
        {"vista/stock_iron", bar, 682, 16, &kSteel},
        {"vista/stock_coins", bar, 682, 16, &kGold},
        {"vista/said", saidByOthers, 240, 150},
        {"vista/said_own", saidByPlayer, 240, 150},
        {"vista/told", told, 120, 48},
        {"lord/arms_*", pennon, 160, 160},
        {"lord/alone_*", lordFigure<lords::alone>, 284, 338},
        {"moment/lord_*", framedLord, 280, 280},
        {"lord/listens_*", lordFigure<lords::listening>, 284, 338},
        {"lord/welcomes_*", lordFigure<lords::welcoming>, 330, 338},
        {"lord/head_*", lordHead, 60, 60},
        {"lord/writes_*", lordFigure<lords::writing>, 284, 338},
        {"lord/beaten_*", lordFigure<lords::beaten>, 426, 507},
        {"lord/caller_*", lordCalling, 462, 500},
        {"lord/place_?", lordsPlace, 300, 220},
        {"mail/room", writingRoom, 738, 1300},
        {"mail/of_allies", noticePennon, 160, 160, &kNavy, carving::handshake},
        {"mail/of_battle", noticePennon, 160, 160, &kWine, carving::swords},
        {"mail/of_victory", noticePennon, 160, 160, &kEmerald, carving::trophy},
        {"mail/of_defeat", noticePennon, 160, 160, &kRuby, carving::lostHelmet},
        {"mail/of_scouts", noticePennon, 160, 160, &kNavy, emblem::eye},
        {"mail/seal", waxSeal, 130, 130},
        {"mail/sealed", foldedLetter<true>, 740, 138},
        {"mail/read", foldedLetter<false>, 740, 138},
        {"friend/portrait", portraitFrame, 238, 346},
        {"alliance/note", pinnedNote, 740, 226},
        {"enemy/poster", poster, 352, 416},
        {"lord/row", row, 740, 96, &kPaper},
        {"lord/podium", podium, 740, 464},
        {"icon_paiming0?", rankMedal, 62, 62},
        {"ground/label", label, 90, 90},
        {"dididi_tex", groundOf<behind::parchment>, 558, 900},
        {"ground/study", groundOf<behind::study>, 744, 1200},
        {"ground/street", groundOf<behind::street>, 744, 1200},
        {"ground/hideaway", groundOf<behind::hideaway>, 744, 1200},
        {"ground/feast", groundOf<behind::feast>, 744, 1200},
        {"ground/ceremony", groundOf<behind::ceremony>, 744, 1200},
        {"ground/gatehouse", groundOf<behind::gatehouse>, 744, 1200},
        {"ground/doorstep", groundOf<behind::doorstep>, 744, 1200},
        {"ground/camp", calmCamp, 744, 1200},
        {"chat/fireside", groundOf<behind::fireside>, 720, 454},
        {"ground/road", groundOf<behind::road>, 744, 1200},
        {"ground/building_site", groundOf<behind::buildingSite>, 744, 1200},
        {"ground/map_room", groundOf<behind::mapRoom>, 744, 1200},
    };
}

}  // namespace table
