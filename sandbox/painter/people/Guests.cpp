#include "sandbox/painter/Brush.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

// Heroes among friends, and at the tavern's table.

namespace people {

using namespace traits;

void guest(Brush& brush, int picture, bool looksRight) {
    Looks looks = looksOfHero(picture);
    looks.tool = Unarmed;
    looks.hand = Main;
    looks.hold = Upright;
    looks.gesture = Looks::Gesture::Rests;
    if (looks.age == Old) {
        // He tells a story. The young laugh about it, and the others have their doubts.
        looks.mood = Speaking;
        looks.gesture = Looks::Gesture::Invites;
    } else if (looks.age == Young) {
        looks.mood = Laugh;
        looks.tool = Mug;
    } else {
        looks.mood = Smirk;
        looks.hold = Folded;
    }
    looks.cape = nullptr;
    looks.gaze = looksRight ? Right : Left;
    looks.pose = Aside;
    looks.tilt = looksRight ? 5 : -5;
    figure::paint(brush, looks);
}

namespace {

/// What is wide or long would reach into a neighbour; who sits in the middle has two of them.
bool hasRoom(Looks::Tool tool, Seat seat) {
    if (tool == Book || tool == Potion || tool == Sun) return true;
    return seat != Seat::Middle && tool != Banner && tool != Axe && tool != Shield;
}

Looks seated(Looks looks, Seat seat) {
    looks.cape = nullptr;
    // The table hides hands that conjure.
    looks.spell = nullptr;
    if (!hasRoom(looks.tool, seat)) {
        looks.tool = Unarmed;
        looks.hold = seat == Seat::Middle ? Upright : Folded;
        looks.hand = Main;
        looks.gesture = Looks::Gesture::OnHeart;
    }
    if (seat == Seat::Middle) {
        looks.mood = Speaking;
        looks.pose = Watching;
        return looks;
    }
    const bool isLeft = seat == Seat::Left;
    looks.gaze = isLeft ? Right : Left;
    looks.pose = Aside;
    looks.tilt = isLeft ? 4 : -4;
    // Nobody fights here.
    if (looks.mood == Fierce) looks.mood = Grin;
    if (looks.gesture != Looks::Gesture::Worries) looks.gesture = Looks::Gesture::Rests;
    // What he carries is between him and the wall.
    looks.hand = isLeft ? Other : Main;
    return looks;
}

void atTable(Brush& brush, const Looks& looks, Seat seat) {
    sculpture::Light light = figure::lightOf(Tavern);
    // The hearth burns on the right of who sits on the left.
    if (seat == Seat::Left) {
        light.towardsSun.x *= -1;
        light.towardsRim.x *= -1;
    }
    // There is room beside him for what he carries.
    const float size = 0.81f * brush.height();
    const Rect place{(brush.width() - size) / 2, 0.04f * size, size, size};
    brush.lit([&] { brush.within(place, [&] { figure::paint(brush, looks, light); }); },
              [&] {
                  brush.box(brush.all())
                      .fillAlong({0, brush.height() * 0.45f}, 0x1c0c1c, {0, brush.height()}, 0x1c0c1c, 0, 0.35f);
              });
}

}  // namespace

void recruit(Brush& brush, int picture, Seat seat) {
    atTable(brush, seated(looksOfHero(picture), seat), seat);
}

void toast(Brush& brush, int picture, Seat seat) {
    Looks looks = seated(looksOfHero(picture), seat);
    looks.tool = Mug;
    looks.hold = Raised;
    looks.hand = seat == Seat::Right ? Other : Main;
    looks.mood = Laugh;
    looks.nod = -5;
    atTable(brush, looks, seat);
}

}  // namespace people
