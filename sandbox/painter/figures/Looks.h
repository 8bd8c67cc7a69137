#pragma once

#include <cstdint>

#include "sandbox/painter/Ink.h"

class Brush;

namespace ink {

// Skin and hair.
inline constexpr Ink kFair{0xffecd8, 0xf3c9a2, 0x8d5736};
inline constexpr Ink kTanned{0xf2c8a4, 0xdba27c, 0x6f3f2a};
inline constexpr Ink kBrown{0xcf9a78, 0xa86e50, 0x4a2818};
inline constexpr Ink kBlack{0x9a6544, 0x74462a, 0x2f180b};
inline constexpr Ink kWan{0xf4e4d8, 0xd4bcae, 0x6a4a44};
inline constexpr Ink kRed{0xe08c54, 0x9c4420, 0x461a0a};
inline constexpr Ink kChestnut{0x9a6c44, 0x6e4628, 0x28140a};
inline constexpr Ink kBlond{0xffe8ae, 0xd2a24c, 0x6e481c};
inline constexpr Ink kRaven{0x5e5a6c, 0x281e20, 0x0d090a};
inline constexpr Ink kGrey{0xffffff, 0xc3c8d0, 0x5a606c};
/// Cloth that hides whoever wears it at night.
inline constexpr Ink kDusky{0x3a4258, 0x222838, 0x0e111a};

}  // namespace ink

/// Who somebody is. What isn't told is that of a plain soldier.
struct Person {
    enum class Sex : uint8_t { Man, Woman };
    enum class Age : uint8_t { Young, Grown, Old, Child };
    enum class Mood : uint8_t {
        Firm,
        Smirk,
        Smile,
        Laugh,
        Worried,
        Fierce,
        Calm,
        Speaking,
        Beaten,
        /// His teeth show on one side.
        Grin,
        /// He looks down on us.
        Proud,
        /// He enjoys what he will do to us.
        Sneer,
        Surprised,
        /// With clenched teeth, and all his strength.
        Strained,
        /// With closed eyes, and an open mouth.
        Asleep
    };
    enum class Build : uint8_t { Slight, Strong, Broad };
    enum class Mark : uint8_t { Unhurt, Scar, Freckles, Patch, Paint, Mask, Visor };
    /// The kind of face: its shape, its eyes and its nose.
    enum class Cast : uint8_t {
        Plain,
        Boyish,
        Hawk,
        Bear,
        Round,
        Gaunt,
        Fox,
        Noble,
        Ox,
        Tyrant,
        Dashing,
        Imp,
        Gentle,
        Sturdy
    };
    /// Whether the head is turned aside, and whether its eyes meet ours.
    enum class Pose : uint8_t { Aside, Watching, Front };

    Sex sex = Sex::Man;
    Age age = Age::Grown;
    Mood mood = Mood::Firm;
    Build build = Build::Strong;
    const Ink* skin = &ink::kFair;
    Mark mark = Mark::Unhurt;
    Cast cast = Cast::Plain;
    Pose pose = Pose::Aside;
    /// By how many degrees he nods: below 0 he holds his chin high.
    float nod = 0;
    /// By how many degrees his head leans to the right.
    float tilt = 0;
    /// How near he stands to who looks at his picture.
    float near = 1;
    /// Whoever is small in the field is broad, with short legs and large hands, and wears few large shapes.
    bool isAfar = false;

    bool isWoman() const { return sex == Sex::Woman; }
};

/// What surrounds the face.
struct Head {
    enum class Hair : uint8_t { Bald, Short, Long, Wild, Bun, Braids, Slick, Swept };
    enum class Headgear : uint8_t {
        Bare,
        Helmet,
        Horns,
        PointedHat,
        FeatherCap,
        Hood,
        Crown,
        Circlet,
        Turban,
        KettleHat,
        /// A helmet with a pair of wings.
        Wings,
        /// A wolf's skin, whose head lies on his own.
        Pelt,
        /// A wreath of leaves with a stag's antlers.
        Antlers,
        Kerchief,
        Nightcap
    };
    enum class Beard : uint8_t { Shaven, Moustache, Trimmed, Full, Flowing };

    Hair hair = Hair::Short;
    const Ink* hairInk = &ink::kCoal;
    Headgear headgear = Headgear::Bare;
    /// What the headgear is made of.
    const Ink* gear = &ink::kGold;
    Beard beard = Beard::Shaven;
    /// A helmet's plume has the cloth's ink where it has none of its own.
    const Ink* plume = nullptr;
    /// By how much his headgear is too large for him, and how many degrees it has slipped to our right.
    float loose = 1;
    float slips = 0;
};

struct Clothes {
    enum class Chest : uint8_t { Plate, Scales, Jerkin, Robe, Apron, Nightshirt, Surcoat, Gambeson, Brigandine };
    enum class Shoulders : uint8_t { Usual, Fur };

