/*
 * Shapes and paints the upper body of a figure from its looks: arms, neck, garment, and what lies
 * on the shoulders. Tailor adds limbs and trunks to a Clay, each with a carve function that
 * decides for a spot what stuff it is, how far it stands out and whether it is gone. body lets the
 * tailor dress the clay, paints it, and then adds flat details such as brooch and pendant on top.
 * Within a carve the order counts, because later steps overwrite the stuff and add to or replace
 * the height of earlier ones.
 */
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/figures/Light.h"
#include "sandbox/painter/figures/Rig.h"

using namespace ink;

namespace figure {

namespace {

using Kind = Stuff::Kind;
using Spot = Clay::Spot;
using Chest = Looks::Chest;

/// What trims armour: it must stand out from it.
const Ink& trimOf(const Looks& looks) {
    // Inks are told apart by address and not by colour, so a copy of the gold ink would count as
    // another metal and get golden trim.
    return looks.metal == &kGold ? kSilver : kGold;
}

/// How far a place is within a step of a row of them, from 0 to 1.
float within(float at, float step) {
    // Rounding down, and not towards zero, keeps a row regular across the middle, where places
    // become negative: within(-1, 4) is 0.75.
    return at / step - std::floor(at / step);
}

/// A band that lies on top of what it trims.
void band(Spot& spot, float from, float at, float wide, Stuff stuff) {
    // Adds to the height that is there and replaces the stuff, so a garment must set its own
    // height first. A band is 0.35 high at its edges and 0.75 in its middle, and places outside of
    // it stay as they are.
    const float share = (at - from) / wide;
    if (share < 0 || share > 1) return;
    spot.stuff = stuff;
    spot.out += 0.35f + 1.6f * share * (1 - share);
}

/// Cloth hangs in folds, which grow deeper the further down they are.
float hangingFolds(float across, float down) {
    // The result lies between -1.45 and 1.45, and callers scale it. In robe and gown that scale
    // grows with the way down, which makes the folds deeper there.
    return std::sin(across * 0.62f + 1.4f * std::sin(down * 0.07f + across * 0.11f)) +
           0.45f * std::sin(across * 1.43f + 2 + down * 0.05f);
}

/// A sleeve is wrinkled, mostly where the arm is bent.
Clay::Carve wrinkles(float bentAt) {
    return [bentAt](Spot& spot) {
        // This is 1 at the bend and falls off to both sides: 10 units away it is 1 / 2.4, about
        // 0.42, so the wrinkles shrink from 0.62 to about 0.35. The height is overwritten here, so
        // a band has to come after it.
        const float near = 1 / (1 + 0.014f * (spot.along - bentAt) * (spot.along - bentAt));
        spot.out = (0.16f + 0.46f * near) *
                   std::sin(spot.along * 0.9f + spot.across * 0.42f + 1.3f * std::sin(spot.across * 0.5f));
    };
}

/// Paints what somebody wears.
struct Tailor {
    // Held by reference, so the looks must outlive the tailor. It stands first because the members
    // below are initialised from it, in the order of their declaration.
    const Looks& looks;
    Rig rig{looks};
    Stuff cloth{Kind::Cloth, looks.cloth};
    Stuff metal{Kind::Metal, looks.metal};
    Stuff trim{Kind::Metal, &trimOf(looks)};
    Stuff skin{Kind::Skin, looks.skin};

    bool isArmoured() const { return looks.chest == Chest::Plate || looks.chest == Chest::Scales; }
    /// A lady's dress leaves neck and shoulders free.
    bool isGown() const {
        return looks.chest == Chest::Robe && looks.isWoman() && looks.age != Looks::Age::Old &&
               looks.headgear != Looks::Headgear::Hood;
    }

    // Asked twice: arm bends the arms by it, and body adds the hands by it once the clay is
    // painted. Both must use the same condition, or arms and hands would not match.
    bool areFolded() const {
        return isGown() && looks.tool == Looks::Tool::Unarmed && looks.gesture == Looks::Gesture::Rests &&
               looks.spell == nullptr;
    }

    // Works from the back to the front: cloak, arms, neck, trunk, then what lies on the shoulders.
    // Fur takes the place of the gorget and of the shoulder plates, and a gown gets neither cloak
    // nor mantle.
    void dress(Clay& clay, const Hands& hands) const {
        // The head isn't here yet, but its shadow is.
        clay.shadow({{50, 57}, 3, 12.5f});
        if (looks.chest != Chest::Apron && !isGown()) cloak(clay);
        for (const Side side : {Side::Left, Side::Right}) arm(clay, side, hands[static_cast<size_t>(side)]);
        clay.limb({{{50, 60}, -2, rig.neck}, {{50, 84}, -1, rig.neck * 1.1f}}, skin);
        clay.goOn();
        trunk(clay);
        if (looks.hasFur()) fur(clay);
        if (looks.chest == Chest::Robe && !isGown()) mantle(clay);
        if (isArmoured() && !looks.hasFur()) gorget(clay);
    }

