#pragma once

#include <cstdint>

class Brush;
struct Ink;
struct Looks;

/// Lords, heroes, soldiers and those who pass by.
namespace people {

/// How a hero looks, by the number of his picture; those without one of their own look like the stranger. What is
/// before the number's five digits tells whom he rides for, as it does for flags; others wear what they like.
inline constexpr int kInLivery = 100'000;
/// Before that stands what he has been given for his deeds. What he wears is in the thousands, and where that has no
/// more room, among the greatest digits.
inline constexpr int kWithHonour = 10'000'000;
Looks looksOfHero(int picture);
/// Of the player himself: whoever holds up the banner of a house, before he has chosen it, wears the crown then.
Looks looksOfRuler(bool woman, const Ink& house);
/// As long as nobody knows who he is.
Looks looksOfCommander();
/// Of who gives him advice, and of who holds up the banner of a house.
const Looks& looksOfAdviser();
const Looks& looksOfBannerman(bool woman, const Ink& house);
/// One of them isn't human.
bool isDragon(int picture);
/// Another one is too large for any horse.
bool isGiant(int picture);
/// A hero before the dusk, by the number of his picture.
void portrait(Brush& brush, int picture);
/// What somebody does while something is told about him.
enum class Deed : uint8_t { LooksOn, Learns, Tells, Sighs };
/// He looks in from the right; the other side and the foot lie in the dark, as far as he needs no room there.
void aside(Brush& brush, int picture, Deed deed);
/// His face in a crystal, in 100 by 100 units.
void soulOf(Brush& brush, int picture);
/// One of the soldiers who serve this lord, with empty hands.
Looks looksOfFollower(const Looks& lord, int neighbour);
/// The youngest of the player's men, in the colour of his house. He will grow into his helmet.
Looks looksOfDrummer(const Ink& house);
/// The same with his drum, in 100 by 100 units. His sticks come down in turns.
void drummer(Brush& brush, const Ink& house, bool strikesLeft);
/// The player himself, in his throne hall.
void lord(Brush& brush);
void lady(Brush& brush);
/// The same on the upper bar, whose plate lies below his chin.
void ruler(Brush& brush, bool woman);
/// Another lord, before the dusk.
void framedLord(Brush& brush, const Looks& looks);
/// How somebody feels about what he says.
enum class Temper : uint8_t { Calm, Glad, Worried, Stern, Surprised, Proud };
/// The player alone, as he stands before a scene that he can't change.
void commander(Brush& brush);
/// The player as he shows himself to his people, with his sword in his hand.
void sovereign(Brush& brush, bool woman, const Ink& house);
/// A hero alone, by the number of his picture.
void leader(Brush& brush, int picture);
/// How a hero stands before a battle, in it, when it is lost, when he has heard of it, and when it is won.
enum class Spirit : uint8_t { Calm, Fierce, Beaten, Stern, Triumphant };
/// A hero where his story plays, with much of the place on both sides of him.
void wide(Brush& brush, int picture, Spirit spirit);
/// A hero who lifts up what he fights with, cut out; the foot of the picture is free.
void poster(Brush& brush, int picture);
/// Only the place, before he has come.
void doorstep(Brush& brush, int picture);
/// What flies about as he comes, in 100 by 100 units.
void splinter(Brush& brush, int picture);
/// A hero from head to foot, cut out, where his greatest day is celebrated.
void statue(Brush& brush, int picture);
/// His golden image on a plinth of marble, as his town has set it up.
void monument(Brush& brush, int picture);
/// The same as he stands among his men.
void captain(Brush& brush, int picture);
/// A hero as he stands beside others, whom no cloak hides: 100 units wide and 130 high.
void hero(Brush& brush, int picture, Spirit spirit = Spirit::Calm);
/// The same in the hands of his foes, without a weapon, and ashamed: bound, or below what came down on him. Whoever was
/// woken for it gives up.
void captive(Brush& brush, int picture, bool isBuried = false);
/// A hero who hears or tells a story among friends, without his tool: 100 units wide and 130 high.
void guest(Brush& brush, int picture, bool looksRight);
/// A hero with empty hands, who looks us in the eyes: 100 units wide and 130 high.
void face(Brush& brush, int picture, Spirit spirit);
/// Whoever sits in the middle of a table speaks, and the others look at him.
enum class Seat : uint8_t { Left, Middle, Right };
/// A hero who waits in the tavern, cut out, down to his hips.
void recruit(Brush& brush, int picture, Seat seat);
/// The same, who drinks to somebody.
void toast(Brush& brush, int picture, Seat seat);
/// Whoever leads a house holds up a pole that reaches far above him, with or without his crown.
void bannerman(Brush& brush, bool woman, const Ink& house, bool isCrowned);
/// The adviser, cut out, without a ground.
void merisse(Brush& brush, Temper temper);
/// No two neighbours are alike: so much more is a soldier's number for each one after the first.
inline constexpr int kNeighbour = 1'000'000;
/// A soldier with the weapon of his kind.
void soldier(Brush& brush, int number);
/// What somebody in the field does. He draws back for a blow, strikes it, parries one or reels from it, crosses his
/// weapon with his foe's, smites him from above, stoops to him who is too small for that, blocks it on one knee,
/// flinches behind what he holds, or strikes his foe's weapon out of his hand. He trembles before who is stronger or
/// laughs at who is weaker, sits where he was beaten, rests on a log, runs, tumbles with his legs in the air, lies on
/// his back, and helps somebody up; Banner and Torch tell what he holds up instead of a weapon, and Horn what he blows.
enum class Pose : uint8_t {
    Stands,
    Swings,
    Strikes,
    Parries,
    Crosses,
    Smites,
    Stoops,
    Blocks,
    Flinches,
    Disarms,
    Reels,
    Cheers,
    Trembles,
    Laughs,
    Sits,
    Rests,
    Banner,
    Torch,
    Horn,
    Runs,
    Tumbles,
    Lies,
    Helps
};
/// The same from the side, on his feet.
void warrior(Brush& brush, int number, Pose pose);
/// The same as he runs, between two leaps.
void strider(Brush& brush, int number);
/// The same as he runs, towards us.
void comer(Brush& brush, int number);
/// A rider who comes towards us: his horse stands, or it is in one of two moments of its gallop.
enum class Stride : uint8_t { Halts, Leaps, Gathers };
void galloper(Brush& brush, int number, Stride stride);
/// The horse of one who has fallen from it, as it bolts; as large as he was on it.
void loneHorse(Brush& brush, int number);
/// What a mage has made of a soldier who wears such a scarf, as large as he was.
void bewitched(Brush& brush, const Ink& scarf, bool hasHorns);
/// One who goes before others with their banner, which reaches above him; as large as a warrior. Engines have none.
void leaderOfMen(Brush& brush, int number);
/// One who blows a horn; as large.
void hornBlower(Brush& brush, int number);
/// All those who stand behind the first ranks, down to the horizon.
void host(Brush& brush, int number);
/// One line of them, far away, up to the picture's edges.
void rank(Brush& brush, int number);
/// One who fights on foot or on a horse, in 100 by 100 units.
void fighter(Brush& brush, int number, Pose pose);
/// A hero whose battle is lost: he sits on the ground like his men, as large as they are.
void beaten(Brush& brush, int picture);
/// One whom a beast has thrown into the air, as large; his limbs are as in a pose.
void thrown(Brush& brush, int number, Pose pose);
/// Somebody of the town, as large; each number is another one.
void neighbour(Brush& brush, int who, Pose pose);
/// How the same look who stand near enough for their faces.
const Looks& looksOfNeighbour(int who);
/// One of three children, who runs along with somebody.
void child(Brush& brush, int who);
// Those who fight for money, in 100 by 100 units.
void hiredAxeman(Brush& brush);
void hiredArcher(Brush& brush);
void hiredRider(Brush& brush);
/// A few men below their banner, seen from afar; the number tells which foot is in front.
void troop(Brush& brush, int number);
/// What they wear and carry of their lord's colour, white as it is before it is dyed.
void troopColours(Brush& brush, int number);
/// Somebody stands before us, as large as those, and waves.
void caller(Brush& brush, const Looks& looks);
void caller(Brush& brush);
/// A guard as large, with his spear beside him: his open hand may stop whoever comes from the right.
void sentry(Brush& brush, bool stops);
/// On the wing, towards the right.
void pigeon(Brush& brush, int number);

}  // namespace people
