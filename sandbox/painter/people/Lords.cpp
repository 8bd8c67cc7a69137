/*
 * Turns a lord's number into his looks and paints him alone, framed, in several moods or before
 * his banner. The paths meet in looksOfLord: listed foes are answered first, then the player by
 * his house, and other numbers feed a Lot, whose draws settle skin, hair, hat and clothes. Nothing
 * is kept between calls, so a number gives the same person in each picture. The painting functions
 * change at most mood, hands, pose, gaze and cape on their own copy of the looks before it is
 * painted.
 */
#include "sandbox/painter/people/Lords.h"

#include <algorithm>
#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace lords {

namespace {

/// Beyond so many lords is the player, by his house.
constexpr int kOthers = 110;
/// Whoever fights him in his story looks as he does there.
struct Foe {
    int number;
    int hero;
};
// Both numbers lie above 220, where a number otherwise means the player, so looksOfLord has to
// look for foes first.
constexpr Foe kFoes[] = {{252, 11107}, {294, 11069}};

const Foe* findFoe(int number) {
    const auto* found = std::ranges::find(kFoes, number, &Foe::number);
    return found != std::end(kFoes) ? found : nullptr;
}

/// A lord's colours are none of a house's or of a side's.
struct Cloth {
    const Ink* field;
    const Ink* band;
};
// Picked by half the number, so an even number and the odd one after it share a cloth: 16 and 17
// both give 8, and 8 % 7 is entry 1, navy with silver.
constexpr std::array<Cloth, 7> kCloths{{{&kWine, &kGold},
                                        {&kNavy, &kSilver},
                                        {&kLeather, &kThatch},
                                        {&kSlate, &kWine},
                                        {&kThatch, &kNavy},
                                        {&kBronze, &kCoal},
                                        {&kLeaf, &kCloth}}};

using namespace traits;

/// Takes one of a row by a number, each time another way.
class Lot {
public:
    explicit Lot(int number) : m_uState(static_cast<uint32_t>(number)) {}
    // Returns a reference into the row, which is a temporary in the calls below, so the value must
    // be copied within the same statement. An entry that stands twice is about twice as likely.
    template <class T, size_t N>
    const T& draw(const std::array<T, N>& row) {
        // Neighbouring numbers have nothing in common.
        m_uState += 0x9e3779b9U;
        uint32_t mixed = (m_uState ^ m_uState >> 16) * 0x85ebca6bU;
        mixed = (mixed ^ mixed >> 13) * 0xc2b2ae35U;
        return row[(mixed ^ mixed >> 16) % N];
    }

private:
    // Moves on with each draw, so a draw that is added, dropped or moved changes what the same Lot
    // gives afterwards, and with it the faces of existing lords.
    uint32_t m_uState;
};

/// In the colour of his house, and with free hands.
Looks looksOfPlayer(bool isWoman, int house) {
    // A house past the end of the table wears its last ink.
    Looks looks = people::looksOfRuler(isWoman, *kHouseInks[std::min<size_t>(house, std::size(kHouseInks) - 1)]);
    looks.cape = nullptr;
    looks.tool = Looks::Tool::Unarmed;
    return looks;
}

// With two numbers to a house, 220 and 221 are the man and the woman of house 0, and 223 is the
// woman of house 1. The foes pass this test too, which keeps their hands free in alone.
bool isPlayer(int number) {
    return number / 2 >= kOthers;
}

void drawWoman(Looks& looks, Lot& lot) {
    looks.cast = lot.draw(std::array{Fox, Noble, Round, Sturdy, Imp, Gentle, Hawk});
    looks.hair = lot.draw(std::array{Long, Braids, Bun, Wild, Long});
    looks.headgear = lot.draw(std::array{Bare, Circlet, FeatherCap, Hood, Bare, Wings, Kerchief, Helmet});
    looks.mark = lot.draw(std::array{Unhurt, Freckles, Unhurt});
}

// Needs hairInk beforehand, since a rule below reads it. The rules that correct hair and beard use
// no lot, so they don't shift the later draws.
void drawMan(Looks& looks, Lot& lot) {
    looks.cast = lot.draw(std::array{Noble, Hawk, Bear, Boyish, Fox, Ox, Gaunt, Round, Dashing});
    looks.hair = lot.draw(std::array{Short, Slick, Wild, Slick, Short});
    looks.beard = lot.draw(std::array{Shaven, Moustache, Trimmed, Full, Shaven, Flowing});
    // Long hair and smooth faces want more than a moustache, which would look pasted on them.
    const bool isSmooth = looks.cast == Boyish || looks.cast == Fox;
    if (isSmooth && looks.beard == Moustache) looks.beard = Trimmed;
    // Has to come before wild grey hair turns into a bald head, so that such a man keeps a full
    // beard.
    if (looks.hair == Wild) looks.beard = Full;
    // Long white hair and an eyepatch are Captain Kell's.
    if (looks.hair == Wild && looks.hairInk == &kGrey) looks.hair = Bald;
    looks.headgear = lot.draw(std::array{Bare, FeatherCap, Helmet, Bare, Hood, KettleHat, Horns, Turban, Pelt});
    looks.mark = lot.draw(std::array{Unhurt, Unhurt, Scar, Freckles, Unhurt});
}

void drawClothes(Looks& looks, Lot& lot, const Ink& field) {
    looks.cloth = &field;
    looks.metal = lot.draw(std::array{&kSteel, &kSilver, &kLeather});
    looks.chest = lot.draw(std::array{Surcoat, Jerkin, Gambeson, Scales, Brigandine, Plate});
    // A cap of the cloth's own colour would be lost before it.
    const bool isSewn = looks.headgear == FeatherCap || looks.headgear == Hood || looks.headgear == Turban ||
                        looks.headgear == Kerchief;
    // Reads the headgear, so drawWoman or drawMan must have run. Sewn hats get dyes that are no
    // field in kCloths.
    looks.gear = isSewn ? lot.draw(std::array{&kRuby, &kTurquoise, &kAmber, &kEmerald, &kAmethyst})
                        : lot.draw(std::array{&kSteel, &kGold, &kIron});
    if (looks.headgear == Pelt) looks.gear = &kSlate;
}

// The order of steps counts: skin decides the row of hair inks, the ink decides age and some hair,
// and the headgear decides its own material in drawClothes.
Looks looksOfLord(int number) {
    if (const Foe* foe = findFoe(number)) {
        Looks looks = people::looksOfHero(foe->hero);
        looks.tool = Looks::Tool::Unarmed;
        looks.cape = nullptr;
        return looks;
    }
    const bool isWoman = number % 2 == 1;
    if (isPlayer(number)) return looksOfPlayer(isWoman, number / 2 - kOthers);
    Lot lot(number);
    Looks looks;
    looks.sex = isWoman ? Woman : Man;
    looks.pose = Watching;
    looks.gaze = lot.draw(std::array{Left, Right});
    looks.skin = lot.draw(std::array{&kFair, &kFair, &kTanned, &kTanned, &kBrown, &kBlack});
    looks.mood = lot.draw(std::array{Smile, Laugh, Grin, Smile, Proud});
    looks.tilt = lot.draw(std::array{-5.0f, 0.0f, 4.0f});
    looks.nod = 3;
    const bool isDark = looks.skin == &kBrown || looks.skin == &kBlack;
    looks.hairInk = isDark ? lot.draw(std::array{&kCoal, &kCoal, &kCoal, &kGrey})
                           : lot.draw(std::array{&kRed, &kBlond, &kChestnut, &kCoal, &kGrey, &kBlond});
    looks.age = looks.hairInk == &kGrey ? Old : isWoman ? Young : Grown;
    (isWoman ? drawWoman : drawMan)(looks, lot);
    // White hair beside her chin would look like a beard.
    if (isWoman && looks.hairInk == &kGrey) looks.hair = Bun;
    // Half the number picks the field just as in withBanner, so he wears the colour of the cloth
    // behind him.
    drawClothes(looks, lot, *kCloths[static_cast<size_t>(number) / 2 % kCloths.size()].field);
    return looks;
}

/// What he does with his hands while he is looked at.
void takeHabit(Looks& looks, int number) {
    struct Habit {
        Looks::Gesture gesture = Looks::Gesture::Rests;
        Looks::Tool tool = Looks::Tool::Unarmed;
        Looks::Hold hold = Looks::Hold::Upright;
    };
    using enum Looks::Gesture;
    // A Lot of its own, which starts at 16 for lord 5, lets habits change without altering his
    // face or clothes.
    const Habit habit =
        Lot(3 * number + 1)
            .draw(std::array{Habit{OnHip}, Habit{OnHeart}, Habit{OnHeart}, Habit{Invites},
                             Habit{.hold = Looks::Hold::Folded}, Habit{Rests, Looks::Tool::Mug, Looks::Hold::Lowered},
                             Habit{OnHip, Looks::Tool::Sword, Looks::Hold::Rested}});
    looks.gesture = habit.gesture;
    looks.tool = habit.tool;
    looks.hold = habit.hold;
}

/// A small banner hangs from its pole.
Brush& pennon(Brush& brush) {
    // Shading, clipping and rims share this outline. The clip in withBanner repeats its lower
    // points, so both have to change together.
    return brush.polygon({{7, 8}, {93, 8}, {93, 98}, {50, 89}, {7, 98}});
}

}  // namespace