    void arm(Clay& clay, Side side, const std::optional<Point>& hand) const {
        // The hand that is free is the one away from his tool.
        const bool isFree = (side == Side::Left) != looks.isTurnedRound();
        const bool onHip = isFree && looks.gesture == Looks::Gesture::OnHip;
        // A given hand comes before all else, then the hip, then folded arms, and hanging is what
        // remains. With a given hand only the upper arm and its shoulder piece are made here, and
        // the lower arm is left out.
        const Arm arm = hand          ? rig.reaching(side, *hand)
                        : onHip       ? rig.onHip(side)
                        : areFolded() ? rig.folded(side)
                                      : rig.hanging(side);
        upperArm(clay, arm);
        if (!hand) {
            clay.goOn();
            lowerArm(clay, looks, arm);
            const Stuff glove = isArmoured()                   ? metal
                                : looks.chest == Chest::Jerkin ? Stuff{Kind::Leather, &kLeather}
                                                               : skin;
            // On the hip the hand points towards the middle: with the wrist at x = 30 it goes 6 to
            // the right and 2 down. Otherwise it goes 8 straight down.
            const Point down = onHip ? Point{(50 - arm[2].at.x) * 0.3f, 2} : Point{0, 8};
            clay.limb({{arm[2].at, arm[2].near, rig.arm * 0.7f}, {arm[2].at + down, arm[2].near, rig.arm * 0.8f}},
                      glove);
        }
        if (!looks.hasFur() && (isArmoured() || looks.chest == Chest::Jerkin)) shoulder(clay, arm);
    }

    void upperArm(Clay& clay, const Arm& arm) const {
        const bool isBare = looks.chest == Chest::Apron;
        const Clay::Joint& from = arm[0];
        const Clay::Joint& to = arm[1];
        if (isBare) {
            // Shoulder and muscle.
            const Clay::Joint muscle{from.at + (to.at - from.at) * 0.45f, from.near + 1, rig.arm * 1.06f};
            return clay.limb({{from.at, from.near, rig.arm * 1.2f}, muscle, to}, skin);
        }
        if (isGown()) return puffedSleeve(clay, arm);
        constexpr float more = 0.6f;
        clay.limb({{from.at, from.near, from.radius + more}, {to.at, to.near, to.radius + more}}, cloth, wrinkles(26));
    }

    /// Wide at the shoulder, and tight from its ribbon on.
    void puffedSleeve(Clay& clay, const Arm& arm) const {
        const Clay::Joint& from = arm[0];
        const Clay::Joint& to = arm[1];
        const Point way = to.at - from.at;
        const auto between = [&](float share, float radius) {
            return Clay::Joint{from.at + way * share, from.near + share, radius};
        };
        // The puff ends halfway down the upper arm. Its ribbon spans from length - 1.4 to length +
        // 0.8, just where the limb is cut off, so no rounded end shows beyond it.
        const float length = 0.5f * way.length();
        clay.limb({between(0, rig.arm + 0.8f), between(0.22f, rig.arm + 2.8f), between(0.5f, rig.arm + 0.9f)}, cloth,
                  [this, length](Spot& spot) {
                      spot.isGone = spot.along > length + 0.8f;
                      spot.out = 0.5f * std::sin(spot.across * 1.5f + 0.6f * std::sin(spot.along * 0.4f));
                      band(spot, length - 1.4f, spot.along, 2.2f, metal);
                  });
        // The tight part begins at 0.4 of the way, inside the puff that ends at 0.5, so no gap
        // opens between them.
        clay.limb({between(0.4f, rig.arm), {to.at, to.near, to.radius + 0.6f}}, cloth, wrinkles(14));
    }

