/*
 * Lays out what a panel tells of a place and the buttons for what can be done there. The object
 * counts what it has placed, so the order of calls decides where things stand: small facts fill
 * the panel and large ones the vista's plate, each with a count of its own. The warning takes its
 * height from the count of small facts and therefore belongs after the last of them. The buttons
 * share none of this state; their layout depends only on how many there are and how they are
 * ranked.
 */
#include "uikit/panels/PlaceFacts.h"

#include <algorithm>
#include <utility>

#include "engine/render/Sprite.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Vista.h"

namespace {

// Fractions of the panel.

constexpr float kFactLeft = 0.08f;
constexpr float kFactRight = 0.53f;
constexpr float kFactCaption = 0.16f;
constexpr float kFactValue = 0.24f;
constexpr float kWarning = 0.84f;
constexpr float kFactTop = 0.482f;
constexpr float kFactStep = 0.054f;
constexpr float kOrderStep = 0.083f;
/// Between two that are equally large.
constexpr float kPairStep = 0.095f;
constexpr float kLastOrder = 0.07f;
constexpr float kBetweenFew = 0.36f;
/// Between the buttons of several lines.
constexpr Size kLineStep{0.292f, 0.083f};

// Fractions of the vista's plate.

constexpr float kPlateLeft = 0.05f;
constexpr float kPlateTop = 0.86f;
constexpr float kPlateColumn = 0.4f;
constexpr float kPlateValue = 0.58f;
constexpr float kPlateStep = 0.24f;
/// A broad one has two columns.
constexpr float kBroad = 3;
constexpr float kBroadTop = 0.7f;
constexpr float kBroadStep = 0.42f;
constexpr float kBroadCaption = 0.16f;
constexpr float kBroadValue = 0.3f;

// In a button, whose word stands beside its sign.

constexpr float kSignX = 0.15f;
constexpr float kSignSize = 0.66f;

// A null name or a picture that can't be loaded leaves the button with its word alone. The size is
// a fraction of the button's height, whatever the picture measures.
void addSign(MenuItem& button, const char* sign, Point place, float size) {
    if (const Ref<Sprite> picture = sign != nullptr ? Sprite::create(sign) : nullptr)
        button.add(picture,
                   {.at = button.at(place.x, place.y), .scale = size * button.getHeight() / picture->getHeight()});
}

MenuItem* addOrder(Node* panel, const PlaceOrder& order, Point place, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(panel, TranslateUI(order.caption), place.x, place.y, order.act, size, rank);
    // The sign of an order on a smaller button is ignored.
    if (size == ButtonSize::LLL) addSign(*button, order.sign, {kSignX, 0.5f}, kSignSize);
    return button;
}

std::vector<MenuItem*> addFew(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    const bool isPair = others.size() == 1;
    // How high the main button stands above the others: 0.07 if it is alone, 0.175 over one other,
    // 0.173 over two.
    const float height = kLastOrder + (others.empty() ? 0 : isPair ? kPairStep + 0.01f : kOrderStep + 0.02f);
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        // Spreads the buttons evenly about the middle: two get -0.5 and 0.5, which puts them at
        // 0.32 and 0.68, and a single one gets 0 and stands at 0.5.
        const float fromMiddle = static_cast<float>(buttons.size()) - 0.5f * static_cast<float>(others.size() - 1);
        buttons.push_back(addOrder(panel, order, {0.5f + kBetweenFew * fromMiddle, kLastOrder},
                                   isPair ? ButtonSize::LLL : ButtonSize::LL, order.rank));
    }
    // The main button comes last in the result, behind the others in their given order; addMany
    // keeps to the same order.
    buttons.push_back(addOrder(panel, main, {0.5f, height}, ButtonSize::LLL, ButtonRank::Main));
    return buttons;
}

