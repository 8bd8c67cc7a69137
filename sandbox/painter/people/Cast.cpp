/*
 * Finds out how a person looks from the number of his picture, or from the house he belongs to.
 * The number holds several things at once: whoIs takes the hero from it, who is looked up in a
 * table, and the rest tells his livery, his honour and his outfit. These change a copy of his
 * looks in that order, because the honour takes up the livery's colour and the outfit asks for the
 * honour. Inks are kept as pointers, and houses are told apart by address, so an ink that is
 * handed in must outlive the looks.
 */
#include <algorithm>
#include <array>

#include "sandbox/painter/Rows.h"
#include "sandbox/painter/battle/Sides.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace people {

namespace {

using namespace traits;

// The number is the one that whoIs returns, without livery, honour or outfit.
struct Hero {
    int picture;
    Looks looks;
};

// The player wears his own blue, as his soldiers do.
constexpr Ink kRoyal{0x7ab8ff, 0x2456b0, 0x0a1f4c};
// Also the model for looksOfRuler and looksOfCommander, which change a copy: what is altered here
// shows in them unless they overwrite it.
constexpr Looks kLord{{Man, Grown, Smile, Strong, &kFair, Unhurt, Sturdy, Watching, -1, 3},
                      {Short, &kChestnut, Crown, &kGold, Trimmed},
                      {&kRoyal, &kSilver, Plate},
                      {.tool = Sword, .gaze = Right, .scene = Morning, .cape = &kRoyal, .gesture = OnHip}};
constexpr Looks kLady{{Woman, Young, Smile, Strong, &kFair, Freckles, Noble, Watching, 3, -5},
                      {Long, &kRed, Crown},
                      {&kRoyal, &kSilver, Plate},
                      {.tool = Sword, .scene = Morning, .hold = Shouldered, .cape = &kRoyal, .gesture = OnHip}};
constexpr Looks kMerisse{{Woman, Young, Smile, Strong, &kFair, Unhurt, Gentle, Watching},
                         {Braids, &kBlond, Circlet},
                         {&kTurquoise, &kSilver, Robe},
                         {.gaze = Right}};
// Has a number of his own in the table and also stands in for a hero who isn't in it.
constexpr Looks kStranger{{Man, Grown, Smirk, Broad, &kTanned, Patch, Hawk, Watching, 4, 5},
                          {Long, &kGrey, FeatherCap, &kRuby, Moustache},
                          {&kNavy, &kGold, Jerkin},
                          {.tool = Axe, .scene = Tavern, .hold = Shouldered, .gesture = OnHip}};

// Stands in the table under two numbers, so that both show the same man.
constexpr Looks kMorvek{{Man, Grown, Fierce, Broad, &kTanned, Paint, Bear, Watching, 4, 6},
                        {Wild, &kRed, Horns, &kBronze, Flowing},
                        {&kSlate, &kBronze, Scales, Fur},
                        {.tool = Axe, .scene = Ice, .hold = Shouldered, .cape = &kSlate, .gesture = Clenches}};

// Those who hold up the banners of the houses: a lord and a lady each.
constexpr Looks kLordOfAmbrel{{Man, Grown, Smile, Strong, &kFair, Unhurt, Noble, Watching, -4},
                              {Short, &kBlond, Circlet, &kGold, Full},
                              {&kAmbrel, &kSilver, Surcoat},
                              {.tool = Spear, .cape = &kAmbrel}};
constexpr Looks kLadyOfAmbrel{{Woman, Young, Smile, Strong, &kFair, Freckles, Noble, Watching, -4},
                              {Braids, &kBlond, Circlet, &kGold},
                              {&kAmbrel, &kSilver, Surcoat},
                              {.tool = Spear, .cape = &kAmbrel}};
constexpr Looks kLordOfCorvane{{Man, Grown, Smirk, Strong, &kFair, Unhurt, Dashing, Watching, -3},
                               {Short, &kRaven, Wings, &kSilver, Trimmed},
                               {&kCorvane, &kSilver, Plate, Fur},
                               {.tool = Spear, .cape = &kCorvane}};
constexpr Looks kLadyOfCorvane{{Woman, Young, Smirk, Strong, &kFair, Unhurt, Gentle, Watching, -3},
                               {Long, &kRaven, Wings, &kSilver},
                               {&kCorvane, &kSilver, Plate, Fur},
                               {.tool = Spear, .cape = &kCorvane}};
constexpr Looks kLadyOfSidrath{{Woman, Young, Laugh, Strong, &kBlack, Unhurt, Noble, Watching, -3},
                               {Long, &kCoal, Turban, &kCloth},
                               {&kSidrath, &kGold, Scales},
                               {.tool = Spear, .cape = &kSidrath}};
constexpr Looks kLordOfSidrath{{Man, Grown, Laugh, Broad, &kBlack, Unhurt, Bear, Watching, -3},
                               {Bald, &kCoal, Turban, &kCloth, Full},
                               {&kSidrath, &kGold, Scales},
                               {.tool = Spear, .cape = &kSidrath}};

/// As violet as a house, but nobody's animal is on it: whoever wears it serves no lord yet.
constexpr Ink kPlum = kAmbrel;

/// Each hero has looks of his own, which fit his name, his calling and his story.
constexpr Hero kHeroes[] = {
    {11001,
     {{Man, Young, Smile, Strong, &kFair, Unhurt, Dashing, Watching, 2, -5, 1.08f},
      {Swept, &kChestnut},
      {&kPlum, &kSilver, Surcoat},
      {.tool = Sword, .scene = Morning, .hold = Shouldered, .cape = &kPlum, .gesture = OnHip}}},
    {11002,
     {{Woman, Young, Laugh, Strong, &kFair, Freckles, Sturdy, Watching, -3, -4},
      {Braids, &kRed, KettleHat, &kSteel},
      {&kPlum, &kSteel, Scales},
      {.tool = Shield, .gaze = Right, .scene = Bridge, .hand = Other}}},
    {11003,
     {{Man, Grown, Laugh, Slight, &kTanned, Unhurt, Fox, Aside, -4, 8, 0.94f},
      {Short, &kRed, FeatherCap, &kLeaf, Trimmed},
      {&kLeaf, &kBronze, Jerkin},
      {.tool = Bow, .gaze = Right, .scene = Greenwood, .hand = Other, .gesture = Invites}}},
    {11004,
     {{Woman, Old, Smile, Strong, &kFair, Unhurt, Noble, Watching, 2, -4, 1.1f},
      {Bun, &kGrey},
      {&kNavy, &kSilver, Plate},
      {.tool = Spear, .gaze = Right, .scene = Gate, .hold = Across}}},
    {11005,
     {{Man, Grown, Grin, Broad, &kFair, Unhurt, Ox, Watching, -3, 8, 1.12f},
      {Wild, &kBlond, Horns, &kIron, Full},
      {&kWine, &kIron, Scales},
      {.tool = Axe, .scene = Wolves, .hold = Folded}}},
    {11006,
     {{Woman, Old, Grin, Strong, &kTanned, Unhurt, Hawk, Aside, 2, -8},
      {Long, &kGrey, PointedHat, &kAmethyst},
      {&kAmethyst, &kSilver, Robe},
      {.tool = Staff, .scene = HighSea, .spell = &kAmber}}},
    {11007,
     {{Man, Grown, Proud, Slight, &kTanned, Unhurt, Gaunt, Watching, -3, -9, 1.06f},
      {Slick, &kCoal, Bare, &kGold, Moustache},
      {&kSlate, &kGold, Robe},
      {.tool = Book, .gaze = Right, .scene = Library, .hand = Other, .gesture = Worries}}},
    {11008,
     {{Woman, Grown, Smile, Strong, &kBrown, Unhurt, Round, Aside, 8, 7, 0.94f},
      {Short, &kCoal, Hood, &kCloth},
      {&kCloth, &kGold, Robe},
      {.tool = Potion, .gaze = Right, .scene = Herbs, .gesture = OnHeart}}},
    {11009,
     {{Woman, Young, Proud, Strong, &kFair, Unhurt, Hawk, Watching, -9, -8, 0.96f},
      {Bun, &kCoal, Circlet},
      {&kRuby, &kSilver, Scales},
      {.tool = Spear, .gaze = Right, .scene = Heath, .hand = Other, .cape = &kRuby, .gesture = OnHip}}},
    {11010,
     {{Man, Grown, Laugh, Broad, &kBrown, Unhurt, Bear, Watching, -3, 7, 1.1f},
      {Bald, &kCoal, Bare, &kGold, Full},
      {&kCloth, &kIron, Apron},
      {.tool = Hammer, .gaze = Right, .scene = Forge, .hand = Other, .hold = Shouldered, .gesture = OnHip}}},
    {11011,
     {{Woman, Young, Smirk, Strong, &kTanned, Scar, Fox, Front, 8, 8, 1.14f},
      {Short, &kCoal, Hood, &kDusky},
      {&kDusky, &kIron, Jerkin},
      {.tool = Sword, .gaze = Right, .scene = Roofs, .hold = Across}}},
    {11012,
     {{Man, Old, Speaking, Strong, &kFair, Unhurt, Noble, Watching, -7, -6},
      {Short, &kGrey, Helmet, &kGold, Moustache},
      {&kRuby, &kGold},
      {.tool = Banner, .gaze = Right, .scene = Host, .cape = &kRuby, .gesture = OnHeart}}},
    {11013,
     {{Woman, Young, Laugh, Strong, &kFair, Freckles, Imp, Front, -6, 7},
      {Wild, &kRed, PointedHat, &kAmber},
      {&kAmber, &kGold, Robe},
      {.tool = Staff, .scene = Blaze, .hand = Other, .spell = &kAmber}}},
    {11014,
     {{Man, Grown, Calm, Slight, &kBlack, Unhurt, Hawk, Aside, -4, 3, 1.08f},
      {Short, &kCoal, Turban, &kAmber, Trimmed},
      {&kAmber, &kBronze, Gambeson},
      {.tool = Spear, .gaze = Right, .scene = Dunes, .hold = Shouldered, .cape = &kAmber}}},
    {11015,
     {{Woman, Grown, Proud, Strong, &kBrown, Unhurt, Sturdy, Watching, 2, -5, 1.08f},
      {Long, &kCoal, Helmet},
      {&kSidrath, &kGold, Brigandine},
      {.tool = Shield, .gaze = Right, .scene = Court, .cape = &kSidrath}}},
    {11016,
     {{Man, Old, Smile, Slight, &kTanned, Unhurt, Gaunt, Aside, -4, -4, 0.94f},
      {Long, &kGrey, FeatherCap, &kTurquoise, Trimmed},
      {&kTurquoise, &kSilver, Jerkin},
      {.tool = Falcon, .scene = Cliffs, .cape = &kTurquoise}}},
    {11017,
     {{Woman, Grown, Grin, Broad, &kFair, Paint, Bear, Front, 6, -9, 1.16f},
      {Braids, &kRed},
      {&kWine, &kIron, Scales},
      {.tool = Axe, .scene = Village, .hand = Other, .hold = Shouldered, .gesture = Clenches}}},
    {11018,
     {{Man, Old, Smile, Slight, &kFair, Unhurt, Noble, Watching, 7, 7, 1.06f},
      {Long, &kGrey, Crown, &kGold, Flowing},
      {&kNavy, &kGold, Brigandine, Fur},
      {.tool = Sword, .scene = Moonlight, .hold = Rested}}},
    {11019,
     {{Woman, Young, Laugh, Strong, &kBrown, Unhurt, Dashing, Watching, 2, 4, 0.94f},
      {Wild, &kCoal, Circlet},
      {&kAmber, &kGold, Robe},
      {.tool = Sun, .scene = Sunrise, .spell = &kAmber}}},
    {11020,
     {{Man, Grown, Proud, Broad, &kTanned, Scar, Bear, Watching, 4, 6, 1.14f},
      {Short, &kChestnut, Helmet, &kIron, Full},
      {&kCorvane, &kIron, Surcoat},
      {.tool = Shield, .gaze = Right, .scene = Rampart, .cape = &kCorvane}}},
    {11021,
     {{Woman, Young, Grin, Strong, &kBrown, Unhurt, Fox, Watching, 3, 7},
      {Long, &kGrey, Wings},
      {&kRuby, &kGold, Scales},
      {.tool = Spear, .gaze = Right, .scene = DragonSky, .hand = Other, .cape = &kRuby, .gesture = Clenches}}},
    {11022,
     {{Man, Grown, Grin, Broad, &kTanned, Scar, Ox, Front, 6, -7, 1.05f},
      {Wild, &kCoal, Pelt, &kSlate, Flowing},
      {&kCoal, &kGold, Scales, Fur},
      {.tool = Banner, .scene = WarHill, .cape = &kRuby, .gesture = OnHip, .beast = emblem::wolf, .flag = &kRuby}}},
    {11069, kStranger},
    {11101,
     {{Man, Grown, Grin, Broad, &kTanned, Unhurt, Fox, Watching, 3, 8},
      {Wild, &kCoal, Antlers, &kGold, Trimmed},
      {&kLeaf, &kLeather, Jerkin},
      {.tool = Axe, .scene = Greenwood, .hand = Other, .hold = Folded}}},
    {11102,
     {{Woman, Old, Laugh, Strong, &kWan, Unhurt, Gaunt, Aside, 8, -9, 1.06f},
      {Wild, &kGrey, Kerchief, &kWine},
      {&kLeaf, &kLeather, Robe},
      {.tool = Potion, .scene = Marsh, .spell = &kEmerald}}},
    {11103,
     {{Man, Grown, Fierce, Broad, &kFair, Scar, Ox, Front, 3, -6, 1.2f},
      {Bald, &kChestnut, Bare, &kGold, Moustache},
      {&kThatch, &kLeather, Apron},
      {.tool = Hammer, .scene = Pasture, .hold = Folded}}},
    {11104,
     {{Woman, Grown, Firm, Strong, &kFair, Scar, Gaunt, Watching, 7, -6, 1.12f},
      {Wild},
      {&kWine, &kSteel, Gambeson},
      {.tool = Sword, .gaze = Right, .scene = Village, .hand = Other, .hold = Shouldered, .gesture = OnHip}}},
    {11105,
     {{Man, Old, Calm, Slight, &kWan, Unhurt, Gaunt, Watching, 6, 8, 1.05f},
      {Bald, &kGrey, Hood, &kCloth},
      {&kCloth, &kIron, Robe},
      {.tool = Book, .gaze = Right, .scene = Graves, .spell = &kTurquoise}}},
    // Lord Varn, whom no lord can recruit.
    {11107,
     {{Man, Old, Sneer, Broad, &kWan, Scar, Tyrant, Watching, 9, 5, 1.06f},
      {Slick, &kCoal, Crown, &kIron, Full},
      {&kWine, &kIron, Scales, Fur},
      {.tool = Sword,
       .scene = WarHill,
       .hold = Shouldered,
       .cape = &kRuby,
       .gesture = OnHip,
       .beast = emblem::wolf,
       .fire = &kAmber}}},
    {11108,
     {{Man, Grown, Firm, Broad, &kFair, Unhurt, Hawk, Watching, -4, 6, 1.04f},
      {Short, &kGrey, Helmet, &kSteel, Moustache},
      {&kWine, &kSteel, Plate},
      {.tool = Spear, .gaze = Right, .scene = Rampart, .cape = &kWine, .gesture = OnHip}}},
    {11506, kMorvek},
    // He leads the hunt, too.
    {11509, kMorvek},
};

/// In the colours and with the animal of whom he rides for.
void wear(Looks& looks, int livery) {
    // Refers to the ink itself and not to the pointer, so it still means the hero's own colour
    // after the cloth has been replaced below. The cloth must not be null.
    const Ink& own = *looks.cloth;
    // Scholars keep their robes below the cloak.
    if (looks.chest == Looks::Chest::Robe) looks.tunic = &own;
    looks.cloth = &kind::sideOf(livery, own);
    looks.beast = kind::beastOf(livery);
    // Must follow the cloth, whose new colour it takes. Who has no cape doesn't get one here; that
    // is left to award and dress.
    if (looks.cape != nullptr) looks.cape = looks.cloth;
    looks.flag = nullptr;
}

/// He comes as he has slept.
void undress(Looks& looks) {
    looks.chest = Looks::Chest::Nightshirt;
    looks.headgear = Looks::Headgear::Nightcap;
    looks.gear = &kRuby;
    looks.shoulders = Looks::Shoulders::Usual;
    looks.beast = nullptr;
    looks.cape = nullptr;
}

/// What he has been given for his stars.
void award(Looks& looks, Looks::Honour honour) {
    using enum Looks::Honour;
    // Leaves before the honour is noted, so looks.honour keeps its former value, and neither cloak
    // nor gold is given.
    if (honour == Nightshirt) return undress(looks);
    looks.honour = honour;
    // The comparisons rely on the order of the honours: whoever has the armour has the cloak, too.
    // The cape takes the cloth's colour even if he had another one: the hero 11022 in coal loses
    // his ruby cape for one of coal.
    if (honour >= Cloak) looks.cape = looks.cloth;
    if (honour < Armour) return;
    looks.metal = &kGold;
    // Has to come before the search below: the circlet that a bare head gets is in the list and is
    // gilded with the others.
    if (looks.headgear == Bare) looks.headgear = Circlet;
    // Cloth and furs stay as they are.
    constexpr std::array kOfMetal{Helmet, Horns, Crown, Circlet, KettleHat, Wings};
    // A hood or a turban isn't in the list and keeps its ink.
    if (std::ranges::find(kOfMetal, looks.headgear) != kOfMetal.end()) looks.gear = &kGold;
}

// A set of pieces that go together. They are taken one by one, though, so a hero can wear the
// helmet of one suit and carry the weapon of another.
struct Suit {
    Looks::Tool weapon;
    Looks::Headgear helmet;
    const Ink* helm;
    Looks::Chest armour;
    const Ink* mail;
    /// On arms and legs.
    const Ink* metal;
    // Colours the plume of the helmet as well.
    const Ink* cloak;
    Looks::Steed mount;
};
/// The wolf's, the eagle's, the lion's and the dragon's.
constexpr Suit kSuits[] = {{Sword, Pelt, &kSlate, Scales, &kSteel, &kSteel, &kSlate, Looks::Steed::Slate},
                           {Spear, Wings, &kSilver, Scales, &kSapphire, &kSilver, &kSapphire, Looks::Steed::White},
                           {Axe, Helmet, &kGold, Plate, &kGold, &kGold, &kRuby, Looks::Steed::Golden},
                           {Sword, Horns, &kCoal, Scales, &kRuby, &kIron, &kAmber, Looks::Steed::Black}};

// The honour is a number from 0 to 6 that is counted in steps of kWithHonour. What lies above
// these seven belongs to the outfit.
constexpr int kHonours = 7;

/// A number for each combination of suits, as the client counts them.
int outfitOf(int picture) {
    constexpr int kInThousands = 88;
    constexpr int kFirstThousand = 11;
    // The lower part is in the thousands, where 11 means none, and the upper part above the
    // honours. If picture % kInLivery is 14005, the lower part is 14 - 11 = 3; with an upper part
    // of 2 the outfit is 3 + 88 * 2 = 179. Numbers below 11000 would give a negative lower part,
    // which becomes 0.
    return std::max(picture % kInLivery / 1000 - kFirstThousand, 0) + kInThousands * (picture / kWithHonour / kHonours);
}

/// Where a piece is his own, he keeps it.
void dress(Looks& looks, int outfit) {
    // Takes the lowest digit of the outfit in base 5 and removes it, so the order of the five
    // calls below is part of how the number is read: mount, cloak, armour, helmet, weapon. For 179
    // the digits are 4, 0, 2, 1, 0: the black mount, no new cloak, the armour of the second suit,
    // the pelt of the first, and his own weapon.
    const auto takeSuit = [&outfit] {
        constexpr int kChoices = 5;
        const int suit = outfit % kChoices;
        outfit /= kChoices;
        // A 0 means that he keeps his own piece, so 1 to 4 stand for the rows 0 to 3.
        return suit > 0 ? &rowFor(kSuits, suit, 1) : nullptr;
    };
    if (const Suit* suit = takeSuit()) looks.steed = suit->mount;
    // Comes after award, so a cloak from a suit replaces the one he was given for his honour.
    if (const Suit* suit = takeSuit()) looks.cape = suit->cloak;
    if (const Suit* suit = takeSuit()) {
        looks.chest = suit->armour;
        looks.mail = suit->mail;
        // Golden arms and legs stay golden, whatever he puts on.
        if (looks.honour < Looks::Honour::Armour) looks.metal = suit->metal;
    }
    if (const Suit* suit = takeSuit()) {
        looks.headgear = suit->helmet;
        looks.gear = suit->helm;
        looks.plume = suit->cloak;
    }
    if (const Suit* suit = takeSuit()) {
        looks.tool = suit->weapon;
        // Assigned in either case, so another weapon takes the fork away again.
        looks.isForked = suit->weapon == Spear;
        if (suit->weapon == Axe) looks.blade = &kGold;
        // The spell belonged to the tool that he has just laid down.
        looks.spell = nullptr;
    }
}

/// All his pictures that differ only in what he has been given since have this number.
int whoIs(int picture) {
    constexpr int kFirst = 11'000;
    // Drops livery, honour and the upper part of the outfit, which lie in multiples of kInLivery.
    // The thousands that are left hold the lower part of the outfit: 14005 becomes 11005, and
    // 11506 stays as it is. Below 11000 there is no outfit to remove, and the number is returned
    // unchanged.
    const int who = picture % kInLivery;
    return who < kFirst ? who : kFirst + who % 1000;
}

}  // namespace