void alone(Brush& brush, int number) {
    Looks looks = looksOfLord(number);
    if (!isPlayer(number)) takeHabit(looks, number);
    figure::paint(brush, looks);
}

void framed(Brush& brush, int number) {
    people::framedLord(brush, looksOfLord(number));
}

void listening(Brush& brush, int number) {
    Looks looks = looksOfLord(number);
    // The player takes a habit here too. A hand on the hip, with or without the sword, and the mug
    // are replaced below, so a hand on the heart, an inviting one or folded arms remain.
    takeHabit(looks, number);
    // Others stand close to him: no elbow reaches out from behind them.
    if (looks.gesture == Looks::Gesture::OnHip || looks.tool == Looks::Tool::Mug) {
        looks.tool = Looks::Tool::Unarmed;
        looks.hold = Looks::Hold::Folded;
    }
    looks.gaze = Looks::Gaze::Right;
    looks.pose = Looks::Pose::Aside;
    figure::paint(brush, looks);
}

void welcoming(Brush& brush, int number) {
    Looks looks = looksOfLord(number);
    looks.mood = Looks::Mood::Laugh;
    looks.tool = Looks::Tool::Mug;
    looks.hold = Looks::Hold::Raised;
    figure::paint(brush, looks);
}

void writing(Brush& brush, int number) {
    Looks looks = looksOfLord(number);
    looks.tool = Looks::Tool::Quill;
    looks.hand = Looks::Hand::Other;
    looks.hold = Looks::Hold::Upright;
    looks.gesture = Looks::Gesture::OnHip;
    looks.mood = Looks::Mood::Calm;
    looks.cape = nullptr;
    figure::paint(brush, looks);
}

