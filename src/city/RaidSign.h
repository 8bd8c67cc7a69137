#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

class NamePlate;
class WildNode;

/// Before a camp that a mission sends the player against: its name, and how his troop would fare.
class RaidSign final : public Node {
public:
    static Ref<RaidSign> create(std::string_view name, const Ref<WildNode>& wild) { return make<RaidSign>(name, wild); }
    bool init(std::string_view name, const Ref<WildNode>& wild);
    /// It is larger than the others.
    void recommend(bool isBest);

private:
    /// His troop may have grown.
    void judge();
    /// No edge of the window cuts it as long as its camp can be seen.
    void stayInSight();
    /// The plate is as large as its lines.
    void fitPlate();

    NamePlate* m_pPlate = nullptr;
    Ref<WildNode> m_pWild;
    /// Who would fight for what, as it was judged last.
    std::string m_oStrJudged;
    Text m_eWord = Text::None;
};
