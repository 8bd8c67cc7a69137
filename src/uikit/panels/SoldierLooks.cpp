#include "uikit/panels/SoldierLooks.h"

#include "model/ModelTypes.h"
#include "model/battle/SoldierCard.h"
namespace {

/// The house in the numbers of those who serve none.
constexpr int kNobody = 9;
/// Those who guard Lord Varn.
constexpr int kGuard = 7;

}  // namespace

bool isVarnsGuard(int soldierType) {
    return SoldierKind{soldierType}.house() == kGuard;
}

int inRags(int soldierType) {
    const SoldierKind kind{soldierType};
    return kind.isOfAnyHouse() ? soldierType + 1000 * (kNobody - kind.house()) : soldierType;
}

int getUsualLooks(int soldierType) {
    if (soldierType >= inColours(0, Colours::Own)) return soldierType;
    const int house = SoldierKind{soldierType}.house();
    return inColours(soldierType, house == kNobody || house == kGuard ? Colours::Foe : Colours::Own);
}

int getLooks(const SoldierCard& card) {
    if (card.looks != 0) return card.looks;
    if (card.type == SoldierItemType::Boss) return inColours(card.soldierType, Colours::Foe);
    return getUsualLooks(card.isRebel ? inRags(card.soldierType) : card.soldierType);
}
