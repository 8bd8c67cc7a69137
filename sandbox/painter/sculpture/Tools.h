#pragma once

#include "sandbox/painter/sculpture/Parts.h"

/// What hands hold.
namespace sculpture {

/// Somebody who holds a tool, and where it is. Its place is that of his fist: upwards is where its head is, and an edge
/// or an arrow points to its front.
struct Holder {
    const Bones& bones;
    const Looks& looks;
    Side side;
    Place grip;

    Side otherSide() const { return side == Side::Left ? Side::Right : Side::Left; }
};

/// On an open hand, so far above its palm, and between both.
Vector onPalm(const Bones& bones, Side side, float high);
Vector betweenHands(const Bones& bones);

void sword(Sculpture& sculpture, const Holder& holder);
void spear(Sculpture& sculpture, const Holder& holder);
void axe(Sculpture& sculpture, const Holder& holder);
void hammer(Sculpture& sculpture, const Holder& holder);
/// With a stone that glows.
void staff(Sculpture& sculpture, const Holder& holder);
/// Its string follows the other hand where that one draws it. The quiver is on his back.
void bow(Sculpture& sculpture, const Holder& holder);
/// On the other arm; the hand holds a spear.
void shield(Sculpture& sculpture, const Holder& holder);
/// The wind blows it to our left.
void banner(Sculpture& sculpture, const Holder& holder);
/// Open in his hand.
void book(Sculpture& sculpture, const Holder& holder);
/// The same where its spine is; its pages look upwards.
void openBook(Sculpture& sculpture, const Place& place);
void potion(Sculpture& sculpture, const Holder& holder);
void falcon(Sculpture& sculpture, const Holder& holder);
/// A small sun between both hands.
void sun(Sculpture& sculpture, const Holder& holder);

/// What burns is painted above it.
void torch(Sculpture& sculpture, const Holder& holder);

/// A goose's, with its point down.
void quill(Sculpture& sculpture, const Holder& holder);

/// A foaming one, held up to somebody.
void mug(Sculpture& sculpture, const Holder& holder);
/// The same with its handle, by its middle; 17 high, with foam above it.
void standingMug(Sculpture& sculpture, const Place& place);

/// Wood, wound with leather where it is held.
void shaft(Sculpture& sculpture, const Place& grip, float from, float to, float radius);

}  // namespace sculpture
