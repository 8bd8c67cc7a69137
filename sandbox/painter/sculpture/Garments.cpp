#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// Where a shirt is open below the neck: above 0 within.
float opening(const Vector& at, float deep) {
    return at.z < 0 ? -1 : at.y + deep - 1.5f * std::abs(at.x);
}

/// Whether a short cloak lies on his shoulders, as on those of mages and of whoever advises a lord.
bool wearsMantle(const Looks& looks) {
    return looks.headgear == Looks::Headgear::PointedHat || looks.headgear == Looks::Headgear::Circlet;
}

/// The front of a robe is of a darker cloth, between two golden seams.
void wearPanel(const Vector& at, float wide, const Ink& cloth, const Vector& gold, Stuff& stuff) {
    if (at.z < 0) return;
    const float off = std::abs(at.x) - wide;
    stuff.colour = stuff.colour.towards(colour(cloth.dark), smooth(0.3f, -0.3f, off)).towards(gold, line(off, 0, 1.3f));
}

/// A golden seam runs around the hem.
Body::Dye hemmed(const Looks& looks, float hem, float high) {
    return [=, gold = colour(edgingOf(*looks.metal).middle), dark = colour(looks.coat().dark)](const Vector& at,
                                                                                               Stuff& stuff) {
        const float above = at.y - hem;
        if (above < high) stuff.colour = dark.towards(gold, embroidery(around(at), above - 0.5f * high, 0.6f * high));
    };
}

/// Lies on the thighs of whoever kneels, and around him on the ground, so far below his hips.
void spreadGown(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Place& place, float ground) {
    Body& body = sculpture.add(place, clothOf(looks.coat()));
    const Chisel chisel(body);
    chisel.ball({0, 2, 0}, {bones.frame.hips + 1, 14, 12});
    Vector middle;
    for (const Bones::Leg& leg : bones.legs) {
        const Vector hip = place.in(leg.hip);
        const Vector knee = place.in(leg.knee);
        const Vector ankle = place.in(leg.foot.origin());
        middle = middle + (knee + ankle) * 0.25f;
        chisel.add(4).limb(hip, knee, 9.4f, 8.2f).limb(hip, {ankle.x, ground + 6, ankle.z}, 9, 7);
    }
    // Its round hem is lowest before us.
    middle.y = ground + 3;
    const Vector round{36, 7.5f, 40};
    chisel.add(6).ball(middle, round);
    // Folds run from his lap to the hem.
    for (const float turn : {-150.0f, -105.0f, -62.0f, -28.0f, 8.0f, 44.0f, 80.0f, 122.0f, 165.0f}) {
        const Vector out = Place().at({}, {.aside = turn}).front() * round;
        chisel.add(2).limb(middle + out * 0.4f + Vector{0, 10, 0}, middle + out * 0.95f + Vector{0, -2, 0}, 1.6f, 3.4f);
    }
    body.relief = [](const Vector& at) { return 1.5f * drapery(at); };
    // It is darkest where it is folded most.
    body.dye = [](const Vector& at, Stuff& stuff) {
        stuff.colour = stuff.colour * between(0.62f, 1, smooth(-0.9f, 0.4f, drapery(at)));
    };
}

/// Around both legs, down to the ankles. Below the knees it hangs straight down.
void gown(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    // All is told from his hips, so that it follows him where he falls.
    const Place place = Place::along(bones.hips.origin(), bones.hips.up());
    float ground = 0;
    for (const Bones::Leg& leg : bones.legs)
        ground = std::min({ground, place.in(leg.foot.origin()).y, place.in(leg.knee).y - 6});
    if (kneels(bones)) return spreadGown(sculpture, bones, looks, place, ground);
    Body& body = sculpture.add(bones.hips, clothOf(looks.coat()));
    Chisel(body).ball({0, 1, 0}, {bones.frame.hips + 1, 16, 11.5f});
    const Chisel chisel(body, place);
    Vector middle;
    for (const Bones::Leg& leg : bones.legs) {
        const Vector knee = place.in(leg.knee);
        const float hangs = hanging(bones, leg);
        Vector end = knee.towards(place.in(leg.foot.origin()), between(1, 0.6f, hangs));
        end.y = ground;
        const float wide = between(10, 15, hangs);
        chisel.add(9).limb(place.in(leg.hip), knee, 8.2f, 8.6f).limb(knee, end, 8.6f, wide);
        middle = middle + end * 0.5f;
    }
    chisel.add(9).limb({}, middle, 9, 17);
    // It spans a long step, and the lap of whoever sits.
    const Vector knee = place.in(bones.legs[0].knee);
    const Vector otherKnee = place.in(bones.legs[1].knee);
    const Vector lap = knee.towards(otherKnee, 0.5f);
    chisel.add(9).limb(knee, otherKnee, 8, 8).limb({}, lap, 8, 8).limb(lap, middle, 8.6f, 13);
    const float hem = ground + 3.5f;
    chisel.carve(0.6f).slab({middle.x, hem - 20, middle.z}, {70, 20, 70}, 0);
    body.relief = drapery;
    constexpr float kStands = 65;
    const bool hasPanel = wearsMantle(looks) && -ground > kStands;
    body.dye = [=, gold = colour(edgingOf(*looks.metal).middle), seam = hemmed(looks, hem, 10), &cloth = looks.coat()](
                   const Vector& at, Stuff& stuff) {
        if (hasPanel) wearPanel(at, 4 - 0.07f * at.y, cloth, gold, stuff);
        seam(at, stuff);
    };
}

