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
constexpr Size kGridStep{0.285f, 0.128f};
constexpr float kLastRow = 0.1f;

// Fractions of the vista's plate.

constexpr float kPlateLeft = 0.05f;
constexpr float kPlateColumn = 0.4f;
constexpr float kPlateValue = 0.58f;
constexpr float kPlateStep = 0.24f;

// In a button, whose word stands beside its sign, or below it.

constexpr float kSignX = 0.15f;
constexpr float kSignSize = 0.66f;
constexpr float kGridSignY = 0.66f;
constexpr float kGridSignSize = 0.56f;
constexpr float kGridWordY = 0.3f;

void addSign(MenuItem& button, const char* sign, Point place, float size) {
    if (const Ref<Sprite> picture = sign != nullptr ? Sprite::create(sign) : nullptr)
        button.add(picture,
                   {.at = button.at(place.x, place.y), .scale = size * button.getHeight() / picture->getHeight()});
}

MenuItem* addOrder(Node* panel, const PlaceOrder& order, Point place, ButtonSize size, ButtonRank rank) {
    MenuItem* button = uiAddButton(panel, TranslateUI(order.caption), place.x, place.y, order.act, size, rank);
    if (size == ButtonSize::LLL) addSign(*button, order.sign, {kSignX, 0.5f}, kSignSize);
    return button;
}

std::vector<MenuItem*> addFew(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    const bool isPair = others.size() == 1;
    const float height = kLastOrder + (others.empty() ? 0 : isPair ? kPairStep + 0.01f : kOrderStep + 0.02f);
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others) {
        const float fromMiddle = static_cast<float>(buttons.size()) - 0.5f * static_cast<float>(others.size() - 1);
        buttons.push_back(addOrder(panel, order, {0.5f + kBetweenFew * fromMiddle, kLastOrder},
                                   isPair ? ButtonSize::LLL : ButtonSize::LL, order.rank));
    }
    buttons.push_back(addOrder(panel, main, {0.5f, height}, ButtonSize::LLL, ButtonRank::Main));
    return buttons;
}

MenuItem* addToGrid(Node* panel, const PlaceOrder& order, Point place, ButtonRank rank) {
    static constexpr const char* kRanks[] = {"act", "main", "quiet", "grave"};
    const std::string picture = std::string("SecondUIBtn/order_") + kRanks[static_cast<size_t>(rank)];
    MenuItem* button = uiAddButton(
        panel, makeButton({.normal = picture + "n.png", .pressed = picture + "p.png"}, order.act), place.x, place.y);
    setCaption(button, TranslateUI(order.caption), 25)->setPositionY(kGridWordY * button->getHeight());
    addSign(*button, order.sign, {0.5f, kGridSignY}, kGridSignSize);
    return button;
}

std::vector<MenuItem*> addGrid(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    const size_t count = others.size() + 1;
    const size_t inRow = count == 4 ? 2 : 3;
    const auto getPlace = [&](size_t index) {
        const size_t rowsBelow = (count - 1) / inRow - index / inRow;
        const size_t beside = std::min(inRow, count - index / inRow * inRow);
        const float fromMiddle = static_cast<float>(index % inRow) - 0.5f * static_cast<float>(beside - 1);
        return Point{0.5f + kGridStep.width * fromMiddle, kLastRow + kGridStep.height * static_cast<float>(rowsBelow)};
    };
    std::vector<MenuItem*> buttons;
    for (const PlaceOrder& order : others)
        buttons.push_back(addToGrid(panel, order, getPlace(buttons.size() + 1), order.rank));
    buttons.push_back(addToGrid(panel, main, getPlace(0), ButtonRank::Main));
    return buttons;
}

}  // namespace

PlaceFacts::PlaceFacts(Node* panel, const Vista& vista, std::string none)
    : m_pPanel(panel), m_pPlate(vista.getPlate()), m_strNone(std::move(none)) {}

Label* PlaceFacts::add(Text caption, const std::string& value) {
    if (value == m_strNone) return nullptr;
    const float x = m_iFacts % 2 == 0 ? kFactLeft : kFactRight;
    const float y = kFactTop - kFactStep * static_cast<float>(m_iFacts++ / 2);
    Label* text = uiAddValue(m_pPanel, TranslateUI(caption), value, x, y, kOnPanel, x + kFactCaption);
    text->setMaxWidth(kFactValue * m_pPanel->getWidth());
    return text;
}

Label* PlaceFacts::addLarge(Text caption, const std::string& value, Color color) {
    if (value == m_strNone) return nullptr;
    Label* text = uiAddValue(m_pPlate, TranslateUI(caption), value, kPlateLeft, m_fPlateHeight, kOnBoard, kPlateColumn);
    text->setFont("Title", 28);
    text->setColor(color);
    text->setMaxWidth(kPlateValue * m_pPlate->getWidth());
    m_fPlateHeight -= kPlateStep;
    return text;
}

void PlaceFacts::addWarning(Text text) const {
    // Below the last fact.
    const int line = (m_iFacts + 1) / 2;
    uiAddAlarm(m_pPanel, TranslateUI(text), kFactLeft, kFactTop - kFactStep * static_cast<float>(line))
        ->setMaxWidth(kWarning * m_pPanel->getWidth());
}

std::vector<MenuItem*> uiAddPlaceOrders(Node* panel, const PlaceOrder& main, const std::vector<PlaceOrder>& others) {
    return others.size() > 2 ? addGrid(panel, main, others) : addFew(panel, main, others);
}
