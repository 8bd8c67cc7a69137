#include "sandbox/painter/town/StreetLife.h"

#include <array>

#include "sandbox/painter/Brush.h"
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
    constexpr diorama::Matter kEmbers{{0xfff0a0, 0xff9838, 0xc04010}, diorama::Kind::Plain, 0.9f};
    Diorama art;
    art.block({0, 0, 0}, {30, 22, 20}, diorama::kWall);
    art.block({0, 10.6f, 4}, {16, 1, 11}, kEmbers);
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
                         {&kThatch, &kLeather, Apron}},
                        {{Man, Young, Speaking, Broad, &kTanned, Freckles, Round},
                         {Short, &kBlond, KettleHat, &kSilver},
                         {&kCloth, &kLeather, Apron}},
                        {{Man, Grown, Smile, Strong, &kBrown, Unhurt, Bear},
                         {Short, &kCoal, KettleHat, &kSilver, Full},
                         {&kThatch, &kLeather, Apron}}};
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
    work(brush, {40, 93}, smith, strikes ? Pose::Strikes : Pose::Parries);
    hearth(brush, {104, 84});
    Diorama anvil;
    anvil.round({0, 0, 0}, 7, {0, 0, 17}, 6, diorama::kTimber);
    anvil.block({0, 0, 17}, {8, 6, 4}, {kIron, diorama::Kind::Metal});
    anvil.block({0, 0, 21}, {20, 8, 5}, {kIron, diorama::Kind::Metal});
    anvil.block({1, 0, 26}, {13, 3, 2}, {{0xfff0a0, 0xff9838, 0xc04010}, diorama::Kind::Plain, 0.9f});
    anvil.paint(brush, {70, 94});
    if (strikes) brush.star({71, 68}, 6, 9, 2).fill(0xffe88c);
}

void market(Brush& brush, int step) {
    struct Customer {
        int who;
        Point foot;
    };
    constexpr std::array kQueue{Customer{5, {30, 82}}, Customer{4, {4, 88}}, Customer{3, {-22, 94}}};
    brush.within({-20, -96, 200, 200}, [&] { building::stall(brush, {50, 92}, kRuby, kAmber); });
    for (const auto& [who, foot] : kQueue) {
        const float corner = kSize * 100;
        brush.within({foot.x - 0.47f * corner, foot.y - 0.95f * corner, corner, corner}, [&, who = who] {
            people::neighbour(brush, who, step == 1 && who == kQueue[0].who ? Pose::Cheers : Pose::Stands);
        });
    }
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
