#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "model/role/Role.h"

class BaseRoleCfg;
class Label;
class ProgressBar;
class Sprite;
class getRoleInfo;
struct NameChange;
struct ScreenOptions;

/// All about the player's lord, and the ways to what belongs to him.
class RoleInfoLayer final : public Layer {
public:
    static Ref<RoleInfoLayer> create() { return make<RoleInfoLayer>(); }
    bool init() override;

private:
    void addName();
    void addLevel();
    void addVip();
    void addFacts(const BaseRoleCfg& grants);
    /// What may change while the page is open, not least behind its buttons.
    void refresh();
    void refreshLevel();
    /// The next one. Where it leads to a page, its whole box is a button.
    Label* addFact(const std::string& value, const MenuItem::Call& act = {});
    void placeCrown();

    void callAlliance();
    void callDetails();
    void callChangeName();
    ScreenOptions overMe();
    void open(const char* screen);
    void eventChangeName(const NameChange& change);

    /// What only the server knows.
    void reqGetRoleInfo();
    void respGetRoleInfo(const getRoleInfo& result);

    Ref<Role> m_pRole;
    int m_iFacts = 0;
    float m_fFactsTop = 0;
    Node* m_pBoard = nullptr;
    Node* m_pPlate = nullptr;
    /// To what is his, and in their place all that he seldom asks for.
    Node* m_pWays = nullptr;
    Node* m_pDetails = nullptr;
    MenuItem* m_pMore = nullptr;
    Label* m_pName = nullptr;
    Label* m_pLevel = nullptr;
    ProgressBar* m_pBar = nullptr;
    Label* m_pExperience = nullptr;
    Sprite* m_pVip = nullptr;
    Label* m_pAlliance = nullptr;
    Label* m_pHeroes = nullptr;
    Label* m_pWilds = nullptr;
    Label* m_pTroops = nullptr;
    Label* m_pPower = nullptr;
    Label* m_pExploitAnd = nullptr;
    Label* m_pExploit = nullptr;
    Label* m_pRank = nullptr;
    Label* m_pSouls = nullptr;
    Label* m_pCities = nullptr;
    Label* m_pOres = nullptr;
};
