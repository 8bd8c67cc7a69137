/*
 * Shapes a head from its looks and bones. One body of skin takes the skull, the neck and the
 * features, one after the other, so that they run into each other softly; a Face worked out
 * beforehand gives them common places for the chin, the nose, the eyes and the mouth. Cuts follow
 * the shapes they go into, and small parts that lie in a cut follow it. Eyes, teeth and what
 * covers the head come last and get the sculpture itself instead of the chisel.
 */
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

constexpr std::array kBoth{-1.0f, 1.0f};

/// Hair and helmets sit on it.
void skull(const Chisel& chisel) {
    // The size is the same for all faces, because headgear has fixed numbers, too: a helmet's dome
    // is 9.1 wide where this is 7.5. A larger skull could come through it.
    chisel.add(2.5f).ball({0, 3.6f, -1.2f}, {7.5f, 8.1f, 9.2f});
}

void jaw(const Chisel& chisel, const Face& face) {
    const Features& own = face.own;
    const float woman = face.woman;
    // A longer chin lowers the middle and adds as much to the half height, so only the lower end
    // moves: with own.chin at 1 it goes from -8.6 to -9.2, while the top stays at 3.8.
    chisel.add(2.5f).ball(
        {0, -2.4f - 0.3f * own.chin, 1.3f},
        {5.55f - 0.3f * woman + 0.4f * own.jaw, 6.2f + 0.3f * own.chin - 0.2f * woman, 6.9f - 0.9f * woman});
    for (const float side : kBoth)
        chisel.add(3).limb({side * (4 - 0.95f * woman + 0.42f * own.jaw), -4.6f - 0.3f * own.chin, 0.2f},
                           {side * (1.3f - 0.4f * woman + 0.25f * own.jaw), face.chin.y + 0.2f, face.chin.z - 0.6f},
                           2 - 0.3f * woman, 1.5f - 0.4f * woman);
    chisel.add(3).ball({0, face.chin.y + 1.6f, 2.2f}, {2.4f - 0.6f * woman, 1.5f, 3});
    chisel.add(2.5f).limb({0, face.mouthHeight - 1.4f, 5.4f - 1.1f * woman}, {0, face.chin.y + 0.6f, face.chin.z - 1},
                          2.2f - 0.6f * woman, 1.3f - 0.3f * woman);
    chisel.add(2.6f).ball(face.chin, {1.7f - 0.5f * woman + 0.15f * own.jaw, 1.3f, 1.3f});
}

void cheeks(const Chisel& chisel, const Face& face) {
    // A mood lifts the cheeks and pushes them forward by 0.3 of that as well, so they bulge
    // instead of just sliding up.
    const float up = 0.6f * face.mood.cheeks;
    const float full = 0.35f * face.own.cheeks;
    for (const float side : kBoth) {
        chisel.add(2.6f).ball({side * (3.4f + 0.2f * full), -3.5f + up, 4.6f + 0.3f * up},
                              {2.5f + full, 2.4f + full, 2.6f + 0.7f * full + 0.3f * up});
        // Below them they run softly to the chin.
        chisel.add(3).ball({side * (2.8f - 0.7f * face.woman), -6.2f + 0.5f * face.woman, 4 - 0.4f * face.woman},
                           {1.9f - 0.2f * face.woman + full, 2, 2.3f});
        // So that there is no hole below the cheek bone.
        chisel.add(2).ball({side * (4.1f - 0.3f * face.woman), -3.8f, 2}, {1.2f, 2.2f, 2});
        // Even a face without marked bones keeps a little of them: the breadth doesn't fall below
        // 1.6 + 0.12 = 1.72.
        const float bones = std::max(face.own.bones, 0.3f);
        chisel.add(2.6f).ball({side * 4.9f, -2, 3.8f}, {1.6f + 0.4f * bones, 1.1f, 1.9f + 0.3f * bones});
    }
}

void brows(const Chisel& chisel, const Face& face) {
    const float out = 0.5f * face.own.ridge - 0.25f * face.woman;
    // A mood moves just the inner end; the outer one stays at 2.5, so the brow tilts.
    for (const float side : kBoth)
        chisel.add(2.4f).limb({side * 1.4f, 2 + 0.3f * face.mood.innerBrow, 7.2f + out},
                              {side * 4.9f, 2.5f, 5.4f + out}, 0.9f, 0.8f);
    // The sockets are cut once both brows stand, and before head() calls lids, whose shapes would
    // otherwise be cut with them.
    for (const float side : kBoth) chisel.carve(1.5f).ball({side * (face.eye.x - 0.4f), 0.2f, 9.2f}, {2.6f, 2, 2});
}

