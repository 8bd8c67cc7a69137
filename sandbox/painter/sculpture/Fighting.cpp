/*
 * Keeps the postures of each calling in tables and picks the table that fits: at rest, at a blow,
 * or just before one. An act places both feet and both hands, those at negative x first, with z
 * growing to the front; a hand may also have directions, the first of which tells where its weapon
 * points. Riders leave the feet empty. The choice of one act from a table is left to the caller.
 * What is returned is a view of a constant table, which lasts as long as the program.
 */
#include "sandbox/painter/sculpture/Fighting.h"

namespace sculpture {

namespace {

// Each calling has several ways to stand and to strike, which neighbours take in turns.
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
// The first foot is 40 ahead and the second 34 behind, lifted by 4. From kDrawnBack they move
// ahead by only 4 and 2, so his weight shifts into the blow without a new step.
constexpr std::array<Vector, 2> kThrust{{{-14, 0, 40}, {15, 4, -34}}};
// The feet are 72 apart from front to back, close to the 74 of kThrust and the 78 of kLunge, one
// of which follows in each blow of an axe or a spear.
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
// The spear is in the second hand, where an axe is in the first. The first hand is on the side of
// the shield and has a place but no direction. The stances come in the same order as for axes,
// bows and daggers: firm twice, a step, apart, together. The same index therefore gives the same
// feet in all four tables.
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
// The second hand is the one that reaches out in kBowStrikes. Its direction stays close to upright
// in all five ways, while the first hand has a direction only where he stands with his feet apart.
constexpr std::array kBowRests{Act{kFirm, {{{{-25, 76, 10}}, {{22, 92, 26}, {0, 1, 0.3f}}}}, {}},
                               Act{kFirm, {{{{-16, 96, 26}}, {{16, 98, 34}, {0, 0.9f, 0.4f}}}}, {.nod = 4}},
                               Act{kStep, {{{{-25, 78, 6}}, {{24, 88, 22}, {0, 1, -0.3f}}}}, {.nod = -3}},
                               Act{kApart,
                                   {{{{-25, 84, -4}, {0, 1, 0}, {-1, 0, -0.6f}}, {{20, 100, 26}, {0, 1, 0.3f}}}},
                                   {.aside = -16, .nod = -5}},
                               Act{kTogether, {{{{-27, 80, 4}}, {{20, 112, 24}, {0, 1, 0}}}}, {.aside = 16, .nod = 8}}};
// The second hand is far out in front, the first one back near the body. The first two ways are
// almost level, with hands at 126 and 127 or 134 and 132. In the third the front hand is 23
// higher, 145 against 122, so he shoots upwards. All are turned aside by 38. They also serve as
// the posture before the shot.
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
// The first hand is well ahead, at 40 to 44, with a direction near upright, so the staff stands
// before him. The feet are the same in all three, and only the hands and the nod tell neighbours
// apart.
constexpr std::array kStaffRests{Act{kFirm, {{{{-16, 98, 42}, {0, 1, 0.1f}}, {{22, 84, 24}}}}, {}},
                                 Act{kFirm, {{{{-14, 106, 44}, {0, 1, 0.25f}}, {{26, 90, 20}}}}, {.nod = -2}},
                                 Act{kFirm, {{{{-18, 94, 40}, {0, 1, 0.2f}}, {{26, 76, 8}}}}, {.nod = -4}}};
// He raises his free hand to 140, or the staff itself to 140, or lunges with both hands pointing
// the same way and only 6 apart in height.
constexpr std::array kStaffStrikes{
    Act{kStep, {{{{-20, 112, 42}, {0, 0.9f, 0.7f}}, {{18, 140, 40}, {0, 1, 0}, {1, 0, 0}}}}, {.nod = 8}, 4},
    Act{kStep, {{{{-16, 140, 42}, {0, 1, 0.5f}, {-1, -0.4f, 0}}, {{26, 112, 40}}}}, {.nod = -6}, 2},
    Act{kLunge, {{{{-18, 104, 48}, {0, 0.5f, 1}}, {{12, 110, 50}, {0, 0.5f, 1}}}}, {.nod = 14}, 9, 0, {0, 20}}};
// The dagger points ahead in the first four ways, more or less raised or lowered, and upright in
// the last.
constexpr std::array kDaggerRests{
    Act{kFirm, {{{{-20, 88, 26}, {0, 0.3f, 1}}, {{20, 100, 30}}}}, {.nod = 7}, 8},
    Act{kFirm, {{{{-24, 80, 18}, {0, -0.2f, 1}}, {{12, 112, 26}}}}, {.nod = 6}, 4},
    Act{kStep, {{{{-18, 96, 30}, {0, 0.6f, 1}}, {{25, 80, 6}}}}, {.nod = 8}, 10},
    Act{kApart, {{{{-26, 82, 6}, {0, -0.6f, 1}}, {{16, 132, 30}, {0, 1, 0}}}}, {.aside = 10, .nod = -3}},
    Act{kTogether, {{{{-14, 104, 34}, {0, 1, 0.2f}}, {{26, 78, 0}}}}, {.aside = -16, .nod = 4}}};
// Straight ahead at 112, down from 146, or up from 92: the y of the first direction is 0, -0.5 and
// 0.4.
constexpr std::array kDaggerStrikes{
    Act{kLunge, {{{{-18, 112, 50}, {0, 0, 1}}, {{26, 92, -10}}}}, {.aside = -20, .nod = 10}, 16, 10, {0, 28}},
    Act{kLunge, {{{{-22, 146, 26}, {0, -0.5f, 1}, {-1, 0.5f, 0}}, {{20, 104, 34}}}}, {.nod = 10}, 12, 0, {0, 24}},
    Act{kStep, {{{{-16, 92, 48}, {0, 0.4f, 1}}, {{24, 100, 22}}}}, {.nod = 10}, 14, 8}};
// One swing goes before all three strikes. From 12 behind, the hand comes ahead by 62, 38 or 60.
constexpr std::array kDaggerSwings{Act{kDrawnBack,
                                       {{{{-32, 128, -12}, {0, -0.3f, 1}, {-1, 0.3f, -0.6f}}, {{25, 112, 34}}}},
                                       {.aside = 20, .nod = 2},
                                       14,
                                       -6}};
/// With the reins in one hand. The feet are in the stirrups.
constexpr std::array kRides{Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{20, 104, 20}, {0, 1, 0.1f}}}}, {}},
                            Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{22, 110, 16}, {0, 1, -0.15f}}}}, {.nod = -4}},
                            Act{{}, {{{{-13, 89, 30}, {0, 1, 0.2f}}, {{20, 98, 24}, {0, 1, 0.35f}}}}, {.nod = 6}}};
