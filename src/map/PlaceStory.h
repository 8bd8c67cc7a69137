#pragma once

#include <string>
#include <vector>

#include "model/troops/Troop.h"

class Node;
class getMapInfo_NodeInfo;
class scoutEnd;
struct MarchPlan;
enum class Text : int;

/// What there is to know of a place before anybody goes there: a line for each fact, and a sign before it.
class PlaceStory {
public:
    PlaceStory() = default;
    /// Each line of the text has its sign.
    PlaceStory(Text facts, const std::vector<const char*>& signs);
    void add(Text fact, const char* sign);
    /// Who waits there, and why they are hard to beat.
    void addGuards(const getMapInfo_NodeInfo& place);
    /// The same, how long the player's best troop would march, and what he would win and lose by it.
    void addWay(const getMapInfo_NodeInfo& place);

    /// On the panel, between these heights.
    void tell(Node& panel, float top, float foot) const;

private:
    /// Which troop the wonder is for.
    void addWayToWonder(const MarchPlan& plan, const Ref<Troop>& goer);

    struct Fact {
        std::string line;
        const char* sign;
        /// In smaller letters where it is too long.
        bool isOneLine = false;
    };
    std::vector<Fact> m_vecFacts;
};