/// Gold would not stand out from such cloth.
bool isFiery(const Ink& cloth) {
    constexpr uint32_t kMuch = 0x60;
    return (cloth.middle >> 16) > (cloth.middle & 0xff) + kMuch;
}

/// A wide band of cloth around the waist, tied on one side.
void sash(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Stuff& cloth) {
    const Waist waist(bones, looks);
    const float front = waist.deep + 0.4f;
    Body& body = sculpture.add(waist.place, cloth);
    const Chisel chisel(body);
    chisel.cone({0, 0.8f, 0}, {waist.wide, 4.2f, front}, 0.97f, 1.2f);
    chisel.add(1).ball({-6, 0, front + 0.5f}, {2.6f, 3, 2.2f});
    chisel.add(0.8f)
        .slab({-7.5f, -12.5f, front + 3.4f}, {2.4f, 11, 0.9f}, 0.7f, {.nod = -16, .lean = 8})
        .slab({-3.8f, -10, front + 3.4f}, {2.1f, 8.5f, 0.9f}, 0.7f, {.nod = -16, .lean = -7});
    body.relief = [](const Vector& at) {
        const bool isAround = at.y > -3.5f;
        return 0.25f * std::sin(isAround ? 1.9f * at.y + 0.25f * at.x + 0.7f * std::sin(0.4f * at.x) : 2.4f * at.x);
    };
}

void mantle(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Vector& gold) {
    Body& body = sculpture.add(bones.chest, clothOf(*looks.cloth));
    if (looks.tunic == nullptr) body.stuff.colour = colour(looks.cloth->dark);
    const float wide = bones.frame.shoulders + 4.5f;
    // Its hem hangs lowest before the chest.
    const Vector round{wide + 4, 19, 24};
    const float neck = bones.frame.neck + 1.8f;
    Chisel(body)
        .ball({0, -6, -0.5f}, {wide, 11.6f, 14.6f})
        .add(2)
        .ring({0, 4, -1}, {neck, 3.4f, neck}, 1.6f, {.nod = 12})
        .keep(0.6f)
        .ball({0, 6, 0}, round);
    body.relief = [](const Vector& at) { return 0.55f * drapery(at); };
    body.dye = [gold, round](const Vector& at, Stuff& stuff) {
        const Vector share{at.x / round.x, (at.y - 6) / round.y, at.z / round.z};
        stuff.colour = stuff.colour.towards(gold, embroidery(around(at), 20 * share.length() - 17.6f, 3));
    };
}

/// How far a place is within an apron's bib or its straps.
float withinBib(const Vector& at) {
    if (at.z < 0) return -1;
    const float x = std::abs(at.x);
    const float below = -8 - at.y;
    const float strap = 1.6f - std::abs(x - 8.4f - 0.25f * below);
    return below > 0 ? 9.5f + 0.3f * below - x : strap;
}

/// Lines of thread along the bib's edges and around its pocket.
float stitches(const Vector& at) {
    const float pocket = std::max(std::abs(at.x) - 6, std::abs(at.y + 24) - 5);
    const float edge = std::min(std::abs(withinBib(at) - 0.9f), std::abs(pocket));
    return line(edge, 0, 0.35f) * smooth(-0.3f, 0.3f, std::sin(4 * (at.x + at.y)));
}

}  // namespace

