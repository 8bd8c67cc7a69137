#pragma once

#include <array>

#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/sculpture/Sculpture.h"

/// What somebody is put together from. All who are seen anywhere have the same parts: on a portrait, in a town and in
/// the field. They are 160 high.
namespace sculpture {

/// As we see them.
enum class Side : uint8_t { Left, Right };
inline constexpr std::array kSides{Side::Left, Side::Right};
/// -1 on our left, and 1 on our right.
constexpr float sign(Side side) {
    return side == Side::Left ? -1.0f : 1.0f;
}

/// How much of somebody is seen: without legs he ends at his hips.
enum class Extent : uint8_t { Half, Whole };

/// How somebody is built, by his sex and his build: half of what he measures there. Who is seen from head to foot is
/// smaller on his picture, and most of all who is far away: what tells most about him is larger than in life.
struct Frame {
    Frame(const Person& person, Extent extent);

    /// From joint to joint.
    float shoulders;
    float chest;
    float waist;
    float hips;
    float neck;
    float arm;
    float leg;
    float hand;
    /// How much larger than in life his head is, the eyes and the mouth in it, and his boots.
    float head = 1.2f;
    float features = 1;
    float boot = 1;
    /// How long his thighs and his shins are.
    float bone = 36;
    /// How large the things are that he holds.
    float gear = 1;

    /// From the ground to his hips.
    float high() const;

private:
    void showWhole();
    void showAfar(const Person& person);
};

/// What a hand does: it hangs or rests somewhere, holds something, is flat and open, or points with its forefinger.
enum class Grasp : uint8_t { Loose, Fist, Open, Pointing };

/// Where his joints are. The ground is at height 0, below his middle.
struct Bones {
    struct Arm {
        Vector shoulder;
        Vector elbow;
        /// In the middle of his fist. Upwards is where the thumb is, along what he holds; its front is where his
        /// knuckles point to, away from the wrist.
        Place hand;
        Grasp grasp = Grasp::Loose;
    };
    struct Leg {
        Vector hip;
        Vector knee;
        /// Below the ankle, on the ground; its front is where the toes point to.
        Place foot;
    };

    /// He stands there with hanging arms.
    explicit Bones(const Person& person, Extent extent = Extent::Whole);

    Arm& arm(Side side) { return arms[static_cast<size_t>(side)]; }
    const Arm& arm(Side side) const { return arms[static_cast<size_t>(side)]; }
    Leg& leg(Side side) { return legs[static_cast<size_t>(side)]; }
    const Leg& leg(Side side) const { return legs[static_cast<size_t>(side)]; }
    /// Leads a hand somewhere; the elbow points as told, as far as the arm allows. A hand too far away comes nearer.
    void reach(Side side, const Place& hand, const Vector& elbow, Grasp grasp = Grasp::Fist);
    /// The same by where the thumb points to; the knuckles point away from the shoulder.
    void lead(Side side, const Vector& hand, const Vector& thumb, const Vector& elbow, Grasp grasp = Grasp::Fist);
    /// Turns the head alone, wherever the chest is turned.
    void look(const Turn& turn);
    /// Puts a foot somewhere; the knee points to the foot's front.
    void step(Side side, const Place& foot);
    /// Turns all above the belt.
    void turnChest(const Turn& turn);
    /// Takes all of him to another place, which is where the ground below him will be.
    void moveTo(const Place& place);

    Frame frame;
    /// In the middle between the hips' joints.
    Place hips;
    /// In the middle between the shoulders' joints.
    Place chest;
    /// Between the ears.
    Place head;
    std::array<Arm, 2> arms;
    std::array<Leg, 2> legs;
};

/// How a hero stands: as his tool, his hold, his gesture, his nod and his tilt tell.
Bones poseOf(const Looks& looks, Extent extent = Extent::Half);

/// Where a place of his head is, whose numbers are those of a plain one: he has his own size and shape.
Vector onHead(const Bones& bones, const Looks& looks, const Vector& at);

/// Face and neck. A head is 23 high.
void head(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void hair(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void beard(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void headgear(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// From the collar to the hips, as he is dressed and armoured, with what lies on his shoulders.
void torso(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// Blown to our left by the wind.
void cape(Sculpture& sculpture, const Bones& bones, const Ink& cloth);
/// Legs with what covers them, and shoes.
void legs(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// Sleeve or armour from the shoulder to the wrist, and the hand.
void arm(Sculpture& sculpture, const Bones& bones, const Looks& looks, Side side);
/// What he holds, in the hand that his pose gave it to.
void tool(Sculpture& sculpture, const Bones& bones, const Looks& looks);

/// Light that dances above his open hand, and what of it falls on him.
void spell(Sculpture& sculpture, const Bones& bones, const Looks& looks);
Lamp spellLight(const Bones& bones, const Looks& looks);

/// All of somebody who stands so.
void somebody(Sculpture& sculpture, const Bones& bones, const Looks& looks, Extent extent);

}  // namespace sculpture
