/*
 * Paints one rider on his horse. The rider's number picks a hero's looks or one of a few soldiers'
 * faces, his pace then sets pose, turn and gait, and the finished warrior is sculpted and painted.
 * Looks hold pointers to the rider's cloth, which must live until the painting is done.
 */
#include "sandbox/painter/battle/Steeds.h"

#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Warrior.h"

using namespace ink;

namespace steed {

namespace {

Looks soldier(const Rider& who) {
    struct Face {
        const Ink& hair;
        Looks::Hair cut;
        Looks::Beard beard;
    };
    using enum Looks::Hair;
    using enum Looks::Beard;
    constexpr std::array kFaces{Face{kChestnut, Long, Shaven}, Face{kCoal, Short, Full}, Face{kGold, Short, Moustache}};
    // Wraps round, so neighbour 4 gets the second face.
    const Face& face = kFaces[static_cast<size_t>(who.neighbour) % kFaces.size()];
    Looks looks;
    looks.plume = &who.cloth;
    looks.headgear = Looks::Headgear::Helmet;
    looks.gear = &kSteel;
    looks.hair = face.cut;
    looks.beard = face.beard;
    // The face only refers to its ink, so this points to the ink itself and not into the local
    // array.
    looks.hairInk = &face.hair;
    return looks;
}

}  // namespace

void ride(Brush& brush, const Rider& who, const sculpture::Light& light) {
    Looks looks = who.hero != 0 ? people::looksOfHero(who.hero) : soldier(who);
    looks.cloth = &who.cloth;
    // A hero keeps a cape of his own; whoever has none gets one of the rider's cloth.
    if (looks.cape == nullptr) looks.cape = &who.cloth;
    looks.spell = nullptr;
    looks.hold = Looks::Hold::Upright;
    sculpture::Warrior warrior{.looks = looks,
                               .calling = who.hero != 0 ? sculpture::Calling::Hero : sculpture::Calling::Lancer,
                               .pose = who.tool == Rider::Banner ? people::Pose::Banner : people::Pose::Stands,
                               .way = (who.hero + who.neighbour) % 3};
    using enum sculpture::Horse::Gait;
    // These paces replace the pose chosen by the tool, and so does a charge. A banner is held up
    // only by those who stand or gallop.
    if (who.pace == Rider::Pace::Rears || who.pace == Rider::Pace::Walks || who.pace == Rider::Pace::Steps) {
        warrior.pose = people::Pose::Cheers;
        warrior.looks.mood = Looks::Mood::Laugh;
        warrior.aside = 48;
        warrior.gait = who.pace == Rider::Pace::Rears ? Rears : who.pace == Rider::Pace::Walks ? Walks : Steps;
    } else if (who.pace == Rider::Pace::Charges) {
        warrior.pose = people::Pose::Strikes;
        warrior.aside = 66;
        // No hero charges at a walk.
        warrior.way = 0;
        warrior.gait = Leaps;
    } else if (who.pace == Rider::Pace::Gallops) {
        warrior.aside = 30;
        warrior.gait = Leaps;
    }
    sculpture::Sculpture sculpture(light);
    sculpture::warrior(sculpture, warrior);
    // The contact comes first, beneath the figure, and needs the same anchor and scale.
    sculpture.paintContact(brush, {46, 99}, 0.46f);
    sculpture.paint(brush, {46, 99}, 0.46f);
}

}  // namespace steed
