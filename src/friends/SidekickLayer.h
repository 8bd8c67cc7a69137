#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "net/Request.h"

class BaseVip;
class NamePlate;
class RowList;
class TableCell;
class getSidekickList;

/// A lord on the player's list of friends or of enemies.
struct Sidekick {
    int64_t id;
    std::string name;
    int level;
    std::string alliance;
    bool isAway;
    int64_t nodeId;
};

/// Where lords hang, each in a picture of his own.
struct SidekickWall {
    const char* ground;
    const char* frame;
    /// So many hang side by side.
    int inLine;
    /// Of the frame: the window for the face, and where his name and what is told of him stand.
    Rect face;
    float name;
    float facts;
    float letters;
};

/// What the two lists differ in.
struct SidekickKind {
    /// As the server numbers them.
    int id;
    Text title;
    /// None where nothing is explained.
    Text help;
    Text none;
    /// How lords come on the list.
    Text hint;
    Text remove;
    Text removed;
    MessageName removal;
    /// The places that a VIP level adds.
    int (*getExtraRoom)(const BaseVip& vip);
    /// Whoever is away is paler.
    bool tellsPresence;
    /// The player wants to find them; to others he writes.
    bool isHostile = false;
    /// What stays free below the rows, of the board's height, and where the count stands.
    float below;
    float count;
    SidekickWall wall;
};

/// A list of lords whom the player knows. Each can be looked at, written to, found on the map and taken off the list.
class SidekickLayer : public Layer {
public:
    bool init(const SidekickKind& kind);
    void onEnter() override;
    void setTouchEnabled(bool enabled) override;

protected:
    Node* getBoard() const { return m_pBoard; }
    /// The list has changed. It is loaded as soon as no other screen lies over this one: that may be the other list,
    /// which would take the answer for its own.
    void refresh();

private:
    void reqSidekicks();
    void respSidekicks(const getSidekickList& result);
    void showSidekicks();
    /// How much larger than they are the frames are shown.
    float getFrameScale() const;
    void fillRow(TableCell* row, int index);

    void addLord(Node* wall, const Sidekick& lord, float x);
    /// What can be done with a lord, beside where he is shown.
    void openMenu(const Node& place, const Sidekick& lord);
    void callSendEmail(const std::string& name);
    void callPosition(int64_t nodeId);
    void reqDelete(int64_t roleId);
    void respDelete(int64_t roleId, int status);

    const SidekickKind* m_pKind = nullptr;
    std::vector<Sidekick> m_vecSidekicks;
    Node* m_pBoard = nullptr;
    RowList* m_pList = nullptr;
    NamePlate* m_pCount = nullptr;
    bool m_bIsStale = false;
};
