#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "model/alliance/Alliance.h"

class Label;
class getAllianceInfo;

/// The home of an alliance: who it is, and for its members all that they can do there.
///
/// It shows the player's own alliance, and goes with his membership; all that opens on it goes too. Whoever only looks
/// at one, as the rankings do, opens it with that alliance's record.
class AllianceMainLayer final : public Layer {
public:
    /// Null for the player's own.
    static Ref<AllianceMainLayer> create(Alliance* visited) { return make<AllianceMainLayer>(visited); }
    bool init(Alliance* visited);
    void onEnter() override;

private:
    bool isVisit() const { return m_pVisited != nullptr; }
    void reqGetAllianceInfo();
    void respGetAllianceInfo(const getAllianceInfo& result);
    /// The player's alliance, his office or his membership has changed.
    void follow();
    void endMembership();

    void loadAllianceInfo(const Alliance& alliance);
    void showBanner(const Alliance& alliance);
    /// The crest stands there unless it hangs in the hall.
    void showName(const Alliance& alliance, bool hasCrest);
    static void showFunds(Node* front, const Alliance& alliance);
    static void showFacts(Node* front, const Alliance& alliance);
    /// The emblem of the land that it is lord of, from 1 on; 0 for none.
    static void showRuledLand(Node* header, int land);
    void showNotice(const std::string& text);

    /// One that the player only looks at.
    Ref<Alliance> m_pVisited;
    /// Who sits beside the leader in his own hall, by their names.
    std::vector<std::string> m_vecFellows;
    Node* m_pBoard = nullptr;
    Node* m_pBanner = nullptr;
    /// What lies below it on the board.
    float m_fHallFoot = 0;
    Node* m_pNoticeFrame = nullptr;
};
