/*
 * Paints townspeople and children from two fixed tables, picked by a number that wraps around.
 * Somebody who stands is posed here bone by bone, with his burden and his bent back, while other
 * poses and running children are left to sculpture::warrior as townsmen. Each painter lays a
 * shadow first and puts the feet at the same point, so that people of different height stand on
 * one ground.
 */
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Burden.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

// People of the town, who look to the right. They stand as soldiers do in the field, and are as large.

namespace people {

namespace {

using namespace traits;
using sculpture::Burden;

// One row of the tables. The burden and the bend count only for those who stand; the height scales
// the body as well as its shadow in any pose.
struct Neighbour {
    Looks looks;
    Burden burden = Burden::None;
    /// Beside a grown man.
    float high = 1;
    /// How far he bends to the front.
    float bent = 0;
};

// The place in the table is the number by which callers know a person, so a new row in the middle
// or another length gives other people to the same numbers.
const std::array kNeighbours{
    Neighbour{{{Man, Grown, Laugh, Broad, &kTanned, Unhurt, Bear},
               {Bald, &kChestnut, Bare, &kWine, Full},
               {&kCloth, &kSapphire, Gambeson}},
              Burden::Loaves},
    Neighbour{{{Woman, Young, Smile, Strong, &kFair, Freckles, Fox},
               {Braids, &kRed, Kerchief, &kTurquoise},
               {&kAmethyst, &kCloth, Robe}},
              Burden::Basket,
              0.95f},
    Neighbour{{{Man, Grown, Smirk, Slight, &kBrown, Unhurt, Hawk},
               {Short, &kCoal, Turban, &kAmber, Moustache},
               {&kTurquoise, &kThatch, Robe}},
              Burden::None},
    Neighbour{{{Woman, Grown, Speaking, Broad, &kBrown, Unhurt, Round},
               {Bun, &kCoal, Bare, &kCloth},
               {&kRuby, &kThatch, Robe}},
              Burden::Bucket,
              0.94f},
    Neighbour{{{Man, Old, Smile, Slight, &kFair, Unhurt, Gaunt},
               {Long, &kGrey, Hood, &kLeaf, Flowing},
               {&kLeaf, &kLeather, Robe}},
              Burden::Stick,
              0.93f,
              9},
    Neighbour{
        {{Woman, Young, Laugh, Strong, &kFair, Unhurt, Noble}, {Long, &kBlond, Bare, &kRuby}, {&kNavy, &kCloth, Robe}},
        Burden::None,
        0.95f},
    Neighbour{{{Man, Young, Smile, Strong, &kFair, Freckles, Boyish},
               {Short, &kBlond, FeatherCap, &kWine},
               {&kSapphire, &kLeather, Gambeson}},
              Burden::Sack,
              0.97f,
              5},
    Neighbour{{{Woman, Old, Smile, Strong, &kTanned, Unhurt, Noble},
               {Bun, &kGrey, Kerchief, &kRuby},
               {&kSlate, &kCloth, Robe}},
              Burden::Basket,
              0.9f,
              7},
    Neighbour{{{Woman, Child, Laugh, Slight, &kFair, Unhurt, Imp},
               {Braids, &kChestnut, Bare, &kRuby},
               {&kRuby, &kCloth, Robe}},
              Burden::None,
              0.72f},
};

// These are only shown running, so they name no burden and no bend, which would not be used.
const std::array kChildren{
    Neighbour{.looks = {{Man, Child, Laugh, Slight, &kFair, Freckles, Boyish},
                        {Short, &kRed, Bare, &kWine},
                        {&kSapphire, &kLeather, Gambeson}},
              .high = 0.66f},
    Neighbour{.looks = {{Woman, Child, Laugh, Slight, &kFair, Unhurt, Imp},
                        {Braids, &kChestnut, Bare, &kRuby},
                        {&kRuby, &kWine, Gambeson}},
              .high = 0.62f},
    Neighbour{.looks = {{Man, Child, Laugh, Slight, &kBrown, Unhurt, Round},
                        {Short, &kCoal, FeatherCap, &kLeaf},
                        {&kEmerald, &kLeather, Gambeson}},
              .high = 0.7f},
};

// Poses the bones in the body's own directions, turns the whole, and only then builds the body and
// what it carries. The burden is placed by the finished bones, so the pose must not change between
// those two calls.
void paintNeighbour(Brush& brush, const Neighbour& one) {
    using sculpture::Place;
    sculpture::Bones bones(one.looks);
    // One foot is set forward and the other back by 13, each turned outwards by 20, so that the
    // legs don't hide one another when he is turned aside.
    for (const sculpture::Side side : sculpture::kSides)
        bones.step(side, Place({sign(side) * 12, 0, -sign(side) * 13}).at({}, {.aside = sign(side) * 20}));
    sculpture::take(bones, one.burden);
    // Whoever bends by 9 has his head turned back by 6.3 below, so that he looks ahead rather than
    // at the ground.
    bones.turnChest({.nod = one.bent});
    // Faces are turned half to us.
    bones.head = bones.head.at({}, {.aside = -16, .nod = -0.7f * one.bent});
    constexpr float kAside = 40;
    bones.moveTo(Place().at({}, {.aside = kAside}));
    sculpture::Sculpture sculpture;
    sculpture::somebody(sculpture, bones, one.looks, sculpture::Extent::Whole);
    sculpture::burden(sculpture, bones, one.burden);
    sculpture.paint(brush, {47, 95}, 0.52f * one.high);
}

}  // namespace

// The reference points into the constant table and stays valid. With nine rows, 11 gives the same
// looks as 2.
const Looks& looksOfNeighbour(int who) {
    return kNeighbours[static_cast<size_t>(who) % kNeighbours.size()].looks;
}

void neighbour(Brush& brush, int who, Pose pose) {
    // Kept the same as in looksOfNeighbour, so that a number means the same person there and here.
    const Neighbour& one = kNeighbours[static_cast<size_t>(who) % kNeighbours.size()];
    brush.ellipse({46, 95}, 26 * one.high, 4).fillOut(0, 0, 0.55f, 0);
    if (pose == Pose::Stands) return paintNeighbour(brush, one);
    sculpture::Sculpture sculpture;
    // The full number goes into this remainder, not the row: 14 is the neighbour of row 5, but
    // passes 2 here.
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, pose, who % 6});
    sculpture.paint(brush, {47, 95}, 0.52f * one.high);
}

void child(Brush& brush, int who) {
    // Three rows, so 4 gives the same child as 1, although the number passed on to the warrior
    // below stays 4.
    const Neighbour& one = kChildren[static_cast<size_t>(who) % kChildren.size()];
    brush.ellipse({46, 95}, 26 * one.high, 4).fillOut(0, 0, 0.55f, 0);
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, Pose::Runs, who});
    sculpture.paint(brush, {47, 95}, 0.52f * one.high);
}

}  // namespace people
