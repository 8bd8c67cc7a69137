#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "localdb/Texts.h"

class NamePlate;
class SignRoom;
class WildNode;

/// Below a camp of rebels: its name, or how the player's troop would fare where he is called to it. Where a mission
/// sends him it tells both, and the best that can be won there.
class RaidSign final : public Node {
public:
    static Ref<RaidSign> create(const Ref<WildNode>& wild, bool hasPrizeOnRight) {
        return make<RaidSign>(wild, hasPrizeOnRight);
    }
    bool init(const Ref<WildNode>& wild, bool hasPrizeOnRight);

    /// It moves aside for whatever would lie on it, but never leaves its camp: where there is no room it waits.
    void settle(SignRoom& room);
    /// The hardest fight that he wins well comes first, and of those that are as hard the richest. Where he would win
    /// none well it is the easiest.
    bool isBetterThan(const RaidSign& other) const;
    /// One of all calls the player, larger than the others.
    void setCalling(bool calls);

private:
    void addPrize();
    /// His troop may have grown.
    void judge();
    /// Where he looks for Lord Varn's captain nothing but the camp itself tells who is there, until he has tapped it.
    bool isRiddle() const;
    void tell(Text word, std::string_view plate, std::string_view dial = {});
    void write();
    /// The prize lies on the plate's end.
    void arrange();

    NamePlate* m_pPlate = nullptr;
    Node* m_pPrize = nullptr;
    Node* m_pPrizeName = nullptr;
    Ref<WildNode> m_pWild;
    bool m_bHasPrizeOnRight = false;
    bool m_bCalls = true;
    /// Where it hangs, and how far from there it is now.
    Point m_oAside;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    Text m_eWord = Text::None;
    /// What its odds look like.
    std::string_view m_oPlate;
    std::string_view m_oDial;
    /// What the fight would take of his troop.
    float m_fPrice = 0;
};
