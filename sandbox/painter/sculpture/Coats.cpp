/*
 * Dresses a figure in one of three coats. Two of them, the surcoat and the brigandine, go through
 * one helper that builds trunk and skirt as a single body and decides at each place, by the
 * distance from the coat's edges, whether mail or the coat's own weave shows. The gambeson is
 * padded all over and needs no such choice. Colour and relief are functions stored in the body, so
 * they hold copies of what they need. Fur leaves out whatever else would lie about the neck.
 */
#include "sandbox/painter/sculpture/Print.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

namespace sculpture {

namespace {

/// How far a place is from a coat's edges at neck and arms: less than 0 beyond them, where what is below it shows.
float withinEdges(const Vector& at, float wide) {
    // The neck's opening is an ellipse about y = 5, 9.5 high and a quarter wider. The arms' edge
    // is narrowest at y = -12 and runs outwards above and below: for a width of 20 it lies at 18.8
    // there and at 22.8 at y = 8. The smaller distance wins, and as z isn't read, front and back
    // are alike.
    const float neck = std::hypot(at.x / 1.25f, at.y - 5) - 9.5f;
    const float arms = 0.94f * wide - std::abs(at.x) + 0.01f * (at.y + 12) * (at.y + 12);
    return std::min(neck, arms);
}

/// Threads that cross each other and part a padded coat into diamonds: from 0 on them to 1.
float quilt(const Vector& at) {
    constexpr float kMany = 0.62f;
    const float along = around(at);
    // The product is 0 where either set of threads is, and the root makes it rise steeply beside
    // them, which keeps the threads narrow. Without the inner std::abs it would be the root of a
    // negative number in every other diamond.
    return std::sqrt(std::abs(std::sin(kMany * (along + 0.8f * at.y)) * std::sin(kMany * (along - 0.8f * at.y))));
}

/// How high the plates are that a coat's cloth hides.
constexpr float kPlate = 5.6f;

/// The heads of rivets that hold them: three beside each other in each row.
float plateRivets(const Vector& at) {
    constexpr float kApart = 2.5f;
    constexpr float kGroup = 4 * kApart;
    // A group of 10 has room for four rivets. This gives -5 to 5 along it, and the cut at 3.75
    // below drops the fourth, at its ends.
    const float along = std::remainder(around(at), kGroup);
    return std::abs(along) > 1.5f * kApart ? 0 : 2 * rivets(along, std::remainder(at.y + 1, kPlate), kApart);
}

/// What a coat looks like, at a place so far within its edges.
struct Weave {
    // Both are called only where inside isn't negative.
    std::function<void(const Vector& at, float inside, Stuff& stuff)> dye;
    std::function<float(const Vector& at, float inside)> relief;
};

/// It leaves mail free at the neck and at the arms, and covers this share of the thighs.
void coatOverMail(Sculpture& sculpture, const Bones& bones, const Looks& looks, float share, const Weave& weave) {
    Body& body = sculpture.add(bones.chest, metalOf(ink::kSteel));
    trunk(body, bones, looks, 1.3f);
    skirt(body, bones, share, 2.8f);
    const float wide = bones.frame.chest;
    body.dye = [wide, dye = weave.dye](const Vector& at, Stuff& stuff) {
        const float inside = withinEdges(at, wide);
        // Colour and relief ask for the same edge with the same width; if one of them changes,
        // mail would be painted on cloth or the other way round.
        inside < 0 ? wearMail(around(at), at.y, stuff) : dye(at, inside, stuff);
    };
    body.relief = [wide, relief = weave.relief](const Vector& at) {
        const float inside = withinEdges(at, wide);
        // The cloth starts 0.8 higher, so that its edge stands out from the mail.
        return inside < 0 ? mail(around(at), at.y) : 0.8f + relief(at, inside);
    };
    belt(sculpture, bones, looks, leatherOf(ink::kLeather));
}

void collarOfMail(Sculpture& sculpture, const Bones& bones) {
    Body& body = sculpture.add(collar(bones), metalOf(ink::kSteel));
    const float neck = bones.frame.neck + 2;
    Chisel(body).ring({0, 0.8f, 0}, {neck, 2.6f, neck}, 1.5f, {.nod = 14});
    body.relief = [](const Vector& at) { return mail(around(at), at.y); };
    body.dye = [](const Vector& at, Stuff& stuff) { wearMail(around(at), at.y, stuff); };
}

void paddedCollar(Sculpture& sculpture, const Bones& bones, const Stuff& cloth) {
    Body& body = sculpture.add(collar(bones), cloth);
    const float neck = bones.frame.neck + 2.2f;
    Chisel(body).cone({0, 1.6f, 0}, {neck + 2, 3.4f, neck + 1.6f}, 0.86f, 1.2f, {.nod = 10});
    body.relief = [](const Vector& at) { return 0.5f * std::abs(std::sin(0.42f * around(at))); };
}

}  // namespace

void surcoat(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    constexpr float kHem = 1.6f;
    // Who carries a shield has no beast on the coat.
    const Print print(looks.tool == Looks::Tool::Shield ? nullptr : beastOf(looks), printOn(looks.coat()));
    const Stuff gilt = metalOf(edgingOf(*looks.metal));
    coatOverMail(sculpture, bones, looks, 0.62f,
                 {.dye =
                      [=, cloth = clothOf(looks.coat())](const Vector& at, float inside, Stuff& stuff) {
                          // The body itself is of steel, so the whole stuff has to be replaced and
                          // not its colour alone.
                          stuff = cloth;
                          if (inside < kHem) stuff.colour = gilt.colour;
                          // On the chest only, with its middle at y = -16.
                          if (at.z > 0) print.lay({at.x, at.y + 16}, 20, stuff);
                      },
                  .relief =
                      [](const Vector& at, float inside) {
                          // The hem is raised by 0.25 and ends between 1.3 and 1.6 from the edge.
                          // Folds begin at 2 and are full at 9, so that they don't bend it.
                          return 0.25f * smooth(kHem, kHem - 0.3f, inside) + 0.75f * drapery(at) * smooth(2, 9, inside);
                      }});
    flap(sculpture, bones, clothOf(looks.coat()), gilt, Print(nullptr));
    if (looks.hasFur()) return;
    collarOfMail(sculpture, bones);
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, metalOf(*looks.metal), gilt, 0.96f);
}

