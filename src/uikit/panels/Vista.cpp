/*
 * Builds a vista: a ground picture with an empty plate node on it that takes the texts. init()
 * settles the size and picks one of two plate places by the vista's proportions; write(),
 * writeOnStrip() and addFigure() then measure from that plate or repeat the same test, so they
 * need a vista that is already set up. The free functions at the end put together picture names
 * for buildings from a shape, a house, a kind and a stage or field.
 */
#include "uikit/panels/Vista.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/ModelTypes.h"
#include "model/city/CityHelper.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/Reading.h"

namespace {

// Fractions of the vista: the plate begins at 0.46 of the width and ends at 0.97, in the right
// half.
constexpr Rect kPlate{0.46f, 0.08f, 0.51f, 0.84f};
/// Of its width, where it is taller than so much of that.
constexpr Rect kLowPlate{0.04f, 0.026f, 0.92f, 0.182f};
// Height by width. A vista 700 wide counts as tall once it is higher than 385.
constexpr float kTall = 0.55f;
/// What lists show of a place, in pixels.
struct Shape {
    const char* name;
    float height;
};
// Must stay sorted from tall to thin, since fit() takes the first one that is lower than the room.
// The empty name is the plain picture without a prefix.
constexpr Shape kShapes[] = {{"great_", 680}, {"tall_", 560}, {"high_", 430}, {"", 330},
                             {"flat_", 220},  {"low_", 176},  {"thin_", 140}};
// Of the width, left of where kPlate begins.
constexpr float kFigureX = 0.22f;
/// From the upper edge of a window to its middle, of the width.
constexpr float kBelowWindowEdge = 0.3975f;
/// Of the plate.
constexpr float kTextLeft = 0.07f;
constexpr float kTextWidth = 0.88f;
// Left free on both sides, so the strip's texts get 0.92 of the plate.
constexpr float kStripLeft = 0.04f;
constexpr float kStripTextHeight = 0.56f;
// Of the plate's height: what a hint alone may take, and what stays free below one.
constexpr float kHintAlone = 0.9f;
constexpr float kBelowHint = 0.05f;
// Tried in this order, each only while the text is still too high.
constexpr float kSmallerTexts[] = {23, 20};
/// Has room for larger hints, in pixels.
constexpr float kHighPlate = 200;

}  // namespace

Point getStripPlace(const Node& screen) {
    // kPageHead is taken in units as it stands, while kPageStrip is in pixels and has to be
    // converted first.
    return {screen.getWidth() / 2, screen.getHeight() - kPageHead - BMLayout::toUnits(kPageStrip) / 2};
}

Ref<Vista> Vista::fit(std::string_view place, float room, std::string_view title, std::string_view hint) {
    // The shape must be strictly lower than the room: with room for 600 pixels "great_" (680) is
    // passed over and "tall_" (560) is taken. With room for 140 or less nothing is found and the
    // result is null.
    const auto* shape = std::find_if(std::begin(kShapes), std::end(kShapes),
                                     [room](const Shape& one) { return BMLayout::toUnits(one.height) < room; });
    Ref<Vista> vista = shape != std::end(kShapes) ? create(fmt::format("vista/{}{}.png", shape->name, place)) : nullptr;
    if (vista != nullptr) vista->write(title, hint);
    return vista;
}

