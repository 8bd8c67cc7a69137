/*
 * Shows what the pieces of a suit give in pairs, and celebrates pairs that have just begun to
 * count. Slots 1 and 2, 3 and 4, 5 and 6 form the pairs, and the same index leads to a pair's
 * pieces, its bonus and its entry in kGains. uiAddSuit() draws the present state for one worn
 * piece, in three columns. celebratePairs() needs the number of pairs from before the change and
 * must be called after it, because it reads what the hero wears now.
 */
#include "equipment/Suit.h"

#include <array>
#include <string>
#include <vector>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "equipment/PieceChange.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentBonus.h"
#include "model/heroes/EquipmentRules.h"
#include "model/heroes/Hero.h"
#include "model/heroes/HeroCommand.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Moment.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/people/HeroCard.h"
#include "uikit/people/HeroGain.h"
#include "uikit/people/HeroLook.h"
#include "uikit/people/Livery.h"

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

// Of the window, when a pair or a whole suit is celebrated.
constexpr float kFittingMiddle = 0.65f;
constexpr float kFittingFoot = 0.24f;
constexpr float kFittingHero = 0.68f;
constexpr float kPieceOut = 0.37f;
constexpr float kPieceNearer = 0.33f;
constexpr float kPieceStep = 0.18f;
// In the pixels of pictures.
constexpr float kHungPiece = 178;
constexpr float kFittingRays = 1100;
constexpr float kFittingSeconds = 60;
/// After the one before.
constexpr float kNextPiece = 0.1f;

/// Of each two pieces of a suit. All that he leads with are people, and his card counts those.
struct SuitGain {
    const char* sign;
    Text name;
    // What one point of the bonus is multiplied by before it is shown.
    int shown;
};
// In the order of the pairs: attack for the first, defence for the second, command for the third.
constexpr std::array<SuitGain, 3> kGains{{{"emblem/swords.png", Text::SoldierAttack, 1},
                                          {"emblem/shield.png", Text::SoldierDefence, 1},
                                          {"emblem/command.png", Text::RankedCommand, kPopulationForCommand}}};

/// Two pieces of a suit, and what they add together.
struct Pair {
    // Ids of kinds, in the order of the slots; 0 where the suit has no row for this pair.
    std::array<int, 2> pieces{};
    int bonus = 0;
};

// Each row of a suit brings one further pair and its own bonus: the first row the pieces 1 and 2
// with attack, the second 3 and 4 with defence, the third 5 and 6 with command. Missing rows leave
// their pair at zeros, so there are three columns in any case.
std::array<Pair, 3> getPairs(int suitType) {
    const auto rows = getSuitRows(suitType);
    std::array<Pair, 3> pairs;
    if (!rows.empty()) pairs[0] = {{rows[0]->getWeapon1Id(), rows[0]->getWeapon2Id()}, rows[0]->getAttck()};
    if (rows.size() > 1) pairs[1] = {{rows[1]->getWeapon3Id(), rows[1]->getWeapon4Id()}, rows[1]->getDefense()};
    if (rows.size() > 2) pairs[2] = {{rows[2]->getWeapon5Id(), rows[2]->getWeapon6Id()}, rows[2]->getCMD()};
    return pairs;
}

/// Whether the same hero wears the piece of the same suit and quality in that slot.
bool isWornWith(const Weapon& piece, int slot) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    const Weapon* other = findWorn(piece.getHeroId(), slot);
    // An empty slot does not match, and neither does a piece of the same suit in another quality.
    return other != nullptr && other->getBaseWeapon()->getSuitType() == kind.getSuitType() &&
           other->getBaseWeapon()->getQuality() == kind.getQuality();
}

