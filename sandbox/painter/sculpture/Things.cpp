/*
 * Shapes what lies on a palm or sits in a fist, and the light of a spell. A function finds its
 * place from onPalm, betweenHands or the grip, adds bodies there and chisels them; a dye or relief
 * then works in the numbers of the body's own place. The sign of the holder's side mirrors offsets
 * between left and right. Dyes and reliefs stay in the body after the function has returned, so
 * what they use is captured by value. openBook and standingMug need only a place, and so serve
 * without a holder.
 */
#include "sandbox/painter/sculpture/Tools.h"
#include "sandbox/painter/sculpture/Wardrobe.h"

using namespace ink;

namespace sculpture {

// Told in the hand's own numbers and scaled by its size, so the point follows every turn of the
// hand.
Vector onPalm(const Bones& bones, Side side, float high) {
    const float size = bones.frame.hand;
    return bones.arm(side).hand.out(Vector{-sign(side) * high, 0, 2} * size);
}

// The last 4 are added in space, so they lift the point straight up however the hands are turned.
Vector betweenHands(const Bones& bones) {
    return (onPalm(bones, Side::Left, 8) + onPalm(bones, Side::Right, 8)) * 0.5f + Vector{0, 4, 0};
}

namespace {

/// A sun whose rays bend like flames.
void shine(Sculpture& sculpture, const Vector& middle) {
    Body& body = sculpture.add(Place(middle), {.kind = Stuff::Kind::Glowing});
    const Chisel chisel(body);
    chisel.ball({}, 5.4f);
    constexpr int kRays = 11;
    for (int i = 0; i < kRays; ++i) {
        // Turn counts in steps from ray to ray, about 33 degrees each. A ray starts at 0, swings
        // 0.3 of a step ahead and ends 0.15 behind, which bends it like a flame.
        const auto at = [i](float far, float turn) {
            const float angle = (static_cast<float>(i) + turn) * 6.2832f / kRays;
            return Vector{std::sin(angle) * far, std::cos(angle) * far, 0};
        };
        // Long and short rays alternate, but as 11 is odd, the last and the first are long
        // neighbours.
        const float length = i % 2 == 0 ? 12.5f : 10;
        chisel.add(0.8f).lock({at(4.5f, 0), at(7.5f, 0.3f), at(length, -0.15f)}, 1.5f, 0.1f, 4);
    }
    body.dye = [](const Vector& at, Stuff& own) {
        // A golden disc with a darker rim, and rays that redden towards their tips.
        const float far = std::hypot(at.x, at.y);
        const Vector disc = Vector{3.6f, 2.8f, 0.9f}.towards({2.2f, 1.05f, 0.1f}, smooth(0.5f, 5, far));
        const Vector rays = Vector{2.6f, 1.2f, 0.1f}.towards({1.4f, 0.3f, 0.02f}, smooth(6, 12, far));
        own.colour = disc.towards(rays, smooth(5, 5.5f, far)) * (1 - 0.4f * line(far, 5.3f, 0.4f));
    };
}

}  // namespace

void book(Sculpture& sculpture, const Holder& holder) {
    // Its pages are turned to us, too.
    const float side = sign(holder.side);
    // The y axis of the book stands upright on its pages, so its share of 0.75 in z is what shows
    // them to us.
    openBook(sculpture,
             Place::along(onPalm(holder.bones, holder.side, 9), {-0.15f * side, 0.62f, 0.75f}, {0, -0.7f, 0.6f}));
}

void openBook(Sculpture& sculpture, const Place& place) {
    const float size = 1.1f;
    Body& cover = sculpture.add(place, leatherOf(kWine));
    Body& pages = sculpture.add(place, clothOf(kParchment));
    Body& corners = sculpture.add(place, metalOf(kGold));
    for (const float half : {-1.0f, 1.0f}) {
        // The right half leans to the left and the left one to the right, so both outer edges rise
        // and the spine lies lowest.
        const Turn turn{.lean = -9 * half};
        const Vector middle = Vector{half * 8.2f, 1.2f, 0} * size;
        Chisel(cover).slab(middle, Vector{8.8f, 0.6f, 11.6f} * size, 0.3f, turn);
        Chisel(pages).slab(middle + Vector{-0.4f * half, 1.5f, 0} * size, Vector{7.9f, 1.3f, 10.6f} * size, 0.5f, turn);
        for (const float end : {-1.0f, 1.0f})
            Chisel(corners).slab(middle + Vector{half * 7, 1.2f * 0.9f, end * 9.8f} * size, Vector{2, 0.75f, 2} * size,
                                 0.3f, turn);
    }
    pages.dye = [dark = colour(kParchment.dark)](const Vector& at, Stuff& own) {
        const float x = std::abs(at.x);
        // The remainder is the distance to the nearest multiple of 1.9, so a line of writing lies
        // on each. The sine lets their ends vary between 13 and 15: the one at z 1.9 ends near 13.
        // Both pages mirror each other, as x has lost its sign.
        const bool isLine = std::abs(std::remainder(at.z, 1.9f)) < 0.38f && x > 2.4f && x < 14 + std::sin(9 * at.z) &&
                            std::abs(at.z) < 9.4f;
        if (isLine) own.colour = dark;
        // Comes last, so that the shade of the fold falls on the writing too.
        own.colour = own.colour * smooth(-1.2f, 2.6f, x);
    };
}

void potion(Sculpture& sculpture, const Holder& holder) {
    // Without a spell the liquid is emerald.
    const Ink& liquid = holder.looks.spell != nullptr ? *holder.looks.spell : kEmerald;
    constexpr float kBelly = 6.4f;
    // The distance grows with the hand while the bottle doesn't: for a size of 1 the middle of the
    // belly lies 7.4 out, 1 more than its radius.
    const Place place(onPalm(holder.bones, holder.side, kBelly + 1));
    Body& glass = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(liquid.middle), .gloss = 2});
    Chisel(glass)
        .ball({}, kBelly)
        .add(1.6f)
        .cone({0, 8, 0}, {1.9f, 4, 1.9f}, 1, 0.3f)
        .add(0.3f)
        .ring({0, 11.6f, 0}, {2.1f, 0.7f, 2.1f}, 0.6f);
    glass.dye = [low = colour(liquid.dark), high = colour(liquid.light)](const Vector& at, Stuff& own) {
        constexpr float kFull = 2.4f;
        const float out = std::sqrt(at.x * at.x + at.y * at.y) / kBelly;
        // All above the liquid is pale glass, neck and rim included, and must leave before the
        // liquid's colours are mixed.
        if (at.y > kFull) {
            own.colour = colour(0xc4dcea).towards({1, 1, 1}, 0.4f * smooth(0.7f, 1, out));
            return;
        }
        // Light gathers opposite to where it comes in.
        const float through = smooth(7.5f, 1, Vector{at.x - 2.4f, at.y + 2.6f, 0}.length());
        // The last step draws a bright band around y 2, just below the surface at 2.4.
        own.colour = low.towards(high * 1.25f, 0.25f + 0.75f * through).towards(high, line(at.y, kFull - 0.4f, 0.8f));
        if (Vector{at.x + 2.6f, 0.7f * (at.y - 0.6f), 0}.length() < 0.9f)
            own = {.kind = Stuff::Kind::Glowing, .colour = {2, 2, 2}};
    };
    Chisel(sculpture.add(place, leatherOf(kThatch))).cone({0, 13.2f, 0}, {1.7f, 1.8f, 1.7f}, 1.15f, 0.4f);
    sculpture.add(Lamp{.place = place.origin(), .color = liquid.light, .reach = 11});
}

