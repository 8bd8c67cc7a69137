#include "sandbox/painter/sculpture/Acts.h"

#include <algorithm>

#include "sandbox/painter/sculpture/Fighting.h"

namespace sculpture {

namespace {

using people::Pose;

/// The nearer arm is raised behind the head, which it would hide.
constexpr std::array kCheers{
    Act{kFirm, {{{{-32, 144, -20}, {0, 0.26f, -1}, {-1, 0.2f, -0.4f}}, {{25, 76, 8}}}}, {.nod = -8}},
    Act{kStep,
        {{{{-33, 146, -24}, {0, 0.2f, -1}, {-1, 0.2f, -0.4f}}, {{30, 160, 14}, {0, 1, 0.2f}, {1, 0.3f, 0}}}},
        {.nod = -10},
        0,
        0,
        {0, 14}},
    Act{kFirm, {{{{-32, 138, -16}, {0, 0.4f, -0.9f}, {-1, 0, -0.4f}}, {{22, 96, 26}}}}, {.aside = 12, .nod = -4}},
    // He claps, calls out with a hand beside his mouth, or leaps for joy.
    Act{kStep, {{{{-5, 116, 36}, {0, 1, 0.3f}}, {{5, 118, 37}, {0, 1, 0.3f}}}}, {.nod = -3}, 0, 0, {0, 10}},
    Act{kLunge,
        {{{{-26, 84, -6}}, {{21, 136, 24}, {0, 1, 0.1f}, {1, -0.4f, 0}}}},
        {.aside = -8, .nod = 8},
        6,
        0,
        {0, 22}},
    Act{{{{-14, 12, -22}, {12, 22, 8}}},
        {{{{-33, 136, -22}, {0, 0.15f, -1}, {-1, 0.2f, -0.4f}}, {{26, 156, 22}, {0, 1, 0}, {1, 0.2f, 0}}}},
        {.nod = -12},
        -12,
        0,
        {34, 20}},
    // Where there is room above him.
    Act{kFirm, {{{{-31, 152, -18}, {0, 0.55f, -0.9f}, {-1, 0.2f, -0.4f}}, {{25, 76, 8}}}}, {.nod = -8}}};
/// With a weapon in the other hand, and some with a shield in this one.
constexpr std::array kCheersBehind{
    Act{kFirm, {{{{-24, 90, 24}}, {{27, 152, 14}, {0, 0.5f, 0.9f}, {1, 0.2f, 0}}}}, {.nod = -8}},
    Act{kStep, {{{{-26, 84, 14}}, {{30, 150, 20}, {0, 0.6f, 0.8f}, {1, 0.2f, 0}}}}, {.nod = -10}, 0, 0, {0, 14}},
    Act{kFirm, {{{{-22, 96, 26}}, {{26, 148, 26}, {0, 0.6f, -0.8f}, {1, 0, 0}}}}, {.aside = -8, .nod = -4}}};
/// A bow is held low or straight up, so that nobody takes him for one who shoots.
constexpr std::array kCheersWithBow{
    Act{kFirm, {{{{-31, 152, -18}, {0, 0.55f, -0.9f}, {-1, 0.2f, -0.4f}}, {{27, 84, 2}, {0, 1, -0.35f}}}}, {.nod = -8}},
    Act{kStep, {{{{-26, 84, 14}}, {{30, 138, 0}, {0, 1, -0.15f}, {1, 0.3f, 0}}}}, {.nod = -10}, 0, 0, {0, 14}},
    Act{kStep,
        {{{{-33, 150, -22}, {0, 0.5f, -1}, {-1, 0.2f, -0.4f}}, {{27, 80, -6}, {0, 1, -0.5f}}}},
        {.aside = -8, .nod = -4},
        0,
        0,
        {0, 10}}};
/// High above the horse's ears.
constexpr std::array kCheersAstride{
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{25, 164, 6}, {0, 1, -0.1f}, {1, 0.2f, 0}}}}, {.nod = -6}},
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{26, 160, 14}, {0, 1, 0.25f}, {1, 0.2f, 0}}}}, {.nod = -8}},
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{24, 162, 4}, {0, 1, -0.25f}, {1, 0.2f, 0}}}}, {.nod = -4}}};
/// With an empty hand.
constexpr Act kWavesAstride{
    {}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{46, 162, 14}, {0.2f, 1, 0}, {1, -0.4f, 0}}}}, {.nod = -4}};