void nose(const Chisel& chisel, const Face& face) {
    const Features& own = face.own;
    // For example 0.88 for a man and 0.76 for a woman, each with 0.25 more for a noseBreadth of 1.
    // The whole nose scales with it sideways.
    const float broad = 0.88f - 0.12f * face.woman + 0.25f * own.noseBreadth;
    const float fine = 1 - 0.2f * face.woman;
    const Vector tip = face.nose;
    const Vector bridge{0, -1.2f, 8.75f - 0.6f * face.woman + 0.5f * own.hook};
    // This limb and the next one meet at the bridge with nearly the same radius, so a hook, which
    // moves the bridge forward, bends the nose without a gap.
    chisel.add(2).limb({0, 1.5f, 7.2f}, bridge, 0.75f * broad, 0.62f * broad);
    chisel.add(1.3f).limb(bridge, tip + Vector{0, 0.3f, -0.5f}, 0.6f * broad, 0.78f * broad);
    chisel.add(0.7f).ball(tip + Vector{0, -0.25f * own.hook, -0.2f}, {0.95f * broad, 0.8f * fine, 0.85f});
    for (const float side : kBoth)
        chisel.add(0.9f).ball({side * 1.05f * broad, tip.y - 0.35f, tip.z - 1.1f}, {0.66f * broad, 0.58f, 0.85f});
    // The nostrils come after both wings, which would fill them again. They reach just into the
    // underside: their top is 0.75 below the tip, the wings' lower end 0.93.
    for (const float side : kBoth)
        chisel.carve(0.3f).ball({side * 0.6f * broad, tip.y - 1.05f, tip.z - 0.75f}, {0.36f, 0.3f, 0.5f});
}

void ears(const Chisel& chisel, float large) {
    for (const float side : kBoth) {
        const Chisel ear = chisel.at({side * 7.1f, -0.9f, -0.9f}, {.aside = side * 26, .nod = 8});
        const auto ball = [&](const Chisel& with, const Vector& middle, const Vector& size) {
            // Place and size grow together in the ear's own numbers, so a large ear grows from
            // where it is fixed to the head. The shell comes first, then its hollow, then the
            // small ridges in it.
            with.ball(middle * large, size * large);
        };
        ball(ear.add(0.5f), {0, 0.1f, 0}, {0.85f, 2.1f, 1.7f});
        ball(ear.add(0.5f), {side * 0.05f, -1.9f, 0.4f}, {0.5f, 0.8f, 0.75f});
        ball(ear.carve(0.35f), {side * 0.8f, 0.35f, 0.15f}, {0.68f, 1.8f, 1.1f});
        ball(ear.add(0.3f), {side * 0.15f, 0.2f, -0.3f}, {0.2f, 1.1f, 0.25f});
        ball(ear.add(0.3f), {side * 0.35f, -0.35f, 1.1f}, {0.3f, 0.5f, 0.3f});
    }
}

/// It runs into the shoulders, however the head is turned.
void neck(const Chisel& chisel, const Bones& bones) {
    // From the chest's numbers to the head's: out to the sculpture and in again. The lower ends
    // stay on the chest while the upper one, told directly, turns with the head.
    const auto low = [&](const Vector& at) { return bones.head.in(bones.chest.out(at)); };
    const float wide = bones.frame.neck;
    // It grows with the head, but stays between the shoulders.
    const float far = 0.6f * bones.frame.shoulders / bones.frame.head;
    chisel.add(2.5f).limb({0, -2, -3.2f}, low({0, 2, -1}), 0.9f * wide, wide);
    for (const float side : kBoth)
        chisel.add(2.5f).limb(low({side * 0.5f * wide, 7, -3}), low({side * far, -1.5f, -3}), 0.4f * wide, 0.6f * wide);
}

}  // namespace

void head(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Place& place = bones.head;
    // This face is gone when the function returns, so what the dye and the relief keep of it must
    // not point to it.
    const Face face(looks, bones);
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)});
    const Chisel chisel(body);
    skull(chisel);
    neck(chisel, bones);
    jaw(chisel, face);
    cheeks(chisel, face);
    nose(chisel, face);
    brows(chisel, face);
    lips(chisel, face);
    lids(chisel, face);
    ears(chisel, face.own.ears);
    body.stir = Stir::Kind::Figure;
    body.dye = complexion(face, looks);
    body.relief = wrinkles(face);
    eyes(sculpture, place, face, looks);
    teeth(sculpture, place, face);
    cover(sculpture, place, face, looks);
}

}  // namespace sculpture