    const Ink* cloth = &ink::kSapphire;
    const Ink* metal = &ink::kSteel;
    Chest chest = Chest::Plate;
    Shoulders shoulders = Shoulders::Usual;
    /// Of those who wear their lord's colours only on cloak, shield and helmet.
    const Ink* tunic = nullptr;
    const Ink* trousers = &ink::kDusky;
    /// Of the armour on his chest, if it isn't of the metal on his arms and legs.
    const Ink* mail = nullptr;

    bool hasMail() const { return chest == Chest::Scales || chest == Chest::Surcoat || chest == Chest::Brigandine; }
    bool hasFur() const { return shoulders == Shoulders::Fur; }
    const Ink& armour() const { return mail != nullptr ? *mail : *metal; }
    const Ink& coat() const { return tunic != nullptr ? *tunic : *cloth; }
};

/// What somebody holds and does, and where.
struct Stance {
    enum class Tool : uint8_t {
        Unarmed,
        Sword,
        Spear,
        Shield,
        Banner,
        Axe,
        Hammer,
        Staff,
        Bow,
        Book,
        Potion,
        Falcon,
        Sun,
        Torch,
        Quill,
        Mug
    };
    enum class Gaze : uint8_t { Left, Right };
    /// Where his story plays.
    enum class Scene : uint8_t {
        Dusk,
        Morning,
        Bridge,
        Greenwood,
        Gate,
        Wolves,
        HighSea,
        Library,
        Herbs,
        Heath,
        Forge,
        Roofs,
        Host,
        Blaze,
        Dunes,
        Court,
        Cliffs,
        Village,
        Moonlight,
        Sunrise,
        Rampart,
        DragonSky,
        Hoard,
        WarHill,
        Tavern,
        Marsh,
        Pasture,
        Graves,
        Ice,
        Throne,
        Yard,
        Campfire,
        Heavens
    };
    enum class Hand : uint8_t { Main, Other };
    /// What the free hand does; to invite, to warn and to worry is for somebody without a tool.
    enum class Gesture : uint8_t { Rests, Invites, Warns, Worries, OnHip, Clenches, OnHeart };
    /// How a tool is held: upright, over the shoulder, before the chest, high behind the head, against a foe, by an arm
    /// that is tired, with its point at rest before its owner, held out beside him, or within his folded arms.
    enum class Hold : uint8_t { Upright, Shouldered, Across, Raised, Forward, Lowered, Rested, Brandished, Folded };

    Tool tool = Tool::Unarmed;
    Gaze gaze = Gaze::Left;
    Scene scene = Scene::Dusk;
    /// Who holds his tool in the other hand is painted the other way round.
    Hand hand = Hand::Main;
    Hold hold = Hold::Upright;
    /// What the free hand conjures up, in this colour.
    const Ink* spell = nullptr;
    /// The wind blows into a wide cloak of this colour.
    const Ink* cape = nullptr;
    /// Where there is no room for that, it hangs down behind him.
    bool isSheltered = false;
    /// What he rides on, if he has chosen it himself.
    enum class Steed : uint8_t { Usual, Slate, White, Golden, Black };
    Steed steed = Steed::Usual;
    Gesture gesture = Gesture::Rests;
    /// On a soldier's shield, or on the chest of who has none.
    void (*beast)(Brush&, const Ink&) = nullptr;
    /// A fire of this colour burns at his feet.
    const Ink* fire = nullptr;
    /// His banner's colour, if it isn't that of his cloth.
    const Ink* flag = nullptr;
    /// Of his axe's blade, if it isn't steel.
    const Ink* blade = nullptr;
    /// His spear has three points, and feathers below them.
    bool isForked = false;
    /// What he has been given for his deeds: golden shoulders, a warm fur, a medal, golden armour, and a weapon
    /// that shines. The last one is none: he has just been woken.
    enum class Honour : uint8_t { None, Shoulders, Cloak, Medal, Armour, Weapon, Nightshirt };
    Honour honour = Honour::None;

    bool isTurnedRound() const { return hand == Hand::Other; }
};

struct Looks : Person, Head, Clothes, Stance {
    /// Golden ones take their place.
    bool hasOwnPauldrons() const { return !hasFur() && honour < Honour::Shoulders; }
};

/// Single words for all that, where people are listed.
namespace traits {

using enum Looks::Sex;
using enum Looks::Age;
using enum Looks::Mood;
using enum Looks::Build;
using enum Looks::Mark;
using enum Looks::Cast;
using enum Looks::Pose;
using enum Looks::Hair;
using enum Looks::Headgear;
using enum Looks::Beard;
using enum Looks::Chest;
using enum Looks::Shoulders;
using enum Looks::Tool;
using enum Looks::Gaze;
using enum Looks::Scene;
using enum Looks::Hand;
using enum Looks::Hold;
using enum Looks::Gesture;

}  // namespace traits
