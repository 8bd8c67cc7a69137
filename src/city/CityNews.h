#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "engine/scene/Node.h"

class BuildSprite;
class Building;
class MapView;

/// What has become of the player's buildings since he last saw them grows before his eyes.
class CityNews final : public Node {
public:
    struct Options {
        MapView* view;
        /// They put up what grows, whose pictures show each step.
        bool hasMasons = false;
        /// Shows a building as it is now.
        Callback<BuildSprite*> refresh;
    };
    static Ref<CityNews> create(const Options& options) { return make<CityNews>(options); }
    bool init(const Options& options);

    /// The player sees a building as it is, unless he has seen it before.
    void know(const Building& building);
    /// It is new.
    void expect(const Building& building);
    /// All of them are shown as they are. What has grown or is new does so first, if the player sees the city; else
    /// this gives back the first one that will.
    BuildSprite* tell(bool isSeen);

    /// Masons put up what is new, before all eyes.
    void putUp(BuildSprite& place);
    /// What the player sees when nothing grows any more; null where the last one has grown.
    void showThen(std::optional<Point> ofMap) { m_oThen = ofMap; }
    /// It fills the window until all that grows has done so.
    void comeIntoView(const BuildSprite& place);
    bool isGrowing() const;

private:
    std::vector<BuildSprite*> refreshOthers();
    /// It will soon be seen with a new level.
    void readAhead(const BuildSprite& place) const;
    void grow(BuildSprite& place, float wait);
    /// It was raised on its own page: the player comes by and sees it among its neighbours, who cheer.
    void visit(int64_t building);
    /// When nothing grows any more.
    void stepBack();

    Options m_oOptions;
    std::optional<Point> m_oThen;
    /// By the ids of the buildings: the levels that the player has seen.
    std::map<int64_t, int> m_mapSeen;
    /// The building that was raised last, until the player has been there; 0 for none.
    int64_t m_iRaised = 0;
    /// Whoever cheers there.
    Weak<Node> m_pCrowd;
    /// As long as it is there he looks at what he has built, and is told of nothing else.
    Weak<Node> m_pAdmired;
};
