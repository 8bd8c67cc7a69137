/*
 * Shapes a figure's trunk and some of what goes over it: stuffs made from an ink, a skirt over the
 * thighs, and a belt with its buckle. Body and clothes take their measures from the same bones, so
 * they change together. How far the thighs are raised decides how long the skirt is on each of
 * them, and which way it falls between them. The belt first asks where the waist lies, then puts
 * its strap and buckle there.
 */
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

Stuff clothOf(const Ink& ink) {
    // Dyes of plants are never as bright as paint.
    const Vector dyed = colour(ink.middle).towards(colour(ink.dark), 0.3f);
    // The weights add up to 1, so a colour that is grey already stays as it is.
    const float grey = 0.3f * dyed.x + 0.6f * dyed.y + 0.1f * dyed.z;
    return {.kind = Stuff::Kind::Cloth, .colour = dyed.towards({grey, grey, grey}, 0.08f)};
}

Stuff leatherOf(const Ink& ink) {
    return {.kind = Stuff::Kind::Leather, .colour = colour(ink.middle)};
}

Stuff metalOf(const Ink& ink) {
    return {.kind = Stuff::Kind::Metal, .colour = colour(ink.middle).towards(colour(ink.dark), 0.12f)};
}

const Ink& edgingOf(const Ink& metal) {
    // Inks are told apart by their address, so a copy of kGold would be edged with gold.
    if (&metal == &ink::kGold) return ink::kBronze;
    return &metal == &ink::kIron ? ink::kBronze : ink::kGold;
}

void trunk(Body& body, const Bones& bones, const Looks& looks, float more) {
    const Frame& frame = bones.frame;
    const Chisel chest(body, bones.chest);
    const Chisel hips(body, bones.hips);
    chest.ball({0, -12, 0}, {frame.chest + more, 15.5f + more, 11 + more});
    chest.add(5).limb({-0.72f * frame.shoulders, -2.5f, -1}, {0.72f * frame.shoulders, -2.5f, -1}, 5.5f + more,
                      5.5f + more);
    for (const Side side : kSides) {
        const float neck = frame.neck;
        chest.add(3).limb({sign(side) * (0.6f * neck + 1), 4, -2.5f}, {sign(side) * 0.66f * frame.shoulders, -1, -2},
                          0.5f * neck + more, 0.6f * neck + 1.5f + more);
        if (looks.isWoman())
            chest.add(3.5f).ball({sign(side) * 0.44f * frame.chest, -11.5f, 7}, {5.8f + more, 5.6f + more, 5.2f + more},
                                 {.aside = sign(side) * 14});
        else
            chest.add(5).ball({sign(side) * 0.45f * frame.chest, -8.5f, 5.5f}, {7.5f + more, 6.5f + more, 5.5f + more});
    }
    // With more, these grow in width and depth but not in height, unlike the chest above.
    hips.add(7).ball({0, 19, 0.5f}, {frame.waist + more, 13, 9.5f + more});
    hips.add(6).ball({0, 3, 0}, {frame.hips + more, 12, 10 + more});
    if (looks.build == Looks::Build::Broad && !looks.isWoman())
        hips.add(6).ball({0, 17, 5}, {0.9f * frame.waist + more, 13, 10 + more});
}

float hanging(const Bones& bones, const Bones::Leg& leg) {
    // For a thigh as long as the frame's bone this is the cosine of its angle to straight down: 60
    // degrees or more give 0, about 18 or fewer give 1.
    return smooth(0.5f, 0.95f, (leg.hip - leg.knee).dot(bones.hips.up()) / bones.frame.bone);
}

Place lap(const Bones& bones) {
    const Vector knees = (bones.legs[0].knee + bones.legs[1].knee) * 0.5f;
    const Vector hips = bones.hips.origin();
    // Cloth hangs down also from whoever kneels.
    const float bent = 1 - std::min(hanging(bones, bones.legs[0]), hanging(bones, bones.legs[1]));
    // The lesser of both values counts, so one raised thigh is enough to turn the cloth upright,
    // by a share of 0.4 at most.
    return Place::along(hips, (hips - knees).unit().towards({0, 1, 0}, 0.4f * bent), bones.hips.front());
}

bool kneels(const Bones& bones) {
    constexpr float kLow = 32;
    return std::ranges::all_of(bones.legs,
                               [](const Bones::Leg& leg) { return (leg.hip - leg.foot.origin()).length() < kLow; });
}

void skirt(Body& body, const Bones& bones, float share, float wider) {
    for (const Side side : kSides) {
        const Bones::Leg& leg = bones.leg(side);
        // It slides back from a raised knee.
        const float length = share * between(0.6f, 1, hanging(bones, leg)) * (leg.hip - leg.knee).length();
        const float wide = bones.frame.leg + wider;
        // Middle and half height are chosen so that the cone begins 6 above the hip and ends at
        // the length: for 30 it reaches from 3 - 15 + 18 = 6 down to 3 - 15 - 18 = -30.
        Chisel(body, Place::along(leg.hip, leg.hip - leg.knee, bones.hips.front()))
            .add(5)
            .cone({0, 3 - length / 2, 0}, {wide, length / 2 + 3, wide + 1.5f}, 0.85f, 0.6f);
    }
    // Between them it hangs as they do on the whole.
    const float length = share * (bones.legs[0].hip - bones.legs[0].knee).length();
    Chisel(body, lap(bones))
        .add(5)
        .cone({0, -length / 2, 0}, {bones.frame.leg, length / 2, bones.frame.leg + wider + 1}, 0.85f, 0.6f);
}

Waist::Waist(const Bones& bones, const Looks& looks) {
    // This must stay the same test as for the belly in trunk, which reaches 5 + 10 = 15 to the
    // front: a belt only 10.8 deep would sink into it.
    const bool hasBelly = looks.build == Looks::Build::Broad && !looks.isWoman();
    place = bones.hips.at({0, 12, hasBelly ? 1.5f : 0}, {.nod = kSag});
    wide = bones.frame.waist + 2;
    deep = hasBelly ? 15 : 10.8f;
}

void belt(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Stuff& stuff) {
    const Waist waist(bones, looks);
    Body& strap = sculpture.add(waist.place, stuff);
    Chisel(strap).cone({}, {waist.wide + 0.3f, 2.3f, waist.deep}, 0.99f, 0.6f);
    strap.relief = [](const Vector& at) { return 0.25f * line(std::abs(at.y), 1.7f, 0.35f); };
    const Chisel buckle(sculpture.add(waist.place.at({0, 0, waist.deep}), metalOf(*looks.metal)));
    if (looks.isWoman()) {
        buckle.ball({}, {4, 3.2f, 1.3f}).carve(0.2f).ball({0, 0, 1.4f}, {2.7f, 2, 1});
    } else {
        buckle.slab({}, {3.6f, 3.2f, 0.7f}, 0.6f).carve(0.2f).slab({0, 0, 0.8f}, {2.2f, 1.8f, 0.7f}, 0.3f);
    }
    // Added only after the hollow is carved, which would otherwise take its front away.
    buckle.add().ball({0, 0, 0.3f}, {1.1f, 1.1f, 0.8f});
}

}  // namespace sculpture
