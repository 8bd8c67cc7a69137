#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "model/role/Role.h"

class BaseRoleCfg;
class Label;
class args;
struct NameChange;

/// All about the player's lord, and the ways to what belongs to him.
class RoleInfoLayer final : public Layer {
public:
    static Ref<RoleInfoLayer> create() { return make<RoleInfoLayer>(); }
    bool init() override;

private:
    void addName();
    void addLevel();
    void addVip();
    void addRows(const BaseRoleCfg& grants);
    /// What the player may have changed behind the buttons of the rows.
    void refreshRows();
    Label* addRow(const std::string& value);
    /// A button at the end of the row that was added last.
    void addWay(const MenuItem::Call& act);
    void placeCrown();

    void callAlliance();
    void callChangeName();
    void open(const char* screen, const Ref<Object>& data = nullptr);
    void eventChangeName(const NameChange& change);

    /// What only the server knows.
    void reqGetRoleInfo();
    void respGetRoleInfo(const args& reply);

    Ref<Role> m_pRole;
    int m_iRows = 0;
    Label* m_pName = nullptr;
    Label* m_pAlliance = nullptr;
    Label* m_pHeroes = nullptr;
    Label* m_pWilds = nullptr;
    Label* m_pTroops = nullptr;
    Label* m_pPower = nullptr;
    Label* m_pRank = nullptr;
    Label* m_pCities = nullptr;
    Label* m_pOres = nullptr;
};