/// A lance is too long for that: he shakes it beside his head.
constexpr std::array kCheersWithLance{
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{25, 152, 8}, {0, 0.14f, 1}, {1, 0.2f, 0}}}}, {.nod = -6}},
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{26, 148, 14}, {0, 0.06f, 1}, {1, 0.2f, 0}}}}, {.nod = -8}},
    Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{24, 154, 6}, {0, 0.2f, 1}, {1, 0.2f, 0}}}}, {.nod = -4}}};
/// Beaten: on one knee, or sitting where he fell, with a hand on the ground or both around his knees.
constexpr std::array kBeaten{
    Act{{{{-12, 0, -38}, {13, 0, 24}}},
        {{{{-24, 58, 20}}, {{13, 71, 37}, {-0.9f, 0.1f, 0.3f}, {1, 0, -0.3f}}}},
        {.nod = 28},
        44,
        0,
        {70, 0}},
    Act{{{{-13, 0, 36}, {14, 0, 50}}},
        {{{{-10, 70, 50}, {0, 0.6f, 0.4f}, {-1, -0.6f, 0}}, {{9, 66, 52}, {0, 0.6f, 0.4f}, {1, -0.6f, 0}}}},
        {.aside = 4, .nod = 26},
        62},
    Act{{{{-12, 0, 46}, {13, 0, 40}}}, {{{{-27, 34, -20}, {0, 0, 1}}, {{12, 62, 34}}}}, {.nod = 10}, 62},
    Act{{{{-12, 0, -36}, {13, 0, 26}}},
        {{{{-26, 50, 2}}, {{13, 71, 37}, {-0.9f, 0.1f, 0.3f}, {1, 0, -0.3f}}}},
        {.aside = 16, .nod = 22},
        43,
        0,
        {70, 0}},
    // He scratches his head, or leans on what he has stuck into the ground.
    Act{{{{-13, 0, 46}, {15, 0, 34}}},
        {{{{-26, 36, -16}, {0, 0, 1}}, {{15, 118, 4}, {-0.6f, 0.8f, 0}, {1, 0.1f, 0.3f}}}},
        {.nod = 4},
        62},
    Act{{{{-12, 0, -34}, {13, 0, 28}}},
        {{{{-5, 96, 42}, {0.3f, 1, 0}, {-1, -0.6f, 0}}, {{4, 90, 43}, {-0.3f, 1, 0}, {1, -0.6f, 0}}}},
        {.nod = 20},
        43,
        0,
        {70, 0}}};
/// In a robe he kneels on both knees, with his hands on them or before him.
constexpr std::array kBeatenInRobe{
    Act{{{{-11, -5, -9}, {11, -5, -11}}},
        {{{{-17, 50, 24}, {0.9f, -0.1f, 0.4f}, {-1, 0, -0.4f}}, {{13, 50, 28}, {-0.9f, -0.1f, 0.4f}, {1, 0, -0.4f}}}},
        {.nod = 18},
        56,
        0,
        {40, 40}}};
/// A blow throws him back: his chest flies up, his arms fly apart, and a foot leaves the ground.
constexpr std::array kReels{
    Act{{{{-15, 18, 34}, {14, 0, -34}}},
        {{{{-42, 100, -44}, {0, 0.5f, -0.85f}, {-0.3f, -1, 0}}, {{34, 106, 26}, {0, 0.55f, 0.85f}, {1, 0, 0}}}},
        {.aside = 16, .nod = -20},
        10,
        0,
        {-20, 40},
        0,
        -24},
    Act{{{{-18, 0, 30}, {15, 8, -30}}},
        {{{{-36, 104, -8}, {0, 0.9f, 0.5f}, {-1, -0.2f, 0}}, {{32, 126, 10}, {0, 0.6f, -0.8f}, {1, 0.2f, 0}}}},
        {.aside = -14, .nod = -16},
        18,
        0,
        {-24, 50},
        0,
        -18},
    Act{{{{-14, 26, 40}, {16, 0, -24}}},
        {{{{-34, 126, -6}, {0, 0.9f, -0.5f}, {-1, 0.2f, 0}}, {{34, 112, 6}, {0, 0.6f, 0.8f}, {1, 0, 0}}}},
        {.aside = 4, .nod = -24},
        16,
        0,
        {-30, 36},
        0,
        -32}};
