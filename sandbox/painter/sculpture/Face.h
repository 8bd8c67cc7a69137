#pragma once

#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

/// What makes a face somebody's own: by how many centimetres it differs from a plain one, or what is a share of it.
struct Features {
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
};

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

/// Where the parts of one face are, in numbers of its head.
struct Face {
    Face(const Looks& looks, const Place& head);

    Features own;
    Expression mood;
    /// 1 for a woman, and for somebody old.
    float woman;
    float old;
    /// Which side of the face is nearer to us.
    float nearSide;
    /// Where the eyes look.
    Vector gaze;

    /// The middle of an eye on our right, its radius, and half the width of what is open.
    Vector eye;
    float ball;
    float slit;
    /// The edges of the lids, so far outwards from the middle of the eye.
    float upperLid(float x) const;
    float lowerLid(float x) const;

    /// How deep the fold above the lid is.
    float crease(const Vector& at) const;

    /// A brow's middle, from its inner end at 0 to its outer one at 1.
    float brow(float share, float side) const;

    /// The mouth's middle, half its width, and its lips where they meet or part.
    float mouthHeight;
    float mouthWidth;
    float meeting(float along) const;
    float upperLip(float x) const;
    float lowerLip(float x) const;
    /// How far in front they are.
    float mouthFront(float x) const;

    /// Where the nose ends, and the chin.
    Vector nose;
    Vector chin;
};

/// Adds them to a face's body, or as bodies of their own.
void lids(const Chisel& chisel, const Face& face);
void lips(const Chisel& chisel, const Face& face);
void eyes(Sculpture& sculpture, const Place& place, const Face& face, const Looks& looks);
void teeth(Sculpture& sculpture, const Place& place, const Face& face);

/// Colours and fine lines of the skin.
Body::Dye complexion(const Face& face, const Looks& looks);
Body::Relief wrinkles(const Face& face);

}  // namespace sculpture
