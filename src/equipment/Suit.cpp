#include "equipment/Suit.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "equipment/PieceChange.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseSuitWeapon.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/HeroCommand.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/moments/Moment.h"
#include "uikit/people/EquipmentLook.h"

namespace {

// In pixels.
constexpr float kPieceSize = 74;
constexpr float kSign = 34;
constexpr float kGap = 5;
/// From the middle of the suit's room up to what it is called, and down to its pairs, their pieces and their gains.
constexpr float kCaptionUp = 62;
constexpr float kPieceDown = -6;
constexpr float kGainDown = 52;
constexpr uint8_t kNotWorn = 140;

/// Of each two pieces of a suit.
struct SuitGain {
    const char* sign;
    Text name;
};
constexpr std::array<SuitGain, 3> kGains{{{"emblem/swords.png", Text::SoldierAttack},
                                          {"emblem/shield.png", Text::SoldierDefence},
                                          {"emblem/command.png", Text::RankedCommand}}};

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
    if (rows.size() > 2)
        pairs[2] = {{rows[2]->getWeapon5Id(), rows[2]->getWeapon6Id()}, rows[2]->getCMD() * kPopulationForCommand};
    return pairs;
}

/// Whether the same hero wears the piece of the same suit and quality in that slot.
bool isWornWith(const Weapon& piece, int slot) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const Weapon* other = findWorn(piece.getHeroId(), slot);
    return other != nullptr && other->getBaseWeapon()->getSuitType() == kind.getSuitType() &&
           other->getBaseWeapon()->getQuality() == kind.getQuality();
}

}  // namespace

void uiAddSuit(Node* panel, const Weapon& worn, float y) {
    const float gap = BMLayout::toUnits(kGap);
    const auto place = [&](float x, float down) { return Point{x, y * panel->getHeight() - BMLayout::toUnits(down)}; };
    panel->add(Label::create(TranslateUI(Text::SetBonus),
                             {.size = 24, .color = kOnPanel.caption, .maxWidth = 0.9f * panel->getWidth()}),
               {.at = place(panel->getWidth() / 2, -kCaptionUp)});
    const auto pairs = getPairs(worn.getBaseWeapon()->getSuitType());
    const float width = panel->getWidth() / static_cast<float>(pairs.size());
    int slot = 0;
    for (size_t i = 0; i < pairs.size(); ++i) {
        const float middle = (static_cast<float>(i) + 0.5f) * width;
        bool isWhole = true;
        float side = -1;
        for (const int id : pairs.at(i).pieces) {
            const bool isWorn = isWornWith(worn, ++slot);
            isWhole = isWhole && isWorn;
            const float aside = side * (BMLayout::toUnits(kPieceSize) + gap) / 2;
            side = -side;
            const BaseWeapon* kind = rowsOf<BaseWeapon>().find(id);
            const Ref<Sprite> picture = kind != nullptr ? createPiece(*kind) : nullptr;
            if (picture == nullptr) continue;
            picture->setPassesOpacity(true);
            if (!isWorn) picture->setOpacity(kNotWorn);
            if (isWorn) picture->add(Sprite::create("suit/worn.png"), {.at = picture->at(0.86f, 0.16f), .z = 1});
            panel->add(picture, {.at = place(middle + aside, kPieceDown),
                                 .anchor = {0.5f, 0.5f},
                                 .height = BMLayout::toUnits(kPieceSize)});
        }
        // What both give together stands below them.
        const auto [sign, name] = kGains.at(i);
        const float beside = BMLayout::toUnits(kSign) / 2;
        const TextStyle style{.font = "Title",
                              .size = 25,
                              .color = isWhole ? kOnPanel.good : kOnPanel.caption,
                              .maxWidth = width - 2 * beside - 6 * gap};
        const Label* gain = panel->add(Label::create(formatStr("%s +%d", TranslateUI(name), pairs.at(i).bonus), style),
                                       {.at = place(middle + beside, kGainDown)});
        panel->add(Sprite::create(sign), {.at = place(gain->getBoundingBox().x - 2 * beside - gap, kGainDown),
                                          .anchor = {0, 0.5f},
                                          .height = BMLayout::toUnits(kSign)});
    }
}

void celebratePair(const Weapon& worn) {
    const BaseWeapon& kind = *worn.getBaseWeapon();
    const int first = (kind.getType() - 1) / 2;
    const auto isWorn = [&worn](int slot) { return isWornWith(worn, slot); };
    if (kind.getSuitType() == 0 || !isWorn(2 * first + 1) || !isWorn(2 * first + 2)) return;
    const Pair pair = getPairs(kind.getSuitType()).at(static_cast<size_t>(first));
    const Ref<Node> both = Node::create();
    for (const int id : pair.pieces) {
        const BaseWeapon* piece = rowsOf<BaseWeapon>().find(id);
        const Ref<Sprite> picture = piece != nullptr ? createLargePiece(*piece) : nullptr;
        if (picture == nullptr) return;
        both->add(picture, {.at = {both->getWidth(), 0}, .anchor = {0, 0}});
        both->setContentSize({both->getWidth() + picture->getWidth(), picture->getHeight()});
    }
    const bool isWhole = std::ranges::all_of(std::views::iota(1, kEquipmentSlots + 1), isWorn);
    const Text name = kGains.at(static_cast<size_t>(first)).name;
    showMoment({.thing = both,
                .text = TranslateUI(isWhole ? Text::WholeSuit : Text::MatchingPair),
                .name = formatStr("%s +%d", TranslateUI(name), pair.bonus),
                .sound = &AudioMgr::musicWeaponAdv,
                .height = 560});
}
