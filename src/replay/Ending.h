#pragma once

#include <span>

#include "replay/BattleField.h"

/// The end of a battle: the winners' leader cheers among his men. Some of the beaten run for their lives, or nobody is
/// left of them but their captain, who yields below his fallen banner.
class Ending final : public Node {
public:
    struct Party {
        BattleSide side;
        Colours colours;
        ItemPiece team;
        bool areLeft;

        int getMen() const;
    };
    static Ref<Ending> create(const Party& winners, const Party& beaten, bool isLed, Color light) {
        return make<Ending>(winners, beaten, isLed, light);
    }
    bool init(const Party& winners, const Party& beaten, bool isLed, Color light);

private:
    /// Far behind, on their way home.
    void addRunaways(const Party& beaten, Color light);
    void addLeader(const Party& winners, const Party& beaten);
    /// Places are told in heights of the leader, as the attackers see them.
    Sprite* addMan(Node& scene, const std::string& picture, Point place, bool looksBack) const;
    void addCompany(Node& scene, int men, std::span<const Point> places) const;
    void addBeaten(Node& scene, const Party& beaten) const;
    void dropBanner(Node& scene, const Party& beaten) const;

    BattleSide m_eWinners = BattleSide::Attack;
    float m_fTall = 0;
};
