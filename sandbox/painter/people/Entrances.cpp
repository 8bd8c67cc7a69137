/*
 * Builds and paints how a figure arrives, with a pose and surroundings chosen by his tool and
 * scene. paint asks wayOf for a Way, whose function fills two sculptures through one Entrance:
 * what is there before him, and he with his things. Just one of them is painted per call, and
 * flames are drawn over the finished figure. A pose sets its bones, adds the body and then builds
 * around it. Many x values are multiplied by a side's sign, so that scenes mirror when he is
 * turned round. splinter paints what flies about in the same entrance.
 */
#include "sandbox/painter/people/Entrances.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Stonework.h"

using namespace ink;

namespace entrance {

namespace {

using namespace traits;
using namespace sculpture;
using sculpture::Place;

// Where the sculptures' origin falls in the picture. Scenes count heights upward from here, so a
// floor has its top at 0.
constexpr Point kGround{384, 612};
constexpr float kCourse = 11;

/// It burns before everything else; in centimetres.
struct Fire {
    // In the coordinates of the figure's sculpture, with y upward; paint turns it into a point of
    // the picture.
    Point foot;
    float width;
    float height;
};

// Poses get it as const and can still add to both sculptures and to the fires, because constness
// doesn't reach through references. The three must outlive it; paint owns them.
struct Entrance {
    /// Where he comes to, which is there before him.
    Sculpture& place;
    /// He and what he has with him.
    Sculpture& sculpture;
    Looks looks;
    std::vector<Fire>& fires;

