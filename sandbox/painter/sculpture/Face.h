#pragma once

#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// What makes a face somebody's own: by how many centimetres it differs from a plain one, or what is a share of it.
struct Features {
    /// The whole head: how broad, how long and how deep it is, with all that grows and sits on it.
    Vector head{1, 1, 1};
    /// How far the ridge above the eyes stands out.
    float ridge = 0;
    /// Cheek bones; the cheeks below them are full, or sunken.
    float bones = 0;
    float cheeks = 0;
    float jaw = 0;
    float chin = 0;
    float eyes = 1;
    /// How far the eyes' outer ends rise.
    float slant = 0;
    float apart = 0;
    /// How thick the brows are.
    float brows = 1;
    /// How far the upper lids hang over the eyes.
    float lids = 0;
    float noseLength = 0;
    float noseBreadth = 0;
    /// How far the nose is bent outwards; a turned up one is bent inwards.
    float hook = 0;
    float mouth = 1;
    float lips = 1;
    float ears = 1;
};

Features featuresOf(const Looks& looks);

/// What a mood does to a face. Heights are in centimetres.
struct Expression {
    /// The brows' ends, and how much higher the one that is nearer to us stands.
    float innerBrow = 0;
    float outerBrow = 0;
    float raisedBrow = 0;
    /// How wide the eyes are open, and how far the lower lids rise.
    float open = 1;
    float squint = 0;
    /// The corners of the mouth, and how much higher the nearer one stands.
    float corners = 0;
    float smirk = 0;
    float wide = 1;
    /// How far the mouth is open, and whether the teeth meet in it.
    float gap = 0;
    bool isClenched = false;
    /// How far the cheeks rise.
    float cheeks = 0;
};

const Expression& expressionOf(Looks::Mood mood);

/// Where the parts of one face are, in numbers of its head. Curves are told for one place, or for several at once.
struct Face {
    Face(const Looks& looks, const Bones& bones);

    Features own;
    Expression mood;
    Looks::Mark mark;
    bool isBeaten;
    /// 1 for a woman, and for somebody old; less for who is grown.
    float woman;
    float old;
    /// How dark a man's shaven beard is.
    float stubble;
    /// Whether short hairs grow between his moustache and his beard.
    bool isTrimmed;
    /// Which side of the face is nearer to us.
    float nearSide;
    /// Where the eyes look.
    Vector gaze;

    /// The middle of an eye on our right, its radius and its iris's, and half the width of what is open.
    Vector eye;
    float ball;
    float iris;
    float slit;
    Vector eyeOn(float side) const { return {side * eye.x, eye.y, eye.z}; }
    /// The edges of the lids, so far outwards from the middle of the eye.
    template <typename Number>
    Number upperLid(Number x) const {
        const Number along = x / slit;
        const Number square = along * along;
        return upperLidHeight * (1 - square) * (1 + 0.5f * square) * (1 - 0.12f * along) + 0.5f * own.slant * along;
    }
    template <typename Number>
    Number lowerLid(Number x) const {
        const Number along = x / slit;
        return -lowerLidHeight * (1 - along * along) * (1 + 0.3f * along) + 0.5f * own.slant * along;
    }
    float upperLidHeight;
    float lowerLidHeight;

    /// A brow's middle, from its inner end at 0 to its outer one at 1.
    float brow(float share, float side) const;

    /// The mouth's middle and half its width.
    float mouthHeight;
    float mouthWidth;
    /// The lips' edges, where they meet or part.
    template <typename Number>
    Number upperLip(Number x) const {
        return meeting(x) + 0.25f * mood.gap * (1 - x * x / (mouthWidth * mouthWidth));
    }
    template <typename Number>
    Number lowerLip(Number x) const {
        const Number square = x * x / (mouthWidth * mouthWidth);
        return meeting(x) - 0.75f * mood.gap * (1 - square) * (1 + 0.8f * square);
    }
    /// How far in front they are.
    float mouthFront(float x) const { return 8.8f - 1.05f * woman - 0.2f * x * x; }

    /// The tips of nose and chin.
    Vector nose;
    Vector chin;

private:
    template <typename Number>
    Number meeting(Number x) const {
        const Number along = x / mouthWidth;
        const Number square = along * along;
        // The upper lip hangs down a little in its middle.
        const Number hanging = 0.16f * own.lips * (1 / (1 + 30 * square) - 1 / (1 + 5 * square));
        return mouthHeight + (mood.corners + (1 - 0.5f * woman) * mood.smirk * nearSide * along) * square - hanging;
    }
};

/// Adds them to a face's body.
void lids(const Chisel& chisel, const Face& face);
void lips(const Chisel& chisel, const Face& face);
/// The colours of the skin, with brows, lips and what marks it; and its fine lines.
Body::Dye complexion(const Face& face, const Looks& looks);
Body::Relief wrinkles(const Face& face);
/// How deep a fold of the skin is there.
float foldsAt(const Face& face, const Vector& at);
/// How much of a brow is there, whose hairs are seen where dots are small; and how deep a scar.
float browAt(const Face& face, const Vector& at, float dot = 1);
float scar(const Face& face, const Vector& at);

/// Bodies of their own.
void eyes(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks);
void teeth(Sculpture& sculpture, const Place& place, const Face& face);
/// A patch over an eye, or a cloth before nose and mouth.
void cover(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks);

}  // namespace sculpture