Vista* Vista::addTo(Node* page, std::string_view picture, float height) {
    return page->add(create(picture), {.at = page->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

Vista* Vista::addOnTop(Node* board, std::string_view picture) {
    return board->add(create(picture), {.at = board->at(0.5f, 1), .anchor = {0.5f, 1}, .width = board->getWidth()});
}

Vista* Vista::addToWindow(Node* panel, std::string_view picture) {
    // addTo() wants a fraction of the height, but the window's middle is known as a fraction of
    // the width. In a panel 800 wide and 1000 high it lies 318 below the upper edge, which gives
    // 0.682.
    return addTo(panel, picture, 1 - kBelowWindowEdge * panel->getWidth() / panel->getHeight());
}

Vista* Vista::addToTallWindow(Node* panel, std::string_view picture) {
    // Hangs by its upper edge from the foot of the title, so a higher picture grows downwards.
    return panel->add(create(picture), {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
}

bool Vista::init(std::string_view picture) {
    const Ref<Sprite> country = createGround(picture, {700, 330});
    setContentSize(country->getContentSize());
    followReading(this);
    // Kept so that show() can change the picture while plate, texts and figures stay.
    m_pCountry = add(country, {.at = at(0.5f, 0.5f)});
    const bool isTall = getHeight() > kTall * getWidth();
    const Rect& plate = isTall ? kLowPlate : kPlate;
    // kLowPlate is measured by the width even upwards, so the plate keeps its height however tall
    // the vista gets.
    const float height = isTall ? getWidth() : getHeight();
    m_pPlate = add(Node::create(), {.at = {plate.x * getWidth(), plate.y * height}});
    // The texts' places, widths and sizes are all worked out from this size, so it has to be set
    // before anything is written.
    m_pPlate->setContentSize({plate.width * getWidth(), plate.height * height});
    return true;
}

Label* Vista::write(std::string_view title, std::string_view hint, float size) const {
    const float width = kTextWidth * m_pPlate->getWidth();
    // Without a title the hint is centred on the plate and may fill 0.9 of its height.
    const bool isAlone = title.empty();
    const bool isLow = m_pPlate->getHeight() < BMLayout::toUnits(kHighPlate);
    const auto text =
        Label::create(hint, {.size = isLow ? 25.0f : 28.0f, .color = kOnPanel.caption, .align = Align::Left});
    // A single line begins where the title does, however it is read.
    if (text->getWidth() > width) text->setBox({width, 0});
    const float top = isLow ? 0.51f : 0.46f;
    // Below a title the hint hangs from `top`: on a high plate it may take 0.46 - 0.05 = 0.41 of
    // the height, which keeps the lowest 0.05 free.
    const float room = (isAlone ? kHintAlone : top - kBelowHint) * m_pPlate->getHeight();
    // Goes down to 23 and then to 20, and stops changing once the text fits. At 20 it stays, even
    // if it is still too high.
    for (const float smaller : kSmallerTexts) {
        if (text->getHeight() > room) text->setFont(text->getStyle().font, smaller);
    }
    m_pPlate->add(text, {.at = m_pPlate->at(kTextLeft, isAlone ? 0.5f : top), .anchor = {0, isAlone ? 0.5f : 1}});
    // The label is made for an empty title too, so the caller still gets one to change later.
    return m_pPlate->add(
        Label::create(title, {.font = "Title", .size = size, .color = kOnPanel.value, .maxWidth = width}),
        {.at = m_pPlate->at(kTextLeft, isLow ? 0.77f : 0.64f), .anchor = {0, 0.5f}});
}

Label* Vista::writeOnStrip(std::string_view title, std::string_view text) const {
    const float width = (1 - 2 * kStripLeft) * m_pPlate->getWidth();
    const TextStyle style{.size = 25, .color = kOnPanel.caption, .box = {width, 0}, .align = Align::Left};
    Label* lines =
        m_pPlate->add(Label::create(text, style), {.at = m_pPlate->at(kStripLeft, 0.3f), .anchor = {0, 0.5f}});
    // The text is centred at 0.3 of the height. With at most 0.56 it reaches from 0.02 to 0.58 and
    // stays below the middle of the title at 0.78.
    for (const float size : kSmallerTexts) {
        if (lines->getHeight() > kStripTextHeight * m_pPlate->getHeight()) lines->setFont(style.font, size);
    }
    return m_pPlate->add(
        Label::create(title, {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = width}),
        {.at = m_pPlate->at(kStripLeft, 0.78f), .anchor = {0, 0.5f}});
}

Sprite* Vista::addFigure(std::string_view picture, float share) {
    // A missing picture may come out as null here; the other overload takes that and gives back
    // null.
    return addFigure(Sprite::create(picture), share);
}

Sprite* Vista::addFigure(const Ref<Sprite>& figure, float share) {
    if (figure == nullptr) return nullptr;
    // In a tall one it stands in the middle, above the plate, whose edge rises there.
    constexpr float kRise = 0.02f;
    const bool isTall = getHeight() > kTall * getWidth();
    // In a tall vista the foot is at 0.026 + 0.182 + 0.02 = 0.228 of the width, just above the low
    // plate. In a wide one a figure of more than 0.9 stands almost on the lower edge, and a
    // smaller one is raised to 0.12 of the height.
    const float foot =
        isTall ? (kLowPlate.y + kLowPlate.height + kRise) * getWidth() : (share > 0.9f ? 0.01f : 0.12f) * getHeight();
    // In a tall vista the share counts only what is left above the foot, so a share up to 1 can't
    // go beyond the upper edge.
    const float room = isTall ? getHeight() - foot : getHeight();
    return add(figure,
               {.at = {(isTall ? 0.5f : kFigureX) * getWidth(), foot}, .anchor = {0.5f, 0}, .height = share * room});
}

namespace {

/// Such as "house.png": their icons are called like "icon_house.png".
std::string getKindPicture(int building) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building);
    const std::string icon = kind != nullptr ? kind->getIconName() : "";
    const size_t name = icon.find("icon_");
    // Skips the five letters of "icon_". An unknown building, or an icon named otherwise, gets the
    // hall's picture.
    return name != std::string::npos ? icon.substr(name + 5) : "hall.png";
}

/// Halls and soldiers wear the colours of the player's house. Those of Corvane have pictures without a name.
const char* getHouseOf(int building) {
    constexpr const char* kHouses[] = {"ambrel_", "", "sidrath_"};
    const bool isColoured =
        building == iTYPE_TOWN_HALL || building == iTYPE_MILITARY_WALL || building == iTYPE_MILITARY_CAMP;
    // As an unsigned number a negative house becomes huge, so the one comparison with the table's
    // size covers both ends.
    const auto house = static_cast<size_t>(getMyHouse());
    return isColoured && house < std::size(kHouses) ? kHouses[house] : "";
}

}  // namespace

std::string getVistaOf(const Building& building, std::string_view shape) {
    const int type = building.getType();
    // The order of the parts is the naming scheme of the files: shape, house, kind. A building
    // with "icon_house.png" and the shape "high_" gives "vista/high_house.png".
    const std::string place = "vista/" + std::string(shape) + getHouseOf(type) + getKindPicture(type);
    const bool isField = type == iTYPE_RES_FARM || type == iTYPE_RES_SMELT;
    // Fields are told apart by the building's id as well as its level; others depend on the level
    // alone.
    return inSeason(isField ? getFieldOf(place, building.getId(), building.getLevel())
                            : getStageOf(place, building.getLevel()));
}

std::string getSignOf(int building) {
    // The player's own, as he sees it in his city.
    if (building == iTYPE_TOWN_HALL) return getStageOf("inner_hall.png", CityHelper::getHallLevel());
    return "sign/" + getKindPicture(building);
}

std::string getLandOf(int building) {
    return inSeason("raise/land_" + getKindPicture(building));
}
