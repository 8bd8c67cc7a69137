/*
 * Holds the climates and draws pieces of land by kind into a given area. paint is the way in: it
 * seeds the dice by the index and hands on to a painter for the kind, which prints a Grain from
 * land::model, draws with the brush itself, or lets a small scene fill a square through
 * brush.within. Ground is laid before what stands on it. Climates are told apart by their address,
 * so the reference from climateOf has to be passed on; a copy, such as quiet returns, gets the
 * green style, and laySight draws nothing for it.
 */
#include "sandbox/painter/land/LandPieces.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Dice.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/chapters/stops/Stops.h"
#include "sandbox/painter/land/Farmsteads.h"
#include "sandbox/painter/land/LandModels.h"
#include "sandbox/painter/land/Marvels.h"
#include "sandbox/painter/land/Sights.h"
#include "sandbox/painter/outdoors/Plants.h"

using namespace ink;
using namespace settlement;

namespace land {

namespace {

// Country goes from damp over common to dry, as Ground mixes it. farmed is taken off the bar that
// a field has to pass there, so the 0 of kGreen lets more fields through than the numbers below 0
// here and in kWaste, and -1 would let none.
constexpr Climate kSnow{
    .hasGrass = true,
    .flowers = {0xffffff, 0xffffff, 0xfff3cf},
    .shadow = 0x2c5c9a,
    .rock = {0xf2f6fa, 0xa9b6c4, 0x4c5b6c},
    .cap = 0xdce6f2,
    .hill = {0xffffff, 0xb3d0ee},
    .water = {0xa9e2f5, 0x55a8d8},
    .shore = 0xf7fbfe,
    .road = {0xf6e6c8, 0xdcc6a2, 0x7f8faa},
    .firs = 0.9f,
    .leaves = {{0xe8f0f4, 0x6c9088, 0x2c5048}, {0xe0eaee, 0x5c8078, 0x24443e}, {0xeef4f6, 0x84a49e, 0x365a52}},
    .hedge = {0xffffff, 0xd4e0ec, 0x6c88a4},
    .crops = {{0xf3e7c4, 0xd8c08a}, {0xeef6fd, 0xc9def0}, {0xc7dcc0, 0x8db39a}, {0xffffff, 0xdbe8f4}},
    .tree = Thing::BareTree,
    .bush = Thing::SnowyBush,
    .country = {0x9eb6ce, 0xc0d0e2, 0xd6e0ec},
    .light = {0x88827a, 0x5a6884},
    .farmed = -0.24f};
constexpr Climate kGreen{
    .hasGrass = true,
    .flowers = {0xffffff, 0xf6e27a, 0xf0a9c4},
    .shadow = 0x1c2f1c,
    .rock = {0xd6cbb4, 0x9a8d7a, 0x453d35},
    .cap = 0xc2d0f4,
    .hill = {0xc3d174, 0x6f9a42},
    .water = {0x6fc0d8, 0x2f7fa8},
    .shore = 0xd9c78e,
    .road = {0xdcccac, 0xa8947c, 0x6f5a34},
    .firs = 0.42f,
    .leaves = {{0xabc46c, 0x648c4c, 0x2c4a2e}, {0x8fb060, 0x4f7c46, 0x26442c}, {0x6a9254, 0x3d683e, 0x1c3823}},
    .hedge = {0x7fae4c, 0x4f8a3a, 0x234a22},
    .crops = {{0xf3d983, 0xd6b456}, {0xb3cf64, 0x8cb44c}, {0xb99c68, 0x97804f}, {0xe2df94, 0xc3c468}},
    .tree = Thing::Tree,
    .bush = Thing::Bush,
    .country = {0x45733a, 0x6c9240, 0x93a44c},
    .light = {0x988c6e, 0x3e4656},
    .farmed = 0};
constexpr Climate kWaste{
    .hasGrass = false,
    .flowers = {0xf0d8a0, 0xa97c42, 0xcf9863},
    .shadow = 0x5a3420,
    .rock = {0xf0bf94, 0xb97c53, 0x5a3322},
    .cap = 0xfbdcb4,
    .hill = {0xf6dba6, 0xc08e54},
    .water = {0x7cc9c0, 0x338a92},
    .shore = 0xa9b45c,
    .road = {0xf6e6bf, 0xe6cb95, 0x9c6f3e},
    .firs = 0.42f,
    .leaves = {{0xb4b468, 0x8a8c4a, 0x54562c}, {0xc8b070, 0x9a8048, 0x5e4828}, {0x98a860, 0x6c7c42, 0x404c28}},
    .hedge = {0xa9c078, 0x7f9c50, 0x5b4a28},
    .crops = {{0xffdf7c, 0xdea83e}, {0xa9d070, 0x6fa04c}, {0xd8935c, 0xa8643c}, {0x8fc47a, 0x55904c}},
    .tree = Thing::DeadTree,
    .bush = Thing::Thorns,
    .country = {0xa87f58, 0xc49e70, 0xdabf90},
    .light = {0x908470, 0x484468},
    .farmed = -0.26f};

void soften(Brush& brush, Point at, float size, uint32_t color, float opacity) {
    brush.ellipse(at, size, size * 0.55f).fillOut(color, color, opacity, 0);
}

void stone(Brush& brush, const Climate& climate, Point at, float size) {
    // The shadow lies to the right and lower, and goes first so that the stone covers its near
    // part.
    brush.ellipse(at + Point{size * 0.4f, size * 0.2f}, size * 1.2f, size * 0.45f).fill(climate.shadow, 0.35f);
    brush
        .curve({at + Point{-size, size * 0.3f}, at + Point{-size * 0.5f, -size * 0.7f},
                at + Point{size * 0.5f, -size * 0.65f}, at + Point{size, size * 0.3f}})
        .shade(climate.rock, 1.4f);
}

void hedge(Brush& brush, const Climate& climate, std::span<const Point> line) {
    // Each stroke is narrower than the last, so 0.7 of the shadow and 0.7 of the dark leaves stay
    // visible on both sides.
    brush.bend(line).line(climate.shadow, 5, 0.25f).line(climate.hedge.dark, 3.6f).line(climate.hedge.middle, 2.2f);
}

/// What people have made of the land: fields of several crops between hedges, and a farm.
void fields(Brush& brush, const Climate& climate, const Rect& area, Dice& dice) {
    // An area 200 high gets two rows of 68, between 0.16 and 0.84 of it. There are at least two,
    // since the last one is cut short for the farm.
    const int rows = std::max(2, static_cast<int>(area.height / 80));
    const float height = area.height * 0.68f / static_cast<float>(rows);
    const float slant = dice.between(-0.06f, 0.1f);
    const float turn = dice.between(0, 6);
    // They follow the ground, which is never quite even.
    const auto onGround = [&](float x, float y) {
        // All borders pass through here, so strips that share a corner get the same point and
        // leave no gap.
        return area.origin() + Point{x + 6 * std::sin(y * 0.035f + turn) - y * 0.08f + 8,
                                     y + 7 * std::sin(x * 0.028f + turn) + slant * x};
    };
    std::vector<Thing> things;
    std::vector<std::vector<Point>> hedges;
    int crop = static_cast<int>(dice.between(0, 4));
    for (int row = 0; row < rows; ++row) {
        const float top = area.height * 0.16f + static_cast<float>(row) * height;
        // Strips of several widths; the farm has the last corner.
        const float end = area.width * (row + 1 == rows ? dice.between(0.56f, 0.68f) : dice.between(0.8f, 0.9f));
        float from = area.width * dice.between(0.06f, 0.2f);
        while (end - from > 24) {
            float to = from + dice.between(38, 84);
            // A rest under 30 is joined to this strip: with 25 left it reaches the end. That also
            // lets the loop stop, and makes the comparison with the end exact further down.
            if (end - to < 30) to = end;
            const auto side = [&](Point start, Point way) {
                std::vector<Point> line;
                for (const float share : {0.0f, 0.33f, 0.67f, 1.0f})
                    line.push_back(onGround(start.x + way.x * share, start.y + way.y * share));
                return line;
            };
            // Goes once around the field, each side starting where the last one ended, or the
            // polygon would cross itself.
            std::vector<Point> border;
            for (const auto& line :
                 {side({from, top}, {to - from, 0}), side({to, top}, {0, height}),
                  side({to, top + height}, {from - to, 0}), side({from, top + height}, {0, -height})})
                border.insert(border.end(), line.begin(), line.end());
            // Counting on gives neighbours in a row different crops; the remainder leads from the
            // fourth back to the first.
            const Slope& colors = climate.crops[static_cast<size_t>(++crop % 4)];
            brush.polygon(border).fillDown(colors.top, colors.bottom);
            // Furrows run down them, or across.
            const bool isAcross = dice.share() < 0.35f;
            // Gathers the lines without a colour, so each call is followed by its own stroke: a
            // dark one, then a pale one 2 aside, which looks like a lit edge.
            const auto furrows = [&](float shift) {
                brush.gather([&] {
                    for (const float at : steps(7, isAcross ? height - 3 : to - from - 3, 7))
                        brush.bend(isAcross ? side({from, top + at + shift}, {to - from, 0})
                                            : side({from + at + shift, top}, {0, height}));
                });
            };
            furrows(0);
            brush.line(mixed(colors.bottom, climate.shadow, 0.25f), 2, 0.4f);
            furrows(-2);
            brush.line(0xffffff, 1.2f, 0.3f);
            hedges.push_back(side({from, top}, {to - from, 0}));
            hedges.push_back(side({from, top}, {0, height}));
            hedges.push_back(side({from, top + height}, {to - from, 0}));
            // The right side is the left one of the next strip, so it is added here for the last
            // strip.
            if (to == end) hedges.push_back(side({to, top}, {0, height}));
            for (const float share : {0.0f, 0.3f, 0.7f}) {
                if (dice.share() < 0.6f)
                    things.push_back(
                        {climate.bush, onGround(from + (to - from) * share, top) + Point{0, 4}, dice.between(9, 15)});
            }
            if (dice.share() < 0.3f)
                things.push_back({Thing::Hay, onGround((from + to) / 2, top + height * dice.between(0.4f, 0.8f)), 15});
            from = to;
        }
    }
    // Hedges wait until all fields are filled, or a later field would cover half of one.
    for (const auto& line : hedges) hedge(brush, climate, line);
    const auto stand = [&](Thing::Kind kind, float x, float y, float size) {
        things.push_back({kind, area.origin() + Point{area.width * x, area.height * y}, size});
    };
    stand(Thing::Cottage, 0.76f, 0.85f, 40);
    stand(Thing::Cottage, 0.87f, 0.94f, 34);
    stand(climate.tree, 0.9f, 0.8f, 34);
    stand(climate.tree, 0.12f, 0.24f, 36);
    plant(brush, std::move(things));
}

/// An old ring, which nobody remembers raising.
void standingStones(Brush& brush) {
    using namespace diorama;
    Diorama art;
    ring(9, [&](int i, float turn) {
        const float high = 26 + 5 * static_cast<float>(i % 3);
        art.block(around(turn, 36, 0, 0.8f), {9, 6, high}, kCrag, 360 * turn + 90, 0.8f, 0.7f);
    });
    art.block({0, 0, 0}, {20, 13, 7}, kCrag, 20);
    art.paint(brush, kFoot);
}

/// What somebody has left there, to come upon.
void find(Brush& brush, const Climate& climate, const Rect& area, int index) {
    const auto at = [&](float x, float y) { return Point{area.x + x, area.y + y}; };
    const auto stand = [&](float x, float foot, float size, void (*thing)(Brush&)) {
        // The bare patch goes first, under the thing, whose foot stands at 0.95 of its square:
        // size 88 with its foot at 88 begins at 4.4.
        soften(brush, at(x, foot - 8), size * 0.5f, climate.road.middle, 0.8f);
        brush.within({area.x + x - size / 2, area.y + foot - size * 0.95f, size, size}, [&] { thing(brush); });
    };
    // Counts round by six, so 7 shows the same as 1. The numbers in brackets are places in the
    // lists of stops; reordering those changes what is found here.
    switch (index % 6) {
        case 0:
            return stand(50, 88, 88, standingStones);
        case 1:
            return stand(50, 88, 72, stops::list(1)[0]);
        case 2:
            return stand(52, 84, 74, building::ruin);
        case 3:
            // Stones that show the way.
            for (const auto& [foot, size] :
                 {std::pair{Point{50, 80}, 17.0f}, {Point{51, 66}, 12.0f}, {Point{49, 55}, 8.0f}})
                stone(brush, climate, area.origin() + foot, size);
            return;
        case 4:
            return stand(50, 88, 76, stops::list(1)[1]);
        default:
            return stand(50, 88, 80, stops::list(3)[7]);
    }
}

farmstead::Style styleOf(const Climate& climate) {
    using namespace diorama;
    constexpr Matter kCorn{{0xffe490, 0xdcb050, 0x7c5a22}, Kind::Leaves};
    // Their homes are thatched, unlike those of villages that a lord can hold.
    constexpr Matter kOldStraw{{0xc8ac80, 0x8c7048, 0x44301c}, Kind::Tiles};
    constexpr Matter kCabbage{{0xc4dc84, 0x7ca85c, 0x304c2c}, Kind::Leaves};
    constexpr Matter kOlives{{0xc4c884, 0x8a9458, 0x444c2c}, Kind::Leaves};
    // Compares addresses, not colours. kSnow alone is the climate, as the nearer namespace hides
    // the one from diorama, which therefore needs its full name.
    if (&climate == &kSnow) return {diorama::kSnow, {kStraw, kOldStraw}, kFirs, kCabbage};
    if (&climate == &kWaste) return {0, {kStraw, kSandstone}, kOlives, kCorn};
    return {0, {kStraw, kOldStraw}, kGreens, kCorn};
}

void pasture(Brush& brush, const farmstead::Style& style, int index) {
    constexpr void (*kAll[])(Brush&, const farmstead::Style&) = {farmstead::cattle, farmstead::orchard,
                                                                 farmstead::flock};
    kAll[static_cast<size_t>(index) % std::size(kAll)](brush, style);
}

/// What stands in the open, as along the ways of the chapters: one of six for each climate.
void (*findSight(const Climate& climate, int index))(Brush&) {
    struct Stop {
        int chapter;
        size_t gate;
    };
    // Chapter first, then the place in its stops, counted from 0: {3, 8} needs at least nine of
    // them.
    constexpr Stop kGreenSights[] = {{2, 4}, {2, 2}, {4, 3}, {5, 5}, {3, 8}, {10, 0}};
    constexpr Stop kSnowySights[] = {{6, 2}, {6, 3}, {6, 4}, {6, 5}, {3, 6}, {6, 1}};
    constexpr Stop kDrySights[] = {{7, 4}, {7, 2}, {7, 6}, {7, 7}, {7, 3}, {7, 1}};
    // All three lists need the same length: the choice between them is a reference to an array,
    // from which std::size reads the length.
    const auto& sights = &climate == &kSnow ? kSnowySights : &climate == &kWaste ? kDrySights : kGreenSights;
    const Stop& stop = sights[static_cast<size_t>(index) % std::size(sights)];
    return stops::list(stop.chapter)[stop.gate];
}

/// On a hill, at a lake, or in the open.
void layMarvel(Brush& brush, const Climate& climate, const Rect& area, int index) {
    const uint32_t snow = styleOf(climate).snow;
    const auto stand = [&](Point foot, float size, void (*thing)(Brush&, uint32_t)) {
        // Puts the scene's foot, which is given for a square of 100, on the wanted place; size /
        // 100 scales it.
        const Point corner = area.origin() + foot - diorama::kFoot * (size / 100);
        brush.within({corner.x, corner.y, size, size}, [&] { thing(brush, snow); });
    };
    const auto lay = [&](const Grain& ground) { brush.box(area).print(ground, area); };
    // From 3 on no ground is laid, and 3 shows the first sight. It stands in the middle: in an
    // area of 200 by 160 its square begins at 46, 26.
    if (index >= 3) {
        // Nobody takes it for a lord's castle.
        constexpr float kSize = 108;
        const Point corner = area.origin() + Point{(area.width - kSize) / 2, (area.height - kSize) / 2};
        return brush.within({corner.x, corner.y, kSize, kSize}, [&] { findSight(climate, index - 3)(brush); });
    }
    // Ridge and lake have a fixed number here, so their shape stays the same and the foot can be a
    // fixed place on it.
    switch (index) {
        case 0:
            lay(model::ridge(climate, area.size(), 0));
            return stand({156, 106}, 112, marvel::lostCastle);
        case 1:
            lay(model::lake(climate, area.size(), 1));
            return stand({100, 76}, 128, marvel::waterfall);
        default:
            return stand({100, 136}, 170, marvel::giantsBones);
    }
}

/// Large, and seen from afar: a land has few of them, and none is in two lands.
void laySight(Brush& brush, const Climate& climate, const Rect& area, int index) {
    using Show = void (*)(Brush&, const Climate&, const Rect&);
    static constexpr Show kNorthern[] = {sight::frozenShip, sight::hotSprings, sight::snowKing};
    static constexpr Show kSouthern[] = {sight::oasis, sight::sphinx, sight::canyon};
    // Measures the northern list for both, so the southern one must be as long. A green land has
    // no sight, and its area stays as it was.
    const auto number = static_cast<size_t>(index) % std::size(kNorthern);
    if (&climate == &kSnow) kNorthern[number](brush, climate, area);
    if (&climate == &kWaste) kSouthern[number](brush, climate, area);
}

/// Each range but the first ones has something by which one knows it again: the last one burns.
void layMountains(Brush& brush, const Climate& climate, const Rect& area, int index) {
    struct Sight {
        int chapter;
        size_t gate;
        Point foot;
        float size;
    };
    // Ranges 0 and 1 are plain, 2 to 6 each get their stop from the table, and 7, one past its
    // end, burns.
    constexpr int kFirst = 2;
    constexpr Sight kSights[] = {{3, 2, {204, 128}, 84},
                                 {3, 4, {206, 120}, 74},
                                 {3, 3, {92, 172}, 74},
                                 {3, 5, {150, 164}, 84},
                                 {9, 3, {98, 170}, 78}};
    const int number = index - kFirst;
    const bool isBurning = number == std::ssize(kSights);
    brush.box(area).print((isBurning ? model::volcano : model::mountains)(climate, area.size(), index), area);
    if (isBurning) {
        // Smoke drifts right and rises, growing wider, paler and thinner: the last puff is 54 to
        // the right and 30 higher, with a radius of 22.4 and an opacity of 0.27. It starts at 94,
        // which is 0.47 of a width of 200, as the volcano's middle is.
        brush.soft(5, [&] {
            for (int i = 0; i < 7; ++i) {
                const auto up = static_cast<float>(i);
                brush.circle(area.origin() + Point{94 + 1.5f * up * up, 44 - 5 * up}, 8 + 2.4f * up)
                    .fill(mixed(0x4c4448, 0xd8d4d4, up / 7), 0.75f - 0.08f * up);
            }
        });
    }
    // Guards the table: plain ranges come out below 0, and the burning one at its length.
    if (number < 0 || number >= std::ssize(kSights)) return;
    const Sight& sight = kSights[number];
    const Point corner = area.origin() + sight.foot - diorama::kFoot * (sight.size / 100);
    brush.within({corner.x, corner.y, sight.size, sight.size}, [&] { stops::list(sight.chapter)[sight.gate](brush); });
}

}  // namespace

// Hands out the constants themselves, not copies, because styleOf, findSight and laySight compare
// addresses.
const Climate& climateOf(int land) {
    return land == 1 ? kSnow : land == 3 ? kWaste : kGreen;
}

// Works on a copy, so the constants keep their colours. Crops move towards country[1] by 0.1, the
// other two grounds by 0.4 and hedges by 0.6. Fewer fields pass as well: in a green land the bar
// in Ground::plough rises from 0.04 to 0.06.
Climate quiet(Climate climate) {
    climate.farmed -= 0.02f;
    const auto soften = [grass = climate.country[1]](uint32_t& color, float share) {
        color = mixed(color, grass, share);
    };
    for (Slope& crop : climate.crops) {
        soften(crop.top, 0.1f);
        soften(crop.bottom, 0.1f);
    }
    soften(climate.hedge.middle, 0.6f);
    soften(climate.hedge.dark, 0.6f);
    soften(climate.country[0], 0.4f);
    soften(climate.country[2], 0.4f);
    return climate;
}

// Sorted by their feet, so that what stands lower in the picture is painted later and covers what
// is behind. All shadows are thrown before, or they would fall on things already painted. The list
// comes by value, since it is reordered here.
void plant(Brush& brush, std::vector<Thing> things) {
    std::ranges::sort(things, {}, [](const Thing& thing) { return thing.foot.y; });
    // They end within the piece.
    throwShadows(brush, things, 0.2f);
    for (const Thing& thing : things) paint(brush, thing);
}

void paint(Brush& brush, const Climate& climate, Piece::Kind kind, const Rect& area, int index) {
    // Dice that begin nearly alike fall alike at first.
    Dice dice(static_cast<unsigned>(index + 3) * 99'991);
    // The index becomes the model's number, so it decides the shape.
    const auto show = [&](auto* model) { brush.box(area).print(model(climate, area.size(), index), area); };
    // A square with the area's height for both sides, whatever the width, so that scenes are not
    // stretched.
    const auto settle = [&](const auto& place) {
        brush.within({area.x, area.y, area.height, area.height}, [&] { place(brush, styleOf(climate)); });
    };
    switch (kind) {
        case Piece::Fields:
            return fields(brush, climate, area, dice);
        case Piece::Lake:
            return show(model::lake);
        case Piece::Mountains:
            return layMountains(brush, climate, area, index);
        case Piece::Hills:
            return show(model::ridge);
        case Piece::Wood:
            return show(model::wood);
        case Piece::Find:
            return find(brush, climate, area, index);
        case Piece::Marvel:
            return layMarvel(brush, climate, area, index);
        case Piece::Farm:
            // An area wider than high gets a hamlet; a square or narrow one gets a farm.
            return settle(area.width > area.height ? farmstead::hamlet : farmstead::farm);
        case Piece::Sight:
            return laySight(brush, climate, area, index);
        case Piece::Pasture:
            return settle([index](Brush& to, const auto& style) { pasture(to, style, index); });
    }
}

}  // namespace land
