/*
 * Turns somebody's looks and bones into the measures of one face, once, when the Face is
 * constructed. The helpers settle features, stubble and gaze; the constructor combines them with
 * the mood's expression into sizes and positions that the other parts of the face read. Only the
 * height of the brows is worked out on demand.
 */
#include "sandbox/painter/sculpture/Face.h"

#include "sandbox/painter/Rows.h"

namespace sculpture {

namespace {

/// How old a face looks, in the order of the ages.
constexpr std::array kAges{0.0f, 0.25f, 1.0f, 0.0f};

Features featuresOn(const Looks& looks, const Frame& frame) {
    Features own = featuresOf(looks);
    // Works on a copy, so the frame scales eyes, mouth and brows for this face only.
    for (float* part : {&own.eyes, &own.mouth, &own.brows}) *part *= frame.features;
    return own;
}

float stubbleOf(const Looks& looks) {
    // The order counts: youth is asked before the hair, so a blond young man gets 0.4 and not
    // 0.35.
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
    // With z held at 1, a part of 0.6 is a turn of about 31 degrees. A head turned so that we are
    // at (0.8, 0, 0.6) looks along (0.51, 0, 0.86), and stops short of us.
    return Vector{within(towardsUs.x), within(towardsUs.y), 1}.unit();
}

}  // namespace

// Members are set in the order of their declaration, and later ones read earlier ones, such as
// own, mood and woman. The eye is declared before the ball it needs, so it is set in the body.
Face::Face(const Looks& looks, const Bones& bones)
    : own(featuresOn(looks, bones.frame)),
      mood(expressionOf(looks.mood)),
      mark(looks.mark),
      isBeaten(looks.mood == Looks::Mood::Beaten),
      woman(looks.isWoman() ? 1.0f : 0.0f),
      old(rowFor(kAges, looks.age) * (1 - 0.2f * woman)),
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
    // The front of the ball stays at 7.6 for any size: 2.7 puts its middle at 4.9, 2.97 at 4.63.
    eye = {3.55f + own.apart, -0.2f, 7.6f - ball};
    nose = {0, -3.2f - 0.8f * own.noseLength, 9.9f - 0.75f * woman + 0.3f * own.noseLength};
    chin = {0, -7.3f - 0.9f * own.chin - 0.35f * mood.gap, 6.9f - 0.4f * woman + 0.2f * own.chin};
}

// The inner brow's share fades with a square, to a quarter at 0.5, while the outer one grows
// evenly. The arch is highest near 0.58. The side must be exactly 1 or -1 to match the nearer one.
float Face::brow(float share, float side) const {
    const float inner = (1 - share) * (1 - share);
    const float raised = side == nearSide ? mood.raisedBrow : 0;
    const float arch = 0.62f * std::sin(2.7f * share);
    return 2.3f + 0.2f * woman + mood.innerBrow * inner + (mood.outerBrow + (0.6f - 0.3f * woman) * own.slant) * share +
           arch + raised;
}

}  // namespace sculpture