void gambeson(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Stuff cloth = clothOf(looks.coat());
    const Stuff leather = leatherOf(ink::kWood);
    Body& body = sculpture.add(bones.chest, cloth);
    trunk(body, bones, looks, 1.4f);
    skirt(body, bones, 0.5f, 3);
    // Down its front runs a band of leather.
    const auto isBand = [](const Vector& at) { return at.z > 0 && std::abs(at.x + 0.04f * at.y) < 2; };
    body.dye = [=, dark = colour(looks.coat().dark)](const Vector& at, Stuff& stuff) {
        if (isBand(at)) {
            stuff = leather;
        } else {
            // Only near the threads does it darken, by up to 0.65 where the quilt falls to 0.1.
            stuff.colour = stuff.colour.towards(dark, 0.65f * smooth(0.45f, 0.1f, quilt(at)));
        }
    };
    body.relief = [isBand](const Vector& at) { return isBand(at) ? 0.9f : 1.1f * quilt(at); };
    const Chisel buttons(sculpture.add(bones.chest, metalOf(edgingOf(*looks.metal))));
    const float front = looks.build == Looks::Build::Broad ? 14.2f : 13.4f;
    for (const float y : {-8.0f, -14.0f, -20.0f, -26.0f}) buttons.ball({-0.04f * y, y, front}, {1.2f, 1.2f, 0.8f});
    belt(sculpture, bones, looks, leather);
    if (!looks.hasFur()) paddedCollar(sculpture, bones, cloth);
}

void brigandine(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    // Its plates lie in rows.
    constexpr float kFirst = 3.8f;
    const Stuff gilt = metalOf(edgingOf(*looks.metal));
    coatOverMail(sculpture, bones, looks, 0.5f,
                 {.dye =
                      [=, cloth = clothOf(looks.coat())](const Vector& at, float inside, Stuff& stuff) {
                          stuff = inside < 1.4f || plateRivets(at) > 0.25f ? gilt : cloth;
                          // Gilt parts are shaded with the rows too. The shift goes with the one
                          // in plateRivets(): a row of rivets at y = -1 gives 2.8 here, half a
                          // plate's height, so changing one means changing the other.
                          stuff.colour = stuff.colour * overlap(at.y + kFirst, kPlate);
                      },
                  .relief = [](const Vector& at,
                               float /*inside*/) { return 0.5f * bulges(at.y + kFirst, kPlate) + plateRivets(at); }});
    // Fur leaves out the pauldrons as well as the scarf.
    if (looks.hasFur()) return;
    scarf(sculpture, bones, clothOf(looks.coat()));
    if (looks.hasOwnPauldrons()) pauldrons(sculpture, bones, metalOf(*looks.metal), gilt, 1);
}

}  // namespace sculpture
