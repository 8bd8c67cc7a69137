#include "sandbox/painter/sculpture/Parts.h"

#include <array>

namespace sculpture {

namespace {

constexpr std::array kBoth{-1.0f, 1.0f};

/// What the face does, and where its parts are.
struct Face {
    explicit Face(const Looks& looks) : isWoman(looks.isWoman()), woman(isWoman ? 1.0f : 0.0f) {
        smile = looks.mood == Looks::Mood::Smile || looks.mood == Looks::Mood::Laugh ? 0.7f : 0.1f;
        corner = {2.45f + 0.25f * smile, -6.75f + 0.75f * smile, 7.35f};
    }

    /// The upper lid's edge above the middle of the eye.
    float upperLid(float x) const {
        const float bow = std::max(1 - x * x / 2.4f, -1.0f);
        return (1.02f - 0.9f * lid + 0.1f * woman) * bow + 0.18f * x * (1 + woman);
    }
    float lowerLid(float x) const {
        const float bow = std::max(1 - x * x / 2.4f, -1.0f);
        return (0.15f * smile - 0.72f) * bow + 0.16f * x;
    }

    bool isWoman;
    float woman;
    float smile = 0;
    float lid = 0.25f;
    float frown = 0;
    Vector corner;
};

constexpr Vector kEye{3.1f, -0.05f, 6.55f};

void skull(const Chisel& chisel, const Face& face) {
    const float woman = face.woman;
    chisel.ball({0, 3.6f, -1.2f}, {7.5f, 8.1f, 9.2f});
    chisel.add(2.5f).ball({0, -1.8f, 1.7f}, {6.1f - 0.3f * woman, 8, 6.6f});
    for (const float side : kBoth) {
        chisel.add(2.2f).limb({side * (5.2f - 0.7f * woman), -5.2f, 0.2f}, {side * 1.5f, -10 + 0.3f * woman, 6},
                              1.7f - 0.3f * woman, 1.4f - 0.2f * woman);
        chisel.add(2.4f).ball({side * 4.3f, -2.7f, 5.3f}, {2.2f, 1.7f, 1.9f});
        chisel.add(1.6f).limb({side * 1.4f, 1.9f - 0.25f * face.frown, 7.7f}, {side * 5, 2.3f, 5.7f},
                              0.85f - 0.35f * woman, 0.7f - 0.2f * woman);
    }
    chisel.add(1.6f).ball({0, -10.1f + 0.4f * woman, 6.6f}, {1.9f - 0.3f * woman, 1.5f, 1.5f});
    for (const float side : kBoth) chisel.carve(1.3f).ball({side * 3.15f, -0.15f, 8.6f}, {1.9f, 1.25f, 1.35f});
}

void nose(const Chisel& chisel, const Face& face) {
    const float woman = face.woman;
    chisel.add(1.1f).limb({0, 1.2f, 7.9f}, {0, -3.3f, 10.2f - 0.3f * woman}, 0.62f, 0.85f - 0.15f * woman);
    chisel.add(0.7f).ball({0, -3.7f, 10 - 0.2f * woman}, {1 - 0.15f * woman, 0.85f, 0.9f});
    for (const float side : kBoth)
        chisel.add(0.7f).ball({side * (1.25f - 0.15f * woman), -4.1f, 8.9f}, {0.75f, 0.65f, 0.85f});
    for (const float side : kBoth) chisel.carve(0.3f).ball({side * 0.62f, -4.75f, 9.35f}, {0.36f, 0.3f, 0.5f});
}

void mouth(const Chisel& chisel, const Face& face) {
    const Vector corner = face.corner;
    chisel.add(1.8f).ball({0, -6.6f, 6.6f}, {3, 2.2f, 2.1f});
    for (const float side : kBoth) {
        chisel.add(0.5f)
            .limb({side * 0.45f, -6.25f, 8.75f}, {side * corner.x, corner.y, corner.z}, 0.42f, 0.16f)
            .limb({0, -7.35f, 8.55f}, {side * (corner.x - 0.3f), corner.y - 0.25f, corner.z + 0.15f}, 0.52f, 0.14f);
    }
    for (const float side : kBoth)
        chisel.carve(0.22f).limb({0, -6.72f, 9.15f}, {side * corner.x, corner.y, corner.z + 0.5f}, 0.12f, 0.1f);
}

void lids(const Chisel& chisel, const Face& face) {
    for (const float side : kBoth) chisel.add(0.35f).ball({side * kEye.x, kEye.y, kEye.z}, 1.78f);
    for (const float side : kBoth) {
        const auto opening = [side, face](const Vector& at) {
            const float x = at.x * side;
            return std::max({at.y - face.upperLid(x), face.lowerLid(x) - at.y, 0.3f - at.z});
        };
        chisel.carve(0.12f).shape({side * kEye.x, kEye.y, kEye.z}, 2.2f, opening, {.aside = side * 6});
    }
}

void ears(const Chisel& chisel) {
    for (const float side : kBoth) {
        chisel.add(0.6f).ball({side * 7.2f, -1.3f, -0.8f}, {0.8f, 2.4f, 1.5f}, {.aside = side * 25, .nod = 8});
        chisel.carve(0.5f).ball({side * 8, -1, 0.1f}, {0.6f, 1.5f, 0.8f}, {.aside = side * 25, .nod = 8});
    }
}

void neck(const Chisel& chisel, float woman) {
    chisel.add(1.6f).limb({0, -8, -2.4f}, {0, -19, -4}, 4.5f - 1.1f * woman, 4.9f - 1.2f * woman);
    for (const float side : kBoth)
        chisel.add(1.6f).limb({side * 5.6f, -5, -2.5f}, {side * 1.2f, -19, 0.3f}, 1.1f - 0.3f * woman,
                              1.2f - 0.3f * woman);
}

/// Lips, cheeks, brows and lashes.
Body::Dye complexion(const Face& face, const Looks& looks) {
    const Vector hair = colour(looks.hairInk->middle);
    return [face, hair](const Vector& at, Stuff& stuff) {
        const float x = std::abs(at.x);
        if (at.z > 5) {
            const float along = x / face.corner.x;
            const float line = -6.72f + (face.corner.y + 6.72f) * along * along;
            const float full = std::sqrt(std::max(0.0f, 1 - 0.94f * along * along));
            const float upper = line + 0.78f * full * (1 - 0.25f * std::exp(-6 * x * x));
            const float lower = line - 1.05f * full;
            const float isLip = along < 1.02f ? rise(0.08f, -0.1f, std::max(at.y - upper, lower - at.y)) : 0;
            const float red = isLip * (face.isWoman ? 0.85f : 0.5f);
            stuff.colour = stuff.colour.towards(colour(0xc8695a), red);
            stuff.gloss = 0.5f * red;
            if (along < 1.05f && at.z > 6.5f)
                stuff.colour = stuff.colour.towards(colour(0x5a1f1c), 0.8f * bell(at.y, line, 0.12f));
        }
        const float blush = 0.42f * bell(x, 4.2f, 2) * bell(at.y, -3, 1.6f) +
                            (at.z > 8 ? 0.3f * bell(x, 0, 1.1f) * bell(at.y, -3.7f, 1.1f) : 0);
        stuff.colour = stuff.colour.towards(stuff.colour * Vector{1.05f, 0.62f, 0.55f}, blush);
        if (at.z > 2.5f) {
            const float along = (x - 1.2f) / 4.4f;
            const float bow = std::clamp(along, 0.0f, 1.0f);
            const float middle = 2.05f - 0.35f * face.frown * (1 - along) + 0.79f * std::sin(2.2f * bow);
            const float thick = 0.5f * (1 - 0.75f * bow) * (1 - 0.35f * face.woman);
            const float isBrow = rise(0.12f, -0.12f, std::abs(at.y - middle) - thick) * rise(-0.08f, 0.08f, along) *
                                 rise(1.03f, 0.9f, along);
            stuff.colour = stuff.colour.towards(hair * 0.55f, 0.92f * isBrow);
        }
        const float aside = x - kEye.x;
        if (at.z > 6 && std::abs(aside) < 1.75f) {
            const float above = at.y - kEye.y - face.upperLid(aside);
            const float isLash = rise(0.26f + 0.1f * face.woman, 0.1f, above) * rise(-0.4f, -0.1f, above);
            stuff.colour = stuff.colour.towards(colour(0x22100c), 0.95f * isLash);
        }
    };
}

void eyes(Sculpture& sculpture, const Place& place) {
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Eye, .colour = colour(0xf4ece6)});
    for (const float side : kBoth) Chisel(body).ball({side * kEye.x, kEye.y, kEye.z}, 1.58f);
    body.dye = [iris = colour(0x5a8a4a)](const Vector& at, Stuff& stuff) {
        const float x = at.x - (at.x > 0 ? kEye.x : -kEye.x) + 0.12f;
        const float y = at.y;
        const float far = std::sqrt(x * x + y * y);
        Vector colour = (iris * 1.5f).towards(iris * 0.35f, rise(0.3f, 0.86f, far));
        colour = colour * between(1, 0.55f, rise(0, 0.8f, y));
        colour = colour.towards({0.005f, 0.004f, 0.003f}, rise(0.42f, 0.34f, far) + rise(0.72f, 0.84f, far));
        const Vector white = stuff.colour * between(1, 0.6f, rise(0.3f, 1, y));
        stuff.colour = colour.towards(white, rise(0.82f, 0.92f, far));
        const float gleam = std::sqrt((x + 0.32f) * (x + 0.32f) + (y - 0.36f) * (y - 0.36f));
        stuff.colour = stuff.colour.towards({3, 3, 3}, rise(0.27f, 0.17f, gleam));
    };
}

}  // namespace

void head(Sculpture& sculpture, const Bones& bones, const Looks& looks) {
    const Place& place = bones.head;
    const Face face(looks);
    Body& body = sculpture.add(place, {.kind = Stuff::Kind::Skin, .colour = colour(looks.skin->middle)});
    const Chisel chisel(body);
    skull(chisel, face);
    nose(chisel, face);
    mouth(chisel, face);
    lids(chisel, face);
    ears(chisel);
    neck(chisel, face.woman);
    body.dye = complexion(face, looks);
    eyes(sculpture, place);
}

}  // namespace sculpture
