/*
 * Draws one land from above and translates between its cells and places on the picture. The
 * picture, the home pin and the mark are made once in init; showLand then swaps the picture,
 * rebuilds the wonders and shows or hides the pin. getPlace turns a cell into a place and findCell
 * turns a tap back into a cell, so both have to rest on the same kLand rectangle with y running
 * downward. Whenever the land or the mark changes, placePointer decides anew whether the arrow is
 * needed.
 */
#include "uikit/maps/LandChart.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "base/NodeId.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Mirror.h"
#include "engine/touch/Touch.h"
#include "model/DataModel.h"
#include "model/world/Wonders.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/WonderPicture.h"

namespace {

/// The land within the picture; around it lies the sea.
constexpr Rect kLand{0.12f, 0.12f, 0.76f, 0.76f};
constexpr float kHops = 9;
/// Wonders, in the pixels of pictures.
constexpr float kWonderHeight = 84;
// The anchor lies a fifth of the way up the picture, so a wonder stands on its cell instead of
// floating above it.
constexpr float kWonderFoot = 0.2f;

std::string getPicture(int land) {
    return formatStr("map/chart_%d.png", land);
}

}  // namespace

// Fails only when the land has no picture, since the size of the whole chart is taken from it. The
// pin and the arrow may be missing; later code checks for that.
bool LandChart::init(int land, const Callback<Point>& chosen) {
    m_oChosen = chosen;
    m_pLand = add(Sprite::create(getPicture(land)));
    if (m_pLand == nullptr) return false;
    setContentSize(m_pLand->getContentSize());
    setAnchor({0.5f, 0.5f});
    m_pLand->setPosition(at(0.5f, 0.5f));
    // West is on the left in all languages.
    setMirrored(*this, false);
    const NodePlace home = resolve(getNodeIdOfMyCity());
    const Point cell{static_cast<float>(home.x), static_cast<float>(home.y)};
    m_pHome =
        add(Sprite::create("world/home.png"), {.at = getPlace(cell), .z = 1, .anchor = {0.5f, 0.05f}, .scale = 0.8f});
    // The ring and the arrow are children of one node, so moving or hiding the mark takes both
    // along, while placePointer can hide the arrow alone.
    m_pMark = add(Node::create(), {.at = at(0.5f, 0.5f), .z = 1});
    m_pMark->add(Sprite::create("AdrMain/quan.png"));
    m_pPointer = m_pMark->add(Node::create());
    Sprite* arrow = m_pPointer->add(Sprite::create("march/goal.png"), {.anchor = {0.5f, 0}});
    const Point up{0, BMLayout::toUnits(kHops)};
    if (arrow != nullptr) {
        arrow->run(forever(sequence(sineOut(moveBy(0.4f, up)), sineIn(moveBy(0.4f, Point{} - up)))));
        arrow->setDecoration(true);
    }
    // Comes after the pin and the mark have been made, because placePointer, which it calls, reads
    // both.
    showLand(land);
    // Cell (0, 0) stands for none, so the mark starts hidden.
    mark({});
    return true;
}

// The pin's visibility has to be settled before placePointer, which asks for it. The mark keeps
// its cell when the land changes; whoever calls this marks another one if needed.
void LandChart::showLand(int land) {
    m_pLand->setPicture(getPicture(land));
    addWonders(land);
    if (m_pHome != nullptr) m_pHome->setVisible(land == getLandIdOfMyCity());
    placePointer();
}

// The old pictures are taken off before the list is cleared, as the list is what still leads to
// them.
void LandChart::addWonders(int land) {
    for (const auto& [wonder, cell] : m_vecWonders) remove(wonder);
    m_vecWonders.clear();
    for (const Ref<BaseWonderLoc>& wonder : getBaseWonderLocArray()) {
        if (wonder->getLand() != land) continue;
        const Point cell{static_cast<float>(wonder->getThirdX()), static_cast<float>(wonder->getThirdY())};
        Sprite* picture =
            add(createWonder(::getNodeId(*wonder), NodeType{wonder->getNodeType()}),
                {.at = getPlace(cell), .anchor = {0.5f, kWonderFoot}, .height = BMLayout::toUnits(kWonderHeight)});
        // A wonder without a picture is left out, so findCell can use each entry without a check.
        if (picture != nullptr) m_vecWonders.emplace_back(picture, cell);
    }
}

// Both coordinates must be above 0, otherwise the mark is hidden.
void LandChart::mark(Point cell) {
    m_pMark->setVisible(cell.x > 0 && cell.y > 0);
    m_pMark->setPosition(getPlace(cell));
    placePointer();
}

// The arrow is hidden while the mark lies within the pin's width, not above its top and at most
// half its height below its foot. With a pin from x = 100 to 140, a mark at x = 150 is 30 from the
// middle, more than 20, and gets its arrow. Without a visible pin the rectangle is empty and lies
// at the origin, so a mark inside the land gets it too.
void LandChart::placePointer() {
    const bool isHomeShown = m_pHome != nullptr && m_pHome->isVisible();
    const Rect home = isHomeShown ? m_pHome->getBoundingBox() : Rect{};
    const Point place = m_pMark->getPosition();
    // The pin of his own city marks that place already.
    m_pPointer->setVisible(std::abs(place.x - home.x - home.width / 2) > home.width / 2 || place.y > home.top() ||
                           place.y < home.y - home.height / 2);
}

Point LandChart::getPlace(Point cell) const {
    const Point share = cell / kCells;
    return at(kLand.x + share.x * kLand.width, kLand.top() - share.y * kLand.height);
}

void LandChart::onEnter() {
    Node::onEnter();
    setTouchEnabled(true);
}

Rect LandChart::getTouchedPart() const {
    return {kLand.x * getWidth(), kLand.y * getHeight(), kLand.width * getWidth(), kLand.height * getHeight()};
}

bool LandChart::touchBegan(const Touch& touch) {
    return isTouchedAt(touch.location);
}

// Tested again at the end, so a finger that slides off the land before it lifts chooses nothing.
void LandChart::touchEnded(const Touch& touch) {
    if (!isTouchedAt(touch.location)) return;
    AudioMgr::sharedInstance().musicButtonClick();
    m_oChosen(findCell(toNode(touch.location)));
}

Point LandChart::findCell(Point place) const {
    const auto isThere = [place](const auto& wonder) { return wonder.first->getBoundingBox().contains(place); };
    const auto wonder = std::ranges::find_if(m_vecWonders, isThere);
    if (m_bFindsWonders && wonder != m_vecWonders.end()) return wonder->second;
    const Rect land = getTouchedPart();
    const auto toCell = [](float share) { return std::clamp(std::round(share * kCells), 1.0f, kCells - 1.0f); };
    return {toCell((place.x - land.x) / land.width), toCell((land.top() - place.y) / land.height)};
}
