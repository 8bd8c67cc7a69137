#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class EditBox;
class LandChart;

/// Where the player tells a place of the region maps: its land, by a picture, and its coordinates, which he types or
/// finds on a chart of the land.
class PlaceForm final : public Node {
public:
    struct Options {
        /// The one that is chosen first.
        int land = 1;
        /// Above the coordinates.
        std::string text;
        /// What the empty boxes say.
        std::string x;
        std::string y;
        Callback<int> landChosen = {};
        Callback<EditBox*> typed = {};
        Callback<EditBox*> ended = {};
        /// He looks for something that is there already.
        bool findsWonders = false;
    };
    /// Fills a tall window down to its buttons, which lie on a dark board.
    static PlaceForm* addTo(Node* panel, const Options& options);
    bool init(const Options& options, Size size);

    int getX() const;
    int getY() const;

private:
    void addLands(const Options& options);
    EditBox* addCoordinate(const Options& options, char name, float left);
    void refreshMark();

    LandChart* m_pChart = nullptr;
    EditBox* m_pX = nullptr;
    EditBox* m_pY = nullptr;
};
