#pragma once

#include <array>

#include "engine/scene/Layer.h"
#include "model/activities/TrialChests.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/prizes/Targets.h"

class MenuItem;
class TableCell;

/// The best of a floor of the trial tower, and the chests for the first three. One who has earned a chest opens it;
/// others see what lies in it.
class TrialRankLayer final : public Layer {
public:
    static Ref<TrialRankLayer> create(int stair, const getTryRankList& ranking) {
        return make<TrialRankLayer>(stair, ranking);
    }
    /// False unless the ranking tells of each chest.
    bool init(int stair, const getTryRankList& ranking);
    /// Any touch beside the buttons puts the shown contents away.
    bool touchBegan(const Touch& touch) override;

private:
    /// A place on the board: so much of its width, and so many pixels below its upper edge.
    Point below(float x, float pixels) const;
    void addRanks();
    /// One of the best three, counted from 0, above the chest for him.
    void addWinner(int place);
    void fillRank(TableCell* row, int index);
    /// The place is a fraction of the ground.
    void addChest(TrialChest chest, Node* ground, Point place);
    void addTargets();
    void callChest(TrialChest chest);
    void refreshChests();
    void showAwards(const Target& chest);
    /// What each of the chests holds.
    void addOffers();
    void addOffer(TrialChest chest, Size size, Point place);
    /// What one holds, on a board of this size.
    Node* addAwards(TrialChest chest, Size units, Point place);

    int m_iStair = 0;
    getTryRankList m_oRanking;
    Node* m_pPanel = nullptr;
    Ref<Targets> m_pTargets;
    std::array<MenuItem*, kTrialChests> m_arrChests{};
    /// What lies in a chest, while the player looks at it.
    Node* m_pAwards = nullptr;
    /// Around that chest.
    Node* m_pLight = nullptr;
};
