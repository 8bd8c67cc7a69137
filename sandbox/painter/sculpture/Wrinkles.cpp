/*
 * Tells how deep the skin of a head is creased at a given point. Groups of folds are worked out
 * one by one from the face's age and mood, and foldsAt adds up their depths. wrinkles turns that
 * into a relief for a body: it takes the depths and the scar away and adds what stands out at
 * throat and brows.
 */
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// Above the upper lid, and below the lower one.
float lidFolds(const Face& face, const Vector& at) {
    // Taking the size of x folds both halves of the face onto one, so aside is 0 at the middle of
    // either eye.
    const float aside = std::abs(at.x) - face.eye.x;
    const float isThere = smooth(1.15f * face.slit, 0.8f * face.slit, std::abs(aside));
    const float above = at.y - face.eye.y - face.upperLid(aside) - 0.42f * face.own.eyes;
    const float below = at.y - face.eye.y - face.lowerLid(aside) + 0.55f;
    const float bag =
        0.07f * face.mood.squint + 0.42f * face.old * (1 + face.mood.squint) + (face.isBeaten ? 0.06f : 0);
    return isThere * (0.14f * bell(above, 0, 0.14f) + bag * bell(below, 0, 0.17f + 0.1f * face.old));
}

/// From the nose around the mouth.
float smileFolds(const Face& face, const Vector& at) {
    const float top = face.nose.y + 0.2f;
    const float low = face.mouthHeight + face.mood.corners - 0.9f - (2 + 0.6f * face.mood.gap) * face.old;
    // Left unclamped, so that the last two factors below can fade the fold beyond both of its
    // ends.
    const float share = (top - at.y) / (top - low);
    // Around an open mouth they bend outwards sooner.
    const float down = std::clamp(share, 0.0f, 1.0f);
    // With a gap of 1, half way down counts as 0.5 * 1.24 = 0.62, while both ends stay at 0 and 1.
    const float line =
        between(1.5f, face.mouthWidth + 0.9f + 0.7f * face.old, down * (1 + 0.48f * face.mood.gap * (1 - down)));
    const float deep =
        0.2f * (1 - 0.75f * face.woman) * face.mood.cheeks + 0.6f * face.old * (1 + 0.5f * face.mood.cheeks);
    return deep * bell(std::abs(at.x), line, 0.34f + 0.12f * face.old) * smooth(-0.05f, 0.2f, share) *
           smooth(1.1f, 0.7f, share);
}

/// Beside the corners of a mouth that smiles.
float dimples(const Face& face, const Vector& at) {
    const float x = std::abs(at.x);
    return 0.22f * (1 - 0.6f * face.woman) * face.mood.cheeks * bell(x, face.mouthWidth + 1.15f, 0.3f) *
           bell(at.y, face.mouthHeight + face.mood.corners - 0.2f, 0.75f);
}

/// On the forehead, and between the brows of who frowns.
float browFolds(const Face& face, const Vector& at) {
    const float x = std::abs(at.x);
    const float frown = std::max(-face.mood.innerBrow - 0.35f, 0.0f) + 0.3f * face.old;
    const float upright = 0.2f * frown * bell(x, 0.55f, 0.16f) * smooth(0.9f, 1.6f, at.y) * smooth(4, 2.8f, at.y);
    const float across = 0.15f * (1.8f * face.old + 0.8f * std::max(face.mood.innerBrow - 0.25f, 0.0f));
    // The fourth power below makes narrow ridges of it, never negative and about 0.6 apart; x * x
    // lets them sink towards the temples.
    const float wave = std::sin(5.2f * (at.y + 0.03f * x * x));
    return upright +
           across * wave * wave * wave * wave * smooth(3.6f, 4.4f, at.y) * smooth(7.4f, 6.4f, at.y) * bell(x, 0, 4);
}

/// They run from the eye's outer corner.
float crowsFeet(const Face& face, const Vector& at) {
    const float x = std::abs(at.x) - face.eye.x - face.slit;
    const float y = at.y - face.eye.y;
    const float far = std::hypot(x, y);
    if (x < 0 || far > 2.4f) return 0;
    // Seven waves to a full turn leave three rays in the outer half, at 0 and about 51 degrees up
    // and down. It is 0 straight up and down, so the cut at x < 0 leaves no step.
    const float ray = std::cos(7 * std::atan2(y, x));
    return 0.3f * face.old * (1 + 0.8f * face.mood.cheeks) * std::max(ray, 0.0f) * smooth(0.3f, 0.7f, far) *
           smooth(2.2f, 1.2f, far);
}

/// Two sinews run down from the ears, and a man's throat stands out.
float throat(const Face& face, const Vector& at) {
    if (at.y > -8) return 0;
    const float down = (-at.y - 8) / 12;
    const float sinew = 0.22f * bell(std::abs(at.x), between(4.6f, 0.8f, down), 0.9f) * smooth(0, 0.2f, down);
    const float apple = 0.3f * (1 - face.woman) * bell(at.x, 0, 0.8f) * bell(at.y, -13.4f, 1.1f);
    return smooth(-4, -1, at.z) * (sinew + apple);
}

}  // namespace

float foldsAt(const Face& face, const Vector& at) {
    if (at.y < -12 || at.z < 1) return 0;
    return lidFolds(face, at) + smileFolds(face, at) + dimples(face, at) + browFolds(face, at) + crowsFeet(face, at);
}

Body::Relief wrinkles(const Face& face) {
    // Holds a copy of the face, since the relief may be asked after this call has returned.
    return [face](const Vector& at) {
        if (at.y < -12 || at.z < 1) return throat(face, at);
        return throat(face, at) + 0.03f * browAt(face, at) - foldsAt(face, at) - 0.1f * scar(face, at);
    };
}

}  // namespace sculpture