/// The main one has a line of its own, and what is grave keeps to the right of the last one.
std::vector<MenuItem*> addMany(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    constexpr size_t kInLine = 3;
    std::vector<size_t> places(others.size());
    size_t next = 0;
    // The first pass packs all that isn't grave into consecutive places without gaps. Grave ones
    // must wait, as their places depend on where this ends.
    for (size_t i = 0; i < others.size(); ++i) {
        if (others[i].rank != ButtonRank::Grave) places[i] = next++;
    }
    for (size_t i = 0; i < others.size(); ++i) {
        if (others[i].rank != ButtonRank::Grave) continue;
        // The last column of the line in which the next free place lies. After four ordinary
        // orders next is 4 and the grave one gets 5; after three it also gets 5, alone on a second
        // line. Another grave one then starts from 6 and gets 8.
        places[i] = next / kInLine * kInLine + kInLine - 1;
        next = places[i] + 1;
    }
    const size_t lines = (next + kInLine - 1) / kInLine;
    std::vector<MenuItem*> buttons;
    for (size_t i = 0; i < others.size(); ++i) {
        const float x = 0.5f + kLineStep.width * (static_cast<float>(places[i] % kInLine) - 1);
        // Places count from the upper line down, while heights grow upwards. With two lines,
        // places 0 to 2 stand at 0.153 and 3 to 5 at 0.07; the main button goes above them at
        // 0.236.
        const float y = kLastOrder + kLineStep.height * static_cast<float>(lines - 1 - places[i] / kInLine);
        buttons.push_back(addOrder(panel, others[i], {x, y}, ButtonSize::LL, others[i].rank));
    }
    const float top = kLastOrder + kLineStep.height * static_cast<float>(lines);
    buttons.push_back(addOrder(panel, main, {0.5f, top}, ButtonSize::LLL, ButtonRank::Main));
    return buttons;
}

}  // namespace

PlaceFacts::PlaceFacts(Node* panel, const Vista& vista, std::string none)
    : m_pPanel(panel), m_pPlate(vista.getPlate()), m_strNone(std::move(none)) {}

// A value equal to the text for "none" is left out and uses up no place, so the next fact moves
// up. The result is null then, and a caller has to check it before using the label.
Label* PlaceFacts::add(Text caption, const std::string& value) {
    if (value == m_strNone) return nullptr;
    const float x = m_iFacts % 2 == 0 ? kFactLeft : kFactRight;
    // Two facts share a line, left and then right: numbers 0 and 1 stand at 0.482, 2 and 3 at
    // 0.428. The count goes up here, after x has been chosen from it.
    const float y = kFactTop - kFactStep * static_cast<float>(m_iFacts++ / 2);
    Label* text = uiAddValue(m_pPanel, TranslateUI(caption), value, x, y, kOnPanel, x + kFactCaption);
    text->setMaxWidth(kFactValue * m_pPanel->getWidth());
    return text;
}

Label* PlaceFacts::addLarge(Text caption, const std::string& value, Color color) {
    if (value == m_strNone) return nullptr;
    // A plate more than three times as wide as it is high fills in pairs like the panel; any other
    // has one column.
    const bool isBroad = m_pPlate->getWidth() > kBroad * m_pPlate->getHeight();
    const int line = isBroad ? m_iLarge / 2 : m_iLarge;
    // On a broad plate the columns begin at 0.03 and 0.53, and each value 0.16 further on. On a
    // narrow one captions begin at 0.05 and all values at 0.4.
    const float x = kPlateLeft * (isBroad ? 0.6f : 1) + (isBroad && m_iLarge % 2 == 1 ? 0.5f : 0);
    const float y =
        isBroad ? kBroadTop - kBroadStep * static_cast<float>(line) : kPlateTop - kPlateStep * static_cast<float>(line);
    Label* text =
        uiAddValue(m_pPlate, TranslateUI(caption), value, x, y, kOnBoard, isBroad ? x + kBroadCaption : kPlateColumn);
    text->setFont("Title", 28);
    text->setColor(color);
    text->setMaxWidth((isBroad ? kBroadValue : kPlateValue) * m_pPlate->getWidth());
    ++m_iLarge;
    return text;
}

// The line is rounded up: after three facts it is 2, at a height of 0.374, below the half-filled
// second line. The warning isn't counted, so facts added later can come to lie on it.
void PlaceFacts::addWarning(Text text) const {
    // Below the last fact.
    const int line = (m_iFacts + 1) / 2;
    uiAddAlarm(m_pPanel, TranslateUI(text), kFactLeft, kFactTop - kFactStep * static_cast<float>(line))
        ->setMaxWidth(kWarning * m_pPanel->getWidth());
}

std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    return others.size() > 2 ? addMany(panel, main, others) : addFew(panel, main, others);
}
