#include "equipment/PieceText.h"

#include <array>

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/panels/EquipmentLook.h"

namespace {

struct Texts {
    Text inList;
    Text worn;
    Text wornWithSuit;
};
/// By the slot, which starts at 1.
constexpr Texts kTexts[] = {{Text::ListedAttacker, Text::WornAttacker, Text::WornAttackerInSuit},
                            {Text::ListedArmour, Text::WornArmour, Text::WornArmourInSuit},
                            {Text::ListedArmour, Text::WornArmour, Text::WornArmourInSuit},
                            {Text::ListedCommander, Text::WornCommander, Text::WornCommanderInSuit},
                            {Text::ListedAttacker, Text::WornAttacker, Text::WornAttackerInSuit},
                            {Text::ListedMount, Text::WornMount, Text::WornMountInSuit}};

constexpr int kHelmet = 2;
constexpr int kArmour = 3;

constexpr const char* kWorn = "32CD32";
constexpr const char* kMissing = "f2e5cb";

/// Two pieces of a suit, and what they add together.
struct Pair {
    std::array<int, 2> pieces{};
    int bonus = 0;
};

std::array<Pair, 3> getPairs(int suitType) {
    const auto rows = getSuitRows(suitType);
    std::array<Pair, 3> pairs;
    if (!rows.empty()) pairs[0] = {{rows[0]->getWeapon1Id(), rows[0]->getWeapon2Id()}, rows[0]->getAttck()};
    if (rows.size() > 1) pairs[1] = {{rows[1]->getWeapon3Id(), rows[1]->getWeapon4Id()}, rows[1]->getDefense()};
    if (rows.size() > 2) pairs[2] = {{rows[2]->getWeapon5Id(), rows[2]->getWeapon6Id()}, rows[2]->getCMD()};
    return pairs;
}

std::string getPieceName(int kindId) {
    const BaseWeapon* kind = rowsOf<BaseWeapon>().find(kindId);
    return kind != nullptr ? kind->getName() : std::string();
}

/// Whether the same hero wears the piece of the same suit and quality in that slot.
bool isWornWith(const Weapon& piece, int slot) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const Weapon* other = findWorn(piece.getHeroId(), slot);
    return other != nullptr && other->getBaseWeapon()->getSuitType() == kind.getSuitType() &&
           other->getBaseWeapon()->getQuality() == kind.getQuality();
}

/// The suit as further marked-up values: colour and name of each two pieces, and their bonus.
std::vector<std::string> describeSuit(const Weapon& piece) {
    std::vector<std::string> values;
    int slot = 0;
    for (const Pair& pair : getPairs(piece.getBaseWeapon()->getSuitType())) {
        const bool hasFirst = isWornWith(piece, ++slot);
        const bool hasSecond = isWornWith(piece, ++slot);
        const char* sign = hasFirst && hasSecond ? "suit/worn.png" : "suit/missing.png";
        values.emplace_back(hasFirst ? kWorn : kMissing);
        values.push_back(formatStr("<I fp='%s'></I> %s", sign, getPieceName(pair.pieces[0])));
        values.emplace_back(hasSecond ? kWorn : kMissing);
        values.push_back(getPieceName(pair.pieces[1]));
        values.push_back(std::to_string(pair.bonus));
    }
    return values;
}

std::string describe(const Weapon& piece, Text text, const std::vector<std::string>& more) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const std::string name = kind.getName();
    const std::string suit = getSuitName(kind);
    const std::string color = getQualityColor(kind.getQuality());
    std::vector<FormatArgument> values{color, name, suit, piece.getLevel()};
    for (const AttributeValue& one : getAttributes(kind, piece.getLevel())) values.emplace_back(one.value);
    values.insert(values.end(), more.begin(), more.end());
    return fillFormat(TranslateUI(text), values, kLongestText);
}

const Texts& getTexts(const Weapon& piece) {
    const auto slot = static_cast<size_t>(piece.getBaseWeapon()->getType() - 1);
    return kTexts[slot < std::size(kTexts) ? slot : 0];
}

}  // namespace

std::string describePiece(const Weapon& piece) {
    return describe(piece, getTexts(piece).inList, {piece.getBaseWeapon()->getDesc()});
}

std::string describeBriefly(const Weapon& piece) {
    return describe(piece, getTexts(piece).worn, {});
}

std::string describeMaterial(const Weapon& piece) {
    const int slot = piece.getBaseWeapon()->getType();
    const bool isArmour = slot == kHelmet || slot == kArmour;
    return isArmour ? describeBriefly(piece) : describePiece(piece);
}

std::string describeWornPiece(const Weapon& piece) {
    if (piece.getBaseWeapon()->getSuitType() == 0) return describeBriefly(piece);
    return describe(piece, getTexts(piece).wornWithSuit, describeSuit(piece));
}