bool isDragon(int picture) {
    // Has no row in kHeroes: looksOfHero would return the stranger for it, so whoever draws a hero
    // has to ask here first.
    constexpr int kDragon = 11106;
    return whoIs(picture) == kDragon;
}

bool isGiant(int picture) {
    // Unlike the dragon he has a row in the table and ordinary looks. The question goes through
    // whoIs, so he is a giant in a livery or another outfit as well.
    constexpr int kGiant = 11103;
    return whoIs(picture) == kGiant;
}

Looks looksOfHero(int picture) {
    const auto* hero = std::ranges::find(kHeroes, whoIs(picture), &Hero::picture);
    // A copy, which the steps below change; the table stays as it is. An unknown number isn't an
    // error but gives the stranger, who is then dressed like the others.
    Looks looks = hero != std::end(kHeroes) ? hero->looks : kStranger;
    // The two digits above kInLivery. With 0 he rides for nobody and keeps his own colours, animal
    // and flag.
    if (const int livery = picture / kInLivery % 100; livery > 0) wear(looks, livery);
    // Needs the livery's cloth for the cape, so it follows wear, and sets the honour that dress
    // reads, so it comes before that.
    award(looks, static_cast<Looks::Honour>(picture / kWithHonour % kHonours));
    dress(looks, outfitOf(picture));
    return looks;
}

