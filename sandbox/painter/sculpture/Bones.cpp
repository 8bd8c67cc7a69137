/*
 * Works out the measures of a person and the joints of the skeleton. The constructor sets chest
 * and head above the hips and then brings arms and legs into a resting pose by the same reach and
 * step that later poses use; both find elbow or knee from the two ends of a limb. Hands and feet
 * are given in the space of the whole figure, so turning the chest afterwards carries the hands
 * away from where they were put, while the legs stay.
 */
#include "sandbox/painter/Rows.h"
#include "sandbox/painter/sculpture/Parts.h"

namespace sculpture {

namespace {

constexpr float kUpperArm = 26;
constexpr float kLowerArm = 23;
/// From the wrist to the middle of the fist.
constexpr float kFist = 7;
// From the sole to the ankle. Both high() and step() count on it, so that feet stand at height 0.
constexpr float kAnkle = 8;

/// The joint between two others, with bones of these lengths; it lies towards a side. Brings the end nearer where it is
/// too far.
Vector joint(const Vector& from, Vector& to, float upper, float lower, const Vector& towards) {
    // An arm of 26 and 23 can span 3.5 to 48.9; the limits keep the triangle from falling flat.
    const Vector way = to - from;
    const float far = std::clamp(way.length(), std::abs(upper - lower) + 0.5f, upper + lower - 0.1f);
    const Vector straight = way.unit();
    to = from + straight * far;
    // The law of cosines gives how far along the straight line the joint lies. For 26, 23 and a
    // distance of 40 it is 1747 / 80 = 21.8, and the joint stands 14.1 off the line.
    const float along = (upper * upper - lower * lower + far * far) / (2 * far);
    // Takes away what runs along the limb, so the joint moves squarely off it. The wish must not
    // be parallel to the limb, or no direction is left.
    const Vector aside = (towards - straight * towards.dot(straight)).unit();
    return from + straight * along + aside * std::sqrt(std::max(0.0f, upper * upper - along * along));
}

}  // namespace

Frame::Frame(const Person& person, Extent extent) {
    struct Measures {
        float shoulders, chest, waist, hips, neck, arm, leg, hand;
    };
    /// In the order of the builds: men, and then women.
    constexpr Measures kMeasures[2][3] = {{{18, 16, 12.5f, 14.5f, 5, 3.8f, 6.8f, 0.95f},
                                           {21, 19, 14, 16, 5.8f, 4.4f, 7.6f, 1},
                                           {23.5f, 21.5f, 18, 19, 7.2f, 5.2f, 9, 1.12f}},
                                          {{15.4f, 12.8f, 10, 14.5f, 3.9f, 3.2f, 6.6f, 0.84f},
                                           {16.8f, 13.9f, 10.8f, 15.5f, 4.1f, 3.5f, 7, 0.87f},
                                           {18, 16, 14, 18, 4.8f, 4, 8.2f, 0.95f}}};
    const Measures& own = rowFor(kMeasures[person.isWoman() ? 1 : 0], person.build);
    shoulders = own.shoulders;
    chest = own.chest;
    waist = own.waist;
    hips = own.hips;
    neck = own.neck;
    arm = own.arm;
    leg = own.leg;
    hand = own.hand;
    // Being afar goes before the extent: such a person gets one set of changes, never both.
    if (person.isAfar) {
        showAfar(person);
    } else if (extent == Extent::Whole) {
        showWhole();
    }
}

// Multiplies what the table gave, so it must run after that and once.
void Frame::showWhole() {
    head = 1.42f;
    features = 1.1f;
    neck *= 1.12f;
    shoulders *= 1.07f;
    chest *= 1.04f;
    arm *= 1.08f;
    hand *= 1.16f;
    boot = 1.2f;
    bone = 33.5f;
}

void Frame::showAfar(const Person& person) {
    head = 1.3f;
    features = 1.1f;
    neck *= 1.15f;
    shoulders *= 1.16f;
    chest *= 1.14f;
    waist *= 1.14f;
    hips *= 1.06f;
    arm *= 1.36f;
    leg *= 1.3f;
    hand *= 1.4f;
    // Neighbours are not of one height.
    constexpr float kBones[] = {28, 32, 29};
    bone = rowFor(kBones, person.build);
    gear = 1.3f;
}

float Frame::high() const {
    return 2 * bone + kAnkle;
}

// The hips need the frame, chest and head need the hips: the members have to be declared in this
// order.
Bones::Bones(const Person& person, Extent extent)
    : frame(person, extent),
      hips({0, frame.high(), 0}),
      chest(hips.at({0, 46, 0})),
      head(hips.at({0, (person.isWoman() ? 63 : 62.4f) + (person.isAfar ? 0 : 0.8f), 2.5f})) {
    const float high = frame.high();
    for (const Side side : kSides) {
        // Comes before reach(), which starts from the shoulder.
        arm(side).shoulder = {sign(side) * frame.shoulders, high + 46, 0};
        reach(side, Place::along({sign(side) * (frame.shoulders + 6), high - 8, 5}, {0, 0, 1}, {0, -1, 0}),
              {sign(side), 0, -1}, Grasp::Loose);
        // 1 below the hips, which makes the way to the ankle a little shorter than both bones, so
        // the knee is not quite straight.
        leg(side).hip = {sign(side) * 9, high - 1, 0};
        step(side, Place({sign(side) * 11, 0, 0}).at({}, {.aside = sign(side) * 14}));
    }
}

void Bones::reach(Side side, const Place& hand, const Vector& elbow, Grasp grasp) {
    Arm& moved = arm(side);
    // The hand is given by the middle of its fist; the arm ends at the wrist behind it.
    const Vector wanted = hand.out({0, 0, -kFist * frame.hand});
    Vector wrist = wanted;
    moved.elbow = joint(moved.shoulder, wrist, kUpperArm, kLowerArm, elbow);
    // Where the arm is too short the wrist was drawn nearer, and the hand follows by the same way.
    // That way is turned into the hand's own directions first, as at() counts in them.
    moved.hand = hand.at(hand.wayIn(wrist - wanted));
    moved.grasp = grasp;
}

void Bones::lead(Side side, const Vector& hand, const Vector& thumb, const Vector& elbow, Grasp grasp) {
    reach(side, Place::along(hand, thumb, hand - arm(side).shoulder), elbow, grasp);
}

void Bones::look(const Turn& turn) {
    // It sways with the neck below it.
    const Vector neck{0, -14, -2};
    // Made from the position of the neck alone, the place has lost any earlier turn, so a new look
    // replaces the last one. The way back up then follows the new turn.
    head = Place(head.out(neck)).at({}, turn).at(-neck);
}

void Bones::step(Side side, const Place& foot) {
    Leg& moved = leg(side);
    const Vector wanted = foot.out({0, kAnkle, 0});
    Vector ankle = wanted;
    moved.knee = joint(moved.hip, ankle, frame.bone, frame.bone, foot.front());
    moved.foot = foot.at(foot.wayIn(ankle - wanted));
}

void Bones::turnChest(const Turn& turn) {
    // The back bends a little above the belt.
    const Vector belt{0, 12, 0};
    // This place has no turn of its own, while the one after it includes that of the hips. So turn
    // the chest before moveTo() turns the whole figure.
    const Place before(hips.out(belt));
    const Place after = hips.at(belt, turn);
    const auto moved = [&](const Vector& at) { return after.out(before.in(at)); };
    const auto turned = [&](const Place& place) { return after.around(place.from(before)); };
    chest = turned(chest);
    head = turned(head);
    // Joints and hand move as one rigid piece, so the bones keep their lengths and nothing has to
    // be solved again.
    for (Arm& arm : arms) arm = {moved(arm.shoulder), moved(arm.elbow), turned(arm.hand), arm.grasp};
}

void Bones::moveTo(const Place& place) {
    hips = place.around(hips);
    chest = place.around(chest);
    head = place.around(head);
    for (Arm& arm : arms) arm = {place.out(arm.shoulder), place.out(arm.elbow), place.around(arm.hand), arm.grasp};
    for (Leg& leg : legs) leg = {place.out(leg.hip), place.out(leg.knee), place.around(leg.foot)};
}

}  // namespace sculpture
