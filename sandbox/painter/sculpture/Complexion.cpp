#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// What is painted on the skin, each part in turn.
struct Palette {
    Face face;
    Vector hair;

    void blush(const Vector& at, Stuff& stuff) const {
        const float x = std::abs(at.x);
        const float cheek = 0.5f * bell(x, 4.2f, 2) * bell(at.y, -3.2f + 0.5f * face.mood.cheeks, 1.7f);
        const float nose = at.z > 8 ? 0.4f * bell(x, 0, 1.2f) * bell(at.y, face.nose.y, 1.2f) : 0;
        const float ear = 0.5f * rise(6.8f, 7.6f, x);
        stuff.colour = stuff.colour.towards(stuff.colour * Vector{1.05f, 0.62f, 0.55f}, cheek + nose + ear);
    }
    void lips(const Vector& at, Stuff& stuff) const {
        const float along = std::abs(at.x) / face.mouthWidth;
        if (at.z < 5 || along > 1.05f) return;
        const float full = std::sqrt(std::max(0.0f, 1 - 0.94f * along * along)) * face.own.lips;
        const float upper = face.upperLip(at.x) + 0.78f * full * (1 - 0.22f * bell(at.x, 0, 0.4f));
        const float lower = face.lowerLip(at.x) - 1.02f * full;
        const float isLip = rise(0.1f, -0.1f, std::max(at.y - upper, lower - at.y)) * rise(1.04f, 0.96f, along);
        const float red = isLip * (0.5f + 0.4f * face.woman);
        stuff.colour = stuff.colour.towards(stuff.colour * Vector{0.92f, 0.36f, 0.36f}, red);
        stuff.gloss = 0.4f * red;
        const float within = std::min(face.upperLip(at.x) - at.y, at.y - face.lowerLip(at.x));
        const float line = rise(-0.12f, 0.02f, within) * rise(1.04f, 0.98f, along);
        stuff.colour = stuff.colour.towards(colour(0x4a1816), 0.85f * line);
    }
    void brows(const Vector& at, Stuff& stuff) const {
        const float share = isBrow(at);
        stuff.colour = stuff.colour.towards(hair * 0.5f, 0.95f * share);
    }
    /// How much of a brow is there.
    float isBrow(const Vector& at) const {
        if (at.z < 1 || at.y < 0 || at.y > 6) return 0;
        const float along = (std::abs(at.x) - 1) / 5;
        const float share = std::clamp(along, 0.0f, 1.0f);
        const float thick = 0.52f * face.own.brows * (0.75f + 0.6f * share - 1.25f * share * share * share);
        const float middle = face.brow(share, at.x > 0 ? 1.0f : -1.0f);
        return rise(0.1f, -0.1f, std::abs(at.y - middle) - thick) * rise(-0.06f, 0.04f, along) *
               rise(1.03f, 0.94f, along);
    }
};

}  // namespace

Body::Dye complexion(const Face& face, const Looks& looks) {
    const Palette palette{face, colour(looks.hairInk->middle)};
    return [palette](const Vector& at, Stuff& stuff) {
        palette.blush(at, stuff);
        palette.lips(at, stuff);
        palette.brows(at, stuff);
    };
}

Body::Relief wrinkles(const Face& face) {
    const Palette palette{face, {}};
    return [palette](const Vector& at) {
        const float brow = palette.isBrow(at);
        const float crease = at.z > 4 ? 0.14f * palette.face.crease(at) : 0;
        return 0.12f * brow - crease;
    };
}

}  // namespace sculpture
