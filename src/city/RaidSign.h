#pragma once

#include <string>
#include <string_view>

#include "city/InFront.h"
#include "localdb/TextConfig.h"
#include "localdb/Texts.h"

class NamePlate;
class SignRoom;
class WildNode;

/// Below a camp of rebels: its name. Where a mission sends the player it also tells how his troop would fare, and the
/// best that can be won there.
class RaidSign final : public InFront<Node> {
public:
    static Ref<RaidSign> create(const Ref<WildNode>& wild, bool hasPrizeOnRight) {
        return make<RaidSign>(wild, hasPrizeOnRight);
    }
    bool init(const Ref<WildNode>& wild, bool hasPrizeOnRight);

    /// It moves aside for whatever would lie on it, but never leaves its camp: where there is no room it waits.
    void settle(SignRoom& room);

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
    /// A mission sends him there.
    bool m_bCalls = false;
    /// Where it hangs, and how far from there it is now.
    Point m_oAside;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    Text m_eWord = Text::None;
    /// What its odds look like.
    std::string_view m_oPlate;
    std::string_view m_oDial;
};