    // The tool is on the right unless he is turned round. Together with freeSide it gives the sign
    // by which poses multiply their x values, so a new pose should take its sides from here and
    // not name left or right.
    Side toolSide() const { return looks.isTurnedRound() ? Side::Left : Side::Right; }
    Side freeSide() const { return looks.isTurnedRound() ? Side::Right : Side::Left; }
    // Poses call this after their last change to the bones, and before they build what stands
    // around him.
    void add(const Bones& bones) const { somebody(sculpture, bones, looks, Extent::Whole); }
};

// Wraps lead with the same outward, downward direction for either hand. changesSides calls lead
// itself for one arm, since it needs another direction there.
void grip(Bones& bones, Side side, const Vector& hand, const Vector& thumb, Grasp grasp = Grasp::Fist) {
    bones.lead(side, hand, thumb, {sign(side), -0.6f, -0.3f}, grasp);
}

/// It fills the picture below him.
Chisel wallOf(const Entrance& entrance) {
    Chisel wall(stonework(entrance.place, Place({0, 0, -8}), kStone.middle, kCourse));
    // Middle and half height are both eight courses, so the top lies at 0, level with a foot that
    // is put on the ground.
    wall.slab({0, -8 * kCourse, 0}, {150, 8 * kCourse, 40}, 1);
    // Handed back so that takesWall and liftsGate can go on building in the same stonework.
    return wall;
}

/// He has climbed the wall, and sets a foot on it as if it were his.
void takesWall(const Entrance& entrance) {
    // Both heights are whole courses, 77 and 44, in keeping with the stonework they are built
    // from.
    constexpr float kHigh = 7 * kCourse;
    constexpr float kStep = 4 * kCourse;
    const Side free = entrance.freeSide();
    const Side tool = entrance.toolSide();
    const float side = sign(free);
    Bones bones(entrance.looks);
    bones.moveTo(Place({-6 * side, 0, 10}));
    bones.turnChest({.aside = 14 * side, .lean = -7 * side});
    // The foot's height is kStep, the top of the block added below, and its x of 34 lies within
    // that block's 15 to 65. Block, foot and the hand above it have to move together.
    bones.step(free, Place({34 * side, kStep, 16}).at({}, {.aside = 26 * side}));
    bones.step(tool, Place({-24 * side, 0, 6}).at({}, {.aside = -24 * side}));
    grip(bones, free, {25 * side, kStep + 39, 42}, {-side, 0.2f, 0.3f}, Grasp::Loose);
    grip(bones, tool, {-56 * side, 158, 18}, {-0.55f * side, 1, -0.1f});
    bones.look({.aside = -8 * side, .nod = -4, .lean = 5 * side});
    entrance.add(bones);
    const Chisel wall = wallOf(entrance);
    wall.slab({side * 40, kStep / 2, 10}, {25, kStep / 2, 20}, 1);
    // Middle and half height are equal, so these stand on the wall's top and reach up to 77. One
    // is farther out than the other, and the sign swaps them when he is turned round.
    for (const float x : {128.0f, -96.0f}) wall.slab({side * x, kHigh / 2, 0}, {24, kHigh / 2, 18}, 1);
}

/// Of the door that he breaks through.
constexpr float kBoard = 24;

/// Boards break off along their fibres, each at its own height and with splinters of its own.
std::vector<Point> breakBoards() {
    // One height per board, from left to right. The outline relies on both arrays having the same
    // length: the upper one also sets where the boards lie.
    constexpr std::array kUpper{122.0f, 156.0f, 171.0f, 178.0f, 168.0f, 160.0f, 128.0f};
    constexpr std::array kLower{88.0f, 63.0f, 26.0f, 8.0f, 18.0f, 58.0f, 80.0f};
    /// From one side of a board to the other, as shares of its width.
    constexpr Point kSplinters[] = {{0, 0}, {0.16f, 15}, {0.3f, 3}, {0.52f, 21}, {0.66f, 6}, {0.84f, 11}, {1, -4}};
    std::vector<Point> hole;
    // Adds one board's broken end to the outline. With way at 1 it runs from left to right and its
    // splinters point up; with -1 it runs back and they point down.
    const auto edge = [&](size_t board, float high, float way) {
        // Centres the seven boards on 0: board 3 starts at 24 * (3 - 3.5) = -12 and ends at 12.
        // Each is thus centred on a multiple of kBoard, as the door's slabs are, and toBreak finds
        // a board by rounding for the same reason.
        const float left = kBoard * (static_cast<float>(board) - 0.5f * kUpper.size());
        // No two neighbours break alike.
        const bool isMirrored = board % 2 == 1;
        // Splinters are scaled by 0.6, 0.9 or 1.2 in turn. Combined with the mirroring, a shape
        // comes back after six boards.
        const float rough = 0.6f + 0.3f * static_cast<float>(board % 3);
        for (size_t i = 0; i < std::size(kSplinters); ++i) {
            // Mirroring turns the splinters' direction round, so the list has to be read from its
            // other end to keep the outline moving one way. For board 1 on the upper edge, the
            // last splinter comes first, and its x of 1 becomes 0, the board's left side.
            const bool isFromLeft = isMirrored != (way > 0);
            const Point& splinter = kSplinters[isFromLeft ? i : std::size(kSplinters) - 1 - i];
            const float along = isMirrored ? 1 - splinter.x : splinter.x;
            hole.push_back({left + kBoard * along, high + way * rough * splinter.y});
        }
    };
    for (size_t i = 0; i < kUpper.size(); ++i) edge(i, kUpper[i], 1);
    // Back from right to left, which closes the outline without crossing it. The index is tested
    // before it is lowered, so the unsigned counter ends after board 0.
    for (size_t i = kLower.size(); i-- > 0;) edge(i, kLower[i], -1);
    return hole;
}

/// How far it is to where this board is broken.
float toBreak(const std::vector<Point>& outline, Point at) {
    // Stays at 1000 if no edge belongs to the board, which is far enough to leave the wood its old
    // colour.
    float nearest = 1000;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Point way = outline[(i + 1) % outline.size()] - outline[i];
        // An edge belongs to the board in which its middle lies: x = 30 gives round(1.25) = 1, the
        // board from 12 to 36. Without this, a break would also bleach the neighbour's wood.
        const bool isOfThisBoard = std::round((outline[i].x + way.x / 2) / kBoard) == std::round(at.x / kBoard);
        // Upright edges lie between two boards.
        if (std::abs(way.x) < 0.5f || !isOfThisBoard) continue;
        const Point from = at - outline[i];
        // Projects the point onto the edge and holds it between the ends. The divisor can't be
        // zero, as edges narrower than 0.5 have been skipped.
        const float share = std::clamp((from.x * way.x + from.y * way.y) / (way.x * way.x + way.y * way.y), 0.0f, 1.0f);
        nearest = std::min(nearest, (from - way * share).length());
    }
    return nearest;
}

/// With a hole, and what was there lies at his feet.
void brokenDoor(const Entrance& entrance) {
    // The same outline cuts the boards and guides their dye, so the pale rim follows every
    // splinter.
    const std::vector<Point> hole = breakBoards();
    Body& door = entrance.place.add(Place({0, 0, -30}), matter::leather(0x744420));
    // Fifteen boards, 24 apart and 23.2 wide, which leaves a gap of 0.8 between neighbours.
    for (int i = -7; i <= 7; ++i)
        Chisel(door).slab({kBoard * static_cast<float>(i), 0, 0}, {kBoard / 2 - 0.4f, 230, 4}, 1.6f);
    // The hole is captured by copy, because the body keeps this function and uses it after
    // brokenDoor has returned.
    door.dye = [hole](const Vector& at, Stuff& stuff) {
        const float board = std::round(at.x / kBoard);
        // The board's number shifts the wave, so that the grain doesn't run on from one board into
        // the next.
        const float bend = std::sin(0.05f * at.y + 2.1f * board) + 0.4f * std::sin(0.17f * at.y + at.x);
        // The weights add up so that this stays between 0 and 1, as the blends below expect.
        const float fibre = 0.5f + 0.3f * std::sin(1.5f * at.x + 2.4f * bend) + 0.2f * std::sin(4.3f * at.x + bend);
        const Vector wood = stuff.colour * between(0.78f, 1.12f, fibre) * (1 + 0.1f * std::sin(5 * board));
        // Where it has just broken, it is pale.
        const float fresh = smooth(3.2f + 2 * fibre, 0.6f, toBreak(hole, {at.x, at.y}));
        stuff.colour = wood.towards(colour(0xe0b078) * between(0.85f, 1.1f, fibre), 0.85f * fresh);
    };
    // The door's middle is at -30 and half its depth is 4, so -26 is its front face, and the bands
    // stand out from it by 1.5.
    Body& bands = entrance.place.add(Place({0, 0, -26}), matter::metal(matter::kIron));
    for (const float high : {34.0f, 160.0f}) {
        Chisel(bands).slab({0, high, 0}, {180, 6, 1.5f}, 0.8f);
        for (int i = -7; i <= 7; ++i) Chisel(bands).ball({kBoard * static_cast<float>(i), high, 1.5f}, {2.6f, 2.6f, 2});
    }
    // Cut once all the slabs are there. The bands need a cut of their own, as they are another
    // body.
    Chisel(door).carve().plate({}, hole, 12, 0);
    // Iron tears off in one piece.
    Chisel(bands).carve().plate(
        {}, {{-57, 220}, {-63, 100}, {-39, 60}, {-34, 0}, {37, 0}, {41, 60}, {62, 100}, {59, 220}}, 12, 0);
    Body& boards = entrance.place.add(Place(), matter::leather(0xa06a38));
    // Each has x, height and lean. The less a board is tipped over, the higher its middle, so that
    // its lower end stays near the floor: 12 for a lean of 62, but 4 for 94. Their turn grows with
    // x, which fans them out around him.
    for (const auto& [x, high, lean] : {std::tuple{-92.0f, 5.0f, 84.0f},
                                        {-66.0f, 12.0f, 62.0f},
                                        {-34.0f, 4.0f, 94.0f},
                                        {44.0f, 4.0f, 88.0f},
                                        {72.0f, 11.0f, -66.0f},
                                        {98.0f, 5.0f, -82.0f}})
        Chisel(boards).slab({x, high, 66}, {5, 20, 1.6f}, 0.4f, {.aside = x / 4, .lean = lean});
}

/// Through the door, which wasn't locked.
void breaksIn(const Entrance& entrance) {
    const Side tool = entrance.toolSide();
    const float side = sign(tool);
    Bones bones(entrance.looks);
    bones.moveTo(Place({0, -8, 30}));
    bones.turnChest({.aside = 16 * side, .nod = 12, .lean = -6 * side});
    bones.step(entrance.freeSide(), Place({-22 * side, 0, 56}).at({}, {.aside = -10 * side}));
    bones.step(tool, Place({24 * side, 10, -4}).at({}, {.aside = 20 * side, .nod = 40}));
    grip(bones, tool, {52 * side, 146, 10}, {0.2f * side, 1, -0.3f});
    grip(bones, entrance.freeSide(), {-34 * side, 104, 62}, {0, 1, 0.2f});
    bones.look({.aside = -8 * side, .nod = 4, .lean = 5 * side});
    entrance.add(bones);
    brokenDoor(entrance);
}

/// With feathers of this colour.
void arrow(Sculpture& sculpture, const Vector& tail, const Vector& tip, uint32_t colour) {
    // Tail and tip must differ, or there is no direction to take. Both bodies are placed at the
    // tail, so their shapes are given relative to it.
    const Vector way = (tip - tail).unit();
    Chisel(sculpture.add(Place(tail), matter::leather(0xd0a060))).limb({}, tip - tail, 1.3f, 1.3f);
    Body& feathers = sculpture.add(Place(tail), matter::cloth(colour));
    // Three strips start above, at and below the shaft and meet on it 18 further on.
    for (const float turn : {-1.0f, 0.0f, 1.0f})
        Chisel(feathers).limb(way * 2 + Vector{0, 4.5f * turn, 3}, way * 18, 1.9f, 0.7f);
}

/// Red where the sun has reached it, and yellow around its stalk.
void apple(Sculpture& sculpture, const Vector& middle) {
    // Being constexpr, it can be read in the dye below without a capture; a plain variable would
    // need one.
    constexpr float kSize = 17;
    Body& fruit =
        sculpture.add(Place(middle), {.kind = Stuff::Kind::Leather, .colour = colour(0xc42418), .gloss = 0.5f});
    const Chisel flesh(fruit);
    flesh.ball({0, 2, 0}, {kSize, 0.84f * kSize, kSize}).add(6).ball({0, -7, 0}, {0.7f * kSize, 9, 0.7f * kSize});
    // The hollow's lowest point is 18.5 - 5 = 13.5, while the flesh reaches about 16.3. The stalk
    // starts at 11, below the hollow's floor, so it is rooted in the flesh.
    flesh.carve(5).ball({0, kSize + 1.5f, 0}, {5, 5, 5});
    fruit.dye = [](const Vector& at, Stuff& stuff) {
        const float turn = std::atan2(at.x, at.z);
        const float streaks = 0.5f + 0.3f * std::sin(17 * turn) + 0.2f * std::sin(41 * turn + 0.2f * at.y);
        // Falls from red to yellow as the height goes from 7 to 19. Streaks add up to 7 to the
        // height, so yellow runs down in tongues, and a larger x keeps the red higher on that
        // side.
        const float ripe = smooth(kSize + 2, 7, at.y + 7 * streaks - 0.25f * at.x);
        stuff.colour = colour(0xf0c040).towards(stuff.colour, ripe) * between(0.86f, 1.1f, streaks);
    };
    const Vector stalk{4, kSize + 10, 0};
    Chisel(sculpture.add(Place(middle), matter::leather(0x5a3a1c))).limb({0, kSize - 6, 0}, stalk, 1.2f, 1.6f);
    Chisel(sculpture.add(Place(middle), matter::leather(0x5c9a2c)))
        .ball(stalk + Vector{8, -5, 3}, {9, 1.3f, 5}, {.nod = 46, .lean = -16});
}

/// On what is left of its tree, with his arrow in it.
void piercedApple(const Entrance& entrance, const Vector& place) {
    constexpr float kStump = 15;
    const float side = sign(entrance.toolSide());
    // The stump's top, given that place is the apple's middle. For 106 it is 91, and the apple's
    // underside at 106 - 16 = 90 sinks in a little instead of hovering.
    const float high = place.y - 15;
    Body& bark = entrance.place.add(Place({place.x, 0, place.z}), matter::leather(0x6a4628));
    bark.relief = [](const Vector& at) {
        const float turn = std::atan2(at.x, at.z);
        return 0.6f * std::sin(9 * turn + 1.4f * std::sin(0.09f * at.y)) + 0.25f * std::sin(23 * turn + 0.2f * at.y);
    };
    Chisel(bark).cone({0, high / 2, 0}, {1.2f * kStump, high / 2, 1.2f * kStump}, 0.84f, 2);
    Chisel(bark).add(5).limb({8 * side, high - 34, 6}, {27 * side, high - 16, 12}, 5.4f, 4);
    Body& heart = entrance.place.add(Place({place.x, high, place.z}), matter::leather(0xdcb478));
    Chisel(heart).cone({}, {0.92f * kStump, 1.6f, 0.92f * kStump}, 1, 0.6f);
    apple(entrance.place, place);
    // Away from him and slightly down, as he stands on the tool side of the apple.
    const Vector way = Vector{-side, -0.12f, 0.1f}.unit();
    // The shaft runs from 64 before the apple's middle to 30 behind it. The steel goes from 28 to
    // 40, overlapping the shaft by 2 and well clear of the flesh. Its feathers take their colour
    // from his cloth, so looks.cloth must be set.
    arrow(entrance.place, place + way * -64, place + way * 30, entrance.looks.cloth->middle);
    Chisel(entrance.place.add(Place(place), matter::metal(matter::kSteel))).limb(way * 28, way * 40, 3.2f, 0.2f);
}

/// His arrow is there before him, and an apple with it.
void shootsAhead(const Entrance& entrance) {
    const float side = sign(entrance.toolSide());
    Bones bones(entrance.looks);
    bones.moveTo(Place({34 * side, 0, 0}));
    bones.turnChest({.aside = -14 * side, .lean = 6 * side});
    bones.step(entrance.toolSide(), Place({48 * side, 0, 8}).at({}, {.aside = 30 * side}));
    bones.step(entrance.freeSide(), Place({14 * side, 14, 22}).at({}, {.aside = -20 * side, .nod = 20}));
    grip(bones, entrance.toolSide(), {76 * side, 118, 14}, {0.15f * side, 1, 0});
    grip(bones, entrance.freeSide(), {2 * side, 152, 14}, {-side, 0.4f, 0}, Grasp::Open);
    bones.look({.aside = -14 * side, .lean = -7 * side});
    entrance.add(bones);
    wallOf(entrance);
    piercedApple(entrance, {-62 * side, 106, 34});
}

/// All that was shot at him sticks in his shield, or in the ground around him.
void withstands(const Entrance& entrance) {
    const Side tool = entrance.toolSide();
    const float side = sign(tool);
    Bones bones(entrance.looks);
    bones.moveTo(Place({8 * side, 0, 6}));
    bones.turnChest({.aside = -12 * side, .nod = 3, .lean = 4 * side});
    bones.step(entrance.freeSide(), Place({-24 * side, 0, 26}).at({}, {.aside = -18 * side}));
    bones.step(tool, Place({36 * side, 0, -4}).at({}, {.aside = 30 * side}));
    grip(bones, tool, {56 * side, 122, 14}, {0.1f * side, 1, 0});
    grip(bones, entrance.freeSide(), {-20 * side, 108, 60}, {0, 1, 0.2f});
    bones.look({.aside = -6 * side, .nod = -3, .lean = -4 * side});
    entrance.add(bones);
    wallOf(entrance);
    // It is seen from its edge.
    const Vector shield = bones.arm(entrance.freeSide()).hand.origin() + Vector{-7 * side, 0, 0};
    for (const Point& hit : {Point{-12, 16}, {5, 22}, {13, 4}, {-8, -8}, {6, -18}}) {
        // Seen from the edge, the shield's width lies in depth, so a hit's x becomes z. The hit
        // {5, 22} ends 22 above the middle and 5 towards the viewer.
        const Vector tip = shield + Vector{0, hit.y, hit.x};
        // These belong to his sculpture and come with him; the ones that missed go to the place
        // and are there before him.
        arrow(entrance.sculpture, tip + Vector{-34 * side + hit.x, 22 + 0.6f * hit.y, 30}, tip, kRuby.middle);
    }
    constexpr int kMissed = 11;
    for (int i = 0; i < kMissed; ++i) {
        const auto number = static_cast<float>(i);
        // Sines scatter the arrows in a way that repeats exactly, which matters because each call
        // of paint builds the scene anew. They stand about 23 apart, with the tips 2 below the
        // ground's top so that they stick in it.
        const Vector tip{(number - 5) * 23 + 7 * std::sin(3 * number), -2, -14 + 12 * std::sin(5 * number)};
        arrow(entrance.place, tip + Vector{-20 * side - 8 * std::sin(2 * number), 54 + 6 * std::sin(number), 6}, tip,
              kRuby.middle);
    }
}

/// What stood in his way lies at his feet now.
void fellsTree(const Entrance& entrance) {
    constexpr float kTrunk = 17;
    constexpr uint32_t kBark = 0x6a4628;
    constexpr uint32_t kHeart = 0xd8a868;
    const Side free = entrance.freeSide();
    const Side tool = entrance.toolSide();
    const float side = sign(free);
    Bones bones(entrance.looks);
    bones.moveTo(Place({-8 * side, 0, 0}));
    bones.turnChest({.aside = 12 * side, .lean = -6 * side});
    // The trunk's middle lies at 17 and its radius is 17, so twice kTrunk is its top, where the
    // foot stands. The free hand is measured from there too.
    bones.step(free, Place({26 * side, 2 * kTrunk, 22}).at({}, {.aside = 20 * side}));
    bones.step(tool, Place({-26 * side, 0, 2}).at({}, {.aside = -24 * side}));
    grip(bones, free, {24 * side, 2 * kTrunk + 40, 44}, {-side, 0.2f, 0.3f}, Grasp::Loose);
    grip(bones, tool, {-54 * side, 150, 16}, {-0.5f * side, 1, -0.1f});
    bones.look({.aside = -8 * side, .nod = -4, .lean = 5 * side});
    entrance.add(bones);
    Body& ground = entrance.place.add(Place(), matter::leather(0x5c7034));
    ground.relief = [](const Vector& at) { return 1.2f * std::sin(0.5f * at.x) * std::sin(0.4f * at.z); };
    Chisel(ground).slab({0, -100, 0}, {190, 100, 70}, 3);
    Body& bark = entrance.place.add(Place(), matter::leather(kBark));
    bark.relief = [](const Vector& at) { return 0.7f * std::sin(0.9f * at.y + std::sin(0.1f * at.x)); };
    // It lies beside its stump.
    Chisel(bark).limb({-20 * side, kTrunk, 22}, {190 * side, kTrunk + 4, 10}, kTrunk, 0.9f * kTrunk);
    Chisel(bark).cone({-92 * side, 13, 0}, {22, 15, 22}, 0.86f, 2);
    Body& heart = entrance.place.add(Place(), matter::leather(kHeart));
    // The stump ends at 13 + 15 = 28, and the pale wood is centred on that height to cover its
    // top.
    Chisel(heart).cone({-92 * side, 28, 0}, {18, 2, 18}, 0.9f, 1);
    // The felled end narrows from nearly the trunk's thickness to a third of it, like wood hewn
    // from all round.
    Chisel(heart).limb({-32 * side, kTrunk, 23}, {-20 * side, kTrunk, 22}, 0.3f * kTrunk, 0.94f * kTrunk);
}

/// It was closed until he took it in one hand.
void liftsGate(const Entrance& entrance) {
    constexpr float kLifted = 175;
    constexpr float kBetween = 26;
    const Side free = entrance.freeSide();
    const Side tool = entrance.toolSide();
    const float side = sign(free);
    Bones bones(entrance.looks);
    bones.turnChest({.aside = 8 * side, .lean = -5 * side});
    bones.step(free, Place({22 * side, 0, 18}).at({}, {.aside = 18 * side}));
    bones.step(tool, Place({-22 * side, 0, 0}).at({}, {.aside = -22 * side}));
    // At the height of the lower crossbar, so he holds the gate by it. Change kLifted and hand and
    // gate move together.
    grip(bones, free, {30 * side, kLifted, 12}, {-side, 0, 0.2f});
    grip(bones, tool, {-52 * side, 118, 22}, {-0.2f * side, 1, 0});
    bones.look({.aside = -6 * side, .lean = 4 * side});
    entrance.add(bones);
    const Chisel wall = wallOf(entrance);
    // The pillars' inner faces are at 128 - 34 = 94, just where the crossbars end. They stand
    // alike on both sides and need no sign.
    for (const float x : {-128.0f, 128.0f}) wall.slab({x, 150, 0}, {34, 150, 26}, 1);
    const Chisel bars(entrance.place.add(Place({0, 0, 4}), matter::metal(matter::kIron)));
    for (int i = -3; i <= 3; ++i) {
        const float x = kBetween * static_cast<float>(i);
        bars.limb({x, kLifted, 0}, {x, kLifted + 120, 0}, 3.4f, 3.4f);
        // Spikes taper down from the lower crossbar to 158, which has to stay above his head.
        bars.limb({x, kLifted, 0}, {x, kLifted - 17, 0}, 4.6f, 0.4f);
    }
    for (const float high : {0.0f, 30.0f}) bars.slab({0, kLifted + high, 0}, {94, 3.4f, 3.4f}, 1);
}

/// As high as a child.
void chessman(Sculpture& sculpture, const Vector& foot, float high, uint32_t wood, bool isKing) {
    Body& man = sculpture.add(Place(foot), matter::leather(wood));
    const Chisel chisel(man);
    // high is the height of the collar, not of the whole man: the head ends 20.5 above it. A
    // king's cross adds to that and reaches 35 above it.
    chisel.cone({0, 4, 0}, {17, 5, 17}, 0.86f, 1.5f).cone({0, high / 2, 0}, {12, high / 2, 12}, 0.46f, 1);
    chisel.cone({0, high, 0}, {10, 2, 10}, 1, 1).ball({0, high + 10, 0}, 10.5f);
    if (isKing) chisel.slab({0, high + 27, 0}, {2.4f, 8, 2.4f}, 0.8f).slab({0, high + 28, 0}, {7, 2.4f, 2.4f}, 0.8f);
}

/// He thinks before he fights, and has set up his men already.
void makesMove(const Entrance& entrance) {
    constexpr uint32_t kBright = 0xe6cc9a;
    constexpr uint32_t kDark = 0x6a3c20;
    constexpr float kField = 30;
    const Side free = entrance.freeSide();
    const Side tool = entrance.toolSide();
    const float side = sign(free);
    Bones bones(entrance.looks);
    bones.moveTo(Place({-6 * side, 0, 4}));
    bones.turnChest({.aside = 10 * side, .nod = 4, .lean = -5 * side});
    bones.step(free, Place({16 * side, 0, 22}).at({}, {.aside = 24 * side}));
    bones.step(tool, Place({-22 * side, 0, 0}).at({}, {.aside = -22 * side}));
    // His hand lies on the king.
    grip(bones, free, {56 * side, 103, 26}, {-0.3f * side, 0.2f, 1}, Grasp::Open);
    grip(bones, tool, {-36 * side, 116, 32}, {0, 1, 0});
    bones.look({.aside = -8 * side, .lean = 4 * side});
    entrance.add(bones);
    Body& board = entrance.place.add(Place(), matter::leather(kDark));
    board.dye = [](const Vector& at, Stuff& own) {
        // Rounded down, not towards 0, so that the fields on either side of x = 0 differ: -10
        // gives -1 and is dark, 10 gives 0 and is bright. Below -15 one is added, which shifts the
        // second row on the front edge; x = 40, y = -20 gives 2, bright.
        const int field = static_cast<int>(std::floor(at.x / kField)) + (at.y > -kField / 2 ? 0 : 1);
        // Two rows of 15 are dyed, and further down the board keeps its dark wood.
        if (at.y > -kField) own.colour = colour(field % 2 == 0 ? kBright : kDark);
    };
    Chisel(board).slab({0, -100, 0}, {190, 100, 60}, 1);
    // With its cross this king is 62 + 35 = 97 high, just under the open hand at 103. Move one and
    // the other must follow.
    chessman(entrance.place, {62 * side, 0, 16}, 62, kBright, true);
    for (const auto& [x, z, wood] : {std::tuple{104.0f, 26.0f, kBright},
                                     {24.0f, -30.0f, kBright},
                                     {-58.0f, -24.0f, kDark},
                                     {-94.0f, 8.0f, kDark},
                                     {-128.0f, -20.0f, kDark}})
        chessman(entrance.place, {x * side, 0, z}, 38, wood, false);
}

/// He steps out of rings of light, and needs no ground yet.
void appears(const Entrance& entrance) {
    const float side = sign(entrance.toolSide());
    Bones bones = poseOf(entrance.looks, Extent::Whole);
    bones.moveTo(Place({0, 26, 0}).at({}, {.lean = 3 * side}));
    for (const Side one : kSides)
        bones.step(one, Place({sign(one) * 9, one == Side::Left ? 16.0f : 26.0f, 0}).at({}, {.nod = 40}));
    entrance.add(bones);
    // A figure may come without a spell; turquoise stands in then.
    const Ink& magic = entrance.looks.spell != nullptr ? *entrance.looks.spell : kTurquoise;
    const Vector shine = colour(magic.light) * 1.8f;
    // Everything here goes to his own sculpture, so the place stays empty until he comes.
    Body& rings = entrance.sculpture.add(Place(), {.kind = Stuff::Kind::Glowing, .colour = shine});
    for (const auto& [high, wide, lean] : {std::tuple{4.0f, 74.0f, 0.0f}, {30.0f, 62.0f, 9.0f}, {64.0f, 54.0f, -10.0f}})
        Chisel(rings).ring({0, high, 0}, {wide, 1, wide}, 0.9f, {.nod = 13, .lean = lean});
    constexpr int kSparks = 34;
    for (int i = 0; i < kSparks; ++i) {
        const auto number = static_cast<float>(i);
        // Between 20 and 80 from the middle. The turn of 2.4 per spark is close to the golden
        // angle, which keeps them from lining up as they climb to about 185.
        const float out = 50 + 30 * std::sin(7 * number);
        Chisel(rings).ball({out * std::sin(2.4f * number), 5.6f * number, out * std::cos(2.4f * number)},
                           1 + 0.8f * std::sin(3 * number));
    }
    for (const float high : {10.0f, 90.0f})
        entrance.sculpture.add(Lamp{.place = {0, high, 46}, .color = magic.light, .reach = 34});
}

/// It hangs from a hand, and its hem burns already.
void burningCloak(const Entrance& entrance, const Vector& held) {
    const float side = sign(entrance.toolSide());
    // Placed at the hand, so the cloth's shapes and its dye count from there, with y falling
    // towards the hem.
    Body& cloak = entrance.sculpture.add(Place(held), matter::cloth(kRuby.middle));
    Chisel(cloak).strap({{{0, 4, 0}, {0, 0, 1}, 3, 3},
                         {{-2 * side, -14, 0}, {0.2f, 0, 1}, 10, 2.6f},
                         {{-6 * side, -46, 0}, {-0.2f, 0, 1}, 20, 2.4f},
                         {{-10 * side, -76, 2}, {0.1f, 0, 1}, 26, 2}});
    cloak.relief = [](const Vector& at) { return 2.2f * std::sin(0.7f * at.x + 0.05f * at.y); };
    // Above the flames it is charred.
    const auto charred = [](const Vector& at) { return at.y + 66 + 5 * std::sin(0.35f * at.x) + 2 * std::sin(at.x); };
    // Waves aside, the cloth keeps its colour above -58 and is fully black below -70. The copy of
    // charred lives on in the dye after this function ends.
    cloak.dye = [charred](const Vector& at, Stuff& own) {
        own.colour = own.colour.towards({0.03f, 0.015f, 0.01f}, smooth(8, -4, charred(at)));
    };
    // Fires aren't part of a body, so the hand's position has to be added here. They start 104
    // below it, and the tallest, at 52, licks up to -52, over the charred edge.
    const Point hem{held.x - 9 * side, held.y - 104};
    for (const Fire& fire : {Fire{{-17, 5}, 15, 34}, {{16, 5}, 16, 40}, {{-2, 0}, 26, 52}})
        entrance.fires.push_back({hem + fire.foot, fire.width, fire.height});
    entrance.sculpture.add(Lamp{.place = held + Vector{-10 * side, -60, 24}, .color = 0xff9030, .reach = 40});
}

/// What he wore for his old lord goes into the fire.
void changesSides(const Entrance& entrance) {
    const float side = sign(entrance.toolSide());
    Bones bones(entrance.looks);
    bones.moveTo(Place({18 * side, 0, 0}));
    bones.turnChest({.aside = -20 * side, .lean = 5 * side});
    bones.step(entrance.toolSide(), Place({34 * side, 0, 0}).at({}, {.aside = 26 * side}));
    bones.step(entrance.freeSide(), Place({-2 * side, 0, 14}).at({}, {.aside = -24 * side}));
    bones.lead(entrance.toolSide(), {60 * side, 124, 24}, {0.2f * side, 1, -0.1f}, {0.2f * side, -1, -0.2f});
    grip(bones, entrance.freeSide(), {-42 * side, 132, 30}, {0, 1, 0});
    bones.look({.aside = -10 * side, .lean = -4 * side});
    entrance.add(bones);
    // Needs the finished grip, since the cloak hangs from where the hand is.
    burningCloak(entrance, bones.arm(entrance.freeSide()).hand.origin());
    Body& floor = entrance.place.add(Place(), matter::leather(matter::kWood));
    floor.dye = matter::boards(kCourse);
    Chisel(floor).slab({0, -100, 0}, {150, 100, 60}, 1);
}

void board(Sculpture& sculpture, const Looks& /*looks*/) {
    Chisel(sculpture.add(Place(), matter::leather(0xa06a38))).slab({}, {7, 34, 3}, 1, {.aside = 24, .lean = 12});
}
void pawn(Sculpture& sculpture, const Looks& /*looks*/) {
    // Set 24 lower, so that a man about 51 high is centred on the origin, which splinter puts in
    // the middle of its picture.
    chessman(sculpture, {0, -24, 0}, 30, 0xe6cc9a, false);
}
void rubble(Sculpture& sculpture, const Looks& /*looks*/) {
    Chisel(sculpture.add(Place(), matter::leather(0xb4a68e))).slab({}, {20, 15, 16}, 6, {.aside = 30, .lean = 16});
}
void leaf(Sculpture& sculpture, const Looks& /*looks*/) {
    Body& body = sculpture.add(Place(), matter::cloth(0x7cc040));
    Chisel(body).strap({{{-30, -12, 0}, {0, 0, 1}, 1, 0.8f},
                        {{-12, -4, 2}, {0, 0.2f, 1}, 11, 0.8f},
                        {{8, 4, 2}, {0, 0.1f, 1}, 10, 0.8f},
                        {{30, 14, 0}, {0, 0, 1}, 0.6f, 0.6f}});
    body.relief = [](const Vector& at) { return 0.8f * std::abs(std::sin(0.3f * at.x)); };
}
void spark(Sculpture& sculpture, const Looks& looks) {
    // The tavern comes before the spell: there the sparks belong to the burning cloak and are
    // amber whatever magic he has.
    const Ink& magic = looks.scene == Tavern ? kAmber : looks.spell != nullptr ? *looks.spell : kTurquoise;
    Chisel(sculpture.add(Place(), {.kind = Stuff::Kind::Glowing, .colour = colour(magic.light) * 2})).ball({}, 9);
    sculpture.add(Lamp{.color = magic.light, .reach = 22});
}

/// What he does, how many of the picture's pixels a centimetre has, and what flies about as he comes.
struct Way {
    // Plain function pointers, so a new entrance is a function of this shape and one line in
    // wayOf.
    void (*comes)(const Entrance&);
    float scale;
    void (*flies)(Sculpture&, const Looks&);
};

/// By what he fights with, and where he comes from.
Way wayOf(const Looks& looks) {
    // The order counts. In the tavern he changes sides whatever he holds, so no other rule may
    // come first.
    if (looks.scene == Tavern) return {changesSides, 3.3f, spark};
    // Away from the bridge a shield withstands. On the bridge it gets past this line and breaks
    // the door like a hammer.
    if (looks.tool == Shield && looks.scene != Bridge) return {withstands, 2.9f, rubble};
    switch (looks.tool) {
        case Shield:
        case Hammer:
            return {breaksIn, 3, board};
        case Axe:
            return {fellsTree, 2.8f, board};
        case Spear:
            return {liftsGate, 2.9f, rubble};
        case Looks::Tool::Bow:
            return {shootsAhead, 3.2f, leaf};
        case Book:
            return {makesMove, 2.9f, pawn};
        case Staff:
        case Potion:
        case Sun:
            return {appears, 2.8f, spark};
        // Tools without an entrance of their own, or none at all, end up on the wall.
        default:
            return {takesWall, 2.75f, rubble};
    }
}

}  // namespace

