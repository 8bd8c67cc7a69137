#pragma once

class Brush;
struct Subject;

/// What events, gifts and offers are about: broad scenes with dark shapes in front, a lit middle and a glowing
/// distance. Each is 100 units high, with what matters about (72, 50), and goes on to both sides.
namespace event {

/// An event's whole page: its scene, sky for texts above it, and ground that comes nearer below it, for its prizes.
/// Both are shaded with the row's ink.
void stage(Brush& brush, const Subject& subject);
/// The same, but its ground lies in the light down to the foot of what stands on it.
void brightStage(Brush& brush, const Subject& subject);
/// The same from further away: all of it ends above a row of prizes.
void farStage(Brush& brush, const Subject& subject);
/// The same with more room for prizes.
void lowStage(Brush& brush, const Subject& subject);
/// What matters is above a long list.
void listStage(Brush& brush, const Subject& subject);
/// A scene as high as 600 pixels, whose ground goes on below it for texts.
void nearStage(Brush& brush, const Subject& subject);
/// A part of such a scene alone, whose picture begins at the same height and has the same middle.
void onNearStage(Brush& brush, const Subject& subject);
/// With little room below a large scene.
void highStage(Brush& brush, const Subject& subject);
/// With room for a row of things above the scene, and for another one below it.
void middleStage(Brush& brush, const Subject& subject);
/// The same without room for texts above it, in the dusk: many small things lie on it.
void deepStage(Brush& brush, const Subject& subject);
/// The scene alone.
void wholeStage(Brush& brush, const Subject& subject);
/// The same below a valance.
void festiveStage(Brush& brush, const Subject& subject);
/// A scene that fills the upper half of a board, with a strip for a text on top.
void backdropOfBoard(Brush& brush, const Subject& subject);
/// As an entry of a list: the scene on the right comes out of the dark, where texts stand.
void poster(Brush& brush, const Subject& subject);
/// Its middle alone, in a frame.
void glimpse(Brush& brush, const Subject& subject);
/// Who offers to take diamonds: he looks over the edge of a box, between what they buy. Without a ground.
void seller(Brush& brush, const Subject& subject);
/// Diamonds for sale, without a ground: the higher the number, the more of them.
void diamonds(Brush& brush, const Subject& subject);
/// What something for sale stands on, lit on the right, with room for texts on the left.
void counter(Brush& brush, const Subject& subject);
void wish(Brush& brush, const Subject& subject);
/// A cave full of diamonds, with room for their casket on the right and for texts on the left.
void treasury(Brush& brush, const Subject& subject);
/// A part of a long shelf, lit for one thing.
void treasuryShelf(Brush& brush, const Subject& subject);
/// One of many in a wall: of wood where it is shut, of stone where nothing is left behind it, of gold where light
/// falls through it.
void dayDoor(Brush& brush, const Subject& subject);
/// Pillars lead to the place of a throne; below it lies the dark, for texts.
void throneHall(Brush& brush, const Subject& subject);
/// What stands there, between banners.
void throne(Brush& brush, const Subject& subject);

/// The mammoth in the snow before the hunters' torches.
void hunt(Brush& brush);
// What it is made of, from the back.
void huntersCamp(Brush& brush);
void mammoth(Brush& brush);
/// The same when it has seen us.
void angryMammoth(Brush& brush);
void hunters(Brush& brush);
/// It blows it into our eyes: a cloud in 100 by 100 units.
void blownSnow(Brush& brush);
/// Its ground.
void snowyNight(Brush& brush);
/// Three lords before a great wonder.
void contest(Brush& brush);
/// Warriors on a ridge at dusk, with one of them in front.
void horde(Brush& brush);
/// The same without him.
void invaders(Brush& brush);
/// Ripe fields, and those who bring in what has grown there.
void harvest(Brush& brush);
/// A shining chest on a heap of gold.
void hoard(Brush& brush);
/// A great diamond below a lamp, in a shop full of treasures.
void jeweller(Brush& brush);
/// A hall with light where a great prize will stand.
void limelight(Brush& brush);
/// Below the roof of a merchant's tent.
void tent(Brush& brush);
/// A wall below the evening sky, with room for many doors.
void houseFront(Brush& brush);
/// Presents, one of them large.
void present(Brush& brush);
/// A shining chest of diamonds in a cave.
void gemCave(Brush& brush);
void emptyGemCave(Brush& brush);
/// Rays of light in a hall, for a chest that stands before them.
void chestHall(Brush& brush);
/// Three chests, one finer than the other.
void threeChests(Brush& brush);
/// The first three of a contest, under confetti.
void winners(Brush& brush);
/// The crown's own castle in golden light.
void palace(Brush& brush);
/// Where it keeps its gold.
void royalTreasury(Brush& brush);
/// The market after sunset.
void bazaar(Brush& brush);
/// A merchant's ship comes in.
void harbour(Brush& brush);
/// Heroes of old between banners.
void hallOfHeroes(Brush& brush);
/// One of them alone, larger.
void greatestHero(Brush& brush);
/// A hero among falling stars.
void fallingStars(Brush& brush);
/// The best three stand on top of it, each where his column of a ranking begins.
void towerTop(Brush& brush);
/// The same, with the cup that nobody has won yet.
void towerPrize(Brush& brush);
/// What a lord has won, on pedestals.
void trophyHall(Brush& brush);
/// Where scholars look at the stars and try things out.
void study(Brush& brush);
/// Soldiers practise behind a fence.
void trainingYard(Brush& brush);
/// A present at each bend of the road home.
void giftRoad(Brush& brush);
/// A merchant shows his rarest chests.
void tentOfTreasures(Brush& brush);
/// The whole town welcomes somebody at its gate.
void homecoming(Brush& brush);
/// Lanterns over the plaza, and people below them.
void feast(Brush& brush);
void lanterns(Brush& brush);
/// Merchants on their way through the sands.
void caravan(Brush& brush);
/// A household on its way into an unknown valley at dawn; it has the upper two thirds.
void newLand(Brush& brush);
/// The one in the middle of the town, which grants wishes.
void fountain(Brush& brush);
/// A castle above the clouds.
void peak(Brush& brush);
/// A lord or a lady whom the people cheer.
void crowned(Brush& brush, bool woman, int house);
/// The full moon over a lake.
void moonlight(Brush& brush);
/// Morning before the town's gate.
void daybreak(Brush& brush);
/// A great present waits at sunrise.
void morningGift(Brush& brush);
/// The same without it.
void giftMorning(Brush& brush);
/// Friends around a fire.
void fireside(Brush& brush);

}  // namespace event