/// His knees knock, and he clings to his weapon.
constexpr std::array kTrembles{
    Act{.feet = {{{-15, 0, 6}, {15, 0, -8}}},
        .hands = {{{{-10, 98, 35}, {0, 1, 0.36f}, {-1, -1, 0}}, {{10, 102, 33}, {0, 1, 0.06f}, {1, -1, 0}}}},
        .chest = {.nod = 14},
        .sunk = 14,
        .toes = -46},
    Act{.feet = {{{-14, 0, -8}, {15, 0, 8}}},
        .hands = {{{{-12, 98, 34}, {0, 1, 0.36f}, {-1, -1, 0}}, {{12, 104, 38}, {0, 1, 0.2f}, {1, -1, 0}}}},
        .chest = {.aside = -6, .nod = 4},
        .sunk = 8,
        .toes = -44},
    Act{.feet = {{{-16, 0, 4}, {15, 0, -6}}},
        .hands = {{{{-10, 92, 38}, {0, 1, 0.44f}, {-1, -1, 0}}, {{10, 100, 36}, {0, 1, 0.14f}, {1, -1, 0}}}},
        .chest = {.aside = 6, .nod = 22},
        .sunk = 22,
        .toes = -46}};
/// He throws his head back, holds his belly, and points at whoever dares.
constexpr std::array kLaughs{
    Act{kApart,
        {{{{-27, 106, 20}, {-0.1f, 0.4f, -0.9f}}, {{17, 124, 52}, {0, 0.4f, 1}, {1, -0.6f, 0}}}},
        {.aside = -8, .nod = -16}},
    Act{kFirm,
        {{{{-27, 104, 16}, {-0.1f, 0.5f, -0.9f}}, {{4, 92, 27}, {-1, 0.3f, 0}, {1, -0.4f, 0}}}},
        {.nod = -20},
        3}};
/// With the weapon in the other hand.
constexpr std::array kLaughsBehind{
    Act{kApart,
        {{{{-20, 98, 46}, {0, 0.4f, 1}, {-1, -0.6f, 0}}, {{26, 104, 14}, {0, 1, -0.2f}}}},
        {.aside = 8, .nod = -16}},
    Act{kFirm, {{{{-4, 92, 28}, {1, 0.3f, 0}, {-1, -0.4f, 0}}, {{26, 100, 16}, {0, 1, -0.1f}}}}, {.nod = -20}, 3}};
/// On his back, with his legs in the air.
constexpr std::array kTumbles{Act{{{{-18, 44, 62}, {15, 22, 66}}},
                                  {{{{-38, 78, -22}, {0, 1, 0}, {-1, 0, 0}}, {{38, 136, 34}, {0, 1, 0}, {1, 0, 0}}}},
                                  {.aside = 14, .nod = 16},
                                  6,
                                  0,
                                  {-30, 10},
                                  0,
                                  -76},
                              Act{{{{-16, 26, 66}, {18, 52, 56}}},
                                  {{{{-40, 88, -16}, {0, 1, 0}, {-1, 0, 0}}, {{40, 112, 44}, {0, 1, 0}, {1, 0, 0}}}},
                                  {.aside = -8, .nod = 20},
                                  6,
                                  0,
                                  {10, -30},
                                  0,
                                  -64}};