/// The hero stands before the light, and what belongs together hangs around him.
Ref<Node> createFitting(const Hero& hero, const std::vector<const BaseWeapon*>& pieces) {
    // The pieces come two by two, left and right, one pair to a row.
    Ref<Node> place = Node::create();
    place->setContentSize(BMLayout::size());
    const HeroLook look = getOwnLook(hero);
    uiAddWholePicture(*place, look.getDoorstep(), {0.5f, 1});
    place->add(makeRays(kFittingRays, kFittingSeconds), {.at = place->at(0.5f, kFittingMiddle)});
    place->add(Sprite::create(look.getVictor()),
               {.at = place->at(0.5f, kFittingFoot), .anchor = {0.5f, 0}, .height = kFittingHero * place->getHeight()});
    const size_t rows = pieces.size() / 2;
    float wait = kGroundThere;
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Ref<Sprite> piece = createLargePiece(*pieces.at(i));
        // The middle ones of a whole suit hang farthest out.
        const size_t row = i / 2;
        const float out = rows > 1 && row != 1 ? kPieceNearer : kPieceOut;
        // Rows are spread evenly about the middle: three of them lie at +0.18, 0 and -0.18 of the
        // height, a single one at 0.
        const float up = (static_cast<float>(rows - 1) / 2 - static_cast<float>(row)) * kPieceStep;
        const Point at = place->at(0.5f + (i % 2 == 0 ? -out : out), kFittingMiddle + up);
        // A piece without a picture is passed over and takes up no waiting time.
        if (place->add(piece, {.at = at, .height = BMLayout::toUnits(kHungPiece)}) == nullptr) continue;
        // The scale that fits the height has to be read before it is set to 0, as the growing
        // piece must end at it.
        const float size = piece->getScale();
        piece->setScale(0);
        // Each grows a little too large and settles back, 0.24 seconds in all. The next one starts
        // after 0.1, so they overlap, and the sixth starts half a second after the first.
        piece->run(sequence(delay(wait), sineOut(scaleTo(0.14f, 1.25f * size)), sineIn(scaleTo(0.1f, size))));
        wait += kNextPiece;
    }
    return place;
}

}  // namespace

