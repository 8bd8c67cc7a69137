#pragma once

#include <functional>
#include <optional>

#include "replay/Cheers.h"
#include "replay/EndRibbon.h"
#include "replay/Herald.h"
#include "replay/Orders.h"
#include "replay/RoundOptions.h"

struct BattleVerdict;
class BaseSkill;
class Duel;
class Straggler;
class Surroundings;
struct Arms;

/// A round of a replay: two armies shoot, run at each other and clash in the middle of the field. Where nobody is left
/// of one lies a broken shield, and who has lost his courage runs.
class ReplayRound final : public Node, private OrderedClash {
public:
    static constexpr float kBannerTime = 1.5f;
    /// So long all look at a leader who comes.
    static constexpr float kArrivalTime = 1.9f;
    /// Until the ground shakes below those who rejoice too early.
    static constexpr float kTooEarly = 0.7f;
    static Ref<ReplayRound> create(const RoundOptions& options) { return make<ReplayRound>(options); }
    bool init(const RoundOptions& options);
    /// Whoever is touched shows that he has felt it, and nothing of the outcome changes.
    bool touchBegan(const Touch& touch) override;
    /// Until the next one begins, as long as nobody waits.
    float getLength() const;
    /// 1 is as on the clock.
    float getPace() const { return m_fPace; }

    Survivors getSurvivors() const;
    /// It makes room for the next one.
    void leave();
    /// Whoever is left of a side runs home.
    void withdraw(BattleSide side, float seconds);
    /// They see something terrible; then the others run, and the winners after them.
    void chase(BattleSide winners, float stare, float run);
    float getBlowTime() const;
    /// The player has ordered the charge in time: his foes fall in one blow.
    bool isStormed(BattleSide side) const { return m_bIsStorming && side != m_eOwn; }
    /// How many of a side fall in the clash: some of the player's men may have fallen before it.
    int countFalling(BattleSide side) const;
    /// So many of the player's men don't fall who were to.
    void tellSaved(int men);
    /// So many more of a side fall in the clash, or fewer.
    void shiftLosses(BattleSide side, int more);
    /// The last ones of a side are counted later: leaders fight it out, or a mammoth falls.
    bool hasFinale() const { return m_pDuel != nullptr || m_bBeastFalls; }
    /// How long that takes, when all others have fought.
    float getFinaleTime() const;
    /// Other words tell whose they are, and how many.
    void hideSigns();
    /// The battle is over: they do so about their leader, and a ribbon says who has won, and why.
    void showEnd(const BattleVerdict& verdict, const OfBoth<FallenMen>& fallen);

private:
    struct Team {
        BattleSide side;
        ItemPiece team;
        Army* army;
        bool falls;
        bool flees;
        /// It hasn't been there before.
        bool comes;
        /// Others take its place in the next round.
        bool leaves;
    };

    /// Both sides wait until all are in their places.
    float getTimeOfShots() const;
    const Team& getTeam(BattleSide side) const;
    /// Of a round that is decided.
    const Team& getBeaten() const;
    void addTeam(BattleSide side, const RoundOptions& options);
    void addFray(const RoundOptions& options);
    void addCheers(const RoundOptions& options);
    void addStraggler(const RoundOptions& options);
    /// Where one side rides it.
    void addBeast(const RoundOptions& options);
    void openBattle(const Team& team, const RoundOptions& options);
    Ref<Action> clash(BattleSide side, Army* army);
    void addVolley(BattleSide side, const Arms& arms);
    /// Shortly before they meet.
    void addOrders(const RoundOptions& options);
    void holdOn() override;
    void fightOn() override;
    void makeRoomBelow(bool isNeeded) override;
    void showDeed(Choice choice, bool isTold, const std::function<void()>& goOn) override;
    void bleed() override;
    void strike(bool isStorming) override;
    /// Whatever lies on the ground, and all who stand on it.
    std::vector<Node*> getParts() const;
    void setFightsPace(float pace);
    /// Those in front, and whoever comes too late.
    std::vector<Ref<Fighter>> getFighters() const;
    /// Of all who fight, beside it.
    void setFightersPace(float pace);
    void addArrival(const Arrival& arrival, const ItemPiece& team);
    /// Whoever wins the round says so.
    void addCry(const RoundOptions& options);
    void addCall(BattleSide side, const RoundOptions& options);
    /// His skill decides it: the blow that follows is seen from afar.
    void addSkill(BattleSide side, const BaseSkill& skill);
    /// Where nobody is left of one side but its leader.
    void addDuel();
    void beginDuel();
    void fellBeast();
    /// What somebody has said in large letters makes way for the fight.
    void interrupt();
    /// Who has won.
    void tellOutcome();
    /// Where it isn't true, the ground shakes.
    void tellEnd(const std::string& text, const char* sign, Colours colours);
    /// In another node where it outlasts the round.
    void addOnGround(Point feet, const Ref<Sprite>& effect, float scale, Node* ground = nullptr);
    /// Nobody is left of them. Where leaders fight it out, the loser sits there instead.
    void dropArms(BattleSide side);
    void finish();
    void lose(const Team& team);

    Ground m_oGround;
    BattleSide m_eOwn = BattleSide::Attack;
    std::vector<Team> m_vecTeams;
    float m_fWait = 0;
    float m_fPace = 1;
    bool m_bIsLast = false;
    bool m_bAreNamed = false;
    bool m_bSeemsWon = false;
    Node* m_pField = nullptr;
    Node* m_pLitter = nullptr;
    Node* m_pView = nullptr;
    /// As a share of the window's height.
    float m_fGroundsEnd = 0;
    Node* m_pAbove = nullptr;
    Ref<Herald> m_pHerald;
    Surroundings* m_pSurroundings = nullptr;
    /// Null where a castle stands in it.
    Node* m_pHaze = nullptr;
    /// Behind those who fight in front.
    Ref<Fray> m_pFray;
    /// Null where he has no place.
    Straggler* m_pStraggler = nullptr;
    int m_iNumber = 0;
    /// Null where there is none.
    Ref<WarBeast> m_pBeast;
    bool m_bBeastFalls = false;
    /// Null where there is none.
    Duel* m_pDuel = nullptr;
    Ref<Cheers> m_pCheers;
    Weak<GreatDeed> m_pDeed;
    Orders* m_pOrders = nullptr;
    int m_iRiders = 0;
    /// A leader's skill decides it.
    bool m_bIsSkilful = false;
    bool m_bIsStorming = false;
    /// In the clash.
    OfBoth<int> m_arrFalling{};
    Callback<int> m_oBled;
    Callback<> m_oMet;
    Callback<> m_oStruck;
    Callback<> m_oDecided;
    FieldLook m_eLook = FieldLook::Meadow;
};