void jerkin(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kOpen = 17;
    const Stuff shirt = clothOf(*looks.cloth);
    Stuff leather = leatherOf(ink::kLeather);
    // Each one's leather has a little of his own colour.
    leather.colour = leather.colour.towards(colour(looks.cloth->dark), 0.3f);
    Body& body = sculpture.add(bones.chest, leather);
    trunk(body, bones, looks, 1);
    skirt(body, bones, 0.42f, 2.6f);
    const Stuff strap = leatherOf(ink::kWood);
    body.dye = [shirt, strap](const Vector& at, Stuff& stuff) {
        const float open = opening(at, kOpen);
        // It is paler where it has been rubbed.
        const float rubbed =
            std::sin(0.4f * at.x + 1.6f * std::sin(0.23f * at.y)) * std::sin(0.37f * at.y + 0.2f * at.x);
        stuff.colour = stuff.colour * (1 + 0.25f * rubbed);
        if (open > 0) stuff = shirt;
        if (std::abs(open + 0.8f) < 0.8f && at.z > 0) stuff.colour = stuff.colour * 1.8f;
        wearStrap(at, strap, colour(ink::kGold.middle), stuff);
    };
    body.relief = [](const Vector& at) {
        const float open = opening(at, kOpen);
        const float seam = std::abs(std::abs(around(at)) - 10 - 0.12f * at.y);
        const float stitches = line(std::abs(seam - 0.7f), 0, 0.25f) * smooth(-0.2f, 0.2f, std::sin(5 * at.y));
        const float own =
            open > 0 ? 0.5f * drapery(at) : 0.7f + 0.2f * stitches - 0.35f * line(seam, 0, 0.3f) + 0.4f * drapery(at);
        return between(own, 0.7f + strapRelief(at), onStrap(at));
    };
    scarf(sculpture, bones, shirt);
    belt(sculpture, bones, looks, strap);
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, leather, strap, 0.92f);
}

void robe(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Vector gold = colour(edgingOf(*looks.metal).middle);
    const bool isLearned = wearsMantle(looks);
    Body& body = sculpture.add(bones.chest, clothOf(looks.coat()));
    trunk(body, bones, looks, 1);
    body.relief = drapery;
    body.dye = [=, shirt = clothOf(ink::kCloth), &cloth = looks.coat()](const Vector& at, Stuff& stuff) {
        if (isLearned) return wearPanel(at, 3.4f, cloth, gold, stuff);
        // It is open at the neck, with a seam that runs on down its front.
        constexpr float kDeep = 14;
        if (at.z < 0) return;
        const float open = opening(at, kDeep);
        if (open > 0) stuff = shirt;
        const float front = at.y < -kDeep ? std::abs(at.x) : 9;
        stuff.colour = stuff.colour.towards(gold, std::max(line(open, -1, 1.6f), line(front, 0, 1.2f)));
    };
    if (isLearned) mantle(sculpture, bones, looks, gold);
    gown(sculpture, bones, looks);
    sash(sculpture, bones, looks, clothOf(isFiery(*looks.cloth) ? ink::kWine : *looks.metal));
}

void apron(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff leather = leatherOf(ink::kLeather);
    const Stuff skin{.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)};
    Body& body = sculpture.add(bones.chest, clothOf(*looks.cloth));
    trunk(body, bones, looks, 0.6f);
    body.dye = [leather, skin, thread = colour(ink::kEarth.light)](const Vector& at, Stuff& stuff) {
        if (opening(at, 7) > 0) stuff = skin;
        if (withinBib(at) < 0) return;
        stuff = leather;
        // Sparks and soot have left their marks.
        const float worn = std::sin(0.5f * at.x + 2 * std::sin(0.3f * at.y)) * std::sin(0.45f * at.y + 0.2f * at.x);
        stuff.colour = (stuff.colour * (1 + 0.35f * worn)).towards(thread, stitches(at));
    };
    body.relief = [](const Vector& at) {
        const float inside = withinBib(at);
        const float pocket = std::max(std::abs(at.x) - 6.6f, std::abs(at.y + 24) - 5.6f);
        const float own = inside > 0 ? 0.5f * smooth(0.2f, -0.2f, pocket) + 0.25f * drapery(at) : drapery(at);
        return 0.8f * smooth(-0.3f, 0.3f, inside) + own;
    };
    Body& lap = sculpture.add(bones.hips, leather);
    skirt(lap, bones, 0.85f, 2.5f);
    lap.relief = drapery;
    belt(sculpture, bones, looks, leatherOf(ink::kWood));
}

/// Of striped linen, open at the neck, and buttoned below it.
void nightshirt(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kOpen = 11;
    const Stuff skin{.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)};
    Body& body = sculpture.add(bones.chest, clothOf(*looks.cloth));
    trunk(body, bones, looks, 1.6f);
    skirt(body, bones, 0.95f, 4);
    body.relief = [](const Vector& at) { return opening(at, kOpen) > 0 ? 0.0f : 1.3f * drapery(at) + 0.5f; };
    body.dye = [skin, stripe = colour(ink::kSapphire.light)](const Vector& at, Stuff& stuff) {
        if (opening(at, kOpen) > 0) {
            stuff = skin;
            return;
        }
        stuff.colour = stuff.colour.towards(stripe, 0.6f * smooth(0.55f, 0.8f, std::cos(20 * std::atan2(at.x, at.z))));
    };
    const Chisel buttons(sculpture.add(bones.chest, leatherOf(ink::kWood)));
    for (const float y : {-15.0f, -22.0f, -29.0f}) buttons.ball({0, y, 13.6f}, {1.1f, 1.1f, 0.8f});
}

}  // namespace sculpture