/// On his back, as he fell: his arms are flung away, a knee is drawn up, or a hand lies on his chest.
constexpr std::array kLies{Act{{{{-13, 2, -7}, {15, 46, -4}}},
                               {{{{-46, 116, -8}, {-0.6f, 1, 0}, {-1, 0, 0}}, {{44, 96, -8}, {1, 0.2f, 0}, {1, 0, 0}}}},
                               {.aside = 6},
                               0,
                               0,
                               {0, 80},
                               0,
                               -90},
                           // On his belly, with a hand before his head.
                           Act{{{{-24, 8, 0}, {12, 2, 0}}},
                               {{{{-34, 152, 10}, {0, 1, 0}, {-1, 0, 0}}, {{44, 92, 10}, {0.6f, -1, 0}, {1, 0, 0}}}},
                               {.aside = -8},
                               0,
                               0,
                               {-30, 0},
                               0,
                               90},
                           Act{{{{-16, 50, -4}, {16, 22, -4}}},
                               {{{{-6, 104, 24}, {1, 0, 0}, {-1, 0, 0}}, {{40, 148, -8}, {0, 1, 0}, {1, 0, 0}}}},
                               {.aside = 8},
                               0,
                               0,
                               {80, 60},
                               0,
                               -90},
                           Act{{{{-30, 6, -7}, {30, 10, -7}}},
                               {{{{-40, 148, -8}, {0, 1, 0}, {-1, 0, 0}}, {{42, 146, -8}, {0.3f, 1, 0}, {1, 0, 0}}}},
                               {},
                               0,
                               0,
                               {0, 0},
                               0,
                               -90},
                           Act{{{{-12, 2, 0}, {28, 34, 4}}},
                               {{{{-46, 88, 10}, {-1, 0, 0}, {-1, 0, 0}}, {{30, 150, 10}, {0, 1, 0}, {1, 0, 0}}}},
                               {.aside = 10},
                               0,
                               0,
                               {0, 0},
                               0,
                               90}};
/// He bends down to whom he has beaten and holds out the hand that is free: the farther one, and the nearer one.
constexpr Act kHelps{kFirm,
                     {{{{-27, 82, -14}, {0, -0.5f, -1}}, {{12, 92, 56}, {1, 0.3f, 0.2f}, {1, -0.5f, 0}}}},
                     {.aside = -10, .nod = 22},
                     6};
constexpr Act kHelpsBehind{
    kFirm, {{{{-10, 92, 56}, {-1, 0.3f, 0.2f}, {-1, -0.5f, 0}}, {{27, 92, -4}}}}, {.aside = 10, .nod = 22}, 6};
/// He raises what he holds against a blow, or for one.
constexpr std::array kParries{Act{kLunge,
                                  {{{{-14, 136, 40}, {0, 0.5f, 0.5f}, {-1, -0.4f, 0}}, {{20, 100, 22}, {0, 0.4f, 1}}}},
                                  {.aside = 6, .nod = -8},
                                  14,
                                  -4,
                                  {0, 30}},
                              Act{kStep,
                                  {{{{-18, 130, 42}, {0, 1, 0.2f}, {-1, -0.4f, 0}}, {{24, 92, 14}, {0, 0.3f, 1}}}},
                                  {.aside = -6, .nod = 2},
                                  6,
                                  0,
                                  {0, 16}}};
/// Behind his shield, over whose edge he looks: on his feet, or on one knee.
constexpr std::array kShields{
    Act{kLunge, {{{{-20, 98, 46}}, {{22, 100, 18}, {0, 0.5f, 1}}}}, {.aside = 8, .nod = 8}, 10, -4, {0, 26}},
    Act{kLunge, {{{{-18, 90, 48}}, {{24, 96, 12}, {0, 0.8f, 1}}}}, {.aside = 4, .nod = 12}, 30, 0, {0, 50}},
    Act{kStep, {{{{-20, 100, 44}}, {{22, 98, 18}, {0, 0.7f, 1}}}}, {.aside = 10, .nod = 4}, 6, -4, {0, 16}}};
// Duels are fought with the farther hand, whatever his calling: no arm hides a chest or a face.
/// His weapon holds his foe's, face to face.
constexpr Act kCrosses{
    kLunge,
    {{{{-38, 100, -20}, {0, 1, 0}, {-1, 0.2f, -0.6f}}, {{22, 130, 40}, {0, 1, 0.8f}, {1, -0.7f, -0.2f}}}},
    {.aside = -12, .nod = 20},
    16,
    14,
    {0, 26}};
constexpr Act kSmites{kLunge,
                      {{{{-34, 104, -22}, {0, 1, 0}, {-1, 0, -0.4f}}, {{22, 160, 34}, {0, 0.45f, 1}, {1, 0.2f, 0}}}},
                      {.aside = -14, .nod = 12},
                      4,
                      12,
                      {0, 28}};
