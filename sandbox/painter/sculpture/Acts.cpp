#include "sandbox/painter/sculpture/Acts.h"

#include <algorithm>
#include <span>

namespace sculpture {

namespace {

using people::Pose;

constexpr std::array<Vector, 2> kFirm{{{-16, 0, -24}, {16, 0, 26}}};
constexpr std::array<Vector, 2> kLunge{{{-14, 0, 38}, {15, 0, -40}}};
constexpr std::array<Vector, 2> kApart{{{-22, 0, -4}, {22, 0, 10}}};
constexpr std::array<Vector, 2> kTogether{{{-11, 0, 8}, {12, 0, -12}}};
constexpr std::array<Vector, 2> kStep{{{-13, 0, -34}, {13, 0, 34}}};

// Each calling has several ways to stand and to strike, which neighbours take in turns.
using Ways = std::span<const Act>;
constexpr std::array kAxeRests{
    Act{kFirm, {{{{-17, 88, 26}, {0.1f, 1, 0.5f}}, {{14, 102, 36}, {0.1f, 1, 0.5f}}}}, {.nod = 4}, 3},
    Act{kFirm, {{{{-27, 106, 20}, {-0.1f, 0.4f, -0.9f}}, {{27, 76, 8}}}}, {.aside = 10, .nod = -3}},
    Act{kStep, {{{{-22, 70, 14}, {0, 0.5f, 1}}, {{26, 78, 16}}}}, {.aside = -12, .nod = 10}, 4},
    Act{kApart,
        {{{{-27, 86, 26}, {0, -1, 0.2f}}, {{24, 84, -6}, {0, 1, 0}, {1, 0, -0.6f}}}},
        {.aside = -16, .nod = -6}},
    Act{kTogether,
        {{{{-20, 112, 14}, {0, 0.7f, -0.8f}}, {{18, 130, 34}, {0, 1, 0.2f}, {1, 0.1f, 0}}}},
        {.aside = 14, .nod = 6}}};
constexpr std::array<Vector, 2> kThrust{{{-14, 0, 40}, {15, 4, -34}}};
constexpr std::array<Vector, 2> kDrawnBack{{{-14, 0, 36}, {15, 0, -36}}};
/// Behind his head, over his shoulder, or low behind him: no arm hides a face.
constexpr std::array kAxeSwings{
    Act{kDrawnBack,
        {{{{-33, 150, -16}, {0, 0.5f, -0.9f}, {-1, 0.1f, -0.4f}}, {{24, 122, 38}, {0, 1, 0.3f}, {1, -0.6f, 0}}}},
        {.aside = 18, .nod = -14},
        8,
        -10,
        {16, 0}},
    Act{kDrawnBack,
        {{{{-34, 136, -22}, {0, 0.9f, -0.5f}, {-1, 0.2f, -0.6f}}, {{25, 108, 34}, {0, 1, 0.3f}, {1, -0.6f, 0}}}},
        {.aside = 26, .nod = -6},
        14,
        -8,
        {10, 0}},
    Act{kDrawnBack,
        {{{{-33, 150, -20}, {0, 0.5f, -1}, {-1, 0.1f, -0.5f}}, {{25, 134, 34}, {0, 1, 0.2f}, {1, -0.5f, 0}}}},
        {.aside = 22, .nod = -18},
        4,
        -12,
        {20, 0}}};
/// It comes down on his foe, or out to him, in both hands.
constexpr std::array kAxeStrikes{Act{kThrust,
                                     {{{{-17, 104, 54}, {0, 0.05f, 1}, {-0.6f, -1, -0.2f}}, {}}},
                                     {.aside = -8, .nod = 22},
                                     0,
                                     4,
                                     {0, 50},
                                     -24},
                                 Act{kLunge,
                                     {{{{-20, 112, 58}, {0, 0.2f, 1}, {-0.3f, -1, 0}}, {}}},
                                     {.aside = -10, .nod = 14},
                                     12,
                                     14,
                                     {0, 28},
                                     -24},
                                 Act{kThrust,
                                     {{{{-18, 92, 52}, {0, -0.25f, 1}, {-0.6f, -1, -0.2f}}, {}}},
                                     {.aside = -10, .nod = 30},
                                     0,
                                     4,
                                     {0, 50},
                                     -24}};
constexpr std::array kSpearRests{
    Act{kFirm, {{{{-24, 92, 22}}, {{20, 106, 30}}}}, {.nod = 2}},
    Act{kFirm, {{{{-26, 94, 18}}, {{22, 100, 28}, {0, 1, -0.2f}}}}, {.aside = -8, .nod = -2}},
    Act{kStep, {{{{-22, 94, 28}}, {{20, 90, 26}, {0, 1, 0.5f}}}}, {.nod = 10}, 6},
    Act{kApart, {{{{-30, 84, 8}}, {{22, 112, 20}, {0, 1, 0.1f}}}}, {.aside = 18, .nod = -6}},
    Act{kTogether, {{{{-20, 86, 24}}, {{14, 124, 28}, {0.1f, 1, 0}}}}, {.aside = -18, .nod = 12}, 3}};
/// Beside his head or at his hip, behind his shield.
constexpr std::array kSpearSwings{Act{kDrawnBack,
                                      {{{{-22, 104, 46}}, {{26, 164, -4}, {0, -0.13f, 1}, {1, 0.1f, -0.8f}}}},
                                      {.aside = 22, .nod = -8},
                                      8,
                                      -8,
                                      {12, 0}},
                                  Act{kDrawnBack,
                                      {{{{-22, 98, 44}}, {{27, 96, -16}, {0, 0.1f, 1}, {1, 0.1f, -1}}}},
                                      {.aside = 20, .nod = 2},
                                      16,
                                      -8,
                                      {8, 0}}};
/// With all his weight behind it: straight out, down over his foe's shield, or up below it.
constexpr std::array kSpearStrikes{Act{kThrust,
                                       {{{{-26, 100, 22}}, {{14, 114, 54}, {0, 0.02f, 1}, {1, -0.3f, -0.5f}}}},
                                       {.aside = -26, .nod = 18},
                                       0,
                                       4,
                                       {0, 50}},
                                   Act{kLunge,
                                       {{{{-26, 96, 24}}, {{16, 142, 48}, {0, -0.22f, 1}, {1, 0.3f, -0.5f}}}},
                                       {.aside = -22, .nod = 16},
                                       8,
                                       10,
                                       {0, 30}},
                                   Act{kThrust,
                                       {{{{-26, 104, 24}}, {{14, 94, 54}, {0, 0.2f, 1}, {1, -0.2f, -0.6f}}}},
                                       {.aside = -24, .nod = 14},
                                       4,
                                       4,
                                       {0, 50}}};
constexpr std::array kBowRests{Act{kFirm, {{{{-25, 76, 10}}, {{22, 92, 26}, {0, 1, 0.3f}}}}, {}},
                               Act{kFirm, {{{{-16, 96, 26}}, {{16, 98, 34}, {0, 0.9f, 0.4f}}}}, {.nod = 4}},
                               Act{kStep, {{{{-25, 78, 6}}, {{24, 88, 22}, {0, 1, -0.3f}}}}, {.nod = -3}},
                               Act{kApart,
                                   {{{{-25, 84, -4}, {0, 1, 0}, {-1, 0, -0.6f}}, {{20, 100, 26}, {0, 1, 0.3f}}}},
                                   {.aside = -16, .nod = -5}},
                               Act{kTogether, {{{{-27, 80, 4}}, {{20, 112, 24}, {0, 1, 0}}}}, {.aside = 16, .nod = 8}}};
constexpr std::array kBowStrikes{
    Act{kFirm, {{{{-17, 126, 6}, {0, 1, 0}, {-1, 0.3f, -1}}, {{9, 127, 56}, {0, 1, -0.1f}}}}, {.aside = 38}},
    Act{{{{-12, 0, -34}, {12, 0, 24}}},
        {{{{-17, 134, 6}, {0, 1, 0}, {-1, 0.2f, -1}}, {{9, 132, 56}, {0, 1, 0}}}},
        {.aside = 38},
        36,
        0,
        {60, 0}},
    Act{kFirm,
        {{{{-18, 122, -2}, {0, 1, -0.6f}, {-1, -0.2f, -1}}, {{8, 145, 47}, {0, 0.8f, -0.6f}}}},
        {.aside = 38, .nod = -14},
        4}};
constexpr std::array kStaffRests{Act{kFirm, {{{{-16, 98, 42}, {0, 1, 0.1f}}, {{22, 84, 24}}}}, {}},
                                 Act{kFirm, {{{{-14, 106, 44}, {0, 1, 0.25f}}, {{26, 90, 20}}}}, {.nod = -2}},
                                 Act{kFirm, {{{{-18, 94, 40}, {0, 1, 0.2f}}, {{26, 76, 8}}}}, {.nod = -4}}};
constexpr std::array kStaffStrikes{
    Act{kStep, {{{{-20, 112, 42}, {0, 0.9f, 0.7f}}, {{18, 140, 40}, {0, 1, 0}, {1, 0, 0}}}}, {.nod = 8}, 4},
    Act{kStep, {{{{-16, 140, 42}, {0, 1, 0.5f}, {-1, -0.4f, 0}}, {{26, 112, 40}}}}, {.nod = -6}, 2},
    Act{kLunge, {{{{-18, 104, 48}, {0, 0.5f, 1}}, {{12, 110, 50}, {0, 0.5f, 1}}}}, {.nod = 14}, 9, 0, {0, 20}}};
constexpr std::array kDaggerRests{
    Act{kFirm, {{{{-20, 88, 26}, {0, 0.3f, 1}}, {{20, 100, 30}}}}, {.nod = 7}, 8},
    Act{kFirm, {{{{-24, 80, 18}, {0, -0.2f, 1}}, {{12, 112, 26}}}}, {.nod = 6}, 4},
    Act{kStep, {{{{-18, 96, 30}, {0, 0.6f, 1}}, {{25, 80, 6}}}}, {.nod = 8}, 10},
    Act{kApart, {{{{-26, 82, 6}, {0, -0.6f, 1}}, {{16, 132, 30}, {0, 1, 0}}}}, {.aside = 10, .nod = -3}},
    Act{kTogether, {{{{-14, 104, 34}, {0, 1, 0.2f}}, {{26, 78, 0}}}}, {.aside = -16, .nod = 4}}};
constexpr std::array kDaggerStrikes{
    Act{kLunge, {{{{-18, 112, 50}, {0, 0, 1}}, {{26, 92, -10}}}}, {.aside = -20, .nod = 10}, 16, 10, {0, 28}},
    Act{kLunge, {{{{-22, 146, 26}, {0, -0.5f, 1}, {-1, 0.5f, 0}}, {{20, 104, 34}}}}, {.nod = 10}, 12, 0, {0, 24}},
    Act{kStep, {{{{-16, 92, 48}, {0, 0.4f, 1}}, {{24, 100, 22}}}}, {.nod = 10}, 14, 8}};
constexpr std::array kDaggerSwings{Act{kDrawnBack,
                                       {{{{-32, 128, -12}, {0, -0.3f, 1}, {-1, 0.3f, -0.6f}}, {{25, 112, 34}}}},
                                       {.aside = 20, .nod = 2},
                                       14,
                                       -6}};
/// With the reins in one hand. The feet are in the stirrups.
constexpr std::array kRides{Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{20, 104, 20}, {0, 1, 0.1f}}}}, {}},
                            Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{22, 110, 16}, {0, 1, -0.15f}}}}, {.nod = -4}},
                            Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{20, 98, 24}, {0, 1, 0.35f}}}}, {.nod = 6}}};
