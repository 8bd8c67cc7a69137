#include "map/NamelessAreas.h"

#include "uikit/BMLayout.h"
#include "uikit/Roots.h"

std::vector<Rect> getNamelessAreas(const Node* root) {
    // The end of a plate may go; its letters may not.
    const float end = BMLayout::toUnits(8);
    const Size screen = BMLayout::size();
    std::vector<Rect> areas = getCoveredAreas(root);
    areas.push_back({-screen.width - end, 0, screen.width, screen.height});
    areas.push_back({screen.width + end, 0, screen.width, screen.height});
    return areas;
}
