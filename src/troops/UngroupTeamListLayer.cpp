/*
 * Shows counts of soldiers as cards, one for each kind. show() copies the counts into a vector,
 * since cards are filled and tapped by index, and a tap turns the index back into the kind for the
 * callback.
 */
#include "troops/UngroupTeamListLayer.h"

#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"

bool UngroupTeamListLayer::init(float width, const Callback<int>& chosen) {
    const auto choose = [this, chosen](int index) { chosen(m_vecSoldiers[static_cast<size_t>(index)].first); };
    return CardList::init(
        {.frame = kFrame, .width = width, .fill = {this, &UngroupTeamListLayer::fillCard}, .touched = {this, choose}});
}

void UngroupTeamListLayer::show(const SoldierCounts& soldiers) {
    m_vecSoldiers.assign(soldiers.begin(), soldiers.end());
    reload(static_cast<int>(soldiers.size()));
}

void UngroupTeamListLayer::fillCard(TableCell* frame, int index) {
    const auto& [type, quantity] = m_vecSoldiers[static_cast<size_t>(index)];
    // The figure gets more width than its card has, 130 for 100, so it may reach past the sides.
    const Size room{1.3f * frame->getWidth(), 0.97f * frame->getHeight()};
    frame->add(TroopScene::createSoldiers(type, 1, room), {.at = frame->at(0.5f, 0.07f), .anchor = {0.5f, 0}});
    frame->add(NamePlate::create(std::to_string(quantity), {.size = 26}), {.at = frame->at(0.5f, 0.11f)});
}