    /// Plate below plate, with a golden edge.
    void shoulder(Clay& clay, const Arm& arm) const {
        const bool isLeather = looks.chest == Chest::Jerkin;
        const Clay::Joint& from = arm[0];
        const Point way = (arm[1].at - from.at) * (isLeather ? 0.4f : 0.56f);
        const float length = way.length();
        const float wide = rig.arm + (isLeather ? 1.7f : 3.4f);
        const Stuff edge = isLeather ? Stuff{Kind::Leather, &kWood} : trim;
        const auto carve = [length, edge](Spot& spot) {
            constexpr float kPlate = 4.6f;
            spot.isGone = spot.along > length + 1.2f;
            // Within a plate the surface climbs from -0.7 to 0.5 and then drops back, for the
            // first time at 2.6 + 4.6 = 7.2. That drop is the step from one plate to the next.
            if (spot.along > 2.6f) spot.out = 1.2f * within(spot.along - 2.6f, kPlate) - 0.7f;
            // A crest runs down its middle.
            spot.out += 0.5f * std::max(0.0f, 1 - std::abs(spot.across) / 4);
            band(spot, length - 0.7f, spot.along, 1.9f, edge);
        };
        const Stuff stuff = isLeather ? Stuff{Kind::Leather, &kLeather} : metal;
        clay.limb({{from.at - way * 0.02f, from.near, wide * 1.08f}, {from.at + way, from.near + 1.4f, wide * 0.8f}},
                  stuff, carve);
    }

    void gorget(Clay& clay) const {
        const float top = rig.isWoman ? 76.5f : 74.5f;
        const float half = rig.neck + 2.2f;
        const auto carve = [this, top, half](Spot& spot) {
            const float share = spot.across / (half + 1);
            // We look down into it.
            const float edge = top + 4 * std::max(0.0f, 1 - share * share);
            spot.isGone = spot.along < edge;
            band(spot, edge, spot.along, 1.5f, trim);
            spot.out += 0.8f * within(spot.along - 78, 5.2f);
            band(spot, 89.4f, spot.along, 1.6f, trim);
        };
        clay.trunk({{top, 50, half, half * 0.9f},
                    {top + 5, 50, half + 1.4f, half + 0.8f},
                    {86, 50, half + 5.4f, half + 5},
                    {91, 50, half + 8, half + 6.6f}},
                   2.4f, rig.sine, metal, carve);
        // Two joints only 0.2 apart make a limb that is all but round: a boss, with a smaller one
        // in the cloth's colour on it. It moves sideways with rig.sine, as the pendant does, and
        // so follows the turn of the body.
        clay.limb({{{50 - 16 * rig.sine, 84.6f}, half + 5, 2.4f}, {{50 - 16 * rig.sine, 84.8f}, half + 5, 2.4f}}, trim);
        clay.limb({{{50 - 16 * rig.sine, 84.6f}, half + 6.6f, 1.6f}, {{50 - 16 * rig.sine, 84.8f}, half + 6.6f, 1.6f}},
                  {Kind::Metal, looks.cloth});
    }

    /// A thick pelt over both shoulders, in tufts that hang over one another.
    void fur(Clay& clay) const {
        struct Pelt {
            Ink tips;
            Ink roots;
        };
        // Static, because spots are given pointers to these inks, which must not end with this
        // call.
        static constexpr Pelt kPale{{0xfff2dc, 0xc4a882, 0x5c4430}, {0xc8ac88, 0x84684a, 0x3c2818}};
        static constexpr Pelt kBlack{{0x8c8690, 0x47424e, 0x17141c}, {0x524c58, 0x28242e, 0x0c0a10}};
        // Who wears iron wears a black one.
        const Pelt& pelt = looks.metal == &kIron ? kBlack : kPale;
        const float half = rig.shoulders + 1.9f * rig.arm;
        const auto carve = [half, &pelt](Spot& spot) {
            constexpr float kHigh = 4.6f;
            constexpr float kWide = 4.2f;
            const float x = spot.across + 1.2f * std::sin(spot.along * 0.33f);
            const float y = spot.along + 1.6f * std::sin(x * 0.5f) + 0.9f * std::sin(x * 1.3f + 1);
            const float row = std::floor(y / kHigh);
            const float down = within(y, kHigh);
            // Tells where in its tuft a place lies, from -1 to 1. Each row is shifted by 1.9
            // against the one before, so the tufts don't stand in columns.
            const auto aside = [&](float of) { return within(x + 1.9f * of, kWide) * 2 - 1; };
            const float above = aside(row - 1);
            // A tuft of the row above hangs into this row as a point. With above at 0.2 it reaches
            // down to 0.95 * 0.8 = 0.76 of the row, so a place at 0.5 still belongs to it and
            // counts as 1.5 along that tuft.
            const bool isTip = down < 0.95f * (1 - std::abs(above));
            const float tuft = isTip ? above : aside(row);
            const float along = isTip ? down + 1 : down;
            // Its lower edge ends in tufts, and so do its sides.
            const float last = 107 - 15 * (spot.across / half) * (spot.across / half);
            // A tip is judged by the row it grows from, not by the one it hangs into. Otherwise
            // the last row would be cut off straight instead of ending in points.
            spot.isGone = (row - (isTip ? 1.0f : 0.0f)) * kHigh > last || spot.facing < 0.3f * std::abs(tuft);
            spot.stuff.ink = along > 0.8f ? &pelt.tips : &pelt.roots;
            spot.out = 0.8f * along - 0.5f * tuft * tuft + 0.16f * std::sin(x * 7 + 2 * std::sin(y * 0.7f));
        };
        clay.trunk({{73, 50, rig.neck + 2.4f, rig.neck + 2.4f},
                    {78, 50, half * 0.62f, rig.chest * 0.66f},
                    {84, 50, half * 0.92f, rig.chest * 0.82f},
                    {92, 50, half * 1.03f, rig.chest * 0.94f},
                    {112, 50, half * 1.06f, rig.chest}},
                   1, rig.sine, {Kind::Cloth, &pelt.tips}, carve);
    }

