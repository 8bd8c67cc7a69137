#pragma once

#include <array>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/BaseCopy.h"
#include "localdb/rows/BaseLansquenet.h"
#include "model/activities/CopyRun.h"
#include "model/heroes/Hero.h"

class Label;
class MenuItem;
class MercenaryCard;
class TabBar;
class ZoneScene;

/// The preparation for a zone of the copies: how hard it shall be, who leads, and who is hired. From here the player
/// sets out, or sweeps the whole zone at once.
class CopyMainLayer final : public Layer {
public:
    /// The hardest difficulty that is open, from 1 on.
    static Ref<CopyMainLayer> create(const Ref<BaseCopy>& zone, int difficulty) {
        return make<CopyMainLayer>(zone, difficulty);
    }
    bool init(const Ref<BaseCopy>& zone, int difficulty);
    /// The hardest difficulty that is open now, for each zone.
    void showProgress(const CopyRun::Progress& zones);

private:
    void loadHeroes();
    /// Another login may tell of others, and of what they have learnt.
    void refreshHeroes();

    // From the top of the board down.
    void addRadioButton();
    void addZone();
    void showHero();
    void initTroop();
    void addButtons();

    void refershCopyCount();
    void refreshCopyDifficulty();
    void refershSoldierData();
    void refreshButtons();
    /// How far those would come who are hired.
    void showOdds();
    /// How near to victory he is where they stop him, and by how much nearer than on his last visit.
    std::string describeCloseness(size_t falling);
    /// What helps most where no mercenaries do.
    void showAdvice(size_t falling, bool canHire);
    std::vector<std::pair<int, int>> listHired(const Hiring& hired) const;
    /// How many gates would fall.
    size_t foresee(const Hiring& hired) const;
    /// Who would lead farthest, and by how many gates. False where nobody helps.
    bool showHelp(size_t falling);
    /// What they cost in all.
    void showPrice();
    bool isSweeping() const { return m_iSecondsLeft > 0; }
    CopyPlan getPlan() const;

    void callChangeRadio(int difficulty);
    /// Another hero may lead.
    void callLeader();
    void callSelectTroop(size_t kind);
    void callSoldierInfo(size_t kind);
    void callReadyAction(bool sweeps);
    void askBeforeSweep(const std::string& question);
    /// A zone that he has never won: its master is someone to be met.
    bool isNewLand() const { return m_iDifficulty == 1; }
    void checkUseMoenyPay();
    void send();
    void respReadyAction(int status);
    void respAutoAction(int status, const SweepResult& result);
    void startSweep();
    void timeUpdate();
    void endSweep();

    void callBuyCount();
    void reqBuyCopyCount();
    void respBuyCopyCount(int status);

    Ref<BaseCopy> m_pZone;
    int m_iDifficulty = 1;
    int m_iChosenDifficulty = 1;
    /// Null when nothing is on offer.
    Ref<BaseLansquenet> m_pOffer;
    Hiring m_oHired;
    /// Of the chosen difficulty.
    std::vector<Ref<CopyDataCfg>> m_vecGates;
    /// Those who are there come first.
    std::vector<Ref<Hero>> m_vecHeroes;
    Ref<Hero> m_pStrongest;
    /// Who leads; null for nobody.
    Ref<Hero> m_pHero;
    bool m_bSweeps = false;
    bool m_bPaysDiamonds = false;
    /// Until the sweep is over; it shows what it brought only then.
    int m_iSecondsLeft = 0;
    SweepResult m_oSwept;
    /// How near he was at each gate when he left it last.
    std::map<int, int> m_mapBefore;

    Node* m_pBoard = nullptr;
    ZoneScene* m_pScene = nullptr;
    MenuItem* m_pBack = nullptr;
    Label* m_pCount = nullptr;
    MenuItem* m_pBuy = nullptr;
    MenuItem* m_pAdvice = nullptr;
    TabBar* m_pDifficulties = nullptr;
    std::array<MercenaryCard*, kMercenaryKinds> m_arrKinds{};
    MenuItem* m_pChallenge = nullptr;
    MenuItem* m_pSweep = nullptr;
};
