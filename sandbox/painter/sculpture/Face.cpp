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
static_assert(kCasts.size() == static_cast<size_t>(Looks::Cast::Sturdy) + 1);

/// In the order of the moods.
constexpr std::array kMoods{
    // Firm
    Expression{.innerBrow = -0.65f, .outerBrow = 0.2f, .open = 0.78f, .squint = 0.3f, .corners = -0.08f, .wide = 1},
    // Smirk
    Expression{.innerBrow = -0.35f,
               .raisedBrow = 1.1f,
               .open = 0.8f,
               .squint = 0.3f,
               .corners = 0.55f,
               .smirk = 0.95f,
               .wide = 1.15f,
               .cheeks = 0.4f},
    // Smile
    Expression{.innerBrow = 0.2f, .open = 0.86f, .squint = 0.35f, .corners = 1.15f, .wide = 1.1f, .cheeks = 0.7f},
    // Laugh
    Expression{.innerBrow = 0.25f,
               .outerBrow = 0.15f,
               .open = 0.68f,
               .squint = 0.6f,
               .corners = 1,
               .wide = 1.24f,
               .gap = 2.1f,
               .cheeks = 0.9f},
    // Worried
    Expression{.innerBrow = 1.15f, .outerBrow = -0.5f, .open = 0.96f, .corners = -0.6f, .wide = 0.95f, .gap = 0.35f},
    // Fierce
    Expression{.innerBrow = -1.45f,
               .outerBrow = 0.7f,
               .open = 0.8f,
               .squint = 0.35f,
               .corners = -0.2f,
               .wide = 1.12f,
               .gap = 1.6f,
               .cheeks = 0.3f},
    // Calm
    Expression{.innerBrow = 0.3f, .open = 0.68f, .squint = 0.1f, .corners = 0.4f, .wide = 0.98f, .cheeks = 0.15f},
    // Speaking
    Expression{.innerBrow = 0.2f,
               .outerBrow = 0.2f,
               .raisedBrow = 0.4f,
               .open = 0.95f,
               .corners = 0.45f,
               .wide = 0.88f,
               .gap = 1.5f,
               .cheeks = 0.3f},
    // Beaten
    Expression{.innerBrow = 0.75f,
               .outerBrow = -0.55f,
               .open = 0.45f,
               .squint = 0.15f,
               .corners = -0.7f,
               .wide = 0.95f,
               .gap = 0.3f},
    // Grin
    Expression{.innerBrow = -0.3f,
               .outerBrow = 0.2f,
               .raisedBrow = 0.6f,
               .open = 0.8f,
               .squint = 0.35f,
               .corners = 0.9f,
               .smirk = 0.45f,
               .wide = 1.24f,
               .gap = 0.95f,
               .isClenched = true,
               .cheeks = 0.7f},
    // Proud
    Expression{.innerBrow = 0.05f,
               .outerBrow = 0.5f,
               .open = 0.66f,
               .squint = 0.15f,
               .corners = 0.5f,
               .wide = 0.9f,
               .cheeks = 0.2f},
    // Sneer
    Expression{.innerBrow = -1.15f,
               .outerBrow = 0.75f,
               .raisedBrow = 0.5f,
               .open = 0.78f,
               .squint = 0.45f,
               .corners = 0.35f,
               .smirk = 0.75f,
               .wide = 1.18f,
               .gap = 0.45f,
               .isClenched = true,
               .cheeks = 0.5f},
    // Surprised
    Expression{.innerBrow = 1.1f, .outerBrow = 0.75f, .open = 1.22f, .corners = 0.35f, .wide = 0.72f, .gap = 1.9f},
    // Frightened
    Expression{.innerBrow = 1.5f,
               .outerBrow = -0.3f,
               .open = 1.2f,
               .corners = -0.75f,
               .wide = 1.15f,
               .gap = 1.2f,
               .isClenched = true},
    // Strained
    Expression{.innerBrow = -1.5f,
               .outerBrow = 0.55f,
               .open = 0.62f,
               .squint = 0.6f,
               .corners = -0.45f,
               .wide = 1.25f,
               .gap = 1.15f,
               .isClenched = true,
               .cheeks = 0.7f},
};
static_assert(kMoods.size() == static_cast<size_t>(Looks::Mood::Strained) + 1);

/// How old a face looks, in the order of the ages.
constexpr std::array kAges{0.0f, 0.25f, 1.0f, 0.0f};

}  // namespace

