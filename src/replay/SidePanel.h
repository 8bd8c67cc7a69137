#pragma once

#include "localdb/TextConfig.h"
#include "replay/BattleField.h"

class Label;

/// Who leads a side in a round of a replay, and how strong his team is.
class SidePanel final : public Node {
public:
    enum Tag : int { kName = 1, kSoldiers, kPower };

    static Ref<SidePanel> create(BattleSide side, Size size) { return make<SidePanel>(side, size); }
    bool init(BattleSide side, Size size);

    /// As it comes into the round.
    void show(const ItemPiece& side);
    void setNumbers(int soldiers, int power);

private:
    void addHero();
    Label* addNumber(Text caption, float y, Tag tag);
    void showHero(const ItemPiece& side);

    BattleSide m_eSide = BattleSide::Attack;
    Label* m_pName = nullptr;
    Label* m_pSoldiers = nullptr;
    Label* m_pPower = nullptr;
    Node* m_pHero = nullptr;
    std::vector<Node*> m_vecSkills;
};