    /// A short cape over the shoulders of a robe.
    void mantle(Clay& clay) const {
        const float half = rig.shoulders + 1.5f * rig.arm;
        const auto carve = [this, half](Spot& spot) {
            const float x = std::abs(spot.across);
            // The hem lies at 100 in the middle and at 93 by the shoulders. The band below is
            // given the distance left to the hem, so it runs along it on the inside.
            const float edge = 100 - 7 * (x / half) * (x / half);
            // It is open in front.
            spot.isGone = spot.along > edge || x < 0.5f * (spot.along - 77) + 3.4f;
            spot.out = 0.5f * hangingFolds(spot.across * 0.8f, spot.along);
            band(spot, 0, edge - spot.along, 1.8f, metal);
        };
        clay.trunk({{76, 50, rig.neck + 1.6f, rig.neck + 1.6f},
                    {80, 50, half * 0.62f, rig.chest * 0.56f},
                    {85, 50, half * 0.9f, rig.chest * 0.68f},
                    {92, 50, half, rig.chest * 0.8f},
                    {102, 50, half * 1.02f, rig.chest * 0.84f}},
                   0.5f, rig.sine, cloth, carve);
    }

    void cloak(Clay& clay) const {
        const float half = rig.shoulders + 4;
        // The -10 sets the cloak behind the trunk, which has 0, while mantle, fur and gorget have
        // 0.5, 1 and 2.4. A new layer needs a value that fits between these.
        clay.trunk({{79, 50, half * 0.5f, 4},
                    {84, 50, half * 0.86f, 5},
                    {94, 50, half, 6},
                    {130, 50, half + 5, 7},
                    {170, 50, half + 11, 8}},
                   -10, 0, cloth, [](Spot& spot) { spot.out = 1.1f * hangingFolds(spot.across, spot.along); });
    }

    std::vector<Clay::Slice> slices() const {
        // The weight lies on the leg below the tool.
        const float side = looks.isTurnedRound() ? -1.0f : 1.0f;
        const float chest = rig.chest;
        return {{74.5f, 50, rig.neck + 0.4f, rig.neck},
                {79, 50, chest * 0.62f, chest * 0.42f},
                {83.5f, 50, chest * 0.93f, chest * 0.52f},
                {91, 50, chest, chest * 0.62f},
                {101, 50, chest * 0.98f, chest * 0.66f},
                {112, 50 + side * 0.4f, rig.waist * 1.1f, chest * 0.58f},
                {122, 50 + side, rig.waist, rig.waist * 0.74f},
                {134, 50 + side * 2, rig.hips, rig.hips * 0.74f},
                {170, 50 + side * 4, rig.hips * 1.24f, rig.hips * 0.9f}};
    }

    void trunk(Clay& clay) const {
        using Garment = void (Tailor::*)(Spot&) const;
        /// In the order of the chests.
        constexpr Garment kGarments[] = {&Tailor::plate, &Tailor::scales, &Tailor::jerkin, &Tailor::robe,
                                         &Tailor::apron};
        // The number of the chest picks the entry, so a new kind of chest needs its garment at the
        // same position in the table. A gown is a robe by its number, which is why it is asked for
        // first.
        const Garment garment = isGown() ? &Tailor::gown : kGarments[static_cast<size_t>(looks.chest)];
        // The garment goes first. Skin then replaces only the stuff and keeps the height, and the
        // bosom adds to the height of whatever garment was chosen.
        clay.trunk(slices(), 0, rig.sine, cloth, [this, garment](Spot& spot) {
            (this->*garment)(spot);
            // Within a collar there is skin, too, and who wears none leaves his throat free.
            const float x = std::abs(spot.across);
            if (isArmoured() ? spot.along < 81 && x < rig.neck + 1 : spot.along < 82 - 0.05f * x * x) spot.stuff = skin;
            if (rig.isWoman) spot.out += bosom(spot);
        });
    }

