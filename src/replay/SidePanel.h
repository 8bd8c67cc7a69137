#pragma once

#include "localdb/TextConfig.h"
#include "replay/BattleField.h"

class Label;

/// Who leads a side in a round of a replay, and how strong his team is.
class SidePanel final : public Node {
public:
    enum Tag : int { kName = 1, kLord, kSoldiers, kPower, kWaiting };

    /// Whoever only looks on needs one number: how many are left of all.
    static Ref<SidePanel> create(BattleSide side, Colours colours, Size size, bool isBrief = false) {
        return make<SidePanel>(side, colours, size, isBrief);
    }
    bool init(BattleSide side, Colours colours, Size size, bool isBrief);

    /// As it comes into the round, with so many who weren't there before.
    void show(const ItemPiece& side, int64_t comers);
    void setNumbers(int soldiers, int power);
    /// So many soldiers fall, and the number falls with them, until the last one is on the ground. Some may hold out
    /// until it is called again.
    void countDown(int lost, int holdOut = 0, bool atOnce = false);

    /// So many have fallen before the clash.
    void lose(int men);

    /// All soldiers whom it tells of.
    int64_t getMen() const { return m_iLeft; }

private:
    struct Line {
        Label* caption;
        Label* number;
    };
    Line addNumber(Node& panel, Text caption, float y, float size, Tag tag);
    void showHero(const ItemPiece& side);
    /// So many soldiers of its teams are left.
    void write(int64_t men);
    /// In place of their caption, until the first of them fall: how many have come. None for 0.
    void showComing(int64_t men);
    /// From the hero's side on.
    Point getPlace(float x, float y) const { return at(mirror(m_eSide, x), y); }

    BattleSide m_eSide = BattleSide::Attack;
    Colours m_eColours = Colours::Own;
    /// Soldiers of other teams.
    int64_t m_iWaiting = 0;
    /// Of all teams, as they were shown last.
    int64_t m_iLeft = 0;
    /// Of those who fall in this round.
    int m_iHoldOut = 0;
    /// No traps, and no walls.
    bool m_bAreMen = false;
    Label* m_pName = nullptr;
    /// Below the name of his hero.
    Label* m_pLord = nullptr;
    Line m_oSoldiers{};
    /// Null where their caption is seen.
    Node* m_pComing = nullptr;
    /// Null where one number is enough.
    Label* m_pPower = nullptr;
    Node* m_pHero = nullptr;
    /// Those who wait for their turn; null like the power.
    Node* m_pReserve = nullptr;
    Label* m_pWaiting = nullptr;
};