void uiAddSuit(Node* panel, const Weapon& worn, float y) {
    const float gap = BMLayout::toUnits(kGap);
    const auto place = [&](float x, float down) { return Point{x, y * panel->getHeight() - BMLayout::toUnits(down)}; };
    panel->add(Label::create(TranslateUI(Text::SetBonusByPairs),
                             {.size = 24, .color = kOnPanel.caption, .maxWidth = 0.9f * panel->getWidth()}),
               {.at = place(panel->getWidth() / 2, -kCaptionUp)});
    const auto pairs = getPairs(worn.getBaseWeapon()->getSuitType());
    const float width = panel->getWidth() / static_cast<float>(pairs.size());
    // What the weapon's suit adds counts for all of them.
    const Weapon* weapon = findWorn(worn.getHeroId(), 1);
    const bool isLeading =
        weapon != nullptr && weapon->getBaseWeapon()->getSuitType() == worn.getBaseWeapon()->getSuitType();
    // How many pairs count, from the first one on. With a weapon of another suit in slot 1, or
    // none, no pair of this suit does.
    const size_t counted = isLeading ? getPairBonuses(getWorn(worn.getHeroId())).size() : 0;
    // Runs from 1 to 6 through all the columns, as the pairs are listed in the order of the slots.
    int slot = 0;
    for (size_t i = 0; i < pairs.size(); ++i) {
        const float middle = (static_cast<float>(i) + 0.5f) * width;
        float side = -1;
        int found = 0;
        // A whole pair is of no use before the one that it needs.
        const bool isLocked = i > counted;
        for (const int id : pairs.at(i).pieces) {
            // Counted up before a missing picture can skip the rest, or the later pieces would be
            // compared with the wrong slots.
            const bool isWorn = isWornWith(worn, ++slot);
            found += isWorn ? 1 : 0;
            // The first piece stands left of the column's middle and the second right of it, 39.5
            // pixels away each: half of 74 and the gap of 5.
            const float aside = side * (BMLayout::toUnits(kPieceSize) + gap) / 2;
            side = -side;
            const BaseWeapon* kind = rowsOf<BaseWeapon>().find(id);
            const Ref<Sprite> picture = kind != nullptr ? createPiece(*kind) : nullptr;
            if (picture == nullptr) continue;
            picture->setPassesOpacity(true);
            // Worn pieces of a locked pair are dim too, though they keep their sign. With one pair
            // counted, the second is open and the third locked.
            if (!isWorn || isLocked) picture->setOpacity(kNotWorn);
            if (isWorn) picture->add(Sprite::create("suit/worn.png"), {.at = picture->at(0.86f, 0.16f), .z = 1});
            panel->add(picture, {.at = place(middle + aside, kPieceDown),
                                 .anchor = {0.5f, 0.5f},
                                 .height = BMLayout::toUnits(kPieceSize)});
        }
        // What both give together stands below them.
        const auto [sign, name, shown] = kGains.at(i);
        const float beside = BMLayout::toUnits(kSign) / 2;
        const bool isEarned = i < counted;
        const TextStyle style{.font = isEarned ? "Title" : "Arial",
                              .size = isEarned ? 25.0f : 23.0f,
                              .color = isEarned ? kOnPanel.good : kOnPanel.caption,
                              .maxWidth = width - 2 * beside - 3 * gap};
        std::string told = formatStr("%s +%d", TranslateUI(name), pairs.at(i).bonus * shown);
        // So many pieces of the pair are there.
        if (!isEarned) told += formatStr(" (%d/%d)", found, static_cast<int>(pairs.at(i).pieces.size()));
        // Moved right by half a sign, so that sign and text together stand about the middle. The
        // text comes first, because the sign is placed by its left edge, which depends on how long
        // the text is.
        const Label* gain = panel->add(Label::create(told, style), {.at = place(middle + beside, kGainDown)});
        Sprite* picture = panel->add(Sprite::create(isLocked ? "emblem/lock.png" : sign),
                                     {.at = place(gain->getBoundingBox().x - 2 * beside - gap, kGainDown),
                                      .anchor = {0, 0.5f},
                                      .height = BMLayout::toUnits(kSign)});
        // The lock stays bright; a sign is dimmed only while its pair is open but not complete.
        if (picture != nullptr && !isEarned && !isLocked) picture->setOpacity(kNotWorn);
    }
}

void celebratePairs(const Hero& hero, size_t before) {
    const auto bonuses = getPairBonuses(getWorn(hero.getId()));
    // Fewer pairs than before, or as many, are no reason to celebrate.
    if (bonuses.size() <= before) return;
    const bool isWhole = bonuses.size() == kGains.size();
    std::vector<const BaseWeapon*> pieces;
    // The last pair brings all six pieces into the picture, otherwise only the new ones appear.
    // The gains below list the new pairs in both cases.
    for (size_t pair = isWhole ? 0 : before; pair < bonuses.size(); ++pair) {
        // The second pair, with index 1, lies in slots 3 and 4. Both must be filled here, as their
        // pieces are read without a check.
        for (const int slot : {1, 2})
            pieces.push_back(findWorn(hero.getId(), 2 * static_cast<int>(pair) + slot)->getBaseWeapon());
    }
    // As his card tells it.
    const auto values = getCardValues(hero, getWorn(hero.getId()));
    std::vector<std::string> gains;
    for (size_t pair = before; pair < bonuses.size(); ++pair) {
        // The card's values for attack, defence and command start at index 1, in the order of
        // kGains. They include the bonus already, so the value before is found by taking it off:
        // 120 now with a bonus of 20 rose from 100.
        const int64_t now = values.at(pair + 1);
        gains.push_back(describeRise(kGains.at(pair).name, now - int64_t{bonuses[pair]} * kGains.at(pair).shown, now));
    }
    showMoment({.text = TranslateUI(isWhole ? Text::WholeSuit : Text::TheyMatch),
                .name = TranslateUI(Text::SetBonus),
                .sound = &AudioMgr::musicWeaponAdv,
                .facts = gains,
                .place = createFitting(hero, pieces)});
}
