#include "soldiers/SoldierList.h"

#include <algorithm>

#include "base/Search.h"
#include "engine/controls/MenuItem.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/guide/MissionIds.h"
#include "uikit/Things.h"

namespace {

constexpr int kArchers = 4;
constexpr int kInfantry = 5;

}  // namespace

bool SoldierList::init(const Ref<Building>& building, Size size, float cellHeight) {
    m_pBuilding = building;
    m_fCellHeight = cellHeight;
    return TableView::init(
        {.size = size, .cellSize = {size.width, cellHeight}, .fill = {this, &SoldierList::fillCell}, .priority = -1});
}

void SoldierList::show(std::vector<Ref<Soldier>> kinds, float rate) {
    std::ranges::stable_sort(kinds, {}, [](const Ref<Soldier>& kind) { return kind->getPreBuildingLevel(); });
    m_vecKinds = std::move(kinds);
    m_fRate = rate;
    const float length = static_cast<float>(m_vecKinds.size()) * m_fCellHeight;
    setBouncing(length >= getHeight());
    reload(static_cast<int>(m_vecKinds.size()));
}

Training* SoldierList::findTraining() const {
    return findFirst(getMyCity()->getTrainingArray(), [this](const Training& training) {
        const auto isSame = [&training](const Soldier& kind) { return kind.getType() == training.getSoldierType(); };
        return findFirst(m_vecKinds, isSame) != nullptr;
    });
}

void SoldierList::fillCell(TableCell* cell, int index) {
    const Ref<Soldier>& kind = m_vecKinds[static_cast<size_t>(index)];
    const auto* item = cell->add(SoldierItemLayer::create(
        {.soldier = kind, .building = m_pBuilding, .training = Ref<Training>(findTraining()), .rate = m_fRate},
        cell->getContentSize()));
    const Training* training = findTraining();
    if (training != nullptr && training->getSoldierType() != kind->getType()) return;
    const auto classOf = [](const Ref<Soldier>& one) { return SoldierKind{one->getType()}.soldierClass(); };
    const int soldierClass = classOf(kind);
    if (std::ranges::find(m_vecKinds, soldierClass, classOf) - m_vecKinds.begin() != index) return;
    if (soldierClass == kInfantry) nameThing(*item->getMisProduce(), Thing::FirstSoldiers);
    if (soldierClass == kArchers) nameThing(*item->getMisProduce(), Thing::FirstArchers);
}