    float bosom(const Spot& spot) const {
        const float high = looks.chest == Chest::Plate ? 2.2f : 3.2f;
        // The distance from the middle has no sign here, so one hill at 7 serves both sides. Under
        // a plate it is flatter, 2.2 instead of 3.2.
        return high * hill(std::abs(spot.across), spot.along, 7, 102, 9.5f, 9);
    }

    void belt(Spot& spot, Stuff stuff = {Kind::Leather, &kLeather}) const {
        // The belt curves: 20 units from the middle it lies at 128.2, which is 3.2 lower than in
        // front. The buckle around -1 replaces its stuff and height, so it comes after the band.
        const float middle = 125 + 0.008f * spot.across * spot.across;
        band(spot, middle - 2.7f, spot.along, 5.4f, stuff);
        const float x = std::abs(spot.across + 1);
        const float y = std::abs(spot.along - middle);
        if (x > 4 || y > 3.6f) return;
        const bool isRim = x > 2.4f || y > 2.1f;
        spot.stuff = isRim ? trim : stuff;
        spot.out = isRim ? 2 : 1;
    }

    void plate(Spot& spot) const {
        const float x = std::abs(spot.across);
        const float y = spot.along;
        // The plate is narrowest at a height of 96 and 1.2 wider 10 units above or below that.
        // What lies outside is mail and returns early, so neither trim nor belt is laid on it.
        const float armhole = rig.chest * 0.8f + 0.012f * (y - 96) * (y - 96);
        if (y < 110 && x > armhole) {
            // Mail shows below it.
            spot.stuff = {Kind::Metal, &kMail};
            spot.out = 0.4f * std::sin(spot.across * 3.4f) * std::sin(y * 3.4f);
            return;
        }
        spot.stuff = metal;
        if (y > 128) {
            // Hoops around his hips.
            spot.out = 1.3f * within(y - 128 - 0.006f * x * x, 5.4f);
            return band(spot, 3.6f, within(y - 128 - 0.006f * x * x, 5.4f) * 5.4f, 1.3f, trim);
        }
        // It bulges, and has a keel; flutes spread from his waist.
        const float keel = std::max(0.0f, 1 - x / 8);
        spot.out = 2.4f * hill(spot.across, y, 0, 107, 22, 20) + 1.5f * keel * keel;
        // This is the slant of a line from the point at 132 in the middle, so equal values fan out
        // from the waist. At a height of 112 the flutes lie from 2.8 to 12.4 beside the middle.
        // The limit of 8 keeps the divisor from shrinking towards zero near that point.
        const float spread = x / std::max(132 - y, 8.0f);
        if (spread > 0.14f && spread < 0.62f) spot.out += 0.3f * std::abs(std::sin(spread * 26));
        if (y < 110) band(spot, armhole - 1.8f, x, 1.8f, trim);
        // The lower plate begins here: its edge peaks at 109 in the middle and lies at 116.8 nine
        // units aside. All below is raised by 0.8, so it seems to overlap the upper one.
        const float edge = 115 - 6 * std::max(0.0f, 1 - x / 9) + 0.2f * x;
        if (y > edge) spot.out += 0.8f;
        band(spot, edge, y, 1.5f, trim);
        // The tabard sets stuff and height anew, so it has to come after the plate's trim and
        // before the belt, which then crosses it.
        if (looks.metal == &kGold && y > 91) tabard(spot);
        belt(spot);
    }

    /// A strip of cloth over the plate, with a star.
    void tabard(Spot& spot) const {
        const float x = std::abs(spot.across);
        const float half = 8.4f + 0.05f * std::abs(spot.along - 112);
        if (x > half + 1.4f) return;
        spot.stuff = cloth;
        spot.out = 1.4f + 0.25f * hangingFolds(spot.across * 1.6f, spot.along);
        band(spot, half, x, 1.4f, metal);
        const float y = spot.along - 106;
        const float far = std::hypot(spot.across, y);
        // Four times the angle, without its sign, has eight peaks in a full turn, so the star has
        // eight rays. Its edge swings between 2.4 and 6.8 from the centre.
        const float ray = std::abs(std::cos(4 * std::atan2(y, spot.across)));
        if (far > 2.4f + 4.4f * ray * ray) return;
        spot.stuff = metal;
        spot.out = 2.6f - 0.2f * far;
    }