constexpr std::array kCharges{Act{{},
                                  {{{{-13, 90, 32}, {0, 1, 0.2f}}, {{22, 148, 16}, {0, 0.1f, 1}, {1, 0.4f, -0.4f}}}},
                                  {.aside = -10, .nod = 12}},
                              Act{{},
                                  {{{{-13, 90, 32}, {0, 1, 0.2f}}, {{24, 140, 14}, {0, 0.22f, 1}, {1, 0.4f, -0.4f}}}},
                                  {.aside = -14, .nod = 8}},
                              Act{{},
                                  {{{{-13, 90, 33}, {0, 1, 0.2f}}, {{22, 150, 20}, {0, -0.12f, 1}, {1, 0.4f, -0.4f}}}},
                                  {.aside = -8, .nod = 16}}};
/// High above his horse's head.
constexpr std::array kLanceSwings{
    Act{{}, {{{{-13, 90, 32}, {0, 1, 0.2f}}, {{25, 160, -2}, {0, 0.04f, 1}, {1, 0.4f, -0.6f}}}}, {.aside = 8}}};
/// A leader points ahead with what is shorter than a lance.
constexpr std::array kLeadsCharge{Act{
    {}, {{{{-13, 90, 32}, {0, 1, 0.2f}}, {{25, 150, 26}, {0, 0.7f, 0.72f}, {1, 0.2f, 0}}}}, {.aside = -8, .nod = 12}}};
