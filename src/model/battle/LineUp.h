#pragma once

#include <memory>
#include <optional>
#include <span>

#include "model/battle/TeamList.h"

/// How many of a kind stand in the field. The wall goes by its building type and counts 1.
struct ItemSimple {
    int soldierType = 0;
    int count = 0;

    friend bool operator==(const ItemSimple&, const ItemSimple&) = default;
};

ItemSimple getItem(const TeamX& team);

inline void addItems(std::vector<ItemSimple>& items, const std::optional<ItemSimple>& item) {
    if (item) items.push_back(*item);
}
void addItems(std::vector<ItemSimple>& items, std::span<TeamX* const> teams);
inline void addItems(std::vector<ItemSimple>& items, const std::vector<ItemSimple>& others) {
    items.insert(items.end(), others.begin(), others.end());
}

/// All of these in this order.
template <class... Parts>
std::vector<ItemSimple> getItemSimples(const Parts&... parts) {
    std::vector<ItemSimple> items;
    (addItems(items, parts), ...);
    return items;
}

/// What a side still has in the field at a step. Only the team that fights is the step's own: large battles have
/// thousands of steps, and those in a row share the list of all others.
class LineUp {
public:
    LineUp() = default;
    explicit LineUp(std::vector<ItemSimple> others)
        : m_pOthers(std::make_shared<const std::vector<ItemSimple>>(std::move(others))) {}

    /// The same with the team that fights in front, if it still stands, and without the first so many others.
    LineUp with(std::optional<ItemSimple> fighter, size_t skipped = 0) const;

    /// Off where the team that fights has fallen or fled, or waits for its turn among the others.
    bool startsWithFighter() const { return m_oFighter.has_value(); }

    std::vector<ItemSimple> getItems() const;

private:
    std::optional<ItemSimple> m_oFighter;
    std::shared_ptr<const std::vector<ItemSimple>> m_pOthers;
    size_t m_iSkipped = 0;
};