Features featuresOf(const Looks& looks) {
    Features own = kCasts[static_cast<size_t>(looks.cast)];
    own.noseLength += 0.15f;
    // They are to be told apart when they are small.
    for (float* part : {&own.cheeks, &own.jaw, &own.chin, &own.noseLength, &own.noseBreadth}) *part *= 1.25f;
    if (looks.isWoman()) {
        own.ridge *= 0.4f;
        own.jaw = 0.85f * own.jaw - 1.2f;
        own.chin = 0.9f * own.chin - 1.35f;
        own.bones *= 0.85f;
        own.cheeks = 0.9f * own.cheeks + 0.35f;
        own.eyes = 1.02f * (0.4f + 0.6f * own.eyes);
        own.slant = 0.95f * own.slant + 0.12f;
        own.brows *= 0.95f;
        own.noseLength = 0.9f * own.noseLength - 0.8f;
        own.noseBreadth = 0.8f * own.noseBreadth - 1;
        own.hook = 0.75f * own.hook - 0.15f;
        own.lips *= 1.2f;
        own.ears *= 0.9f;
    }
    if (looks.age == Looks::Age::Young) {
        own.cheeks += 0.4f;
        own.chin -= 0.25f;
        own.eyes *= 1.04f;
    }
    if (looks.age == Looks::Age::Child) {
        own.head = own.head * 1.3f;
        own.cheeks += 0.9f;
        own.chin -= 0.7f;
        own.eyes *= 1.14f;
        own.noseLength -= 0.5f;
        own.ridge = 0;
    }
    if (looks.age == Looks::Age::Old) {
        own.cheeks -= 0.6f;
        own.bones += 0.3f;
        own.lids += 0.14f;
        own.lips *= looks.isWoman() ? 0.9f : 0.75f;
        own.noseLength += 0.3f;
        own.ears *= 1.15f;
        if (looks.isWoman()) {
            own.cheeks -= 0.5f;
            own.chin += 0.8f;
            own.eyes *= 0.93f;
            own.noseLength += 0.5f;
            own.noseBreadth += 0.4f;
            own.hook += 0.5f;
        }
    }
    if (!looks.isWoman()) own.eyes *= 0.97f;
    own.jaw += 0.5f * (static_cast<float>(looks.build) - 1);
    own.cheeks += 0.25f * (static_cast<float>(looks.build) - 1);
    return own;
}

namespace {

Features featuresOn(const Looks& looks, const Frame& frame) {
    Features own = featuresOf(looks);
    for (float* part : {&own.eyes, &own.mouth, &own.brows}) *part *= frame.features;
    return own;
}

float stubbleOf(const Looks& looks) {
    if (looks.isWoman() || looks.age == Looks::Age::Child) return 0;
    if (looks.age == Looks::Age::Young) return 0.4f;
    return looks.hairInk == &ink::kBlond || looks.hairInk == &ink::kGrey ? 0.35f : 0.85f;
}

/// Eyes don't turn farther than this.
constexpr float kFarthest = 0.6f;

/// Teeth would reach through the cheeks of a wider one.
constexpr float kWidestMouth = 3.45f;

/// In numbers of the head.
Vector gazeOf(const Looks& looks, const Place& head) {
    if (looks.mood == Looks::Mood::Beaten) return Vector{0, -0.3f, 1}.unit();
    if (looks.pose == Looks::Pose::Aside) return {0, 0, 1};
    const Vector towardsUs = head.wayIn({0, 0, 1});
    const auto within = [](float part) { return std::clamp(part, -kFarthest, kFarthest); };
    return Vector{within(towardsUs.x), within(towardsUs.y), 1}.unit();
}

}  // namespace

Face::Face(const Looks& looks, const Bones& bones)
    : own(featuresOn(looks, bones.frame)),
      mood(kMoods[static_cast<size_t>(looks.mood)]),
      mark(looks.mark),
      isBeaten(looks.mood == Looks::Mood::Beaten),
      woman(looks.isWoman() ? 1.0f : 0.0f),
      old(kAges[static_cast<size_t>(looks.age)] * (1 - 0.2f * woman)),
      stubble(stubbleOf(looks)),
      isTrimmed(looks.beard == Looks::Beard::Trimmed),
      nearSide(looks.gaze == Looks::Gaze::Left ? 1.0f : -1.0f),
      gaze(gazeOf(looks, bones.head)),
      ball(2.7f * own.eyes),
      iris((1.5f + 0.08f * woman) * own.eyes),
      slit(2.3f * own.eyes),
      upperLidHeight((1.72f + 0.1f * woman) * own.eyes * mood.open - own.lids),
      lowerLidHeight((1.2f + 0.08f * woman) * own.eyes * (1 - 0.5f * mood.squint)),
      // The corners of a smile don't reach up to the nose.
      mouthHeight(-5.7f - 0.1f * woman - 0.35f * own.noseLength - 0.2f * own.chin -
                  0.35f * std::max(mood.corners, 0.0f)),
      mouthWidth(std::min((2.65f - 0.55f * woman) * own.mouth * mood.wide, kWidestMouth)) {
    eye = {3.55f + own.apart, -0.2f, 7.6f - ball};
    nose = {0, -3.2f - 0.8f * own.noseLength, 9.9f - 0.75f * woman + 0.3f * own.noseLength};
    chin = {0, -7.3f - 0.9f * own.chin - 0.35f * mood.gap, 6.9f - 0.4f * woman + 0.2f * own.chin};
}

float Face::brow(float share, float side) const {
    const float inner = (1 - share) * (1 - share);
    const float raised = side == nearSide ? mood.raisedBrow : 0;
    const float arch = 0.62f * std::sin(2.7f * share);
    return 2.3f + 0.2f * woman + mood.innerBrow * inner + (mood.outerBrow + (0.6f - 0.3f * woman) * own.slant) * share +
           arch + raised;
}

}  // namespace sculpture