Looks looksOfRuler(bool woman, const Ink& house) {
    Looks ruler = woman ? kLady : kLord;
    // Keeps the address of the caller's ink, so a temporary must not be handed in.
    ruler.cloth = ruler.cape = &house;
    const Looks& leader = looksOfBannerman(woman, house);
    // An unknown house gets the bannerman of Sidrath, whose cloth then isn't this house's. The
    // ruler keeps the face and clothes of the model in that case and wears merely the colours of
    // the house.
    if (leader.cloth != &house) return ruler;
    // Ruler and bannerman of a house are to be the same person, so face and hair are taken over.
    // Headgear, mood and tool aren't: the crown and the sword stay.
    ruler.age = leader.age;
    ruler.build = leader.build;
    ruler.skin = leader.skin;
    ruler.mark = leader.mark;
    ruler.cast = leader.cast;
    ruler.hair = leader.hair;
    ruler.hairInk = leader.hairInk;
    ruler.beard = leader.beard;
    // Assigns the Clothes part alone, so what lies outside of it remains the ruler's. The cloth
    // stays right, since the test above has made sure that the leader wears this very house.
    static_cast<Clothes&>(ruler) = leader;
    return ruler;
}

Looks looksOfCommander() {
    // Whatever isn't named below stays as it is with the lord, among it the sword, the golden
    // headgear and the royal cape.
    Looks commander = kLord;
    commander.cloth = &kSapphire;
    commander.headgear = Helmet;
    commander.beard = Shaven;
    commander.mark = Visor;
    return commander;
}

const Looks& looksOfAdviser() {
    // A reference to a constant that lives as long as the program, so it may be kept.
    return kMerisse;
}

const Looks& looksOfBannerman(bool woman, const Ink& house) {
    // Compares addresses and not colours: a copy of an ink, such as kPlum with the colours of
    // Ambrel, isn't taken for the house. What is neither Ambrel nor Corvane gets the bannerman of
    // Sidrath, which looksOfRuler has to check for.
    if (&house == &kAmbrel) return woman ? kLadyOfAmbrel : kLordOfAmbrel;
    if (&house == &kCorvane) return woman ? kLadyOfCorvane : kLordOfCorvane;
    return woman ? kLadyOfSidrath : kLordOfSidrath;
}

}  // namespace people
