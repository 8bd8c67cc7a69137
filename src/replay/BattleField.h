#pragma once

#include <array>

#include "engine/render/Sprite.h"
#include "engine/text/Marks.h"
#include "localdb/Texts.h"
#include "model/battle/BattlePiece.h"
#include "model/world/RebelFight.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/maps/WildLook.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"
#include "uikit/people/SoldierLooks.h"

/// Soldiers are painted larger than others, so that those who stand in front are sharp.
constexpr float kSoldierSize = 2.0f / 3;

/// From -1 to 1, the same each time.
constexpr float scatter(int i) {
    constexpr int kPattern[] = {0, 7, -5, 3, -9, 9, -2, 5};
    return static_cast<float>(kPattern[static_cast<size_t>(i) % std::size(kPattern)]) / 9;
}

inline const ItemPiece& getSide(const BattlePiece& piece, BattleSide side) {
    return side == BattleSide::Attack ? piece.attacker : piece.defender;
}
/// What both sides have, the attackers first.
template <class T>
using OfBoth = std::array<T, 2>;
template <class Both>
auto getSide(Both& both, BattleSide side) -> decltype(both[0]) {
    return both[side == BattleSide::Attack ? 0 : 1];
}

/// The banners of the dead, and whoever leads them, are as those of all foes.
constexpr Colours getBanners(Colours men) {
    return men == Colours::Stranger ? Colours::Foe : men;
}

/// Flags of a side.
inline Ref<Sprite> createFlags(const char* picture, Colours colours, const ItemPiece& side, int ground = 0) {
    return createFlags(picture, getBanners(colours), side.roleName, side.house, ground);
}

/// Of a side's leader, who must be there.
inline HeroLook getLook(const ItemPiece& side, Colours colours) {
    const HeroLook look = getLeaderLook(side.roleName, side.house, side.hero->getBaseHeroId(), getBanners(colours));
    return side.isRoused ? look.roused() : look;
}

/// Who besieges the player has the pictures of a hero.
inline constexpr int kLordVarn = 1110700;

/// Whoever leads a side, or what those without a lord are called.
inline std::string getLord(const ItemPiece& side) {
    return !side.roleName.empty() ? asWritten(side.roleName) : getNameOfGuards(side.areVillagers, side.soldierType);
}

/// Whom the Pale Monk leads: the dead have risen for him.
inline bool haveRisen(const ItemPiece& side) {
    return side.hero != nullptr && side.hero->getBaseHeroId() / 100 == kPaleMonk / 100;
}

/// What its men wear: the dead serve nobody.
inline Colours getColours(const ItemPiece& team, BattleSide side, BattleSide own) {
    return side != own && haveRisen(team) ? Colours::Stranger : getColours(side, own);
}

/// Whose leader doesn't sit on a horse.
constexpr bool rideMammoth(int soldierType) {
    constexpr int kMammothRiders = 4;
    return SoldierKind{soldierType}.house() == kMammothRiders;
}

/// Neither an engine nor a part of the wall.
inline bool isManned(int soldierType) {
    return soldierType >= 100'000 && SoldierKind{soldierType}.grade() < 3;
}

/// The teams of a side that don't fight yet, the next one first.
inline std::vector<ItemSimple> getWaiting(const ItemPiece& side) {
    std::vector<ItemSimple> waiting = side.items.getItems();
    if (side.items.startsWithFighter()) waiting.erase(waiting.begin());
    return waiting;
}

/// Of its men.
inline int64_t countWaiting(const ItemPiece& side) {
    int64_t waiting = 0;
    for (const ItemSimple& team : getWaiting(side)) waiting += isManned(team.soldierType) ? team.count : 0;
    return waiting;
}

/// Puts a picture, if there is one, into the middle of its frame: so much of the frame's height.
inline void putIntoFrame(Node* frame, const Ref<Sprite>& picture, float share) {
    if (frame == nullptr || picture == nullptr) return;
    frame->add(picture, {.at = frame->at(0.5f, 0.5f), .scale = share * frame->getHeight() / picture->getHeight()});
}