constexpr Act kStoops{{{{-20, 0, 40}, {20, 0, -38}}},
                      {{{{-46, 96, -14}, {0, 1, 0}, {-1, 0, -0.4f}}, {{22, 122, 60}, {0, 0.3f, 1}, {1, 0.3f, 0}}}},
                      {.aside = -12, .nod = 56},
                      16,
                      6,
                      {0, 30}};
constexpr Act kBlocks{{{{-12, 0, -36}, {13, 0, 30}}},
                      {{{{-26, 74, 14}, {0, 1, 0}, {-1, 0, -0.4f}}, {{20, 146, 38}, {0, 0.9f, 1}, {1, -0.3f, 0}}}},
                      {.aside = -8, .nod = -6},
                      40,
                      0,
                      {70, 0}};
constexpr Act kFlinches{{{{-14, 0, 40}, {15, 0, -30}}},
                        {{{{-38, 112, -14}, {0, 1, 0}, {-1, 0, -0.4f}}, {{20, 138, 42}, {0, 1, 0.35f}, {1, -0.4f, 0}}}},
                        {.aside = 12, .nod = -14},
                        20,
                        2,
                        {0, 30}};
/// He has struck it out of his foe's hand, and it points upwards again.
constexpr Act kDisarms{kLunge,
                       {{{{-36, 94, -16}, {0, 1, 0}, {-1, 0.2f, -0.6f}}, {{20, 128, 48}, {0, 1, 0.4f}, {1, -0.5f, 0}}}},
                       {.aside = -8, .nod = 6},
                       10,
                       12,
                       {0, 28}};
/// On a log before a fire: he warms his hands, tells a story, or leans on his knees.
constexpr std::array kRests{Act{{{{-13, 0, 40}, {13, 0, 34}}},
                                {{{{-15, 80, 46}, {0, 0.3f, 1}}, {{9, 84, 48}, {0.4f, 0.4f, 1}}}},
                                {.nod = 12},
                                42},
                            Act{{{{-13, 0, 34}, {14, 0, 44}}},
                                {{{{-16, 78, 40}, {0, 0.2f, 1}}, {{12, 82, 46}, {0.3f, 0.3f, 1}}}},
                                {.aside = -8, .nod = 2},
                                42},
                            Act{{{{-15, 0, 38}, {15, 0, 32}}},
                                {{{{-15, 78, 42}, {0, 0.2f, 1}}, {{15, 78, 40}, {0, 0.2f, 1}}}},
                                {.nod = 16},
                                42}};
/// His banner blows above his head.
constexpr Act kRidesWithBanner{
    {}, {{{{-27, 112, 26}, {-0.04f, 1, 0.05f}, {-0.5f, -1, -0.3f}}, {{13, 89, 30}, {0, 1, 0.2f}}}}, {}};
constexpr Act kHoldsUp{kStep,  {{{{-12, 124, 50}, {0, 1, 0.12f}, {-1, -0.4f, 0}}, {{12, 92, 28}}}}, {.nod = -3}, 2, 0,
                       {0, 18}};

/// His head is thrown back, and both hands are at the horn.
constexpr Act kBlowsHorn{kStep,
                         {{{{-5, 136, 30}, {0, 1, 0.4f}, {-1, -0.7f, 0}}, {{6, 138, 38}, {0, 1, 0.4f}, {1, -0.5f, 0}}}},
                         {.nod = -12},
                         0,
                         0,
                         {0, 18}};