constexpr std::array kTalks{Act{kFirm, {{{{-24, 74, 6}}, {{16, 84, 26}}}}, {}},
                            Act{kFirm, {{{{-20, 106, 30}, {0, 1, 0.6f}}, {{25, 76, 4}}}}, {.nod = -2}},
                            Act{kStep, {{{{-12, 92, 26}}, {{12, 90, 27}}}}, {.nod = 4}}};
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
/// Flat on his back, with his arms spread.
constexpr std::array kLies{Act{{{{-20, 2, 6}, {16, 10, 12}}},
                               {{{{-44, 112, -18}, {0, 1, 0}, {-1, 0, 0}}, {{42, 128, -10}, {0, 1, 0}, {1, 0, 0}}}},
                               {.aside = 6, .nod = -4},
                               0,
                               0,
                               {0, 0},
                               0,
                               -88},
                           Act{{{{-14, 16, 22}, {18, 2, 2}}},
                               {{{{-36, 74, 6}, {0, -1, 0}, {-1, 0, 0}}, {{38, 150, 4}, {0, 1, 0}, {1, 0, 0}}}},
                               {.aside = -8, .nod = 2},
                               0,
                               0,
                               {0, 0},
                               0,
                               -86}};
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

Ways waysOf(Calling calling, bool strikes) {
    switch (calling) {
        case Calling::Axeman:
            return strikes ? Ways(kAxeStrikes) : Ways(kAxeRests);
        case Calling::Spearman:
            return strikes ? Ways(kSpearStrikes) : Ways(kSpearRests);
        case Calling::Archer:
        case Calling::ShieldArcher:
            return strikes ? Ways(kBowStrikes) : Ways(kBowRests);
        case Calling::Mage:
        case Calling::RuneMage:
            return strikes ? Ways(kStaffStrikes) : Ways(kStaffRests);
        case Calling::Lancer:
        case Calling::ShieldRider:
            return strikes ? Ways(kCharges) : Ways(kRides);
        case Calling::Hero:
            return strikes ? Ways(kLeadsCharge) : Ways(kRides);
        case Calling::Scout:
            return strikes ? Ways(kDaggerStrikes) : Ways(kDaggerRests);
        case Calling::Townsman:
            break;
    }
    return kTalks;
}

/// Before a blow; those who shoot have drawn their bows.
Ways swingsOf(Calling calling) {
    switch (calling) {
        case Calling::Axeman:
            return kAxeSwings;
        case Calling::Spearman:
            return kSpearSwings;
        case Calling::Scout:
            return kDaggerSwings;
        case Calling::Lancer:
        case Calling::ShieldRider:
            return kLanceSwings;
        default:
            return waysOf(calling, true);
    }
}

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
        case Pose::Blocks:
            return kBlocks;
        case Pose::Flinches:
            return kFlinches;
        case Pose::Disarms:
            return kDisarms;
        case Pose::Cheers:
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
    const Vector ahead = isRobed ? Vector{12, 3, 28} : Vector{12, 9, 38};
    const Vector behind = isRobed ? Vector{-12, 10, -28} : Vector{-12, 38, -46};
    const bool isLeftAhead = warrior.way % 2 == 1;
    act.feet = {isLeftAhead ? ahead * Vector{-1, 1, 1} : behind, isLeftAhead ? behind * Vector{-1, 1, 1} : ahead};
    act.heels = isLeftAhead ? std::array{-14.0f, 60.0f} : std::array{60.0f, -14.0f};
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
