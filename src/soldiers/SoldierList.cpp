/*
 * Shows the soldier kinds of one building as a table that follows what the player can pay for. A
 * list of kinds handed to show is sorted, checked for shortages and searched for the best kind to
 * make now, and fillCell then builds the cells from what was stored. A timer repeats the shortage
 * check and runs show again with the same kinds when the result differs. The building and the cell
 * height come from init, so it has to run before show. Kinds given to welcome are read while cells
 * are filled, so they shine from the next fill on.
 */
#include "soldiers/SoldierList.h"

#include <algorithm>

#include "base/Search.h"
#include "engine/controls/MenuItem.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "uikit/Things.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/widgets/Tag.h"

namespace {

/// Of the best one to build now, in usual rows.
constexpr float kNextHeight = 1.36f;
/// Of what is new, in pixels, and until the page has come.
constexpr float kNewLight = 420;
constexpr float kNewWait = 0.4f;
constexpr Point kNewInCamp{0.2f, 0.9f};
/// How many there are stands above.
constexpr Point kNewOnWall{0.2f, 0.12f};
constexpr float kLookSeconds = 0.2f;
constexpr int kArchers = 4;
constexpr int kInfantry = 5;

}  // namespace

bool SoldierList::init(const Ref<Building>& building, Size size, float cellHeight) {
    m_pBuilding = building;
    m_fCellHeight = cellHeight;
    schedule({this, &SoldierList::follow}, {.every = kLookSeconds});
    return TableView::init(
        {.size = size, .cellSize = {size.width, cellHeight}, .fill = {this, &SoldierList::fillCell}, .priority = -1});
}

void SoldierList::follow() {
    // Every kind has its place in both lists, so a plain comparison finds a change in one of them.
    // Rebuilding just on a change spares the cells, and a finger on them, five reloads a second.
    if (findShortages() != m_vecShortages) show(m_vecKinds, m_fRate);
}

std::vector<Shortage> SoldierList::findShortages() const {
    std::vector<Shortage> shortages;
    for (const Ref<Soldier>& kind : m_vecKinds) shortages.push_back(getShortage(*kind));
    return shortages;
}

void SoldierList::show(std::vector<Ref<Soldier>> kinds, float rate) {
    // findNext searches from the back and relies on this order. Kinds of the same level stay as
    // the caller gave them.
    std::ranges::stable_sort(kinds, {}, [](const Ref<Soldier>& kind) { return kind->getPreBuildingLevel(); });
    m_vecKinds = std::move(kinds);
    m_fRate = rate;
    // Both searches read m_vecKinds, so they come after the new kinds are stored. m_pNext is a
    // bare pointer to a soldier that m_vecKinds keeps alive, and has to be found again whenever
    // the kinds are replaced.
    m_vecShortages = findShortages();
    m_pNext = findNext();
    const bool isWall = m_pBuilding->getType() == iTYPE_MILITARY_WALL;
    const float rows = static_cast<float>(m_vecKinds.size());
    std::vector<float> heights(m_vecKinds.size(), m_fCellHeight);
    // The rows keep their total height: of five rows of 100 the best one gets 136 and the other
    // four 91 each, which is 500 again. A single row has no others to take from, and would divide
    // by zero.
    if (isWall && m_pNext != nullptr && heights.size() > 1) {
        // It takes some of the others' room.
        std::ranges::fill(heights, m_fCellHeight * (rows - kNextHeight) / (rows - 1));
        heights[static_cast<size_t>(std::ranges::find(m_vecKinds, m_pNext) - m_vecKinds.begin())] =
            kNextHeight * m_fCellHeight;
    }
    setBouncing(rows * m_fCellHeight >= getHeight());
    reload(heights);
}

int64_t SoldierList::welcome(const std::vector<int64_t>& kinds) {
    // There has to be at least one kind, since the last one is given back as the newest.
    m_vecNew = kinds;
    return kinds.back();
}

void SoldierList::scrollTo(int kind) {
    const auto found = std::ranges::find(m_vecKinds, kind, [](const Ref<Soldier>& one) { return one->getType(); });
    if (found != m_vecKinds.end()) scrollToCell(static_cast<int>(found - m_vecKinds.begin()));
}

const Soldier* SoldierList::findNext() const {
    if (findTraining() != nullptr) return nullptr;
    // Kinds of levels 1, 4 and 7 in a building of level 5: the 7 is passed over, the 4 is taken if
    // nothing is short for it, and else the 1 is tried.
    const auto next = std::find_if(m_vecKinds.rbegin(), m_vecKinds.rend(), [this](const Ref<Soldier>& kind) {
        return kind->getPreBuildingLevel() <= m_pBuilding->getLevel() && getShortage(*kind) == Shortage::None;
    });
    return next != m_vecKinds.rend() ? next->get() : nullptr;
}

// Trainings of kinds that aren't in this list are passed over, so they don't hold it up.
Training* SoldierList::findTraining() const {
    return findFirst(getMyCity()->getTrainingArray(), [this](const Training& training) {
        const auto isSame = [&training](const Soldier& kind) { return kind.getType() == training.getSoldierType(); };
        return findFirst(m_vecKinds, isSame) != nullptr;
    });
}

void SoldierList::fillCell(TableCell* cell, int index) {
    const Ref<Soldier>& kind = m_vecKinds[static_cast<size_t>(index)];
    // In the camp each has its use.
    const bool isCamp = m_pBuilding->getType() == iTYPE_MILITARY_CAMP;
    const bool isNext = m_pNext != nullptr && (isCamp || kind == m_pNext);
    const auto* item = cell->add(SoldierItemLayer::create({.soldier = kind,
                                                           .building = m_pBuilding,
                                                           .training = Ref<Training>(findTraining()),
                                                           .rate = m_fRate,
                                                           .isNext = isNext},
                                                          cell->getContentSize()));
    if (std::ranges::find(m_vecNew, kind->getType()) != m_vecNew.end()) {
        cell->add(makeLightBurst(kNewLight, kNewWait), {.at = cell->at(kNewInCamp.x, 0.5f), .z = 1});
        uiAddTag(cell, Text::IsNew, isCamp ? kNewInCamp : kNewOnWall);
    }
    const Training* training = findTraining();
    if (training != nullptr && (training->getSoldierType() != kind->getType() || training->getIsDrummed())) return;
    const auto classOf = [](const Ref<Soldier>& one) { return SoldierKind{one->getType()}.soldierClass(); };
    const int soldierClass = classOf(kind);
    // The first cell of a class carries the name, so kinds of classes 5, 5 and 4 name the cells 0
    // and 2.
    if (std::ranges::find(m_vecKinds, soldierClass, classOf) - m_vecKinds.begin() != index) return;
    nameThing(*item->getMisProduce(), soldierClass == kInfantry  ? Thing::FirstSoldiers
                                      : soldierClass == kArchers ? Thing::FirstArchers
                                                                 : Thing::OtherSoldiers);
}