const Act& plainActOf(const Warrior& warrior) {
    const auto choose = [&warrior](Ways ways) -> const Act& {
        return ways[static_cast<size_t>(warrior.way) % ways.size()];
    };
    switch (warrior.pose) {
        case Pose::Sits:
            return choose(warrior.looks.chest == Looks::Chest::Robe ? Ways(kBeatenInRobe) : Ways(kBeaten));
        case Pose::Rests:
            return choose(kRests);
        case Pose::Reels:
            return choose(kReels);
        case Pose::Tumbles:
            return choose(kTumbles);
        case Pose::Lies:
            return choose(kLies);
        case Pose::Helps:
            return isNear(warrior.calling) ? kHelps : kHelpsBehind;
        case Pose::Parries:
            if (!warrior.rides()) return choose(warrior.calling == Calling::Spearman ? Ways(kShields) : Ways(kParries));
            break;
        case Pose::Crosses:
            return kCrosses;
        case Pose::Smites:
            return kSmites;
        case Pose::Stoops:
            return kStoops;
        case Pose::Blocks:
            return kBlocks;
        case Pose::Flinches:
            return kFlinches;
        case Pose::Disarms:
            return kDisarms;
        case Pose::Cheers:
            if (warrior.calling == Calling::Hero && warrior.looks.tool == Looks::Tool::Unarmed) return kWavesAstride;
            if (warrior.calling == Calling::Hero) return choose(kCheersAstride);
            if (warrior.rides()) return choose(kCheersWithLance);
            if (warrior.calling == Calling::Archer || warrior.calling == Calling::ShieldArcher)
                return choose(kCheersWithBow);
            return choose(isNear(warrior.calling) ? Ways(kCheers) : Ways(kCheersBehind));
        case Pose::Trembles:
            if (!warrior.rides()) return choose(kTrembles);
            break;
        case Pose::Laughs:
            if (!warrior.rides()) return choose(isNear(warrior.calling) ? kLaughs : kLaughsBehind);
            break;
        case Pose::Banner:
        case Pose::Torch:
            return warrior.rides() ? kRidesWithBanner : kHoldsUp;
        case Pose::Horn:
            return kBlowsHorn;
        case Pose::Runs:
            // Nobody draws his bow meanwhile.
            if (warrior.calling == Calling::Archer || warrior.calling == Calling::ShieldArcher) break;
            // Towards somebody whom he is glad to see.
            if (warrior.calling == Calling::Townsman) return choose(kCheers);
            return choose(waysOf(warrior.calling, true));
        case Pose::Swings:
            return choose(swingsOf(warrior.calling));
        case Pose::Stands:
        case Pose::Strikes:
            break;
    }
    return choose(waysOf(warrior.calling, warrior.pose == Pose::Strikes));
}

/// A robe would billow over wide steps.
Act inRobe(Act act) {
    act.feet = kTogether;
    act.heels = {};
    act.sunk = 0;
    return act;
}

/// Between two steps, with his weapon as his hands hold it. A robe allows short ones.
Act atARun(Act act, const Warrior& warrior) {
    const bool isRobed = warrior.looks.chest == Looks::Chest::Robe;
    Vector ahead = isRobed ? Vector{12, 3, 28} : Vector{12, 9, 38};
    Vector behind = isRobed ? Vector{-12, 10, -28} : Vector{-12, 38, -46};
    // One foot passes the other one.
    if (warrior.isInStep) {
        ahead = {12, 0, -4};
        behind = isRobed ? Vector{-12, 8, 6} : Vector{-12, 40, -10};
    }
    const bool isLeftAhead = warrior.way % 2 == 1;
    act.feet = {isLeftAhead ? ahead * Vector{-1, 1, 1} : behind, isLeftAhead ? behind * Vector{-1, 1, 1} : ahead};
    if (!warrior.isInStep) act.heels = isLeftAhead ? std::array{-14.0f, 60.0f} : std::array{60.0f, -14.0f};
    act.chest.nod = std::max(act.chest.nod, 16.0f);
    act.sunk = 0;
    act.ahead = 4;
    return act;
}

}  // namespace

bool isNear(Calling calling) {
    return calling == Calling::Axeman || calling == Calling::Mage || calling == Calling::RuneMage ||
           calling == Calling::Scout || calling == Calling::Townsman;
}

Act actOf(const Warrior& warrior) {
    const Act& act = plainActOf(warrior);
    const bool isBent = warrior.pose == Pose::Rests || warrior.pose == Pose::Sits;
    const bool isSoldier = warrior.calling != Calling::Townsman && !warrior.hasOwnTool;
    if (warrior.looks.chest == Looks::Chest::Robe && !isBent && !isSoldier) return inRobe(act);
    return warrior.pose == Pose::Runs && !warrior.rides() ? atARun(act, warrior) : act;
}

}  // namespace sculpture
