#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class NamePlate;
class WildNode;

/// Before a camp that a mission sends the player against: the best that he can win there, and how his troop would fare.
class RaidSign final : public Node {
public:
    static Ref<RaidSign> create(int prize, const Ref<WildNode>& wild) { return make<RaidSign>(prize, wild); }
    bool init(int prize, const Ref<WildNode>& wild);

private:
    /// His troop may have grown.
    void judge();

    Ref<WildNode> m_pWild;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    NamePlate* m_pPlate = nullptr;
    Text m_eWord = Text::None;
};
