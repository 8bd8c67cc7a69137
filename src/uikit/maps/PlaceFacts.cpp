/*
 * Lays out what windows about a place share: a dark plate below the title, facts on it and under
 * it, and buttons for orders at the foot. A caller makes the plate first and then hands it to a
 * PlaceFacts, whose two counters give each fact its cell in the order of the calls. Facts below
 * the plate are measured down from its lower edge and orders up from the panel's foot, so a higher
 * plate pushes down the facts but not the buttons.
 */
#include "uikit/maps/PlaceFacts.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/Frames.h"

namespace {

// Fractions of the panel.

constexpr float kFactLeft = 0.08f;
constexpr float kFactRight = 0.53f;
constexpr float kFactCaption = 0.16f;
// Caption and value together take 0.4 of the panel: the left column ends at 0.48, before the right
// one begins at 0.53, and that one ends at 0.93. Whoever widens one has to look at the others.
constexpr float kFactValue = 0.24f;
constexpr float kWarning = 0.84f;
constexpr float kBetweenFew = 0.36f;
/// How much larger the main one of a few is.
constexpr float kMainOrder = 1.22f;
/// Letters of the others.
constexpr float kSmallOrder = 23;
// Tiles of several orders, side by side.
constexpr float kTileRow = 0.92f;
constexpr float kWidestTile = 0.2f;
constexpr float kTileGap = 0.01f;
constexpr Point kTileSign{0.5f, 0.67f};
constexpr float kTileSignSize = 0.52f;
/// Some need two lines.
constexpr float kTileName = 0.25f;
constexpr float kTileLetters = 20;
constexpr float kTileWords = 0.85f;

// In pixels, below the plate.

constexpr float kFactTop = 34;
constexpr float kFactStep = 46;

// In pixels, from the panel's foot.

constexpr float kLastOrder = 68;
/// Above one that is equally large, and above smaller ones.
constexpr float kAboveOne = 171;
constexpr float kAboveTwo = 169;
constexpr float kTileHeight = 147;
constexpr float kTilesY = 116;
constexpr float kAboveTiles = 238;

// Fractions of the plate.

constexpr float kPlateLeft = 0.05f;
constexpr float kPlateTop = 0.86f;
constexpr float kPlateColumn = 0.4f;
constexpr float kPlateValue = 0.58f;
constexpr float kPlateStep = 0.24f;
/// A broad one has two columns.
constexpr float kBroad = 3;
/// In pixels.
constexpr float kBroadTop = 38;
constexpr float kBroadStep = 48;
constexpr float kBroadFact = 0.44f;

// In a button, whose word stands beside its sign.

constexpr float kSignX = 0.15f;
constexpr float kSignSize = 0.66f;

// Turns pixels into a share of a node's height, which is what the helpers for buttons and values
// are given here. The node may be the plate as well as the panel.
float getShare(const Node& panel, float pixels) {
    return BMLayout::toUnits(pixels) / panel.getHeight();
}

void addSign(MenuItem& button, const char* sign, Point place, float size) {
    // An order without a sign, or one whose picture can't be made, leaves the button with its word
    // alone.
    if (const Ref<Sprite> picture = sign != nullptr ? Sprite::create(sign) : nullptr)
        button.add(picture,
                   {.at = button.at(place.x, place.y), .tag = kButtonSignTag, .height = size * button.getHeight()});
}

MenuItem* addOrder(Node* panel, const PlaceOrder& order, Point place, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(panel, TranslateUI(order.caption), place.x, place.y, order.act, size, rank);
    // The sign goes beside the word on the largest size alone; on smaller buttons it is ignored,
    // and the word is set in smaller letters.
    if (size == ButtonSize::LLL)
        addSign(*button, order.sign, {kSignX, 0.5f}, kSignSize);
    else
        setCaption(button, TranslateUI(order.caption), kSmallOrder);
    // Pale is a matter of looks here: the order's call stays on the button, so a tap on a closed
    // one can still tell the reason.
    setPale(*button, order.isClosed);
    return button;
}

std::vector<MenuItem*> addFew(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    const bool isPair = others.size() == 1;
    const float height = getShare(*panel, others.empty() ? kLastOrder : isPair ? kAboveOne : kAboveTwo);
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        // The number of buttons made so far serves as the index, which is why the main one is
        // added after the loop. One other stands at 0.5, two stand at 0.32 and 0.68.
        const float fromMiddle = static_cast<float>(buttons.size()) - 0.5f * static_cast<float>(others.size() - 1);
        buttons.push_back(addOrder(panel, order, {0.5f + kBetweenFew * fromMiddle, getShare(*panel, kLastOrder)},
                                   ButtonSize::LL, order.rank));
    }
    // The main order gets the main rank whatever its own field says.
    buttons.push_back(addOrder(panel, main, {0.5f, height}, ButtonSize::LLL, ButtonRank::Main));
    buttons.back()->setScale(kMainOrder);
    return buttons;
}

/// A picture of what it does above its name.
MenuItem* addTile(Node* panel, const PlaceOrder& order, Point place, Size size) {
    const auto tile = makeButton({.normal = Ref<Node>(NineSlice::create("SpecialUI/tile.png", size)),
                                  .pressed = Ref<Node>(NineSlice::create("SpecialUI/tile_chosen.png", size))},
                                 order.act);
    tile->closeAutoMoveLabel();
    addSign(*tile, order.sign, kTileSign, kTileSignSize);
    uiAddButton(panel, tile, place.x, place.y);
    Label* name = setCaption(tile.get(), TranslateUI(order.caption), kTileLetters);
    name->setMaxWidth(kTileWords * tile->getWidth());
    name->setPosition(tile->at(0.5f, kTileName));
    // The tile's background is the same for every rank, so a grave order shows by the colour of
    // its name.
    if (order.rank == ButtonRank::Grave) name->setColor(kOnBoard.bad);
    setPale(*tile, order.isClosed);
    return tile.get();
}

