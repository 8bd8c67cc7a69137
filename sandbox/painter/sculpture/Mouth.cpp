/*
 * Shapes the lips of a face and sets teeth behind them. lips() lays two soft strips on each side
 * and then cuts the opening, which has to come last to go through them. teeth() adds a body of its
 * own, whose dye paints the teeth and, unless they are clenched, the tongue and the dark below.
 */
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

void lips(const Chisel& chisel, const Face& face) {
    const float wide = face.mouthWidth;
    const float full = face.own.lips;
    chisel.add(1.8f).ball({0, face.mouthHeight - 0.1f, face.mouthFront(0) - 2.9f}, {3.2f, 2.3f, 2.75f});
    for (const float side : {-1.0f, 1.0f}) {
        const auto upper = [&](float share, float up) {
            const float x = side * share * wide;
            return Vector{x, face.upperLip(x) + up * full, face.mouthFront(x) - 0.4f};
        };
        const auto lower = [&](float share, float down) {
            const float x = side * share * wide;
            return Vector{x, face.lowerLip(x) - down * full, face.mouthFront(x) - 0.4f};
        };
        chisel.add(0.6f)
            .lock({upper(0.12f, 0.3f), upper(0.45f, 0.3f), upper(0.94f, 0.02f)}, 0.4f * full, 0.1f, 3)
            .lock({lower(0, 0.42f), lower(0.5f, 0.34f), lower(0.9f, 0.05f)}, 0.52f * full, 0.1f, 3);
    }
    const Shape::Distances opening = [face](const Spots& at) {
        const Lanes along = at.x / face.mouthWidth;
        // Opens the mouth a little further than the lips tell: where they meet, a slit of 2 * 0.12
        // = 0.24 remains in the middle, and it closes at the corners.
        const Lanes line = 0.12f * (1 - along * along);
        // Points are told from the middle of the shape, but the lips from that of the face.
        const Lanes height = at.y + face.mouthHeight;
        const Lanes above = height - face.upperLip(at.x) - line;
        const Lanes below = face.lowerLip(at.x) - line - height;
        return most(most(above, below), most(size(at.x) - face.mouthWidth, -at.z));
    };
    chisel.carve(0.16f).shape({0, face.mouthHeight, 6.2f}, face.mouthWidth + 1.5f, opening);
}

void teeth(Sculpture& sculpture, const Place& place, const Face& face) {
    // Lips without a gap hide what is behind them, so no body is added.
    if (face.mood.gap <= 0) return;
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0xf6efe4) * 1.25f});
    Chisel(body).ball({0, face.mouthHeight - 0.3f, face.mouthFront(0) - 3.5f}, {face.mouthWidth + 1, 2.6f, 3});
    body.dye = [face](const Vector& at, Stuff& stuff) {
        const float bow = at.x * at.x;
        // They part finely, and lie in the shade of the cheeks.
        const float apart = smooth(0.1f, 0.03f, std::abs(std::remainder(at.x, 0.95f)));
        const float shade = 0.2f * apart + 0.5f * smooth(0.45f, 1.05f, std::abs(at.x) / face.mouthWidth);
        stuff.colour = stuff.colour * Vector{1, 0.97f, 0.9f}.towards({0.42f, 0.26f, 0.24f}, shade);
        if (face.mood.isClenched) return;
        // Lower edge of the upper teeth. It rises to the sides, by 0.12 where x is 2.
        const float edge = face.upperLip(0.0f) - 0.62f + 0.03f * bow;
        const float tongue = bell(at.y, face.lowerLip(0.0f) + 0.1f, 0.5f);
        const Vector inside = colour(0x4a1414).towards(colour(0xc05a54), tongue);
        stuff.colour = stuff.colour.towards(inside, smooth(0.04f, -0.06f, at.y - edge));
    };
}

}  // namespace sculpture
