#pragma once

#include "replay/Army.h"
#include "replay/ChargeCall.h"
#include "replay/Fray.h"
#include "replay/Herald.h"
#include "replay/OrderCall.h"

/// The player cheers his men on: whoever he touches leaps at his foe, and the more often he does it, the more of them
/// do. That is for fun: what counts is the order that he gives before the last clash.
class Cheers final : public Node {
public:
    struct Options {
        BattleSide own;
        OfBoth<Army*> armies;
        Ref<Fray> fray;
        /// The player's.
        const ItemPiece& team;
        /// Nobody shouts while he speaks.
        Ref<Herald> herald;
        Ground ground;
        /// So many of them the right order saves.
        int saving = 0;
        /// He has given it, or another one, or none.
        Callback<bool> ordered = {};
    };
    static constexpr const char* kDrum = "battle/drum.png";
    static Ref<Cheers> create(const Options& options) { return make<Cheers>(options); }
    bool init(const Options& options);

    /// Whether anybody has felt it (a world point).
    bool answer(Point world);
    /// All wait for his order to charge. It is told whether he has given it in time.
    void awaitOrder(const Callback<ChargeCall::Order>& given);
    /// They wait for one that answers what his foes do.
    void awaitCommand(OrderCall::Options question);
    /// He gives it. False while nobody waits for it.
    bool giveOrder();
    /// In time all of them strike at once, and else only one.
    void charge(bool isInTime);
    /// Somebody else speaks.
    void hush();
    /// Whatever they shout is over: it is decided.
    void fallSilent();

private:
    /// He hasn't ordered a charge before.
    static bool isNew();
    /// Whose man is there.
    std::optional<BattleSide> findTouched(Point world) const;
    void urge(Point world);
    /// So many of those who are nearest to him strike at their foes, and the others raise their weapons.
    void urgeFront(Point world, size_t men);
    /// Each time another one of those who stand before him ducks or falls on his seat, and gets up again.
    void strike(Fighter& one, float wait);
    void shoot(const char* picture, const Fighter& one, const Fighter& foe, float wait);
    Army& getOwn() const { return *getSide(m_arrArmies, m_eOwn); }
    Army& getFoes() const { return *getSide(m_arrArmies, other(m_eOwn)); }
    /// All of them.
    void roar();
    /// Whether the player's beat was in time.
    void tellBeat(ChargeCall::Order order);
    /// One of them.
    void addShout(Text words, Point place);

    BattleSide m_eOwn = BattleSide::Attack;
    OfBoth<Army*> m_arrArmies{};
    Ref<Fray> m_pFray;
    ItemPiece m_oTeam;
    Ref<Herald> m_pHerald;
    Ground m_oGround;
    int m_iSaving = 0;
    Callback<bool> m_oOrdered;
    Weak<ChargeCall> m_pCall;
    Weak<OrderCall> m_pCommand;
    Weak<Node> m_pShout;
    size_t m_iTouches = 0;
    int m_iStrikes = 0;
    bool m_bIsOver = false;
};