void beaten(Brush& brush, int number) {
    Looks looks = looksOfLord(number);
    looks.mood = Looks::Mood::Beaten;
    looks.tool = Looks::Tool::Unarmed;
    looks.hold = Looks::Hold::Folded;
    looks.gaze = Looks::Gaze::Right;
    looks.cape = nullptr;
    figure::paint(brush, looks);
}

void atDoor(Brush& brush, int number) {
    people::caller(brush, looksOfLord(number));
}

void signWithBanner(Brush& brush, const Ink& field, void (*sign)(Brush&)) {
    pennon(brush).shade(field, 3);
    pennon(brush).inside([&] { brush.circle({50, 44}, 52).fillOut(0xfff2c8, 0xfff2c8, 0.55f, 0); });
    brush.box({2, 2, 96, 9}, 4).shade(kGold, 2.5f);
    brush.within({14, 14, 72, 72}, [&] { sign(brush); });
    pennon(brush).rim(kGold.dark, 3.5f).rim(kGold.light, 1.5f);
}

void withBanner(Brush& brush, int number) {
    constexpr std::array<void (*)(Brush&), 11> charges{emblem::horse,  emblem::tower,   emblem::anvil, emblem::bow,
                                                       emblem::star,   emblem::moon,    emblem::flame, emblem::heart,
                                                       emblem::helmet, emblem::feather, emblem::crown};
    // Cloth, parting and charge are remainders of 7, 3 and 11, which share no divisor, so the
    // three together repeat only after 231 houses. House 8 gets navy cloth, a band along both
    // edges and the helmet.
    const auto house = static_cast<size_t>(number) / 2;
    const Cloth& cloth = kCloths[house % kCloths.size()];
    pennon(brush).shade(*cloth.field, 3);
    pennon(brush).inside([&] {
        // Parted down, across or along its edges.
        if (house % 3 == 0) brush.box({50, 0, 50, 100}).fillDown(cloth.band->middle, cloth.band->dark, 0.85f);
        if (house % 3 == 1) brush.polygon({{0, 66}, {100, 20}, {100, 52}, {0, 98}}).fill(cloth.band->middle, 0.9f);
        if (house % 3 == 2) {
            for (const float x : {7.0f, 80.0f}) brush.box({x, 0, 13, 100}).fill(cloth.band->middle, 0.9f);
        }
        brush.circle({50, 44}, 52).fillOut(0xfff2c8, 0xfff2c8, 0.55f, 0);
    });
    brush.box({2, 2, 96, 9}, 4).shade(kGold, 2.5f);
    // His hat reaches over the pole, and his chest ends with the cloth.
    brush.polygon({{2, -20}, {98, -20}, {98, 8}, {93, 98}, {50, 89}, {7, 98}, {2, 8}}).inside([&] {
        brush.within({-18, -30, 132, 132}, [&] { alone(brush, number); });
    });
    // Follows the lord, so that the rims lie over him where the clip cuts him off.
    pennon(brush).rim(kGold.dark, 3.5f).rim(kGold.light, 1.5f);
    brush.within({1, 66, 32, 32}, [&] {
        brush.circle({50, 50}, 47).shade(kGold, 3);
        brush.circle({50, 50}, 38).shade(*cloth.field, 2);
        brush.within({21, 21, 58, 58}, [&] {
            findFoe(number) != nullptr ? emblem::wolf(brush, kGold) : charges[house % charges.size()](brush);
        });
    });
}

}  // namespace lords
