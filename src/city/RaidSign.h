#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class NamePlate;
class WildNode;

/// Below a camp that a mission sends the player against: the best that can be won there, how his troop would fare, and
/// the camp's name.
class RaidSign final : public Node {
public:
    static Ref<RaidSign> create(std::string_view name, const Ref<WildNode>& wild) { return make<RaidSign>(name, wild); }
    bool init(std::string_view name, const Ref<WildNode>& wild);

private:
    void addPrize();
    /// His troop may have grown.
    void judge();
    /// No edge of the window cuts it as long as its camp can be seen.
    void stayInSight();
    /// The prize lies on the plate's end.
    void arrange();

    NamePlate* m_pPlate = nullptr;
    Node* m_pPrize = nullptr;
    std::string m_oStrName;
    Ref<WildNode> m_pWild;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    Text m_eWord = Text::None;
};
