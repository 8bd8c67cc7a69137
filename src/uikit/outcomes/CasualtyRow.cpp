/*
 * Shows a battle's casualties as three shares in one strip, by turning the outcome's counts into
 * pictures, numbers and words for createMenRow.
 */
#include "uikit/outcomes/CasualtyRow.h"

#include "base/Format.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/people/MenRow.h"

namespace {

// In the pixels of pictures.
constexpr float kStrip = 58;
constexpr float kFace = 50;

}  // namespace

Ref<Node> createCasualtyRow(const Outcome& outcome, float width) {
    const Casualties& men = outcome.men;
    // The first kind of soldier stands for all in the pictures, so outcome.soldiers must not be
    // empty.
    const int soldier = outcome.soldiers.front();
    const std::string home = formatStr("victory/home_%d.png", soldier);
    // The own gate goes before guards when both are set.
    const Text word = outcome.isAtOwnGate ? Text::HoldGate : men.areGuards ? Text::AreWell : Text::ComeHome;
    // Saved men move from the wounded to those at home, so the sum stays the same: 80 home, 15
    // wounded and 5 saved are shown as 85 and 10.
    const std::vector<MenShare> shares{
        {home, men.home + men.saved, word, kOnBoard.good},
        {formatStr("victory/wounded_%d.png", soldier), men.wounded - men.saved, Text::AreWounded, kOnBoard.rare[2]},
        {"victory/fallen.png", men.fallen, Text::HaveFallen, kOnBoard.value}};
    Ref<Node> row = Node::create();
    row->setPassesOpacity(true);
    row->add(NineSlice::create("SecondUIBG/tanchukuang04.png", Size{width, BMLayout::toUnits(kStrip)}));
    row->add(createMenRow(shares, {width, BMLayout::toUnits(kFace)}), {.at = {0, 0}, .anchor = {0.5f, 0.5f}});
    return row;
}
