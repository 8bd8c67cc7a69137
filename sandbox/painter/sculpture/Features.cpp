/*
 * Works out the face of one person from his looks. A row of the table gives his cast, whose
 * features are first made more marked, then softened for women, then changed by age and last by
 * build. All steps work on one local copy, and each adds to or scales what the step before has
 * left, so their order is part of the result. Some features are offsets around 0, such as the jaw,
 * and others are sizes around 1, such as the eyes.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Face.h"

namespace sculpture {

namespace {

/// In the order of the casts.
constexpr std::array kCasts{
    Features{},
    // Boyish
    Features{.head = {1.03f, 0.97f, 1},
             .cheeks = 0.8f,
             .jaw = -0.5f,
             .chin = -0.7f,
             .eyes = 1.14f,
             .slant = -0.1f,
             .brows = 0.85f,
             .noseLength = -0.9f,
             .hook = -0.4f,
             .mouth = 1.05f,
             .ears = 1.15f},
    // Hawk
    Features{.head = {0.94f, 1.02f, 1},
             .ridge = 0.4f,
             .bones = 0.5f,
             .cheeks = -0.5f,
             .jaw = -0.5f,
             .chin = 0.6f,
             .eyes = 0.86f,
             .slant = 0.3f,
             .brows = 1.25f,
             .lids = 0.15f,
             .noseLength = 0.9f,
             .hook = 0.9f,
             .mouth = 0.9f,
             .lips = 0.7f},
    // Bear
    Features{.head = {1.08f, 0.98f, 1},
             .ridge = 0.6f,
             .cheeks = 0.8f,
             .jaw = 1.3f,
             .eyes = 0.84f,
             .slant = -0.2f,
             .brows = 1.7f,
             .noseBreadth = 1.1f,
             .mouth = 1.12f,
             .ears = 0.95f},
    // Round
    Features{.head = {1.12f, 0.94f, 1},
             .cheeks = 1.4f,
             .jaw = 0.8f,
             .chin = -0.8f,
             .eyes = 0.95f,
             .slant = -0.15f,
             .brows = 0.8f,
             .noseLength = -0.6f,
             .noseBreadth = 0.7f,
             .hook = -0.3f,
             .mouth = 0.9f,
             .lips = 1.2f},
    // Gaunt
    Features{.head = {0.92f, 1.04f, 1},
             .ridge = 0.3f,
             .bones = 0.7f,
             .cheeks = -1,
             .jaw = -0.9f,
             .chin = 0.75f,
             .eyes = 0.92f,
             .slant = -0.35f,
             .brows = 0.85f,
             .lids = 0.3f,
             .noseLength = 0.9f,
             .hook = 0.4f,
             .lips = 0.65f,
             .ears = 1.15f},
    // Fox
    Features{.head = {0.94f, 1, 1},
             .bones = 0.5f,
             .cheeks = -0.3f,
             .jaw = -1.1f,
             .chin = 0.2f,
             .eyes = 0.95f,
             .slant = 0.8f,
             .brows = 0.95f,
             .lids = 0.12f,
             .noseLength = 0.2f,
             .noseBreadth = -0.3f,
             .hook = -0.4f,
             .mouth = 1.1f,
             .lips = 0.85f,
             .ears = 1.1f},
    // Noble
    Features{.head = {0.96f, 1, 1},
             .bones = 0.3f,
             .chin = 0.4f,
             .eyes = 0.95f,
             .slant = 0.12f,
             .lids = 0.18f,
             .noseLength = 0.5f,
             .hook = 0.4f,
             .lips = 0.95f,
             .ears = 0.95f},
    // Ox
    Features{.head = {1.12f, 1, 1},
             .ridge = 0.7f,
             .jaw = 2,
             .chin = 0.7f,
             .eyes = 0.76f,
             .apart = 0.15f,
             .brows = 1.5f,
             .lids = 0.1f,
             .noseBreadth = 1.3f,
             .hook = -0.3f,
             .mouth = 1.2f,
             .ears = 0.9f},
    // Tyrant
    Features{.head = {1.03f, 1.06f, 1},
             .ridge = 0.8f,
             .bones = 0.4f,
             .jaw = 1.4f,
             .chin = 0.8f,
             .eyes = 0.88f,
             .slant = 0.4f,
             .brows = 1.85f,
             .lids = 0.25f,
             .noseLength = 0.7f,
             .noseBreadth = 0.4f,
             .hook = 0.7f,
             .mouth = 1.1f,
             .lips = 0.75f},
    // Dashing
    Features{.head = {1, 0.99f, 1},
             .ridge = 0.25f,
             .bones = 0.7f,
             .cheeks = -0.7f,
             .jaw = 0.1f,
             .chin = 0.85f,
             .eyes = 1.06f,
             .slant = 0.18f,
             .brows = 1.2f,
             .lids = 0.05f,
             .mouth = 1.15f,
             .lips = 1.05f,
             .ears = 0.95f},
    // Imp
    Features{.head = {1.05f, 0.93f, 1},
             .bones = 0.2f,
             .cheeks = 0.8f,
             .jaw = -1,
             .chin = -0.6f,
             .eyes = 1.14f,
             .slant = 0.35f,
             .apart = 0.2f,
             .brows = 0.85f,
             .noseLength = -1,
             .noseBreadth = 0.2f,
             .hook = -0.7f,
             .mouth = 1.22f,
             .lips = 0.9f,
             .ears = 1.3f},
    // Gentle
    Features{.head = {1.02f, 0.96f, 1},
             .cheeks = 0.7f,
             .jaw = -0.5f,
             .chin = -0.2f,
             .eyes = 1.08f,
             .slant = -0.25f,
             .apart = 0.1f,
             .brows = 0.85f,
             .noseLength = -0.3f,
             .hook = -0.5f,
             .mouth = 1.05f},
    // Sturdy
    Features{.head = {1.08f, 0.98f, 1},
             .ridge = 0.35f,
             .bones = 0.3f,
             .cheeks = 0.5f,
             .jaw = 1.1f,
             .chin = 0.5f,
             .eyes = 0.9f,
             .apart = 0.22f,
             .brows = 1.35f,
             .noseLength = 0.1f,
             .noseBreadth = 0.6f,
             .hook = 0.3f,
             .mouth = 1.15f},
};

/// Finer in all but the eyes and the lips.
void soften(Features& own) {
    own.ridge *= 0.4f;
    // The casts have been made more marked before this, so these steps count in full and are not
    // multiplied by 1.55 themselves. The jaw of the ox is 2 in the table, comes here as 3.1 and
    // leaves as 1.85.
    own.jaw -= 1.25f;
    own.chin -= 1.35f;
    own.cheeks += 0.35f;
    // Draws the size towards about 1.07, the value that this sum leaves as it is. The small eyes
    // of the ox grow from 0.664 to 0.78, and the large ones of the imp shrink from 1.196 to 1.16.
    own.eyes = 0.3f + 0.72f * own.eyes;
    own.slant += 0.12f;
    own.noseLength -= 0.8f;
    // Broad noses lose more than narrow ones: 0 becomes -0.9, and 2 becomes 0.9, which is 1.1
    // less.
    own.noseBreadth = 0.9f * own.noseBreadth - 0.9f;
    own.hook = 0.9f * own.hook - 0.15f;
    own.lips *= 1.2f;
    own.ears *= 0.9f;
}

// Adds to what soften has done: a young woman's cheeks gain 0.35 + 0.4 = 0.75 in all, and her chin
// loses 1.6.
void makeYoung(Features& own) {
    own.cheeks += 0.4f;
    own.chin -= 0.25f;
    own.eyes *= 1.04f;
}

void makeChild(Features& own) {
    // Enlarges the depth too, which has not been exaggerated like the breadth and the height.
    own.head = own.head * 1.3f;
    own.cheeks += 0.9f;
    own.chin -= 0.7f;
    own.eyes *= 1.14f;
    own.noseLength -= 0.5f;
    // Set and not lessened, so no child has a ridge, whatever his cast.
    own.ridge = 0;
}

// An old man gets the first half only, an old woman both: her cheeks sink by 1.1 in all, and her
// nose grows by 0.8.
void makeOld(Features& own, bool isWoman) {
    own.cheeks -= 0.6f;
    own.bones += 0.3f;
    own.lids += 0.14f;
    // With the 1.2 from soften, her lips end at 1.08 times those of her cast, his at 0.75 times.
    own.lips *= isWoman ? 0.9f : 0.75f;
    own.noseLength += 0.3f;
    own.ears *= 1.15f;
    if (!isWoman) return;
    own.cheeks -= 0.5f;
    own.chin += 0.8f;
    own.eyes *= 0.93f;
    own.noseLength += 0.5f;
    own.noseBreadth += 0.4f;
    own.hook += 0.5f;
}

}  // namespace

Features featuresOf(const Looks& looks) {
    Features own = rowFor(kCasts, looks.cast);
    // Comes before the scaling, so it adds 0.15 * 1.55, or about 0.23, to each nose.
    own.noseLength += 0.15f;
    // They are to be told apart when they are small.
    for (float* part : {&own.cheeks, &own.jaw, &own.chin, &own.noseLength, &own.noseBreadth}) *part *= 1.55f;
    // Scaled around 0 like those above, but by less: the fox's slant of 0.8 becomes 1.04, and a
    // negative one falls further below 0.
    for (float* part : {&own.hook, &own.slant, &own.apart}) *part *= 1.3f;
    // Sizes are driven away from 1 and not from 0, or small eyes would grow as well: 1.14 becomes
    // 1.196, 0.76 becomes 0.664, and 1 stays. The mouth and the lips keep the values of the cast.
    for (float* part : {&own.eyes, &own.brows, &own.ears, &own.head.x, &own.head.y}) *part += 0.4f * (*part - 1);
    if (looks.isWoman()) soften(own);
    if (looks.age == Looks::Age::Young) makeYoung(own);
    if (looks.age == Looks::Age::Child) makeChild(own);
    if (looks.age == Looks::Age::Old) makeOld(own, looks.isWoman());
    // A build with the value 1 changes nothing; 0 takes 0.5 from the jaw and 0.25 from the cheeks,
    // and 2 adds as much. It comes last, so it counts the same at any age.
    const float broad = static_cast<float>(looks.build) - 1;
    own.jaw += 0.5f * broad;
    own.cheeks += 0.25f * broad;
    return own;
}

}  // namespace sculpture