    void scales(Spot& spot) const {
        constexpr float kWide = 4.6f;
        constexpr float kHigh = 3.8f;
        const auto row = static_cast<int>(std::floor(spot.along / kHigh));
        const float down = within(spot.along, kHigh);
        const auto aside = [&](int of) {
            return within(spot.across + (of % 2 == 0 ? 0.0f : kWide / 2), kWide) * 2 - 1;
        };
        // The tips of the row above hang over this one.
        const float above = aside(row - 1);
        // Overlap works as in fur, but with round tips: in the middle a scale hangs 0.62 of a row
        // into the next one, and at its sides not at all. Odd rows are shifted by half a scale, so
        // a tip falls between two scales.
        const bool isTip = down < 0.62f * std::sqrt(std::max(0.0f, 1 - above * above));
        const float x = isTip ? above : aside(row);
        const float along = isTip ? down + 1 : down;
        spot.stuff = metal;
        spot.out = 0.62f * along - 0.4f * x * x + 0.3f * std::max(0.0f, 1 - std::abs(x) * 3);
        belt(spot);
    }

    void jerkin(Spot& spot) const {
        const float x = spot.across;
        const float y = spot.along;
        const Stuff hide{Kind::Leather, &kWood};
        spot.stuff = hide;
        spot.out = 0.5f * std::sin(x * 0.35f + y * 0.24f) * rise(104, 120, y) + 0.2f * hangingFolds(x, y);
        // Seams, and the open shirt with its lacing.
        const float seam = std::abs(std::abs(x) - 11.4f - 0.1f * (112 - y));
        if (seam < 0.7f) spot.out -= 0.5f * (1 - seam / 0.7f);
        // Half the width of the opening: 5.2 at a height of 92 and nothing at 112. Below that it
        // is negative, so no shirt shows, and the leather edge runs out at 117.
        const float open = 0.26f * (112 - y);
        if (std::abs(x) < open) {
            spot.stuff = {Kind::Cloth, &kCloth};
            spot.out = -0.7f + 0.2f * hangingFolds(x * 2, y);
            // These are distances to two sets of lines that slant against each other and repeat
            // every 4.6. Taking the smaller one lets both show, so the laces cross.
            const float lace = within(y + x * 0.5f, 4.6f) * 4.6f;
            const float other = within(y - x * 0.5f, 4.6f) * 4.6f;
            if (y > 88) band(spot, 0, std::min(lace, other), 0.9f, {Kind::Leather, &kLeather});
        } else {
            band(spot, open, std::abs(x), 1.3f, {Kind::Leather, &kLeather});
        }
        // A strap with a buckle.
        const float strap = y - 100 - 0.92f * x;
        band(spot, -2.4f, strap, 4.8f, {Kind::Leather, &kLeather});
        if (std::abs(strap) < 3.2f && std::abs(x + 9) < 2.6f) {
            spot.stuff = metal;
            spot.out = std::abs(strap) < 1.7f && std::abs(x + 9) < 1.3f ? 0.8f : 1.8f;
        }
        belt(spot);
    }

    void robe(Spot& spot) const {
        const float x = spot.across;
        const float y = spot.along;
        spot.stuff = cloth;
        spot.out = (0.35f + 0.6f * rise(96, 150, y)) * hangingFolds(x, y);
        if (std::abs(x) < 0.36f * (113 - y)) spot.stuff = {Kind::Cloth, &kCloth};
        // Two trimmed edges cross on the chest.
        for (const float side : {1.0f, -1.0f}) {
            // Zero along one side of the opening, whose point is at 113. Down to 122 both edges go
            // on past it, so they cross, and the one painted second lies on top. The height is set
            // to 0.4 before the band, so no folds run through the trim.
            const float edge = side * x - 0.36f * (113 - y);
            if (y < 122 && std::abs(edge) < 2.2f) spot.out = 0.4f;
            if (y < 122) band(spot, -2.2f, edge, 4.4f, metal);
        }
        const float gem = std::hypot(x, y - 112);
        if (gem < 3.6f) {
            spot.stuff = {Kind::Metal, gem < 2.3f ? &kRuby : looks.metal};
            spot.out = 2.6f - 0.14f * gem * gem;
        }
        belt(spot, metal.ink == looks.cloth ? Stuff{Kind::Leather, &kLeather} : cloth);
    }

