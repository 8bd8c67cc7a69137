#pragma once

#include <array>
#include <vector>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "protocol/VLProtocol.pb.h"

class RowList;
class TableCell;
enum class ListEnd : uint8_t;

/// What the rows of a ranking stand for.
enum class Ranked : uint8_t { Lord, Hero, Alliance };

struct RankText {
    TextFile file;
    int id;
};

struct Ranking {
    Ranked ranked = Ranked::Lord;
    /// As the server knows it.
    int type;
    /// Asks for the page where the player stands; 0 where he doesn't stand himself.
    int ownType = 0;
    /// Of its name, and of the title that the first one bears.
    int name;
    /// What is told of each, behind the rank.
    std::array<RankText, 3> columns;
    /// Whoever comes back to it sees the first page.
    bool beginsAnew = false;
};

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

    void callClickMenu(int index);
    void callPulled(ListEnd end);
    void callGetMyRank();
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

    const Ranking* m_pRanking = nullptr;
    Node* m_pScreen = nullptr;
    RowList* m_pList = nullptr;
    Rows m_vecFirstPage;
    /// In the order of their ranks, without a gap.
    Rows m_vecRows;
    int m_iMyRank = 0;
    /// The rank whose row is highlighted: the player's own after he has looked for it, or one that was tapped.
    int m_iMarked = 0;
    /// The highest rank that was shown since the last pull.
    int m_iReached = 0;
    /// Nobody comes behind the last row.
    bool m_bIsWhole = false;
    bool m_bIsFirstPageWhole = false;
};