void falcon(Sculpture& sculpture, const Holder& holder) {
    const float side = sign(holder.side);
    // Only the origin follows the fist. The axis is told in the numbers of space, so the bird
    // stays nearly upright when the grip is tilted.
    const Place place = Place::along(holder.grip.out({0, 4, 0}), {0.12f * side, 1, 0}, {-0.75f * side, 0, 0.65f});
    const Stuff slate{.kind = Stuff::Kind::Hair, .colour = colour(kSlate.dark)};
    Body& breast = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(kCloth.light)});
    Chisel(breast).ball({0, 11, 0.6f}, {4.9f, 8.4f, 5}, {.nod = -14}).add(2).ball({0, 20, 1.2f}, {3.5f, 3.7f, 3.7f});
    breast.dye = [dark = slate.colour](const Vector& at, Stuff& own) {
        const bool isBar =
            std::sin(3 * at.y + 0.7f * std::cos(5 * at.x)) > 0.55f && std::sin(5 * at.x) > -0.3f && at.y < 16;
        // The hood reaches lower in front and runs down the nape to 17. At z 4 it ends at 19.4,
        // which leaves pale cheeks below it.
        const bool isHood = at.y > 20.6f - 0.3f * at.z || (at.y > 17 && at.z < 1.5f);
        if (isBar || isHood) own.colour = dark;
    };
    Body& wings = sculpture.add(place, slate);
    for (const float wing : {-1.0f, 1.0f})
        Chisel(wings).ball({wing * 4.2f, 9.5f, -1.8f}, {1.7f, 9.6f, 4.4f}, {.nod = -16, .lean = wing * 5});
    // The tail is part of the wings' body, so it shares their colour and feathers.
    Chisel(wings).limb({0, 5, -3.5f}, {0, -7, -7}, 2.4f, 1.7f);
    wings.relief = [](const Vector& at) {
        return 0.16f * std::sin(2.2f * at.z + 0.4f * at.y) + 0.12f * std::sin(2 * at.y + std::sin(3 * at.z));
    };
    Body& gold = sculpture.add(place, {.kind = Stuff::Kind::Leather, .colour = colour(kGold.middle)});
    Chisel(gold).lock({{0, 20, 4.2f}, {0, 19.6f, 6}, {0, 18.2f, 6.6f}}, 1.1f, 0.2f, 3);
    for (const float foot : {-1.0f, 1.0f}) {
        Chisel(gold).limb({foot * 2, 4, 1}, {foot * 2, 0.4f, 1.4f}, 0.9f, 0.8f);
        Chisel(gold).ball({foot * 2.75f, 20.7f, 3.2f}, 1);
    }
    // An eye reaches 3.8 to the side and the golden ball around it 3.75, so the eye just looks out
    // and keeps a golden rim.
    Body& eyes = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(kCoal.dark), .gloss = 2});
    for (const float eye : {-1.0f, 1.0f}) Chisel(eyes).ball({eye * 3, 20.8f, 3.5f}, 0.8f);
}

