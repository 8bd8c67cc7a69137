#pragma once

#include <optional>

#include "replay/Ambush.h"
#include "replay/Army.h"
#include "replay/EndRibbon.h"
#include "replay/Fray.h"
#include "replay/GreatDeed.h"
#include "replay/Herald.h"

struct BattleVerdict;
class BaseSkill;
class Duel;
class Straggler;
class Surroundings;
struct Arms;

struct Survivors {
    OfBoth<std::vector<Army::Survivor>> inFront;
    /// Null for a new one.
    Ref<Fray> fray;
};

struct RoundOptions {
    const BattlePiece& piece;
    /// Null for the first one, which begins with a banner, for which all else waits.
    const BattlePiece* before = nullptr;
    /// Who was left in it, where it has just been seen.
    Survivors survivors = {};
    /// Null for the last one.
    const BattlePiece* after = nullptr;
    /// Of the battle. In the last round they stay, and whoever is left of the others runs.
    BattleSide winners = BattleSide::Attack;
    /// The player's.
    BattleSide own = BattleSide::Attack;
    /// Where they fight, and where the beaten are, also in the next one.
    Node* field;
    /// Where lies what they have lost, below all who fight; null where it goes with the round.
    Node* litter = nullptr;
    /// All soldiers of each side, also those who wait for their turn, where they are told together.
    std::optional<OfBoth<int64_t>> men = {};
    /// For what is seen before all who fight; null for the round itself.
    Node* above = nullptr;
    /// The teams have met, and their losses are there.
    Callback<> met = {};
    /// The blow falls, and with it the first of them.
    Callback<> struck = {};
    /// One leader has beaten the other.
    Callback<> decided = {};
    /// Somebody begins to speak above the field, or ends.
    Callback<bool> speaks = {};
    FieldLook look = FieldLook::Meadow;
    std::optional<Arrival> arrival = {};
    /// The winners rejoice too early: somebody comes in the next one.
    bool seemsWon = false;
    Ground ground = {};
    /// What the player has chosen, where it turns this round.
    std::optional<Choice> deed = {};
    OfBoth<Luggage> luggage = {};
    /// Where they shout, up in the sky.
    float cries = 0.688f;
    /// Whether the armies tell whose they are, how many, and how many fall: no panels do.
    bool areNamed = false;
    /// A kind of soldiers who stand among the attackers' own.
    int archers = 0;
    /// Of the battle, from 0: no two that follow each other are fought in the same way.
    int number = 0;
};

/// A round of a replay: two armies shoot, run at each other and clash in the middle of the field. Where nobody is left
/// of one lies a broken shield, and who has lost his courage runs.
class ReplayRound final : public Node {
public:
    static constexpr float kBannerTime = 1.5f;
    /// So long all look at a leader who comes.
    static constexpr float kArrivalTime = 1.9f;
    /// Until the ground shakes below those who rejoice too early.
    static constexpr float kTooEarly = 0.7f;
    /// Whoever is touched shows that he has felt it, and nothing else changes.
    bool touchBegan(const Touch& touch) override;
    static Ref<ReplayRound> create(const RoundOptions& options) { return make<ReplayRound>(options); }
    bool init(const RoundOptions& options);
    /// Until the next one begins, if it waits so long for its fight.
    static float getLength(const BattlePiece& piece, float wait);

    Survivors getSurvivors() const;
    /// It makes room for the next one.
    void leave();
    /// Whoever is left of a side runs home.
    void withdraw(BattleSide side, float seconds);
    /// They see something terrible; then the others run, and the winners after them.
    void chase(BattleSide winners, float stare, float run);
    float getBlowTime() const;
    bool endsInDuel() const { return m_pDuel != nullptr; }
    /// How long leaders fight it out when all others have fought.
    float getDuelTime() const;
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

    const Team& getTeam(BattleSide side) const;
    /// All are seen as they come, and then those who fight.
    void comeNearer();
    void addTeam(BattleSide side, const RoundOptions& options);
    Army* addArmy(BattleSide side, const RoundOptions& options);
    void addFray(const RoundOptions& options);
    void addStraggler(const RoundOptions& options);
    void openBattle(const Team& team, const RoundOptions& options);
    Ref<Action> clash(BattleSide side, Army* army, const ItemPiece& team);
    void addVolley(BattleSide side, const Arms& arms);
    /// Of the player's men. The others lose heart.
    void addDeed(Choice choice, int riders);
    void addArrival(const Arrival& arrival, const ItemPiece& team, bool areAllCounted);
    /// Whoever wins the round says so.
    void addCry(const RoundOptions& options);
    void addCall(BattleSide side, const RoundOptions& options);
    /// His skill decides it: the blow that follows is seen from afar.
    void addSkill(BattleSide side, const HeroX& hero, const BaseSkill& skill);
    /// Where nobody is left of one side but its leader.
    void addDuel();
    void beginDuel();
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
    bool m_bIsLast = false;
    bool m_bAreNamed = false;
    bool m_bSeemsWon = false;
    Node* m_pField = nullptr;
    Node* m_pLitter = nullptr;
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
    Duel* m_pDuel = nullptr;
    /// A leader's skill decides it.
    bool m_bIsSkilful = false;
    Callback<> m_oMet;
    Callback<> m_oStruck;
    Callback<> m_oDecided;
    FieldLook m_eLook = FieldLook::Meadow;
};
