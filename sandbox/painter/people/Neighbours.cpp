#include <array>
#include <cmath>
#include <vector>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Burden.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

// People of the town, who look to the right. They stand as soldiers do in the field, and are as large.

namespace people {

namespace {

using namespace traits;
using sculpture::Burden;

struct Neighbour {
    Looks looks;
    Burden burden = Burden::None;
    /// Beside a grown man.
    float high = 1;
    /// How far he bends to the front.
    float bent = 0;
};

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

void paintNeighbour(Brush& brush, const Neighbour& one, Point foot = {47, 95}, float size = 0.52f) {
    using sculpture::Place;
    sculpture::Bones bones(one.looks);
    for (const sculpture::Side side : sculpture::kSides)
        bones.step(side, Place({sign(side) * 12, 0, -sign(side) * 13}).at({}, {.aside = sign(side) * 20}));
    sculpture::take(bones, one.burden);
    bones.turnChest({.nod = one.bent});
    // Faces are turned half to us.
    bones.head = bones.head.at({}, {.aside = -16, .nod = -0.7f * one.bent});
    constexpr float kAside = 40;
    bones.moveTo(Place().at({}, {.aside = kAside}));
    sculpture::Sculpture sculpture;
    sculpture::somebody(sculpture, bones, one.looks, sculpture::Extent::Whole);
    sculpture::burden(sculpture, bones, one.burden);
    sculpture.paint(brush, foot, size * one.high);
}

/// Somebody who celebrates with his friends, in his own way.
struct Reveller {
    int who;
    Pose pose;
    int way;
    Point foot;
    bool looksLeft = false;
};
constexpr float kGround = 94;

/// Those behind come first.
const std::array<std::vector<Reveller>, kCompanies> kRevellers{{
    // A child sees it all from his father's shoulders.
    {{8, Pose::Cheers, 1, {32, 63}}, {0, Pose::Laughs, 0, {34, kGround}}, {5, Pose::Cheers, 3, {66, 92}, true}},
    // Two dance, and an old man beats the time.
    {{4, Pose::Cheers, 3, {4, 90}}, {1, Pose::Cheers, 1, {42, kGround}}, {2, Pose::Cheers, 1, {73, 93}, true}},
    // A baker has left his oven, and his neighbours pull him along.
    {{7, Pose::Laughs, 0, {14, 89}}, {6, Pose::Cheers, 4, {44, kGround}}, {3, Pose::Cheers, 1, {84, 92}, true}},
    // One calls his friend to come.
    {{5, Pose::Cheers, 2, {28, 92}}, {6, Pose::Laughs, 1, {66, kGround}, true}},
    // Women clap for a child that leaps.
    {{3, Pose::Cheers, 3, {10, 91}}, {8, Pose::Cheers, 1, {46, kGround}}, {7, Pose::Cheers, 3, {82, 92}, true}},
}};

/// Beside a picture of them.
constexpr float kTownSize = 0.36f;

void throwShadow(Brush& brush, Point foot, float high) {
    brush.ellipse(foot + Point{6, 0}, 19 * high, 4.4f).fillOut(0x101c28, 0x101c28, 0.5f, 0);
    brush.ellipse(foot, 11 * high, 2.8f).fillOut(0x101c28, 0x101c28, 0.6f, 0);
}

void paintReveller(Brush& brush, const Reveller& reveller) {
    const Neighbour& one = kNeighbours[static_cast<size_t>(reveller.who)];
    if (reveller.foot.y > 80) throwShadow(brush, reveller.foot, one.high);
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, reveller.pose, reveller.way});
    const auto paint = [&] { sculpture.paint(brush, reveller.foot, kTownSize * one.high); };
    reveller.looksLeft ? brush.mirrored(reveller.foot.x, paint) : paint();
}

/// He hews a stone.
void stonecutter(Brush& brush) {
    constexpr Point kFoot{26, kGround};
    constexpr Point kStone{52, 93};
    diorama::Diorama stones;
    stones.block({}, {22, 15, 13}, diorama::kWall, 24);
    stones.block({17, 9, 0}, {9, 8, 6}, diorama::kWall, -12);
    stones.paint(brush, kStone);
    throwShadow(brush, kFoot, 1);
    Looks looks = kNeighbours[0].looks;
    looks.tool = Hammer;
    sculpture::Sculpture sculpture;
    sculpture::warrior(
        sculpture, {.looks = looks, .calling = sculpture::Calling::Axeman, .pose = Pose::Strikes, .hasOwnTool = true});
    sculpture.paint(brush, kFoot, kTownSize);
}

}  // namespace

void farAway(Brush& brush, const std::function<void()>& paint) {
    constexpr int kFiner = 3;
    brush.finely(kFiner, [&] { brush.within(brush.all(), paint); });
}

void builder(Brush& brush, int number) {
    constexpr int kPorters[] = {6, 3};
    if (number == 0) return stonecutter(brush);
    constexpr Point kFoot{50, kGround};
    const Neighbour& one =
        kNeighbours[static_cast<size_t>(kPorters[static_cast<size_t>(number) % std::size(kPorters)])];
    throwShadow(brush, kFoot, one.high);
    paintNeighbour(brush, one, kFoot, kTownSize);
}

void revellers(Brush& brush, int company) {
    for (const Reveller& one : kRevellers[static_cast<size_t>(company) % kRevellers.size()]) paintReveller(brush, one);
}

const Looks& looksOfNeighbour(int who) {
    return kNeighbours[static_cast<size_t>(who) % kNeighbours.size()].looks;
}

void neighbour(Brush& brush, int who, Pose pose) {
    const Neighbour& one = kNeighbours[static_cast<size_t>(who) % kNeighbours.size()];
    brush.ellipse({46, 95}, 26 * one.high, 4).fillOut(0, 0, 0.55f, 0);
    if (pose == Pose::Stands) return paintNeighbour(brush, one);
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, pose, who % 6});
    sculpture.paint(brush, {47, 95}, 0.52f * one.high);
}

void child(Brush& brush, int who) {
    const Neighbour& one = kChildren[static_cast<size_t>(who) % kChildren.size()];
    brush.ellipse({46, 95}, 26 * one.high, 4).fillOut(0, 0, 0.55f, 0);
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, Pose::Runs, who});
    sculpture.paint(brush, {47, 95}, 0.52f * one.high);
}

void sleeper(Brush& brush, int who) {
    constexpr Point kMiddle{50, 50};
    diorama::Diorama boards;
    for (const float near : {-7.0f, 0.0f, 7.0f}) {
        const float aside = 2 * std::sin(near);
        boards.block({aside, near, 0}, {84, 6.4f, 7}, diorama::kTimber, 2);
    }
    boards.paint(brush, {50, 70});
    const Neighbour& one = kNeighbours[static_cast<size_t>(who) % kNeighbours.size()];
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, {one.looks, sculpture::Calling::Townsman, Pose::Cheers, 0});
    brush.turned(kMiddle, -90, [&] { sculpture.paint(brush, {45, 90}, 0.46f * one.high); });
    brush.turned({24, 50}, -12, [&] {
        brush.ellipse({24, 51}, 9, 3.4f).shade(kThatch, 1.4f);
        brush.curve({{18, 50}, {19, 42}, {24, 40}, {29, 42}, {30, 50}}).shade(kThatch, 1.4f);
        brush.path({{18.6f, 48.6f}, {29.4f, 48.6f}}).line(kWine.middle, 2);
    });
}

}  // namespace people