namespace {

/// Staves within golden hoops, and foam that runs over.
void fullMug(Sculpture& sculpture, const Place& place) {
    Body& staves = sculpture.add(place, leatherOf(kThatch));
    Chisel(staves).cone({}, {6.4f, 8.5f, 6.4f}, 0.9f, 0.8f);
    // The absolute value doubles the five waves of the sine to ten staves, with a groove wherever
    // it is 0.
    staves.relief = [](const Vector& at) { return 0.4f * std::abs(std::sin(5 * std::atan2(at.x, at.z))); };
    Chisel(sculpture.add(place, metalOf(kGold)))
        .ring({0, -5, 0}, {6.7f, 0.9f, 6.7f}, 0.5f)
        .ring({0, 5, 0}, {6.2f, 0.9f, 6.2f}, 0.5f);
    Body& foam = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0xfff0d4)});
    // Balls grow smaller away from y 9: the lowest, at 3, has a radius of 2.48. The last two hang
    // over the side as foam that runs down.
    for (const Vector& at :
         {Vector{-3, 9, 2}, {3, 9.5f, 2.5f}, {0, 10.5f, -1}, {0.5f, 9, 4}, {-5, 6, 4}, {-5.4f, 3, 4.2f}})
        Chisel(foam).add(1.2f).ball(at, 3.2f - 0.12f * std::abs(at.y - 9));
}

}  // namespace

void mug(Sculpture& sculpture, const Holder& holder) {
    // He holds it by its handle.
    const float side = sign(holder.side);
    // The offset is added in space, so the mug stays in front of the fist whichever way the grip
    // points.
    fullMug(sculpture, Place::along(holder.grip.out({0, 1, 0}) + Vector{-3 * side, 0, 7}, {-0.18f * side, 1, 0}));
}

void standingMug(Sculpture& sculpture, const Place& place) {
    // Both ends of the handle start within the staves, so no gap shows between them.
    Chisel(sculpture.add(place, leatherOf(kWood)))
        .lock({{5.5f, 5, 0}, {11, 5.4f, 0}, {11.4f, -2, 0}, {6, -4.6f, 0}}, 1.2f, 1.2f, 10);
    fullMug(sculpture, place);
}

