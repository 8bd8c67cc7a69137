#pragma once

#include <string>
#include <vector>

#include "model/battle/BattleValue.h"
#include "model/city/City.h"
#include "model/heroes/Hero.h"
#include "model/troops/TroopPlan.h"

/// A troop that the player puts together of a hero and soldiers of one city. The model changes only when it is formed.
class TroopDraft {
public:
    TroopDraft() = default;
    /// Begins with all of a troop that is formed anew; without one it becomes a new troop.
    TroopDraft(const Ref<City>& city, const Ref<Troop>& troop);

    const Ref<City>& getCity() const { return m_pCity; }
    const Ref<Troop>& getTroop() const { return m_pTroop; }

    /// Keeps what is still there after the model has changed.
    void refresh();

    /// Those who could lead it, but for the one who does. Whoever suits its soldiers best comes first.
    const std::vector<Ref<Hero>>& getFreeHeroes() const { return m_vecFreeHeroes; }
    /// Whether he has learnt to lead most of them, or of those who could join.
    bool suits(const Hero& hero) const;
    /// Null for none.
    const Ref<Hero>& getHero() const { return m_pHero; }
    /// The strongest who is free for its soldiers and can lead them all. Null where somebody does, and for scouts.
    Ref<Hero> findLeader() const;
    /// Whoever led it before is free again.
    void setHero(const Ref<Hero>& hero);

    const SoldierCounts& getSoldiers() const { return m_mapSoldiers; }
    /// Who else could join. Nobody leaves a city that is attacked.
    SoldierCounts getOthers() const;
    /// As many of them as there are.
    void add(int soldierType, int quantity);
    /// Those of them whom a call for all brings: scouts only join scouts.
    SoldierCounts getCalled() const;
    void addAll();
    /// As many of them as the hero has room for.
    void fillUp();
    /// Whoever is too many for the hero stays at home.
    void dropSurplus();
    /// They come with the strongest who is free, and as many as he can lead.
    void callAll();
    /// Of a troop that is formed anew: whoever would march with it.
    void callRecruits();
    /// Whether a call for all would bring anybody.
    bool canGrow() const;
    void remove(int soldierType) { m_mapSoldiers.erase(soldierType); }

    int64_t getPopulation() const;
    /// How much population the hero can lead, and how much of it is left; 0 without hero.
    int64_t getPopulationLed() const;
    int64_t getPopulationLeft() const;

    /// As it would be in battle.
    BattleValue getWorth() const;

    /// What it is called when the player types no name.
    std::string getName() const;

private:
    bool canLead(const Hero& hero) const;
    void sortHeroes();
    /// Those at home and those of the troop. Defences stay on the wall.
    SoldierCounts getAll() const;

    Ref<City> m_pCity;
    Ref<Troop> m_pTroop;
    Ref<Hero> m_pHero;
    std::vector<Ref<Hero>> m_vecFreeHeroes;
    SoldierCounts m_mapSoldiers;
};
