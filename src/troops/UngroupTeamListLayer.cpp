#include "troops/UngroupTeamListLayer.h"

#include "uikit/panels/ItemCards.h"

bool UngroupTeamListLayer::init(float width, const Callback<int>& chosen) {
    const auto choose = [this, chosen](int index) { chosen(m_vecSoldiers[static_cast<size_t>(index)].first); };
    return CardList::init({.frame = "SecondUIBG/buduibingkuang.png",
                           .width = width,
                           .fill = {this, &UngroupTeamListLayer::fillCard},
                           .touched = {this, choose}});
}

void UngroupTeamListLayer::show(const SoldierCounts& soldiers) {
    m_vecSoldiers.assign(soldiers.begin(), soldiers.end());
    reload(static_cast<int>(soldiers.size()));
}

void UngroupTeamListLayer::fillCard(TableCell* frame, int index) {
    const auto& [type, quantity] = m_vecSoldiers[static_cast<size_t>(index)];
    frame->add(getSoldierSprite(type, quantity, false), {.at = frame->at(0.5f, 0.5f)});
}