void quill(Sculpture& sculpture, const Holder& holder) {
    const float side = sign(holder.side);
    const Place place = Place::along(holder.grip.out({0, 3, 2}), {0.55f * side, 1, -0.1f}, {0, 0, 1});
    constexpr float kFrom = 5;
    constexpr float kTo = 33;
    // Shaft, vane and barbs share this curve and must keep to it together. It grows with the
    // square of the distance from 5, so it leaves the straight part without a kink: at 19 it is
    // 2.35 aside, at 33 about 9.4.
    const auto rib = [side](float y) { return -0.012f * side * (y - kFrom) * (y - kFrom); };
    Chisel(sculpture.add(place, clothOf(kParchment)))
        .lock({{0, -9, 0.4f}, {0, kFrom, 0.4f}, {rib(19), 19, 0.4f}, {rib(kTo), kTo, 0.4f}}, 0.55f, 0.2f, 8);
    Body& vane = sculpture.add(place, {.kind = Stuff::Kind::Hair, .colour = colour(kCloth.light)});
    Chisel(vane).strap({{{0, kFrom, 0}, {0, 0, 1}, 1.6f, 0.4f},
                        {{rib(13), 13, 0}, {0, 0, 1}, 3.4f, 0.4f},
                        {{rib(24), 24, 0}, {0, 0, 1}, 3.1f, 0.4f},
                        {{rib(kTo), kTo, 0}, {0, 0, 1}, 0.3f, 0.3f}});
    vane.dye = [rib, dark = colour(kCloth.dark)](const Vector& at, Stuff& own) {
        // Taking the distance from the rib off the height slants the stripes towards the tip on
        // both sides.
        const float barb = std::sin(2.6f * (at.y - std::abs(at.x - rib(at.y))));
        own.colour = own.colour.towards(dark, 0.5f * smooth(0.75f, 1, barb));
    };
}

Lamp spellLight(const Bones& bones, const Looks& looks) {
    // A sun needs no spell, so this must come before looks.spell is used; with any other tool it
    // must not be null.
    if (looks.tool == Looks::Tool::Sun) return {.place = betweenHands(bones), .color = 0xffc860, .reach = 20};
    // The hand opposite to the one that tool() gives the tool to.
    const Vector palm = onPalm(bones, looks.isTurnedRound() ? Side::Right : Side::Left, 2);
    return {.place = palm + Vector{0, 2.5f, 0}, .color = looks.spell->light, .reach = 15};
}

void spell(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Lamp lamp = spellLight(bones, looks);
    // The lamp is added for a sun as well; sun() itself only shapes it.
    sculpture.add(lamp);
    if (looks.tool == Looks::Tool::Sun) return shine(sculpture, lamp.place);
    const Vector low = colour(looks.spell->middle) * 1.3f;
    const Vector high = lamp.light * 2.2f;
    // Size scales the whole flame, near moves it towards us, and bright is the least share of the
    // high colour in it.
    const auto flame = [&](float size, float near, float bright) {
        Body& body = sculpture.add(Place(lamp.place + Vector{0, 0, near}), {.kind = Stuff::Kind::Glowing});
        const auto tongue = [&](const std::vector<Vector>& through, float thick) {
            std::vector<Vector> places;
            for (const Vector& at : through) places.push_back(at * size);
            Chisel(body).add(1.5f * size).lock(places, thick * size, 0.15f * size, 5);
        };
        Chisel(body).ball({}, 4.6f * size);
        tongue({{0, 1, 0}, {-1.8f, 7, 0}, {0.6f, 12, 0}, {3, 18, 0}}, 3.4f);
        tongue({{-3, 0, 0}, {-5.2f, 4.5f, 0}, {-3.8f, 10, 0}}, 1.9f);
        tongue({{3, 0, 0}, {5, 3.5f, 0}, {5.2f, 9, 0}}, 1.8f);
        // Lengths are divided by size, so the small flame has the same pattern as the big one. It
        // copies what it uses, since size and bright end with this call.
        body.dye = [=](const Vector& at, Stuff& own) {
            const float far = Vector{at.x, 0.62f * (at.y + 1), 0}.length() / size;
            // Its tongues are of a deeper colour.
            const Vector edge = low * Vector{1, 0.6f, 0.6f}.towards({1, 1, 1}, smooth(15, 7, at.y / size));
            // With bright at 0.6 the share runs from 0.6 to 1, with 0 from 0 to 1.
            own.colour = edge.towards(high, smooth(7.5f, 0.5f, far) * (1 - bright) + bright);
        };
    };
    flame(1, 0, 0);
    // A smaller, brighter flame 6 in front of the first makes its hot core.
    flame(0.55f, 6, 0.6f);
    const Chisel sparks(sculpture.add(Place(lamp.place), {.kind = Stuff::Kind::Glowing, .colour = high}));
    for (const Vector& at :
         {Vector{-8, 6, 2}, Vector{7.5f, 10, 3}, Vector{-4.5f, 15, 2}, Vector{9, 1, 4}, Vector{-9.5f, -1, 3}})
        sparks.ball(at, 0.55f);
}

void sun(Sculpture& sculpture, const Holder& holder) {
    shine(sculpture, betweenHands(holder.bones));
}

}  // namespace sculpture