/// The main one has a line of its own, and the others stand below it side by side.
std::vector<MenuItem*> addMany(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    const auto count = static_cast<float>(others.size());
    // Up to four tiles keep the widest step of 0.2; five get 0.92 / 5 = 0.184 and stand from 0.132
    // to 0.868. The gap is taken from each tile's width, not added to the step.
    const float step = std::min(kWidestTile, kTileRow / count);
    const Size size{(step - kTileGap) * panel->getWidth(), BMLayout::toUnits(kTileHeight)};
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        const float fromMiddle = static_cast<float>(buttons.size()) - (count - 1) / 2;
        buttons.push_back(addTile(panel, order, {0.5f + step * fromMiddle, getShare(*panel, kTilesY)}, size));
    }
    buttons.push_back(addOrder(panel, main, {0.5f, getShare(*panel, kAboveTiles)}, ButtonSize::LLL, ButtonRank::Main));
    return buttons;
}

}  // namespace

Node* uiAddPlacePlate(Node* panel, int lines) {
    constexpr float kOfPanel = 0.91f;
    // Two lines make 32 + 2 * 48 = 128 pixels. The step is the one addLarge uses on a broad plate,
    // so changing it moves the lines and the plate's edge together.
    constexpr float kEdges = 32;
    return panel->add(NineSlice::create("SecondUIBG/zhanbaodiwen.png",
                                        {kOfPanel * panel->getWidth(),
                                         BMLayout::toUnits(kEdges + kBroadStep * static_cast<float>(lines))}),
                      {.at = getTitleFoot(*panel), .anchor = {0.5f, 1}});
}

void uiWriteOnPlate(Node* plate, const std::string& title, const std::string& hint) {
    const float room = 0.94f * plate->getWidth();
    plate->add(Label::create(title, {.font = "Title", .size = 32, .maxWidth = room}), {.at = plate->at(0.5f, 0.76f)});
    plate->add(Label::create(hint, {.size = 24, .color = kOnBoard.caption, .box = {room, 0}}),
               {.at = plate->at(0.5f, 0.33f)});
}

PlaceFacts::PlaceFacts(Node* panel, Node* plate, std::string none)
    : m_pPanel(panel), m_pPlate(plate), m_oStrNone(std::move(none)) {}

float PlaceFacts::getFactHeight(int line) const {
    const float down = kFactTop + kFactStep * static_cast<float>(line);
    return m_pPlate->getBoundingBox().y / m_pPanel->getHeight() - getShare(*m_pPanel, down);
}

Label* PlaceFacts::add(Text caption, const std::string& value) {
    // It leaves before the counter moves, so the next fact takes this cell and no gap is seen.
    if (value == m_oStrNone) return nullptr;
    const float x = m_iFacts % 2 == 0 ? kFactLeft : kFactRight;
    // Even facts go left and odd ones right, two to a line. The counter moves on here, so x has to
    // be worked out before.
    const float y = getFactHeight(m_iFacts++ / 2);
    Label* text = uiAddValue(m_pPanel, TranslateUI(caption), value, x, y, kOnPanel, x + kFactCaption);
    text->setMaxWidth(kFactValue * m_pPanel->getWidth());
    return text;
}

Label* PlaceFacts::addLarge(Text caption, const std::string& value, Color color) {
    if (value == m_oStrNone) return nullptr;
    // On a broad plate the large facts fill two columns at 0.03 and 0.53, row by row: the third
    // stands left in the second line, 86 pixels below the top. On any other they stand in one
    // column, at 0.86, 0.62 and 0.38 of its height.
    const bool isBroad = m_pPlate->getWidth() > kBroad * m_pPlate->getHeight();
    const int line = isBroad ? m_iLarge / 2 : m_iLarge;
    const float x = kPlateLeft * (isBroad ? 0.6f : 1) + (isBroad && m_iLarge % 2 == 1 ? 0.5f : 0);
    const float y = isBroad ? 1 - getShare(*m_pPlate, kBroadTop + kBroadStep * static_cast<float>(line))
                            : kPlateTop - kPlateStep * static_cast<float>(line);
    // Two that stand side by side need no column for their values.
    Label* text = uiAddValue(m_pPlate, TranslateUI(caption), value, x, y, kOnBoard, isBroad ? 0 : kPlateColumn);
    text->setFont("Title", 28);
    text->setColor(color);
    // In two columns the value begins wherever its caption ends, so its room is what is left up to
    // the column's right edge, 0.47 or 0.97.
    text->setMaxWidth(isBroad ? (x + kBroadFact) * m_pPlate->getWidth() - text->getBoundingBox().x
                              : kPlateValue * m_pPlate->getWidth());
    ++m_iLarge;
    return text;
}

void PlaceFacts::addWarning(Text text) const {
    // Below the last fact.
    const int line = (m_iFacts + 1) / 2;
    uiAddAlarm(m_pPanel, TranslateUI(text), kFactLeft, getFactHeight(line))
        ->setMaxWidth(kWarning * m_pPanel->getWidth());
}

std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    // Tiles begin with three others, so addMany never divides by zero.
    return others.size() > 2 ? addMany(panel, main, others) : addFew(panel, main, others);
}
