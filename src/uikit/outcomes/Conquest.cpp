/*
 * Builds the picture of conquered land in layers: a beam of light, the place with the player's
 * flag, glad people at both sides, and the gain in front. Sizes and heights are shares of the
 * room's height, while distances to the side are shares of its width. The flag, the gain and its
 * sound are timed to follow each other.
 */
#include "uikit/outcomes/Conquest.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/TextLook.h"
#include "uikit/maps/BurningCity.h"
#include "uikit/maps/NodePicture.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/people/SoldierLooks.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/PopUp.h"

namespace {

// In heights of the room.
constexpr float kFoot = -0.1f;
constexpr float kPlace = 1.2f;
constexpr float kPlaceFoot = -0.17f;
constexpr float kCastle = 0.88f;
constexpr float kCastleFoot = 0.02f;
constexpr float kBeam = 1.5f;

/// Who stands at a side: how far from the middle in widths of the room, how high up, and how large in heights of it.
struct Bystander {
    float aside;
    float foot;
    float height;
};
constexpr Bystander kBystanders[] = {
    {0.33f, 0.3f, 0.4f}, {0.43f, 0.17f, 0.5f}, {0.28f, 0.02f, 0.58f}, {0.4f, -0.12f, 0.6f}};

/// The flag is up.
constexpr float kUntilGain = 1.4f;
constexpr float kLetters = 46;

}  // namespace

// outcome.conquest must hold a value, as it is read here without a check.
bool Conquest::init(const Outcome& outcome, Size room, size_t trophies) {
    setPassesOpacity(true);
    // Set before the helpers are called, since they measure by it.
    m_oRoom = room;
    add(Sprite::create("victory/beam.png"), {.anchor = {0.5f, 0.1f}, .height = kBeam * room.height});
    addPlace(*outcome.conquest, outcome.burns);
    // The first trophy lies on the right.
    if (trophies == 0) addPeople(outcome, false);
    // Without trophies both sides have people, with one only the left, with two or more neither.
    if (trophies < 2) addPeople(outcome, true);
    if (!outcome.conquest->gain.empty()) addGain(*outcome.conquest);
    return true;
}

void Conquest::addPlace(const TakenLand& land, bool burns) {
    const float foot = land.isCastle ? kCastleFoot : kPlaceFoot;
    const float height = land.isCastle ? kCastle : kPlace;
    Sprite* place = add(Sprite::create(land.picture),
                        {.at = {0, foot * m_oRoom.height}, .anchor = {0.5f, 0}, .height = height * m_oRoom.height});
    // Flames and flag are attached to the picture, so they are left out with it.
    if (place == nullptr) return;
    // His flag flies before them.
    if (burns) addFlames(*place);
    addOwnFlag(*place, land.isCastle ? NodeType::City : NodeType::Village, OwnFlag::Rises);
}

void Conquest::addPeople(const Outcome& outcome, bool areLeft) {
    constexpr int kFirstOfFolk = 3;
    const float side = areLeft ? -1.0f : 1.0f;
    // The left side takes the even numbers and the right the odd ones, so no folk picture appears
    // twice: 3, 5, 7, 9 on the left and 4, 6, 8, 10 on the right.
    int number = areLeft ? 0 : 1;
    for (const Bystander& one : kBystanders) {
        // A castle for which no soldiers are known shows folk instead, which also keeps the
        // remainder below from dividing by zero.
        const bool isMan = outcome.conquest->isCastle && !outcome.soldiers.empty();
        const std::string picture =
            isMan ? formatStr(
                        "battle/cheer_%d.png",
                        asNeighbour(outcome.soldiers[static_cast<size_t>(number) % outcome.soldiers.size()], number))
                  : formatStr("victory/folk_%d.png", kFirstOfFolk + number);
        Sprite* person =
            add(Sprite::create(picture), {.at = {side * one.aside * m_oRoom.width, one.foot * m_oRoom.height},
                                          .anchor = {0.5f, 0},
                                          .height = one.height * m_oRoom.height});
        if (person != nullptr) {
            // All look at the flag.
            person->setFlipX(!areLeft);
            leapForJoy(*person, number, 14);
        }
        // Counted even if a picture was missing, so the others keep their looks.
        number += 2;
    }
}

void Conquest::addGain(const TakenLand& land) {
    NamePlate* gain = add(NamePlate::create(land.gain, {.size = kLetters, .color = kOnBoard.good}),
                          {.at = {0, kFoot * m_oRoom.height}, .z = 1});
    if (!land.sign.empty()) gain->setSign(land.sign);
    popUp(*gain, kUntilGain);
    // The coins sound at the moment the gain pops up.
    gain->run(sequence(delay(kUntilGain), call({this, [] { AudioMgr::sharedInstance().musicGetCoins(); }})));
}
