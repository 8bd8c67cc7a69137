#pragma once

#include <vector>

#include "engine/scene/Node.h"
#include "protocol/VLProtocol.pb.h"
#include "social/Ranking.h"

class RowList;
class TableCell;
enum class ListEnd : uint8_t;

/// A ranking, the best first. A pull beyond an end of the list loads more.
class RankScrollLayer final : public Node {
public:
    /// The ranking outlives the list. What the player does with its rows opens over the screen.
    static Ref<RankScrollLayer> create(const Ranking& ranking, Node* screen, Size size) {
        return make<RankScrollLayer>(ranking, screen, size);
    }
    bool init(const Ranking& ranking, Node* screen, Size size);

    /// The player has come back to the list.
    void resumeScrollView();

private:
    using Row = getRankInfo::UserRankList;
    using Rows = std::vector<Row>;

    int countBest() const;
    float getRowHeight(int index) const;
    void callClickMenu(int index);
    void openMenu(int index);
    void callPulled(ListEnd end);
    void callGetMyRank();
    /// What is shown is true no longer. A list out of sight waits until the player comes back to it.
    void begin();
    void reqFirstPage();
    /// Asks for the page behind a rank.
    void reqRankInfo(int type, int rank, void (RankScrollLayer::*show)(const Rows& rows));
    Rows readRows(const getRankInfo& reply) const;

    void showFirstPage(const Rows& rows);
    void showMyRank(const Rows& rows);
    void addBelow(const Rows& rows);
    void addAbove(const Rows& rows);
    void showRows(const Rows& rows);
    void reload();
    /// The row of a rank; 0 for none.
    void highlight(int rank);
    void fillRow(TableCell* cell, int index);
    /// With so many of the best.
    void addPodium(TableCell* cell, int best);

    const Ranking* m_pRanking = nullptr;
    Node* m_pScreen = nullptr;
    RowList* m_pList = nullptr;
    float m_fRowHeight = 0;
    Rows m_vecFirstPage;
    /// In the order of their ranks, without a gap.
    Rows m_vecRows;
    int m_iMyRank = 0;
    /// The rank whose row is highlighted: the player's own after he has looked for it, or one that was tapped.
    int m_iMarked = 0;
    /// The highest rank that was shown since the last pull.
    int m_iReached = 0;
    bool m_bIsOutdated = false;
    /// Nobody comes behind the last row.
    bool m_bIsWhole = false;
    bool m_bIsFirstPageWhole = false;
};
