/*
 * Models small groups of people and paints them as emblems. The callers describe their figures as
 * Members; put builds these into one Sculpture, and show sets the finished group on the brush.
 * Figures in one group can therefore stand before one another by their depth, z. The spy is the
 * exception, painted flat with the brush alone.
 */
#include <span>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/sculpture/Parts.h"

using namespace ink;

namespace emblem {

namespace {

using sculpture::Chisel;
using sculpture::Place;
using sculpture::Sculpture;
using sculpture::Vector;

// The inks are borrowed by pointer and must outlive the Member. It is filled by position, so the
// order of the fields matters; the last two may be left out and then mean a bare head and a smile.
struct Member {
    Vector at;
    const Ink* cloth;
    const Ink* hair;
    Looks::Hair cut;
    Looks::Sex sex;
    Looks::Beard beard;
    Looks::Headgear headgear = Looks::Headgear::Bare;
    Looks::Mood mood = Looks::Mood::Smile;
};

/// Down to their chests, with large heads, for small pictures show them by their faces.
void put(Sculpture& group, std::span<const Member> members) {
    for (const Member& one : members) {
        Looks looks;
        looks.sex = one.sex;
        looks.pose = Looks::Pose::Front;
        looks.mood = one.mood;
        looks.hairInk = one.hair;
        looks.hair = one.cut;
        looks.beard = one.beard;
        looks.headgear = one.headgear;
        sculpture::Bones bones(looks, sculpture::Extent::Half);
        bones.moveTo(Place(one.at));
        // Remembers where this figure's parts begin, so that enlarge takes in the head, hair,
        // beard and headgear but not the figures before it. The coat is added after enlarge and
        // keeps its size.
        const size_t first = group.count();
        sculpture::head(group, bones, looks);
        sculpture::hair(group, bones, looks);
        sculpture::beard(group, bones, looks);
        sculpture::headgear(group, bones, looks);
        group.enlarge(first, bones.chest.origin(), 1.35f);
        const Chisel coat(group.add(bones.chest, matter::cloth(one.cloth->middle)));
        coat.add(6).ball({0, -9, 0}, {22, 16, 13}).cone({0, 3, 0}, {11, 5, 9}, 0.8f, 2);
        coat.carve().slab({0, -40, 0}, {60, 24, 60}, 0);
    }
}

void show(Brush& brush, const Sculpture& group) {
    brush.keepPlain();
    group.paint(brush, {50, 217}, 1.12f);
}

}  // namespace

void people(Brush& brush) {
    using enum Looks::Hair;
    using enum Looks::Sex;
    const Member all[] = {{{-27, 7, -20}, &kSapphire, &kRed, Long, Woman, Looks::Beard::Shaven},
                          {{27, 7, -20}, &kEmerald, &kBlond, Slick, Man, Looks::Beard::Trimmed},
                          {{0, 0, 0}, &kRuby, &kWood, Swept, Man, Looks::Beard::Shaven}};
    Sculpture group;
    put(group, all);
    show(brush, group);
}

void army(Brush& brush) {
    using enum Looks::Hair;
    using enum Looks::Sex;
    // Keeps the address of hair, so it must be given a lasting ink such as kWood and not a
    // temporary.
    const auto soldier = [](const Vector& at, const Ink& hair, Looks::Beard beard) {
        return Member{at, &kSteel, &hair, Short, Man, beard, Looks::Headgear::Helmet, Looks::Mood::Firm};
    };
    const Member all[] = {soldier({-27, -3, -20}, kWood, Looks::Beard::Shaven),
                          soldier({27, -3, -20}, kBlond, Looks::Beard::Trimmed),
                          soldier({0, -10, 0}, kWood, Looks::Beard::Trimmed)};
    Sculpture group;
    const Chisel wood(group.add(Place({0, 0, -40}), matter::leather(matter::kWood)));
    const Chisel steel(group.add(Place({0, 0, -40}), matter::metal(matter::kSilver)));
    // The spears stand at z -40, behind all the soldiers. Their x values fall between and outside
    // the heads at -27, 0 and 27, so that the shafts stay visible.
    for (const float x : {-41.0f, -14.0f, 14.0f, 41.0f}) {
        wood.limb({x, 110, 0}, {x, 176, 0}, 1.8f, 1.8f);
        steel.plate({x, 176, 0}, {{-4.5f, 0}, {0, 17}, {4.5f, 0}, {0, -4}}, 1.6f, 0.8f);
    }
    put(group, all);
    show(brush, group);
}

/// Only his eyes are seen.
void spy(Brush& brush) {
    brush.curve({{50, -4}, {80, 8}, {92, 44}, {102, 98}, {50, 102}, {-2, 98}, {8, 44}, {20, 8}}).shade(kRuby, 3);
    brush.curve({{50, 18}, {74, 30}, {78, 58}, {66, 82}, {50, 90}, {34, 82}, {22, 58}, {26, 30}}).shade(kCoal, 3);
    brush.polygon({{25, 34}, {50, 40}, {75, 34}, {76, 54}, {50, 58}, {24, 54}}).fill(kFair.light);
    // The sign mirrors eye and brow around x 50. The brows drop from y 36 at the outside to 42 at
    // the inside, which gives a stern look.
    for (const float side : {-1.0f, 1.0f}) {
        brush.circle({50 + side * 12, 47.5f}, 5.6f).fill(0x20120a);
        brush.path({{50 + side * 4, 42}, {50 + side * 22, 36}}).line(0x20120a, 5);
    }
}

}  // namespace emblem
