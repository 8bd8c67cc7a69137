/*
 * Finds the number of the pictures with which a soldier is drawn. First the house in his type may
 * be exchanged, for mercenaries in service or for those without a lord, and then inColours marks
 * the side he is on.
 */
#include "uikit/panels/SoldierLooks.h"

#include "model/DataModel.h"
#include "model/ModelTypes.h"
#include "model/battle/SoldierCard.h"
#include "model/role/Role.h"

namespace {

/// The house in the numbers of those who serve none.
constexpr int kNobody = 9;
/// Those who guard Lord Varn.
constexpr int kGuard = 7;

/// Mercenaries wear the cloth of the house that pays them.
int inService(int soldierType) {
    const int house = SoldierKind{soldierType}.house();
    const bool isHired = soldierType / 10'000 == 12 && (house == 3 || house == 4);
    const Role* lord = getMyRole();
    // The thousands carry the house: a mercenary of house 3 under a lord of race 1 moves by 1000 *
    // (1 - 3) = -2000. Before the player's role is there, the type stays as it is.
    return isHired && lord != nullptr ? soldierType + 1000 * (static_cast<int>(lord->getRaceType()) - house)
                                      : soldierType;
}

}  // namespace

bool isVarnsGuard(int soldierType) {
    return SoldierKind{soldierType}.house() == kGuard;
}

int inRags(int soldierType) {
    const SoldierKind kind{soldierType};
    return kind.isOfAnyHouse() ? soldierType + 1000 * (kNobody - kind.house()) : soldierType;
}

int getUsualLooks(int soldierType) {
    // Such a number has its colours already and must not get them twice.
    if (soldierType >= inColours(0, Colours::Own)) return soldierType;
    const int house = SoldierKind{soldierType}.house();
    if (house == kNobody || house == kGuard) return inColours(soldierType, Colours::Foe);
    return inColours(inService(soldierType), Colours::Own);
}

int getLooks(std::string_view lord, int soldierType, Colours colours) {
    if (lord.empty()) return inColours(inRags(soldierType), colours);
    // Only the player's own mercenaries change their cloth, since inService looks at the player's
    // role.
    return inColours(colours == Colours::Own ? inService(soldierType) : soldierType, colours);
}

int getLooks(const SoldierCard& card) {
    // Looks set on the card go before everything else, even for a boss.
    if (card.looks != 0) return card.looks;
    if (card.type == SoldierItemType::Boss) return inColours(card.soldierType, Colours::Foe);
    return getUsualLooks(card.isRebel ? inRags(card.soldierType) : card.soldierType);
}
