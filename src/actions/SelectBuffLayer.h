#pragma once

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseProperty.h"
#include "model/troops/Troop.h"
#include "model/world/MarchPlan.h"
#include "uikit/maps/BattleProps.h"

class OddsBar;
class MarchScene;
class MenuItem;
class TableCell;
class TableView;

/// The last step to a march: battle props that the troop takes along, and the order to set out.
class SelectBuffLayer final : public Layer {
public:
    /// Of the troops that could go instead.
    using ListMaker = Ref<Layer> (*)(const MarchPlan& plan);
    /// Whoever hasn't chosen the troop from their list can still do so.
    static Ref<SelectBuffLayer> create(const Ref<Troop>& troop, const MarchPlan& plan, ListMaker others = nullptr) {
        return make<SelectBuffLayer>(troop, plan, others);
    }
    bool init(const Ref<Troop>& troop, const MarchPlan& plan, ListMaker others);

private:
    /// Above all else where rebels wait. Gives back how high it is.
    float addOdds(Node* board);
    bool helps(int prop) const;
    /// Those that are shown keep their places, so that the next tap meets the one that was meant.
    void chooseProps();
    int countRows() const;
    void addProps(Node* board, float top);
    /// Who goes, and where, below the odds. Gives back how much of the board is left.
    float addTroop(Node* board, float odds);
    void fillRow(TableCell* row, int index);
    void fillPlace(Node* place, const Ref<BaseProperty>& prop, bool isFirst);
    /// What a prop would change: the way's length, or who comes back from the fight.
    PropHelp foresee(int prop) const;

    void callUseProp(const Ref<BaseProperty>& prop);
    void refresh();

    /// Whoever is bound to lose sees it on the button, and a way to an easier goal beside it.
    void warn();
    void callEasierGoal();
    void callScout();
    /// They come along.
    void callHeal();
    void callOtherTroop();
    /// Whoever would lose the place that the troop guards is asked first.
    void callSetOut();
    void eventRefreshTroops();

    Ref<Troop> m_pTroop;
    MarchPlan m_oPlan;
    ListMaker m_pOthers = nullptr;
    std::vector<Ref<BaseProperty>> m_vecProps;
    TableView* m_pList = nullptr;
    /// Null where no rebels wait.
    OddsBar* m_pOdds = nullptr;
    MarchScene* m_pTroopScene = nullptr;
    MenuItem* m_pSetOut = nullptr;
    MenuItem* m_pEasier = nullptr;
    /// In its place while men who could come along lie in bed.
    MenuItem* m_pHeal = nullptr;
};
