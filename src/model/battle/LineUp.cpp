/*
 * Makes line-ups that share one list of others, and spells out the items only on request.
 */
#include "model/battle/LineUp.h"

#include "model/battle/TeamX.h"

ItemSimple getItem(const TeamX& team) {
    return {team.getSoldierType(), team.getResultCount()};
}

void addItems(std::vector<ItemSimple>& items, std::span<TeamX* const> teams) {
    for (const TeamX* team : teams) items.push_back(getItem(*team));
}

LineUp LineUp::with(std::optional<ItemSimple> fighter, size_t skipped) const {
    // Copies the pointer and not the list, so a step costs little however many others there are.
    LineUp lineUp = *this;
    lineUp.m_oFighter = fighter;
    lineUp.m_iSkipped = skipped;
    return lineUp;
}

std::vector<ItemSimple> LineUp::getItems() const {
    std::vector<ItemSimple> items;
    if (m_oFighter) items.push_back(*m_oFighter);
    if (m_pOthers != nullptr) {
        // The number skipped must not exceed the size of the list.
        items.insert(items.end(), m_pOthers->begin() + static_cast<ptrdiff_t>(m_iSkipped), m_pOthers->end());
    }
    return items;
}
