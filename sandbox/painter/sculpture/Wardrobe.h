#pragma once

#include "sandbox/painter/sculpture/Parts.h"
#include "sandbox/painter/sculpture/Patterns.h"

/// What clothes and armour have in common. Places are those of the chest, or of the hips.
namespace sculpture {

class Print;

/// By how many degrees what lies around somebody is lower at his front.
inline constexpr float kSag = 6;

Stuff clothOf(const Ink& ink);
Stuff leatherOf(const Ink& ink);
Stuff metalOf(const Ink& ink);
/// What edges armour of this metal.
const Ink& edgingOf(const Ink& metal);

/// The body from the neck to the hips, and what he wears there, so much more than he measures himself.
void trunk(Body& body, const Bones& bones, const Looks& looks, float more);

/// Where the neck stands on the chest; its directions are the chest's.
Place collar(const Bones& bones);

/// Between the thighs, and turned as they are on the whole.
Place lap(const Bones& bones);
/// 1 where a thigh hangs straight down from the hips, and 0 where it is raised: cloth lies on it then.
float hanging(const Bones& bones, const Bones::Leg& leg);
/// Whether his hips are so near his feet that a robe hides all that is below them.
bool kneels(const Bones& bones);
/// Hangs over both thighs, down to a share of them, and so much wider than they are.
void skirt(Body& body, const Bones& bones, float share, float wider);
/// Cloth around the neck.
void scarf(Sculpture& sculpture, const Bones& bones, const Stuff& cloth);

void plateArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void scaleArmour(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void jerkin(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void robe(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void apron(Sculpture& sculpture, const Bones& bones, const Looks& looks);
void nightshirt(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// A coat over mail, with his house's animal.
void surcoat(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// A padded coat, buttoned down its front.
void gambeson(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// A coat of cloth that hides small plates, whose rivets show.
void brigandine(Sculpture& sculpture, const Bones& bones, const Looks& looks);
/// Of soldiers in the field: a coat in the colour of their house over armour or leather, with its animal.
void uniform(Sculpture& sculpture, const Bones& bones, const Looks& looks);

/// Where a belt lies around somebody, and half of what it measures there.
struct Waist {
    Waist(const Bones& bones, const Looks& looks);

    Place place;
    float wide;
    float deep;
};
/// Cloth that hangs from the belt between the thighs, with a golden hem.
void flap(Sculpture& sculpture, const Bones& bones, const Stuff& cloth, const Stuff& edging, const Print& print);
/// Around the waist, with its buckle.
void belt(Sculpture& sculpture, const Bones& bones, const Looks& looks, const Stuff& stuff);
/// Plates that lie on both shoulders and follow the arms.
void pauldrons(Sculpture& sculpture, const Bones& bones, const Stuff& stuff, const Stuff& edging, float large);
/// Flat ones, edged with silver, in place of what else he wears there.
void goldenPlates(Sculpture& sculpture, const Bones& bones);
/// A golden star with a red stone, on a ribbon before his chest.
void medal(Sculpture& sculpture, const Bones& bones);
/// Kings wear ermine. Whoever is given a warm fur changes his fur. Below white hair it is dark, or else it would look
/// like a beard, or like a glove at his chin.
const Ink& furOf(const Looks& looks);
/// Around the neck of a warm cloak.
void furCollar(Sculpture& sculpture, const Bones& bones, const Ink& ink);
/// Tufts over shoulders and collar.
void fur(Sculpture& sculpture, const Bones& bones, const Ink& ink);

}  // namespace sculpture
