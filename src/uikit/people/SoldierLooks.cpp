/*
 * Works out the number of the pictures that show a soldier. The kind's number holds the house in
 * its thousands, so a change of house adds a multiple of 1000, and the side is put in front in
 * steps of 100,000,000. A known lord decides house and side in getLooks; where none is known,
 * getUsualLooks derives both from the kind. The player's role and house are read anew at each
 * call, so numbers kept from before a change of house would be stale.
 */
#include "uikit/people/SoldierLooks.h"

#include "engine/render/Pictures.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/battle/SoldierCard.h"
#include "model/role/Role.h"

namespace {

/// The house in the numbers of those who serve none.
constexpr int kNobody = 9;
/// Those who guard Lord Varn.
constexpr int kGuard = 7;

/// Whoever serves the player wears the cloth of his house, wherever he was hired.
int inService(int soldierType) {
    // Only kinds whose number has 12 before its last four digits, and whose house is 4 at most,
    // change their cloth. 121005 of house 1 becomes 122005 for a lord of house 2. Without a role
    // the kind stays as it is.
    constexpr int kLastHouse = 4;
    const int house = SoldierKind{soldierType}.house();
    const bool canServe = soldierType % kNeighbour / 10'000 == 12 && house <= kLastHouse;
    const Role* lord = getMyRole();
    return canServe && lord != nullptr ? soldierType + 1000 * (static_cast<int>(lord->getRaceType()) - house)
                                       : soldierType;
}

}  // namespace

bool isPlayer(std::string_view lord) {
    const Role* role = getMyRole();
    return role != nullptr && role->getName() == lord;
}

void namePicturesWithOwnPeople() {
    static constexpr const char* kOwn[]{"ground/",
                                        "SecondUIBG/dididi_tex",
                                        "AdrMain/touxiang",
                                        "login/news",
                                        "login/signing",
                                        "mail/room",
                                        "order/",
                                        "raise/study",
                                        "raise/use_",
                                        "uiEffects/gift/libao_daoju_2",
                                        "uiEffects/gift/first_daoju_",
                                        "WarGuide/wg_grid5_",
                                        "boss/",
                                        "vista/stage_",
                                        "vista/gifts_",
                                        "vista/folk_draw",
                                        "vista/activity_",
                                        "vista/siege",
                                        "vista/tech_",
                                        "vista/next_tech_",
                                        "vista/shield",
                                        "vista/herald",
                                        "vista/mammoth",
                                        "vista/foot_",
                                        "vista/thin_",
                                        "vista/low_",
                                        "vista/flat_",
                                        "vista/high_",
                                        "vista/tall_",
                                        "vista/great_"};
    // The house is handed over as a function, so this call itself doesn't ask for it.
    pictures().setVaried({std::begin(kOwn), std::end(kOwn)}, [] { return static_cast<int>(getMyHouse()); });
}

bool isVarnsGuard(int soldierType) {
    return SoldierKind{soldierType}.house() == kGuard;
}

int inRags(int soldierType) {
    const SoldierKind kind{soldierType};
    // 121005 of house 1 becomes 129005. Kinds that aren't made for the houses keep their number.
    return kind.isOfAnyHouse() ? soldierType + 1000 * (kNobody - kind.house()) : soldierType;
}

int getUsualLooks(int soldierType) {
    // A number from 100,000,000 on already carries its side and passes unchanged, so asking twice
    // does no harm.
    if (soldierType >= inColours(0, Colours::Own)) return soldierType;
    const int house = SoldierKind{soldierType}.house();
    // Those in rags and the guards are shown as foes. This must come before inService, which is
    // only for the player's own side.
    if (house == kNobody || house == kGuard) return inColours(soldierType, Colours::Foe);
    return inColours(inService(soldierType), Colours::Own);
}

RaceType getBanner(RaceType house, Colours colours) {
    constexpr int kHouses = 3;
    const bool isOurs = getMyRole() != nullptr && house == getMyHouse();
    // Only a foe of the player's own house gets another animal, the next of three: 0 becomes 1,
    // and 2 becomes 0. The role is checked first, so that the house isn't asked for without one.
    return isOurs && colours == Colours::Foe ? RaceType{(static_cast<int>(house) + 1) % kHouses} : house;
}

int getLooks(std::string_view lord, int soldierType, Colours colours) {
    if (lord.empty()) return inColours(inRags(soldierType), colours);
    if (colours == Colours::Own && isPlayer(lord)) return inColours(inService(soldierType), colours);
    const int house = SoldierKind{soldierType}.house();
    // His name may come as the server writes it or in the player's language, and both must lead to
    // the same banner.
    const bool areVarns = lord == kVarnsName || lord == TranslateUI(Text::LordVarn);
    const int banner = areVarns ? kGuard : static_cast<int>(getBanner(RaceType{house}, colours));
    // If the player is of house 1, a foe's 121005 of that house gets banner 2 and so 200,122,005.
    return inColours(soldierType + 1000 * (banner - house), colours);
}

int getLooks(const SoldierCard& card) {
    // Looks that the card brings along win over everything derived from its kind. Rebels need no
    // colour here: once inRags has given them house 9, getUsualLooks makes them red.
    if (card.looks != 0) return card.looks;
    if (card.type == SoldierItemType::Boss) return inColours(inRags(card.soldierType), Colours::Foe);
    return getUsualLooks(card.isRebel ? inRags(card.soldierType) : card.soldierType);
}
