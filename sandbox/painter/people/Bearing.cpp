/*
 * Adapts the looks of a hero to a mood or to what he is doing, and leaves the rest of him as it
 * was. Both public functions take the looks by value, so the caller's stay unchanged, and a helper
 * overwrites fields in that copy. The order matters where a helper reads a field that tells how to
 * set another one.
 */
#include "sandbox/painter/people/Bearing.h"

#include "sandbox/painter/Rows.h"

#include <algorithm>
#include <array>

namespace people {

namespace {

using namespace traits;

template <size_t N>
bool isOneOf(Looks::Tool tool, const std::array<Looks::Tool, N>& tools) {
    return std::ranges::find(tools, tool) != tools.end();
}

/// How a weapon is lifted up: a long one stays beside the head, which it would seem to pierce.
Looks::Hold lift(Looks::Tool weapon) {
    return weapon == Axe ? Raised : Brandished;
}

void threaten(Looks& looks) {
    looks.mood = Looks::Mood::Fierce;
    looks.gaze = Right;
    looks.pose = Watching;
    looks.nod = 4;
    looks.tilt = 4;
    // The axe is raised, while sword, spear and shield are brandished. Whoever has something else,
    // such as a book, stretches his hand forward.
    looks.hold = isOneOf(looks.tool, std::array{Sword, Axe, Spear, Shield}) ? lift(looks.tool) : Forward;
}

void despair(Looks& looks) {
    looks.mood = Looks::Mood::Beaten;
    looks.pose = Aside;
    looks.nod = 11;
    // The gaze stays as it was, and the tilt takes its sign from it.
    looks.tilt = looks.gaze == Right ? 7 : -7;
    looks.hold = Lowered;
    looks.gesture = Looks::Gesture::Rests;
    looks.spell = nullptr;
}

void triumph(Looks& looks) {
    looks.mood = Looks::Mood::Laugh;
    looks.pose = Watching;
    looks.nod = -6;
    looks.gesture = Looks::Gesture::OnHip;
    looks.spell = nullptr;
    // He looks past the arm that holds up what he has won with.
    looks.gaze = looks.isTurnedRound() ? Right : Left;
    looks.tilt = looks.isTurnedRound() ? 5 : -5;
    // The other way round than in threaten: here the list names what isn't lifted like a weapon,
    // and a tool that is missing from it is brandished.
    looks.hold = isOneOf(looks.tool, std::array{Bow, Book, Potion, Falcon, Sun, Unarmed}) ? Upright : lift(looks.tool);
}

/// The star that he reached for has gone.
void sigh(Looks& looks) {
    looks.tool = Unarmed;
    looks.pose = Aside;
    looks.mood = Worried;
    looks.spell = nullptr;
    looks.nod = 10;
    looks.tilt = 6;
    looks.scene = Heavens;
}

void tell(Looks& looks) {
    // Reads the hero's own mood, which inDeed hasn't touched: a firm or fierce one speaks, the
    // others smile.
    looks.mood = looks.mood == Firm || looks.mood == Fierce ? Speaking : Smile;
    looks.pose = Aside;
    looks.tool = Unarmed;
    looks.nod = 2;
    looks.tilt = -3;
    looks.scene = Campfire;
    looks.spell = nullptr;
}

void learn(Looks& looks) {
    looks.mood = Calm;
    looks.tool = Unarmed;
    looks.nod = 8;
    looks.tilt = -7;
    looks.spell = nullptr;
}

}  // namespace

Looks inSpirit(Looks looks, Spirit spirit) {
    switch (spirit) {
        case Spirit::Calm:
            break;
        case Spirit::Fierce:
            threaten(looks);
            break;
        case Spirit::Beaten:
            despair(looks);
            break;
        case Spirit::Stern:
            looks.mood = Looks::Mood::Firm;
            looks.nod = 7;
            looks.hold = Across;
            break;
        case Spirit::Triumphant:
            triumph(looks);
            break;
    }
    return looks;
}

Looks inDeed(Looks looks, Deed deed) {
    // Set before the return below, so it holds for one who merely looks on, too.
    looks.isSheltered = true;
    if (deed == Deed::LooksOn) return looks;
    looks.gaze = Left;
    looks.hand = Main;
    // A start for the three changes, which run afterwards and may replace it: tell and sigh turn
    // him aside, learn keeps him watching.
    looks.pose = Watching;
    looks.gesture = Looks::Gesture::Rests;
    using Change = void (*)(Looks&);
    /// In the order of the deeds, after the first one.
    constexpr std::array<Change, 3> kChanges{learn, tell, sigh};
    // Learns belongs to the first row, so a new deed needs its row at the same place as in the
    // enumeration.
    rowFor(kChanges, deed, Deed::Learns)(looks);
    return looks;
}

}  // namespace people
