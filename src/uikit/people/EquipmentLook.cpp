/*
 * Makes the pictures and names of equipment: a piece is a frame for its quality, the icon in it
 * and, for one that somebody owns, a level plate. Suits are worked out from the kind's suit type
 * and serve both the full name and the outfit, which tells how a hero is drawn. Slots and suits
 * count from 1, so tables and runs of texts are entered with one less.
 */
#include "uikit/people/EquipmentLook.h"

#include <array>
#include <iterator>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Long words on a lock have one line, in letters that can still be read.
constexpr float kNarrow = 0.8f;

// A suit number above this is treated as no suit.
constexpr int kSuits = 4;
/// A suit has a row for each quality.
constexpr int kKindsInSuit = 6;

}  // namespace

int getSuit(const BaseWeapon& kind) {
    // Rounds up: types 1 to 6 belong to suit 1, 7 gives 12 / 6 = 2, and 24 gives 4. Type 0 gives
    // 0, and 25 would be suit 5, which becomes 0 as well.
    const int suit = (kind.getSuitType() + kKindsInSuit - 1) / kKindsInSuit;
    return suit > 0 && suit <= kSuits ? suit : 0;
}

Ref<Sprite> createPieceIcon(const BaseWeapon& kind) {
    return Sprite::create("uiEffects/equipicon/x_" + std::to_string(kind.getBaseId()) + ".png");
}

Ref<Sprite> createPiece(const BaseWeapon& kind) {
    auto frame = Sprite::create("uiEffects/weapon/q_" + std::to_string(kind.getQuality()) + ".png");
    // The icon is a child of the frame, so both move and scale as one.
    if (frame != nullptr) frame->add(createPieceIcon(kind), {.at = frame->at(0.5f, 0.5f), .scale = 0.9f});
    return frame;
}

Ref<Sprite> createPiece(const Weapon& weapon) {
    const BaseWeapon* kind = weapon.getBaseWeapon();
    // The server or an old table may name a kind that isn't known here; callers have to be ready
    // for null.
    if (kind == nullptr) {
        LOG_ERROR("Equipment %lld is of the unknown kind %d", weapon.getId(), weapon.getBaseId());
        return nullptr;
    }
    auto frame = createPiece(*kind);
    if (frame == nullptr) return nullptr;
    uiAddLevel(*frame, weapon.getLevel());
    return frame;
}

void uiAddLevel(Node& thing, int level) {
    // Its z of 1 keeps the plate above the icon, which has none set.
    thing.add(NamePlate::create(formatStr("Lv %d", level), {.font = "Helvetica-Bold", .size = 26}),
              {.at = thing.at(0.5f, 0.1f), .z = 1});
}

const char* getSlotPicture(int slot) {
    constexpr const char* kPictures[] = {
        "uiEffects/weapon/yingxiong_zhuangbei_wuqi.png",   "uiEffects/weapon/yingxiong_zhuangbei_toukui.png",
        "uiEffects/weapon/yingxiong_zhuangbei_kaijia.png", "uiEffects/weapon/yingxiong_zhuangbei_pifeng.png",
        "uiEffects/weapon/yingxiong_zhuangbei_jiezi.png",  "uiEffects/weapon/yingxiong_zhuangbei_zuoqi.png"};
    // Slot 0 wraps round to the largest number and fails the check like one that is too high; both
    // give an empty name.
    const auto index = static_cast<size_t>(slot - 1);
    return index < std::size(kPictures) ? kPictures[index] : "";
}

std::string getSlotName(int slot) {
    // Relies on the slots' names following one another among the texts, and doesn't check the
    // range: the slot must be a valid one.
    return TranslateUI(Text::FirstEquipmentSlot + (slot - 1));
}

Ref<Sprite> createLock(std::string_view opensWith, Color color) {
    Ref<Sprite> lock = Sprite::create("state/lock.png");
    if (lock == nullptr) return nullptr;
    // The limit is divided by the same factor by which the label is narrowed afterwards. On a lock
    // 100 wide a text may measure 116.25, and at 0.8 it takes up 93.
    const TextStyle style{.font = "Arial", .size = 24, .color = color, .maxWidth = 0.93f * lock->getWidth() / kNarrow};
    lock->add(Label::create(opensWith, style), {.at = lock->at(0.5f, 0.3f)})->setScaleX(kNarrow);
    return lock;
}

std::string getFullName(const BaseWeapon& kind) {
    const int suit = getSuit(kind);
    // The suits' texts have to follow one another in the order of the suit numbers.
    return suit > 0 ? kind.getName() + TranslateUI(Text::FirstSuit + (suit - 1)) : kind.getName();
}

Outfit getOutfit(const std::vector<Ref<Weapon>>& worn) {
    /// In the order of the slots; nobody sees a ring.
    constexpr std::array<int Outfit::*, 6> kSeen{&Outfit::weapon, &Outfit::helmet, &Outfit::armour,
                                                 &Outfit::cloak,  nullptr,         &Outfit::mount};
    Outfit outfit;
    for (const Ref<Weapon>& piece : worn) {
        const BaseWeapon* kind = piece->getBaseWeapon();
        // An unknown kind gets the first index outside the table, and a type of 0 wraps to a huge
        // one, so the next line skips both.
        const size_t slot = kind != nullptr ? static_cast<size_t>(kind->getType()) - 1 : kSeen.size();
        // A piece that belongs to no suit writes 0.
        if (slot < kSeen.size() && kSeen[slot] != nullptr) outfit.*kSeen[slot] = getSuit(*kind);
    }
    return outfit;
}