// The hand with the reins stays within 3 of its place in kRides, so only the other arm changes
// between riding and charging. The higher that hand is, the lower the lance points: at 140 its
// direction rises by 0.22, at 148 by 0.1, and at 150 it falls by 0.12.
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
// For those without weapons, whether or not a blow is asked for.
constexpr std::array kTalks{Act{kFirm, {{{{-24, 74, 6}}, {{16, 84, 26}}}}, {}},
                            Act{kFirm, {{{{-20, 106, 30}, {0, 1, 0.6f}}, {{25, 76, 4}}}}, {.nod = -2}},
                            Act{kStep, {{{{-12, 92, 26}}, {{12, 90, 27}}}}, {.nod = 4}}};

}  // namespace

// The tables differ in length and so in type, and the two sides of a choice need one type; hence
// each is made a span first.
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
        // Rides like a lancer, but has a single way to strike, which points about 44 degrees
        // upwards. All heroes therefore charge alike.
        case Calling::Hero:
            return strikes ? Ways(kLeadsCharge) : Ways(kRides);
        case Calling::Scout:
            return strikes ? Ways(kDaggerStrikes) : Ways(kDaggerRests);
        case Calling::Townsman:
            break;
    }
    // Townsmen come here, and so would a calling that has no case above.
    return kTalks;
}

// The number of swings need not be that of the strikes: a spearman has two and three, a scout one
// and three. An index must be kept within the size of the very span it is used on. No table is
// empty.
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
        // Archers, mages, heroes and townsmen have no swings of their own. They get the same table
        // as for the blow, so the same index gives the same posture before it and at it.
        default:
            return waysOf(calling, true);
    }
}

}  // namespace sculpture