void paint(Brush& brush, const Looks& looks, Part part) {
    // Both sculptures are built in full whichever part is asked for, so that the two calls agree
    // on pose, scale and light.
    Sculpture place(figure::lightOf(looks.scene));
    Sculpture himself(figure::lightOf(looks.scene));
    const Way way = wayOf(looks);
    std::vector<Fire> fires;
    way.comes({place, himself, looks, fires});
    if (part == Part::Place) return figure::scene(brush, looks, [&] { place.paint(brush, kGround, way.scale); });
    himself.paint(brush, kGround, way.scale);
    // After the figure, so the flames lie over the cloak.
    for (const Fire& fire : fires) {
        // Scenes count y upward and the picture downward, hence the minus. At a scale of 3.3, a
        // foot 28 above the ground lands 92.4 higher in the picture, at y = 519.6.
        const Point foot = kGround + Point{fire.foot.x, -fire.foot.y} * way.scale;
        light::fire(brush, foot, fire.width * way.scale, fire.height * way.scale);
    }
}

// Uses the same wayOf as paint, so what flies about matches the entrance. Its picture has its
// middle at {50, 50} and one pixel per centimetre, whatever the scene's own scale.
void splinter(Brush& brush, const Looks& looks) {
    Sculpture sculpture;
    wayOf(looks).flies(sculpture, looks);
    sculpture.paint(brush, {50, 50}, 1);
}

}  // namespace entrance
