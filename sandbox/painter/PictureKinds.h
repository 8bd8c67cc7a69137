#pragma once

#include <string_view>

#include "sandbox/painter/Surfaces.h"

class Brush;
struct PictureRow;

/// One picture that is to be painted: its row in the table and what its name tells besides.
struct Subject {
    const PictureRow& row;
    /// The last number in the name, 0 without one.
    int number = 0;
    /// How a button is held: told by the last letter of its name where the pattern leaves that open.
    surface::Press press = surface::Press::Up;
    /// Without its folder and what tells the kind of file.
    std::string_view name = {};
};

/// What pictures can be. Ink, sign and word come from the table.
namespace kind {

/// The row's ink, or this one where it names none.
const Ink& inkOf(const Subject& subject, const Ink& otherwise);

// Windows and what lies in them.
/// With room for a medal above it.
void crestedWindow(Brush& brush, const Subject& subject);
void panel(Brush& brush, const Subject& subject);
/// A panel on which a town far away is seen, quiet enough for texts.
void page(Brush& brush, const Subject& subject);
void topBorder(Brush& brush, const Subject& subject);
/// Goes on in all directions.
void sideBorder(Brush& brush, const Subject& subject);
void bottomBorder(Brush& brush, const Subject& subject);
void row(Brush& brush, const Subject& subject);
void divider(Brush& brush, const Subject& subject);
void bubble(Brush& brush, const Subject& subject);
void plate(Brush& brush, const Subject& subject);
void namedPlate(Brush& brush, const Subject& subject);
void ribbon(Brush& brush, const Subject& subject);
void stamp(Brush& brush, const Subject& subject);
/// A sign before a shadow; both grow from picture to picture until the sixth.
void nearing(Brush& brush, const Subject& subject);
void digits(Brush& brush, const Subject& subject);

// What is pressed and moved.
void button(Brush& brush, const Subject& subject);
/// It stands in a corner of the screen, and keeps away from the edges by itself.
void cornerButton(Brush& brush, const Subject& subject);
void roundButton(Brush& brush, const Subject& subject);
void tab(Brush& brush, const Subject& subject);
void chosenTab(Brush& brush, const Subject& subject);
void box(Brush& brush, const Subject& subject);
/// A gold ring; what is chosen has a dot of the row's ink in it.
void dotInRing(Brush& brush, const Subject& subject);
void groove(Brush& brush, const Subject& subject);
void bar(Brush& brush, const Subject& subject);

// What shows a thing.
/// The sign alone; an ink dulls it.
void icon(Brush& brush, const Subject& subject);
void onTile(Brush& brush, const Subject& subject);
/// The sign, bigger and smaller from picture to picture.
void moving(Brush& brush, const Subject& subject);
void badge(Brush& brush, const Subject& subject);
void gemNumber(Brush& brush, const Subject& subject);
/// Gold, silver and bronze for the first three.
void rankMedal(Brush& brush, const Subject& subject);
void slot(Brush& brush, const Subject& subject);
void frame(Brush& brush, const Subject& subject);
/// A frame whose metal tells the quality of the number.
void qualityFrame(Brush& brush, const Subject& subject);
/// A bright disc in its colour, for a piece to be shown on.
void qualityDisc(Brush& brush, const Subject& subject);
// What there is many of: tables tell what a number shows.
void goods(Brush& brush, const Subject& subject);
/// Without a ground.
void bareGoods(Brush& brush, const Subject& subject);
/// Their ground alone.
void emptyTile(Brush& brush, const Subject& subject);
void technology(Brush& brush, const Subject& subject);
void skill(Brush& brush, const Subject& subject);
/// Without a tile, for a stage.
void bareSkill(Brush& brush, const Subject& subject);
void gear(Brush& brush, const Subject& subject);
void bareGear(Brush& brush, const Subject& subject);

// People.
void portrait(Brush& brush, const Subject& subject);
void man(Brush& brush, const Subject& subject);
void woman(Brush& brush, const Subject& subject);
/// Those that a new player chooses from: number 1 is the chosen one, the others lie in the shade.
void lord(Brush& brush, const Subject& subject);
void lady(Brush& brush, const Subject& subject);
/// His house's cloth with its animal, and room for its name below.
void tabOfHouse(Brush& brush, const Subject& subject);
/// The game's name, as titles show it.
void titleWord(Brush& brush, const Subject& subject);
/// The same below the arms of the three houses.
void titleArms(Brush& brush, const Subject& subject);
void soldier(Brush& brush, const Subject& subject);
void pigeon(Brush& brush, const Subject& subject);

// Light.
void rays(Brush& brush, const Subject& subject);
/// Where something that can't get any better is shown: curtains, a beam of light, and steps with a carpet.
void stage(Brush& brush, const Subject& subject);
/// One picture of a burst that grows with the number.
void burst(Brush& brush, const Subject& subject);
/// Stars that twinkle around what is there, which stays free.
void glimmer(Brush& brush, const Subject& subject);
/// Puffs and sparks that rise from picture to picture, twelve in all.
void smoke(Brush& brush, const Subject& subject);
void sparks(Brush& brush, const Subject& subject);
void halo(Brush& brush, const Subject& subject);
/// Around a frame, whose inside stays free.
void glowOutwards(Brush& brush, const Subject& subject);
/// The same, which reaches so far; the number tells one picture from the next.
void glowAround(Brush& brush, const Ink& ink, float reach, int number);
/// Shines to both sides.
void lightFrame(Brush& brush, const Subject& subject);
void magicCircle(Brush& brush, const Subject& subject);
void dome(Brush& brush, const Subject& subject);
void veil(Brush& brush, const Subject& subject);
void nothing(Brush& brush, const Subject& subject);

// Battles. What moves is a series.
/// Rises where somebody has come to stand.
void dust(Brush& brush, const Subject& subject);
/// Two blows that meet.
void clash(Brush& brush, const Subject& subject);
/// The broken shield that is left of somebody, done by the sixth picture.
void fallen(Brush& brush, const Subject& subject);
/// A ribbon for words, open from the sixth picture on.
void unrolling(Brush& brush, const Subject& subject);
/// Flames between the roofs of a town that lies below, twenty pictures that go round.
void burningTown(Brush& brush, const Subject& subject);
/// The same on the pointed roof of a turret, whose eaves are 35 units wide and lie 16 above the picture's foot.
void burningRoof(Brush& brush, const Subject& subject);
/// Where attackers and defenders stand, calm in their upper halves.
void camp(Brush& brush, const Subject& subject);
void rampart(Brush& brush, const Subject& subject);
void wilds(Brush& brush, const Subject& subject);
/// The flags of the wilds alone, where they stand there.
void wildFlags(Brush& brush, const Subject& subject);
/// The field alone, with its picture's foot before our own feet.
void outlook(Brush& brush, const Subject& subject);
/// For a leader and his numbers, in the ink of his side.
void sideBoard(Brush& brush, const Subject& subject);
/// A standard in the wind, in the ink of its side.
void banner(Brush& brush, const Subject& subject);
/// For the number of an army, in the colours of its house.
void houseCount(Brush& brush, const Subject& subject);
/// A broad band in the colours of a side, torn by speed towards the right, behind a hero who strikes.
void onslaught(Brush& brush, const Subject& subject);
/// What stands and lies nearest to us on a field, before all soldiers.
void foreground(Brush& brush, const Subject& subject);
// Shots, to the right.
/// Its head is in a shield.
void stuckArrow(Brush& brush, const Subject& subject);
void arrowInFlight(Brush& brush, const Subject& subject);
void stoneInFlight(Brush& brush, const Subject& subject);

/// A landscape, as large as the picture.
void scene(Brush& brush, const Subject& subject);
/// What is 100 by 100 units large fills the picture as it is, without an edge or a light of its own.
void whole(Brush& brush, const Subject& subject);
/// The land of a chapter of the copies by its number, and what stands for it on their map.
void chapterGround(Brush& brush, const Subject& subject);
void chapterSign(Brush& brush, const Subject& subject);
void chapterAhead(Brush& brush, const Subject& subject);
void chapterStop(Brush& brush, const Subject& subject);

// What lies on the city and the map: dark and slim, only signs have colours.
void quietButton(Brush& brush, const Subject& subject);
/// Grows out of the screen's left edge.
void edgeTab(Brush& brush, const Subject& subject);
/// A strip for what is said, with its sign at the end.
void speechStrip(Brush& brush, const Subject& subject);
/// Calls to the button in it: four pictures that pulse.
void callingRing(Brush& brush, const Subject& subject);

// The bars around the city.
void cityTop(Brush& brush, const Subject& subject);
void cityTopFrame(Brush& brush, const Subject& subject);
void experienceRing(Brush& brush, const Subject& subject);
void cityBottom(Brush& brush, const Subject& subject);
/// A dark hollow for a number or a name.
void hollow(Brush& brush, const Subject& subject);
void resources(Brush& brush, const Subject& subject);

}  // namespace kind
