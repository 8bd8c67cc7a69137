/*
 * Paints heroes and what surrounds them: frames and slots for cards, the tavern with its guests
 * and furniture, and the empty places where somebody could join. Each row at the end ties a name
 * to a painter and a size, and may add an ink and a sign. A painter gets a brush of that size and
 * the subject, from which it takes the row's ink or a number that picks the hero or the quality.
 * Many painters only pass that number on to the people library, while the others build their
 * picture in layers, so that what is painted later covers or tints what came before. They share no
 * state that changes, so the pictures can be painted in any order.
 */
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Relief.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Arms.h"
#include "sandbox/painter/carving/Helms.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Table.h"
#include "sandbox/painter/places/Halls.h"
#include "sandbox/painter/places/PlaceParts.h"

namespace table {

namespace {

/// The first grade of a skill is as rare as the second quality of a hero.
void skillFrame(Brush& brush, const Subject& subject) {
    // The row stays the same and only the number moves up by one, so a skill of grade 1 gets the
    // frame of quality 2.
    qualityFrame(brush, {subject.row, subject.number + 1});
}

/// Around a large portrait whose foot lies in the dark, for his stars.
void heroFrame(Brush& brush, const Subject& subject) {
    qualityFrame(brush, subject);
    const Rect all = brush.all();
    // Laid over the finished frame, 15 pixels in from the sides and the foot. At 580 by 670 it
    // covers 540 to 655 from the top, and reaches its full 0.85 at 600, so its upper edge can't be
    // seen.
    brush.box({15, all.height - 130, all.width - 30, 115})
        .fillAlong({0, all.height - 130}, kDeepBlue.dark, {0, all.height - 60}, kDeepBlue.dark, 0, 0.85f);
}

/// Below a hero's stars, which shine also where he wears white.
void starBar(Brush& brush, const Subject&) {
    brush.box(brush.all(), 4).fill(kNight.dark, 0.88f);
}

/// Light that a card sheds around itself, which leaves it free.
void cardGlow(Brush& brush, const Subject& subject) {
    glowAround(brush, kAmber, 13, subject.number);
}

// A painter is given only a brush and a subject, so the deed has to be part of its type. Each deed
// named in the rows makes a painter of its own.
template <people::Deed kDeed>
void heroAside(Brush& brush, const Subject& subject) {
    people::aside(brush, subject.number, kDeed);
}

template <people::Seat kSeat>
void recruit(Brush& brush, const Subject& subject) {
    people::recruit(brush, subject.number, kSeat);
}

// Takes the same seats as recruit, and its rows have the same size, so a guest who raises his mug
// fits where he sat before.
template <people::Seat kSeat>
void toast(Brush& brush, const Subject& subject) {
    people::toast(brush, subject.number, kSeat);
}

/// Its fire is what lights the tavern.
void hearth(Brush& brush, float x, float top) {
    // Where the light comes from, for the stones as well as for the glow. Both use this one point,
    // so they stay in agreement if the hearth moves.
    const Point fire{x, top + 36};
    const Rect chimney{x - 10, top, 20, 60};
    brush.box({chimney.x - 1.5f, top, 23, 60}).fill(0x140806, 0.35f);
    brush.box(chimney).fillDown(0x8a6048, 0xb07850);
    relief::stones(brush, chimney, 3, fire);
    place::arch(brush, x, 7, top + 21, top + 46).fillDown(0x1c0a06, 0xd8581c).line(0x2a1610, 1);
    // Keeps the flames within the arch, which has to be the last shape before this call.
    brush.inside([&] { light::fire(brush, {x, top + 43}, 9, 18); });
    brush.box({x - 12, top + 16.4f, 24, 2.2f}, 0.4f).shade(kWood, 0.4f);
    // Comes last, so that its light also falls on the stones and the mantel.
    light::glow(brush, fire, 30, 0xff9a3c, 0.7f);
}

/// Below the ceiling: an iron ring with its lamp.
void lamp(Brush& brush, Point top) {
    light::glow(brush, top + Point{0, 6}, 18, 0xffc868, 0.8f);
    brush.path({top, top + Point{0, 3.6f}}).line(0x140804, 0.4f);
    brush.box({top.x - 1.5f, top.y + 4.4f, 3, 4.4f}, 0.6f).fillOut(0xfff6c8, 0xffb040);
    // Still belongs to the glass: the outline goes to the latest shape, so it must come before the
    // polygon of the cap.
    brush.line(0x2c1408, 0.5f);
    brush.polygon({top + Point{-2.2f, 4.6f}, top + Point{0, 2.6f}, top + Point{2.2f, 4.6f}}).fill(0x2c1408);
    // The box holds all of the lamp but its glow: the cap reaches 2.2 to each side and the glass
    // ends 8.8 below the top. A larger lamp needs a larger box.
    brush.stir(Stir::Kind::Lamp, {top.x - 2.4f, top.y, 4.8f, 9}, top);
}

/// Those behind it are seen from their belts up.
void counter(Brush& brush, const Rect& place) {
    // The board juts out by 1.5 on the left only. On the right it ends with the counter, which in
    // the taproom is the edge of the picture.
    const Rect board{place.x - 1.5f, place.y, place.width + 1.5f, 2.2f};
    brush.box(place).fillDown(0x8a5428, 0x3a1e0e);
    // The light comes from 33, where the taproom has its hearth, so this counter fits only into a
    // room measured like that one.
    relief::panels(brush, {place.x, place.y + 2.2f, place.width, place.height - 2.2f}, 6, {33, place.y});
    brush.box({place.x, place.y + 2.2f, place.width, 1.6f}).fill(0x140804, 0.45f);
    brush.box(board, 0.5f).fillDown(0xe0a868, 0x8a5428).line(0x2a1206, 0.3f);
}

/// The tavern by day. Three heroes sit before it, who leave room for its hearth and for guests; it goes on
/// below their table.
void taproom(Brush& brush, const Subject&) {
    const float width = brush.width();
    // The picture's height when its width counts as 100. At 768 by 1290 it is about 168.
    const float foot = 100 * brush.height() / width;
    // A square as wide as the picture, halfway down it. Inside, 100 units are the full width, and
    // the painting goes on above and below the square: at 768 by 1290 it runs from about -34 to
    // 134. Everything in the room is measured from that upper end.
    brush.within({0, (brush.height() - width) / 2, width, width}, [&] {
        const float top = 50 - foot / 2;
        // Farther down it lies in the dark.
        const Rect wall{0, top, 100, 76};
        brush.box({0, top, 100, foot}).fill(0x2c140c);
        // Ends in the very colour that lies below it, so no seam shows where the wall stops.
        brush.box(wall).fillDown(0xa86a38, 0x2c140c);
        // Lit from about where the hearth stands, at 33.3. Whoever moves the hearth must move this
        // point and the one in the counter too.
        relief::panels(brush, wall, 4.6f, {33, top + 34});
        // Behind the guests the sun looks in.
        const auto window = [&](float more) -> Brush& {
            return place::arch(brush, 67, 7 + more, top + 9 - more, top + 30 + more);
        };
        // The frame is the same arch, larger by 1.2. The sky is painted over it and leaves a rim.
        window(1.2f).fillDown(0x6a4022, 0x3a2010);
        window(0).fillDown(0x58a4ec, 0xe4f4ff);
        // Holds the view within the smaller arch, the last one painted. The hills and the
        // crossbars are wider than the window and are cut off here.
        brush.inside([&] {
            // Only the first pair names its type; the list takes the type of its elements from it,
            // and the others can be plain braces.
            for (const auto& [at, size] : {std::pair{Point{70, 16}, 2.6f}, {{67, 16.6f}, 2}, {{73, 16.8f}, 2}})
                brush.ellipse(at + Point{0, top}, size, 0.6f * size).fill(0xffffff, 0.9f);
            brush.ellipse({62, top + 31}, 12, 5).fillDown(0x9ccc64, 0x5c9440);
            brush.ellipse({74, top + 32}, 10, 5).fillDown(0x84bc54, 0x4c8438);
            brush.path({{67, top}, {67, top + 32}}).line(0x3a2010, 0.6f);
            for (const float y : {17.0f, 24.0f}) brush.path({{58, top + y}, {76, top + y}}).line(0x3a2010, 0.6f);
        });
        hearth(brush, 33.3f, top);
        backdrop::company(brush, {0x3a1608, 0.3f, 0xffb860, -1},
                          {{{63, top + 66}, 36, 3}, {{80, top + 66}, 36, 1, people::Pose::Cheers, true}});
        // Has to follow the company, since it hides whatever of them lies below its upper edge.
        counter(brush, {50, top + 46.5f, 50, 23});
        for (const float x : {3.0f, 97.0f}) {
            constexpr float kSize = 150;
            // One unit inside is 1.5 outside. The square is placed so that the 90 on which the
            // front barrels stand falls on top + 47, for 0.9 of 150 is the 135 taken off before,
            // and their middle falls on x.
            brush.within({x - kSize / 2, top + 47 - 0.9f * kSize, kSize, kSize}, [&] {
                prop::barrels(brush, {{46.5f, 90}, {53.5f, 90}, {50, 82}});
            });
        }
        // Beams bear the ceiling.
        brush.box({0, top, 100, 4}).fillDown(0x2c160a, 0x5c3418);
        for (const float x : {2.0f, 18.0f, 34.0f, 50.0f, 66.0f, 82.0f, 98.0f})
            brush.box({x - 2, top, 4, 5.4f}).fillDown(0x3a1e0e, 0x8a5428).line(0x1c0c06, 0.3f);
        // Hung after the beams, so that the chains, which begin at 5, lie over the beams' lower
        // edges at 5.4.
        for (const float x : {0.5f, 50.0f, 99.5f}) lamp(brush, {x, top + 5});
        light::glow(brush, {40, top + 40}, 60, 0xff9a3c, 0.35f);
        // Dims everything painted so far below top + 46, the counter and the barrels too. It is
        // longer than what is left of the picture, so no lighter strip can remain at the foot.
        brush.box({0, top + 46, 100, foot}).fillAlong({0, top + 46}, 0x1c0c08, {0, top + 80}, 0x12060a, 0, 0.85f);
    });
}

/// Bears the ceiling between two guests.
void tavernPost(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({3, 0, w - 6, h}).fillAlong({3, 0}, 0xc88a4c, {w - 3, 0}, 0x6a3c1c).lay(grain::uprightWood(), 0.35f);
    // A bright edge on the left and a dark one on the right go with the fill, as if light came
    // from the left.
    brush.path({{4, 0}, {4, h}}).line(0xf0c080, 1.6f, 0.7f);
    brush.path({{w - 3, 0}, {w - 3, h}}).line(0x2a1206, 2, 0.8f);
    brush.box({0, 0, w, 26}, 3).fillDown(0xa8683a, 0x6a3c1c).line(0x2a1206, 1.6f);
}

/// Light that takes the colour of the quality of whoever sits before it.
void lightBehind(Brush& brush, const Subject&) {
    const float middle = brush.width() / 2;
    // Fades to nothing at the rim, so the circle can touch the sides of the picture without
    // showing an edge. Only the width is asked for, so the picture has to be square.
    brush.circle({middle, middle}, middle).fillOut(0xffffff, 0xffffff, 0.95f, 0);
}

/// The edge of a long table, with a candle and a mug on it.
void tavernTable(Brush& brush, const Subject&) {
    constexpr float kBoard = 22;
    const float w = brush.width();
    // Two boards of equal height fill the foot of the picture: at a height of 110 the table's top
    // lies from 66 to 88, and its front edge from 88 to 110.
    const float top = brush.height() - 2 * kBoard;
    brush.box({0, top, w, kBoard}).fillDown(0xc08848, 0x8a5426).lay(grain::wood(), 0.35f);
    brush.box({0, top + kBoard, w, kBoard}).fillDown(0x6a3c18, 0x341a0a).lay(grain::wood(), 0.3f);
    brush.path({{0, top + kBoard}, {w, top + kBoard}}).line(0xf0c080, 2, 0.8f);
    brush.path({{0, top}, {w, top}}).line(0x2a1206, 2);
    prop::mug(brush, {0.13f * w, top + 15}, 74);
    constexpr float kCandle = 40;
    const Point foot{0.37f * w, top + 13};
    // At a height of 110 the foot is at 79 and the wick at 41.4. The glow's middle is then at 33.4
    // and its radius 32, which leaves little more than one pixel above it: a taller candle would
    // have its light cut off.
    const Point wick = foot - Point{0, 0.94f * kCandle};
    // Its light ends before the picture does.
    light::glow(brush, wick - Point{0, 8}, 32, 0xffb850, 0.75f);
    prop::candlestick(brush, foot, kCandle);
    brush.curve({wick - Point{0, 20}, wick + Point{5, -7}, wick, wick + Point{-5, -7}}).fillOut(0xffffff, 0xffb030);
}

template <people::Spirit kSpirit>
void wideHero(Brush& brush, const Subject& subject) {
    people::wide(brush, subject.number, kSpirit);
}

/// He shows himself to his new lord.
void heroPoster(Brush& brush, const Subject& subject) {
    people::poster(brush, subject.number);
}
/// Below him it is dark, for his name.
void doorstep(Brush& brush, const Subject& subject) {
    people::doorstep(brush, subject.number);
    const float height = brush.height();
    // Has to follow the hero, whom it darkens. At a height of 1024 it begins at about 604 and is
    // at its darkest from about 696.
    brush.box(brush.all())
        .fillAlong({0, 0.59f * height}, kDeepBlue.dark, {0, 0.68f * height}, kDeepBlue.dark, 0, 0.86f);
}
void heroSplinter(Brush& brush, const Subject& subject) {
    people::splinter(brush, subject.number);
}
void wholeHero(Brush& brush, const Subject& subject) {
    people::statue(brush, subject.number);
}

void leader(Brush& brush, const Subject& subject) {
    people::leader(brush, subject.number);
}

void captain(Brush& brush, const Subject& subject) {
    people::captain(brush, subject.number);
}

void joinSign(Brush& brush, Point at, float size) {
    // The point is the middle of the sign and the size its whole width. Inside, it is painted in
    // units of 100, so the cross keeps its proportions at any size.
    brush.within({at.x - size / 2, at.y - size / 2, size, size}, [&] {
        brush.circle({50, 50}, 46).shade(kEmerald, 7);
        // Makes one shape of both strokes, so that a single line call paints the whole cross.
        brush.gather([&] {
            brush.path({{25, 50}, {75, 50}});
            brush.path({{50, 25}, {50, 75}});
        });
        brush.line(0xffffff, 14);
    });
}
/// Light falls on the ground where somebody could stand.
void litGround(Brush& brush, Point middle, float half) {
    // Flattened to about a quarter, as a circle on the ground looks from the front. A half of 170
    // gives a ring that reaches 46 up and down.
    brush.ellipse(middle, half, 0.27f * half).fillOut(0xfff0b0, 0xffd060, 0.75f, 0.12f).line(0xffe088, 0.03f * half);
    brush.ellipse(middle, 0.8f * half, 0.2f * half).line(0xfff6d0, 0.015f * half, 0.7f);
}
/// A helmet lies on a block for whoever will lead.
void freePlace(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float size = 0.72f * h;
    litGround(brush, {w / 2, 0.86f * h}, 0.46f * w);
    brush.within({w / 2 - size / 2, 0.9f * h - size, size, size}, [&] {
        diorama::Diorama block;
        block.round({0, 0, 0}, 21, {0, 0, 26}, 19, diorama::kTimber);
        block.paint(brush, {50, 92});
        // Painted after the block, on which it lies, and measured in the units of the square
        // around both.
        brush.within({16, 4, 68, 68}, [&] { carving::helmet(brush); });
    });
    joinSign(brush, {0.74f * w, 0.82f * h}, 0.26f * h);
}
/// The places of those who will follow.
void freeRanks(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // Each round adds kNeighbour, so the four who stand here have four different numbers.
    int who = backdrop::kGuard;
    // The places are 0.23 of the width apart and each ring reaches 0.115 to both sides, so
    // neighbouring rings just touch, as at 0.27, and 0.04 stays free at either end.
    for (const float x : {0.155f, 0.385f, 0.615f, 0.845f}) {
        litGround(brush, {x * w, 0.88f * h}, 0.115f * w);
        const float size = 0.92f * h;
        // The second function's pale fill falls only on what the first has painted. At 0.86 it
        // leaves little more of a fighter than his outline.
        brush.lit(
            [&] {
                brush.within({x * w - 0.47f * size, 0.91f * h - 0.95f * size, size, size},
                             [&] { people::fighter(brush, who, people::Pose::Stands); });
            },
            [&] { brush.box(brush.all()).fillDown(0xf4f8ff, 0x9cb4dc, 0.86f); });
        who += people::kNeighbour;
    }
    joinSign(brush, {w / 2, h * 0.72f}, h * 0.42f);
}

/// Where a hero's card may lie one day: a place in the evening's blue.
void cardSlot(Brush& brush, const Subject& subject) {
    // Reads the row's ink without asking whether there is one, so every row with this painter, or
    // with unknownHero, which calls it, has to name an ink.
    surface::slot(brush, *subject.row.ink);
    const Rect all = brush.all();
    // Taken from the width for all four sides, so that the rim is equally wide everywhere: about 7
    // pixels at 128.
    const float edge = 0.055f * all.width;
    brush.box({edge, edge, all.width - 2 * edge, all.height - 2 * edge}, 4)
        .fillDown(0x6c8cc4, 0x1c2c5c)
        .hollow(6, 0.4f);
}

/// The same, and somebody who isn't known yet.
void unknownHero(Brush& brush, const Subject& subject) {
    cardSlot(brush, subject);
    const float w = brush.width();
    const float h = brush.height();
    light::glow(brush, {w / 2, 0.4f * h}, 0.5f * w, 0xc4dcff, 0.5f);
    // Has to be the same share as in cardSlot, or the figure would spill over the rim or leave a
    // gap before it.
    const float edge = 0.055f * w;
    brush.box({edge, edge, w - 2 * edge, h - 2 * edge}, 4).inside([&] {
        brush.lit(
            [&] {
                // The shoulders begin and end below the picture, so that their lower edge is never
                // seen.
                brush
                    .curve({{0.06f * w, 1.1f * h},
                            {0.14f * w, 0.79f * h},
                            {0.36f * w, 0.68f * h},
                            {0.64f * w, 0.68f * h},
                            {0.86f * w, 0.79f * h},
                            {0.94f * w, 1.1f * h}})
                    .fill(kSteel.middle);
                // At 112 by 144 the square ends at 0.68 of the height, just where the shoulders
                // begin. It is measured by the width, so other proportions would part the two or
                // push them together.
                brush.within({0.14f * w, 0.12f * h, 0.72f * w, 0.72f * w}, [&] { carving::helmet(brush); });
            },
            [&] {
                // Covers the steel of the helmet and the shoulders almost wholly, more so towards
                // the foot, and leaves the slot around them as it is.
                brush.box(brush.all()).fillAlong({0, 0.2f * h}, 0x34509c, {0, h}, 0x121c44, 0.84f, 0.95f);
            });
    });
}

/// What a guest says, and the tip that leads down to him.
void guestSays(Brush& brush, const Subject&) {
    // Three pixels in from the edge, which leaves room for the outer half of the line.
    const Rect all{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(all, 15).fillDown(0xfff7e0, 0xf2e4bf).line(0x6a4a26, 2.4f);
}
void guestsTip(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    // Has the colour in which the fill of guestSays ends, so that the tip looks like one piece
    // with it.
    brush.polygon({{2, 0}, {w - 2, 0}, {0.36f * w, h - 2}}).fill(0xf2e4bf);
    // Leaves the upper side open, so no line parts the tip from what it hangs on.
    brush.path({{2, 2}, {0.36f * w, h - 2}, {w - 2, 2}}).line(0x6a4a26, 2.4f);
}

/// Before a guest's chest: his name and his calling can be read on it, whatever he wears.
void guestDusk(Brush& brush, const Subject&) {
    // At a height of 150 it is at its darkest from 54 downwards.
    brush.box(brush.all()).fillAlong({0, 0}, kNight.dark, {0, brush.height() * 0.36f}, kNight.dark, 0, 0.94f);
}

void smithyInside(Brush& brush, const Subject&) {
    // The square takes up only the upper part of a tall picture: at 724 by 1260 the foot lies at
    // about 174 in the forge's units.
    brush.within({0, 0, brush.width(), brush.width()}, [&] { hall::forge(brush); });
}

}  // namespace

Rows heroes() {
    // Sizes are in pixels. Some painters here measure by the brush, but others, such as heroFrame
    // and tavernTable, also use fixed lengths, so look at the painter before changing the size in
    // its row. Where a sign is given without an ink, nullptr holds the ink's place.
    return {
        {"xiajiantou?", roundButton, 50, 50, &kLeather, emblem::arrowDown},
        {"yingxiong_zhuangbei_jiahao", icon, 44, 44, nullptr, emblem::plus},
        {"yingxiong_touxiang_yibianzu", badge, 48, 48, &kSapphire, emblem::army},
        {"buduiyingxiongkuangyatiao", starBar, 110, 28},
        {"buduiyingxiongkuangs", slot, 102, 130, &kGold},
        {"buduiyingxiongkuang", cardSlot, 128, 164, &kGold},
        {"kongbaiyingxiong", unknownHero, 112, 144, &kSilver},
        {"kongbaijineng", slot, 84, 84, &kStone, carving::book},
        {"zhuangbeikuang01", slot, 116, 116, &kSteel},
        {"zhuangbeikuang04", slot, 54, 54, &kSteel},
        {"jinengkuang", slot, 100, 100, &kBronze},
        {"jinengpinzhi0?", skillFrame, 94, 94},
        {"pinzhikuang0?", qualityFrame, 128, 164},
        {"moment/hero0?", heroFrame, 580, 670},
        {"yingxiongkuanggai0?", qualityFrame, 640, 880},
        {"yingxiong_pinzhi_white", frame, 116, 116, &kSilver},
        {"yingxiong_pinzhi_blue", frame, 116, 116, &kSapphire},
        {"yingxiong_pinzhi_purple", frame, 116, 116, &kAmethyst},
        {"yingxiong_pinzhi_orange", frame, 116, 116, &kAmber},
        {"yingxiong_zhuangbei_xuanzhong", frame, 134, 134, &kGold},
        {"yingxiong_zhuangbei_wuqi", slot, 110, 110, &kSteel, emblem::sword},
        {"yingxiong_zhuangbei_toukui", slot, 110, 110, &kSteel, carving::helmet},
        {"yingxiong_zhuangbei_kaijia", slot, 110, 110, &kSteel, emblem::armour},
        {"yingxiong_zhuangbei_pifeng", slot, 110, 110, &kSteel, emblem::cloak},
        {"yingxiong_zhuangbei_jiezi", slot, 110, 110, &kSteel, emblem::ring},
        {"yingxiong_zhuangbei_zuoqi", slot, 110, 110, &kSteel, emblem::horse},
        {"weapon/q_*", qualityFrame, 120, 120},
        {"vista/forge_arrow", icon, 110, 110, nullptr, emblem::arrowRight},
        {"vista/smithy_inside", smithyInside, 724, 1260},
        {"forge/piece_*", bareGear, 420, 420},
        {"forge/disc_*", qualityDisc, 420, 420},
        {"forge/ready", badge, 44, 44, &kEmerald, emblem::tick},
        {"suit/worn", badge, 26, 26, &kEmerald, emblem::tick},
        {"suit/better", badge, 44, 44, &kEmerald, emblem::arrowUp},
        {"CardHero/b_*", portrait, 540, 630},
        {"hero/aside_*", heroAside<people::Deed::LooksOn>, 700, 380},
        {"training/straw_man", icon, 400, 400, nullptr, figure::strawMan},
        {"hero/aside_*_tells", heroAside<people::Deed::Tells>, 700, 600},
        {"hero/aside_*_sighs", heroAside<people::Deed::Sighs>, 724, 1000},
        {"hero/aside_*_learns", heroAside<people::Deed::Learns>, 700, 720},
        {"hero/wide_*", wideHero<people::Spirit::Calm>, 860, 550},
        {"hero/poster_*", heroPoster, 768, 1024},
        {"hero/doorstep_*", doorstep, 768, 1024},
        {"hero/splinter_*", heroSplinter, 100, 100},
        {"hero/whole_*", wholeHero, 440, 660},
        {"hero/wide_*_stern", wideHero<people::Spirit::Stern>, 860, 550},
        {"hero/wide_*_triumphant", wideHero<people::Spirit::Triumphant>, 860, 550},
        {"tavern/guest_*", recruit<people::Seat::Middle>, 560, 424},
        {"tavern/guest_*_left", recruit<people::Seat::Left>, 560, 424},
        {"tavern/guest_*_right", recruit<people::Seat::Right>, 560, 424},
        {"tavern/toast_*", toast<people::Seat::Middle>, 560, 424},
        {"tavern/toast_*_left", toast<people::Seat::Left>, 560, 424},
        {"tavern/toast_*_right", toast<people::Seat::Right>, 560, 424},
        {"tavern/room", taproom, 768, 1290},
        {"tavern/table", tavernTable, 256, 110},
        {"tavern/post", tavernPost, 30, 620},
        {"tavern/halo", lightBehind, 200, 200},
        {"tavern/dusk", guestDusk, 64, 150},
        {"tavern/said", guestSays, 64, 48},
        {"tavern/said_tip", guestsTip, 30, 36},
        {"figure/hero_*", leader, 540, 376},
        {"figure/captain_*", captain, 260, 420},
        {"figure/nobody", freePlace, 370, 376},
        {"figure/nobodies", freeRanks, 380, 150},
        {"CardHero/*", behindFrame<portrait>, 128, 164},
        {"heroicon/P_*", portrait, 106, 106},
        {"equipicon/x_*", gear, 116, 116},
        {"mastery/*", bareSkill, 260, 260},
        {"[0-9]", skill, 84, 84},
        {"[0-9][0-9]*", skill, 84, 84},
        {"yinzhangyizhaomu", stamp, 170, 110, &kEmerald, emblem::tick},
        {"heroLevel_1", digits, 240, 34, &kGold},
        {"zhuangbei_texiao_*", burst, 420, 420, &kTurquoise},
        {"texiao_manqianli_*", glimmer, 220, 220, &kAmber},
        {"texiao_cheng5_*", cardGlow, 436, 569},
        {"card_effect_*", burst, 80, 80, &kGold},
        {"sphere*", burst, 60, 60, &kTurquoise},
    };
}

}  // namespace table
