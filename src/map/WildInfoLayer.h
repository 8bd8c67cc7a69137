#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "model/world/MarchPlan.h"
#include "model/world/RebelFight.h"
#include "model/world/WildNode.h"

class Label;
class MenuItem;
class Troop;

/// Tells of wild land around the city: what it gives, how long it stays, and who guards what. The player attacks it
/// from here, or gives it up.
class WildInfoLayer final : public Layer {
public:
    static Ref<WildInfoLayer> create(const Ref<WildNode>& wild) { return make<WildInfoLayer>(wild); }
    bool init(const Ref<WildNode>& wild);

private:
    /// How the fight would go.
    void addOdds(Troop& own);
    void showLand();
    void showOwnLand();
    void addPlaceAndTime();
    void addGuards();
    void addLoot();
    /// What it brings each hour, if it does.
    bool addYield(Point from, float letters);
    /// Why the fight is dear and what would help, or what is said about the place.
    void addStory(std::string_view usual);
    /// To attack it, or to give it up.
    void addOrder();
    /// Instead of that.
    void addForming();
    /// Who else could come along, or be trained, before a fight that would cost the troop much. Null for nobody.
    MenuItem* addMoreMen();

    void refreshTime();
    void refreshWild();
    /// Others than the card has counted would go: some have joined somebody else, or have come.
    void refreshMen();

    /// With all that waits for the next troop.
    Forecast foreseeWith(const Troop& troop) const;
    /// Many would fall, or all.
    bool isDear(const Troop& troop) const;
    MarchPlan makePlan() const;

    void callAttack();
    void callForm();
    /// The fight looks different now.
    void reopen();
    void callAbandonWild();

    /// As it was when the player tapped it.
    Ref<WildNode> m_pWild;
    /// Whom all that the card tells is about. Null without a troop.
    Ref<Troop> m_pGoer;
    int m_iGoing = 0;
    std::string m_oStrName;
    Node* m_pPanel = nullptr;
    Label* m_pTimeLeft = nullptr;
    /// What is said about the place, where nothing decides the fight.
    Label* m_pStory = nullptr;
    /// His troops are away, and more men are at home.
    bool m_bNeedsTroop = false;
    /// Something that he has, or could have, helps in this fight.
    bool m_bIsHelped = false;
    /// Of land that works for the player.
    bool m_bIsHopeless = false;
    /// The height of the button on the panel.
    float m_fButton = 0;
};
