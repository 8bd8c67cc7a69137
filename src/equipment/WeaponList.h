#pragma once

#include <map>
#include <set>
#include <vector>

#include "engine/views/TableView.h"
#include "model/heroes/Hero.h"
#include "model/heroes/Weapon.h"

/// Pieces that nobody wears, a row for each: the best ones first or last, and before them those that have joined since.
///
///     m_pList = add(WeaponList::create({{TranslateUI(Text::WearPiece), {this, &WeaponListLayer::callWeaponWear}}},
///     height)); m_pList->show(getSpare(slot));
class WeaponList final : public TableView {
public:
    /// The buttons of each row, from its top to its bottom.
    struct Act {
        std::string caption;
        Callback<Ref<Weapon>> call;
        /// It gives the piece away.
        bool isGrave = false;
        /// Whether it is grey. A tap tells why.
        std::function<bool()> isClosed = [] { return false; };
    };
    enum class Order : uint8_t { BestFirst, WeakestFirst };
    static Ref<WeaponList> create(const std::vector<Act>& acts, float height, Order order = Order::BestFirst) {
        return make<WeaponList>(acts, height, order);
    }
    bool init(const std::vector<Act>& acts, float height, Order order);

    /// Rows tell from now on how much better or worse their pieces are than what the hero wears; null for nothing.
    void compareWith(const Ref<Hero>& hero, const Weapon* worn) {
        m_pHero = hero;
        m_pWorn = Ref<const Weapon>(worn);
    }
    /// Rows slide to their new places.
    void show(std::vector<Ref<Weapon>> pieces);
    float getRowHeight() const { return m_fRowHeight; }
    /// Below the last row.
    float getRoomLeft() const { return getHeight() - static_cast<float>(getCount()) * m_fRowHeight; }

private:
    void sort(std::vector<Ref<Weapon>>& pieces) const;
    void fillRow(TableCell* row, int index);
    /// How far above the lower edge of the list each row in sight lies.
    std::map<const Weapon*, float> getHeights() const;
    void slideFrom(const std::map<const Weapon*, float>& heights);

    std::vector<Act> m_vecActs;
    float m_fRowHeight = 0;
    Ref<Hero> m_pHero;
    Ref<const Weapon> m_pWorn;
    Order m_eOrder = Order::BestFirst;
    std::vector<Ref<Weapon>> m_vecPieces;
    /// Those that the player sees for the first time.
    std::set<const Weapon*> m_setNew;
};
