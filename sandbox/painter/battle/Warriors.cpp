#include <array>
#include <functional>
#include <optional>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/battle/Duellists.h"
#include "sandbox/painter/battle/Soldiers.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Sheep.h"
#include "sandbox/painter/sculpture/Wardrobe.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

// Soldiers in the field, seen from the side. They look to the right, where their foe stands, and are painted in 100 by
// 100 units, with room for their weapons on both sides. Their feet stand at 95.

namespace people {

namespace {

constexpr float kFeet = 95;
/// Of whoever kneels: his shin reaches nearer to who looks at him.
constexpr float kKnees = 89;
/// Of whoever lies: he reaches nearer still.
constexpr float kMiddle = 74;

using sculpture::Calling;

Calling callingOf(int number) {
    const bool defends = number / 100 % 10 == 1;
    if (number / 100 % 10 == 2) return Calling::Scout;
    switch (number / 10 % 10) {
        case 2:
            return defends ? Calling::RuneMage : Calling::Mage;
        case 3:
            return defends ? Calling::ShieldRider : Calling::Lancer;
        case 4:
            return defends ? Calling::ShieldArcher : Calling::Archer;
        default:
            return defends ? Calling::Spearman : Calling::Axeman;
    }
}

/// Neighbours do the same each in his own way.
constexpr int kWays = 5;
int wayOf(int number) {
    return number % kOnSide / kNeighbour % kWays;
}
/// How tall he is beside others.
constexpr std::array<float, kWays> kTall{1, 0.93f, 0.98f, 0.95f, 0.89f};
/// By how many degrees those who wait are turned to their foe: they talk with one another.
constexpr std::array<float, kWays> kTurned{48, 20, 58, 34, 66};
/// The same of those who lie: no two have fallen in the same direction.
constexpr std::array<float, kWays> kFallen{118, 62, 70, 130, 104};

bool hasStaff(Calling calling) {
    return calling == Calling::Mage || calling == Calling::RuneMage;
}

constexpr bool isFighting(Pose pose) {
    return pose == Pose::Swings || pose == Pose::Strikes || pose == Pose::Parries;
}

/// Neither of his feet may be on the ground.
constexpr bool isInAir(Pose pose) {
    return pose == Pose::Runs || pose == Pose::Reels || pose == Pose::Tumbles;
}

constexpr bool isBeaten(Pose pose) {
    return pose == Pose::Sits || pose == Pose::Lies;
}

/// It flies off as the blow hits him.
constexpr bool losesHelmet(Pose pose) {
    return pose == Pose::Reels || pose == Pose::Tumbles || isBeaten(pose);
}

/// Who he is, and how he feels.
Looks faceOf(const Soldier& soldier, Calling calling, Pose pose, int way) {
    using enum Looks::Mood;
    Looks looks = soldier;
    looks.isAfar = true;
    looks.gaze = Looks::Gaze::Right;
    looks.plume = soldier.cloth;
    const bool cheers = pose == Pose::Cheers;
    if (isBeaten(pose)) looks.mood = Beaten;
    if (cheers) looks.mood = way == 2 ? Smile : Laugh;
    constexpr std::array kInBattle{Fierce, Speaking, Firm, Worried};
    if (pose == Pose::Reels || pose == Pose::Tumbles || pose == Pose::Trembles) looks.mood = Worried;
    if (pose == Pose::Laughs) looks.mood = Laugh;
    if (isFighting(pose) || pose == Pose::Runs) looks.mood = kInBattle[static_cast<size_t>(way) % kInBattle.size()];
    const bool isArcher = calling == Calling::Archer || calling == Calling::ShieldArcher;
    if (hasStaff(calling)) {
        looks.chest = Looks::Chest::Robe;
        looks.headgear = Looks::Headgear::PointedHat;
        looks.gear = soldier.cloth;
        if (looks.isWoman()) {
            looks.hair = Looks::Hair::Long;
        } else {
            looks.age = Looks::Age::Old;
            looks.hairInk = &kGrey;
            looks.beard = Looks::Beard::Flowing;
        }
    } else if (calling == Calling::Scout) {
        looks.headgear = Looks::Headgear::Hood;
        looks.beard = Looks::Beard::Shaven;
        if (!cheers) looks.mark = Looks::Mark::Mask;
    } else if (isArcher && !soldier.isArmoured && looks.headgear != Looks::Headgear::Bare && way != 1) {
        // Not every archer likes hoods.
        looks.headgear = Looks::Headgear::Hood;
    }
    if (looks.headgear == Looks::Headgear::Hood) looks.gear = soldier.cloth;
    if (losesHelmet(pose) && duellist::losesHat(looks)) looks.headgear = Looks::Headgear::Bare;
    const bool isOnFoot = calling == Calling::Axeman || calling == Calling::Spearman || isArcher;
    const bool hasCape =
        isOnFoot && looks.headgear != Looks::Headgear::Hood && pose != Pose::Tumbles && !isBeaten(pose);
    if (hasCape && way % 2 == 0) looks.cape = soldier.cloth;
    return looks;
}

/// The smallest of all, who is seen in each battle: his helmet was made for a grown man.
constexpr int kSmallest = 50;
bool isSmallest(int number) {
    return number % kOnSide / kNeighbour == kSmallest;
}

/// He has left his drum at home.
Looks smallestLike(const Looks& soldier) {
    Looks looks = looksOfDrummer(*soldier.cloth);
    looks.isAfar = true;
    looks.pose = soldier.pose;
    looks.gaze = soldier.gaze;
    looks.mood = soldier.mood;
    looks.beast = soldier.beast;
    looks.loose = 1.65f;
    return looks;
}

sculpture::Warrior warriorOf(const Soldier& soldier, Calling calling, Pose pose, int way) {
    constexpr float kUsual = 48;
    // Blows are seen from the side, and a staff never hides a face.
    const float aside = pose == Pose::Lies                           ? kFallen[static_cast<size_t>(way)]
                        : isFighting(pose) || isInAir(pose)          ? 60
                        : pose == Pose::Stands && !hasStaff(calling) ? kTurned[static_cast<size_t>(way)]
                                                                     : kUsual;
    return {faceOf(soldier, calling, pose, way), calling, pose, way, aside};
}

sculpture::Warrior warriorOf(int number, Pose pose) {
    sculpture::Warrior warrior = warriorOf(soldierOf(number), callingOf(number), pose, wayOf(number));
    if (isSmallest(number)) warrior.looks = smallestLike(warrior.looks);
    return warrior;
}

float footOf(Pose pose) {
    return pose == Pose::Sits ? kKnees : pose == Pose::Lies ? kMiddle : kFeet;
}

/// From his mouth upwards, with an open end.
void horn(sculpture::Sculpture& sculpture, const sculpture::Place& head) {
    using sculpture::Vector;
    constexpr Vector kNeck{0, 18, 52};
    constexpr Vector kEnd{0, 30, 57};
    const sculpture::Chisel brass(sculpture.add(head, sculpture::metalOf(kGold)));
    brass.lock({{0, -7, 10}, {0, -9, 22}, {0, -5, 36}, {0, 6, 47}, kNeck}, 1, 6.4f, 14).add(2).limb(kNeck, kEnd, 6, 10);
    brass.carve(0.4f).ball(kEnd + Vector{0, 7, 3}, 11);
}

/// A low sun behind him tells him from all who stand farther away.
constexpr sculpture::Vector kLowSun{7, 5, 2.6f};

void paintOne(Brush& brush, const sculpture::Warrior& warrior, bool isHorseAlone = false,
              const sculpture::Vector& rim = kLowSun) {
    sculpture::Sculpture sculpture({.towardsRim = {-0.75f, 0.5f, -0.5f}, .rim = rim});
    if (isHorseAlone) {
        sculpture::steedOf(sculpture, sculpture::Place().at({}, {.aside = warrior.aside}), warrior);
    } else {
        const sculpture::Bones bones = sculpture::warrior(sculpture, warrior);
        if (warrior.pose == Pose::Horn) horn(sculpture, bones.head);
    }
    // A horse needs more room than a man, and most where it rears.
    const float size = !warrior.rides() ? 0.59f : warrior.pose == Pose::Parries ? 0.37f : 0.4f;
    const float tall = kTall[static_cast<size_t>(warrior.way)];
    const Point foot{warrior.rides() ? 46.0f : 47.0f, footOf(warrior.pose)};
    if (!isInAir(warrior.pose)) sculpture.paintContact(brush, foot, tall * size);
    sculpture.paint(brush, foot, tall * size);
}

}  // namespace

void fighter(Brush& brush, int number, Pose pose) {
    // Whoever is in the air has his shadow below him.
    if (isInAir(pose)) return thrown(brush, number, pose);
    // His shadow falls away from the sun, and is darkest where he stands.
    const float foot = footOf(pose);
    brush.ellipse({54, foot + 0.6f}, 38, 4.2f).fillOut(0x0c0a18, 0x0c0a18, 0.5f, 0);
    brush.ellipse({47, foot}, 24, 2.4f).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    paintOne(brush, warriorOf(number, pose));
}

void beaten(Brush& brush, int picture) {
    if (isDragon(picture)) return duellist::fight(brush, picture, Pose::Sits);
    Looks looks = looksOfHero(picture);
    looks.mood = Looks::Mood::Beaten;
    looks.gaze = Looks::Gaze::Right;
    looks.cape = nullptr;
    brush.ellipse({47, kKnees}, 30, 3.4f).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
    paintOne(brush, {looks, Calling::Axeman, Pose::Sits});
}

void thrown(Brush& brush, int number, Pose pose) {
    paintOne(brush, warriorOf(number, pose));
}

void helmet(Brush& brush, int number) {
    const Looks looks = warriorOf(number, Pose::Stands).looks;
    if (!duellist::losesHat(looks)) return;
    // It turns about its own middle.
    constexpr Point kMiddle{50, 72};
    constexpr float kSize = 1.19f;
    sculpture::Bones bones(looks);
    bones.head = sculpture::Place().at({}, {.aside = 50});
    sculpture::Sculpture sculpture;
    sculpture::headgear(sculpture, bones, looks);
    sculpture.paint(brush, kMiddle, bones.frame.head * kSize);
}

void weapon(Brush& brush, int number) {
    constexpr float kSize = 0.58f;
    const sculpture::Warrior warrior = warriorOf(number, Pose::Stands);
    Looks looks = warrior.looks;
    looks.tool = sculpture::toolOf(warrior);
    sculpture::Sculpture sculpture;
    duellist::putTool(sculpture, looks, sculpture::Place().at({}, {.aside = 58}));
    sculpture.paint(brush, {50, 50}, kSize);
}

void onCard(Brush& brush, int number) {
    const Calling calling = callingOf(number);
    // Lancers are known by their charge.
    const Pose pose = calling == Calling::Lancer ? Pose::Strikes : Pose::Stands;
    sculpture::Warrior warrior = warriorOf(soldierOf(number), calling, pose, number / kNeighbour % 3);
    // Staffs stand beside the face.
    warrior.aside = calling == Calling::Lancer ? 44.0f : hasStaff(calling) ? -14.0f : 26.0f;
    sculpture::Sculpture sculpture;
    sculpture::warrior(sculpture, warrior);
    warrior.rides() ? sculpture.paint(brush, {35, 172}, 0.67f) : sculpture.paint(brush, {50, 190}, 1.2f);
}

namespace {

bool isEngine(int number) {
    return number % kNeighbour < kWall || number / 100 % 10 >= 3;
}
/// It lies on the ground, and leaves the room above it free.
bool isTrap(int number) {
    return number % kNeighbour >= kWall && number / 10 % 100 == 40;
}

/// Raised weapons need some room above whoever stands there.
void inField(Brush& brush, const std::function<void()>& paint) {
    const float size = 0.92f * brush.height();
    brush.within({(brush.width() - size) / 2, brush.height() - size, size, size}, paint);
}

}  // namespace

void warrior(Brush& brush, int number, Pose pose) {
    if (!isEngine(number)) return inField(brush, [&] { fighter(brush, number, pose); });
    const float height = brush.height();
    const float middle = brush.width() / 2;
    const float wide = height * (isTrap(number) ? 0.97f : 0.84f);
    brush.ellipse({middle, height * 0.94f}, wide / 2, height * 0.05f).fillOut(0, 0, 0.5f, 0);
    paintEngine(brush, number, {middle - wide / 2, height * 0.97f - wide * 1.14f, wide, wide * 1.3f});
}

void strider(Brush& brush, int number) {
    if (isEngine(number)) return warrior(brush, number, Pose::Stands);
    sculpture::Warrior soldier = warriorOf(number, Pose::Runs);
    soldier.isInStep = true;
    inField(brush, [&] { paintOne(brush, soldier); });
}

void comer(Brush& brush, int number) {
    if (isEngine(number)) return warrior(brush, number, Pose::Stands);
    sculpture::Warrior soldier = warriorOf(number, Pose::Runs);
    soldier.aside = 12;
    inField(brush, [&] { paintOne(brush, soldier); });
}

namespace {

/// Of those who ride up to us.
struct Horseman {
    /// By how many degrees he is turned to the right.
    float aside;
    sculpture::Horse::Gait halts;
    Looks::Steed own;
    Looks::Steed varns;
    /// What he lifts up as he halts; others hold their lances.
    std::optional<Looks::Tool> greetsWith = {};
};
using enum sculpture::Horse::Gait;
using Steed = Looks::Steed;
/// The last one leads them.
constexpr std::array kHorsemen{Horseman{18, Stands, Steed::Usual, Steed::Black},
                               Horseman{-26, Walks, Steed::Golden, Steed::Slate, Looks::Tool::Unarmed},
                               Horseman{34, Steps, Steed::Slate, Steed::Black},
                               Horseman{-14, Stands, Steed::Black, Steed::Slate},
                               Horseman{42, Walks, Steed::White, Steed::Black, Looks::Tool::Unarmed},
                               Horseman{-34, Rears, Steed::White, Steed::Black, Looks::Tool::Sword}};

}  // namespace

void galloper(Brush& brush, int number, Stride stride) {
    const Horseman& rider = kHorsemen[static_cast<size_t>(number % kOnSide / kNeighbour) % kHorsemen.size()];
    constexpr std::array kStrides{Stands, Leaps, Gathers};
    const bool halts = stride == Stride::Halts;
    const bool greets = halts && rider.greetsWith.has_value();
    sculpture::Warrior warrior = warriorOf(number, greets ? Pose::Cheers : Pose::Stands);
    if (greets) {
        warrior.calling = Calling::Hero;
        warrior.looks.tool = *rider.greetsWith;
    }
    warrior.way = 0;
    warrior.aside = rider.aside;
    warrior.gait = halts ? rider.halts : kStrides[static_cast<size_t>(stride)];
    warrior.looks.steed = warrior.looks.cloth == &kRuby ? rider.varns : rider.own;
    warrior.looks.gaze = Looks::Gaze::Left;
    // There is room for an arm above his horse that rears.
    const float size = 0.74f * brush.height();
    // More sun would make the cloth on its back pale.
    brush.within({(brush.width() - size) / 2, brush.height() - size, size, size},
                 [&] { paintOne(brush, warrior, false, kLowSun * 0.3f); });
}

void loneHorse(Brush& brush, int number) {
    inField(brush, [&] { paintOne(brush, warriorOf(number, Pose::Runs), true); });
}

void bewitched(Brush& brush, const Ink& scarf, bool hasHorns) {
    inField(brush, [&] {
        brush.ellipse({47, kFeet}, 30, 3.4f).fillOut(0x0c0a18, 0x0c0a18, 0.6f, 0);
        sculpture::Sculpture sculpture;
        sculpture::bewitchedSoldier(sculpture, sculpture::Place().at({}, {.aside = 56}), scarf, hasHorns);
        sculpture.paint(brush, {47, kFeet}, 0.66f);
    });
}

namespace {

/// Of those who stand side by side: shares of their picture's height.
struct Rank {
    float foot;
    float high;
    int men;
};

void paintRank(Brush& brush, int first, const Rank& rank) {
    constexpr std::array kPoses{Pose::Stands, Pose::Cheers, Pose::Stands};
    const float size = rank.high * brush.height();
    const float step = (brush.width() - 0.8f * size) / static_cast<float>(rank.men - 1);
    for (int i = 0; i < rank.men; ++i) {
        const float wavers = static_cast<float>(i * 5 % 7 - 3) / 100;
        const Point foot{0.4f * size + step * static_cast<float>(i), (rank.foot + 0.5f * wavers) * brush.height()};
        const Pose pose = kPoses[static_cast<size_t>(i) % kPoses.size()];
        brush.within({foot.x - size / 2, foot.y - size * kFeet / 100, size, size},
                     [&] { fighter(brush, first + i * kNeighbour, pose); });
    }
}

bool rides(int number) {
    return warriorOf(number, Pose::Stands).rides();
}

}  // namespace

void host(Brush& brush, int number) {
    // From the farthest one.
    constexpr std::array kRanks{Rank{0.58f, 0.27f, 12}, Rank{0.75f, 0.39f, 9}, Rank{0.97f, 0.54f, 6}};
    int who = number + kNeighbour;
    for (Rank rank : kRanks) {
        if (rides(number)) rank.men = rank.men * 2 / 3;
        paintRank(brush, who, rank);
        who += rank.men * kNeighbour;
    }
}

void rank(Brush& brush, int number) {
    paintRank(brush, number, {0.93f, 0.94f, rides(number) ? 8 : 12});
}

namespace {

/// There is room behind him, and above his head.
void bearer(Brush& brush, int number, Pose pose) {
    const float size = 0.6875f * brush.height();
    const Rect place{0.11f * brush.height(), brush.height() - size, size, size};
    brush.within(place, [&] {
        isEngine(number) ? static_cast<void>(paintEngine(brush, number, {18, -2, 84, 109}))
                         : fighter(brush, number, pose);
    });
}

}  // namespace

void leaderOfMen(Brush& brush, int number) {
    bearer(brush, number, Pose::Banner);
}

void hornBlower(Brush& brush, int number) {
    bearer(brush, number, Pose::Horn);
}

}  // namespace people
