/*
 * Builds a page with a room below its title, sickbeds in that room and a board's plate under them,
 * then fills the beds and sends their soldiers off. addTo puts the titled page on the screen and
 * the ward after it. init measures the space between title and board, which layBeds needs to keep
 * the beds above the plate. layBeds may run again, since it first clears both the bed nodes and
 * the list that getUp works on.
 */
#include "soldiers/Ward.h"

#include <algorithm>

#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Sickbed.h"

namespace {

/// Of the page's title, in pixels.
constexpr float kWardTop = 84;
constexpr float kBoardEdge = 8;
// Of the screen's width: how far the beds stand below the title, and how high they are at most.
struct BedPlace {
    float down;
    float height;
};
BedPlace getPlace(bool isAlone) {
    return isAlone ? BMLayout::choose<BedPlace>({0.82f, 0.7f}, {0.96f, 0.82f}, {0.8f, 0.62f})
                   : BMLayout::choose<BedPlace>({0.99f, 0.55f}, {1.12f, 0.62f}, {0.82f, 0.42f});
}
constexpr float kOnlyBedX = 0.68f;
constexpr float kBedsWidth = 0.98f;

}  // namespace

Ward* Ward::addTo(Layer* screen, const std::string& title, float board) {
    uiAddPage(screen, {.title = title, .board = Board::None});
    return screen->add(make<Ward>(board));
}

bool Ward::init(float board) {
    setContentSize(BMLayout::size());
    const float top = getHeight() - BMLayout::toUnits(kWardTop);
    m_pRoom =
        add(Sprite::create("ward/room.png"), {.at = {getWidth() / 2, top}, .anchor = {0.5f, 1}, .width = getWidth()});
    m_pBeds = add(Node::create(), {.at = {0, top}});
    const float edge = BMLayout::toUnits(kBoardEdge);
    // The plate starts one edge above the bottom and is an edge shorter than the board, so its rim
    // lies at board * getHeight(); one more edge stays free above it. With a top of 900, a height
    // of 1000, a board of 0.4 and an edge of 8 the room is 492.
    m_fRoom = top - board * getHeight() - edge;
    add(NineSlice::create("uiEffects/didis01.png", {getWidth() - 2 * edge, board * getHeight() - edge}),
        {.at = {getWidth() / 2, edge}, .anchor = {0.5f, 0}});
    return true;
}

void Ward::layBeds(const std::vector<Ref<Team>>& injured) {
    m_pBeds->removeAll();
    m_vecBeds.clear();
    const bool isAlone = injured.size() == 1;
    BedPlace place = getPlace(isAlone);
    // A higher board hides no bed's foot.
    place.down = std::min(place.down, m_fRoom / getWidth());
    if (m_pRoom != nullptr && !isAlone) m_pRoom->setPicture("ward/aisle.png");
    const auto count = static_cast<float>(injured.size());
    // Counting at least two keeps the step finite for an empty list. Three beds on a width of 1000
    // stand about 327 apart, with their middles at 173, 500 and 827.
    const float step = kBedsWidth * getWidth() / std::max(count, 2.0f);
    float x = isAlone ? kOnlyBedX * getWidth() : (getWidth() - (count - 1) * step) / 2;
    for (const Ref<Team>& team : injured) {
        Sprite* bed = m_pBeds->add(createSickbed(team->getSoldierType(), team->getQuantity()),
                                   {.at = {x, -place.down * getWidth()},
                                    .anchor = {0.5f, 0},
                                    .width = isAlone ? getWidth() : step,
                                    .height = place.height * getWidth()});
        putOnFloor(bed);
        if (bed != nullptr) m_vecBeds.push_back({bed, team->getSoldierType()});
        x += step;
    }
}

float Ward::getUp() {
    return ::getUp(*m_pBeds, m_vecBeds);
}
