/*
 * Makes the eyes of a face: lids with an opening, eyeballs, lashes and the painted iris. The lids
 * are cut into the face's own body, while eyeballs and lashes are bodies that eyes() adds. They
 * fit each other because they all read the same Face, above all its ball, its slit and its two lid
 * curves. The iris is no shape; a dye paints it on the ball, turned to where the face gazes.
 */
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// It goes with skin and hair.
uint32_t irisOf(const Looks& looks) {
    const bool isOdd = static_cast<int>(looks.cast) % 2 == 1;
    // Inks are compared by address, so looks must point at the shared inks themselves; a copy with
    // equal colours would fall through to the last line. Skin is asked first: with brown skin, red
    // hair changes nothing.
    if (looks.skin == &ink::kBrown || looks.skin == &ink::kBlack) return isOdd ? 0x80501c : 0x663a1c;
    if (looks.hairInk == &ink::kRed) return isOdd ? 0x4f8a80 : 0x5f8a48;
    if (looks.hairInk == &ink::kBlond) return 0x4a80b4;
    if (looks.hairInk == &ink::kGrey) return isOdd ? 0x64808f : 0x5a86a8;
    if (looks.hairInk == &ink::kChestnut) return isOdd ? 0x6a7f44 : 0x8a6030;
    return isOdd ? 0x5f8466 : 0x74482a;
}

/// One that looks at us has a gleam where the sun stands.
Body::Dye iris(const Face& face, uint32_t ink) {
    // The gaze becomes the front of this place, so its right and up span the disc of the iris. The
    // dye keeps copies of the face and the place, since it runs after this function has returned.
    const Place towards = Place::along({}, {0, 1, 0}, face.gaze);
    const float size = face.iris;
    return [face, towards, size, iris = colour(ink), flesh = colour(0xc07a70)](const Vector& at, Stuff& stuff) {
        const float side = at.x > 0 ? 1.0f : -1.0f;
        const Vector out = at - face.eyeOn(side);
        // Divided by the iris's radius, so that 1 is its rim whatever the size of the eye.
        const float x = out.dot(towards.right()) / size;
        const float y = out.dot(towards.up()) / size;
        const float far = std::sqrt(x * x + y * y);
        // The factor 23 must be a whole number, or the spokes would break where atan2 jumps from
        // half a turn to minus half a turn.
        const float spoke = 0.12f * std::sin(23 * std::atan2(y, x)) * smooth(0.4f, 0.7f, far);
        // Light falls in from above and leaves at its lower edge; the lid shades its top.
        Vector colour = iris * between(1.9f + spoke, 0.3f, smooth(-0.75f, 0.55f, y));
        // From the middle outwards: pupil up to 0.35, iris, a dark rim from 0.76 on, and white
        // fully from 1.08. The white is laid on last and overlaps the rim, which softens the edge.
        colour = colour.towards(iris * 0.05f, smooth(0.76f, 0.98f, far));
        colour = colour.towards({0.006f, 0.004f, 0.004f}, smooth(0.43f, 0.35f, far));
        // How far below the upper lid the point lies. The white is greyest at the lid, and the
        // shade is gone 0.95 below it.
        const float lid = face.upperLid(side * out.x) - out.y;
        const Vector white = stuff.colour * Vector{1, 0.95f, 0.95f}.towards({0.4f, 0.3f, 0.33f}, smooth(0.95f, 0, lid));
        stuff.colour = colour.towards(white, smooth(0.94f, 1.08f, far));
        const float corner = smooth(-0.78f, -0.95f, side * out.x / face.slit);
        stuff.colour = stuff.colour.towards(flesh, 0.8f * corner);
        const auto gleam = [&](float right, float up, float wide) {
            return smooth(wide, 0.7f * wide, std::hypot(x - right, y - up));
        };
        // Gleams come after the pupil, as the larger one reaches into it: its middle is 0.48 from
        // the centre and its radius is 0.22.
        stuff.colour = stuff.colour.towards({3, 3, 3}, gleam(-0.32f, 0.36f, 0.22f));
        // The ground shines back from the other side.
        stuff.colour = stuff.colour.towards({1.5f, 1.4f, 1.3f}, 0.8f * gleam(0.4f, -0.4f, 0.17f));
    };
}