    void apron(Spot& spot) const {
        const float x = std::abs(spot.across);
        const float y = spot.along;
        spot.stuff = {Kind::Cloth, &kCloth};
        spot.out = 0.3f * hangingFolds(spot.across, y);
        const float half = rig.chest * 0.62f + 0.3f * std::max(0.0f, y - 108);
        // Above 97 only the two straps are leather, and from there on the bib takes over. It keeps
        // its width down to 108 and then widens by 0.3 per unit on each side.
        const bool isStrap = std::abs(x - rig.chest * 0.54f) < 2 && y < 98;
        if (y > 97 ? x < half : isStrap) {
            spot.stuff = {Kind::Leather, &kWood};
            spot.out = 1 + 0.35f * std::sin(spot.across * 0.4f + y * 0.13f);
            if (!isStrap) band(spot, 97, y, 1.4f, {Kind::Leather, &kLeather});
        }
        belt(spot);
    }

    void gown(Spot& spot) const {
        const float x = spot.across;
        const float y = spot.along;
        // The neckline dips to 98 in the middle and rises to 93 ten units aside. Above it there is
        // only skin, and the early return keeps folds, panel and belt off it.
        const float neckline = 95 - 0.02f * x * x + 3 * std::max(0.0f, 1 - std::abs(x) / 5);
        if (y < neckline) {
            spot.stuff = skin;
            // Collarbones.
            spot.out = 0.9f * hill(std::abs(x), y, 7, 84 + 0.1f * std::abs(x), 7, 1.8f);
            return;
        }
        spot.stuff = cloth;
        spot.out = 0.3f + (0.2f + 0.7f * rise(118, 140, y)) * hangingFolds(x * 1.1f, y);
        // A panel with embroidery runs down its middle.
        const float half = 4.4f + 0.05f * std::abs(y - 118);
        if (std::abs(x) < half) {
            // Less than 1 within a diamond that reaches 2.4 to each side and repeats every 6.4
            // down the panel. It has the colour of the cloth, on a ground in the colour of the
            // metal.
            const float flower = std::abs(x) / 2.4f + std::abs(within(y, 6.4f) - 0.5f) * 2.6f;
            spot.stuff = {Kind::Cloth, flower < 1 ? looks.cloth : looks.metal};
            spot.out = 0.8f + (flower < 1 ? 0.3f : 0.0f);
        }
        band(spot, half, std::abs(x), 0.9f, metal);
        band(spot, neckline, y, 2, metal);
        belt(spot, metal);
    }
};

/// Of his banner, as a brooch.
void sign(Brush& brush, const Looks& looks) {
    constexpr Point kPlace{32, 94};
    brush.circle(kPlace, 9).shade(kGold, 1.6f);
    brush.circle(kPlace, 7.4f).shade(kRuby, 1);
    brush.within({kPlace.x - 9.6f, kPlace.y - 6, 12, 12}, [&] { looks.beast(brush, kCoal); });
}

/// A stone on a fine chain.
void pendant(Brush& brush, const Looks& looks, const Rig& rig) {
    const float x = 50 - 12 * rig.sine;
    brush.bend({{50 - rig.neck, 77}, {x - 3, 85}, {x, 88.4f}, {x + 4, 85}, {50 + rig.neck, 77}})
        .line(looks.metal->dark, 0.6f, 0.8f)
        .line(looks.metal->light, 0.25f);
    brush.circle({x, 90}, 2.3f).shade(*looks.metal, 0.9f);
    brush.circle({x, 90}, 1.5f).shade(*looks.cloth, 0.6f);
    brush.circle({x - 0.5f, 89.5f}, 0.45f).fill(0xffffff, 0.9f);
}

}  // namespace

// Makes a tailor of its own, so a caller needs no more than looks and joints. A bare arm and a
// wide sleeve return early, and all others get a tight sleeve with a guard over it. A gown counts
// as a robe here, so its lower sleeve is wide, too.
void lowerArm(Clay& clay, const Looks& looks, const Arm& arm) {
    const Tailor tailor{looks};
    const Clay::Joint& elbow = arm[1];
    const Clay::Joint& wrist = arm[2];
    const float length = (wrist.at - elbow.at).length();
    if (looks.chest == Chest::Apron) return clay.limb({elbow, wrist}, tailor.skin);
    if (looks.chest == Chest::Robe) {
        // A wide sleeve, open at the wrist.
        const auto carve = [&tailor, length](Spot& spot) {
            // wrinkles sets the height and band adds to it, so they must run in this order.
            wrinkles(2)(spot);
            spot.isGone = spot.along > length + 1;
            band(spot, length - 2, spot.along, 3, tailor.metal);
        };
        const float wide = elbow.radius + 2.4f;
        clay.limb({{elbow.at, elbow.near, elbow.radius + 1}, {wrist.at, wrist.near, wide}}, tailor.cloth, carve);
        return clay.limb({{wrist.at, wrist.near + 1, wrist.radius}, wrist}, tailor.skin);
    }
    clay.limb({{elbow.at, elbow.near, elbow.radius + 0.6f}, {wrist.at, wrist.near, wrist.radius + 0.4f}}, tailor.cloth,
              wrinkles(1));
    const bool isLeather = looks.chest == Chest::Jerkin;
    const Stuff edge = isLeather ? tailor.metal : tailor.trim;
    // From below the elbow to the wrist, where it grows wider.
    const Point from = elbow.at + (wrist.at - elbow.at) * 0.26f;
    // The guard starts 0.26 down the lower arm, which leaves 0.74 of its length. Its ends are cut
    // at -1 and armour + 1, where the first edge band begins and the second one ends, so the trim
    // closes it off on both sides.
    const float armour = 0.74f * length;
    const auto carve = [edge, armour, isLeather](Spot& spot) {
        spot.isGone = spot.along < -1 || spot.along > armour + 1;
        spot.out = isLeather ? 0.0f : 0.7f * std::max(0.0f, 1 - std::abs(spot.across) / 2.4f);
        band(spot, -1, spot.along, 1.6f, edge);
        band(spot, armour - 0.6f, spot.along, 1.6f, edge);
    };
    clay.limb({{from, elbow.near + (wrist.near - elbow.near) * 0.26f, elbow.radius + 1.6f},
               {wrist.at, wrist.near, wrist.radius + 2}},
              isLeather ? Stuff{Kind::Leather, &kLeather} : tailor.metal, carve);
    // An elbow cup: its two joints are 1 unit apart, so it is nearly round, and it lies 1.4 nearer
    // than the arm.
    if (looks.chest == Chest::Plate)
        clay.limb({{elbow.at, elbow.near + 1.4f, elbow.radius + 1.3f},
                   {elbow.at + Point{0, 1}, elbow.near + 1.4f, elbow.radius + 1.3f}},
                  tailor.metal, [](Spot& spot) { spot.out = 0.9f * std::max(0.0f, 1 - std::abs(spot.across) / 3); });
}

void body(Brush& brush, const Looks& looks, const Hands& hands) {
    const Tailor tailor{looks};
    Clay clay(brush, {0, 62, 100, 108});
    tailor.dress(clay, hands);
    // What was shaped so far reaches the picture here. Pendant, folded hands and brooch are
    // painted straight on the brush and have to come after it to lie on top.
    clay.paint(brush);
    if (tailor.isGown()) pendant(brush, looks, tailor.rig);
    if (tailor.areFolded()) foldedHands(brush, looks);
    // A figure without a beast gets no brooch, and neither does one that carries a shield.
    if (looks.beast != nullptr && looks.tool != Looks::Tool::Shield) sign(brush, looks);
}

uint32_t lineOf(const Ink& skin) {
    return mixed(skin.dark, 0x401808, 0.35f);
}

void cape(Brush& brush, const Ink& cloth) {
    const std::vector<Point> outline{{60, 80},  {34, 80},   {18, 74},   {4, 77},   {-8, 68}, {-24, 74}, {-24, 74},
                                     {-18, 92}, {-26, 112}, {-26, 112}, {-8, 112}, {2, 124}, {20, 146}, {60, 146}};
    // It hangs from the shoulder, and the wind lifts it.
    sheet(brush, outline, {Stuff::Kind::Cloth, &cloth}, [](Clay::Spot& spot) {
        const float x = 56 - spot.across;
        const float y = spot.along - 78;
        // The folds spread like rays from the shoulder at (56, 78). The broad ones grow with the
        // distance, 1.2 deep at 20 and at most 3 from 50 on, while the fine ones stay at 0.8.
        const float far = std::hypot(x, y);
        const float angle = std::atan2(y, x);
        spot.out = std::min(far * 0.06f, 3.0f) * std::sin(angle * 19 + 0.9f * std::sin(far * 0.09f)) +
                   0.8f * std::sin(angle * 43 + far * 0.05f);
    });
}

}  // namespace figure
