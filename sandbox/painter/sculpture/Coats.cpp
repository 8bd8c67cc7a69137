#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// How far a place is from a coat's edges at neck and arms: less than 0 beyond them, where what is below it shows.
float withinEdges(const Vector& at, float wide) {
    const float neck = std::hypot(at.x / 1.25f, at.y - 5) - 9.5f;
    const float arms = 0.94f * wide - std::abs(at.x) + 0.01f * (at.y + 12) * (at.y + 12);
    return std::min(neck, arms);
}

/// Threads that cross each other and part a padded coat into diamonds: from 0 on them to 1.
float quilt(const Vector& at) {
    constexpr float kMany = 0.62f;
    const float along = around(at);
    return std::sqrt(std::abs(std::sin(kMany * (along + 0.8f * at.y)) * std::sin(kMany * (along - 0.8f * at.y))));
}

/// The heads of rivets that hold plates below a coat's cloth: three beside each other in each row.
float plateRivets(const Vector& at) {
    constexpr float kHigh = 5.6f;
    constexpr float kApart = 2.5f;
    constexpr float kGroup = 4 * kApart;
    const float along = std::remainder(around(at), kGroup);
    return std::abs(along) > 1.5f * kApart ? 0 : 2 * rivets(along, std::remainder(at.y + 1, kHigh), kApart);
}

}  // namespace

void surcoat(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff cloth = clothOf(looks.coat());
    const Vector gold = colour(edgingOf(*looks.metal).middle);
    const Print print(looks.tool == Looks::Tool::Shield ? nullptr : beastOf(looks), printOn(looks.coat()));
    const float wide = bones.frame.chest;
    constexpr float kHem = 1.6f;
    Body& body = sculpture.add(bones.chest, metalOf(ink::kSteel));
    trunk(body, bones, looks, 1.2f);
    skirt(body, bones, 0.62f, 2.8f);
    body.dye = [=](const Vector& at, Stuff& stuff) {
        const float inside = withinEdges(at, wide);
        if (inside < 0) return wearMail(around(at), at.y, stuff);
        stuff = cloth;
        if (inside < kHem) stuff.colour = gold;
        if (at.z > 0) print.lay({at.x, at.y + 16}, 20, stuff);
    };
    body.relief = [=](const Vector& at) {
        const float inside = withinEdges(at, wide);
        if (inside < 0) return mail(around(at), at.y);
        return 0.8f + 0.25f * rise(kHem, kHem - 0.3f, inside) + 0.75f * drapery(at) * rise(2, 9, inside);
    };
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (looks.hasFur()) return;
    Body& collar = sculpture.add(sculpture::collar(bones), metalOf(ink::kSteel));
    const float neck = bones.frame.neck + 2;
    Chisel(collar).ring({0, 0.8f, 0}, {neck, 2.6f, neck}, 1.5f, {.nod = 14});
    collar.relief = [](const Vector& at) { return mail(around(at), at.y); };
    collar.dye = [](const Vector& at, Stuff& stuff) { wearMail(around(at), at.y, stuff); };
    pauldrons(sculpture, bones, metalOf(*looks.metal), metalOf(edgingOf(*looks.metal)), 0.96f);
}

void gambeson(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff cloth = clothOf(looks.coat());
    Body& body = sculpture.add(bones.chest, cloth);
    trunk(body, bones, looks, 1.4f);
    skirt(body, bones, 0.5f, 3);
    const Stuff leather = leatherOf(ink::kWood);
    const auto opening = [](const Vector& at) { return at.z > 0 ? std::abs(at.x + 0.04f * at.y) : 9; };
    body.dye = [=, dark = colour(looks.coat().dark)](const Vector& at, Stuff& stuff) {
        if (opening(at) < 2) {
            stuff = leather;
            return;
        }
        stuff.colour = stuff.colour.towards(dark, 0.65f * rise(0.45f, 0.1f, quilt(at)));
    };
    body.relief = [=](const Vector& at) { return opening(at) < 2 ? 0.9f : 1.1f * quilt(at); };
    const Chisel buttons(sculpture.add(bones.chest, metalOf(edgingOf(*looks.metal))));
    const float front = looks.build == Looks::Build::Broad ? 14.2f : 13.4f;
    for (const float y : {-8.0f, -14.0f, -20.0f, -26.0f}) buttons.ball({-0.04f * y, y, front}, {1.2f, 1.2f, 0.8f});
    belt(sculpture, bones, looks, leather);
    if (looks.hasFur()) return;
    Body& collar = sculpture.add(sculpture::collar(bones), cloth);
    const float neck = bones.frame.neck + 2.2f;
    Chisel(collar).cone({0, 1.6f, 0}, {neck + 2, 3.4f, neck + 1.6f}, 0.86f, 1.2f, {.nod = 10});
    collar.relief = [](const Vector& at) { return 0.5f * std::abs(std::sin(0.42f * around(at))); };
}

void brigandine(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff cloth = clothOf(looks.coat());
    const Stuff metal = metalOf(*looks.metal);
    const Stuff gilt = metalOf(edgingOf(*looks.metal));
    const float wide = bones.frame.chest;
    Body& body = sculpture.add(bones.chest, metalOf(ink::kSteel));
    trunk(body, bones, looks, 1.4f);
    skirt(body, bones, 0.5f, 2.8f);
    body.dye = [=](const Vector& at, Stuff& stuff) {
        const float inside = withinEdges(at, wide);
        if (inside < 0) return wearMail(around(at), at.y, stuff);
        stuff = inside < 1.4f || plateRivets(at) > 0.25f ? gilt : cloth;
        stuff.colour = stuff.colour * overlap(at.y + 3.8f, 5.6f);
    };
    body.relief = [=](const Vector& at) {
        if (withinEdges(at, wide) < 0) return mail(around(at), at.y);
        return 0.8f + 0.5f * bulges(at.y + 3.8f, 5.6f) + plateRivets(at);
    };
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
    if (looks.hasFur()) return;
    scarf(sculpture, bones, clothOf(ink::kCloth));
    pauldrons(sculpture, bones, metal, gilt, 1);
}

}  // namespace sculpture