/// Beside the nose, where the lids meet.
Vector cornerOf(const Face& face, float side) {
    const float x = -0.86f * face.slit;
    // The root can't become negative, because slit and ball grow with the same eye size: for size
    // 1, x is 1.98 against a ball of 2.7, which gives 1.84.
    return face.eyeOn(side) + Vector{side * x, 0, std::sqrt(face.ball * face.ball - x * x)};
}

/// They run along the upper lid, and beyond it.
void lashes(const Chisel& chisel, const Face& face, float side) {
    // 0.2 is the thickness that lids() gives the lid, so the lashes lie on its outside. Keep both
    // alike.
    const float over = face.ball + 0.2f;
    const auto on = [&](float share) {
        const float x = share * face.slit;
        const float y = face.upperLid(x) + 0.03f;
        const float z = std::sqrt(std::max(over * over - x * x - y * y, 0.0f));
        return Vector{side * (face.eye.x + x), face.eye.y + y, face.eye.z + z};
    };
    const float thick = 0.11f + 0.03f * face.woman;
    chisel.lock({on(-0.85f), on(-0.3f), on(0.3f), on(0.9f)}, 0.5f * thick, 1.2f * thick, 6);
    if (face.woman > 0) chisel.limb(on(0.88f), on(1) + Vector{side * 0.2f, 0.22f, 0.1f}, 1.2f * thick, 0.03f);
}

/// Where it opens, from corner to corner.
Moving opening(const Place& place, const Face& face, float side) {
    const auto on = [&](float x, float y) {
        const float z = std::sqrt(std::max(face.ball * face.ball - x * x - y * y, 0.0f));
        return place.out(face.eyeOn(side) + Vector{side * x, y, z});
    };
    // Inner corner, top, bottom and outer corner, already in the numbers outside the place. The
    // zeros are floats because the lid curves calculate in the type of their argument.
    return {Stir::Kind::Eye,
            {on(-face.slit, face.upperLid(-face.slit)), on(0, face.upperLid(0.0f)), on(0, face.lowerLid(0.0f)),
             on(face.slit, face.upperLid(face.slit))}};
}

}  // namespace

void lids(const Chisel& chisel, const Face& face) {
    const float thick = 0.2f;
    // Both balls are added before either opening is carved, so that no lid is laid over a finished
    // opening.
    for (const float side : {-1.0f, 1.0f}) chisel.add(0.5f).ball(face.eyeOn(side), face.ball + thick);
    for (const float side : {-1.0f, 1.0f}) {
        const Shape::Distances opening = [side, face](const Spots& at) {
            // It widens towards the front, so that the edges stand upright on the ball.
            const Lanes far = root(at.x * at.x + at.y * at.y + at.z * at.z);
            // Brings the spot onto the ball along its ray from the middle, so at 2.9 from the
            // middle of a ball of 2.7 the opening is 1.07 times as wide. The least distance of 0.1
            // prevents a division by zero.
            const Lanes share = face.ball / most(far, lanes(0.1f));
            const Lanes x = at.x * side * share;
            const Lanes y = at.y * share;
            // The largest of the four is negative only where all are: between both lid edges, in
            // front of 0.41 of the ball, and no more than 0.8 outside it.
            return most(most(y - face.upperLid(x), face.lowerLid(x) - y),
                        most(0.41f * face.ball - at.z, far - face.ball - 0.8f));
        };
        chisel.carve(0.12f).shape(face.eyeOn(side), face.ball + 0.5f, opening);
    }
}

void eyes(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0xe9dad2)});
    Body& lash = sculpture.add(place, {.kind = Stuff::Kind::Cloth, .colour = colour(0x24140f)});
    for (const float side : {-1.0f, 1.0f}) {
        Chisel(body).ball(face.eyeOn(side), face.ball).add(0.4f).ball(cornerOf(face, side), 0.2f * face.slit);
        lashes(Chisel(lash), face, side);
        const bool isCovered = face.mark == Looks::Mark::Patch && side == face.nearSide;
        // An eye under a patch, or one asleep, still gets its ball and lashes but no opening to be
        // moved.
        if (!isCovered && looks.mood != Looks::Mood::Asleep) body.parts.push_back(opening(place, face, side));
    }
    body.dye = iris(face, irisOf(looks));
}

}  // namespace sculpture
