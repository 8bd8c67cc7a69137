#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class NamePlate;
class WildNode;

/// Below a camp of rebels: the best that can be won there, how his troop would fare, and the camp's name.
class RaidSign final : public Node {
public:
    static Ref<RaidSign> create(const Ref<WildNode>& wild, bool hasPrizeOnRight) {
        return make<RaidSign>(wild, hasPrizeOnRight);
    }
    bool init(const Ref<WildNode>& wild, bool hasPrizeOnRight);

    /// It rises over its camp where a bar or a button would lie on it.
    void keepClearOf(const std::vector<Rect>& covered);

private:
    void addPrize();
    /// His troop may have grown.
    void judge();
    /// Where he looks for Lord Varn's captain nothing but the camp itself tells who is there, until he has tapped it.
    bool isRiddle() const;
    void tell(Text word, std::string_view plate);
    /// No edge of the window cuts it as long as its camp can be seen.
    void stayInSight();
    /// The prize lies on the plate's end.
    void arrange();

    NamePlate* m_pPlate = nullptr;
    Node* m_pPrize = nullptr;
    Ref<WildNode> m_pWild;
    bool m_bHasPrizeOnRight = false;
    float m_fRise = 0;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    Text m_eWord = Text::None;
};
