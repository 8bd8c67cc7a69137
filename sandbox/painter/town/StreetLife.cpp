#include "sandbox/painter/town/StreetLife.h"

#include <array>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;
using diorama::Diorama;
using diorama::Place;
using people::Pose;

namespace streetlife {

namespace {

/// Of those who are painted 100 units large.
constexpr float kSize = 0.7f;

void work(Brush& brush, Point foot, const Looks& looks, Pose pose) {
    brush.ellipse(foot + Point{5, 0}, 15, 3.4f).fillOut(0x101c28, 0x101c28, 0.5f, 0);
    sculpture::Sculpture sculpture;
    // The way that raises a tool highest.
    constexpr int kHigh = 1;
    sculpture::warrior(
        sculpture,
        {.looks = looks, .calling = sculpture::Calling::Axeman, .pose = pose, .way = kHigh, .hasOwnTool = true});
    sculpture.paint(brush, foot, 0.52f * kSize);
}

/// Who learns to fight begins with him.
void strawMan(Brush& brush, Point foot) {
    Diorama art;
    art.round({0, 0, 0}, 1.6f, {0, 0, 20}, 1.6f, diorama::kTimber);
    art.round({-13, 0, 33}, 1.6f, {13, 0, 33}, 1.6f, diorama::kTimber);
    art.round({0, 0, 17}, 6, {0, 0, 36}, 8, diorama::kStraw);
    art.ball({0, 0, 43}, {6, 6, 7}, diorama::kStraw);
    art.paint(brush, foot);
}

/// Of stones, with a chimney.
void hearth(Brush& brush, Point foot) {
    constexpr diorama::Matter kEmbers{{0xff9030, 0xe85414, 0x8c2408}, diorama::Kind::Plain, 0.9f};
    constexpr diorama::Matter kFlames{{0xfff0a0, 0xffc848, 0xff9828}, diorama::Kind::Plain, 1};
    Diorama art;
    art.block({0, 0, 0}, {30, 22, 20}, diorama::kWall);
    art.block({0, 10.6f, 4}, {16, 1, 11}, kEmbers);
    for (const auto& [x, high] : {std::pair{-4.4f, 6.0f}, {0.0f, 9.0f}, {4.4f, 5.0f}})
        art.round({x, 11.4f, 4}, 2.4f, {x, 11.4f, 4 + high}, 0.2f, kFlames);
    art.block({0, -2, 20}, {26, 18, 12}, diorama::kWall, 0, 0.5f, 0.5f);
    art.block({0, -2, 32}, {12, 9, 22}, diorama::kWall);
    art.paint(brush, foot);
}

}  // namespace

void drill(Brush& brush, int step) {
    using namespace traits;
    strawMan(brush, {120, 90});
    Looks recruits[] = {{{Man, Grown, Smile, Slight, &kFair, Unhurt, Gaunt},
                         {Short, &kRed, KettleHat, &kSilver, Moustache},
                         {&kRuby, &kLeather, Gambeson}},
                        {{Man, Young, Speaking, Broad, &kTanned, Freckles, Round},
                         {Short, &kBlond, KettleHat, &kSilver},
                         {&kSapphire, &kLeather, Gambeson}},
                        {{Man, Grown, Smile, Strong, &kBrown, Unhurt, Bear},
                         {Short, &kCoal, KettleHat, &kSilver, Full},
                         {&kEmerald, &kLeather, Gambeson}}};
    // One of them is always late.
    constexpr size_t kLate = 1;
    for (size_t i = 0; i < std::size(recruits); ++i) {
        recruits[i].tool = Spear;
        const bool strikes = (step == 1) != (i == kLate);
        const auto number = static_cast<float>(i);
        work(brush, {-16 + 42 * number, 82 + 6 * number}, recruits[i], strikes ? Pose::Strikes : Pose::Stands);
    }
}

void forge(Brush& brush, int step) {
    using namespace traits;
    const bool strikes = step == 1;
    Looks smith{{Man, Grown, Smile, Broad, &kTanned, Unhurt, Bear},
                {Bald, &kCoal, Bare, &kWine, Full},
                {&kCloth, &kLeather, Apron}};
    smith.tool = Hammer;
    work(brush, {34, 93}, smith, strikes ? Pose::Strikes : Pose::Parries);
    hearth(brush, {98, 84});
    Diorama anvil;
    anvil.round({0, 0, 0}, 7, {0, 0, 17}, 6, diorama::kTimber);
    anvil.block({0, 0, 17}, {8, 6, 4}, {kIron, diorama::Kind::Metal});
    anvil.block({0, 0, 21}, {20, 8, 5}, {kIron, diorama::Kind::Metal});
    anvil.block({1, 0, 26}, {13, 3, 2}, {{0xfff0a0, 0xff9838, 0xc04010}, diorama::Kind::Plain, 0.9f});
    anvil.paint(brush, {65, 94});
    if (strikes) brush.star({66, 68}, 6, 9, 2).fill(0xffe88c);
}

namespace {

void townsman(Brush& brush, int who, Point foot, Pose pose) {
    const float corner = kSize * 100;
    brush.within({foot.x - 0.47f * corner, foot.y - 0.95f * corner, corner, corner},
                 [&] { people::neighbour(brush, who, pose); });
}

void pig(Diorama& art, bool leaps) {
    constexpr diorama::Matter kHide{{0xffd0c0, 0xeca090, 0x84504c}};
    const float up = leaps ? 5 : 0;
    const auto at = [up](float x, float near, float high) { return Place{x, near, high + up}; };
    art.ball(at(0, 0, 11), {13, 7.5f, 8}, kHide);
    art.ball(at(13, 0, 13), {6.5f, 5.5f, 6}, kHide);
    art.round(at(18, 0, 12), 2.8f, at(21.4f, 0, 12), 2.6f, {{0xf0a8a0, 0xc87870, 0x6c3c3c}});
    for (const float side : {-1.0f, 1.0f}) {
        art.round(at(11, 4 * side, 17), 2.2f, at(13, 5.4f * side, 22), 0.4f, kHide);
        // They stretch while it leaps.
        const float stride = leaps ? 6 : 1;
        art.round(at(8, 4 * side, 6), 2, at(9 + stride, 4 * side, 0), 1.5f, kHide);
        art.round(at(-8, 4 * side, 6), 2.2f, at(-9 - stride, 4 * side, 0), 1.5f, kHide);
    }
    art.round(at(-12.6f, 0, 14), 1, at(-16, 1, 18), 0.7f, kHide);
}

/// Its right wheel is in a hole.
void heavyCart(Diorama& art, float lifted) {
    const float slope = 0.3f - lifted;
    const auto at = [slope](float x, float near, float up) { return Place{x, near, up - (x + 14) * slope}; };
    for (const float x : {-14.0f, 16.0f})
        for (const float near : {-9.0f, 9.0f}) art.round(at(x, near, 8), 8, at(x, near + 1.6f, 8), 8, diorama::kTimber);
    art.board(at(-24, 0, 12), at(26, 0, 12), {0, 9, 0}, 1.4f, architecture::kOak);
    for (const float near : {-8.0f, 8.0f})
        art.board(at(-24, near, 16), at(26, near, 16), Place{slope, 0, 1} * 4.4f, 1, architecture::kOak);
    for (const float x : {-16.0f, -4.0f, 8.0f, 19.0f})
        for (const float near : {-3.2f, 3.2f}) art.ball(at(x, near, 22), {5.6f, 3.8f, 4.8f}, {kAmber});
}

}  // namespace

void runaway(Brush& brush, int step) {
    townsman(brush, 6, {14, 90}, Pose::Runs);
    brush.within({54, 27, 80, 80}, [&] {
        Diorama art;
        pig(art, step == 1);
        art.paint(brush, {50, 78});
    });
}

void stuckCart(Brush& brush, int step) {
    const bool pushes = step == 1;
    brush.ellipse({84, 91}, 26, 7).fillOut(0x4c3826, 0x5c4830, 0.9f, 0);
    Diorama art;
    heavyCart(art, pushes ? 0.12f : 0);
    art.paint(brush, {66, 84});
    townsman(brush, 3, {10, 92}, pushes ? Pose::Strikes : Pose::Stands);
    townsman(brush, 6, {112, 90}, pushes ? Pose::Cheers : Pose::Stands);
}

void ballGame(Brush& brush, int step) {
    constexpr Point kFeet[] = {{6, 86}, {52, 94}, {96, 84}};
    const float corner = kSize * 100;
    for (int who = 0; who < 3; ++who) {
        // Whoever the ball flies to leaps.
        const bool leaps = who == 2 * step;
        const Point foot = kFeet[who] - Point{0, leaps ? 9.0f : 0};
        brush.ellipse(kFeet[who] + Point{3, 0}, 13, 3).fillOut(0x101c28, 0x101c28, 0.5f, 0);
        brush.within({foot.x - corner / 2, foot.y - 0.95f * corner, corner, corner},
                     [&] { people::child(brush, who); });
    }
    brush.circle({step == 0 ? 32.0f : 76.0f, 30}, 5).shade(kRuby, 1.2f);
}

void market(Brush& brush, int step) {
    struct Customer {
        int who;
        Point foot;
    };
    constexpr std::array kQueue{Customer{5, {32, 82}}, Customer{4, {8, 88}}, Customer{3, {-16, 94}}};
    brush.within({-20, -96, 200, 200}, [&] { building::stall(brush, {50, 92}, kRuby, kAmber); });
    for (const auto& [who, foot] : kQueue)
        townsman(brush, who, foot, step == 1 && who == kQueue[0].who ? Pose::Cheers : Pose::Stands);
}

void chase(Brush& brush, int step) {
    brush.within({-29, 25, 100 * kSize, 100 * kSize}, [&] { people::child(brush, 1); });
    brush.within({32, 22, 80, 80}, [&] {
        Diorama geese;
        diorama::goose(geese, {-18, -8, 0}, step == 0);
        diorama::goose(geese, {18, 8, 0}, step == 1);
        geese.paint(brush, {50, 86});
    });
}

}  // namespace streetlife
